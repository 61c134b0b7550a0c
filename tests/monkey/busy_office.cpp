/*
 * Fills an installation with three enterprises whose contractors, documents, registers and
 * accounts refer to each other. fill_office stores what they share; fill_enterprise then makes one
 * enterprise current and adds its records, which go to whichever is current at that moment. The
 * steps are void functions because an ASSERT macro returns from the function it stands in: a
 * failed step ends itself, but its caller goes on.
 */
#include "tests/monkey/busy_office.h"

#include "cashbank/statements/file_choice.h"
#include "currency/rate_entry.h"
#include "enterprise/enterprise_parameters.h"
#include "tables/id_magaz.h"
#include "tables/odsetki.h"
#include "tables/przeds.h"
#include "tables/skarbowy.h"
#include "tables/waluty.h"
#include "tables/zaklad.h"
#include "tests/cashbank/cash_desk.h"
#include "tests/cashbank/statements/statement_files.h"
#include "tests/support/records.h"
#include "tests/support/tax_books.h"
#include "tests/vehicles/fleet.h"

namespace {

void add_common_records()
{
    put<table::Podatnik>({{"podatnik", "   1"}, {"imie1", "Jan"}, {"nazwisko", "Nowak"}, {"nip", "1132853869"}});
    put<table::Skarbowy>({{"skarbowy", "  1"}, {"nazwa", "Pierwszy US"}, {"miasto", "Radom"}});
    put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Faktury"}});
    for (const char* rates : {"P", "Z"})
        put<table::Odsetki>({{"rodzaj", rates}, {"data_ods", "20230101"}, {"rodz_proc", "365"}, {"procent", "11.25"}});
    for (const auto& [day, rate] : {std::pair{Date{2024, 1, 2}, 4.3}, {{2024, 5, 14}, 4.4}})
        EXPECT_TRUE(store(waluty, {{.currency = "EUR", .day = day, .middle = rate}}, true));
    Fleet::add_rate(2, {2024, 1, 1}, 1.15);
    write_file(std::string{statement_folder} + "maj.sta", statement_files::bytes_of(statement_files::may, 4));
}

void add_contractors()
{
    // The numbers are padded to six places and must match those in add_documents and add_chart.
    // The accounts come from statement_files, like the statement stored as maj.sta, so the two
    // change together.
    for (const auto& [number, name, nip, account] : {std::tuple{"     1", "Kowalski", "5260250995", statement_files::kowalski},
                                                     {"     2", "Nowak", "5260250274", statement_files::nowak}})
        put<table::Kontrahe>({{"kontrahent", number},
                              {"skrot", name},
                              {"nazwa", name},
                              {"nip", nip},
                              {"konto", account},
                              {"miasto", "Radom"},
                              {"wybrany", "T"}});
}

// Half of the documents are overdue, and every third is paid in part.
void add_documents()
{
    // Runs from 1 to 14 over both contractors and serves as number, day of the month and source of
    // the amount, which is 123 times 1 to 4: document 3 is worth 492, document 4 only 123.
    int count = 0;
    for (const char* contractor : {"     1", "     2"}) {
        for (const std::string_view symbol : {"Fa ", "Fa ", "Fe ", "Fo ", "Fo ", "Fw ", "No "}) {
            ++count;
            auto entry = Register::entry(symbol, str(count), 123 * (1 + count % 4));
            entry.kontrahent = contractor;
            // Odd documents are of February and fall due by the 27th. The earliest even one, of 2
            // May, is due on 16 May, so with the clock at 15 May none of the even ones is overdue.
            entry.data_sp = entry.data_dok = count % 2 ? Date{2024, 2, count} : Date{2024, 5, count};
            entry.data_plat = entry.data_dok + 14;
            // The symbols are compared with their padding blank; without it neither would match.
            if (symbol == "Fe " || symbol == "Fw ") {
                entry.waluta = "EUR";
                // Moves the amount to the currency field and leaves zero in the other one, so it
                // is not counted twice.
                entry.wartosc_n = std::exchange(entry.wartosc, zero_zl);
            } else
                entry.kw_podatku = round2(23);
            ASSERT_TRUE(zapis_rozr(entry));
            // Holds for documents 1, 4, 7, 10 and 13. pay() is told just an amount, so it has to
            // follow its document directly.
            if (count % 3 == 1)
                Register::pay(50);
        }
    }
    ASSERT_TRUE(zapis_rozr(Register::correction("1", -23, "2")));
    Register::prepay(70, {2024, 5, 6});
}

// Opens a register of kind k or b with 10000 in it and adds one document of 40 for each symbol.
// Its name is built from both arguments, as KPLN or BEUR, so a pair may be used once in an
// enterprise if names are to differ.
void add_register(std::string_view kind, std::string_view currency, const Lines& symbols)
{
    table::Kasa kasa;
    auto edited = detached(kasa);
    edited.clear();
    edited.typ = kind;
    edited.skrot = edited.nazwa = upper(kind) + std::string{currency};
    edited.waluta = currency;
    edited.otwarcie = round2(10000);
    // The euro account gets no number, so it does not share own_account with the zloty one.
    if (kind == "b" && currency == "PLN") {
        edited.konto = statement_files::own_account;
        edited.typwycbank = 4;
    }
    ASSERT_TRUE(Zastap(true, edited, kasa));
    table::KasaObr document;
    // One transaction covers the documents of the register, and they are committed together at the
    // end.
    Transaction change;
    for (const std::string& symbol : symbols)
        ASSERT_TRUE(Obr_zamien(change, kasa, document, {DocumentChange::add, CashDesk::Entry{symbol, 1, 40}}));
    ASSERT_TRUE(change.commit());
}

void add_chart()
{
    // The accounts come before the schemas, since each schema names 100 and 700.
    Journal::add_account("100");
    Journal::add_account("700");
    Journal::add_account("201", {{"rozrach", "T"}, {"kontrahent", "     1"}});
    Journal::add_account("400", {{"krag", "T"}});
    for (const char* operation : {"r", "k", "b", "s"})
        Journal::add_schema(operation, "", "Wprost", {{1, "100", "Wn"}, {1, "700", "Ma"}});
}

void fill_enterprise(const std::string& number, const std::string& form_of_books, const std::string& full_accounts)
{
    // Takes the base class, so that the enterprise and its establishment get the same data.
    const auto name = [&](Table& firm) {
        change(firm, {{"skrot", "Firma" + trim(number)},
                      {"nazwa", "Firma " + trim(number)},
                      {"nip", "1132853869"},
                      {"miasto", "Radom"},
                      {"bank", "Bank Pierwszy"},
                      {"konto", statement_files::own_account}});
    };
    table::Przeds enterprise;
    ASSERT_TRUE(enterprise.by_number.seek(number));
    name(enterprise);
    change(enterprise, {{"forma_ksg", form_of_books}, {"fk", full_accounts}, {"czy_vat", "T"}});
    // The rest depends on this step: the search below and the records that put() adds take p_przds
    // and p_zkld from the current enterprise.
    ASSERT_TRUE(make_current(enterprise));
    table::Zaklad establishment;
    ASSERT_TRUE(establishment.by_symbol.seek(p_przds, p_zkld));
    name(establishment);

    TaxBooks::own(2024, number);
    for (const int month : {1, 2, 3, 4})
        TaxBooks::book({2024, month, 10}, 50000, 10000, number);
    add_contractors();
    add_documents();
    add_register("k", "PLN", {"Kp ", "Kw "});
    add_register("b", "PLN", {"Bp ", "Bw "});
    add_register("b", "EUR", {"Bpd"});
    add_chart();
    ASSERT_TRUE(cd_dod({Fleet::car, 2}));
    Fleet::add_trip({2024, 5, 6}, 120);
    Fleet::add_cost({2024, 5, 7}, 200);
    for (const std::string warehouse : {"1", "2"})
        put<table::IdMagaz>({{"magazyn", warehouse}, {"nazwa_mag", "Hala " + warehouse}});
}

}

void fill_office(Installation& installation)
{
    // Both settings get their old values back on return, also when a step fails.
    const Temporarily without_questions{p_query, 1};
    const Temporarily with_document_types{qenconfig, std::string{program::supervisor}};
    // Just two are added, because "   0" comes with the installation.
    installation.add_enterprise("   1");
    installation.add_enterprise("   2");
    add_common_records();
    // The last two arguments choose the books: 1 and 0 the flat-rate register, 2 and 1 full
    // accounts, 0 and 0 the book. The enterprise filled last stays current.
    fill_enterprise("   2", "1", "0");
    fill_enterprise("   1", "2", "1");
    fill_enterprise("   0", "0", "0");
}
