/*
 * Gives statement texts in seven variants to mt940::read and compares the result, mostly as lines
 * of text. One table of samples serves most of the tests: they are read whole, wrapped
 * differently, damaged byte by byte, given other titles or spoiled at one place. bytes_of first
 * turns a text into the bytes of its variant, read_bytes parses them, and told writes the fault or
 * the statement as lines. The samples must stay in the order of their variants, because
 * samples[variant - 1] picks one by its place.
 */
#include "cashbank/statements/mt940.h"

#include "platform/text/number.h"
#include "tests/cashbank/statements/statement_files.h"

#include <gmock/gmock.h>

using namespace statement_files;
using testing::ElementsAre, testing::HasSubstr;

namespace {

// The account is written with small letters and blanks and must still count as the own_account of
// the files. In some fees Firma and this account are expected back as the other party.
mt940::Reading read_bytes(std::string_view bytes, int variant)
{
    return mt940::read(bytes, {variant, "pl61 1090 1014 0000 0712 1981 2874", "PLN", "Firma"});
}

// The fault, or a line for the statement and one for each operation.
Lines told(const mt940::Reading& reading)
{
    // A fault replaces the statement completely, so a test that expects operations also fails on
    // any fault.
    if (!reading.fault.empty())
        return {join(reading.fault, " ")};
    const mt940::Statement& s = reading.statement;
    Lines lines{join({s.numer, s.data_p.key(), str(s.saldo_p), s.data_k.key(), str(s.saldo_k)}, " ")};
    for (const mt940::Operation& o : s.operations)
        lines.push_back(join({o.data_ksg.key(), str(o.kwota), o.opis_oper, o.szczegoly, o.kontr_naz, first(o.nr_rach, 6)}, ";") +
                        (o.kw_podatku == zero_zl ? "" : ";VAT " + str(o.kw_podatku) + " " + o.dok_nr));
    return lines;
}

Lines read(const std::string& text, int variant)
{
    return told(read_bytes(bytes_of(text, variant), variant));
}

struct Sample {
    int variant;
    std::string text;
    Lines expected;
};

// Opens with 100.00 on 30 December 2024, so that the operations cross the turn of the year.
const std::string heading = ":25:" + own_account + "\n:28C:7/1\n:60F:C241230PLN100,00\n";
const Lines of_may{"5 20240501 10000 20240531 7214.5", "20240520;1230;PRZELEW;Zapl`ata za fakture` 7;KOWALSKI L`o`dz`;271140"_t,
                   "20240521;-15.5;OPL`ATA;Prowadzenie rachunku;BANK;112222"_t,
                   "20240522;-4000;PRZELEW;We`giel;NOWAK NIP: 5260250274;PL1010;VAT -747.97 12/24"_t};

// In :61: a full date is followed by month and day of booking, and the booking day is expected:
// 241231 with 0102 gives 2 January 2025, 250102 with 1231 gives 31 December 2024. R reverses the
// sign, so RC34,56 lowers the balance and RD30,00 raises it. In variant 1 the fee in ~60 becomes
// an operation of its own and is not counted again from its later :61: line: 100 - 250 - 1.50 +
// 0.75 = -150.75.
const Sample samples[]{
    {1,
     ":20:MT940\n" + heading +
         ":61:2412310102D250,00S076971//X\n:86:076\n:86:076~00COCGPRZELEW\n~20Za z`ro`dl`o~21maj\n~22\n~291234~301050\n"
         "~3199~32X`ABKA ~33S.A.~34076\n~38PL271140~62L`O`DZ`\n~63 1\n~60OPL`ATA ZA PRZELEW 1,50~61\n"
         ":61:2501020102C0,75S034077\n:86:034\n:86:034~00ODSEODSETKI\n"
         ":61:2501020102D1,50S940NONREF\n:86:940~20Oplata za przelew\n:62F:D250102PLN150,75\n:64:D250102PLN150,75\n:86:NAME\n"_t,
     {"7/1 20241230 100 20250102 -150.75", "20250102;-250;PRZELEW;Za z`ro`dl`o|maj|||||||;X`ABKA S.A.L`O`DZ` 1;PL2711"_t,
      "20250102;-1.5;OPL`ATA ZA PRZELEW;;Firma;611090"_t, "20250102;0.75;ODSETKI;||||||||;;"}},
    {2,
     "anything\n" + heading +
         ":61:2412310102C1234,56NTRF\nNS:19:1200\n:86:<00PRZELEW<20<21S`ruby<22<23x<27Jan<28Ba`k<29Polna<38271140<60Ke`ty<\n"
         ":61:2501021231RCN34,56NTRF\n:61:2501020102DN5,NCHG\n:86:<00PROWIZJA<27Bank\n:62F:C250102PLN1295,00"_t,
     {"7/1 20241230 100 20250102 1295", "20250102;1234.56;PRZELEW;S`ruby||x;Jan Ba`k Ke`ty Polna;271140"_t,
      "20241231;-34.56;;;  ;", "20250102;-5;PROWIZJA;;Firma;611090"}},
    {3,
     ":20:ST\n" + heading +
         ":61:2412310102C1500,00S073REF\n:86:073\n:86:073~00B073WPL`ATA\n~20 ok. ~5 kg \n~21\n~22x`yta\n~29 271140\n"
         "~32 Jan \n~63 Ke`ty\n:62F:C250102PLN1600,00\n-"_t,
     {"7/1 20241230 100 20250102 1600", "20250102;1500;WPL`ATA;ok. ~5 kg||x`yta;JanKe`ty;271140"_t}},
    {4, may, of_may},
    {5,
     "\n:20:1\n:25:" + own_account +
         "\n:27:1/1\n:28:00123/1\n:60F:D241230PLN100,00\n:61:241231RD30,00NTRF\n:86:\n^20stary^21x^20Dl`ugi ty\ntul`^32A^65B\n"
         ":62F:D241231PLN70,00\n"_t,
     {"0012 20241230 -100 20241231 -70", "20241231;30;;Dl`ugi tytul`;AB;"_t}},
    {6, part(may, 1), of_may},
    {7,
     "\n\n:20:MT940\n" + heading +
         ":61:2412311231DN23,00N152NONREF//1234567890\n152 0\n:86:020~00152\n~20x/VAT/4,30/IDC/52\n~216/INV/1\n~22\xFF\n~25\xFF\n"
         "~301020\n~32S`WIT\n~33\xFF\n~38\xFF\n:61:2412310102RC7,00N152\n:86:020~00152\n~38 271140\n:62F:C250102PLN70,00\n"_t,
     {"7/1 20241230 100 20250102 70", "20241231;-23;;x/VAT/4,30/IDC/526/INV/1;S`WIT;;VAT 4.3 "_t, "20250102;-7;;;;271140"}},
};

TEST(Mt940, ReadsEveryVariantHoweverTheFileIsWrapped)
{
    for (const auto& [variant, text, expected] : samples) {
        SCOPED_TRACE(variant);
        const std::string bytes = bytes_of(text, variant);
        const mt940::Reading reading = read_bytes(bytes, variant);
        EXPECT_EQ(told(reading), expected);
        EXPECT_EQ(reading.statement.computed_closing(), reading.statement.saldo_k);
        // Bare line feeds, a UTF-8 mark in front and control bytes around the text must not change
        // the result.
        for (const std::string& wrapped : {replaced(bytes, "\r\n", "\n"), "\xEF\xBB\xBF" + bytes,
                                           "\x01\r\n" + bytes + "\x03\r\n\x1A", "\x01" + bytes + "\x03"})
            EXPECT_EQ(told(read_bytes(wrapped, variant)), expected);
    }
    EXPECT_EQ(told(read_bytes("\xEF\xBB\xBF" + to_utf8(may), 4)), of_may) << "saved again by an editor";
}

TEST(Mt940, DamagedFileGivesTheSameAmountsOrIsNoticed)
{
    const auto amounts = [](const mt940::Statement& statement) {
        std::vector<Money> all{statement.saldo_p, statement.saldo_k};
        // Operations of zero move no balance, so the comparison passes over them.
        for (const mt940::Operation& operation : statement.operations)
            if (operation.kwota != zero_zl)
                all.push_back(operation.kwota);
        return all;
    };
    const char* const others[]{"", "9", "D", "\n"};
    for (const Sample& sample : samples) {
        const std::string bytes = bytes_of(sample.text, sample.variant);
        const auto expected = amounts(read_bytes(bytes, sample.variant).statement);
        const auto check = [&](const std::string& damaged) {
            const auto [statement, fault] = read_bytes(damaged, sample.variant);
            // Damage is noticed if there is a fault or if the operations no longer lead from the
            // opening to the closing balance. What escapes both checks must have left the amounts
            // as they were.
            if (fault.empty() && statement.computed_closing() == statement.saldo_k) {
                EXPECT_EQ(amounts(statement), expected) << damaged;
            }
        };
        for (std::size_t place = 0; place < bytes.size(); ++place) {
            // Cuts the file before each byte in turn, as when a download breaks off.
            check(first(bytes, place));
            // Depending on its place, the byte is dropped or becomes a 9, a D or a line break.
            check(std::string{bytes}.replace(place, 1, others[place % std::size(others)]));
        }
    }
}

TEST(Mt940, JoinsTheStatementsOfTheAccountAndPassesOverAllOthers)
{
    const std::string foreign = proffice("1", "C240501PLN5,00", ":61:240502C1,00NTRF\n", "C240531PLN6,00", nowak);
    const std::string in_euro = proffice("5", "C240501EUR5,00", ":61:240502CR1,00NTRF\n", "C240531EUR6,00");
    // Another account and another currency are passed over both before and after the wanted
    // statement.
    EXPECT_EQ(read(foreign + in_euro + may + foreign + in_euro, 4), of_may);

    const std::string june = proffice("6", "C240601PLN7214,50", ":61:240602C0,50NTRF\n", "C240630PLN7215,00");
    const Lines joined = read(may + foreign + june, 4);
    // The joined statement keeps the number and opening of May and takes the closing of June,
    // 7,214.50 + 0.50 = 7,215.00. The foreign statement between them does not interrupt it.
    EXPECT_EQ(joined.front() + " " + joined.back(), "5 20240501 10000 20240630 7215 20240602;0.5;;;;");
    EXPECT_EQ(read(replaced(may, ":62F:", ":62M:") + replaced(june, ":60F:", ":60M:"), 4), joined) << "pages";

    // If no statement fits, the fault names the account or the currency that was found instead.
    EXPECT_THAT(read(foreign, 4), ElementsAre(HasSubstr("Numer konta na wycia`gu: PL"_t + nowak)));
    EXPECT_THAT(read(in_euro, 4), ElementsAre(HasSubstr("Waluta na wycia`gu: EUR"_t)));
}

TEST(Mt940, KeepsEveryCharacterOfATitle)
{
    // Exchanges a piece of the sample and gives the title of the first operation; at(0) throws if
    // there is none.
    const auto title = [](int variant, const std::string& what, const std::string& by) {
        return read_bytes(bytes_of(replaced(samples[variant - 1].text, what, by), variant), variant)
            .statement.operations.at(0)
            .szczegoly;
    };
    const std::string no_break = "\xFF";
    for (const int variant : {4, 6}) {
        // The title starts like a tag and is split by a subfield code. ^23 disappears, and each FF
        // byte becomes a blank.
        EXPECT_EQ(title(variant, "Zapl`ata za fakture` 7"_t, ":O: 2^23" + no_break + "250" + no_break + "000,00"),
                  ":O: 2 250 000,00");
        EXPECT_EQ(title(variant, "Zapl`ata za fakture` 7"_t, "Faktura 1286: czynsz"), "Faktura 1286: czynsz");
    }
    // A :86: in the middle of a line belongs to the title and starts no new block.
    EXPECT_EQ(title(5, "tul`"_t, "tul nr:86: a"), "Dl`ugi tytul nr:86: a"_t);
    EXPECT_EQ(title(3, "~21", "~21" + no_break + "i"), "ok. ~5 kg|i|x`yta"_t);
}

TEST(Mt940, NamesTheFault)
{
    struct Damage {
        int variant;
        std::string what, by, fault;
    };
    // Lines are counted from the start of the text: in variant 2 the spoiled :61: is the fifth,
    // after anything, :25:, :28C: and :60F:. Variant 4 needs the line break before :20: that is a
    // fault in variant 6.
    const Damage damages[]{
        {1, ":20:", "\n:20:", "w formacie MT940!"},
        {1, ":86:076\n", "", "Transakcja nr: 971 Brak drugiej sekcji"},
        {2, "C1234", "X1234", "Linia nr: 5. Brak okres`lenia rodzaju kwoty"_t},
        {2, "Ke`ty<"_t, "Kety", "miasto adresu kontrahenta \"<60\". Brak znaku"},
        {3, ":86:073\n", ":86:074\n", "Linia nr: 6. Brak pierwszego bloku"},
        {3, "~00B", "~00", "format drugiego bloku"},
        {3, ",00S073REF", ",00", "brak znaku \"S\""},
        {4, "\n:20:", ":20:", "Pierwsza linia musi"},
        {4, ":20:1", ":20:2", "w drugiej linii"},
        {4, ":25:", ":26:", "Brak numeru konta"},
        {4, ":60F:", ":60M:", "Brak salda pocza`tkowego"_t},
        {4, "2405200520", "2405200532", "Linia: 6. Bl`a`d okres`lenia daty"_t},
        {4, "1230,00", "123456789012,00", "zapis kwoty"},
        {4, ":61:2405210521", ":6:", "przed blokiem"},
        {4, ":62F:", ":62M:", "Brak salda kon`cowego"_t},
        {4, "C240531PLN", "C240531EUR", "Waluta salda kon`cowego: EUR"_t},
        {5, ":28:", ":28C:", "Brak kolejnego numeru"},
        {6, ":20:", "\n:20:", "BNP PARIBAS! Brak sekwencji"},
        {7, "/IDC/", "/", "sekcji /IDC/"},
        {7, "020~00", "021~00", "brak sekcji 020~00"},
        {7, ":61:2412310102RC7,00N152\n:86:020~00152\n~38 271140\n:62F:", "", "Transakcja nr: 12345678 Brak salda"},
    };
    // A single matcher also demands that nothing comes back besides the fault.
    for (const auto& [variant, what, by, fault] : damages)
        EXPECT_THAT(read(replaced(samples[variant - 1].text, what, by), variant), ElementsAre(HasSubstr(fault)));
}

}
