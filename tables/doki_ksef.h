// E-invoices passed through the external client: DOKI_IMP received, DOKI_EXP sent. They lie in KSEF_XML of the enterprise.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct DokiKsef : Table {
    explicit DokiKsef(std::string_view name, std::string_view folder) : Table{name, Home::enterprise, folder} {}
    DokiKsef(const DokiKsef& other) : Table{other} {}

    TextField nr_ksef{this, "nr_ksef", 35}; // number in the e-invoice system
    TextField plik{this, "plik", 60};       // XML file
    DateField data{this, "data"};           // of the transfer
    TextField status{this, "status", 1};    // of the transfer
};

}
