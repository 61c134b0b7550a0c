/*
 * Shows a contractor's documents in a sorted list and returns the one chosen with Enter, or
 * several that were marked. A single record, `document`, serves as the cursor: the filters, the
 * columns, the sorting key and the marks all read whatever row it stands on. Marks are kept as
 * record numbers, so they outlast a change of order. The list must have been sorted once before
 * its keys work, because marking all and collecting the result both walk the sorted range.
 */
#include "settlements/payments/unpaid_documents.h"

#include "documents/numbering.h"
#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "platform/console/menu.h"
#include "platform/console/screen.h"
#include "settlements/payments/payment_parts.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"
#include "tables/rozrach.h"

#include <algorithm>

namespace dorva {

namespace {

std::string full_number(const table::Rozrach& document)
{
    return document.dokument() + rtrim(daj_nr_15(document.nr_dowodu(), 25, true));
}

std::string sorting_key(const table::Rozrach& document, int order)
{
    // The name breaks ties between equal days, and the day between equal names. With order 2, two
    // documents due on the same day follow each other by symbol and number. The numbers are the
    // positions in the F9 menu.
    const std::string name = document.dokument() + document.nr_dowodu(), day = document.data_dok().key();
    return order == 1 ? day + name : order == 2 ? document.data_plat().key() + name : name + day;
}

// The documents marked in the list, all in one currency.
class Marked {
public:
    // Keeps a reference, so the cursor has to outlive this object, and each call concerns the row
    // on which it stands at that moment.
    explicit Marked(const table::Rozrach& cursor) : current_{cursor} {}

    bool has_current() const { return std::ranges::find(numbers_, current_.number()) != numbers_.end(); }
    bool empty() const { return numbers_.empty(); }

    // Unmarking always works; only marking can be refused, for a document in another currency.
    void turn_current()
    {
        if (has_current())
            std::erase(numbers_, current_.number());
        else if (!add_current())
            tell_other_currency({full_number(current_)});
    }

    void add_all(Range documents)
    {
        // Limits only the names in the message. With 25 refused documents the first ten are named,
        // while the rest of the range is still gone through and marked where it can be.
        constexpr std::size_t most_named = 10;
        Lines refused;
        while (documents.next())
            if (!has_current() && !add_current() && refused.size() < most_named)
                refused.push_back(full_number(current_));
        if (!refused.empty())
            tell_other_currency(std::move(refused));
    }

    void clear() { numbers_.clear(); }

    Money sum() const
    {
        // Uses a record of its own, as moving the cursor would change the current row of the list.
        // A document that can no longer be read counts as zero.
        Money sum;
        table::Rozrach document;
        for (const RecordNumber number : numbers_)
            sum += document.go(number) ? document.do_zaplaty() : zero_zl;
        return sum;
    }

private:
    bool add_current()
    {
        // The first mark decides the currency. Once all marks are gone, the next one may bring
        // another, so `clear` need not reset it.
        if (numbers_.empty())
            currency_ = current_.waluta();
        if (current_.waluta() != currency_)
            return false;
        numbers_.push_back(current_.number());
        return true;
    }

    static void tell_other_currency(Lines documents)
    {
        documents.insert(documents.begin(), "Niezgodnos`c` walut dla dokumentu"_t);
        message(documents);
    }

