/*
 * Turns a document's amounts into a list of named quantities for the posting to choose from. The
 * function at the end takes the operation letter, checks that the amounts have the type belonging
 * to it and hands them to the overload that lays them out. An empty list means that letter and
 * amounts do not fit. Entries stand in a fixed order and stay in when they are zero. The first one
 * matters most, because the posting takes it as the gross amount or the value of a settlement.
 */
#include "accounting/posting/quantities.h"

#include "platform/text/text.h"

namespace dorva {

namespace {

// The returned function refers to the map and does not copy it, so it must not outlive the
// amounts. Both users call it only while their own parameter is alive.
auto rates_of(const AmountsByRate& amounts)
{
    // at() is reached only for a letter that is there. A rate that the document lacks gives a
    // default RateAmounts, so its entries keep their places in the list.
    return [&amounts](char letter) { return amounts.contains(letter) ? amounts.at(letter) : RateAmounts{}; };
}

// The exact half may fall between two hundredths: 10.01 gives 5.005, so the last digit is up to
// round2, and twice the result need not be 10.01 again.
Money half(Money amount)
{
    return round2(amount / 2.0);
}

// The template argument picks the overload that lays out the amounts, so a new kind needs only its
// own quantities_of and a case in the switch at the end.
template <class Amounts> Quantities quantities_as(const PostingAmounts& amounts)
{
    // get_if gives null when the variant holds another type, for example SaleAmounts under "z".
    // The answer is then an empty list and not an exception.
    const auto* own = std::get_if<Amounts>(&amounts);
    return own ? quantities_of(*own) : Quantities{};
}

// Operations d, 3 and e share the type SingleAmount, so the type cannot tell them apart and the
// name has to come from the caller.
Quantities single_quantity(Text name, const PostingAmounts& amounts)
{
    const auto* own = std::get_if<SingleAmount>(&amounts);
    return own ? Quantities{{name, own->suma}} : Quantities{};
}

}

// Adds up the parts by the way their VAT is treated and does not look at the rates, so the sums
// hold even where stawki is not filled in.
NetAndVat PurchaseAmounts::total() const
{
    // The exempt amount has no VAT and opens the sum with zero. With 50.00 exempt and a bezp of
    // 100.00 net and 23.00 VAT, the total is 150.00 net and 23.00 VAT.
    NetAndVat sum{netto_zwol, zero_zl};
    // An amount must be in one part only, or it counts twice. npod has no entry of its own in the
    // purchase list and reaches it only through these sums.
    for (const NetAndVat& each : {bezp, rozl, nptr, npa, nps, npod}) {
        sum.netto += each.netto;
        sum.vat += each.vat;
    }
    return sum;
}

// The numbers at the line ends mark each tenth entry; a new quantity in the middle would shift all
// that follow. Entry 14, the amount paid, is zero here, and a caller that knows it can set it
// through adjust.
Quantities quantities_of(const SaleAmounts& sale)
{
    // Amounts by rate are taken over as they are, not computed from the percentage, so a
    // correction of rounding in them survives.
    const auto rate = rates_of(sale.stawki);
    // The entries are views of the same sale, by rate and by kind of goods, and so overlap. The
    // export entry is zero unless czy_export is set, even when rate J has an amount.
    return {
        {" Suma BRUTTO "_t, sale.brutto},
        {" Suma NETTO "_t, sale.netto},
        {" Suma VAT "_t, sale.vat},
        {" BRUTTO dla stawki 22% "_t, rate('C').brutto},
        {" NETTO dla stawki 22% "_t, rate('C').netto},
        {" VAT dla stawki 22% "_t, rate('C').vat},
        {" BRUTTO dla stawki 7% "_t, rate('D').brutto},
        {" NETTO dla stawki 7% "_t, rate('D').netto},
        {" VAT dla stawki 7% "_t, rate('D').vat},
        {" BRUTTO z nieokres`lona` stawka` "_t, rate('A').brutto}, // 10
        {" NETTO dla stawki 0% "_t, rate('E').netto},
        {" Zwolniona z VAT-u "_t, rate('B').netto},
        {" Eksport "_t, sale.czy_export ? rate('J').netto : zero_zl},
        {" Kwota zapl`acona "_t, zero_zl},
        {" NETTO wg cen zakupu "_t, sale.netto_zak},
        {" Marx`a faktyczna "_t, sale.marza_fakt},
        {" BRUTTO dla stawki 2%"_t, rate('H').brutto},
        {" NETTO dla stawki 2%"_t, rate('H').netto},
        {" VAT dla stawki 2%"_t, rate('H').vat},
        {" NETTO - usl`ugi"_t, sale.uslugi.netto}, // 20
        {" VAT - usl`ugi"_t, sale.uslugi.vat},
        {" BRUTTO - usl`ugi"_t, sale.uslugi.brutto()},
        {" NETTO - przedmioty obrotu bez usl`ug"_t, sale.pozostale.netto},
        {" VAT - przedmioty obrotu bez usl`ug"_t, sale.pozostale.vat},
        {" BRUTTO - przedmioty obrotu bez usl`ug"_t, sale.pozostale.brutto()},
        {" BRUTTO dla stawki 4%"_t, rate('I').brutto},
        {" NETTO dla stawki 4%"_t, rate('I').netto},
        {" VAT dla stawki 4%"_t, rate('I').vat},
        {" Kwota nie podlegaja`ca opodatkowaniu"_t, rate('K').netto},
        {" Eksport turystyczny"_t, rate('L').netto}, // 30
        {" BRUTTO dla stawki 3%"_t, rate('M').brutto},
        {" NETTO dla stawki 3%"_t, rate('M').netto},
        {" VAT dla stawki 3%"_t, rate('M').vat},
        {" Wartos`c` opakowan` "_t, sale.wart_opak},
        {" NETTO - material`y "_t, sale.material.netto},
        {" VAT - material`y "_t, sale.material.vat},
        {" BRUTTO - material`y "_t, sale.material.brutto()},
        {" NETTO - towary handlowe "_t, sale.tow_handl.netto},
        {" VAT - towary handlowe "_t, sale.tow_handl.vat},
        {" BRUTTO - towary handlowe "_t, sale.tow_handl.brutto()}, // 40
        {" NETTO - wyroby gotowe "_t, sale.wyr_got.netto},
        {" VAT - wyroby gotowe "_t, sale.wyr_got.vat},
        {" BRUTTO - wyroby gotowe "_t, sale.wyr_got.brutto()},
        {" BRUTTO dla stawki 12% "_t, rate('N').brutto},
        {" NETTO dla stawki 12% "_t, rate('N').netto},
        {" VAT dla stawki 12% "_t, rate('N').vat},
        {" BRUTTO dla stawki 5% "_t, rate('O').brutto},
        {" NETTO dla stawki 5% "_t, rate('O').netto},
        {" VAT dla stawki 5% "_t, rate('O').vat},
        {" Kwota nie podl. opod. z prawem do odliczenia "_t, rate('P').netto}, // 50
        {" Kwota nie podl. bez pr. do odl. nieuwzgl. w prop."_t, rate('Q').netto},
        {" BRUTTO dla stawki 6% "_t, rate('R').brutto},
        {" NETTO dla stawki 6% "_t, rate('R').netto},
        {" VAT dla stawki 6% "_t, rate('R').vat},
        {" BRUTTO dla stawki 23% "_t, rate('S').brutto},
        {" NETTO dla stawki 23% "_t, rate('S').netto},
        {" VAT dla stawki 23% "_t, rate('S').vat},
        {" BRUTTO dla stawki 8% "_t, rate('T').brutto},
        {" NETTO dla stawki 8% "_t, rate('T').netto},
        {" VAT dla stawki 8% "_t, rate('T').vat}, // 60
        {" BRUTTO dla dokumemto`w w procedurze unijnej (OSS) "_t, sale.oss.brutto()},
        {" NETTO dla dokumemto`w w procedurze unijnej (OSS) "_t, sale.oss.netto},
        {" VAT dla dokumemto`w w procedurze unijnej (OSS) "_t, sale.oss.vat},
    };
}

// The same purchase is shown by the treatment of its VAT, by rate and by customs values, so the
// entries must not be added up. With a VAT of 23.00 in npa and 46.00 in nps, entry 12 is 69.00,
// while entries 15 and 18 show the two parts.
Quantities quantities_of(const PurchaseAmounts& purchase)
{
    const auto rate = rates_of(purchase.stawki);
    // Kept because the first three entries and the half of all VAT, entry 68, have to come from
    // the same sums.
    const NetAndVat total = purchase.total();
    // Each half at the end is rounded by itself, so the halves by rate need not make up entry 68.
    // For a VAT of 10.01 and 5.01 half the sum is 7.51, but 5.005 and 2.505 both rounded up make
    // 7.52.
    return {
        {" Suma BRUTTO "_t, total.brutto()},
        {" Suma NETTO "_t, total.netto},
        {" Suma VAT "_t, total.vat},
        {" BRUTTO (VAT potra`cany w cal`os`ci) "_t, purchase.bezp.brutto()},
        {" NETTO (VAT potra`cany w cal`os`ci) "_t, purchase.bezp.netto},
        {" VAT potra`cany w cal`os`ci"_t, purchase.bezp.vat},
        {" BRUTTO (VAT do korekty) "_t, purchase.rozl.brutto()},
        {" NETTO (VAT do korekty) "_t, purchase.rozl.netto},
        {" VAT do korekty "_t, purchase.rozl.vat},
        {" BRUTTO (VAT nie potra`cany) "_t, purchase.npa.brutto() + purchase.nps.brutto()}, // 10
        {" NETTO (VAT nie potra`cany) "_t, purchase.npa.netto + purchase.nps.netto},
        {" VAT nie potra`cany "_t, purchase.npa.vat + purchase.nps.vat},
        {" BRUTTO (VAT nie potr. - paliwo) "_t, purchase.npa.brutto()},
        {" NETTO (VAT nie potr. - paliwo) "_t, purchase.npa.netto},
        {" VAT nie potra`cany - paliwo"_t, purchase.npa.vat},
        {" BRUTTO (VAT nie potr. - poj. sam.) "_t, purchase.nps.brutto()},
        {" NETTO (VAT nie potr. - poj. sam.) "_t, purchase.nps.netto},
        {" VAT nie potra`cany - pojazdy sam."_t, purchase.nps.vat},
        {" Bez podatku "_t, purchase.nptr.netto},
        {" BRUTTO dla stawki 22% "_t, rate('C').brutto}, // 20
        {" NETTO dla stawki 22% "_t, rate('C').netto},
        {" VAT dla stawki 22% "_t, rate('C').vat},
        {" BRUTTO dla stawki 7% "_t, rate('D').brutto},
        {" NETTO dla stawki 7% "_t, rate('D').netto},
        {" VAT dla stawki 7% "_t, rate('D').vat},
        {" NETTO dla stawki 0% "_t, rate('E').netto},
        {" Zwolniona z VAT-u "_t, rate('B').netto},
        {" Kwota zapl`acona "_t, zero_zl},
        {" Wartos`c` statystyczna "_t, purchase.wart_celna},
        {" Kwota cl`a "_t, purchase.clo}, // 30
        {" Wartos`c` statystyczna plus cl`o "_t, purchase.wart_z_clem},
        {" Podatek graniczny "_t, purchase.podatek_imp},
        {" Podstawa podatku akcyzowego "_t, purchase.podst_akcyzy},
        {" Podatek akcyzowy "_t, purchase.wart_akcyzy},
        {" Opl`ata manipulacyjna "_t, purchase.oplata_m},
        {" Podstawa VAT "_t, purchase.podst_vat},
        {" Przewidywana wart. NETTO wg ceny sp. "_t, purchase.netto_sp},
        {" Marx`a przewidywana "_t, purchase.marza_przewid},
        {" VAT przewidywany (zarezerwowany) "_t, purchase.vat_przewid},
        {" Przewidywana wart. BRUTTO wg ceny sp. "_t, purchase.netto_br}, // 40
        {" BRUTTO dla stawki 2% "_t, rate('H').brutto},
        {" NETTO dla stawki 2% "_t, rate('H').netto},
        {" VAT dla stawki 2% "_t, rate('H').vat},
        {" BRUTTO dla stawki 4% "_t, rate('I').brutto},
        {" NETTO dla stawki 4% "_t, rate('I').netto},
        {" VAT dla stawki 4% "_t, rate('I').vat},
        {" Kwota nie podlegaja`ca opodatkowaniu"_t, rate('K').netto},
        {" BRUTTO dla stawki 3%"_t, rate('M').brutto},
        {" NETTO dla stawki 3%"_t, rate('M').netto},
        {" VAT dla stawki 3%"_t, rate('M').vat}, // 50
        {" Wartos`c` opakowan` "_t, purchase.wart_opak},
        {" BRUTTO dla stawki 12% "_t, rate('N').brutto},
        {" NETTO dla stawki 12% "_t, rate('N').netto},
        {" VAT dla stawki 12% "_t, rate('N').vat},
        {" BRUTTO dla stawki 5% "_t, rate('O').brutto},
        {" NETTO dla stawki 5% "_t, rate('O').netto},
        {" VAT dla stawki 5% "_t, rate('O').vat},
        {" Kwota nie podl. opod. z prawem do odliczenia "_t, rate('P').netto},
        {" BRUTTO dla stawki 6% "_t, rate('R').brutto},
        {" NETTO dla stawki 6% "_t, rate('R').netto}, // 60
        {" VAT dla stawki 6% "_t, rate('R').vat},
        {" BRUTTO dla stawki 23% "_t, rate('S').brutto},
        {" NETTO dla stawki 23% "_t, rate('S').netto},
        {" VAT dla stawki 23% "_t, rate('S').vat},
        {" BRUTTO dla stawki 8% "_t, rate('T').brutto},
        {" NETTO dla stawki 8% "_t, rate('T').netto},
        {" VAT dla stawki 8% "_t, rate('T').vat},
        {" 50% sumy VAT "_t, half(total.vat)},
        {" 50% VAT dla stawki 23% "_t, half(rate('S').vat)},
        {" 50% VAT dla stawki 8% "_t, half(rate('T').vat)}, // 70
        {" 50% VAT dla stawki 5% "_t, half(rate('O').vat)},
    };
}

// Serves operations p and w alike, so the list does not show which of them it was made for.
// Surplus and shortage have separate entries and need no sign to tell them apart.
Quantities quantities_of(const StockAmounts& stock)
{
    return {
        {" Suma wg cen zakupu "_t, stock.global_wart},
        {" Suma wg cen sprzedax`y "_t, stock.global_sp},
        {" Ro`x`nice inwentaryzacyjne - nadwyx`ka "_t, stock.rozn_nadw},
        {" Ro`x`nice inwentaryzacyjne - niedobo`r "_t, stock.rozn_nied},
    };
}

Quantities quantities_of(const DepreciationAmounts& depreciation)
{
    // The names are bound by position. If the members of DepreciationAmounts change their order,
    // this still compiles but exchanges the amounts.
    const auto& [tax, balance, tax_cost, balance_cost] = depreciation;
    // The parts that are no tax cost are found by subtraction, so each pair adds up to its whole:
    // 100.00 with 80.00 as cost leaves 20.00.
    return {
        {" Kwota amortyzacji podatkowej "_t, tax},
        {" Kwota amortyzacji rachunkowej "_t, balance},
        {" Kwota amort. podat. stan. koszt uzyskania przych."_t, tax_cost},
        {" Kwota amort. pod. nie stan. kosztu uzys. przych."_t, tax - tax_cost},
        {" Kwota amort. rach. stan. koszt uzyskania przych."_t, balance_cost},
        {" Kwota amort. rach. nie stan. kosztu uzys. przych."_t, balance - balance_cost},
    };
}

// The value has to stay first, because a negative one is turned round there when the posting lets
// a symbol be chosen.
Quantities quantities_of(const SettlementAmounts& settlement)
{
    // The net entries are the payment less its VAT: 123.00 paid out with 23.00 of VAT gives
    // 100.00. They are computed here once and do not follow a later change of the others.
    return {
        {" Kwota nalex`nos`ci lub zobowia`zan` "_t, settlement.wartosc},
        {" Kasa (Bank) wydal` "_t, settlement.wart_wyp},
        {" Kasa (Bank) przyja`l` "_t, settlement.wart_wpl},
        {" Kwota VAT dla nalex`nos`ci lub zobowia`zan` "_t, settlement.vat_wart},
        {" Bank wydal` - podatek VAT "_t, settlement.vat_wyp},
        {" Bank przyja`l` - podatek VAT "_t, settlement.vat_wpl},
        {" Bank wydal` - kwota NETTO "_t, settlement.wart_wyp - settlement.vat_wyp},
        {" Bank przyja`l` - kwota NETTO "_t, settlement.wart_wpl - settlement.vat_wpl},
    };
}

Quantities quantities_of(std::string_view operacja, const PostingAmounts& amounts)
{
    // An empty or longer text becomes a blank, which matches no case, so the first character is
    // read only when it is the only one.
    switch (operacja.size() == 1 ? operacja[0] : ' ') {
    case 's':
        return quantities_as<SaleAmounts>(amounts);
    case 'z':
        return quantities_as<PurchaseAmounts>(amounts);
    case 'p':
    case 'w':
        return quantities_as<StockAmounts>(amounts);
    case 'a':
    case 't':
        return quantities_as<DepreciationAmounts>(amounts);
    case 'r':
        return quantities_as<SettlementAmounts>(amounts);
    case 'd':
        return single_quantity(" Kwota doksie`gowania "_t, amounts);
    case '3':
        return single_quantity(" Kwota wyksie`gowana z art. 84 "_t, amounts);
    case 'e':
        return single_quantity(" Kwota z rozliczenia pojazdo`w "_t, amounts);
    // An unknown letter is not an error at this point; the empty list tells the posting to refuse
    // the request.
    default:
        return {};
    }
}

}
