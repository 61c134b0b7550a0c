/*
 * Shows a register in a panel and edits one in a form, both laid out from the same table of
 * places. places_of() ties the fields of a given record to rows, columns and labels; Show_kasa()
 * prints their values, while lay_out() makes input items of them. edit_register() works on a
 * detached copy, attaches its checks to the items by the address of the field, and hands the copy
 * to Zastap() once the form is accepted. The balances and the date of the last update cannot be
 * typed here.
 */
#include "cashbank/registers/register_form.h"

#include "cashbank/registers/balances.h"
#include "cashbank/registers/payment_types.h"
#include "cashbank/registers/registers.h"
#include "cashbank/registers/statement_kinds.h"
#include "currency/currencies.h"
#include "currency/rate_register.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/console/screen.h"
#include "platform/text/number.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/parameters.h"
#include "suite/settings/cash_settings.h"

#include <algorithm>
#include <map>

namespace dorva {

namespace {

// Stands in for an amount, so that the user sees a balance without learning it.
constexpr std::string_view hidden_balance = "******************";

// A field with its label; rows count from the frame.
struct Place {
    int row, label_column;
    Text label;
    int column;
    Field* field;
    std::string_view picture{};
};

// In the order in which the form visits them.
std::vector<Place> places_of(table::Kasa& k, RegisterLayout layout)
{
    // The places point at the fields of `k` itself: they hold only as long as that record lives.
    std::vector<Place> places;
    const auto add = [&](std::initializer_list<Place> more) { places.insert(places.end(), more); };
    const auto add_numbers = [&](int row, Text label, Field& first, Field& second, Field& third) {
        // The label belongs to the first number; the other two have an empty one.
        add({{row, 2, label, 12, &first}, {row, 30, {}, 30, &second}, {row, 50, {}, 50, &third}});
    };
    add({{1, 2, "Skro`t/Nazwa: "_t, 15, &k.skrot},
         {1, 27, {}, 27, &k.nazwa},
         {2, 2, "Waluta: "_t, 10, &k.waluta, "!!!"},
         {2, 14, "Konto: "_t, 21, &k.konto},
         {3, 2, "Miasto: "_t, 10, &k.miasto},
         {3, 35, "Poczta: "_t, 43, &k.kod, postal_picture},
         {3, 50, {}, 50, &k.poczta},
         {4, 2, "Ulica: "_t, 10, &k.ulica},
         {4, 40, "Numer domu: "_t, 52, &k.nr_d},
         {4, 63, "Skrytka: "_t, 72, &k.skrytka}});
    add_numbers(5, "Telefony: "_t, k.tel1, k.tel2, k.tel3);
    // Only rows 6 to 9 differ between the layouts. A cash desk has telexes there, a bank its VAT
    // balances.
    if (layout == RegisterLayout::cash_desk) {
        add_numbers(6, "Teleksy: "_t, k.tlx1, k.tlx2, k.tlx3);
        add_numbers(7, "Faksy: "_t, k.fax1, k.fax2, k.fax3);
        add({{8, 2, "Otwarcie: "_t, 12, &k.otwarcie, money_picture},
             {8, 40, "Stan minimalny: "_t, 56, &k.limit, money_picture},
             {9, 2, "Stan: "_t, 12, &k.stan, money_picture},
             {9, 40, "Ostatnia aktualizacja: "_t, 65, &k.data_ksg}});
    } else {
        // The kind of statement shares row 6 with the faxes, which move to closer columns to make
        // room for it.
        if (layout == RegisterLayout::bank)
            add_numbers(6, "Faksy: "_t, k.fax1, k.fax2, k.fax3);
        else
            add({{6, 2, "Faksy: "_t, 9, &k.fax1}, {6, 25, {}, 25, &k.fax2}, {6, 42, "Wycia`g bankowy: "_t, 58, &k.typwycbank}});
        add({{7, 2, "Otwarcie: "_t, 12, &k.otwarcie, money_picture},
             {7, 32, "Stan: "_t, 38, &k.stan, money_picture},
             {8, 2, "Stan minimalny: "_t, 18, &k.limit, money_picture},
             {8, 40, "Ostatnia aktualizacja:"_t, 65, &k.data_ksg},
             {9, 2, "Otwarcie VAT:"_t, 16, &k.vat_otwar, money_picture},
             {9, 40, "Stan VAT:"_t, 50, &k.vat_stan, money_picture}});
    }
    add({{10, 2, "Dokument przyje`cia:"_t, 22, &k.dok_przyj}, {10, 30, "Dokument wydania:"_t, 48, &k.dok_wyd}});
    return places;
}

bool is_balance(const table::Kasa& kasa, const Field* field)
{
    // Compares addresses, so the field must belong to this very record and not to a copy of it.
    return field == &kasa.stan || field == &kasa.vat_stan;
}

// A short name that another register of the kind has is accepted only after a question.
bool Spr_skrot(table::Kasa& edited, const std::string& stored)
{
    // Another record does the search, so the edited one is not moved. An unchanged name is
    // accepted before that, because the search would find the register itself.
    table::Kasa other;
    if (edited.skrot() == stored || !other.by_short_name.seek(p_przds, p_zkld, edited.typ, edited.skrot) ||
        confirm(false, "Czy zapisac` dane ?"_t, {"Podany skro`t:  "_t + edited.skrot() + "  jux` istnieje !"_t}))
        return true;
    // After a no the former name returns; for a new register that is an empty one.
    edited.skrot = stored;
    return false;
}

// The one type that the receipts or the payouts of a register must have, or none.
class TypeChoice {
public:
    // Loads the types for PLN and for other currencies alike, since the currency can still change
    // in the form. suits() judges by the one that is there at the moment.
    TypeChoice(TextField& symbol, const TextField& currency, std::string_view direction, int column)
        : symbol_{symbol}, currency_{currency}, types_{payment_types({}, direction)}, column_{column}
    {
    }

