// Documents of every program become entries of the full-accounting journal.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <string>

namespace dorva {

struct SettlementAmounts {
    Money wartosc{}, wart_wyp{}, wart_wpl{}; // value, paid out, received
    Money vat_wart{}, vat_wyp{}, vat_wpl{};  // their VAT
};
struct PostedDocument {
    std::string dokument{}, nr_dowodu{};
    Date data_dok{};
};
struct PostingRequest {
    std::string operacja; // which schemas apply: "r" settlements
    std::string kontrahent, dokument, nr_dowodu;
    Date data_ksg;
    std::string dok_zewn, nr_zewn;
    Date data_zewn;
    std::string waluta;
    Money wart_w_dew;
    std::string uwagi{};
    SettlementAmounts amounts;
    PostedDocument replaced{}; // the name of the document before a change: what was posted under it goes
};
struct PostingResult {
    bool written = false;
    std::string rozr_konto; // the settlement account used
    std::string refusal;
};
PostingResult do_efki(const PostingRequest& request);

}
