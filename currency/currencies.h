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

void wal_slo_();                                                         // the screen that lists and edits the currencies
std::optional<std::string> pick_currency(std::string_view current = {}); // the user's choice among them (WAL_ZE_SLO)

// Check of a currency field. A code that is unknown, or not of the wanted kind, opens the dictionary to pick another.
enum class CurrencyField { optional, required, foreign };
bool ok_slo_wal(std::string& currency, CurrencyField kind = CurrencyField::optional);
bool ok_slo_wal(TextField& currency, CurrencyField kind = CurrencyField::optional);

// Fills the dictionary of a new installation with PLN and the currencies that the national bank quotes.
bool add_currencies(Transaction& change, table::WalSlo& dictionary);

}
