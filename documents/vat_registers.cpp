/*
 * Holds one table of the kinds of VAT register, from which lists take a label of fixed width and
 * the menu takes its choices. daj_ewid offers the kinds whose direction matches the type it is
 * given and writes the choice into that record. next_nrewid searches with a cursor of its own, so
 * the record being edited keeps its place.
 */
#include "documents/vat_registers.h"

#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "tables/dokument.h"
#include "tables/vat.h"

#include <algorithm>
#include <array>

namespace dorva {

namespace {

// A list entry is 30 wide: 27 for the label, a space and the two letters of the code.
constexpr std::size_t label_width = 27;

// Kinds whose two texts are the same have one.
constexpr VatRegisterKind kind(std::string_view code, char direction, Text label, Text offered = {})
{
    return {code, direction, label, offered.empty() ? label : offered};
}

// The order here is the order in the menu. Codes are unique but labels are not: "Import
// uproszczony" is IO for sales and IP for purchases, so a kind has to be looked up by its code.
constexpr std::array kinds{
    kind("FV", 's', "Sprzedax` krajowa"_t),
    kind("WD", 's', "Wewna`trzwsp. dostawy tow."_t, "Wewna`trzwsp. dostawy towaro`w"_t),
    kind("EX", 's', "Eksport"_t),
    kind("NO", 's', "Czynn.niepod.op.-za granica`"_t),
    kind("ND", 's', "Czynn.niepod.op.-inne"_t),
    kind("SW", 's', "Sprzedax` wysyl`kowa"_t),
    kind("ID", 's', "Inne"_t),
    kind("WT", 's', "Wewna`trzwsp. nabycie tow."_t),
    kind("IS", 's', "Import usl`ug"_t),
    kind("DN", 's', "Dostawa - nabywca podatnik"_t, "Nabywca podatnikiem"_t),
    kind("IO", 's', "Import uproszczony"_t),
    kind("TR", 's', "Takso`wka na ryczal`cie"_t),
    kind("OS", 's', "Procedura unijna (OSS)"_t),
    kind("ZV", 'z', "Nabycia krajowe"_t),
    kind("IM", 'z', "Import"_t),
    kind("WN", 'z', "Wewna`trzwsp. nabycia tow."_t, "Wewna`trzwsp. nabycia towaro`w"_t),
    kind("IU", 'z', "Import usl`ug"_t),
    kind("DP", 'z', "Dostawa - nabywca podatnik"_t, "Nabywca podatnikiem"_t),
    kind("IP", 'z', "Import uproszczony"_t),
};

}

std::span<const VatRegisterKind> vat_register_kinds()
{
    return kinds;
}

std::string Rodz_ewid(std::string_view rodz_ewid)
{
    // An unknown code gives the same 30 blanks as an empty one, so columns stay aligned.
    const auto found = std::ranges::find(kinds, rodz_ewid, &VatRegisterKind::code);
    return found == kinds.end() ? std::string(label_width + 3, ' ')
                                : fit(found->label, label_width) + ' ' + std::string{rodz_ewid};
}

std::string next_nrewid(std::string_view rodz_ewid)
{
    constexpr int highest = 999;
    table::Dokument type;
    const auto taken = [&](int number) { return type.by_vat_register.seek(p_przds, p_zkld, rodz_ewid, str(number, 3)); };
    // Counting goes on from the last number of the kind: after 7 comes 8. Once 999 is in use the
    // search starts again at 1 and takes the first gap.
    int number =
        type.by_vat_register.seek_last(p_przds, p_zkld, rodz_ewid) ? static_cast<int>(number_from(type.nr_ewid())) + 1 : 1;
    for (number = number > highest ? 1 : number; number <= highest; ++number)
        if (!taken(number))
            return str(number, 3);
    return {};
}

void daj_ewid(table::Dokument& type)
{
    Menu menu;
    menu.title = "Ewidencja VAT";
    Lines codes;
    const auto offer = [&](std::string_view code, Text text) {
        codes.emplace_back(code);
        menu.lines.push_back(fit(text, 30));
    };
    for (const VatRegisterKind& kind : kinds)
        if (type.oper_kier() == std::string_view{&kind.direction, 1})
            offer(kind.code, kind.offered);
    // The line of the present kind; "no register" when the type has none, or one of the other direction.
    const auto current = std::ranges::find(codes, type.rodz_ewid()) - codes.begin();
    offer("  ", "Brak ewidencji"_t);
    menu.lines[static_cast<std::size_t>(current)] += mark_sign();
    menu.preselected = static_cast<int>(current) + 1;

    const auto has_entries = [&] {
        return !blank(type.rodz_ewid()) && !blank(type.nr_ewid()) &&
               table::Vat{}.by_register_and_entry.seek(p_przds, p_zkld, type.rodz_ewid, type.nr_ewid);
    };
    int chosen = menu.run();
    // A result of 0 opens the menu again. Entries are looked up just when the choice differs from
    // the preselected line, so the present state can always be confirmed.
    while (chosen == 0 || (chosen != menu.preselected && has_entries())) {
        if (chosen != 0)
            message({"Dokument wyste`puje w module VAT ."_t, "Zmiana przyporza`dkowania rejestru VAT nie jest mox`liwa !"_t});
        chosen = menu.run();
    }
    // A blank code goes on to the assignments below, which clear kind and number as well. The
    // present kind returns before them and so keeps its number.
    const std::string& code = codes[static_cast<std::size_t>(chosen - 1)];
    if (blank(code))
        type.opis_ewid = "";
    else if (code == type.rodz_ewid())
        return;
    type.rodz_ewid = code;
    type.nr_ewid = "";
}

}
