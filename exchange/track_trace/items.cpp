/*
 * Picks the lines of a warehouse document whose material is in the cigarette group and makes
 * report items of them. Both public functions walk the filtered range of cigarette_lines:
 * Pozycje2Obj makes an item of each line, SaPapierosy stops at the first. The range moves the line
 * record of its caller, so that record must live as long as the range.
 */
#include "exchange/track_trace/items.h"

#include "exchange/material_groups.h"
#include "exchange/track_trace/failure.h"
#include "suite/parameters.h"
#include "suite/vat_rates.h"
#include "tables/pozycje.h"
#include "tables/stan_mag.h"

namespace dorva {

namespace {

constexpr std::string_view first_line = "    1"; // those before it are analytic lines
constexpr std::string_view current_cards = "11";

// Is the material a cigarette?
bool CzyMatPap(std::string_view material, std::string_view group)
{
    return find_group(material, [&](const std::string& code) { return code == group; }).has_value();
}

// Nothing for a document that lacks its first line.
std::optional<Range> cigarette_lines(table::Pozycje& line, const table::Naglowek& document, std::string_view group)
{
    // This seek keeps two cases apart: without its first line a document fails with 1020, whereas
    // a range that turns out empty means that it has no cigarettes, which is 1022.
    if (!line.by_reference.seek(p_przds, p_zkld, document.odnosnik, first_line))
        return {};
    return line.by_reference.range_between({p_przds, p_zkld, document.odnosnik, first_line}, {p_przds, p_zkld, document.odnosnik})
        .where([&line, group] { return CzyMatPap(line.material(), group); });
}

// The article of a line, from its stock card.
Json Artykul2Obj(const table::Pozycje& line)
{
    table::StanMag card;
    if (!card.by_material.seek(p_przds, p_zkld, current_cards, line.material, line.magazyn))
        throw ReportFailure{1019, {"Towar: " + trim(line.material()) + " w magazynie: " + std::to_string(line.magazyn())}};
    Json article;
    article["Id"] = trim(card.material());
    article["Nazwa"] = trim(card.nazwa_mat());
    article["EAN"] = trim(card.kodpaskowy());
    article["EU_Id"] = Json{};
    return article;
}

Money net_sale_price(const table::Pozycje& line, bool is_gross)
{
    // vat_share is taken as the tax's percentage of the gross price, not as a rate on the net
    // price: a share of 20 turns 10.00 into 8.00.
    return is_gross ? round2(line.cena_pobon() * (100 - vat_share(line.vat_symbol())) / 100) : line.cena_pobon();
}

// The item of a line.
Json Pozycja2Obj(const table::Pozycje& line, Money net_price)
{
    Json item;
    item["Artykul"] = Artykul2Obj(line);
    item["Ilosc"] = line.ilosc();
    item["CenaNetto"] = net_price;
    item["WartoscNetto"] = line.wartosc_p();
    item["KodyEgzemplarzoweJednostkowe"] = Json::list();
    item["KodyEgzemplarzoweZagregowane"] = Json::list();
    return item;
}

}

Json Pozycje2Obj(const table::Naglowek& document, std::string_view group, bool is_sale)
{
    table::Pozycje line;
    auto lines = cigarette_lines(line, document, group);
    if (!lines)
        throw ReportFailure{1020, {named_in_failure(document)}};
    if (!lines->first())
        throw ReportFailure{ReportFailure::no_cigarettes, {named_in_failure(document) + '.'}};
    Json items;
    // first() already stands on a line, so its item is made before next() moves on.
    do
        items.add(Pozycja2Obj(line, is_sale ? net_sale_price(line, document.od_brutta()) : line.cena()));
    while (lines->next());
    return items;
}

std::optional<RecordNumber> SaPapierosy(const table::Naglowek& document, std::string_view group)
{
    table::Pozycje line;
    auto lines = cigarette_lines(line, document, group);
    return lines && lines->first() ? std::optional{line.number()} : std::nullopt;
}

}
