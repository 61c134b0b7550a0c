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

// The payer has the fields from 10, the payee the same from 20.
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
    constexpr std::array<std::size_t, 10> accounts{8, 10, 11, 13, 17, 19, 20, 21, 23, 27};
    return std::ranges::find(accounts, field) != accounts.end();
}

TransferData daj_dane_przel(const Transfer& transfer, const Parties& parties, Lines opis, const std::string& nr_dok)
{
    const auto& [payer, payee] = parties;
    std::ranges::stable_partition(opis, [](const std::string& line) { return !blank(line); });

    TransferData dane;
    dane[1] = dane[4] = transfer.data;
    dane[2] = static_cast<double>(transfer.kwota.grosze());
    dane[3] = double{transfer.kwota};
    dane[5] = transfer.waluta;
    dane[6] = opis;

    const AccountParts own = add_party(dane, 10, payer);
    const bool is_current = czy_iban(payer.konto);
    dane[8] = is_current ? own.sort_code : rr_przel_d();
    dane[19] = is_current ? plain_account(payer.konto) : rr_przel_d() + "-" + own.number;
    add_party(dane, 20, payee);
    dane[26] = fit_centre(payee.street, 25);

    dane[52] = payee.skrot;
    dane[53] = static_cast<double>(transfer.kw_podatku.grosze());
    dane[54] = double{transfer.kw_podatku};
    dane[55] = replaced(WyczyscNIP(payee.nip), ",", "");
    dane[56] = nr_dok;
    dane[57] = trim(first(join(opis, " "), 33));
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
    if (czy_iban(konto))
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