    // The item keeps a pointer to this object, which must stay in place while the form runs.
    void serve(Item<Field>& item)
    {
        item.on(key::f2, [this] { choose(line_of_symbol()); });
        // An empty symbol may stay. An unsuitable one opens the menu at the line for no document;
        // without a choice there the field is not left.
        item.leave([this] { return symbol_.empty() || suits(line_of_symbol()) || choose(none); });
    }

private:
    static constexpr int none = 1; // the line of the menu that stands before the types

    const PaymentType& type_in(int line) const { return types_[static_cast<std::size_t>(line - none - 1)]; }
    int line_of_symbol() const
    {
        // A symbol that the list does not have counts as none.
        const auto found = std::ranges::find(types_, symbol_(), &PaymentType::symbol);
        return found == types_.end() ? none : none + 1 + static_cast<int>(found - types_.begin());
    }
    bool suits(int line) const
    {
        // An empty currency counts as PLN. With EUR only the foreign types suit.
        return line != none && type_in(line).is_foreign == !(currency_.empty() || currency_() == "PLN");
    }

    bool choose(int preselected)
    {
        Menu list;
        list.lines = menu_lines(types_, " \xB3");
        list.lines.insert(list.lines.begin(), "     \xB3 Brak dokumentu      \xB3          ");
        // Gives one entry for each menu line, so it has to run after the line for no document is
        // inserted. That line can be chosen with any currency.
        for (int line = none; line <= std::ssize(list.lines); ++line)
            list.enabled.push_back(line == none || suits(line));
        list.title = "Wybierz dokument";
        list.preselected = preselected;
        list.row = 0;
        list.column = column_;
        const int line = list.run();
        // The line for no document empties the symbol; a menu left without a choice keeps it.
        if (line != 0)
            symbol_ = line == none ? "" : type_in(line).symbol;
        return line != 0;
    }

