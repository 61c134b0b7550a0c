// The formats of the banks' transfer files.
#pragma once

#include "platform/text/text.h"

#include <span>

namespace dorva {

// In header and record "{field,kind,width,decimals,line,alignment}" stands for a field of TransferData:
//   field      its number, which transfer_field in transfer_data.h names
//   kind       T: as long as the value, at most `width`; N: filled to `width`
//   line       of a text broken into lines, from 1; X, 0 or none: the text is cut
//   alignment  L left, C centred, P right; without it numbers stand left and everything else right
// What stands in square brackets is the title of a split payment, which is divided into lines of 35 by "|".
struct BankFormat {
    enum class Syntax { elixir, bars, columns, videotel }; // decides which characters a text must not bring into a record

    Text name;
    Syntax syntax;
    std::string record;
    std::string header{}; // the first line of a file

    // A format that does not name the currency means zloty, between Polish accounts.
    bool is_domestic() const { return record.find("{5,") == std::string::npos; }
};

std::span<const BankFormat> bank_formats(bool split_pay);
const BankFormat& bank_format(int number, bool split_pay); // from 1; the last one for a number that is none

struct TitleSize {
    std::size_t lines, width;
};
TitleSize opis_rozm(int format, bool split_pay = false); // the room for the title in a format

}
