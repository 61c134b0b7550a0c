/*
 * Stores and deletes register records together with what depends on them. Zastap fills in a
 * missing currency and hands the definition to add_register or change_register, each of which
 * writes in a single transaction. Usun_poz repeats erase_portion, with one transaction for each
 * portion, until the register itself is gone, so a long deletion can be stopped between portions.
 */
#include "cashbank/registers/registers.h"

#include "cashbank/registers/balances.h"
#include "currency/rates.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/wyc_b_po.h"
#include "tables/wyc_bank.h"
#include "tables/wyciag.h"

namespace dorva {

const RegisterWords& words_for(std::string_view typ)
{
    static constexpr RegisterWords cash_desk{"Kasa"_t, "kasy"_t, "kase`"_t, "kas"_t, "kasowego"_t, "kasowych"_t};
    static constexpr RegisterWords bank{"Bank"_t, "banku"_t, "bank"_t, "banko`w"_t, "bankowego"_t, "bankowych"_t};
    // A kind other than the cash desk gets the words for a bank.
    return typ == register_kind::cash_desk ? cash_desk : bank;
}

bool has_documents(const table::Kasa& kasa)
{
    table::KasaObr document;
    return !in_register(document.by_date, kasa).empty();
}

namespace {

bool add_register(const table::Kasa& edited, table::Kasa& kasa)
{
    constexpr int last_possible = 9999;
    {
        Transaction change;
        table::Kasa added, last;
        if (!change.append(added))
            return false;
        // The last key of this kind holds the highest number only because numbers are padded to
        // the width of the field: as bare text, "9" would sort after "10". After 12 comes 13; 9998
        // still gives 9999, but 9999 leads to the refusal below.
        last.by_number.seek_last(p_przds, p_zkld, edited.typ);
        if (const double highest = number_from(last.numer_ks()); highest < last_possible) {
            // take() has to come first, since the next lines replace fields that it copies. A new
            // register has no documents, so its balances equal the opening ones.
            added.take(edited);
            added.przeds = p_przds();
            added.zaklad = p_zkld();
            added.numer_ks = str(highest + 1, added.numer_ks.width());
            added.stan = added.otwarcie;
            added.vat_stan = added.vat_otwar;
            added.data_ksg = Date::today();
            return change.commit() && kasa.go(added.number());
        }
    }
    // The block above has ended the transaction without a commit, so none stays open while the
    // user reads the message.
    return refuse({"Brak mox`liwos`ci dodania kolejnej pozycji !"_t});
}

bool change_register(const table::Kasa& edited, table::Kasa& kasa)
{
    // Held in an optional so that a refusal can end the transaction before its message waits for
    // the user.
    std::optional<Transaction> change{std::in_place};
    if (!change->lock(kasa))
        return false;
    // Copied after the lock, so that the balances are the current ones, and before take()
    // overwrites them.
    const auto before = detached(kasa);
    if (!same_currency(edited.waluta(), before.waluta()) && has_documents(kasa)) { // another station has written the first one
        change.reset();
        return refuse({"Dane nie zostal`y zapisane. Nie mox`na zmienic` waluty "_t + words_for(kasa.typ()).genitive + ",",
                       "poniewax` wprowadzono jux` dokumenty w walucie "_t + before.waluta() + " !"});
    }
    kasa.take(edited);
    kasa.opis = before.opis;
    // Raising the opening balance from 100 to 150 lifts a balance of 400 to 450. The value that
    // take() brought from the form is discarded.
    kasa.stan = before.stan() + edited.otwarcie() - before.otwarcie();
    kasa.vat_stan = before.vat_stan() + edited.vat_otwar() - before.vat_otwar();
    kasa.data_ksg = Date::today();
    if (!change->commit())
        return false;
    if (before.otwarcie() != edited.otwarcie())
        log_balance(cash_log::opening_balance, before.otwarcie(), edited.otwarcie());
    if (before.vat_otwar() != edited.vat_otwar())
        log_balance(cash_log::vat_opening_balance, before.vat_otwar(), edited.vat_otwar());
    return true;
}

// The number of a deleted bank account is given again, and the next account must not inherit its statements.
bool erase_statements(Transaction& change, const table::Kasa& kasa)
{
    table::Wyciag statement;
    table::WycBank imported;
    table::WycBPo operation;
    const auto erase = [&](Order& order) { return erase_all(change, order.range(kasa.przeds, kasa.zaklad, kasa.numer_ks)); };
    return kasa.typ() != register_kind::bank ||
           (erase(statement.by_running_number) && erase(imported.by_number) && erase(operation.by_statement_and_line));
}

// One change deletes so many documents; the one that deletes the last of them deletes the register.
constexpr std::size_t portion = 200;

bool erase_portion(table::Kasa& kasa)
{
    Transaction change;
    if (!change.lock(kasa))
        return false;
    table::KasaObr document;
    Range documents = in_register(document.by_date, kasa);
    // With 450 documents the portions are 200, 200 and 50, and the third also erases the register.
    // With none, the first call erases it at once. A failure returns before the commit.
    for (std::size_t done = 0; done < portion && documents.next(); ++done)
        if (!Obr_zamien(change, kasa, document, {DocumentChange::remove}))
            return false;
    if (!has_documents(kasa)) {
        if (!erase_statements(change, kasa))
            return false;
        change.erase(kasa);
    }
    return change.commit();
}

}

bool Zastap(bool dodaj, const table::Kasa& edited, table::Kasa& kasa)
{
    auto stored = detached(edited);
    // Filled in before the currencies are compared, so an empty field counts as PLN there too.
    if (stored.waluta.empty())
        stored.waluta = "PLN";
    return dodaj ? add_register(stored, kasa) : change_register(stored, kasa);
}

bool Usun_poz(table::Kasa& kasa)
{
    table::KasaObr document;
    const Reservation reserved{document};
    if (!reserved)
        return false;
    const std::size_t total = in_register(document.by_date, kasa).count();
    Progress progress{"usuwanie danych ..."};
    // Esc or a failed portion leads to the question, and if the user does not want to stop, the
    // loop tries again. Portions already committed stay deleted. `done` grows by 200 even after a
    // shorter portion, so it can pass `total`.
    for (std::size_t done = 0; !kasa.deleted();) {
        const bool erased = !progress.interrupted() && erase_portion(kasa);
        if (erased)
            progress.show(done += portion, total);
        else if (confirm(false, "Czy przerwac` usuwanie ?"_t))
            return false;
    }
    return true;
}

}
