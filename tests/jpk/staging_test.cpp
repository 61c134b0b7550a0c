/*
 * Tests the steps that prepare an audit file: staging its header and subject in tables, gathering
 * the data of a party and keeping the error log. A step that lacks data gives false and logs why,
 * so the tests change a record, run the step and read the log. Reading it through errors() also
 * starts it anew, so what a test sees depends on the calls before it.
 */
#include "jpk/staging.h"

#include "jpk/parties.h"
#include "tables/jpk_staging.h"
#include "tables/kontrahe.h"
#include "tests/jpk/enterprise.h"

using namespace dorva;

namespace {

struct Staging : ReportingEnterprise {
    Staging() { make_folders(staging_folder()); }

    Lines errors() // since the last call
    {
        // The lines have to be taken out before start(), which begins an empty log.
        const Lines logged = errors_in("test.err");
        log.start();
        return logged;
    }

    JpkLog log{"test.err", {"WB", {2024, 3, 1}, {2024, 3, 31}}, "Uwaga"};
    std::string short_name;
};

TEST_F(Staging, TheHeaderNeedsACurrencyAndTheCodeOfATaxOffice)
{
    // Gives the logged line from its last slash on, that is the message without the place it
    // concerns. It also checks that success logs nothing and a failure logs one line.
    const auto first_error = [&](const JpkReport& report) {
        const bool staged = b_epnagl(report, log);
        const Lines logged = errors();
        EXPECT_EQ(logged.size(), staged ? 0U : 1U);
        return logged.empty() ? "" : split(logged[0], "/").back();
    };
    // This lies where the WB header goes and is no table. The call must still get as far as the
    // check of the currency.
    write_file(staging_folder() + "WBNAGL.dbf", "left by a crash");
    EXPECT_EQ(first_error({.kind = "WB", .currency = " "}), "nie okres`lono kodu waluty domys`lnej!"_t);
    change_first<table::Zaklad>({{"skarbowy", "  2"}});
    EXPECT_EQ(first_error({"WB"}), "nie znaleziono urze`du skarbowego!"_t);
    // The office now exists but has no code. VA needs one in variant 2 and not in variant 3.
    put<table::Skarbowy>({{"skarbowy", "  2"}});
    EXPECT_EQ(first_error({.kind = "VA", .variant = 2}), "nie okres`lono kodu urze`du!"_t);
    EXPECT_EQ(first_error({.kind = "VA", .variant = 3}), "");
    EXPECT_EQ(rows_of(table::Nagl{"VA", staging_folder()}).size(), 1U);
    // The kind becomes part of a file name, so one that leads out of the folder is refused.
    EXPECT_EQ(first_error({"..\\X"}), "Biex`a`ca operacja nie jest mox`liwa!"_t);
}

TEST_F(Staging, TheKindAndVariantTellWhatTheSubjectNeeds)
{
    const auto stage = [&](const char* kind, int variant) {
        return b_eppodm1({.kind = kind, .variant = variant}, log, short_name);
    };
    // WB asks for gmina and KR for poczta, while VA in variant 3 passes below with both empty. The
    // address in p_rep_mail goes before the one stored here.
    change_first<table::Przeds>({{"gmina", ""}, {"poczta", ""}, {"email", "firma@x.pl"}, {"euplvatid", "EU1"}});
    EXPECT_FALSE(stage("WB", 1));
    EXPECT_FALSE(stage("KR", 2));
    EXPECT_EQ(errors(),
              (Lines{"Zakl`ad: Hurtownia/Brak gminy dla zakl`adu!"_t, "Zakl`ad: Hurtownia/Brak poczty dla zakl`adu!"_t}));

    p_rep_mail = "biuro@x.pl";
    EXPECT_TRUE(stage("VA", 3));
    EXPECT_EQ(rows_of(table::Podm1{"VA", staging_folder()}), Lines{"123-456-78-90|Hurtownia||||||||||||biuro@x.pl"});

    // A DBF file names its fields in its header, so the raw bytes tell whether the table has the
    // field, whatever its value.
    const auto has_vat_ids = [] {
        return read_file(staging_folder() + "FAPODM1.dbf").value().find("EUPLVATID") != std::string::npos;
    };
    EXPECT_TRUE(stage("FA", 3) && stage("FA", 4)); // the second table has more fields than the one it replaces
    EXPECT_TRUE(has_vat_ids());
    EXPECT_TRUE(rows_of(table::Podm1Fa{staging_folder()}).at(0).ends_with("|00-950|||EU1|"));
    // Going back to variant 3 has to build the table anew, or the extra field would remain.
    EXPECT_TRUE(stage("FA", 3));
    EXPECT_FALSE(has_vat_ids());
}

TEST_F(Staging, OneOfSeveralEstablishmentsIsTheSubjectItself)
{
    change_first<table::Przeds>({{"kasowa", "3"}});
    JpkParty subject;
    EXPECT_TRUE(jpk_podm(subject, log));
    EXPECT_EQ(subject.name + "|" + subject.prefix + "|" + subject.nip + "|" + subject.address,
              "Hurtownia||1234567890|00-950 Warszawa, ul. Prosta 12/3");
    EXPECT_EQ(jpk_NIPP(), "PL1234567890");

    // put() fills in the current establishment, so p_zkld must change before the record is added.
    // A postal code without a town gives no address here, yet the name is filled in although the
    // call fails.
    p_zkld = "1";
    make_folders(staging_folder());
    put<table::Zaklad>({{"skrot", "FILIA"}, {"nazwa", "Filia"}, {"kod", "00950"}});
    EXPECT_FALSE(jpk_podm(subject, log));
    EXPECT_EQ(subject.name + "|" + subject.address, "Filia|");
    EXPECT_TRUE(subject.cash_method);
    EXPECT_EQ(errors().size(), 2U); // no NIP, no town
    EXPECT_FALSE(b_eppodm1({"WB"}, log, short_name));
    EXPECT_EQ(short_name, "FILIA");

    p_zkld = "2";
    // Drops what b_eppodm1 logged above, so that the comparison below sees two lines.
    errors();
    make_folders(staging_folder());
    // The second call runs only because the first gives false; each logs its own line.
    EXPECT_FALSE(jpk_podm(subject, log) || b_eppodm1({"WB"}, log, short_name));
    EXPECT_EQ(errors(), (Lines{"Brak zakl`adu podatnika w bazie ZAKLAD.dbf."_t, "Brak zakl`adu w bazie ZAKLAD.dbf!"_t}));
}

TEST_F(Staging, AContractorGetsOneNameAndAddressAndEveryGapIsLogged)
{
    // The full name wins over the short one and its line breaks turn into single blanks. DE is
    // split from the number, and the 4 in nr_m is left out as there is no street.
    JpkParty party;
    EXPECT_TRUE(jpk_kontr(put<table::Kontrahe>({{"nazwa", "Auto"},
                                                {"nazwapelna", "Auto\r\nund\x8D\nTeile"},
                                                {"nip", "DE 123456789"},
                                                {"miasto", "Berlin"},
                                                {"nr_m", "4"}}),
                          party, log));
    EXPECT_EQ(party.name + "|" + party.prefix + "|" + party.nip + "|" + party.address, "Auto und Teile|DE|123456789|Berlin");

    const auto without_nip = put<table::Kontrahe>({{"skrot", "JAN"}, {"nazwa", "Jan"}, {"miasto", "Ruda"}});
    EXPECT_TRUE(jpk_kontr(without_nip, party, log, false));
    EXPECT_FALSE(jpk_kontr(without_nip, party, log));
    EXPECT_TRUE(errors().at(0).ends_with(" , nazwa: /Jan/Brak NIP kontrahenta."));

    // One call logs all three gaps instead of stopping at the first, and still fills in what it
    // has: the code alone becomes 00-950.
    EXPECT_FALSE(jpk_kontr(put<table::Kontrahe>({{"kontrahent", "     7"}, {"skrot", "X"}, {"kod", "00950"}}), party, log));
    const std::string who = "Kontrahent nr: 7 skro`t: X/"_t;
    EXPECT_EQ(errors(), (Lines{who + "Brak nazwy kontrahenta.", who + "Kontrahent: X. Brak miejscowos`ci!"_t,
                               who + "Brak NIP kontrahenta."}));
    EXPECT_EQ(party.address, "00-950");
}

TEST_F(Staging, TheLogStopsTheRunAtTheHundredAndFirstError)
{
    // A hundred errors pass. The next is still written, but it also brings a message, closed by
    // the queued Enter, and throws Abort.
    for (int i = 0; i < 100; ++i)
        log.add({"zly"});
    console.press({key::enter});
    EXPECT_THROW(log.add({"ostatni"}), JpkLog::Abort);
    const Lines lines = *read_lines("test.err");
    EXPECT_EQ(
        lines.at(0) + lines.at(1) + lines.at(8),
        "Jednolity Plik Kontrolny: JPK_WB - przygotowanie danych.UwagaRaportowany okres od dnia 01.03.2024 do dnia 31.03.2024");
    EXPECT_EQ(errors().size(), 101U);
}

TEST_F(Staging, ALogThatCannotBeWrittenSaysWhy)
{
    // The folder BRAK does not exist, so add() aborts the run and finish() tells the reason.
    JpkLog lost{"BRAK\\test.err", {"WB"}};
    EXPECT_THROW(lost.add({"zly"}), JpkLog::Abort);
    console.press({key::enter});
    lost.finish();
    EXPECT_TRUE(console.messages().back().ends_with("Bl`a`d tworzenia pliku."_t));

    // A folder named like the log stands in the way of its file. Started with tell, the log
    // reports that and then takes errors without aborting.
    make_folders("test.err");
    console.press({key::enter});
    EXPECT_FALSE(log.start(JpkLog::OnFailure::tell));
    EXPECT_NO_THROW(log.add({"zly"}));
}

}
