/*
 * Checks the table that converts document types on import, first as stored text, then through the
 * form for one entry and the screen for the whole table. An entry reads like "FV-PZ,Pz ;Fs
 * ;Mag=12;Wym=0": the code, its target with a document symbol, and options after semicolons. For
 * the form and the screen, keys, answers and expected messages are queued on the console first,
 * and the call that follows consumes them in that order. The last tests save through the screen
 * and load the settings again to see what was really stored.
 */
#include "exchange/conversion/conversion_form.h"
#include "exchange/conversion/conversion_screen.h"
#include "exchange/e_commerce.h"
#include "tables/dokument.h"
#include "tables/id_magaz.h"
#include "tests/stock/sales_program.h"

namespace {

struct Conversions : SalesProgram {
    Conversions() { put<table::IdMagaz>({{"magazyn", "12"}, {"nazwa_mag", "Hala"}}); }

    // ed_par_konw changes its argument in place, so the copy taken here is what a test gets back.
    static std::string edited(std::string entry) { return ed_par_konw(entry) ? entry : "refused"; }
    static void remove_type(std::string_view symbol)
    {
        table::Dokument type;
        ASSERT_TRUE(type.by_symbol.seek(p_przds, p_zkld, symbol));
        // The record stays; warehouse 0 is enough for the type to be no longer offered.
        change(type, {{"magazyn", "0"}});
    }
};

TEST_F(Conversions, TableSurvivesStoringAndDamageGivesTheDefaults)
{
    const std::string defaults = konw2string();
    EXPECT_EQ(defaults.size(), 169u);
    ConversionTable table = daj_t_konw(defaults);
    EXPECT_EQ(join(table, ""), "FV-FV,Fa KF-KF,Kf ZF-ZF,Zo WZ-WZ,Wz PR-PR,Pr ZP-ZP,Zp PW-WW,Ww WW-PW,Pw ZA-ZA,Za ");
    // Entry 8 is ZA, the last of the nine. It gets four options to show that these survive storing
    // as well.
    table[8] = "ZA-ZA,Mag;Rez=TAK;Dop=NIE;Mag=12;Wym=2";
    EXPECT_EQ(daj_t_konw(konw2string(table)), table);
    EXPECT_EQ(daj_konw_dok(konw2string(table), "ZA"), table[8]);
    EXPECT_EQ(Conversion::from_text(table[8]).text(), table[8]);

    // Covers empty text, separators alone, a cut entry, entries in the wrong order and options
    // without a code. Each gives the full default table, not a shorter one.
    for (const char* damaged : {"", "|||", "F", "KF-KF,Kf |FV-FV,Fa ", "Mag=;Wym"}) {
        EXPECT_EQ(daj_doki_mem(daj_t_konw(damaged)).size(), 9u);
        EXPECT_EQ(konw2string(daj_t_konw(damaged)), defaults);
    }
    std::string complaint;
    EXPECT_FALSE(daj_konw_dok(defaults, "XX", &complaint));
    EXPECT_EQ(complaint, "Blednie okreslony typ dokumentu");
}

TEST_F(Conversions, EveryCodeOffersTheDocumentTypesThatFitIt)
{
    const std::pair<const char*, const char*> cases[]{
        {"FV", "Fa Fe Fr Fu Sn "},
        {"KF", "Ke Kf Ku "},
        {"ZF", "Zo "},
        {"WZ", "Fa Fe Fr Fu Ru Sn Wz "},
        {"PR", "Pr "},
        {"ZP", "Zp "},
        {"SN", "Sn "},
        {"PW", "Pw "},
        {"WW", "Ww "},
        {"IN", "In "},
        {"OK", "Ok "},
        {"OF", "Of "},
        {"ZA", "Za "},
        {"ZW", "Zz "},
        {"PZ", "Kn Ko Ks Pz "},
        {"KZ", "Kn Ko Ks "},
        {"ZZ", "Zd "},
        {"FO", "Fo Fs Fw "},
    };
    for (const auto& [code, symbols] : cases)
        EXPECT_EQ(join(a_doki_typ(code).symbols, ""), symbols) << code;
    // Numbers reach beyond the nine entries of the default table, yet each up to 17 gives an entry
    // whose two-letter code has at least one target.
    for (int number = 1; number <= 17; ++number)
        EXPECT_FALSE(a_typdocel(first(daj_konw_dok(konw2string(), number).value(), 2)).lines.empty());
    is_told("Filtr nie zostanie");
    is_told("Brak dokumento`w typu: \"fv\"!"_t);
    // Codes are case-sensitive: "fv" finds no documents, and the user is told so in two messages.
    a_doki_typ("fv");
}

TEST_F(Conversions, AcceptedFormCompletesItsEntry)
{
    // The form is accepted untouched, so the differences are what it fills in or corrects itself.
    // In the third case the target XX, the warehouse 5 and Wym=77 are replaced by PW, -1 and 0,
    // while warehouse 12, which the fixture registers, is kept in the second.
    const std::pair<const char*, const char*> cases[]{
        {"FV-FV,Fa ", "FV-FV,Fa ;;Mag=-1;Wym=0"},
        {"WW-PW,Pw ;Mag=12;Wym=2", "WW-PW,Pw ;Mag=12;Wym=2"},
        {"WW-XX,Xx ;Mag=5;Wym=77", "WW-PW,Pw ;Mag=-1;Wym=0"},
        {"ZA-ZA,Za ", "ZA-ZA,Za ;Rez=NIE;Dop=NIE;Mag=-1;Wym=0"},
        {"PZ-PZ,Xx ", "PZ-PZ,Pz ;Fo ;Mag=-1;Wym=0"},
        {"WZ-PZ,Ko ;Fw ;Mag=12;Wym=1", "WZ-PZ,Ko ;Fw ;Mag=12;Wym=1"},
    };
    for (const auto& [before, after] : cases) {
        // One key per case, because each form takes its own Ctrl+W from the queue.
        console.press({key::ctrl_w});
        EXPECT_EQ(edited(before), after);
    }
    is_told("Nie obsl`ugiwany typ dokumentu"_t);
    EXPECT_EQ(edited(""), "refused");
}

TEST_F(Conversions, SaleThatBecomesAPurchaseGetsALineForTheSuppliersDocument)
{
    // With p_query at 2 the changes are announced. The second half sets it to 1 and expects no
    // messages.
    p_query = 2;
    console.press({key::space, key::enter});
    is_told("Zmiana dokumentu domys`lnego importu"_t);
    sees("Symbol dokumentu obcego:  Fo").press({key::left, key::enter});
    is_told("Zmiana dokumentu domys`lnego importu"_t).press({key::space, key::enter});
    is_told("Nowy dokumet: \"Fs \"").press({key::space, key::ctrl_w});
    EXPECT_EQ(edited("FV-FV,Fa "), "FV-PZ,Pz ;Fs ;Mag=12;Wym=0");

    p_query = 1;
    console.press({key::space, key::enter, key::ctrl_w});
    // Back at a sale the supplier's symbol Fs is dropped and leaves an empty field, while
    // warehouse 12 stays.
    EXPECT_EQ(edited("FV-PZ,Pz ;Fs ;Mag=12;Wym=0"), "FV-FV,Fa ;;Mag=12;Wym=0");
}

TEST_F(Conversions, TargetWithoutDocumentsIsRefused)
{
    // These are all the symbols offered for PZ, and the one for WW, so neither target has a
    // document left.
    for (const char* symbol : {"Kn", "Ko", "Ks", "Pz", "Ww"})
        remove_type(symbol);
    console.press({key::space, key::enter});
    is_told("Brak dokumento`w typu: \"PZ\"!"_t);
    is_told("Dla typu:  PZ").press({key::ctrl_w});
    // The target PZ is turned down and the form returns to FV, where it can still be accepted. For
    // WW below, the edit ends as refused.
    EXPECT_EQ(edited("FV-FV,Fe "), "FV-FV,Fe ;;Mag=-1;Wym=0");
    console.press({key::space, key::enter});
    is_told("Brak dokumento`w typu: \"WW\"!"_t);
    EXPECT_EQ(edited("WW-PW,Pw "), "refused");
}

TEST_F(Conversions, ScreenStoresOnlyWhatIsSaved)
{
    p_query = 2;
    // Queues the keys that turn PW -> WW into PW -> PW. It runs nothing itself; fxml_par1 does.
    const auto change_receipt = [&] {
        console.answer("PW -> WW").answer("Tak").press({key::space, key::ctrl_w});
        is_told("Zmiana dokumentu domys`lnego"_t);
        sees("PW -> PW");
    };
    change_receipt();
    console.press({key::esc}).answer("Tak");
    fxml_par1();
    // The same script fits again only because leaving with Esc discarded the first change: the row
    // must read PW -> WW once more.
    change_receipt();
    console.press({key::ctrl_enter}).answer("Tak");
    fxml_par1();
    EXPECT_FALSE(fxml.loaded());
    EXPECT_TRUE(file_exists(enterprise_folder() + "xpf\\FML___00.mem"));
    EXPECT_EQ(daj_t_konw()[6], "PW-PW,Pw ;Mag=-1;Wym=0");

    // F2, once confirmed, brings the default table back, and it still has to be saved like any
    // other change.
    console.press({key::f2}).answer("Tak");
    sees("Ctrl+Enter/Ctrl_W-Wyjs`cie z zapisem"_t).press({key::ctrl_w}).answer("Tak");
    fxml_par1();
    EXPECT_EQ(konw2string(daj_t_konw()), konw2string());
}

TEST_F(Conversions, ScreenKeepsTheEntriesThatAnotherStationHasSaved)
{
    p_query = 1;
    qenconfig = std::string{program::supervisor};
    const std::string other = "PW-PW,Pw ;Mag=2;Wym=0";
    console.press({key::home, key::f4}).go_to("Rezerwacja").press({key::space, key::ctrl_w});
    // The other station writes its PW entry while the screen is open. Saving must therefore store
    // only the entry changed here, ZA, over what the file holds by then; writing the whole table
    // would undo the other's work.
    console.look([&] { write_values("ehandel.mem", {{"eh_i_imkonw", konw2string({other})}}); }).press({key::ctrl_enter});
    fxml_par1();
    const Loaded stored{eh};
    EXPECT_EQ(daj_konw_dok(eh_i_imkonw(), "PW"), other);
    EXPECT_EQ(daj_konw_dok(eh_i_imkonw(), "ZA"), "ZA-ZA,Za ;Rez=TAK;Dop=NIE;Mag=-1;Wym=0");
}

TEST_F(Conversions, SupervisorEditsTheOrdersOfTheECommerceExchange)
{
    qenconfig = std::string{program::supervisor};
    write_values("ehandel.mem", {{"eh_e_c_sp", 3.0}});
    console.press({key::home, key::f4}).go_to("Rezerwacja").press({key::space, key::ctrl_w, key::ctrl_enter});
    fxml_par1();
    const Loaded stored{eh};
    EXPECT_EQ(daj_konw_dok(eh_i_imkonw(), "ZA"), "ZA-ZA,Za ;Rez=TAK;Dop=NIE;Mag=-1;Wym=0");
    // This setting lives in the same file as the table and must survive the saving.
    EXPECT_EQ(eh_e_c_sp(), 3);
}

}
