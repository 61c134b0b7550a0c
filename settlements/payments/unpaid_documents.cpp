#include "settlements/payments/unpaid_documents.h"

#include "documents/numbering.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/console/terminal.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"
#include "tables/rozrach.h"

#include <algorithm>

namespace dorva {

namespace {

std::string full_number()
{
    return rozrach.dokument() + rtrim(daj_nr_15(rozrach.nr_dowodu(), 25, true));
}

std::string sorting_key(int order)
{
    const std::string name = rozrach.dokument() + rozrach.nr_dowodu(), day = rozrach.data_dok().key();
    return order == 1 ? day + name : order == 2 ? rozrach.data_plat().key() + name : name + day;
}

// The documents marked in the list, all in one currency.
class Marked {
public:
    bool has_current() const { return std::ranges::find(numbers_, rozrach.number()) != numbers_.end(); }
    bool empty() const { return numbers_.empty(); }

    void turn_current()
    {
        if (has_current())
            std::erase(numbers_, rozrach.number());
        else if (!add_current())
            refuse({full_number()});
    }

    void add_all(Range documents)
    {
        constexpr std::size_t most_named = 10;
        Lines refused;
        while (documents.next())
            if (!has_current() && !add_current() && refused.size() < most_named)
                refused.push_back(full_number());
        if (!refused.empty())
            refuse(std::move(refused));
    }

    void clear() { numbers_.clear(); }

    Money sum() const
    {
        Money sum;
        table::Rozrach document;
        for (const RecordNumber number : numbers_)
            sum += document.go(number) ? document.do_zaplaty() : zero_zl;
        return sum;
    }

private:
    bool add_current()
    {
        if (numbers_.empty())
            currency_ = rozrach.waluta();
        const bool fits = rozrach.waluta() == currency_;
        if (fits)
            numbers_.push_back(rozrach.number());
        return fits;
    }

    static void refuse(Lines documents)
    {
        documents.insert(documents.begin(), "Niezgodnos`c` walut dla dokumentu"_t);
        message(documents);
    }

    std::vector<RecordNumber> numbers_;
    std::string currency_;
};

void show_remarks()
{
    Window window{{19, 2, 21, 77}};
    window.print(20, 6, "Uwagi:");
    window.print(20, 13, display(rozrach.uwagi()), Colour::bold);
    const Hints hints{"Nacis`nij dowolny klawisz..."_t};
    read_key();
}

bool is_wanted(const DocumentPick& pick)
{
    return same(rozrach.dokument(), pick.dokument) && same(rozrach.nr_dowodu(), pick.nr_dowodu) &&
           (pick.data_dok.empty() || rozrach.data_dok() == pick.data_dok);
}

// The cursor `rozrach` stands on the chosen document.
std::optional<std::vector<RecordNumber>> choose(const DocumentPick& pick)
{
    const std::string symbol = trim(pick.symbol);
    Range documents = rozrach.by_contractor_and_number.range(p_przds, p_zkld, pick.kontrahent, pick.oper_kier, beginning(symbol));
    if (pick.fits)
        documents = documents.where(pick.fits);
    if (!pick.until.empty())
        documents = documents.where([&] { return rozrach.data_dok() <= pick.until; });

    Marked marked;
    Browse list{rozrach};
    if (pick.several) {
        list.column("", [&] { return marked.has_current() ? mark_sign() : " "; });
        list.freeze(1);
    }
    list.column("Symbol i nr dok.", full_number);
    list.column("D.dok.", rozrach.data_dok);
    list.column("Do zapl`aty"_t, rozrach.do_zaplaty);
    list.column("", rozrach.waluta);
    list.column("D.pl`at."_t, rozrach.data_plat);

    int order = rr_zapl_or();
    std::optional<TemporaryOrder> sorted;
    const auto sort = [&] {
        sorted.emplace(documents, [&] { return sorting_key(order); });
        list.show(sorted->range());
    };
    if (blank(pick.nr_dowodu) || !documents.where([&] { return is_wanted(pick); }).first())
        rozrach.leave();
    sort();
    if (list.empty()) {
        Lines nothing{symbol.empty() ? "Dla wybranego kontrahenta brak danych !"
                                     : "Dla wybranego kontrahenta brak dok. o symbolu " + symbol + " !"};
        if (!pick.until.empty())
            nothing.push_back("Uwzgle`dniono dokumenty do dnia "_t + pick.until.text() + ".");
        message(nothing);
        return {};
    }

    table::Kontrahe contractor;
    contractor.by_number.seek(p_przds, pick.kontrahent);
    const std::string name = trim(first(contractor.nazwa(), 60));
    Screen screen{list, pick.until.empty() ? name : name + " - do dnia " + pick.until.text(),
                  (pick.several ? "+/\xC4/Ins-Oznacz/Anuluj,"_t : ""_t) +
                      "F9-Zmiana porza`dku,F7-Uwagi,Enter-Wybo`r,Esc-Rezygnacja"_t};
    screen.ends_on({key::enter});
    screen.on({key::f7}, show_remarks);
    screen.on({key::f9}, [&] {
        const int chosen =
            menu({" Daty dokumentu", " Daty pl`atnos`ci "_t, " Symbolu i nr dok. "}, "Porza`dek dok. wg."_t, order);
        if (chosen != 0 && chosen != order) {
            order = chosen;
            sort();
        }
    });
    if (pick.several) {
        screen.on({key::plus}, [&] { marked.add_all(sorted->range()); });
        screen.on({key::minus}, [&] { marked.clear(); });
        screen.on({key::ins}, [&] {
            marked.turn_current();
            list.move(1);
        });
        screen.details([&](Window&) { op_suma(marked.sum()); });
    }
    if (screen.run() != key::enter)
        return {};

    std::vector<RecordNumber> chosen;
    if (!marked.empty())
        for (Range all = sorted->range(); all.next();)
            if (marked.has_current())
                chosen.push_back(rozrach.number());
    return chosen;
}

}

void op_suma(Money amount)
{
    caption("Suma: " + str(amount, 15, 2));
}

std::optional<std::vector<RecordNumber>> nie_zaplacone(const DocumentPick& pick)
{
    const RecordNumber before = rozrach.number();
    auto chosen = choose(pick);
    if (!chosen)
        rozrach.go(before);
    else if (!chosen->empty())
        rozrach.go(chosen->front());
    return chosen;
}

}
