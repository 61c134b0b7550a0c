// Fields of the social-insurance forms and their code groups.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Kedudane : Table {
    explicit Kedudane(std::string_view folder = {});
    Kedudane(const Kedudane& other);
    ~Kedudane() override;

    TextField kod{this, "kod", 6};       // of the form field
    TextField kod_sl{this, "kod_sl", 6}; // group of SLOWNIK with its values

    Order by_code{this, 1, "kod", {kod}};
};

}
