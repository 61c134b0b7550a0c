/*
 * Checks the reports that TTrace writes into the folder TT for deliveries, invoices and payments
 * of cigarettes. The fixture sets up the settings, a wholesale establishment, one contractor, two
 * invoices and a cash payment. Most tests spoil one part of this, call ZrobDok and compare either
 * the JSON left in the folder or the error number and message. The last tests go through the cash
 * desk instead and check that entering or changing a payment leaves a report by itself. The
 * settings and the tables are shared state, so switch_on reloads the former and the order of
 * changes within a test counts.
 */
#include "cashbank/documents/document_form.h"
#include "cashbank/registers/posting.h"
#include "exchange/track_trace/activation.h"
#include "exchange/track_trace/items.h"
#include "exchange/track_trace/report.h"
#include "exchange/track_trace/settings.h"
#include "suite/vat_rates.h"
#include "tables/arch_knt.h"
#include "tables/id_magaz.h"
#include "tables/matgrupy.h"
#include "tables/pozycje.h"
#include "tables/stan_mag.h"
#include "tables/zaklad.h"
#include "tests/cashbank/cash_desk.h"
#include "tests/support/records.h"

#include <regex>

using testing::SizeIs;

namespace {

// Invoice 7 (reference 1) has cigarettes in lines 1 and 3, invoice 8 (reference 2) has none. The contractor has moved since.
struct TrackTrace : CashDesk {
    TrackTrace()
    {
        ::unsetenv("BRV");
        qenoperator = "Anna Maria Nowak";
        make_folders("TT");
        switch_on({});

        table::Zaklad firm;
        firm.all().first();
        change(firm, {{"nazwa", "Hurtownia"},
                      {"nazwa2", "Tabak"},
                      {"nip", "526-025-02-74"},
                      {"kod", "00950"},
                      {"miasto", "Wola"},
                      {"nr_d", "12"},
                      {"nr_m", "3"}});
        contractor.by_number.seek(p_przds, "     1");
        // The contractor's current record starts on 1 June with Radom, and the archived one below
        // holds the earlier data. The invoices carry the contractor date 15 May, so their reports
        // need the archived name and address.
        change(contractor, {{"data_wpisu", "20240601"}, {"miasto", "Radom"}});
        // The quotation marks and the backslash in the name have to be escaped in the JSON, and
        // the blanks and dashes in the tax number make it differ from plain digits.
        put<table::ArchKnt>({{"kontrahent", "     1"},
                             {"data_wpisu", "20240601"},
                             {"nazwa", "Kiosk \"Z`ro`dl`o\" \\\""_t},
                             {"nip", "123 456-32-18"},
                             {"kod", "90001"},
                             {"miasto", "L`o`dz`"_t},
                             {"ulica", "Prosta"},
                             {"nr_d", "5"},
                             {"nr_m", "2"},
                             {"eu_id", "EO1"}});
        // This is the retail warehouse that ttr_magdet names. Reports of type Ma need a warehouse
        // found there.
        put<table::IdMagaz>({{"magazyn", "2"}, {"nazwa_mag", "Sklep"}});

        // Only the group TYT, named in ttr_grtyt, marks a material as cigarettes. AKC is added
        // first, so looking at the first group alone would not find them.
        for (const char* material : {"MOCNE", "LEKKIE"}) {
            put<table::Matgrupy>({{"material", material}, {"grupa", "AKC"}});
            put<table::Matgrupy>({{"material", material}, {"grupa", "TYT"}});
            put<table::StanMag>({{"material", material}, {"magazyn", "1"}, {"nazwa_mat", material}, {"kodpaskowy", "590"}});
        }
        // Water shares the group AKC but not TYT, so it must not count.
        put<table::Matgrupy>({{"material", "WODA"}, {"grupa", "AKC"}});
        add_document("     1", "Fa", "7", {"MOCNE", "WODA", "LEKKIE"});
        add_document("     2", "Fa", "8", {"WODA"});
        // Leaves the invoice table on invoice 7. Tests that change invoice later rely on this
        // position.
        invoice.by_reference.seek(p_przds, p_zkld, "     1");
        book({{"Kp", 1, 50}});
        // Ties the cash payment to invoice 7 by symbol, number and date. A report of type Fi finds
        // the invoice through these fields.
        change(document, {{"dok_zewn", "Fa"}, {"nr_zewn", "7"}, {"data_zewn", "20240515"}});
    }
    ~TrackTrace() override { ttr.release(); }

