// The forms until 2005, position by position. Each column of the sheet has its own amount, such as 15.15 or 16.16.
#include "suite/settings/ledger_settings.h"
#include "tables/skarbowy.h"
#include "tax/advance/advance.h"
#include "tax/advance/simplified.h"
#include "tax/forms/versions.h"
#include "tests/support/tax_books.h"

using namespace dorva;

namespace {

using Row = TaxBooks::Row;

// clang-format off
constexpr std::pair<MoneyField Row::*, double> columns[]{
    {&Row::zal_d, 3.03}, {&Row::doch_zwoln, 4.04}, {&Row::wolne_zaw, 1010.10}, {&Row::k_wolne_za, 12.12}, {&Row::najem, 707.07},
    {&Row::k_najem, 8.08}, {&Row::wsp_p1, 9.09}, {&Row::wsp_k_p1, 10.10}, {&Row::wsp_p2, 111.11}, {&Row::wsp_k_p2, 12.12},
    {&Row::straty, 13.13}, {&Row::straty1, 14.14}, {&Row::c1997_42, 15.15}, {&Row::zus, 16.16}, {&Row::c1997_44, 17.17},
    {&Row::c1997_45, 18.18}, {&Row::c1997_46, 19.19}, {&Row::rehab, 20.20}, {&Row::c1997_48, 21.21}, {&Row::c1997_49, 22.22},
    {&Row::darowizna, 23.23}, {&Row::inne_w, 24.24}, {&Row::c1997_53, 25.25}, {&Row::c1997_54, 26.26}, {&Row::c1997_55, 27.27},
    {&Row::c1997_56, 28.28}, {&Row::c1997_57, 29.29}, {&Row::c1997_58, 30.30}, {&Row::c1997_59, 31.31}, {&Row::c1997_60, 32.32},
    {&Row::c1997_62, 33.33}, {&Row::c1997_63, 34.34}, {&Row::c1997_64, 35.35}, {&Row::c1997_65, 36.36}, {&Row::c1997_67, 37.37},
    {&Row::ulgi_i, 38.38}, {&Row::ulgi_w, 39.39}, {&Row::ulgi, 40.40}, {&Row::c1997_85, 41.41}, {&Row::c1997_88, 42.42},
    {&Row::r1998_34, 45.45}, {&Row::r1998_51, 46.46}, {&Row::ubezp_zdr, 47.47}, {&Row::darow_10, 48.48}, {&Row::bud_wyn_ub, 49.49},
    {&Row::bud_wyn_ro, 50.50}, {&Row::bud_wla_ub, 51.51}, {&Row::bud_wla_ro, 52.52}, {&Row::koszt_ind, 53.53},
    {&Row::r1998_192, 61.61}, {&Row::r1998_194, 62.62}, {&Row::remanent, 10'010.55},
    {&Row::wyn_zagr, 104.04}, {&Row::emer_zagr, 105.05}, {&Row::mieszk, 106.06}, {&Row::budynki, 107.07}, {&Row::ksztal, 108.08},
    {&Row::inwest, 111.11}, {&Row::zwoln, 116.16}, {&Row::k_wyn_zagr, 17.17}, {&Row::zwrot_emer, 119.19}, {&Row::szkola, 122.22},
    {&Row::akcje, 124.24}, {&Row::nie_u_m, 125.25}, {&Row::zakup_gr, 126.26}, {&Row::remont, 127.27}, {&Row::osobis, 128.28},
    {&Row::k_osobis, 29.29}, {&Row::inwest1, 131.31}, {&Row::inne_w1, 132.32}, {&Row::inne_w2, 133.33}};
// clang-format on

// Every text field holds its own name, as far as it fits.
void name_texts(Table& record, std::initializer_list<const Field*> but)
{
    // Fields listed in `but` keep what they hold; the callers spare podatnik, the key that ties
    // the record to its taxpayer. The check for type 'C' has to come before the cast to TextField.
    for (Field* field : record.fields())
        if (field->type() == 'C' && std::ranges::find(but, field) == but.end())
            static_cast<TextField&>(*field) = lower(field->name());
}

void fill_every_column(Row& row)
{
    for (const auto& [column, amount] : columns)
        row.*column = round2(amount);
    // This also writes into wol_nip, so the number below has to be set afterwards.
    name_texts(row, {&row.podatnik});
    row.wol_nip = "111-222-33-44";
    // Half of the 1 010.10 in wolne_zaw and of the 12.12 in k_wolne_za is his, which the forms
    // show as 505.05 and 6.06 with an income of 498.99.
    row.wol_udz = 50;
    row.najem_ud = row.wsp_pr1 = row.wsp_pr2 = 100;
    // The form of 1996 reckons with the fraction, so 10 010.55 gives 2 052; from 1997 on it is 20
    // % and 2 002. Both print the rate as 20.
    row.wsk_proc = 20.5;
    row.dzieci = 3;
    row.kolej_odl = 1;
    // The dates become 1 to 4 May 1995 in the order of this list, so two that are swapped can be
    // told apart.
    int day = 0;
    for (DateField* date : {&row.c1997_86, &row.c1997_89, &row.r1998_193, &row.r1998_195})
        *date = Date{1995, 5, ++day};
}

// Fixture for the monthly forms of 1996 to 2005. The constructor stores the records that give
// names and addresses, enterprises() makes up the amounts without booking them, and on_form()
// declares a month on a version given by its number. Choices of the year and rows of the sheet
// have to be stored before on_form(), which reckons from them; february() does this in the right
// order.
struct OldForms : TaxBooks {
    OldForms()
    {
        table::Skarbowy office;
        table::Przeds firm;
        Transaction adding;
        EXPECT_TRUE(adding.append(office) && adding.lock(taxpayer));
        // It fills skarbowy, kod and nip as well, so the real values have to follow it.
        name_texts(taxpayer, {&taxpayer.podatnik});
        taxpayer.skarbowy = office.skarbowy = "  1";
        office.nazwa = "US";
        office.kod = taxpayer.kod = "26600";
        office.miasto = "Radom";
        taxpayer.nip = "521-100-20-30";
        taxpayer.d_ur = Date{1970, 2, 1};
        // Thirteen are more than any of these forms holds together with its attachment, so the
        // tests also see what happens to the rest.
        for (int number = 1; number <= 13; ++number) {
            EXPECT_TRUE(adding.append(firm));
            // The key is padded to four characters, and enterprises() has to build it in the same
            // way for the name and NIP to be found.
            firm.przeds = str(number, 4);
            firm.nip = "555-666-77-88";
            firm.regon = "R" + str(number);
            firm.nazwa = "Firma " + str(number);
            firm.miasto = "Kielce";
        }
        EXPECT_TRUE(adding.commit());
        // The representative named on the forms. An empty surname makes the form show the taxpayer
        // as the signer instead.
        p_rep_im = std::string{"Ewa"};
        p_rep_naz = std::string{"Lis"};
    }

    // The taxpayer has half of each enterprise. His part of the first is an income of 10 000 in January, and in February a
    // revenue of 90 000.50 with costs of 20 000.25. Of each further one it is 10 times its number, with costs of 75.
    static std::vector<OwnedEnterprise> enterprises(int count)
    {
        std::vector<OwnedEnterprise> owned;
        for (int number = 1; number <= count; ++number) {
            // The sums are those of the whole enterprise, with the month as index, and the share
            // of 1/2 halves them: 20 * number becomes 10 * number, and 150 becomes 75.
            OwnedEnterprise one{{str(number, 4)}, {}};
            one.ownership.shares.fill({{1, 2}});
            one.sums.first[1].handel = round2(number == 1 ? 20'000 : 0);
            one.sums.first[2].handel = round2(number == 1 ? 180'001 : 20 * number);
            one.sums.first[2].zakup = round2(number == 1 ? 40'000.50 : 150);
            owned.push_back(one);
        }
        return owned;
    }

    static Declaration on_form(double number, AdvancePeriod period, std::vector<OwnedEnterprise> owned = enterprises(1))
    {
        const TaxYear year{owner, period.year, std::move(owned)};
        const auto versions = form_versions(year.year, is_linear(year.choices.form));
        // The version is searched among those of this year and this kind of tax. If the number is
        // not there, the index equals the size and at() throws, so a wrong pair of year and number
        // cannot pass unnoticed.
        const auto version = std::ranges::find(versions, number, &FormVersion::number);
        Declaration made = declare(year, period, *versions.at(static_cast<std::size_t>(version - versions.begin())));
        // Both dates are fixed, whatever the year of the form: 20 March is printed with the
        // payment and 10 March with the signature.
        made.remittance.data_przek = Date{1999, 3, 20};
        made.remittance.zm_data = Date{1999, 3, 10};
        return made;
    }

    static Declaration february(int year, double number, TaxForm form = TaxForm::scale)
    {
        EXPECT_TRUE(_ustaw_pod(owner, year, {form}));
        // January gives February something to carry over: an advance paid of 1 000, health
        // insurance that adds up to 147.47, and 10 that makes the 41.41 of c1997_85 into 51.41.
        sheet(year, 1, [](Row& row) {
            row.zal_d = round2(1000);
            row.ubezp_zdr = round2(100);
            row.c1997_85 = round2(10);
            row.kolej_odl = 1; // which no form of these years heeds
        });
        sheet(year, 2, fill_every_column);
        return on_form(number, {year, 2}, enterprises(13));
    }
};

// Each text reaches from its position to the next one's.
void expect_positions(const FormValues& values, int size, const std::map<int, Lines>& runs)
{
    // Checking the size first tells a form with a position too many or too few from one with a
    // wrong value.
    EXPECT_EQ(values.count(), size);
    for (auto run = runs.begin(); run != runs.end(); ++run) {
        // A run ends just before the next key and the last one at the size, so no position after
        // the first key goes unchecked. A key that does not fit the length of the text before it
        // makes the comparison fail.
        const int last = std::next(run) == runs.end() ? size : std::next(run)->first - 1;
        EXPECT_EQ(positions_text(values, run->first, last), join(run->second, "|")) << "from position " << run->first;
    }
}

std::string times(std::size_t count, const std::string& text)
{
    return join(Lines(count, text), "|");
}

std::string sums_of(int first, int last)
{
    // Income and loss are added up apart and never set off against each other. Costs of 75 make
    // numbers up to 7 a loss and those from 8 an income: 4 to 10 give a revenue of 490, costs of
    // 525, an income of 45 and a loss of 80.
    int revenue = 0, costs = 0, income = 0, loss = 0;
    for (int number = first; number <= last; ++number) {
        revenue += 10 * number;
        costs += 75;
        (number > 7 ? income : loss) += std::abs(10 * number - 75);
    }
    return str(revenue) + "|0|" + str(costs) + "|0|" + str(income) + "|0|" + str(loss) + "|0";
}

std::string firms(int first, int last)
{
    Lines blocks;
    // A block has 13 positions: four texts, the share and four amounts in two boxes each. The
    // first enterprise shows January and February together, 10 000 + 90 000.50 = 100 000.50.
    for (int number = first; number <= last; ++number)
        blocks.push_back("555-666-77-88|R" + str(number) + "|Firma " + str(number) + "|Kielce|50|" +
                         (number == 1 ? "100000|50|20000|25|80000|25|0|0" : sums_of(number, number)));
    return join(blocks, "|");
}

std::string words(double amount)
{
    return in_words(round2(amount));
}

// clang-format off
const std::string
    nip = "521-100-20-30", office = "US 26-600 Radom", person = "nazwisko|imie1|01.02.1970",
    identity = "pesel|nazwisko|imie1|imie2|im_o|im_m|01.02.1970|m_ur", place = "gmina|ulica|nr_d|nr_m|miasto|26-600|poczta",
    representative = "Ewa|Lis|10.03.1999", himself = "imie1|nazwisko|10.03.1999",
    profession = "111-222-33-44|wol_regon|wol_nazwa|wol_gdzie|50|505|5|6|6|498|99|0|0",
    rental = "najem_prz|najem_gd|100|707|7|8|8|698|99|0|0",
    first_shared = "wsp_prz|wsp_gdzie|100|9|9|10|10|0|0|1|1", second_shared = "wsp_prz1|wsp_gdzie1|100|111|11|12|12|98|99|0|0",
    other_sources = "827|27|30|30|796|97|0|0",
    no_firm = "||||0|" + times(8, "0"), no_source = "||0|" + times(8, "0"),
    business_to_2000 = "101405|55|20906|31|80499|24|0|0",
    sources_to_losses = business_to_2000 + "|" + other_sources + "|102232|82|20936|61|81296|21|0|0|4|4|81292|17|13|13|14|14",
    columns_15_to_23 = "15|15|16|16|17|17|18|18|19|19|20|20|21|21|22|22|23|23",
    columns_30_to_37 = "30|30|31|31|32|32|c1997_61|33|33|34|34|35|35|36|36|c1997_66|37|37",
    reliefs_and_waivers = "38|38|39|39|ulgi_pr|40|40|118|17|c1997_84|01.05.1995|51|41|c1997_87|02.05.1995|42|42",
    by_bank = "@|@|@1|20.03.1999", interest = "@1|61|61|03.05.1995|62|62|04.05.1995",
    three_sources = rental + "|" + first_shared + "|" + second_shared,
    zones_1997 = times(2, "|||||.  .|.  .|@|@|@|" + times(13, "0")), zones_2002 = times(2, "||||||.  .|.  .|@|" + times(13, "0")),
    business_from_2001 = "100900|50|20900|25|80000|25|0|0",
    sources_from_2001 = business_from_2001 + "|" + other_sources + "|101727|77|20930|55|80797|22|0|0",
    limitation = "c1997_84|01.05.1995|c1997_87|02.05.1995|93|83|10|0|83|83",
    stock = "10010|55|20|2002|200|20";

std::string header(int year)
{
    return join({nip, "02-" + str(year), office, person, "kraj|wojewodz|powiat", place}, "|");
}

void expect_attachments_1997(const FieldTables& tables, int year, int first_firm, const std::string& signer, bool with_x = true)
{
    // Seven enterprises of 13 positions reach from 11 to 101, their sums follow at 102, and seven
    // empty sources of 11 positions reach from 110 to 186. Enterprises behind the seventh are not
    // shown, nor are they part of the sums.
    const Lines heading{nip, "02-" + str(year), identity};
    expect_positions(tables.dane1, 198, {
        {1, heading}, {11, {firms(first_firm, first_firm + 6)}}, {102, {sums_of(first_firm, first_firm + 6)}},
        {110, {times(7, no_source)}}, {187, {times(8, "0")}}, {195, {signer, ""}}});
    // The third table carries the stock. Without it the table has to be empty, not just unflagged.
    if (with_x)
        expect_positions(tables.dane3, 20, {{1, heading}, {11, {stock}}, {17, {signer, ""}}});
    else
        EXPECT_EQ(tables.dane3.count(), 0);
    EXPECT_TRUE(tables.czy_pit5a);
    EXPECT_EQ(tables.czy_pit5x, with_x);
}

// Built at start-up in the order of definition, so it has to stay below the strings it is joined
// from.
const Lines attached_source{second_shared, times(5, no_source), "111|11|12|12|98|99|0|0"};

void expect_attachments_2001(const FieldTables& tables, int year, const Lines& businesses = {firms(3, 6), times(2, no_firm), sums_of(3, 6)},
                             const Lines& sources = attached_source)
{
    const std::string month = "02-" + str(year);
    // The period is given by its first and last day, and 2004 is the leap year among these. Six
    // blocks of enterprises follow; by default four are filled, and the sums cover just those
    // four.
    expect_positions(tables.dane1, 166, {
        {1, {nip, "01-" + month, (year == 2004 ? "29-" : "28-") + month, person}}, {7, businesses}, {93, sources}});
    expect_positions(tables.dane3, 11, {{1, {nip, month, person}}, {6, {stock}}});
    EXPECT_TRUE(tables.czy_pit5a && tables.czy_pit5x);
}

TEST_F(OldForms, Until1996)
{
    // January's tax was 1 881.60, of which 1 000 is paid. February's own advance is 29 863.30 - 1
    // 881.60 = 27 981.70, and with the 881.60 still owed the form shows 28 863.30. This includes
    // the interest, so the last check adds to_pay and interest.
    const Declaration made = february(1996, 0);
    const FieldTables tables = field_tables(made);
    const Lines personal{identity, "kraj|wojewodz", place, "skrytka|tel|tlx|faks"};
    expect_positions(tables.dane2, 214, {
        {1,   {nip, "02-1996", office}}, {4, personal},
        {25,  {business_to_2000, other_sources, "128|28|29|29|98|99|0|0", "104|4|17|17|86|87|0|0", "105|5|105|5"}},
        {61,  {"102570|19|20983|7|81587|12|0|0", "4|4|81583|8"}},
        {73,  {"st_zrod|13|13|st_zrod1|14|14|23|23|16|16|108|8|3|122|22|20|20|124|24|125|25|126|26|106|6|127|27|107|7"}},
        {102, {"in_pr|111|11|in_pr1|131|31|inne_ro|24|24|inne_ro1|132|32|inne_ro2|133|33|1565|62"}},
        {119, {"80017|29892|45", "116|16|38|38|39|39|ulgi_pr|40|40|234|33|29658|10"}},
        {135, {"10010|55|20|2052|205|20", "29863|30|1881|60|27981|70|0|0|1000|0|28863|30|0|0"}},
        {155, {"28863|30", words(28'863.30), "@3|20.03.1999"}},
        {160, {firms(1, 2)}}, {186, {first_shared, second_shared}}, {208, {"1|1|1|1", representative}}});
    // The free profession takes the first of six blocks and leaves room for enterprises 3 to 7.
    // The sums are 505.05 + 250 = 755.05 of revenue, 6.06 + 375 = 381.06 of costs, 498.99 of
    // income and 125 of loss.
    expect_positions(tables.dane1, 186, {
        {1, {nip, "02-1996"}}, {3, personal}, {24, {profession, firms(3, 7)}}, {102, {"755|5|381|6|498|99|125|0"}},
        {110, {rental, times(5, no_source)}}, {176, {"707|7|8|8|698|99|0|0"}}, {184, {representative}}});
    EXPECT_EQ(tables.dane3.count(), 0);
    EXPECT_TRUE(tables.czy_pit5a && !tables.czy_pit5x);
    EXPECT_EQ(made.figures.to_pay + made.figures.interest, round2(28'863.30));
}

TEST_F(OldForms, Version4)
{
    // All deductions including the losses make 631.25, so 81 292.17 becomes 80 660.92 and the base
    // 80 661. From the tax of 27 700.16 come off 118.17, 51.41 and 42.42; the 27 488.16 left is
    // rounded to 10 grosze. Here the 200.20 on the stock is added before January's 1 711.80 is
    // subtracted.
    const Declaration made = february(1997, 4);
    const FieldTables tables = field_tables(made);
    expect_positions(tables.dane2, 332, {
        {1,   {nip, "02-1997", office, identity, "kraj|wojewodz", place, "tel|tlx|faks"}},
        {24,  {sources_to_losses}},
        {56,  {columns_15_to_23, "inne_ro|24|24|25|25|26|26|27|27|28|28|29|29", columns_30_to_37}},
        {105, {"0|0|631|25|80660|92", "0|0|0|0||0|0|0|0"}},
        {120, {"80661|0|0|27700|16", reliefs_and_waivers, "27488|20"}},
        {144, {stock, "27688|40|1711|80|25976|60|0|0|1000|0|26688|40|0|0"}},
        {164, {"26688|40", words(26'688.40), by_bank}},
        {171, {profession, firms(1, 3)}}, {223, {three_sources, times(2, no_source)}}, {278, {zones_1997}},
        {324, {"1|1|0|0|1", representative, ""}}});
    // The stock stands on the form itself, at 144 to 149, so there is no third table. The free
    // profession and enterprises 1 to 3 fill the four blocks, and the attachment goes on with the
    // fourth.
    expect_attachments_1997(tables, 1997, 4, representative, false);
    EXPECT_EQ(made.figures.to_pay, round2(26'688.40));
}

TEST_F(OldForms, Version5)
{
    // The 200.20 on the stock now comes last: 22 334.30 for February, 553.40 still owed for
    // January and 200.20 make 23 087.90. There is one more block than in version 4, so the
    // attachment begins with the fifth enterprise.
    const Declaration made = february(1998, 5);
    const FieldTables tables = field_tables(made);
    expect_positions(tables.dane2, 340, {
        {1,   {nip, "02-1998", office, identity, "kraj|wojewodz", place, "tel|tlx|faks"}},
        {24,  {sources_to_losses}},
        {56,  {columns_15_to_23, "25|25|26|26|27|27|28|28|inne_ro|24|24|29|29", columns_30_to_37}},
        {105, {"0|0|631|25|80660|92", "0|0|0|0||0|0|0|0"}},
        {120, {"80661|0|0|24099|68", reliefs_and_waivers, "23887|70"}},
        {144, {"1553|40|22334|30|0|0|1000|0|200|20|23087|90|0|0"}},
        {158, {"23087|90", words(23'087.90), by_bank}},
        {165, {profession, firms(1, 4)}}, {230, {three_sources, times(2, no_source)}}, {285, {zones_1997}},
        {331, {"1|1|0|0|1|1", representative, ""}}});
    expect_attachments_1997(tables, 1998, 5, representative);
    EXPECT_EQ(made.figures.to_pay, round2(23'087.90));
}

TEST_F(OldForms, Version7)
{
    // For 1998 too, but with two more deductions, the 45.45 of r1998_34 and the 46.46 of r1998_51:
    // 631.25 becomes 723.16. Version 5 ignores both columns, so the same row gives another tax.
    // The attachments are signed by the taxpayer, while the form still names the representative.
    const Declaration made = february(1998, 7);
    const FieldTables tables = field_tables(made);
    expect_positions(tables.dane2, 321, {
        {1,   {nip, "02-1998", office, person, "kraj|wojewodz", place}},
        {16,  {sources_to_losses}},
        {48,  {"45|45", columns_15_to_23, "25|25|26|26|27|27|28|28|inne_ro|24|24|29|29|46|46", columns_30_to_37}},
        {101, {"723|16|0|0|80569|1", "0|0|0|0|0|0||0|0|0|0"}},
        {118, {"80569|0|0|24062|88", reliefs_and_waivers, "23850|90"}},
        {142, {"1553|40|22297|50|0|0|1000|0|200|20|23051|10|0|0"}},
        {156, {"23051|10", words(23'051.10), by_bank}},
        {163, {profession, firms(1, 3)}}, {215, {three_sources, no_source}}, {259, {zones_1997}},
        {305, {interest}}, {312, {"1|1|0|0|1|1", representative, ""}}});
    expect_attachments_1997(tables, 1998, 4, himself);
    EXPECT_EQ(made.figures.to_pay + made.figures.interest, round2(23'051.10));
}

TEST_F(OldForms, Version8)
{
    // Health insurance comes off the tax in two steps: January's 100 from the tax since the start
    // of the year, and February's 47.47 after January's advance of 1 395.20 is subtracted, 20
    // 960.56 becoming 20 913.10. Of the 1 395.20 only 1 000 is paid, so 395.20 and the 200.20 on
    // the stock are added, which gives 21 508.50. The 46.46 is shown but no longer lowers the
    // income.
    const Declaration made = february(1999, 8);
    const FieldTables tables = field_tables(made);
    expect_positions(tables.dane2, 317, {
        {1,   {header(1999)}},
        {17,  {sources_to_losses}},
        {49,  {"45|45", columns_15_to_23, "25|25|26|26|27|27|28|28|inne_ro|24|24|29|29|46|46", columns_30_to_37}},
        {102, {"676|70|0|0|80615|47", "0|0|0|0|0|0||0|0|0|0"}},
        {119, {"80615|0|0|22667|76|100|0|22567|76", reliefs_and_waivers, "22355|76"}},
        {147, {"1395|20|20960|56|47|47|20913|10|22308|30|147|47|1000|0|200|20|21508|50"}},
        {165, {"21508|50", words(21'508.50), by_bank}},
        {172, {profession, firms(1, 2)}}, {211, {three_sources, no_source}}, {255, {zones_1997}},
        {301, {interest}}, {308, {"1|1|0|0|1|1", representative, ""}}});
    expect_attachments_1997(tables, 1999, 3, himself);
    EXPECT_EQ(made.figures.to_pay, round2(21'508.50));
}

TEST_F(OldForms, NewVersion8)
{
    // The boxes of c1997_54 stay empty here and its 26.26 is not deducted, so the deductions are
    // 650.44 instead of the 676.70 of the older version 8.
    const Declaration made = february(2000, 8.5);
    const FieldTables tables = field_tables(made);
    expect_positions(tables.dane2, 317, {
        {1,   {header(2000)}},
        {17,  {sources_to_losses}},
        {49,  {"45|45", columns_15_to_23, "25|25|||27|27|28|28|inne_ro|24|24|29|29|46|46", columns_30_to_37}},
        {102, {"650|44|0|0|80641|73", "0|0|0|0|0|0||0|0|0|0"}},
        {119, {"80642|0|0|21672|44|100|0|21572|44", reliefs_and_waivers, "21360|44"}},
        {147, {"1353|80|20006|64|47|47|19959|20|21313|0|147|47|1000|0|200|20|20513|20"}},
        {165, {"20513|20", words(20'513.20), by_bank}},
        {172, {profession, firms(1, 2)}}, {211, {three_sources, no_source}}, {255, {zones_1997}},
        {301, {interest}}, {308, {"1|1||0|1|1", representative, ""}}});
    expect_attachments_1997(tables, 2000, 3, himself);
    EXPECT_EQ(made.figures.to_pay, round2(20'513.20));
}

TEST_F(OldForms, Version10)
{
    // From 2001 the free profession no longer counts: 100 000.50 + 900 = 100 900.50 is the revenue
    // of the enterprises alone. The 1 000 paid in January has no influence either, so the amount
    // is February's own 18 518.70 plus 200.20. The 40.40 of ulgi is not deducted by this version.
    const Declaration made = february(2001, 10);
    const FieldTables tables = field_tables(made);
    expect_positions(tables.dane2, 201, {
        {1,   {header(2001), sources_from_2001}},
        {41,  {"4|4|0|0|45|45|80747|73|16|16|167|66|49|49|50|50|51|51|52|52|27|27|28|28|inne_ro|24|24|63|63|59|59"}},
        {72,  {"0|0|80156|88|0|0|80157|20092|4|147|47|38|38|39|39|c1997_84|01.05.1995|51|41|19815|39"}},
        {93,  {"1296|70|18518|70|19815|40|200|20|18718|90|61|61"}},
        {105, {firms(1, 2)}}, {131, {times(2, "|||||.  .|.  .|@|" + times(13, "0"))}}, {173, {rental, first_shared}},
        {195, {"1|1|1|1", representative}}});
    expect_attachments_2001(tables, 2001);
    EXPECT_EQ(made.figures.to_pay, round2(18'718.90));
}

TEST_F(OldForms, Version11)
{
    // Unlike version 10 this one does not take off the 4.04 of doch_zwoln, so 80 797.22 less 45.45
    // leaves 80 751.77.
    const Declaration made = february(2002, 11);
    const FieldTables tables = field_tables(made);
    expect_positions(tables.dane2, 198, {
        {1,   {header(2002), sources_from_2001}},
        {41,  {"0|0|45|45|80751|77|16|16|167|66|49|49|50|50|51|51|52|52|27|27|28|28|inne_ro|24|24|63|63|59|59"}},
        {70,  {"0|0|80160|92|0|0|80161|20068|80|147|47|38|38|39|39|c1997_84|01.05.1995|51|41|19792|15"}},
        {91,  {"1271|80|18520|40|19792|20|200|20|18720|60|61|61"}},
        {103, {firms(1, 2)}}, {129, {zones_2002}}, {173, {rental, first_shared}}, {195, {"1|1|1|10.03.1999"}}});
    expect_attachments_2001(tables, 2002);
    EXPECT_EQ(made.figures.to_pay, round2(18'720.60));
}

TEST_F(OldForms, Versions12And13)
{
    // In both years c1997_85 and c1997_88 come off the advance and not the yearly tax: 51.41 +
    // 42.42 = 93.83, less the 10 used in January, is 83.83, and 18 508.90 becomes 18 425.07. The
    // two forms differ in the last position, where only 2003 has a date.
    for (const auto& [year, number, size, closing] : {std::tuple{2003, 12, 202, "1|1|1|10.03.1999"}, {2004, 13, 201, "1|1|1"}}) {
        const Declaration made = february(year, number, year == 2003 ? TaxForm::linear : TaxForm::scale); // not yet in force
        const FieldTables tables = field_tables(made);
        expect_positions(tables.dane2, size, {
            {1,   {header(year), sources_from_2001}},
            {41,  {"4|4|72|72|80720|46|16|16|167|66|156|55|bud_wla_op|103|2|inne_ro|24|24|63|63|59|59"}},
            {63,  {"0|0|80129|61|0|0|80130|20044|48|147|47|38|38|39|39|ulgi_pr|40|40|19778|84"}},
            {83,  {"1269|90|18508|90|19778|80", limitation, "18425|7|200|20|18625|27|61|61"}},
            {107, {firms(1, 2)}}, {133, {zones_2002}}, {177, {rental, first_shared}}, {199, {closing}}});
        expect_attachments_2001(tables, year);
        EXPECT_EQ(made.figures.to_pay, round2(18'625.27));
    }
}

TEST_F(OldForms, Version14)
{
    // The 156.55 and 103.02 that versions 12 and 13 show apart are one amount of 259.57 here. The
    // base of 80 189.20 is rounded down to 80 189.
    const Declaration made = february(2005, 14);
    const FieldTables tables = field_tables(made);
    expect_positions(tables.dane2, 224, {
        {1,   {header(2005), sources_from_2001}},
        {41,  {"4|4|72|72|80720|46|16|16|167|66|bud_wla_op|259|57|inne_ro|24|24|63|63"}},
        {59,  {"0|0|80189|20|0|0|80189|20068|8|147|47|38|38|39|39|ulgi_pr|40|40|19802|44"}},
        {79,  {"1269|90|18532|50|19802|40", limitation, "18448|67|200|20|18648|87|61|61"}},
        {103, {firms(1, 4)}}, {155, {zones_2002}}, {199, {rental, first_shared}}, {221, {"1|1|0|1"}}});
    // The blocks begin two positions later than in the years before. The single bar stands for two
    // empty positions, and substr(2) takes as many from the next empty block, so that the sums
    // stay in place.
    expect_attachments_2001(tables, 2005, {"|", firms(5, 8), no_firm.substr(2), no_firm, sums_of(5, 8)});
    EXPECT_EQ(made.figures.to_pay, round2(18'648.87));
}

TEST_F(OldForms, LinearIn2004And2005)
{
    // 80 000.25 less 13.13 and 16.16 is 79 970.96, and 19 % of 79 971 is 15 194.49. The sources
    // outside the enterprises do not count. January's 1 800 is 19 % of 10 000 less 100 of health
    // insurance.
    for (const auto& [year, number] : {std::pair{2004, 13}, {2005, 14}}) {
        const Declaration made = february(year, number, TaxForm::linear);
        const FieldTables tables = field_tables(made);
        expect_positions(tables.dane2, 118, {
            {1,  {header(year), business_from_2001}},
            {25, {"13|13|16|16|79970|96|0|0|79971|15194|49|147|47|15047|2"}},
            {40, {"1800|0|13247|0|15047|0", limitation, "13163|17|200|20|13363|37|61|61"}},
            {64, {firms(1, 4)}}, {116, {"1|1|1"}}});
        // The attachment of a linear payer shows two further enterprises, and its sums cover these
        // two. The others still count on the form, whose revenue of 100 900.50 is that of all
        // thirteen.
        expect_attachments_2001(tables, year, {firms(5, 6), times(4, no_firm), sums_of(5, 6)}, {times(6, no_source), times(8, "0")});
        EXPECT_EQ(made.figures.to_pay, round2(13'363.37));
    }
}
// clang-format on

struct Entered {
    MoneyField Row::*column;
    double amount;
};

// All amounts of January's row become these.
void enter(int year, const std::vector<Entered>& entries)
{
    TaxBooks::sheet(year, 1, [&](Row& row) {
        // Successive cases may write to the same row, so what the last one left has to go first.
        for (const auto& [column, amount] : columns)
            row.*column = zero_zl;
        for (const auto& [column, amount] : entries)
            row.*column = round2(amount);
        row.wol_udz = row.najem_ud = row.wsp_pr1 = row.wsp_pr2 = 100;
        row.wsk_proc = 20;
    });
}

// January has an income of 10 000.
TEST_F(OldForms, DifferInWhatTheyShowOfAmountsThatAreTooLarge)
{
    // The version decides whether an amount is cut to what is left of the income or the tax. A
    // loss of 12 000 is shown whole in 1996 but as 10 000 in version 4. A gift of 5 000 is cut to
    // 15 %: in 2001 of the 4 000 left after the first deduction (600), in 2003 of the full 10 000
    // (1 500). In 2002 the relief of 900 shrinks to the 381.84 left after health insurance, while
    // in 2001 it stays whole.
    const struct {
        int year;
        double form;
        std::vector<Entered> entries;
        int first, last;
        std::string shown;
    } cases[]{
        {1996, 0, {{&Row::straty, 12'000}}, 117, 121, "12000|0|0|0|0"},
        {1997, 4, {{&Row::straty, 12'000}, {&Row::straty1, 5}}, 52, 55, "10000|0|0|0"},
        {1997, 4, {{&Row::zus, 12'000}}, 107, 110, "12000|0|0|0"},
        {1997, 5, {{&Row::zus, 12'000}}, 107, 110, "10000|0|0|0"},
        {1998, 7, {{&Row::doch_zwoln, 12'000}}, 40, 43, "12000|0|0|0"},
        {1999, 8, {{&Row::ubezp_zdr, 2000}}, 149, 156, "1505|20|2000|0|0|0|0|0"},
        {2001, 10, {{&Row::r1998_34, 6000}, {&Row::darowizna, 5000}, {&Row::zus, 7000}}, 47, 52, "4000|0|7000|0|600|0"},
        {2003, 12, {{&Row::straty, 6000}, {&Row::darowizna, 5000}}, 45, 50, "4000|0|0|0|1500|0"},
        {2001, 10, {{&Row::ubezp_zdr, 1000}, {&Row::ulgi_i, 900}}, 79, 86, "1406|68|1000|0|900|0|0|0"},
        {2002, 11, {{&Row::ubezp_zdr, 1000}, {&Row::ulgi_i, 900}}, 77, 84, "1381|84|1000|0|381|84|0|0"},
        {2004, 13, {{&Row::bud_wyn_ub, 7000}, {&Row::bud_wla_ro, 7000}, {&Row::inne_w, 1}}, 51, 58, "7000|0||3000|0||0|0"},
    };
    for (const auto& [year, form, entries, first, last, shown] : cases) {
        enter(year, entries);
        EXPECT_EQ(positions_text(field_tables(on_form(form, {year, 1})).dane2, first, last), shown) << year << ' ' << first;
    }
}

TEST_F(OldForms, WarnOfCutDeductionsFrom2003)
{
    // The first loss exceeds the income by 0.01 and the second finds nothing left, which gives two
    // warnings from 2003 on.
    for (const auto& [year, form, warnings] : {std::tuple{2000, 8, 0u}, {2002, 11, 0u}, {2003, 12, 2u}, {2005, 14, 2u}}) {
        enter(year, {{&Row::straty, 10'000.01}, {&Row::straty1, 1}});
        EXPECT_EQ(on_form(form, {year, 1}).figures.warnings.size(), warnings) << year;
    }
    ASSERT_TRUE(_ustaw_pod(owner, 2004, {TaxForm::linear}));
    // The social contributions go first although the loss stands before them on the form: 9 000 of
    // them leave 1 000 for the loss of 3 000. This partial cut gives no warning; there is one as
    // soon as nothing is left for the loss.
    for (const auto& [social, shown, warnings] :
         {std::tuple{9000, "1000|0|9000|0", 0u}, {10'000, "0|0|10000|0", 1u}, {11'000, "0|0|10000|0", 1u}}) {
        enter(2004, {{&Row::straty, 3000}, {&Row::zus, static_cast<double>(social)}});
        const Declaration made = on_form(13, {2004, 1});
        EXPECT_EQ(positions_text(field_tables(made).dane2, 25, 28), shown);
        EXPECT_EQ(made.figures.warnings.size(), warnings);
    }
}

TEST_F(OldForms, ComputeAnEarlierMonthByRulesOfItsOwn)
{
    // The advance due for January is reckoned inside February's declaration, and not all columns
    // count there. On version 5 the 4 000 of c1997_54 lowers 1 563.40 by 760 to 803.40, and
    // version 7 takes off 3 000 more of income for the r1998 columns, to 233.40. In 2005 the 2 000
    // of loss, 1 200 of the gift (15 % of 8 000) and 800 leave 6 000 of income.
    const struct {
        int year;
        double form;
        std::vector<Entered> entries;
        double due;
    } cases[]{
        {1996, 0, {{&Row::emer_zagr, 500}, {&Row::doch_zwoln, 1500}, {&Row::zwoln, 0.26}, {&Row::remanent, 1000}}, 1671.30},
        {1997, 4, {{&Row::doch_zwoln, 10'001}}, 1721.80}, // too large, so not deducted at all
        {1997, 4, {{&Row::straty1, 10'000}, {&Row::remanent, 1000}}, 20},
        {1998, 5, {{&Row::r1998_34, 1000}, {&Row::r1998_51, 2000}, {&Row::c1997_54, 4000}, {&Row::ubezp_zdr, 9}}, 803.40},
        {1998, 7, {{&Row::r1998_34, 1000}, {&Row::r1998_51, 2000}, {&Row::c1997_54, 4000}, {&Row::ubezp_zdr, 9}}, 233.40},
        {2000, 8.5, {{&Row::r1998_51, 2000}, {&Row::c1997_54, 4000}, {&Row::ubezp_zdr, 9}, {&Row::c1997_88, 1}}, 313.80},
        {2001, 10, {{&Row::straty, 500}, {&Row::ulgi, 100}, {&Row::c1997_88, 200}, {&Row::c1997_85, 400}}, 1006.70},
        {2002, 11, {{&Row::doch_zwoln, 2000}, {&Row::darowizna, 5000}}, 773.80}, // on 8 000 less 15 %
        {2005, 14, {{&Row::straty, 2000}, {&Row::darowizna, 5000}, {&Row::c1997_57, 800}, {&Row::ulgi, 9}}, 600.90},
        {2004,
         13,
         {{&Row::wsp_p1, 500}, {&Row::rehab, 700}, {&Row::r1998_34, 1000}, {&Row::inne_w, 2000}, {&Row::ulgi, 9}},
         1330},
    };
    // Meant for the last case; the other years keep the tax on the scale.
    ASSERT_TRUE(_ustaw_pod(owner, 2004, {TaxForm::linear}));
    for (const auto& [year, form, entries, due] : cases) {
        enter(year, entries);
        EXPECT_EQ(on_form(form, {year, 2}).figures.due_before, round2(due)) << year << ' ' << form;
    }
}

// February's loss takes away half of January's income, and March's another 2 000.
TEST_F(OldForms, TakeAnAdvanceBackOnlyUntil1998)
{
    // Half of the costs is his, so the income since January is 10 000, then 5 000 and in March 3
    // 000.
    std::vector<OwnedEnterprise> owned = enterprises(1);
    owned[0].sums.first[2] = {};
    owned[0].sums.first[2].zakup = round2(10'000);
    owned[0].sums.first[3].zakup = round2(4'000);
    // In 1996 the tax falls from 831.60 in February to 411.60 in March: 420 is taken back, and of
    // the 900 paid 488.40 is too much. From 1999 the advance due stays at January's 1 505.20, so
    // 605.20 is still to be paid.
    for (const auto& [year, form, first, last, shown] :
         {std::tuple{1996, 0, 141, 156, "411|60|831|60|0|0|420|0|900|0|0|0|488|40|0|0"},
          {1998, 7, 142, 157, "613|40|0|0|380|0|900|0|0|0|0|0|666|60|0|0"},
          {1999, 8, 147, 166, "1505|20|0|0|0|0|0|0|1505|20|0|0|900|0|0|0|605|20|605|20"},
          {2001, 10, 93, 102, "1406|70|0|0|1406|70|0|0|0|0"}}) {
        enter(year, {{&Row::zal_d, 900}});
        EXPECT_EQ(positions_text(field_tables(on_form(form, {year, 3}, owned)).dane2, first, last), shown) << year;
    }
}

// November adds 1 000 to January's income of 10 000.
TEST_F(OldForms, PayDecemberWithNovember)
{
    // Emptying February leaves January's 10 000 and November's 1 000 as the only amounts.
    std::vector<OwnedEnterprise> owned = enterprises(1);
    owned[0].sums.first[2] = {};
    owned[0].sums.first[11].handel = round2(2000);
    kkk_xi_xii = true;
    // December's advance repeats November's. In 1996 the tax of 2 091.60 less 2 000 paid is 91.60,
    // and 210 for December makes 301.60. In 1999 the -304.80 outweighs the 190 more, so nothing is
    // to be paid. From 2002 the payment is not looked at: 190 becomes 380.
    for (const auto& [year, form, declared, to_pay] : {std::tuple{1996, 0, 91.60, 301.60},
                                                       {1997, 5, -78.20, 121.80},
                                                       {1999, 8, -304.80, 0},
                                                       {2002, 11, 190, 380},
                                                       {2005, 14, 190, 380}}) {
        enter(year, {{&Row::zal_d, 2000}});
        const Figures figures = on_form(form, {year, 11}, owned).figures;
        EXPECT_EQ(figures.declared, round2(declared)) << year;
        EXPECT_EQ(figures.to_pay, round2(to_pay)) << year;
    }
}

TEST_F(OldForms, ShowThePaymentAsTheUserHasStatedIt)
{
    Declaration oldest = on_form(0, {1996, 1}), later = on_form(8, {1999, 1});
    // The form of 1996 has one field with the number of the method, the later one a box for each
    // method. While no method is stated the date stays blank, although on_form() has set one.
    for (const auto& [method, one_field, three_fields] : {std::tuple{Remittance::not_stated, "@|.  .", "@|@|@|.  ."},
                                                          {Remittance::at_cash_desk, "@1|20.03.1999", "@1|@|@|20.03.1999"},
                                                          {Remittance::by_postal_order, "@2|20.03.1999", "@|@1|@|20.03.1999"}}) {
        oldest.remittance.sposob = later.remittance.sposob = method;
        EXPECT_EQ(positions_text(field_tables(oldest).dane2, 158, 159), one_field);
        EXPECT_EQ(positions_text(field_tables(later).dane2, 168, 171), three_fields);
    }
    // An amount entered by the user replaces the reckoned one in figures and words, but the 1
    // 505.20 before it stays as it was.
    later.remittance.kwota = round2(100.05);
    later.remittance.pit5upper = true;
    const FormValues form = field_tables(later).dane2;
    EXPECT_EQ(positions_text(form, 163, 167), "1505|20|100|5|STO 05/100");
    EXPECT_EQ(positions_text(form, 301, 301), "@2");
}

TEST_F(OldForms, WriteNumbersAndDatesForTheOfficialPaper)
{
    // Without the representative's surname the form shows the taxpayer's own name at 314 and 315.
    p_rep_naz = std::string{};
    Declaration older = february(2000, 8), newer = february(2001, 10);
    older.oryginal = newer.oryginal = true;
    const auto at = [](const Declaration& made, std::initializer_list<int> positions) {
        const FormValues form = field_tables(made).dane2;
        Lines texts;
        for (const int position : positions)
            texts.push_back(positions_text(form, position, position));
        return join(texts, "|");
    };
    // An empty date still gives the word "day", as at 260, so a blank date is not the same as a
    // blank text here.
    EXPECT_EQ(at(older, {1, 2, 138, 171, 172, 185, 260, 314, 315, 316}),
              "5211002030|022000|day 19950501|day 19990320|1112223344|5556667788|day |imie1|nazwisko|day 19990310");
    // The newer form keeps the hyphens in the NIP of an enterprise and drops them from the
    // taxpayer's own.
    EXPECT_EQ(at(newer, {1, 88, 105}), "5211002030|day 19950501|555-666-77-88");
}

TEST_F(OldForms, Until1996PlaceTheFreeProfessionAndTheRentalBehindTheOthers)
{
    // Shares of 100 come from enter(), so a block without amounts still shows one.
    const std::string fee = "||||100|7|0|0|0|7|0|0|0", no_rent = "||100|" + times(8, "0");
    enter(1996, {{&Row::wolne_zaw, 7}, {&Row::wsp_p2, 9}});
    const FieldTables alone = field_tables(on_form(0, {1996, 1}, {}));
    // With no enterprise the first block stays empty and the free profession takes the second. The
    // 9 of the second shared source moves into the first block for sources, and the rental comes
    // behind it.
    EXPECT_EQ(positions_text(alone.dane2, 160, 208), join({no_firm, fee, "||100|9|0|0|0|9|0|0|0", no_rent, "0"}, "|"));
    EXPECT_EQ(std::get<std::string>(alone.dane2[160]), "");
    EXPECT_EQ(positions_text(field_tables(on_form(0, {1996, 1})).dane2, 173, 185), fee);
    // Two enterprises fill the form, which sends the profession to the first block of the
    // attachment.
    EXPECT_EQ(positions_text(field_tables(on_form(0, {1996, 1}, enterprises(2))).dane1, 24, 49), fee + "|" + no_firm);

    // Two shared sources fill both blocks, but a rental without amounts needs none and so calls
    // for no attachment.
    enter(1996, {{&Row::wsp_p1, 8}, {&Row::wsp_p2, 9}});
    EXPECT_FALSE(field_tables(on_form(0, {1996, 1}, enterprises(2))).czy_pit5a);
}

TEST_F(OldForms, NeedTheAttachmentOnlyWhenTheirBlocksAreFull)
{
    // The 0.0 makes the second member a double for the whole list; with an int the 8.5 would
    // become 8. The third member is the number of enterprises the form holds when there is no free
    // profession, which would take a block in the forms until 2000.
    for (const auto& [year, form, room, flag] : {std::tuple{1996, 0.0, 2, 208},
                                                 {1997, 4, 4, 324},
                                                 {1997, 5, 5, 331},
                                                 {1998, 7, 4, 312},
                                                 {2000, 8, 3, 308},
                                                 {2000, 8.5, 3, 308},
                                                 {2001, 10, 2, 195},
                                                 {2002, 11, 2, 195},
                                                 {2003, 12, 2, 199},
                                                 {2004, 13, 2, 199},
                                                 {2005, 14, 4, 221}})
        for (const int beyond : {0, 1}) {
            // The position named by `flag` has to agree with czy_pit5a: 0 when the blocks are just
            // full, 1 with one enterprise more.
            const FieldTables tables = field_tables(on_form(form, {year, 1}, enterprises(room + beyond)));
            EXPECT_EQ(tables.czy_pit5a, beyond == 1) << form;
            EXPECT_EQ(positions_text(tables.dane2, flag, flag), str(beyond)) << form;
            EXPECT_FALSE(tables.czy_pit5x);
        }
}

TEST_F(OldForms, ShowAShareWithoutADenominatorAs0)
{
    std::vector<OwnedEnterprise> owned = enterprises(1);
    // The shares count months from 0, unlike the sums, so this is February. Its revenue is lost
    // with the share, and January's 10 000 remains.
    owned[0].ownership.shares[1] = {{1, 0}};
    EXPECT_EQ(positions_text(field_tables(on_form(4, {1997, 2}, owned)).dane2, 173, 177), "Firma 1|Kielce|0|10000|0");
}

TEST_F(OldForms, GiveTheSimplifiedAdvanceOf2007TheBaseOf2005)
{
    first_quarter(2005);
    for (const TaxForm form : {TaxForm::scale, TaxForm::linear}) {
        ASSERT_TRUE(_ustaw_pod(owner, 2005, {form}));
        Money base;
        // The answers are queued before the call that asks for them, in the order of the windows.
        sees("Parametry deklaracji").press({key::ctrl_w});
        sees("w roku 2005 wynosil`a: 129600.00"_t).answer("Tak");
        podst2lata(2007, base);
        EXPECT_EQ(base, round2(129'600));
    }
}

// The forms of 2000 differ by the housing loans, of which 40 % come off the tax.
TEST_F(OldForms, AreChosenByTheUserAndGiveNoBaseBefore2005)
{
    // The 1 000 in c1997_54 lowers the income on the old form only. At a rate of 40 % that is 400,
    // the difference between 655.60 and 1 055.60.
    first_quarter(2000);
    sheet(2000, 12, [](Row& row) { row.c1997_54 = round2(1000); });
    sheet(2000, 1, [](Row& row) { row.zal_d = round2(41'000); });
    book({2000, 12, 5}, 2000, 0);
    for (const auto& [name, amount] : {std::pair{"8(stary)", " 655.60"}, {"8(nowy)", "1 055.60"}}) {
        console.answer(name);
        sees(amount).press({key::ctrl_w});
        // The amount is shown first and the refusal follows, so the result is zero whichever form
        // was picked.
        is_told("w programie od roku 2005 !");
        EXPECT_EQ(Dekl_m({.base_of_year = 2000}), zero_zl);
    }
}

}