    const table::Rozrach& current_;
    std::vector<RecordNumber> numbers_;
    std::string currency_;
};

void show_remarks(const table::Rozrach& document)
{
    Window window{{19, 2, 21, 77}};
    window.print(20, 6, "Uwagi:");
    window.print(20, 13, display(document.uwagi()), Colour::bold);
    const Hints hints{"Nacis`nij dowolny klawisz..."_t};
    read_key();
}

bool is_named(const table::Rozrach& document, const DocumentPick& pick)
{
    // An empty date in the pick accepts any date of the document.
    return same(document.dokument(), pick.dokument) && same(document.nr_dowodu(), pick.nr_dowodu) &&
           (pick.data_dok.empty() || document.data_dok() == pick.data_dok);
}

void tell_of_empty_list(const std::string& symbol, Date until)
{
    Lines nothing{symbol.empty() ? "Dla wybranego kontrahenta brak danych !"
                                 : "Dla wybranego kontrahenta brak dok. o symbolu " + symbol + " !"};
    if (!until.empty())
        nothing.push_back("Uwzgle`dniono dokumenty do dnia "_t + until.text() + ".");
    message(nothing);
}

void offer_marking(Screen& screen, Browse& list, Marked& marked, std::optional<TemporaryOrder>& sorted)
{
    // The order is looked up when the key is pressed, not now, since F9 replaces it.
    screen.on({key::plus}, [&] { marked.add_all(sorted->range()); });
    screen.on({key::minus}, [&] { marked.clear(); });
    // Moves on after marking, so that repeated Ins marks row after row.
    screen.on({key::ins}, [&] {
        marked.turn_current();
        list.move(1);
    });
    screen.details([&](Window&) { op_suma(marked.sum()); });
}

}

std::optional<PickedDocuments> nie_zaplacone(const DocumentPick& pick)
{
    table::Rozrach document;
    const std::string symbol = trim(pick.symbol);
    Range documents =
        document.by_contractor_and_number.range(p_przds, p_zkld, pick.kontrahent, pick.oper_kier, beginning(symbol));
    // The conditions add up: a document has to pass both this one and the date limit, which
    // includes the day itself.
    if (pick.is_offered)
        documents = documents.where([&] { return pick.is_offered(document); });
    if (!pick.until.empty())
        documents = documents.where([&] { return document.data_dok() <= pick.until; });

    Marked marked{document};
    Browse list{document};
    if (pick.several) {
        list.column("", [&] { return mark_if(marked.has_current()); });
        list.freeze(1);
    }
    list.column("Symbol i nr dok.", [&] { return full_number(document); });
    list.column("D.dok.", document.data_dok);
    list.column("Do zapl`aty"_t, document.do_zaplaty);
    list.column("", document.waluta);
    list.column("D.pl`at."_t, document.data_plat);

    int order = rr_zapl_or();
    std::optional<TemporaryOrder> sorted;
    // Also run again by F9. The old order is replaced first, and the list is then given the range
    // of the new one.
    const auto sort = [&] {
        const Notice notice{"wyszukiwanie danych " + symbol + " ..."};
        sorted.emplace(documents, [&] { return sorting_key(document, order); });
        list.show(sorted->range());
    };
    // Before sorting, the cursor is put on the document that the caller named, or on none when no
    // number was given or nothing fits.
    if (blank(pick.nr_dowodu) || !documents.where([&] { return is_named(document, pick); }).first())
        document.leave();
    sort();
    // Can be told only after sorting, which gives the list its rows.
    if (list.empty()) {
        tell_of_empty_list(symbol, pick.until);
        return {};
    }

    table::Kontrahe contractor;
    contractor.by_number.seek(p_przds, pick.kontrahent);
    const std::string name = trim(first(contractor.nazwa(), 60));
    Screen screen{list, pick.until.empty() ? name : name + " - do dnia " + pick.until.text(),
                  (pick.several ? "+/\xC4/Ins-Oznacz/Anuluj,"_t : ""_t) +
                      "F9-Zmiana porza`dku,F7-Uwagi,Enter-Wybo`r,Esc-Rezygnacja"_t};
    screen.ends_on({key::enter});
    screen.on({key::f7}, [&] { show_remarks(document); });
    screen.on({key::f9}, [&] {
        const int chosen =
            menu({" Daty dokumentu", " Daty pl`atnos`ci "_t, " Symbolu i nr dok. "}, "Porza`dek dok. wg."_t, order);
        // Without a choice, or with the same order chosen again, the list stays as it is.
        if (chosen != 0 && chosen != order) {
            order = chosen;
            sort();
        }
    });
    if (pick.several)
        offer_marking(screen, list, marked, sorted);
    if (screen.run() != key::enter)
        return {};

    // Enter without marks takes the row under the cursor, and the list of several stays empty.
    if (marked.empty())
        return PickedDocuments{document.number(), {}};
    std::vector<RecordNumber> chosen;
    // Collected in the order of the list, not of marking: C marked before A still gives A, C, with
    // A as the first document. A marked one that the range no longer holds drops out, and if none
    // remain, nothing is picked.
    for (Range all = sorted->range(); all.next();)
        if (marked.has_current())
            chosen.push_back(document.number());
    return chosen.empty() ? std::nullopt : std::optional{PickedDocuments{chosen.front(), chosen}};
}

}
