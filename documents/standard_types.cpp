/*
 * Writes the standard document types and print formats into the pattern of an enterprise, from two
 * constant tables. Each function appends one record per row through the caller's transaction and
 * fills it in. Neither commits, so the caller decides whether the rows stay, and a false result
 * means that the set is incomplete. Types refer to print formats by code, and the settings of a
 * type are packed into a string with one character per field.
 */
#include "documents/standard_types.h"

#include "documents/numbering.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "tables/dokument.h"
#include "tables/poz_fakt.h"

#include <algorithm>
#include <map>

namespace dorva {

namespace {

struct Format {
    std::string_view code;
    Text name;
    std::string_view file;
};

// The codes begin with "t", which form_dom() shows as standard.
constexpr Format formats[]{
    {"tk", "Kompensata"_t, "kompens1"},   {"tl", "Kompensata 2 kontr."_t, "kompens2"}, {"tn", "Nota odsetkowa"_t, "NOTA_ODS"},
    {"tw", "Dowo`d wpl`aty"_t, "Wplata"}, {"ty", "Dowo`d wypl`aty"_t, "Wyplata"},
};

struct Type {
    std::string_view symbol;
    Text name;
    // Eight characters, read by position in add_document_types(). For "Fa ", "s3111000" means
    // direction s, stock 3, settlements 1, book 1, full accounting 1 and 0 for the rest.
    std::string_view codes; // direction, stock, settlements, book, full accounting, VAT, foreign currency, fiscal
    std::string_view vat_register = {}, format = {};
};

// A symbol has three characters, padded with a blank. A format code given here must also stand in
// `formats`. Within one kind of VAT register the order of rows sets the register numbers, so a row
// put in the middle shifts those after it.
constexpr Type types[]{
    // Sales
    {"Fa ", "Faktura VAT"_t, "s3111000", "FV"},
    {"Kf ", "Korekta faktury"_t, "s3211100", "FV"},
    {"Zo ", "Zwrot faktury"_t, "s4211100", "FV"},
    {"Fr ", "Faktura ratalna"_t, "s3511000", "FV"},
    {"Fe ", "Faktura eksportowa"_t, "s3111010", "EX"},
    {"Fu ", "Faktura unijna"_t, "s3111010", "WD"},
    {"Ke ", "Korekta eksportowa"_t, "s3211110", "EX"},
    {"Ku ", "Korekta unijna"_t, "s3211110", "WD"},
    {"Ru ", "Rachunek"_t, "s3111000"},
    {"Pr ", "Paragon"_t, "s3011001", "FV"},
    {"Zp ", "Zwrot paragonu"_t, "s4011101", "FV"},
    {"Rf ", "Raport fiskalny"_t, "s0011000", "FV"},
    {"Sn ", "Sprz. niefakturowana"_t, "s3011000", "FV"},
    {"Ok ", "Odbio`r z kasy"_t, "s3000002"},
    {"Wz ", "Wydanie zewne`trzne"_t, "s3000000"},
    {"Of ", "Oferta"_t, "s6000000"},
    {"Za ", "Zamo`wienie zewn."_t, "s7000000"},
    // Purchases
    {"Fo ", "Faktura obca"_t, "z5111000", "ZV"},
    {"Ko ", "Korekta zakupu"_t, "z3211100", "ZV"},
    {"Zd ", "Zwrot zakupu"_t, "z4211100", "ZV"},
    {"Fw ", "Faktura obca unijna"_t, "z5111010", "WN"},
    {"Fs ", "Import usl`ug"_t, "z5111010", "IU"},
    {"Kn ", "Korekta obca unijna"_t, "z3211110", "WN"},
    {"Ks ", "Korekta importu usl`."_t, "z3211110", "IU"},
    {"Pz ", "Przyje`cie zewne`trz."_t, "z3000000"},
    {"Zz ", "Zamo`wienie wl`asne"_t, "z7000000"},
    // Stock
    {"Pw ", "Przyje`cie wewne`trz."_t, "z1001000"},
    {"Ww ", "Wydanie wewne`trzne"_t, "s1001000"},
    {"In ", "Inwentaryzacja"_t, "i1001000"},
    // Cash desks and bank accounts
    {"Kp ", "Kasa przyjmie"_t, "s0301000", "", "tw"},
    {"Kw ", "Kasa wyda"_t, "z0301000", "", "ty"},
    {"Bp ", "Bank przyjmie"_t, "s0301000", "", "tw"},
    {"Bw ", "Bank wyda"_t, "z0301000", "", "ty"},
    {"Kpd", "Kasa przyjmie dewizy"_t, "s0301010", "", "tw"},
    {"Kwd", "Kasa wyda dewizy"_t, "z0301010", "", "ty"},
    {"Bpd", "Bank przyjmie dewizy"_t, "s0301010", "", "tw"},
    {"Bwd", "Bank wyda dewizy"_t, "z0301010", "", "ty"},
    // Settlements
    {"Km ", "Kompensata"_t, "i0301000", "", "tk"},
    {"Oo ", "Odsetki nalex`ne"_t, "s0111000"},
    {"Ow ", "Odsetki do zapl`aty"_t, "z0111000"},
    {"No ", "Nota odsetkowa"_t, "s0111000", "", "tn"},
    {"Nw ", "Nota odsetkowa obca"_t, "z0111000", "", "tn"},
    {"Do ", "Nota dewizowa"_t, "s0111010", "", "tn"},
    {"Dw ", "Nota dewizowa obca"_t, "z0111010", "", "tn"},
    {"Po ", "Przedpl`ata otrzymana"_t, "s0401000"},
    {"Pl ", "Przedpl`ata wpl`acona"_t, "z0401000"},
    // Books
    {"Di ", "Dowo`d wewne`trzny"_t, "z0011000"},
    {"Lp ", "Lista pl`ac"_t, "z0011000"},
    {"Am ", "Amortyzacja"_t, "z0011000"},
    {"Ot ", "Przyje`cie s`rodka tr."_t, "i0001000"},
    {"Lt ", "Likwidacja s`r. trw."_t, "i0001000"},
    {"Pk ", "Polec. ksie`gowania"_t, "i0001000"},
    {"Rk ", "Raport kasowy"_t, "i0001000"},
    {"Wb ", "Wycia`g bankowy"_t, "i0001000"},
};

// A longer name would lose its end.
static_assert(std::ranges::all_of(types, [](const Type& type) { return type.name.size() <= 20; }));

}

bool add_document_types(Transaction& change, table::Dokument& record)
{
    // Same order as the characters of Type::codes; swapping two entries here would put settings
    // into the wrong fields. The pointers stay valid for all rows because the same record object
    // is filled again for each.
    TextField* const coded[]{&record.oper_kier, &record.magazyn, &record.rozrach, &record.vivuvu,
                             &record.fk,        &record.vat,     &record.dewizy,  &record.fiskalny};
    // A kind not met before starts at 0 and ++ comes first: "Fa ", "Kf " and "Zo " get 1, 2 and 3
    // in FV, while "Fe " gets 1 in EX.
    std::map<std::string_view, int> registers; // numbers given within each kind
    // all_of stops at the first row that returns false, so a failed append ends the work.
    return std::ranges::all_of(types, [&](const Type& type) {
        if (!change.append(record))
            return false;
        record.przeds = "   0";
        record.zaklad = "0";
        record.dokument = type.symbol;
        record.nazwa_dok = type.name;
        for (std::size_t i = 0; i < std::size(coded); ++i)
            *coded[i] = type.codes.substr(i, 1);
        record.czy_upr = true;
        record.nr_dow_os = 0;
        record.szablon = standard_template;
        record.szablon_fk = standard_template;
        record.rodz_fa = type.format;
        if (!type.vat_register.empty()) {
            record.rodz_ewid = type.vat_register;
            record.nr_ewid = str(++registers[type.vat_register], 3);
            record.opis_ewid = type.name;
        }
        // Reads the fields set above, so it must follow them. "Fa " passes; "Pr " fails because
        // its settlement code is 0, "Ru " because it has no VAT register, "Fo " because its
        // direction is z.
        const bool is_invoice = record.oper_kier() == "s" && record.rozrach() != "0" && !type.vat_register.empty();
        record.uwzg_jpkfa = is_invoice;
        record.uwzg_ksef = is_invoice ? 1 : 0; // asked about
        // Makes the type form ask before the attributes of this type are edited.
        record.dorvowy = true;
        return true;
    });
}

bool add_print_formats(Transaction& change, table::PozFakt& record)
{
    return std::ranges::all_of(formats, [&](const Format& format) {
        if (!change.append(record))
            return false;
        record.przeds = "   0";
        record.zaklad = "0";
        record.rodz_fa = format.code;
        record.nazwa_fa = format.name;
        record.plik = format.file;
        return true;
    });
}

}
