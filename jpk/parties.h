// Names, tax numbers and addresses of the subject and of contractors, as the lines of a report hold them.
#pragma once

#include "jpk/error_log.h"

namespace dorva {

namespace table {
struct ContractorRecord;
}

struct JpkParty {
    std::string name{}, address{};
    std::string prefix{}, nip{}; // the code of an EU country other than Poland, and the number without it
    bool cash_method = false;    // the subject settles VAT when it is paid
};

// Both fill in what there is, and log every gap; false when there was one.
bool jpk_podm(JpkParty& subject, JpkLog& log);
bool jpk_kontr(const table::ContractorRecord& contractor, JpkParty& party, JpkLog& log, bool checks_nip = true);

std::string jpk_NIP(std::string_view nip);                           // without separators; for account numbers too
std::string jpk_NazwaP();                                            // the subject's name
std::string jpk_NIPP();                                              // the subject's NIP, with its country code if it has one
std::string jpk_kntnazwa(const table::ContractorRecord& contractor); // its whole name in one line

// "00-950 Warszawa, ul. Prosta 12/3". False, with the text of the error, when there is no town.
bool jpk_AdresP(std::string& address, std::string& error); // of the subject
bool jpk_kntadr(const table::ContractorRecord& contractor, std::string& address, std::string& error);

}
