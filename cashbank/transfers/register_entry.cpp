/*
 * Writes one record of Przelwez for a printed order or demand. The flag ewidencjonowac and the
 * setting rr_ewid_p decide about it before a table is opened. Locking, numbering, filling and
 * commit then share one transaction, and the number goes to the caller only after the commit.
 */
#include "cashbank/transfers/register_entry.h"

#include "contractors/picks.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "records/next_number.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "tables/przelwez.h"

namespace dorva {

namespace registering { // values of rr_ewid_p; with any other nothing is registered
constexpr int asks = 2, always = 3;
}

Text registration_question(std::string_view kind)
{
    return kind == registered::transfer          ? "Czy zaewidencjonowac` przelew ?"_t
           : kind == registered::demand          ? "Czy zaewidencjonowac` wezwanie do zapl`aty ?"_t
           : kind == registered::interest_demand ? "Czy zaewidencjonowac` wezwanie do zapl`aty za odsetki ?"_t
                                                 : "Czy zaewidencjonowac` wezwanie do zapl`aty noty odsetkowej ?"_t;
}

// With `asks` this is true although the user may still refuse.
bool registers_printouts()
{
    return rr_ewid_p() == registering::asks || rr_ewid_p() == registering::always;
}

bool wants_registered(const std::string& question)
{
    return rr_ewid_p() == registering::always || (rr_ewid_p() == registering::asks && confirm(true, question));
}

std::optional<std::string> Add_przel(const RegisterEntry& entry)
{
    // ewidencjonowac stands first, so a caller that asked earlier through wants_registered can set
    // it and spare the user a second question.
    const bool is_wanted = entry.ewidencjonowac || wants_registered(registration_question(entry.co));
    table::Przelwez record;
    if (!is_wanted || !open_tables({&record}))
        return {};
    Transaction change;
    // The contractor is locked before the record is appended; when either fails, nothing is
    // committed.
    if (!lock_contractor(change, entry.kontrahent) || !change.append(record))
        return {};
    const std::string number = Szukaj_odn(record.by_reference, record.odnosnik, p_przds, p_zkld);
    record.przeds = p_przds();
    record.zaklad = p_zkld();
    record.odnosnik = number;
    record.co = entry.co;
    record.oper_kier = entry.oper_kier;
    record.kontrahent = entry.kontrahent;
    record.data = entry.data;
    record.wartosc = entry.wartosc;
    record.waluta = entry.waluta;
    record.tytulem = entry.tytulem;
    record.opis = entry.opis;
    record.operator_ = qenoperator();
    record.split_pay = entry.split_pay;
    record.kw_podatku = entry.kw_podatku;
    if (!change.commit())
        return {};
    return number;
}

}
