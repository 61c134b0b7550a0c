// Small statement files, written with "\n" and in the program's own letters.
#pragma once

#include "platform/text/text.h"

namespace statement_files {

using namespace dorva;

inline const std::string own_account = "61109010140000071219812874", kowalski = "27114020040000300201355387",
                         nowak = "10105000997603123456789123";

// As a bank writes it: in its own code page, with CR LF.
inline std::string bytes_of(const std::string& text, int variant)
{
    const std::string lines = replaced(text, "\n", "\r\n");
    return variant == 3 ? to_utf8(lines) : variant % 2 == 0 ? encode(lines, Encoding::windows1250) : lines;
}

// One message of variant 4.
inline std::string proffice(const std::string& number, const std::string& opening, const std::string& operations,
                            const std::string& closing, const std::string& account = own_account)
{
    return "\n:20:1\n:25:/PL" + account + "\n:28C:" + number + "\n:60F:" + opening + "\n" + operations + ":62F:" + closing +
           "\n-\n";
}

inline const std::string may_operations =
    ":61:2405200520CN1230,00NTRFNONREF\n:86:020^00PRZELEW^20Zapl`ata za fakture` 7\n^32KOWALSKI L`o`dz`^38"_t + kowalski +
    "\n:61:2405210521DN15,50NCHGNONREF\n:86:020^00OPL`ATA^20Prowadzenie rachunku^32BANK^3811222233334444555566667777\n"_t +
    ":61:2405220522DN4000,00NTRFNONREF\n:86:020^00PRZELEW^20/VAT/747,97/IDC/5260250274/IN\n^21V/12/24/TXT/ We`giel^32NOWAK^38PL"_t +
    nowak + "\n";
inline const std::string may = proffice("5", "C240501PLN10000,00", may_operations, "C240531PLN7214,50");

}
