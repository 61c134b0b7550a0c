/*
 * Works out the amounts that a posting scheme can refer to by a code, from a document line or a
 * month of depreciation. kwotaFK has quantities_from choose the calculation by the beginning of
 * `rodzaj`, gets a list of named quantities and takes a percentage of the one at the code's place.
 * TabNazwKwot builds its names from the same structures, so the order of their quantities is the
 * meaning of the codes: moving one changes what existing codes stand for. Purchases also write the
 * net value back into the AmountSource.
 */
#include "accounting/assignments/amount_codes.h"

#include "platform/text/number.h"
#include "suite/parameters.h"
#include "suite/settings/sales_settings.h"
#include "suite/vat_rates.h"
#include "tables/stan_mag.h"

#include <array>

namespace dorva {

namespace {

// The place in this string, counted from 1, is the operation's number: "s" is 1, "a" is 4.
// NazwaOperacji lists its names in the same order.
constexpr std::string_view operations = "szwa";
constexpr std::string_view analytic_line = "    0"; // its nr_poz
constexpr std::string_view returns = "4";           // stock meaning of a document type

NetAndVat operator-(const NetAndVat& a, const NetAndVat& b)
{
    return {a.netto - b.netto, a.vat - b.vat};
}

Money vat_on(Money net, const TextField& letter)
{
    return round2(net * vat_percent(letter()) / 100);
}

// A correction takes the old values off the old rate.
AmountsByRate by_rate(const table::Pozycje& line, const NetAndVat& now, const NetAndVat& before)
{
    // Values of one letter add up. A line corrected from 80 to 100 net gives 20 if the rate stays,
    // but +100 and -80 under two letters if it changes.
    AmountsByRate rates;
    const auto add = [&](char letter, const NetAndVat& values) {
        RateAmounts& rate = rates[letter];
        rate = {rate.netto + values.netto, rate.vat + values.vat, rate.brutto + values.brutto()};
    };
    add(line.vat_symbol()[0], now);
    if (line.old_vat() != "K") // what is not subject to tax counts with its new value alone
        add(line.old_vat()[0], NetAndVat{} - before);
    // Has to follow both additions, as it takes over the finished gross sum.
    rates['L'].netto = rates['L'].brutto; // tourist export is posted gross
    return rates;
}

// Without a stock card for each price, the goods of a line may come from several deliveries, told by analytic lines.
Money at_purchase_prices(const table::Pozycje& line)
{
    // With a card for each price, the whole quantity has the line's one price.
    if (sp_ceny())
        return round2(line.ilosc() * line.cena());
    Money value = round2(line.il_analit() * line.cena());
    // A cursor of its own, since the caller goes on using `line`.
    table::Pozycje delivery{line};
    for (Range all = delivery.by_reference.range(p_przds, p_zkld, line.odnosnik, analytic_line); all.next();)
        if (delivery.nr_poz_gl() == line.nr_poz())
            value += round2(delivery.il_analit() * delivery.cena());
    // Each delivery is rounded by itself: 3 pieces at 10 on the line and 2 at 12 on an analytic
    // line make 54.
    return value;
}

SaleAmounts sale_of(const table::Pozycje& line, const table::Dokument& type, const AmountSource& source)
{
    NetAndVat now{line.wartosc_p(), line.kw_podatku()};
    // Old values count only for "sp_kor"; otherwise `before` is zero and `change` equals `now`.
    const NetAndVat before = source.rodzaj == "sp_kor" ? NetAndVat{line.old_cw(), line.old_kw_pod()} : NetAndVat{};
    Money cost = at_purchase_prices(line);
    const bool is_sale = type.oper_kier() == "s";
    // A return takes back both value and cost, so its margin turns too: a sale of 150 that cost
    // 100 gives 50, its return -150 + 100 = -50.
    if (is_sale && type.magazyn() == returns) {
        now = NetAndVat{} - now;
        cost = -cost;
    }
    // Such a correction has no cost of goods, and its margin is the whole net change.
    const bool corrects_price = is_sale && type.magazyn() == "3" && czy_kor_vat(type);
    const NetAndVat change = now - before;
    // A group's amount is the whole change or zero. `pozostale` is all but services, so materials
    // and goods count there as well as in their own amounts.
    const auto if_in = [&](std::string_view group) { return line.grupa() == group ? change : NetAndVat{}; };
    return {.brutto = change.brutto(),
            .netto = change.netto,
            .vat = change.vat,
            .stawki = by_rate(line, now, before),
            .czy_export = source.czy_export,
            .netto_zak = corrects_price ? zero_zl : cost,
            .marza_fakt = corrects_price ? change.netto : now.netto - cost,
            .uslugi = if_in("u"),
            .pozostale = change - if_in("u"),
            .material = if_in("m"),
            .tow_handl = if_in("t"),
            .wyr_got = if_in("w")};
}

// The amounts by rate, and what the sale of the goods is expected to bring.
PurchaseAmounts purchase_of(const table::Pozycje& line, const table::Dokument& type, AmountSource& source)
{
    const Money net = round2(line.ilosc() * line.cena()), old_net = round2(line.ilosc() * line.old_cw());
    // purchase_quantities reads this value after the call. Only "zk_kor" takes the difference from
    // the old price.
    source.wart_bez_vat = source.rodzaj == "zk_kor" ? net - old_net : net;

    PurchaseAmounts purchase;
    if (source.rodzaj == "zk" || type.magazyn() == returns)
        purchase.stawki = by_rate(line, {source.rodzaj == "zk" ? net : -net, line.kw_podatku()}, {});
    else
        purchase.stawki = by_rate(line, {net, vat_on(net, line.vat_symbol)}, {old_net, vat_on(old_net, line.old_vat)});

    // Without an internal selling price daj_wew_sp gives 0, and the expected sale is then zero.
    NetAndVat expected{round2(line.ilosc() * daj_wew_sp(line, source.cena_fk_wew))};
    expected.vat = vat_on(expected.netto, line.vat_symbol);
    if (type.oper_kier() == "z" && type.magazyn() == returns)
        expected = NetAndVat{} - expected;
    else if (type.oper_kier() == "z" && type.magazyn() == "5" && type.rodz_ewid() == "KZ")
        expected = {zero_zl, expected.vat - vat_on(expected.netto, line.old_vat)};
    purchase.netto_sp = expected.netto;
    purchase.vat_przewid = expected.vat;
    purchase.netto_br = expected.brutto();
    purchase.marza_przewid = expected.netto - source.wart_bez_vat;
    return purchase;
}

Quantities purchase_quantities(const table::Pozycje& line, const table::Dokument& type, AmountSource& source)
{
    // Must come before `value` is formed, as purchase_of sets `wart_bez_vat`. For a kind that does
    // not begin with "zk", the value brought by the caller is used.
    PurchaseAmounts purchase = source.rodzaj.starts_with("zk") ? purchase_of(line, type, source) : PurchaseAmounts{};
    const NetAndVat value{source.wart_bez_vat, line.kw_podatku()};
    // The mark puts the whole line into one of five groups; any mark not listed here goes to
    // `npod`.
    const std::string mark = line.odl_vat();
    (mark == "P"   ? purchase.bezp
     : mark == "R" ? purchase.rozl
     : mark == "W" ? purchase.npa
     : mark == "S" ? purchase.nps
                   : purchase.npod) = value;

    // The amounts of a line "without tax" also count as amounts whose VAT is not deducted; those of a whole document do not.
    // The list ends with halves of the VAT, which only a whole document has.
    constexpr std::size_t undeducted_gross = 10, undeducted_net = 11, undeducted_vat = 12, without_tax = 19, before_halves = 67;
    // The constants above are codes, which count from 1, hence the -1 at each index.
    Quantities quantities = quantities_of(purchase);
    if (mark == "N") {
        quantities[undeducted_gross - 1].value = quantities[without_tax - 1].value = value.brutto();
        quantities[undeducted_net - 1].value = value.netto;
        quantities[undeducted_vat - 1].value = value.vat;
    }
    // Codes beyond 67 then lie outside the list, and kwotaFK gives zero for them.
    quantities.resize(before_halves);
    return quantities;
}

// The differences of a stock-taking are its lines with the number 0.
StockAmounts movement_of(const table::Pozycje& line, int price)
{
    const Money value = round2(line.ilosc() * line.cena());
    // A difference of -2 pieces at 15 gives -30 in both `global_wart` and `rozn_nied`, and nothing
    // in `global_sp`.
    const double number = number_from(line.nr_poz());
    return {.global_wart = value,
            .global_sp = number > 0 ? round2(daj_wew_sp(line, price) * line.ilosc()) : zero_zl,
            .rozn_nadw = number == 0 && line.ilosc() > 0 ? value : zero_zl,
            .rozn_nied = number == 0 && line.ilosc() < 0 ? value : zero_zl};
}

// The kind alone is not enough: the record it needs must be there too. Otherwise the list is empty
// and any code gives zero.
Quantities quantities_from(AmountSource& source)
{
    if (const auto* month = source.depreciation; month && source.rodzaj.starts_with('a'))
        return quantities_of(DepreciationAmounts{month->amort(), month->amort_r(), month->amort_zaks(), month->amort_rzak()});
    if (source.line && source.rodzaj.starts_with('w'))
        return quantities_of(movement_of(*source.line, source.cena_fk_wew));
    if (source.line && source.type && source.rodzaj.starts_with("sp"))
        return quantities_of(sale_of(*source.line, *source.type, source));
    if (source.line && source.type && source.rodzaj.starts_with('z'))
        return purchase_quantities(*source.line, *source.type, source);
    return {};
}

}

int NrOp(std::string_view operacja)
{
    // The size is tested because find would also place "" and "sz" at 0 and take them for a sale.
    const auto place = operacja.size() == 1 ? operations.find(operacja) : operations.npos;
    return place == operations.npos ? 0 : static_cast<int>(place) + 1;
}

// The reverse of NrOp: 2 gives "z". A number outside 1 to 4 gives a blank, which NrOp turns into
// 0.
std::string SymbNrOp(int number)
{
    return number >= 1 && number <= std::ssize(operations) ? part(operations, number - 1, 1) : " ";
}

std::string NazwaOperacji(std::string_view operacja)
{
    constexpr std::array names{"           "_t, "sprzedax`"_t, "zakup"_t, "wewne`trzna"_t, "amortyzacja"_t};
    return names[NrOp(operacja)];
}

// Empty structures are enough, as only the names are wanted. An unknown operation gets the names
// for a sale.
Lines TabNazwKwot(std::string_view operacja)
{
    Lines names;
    for (Quantity& quantity : operacja == "z"   ? quantities_of(PurchaseAmounts{})
                              : operacja == "w" ? quantities_of(StockAmounts{})
                              : operacja == "a" ? quantities_of(DepreciationAmounts{})
                                                : quantities_of(SaleAmounts{}))
        names.push_back(std::move(quantity.name));
    return names;
}

Lines TabNazwKwot(int operation)
{
    return TabNazwKwot(SymbNrOp(operation));
}

std::string dajNKwoty(std::string_view operacja, int kod_kwoty)
{
    // NrOp is asked first, since TabNazwKwot would answer an unknown operation with the names for
    // a sale.
    const Lines names = NrOp(operacja) > 0 ? TabNazwKwot(operacja) : Lines{};
    return kod_kwoty >= 1 && kod_kwoty <= std::ssize(names) ? names[kod_kwoty - 1] : std::string(45, ' ');
}

// `kod_kwoty` counts from 1, and one outside the list gives zero. With 25 percent, a quantity of
// 200 gives 50.
Money kwotaFK(int kod_kwoty, double procent, AmountSource& source)
{
    const Quantities all = quantities_from(source);
    return kod_kwoty >= 1 && kod_kwoty <= std::ssize(all) ? round2(all[kod_kwoty - 1].value * procent / 100) : zero_zl;
}

bool czy_kor_vat(const table::Dokument& type, bool of_listed_register)
{
    constexpr std::string_view registers = "FV|WD|EX||NO|SW|IO|ZV|IM|WN|IU|IP";
    return type.vat() == "1" && (!of_listed_register || registers.find(type.rodz_ewid()) != registers.npos);
}

// `price` 1 to 3 chooses one of the card's prices, 4 their average. Any other number, a setting
// that is off or a missing card gives 0.
double daj_wew_sp(const table::Pozycje& line, int price)
{
    constexpr int average = 4;
    if (!_brv_fk() || !p_fk() || price < 1 || price > average)
        return 0;
    table::StanMag card;
    // With a card for each price, the line's price is part of the key that finds it.
    if (!(sp_ceny() ? card.by_material_and_price.seek(p_przds, p_zkld, "11", line.material, line.cena, line.magazyn)
                    : card.by_material.seek(p_przds, p_zkld, "11", line.material, line.magazyn)))
        return 0;
    std::array prices{card.cena1(), card.cena2(), card.cena3()};
    // Gross prices are made net one by one before the choice, so the average is one of net prices.
    if (p_vat() && card.czy_brut())
        for (Money& gross : prices)
            gross -= round2(gross * vat_share(card.vat_symbol()) / 100);
    if (price != average)
        return prices[price - 1];
    // Prices of zero count as not given: 10, 0 and 20 average 30 / 2 = 15. With none given, the
    // result is 0 and nothing is divided.
    const auto given = std::ssize(prices) - std::ranges::count(prices, zero_zl);
    return given == 0 ? 0 : (prices[0] + prices[1] + prices[2]) / static_cast<double>(given);
}

}