    TextField& symbol_;
    const TextField& currency_;
    PaymentTypes types_;
    int column_;
};

void begin_register(table::Kasa& edited, RegisterLayout layout)
{
    // The copy may carry the values of an existing register, so it is emptied before the defaults
    // are set.
    edited.clear();
    edited.typ = layout == RegisterLayout::cash_desk ? register_kind::cash_desk : register_kind::bank;
    edited.waluta = "PLN";
    edited.miasto = edited.poczta = p_miasto();
    edited.kod = p_kod();
}

// Adds the items, and gives each by its field.
std::map<const Field*, Item<Field>*> lay_out(Form& form, table::Kasa& edited, RegisterLayout layout)
{
    std::map<const Field*, Item<Field>*> items;
    for (const Place& place : places_of(edited, layout)) {
        const int row = form.window().area().top + place.row;
        // These become plain labels with asterisks or an empty date, so the form neither reveals
        // nor changes them.
        if (is_balance(edited, place.field) || place.field == &edited.data_ksg) {
            form.label(row, place.label_column, place.label);
            form.label(row, place.column, place.field == &edited.data_ksg ? Date{}.text() : hidden_balance, Colour::bold);
        } else if (place.field == &edited.typwycbank) {
            Codes kinds;
            // The size is read before the entry is added: the codes run 0, 1, 2 and so equal the
            // index in statement_kinds.
            for (const std::string_view name : statement_kinds)
                kinds.emplace_back(std::to_string(kinds.size()), name);
            edited.typwycbank = statement_kind(edited.typwycbank());
            form.coded(row, place.label_column, place.label, edited.typwycbank, kinds);
        } else {
            // Labels and the coded field get no entry here. Looking one of them up with [] would
            // give a null pointer.
            items[place.field] =
                &form.field(row, place.label_column, place.label, *place.field).at(row, place.column).picture(place.picture);
        }
    }
    return items;
}

}

void Show_kasa(Window& panel, const table::Kasa& kasa, RegisterLayout layout)
{
    constexpr int balances_shown = 2;
    // places_of() wants a record that it could change, hence the copy.
    table::Kasa shown{kasa};
    for (const Place& place : places_of(shown, layout)) {
        const int row = panel.area().top + place.row;
        std::string value = cell(*place.field, place.picture);
        // Amounts appear only when kas_wys() is 2. Otherwise there are asterisks, or a blank when
        // `kasa` stands at no record.
        if (is_balance(shown, place.field) && kas_wys() != balances_shown)
            value = kasa.at_record() ? hidden_balance : "";
        else if (place.field == &shown.typwycbank)
            value = statement_kinds[statement_kind(shown.typwycbank())];
        panel.print(row, place.label_column, place.label);
        panel.print(row, place.column, value, Colour::bold);
    }
}

void edit_register(table::Kasa& kasa, RegisterLayout layout, RegisterEdit what, int top)
{
    // The currency is open for a new register and for one without documents; after the first
    // document it stays.
    const bool is_new = what == RegisterEdit::add, has_free_currency = is_new || !has_documents(kasa);
    auto edited = detached(kasa);
    if (is_new)
        begin_register(edited, layout);
    // Read after begin_register(), so that a new register starts with an empty stored name.
    const std::string stored_name = edited.skrot();
    const int stored_kind = statement_kind(edited.typwycbank());
    const auto is_currency_code = [&] { return trim(edited.waluta()).size() == 3; };

    const Text lists = !has_free_currency                               ? ""_t
                       : layout == RegisterLayout::bank_with_statements ? "F2-Waluty/Dokumenty,"_t
                                                                        : "F2-Waluty/Dokumenty przyje`cia/Dokumenty wydania,"_t;
    Form form{{top, 1, 21, 78}, {}, lists + confirm_hints};
    // The fields looked up below occur in each of the layouts, so every lookup finds its item.
    auto items = lay_out(form, edited, layout);
    items[&edited.skrot]->leave([&] { return !edited.skrot.empty() && Spr_skrot(edited, stored_name); });
    items[&edited.nazwa]->leave([&] { return !edited.nazwa.empty(); });
    items[&edited.waluta]
        ->editable([=] { return has_free_currency; })
        .leave([&] { return is_currency_code() && ok_slo_wal(edited.waluta) && exist_wal(edited.waluta()); })
        .on(key::f2, [&] {
            if (const auto rate = pick_rate())
                edited.waluta = rate->currency;
        });
    items[&edited.konto]->leave([&] { return sprkonto(edited.konto()); });
    TypeChoice receipts{edited.dok_przyj, edited.waluta, direction::receipt, 25};
    TypeChoice payouts{edited.dok_wyd, edited.waluta, direction::payout, 51};
    receipts.serve(*items[&edited.dok_przyj]);
    payouts.serve(*items[&edited.dok_wyd]);
    // Tests the name and the length of the currency once more for the record as a whole, whichever
    // fields the user has passed through.
    form.accept([&] {
        return (!edited.nazwa.empty() || refuse({"Nazwa musi byc` wypel`niona !"_t})) &&
               (is_currency_code() || refuse({"Niepoprawny symbol waluty. Dl`ugos`c` musi wynosic` 3 !"_t})) &&
               (!has_free_currency || ok_slo_wal(edited.waluta) || exist_wal(edited.waluta()));
    });
    form.abandon(leave_form);
    // On Esc, or when Zastap() gives false, the copy is dropped and nothing is logged.
    if (form.run() == key::esc || !Zastap(is_new, edited, kasa))
        return;

    log_cash_operation();
    // A change from kind 0 to kind 1 adds an entry with both names and an arrow between them; an
    // unchanged kind adds none.
    if (const int kind = statement_kind(edited.typwycbank()); kind != stored_kind)
        log_operation(cash_log::statement_kind,
                      std::string{statement_kinds[stored_kind]} + "->" + std::string{statement_kinds[kind]});
}

}
