#include "cashbank/home_banking/transfer_file.h"

#include "cashbank/home_banking/bank_formats.h"
#include "cashbank/registers/registers.h"
#include "cashbank/transfers/titles.h"
#include "tables/rozrach.h"
#include "tests/cashbank/suppliers.h"

namespace dorva {
namespace {

constexpr std::string_view path = "PRZELEWY\\przelew.txt";

struct Files : Suppliers {
    // The file of one transfer, without its last line end.
    std::string written(Transfer transfer, const TransferRecord& record = {})
    {
        accept();
        EXPECT_TRUE(pisz_przel(transfer, record));
        const std::string text = read_file(path).value_or("");
        remove_files(path);
        EXPECT_TRUE(text.ends_with("\r\n"));
        return first(text, text.size() - 2);
    }
    static Transfer split_payment()
    {
        Transfer transfer = invoice("     2");
        transfer.split_pay = true;
        transfer.kw_podatku = round2(230);
        return transfer;
    }
    static Transfer split_payment_of_document_with(double do_zaplaty, double kw_pod_doz)
    {
        Transfer transfer = split_payment();
        transfer.document =
            put<table::Rozrach>({{"do_zaplaty", str(do_zaplaty, 12, 2)}, {"kw_pod_doz", str(kw_pod_doz, 12, 2)}}).number();
        return transfer;
    }
    static void change_payee(const std::function<void(table::Kontrahe&)>& edit)
    {
        table::Kontrahe payee;
        ASSERT_TRUE(payee.by_number.seek(p_przds, "     2") && change_record(payee, [&] { edit(payee); }));
    }
    void refused(Transfer transfer, std::string_view why)
    {
        accept();
        is_told(why);
        EXPECT_FALSE(pisz_przel(transfer));
    }
    // The record of a transfer for so many marked invoices, numbered from 101/05/2024.
    std::string written_for_marked(Transfer transfer, int count)
    {
        for (int number = 101; number < 101 + count; ++number)
            transfer.zaplaty.push_back(
                put<table::Rozrach>(
                    {{"dokument", "Fz "}, {"nr_dowodu", str(number) + "/05/2024"}, {"do_zaplaty", "1"}, {"kw_pod_doz", "1"}})
                    .number());
        return written(transfer, {.opis = getZaCo_lines(transfer.zaplaty)});
    }
};

TEST_F(Files, HaveTheRecordOfTheirFormat)
{
    const auto elixir = [](const std::string& account, const std::string& ending) {
        return R"(110,20240515,123000,10901014,0,"61109010140000071219812874",")" + account +
               R"(","Biuro Alfa||Polna 1|00-950 Warszawa","P.H. 'X`ak', L`o`dz`||Kwiatowa 5/3|90-001 L`o`dz`",0,11402004,)"
               R"("Zapl`ata za dokument:|Fz -12/2024||","","",)" +
               ending;
    };
    const std::string account = "27114020040000300201355387",
                      payee = R"("P.H. ""X`ak"", L`o`dz`???Kwiatowa 5/3???90-001 L`o`dz`")";
    const std::string videotel = R"("" )" + payee + R"( "PL)" + account +
                                 R"(" 1 1230.00 "" "Biuro Alfa???Polna 1???00-950 Warszawa" )"
                                 R"("61109010140000071219812874" "Zapl`ata za dokument:???Fz -12/2024??????" "PLN")";
    const Lines expected{
        elixir("PL" + account, R"("51")"),
        "ECIMP3|1|1230.00\r\n61109010140000071219812874|PL" + account +
            "|1230.00|PLN|20240515|Zapl`ata za dokument: Fz -12/2024|P.H. \"X`ak\", L`o`dz`|L`o`dz`|90-001|Kwiatowa 5/3",
        " 00000712 20240515" + fit("P.H. \"X`ak\", L`o`dz`"_t, 50) + fit("L`o`dz`"_t, 40) + fit("90-001", 40) +
            fit("Kwiatowa 5/3", 80) + " 11402004" + fit("0000300201355387", 25) + fit_right("1230.00", 17) +
            fit("Zapl`ata za dokument:"_t, 70) + fit("Fz -12/2024", 350),
        videotel,
        videotel + R"( "Biuro Alfa" )" + payee + R"( "T" "")",
        elixir("PL" + account, R"("51","")"),
        elixir(account, R"("51","0")")};
    rr_przel_p = 1;
    for (const std::string& record : expected) {
        rr_przel_p = rr_przel_p() + 1;
        EXPECT_EQ(written(invoice()), display(record)) << rr_przel_p();
    }
    EXPECT_EQ(registered_transfers().front(), "15.05.2024 1230 PLN Zapl`ata za dokument: Fz -12/2024"_t);
}

