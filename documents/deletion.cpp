/*
 * Deletes a document type once no record is found that uses its symbol. kas_dokum opens the
 * tables, locks the type and has Uses search them in a fixed order up to the first hit; then it
 * either erases the type and commits, or names the table that prevented it. The search has to run
 * under the lock, since a document numbered in between would be left without its type.
 */
#include "documents/deletion.h"

#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/dokument.h"
#include "tables/fk_nagl.h"
#include "tables/fk_poz.h"
#include "tables/fk_s_nag.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"
#include "tables/naglowek.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"
#include "tables/vivuvu.h"
#include "tables/wyposaz.h"
#include "tables/zest_sam.h"

#include <algorithm>

namespace dorva {

// Goes through the establishment's registers and seeks the symbol under the type and number of the
// current one, as these come before it in the key. Both cursors are its own, so a caller's
// position in either table stays put.
bool has_cash_documents(std::string_view symbol)
{
    table::Kasa kasa;
    table::KasaObr document;
    return !kasa.by_number.range(p_przds, p_zkld)
                .where([&] { return document.by_number.seek(p_przds, p_zkld, kasa.typ, kasa.numer_ks, symbol); })
                .empty();
}

namespace {

// The tables that may hold documents of a type, in the order in which they are asked.
class Uses {
public:
    bool open()
    {
        return open_tables({&headers_, &registers_, &cash_, &settlements_, &payments_, &book_, &equipment_, &vehicles_, &journal_,
                            &journal_lines_, &schemas_});
    }

    // The first one that does, or null.
    const Table* of(const table::Dokument& type)
    {
        const std::string symbol = type.dokument();
        const bool common = !blank(p_wsp()); // one set of accounting books for all establishments
        // Offsets have no direction, and stand on both sides.
        const std::string sides = type.oper_kier() == "i" ? "sz" : type.oper_kier();
        // For direction "i" this seeks under s and then under z, for "s" just under s; the first
        // hit ends it.
        const auto on_a_side = [&](Order& by_number) {
            return std::ranges::any_of(sides, [&](char side) { return by_number.seek(p_przds, p_zkld, side, symbol); });
        };

        if (headers_.by_number.seek(p_przds, p_zkld, symbol) || headers_.by_supplier_document.seek(p_przds, p_zkld, symbol))
            return &headers_;
        if (has_cash_documents(symbol))
            return &cash_;
        if (on_a_side(settlements_.by_number))
            return &settlements_;
        if (on_a_side(payments_.by_number))
            return &payments_;
        if (book_.by_document_type.seek(symbol))
            return &book_;
        if (equipment_.by_document_type.seek(p_przds, p_zkld, symbol))
            return &equipment_;
        // The order used here goes by vehicle and date, not by symbol, so the establishment's
        // records are read and compared one by one.
        if (!vehicles_.by_vehicle_and_date.range(p_przds, p_zkld).where([&] { return vehicles_.dokument() == symbol; }).empty())
            return &vehicles_;
        // Common books are searched across establishments, so the key then leaves out p_zkld.
        if (common
                ? journal_.common_by_number.seek(p_przds, symbol) || journal_.common_by_external_document.seek(p_przds, symbol)
                : journal_.by_number.seek(p_przds, p_zkld, symbol) || journal_.by_external_document.seek(p_przds, p_zkld, symbol))
            return &journal_;
        const Range lines =
            common ? journal_lines_.by_reference.range(p_przds) : journal_lines_.by_reference.range(p_przds, p_zkld);
        if (!lines.where([&] { return journal_lines_.dok_zewn() == symbol; }).empty())
            return &journal_lines_;
        constexpr std::string_view operations = "zsprf";
        if (std::ranges::any_of(
                operations, [&](char operation) { return schemas_.by_document_type.seek(p_przds, p_zkld, operation, symbol); }))
            return &schemas_;
        return nullptr;
    }

private:
    table::Naglowek headers_;
    table::Kasa registers_;
    table::KasaObr cash_;
    table::Rozrach settlements_;
    table::Platnosc payments_;
    table::Vivuvu book_;
    table::Wyposaz equipment_;
    table::ZestSam vehicles_;
    table::FkNagl journal_;
    table::FkPoz journal_lines_;
    table::FkSNag schemas_;
};

}

void kas_dokum(table::Dokument& type)
{
    // Has to outlive the block below, because user points at one of its tables and the message
    // still reads the name.
    Uses uses;
    if (!uses.open())
        return;
    const Table* user = nullptr;
    {
        const Notice notice{"sprawdzanie wyste`powania dokumentu w innych bazach ..."_t};
        Transaction change; // no document of this type gets a number meanwhile
        if (!change.lock(type))
            return;
        user = uses.of(type);
        if (!user) {
            change.erase(type);
            if (!change.commit())
                return;
        }
    }
    // Comes after the block has closed, so neither the transaction nor the notice is still there
    // while the user reads.
    if (user)
        message("Dokument wyste`puje w bazie: "_t + std::string{user->name()} + " - brak mox`liwos`ci kasowania !"_t);
    else
        report_success("Dokument zostal` usunie`ty !"_t);
}

}
