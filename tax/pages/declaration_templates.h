// Pages of declarations from the templates of the folder "PIT": the file "1.U8" is page 1 of the form with the code U8.
// A field is {{position,width,kind,alignment,decimals}}, and its last items may be left out.
//
//     kind       n whole number or text, f with decimals, g grosze, d the next box of a choice
//     alignment  l left, p right, c centre
//
// While the file "DEKLTEST" exists, every field that does not suit its value is reported.
#pragma once

#include "platform/print/graphic_form.h"

namespace dorva {

struct FieldStyle {
    std::string pict = "999999999999999.99"; // of amounts
    bool czy_bold = false;
    int centrowanie = 3;      // of texts: 1 centred, 2 right, else left
    bool pl_dekl_zero = true; // false: zeros are left blank

    static FieldStyle chosen(); // by the user
};

// The filled page; nothing when its template is empty or, after a message, cannot be read.
std::optional<Lines> str_dekl(std::string_view symbol, int strona, const FormValues& dane, const FieldStyle& style = {});

// A piece of a text, from 1; empty when there is none. To count them, split() the text.
std::string _token(std::string_view tekst, std::string_view ctoken, int ntoken);

std::string_view zloty_picture(); // as the user has chosen, 11 columns
std::string aligned(std::string_view text, std::size_t width, int centrowanie);
std::string number_in_field(std::string_view number, std::size_t width, int centrowanie = 2); // asterisks when it is too wide

}
