/*
 * Holds the fixed list of document types and translates between the stored text, its single
 * entries and their parts. A type's place in the list is also the place of its entry in the text.
 * daj_t_konw takes out the admitted entries and konw2string puts a full text together again;
 * Conversion reads one entry and writes it back. The same list supplies the possible targets and
 * the filters for choosing the enterprise's own documents.
 */
#include "xml/conversion_table.h"

#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "tables/dokument.h"

namespace dorva {

namespace {

using TypeTest = bool (*)(const table::Dokument&);

bool is_in_sales_register(const table::Dokument& type)
{
    // The bars keep a match from running across two codes: "VW" is not found, although V ends one
    // code and W begins the next.
    return std::string_view{"FV|WD|EX|NO|SW|ND|WT|IS|DN|OS"}.find(type.rodz_ewid()) != std::string_view::npos;
}

bool is_invoice(const table::Dokument& type)
{
    return is_in_sales_register(type) && type.dokument() != "Wz ";
}

bool is_uninvoiced_sale(const table::Dokument& type)
{
    return type.dokument() == "Sn ";
}

// The four characters are compared in the order in which the call joins the fields. "s3?2" asks
// for direction s, 3 for stock and 2 for the fiscal printer, with any value for VAT. `further`
// adds a test that the pattern cannot express; without one the pattern decides alone.
struct Filter {
    std::string_view meanings; // direction, and meaning for stock, VAT and the fiscal printer; "?" for any
    TypeTest further = nullptr;

    bool operator()(const table::Dokument& type) const
    {
        return like(meanings, type.oper_kier() + type.magazyn() + type.vat() + type.fiskalny()) && (!further || further(type));
    }
};

struct SourceType {
    std::string_view default_entry;
    Text name;
    bool is_admitted;
    std::string_view targets;
    Filter filter;

