// The numbered fields from which the bank formats make the record of a transfer.
#pragma once

#include "cashbank/transfers/parties.h"

#include <array>
#include <variant>

namespace dorva {

using TransferValue = std::variant<std::monostate, std::string, double, Date, Lines>;
using TransferData = std::array<TransferValue, 58>; // by number, from 1

// The numbers that the program itself refers to; daj_dane_przel() shows the rest.
namespace transfer_field {
inline constexpr std::size_t amount = 3, currency = 5, title = 6, payer_account = 11, payee_account = 21, nip = 55;
inline constexpr std::size_t count_in_file = 50, total_of_file = 51; // for a header; zapisz_przel() fills them
bool is_account(std::size_t field);                                  // or a part of one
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
