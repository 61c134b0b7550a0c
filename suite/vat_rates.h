// VAT rates, each known by a letter.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace dorva {

struct VatRate {
    std::string_view letter;
    double percent;
    std::string_view description; // as forms show it
    bool active;                  // offered for new documents
};
const std::vector<VatRate>& vat_rates();

double vat_percent(std::string_view letter); // 0 for any other letter
double vat_share(std::string_view letter);   // percentage of a gross amount that is VAT
std::string vat_description(std::string_view letter);
std::optional<std::string> pick_vat_rate(std::string_view current = {}); // among the active ones

}
