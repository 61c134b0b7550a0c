// NIP, REGON, PESEL and bank account numbers: which are right, and how a NIP is shown.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

class Table;

// Silent checks. Blanks, dashes, slashes and underscores among the characters do not count, except in a PESEL.
bool nip_is_right(std::string_view nip); // the number of another EU country, such as "DE 123456789", is taken as it is
bool regon_is_right(std::string_view regon);
bool pesel_is_right(std::string_view pesel);
bool account_is_right(std::string_view account); // 26 digits, or an IBAN with its country

// The one form in which account numbers are compared: upper case, without separators, and a Polish IBAN without
// its "PL". A number of the current form then has 26 digits.
std::string plain_account(std::string_view account);
bool czy_iban(std::string_view account); // of the current form, with or without "PL"? Only its length is looked at

// The older form has digits between dashes: two optional check digits, a sort code of eight, further groups. 26 digits that begin
// with check digits are of the current form, whether they are right or not.
bool is_older_account(std::string_view account);
bool is_polish_account(std::string_view account); // a right one of the current form, however separated, or one of the older form

// Checks for fields of forms: they show their own messages, and false keeps the cursor in the field.
//     form.field(5, 5, "NIP: "_t, edited.nip).leave([&] { return vNip(edited.nip()); });
enum class WrongNumber {
    as_set,         // asked about or let through, as p_kontrnip, p_kontrreg and p_kontrpes say
    refused,        // with a message
    asked_about,    // the user may accept it
    empty_or_asked, // the same, and an empty one is right
};
bool vNip(std::string_view nip, WrongNumber wrong = WrongNumber::as_set);
bool vRegon(std::string_view regon, WrongNumber wrong = WrongNumber::as_set);
bool vPesel(std::string_view pesel, WrongNumber wrong = WrongNumber::as_set);
bool sprkonto(std::string_view account); // checks an account number, as far as p_kontospr asks

struct NipForm {
    bool picture = false; // gives the picture for a field that holds this number, instead of the number
    bool eu = false;      // as daj_nip_ue
};
std::string daj_nip(std::string_view nip, NipForm form = {}); // Polish form, 13 characters; blank for a foreign one
std::string daj_nip_ue(std::string_view nip);                 // EU form "DE 123456789", 15 characters; blank without a country
std::string _daj_NIP_(std::string_view nip);                  // the Polish form, else the EU form
bool czyNipUE(std::string_view nip);                          // in EU form?
std::string NIP_kod_kraju(std::string_view nip);              // "PL" for a number without a country
std::string NIP_kraj(std::string_view nip);                   // name of the country

std::string WyczyscNIP(std::string_view nip);                          // without any separators; a country stays
std::string without(std::string_view unwanted, std::string_view text); // for those who take other characters for separators

// Picks one of the bank accounts in a record with the fields bank and konto, bank1 and konto1 and so on. Several are offered in a
// menu. Nothing when the user gives up; both texts are empty when the record has no account.
struct BankAccount {
    std::string bank, konto;
    int number = 0; // of its pair of fields
};
std::optional<BankAccount> Wyb_bank(const Table& record, std::string_view title);

}
