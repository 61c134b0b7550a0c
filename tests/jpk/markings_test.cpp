/*
 * Tests the windows in which a document gets its JPK codes, by scripting a console ahead of the
 * call. Keys, answers and looks at the screen are queued first; the function under test then runs
 * its dialogue, uses them up in that order, and the test compares the Markings it handed over. A
 * step queued after that call would miss its window. The expiry of codes is tested apart, without
 * a window.
 */
#include "documents/editor.h"
#include "jpk/markings.h"
#include "tests/support/records.h"

#include "documents/types.h"
#include "jpk/document_marking.h"
#include "jpk/marking_codes.h"
#include "jpk/marking_window.h"
#include "suite/settings/sales_settings.h"
#include "tables/stan_mag.h"

using namespace dorva;

namespace {

struct MarkingWindows : testing::Test, Installation {
    // A script with input left over means that a dialogue ended sooner than the test assumed, so
    // that fails too. This body runs before the Installation part is destroyed, so sp is let go
    // while that part still exists.
    ~MarkingWindows() override
    {
        EXPECT_TRUE(console.finished());
        sp.release();
    }

    // Marks or unmarks codes in the list whose caption holds the text.
    void toggle(std::string_view caption, const MarkingCodes& list, const Lines& codes)
    {
        console.go_to(caption).press({key::f2});
        for (const std::string& code : codes) {
            console.press({key::home});
            for (int line = line_of(list, code); line > 1; --line)
                console.press({key::down});
            console.press({key::ins});
        }
        console.press({key::enter});
    }
    // The answer picks one line and closes the list, so no Enter follows as it does in toggle.
    void choose(std::string_view caption, std::string_view line) { console.go_to(caption).press({key::f2}).answer(line); }
    void save() { console.press({key::ctrl_w}).answer("Tak"); }
    void expect_shown(const Lines& texts, bool shown = true)
    {
        // The look takes place when the script gets this far, after this function has returned.
        // Hence the lambda copies texts and shown; a reference would point to a list that is gone.
        console.look([=, this] {
            for (const std::string& text : texts)
                EXPECT_EQ(console.shows(text), shown) << text << '\n' << join(console.rows(), "\n");
        });
    }
    // Leaves out margin, which a test has to compare by itself.
    static std::string all(const Markings& m) { return m.goods + "," + m.procedures + "," + m.document + "," + m.ksef; }
};

TEST_F(MarkingWindows, KeepTheOrderOfMarkingAndCompareWholeCodes)
{
    Markings markings{"06|   ", "WSTO_EE|  ", " WEW  ", "   "};
    choose("dowodu", "FP:");
    toggle("GTU", goods_groups, {"12", "01", "12"});
    // EE is also the tail of WSTO_EE. Switching EE on and off must leave the longer code alone, so
    // WSTO_EE|TP| remains; a search for a mere piece of text would spoil it.
    toggle("SW-MPP", sale_procedures, {"EE", "TP", "EE"});
    choose("KSeF", "BFK");
    expect_shown({"do paragonu", "Liczba zaznaczonych elemento`w: 2"_t});
    save();
    EXPECT_TRUE(JPK_oz_vsp(markings));
    EXPECT_EQ(all(markings), "06|01|,WSTO_EE|TP|,FP,BFK");
    EXPECT_FALSE(markings.margin);
}

TEST_F(MarkingWindows, ChangeNothingAfterNoAndEsc)
{
    Markings markings{"01|", "MR_T|", "RO", "DI", round2(100)};
    // MR_T is marked already, so this unmarks it and adds TP. Saved, that would read TP|, but
    // after Nie and Esc the call gives false and the old values stay.
    toggle("SW-MPP", sale_procedures, {"MR_T", "TP"});
    choose("dowodu", "Brak");
    console.press({key::ctrl_w}).answer("Nie").press({key::esc});
    EXPECT_FALSE(JPK_oz_vsp(markings));
    EXPECT_EQ(all(markings), "01|,MR_T|,RO,DI");
    EXPECT_EQ(markings.margin, round2(100));
}

TEST_F(MarkingWindows, DropUnknownCodesAndLeaveKsefToTheNewerWindows)
{
    // RO is not kept for a purchase, and bfk is no known KSeF code. The first window hides KSeF
    // and so hands bfk back untouched; the second one replaces it with three blanks.
    Markings markings{"", "IMP|", "RO", "bfk"};
    expect_shown({"KSeF", "GTU"}, false);
    console.go_to("MPP-IMP").press({key::f2, key::plus, key::enter});
    save();
    EXPECT_TRUE(edit_markings(markings, Trade::purchase, Ksef::hidden));
    EXPECT_EQ(all(markings), ",MPP|IMP|,,bfk");
    save();
    EXPECT_TRUE(JPK_oz_vzak(markings));
    EXPECT_EQ(markings.ksef, "   ");
}

TEST_F(MarkingWindows, TieTheAmountOfASaleToOneMarginCode)
{
    Markings markings{.procedures = "MR_T|MR_UZ|", .margin = round2(100)};
    // Two margin codes with an amount are refused. Enter closes the message, and the window stays
    // open for the rest of the script.
    save();
    expect_shown({"nie moga` wysta`pic` ro`wnoczes`nie"_t});
    console.press({key::enter});
    // Both codes are marked, so this unmarks them, and without a margin code the amount
    // disappears. It can be typed again once MR_UZ is back.
    toggle("SW-MPP", sale_procedures, {"MR_T", "MR_UZ"});
    console.press({key::down});
    expect_shown({"100.00"}, false);
    toggle("SW-MPP", sale_procedures, {"MR_UZ"});
    console.go_to("Kwota BRUTTO").type("1234.5");
    save();
    EXPECT_TRUE(edit_markings(markings, Trade::sale, Ksef::shown));
    EXPECT_EQ(markings.margin, round2(1234.5));

    // TP is no margin code, so saving resets the 1234.50 of the step before to zero.
    markings.procedures = "TP|";
    save();
    EXPECT_TRUE(edit_markings(markings, Trade::sale, Ksef::hidden));
    EXPECT_EQ(markings.margin, zero_zl);

    markings = {.procedures = "MR_T|MR_UZ|"}; // without an amount there is no check
    save();
    EXPECT_TRUE(JPK_oz_vsp(markings));
}

TEST_F(MarkingWindows, TakeTheAmountOfAPurchaseWhateverIsMarked)
{
    Markings markings{.procedures = "MPP|", .margin = zero_zl, .sale_date = {2021, 7, 1}};
    // The look has to fall between Ctrl+W and the answer, while the question and the warning are
    // on the screen, so save() does not fit here.
    console.go_to("Kwota BRUTTO").type("50").press({key::ctrl_w});
    expect_shown({"Zapamie`tac` dane JPK_V7?"_t, "Oznaczenie MPP - nie obowia`zuje po 30.06.2021r"_t});
    console.answer("Tak");
    EXPECT_TRUE(JPK_oz_vzak(markings));
    EXPECT_EQ(markings.margin, round2(50));
    EXPECT_EQ(markings.procedures, "MPP|");
}

TEST(MarkingCodes, ExpireAfterTheirLastDay)
{
    // Takes the second word of each warning for the code. The codes come in the order of the
    // warnings, not of marking: MPP|SW|EE| gives EE SW MPP.
    const auto expired = [](std::string_view marked, Date day) {
        std::string codes;
        for (const std::string& warning : expired_markings(sale_procedures, marked, day))
            codes += split(warning, " ")[1] + " ";
        return codes;
    };
    // The last day itself is still valid: MPP passes on 30.06.2021 and EE on 31.12.2021. WSTO_EE
    // does not count as EE, and an empty date gives no warning.
    EXPECT_EQ(expired("MPP|SW|EE|", {2021, 6, 30}), "");
    EXPECT_EQ(expired("MPP|SW|EE|", {2021, 12, 31}), "SW MPP ");
    EXPECT_EQ(expired("MPP|SW|EE|", {2022, 1, 1}), "EE SW MPP ");
    EXPECT_EQ(expired("WSTO_EE|TP|", {2022, 1, 1}), "");
    EXPECT_EQ(expired("SW|", {}), "");
}

TEST_F(MarkingWindows, ViewsShowEverythingAndTakeNoMarks)
{
    for (const Trade trade : {Trade::sale, Trade::purchase})
        for (const Ksef ksef : {Ksef::hidden, Ksef::shown}) {
            // Keys that mark or choose in an editable window must do nothing here. Ctrl+W closes
            // the view, and no answer is queued because no question may come.
            console.press({key::space, key::plus, key::ins, key::enter});
            expect_shown({"WEW: Dokument", "elemento`w: 1"_t, "1 500.00"});
            expect_shown({"DI: Dowo`d"_t}, ksef == Ksef::shown);
            expect_shown({"elemento`w: 2"_t}, trade == Trade::sale);
            console.press({key::ctrl_w});
            view_markings({"01|05|", "MPP|", "WEW", "DI", round2(1500)}, trade, ksef);
        }
    EXPECT_EQ(console.messages(), Lines{});
}

TEST_F(MarkingWindows, ProposeTheGroupsOfTheItemsOnF7)
{
    const auto card = [](const char* material, const char* price, const char* group) {
        put<table::StanMag>({{"filt", "11"}, {"material", material}, {"cena", price}, {"magazyn", "1"}, {"oz_tow_gtu", group}});
    };
    // With sp_ceny on, the price decides between cards of one material, so WINO at 30 gives 02 and
    // not 01.
    sp_ceny = true;
    card("TV", "900", "06");
    card("WINO", "20", "01");
    card("WINO", "30", "02");
    card("INNY", "1", "77");
    const auto item = [](const char* material, double price) { return SoldItem{material, round2(price), 1}; };
    // The proposal replaces 13. TV is sold twice but gives 06 once, 77 is no known group and NIC
    // has no card, which leaves 06|02|.
    Markings markings{.goods = "13|",
                      .items = {{item("TV", 900), item("WINO", 30), item("INNY", 1), item("TV", 900), item("NIC", 1)}}};
    console.go_to("GTU").press({key::f2, key::f7, key::enter});
    save();
    EXPECT_TRUE(JPK_oz_vsp(markings));
    EXPECT_EQ(markings.goods, "06|02|");

    // No TV card costs 5, so nothing is found until sp_ceny is off and the price stops counting.
    EXPECT_EQ(Tym2TabOzn({item("TV", 5)}), "");
    sp_ceny = false;
    EXPECT_EQ(Tym2TabOzn({item("TV", 5)}), "06|");

    markings.items.reset(); // a document type has none, and must not lose its marks
    console.go_to("GTU").press({key::f2, key::f7, key::enter});
    save();
    EXPECT_TRUE(JPK_oz_vsp(markings));
    EXPECT_EQ(markings.goods, "06|02|");
}

TEST_F(MarkingWindows, TheChooserOffersTheCodesOfItsDirection)
{
    std::string code = " FP";
    expect_shown({"do paragonu"});
    expect_shown({"VAT_RR"}, false);
    console.press({key::enter});
    EXPECT_TRUE(wyb_dow_dok("s", code));
    EXPECT_EQ(code, "FP    ");

    // Esc does more than give false: the FP held so far is overwritten with six blanks.
    expect_shown({"sprzedax`y/nabyc`"_t, "RO:", "MK:"});
    console.press({key::esc});
    EXPECT_FALSE(wyb_dow_dok("x", code));
    EXPECT_EQ(code, "      ");

    console.answer("VAT_RR");
    EXPECT_EQ(daj_ozdow1("z"), "VAT_RR");
}

TEST_F(MarkingWindows, AreStoredWithADocumentType)
{
    p_query = 1;
    _brv_vat = true;
    console.press({key::f10}).type("Fa").press({key::f4, key::ctrl_w}).answer("Nie").press({key::enter}); // past the attributes
    console.press({key::enter}).answer("Nie");                                                            // and the formats
    console.press({key::enter, key::enter}).answer("Tak");                                                // and the register
    toggle("GTU", goods_groups, {"01"});
    toggle("SW-MPP", sale_procedures, {"TP"});
    choose("KSeF", "OFF");
    save();
    console.press({key::ctrl_w, key::esc});
    edyc_dok();

    // The tables are closed first, so that the record is sought in newly opened ones.
    close_tables();
    table::Dokument type;
    ASSERT_TRUE(type.by_symbol.seek(p_przds, p_zkld, "Fa"));
    EXPECT_EQ(trim(type.oz_tow_gtu()) + trim(type.oz_sw_mpp()) + type.znacz_ksef(), "01|TP|OFF");
}

}
