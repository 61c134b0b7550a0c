// The conversion table says which of the enterprise's own documents an imported XML document becomes. Imported documents
// are of 17 types, each with a code of two letters. The table is stored as one text, the entries of all types in a fixed
// order with "|" between them. An entry names the source type, the target type and the symbol of the document, then options:
//
//     WW-PW,Pw ;Mag=2;Wym=0
//     FV-PZ,Pz ;Fo ;Mag=-1;Wym=0               with the symbol of the supplier's document
//     ZA-ZA,Za ;Rez=TAK;Dop=NIE;Mag=1;Wym=2    an order
#pragma once

#include "platform/text/text.h"

#include <functional>
#include <optional>

namespace dorva {

namespace table {
struct Dokument;
}

using ConversionTable = Lines; // the entries of the nine types that are admitted for import

ConversionTable daj_t_konw(std::string_view stored); // a piece that the text lacks gives an empty entry
// The text to store. A type without an entry gets its default, so daj_t_konw(konw2string()) is the default table.
std::string konw2string(const ConversionTable& table = {});
Lines daj_doki_mem(const ConversionTable& table); // a line of a menu for each entry

// The stored entry of a type, by its code or its number from 1. An unknown type gives nothing, and is reported in `complaint`
// or else on the screen.
std::optional<std::string> daj_konw_dok(std::string_view stored, std::string_view code, std::string* complaint = nullptr);
std::optional<std::string> daj_konw_dok(std::string_view stored, int number, std::string* complaint = nullptr);

struct WarehouseRule {
    int magazyn = -1; // the default warehouse; -1 none
    int forced = 0;   // goods are copied to it: 0 as the general settings say, 1 no, 2 yes
};
WarehouseRule fxml_wymag(std::string_view entry); // the warehouse options of an entry

// An entry taken apart.
struct Conversion {
    struct Order {
        bool reserves, is_admitted; // reserves the goods; is admitted to fulfilment
    };
    std::string source, target, symbol;
    std::optional<std::string> foreign_symbol{}; // sources FV and WZ, and target PZ; empty when nothing is purchased
    std::optional<Order> order{};                // source ZA
    WarehouseRule warehouse{};

    static Conversion from_text(std::string_view entry);
    std::string text() const;
    bool is_from_sale() const { return source == "FV" || source == "WZ"; }
};

struct ConversionTargets {
    Lines codes, lines;
};
ConversionTargets a_typdocel(std::string_view source); // what a type may become; nothing, with a message, for an unknown one

// Which of the enterprise's document types are of this type, or "FO", a supplier's document? No test, with a message, for
// another code.
std::function<bool(const table::Dokument&)> filtr_typ(std::string_view code);

}
