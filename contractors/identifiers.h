// NIP, REGON, PESEL, EU numbers and bank account numbers.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

enum class Remark { message, question }; // a wrong number: refused with a message, or accepted after a question

bool vNip(std::string_view nip, Remark remark = Remark::message);
bool vRegon(std::string_view regon, Remark remark = Remark::message);
bool vPesel(std::string_view pesel, Remark remark = Remark::message);
bool sprkonto(std::string_view account);

bool nip_is_right(std::string_view nip); // the silent checks
bool regon_is_right(std::string_view regon);
bool pesel_is_right(std::string_view pesel);
bool iban_is_right(std::string_view account);

std::string daj_nip(std::string_view nip);    // Polish display form, by the running program's setting
std::string daj_nip_ue(std::string_view nip); // EU display form
bool czyNipUE(std::string_view nip);
std::string NIP_kod_kraju(std::string_view nip);
std::string NIP_kraj(std::string_view nip);

}