    table::Kontrahe contractor;
    table::Naglowek invoice;

    static void switch_on(SettingValues values)
    {
        // insert leaves keys that are already present, so the settings given by a test win over
        // these defaults.
        values.insert({{"ttr_fcat", "TT"},
                       {"ttr_grtyt", "TYT"},
                       {"ttr_mh_id", 0.0},
                       {"ttr_mh_naz", "Hurt"},
                       {"ttr_magdet", "2"},
                       {"ttr_md_fid", "F1"}});
        make_folders(enterprise_folder() + "xpf");
        ASSERT_TRUE(write_values(enterprise_folder() + "xpf\\ttr_0.mem", values));
        // Loads the settings again at once, so that the file just written takes effect.
        ttr_ini();
    }
    // The first material decides the flag papierosy, so a document with cigarettes must not begin
    // with WODA. The VAT letter is looked up by its rate, which requires a rate of 23 percent in
    // vat_rates().
    static void add_document(std::string reference, std::string symbol, std::string number, const Lines& materials)
    {
        put<table::Naglowek>({{"odnosnik", reference},
                              {"dokument", symbol},
                              {"nr_dowodu", number},
                              {"nr_obcego", "D/9"},
                              {"kontrahent", "     1"},
                              {"data_dok", "20240515"},
                              {"data_dost", "20240516"},
                              {"data_plat", "20240529"},
                              {"data_kontr", "20240515"},
                              {"waluta", "PLZ"},
                              {"wartosc", "123.45"},
                              {"forma_plat", "GOTO`WKA"_t},
                              {"od_brutta", "T"},
                              {"papierosy", materials[0] == "WODA" ? "F" : "T"}});
        int line = 0;
        for (const std::string& material : materials)
            put<table::Pozycje>({{"odnosnik", reference},
                                 {"nr_poz", str(++line, 5)},
                                 {"material", material},
                                 {"magazyn", "1"},
                                 {"ilosc", "2.5"},
                                 {"cena", "9.1"},
                                 {"cena_pobon", "12.3"},
                                 {"wartosc_p", "25"},
                                 {"vat_symbol", std::string{std::ranges::find(vat_rates(), 23, &VatRate::percent)->letter}}});
    }

