/*
 * Prepares an installation for the clerk's tests by writing straight to its tables. found_firm()
 * renames the existing enterprise, loads the presets and switches the modules, and only then
 * copies the resulting settings to the model, so that both expect the same postings. After that it
 * adds contractors, cash and bank registers, a chart of accounts for each year and rates for each
 * day. The checks made with demand() stop the setup early, before a test can run on an incomplete
 * firm.
 */
#include "tests/clerk/firm.h"

#include "cashbank/registers/registers.h"
#include "currency/rate_entry.h"
#include "enterprise/enterprise_parameters.h"
#include "platform/files/presets.h"
#include "suite/settings/cash_settings.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kasa.h"
#include "tables/kontrahe.h"
#include "tables/odsetki.h"
#include "tables/przeds.h"
#include "tables/waluty.h"
#include "tables/zaklad.h"
#include "tests/accounting/posting/journal.h"
#include "tests/cashbank/statements/statement_files.h"
#include "tests/clerk/work.h"
#include "tests/support/records.h"

// The number is right-aligned to six characters, as the tables get it. Any name other than the
// first contractor's yields the second number.
std::string number_of(const std::string& contractor)
{
    return contractor == contractors[0] ? "     1" : "     2";
}

std::string account_of(const std::string& contractor)
{
    return contractor == contractors[0] ? statement_files::kowalski : statement_files::nowak;
}

namespace {

// The presets are appended to the file and read back before the setting sets are loaded, so that
// the sets see them.
void take_presets(const std::string& presets)
{
    append_to_file(presets_file, presets);
    demand(read_presets().empty(), "wrong presets");
    for (SettingSet* set : {&rr, &kas})
        set->load(p_przds(), p_zkld());
    p_query.reset();
}

void add_register(const std::string& place)
{
    table::Kasa kasa;
    auto edited = detached(kasa);
    edited.clear();
    // The name decides type and currency: KASAEUR is a cash desk in EUR, WYCIAGI a bank in PLN.
    edited.typ = place.starts_with("KASA") ? "k" : "b";
    edited.skrot = edited.nazwa = place;
    edited.waluta = place.ends_with("EUR") ? "EUR" : "PLN";
    edited.otwarcie = Money::from_grosze(opening_balance);
    // Only the last register gets the firm's account and the symbols for statement documents, so a
    // new place must not be added at the end of the list.
    if (place == places.back()) {
        edited.konto = statement_files::own_account;
        edited.typwycbank = 4;
        edited.dok_przyj = "Bp ";
        edited.dok_wyd = "Bw ";
    }
    demand(Zastap(true, edited, kasa), "no register " + place);
}

void add_chart(const std::string& year)
{
    // The same reference in the heading and its lines ties them together; for 2024 it is the year
    // padded to six characters.
    const std::string reference = fit_right(year, 6);
    Journal::add_account("700", {{"rok", year}});
    // The trimmed number completes the account: contractor 1 has 201 and contractor 2 has 202.
    for (const std::string& contractor : contractors)
        Journal::add_account("20" + trim(number_of(contractor)),
                             {{"rok", year}, {"rozrach", "T"}, {"kontrahent", number_of(contractor)}});
    put<table::FkSNag>({{"rok", year}, {"operacja", "r"}, {"nazwa", "Wprost"}, {"odnosnik", reference}});
    for (const char* quantity : {"1", "2", "3"}) // a document or payment, a payout, a receipt
        put<table::FkSPoz>({{"rok", year},
                            {"operacja", "r"},
                            {"odnosnik", reference},
                            {"zmienna", quantity},
                            {"konto", "700"},
                            {"strona", "Ma"}});
}

void add_rates(Day first, Day last)
{
    std::vector<RateEntry> rates;
    // The last day is included. A rate of 430 becomes 4.30, and buying, selling and middle rates
    // are equal, so the choice between them cannot alter an amount.
    for (Day day = first; day <= last; day += std::chrono::days{1}) {
        const double rate = euro_rate(day) / 100.0;
        rates.push_back({{.currency = "EUR", .day = Date::from_text(text_of(day)), .buy = rate, .sell = rate, .middle = rate}});
    }
    demand(add_missing(waluty, rates), "no rates");
    put<table::Odsetki>({{"rodzaj", "P"}, {"data_ods", "20000101"}, {"rodz_proc", "365"}, {"procent", "12"}});
}

}

void found_firm(Books books, const std::string& presets, Day first, Day last, Model& model)
{
    table::Przeds enterprise;
    table::Zaklad establishment;
    // Both records must exist already, since they are changed below and not created.
    demand(enterprise.all().first() && establishment.all().first(), "no enterprise");
    for (Table* firm : std::initializer_list<Table*>{&enterprise, &establishment})
        change(*firm, {{"nazwa", "Firma"}, {"miasto", "Radom"}, {"bank", "Bank"}, {"konto", statement_files::own_account}});
    take_presets(presets);
    for (Setting<bool>* is_installed : {&_brv_rozrach, &_brv_vivuvu, &_brv_fk})
        *is_installed = true;
    // Books::journal switches off only the first, Books::book only the second, and Books::both
    // neither.
    p_vivuvu = books != Books::journal;
    p_fk = books != Books::book;

    constexpr int never = 3;
    // Read after the presets and switches above; earlier the model would get settings that no
    // longer hold.
    model.corrections_count = rr_uwz_kor();
    model.posts_to_cash = rr_kasa() == 1;
    model.posts_to_book = p_vivuvu() && rr_ksieg() != never;
    model.posts_to_journal = p_fk() && rr_fk() != never;

    for (const std::string& contractor : contractors)
        put<table::Kontrahe>({{"kontrahent", number_of(contractor)},
                              {"skrot", contractor},
                              {"nazwa", contractor},
                              {"nip", "5260250274"},
                              {"bank", "Bank"},
                              {"konto", account_of(contractor)},
                              {"wybrany", "T"}});
    put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Faktury"}});
    for (const std::string& place : places)
        add_register(place);
    // Years are counted inclusively: days from December 2023 to January 2024 need two charts.
    for (int year = year_of(first); year <= year_of(last); ++year)
        add_chart(std::to_string(year));
    add_rates(first, last);
}
