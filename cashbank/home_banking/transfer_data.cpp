#include "cashbank/home_banking/transfer_data.h"

#include "records/identifiers.h"
#include "suite/settings/settlement_settings.h"

#include <functional>

namespace dorva {

namespace {

// Codes stay as they are: no bank knows the currency "pln".
void change_texts(TransferData& dane, const std::function<std::string(const std::string&)>& change)
{
    for (std::size_t field = 0; field < dane.size(); ++field) {
        if (transfer_field::is_account(field) || field == transfer_field::currency || field == transfer_field::nip)
            continue;
        if (auto* text = std::get_if<std::string>(&dane[field]))
            *text = change(*text);
        else if (auto* lines = std::get_if<Lines>(&dane[field]))
            std::ranges::transform(*lines, lines->begin(), change);
    }
}

bool is_of_current_form(std::string_view konto)
{
    return czy_iban(konto) && !is_older_account(konto);
}

// Payer and payee have the same fields, in the same order.
AccountParts add_party(TransferData& dane, std::size_t from, const Party& party)
{
    const AccountParts account = rozloz_konto(party.konto);
    for (const std::string& text : {account.sort_code, account.whole, party.nazwa, account.first_group, party.miasto, party.kod,
                                    party.street, account.number})
        dane[from++] = text;
    return account;
}

}

bool transfer_field::is_account(std::size_t field)
{
    constexpr std::array<std::size_t, 10> accounts{ordering_sort_code, ordering_account,     payer_sort_code, payer_account,
                                                   payer_first_group,  payer_number_in_bank, payee_sort_code, payee_account,
                                                   payee_first_group,  payee_number_in_bank};
    return std::ranges::find(accounts, field) != accounts.end();
}

TransferData daj_dane_przel(const Transfer& transfer, const Parties& parties, Lines opis, const std::string& nr_dok)
{
    const auto& [payer, payee] = parties;
    std::ranges::stable_partition(opis, [](const std::string& line) { return !blank(line); });

    using namespace transfer_field;
    TransferData dane;
    dane[date] = dane[date_again] = transfer.data;
    dane[grosze] = static_cast<double>(transfer.kwota.grosze());
    dane[amount] = double{transfer.kwota};
    dane[currency] = transfer.waluta;
    dane[title] = opis;

    const AccountParts own = add_party(dane, payer_sort_code, payer);
    const bool is_current = is_of_current_form(payer.konto);
    dane[ordering_sort_code] = is_current ? own.sort_code : rr_przel_d();
    dane[ordering_account] = is_current ? plain_account(payer.konto) : rr_przel_d() + "-" + own.number;
    add_party(dane, payee_sort_code, payee);
    dane[payee_street] = fit_centre(payee.street, 25);
    dane[payee_short_name] = payee.skrot;

    const std::string tax_number = upper(without(",", WyczyscNIP(payee.nip)));
    dane[vat_grosze] = static_cast<double>(transfer.kw_podatku.grosze());
    dane[vat] = double{transfer.kw_podatku};
    dane[nip] = part(tax_number, tax_number.starts_with("PL") ? 2 : 0);
    dane[invoices] = first(nr_dok, 35);
    dane[free_text] = trim(first(join(opis, " "), 33));
    return dane;
}

void duzemale(TransferData& dane)
{
    enum { upper_case = 2, lower_case };
    if (rr_przel_m() == upper_case || rr_przel_m() == lower_case)
        change_texts(dane, [](const std::string& text) { return rr_przel_m() == upper_case ? upper(text) : lower(text); });
}

void cudzyslowy(TransferData& dane)
{
    enum { removed = 2, apostrophes };
    if (rr_przel_c() == removed || rr_przel_c() == apostrophes)
        change_texts(dane, [](const std::string& text) { return replaced(text, "\"", rr_przel_c() == removed ? "" : "'"); });
}

AccountParts rozloz_konto(std::string_view konto)
{
    const std::string typed = upper(replaced(std::string{konto}, " ", "")), plain = plain_account(konto);
    if (is_of_current_form(konto))
        return {part(plain, 2, 8), (typed.starts_with("PL") ? "PL" : "") + plain, part(plain, 10), part(plain, 10, 8)};

    const bool is_foreign =
        plain.size() == 28 && std::ranges::all_of(first(plain, 2), [](char sign) { return sign >= 'A' && sign <= 'Z'; });
    const std::string whole = is_foreign ? plain : typed;
    const std::string groups = part(whole, part(whole, 2, 1) == "-" ? 3 : 0); // behind the check digits
    const std::size_t dash = groups.find('-');
    const std::string number = dash == groups.npos ? groups : part(groups, dash + 1);
    return {dash == groups.npos ? "" : first(groups, dash), whole, number, first(number, number.find('-'))};
}

}