    ReportedDocument of_type(std::string type, std::string reference = "     1") const
    {
        // The cash part is read from document at this moment. A test that changes document has to
        // do so before it calls this.
        return {.type = type,
                .odnosnik = reference,
                .cash = {"k", document.numer_ks(), document.data_ksg(), "Kp", document.nr_dowodu()}};
    }
    // Empties the folder.
    static Lines reports()
    {
        Lines texts;
        for (const std::string& name : files_like("TT\\*"))
            texts.push_back(read_file("TT\\" + name).value());
        // Because of this, each call returns only the reports written since the last one, and a
        // stray file from an earlier step would show up in the next comparison.
        remove_files("TT\\*");
        return texts;
    }
    void expect_failure(const ReportedDocument& reported, int number, std::string_view detail)
    {
        // Both texts are announced first, since the messages appear while ZrobDok runs. The same
        // number must be kept in the report object, and no file may be left behind.
        sees("#" + str(number));
        is_told(detail);
        TTrace report{reported};
        EXPECT_FALSE(report.ZrobDok());
        EXPECT_EQ(report.nBlad(), number);
        EXPECT_THAT(join(report.cBlad(), " "), testing::HasSubstr(std::string{detail}));
        EXPECT_THAT(reports(), ElementsAre());
    }
    TracedPayment settled(std::string_view number, double amount)
    {
        // p_query at 1 keeps the entry from asking. The settlement is entered for the full 123.45,
        // while the amount returned is the part being paid, for example 20.
        const Temporarily<int> quiet{p_query, 1};
        // find leaves rozrach on the new record, so a test can change the settlement it made last.
        EXPECT_TRUE(zapis_rozr(entry("Fa ", number, 123.45)) && find(number));
        return {rozrach.number(), zl(amount)};
    }
};

TEST_F(TrackTrace, ReportsOfAllTypesEqualTheirExpectedFiles)
{
    for (const std::string type : {"Pz", "Ma", "Wz", "Fa", "Fo", "Fi"}) {
        EXPECT_TRUE(TTrace{of_type(type)}.ZrobDok());
        EXPECT_THAT(files_like("TT\\*"), ElementsAre(testing::MatchesRegex(type + "_[0-9]{8}_[0-9]{6}\\.ttr")));
        // The expected files lie in the sources beside the templates, and canonical resolves the
        // path before its parent is taken.
        const auto path =
            std::filesystem::canonical(templates_folder()).parent_path() / "tests/exchange/expected" / (type + ".json");
        // The expected files are laid out for reading. Line ends with their indentation are
        // removed here, and the blank after each colon below, to match the compact JSON that is
        // written.
        const std::string expected = std::regex_replace(read_file(path.string()).value(), std::regex{"\n *"}, "");
        EXPECT_THAT(reports(), ElementsAre(replaced(expected, "\": ", "\":")));
    }
}

TEST_F(TrackTrace, ReportsOfOneSecondDoNotReplaceEachOther)
{
    TTrace report{of_type("Fa")};
    // File names carry the time only to the second, so four quick reports would get the same name
    // unless the writer avoids one that is taken.
    for (int i = 0; i < 4; ++i)
        EXPECT_TRUE(report.ZrobDok());
    EXPECT_EQ(reports(), Lines(4, report.DokJson()));
    EXPECT_TRUE(std::filesystem::is_empty(folder.path() / "TT"));

    // After Destroy the report cannot be made again: it fails with 1014.
    report.Destroy();
    is_told("#1014");
    EXPECT_FALSE(report.ZrobDok());
}

TEST_F(TrackTrace, IsSilentAboutOtherGoodsAndWhenItIsOff)
{
    // Points the cash payment at invoice 8, which has no cigarettes, so that type Fi has nothing
    // to report either. Nothing to report counts as success.
    change(document, {{"nr_zewn", "8"}});
    for (const char* type : {"Pz", "Wz", "Fa", "Fi"})
        EXPECT_TRUE(TTrace{of_type(type, "     2")}.ZrobDok()) << type;
    EXPECT_EQ(SaPapierosy(invoice, "TYT"), 1u);
    EXPECT_FALSE(SaPapierosy(invoice, ""));

    switch_on({{"ttr_wlacz", 2.0}});
    EXPECT_TRUE(TTrace{of_type("Fa")}.ZrobDok());
    remove_files(ttr.path(p_przds(), p_zkld()));
    // The missing settings file is an error only when ttr_ini is called with false. By default it
    // is accepted, and documents are then passed over in silence.
    EXPECT_EQ(ttr_ini().error, 0);
    EXPECT_EQ(ttr_ini(false).error, 1002);
    EXPECT_TRUE(TTrace{of_type("Fa")}.ZrobDok());
    EXPECT_THAT(reports(), ElementsAre());
}

TEST_F(TrackTrace, NamesTheSettingThatIsMissing)
{
    // Each case spoils one setting and leaves the rest to the defaults of switch_on. A number in
    // place of the folder name gives the same error as a folder that does not exist, while
    // /proc/self exists but takes no new file and so fails later, at writing.
    const struct {
        SettingValues values;
        int number;
        std::string detail;
    } cases[]{
        {{{"ttr_mh_id", "7"}}, 1009, "identyfikator magazynu hurtowni"},
        {{{"ttr_mh_naz", " "}}, 1010, "nazwe` magazynu hurtowni"_t},
        {{{"ttr_md_fid", ""}}, 1023, "Brak identzfikatora EOID zakl`adu."_t},
        {{{"ttr_magdet", "-1"}}, 1009, "magazyn detaliczny"},
        {{{"ttr_magdet", ""}}, 1024, "Magazyn nr  w zakl`adzie nr 0"_t},
        {{{"ttr_fcat", "BRAK"}}, 1015, "poprawny katalog"},
        {{{"ttr_fcat", 3.0}}, 1015, "poprawny katalog"},
        {{{"ttr_fcat", "/proc/self"}}, 1016, "/proc/self\\Ma_"},
    };
    for (const auto& [values, number, detail] : cases) {
        switch_on(values);
        expect_failure(of_type("Ma"), number, detail);
    }
}

TEST_F(TrackTrace, NamesWhatADocumentLacks)
{
    // The type is compared exactly: the blank after Pz makes it unknown.
    expect_failure(of_type("Pz "), 1007, "Typ pliku raportu");
    expect_failure(of_type("Wz", "     9"), 1006, "Dokument: o odnos`niku 9"_t);
    // The material is in the cigarette group but has no warehouse card, so the report finds it and
    // then lacks its data.
    put<table::Matgrupy>({{"material", "BEZ KARTY"}, {"grupa", "TYT"}});
    add_document("     3", "Wz", "1", {"BEZ KARTY", "MOCNE"});
    expect_failure(of_type("Wz", "     3"), 1019, "Towar: BEZ KARTY w magazynie: 1");
    // The lines keep reference 1, so under its new reference the invoice has none.
    change(invoice, {{"odnosnik", "     4"}});
    expect_failure(of_type("Wz", "     4"), 1020, "Dokument Fa nr 7 z dnia 15.05.2024");
    // The missing delivery date is reported although the lines are still missing, so it is checked
    // before them.
    change(invoice, {{"data_dost", ""}});
    expect_failure(of_type("Wz", "     4"), 1013, "Brak daty dostawy");
    change(document, {{"dok_zewn", "Xx"}});
    expect_failure(of_type("Fi"), 1026, "Dokument Xx");
}

TEST_F(TrackTrace, TellsOfAnIncompleteContractorOnlyWithTheMarkerFile)
{
    // On this date the current contractor record applies instead of the archived one, and it has
    // no post code.
    change(invoice, {{"data_kontr", "20240601"}});
    TTrace report{of_type("Fa")};
    EXPECT_FALSE(report.ZrobDok());
    EXPECT_THAT(console.messages(), Not(Contains(HasSubstr("#1018"))));
    // The report has failed silently so far. With this file in the main folder, Destroy tells what
    // was missing.
    create_new_file("TTRACE.TST");
    is_told("Brak kodu kontrahenta");
    report.Destroy();
}

TEST_F(TrackTrace, SecondaryInvoiceListsItsGoodsIssues)
{
    add_document("    11", "Wz", "1", {"MOCNE"});
    add_document("    12", "Wz", "12", {"MOCNE"});
    // Builds one line of the invoice's description in fixed columns. The number is filled up to 25
    // characters, so 1 and 12 stay distinct.
    const auto listed = [](std::string_view number) { return "Wz  " + fit(number, 25) + " 15.05.2024\r\n"; };
    const ReportedDocument secondary{.type = "Fa", .odnosnik = "     1", .wtorny = true};
    // Number 12 is listed first and must come first in the report. An Id joins the symbol and the
    // reference: the issue with reference 11 and number 1 gives Wz11.
    change(invoice, {{"opis", listed("12") + listed("1")}});
    EXPECT_TRUE(TTrace{secondary}.ZrobDok());
    EXPECT_THAT(reports(),
                ElementsAre(HasSubstr(R"("DokumentyMagazynowe":[{"Id":"Wz12","Numer":"12"},{"Id":"Wz11","Numer":"1"}])")));
    // Number 2 has no document, which fails with 1021. In the next case the line itself cannot be
    // read, which fails with 1025.
    change(invoice, {{"opis", listed("1") + listed("2")}});
    expect_failure(secondary, 1021, "Dokument: Wz  nr: 2  ");
    change(invoice, {{"opis", listed("1") + "x"}});
    expect_failure(secondary, 1025, "Dokument: Fa nr: 7 z dnia: 15.05.2024");
}

TEST_F(TrackTrace, PaymentForSeveralDocumentsListsThemAllWhenOneHasCigarettes)
{
    ReportedDocument payment = of_type("Fi");
    payment.paid = {settled("8", 20)};
    // Invoice 8 alone leaves no report. Once invoice 7 is added, both are listed, 8 included, and
    // the single file found below shows that the first call wrote none.
    EXPECT_TRUE(TTrace{payment}.ZrobDok());
    payment.paid.push_back(settled("7", 30));
    EXPECT_TRUE(TTrace{payment}.ZrobDok());
    EXPECT_THAT(reports(), ElementsAre(HasSubstr(R"("Pozycje":[{"DokumentHandlowy":{"Id":"Fa2","Numer":"8"},"Kwota":20},)"
                                                 R"({"DokumentHandlowy":{"Id":"Fa1","Numer":"7"},"Kwota":30}])")));

    change(rozrach, {{"oper_kier", "z"}}); // a payable is sought by the supplier's number
    // Gives the invoice the supplier's symbol and number that the search for a payable uses. Its
    // Id then becomes Fo1 instead of Fa1.
    change(invoice, {{"dok_obcego", "Fa"}, {"nr_obcego", "7"}});
    EXPECT_TRUE(TTrace{payment}.ZrobDok());
    EXPECT_THAT(reports(), ElementsAre(HasSubstr(R"({"Id":"Fo1","Numer":"7"},"Kwota":30})")));
    change(rozrach, {{"oper_kier", "s"}});

    // No invoice 9 exists, and one settled document that cannot be found fails the whole report.
    payment.paid.push_back(settled("9", 1));
    expect_failure(payment, 1021, "Dokument Fa nr 9 z dnia 15.05.2024");
}

TEST_F(TrackTrace, ChangedCashDocumentIsReportedWithItsNewAmount)
{
    const Temporarily<int> quiet{p_query, 1};
    DocumentEntry entry{payment_types("PLN"), {2024, 5}};
    // The settings are dropped on purpose, so the cash desk has to load them itself before it can
    // report.
    ttr.release();
    // Ctrl+Y clears the old amount of 50 before 70 is typed, and the report must show the new one.
    console.press({key::ctrl_w}).go_to("Wartos`c`"_t).press({key::ctrl_y}).type("70").press({key::ctrl_w});
    is_told("brak w rozrachunkach");
    EXPECT_TRUE(Dane_dok(false, kasa, document, entry));
    EXPECT_THAT(reports(),
                ElementsAre(HasSubstr(R"("Numer":"1/05/24","DataWystawienia":"2024-05-10","Waluta":"PLN","Kwota":70,)")));
}

TEST_F(TrackTrace, CashPaymentLeavesAReportForCigarettesOnlyAndOutlivesItsFailure)
{
    const auto pay = [&](std::string number, std::string_view told = {}) {
        // Queued for one payment; inkasuj below uses them up. It must succeed even when the report
        // fails.
        console.press({key::enter, key::ctrl_w, key::ctrl_w, key::ctrl_w});
        if (!told.empty())
            is_told(told);
        prints_nothing();
        EXPECT_TRUE(inkasuj({.typ = "k",
                             .oper_kier = "s",
                             .data_dok = {2024, 5, 20},
                             .kontrahent = "     1",
                             .kwota = zl(100),
                             .dok_zewn = "Fa",
                             .nr_zewn = number,
                             .data_zewn = {2024, 5, 15}}));
        return reports();
    };
    // Moves the fixture's own payment away from invoice 7, which is paid next.
    change(document, {{"nr_zewn", "6"}});
    ttr.release();
    EXPECT_THAT(pay("7"),
                ElementsAre(HasSubstr(R"("Numer":"2/05/24","DataWystawienia":"2024-05-20","Waluta":"PLN","Kwota":100,)")));
    EXPECT_THAT(pay("8"), ElementsAre());
    // The path has to be taken before the tables are closed, and they are closed so that the
    // damaged file is really opened again.
    const std::string invoices = invoice.path();
    close_tables();
    ASSERT_TRUE(write_file(invoices, "damaged"));
    EXPECT_THAT(pay("9", "Inny bl`a`d"_t), ElementsAre());
    // The fixture's payment and the three made here: the one whose report failed was booked too.
    EXPECT_THAT(documents(), SizeIs(4));
}

}