    // The code is not stored separately but read from the start of the default entry, so "KF-KF,Kf
    // " gives "KF".
    constexpr std::string_view code() const { return default_entry.substr(0, 2); }
};

// The order of the rows is part of the stored format: moving or inserting one would make texts
// saved earlier give the wrong entry. Each code in the targets must also have a row here, because
// a_typdocel looks up its name without a test.
constexpr SourceType types[]{
    {"FV-FV,Fa ", "Zerazad wl`asna"_t, true, "FV PZ", {"s300", is_invoice}},
    {"KF-KF,Kf ", "Korekta faktury"_t, true, "KF KZ", {"s310", is_in_sales_register}},
    {"ZF-ZF,Zo ", "Zwrot faktury"_t, true, "ZF ZZ", {"s410", is_in_sales_register}},
    {"WZ-WZ,Wz ", "Wydanie zewne`trzne"_t, true, "WZ PZ", {"s300"}},
    {"PR-PR,Pr ", "Paragon"_t, true, "PR SN PW WW OK OF", {"s301"}},
    {"ZP-ZP,Zp ", "Zwrot paragonu"_t, true, "ZP", {"s411"}},
    {"SN-SN,Sn ", "Sprzedax` niefakturowana"_t, false, "PR SN PW WW OK OF", {"s300", is_uninvoiced_sale}},
    {"PW-WW,Ww ", "Przyje`cie wewne`trzne"_t, true, "PW WW", {"z1??"}},
    {"WW-PW,Pw ", "Wydanie wewne`trzne"_t, true, "PW WW", {"s1??"}},
    {"IN-IN,In ", "Inwentaryzacja"_t, false, "IN PW WW", {"i1??"}},
    {"OK-OK,Ok ", "Odbo`r z kasy"_t, false, "IN PW WW", {"s3?2"}},
    {"OF-OF,Of ", "Oferta"_t, false, "IN PW WW", {"s6??"}},
    {"ZA-ZA,Za ", "Zamo`wienie zewne`trzne"_t, true, "ZA", {"s7??"}},
    {"ZW-ZW,Zz ", "Zamo`wienie wl`asne"_t, false, "ZW", {"z7??"}},
    {"PZ-PZ,Pz ", "Przyje`cie zewne`trzne"_t, false, "FV WZ PR SN PW WW OK OF ZA ZW PZ", {"z3??"}},
    {"KZ-KZ,Ko ", "Korekta d. zewne`trznego"_t, false, "KF KZ", {"z31?"}},
    {"ZZ-ZZ,Zd ", "Zwrot d. zewne`trznego"_t, false, "ZF ZZ", {"z41?"}},
};
// Kept out of the list because it has no entry in the stored text.
constexpr Filter foreign_documents{"z50?"};

const SourceType* type_with(std::string_view code)
{
    const SourceType* found = std::ranges::find(types, code, &SourceType::code);
    return found == std::end(types) ? nullptr : found;
}

int number_of(const SourceType& type)
{
    // The number comes from the row's address, so the argument must be a reference into `types`,
    // not a copy. The first row gives 1.
    return static_cast<int>(&type - types) + 1;
}

// The name is sought with its "=", since a document may have the same three letters as its symbol.
int option(std::string_view entry, std::string_view name, int otherwise)
{
    const auto found = entry.find(name);
    // The three characters can reach into the next option: "Mag=2;Wym=0" gives "2;W". The result
    // relies on number_from stopping at the semicolon.
    return found == entry.npos ? otherwise : static_cast<int>(number_from(part(entry, found + name.size(), 3)));
}

}

std::optional<std::string> daj_konw_dok(std::string_view stored, int number, std::string* complaint)
{
    if (number > 0) {
        const Lines pieces = split(stored, "|");
        // A known number beyond the last piece gives an empty text, not a missing result; that is
        // kept for numbers below 1.
        return number <= std::ssize(pieces) ? pieces[static_cast<std::size_t>(number - 1)] : "";
    }
    if (complaint)
        *complaint = "Blednie okreslony typ dokumentu";
    else
        message("Bl`e`dnie okres`lony typ dokumentu !"_t);
    return {};
}

std::optional<std::string> daj_konw_dok(std::string_view stored, std::string_view code, std::string* complaint)
{
    const SourceType* type = type_with(code);
    // An unknown code is passed on as 0, so the complaint is made in one place.
    return daj_konw_dok(stored, type ? number_of(*type) : 0, complaint);
}

ConversionTable daj_t_konw(std::string_view stored)
{
    ConversionTable table;
    for (const SourceType& type : types)
        if (type.is_admitted)
            table.push_back(*daj_konw_dok(stored, number_of(type)));
    return table;
}

std::string konw2string(const ConversionTable& table)
{
    Lines pieces;
    for (const SourceType& type : types) {
        // Entries are matched by their first two letters, so their order in the table does not
        // matter. Types that daj_t_konw leaves out have no match and are written with their
        // defaults.
        const auto own = std::ranges::find_if(table, [&](const std::string& entry) { return entry.starts_with(type.code()); });
        pieces.emplace_back(own == table.end() ? type.default_entry : *own);
    }
    return join(pieces, "|");
}

Lines daj_doki_mem(const ConversionTable& table)
{
    Lines lines;
    for (const SourceType& type : types)
        if (type.is_admitted && lines.size() < table.size()) {
            // The number of lines made so far is the index of the next entry. This works because
            // the table holds the admitted types in list order; a shorter table ends the menu
            // early.
            const auto entry = Conversion::from_text(table[lines.size()]);
            lines.push_back(' ' + fit(type.name, 25) + std::string{type.code()} + " -> " + entry.target + " \xB3 " +
                            entry.symbol + ' ');
        }
    return lines;
}

WarehouseRule fxml_wymag(std::string_view entry)
{
    constexpr WarehouseRule none;
    return {option(entry, "Mag=", none.magazyn), option(entry, "Wym=", none.forced)};
}

Conversion Conversion::from_text(std::string_view entry)
{
    const auto at = [&](std::size_t from, std::size_t width) { return fit(part(entry, from), width); };
    // Positions are fixed: in "ZA-ZA,Za ;Rez=TAK;Dop=NIE" the source is at 0, the target at 3, the
    // symbol at 6, and the two order options at 10 and 18. Short or empty entries are filled with
    // blanks by fit.
    Conversion read{.source = at(0, 2), .target = at(3, 2), .symbol = at(6, 3), .warehouse = fxml_wymag(entry)};
    if (read.source == "ZA")
        read.order = Order{at(10, 7) == "Rez=TAK", at(18, 7) == "Dop=TAK"};
    else if (read.is_from_sale() || read.target == "PZ")
        read.foreign_symbol = at(10, 1) == ";" ? "" : at(10, 3);
    return read;
}

std::string Conversion::text() const
{
    const auto word = [](bool yes) { return std::string{yes ? "TAK" : "NIE"}; };
    // Source and target must have two characters and the symbol three, or from_text will look for
    // the next part in the wrong place. Mag and Wym are found by name, so they can follow a part
    // of varying length.
    std::string entry = source + '-' + target + ',' + symbol;
    if (order)
        entry += ";Rez=" + word(order->reserves) + ";Dop=" + word(order->is_admitted);
    if (foreign_symbol)
        entry += ';' + *foreign_symbol;
    return entry + ";Mag=" + std::to_string(warehouse.magazyn) + ";Wym=" + std::to_string(warehouse.forced);
}

ConversionTargets a_typdocel(std::string_view source)
{
    const SourceType* type = type_with(source);
    if (!type) {
        message("Nie obsl`ugiwany typ dokumentu: \""_t + std::string{source} + "\"!");
        return {};
    }
    ConversionTargets targets{split(type->targets, " "), {}};
    // Codes and lines grow in step, so a line chosen in the menu has its code at the same index.
    for (const std::string& code : targets.codes)
        targets.lines.push_back(' ' + code + " \xB3 " + type_with(code)->name + ' ');
    return targets;
}

std::function<bool(const table::Dokument&)> filtr_typ(std::string_view code)
{
    if (code == "FO")
        return foreign_documents;
    if (const SourceType* type = type_with(code))
        return type->filter;
    message({"Nieobsl`ugiwany typ dokumentu: \""_t + std::string{code} + '"', "Filtr nie zostanie zal`ox`ony !"_t});
    // The empty function must be tested before use, since calling it throws.
    return {};
}

}
