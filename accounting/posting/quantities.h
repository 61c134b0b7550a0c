// The amounts of a document that can be posted to the journal. Each kind of document has a list of them, and posting schemas
// store the place of an amount in that list: a list may grow at its end, but its order never changes.
#pragma once

#include "platform/text/money.h"

#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace dorva {

struct NetAndVat {
    Money netto{}, vat{};
    Money brutto() const { return netto + vat; }
};

struct RateAmounts {
    Money netto{}, vat{}, brutto{};
};
using AmountsByRate = std::map<char, RateAmounts>; // by the letter of the VAT rate; a missing one has none

struct SaleAmounts { // operation "s"
    Money brutto{}, netto{}, vat{};
    AmountsByRate stawki{};
    bool czy_export = false;                      // what stands under the export rate is an export
    Money netto_zak{}, marza_fakt{};              // net value at purchase prices, actual margin
    Money wart_opak{};                            // packaging
    NetAndVat uslugi{}, pozostale{};              // services, all that is no service
    NetAndVat material{}, tow_handl{}, wyr_got{}; // materials, merchandise, finished products
    NetAndVat oss{};                              // sales under the Union's one-stop-shop procedure
};

struct PurchaseAmounts {      // operation "z"
    NetAndVat bezp{}, rozl{}; // VAT deducted in full, VAT to be corrected
    NetAndVat npa{}, nps{};   // VAT not deducted: fuel, cars
    NetAndVat nptr{}, npod{}; // without tax, not subject to tax
    Money netto_zwol{};       // exempt
    AmountsByRate stawki{};
    Money wart_celna{}, clo{}, wart_z_clem{}, podatek_imp{};      // imports: statistical value, duty, both, border tax
    Money podst_akcyzy{}, wart_akcyzy{}, oplata_m{}, podst_vat{}; // base of the excise, excise, handling fee, base of VAT
    Money netto_sp{}, marza_przewid{}, vat_przewid{}, netto_br{}; // expected of the sale: net, margin, VAT, gross
    Money wart_opak{};                                            // packaging

    NetAndVat total() const;
};

struct StockAmounts {                 // operations "p" and "w"
    Money global_wart{}, global_sp{}; // at purchase prices, at sale prices
    Money rozn_nadw{}, rozn_nied{};   // stock-taking: surplus, shortage
};

struct DepreciationAmounts {        // operations "a" and "t"
    Money sumka{}, sumka_r{};       // for tax, for the balance sheet
    Money sum_stan{}, sum_r_stan{}; // the part of each that is a deductible cost
};

struct SettlementAmounts {                   // operation "r"
    Money wartosc{}, wart_wyp{}, wart_wpl{}; // value, paid out, received
    Money vat_wart{}, vat_wyp{}, vat_wpl{};  // their VAT
};

struct SingleAmount { // operations "d" additional posting, "3" write-off under article 84, "e" vehicle costs
    Money suma{};
};

using PostingAmounts =
    std::variant<SettlementAmounts, SaleAmounts, PurchaseAmounts, StockAmounts, DepreciationAmounts, SingleAmount>;

struct Quantity {
    std::string name;
    Money value;
};
using Quantities = std::vector<Quantity>; // a quantity's number counts from 1

Quantities quantities_of(const SaleAmounts& sale);
Quantities quantities_of(const PurchaseAmounts& purchase);
Quantities quantities_of(const StockAmounts& stock);
Quantities quantities_of(const DepreciationAmounts& depreciation);
Quantities quantities_of(const SettlementAmounts& settlement);

// Empty for an unknown operation, and for amounts of another operation.
Quantities quantities_of(std::string_view operacja, const PostingAmounts& amounts);

}
