// What a register has received and paid out in a period.
#pragma once

#include "tables/kasa.h"
#include "tables/kasa_obr.h"

#include <optional>

namespace dorva {

struct DocumentSelection {
    Date from{}, to{9999, 12, 31}; // both days included; by default all documents
    std::string kontrahent{};      // empty: of all contractors
};

// By date. Within a day by symbol and number, or else by running number.
Range selected_documents(table::KasaObr& document, const table::Kasa& kasa, const DocumentSelection& selection,
                         bool by_running_number = false);

struct Turnover {
    struct Side {
        Money kwota{}, kwota_vat{};
        int documents = 0;
    };
    Side receipts{}, payouts{};
    Date last_day{};      // of the documents read
    bool complete = true; // false: the user has stopped the count

    void add(std::string_view direction, const table::KasaObr& document); // one without a direction counts nowhere
    Money net() const { return receipts.kwota - payouts.kwota; }
    Money net_vat() const { return receipts.kwota_vat - payouts.kwota_vat; }
};

// Shows its progress under the notice, and stops on Esc. It stops too when `may_skip` refuses a document without a direction.
using SkipTest = std::function<bool(const table::KasaObr& document)>;
Turnover turnover_of(const table::Kasa& kasa, const DocumentSelection& selection, const std::string& notice,
                     const SkipTest& may_skip = {});

// Receipts less payouts before a day, without the opening balance. Nothing when the user stops the count.
std::optional<Money> Stan_poprzedni(const table::Kasa& kasa, const std::string& kontrahent, Date day);

}
