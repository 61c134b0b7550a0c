// The numbered fields from which the bank formats make the record of a transfer.
#pragma once

#include "cashbank/transfers/parties.h"

#include <array>
#include <variant>

namespace dorva {

using TransferValue = std::variant<std::monostate, std::string, double, Date, Lines>;
using TransferData = std::array<TransferValue, 58>; // by number, from 1

// What the numbers in the formats' placeholders stand for.
namespace transfer_field {
enum : std::size_t {
    date = 1,
    grosze = 2, // the amount in hundredths
    amount = 3,
    date_again = 4,
    currency = 5,
    title = 6,
    ordering_sort_code = 8, // the payer's; rr_przel_d for an account of the older form

    payer_sort_code = 10, // these are the AccountParts and the address
    payer_account = 11,
    payer_name = 12,
    payer_first_group = 13,
    payer_town = 14,
    payer_postal_code = 15,
    payer_street = 16,
    payer_number_in_bank = 17,
    payer_bank = 18,       // stays empty
    ordering_account = 19, // the payer's, with the ordering sort code

    payee_sort_code = 20,
    payee_account = 21,
    payee_name = 22,
    payee_first_group = 23,
    payee_town = 24,
    payee_postal_code = 25,
    payee_street = 26,
    payee_number_in_bank = 27,
    payee_bank = 28, // stays empty

    count_in_file = 50, // these two are for a header; zapisz_przel() fills them
    total_of_file = 51,
    payee_short_name = 52,

    vat_grosze = 53, // the rest is for split payments
    vat = 54,
    nip = 55, // the payee's, a Polish one without "PL"
    invoices = 56,
    free_text = 57,
};
bool is_account(std::size_t field); // or a part of one
}

// `opis` are the lines of the title, `nr_dok` names the paid documents.
TransferData daj_dane_przel(const Transfer& transfer, const Parties& parties, Lines opis, const std::string& nr_dok);

// Both change the texts as the settings say: their case (rr_przel_m), and their quotation marks (rr_przel_c).
void duzemale(TransferData& dane);
void cudzyslowy(TransferData& dane);

// The parts of an account number, in its current form of 26 digits or in the older one of groups between dashes.
struct AccountParts {
    std::string sort_code;
    std::string whole;       // without blanks; a country in front of it stays
    std::string number;      // within the bank
    std::string first_group; // of that number
};
AccountParts rozloz_konto(std::string_view konto);

}
