/*
 * Pins what the tax forms for periods between 2015 and 2024 show at their numbered positions, and
 * how an amount is split into its boxes and joined again. The fixture stores an office and a
 * taxpayer's address; its declaration() then books the enterprises, fills one row of the sheet and
 * hands back the finished declaration. The tests turn that into field tables or a graphic page and
 * compare runs of positions, joined by bars, with literal text. The amounts differ from column to
 * column, so a column that is moved or forgotten changes the expected text.
 */
#include "tables/skarbowy.h"
#include "tax/forms/amount_boxes.h"
#include "tax/forms/graphic_pages.h"
#include "tests/support/tax_books.h"

using namespace dorva;

namespace {

// One taxpayer with another amount in every column. His first enterprise has 200 000.50 of revenue and 50 000.25 of costs; each
// further one, of which he has half, 10 times its number of costs.
struct Forms : TaxBooks {
    Forms()
    {
        table::Skarbowy office;
        Transaction adding;
        EXPECT_TRUE(adding.append(office) && adding.lock(taxpayer));
        taxpayer.skarbowy = office.skarbowy = "  1";
        office.nazwa = "Pierwszy US";
        office.kod = "00950";
        office.miasto = "Radom";
        office.nr_d = "4";
        taxpayer.nip = "521-100-20-30";
        taxpayer.d_ur = Date{1970, 2, 1};
        // The texts carry the number of the position they take on the 2015 form, p7 to p14, so a
        // shifted address shows at once.
        int place = 6;
        for (TextField* field : {&taxpayer.kraj, &taxpayer.wojewodz, &taxpayer.powiat, &taxpayer.gmina, &taxpayer.ulica,
                                 &taxpayer.nr_d, &taxpayer.nr_m, &taxpayer.miasto})
            *field = "p" + str(++place);
        taxpayer.kod = "26600";
        EXPECT_TRUE(adding.commit());
    }

