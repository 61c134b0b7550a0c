/*
 * Prints advance declarations to files through the scripted console and reads the files back to
 * check amounts, captions, page order and exported figures. A test prepares a taxpayer's quarter,
 * makes a declaration, queues the answers to the device and follow-up questions, and then prints.
 * The later tests use the paper forms of earlier years, whose attachments, versions and alignment
 * samples depend on the year.
 */
#include "platform/files/ini.h"
#include "platform/print/settings.h"
#include "suite/settings/ledger_settings.h"
#include "tax/advance/advance.h"
#include "tax/forms/versions.h"
#include "tax/pages/declaration_printing.h"
#include "tax/pages/official_forms.h"
#include "tests/support/tax_books.h"

#include <regex>

using namespace dorva;

namespace {

struct Printing : TaxBooks {
    ~Printing() override { kkk.release(); }

    // The first quarter of a year with an amount in each of the deductions.
    void prepare(int year, TaxForm form = TaxForm::scale)
    {
        // The working date lies just after the quarter, since menus and forms go by the working
        // year.
        qen_data = Date{year, 4, 10};
        first_quarter(year, form);
        // March alone gets these amounts, so a declaration for March and one for the quarter show
        // the same 300 and 17.
        sheet(year, 3, [](Row& row) {
            row.straty = round2(1'000.40);
            row.ubezp_zdr = round2(300);
            row.r1998_192 = round2(17);
        });
    }

    // Nothing is to pay or to store, so no question follows the printout.
    static Declaration unpaid(AdvancePeriod period, std::size_t version = 0)
    {
        const TaxYear year = tax_year(period.year);
        // An index into the versions known for that year and form; at() throws when there is no
        // such version.
        Declaration made = declare(year, period, *form_versions(period.year, is_linear(year.choices.form)).at(version));
        // Both have to be zero: an amount to pay or interest alone is enough to bring up the
        // question about a transfer order.
        made.remittance.kwota = made.figures.interest = zero_zl;
        return made;
    }

    ScriptedConsole& prints_to(std::string_view device = "Plik tekstowy")
    {
        // Old printouts go at once, while the answers wait in the queue. A test therefore cannot
        // read a leftover file, and calls repeated before printing do not delete what is printed
        // later.
        remove_files("WYDRUKI\\*");
        return console.answer(device).press({key::ctrl_w});
    }
    void saved() { is_told("Wydruk zapisano"); }

    static std::string printout(const std::string& name = "DEKL_D")
    {
        // A missing file reads as empty text, so a printout that failed shows up in the
        // comparisons.
        return from_utf8(read_file("WYDRUKI\\" + name + ".txt").value_or(""));
    }

    // The amount in the line with the caption.
    static Money amount(const std::string& caption)
    {
        // Takes the first line that begins with the caption, so the caption has to be long enough
        // to tell its line apart. The amount is in the 18 characters from offset 59, and the
        // spaces between thousands must go before it is read as a number.
        const std::string text = printout(), line = part(text, text.find("| " + caption), 80);
        return round2(number_from(replaced(part(line, 59, 18), " ", "")));
    }

    static Lines footers()
    {
        Lines found;
        // Pages are separated by form feeds, and the last line of a page is its footer. The
        // footers in sequence thus show which pages were printed and in what order.
        for (const std::string& page : split(printout(), "\f"))
            found.push_back(trim(split(page, "\r\n").back()));
        return found;
    }
};

TEST_F(Printing, PutsEachFigureBesideItsCaption)
{
    ASSERT_TRUE(create_new_file("DEKLTEST")); // a field that does not suit its value would be reported
    for (const int year : {2015, 2021}) {
        prepare(year);
        for (const TaxForm form : {TaxForm::scale, TaxForm::linear})
            for (const bool quarterly : {false, true}) {
                ASSERT_TRUE(_ustaw_pod(owner, year, {form}));
                Declaration made = declared({year, 3, quarterly});
                const Figures& figures = made.figures;
                // Clears the tax to pay but leaves the interest of 17, which still brings up the
                // transfer question answered below.
                made.remittance.kwota = zero_zl;
                prints_to(), saved();
                sees("polecenie przelewu").answer("Nie"); // for the interest
                Wydr_doch(made);
                SCOPED_TRACE(to_utf8(printout()));
                EXPECT_NE(printout().find(form == TaxForm::linear ? "LINIOWY" : "SKALA"), std::string::npos);
                EXPECT_NE(printout().find((quarterly ? "za kwartal` 01-"_t : "za miesia`c 03-"_t) + str(year)),
                          std::string::npos);
                EXPECT_TRUE(std::regex_search(printout(), std::regex{R"(Razem *\| *180 000.00\| *45 000.00\| *135 000.00\|)"}));
                // The deductions follow from prepare: 135 000 - 1 000.40 - 5 400 = 128 599.60,
                // which is rounded to whole zlotys as 128 600. The tax figures are compared with
                // the declaration itself, as they differ by year and form.
                const std::pair<std::string, Money> lines[]{
                    {"Straty z lat", round2(1'000.40)},
                    {"Skl`adki na ubezpieczenia"_t, round2(5'400)},
                    {"Docho`d po odliczeniach"_t, round2(128'599.60)},
                    {"Podstawa obliczenia", round2(128'600)},
                    {"Odsetki od skl`adniko`w maja`tku"_t, round2(17)},
                    {form == TaxForm::linear ? "Podatek 19" : "Podatek wed", figures.tax},
                    {"Skl`adki zdrowotne odliczone"_t, figures.health_from_tax},
                    {"Podatek po odliczeniach", figures.after_reliefs},
                    {"Zaliczki nalex`ne za"_t, figures.due_before},
                    {"Zaliczka nalex`na"_t, figures.due},
                    {"Do zapl`aty"_t, figures.declared},
                    {"Odsetki", round2(17)},
                };
                for (const auto& [caption, expected] : lines)
                    EXPECT_EQ(amount(caption), expected) << to_utf8(caption);
            }
    }
}

TEST_F(Printing, KeepsTheCaptionsRightInAnotherWorkingYear)
{
    prepare(2019, TaxForm::linear);
    // The declaration is for 2019 but the program now works in 2021, so captions must follow the
    // year of the declaration.
    qen_data = Date{2021, 1, 5};
    Declaration made = unpaid({2019, 3});
    made.oryginal = true; // there is no such form any more, and the page still needs a device
    prints_to(), saved();
    Wydr_doch(made);
    EXPECT_NE(printout().find("zl`ych dl`ugo`w"_t), std::string::npos);
    EXPECT_EQ(amount("Podstawa obliczenia"), round2(128'600));
}

TEST_F(Printing, LeadsFromTheMenuToTheStoredAdvance)
{
    prepare(2021, TaxForm::linear);
    // Worked out before the menu runs, because the menu stores the advance in the sheet and the
    // stored amount is compared with this one.
    const Money advance = declared({2021, 3}).figures.to_pay;
    console.press({key::enter}).answer("marzec").press({key::ctrl_w});
    prints_to("Plik PDF"), saved();
    sees("Zaliczka za m-c marzec").answer("Tak").answer("Tak");
    sees(Date::today().text()).press({key::esc});
    // A value unlike the default shows that printing puts the setting back after changing it for
    // its own pages.
    p_licz_wie = 50;
    Dekl_m();
    EXPECT_TRUE(read_file("WYDRUKI\\DEKL_D.pdf").value_or("").starts_with("%PDF"));
    EXPECT_EQ(tax_year(2021).sheet.through(3).zal_d(), advance);
    EXPECT_EQ(p_licz_wie(), 50);
}

TEST_F(Printing, ExportsThePrintedFigures)
{
    change(taxpayer, [](table::Podatnik& person) {
        person.nazwisko = "Wo`jcik"_t;
        person.pesel = "70010112345";
    });
    // With this file present, printing is followed by the question about the client zone, and a
    // Tak exports the figures as well.
    ASSERT_TRUE(create_new_file("TUKANO"));
    const std::tuple<int, TaxForm, bool, std::string> cases[]{{2015, TaxForm::scale, true, "P5K_"},
                                                              {2016, TaxForm::linear, true, "P5LK"},
                                                              {2020, TaxForm::scale, false, "P5__"},
                                                              {2021, TaxForm::linear, false, "P5L_"}};
    for (const auto& [year, form, quarterly, symbol] : cases) {
        prepare(year, form);
        prints_to(), saved();
        sees("strefy klienta").answer("Tak");
        Wydr_doch(unpaid({year, 3, quarterly}));

        const std::string folder = "EKSPORT\\" + str(year) + "\\03\\";
        // Names are filled with underscores to eight characters: the quarterly linear form gives
        // P5LK___1.ini. The taxpayer's own data go to a second file beside it.
        const IniFile figures{folder + symbol + "___1.ini"}, person{folder + "PDTN___1.ini"};
        Lines keys{figures.text("Deklaracja", "symbol")};
        for (const int key : {3, 6, 8, 10, 14, 18, 19, 20, 21, 24, 25})
            keys.push_back(figures.text("Pola", "P_" + str(key)));
        // Income is 180 000 - 45 000 = 135 000, less the loss of 1 000.40 gives 133 999.60, and
        // less the 5 400 of contributions 128 599.60. The base is written without grosze, and
        // Polish letters come out in real characters.
        EXPECT_EQ(join(keys, " "),
                  replaced(symbol, "_", "") +
                      " Wójcik 180000.00 135000.00 0.00 180000.00 0.00 1000.40 133999.60 5400.00 128599.60 128600");
        EXPECT_EQ(round2(figures.number("Pola", "P_31")), amount("Zaliczka nalex`na"_t));
        EXPECT_EQ(round2(figures.number("Pola", "P_36")), amount("Do zapl`aty"_t));
        EXPECT_EQ(person.text("podatnik", "PESEL"), "70010112345");
        // Social contributions are those of the period itself, three times 1 800 for the quarter;
        // the health contribution was entered for March alone.
        EXPECT_EQ(person.text("skladki", "UbSpol") + " " + person.text("skladki", "UbZdr"),
                  quarterly ? "5400.00 300.00" : "1800.00 300.00");
        EXPECT_TRUE(file_exists(folder + symbol + "___1.PDF"));
    }

    ASSERT_TRUE(create_new_file("EKSPORT\\2021\\02")); // in the way of the folder
    // Esc gives up the printing, yet the export is still offered, and its failure is reported.
    console.press({key::esc}).answer("Tak");
    is_told("Nie udal`o sie`"_t);
    Wydr_doch(unpaid({2021, 2}));
}

struct OldForms : Printing {
    // So many enterprises, and a liquidation stock, that both attachments are needed.
    void with_attachments(int year)
    {
        prepare(year);
        // Five firms besides the taxpayer's first do not fit on the form itself, so they spill
        // over to PIT-5/A; the names are padded to four characters.
        for (int firm = 1; firm <= 5; ++firm) {
            add_firm(str(firm, 4));
            own(year, str(firm, 4));
        }
        sheet(year, 3, [](Row& row) {
            row.remanent = round2(5'000);
            row.wsk_proc = 20;
        });
    }
};

TEST_F(OldForms, PrintTheAttachmentsBeforeTheForm)
{
    with_attachments(1997);
    prints_to(), saved();
    // The second version known for 1997 has the attachment PIT-5/X, which is printed first; the
    // first version, used below, goes without it.
    Wydr_doch(unpaid({1997, 3}, 1));
    EXPECT_EQ(join(footers(), "|"), "PIT-5/X(1)  1/1|PIT-5/A  1/2|PIT-5/A  2/2|PIT-5(5)  1/6|PIT-5(5)  2/6|PIT-5(5)  3/6|"
                                    "PIT-5(5)  4/6|PIT-5(5)  5/6|PIT-5(5)  6/6");

    // Now the pages are picked one at a time. Page 2 of the attachment comes out before page 1,
    // and of the form just pages 6 and 1, so the footers follow the picking.
    kkk_pit5st = true;
    prints_to();
    sees("Deklaracja (zal`a`cznik) PIT-5/A"_t).answer("Strona 2");
    sees("pierwszej strony").answer("Tak").press({key::enter, key::esc});
    sees("Deklaracja PIT-5").answer("Strona 6").press({key::enter, key::esc});
    saved();
    Wydr_doch(unpaid({1997, 3}));
    EXPECT_EQ(join(footers(), "|"), "PIT-5/A  2/2|PIT-5/A  1/2|PIT-5(4)  6/6|PIT-5(4)  1/6");
}

TEST_F(OldForms, HaveOtherAttachmentsInTextThanOnTheFormPrinter)
{
    with_attachments(2005);
    // Each page file contains just its own name, so the last line of a printed page tells which
    // file it came from. 3.U6 is left out on purpose: its absence is reported and page 4 still
    // follows.
    for (const std::string name : {"1.G1", "1.N1", "2.N1", "1.U6", "2.U6", "4.U6"})
        ASSERT_TRUE(write_file("PIT\\" + name, name));
    Declaration made = unpaid({2005, 3});
    made.figures.interest = round2(17); // this form offers no transfer order
    prints_to();
    is_told("PIT\\3.U6"), saved();
    Wydr_doch(made);
    EXPECT_EQ(join(footers(), " "), "1.G1 1.N1 2.N1 1.U6 2.U6 4.U6");

    made.oryginal = true;
    // On the form printer the form and its two attachments are separate printouts, each with its
    // own device question and its own file.
    for (int form = 0; form < 3; ++form)
        prints_to(), saved();
    Wydr_doch(made);
    EXPECT_EQ(files_like("WYDRUKI\\*"), (Lines{"A.txt", "G.txt", "U6.txt"}));
}

TEST_F(OldForms, ListTheValuesOf1996AndDateTheOrderAsTheUserDid)
{
    prepare(1996);
    Declaration made = unpaid({1996, 3});
    // With an amount to pay the transfer order is offered, and it must carry the date set here
    // instead of today's.
    made.remittance.kwota = round2(100);
    made.remittance.data_przek = Date{1996, 4, 19};
    prints_to(), saved();
    console.answer("Nie").answer("Tak");
    sees("19.04.1996").press({key::esc});
    Wydr_doch(made);
    EXPECT_EQ(footers().size(), 4u);
    EXPECT_NE(printout().find(" 159. 19.04.1996"), std::string::npos);

    made.oryginal = true;
    made.remittance.sposob = Remittance::at_cash_desk;
    // The choice between form versions comes before the device question, so this answer has to be
    // queued first.
    console.answer("nr 3");
    prints_to(), saved();
    console.answer("Nie");
    Wydr_doch(made);
    EXPECT_TRUE(printout("S").starts_with("S  PIT-5 (wzo`r 3)"_t));
}

TEST_F(OldForms, AreAlignedByTheWorkingYear)
{
    struct Case {
        std::string kind;
        int year;
        std::string sample, choice{};
    };
    for (const Case& one : std::initializer_list<Case>{{"PIT-5", 1996, "Q  PIT-5 (wzo`r 2)"_t, "nr 2"},
                                                       {"PIT-5", 1998, "C  PIT-5 (wzo`r 5)"_t, "nr 5"},
                                                       {"PIT-5", 1999, "U  PIT-5 (wzo`r 8 stary)"_t},
                                                       {"PIT-5", 2000, "U1  PIT-5 (wzo`r 8 nowy)"_t, "nowy"},
                                                       {"PIT-5L", 2005, "5L1  PIT-5L (wzo`r 2)"_t},
                                                       {"PIT-5A", 2005, "N2  PIT-5/A (wzor 7)"},
                                                       {"PIT-5X", 2003, "G2  PIT-5/X (wzo`r 2)"_t}}) {
        // The sample depends on the working year and not on a declaration; years with several
        // versions in use ask for one first, which is what a non-empty choice stands for.
        qen_data = Date{one.year, 6, 1};
        if (!one.choice.empty())
            console.answer(one.choice);
        console.answer("Ekran");
        sees(one.sample).press({key::esc});
        _ustal_punkt(one.kind);
    }
    // Nothing is queued for these two calls: in 2003, the last year of the loop, neither kind
    // leads to a question.
    _ustal_punkt("PIT-5L");
    _ustal_punkt("PIT-5A ");

    // From here on there is nothing to align: 2006 refuses PIT-5/X and 2007 the form itself, each
    // with a message.
    qen_data = Date{2006, 6, 1};
    is_told("PIT5/X na oryginale");
    _ustal_punkt("PIT-5X");
    qen_data = Date{2007, 1, 1};
    is_told("Od roku 2007");
    _ustal_punkt("PIT-5");
}

}
