/*
 * Turns an offset into numbered fields for a text template and prints it. druk_komp reads a saved
 * offset back from the register and hands it to wydrukuj_kompensate, which also takes an Offset
 * that the caller has already filled. The values are collected once, before anything is written,
 * and the same set fills each copy. If a contractor or the establishment cannot be found, nothing
 * is printed.
 */
#include "settlements/offsets/offset_printout.h"

#include "currency/rates.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/files/files.h"
#include "platform/print/frame.h"
#include "platform/print/hash_template.h"
#include "platform/print/job.h"
#include "platform/text/number.h"
#include "records/address.h"
#include "records/identifiers.h"
#include "settlements/register/removal.h"
#include "suite/amount_in_words.h"
#include "suite/parameters.h"
#include "suite/side.h"
#include "tables/kontrahe.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

// The documents of a side with their parts, 80 columns wide. The last column continues into a box with the sum.
Lines tabela_dok(const OffsetDocuments& documents)
{
    // Of the 80 columns, 58 go to the first three cells with their frame. The other 22 are the
    // amount column: 18 characters plus padding and borders. `sum` has just that one cell, so its
    // box fits exactly below.
    constexpr std::size_t before_amounts = 58;
    const TableFrame table{{29, 14, 6, 18}}, sum{{18}};
    Lines lines{table.top(), table.row({fit_centre("Dokument", 29), "Data dokumentu", "Waluta", fit_centre("Skompensowano", 18)}),
                table.rule()};
    for (const OffsetDocument& document : documents) {
        if (&document != &documents.front())
            lines.push_back(table.rule());
        lines.push_back(table.row({document.dokument + " " + trim(document.nr_dowodu), fit_centre(document.data_dok.text(), 14),
                                   fit_centre(document.waluta, 6), transform(document.kwota)}));
    }
    // The closing line is joined from two at column 58: on the left the bottom edge of the table,
    // on the right an inner rule, so that the borders of the amount column run on into the box
    // with the sum.
    lines.push_back(first(table.bottom(), before_amounts) + part(table.rule(), before_amounts));
    lines.push_back(fit_right("Podsumowanie: ", before_amounts) + sum.row({transform(sum_of(documents))}));
    lines.push_back(fit("", before_amounts) + sum.bottom());
    return lines;
}

// Numbers the texts one after another from `code`. The order of a caller's list therefore decides
// the codes, and a text inserted in the middle shifts those behind it away from what the templates
// expect.
void put_from(HashFields& values, int code, const Lines& texts)
{
    for (const std::string& text : texts)
        values[code++].value = text;
}

std::string nip_or_regon(const TextField& nip, const TextField& regon)
{
    const std::string number = daj_nip(nip());
    return blank(number) ? regon() : number;
}

// What the codes of the templates stand for; nothing when a contractor or the establishment is missing.
std::optional<HashFields> przygotuj_hashe(const Offset& offset)
{
    HashFields values;
    put_from(values, 1,
             {offset.dokument, trim(offset.nr_dowodu), offset.data_komp.text(), trim(str(offset.kwota, 18, 2)),
              amount_in_words(offset.kwota, is_pln(offset.waluta)), offset.uwagi});
    table::Kontrahe party;
    for (const OffsetSide& side : offset.sides) {
        if (!party.by_number.seek(p_przds, side.kontrahent))
            return {};
        // The 16 values of a side take codes 30 to 45 for receivables and 50 to 65 for payables.
        // The table of its documents goes to 49 or 69, so a side has room for three more values
        // before they would run into the table.
        const int code = side.oper_kier == side::receivable ? 30 : 50;
        put_from(values, code,
                 {party.nazwa(), party.skrot(), postal_code(party), party.miasto(), party.ulica(), party.nr_d(), party.nr_m(),
                  party.poczta(), party.skrytka(), party.tel(), party.telex(), party.fax(), party.regon(),
                  nip_or_regon(party.nip, party.regon), party.uwagi(), daj_nip_ue(party.nip())});
        values[code + 19].value = tabela_dok(side.tab_dok);
    }
    table::Zaklad own;
    if (!own.by_symbol.seek(p_przds, p_zkld))
        return {};
    // These 17 values take codes 70 to 86, directly above the payables table at 69.
    put_from(values, 70,
             {own.nazwa(), own.skrot(), own.kraj(), own.wojewodz(), own.gmina(), postal_code(own), own.miasto(), own.poczta(),
              own.skrytka(), own.ulica(), own.nr_d(), own.nr_m(), nip_or_regon(own.nip, own.regon), own.tel(), own.tlx(),
              own.fax(), daj_nip_ue(own.nip())});
    return values;
}

// Esc gives 0, which the caller treats like any count below one: nothing is printed.
int ask_copies()
{
    int copies = 1;
    Form form{{15, 55, 18, 75}, "Liczba kopii"};
    form.field(17, 56, "Liczba kopii:  ", copies).picture("9");
    return form.run() == key::esc ? 0 : copies;
}

}

void wydrukuj_kompensate(const Offset& offset, PrintJob* job)
{
    const int copies = job ? 1 : ask_copies();
    const auto values = przygotuj_hashe(offset);
    if (copies <= 0 || !values)
        return;
    const std::string name = offset.sides[0].kontrahent == offset.sides[1].kontrahent ? "kompens1.txt" : "kompens2.txt";
    // A template in the enterprise folder takes precedence over the common one of the same name.
    const std::string file = file_exists(enterprise_folder() + name) ? enterprise_folder() + name : name;
    // A page is ended between copies, not after the last: three copies call end_page twice. When
    // drukuj_hashe fails, the remaining copies are dropped.
    const auto write = [&](PrintJob& open) {
        for (int copy = 0; copy < copies; ++copy) {
            if (copy > 0)
                open.end_page();
            if (!drukuj_hashe(open, file, *values))
                return;
        }
    };
    if (job)
        write(*job);
    else
        print_out({}, write);
}

void druk_komp(const table::Rozrach& document, PrintJob* job)
{
    // Checked first, so that the advice below about putting the tables in order appears only for a
    // document that counts as an offset but cannot be read in full.
    if (!czy_kompensata(document))
        return message("Wybrane dokument nie jest dokumentem kompensaty!");
    if (const auto offset = saved_offset(document))
        return wydrukuj_kompensate(*offset, job);
    message({"Dokument kompensaty nie zostanie wydrukowany!", "Brak mox`liwos`ci odczytania wszystkich informacji"_t,
             "dotycza`cych kompensaty."_t, "Spro`buj uporza`dkowac` bazy w opcji:"_t, "ZIZIVAZE/NARZE`DZIA/PORZA`DKOWANIE."_t});
}

}