TEST_F(Files, OfSplitPaymentsHaveTheTitleThatBanksRead)
{
    for (const char* ending : {R"("53")", R"("51","1")", R"("51","")"}) {
        rr_przel_s = rr_przel_s() + 1;
        const std::string record = written(split_payment());
        EXPECT_EQ(part(record, record.find("\"/VAT")),
                  R"("/VAT/230,00/IDC/5260250995/INV/Fz -|12/2024/TXT/Zapl`ata za: Fz -12/2024","","",)"_t + ending);
    }
    Transfer misleading = split_payment();
    misleading.nr_dowodu = "1/IDC/2/VAT";
    expect_in(replaced(written(misleading), "|", ""), {"/INV/Fz -1-IDC-2-VAT/TXT/"});

    change_payee([](table::Kontrahe& payee) {
        payee.nip = "PL5260250995";
        payee.konto = "PL83101010230000261395100000";
    });
    for (const auto& [format, country] : {std::pair{2, "PL"}, {3, ""}, {4, "PL"}}) {
        rr_przel_s = format;
        expect_in(written(split_payment()),
                  {"/IDC/5260250995/INV/", ",\"" + std::string{country} + "83101010230000261395100000\","});
    }
    for (const char* none : {"   -   -  -", "brak"}) {
        change_payee([&](table::Kontrahe& payee) { payee.nip = none; });
        refused(split_payment(), "Brak numeru NIP odbiorcy");
    }
    written(invoice("     2"));
}

TEST_F(Files, NameTheDocumentsFromTheFirstOnAsFarAsThereIsRoom)
{
    const auto in_one_line = [](const std::string& record) { return replaced(record, "|", ""); };
    Transfer transfer = split_payment();
    expect_in(in_one_line(written_for_marked(transfer, 4)),
              {"/INV/Fz -101/05/2024,Fz -102/05/2024,Fz/TXT/Fz -101/05/2024,Fz -102/05/2024,F\""});
    transfer.nr_dowodu = std::string(40, '7');
    expect_in(in_one_line(written(transfer)), {"/INV/Fz -" + std::string(31, '7') + "/TXT/"});

    for (const int count : {7, 20})
        expect_in(written_for_marked(invoice(), count), {"Fz|-101/05/2024,", "-105/05/2024,Fz -106/05/2024 Fz\""});
    expect_in(written_for_marked(invoice(), 6), {"Fz -106/05/2024\""});
}

TEST_F(Files, NeedPolishAccountsInEveryFormatButThatWithACurrency)
{
    constexpr int bph = 3;
    for (const char* account : {"27 1140 2004 0000 3002 0135 538", "271140200400003002013553870", "27114020040000300201355388",
                                "27-11402004-0000300201355388", "BRAK", "DE89370400440532013000", "TR330006100519786457841326",
                                "1140200-123-27", "11402004", "11402004-", "11402004-12A"}) {
        SCOPED_TRACE(account);
        change_payee([&](table::Kontrahe& payee) { payee.konto = account; });
        for (const int format : {2, 4, 5}) {
            rr_przel_p = format;
            refused(invoice("     2"), "Niepoprawny numer konta odbiorcy");
        }
        rr_przel_s = 3;
        refused(split_payment(), "Niepoprawny numer konta odbiorcy");
        rr_przel_p = bph;
        written(invoice("     2"));
    }
    rr_przel_p = 2;
    for (const char* account : {"27-1140-2004-0000-3002-0135-5387", "pl27.11402004.0000300201355387",
                                "27/11402004/0000300201355387", "11402004-123", "11402004-12345678-2700-401112"}) {
        change_payee([&](table::Kontrahe& payee) { payee.konto = account; });
        expect_in(written(invoice("     2")), {",0,11402004,"});
    }
    change_establishment([](table::Zaklad& own) { own.konto = "61 1090 1014 0000 0712 1981 287"; });
    refused(invoice(), "Niepoprawny numer konta zleceniodawcy");
}

TEST_F(Files, AreNotWrittenOverWhatHasHappenedDuringTheDialog)
{
    Transfer transfer = invoice("     2");
    ASSERT_TRUE(write_file(path, "sent"));
    accept().look([] { write_file(path, "not sent yet"); }).answer("Tak");
    is_told("zmieniony lub usunie`ty"_t);
    EXPECT_FALSE(pisz_przel(transfer));
    remove_files(path);

    console.look([] {
        table::Kontrahe payee;
        ASSERT_TRUE(payee.by_number.seek(p_przds, "     2") && erase_record(payee));
        add_supplier("     2", "OBCY", "Obcy", "27114020040000300201355387");
    });
    refused(transfer, "NOWAK zostal` usunie`ty"_t);
}

TEST_F(Files, KeepTheirFieldsWhateverTheTextsHold)
{
    add_supplier("     3", "DL", "Przedsiebiorstwo|Handlowo-Uslugowe \"Ab\" spolka z o.o.\r\n", "12-34567890-123456-27");
    Transfer transfer = invoice("     3");
    transfer.kwota = round2(1.15);
    rr_przel_c = 2;
    rr_przel_m = 2;
    expect_in(written(transfer, {.opis = {"", "\"a\" b", "c|d", ""}}),
              {",115,", R"("12-34567890-123456-27")", "\"PRZEDSIEBIORSTWO HANDLOWO-USLUGOWE|AB SPOLKA Z O.O.|KWIATOWA",
               ",34567890,", ":|A B|C D|FZ -12/2024\""});
}

TEST_F(Files, HaveTheChosenLettersAndTheSortCodeOfAnOlderAccount)
{
    change_establishment([](table::Zaklad& own) { own.konto = "10901014-555-27"; });
    rr_przel_z = 3;
    expect_in(written(invoice()), {"'\xAF"
                                   "ak', \xA3\xF3"
                                   "d\xBC|",
                                   R"(,10500028,0,"10500028-555-27",)"});
    rr_przel_z = 2;
    expect_in(written(invoice()), {"'\xA1"
                                   "ak', \x9C\xA2"
                                   "d\xA6|"});
}

TEST_F(Files, AreNotWrittenWhenTheBankCouldNotTakeThem)
{
    add_supplier("     3", "BRAK", "Bez konta", "");
    add_supplier("     4", "PRZ", "Z przecinkiem", "1,2-345");
    add_supplier("     5", "DL", "Dlugi numer", "12401037-20017777-2700-401112-001");
    rr_przel_p = 8;
    refused(invoice("     3"), "Brak numeru konta odbiorcy");
    refused(invoice("     4"), "Niepoprawny numer konta odbiorcy");
    refused(invoice("     5"), "nie mies`ci sie` w formacie"_t);
    Transfer transfer = invoice();
    transfer.waluta = "EUR";
    refused(transfer, "tylko do przelewo`w w PLN"_t);
    change_establishment([](table::Zaklad& own) { own.konto = ""; });
    refused(invoice(), "Brak numeru konta zleceniodawcy");

    rr_przel_k = "NIE_MA\\";
    is_told("Brak katalogu");
    EXPECT_FALSE(pisz_przel(transfer));
    EXPECT_EQ(files_like("PRZELEWY\\*"), Lines{});
    EXPECT_EQ(registered_transfers(), Lines{});
}

TEST_F(Files, ReplaceAnEarlierOneOnlyWhenTheUserAgrees)
{
    ASSERT_TRUE(write_file(path, "earlier"));
    Transfer transfer = invoice();
    accept().answer("Nie").press({key::ctrl_y}).type("..\\drugi.txt").press({key::enter});
    is_told("Niepoprawna nazwa pliku").press({key::home, key::ctrl_y}).type("drugi.txt");
    accept();
    EXPECT_TRUE(pisz_przel(transfer));
    EXPECT_EQ(transfer.plik, "drugi.txt");
    EXPECT_EQ(read_file(path), "earlier");

    accept().answer("Tak");
    EXPECT_TRUE(pisz_przel(transfer));
    EXPECT_EQ(read_file(path), read_file("PRZELEWY\\drugi.txt"));
}

TEST_F(Files, OfABatchAreLeftAloneOnceSomebodyElseHasChangedThem)
{
    TransferFile batch;
    Transfer transfer = invoice();
    accept();
    ASSERT_TRUE(pisz_przel(transfer, {.batch = &batch}));
    remove_files(path); // as after sending it
    accept();
    is_told("zmieniony lub usunie`ty"_t);
    EXPECT_FALSE(pisz_przel(transfer, {.batch = &batch}));
    EXPECT_FALSE(file_exists(path));
}

TEST_F(Files, OfABatchHaveOneHeaderThatCountsAndSumsAllTransfers)
{
    rr_przel_p = 3;
    TransferFile batch;
    for (const double amount : {1230.0, 0.29, 9000.0}) {
        Transfer transfer = invoice();
        transfer.kwota = round2(amount);
        accept();
        ASSERT_TRUE(pisz_przel(transfer, {.batch = &batch}));
    }
    const Lines lines = split(*read_file(path), "\r\n");
    ASSERT_EQ(lines.size(), 4u);
    EXPECT_EQ(lines[0], "ECIMP3|3|10230.29");
    EXPECT_EQ(split(lines[1], "|")[2], "1230.00");
}

TEST_F(Files, GoOnToABankByDefault)
{
    _brv_rozrach = true;
    table::Kasa account;
    for (const char* kind : {"k", "b"}) {
        auto edited = detached(account);
        edited.clear();
        edited.typ = kind;
        edited.skrot = edited.nazwa = kind;
        edited.waluta = "PLN";
        ASSERT_TRUE(Zastap(true, edited, account));
    }
    Transfer transfer = invoice();
    accept().press({key::enter});
    sees("Przesyl` do banku"_t).press({key::esc, key::esc});
    EXPECT_TRUE(pisz_przel(transfer, {.czy_kasabank = true}));
}

TEST_F(Files, LayTheTitleOutAnewForAnotherFormat)
{
    console.go_to("Format pliku:").type(" ").press({key::enter}).answer("Tak");
    expect_in(written(invoice()), {"|Zapl`ata za dokument: Fz -12/2024|"_t});
    console.go_to("Format pliku:").type(" ").press({key::enter}).answer("Nie");
    expect_in(written(invoice()), {"|Zapl`ata za dokument:|"_t});
    EXPECT_EQ(opis_rozm(3).lines, 6u);
    EXPECT_EQ(opis_rozm(3).width, 70u);
}

TEST_F(Files, NameAllMarkedDocumentsAndKeepTheirSum)
{
    Transfer transfer{.kontrahent = "     2", .kwota = round2(50), .zaplaty = {1, 2, 3, 4, 5}};
    console.press({key::page_down}).type("9"); // the last field is a line of the title, not the amount
    expect_in(written(transfer, {.opis = {"Fz -10/024,Fz -11/024,Fz -12/024,Fz -13/024", "", "", "Fz -14/024"}}),
              {",5000,", "\"Zapl`ata za dokumenty: Fz -10/024,Fz|-11/024,Fz -12/024,Fz -13/024 Fz|-14/024|9\""_t});
}

TEST_F(Files, CheckTheVatOfASplitPaymentAgainstItsDocument)
{
    Transfer transfer = split_payment_of_document_with(1230, 230);
    console.go_to("Podatek VAT:").type("2000").press({key::enter});
    is_told("jest wie`ksza od kwoty zapl`ay (1230.00)"_t).type("100").press({key::enter});
    is_told("Kwota pozostal`a do zapl`aty za podatek wynosi 230.00"_t).go_to("Kwota:").type("500");
    accept();
    EXPECT_TRUE(pisz_przel(transfer));
    expect_in(*read_file(path), {",50000,", "/VAT/100,00/"});
    table::Przelwez entry;
    ASSERT_TRUE(entry.by_reference.seek(p_przds, p_zkld, transfer.odnosnik));
    EXPECT_EQ(entry.wartosc(), round2(500));
    EXPECT_EQ(entry.kw_podatku(), round2(100));
}

TEST_F(Files, OfSplitPaymentsTakeTheRestThatAnOrdinaryPaymentHasLeft)
{
    Transfer transfer = split_payment_of_document_with(130, 230);
    transfer.kwota = transfer.kw_podatku = round2(130);
    expect_in(written(transfer), {",13000,", "/VAT/130,00/"});
}

TEST_F(Files, AreConfirmedAlsoWhenTheyAreNotRegistered)
{
    rr_ewid_p = 1;
    rr_przel_o = 1;
    Transfer transfer = invoice("     2");
    accept();
    into_file();
    EXPECT_TRUE(pisz_przel(transfer));
    const std::string block = printout("POTWIERDZENIE");
    expect_in(block, {" Nowak ", "Data: 15.05.2024", "90-001 L`o`dz`"_t, "Kwiatowa 5\\3", "Wartosc:         1230.00",
                      "Tyt:Zapl`ata za dokument:"_t});
    for (const std::string& line : split(block, "\n"))
        EXPECT_EQ(line.size(), 128u);
}

}
}
