/*
 * Builds payer and payee of a transfer from the tables of contractors, taxpayers, enterprises,
 * establishments and tax offices. payer_of and payee_of pick the table by the kind of party, and
 * party_of turns the record into a Party, with a menu of bank accounts where one is wanted. The
 * payer is settled first, because a payment to a tax office may go to the account recorded with
 * the payer.
 */
#include "cashbank/transfers/parties.h"

#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "records/identifiers.h"
#include "suite/parameters.h"
#include "tables/keduzakl.h"
#include "tables/kontrahe.h"
#include "tables/podatnik.h"
#include "tables/przeds.h"
#include "tables/skarbowy.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

using Payer = Transfer::Payer;
using Payee = Transfer::Payee;

// Compared with the year of the transfer's own date, not with today's.
constexpr int first_year_of_own_tax_accounts = 2020;

// `whose` ends the heading of the menu of accounts; without it the first account is taken.
template <class Row> Party party_of(const Row& record, std::string_view whose)
{
    Party party{.ulica = trim(record.ulica()),
                .nr_d = trim(record.nr_d()),
                .kod = transform(record.kod(), postal_picture),
                .miasto = trim(record.miasto()),
                .konto = trim(record.konto())};
    // The flat number, or a blank in its place, is appended further down for parties other than
    // tax offices.
    party.street = party.ulica + " " + party.nr_d;
    // A taxpayer's name lies in two fields. nazwa joins them with their padding, name without it.
    if constexpr (std::same_as<Row, table::Podatnik>) {
        party.nazwa = record.imie1() + " " + record.nazwisko();
        party.name = trim(record.imie1()) + " " + trim(record.nazwisko());
    } else {
        party.nazwa = display(record.nazwa());
        party.name = trim(party.nazwa);
    }
    if constexpr (!std::same_as<Row, table::Skarbowy>) { // an office is addressed without flat and post office
        party.nr_m = trim(record.nr_m());
        party.street += party.nr_m.empty() ? " " : "/" + party.nr_m;
        party.poczta = trim(record.poczta());
        party.nip = trim(record.nip());
    }
    // Tables differ in their columns. The test is made at compile time, so a table without the
    // column still compiles and the field stays empty.
    if constexpr (requires { record.skrot; })
        party.skrot = trim(record.skrot());
    if constexpr (requires { record.regon; })
        party.regon = trim(record.regon());
    if constexpr (requires { record.pesel; })
        party.pesel = trim(record.pesel());
    if constexpr (requires { record.mikrorach; })
        party.mikrorach = trim(record.mikrorach());
    // The choice replaces the record's account; when none is made, bank and account are both
    // empty. Without a menu, konto stays as recorded and bank stays empty.
    if (!whose.empty()) {
        const BankAccount account = Wyb_bank(record, "Wybierz bank dla " + std::string{whose}).value_or(BankAccount{});
        party.bank = account.bank;
        party.konto = account.konto;
    }
    return party;
}

Party contractor(const Transfer& transfer, std::string_view whose)
{
    table::Kontrahe record;
    record.by_number.seek(p_przds, transfer.kontrahent);
    return party_of(record, whose);
}

Party taxpayer(const Transfer& transfer, std::string_view whose)
{
    table::Podatnik record;
    record.by_number.seek(transfer.podatnik);
    Party party = party_of(record, whose);
    // Without such a record the identity card and passport stay empty.
    if (table::Keduzakl papers; papers.by_payer.seek("F", transfer.podatnik)) {
        party.dow_osob = trim(papers.dow_osob());
        party.paszport = trim(papers.paszport());
    }
    return party;
}

std::optional<Party> payer_of(const Transfer& transfer, Medium medium, bool asks)
{
    // An empty text makes party_of skip the menu, so an unasked payer is gathered without
    // questions.
    const auto whose = [=](Text word) { return asks ? word : Text{}; };
    if (transfer.kto == Payer::taxpayer)
        return taxpayer(transfer, whose("podatnika"_t));
    if (transfer.kto == Payer::contractor)
        return contractor(transfer, whose(medium == Medium::text_template ? "zakl`adu"_t : "kontrahenta"_t));
    if (transfer.kto == Payer::enterprise) {
        table::Przeds enterprise;
        enterprise.by_number.seek(p_przds);
        return party_of(enterprise, whose("przedsie`biorstwa"_t));
    }
    // The remaining kind of payer is the current establishment. This is the one lookup whose
    // failure ends the whole gathering.
    if (table::Zaklad establishment; establishment.by_symbol.seek(p_przds, p_zkld))
        return party_of(establishment, whose("zakl`adu"_t));
    message("Nie moge` znalez`c` zakl`adu !"_t);
    return {};
}

Party payee_of(const Transfer& transfer, Medium medium, const Party& payer)
{
    if (transfer.komu == Payee::establishment) {
        table::Zaklad establishment;
        // A transfer that names no establishment goes to the current one.
        establishment.by_symbol.seek(p_przds, transfer.zaklad.empty() ? p_zkld() : transfer.zaklad);
        return party_of(establishment, "kontrahenta");
    }
    if (transfer.komu != Payee::tax_office)
        return contractor(transfer, "kontrahenta");

    table::Skarbowy office;
    office.by_code.seek(transfer.skarbowy);
    const bool has_own_account = transfer.kto == Payer::enterprise || transfer.kto == Payer::taxpayer;
    // A bank form takes the payer's own tax account, a text template does so if one is recorded,
    // and a file keeps to the office's accounts.
    const bool uses_it = medium == Medium::bank_form || (medium == Medium::text_template && !payer.mikrorach.empty());
    // A taxpayer's transfer on a bank form dated 2019 brings up the menu of the office's accounts;
    // dated 2020 it goes to the payer's mikrorach.
    if (!has_own_account || !uses_it || transfer.data.year() < first_year_of_own_tax_accounts)
        return party_of(office, "urze`du skarbowego"_t);
    // No menu here, since the account is replaced at once. Name and address remain those of the
    // office.
    Party party = party_of(office, "");
    party.konto = payer.mikrorach;
    return party;
}

}

std::optional<Parties> parties_of(const Transfer& transfer, Medium medium, bool asks)
{
    const auto payer = payer_of(transfer, medium, asks);
    // Stops before the user is asked for the payee's account.
    if (!payer)
        return {};
    return Parties{*payer, payee_of(transfer, medium, *payer)};
}

}
