// Additional values attached to a document reference.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct DodDane : Table {
    explicit DodDane(std::string_view folder = {});
    DodDane(const DodDane& other);
    ~DodDane() override;

    TextField  zaklad{this, "zaklad", 1};
    TextField  odnosnik{this, "odnosnik", 6}; // reference number of the document
    TextField  nr_pola{this, "nr_pola", 4};   // field number, right-aligned
    TextField  typ{this, "typ", 1};           // "C" text, "N" number, "L" yes or no, blank never set
    WholeField dlugosc{this, "dlugosc", 5};   // characters of the value that count
    WholeField ulamek{this, "ulamek", 2};     // decimals of a number
    TextField  wartosc{this, "wartosc", 254}; // value as text

    Order by_reference{this, 1, "odnosnik", {zaklad, odnosnik, nr_pola}};
};

}
