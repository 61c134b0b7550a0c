/*
 * Holds the lists of marking codes with their menu names, descriptions and last days of validity,
 * and the functions that search them. A list is also a menu: the line numbers of labels_of,
 * line_of and code_in_line count from 1 and follow the order of the entries, so moving an entry
 * moves its line. Markings on a document are codes joined by "|", which has_marking takes apart
 * and expired_markings checks against a day.
 */
#include "jpk/marking_codes.h"

#include <algorithm>

namespace dorva {

namespace {

const MarkingCode no_document{"", "Brak"_t, {"Brak oznaczenia"_t}};
const MarkingCode internal_document{"WEW", "Dokument wewne`trzny"_t, {"Dokument wewne`trzny"_t}};
// Shared by the procedures of sales and of purchases, so that the last day is kept in one place. A
// marking is still accepted on 30 June 2021 itself and reported from 1 July 2021.
const MarkingCode split_payment{"MPP",
                                "Transakcje obje`te mechanizmem podzielonej pl`atnos`ci"_t,
                                {"Transakcje obje`te mechanizmem podzielonej pl`atnos`ci"_t},
                                {2021, 6, 30}};

}

// wyb_dow_dok shows this list as it stands and has room for two lines of description, which the
// longest entry here uses up. An entry without a last day, like these four, never leads to a
// warning.
const MarkingCodes sale_documents{
    no_document,
    {"RO",
     "Dokument zbiorczy wewn. zawieraja`cy sprzedaz` z kas rejestr."_t,
     {"Dokument zbiorczy wewne`trzny zawieraja`cy sprzedaz` z kas rejestruja`cych"_t}},
    internal_document,
    {"FP",
     "Zerazad, o kto`rej mowa w art. 109 ust. 3d ustawy o VAT"_t,
     {"Zerazad, o kto`rej mowa w art. 109 ust. 3d ustawy o VAT (wystawiona)"_t, "do paragonu"_t}},
};

// VAT_RR fills all 6 characters of the code that wyb_dow_dok gives back; a longer code in this
// list would need a wider result there.
const MarkingCodes purchase_documents{
    no_document,
    {"VAT_RR", "Zerazad VAT-RR"_t, {"Zerazad VAT-RR"_t}},
    internal_document,
    {"MK",
     "Fakt. wyst. przez podatnika, kto`ry wybral` kasowa` metode` rozliczen`"_t,
     {"Zerazad wystawiona przez podatnika be`da`cego dostawca` lub usl`ugodawca`,"_t,
      "kto`ry wybral` kasowa` metode` rozliczen`"_t}},
};

const MarkingCodes goods_groups{
    {"01",
     "Napoje alkoholowe"_t,
     {"Napoje alkoholowe o zawartos`ci alkoholu powyx`ej 12%, piwa oraz"_t,
      "napoje alkoholowe be`da`ce mieszanina` piwa i napojo`w bezalkoholowych,"_t,
      "w kto`rych zawartos`c` alkoholu przekracza 0.5%, ozn. kodami CN 2203-2208"_t}},
    {"02",
     "Towary, o kto`rych mowa w art. 103 ust. 5aa ustawy"_t,
     {"Towary, o kto`rych mowa w art. 103 ust. 5aa ustawy (np. oleje nape`dowe"_t, "o kodach CN 2710 19 43, CN 2710 20 11)"_t}},
    {"03",
     "Olej opal`owy"_t,
     {"Olej opal`owy w rozumieniu przepiso`w o podatku akcyzowym oraz oleje"_t,
      "smarowe, pozostal`e oleje o kodach CN od 2710 19 71 do 2710 19 99,"_t,
      "z wyl`a`czeniem wyrobo`w o kodzie CN 2710 19 85 (oleje bial`e i parafina"_t,
      "ciekl`a) oraz smary plastyczne zaliczane do kodu CN 2710 19 99, oleje"_t,
      "smarowe o kodzie CN 2710 20 90, preparaty smarowe obje`te pozycja`"_t,
      "CN 3403, z wyl`a`czeniem smaro`w plastycznych obje`tych ta` pozycja`"_t}},
    {"04",
     "Wyroby tytoniowe"_t,
     {"Wyroby tytoniowe, susz tytoniowy, pl`yn do papieroso`w elektronicznych"_t,
      "i wyroby nowatorskie w rozumieniu przepiso`w o podatku akcyzowym"_t}},
    {"05", "Odpady"_t, {"Odpady - wyl`a`cznie okres`lone w poz. 79-91 zal`a`cznika nr 15 do usta-"_t, "wy o VAT"_t}},
    {"06",
     "Urza`dzenia elektroniczne"_t,
     {"Urza`dzenia elektroniczne oraz cze`s`ci i material`y do nich wyl`a`cznie"_t,
      "okres`lone w poz. 7-9, 59-83, 65, 66, 69 i 94-96 zal`a`cznika nr 15"_t,
      "do ustawy VAT. Dostawa folii typu strech wymieniona w poz. 9 zal`a`cznika"_t,
      "nr 15 do ustawy o VAT, jex`eli stanowi odre`bna` dostawe` poza dostawa`"_t, "orza`dzen` elektronicznych"_t}},
    {"07",
     "Pojazdy oraz cze`s`ci samochodowe"_t,
     {"Pojazdy (nie tylko samochodowe) oraz cze`s`ci do tych pojazdo`w, kto`re"_t, "zostaly wymienione w CN 8701-8708"_t}},
    {"08",
     "Metale szlachetne oraz nieszlachetne"_t,
     {"Metale szlachetne oraz nieszlachetne - wyl`a`cznie okres`lone w poz 1-3"_t,
      "zal`a`cznika nr 12 do ustawy o VAT oraz w poz. 12-25, 33-40, 45, 46, 56"_t, "i 78 zal`a`cznika nr 15 do ustaway"_t}},
    {"09",
     "Leki oraz wyroby medyczne"_t,
     {"Leki oraz wyroby medyczne - produkty lecznicze, s`rodki spoz`ywcze"_t,
      "specjalnego przeznaczenia x`ywieniowego oraz wyroby medyczne, ob-"_t,
      "je`te obowia`zkiem zgl`oszenia, o kto`rym mowa w art. 37av ust. 1 ustawy"_t,
      "z dnia 6 wrzes`nia 2001 r. - Prawo farmaceutyczne (Dz. U. z 2019 r."_t, "poz. 499 ze zm.)"_t}},
    {"10",
     "Budynki, budowle i grunty"_t,
     {"Budynki, budowle i grunty. Dotyczy ro`wniex` cze`s`ci budynko`w, budowli"_t,
      "i grunto`w oraz udzial`o`w w prawie wl`asnos`ci, a takx`e odnosza`cych sie`"_t,
      "do nich czynnos`ci, o kto`rych mowa w art. 7 ust. 1 ustawy o VAT"_t}},
    {"11",
     "Przenoszenie uprawnien` do emisji gazo`w cieplarnianych"_t,
     {"Usl`ugi w zakresie przenoszenia uprawnien` do emisji gazo`w"_t, "cieplarnianych"_t}},
    {"12",
     "Usl`ugi niematerialne"_t,
     {"Usl`ugi niematerialne: wyl`a`cznie doradcze, ksie`gowe, prawne, zarza`d-"_t,
      "cze, szkoleniowe, marketingowe, dorv centralnych (head offices), re-"_t,
      "klamowe, badania rynku i opinii publicznej, w zakresie badan` naukowych"_t, "i prac rozwojowych"_t}},
    {"13",
     "Usl`ugi transportowe i gospodarki magazynowej"_t,
     {"Usl`ugi transportowe i gospodarki magazynowej - sekcja H PKWiU 2015"_t, "symbol ex 49.4, ex 52.1"_t}},
};

// Three entries have a last day: SW and the shared MPP end on 30 June 2021, EE on 31 December
// 2021. They stay in the list because expired_markings finds the last day through it. Some codes
// begin like others, as B_SPV and B_SPV_DOSTAWA do, so a marking must be compared whole and not
// searched for as a piece of text. The longest code has 14 characters.
const MarkingCodes sale_procedures{
    {"SW", "Sprzedax` wysyl`kowa z terytorium kraju"_t, {"Sprzedax` wysyl`kowa z terytorium kraju"_t}, {2021, 6, 30}},
    {"EE",
     "Usl`ugi telekomunikacyjne, nadawcze i elektroniczne"_t,
     {"Usl`ugi telekomunikacyjne, nadawcze i elektroniczne, o kto`rych mowa"_t,
      "w art. 28k ustawy o VAT oraz wewna`trzwsp. sprzedax` na odlegl`os`c` towaro`w,"_t,
      "kto`re w momencie rozpocze`cia wysyl`ki lub transportu znajduja` sie`"_t, "na terytorium kraju"_t},
     {2021, 12, 31}},
    {"TP",
     "Transakcje, w kto`rych zach. powia`zania mie`dzy nabywca` a dostawca`"_t,
     {"Transakcje, w kto`rych zachodza` powia`zania mie`dzy nabywca` a dokonu-"_t,
      "ja`cym dostawy towaro`w lub s`wiadczacym usl`uge`"_t}},
    {"TT_WNT",
     "WNT dok. przez drug. w kolej. podatn. w ramach trans. tro`jstr."_t,
     {"WNT dokonane przez drugiego w kolejnos`ci podatnika VAT w ramach"_t,
      "transakcji tro`jstronnej w procedurze uproszczonej"_t}},
    {"TT_D",
     "Dostawa poza teryt. kraju przez drugiego pod. w trans. tro`jst."_t,
     {"Dostawa towaro`w poza terytorium kraju dokonana przez drugiego w ko-"_t,
      "lejnos`ci podatnika VAT w ramach transakcji tro`jstronnnej w procedurze"_t, "uproszczonej"_t}},
    {"MR_T",
     "S`wiadczenie usl`ug turystyki, rozliczane w procedurze marx`y"_t,
     {"S`wiadczenie usl`ug turystyki, rozliczane w procedurze marx`y"_t}},
    {"MR_UZ",
     "Dostawa tow. ux`., dziel` sztuki, itp. rozl. w porcedurze marx`y"_t,
     {"Dostawa towaro`w ux`ywanych, dziel` sztuki, przedmiotow kolekcjoner-"_t,
      "skich i antyko`w, rozliczane w procedurze marx`y"_t}},
    {"I_42",
     "WDT nast. po imporcie towaro`w w ramach proc. celnej 42 (import)"_t,
     {"WDT naste`puja`ca po imporcie towaro`w w ramach procedury celnej"_t, "42 (import)"_t}},
    {"I_63",
     "WDT nast. po imporcie towaro`w w ramach proc. celnej 63 (import)"_t,
     {"WDT naste`puja`ca po imporcie towaro`w w ramach procedury celnej"_t, "63 (import)"_t}},
    {"B_SPV",
     "Transfer bonu dok. przez podatnika dzial`. we wl`as. imieniu"_t,
     {"Transfer bonu jednego przeznaczenia dokonany przez podatnika dzial`a-"_t, "ja`cego we wl`asnym imieniu"_t}},
    {"B_SPV_DOSTAWA",
     "Dostawy lub usl`ugi na rzecz podatn., kto`ry wyem. bon"_t,
     {"Dostawa towaro`w lub s`wiadczenie usl`ug, kto`rych dotyczy bon jednego"_t,
      "przeznaczenia na rzecz podatnika, kto`ry wyemitowal` bon"_t}},
    {"B_MPV_PROWIZJA",
     "Usl`ugi dot. trans. bonu ro`x`norodnego przeznaczenia"_t,
     {"Usl`ugi pos`rednictwa oraz inne usl`ugi dotycza`ce transferu bonu ro`x`nego"_t, "przeznaczenia"_t}},
    split_payment,
    {"IED",
     "Ul`atw. sprz. tow. w UE za pomoca` int. elektr. przez podm. trzeci"_t,
     {"Ul`atwienie za pomoca` interfejsu elektronicznego na teryt. UE podmiotowi"_t,
      "nie maja`cemu siedziby w UE, wewna`trzwspo`lnotowej sprzedax`y towaro`w na"_t,
      "odlegl`os`c` lub dostawy na rzecz podmiotu nie be`da`cego podatnikiem."_t}},
    {"WSTO_EE",
     "Wewnwsp. sprzed. tow. na odlegl`. oraz usl`ugi telek., elektr."_t,
     {"Wewna`trzwspo`lnotowa sprzedax` towaro`w na odlegl`os`c` oraz"_t,
      "s`wiadczenie usl`ug telekomunikacyjnych, nadawczych i elektronicznych"_t}},
};

const MarkingCodes purchase_procedures{
    split_payment,
    {"IMP",
     "Import towaro`w, w tym zgodnie z art. 33a ustawy"_t,
     {"Oznaczenie dotycza`ce podatku naliczonego z tytul`u importu towaro`w,"_t,
      "w tym importu towaro`w rozliczanego zgodnie z art. 33a ustawy o VAT"_t}},
};

// These entries have only a code and a name; their description is empty, so a loop over its lines
// prints nothing. The first entry takes empty and unknown codes in line_of.
const MarkingCodes ksef_meanings{
    {"", "Brak"_t},
    {"OFF", "Zerazad nie posiadaja`ca numeru KSeF"_t},
    {"BFK", "Zerazad elektroniczna lub w postaci papierowej"_t},
    {"DI", "Dowo`d inny nix` zerazad"_t},
};

std::string MarkingCode::label() const
{
    // The code FP gives a label that begins with " FP: ", while the empty code gives just " Brak",
    // without a colon.
    return (code.empty() ? " " : " " + code + ": ") + name;
}

// Keeps the order and leaves nothing out, so that line n of the menu is entry n - 1 of the list;
// code_in_line relies on this.
Lines labels_of(const MarkingCodes& codes)
{
    Lines labels;
    for (const MarkingCode& code : codes)
        labels.push_back(code.label());
    return labels;
}

int line_of(const MarkingCodes& codes, std::string_view code)
{
    const auto found = std::ranges::find(codes, trim(code), &MarkingCode::code);
    return found == codes.end() ? 1 : static_cast<int>(found - codes.begin()) + 1;
}

// The result refers into the list given, so that list has to outlive it; a temporary one must not
// be passed when the result is kept.
const MarkingCode& code_in_line(const MarkingCodes& codes, int line)
{
    return codes.at(static_cast<std::size_t>(line - 1));
}

bool has_marking(std::string_view marked, std::string_view code)
{
    // Compares whole parts: "SW|TP" contains TP but not T, and B_SPV_DOSTAWA does not count as
    // B_SPV.
    return std::ranges::count(split(marked, "|"), code) > 0;
}

// Takes the list by value, because the sorting below must not disturb the menu order of the shared
// lists. An empty result means that no marking has run out.
Lines expired_markings(MarkingCodes codes, std::string_view marked, Date day)
{
    // Puts the latest last day first, and being stable keeps the list order among equal days: for
    // sale_procedures the warnings come as EE, SW, MPP. Where entries without a last day end up
    // does not matter, since the loop passes over them.
    std::ranges::stable_sort(codes, std::greater{}, &MarkingCode::last_day);
    Lines warnings;
    // The last day itself is still valid. With "SW|EE" on 15 July 2021 only SW is reported; on 1
    // January 2022 both are, EE first.
    for (const MarkingCode& code : codes)
        if (!code.last_day.empty() && day > code.last_day && has_marking(marked, code.code))
            warnings.push_back("Oznaczenie " + code.code + " - nie obowia`zuje po "_t + code.last_day.text() + "r");
    return warnings;
}

}
