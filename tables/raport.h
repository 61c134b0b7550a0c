// Operations log, appended by every program.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct Raport : Table {
    explicit Raport(std::string_view folder = {});
    Raport(const Raport& other);
    ~Raport() override;

    WholeField process{this, "process", 3}; // station
    DateField  data{this, "data"};
    TextField  time{this, "time", 8};
    TextField  operator_{this, "operator", 22};
    WholeField operation{this, "operation", 4}; // code of the operation
    TextField  remarks{this, "remarks", 40};
    TextField  modul{this, "modul", 10}; // program
};

}
GLOBAL(table::Raport raport);
}