    Declaration declaration(AdvancePeriod period, TaxForm form, int enterprises = 1)
    {
        own(period.year);
        book({period.year, 1, 5}, 200'000.50, 50'000.25);
        // The costs are those of the whole enterprise and half of them count: number 4 books 40
        // and its block shows 20.
        for (int number = 2; number <= enterprises; ++number) {
            add_firm(str(number, 4));
            own(period.year, str(number, 4), {1, 2});
            book({period.year, 1, 5}, 0, 10 * number, str(number, 4));
        }
        EXPECT_TRUE(_ustaw_pod(owner, period.year, {.form = form, .zdr_w_kosz = true}));
        sheet(period.year, period.month, [](Row& row) {
            const std::pair<MoneyField&, double> amounts[]{
                {row.najem, 2000},    {row.k_najem, 200},  {row.wsp_p1, 300},     {row.wsp_k_p1, 400}, {row.wsp_p2, 50},
                {row.kor_nzap, 70},   {row.kor_zap, 80.5}, {row.doch_zwoln, 101}, {row.straty, 102},   {row.zus, 103},
                {row.rehab, 104},     {row.inne_w, 106},   {row.bud_wla_ro, 105}, {row.c1997_59, 107}, {row.ubezp_zdr, 108},
                {row.ulgi_i, 109},    {row.ulgi_w, 110},   {row.ulgi, 111},       {row.c1997_85, 112}, {row.remanent, 10'000.55},
                {row.r1998_192, 12.6}};
            for (const auto& [field, amount] : amounts)
                field = round2(amount);
            // With half of the rental, the revenue of the other sources is 1 000 + 300 + 50 = 1
            // 350 and their costs are 100 + 400 = 500.
            row.najem_ud = 50;
            row.wsp_pr1 = row.wsp_pr2 = 100;
            // 20 % of the stock of 10 000.55 is an income of 2 000; a tenth of it, 200, is added
            // to the advance.
            row.wsk_proc = 20;
            row.najem_prz = "lokal";
            row.wsp_prz1 = "pole";
            row.bud_wla_op = "dom";
            row.inne_ro = "inne";
            row.ulgi_pr = "art";
            row.c1997_84 = "D1";
            row.c1997_86 = Date{2006, 1, 2};
        });
        return declared(period);
    }
};

TEST_F(Forms, Version15OnTheScale)
{
    Declaration made = declaration({2015, 1}, TaxForm::scale);
    const FieldTables tables = field_tables(made);
    const FormValues& form = tables.dane2;
    EXPECT_EQ(form.count(), 214);
    EXPECT_EQ(positions_text(form, 1, 16),
              "521-100-20-30|01-2015|Pierwszy US 00-950 Radom|Nowak|Jan|01.02.1970|p7|p8|p9|p10|p11|p12|p13|p14|26-600|p14");
    EXPECT_EQ(positions_text(form, 17, 40),
              "200000|50|50000|25|150000|25|0|0|1350|0|500|0|850|0|0|0|201350|50|50500|25|150850|25|0|0");
    // 150 850.25 less 101 and 102 is 150 647.25. The amounts from 103 to 107 take off another 525
    // and leave 150 122.25, of which whole zloty are taxed.
    EXPECT_EQ(positions_text(form, 41, 64), "101|0|102|0|150647|25|103|0|104|0|dom|105|0|inne|106|0|107|0|0|0|150122|25|0|0");
    // 14 839.02 and 32 % of what is above 85 528
    EXPECT_EQ(
        positions_text(form, 65, 92),
        "150122|35509|10|108|0|109|0|110|0|art|111|0|35071|10|0|35071|35071|D1|02.01.2006||.  .|112|0|112|34959|200|35159|13");
    EXPECT_EQ(positions_text(form, 97, 118), "100|200000|50|50000|25|150000|25|0|0|||||0|0|0|0|0|0|0|0|0");
    EXPECT_EQ(positions_text(form, 167, 188), "||||||.  .|.  .|@|0|0|0|0|0|0|0|0|0|0|0|0|0");
    EXPECT_EQ(positions_text(form, 189, 214), "lokal||50|1000|0|100|0|900|0|0|0|||100|300|0|400|0|0|0|100|0|1|1|0|1");
    EXPECT_EQ(positions_text(tables.dane1, 1, 6), "521-100-20-30|01-01-2015|31-01-2015|Nowak|Jan|01.02.1970");
    EXPECT_EQ(positions_text(tables.dane1, 93, 106), "pole||100|50|0|0|0|50|0|0|0|||0");
    EXPECT_EQ(positions_text(tables.dane1, 159, 167), "50|0|0|0|50|0|0|0|none");
    EXPECT_EQ(positions_text(tables.dane3, 2, 11), "01-2015|Nowak|Jan|01.02.1970|10000|55|20|2000|200|none");
    EXPECT_TRUE(tables.czy_pit5a && tables.czy_pit5x);

    // With both flags set the same declaration gives the NIP and the dates without separators and
    // the names in capitals.
    made.oryginal = made.remittance.pit5upper = true;
    EXPECT_EQ(positions_text(field_tables(made).dane1, 1, 6), "5211002030|01012015|31012015|NOWAK|JAN|day 19700201");
}

TEST_F(Forms, Version16WithEnterprisesBeyondTheAttachment)
{
    // Four enterprises stand on the form and the next four on the attachment, whose costs add up
    // to 5 * (5 + 6 + 7 + 8) = 130. The ninth has no block but still counts in the total: 50
    // 000.25 + 5 * 44 = 50 220.25.
    const FieldTables tables = field_tables(declaration(AdvancePeriod::of_quarter(2021, 2), TaxForm::quarterly, 9));
    EXPECT_EQ(positions_text(tables.dane2, 2, 2) + " " + positions_text(tables.dane1, 2, 3), "02-2021 01-04-2021|30-06-2021");
    EXPECT_EQ(positions_text(tables.dane2, 19, 20), "50220|25");
    EXPECT_EQ(positions_text(tables.dane2, 41, 65),
              "-10|50|101|0|102|0|150416|75|103|0|104|0|dom|inne|106|0|107|0|0|0|149891|75|0|0|149892");
    EXPECT_EQ(positions_text(tables.dane2, 134, 144), "Firma 4||50|0|0|20|0|0|0|20|0");
    EXPECT_EQ(positions_text(tables.dane1, 7, 21), "||||Firma 5||50|0|0|25|0|0|0|25|0");
    EXPECT_EQ(positions_text(tables.dane1, 50, 64), "Firma 8||50|0|0|40|0|0|0|40|0|||0|0");
    EXPECT_EQ(positions_text(tables.dane1, 85, 92), "0|0|130|0|0|0|130|0");
}

TEST_F(Forms, LinearUntil2019)
{
    // The linear income takes in the shared sources (300 and 50, with costs of 400) but not the
    // rental. The tax is 19 % of 149 745, which is 28 451.55, and 108 of health insurance comes
    // off it.
    const FieldTables tables = field_tables(declaration({2019, 1}, TaxForm::linear));
    EXPECT_EQ(tables.dane2.count(), 110);
    EXPECT_EQ(positions_text(tables.dane2, 17, 53),
              "200350|50|50400|25|149950|25|0|0|102|0|103|0|149745|25|0|0|149745|28451|55|108|0|"
              "28343|55|0|28344|28344|D1|02.01.2006||.  .|112|0|112|28232|200|28432|12.6");
    EXPECT_EQ(positions_text(tables.dane2, 58, 60), "100|200000|50");
    EXPECT_EQ(positions_text(tables.dane2, 106, 110), "0|1|1|none|none");
    EXPECT_FALSE(tables.czy_pit5a);
}

TEST_F(Forms, LinearFrom2020KeepsTheLossOfTheFourthEnterprise)
{
    // For 2024 the 108 is deducted from the income instead of the tax: 149 815.25 - 10.50 - 102 -
    // 103 - 108 = 149 491.75. The -10.50 is 70 less 80.50.
    const Declaration made = declaration({2024, 1}, TaxForm::linear, 7);
    const FieldTables tables = field_tables(made);
    EXPECT_EQ(positions_text(tables.dane2, 17, 55),
              "200350|50|50535|25|149815|25|0|0|-10|50|102|0|103|0|149491|75|0|none|149492|28403|48|0|0|28403|48|0|28403|28403|"
              "D1|02.01.2006||.  .|112|0|112|28291|200|28491|12.6");
    // The fourth block breaks off after its income; its loss of 20 stands behind the flags and the
    // health insurance, at 111 and 112.
    EXPECT_EQ(positions_text(tables.dane2, 97, 113), "Firma 4||50|0|0|20|0|0|0|1|1|1|108|0|20|0|none");
    EXPECT_EQ(positions_text(tables.dane1, 22, 37), "Firma 6||50|0|0|30|0|0|0|30|0|||||0");
    EXPECT_EQ(positions_text(tables.dane1, 85, 92), "0|0|55|0|0|0|55|0");

    const GraphicForm page = graphic_page(made);
    EXPECT_EQ(page.code + " " + page.title, "LM1 PIT-5L");
    EXPECT_EQ(
        positions_text(page.values, 7, 26),
        "200350.5|50535.25|149815.25|0|-10.5|102|103|108|149491.75|149492|28403.48|28403.48|0|28403|28403|112|28291|200|28491|none");
}

TEST_F(Forms, PageOnTheScale)
{
    // The tax up to June, 20 435.84 less 330 of reliefs, is below the 20 400 due for the first
    // quarter. The advance is therefore 0 and only the 200 on the stock is left to pay.
    const GraphicForm page = graphic_page(declaration(AdvancePeriod::of_quarter(2024, 2), TaxForm::quarterly));
    EXPECT_EQ(page.code + " " + page.captions.at(2), "PK1 Kwartal`"_t);
    EXPECT_EQ(page.captions.size(), 37u);
    // The first quarter: 10 800 and 32 % of 30 000.
    EXPECT_EQ(
        positions_text(page.values, 1, 38),
        "521-100-20-30|02|2024|Nowak|Jan|01.02.1970|200000.5|50000.25|150000.25|0|1350|500|850|0|201350.5|50500.25|150850.25|0|"
        "-10.5|101|102|150636.75|103|104|0|150111.75|150112|20435.84|111|20105.84|20400|0|20400|0|0|200|200|none");

    // The graphic page begins with June 2022 among the months; the first quarter of that year has
    // none.
    EXPECT_FALSE(has_graphic_page({2022, 5}) || has_graphic_page(AdvancePeriod::of_quarter(2022, 1)));
    EXPECT_TRUE(has_graphic_page({2022, 6}) && has_graphic_page({2023, 1}));
}

TEST(AmountBoxes, AreSplitAndJoined)
{
    FormValues values;
    values[17] = round2(1234.56);
    ustal_grosze(values, {17});
    EXPECT_EQ(positions_text(values, 17, 18), "1234|56");

    EXPECT_EQ(zloz_kwote(1234, "05"), round2(1234.05));
    // The sign belongs to the whole amount, so the grosze are joined to it and not added: -1234
    // and 5 give -1234.05, not -1233.95.
    EXPECT_EQ(zloz_kwote_text(-1234, 5), "-1234.05");
    EXPECT_EQ(zloz_kwote_text("-250", "50"), "-250.50");
    EXPECT_EQ(zloz_kwote_text("- 250", {}), "-250.00");
    // With the last argument true the grosze are dropped, here the 7.
    EXPECT_EQ(zloz_kwote_text(" 250 ", 7, true), "250");
}

}
