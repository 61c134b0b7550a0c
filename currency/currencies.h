// The dictionary of currencies: the codes that currency fields accept.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

class TextField;
class Transaction;
namespace table {
struct WalSlo;
}

void wal_slo_();                                                         // maintenance
std::optional<std::string> pick_currency(std::string_view current = {}); // WAL_ZE_SLO

// Check of a currency field. What is not in the dictionary, or not foreign, opens it: the field gets the code chosen there.
enum class CurrencyField { optional, required, foreign };
bool ok_slo_wal(std::string& currency, CurrencyField kind = CurrencyField::optional);
bool ok_slo_wal(TextField& currency, CurrencyField kind = CurrencyField::optional);

// Fills the dictionary of a new installation with PLN and the currencies that the national bank quotes.
bool add_currencies(Transaction& change, table::WalSlo& dictionary);

}
