/*
 * Links a correction to the document it corrects and keeps that link valid when the base is
 * renamed. The correction stores only the symbol and number of its base, which documents of
 * several years can share, so `meant` carries the record that the user picked. Jaka_korekta() asks
 * for it, and other_base_warning() tells when the amounts would go to a namesake instead.
 * redirect_corrections() gives corrections the new name.
 */
#include "settlements/register/base_document.h"

#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "settlements/payments/unpaid_documents.h"
#include "settlements/register/amounts.h"
#include "suite/settings/program_options.h"

namespace dorva {

namespace {

std::string dated_name(const table::Rozrach& document)
{
    return trim(document.dokument()) + " " + trim(document.nr_dowodu()) + " z dnia " + document.data_dok().text();
}

bool pick_base(table::Rozrach& correction, RecordNumber& meant)
{
    // Offers only documents in the correction's currency, since a base in another one would not be
    // found later. Interest and documents that are corrections by type are left out.
    const auto can_be_corrected = [&](const table::Rozrach& document) {
        return document.waluta() == correction.waluta() && !settlement_type::interest.has(document.dokument()) &&
               !is_correction(document);
    };
    const auto picked = nie_zaplacone({.oper_kier = correction.oper_kier(),
                                       .kontrahent = correction.kontrahent(),
                                       .symbol = trim(correction.dokument_r()),
                                       .is_offered = can_be_corrected,
                                       .dokument = correction.dokument_r(),
                                       .nr_dowodu = correction.nr_dow_r()});
    table::Rozrach base;
    if (!picked || !base.go(picked->document))
        return false;
    // Only the name goes into the correction; the record number in `meant` tells namesakes apart.
    correction.dokument_r = base.dokument;
    correction.nr_dow_r = base.nr_dowodu;
    meant = base.number();
    return true;
}

}

std::optional<Date> Jaka_korekta(table::Rozrach& correction, RecordNumber& meant)
{
    RecordNumber picked = meant;
    // The form edits a detached copy, so giving up leaves the caller's correction untouched.
    table::Rozrach base, edited = detached(correction);
    bool left_out = false;

    Form form{{14, 3, 17, 72},
              "Symbol i nr dok., kto`rego dotyczy korekta"_t,
              "F2-Dokumenty,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.field(16, 5, "Dokument: ", edited.dokument_r).picture("NXX").on(key::f2, [&] { pick_base(edited, picked); }).leave([&] {
        // A name that leads to a registered document is accepted at once. Otherwise the list
        // opens, and the field cannot be left until something is picked.
        return find_base_of(edited, base) || pick_base(edited, picked);
    });
    form.label(16, 29, "Numer dokumentu: ");
    form.shown(16, 46, [&] { return first(edited.nr_dow_r(), 25); });
    form.abandon([&] {
        const int answer = choose("Czy zrezygnowac` z zapisu nr dok., kto`rego dotyczy korekta ?"_t,
                                  {"Tak", "Nie", "Pomina`c` dokument podstawowy"_t});
        // The third answer closes the form like the first, but the work goes on without a base;
        // the second returns to the form.
        left_out = answer == 3;
        return answer != 2;
    });
    if (form.run() == key::esc && !left_out)
        return {};
    if (left_out)
        edited.dokument_r = edited.nr_dow_r = "";
    // What the user has picked counts only while the correction still names it.
    if (!(base.go(picked) && !base.deleted() && refers_to(edited, base)) && !find_base_of(edited, base))
        base.leave();
    // The same day is allowed. On a refusal neither `correction` nor `meant` has changed yet.
    if (edited.data_dok() < base.data_dok()) {
        message("Data korekty nie mox`e byc` wczes`niejsza nix` data dokumentu !"_t);
        return {};
    }
    correction.take(edited);
    meant = base.number();
    return base.data_dok();
}

Lines other_base_warning(const table::Rozrach& correction, RecordNumber meant)
{
    table::Rozrach picked, base;
    // No warning is needed when set-offs are switched off, no record was picked, or the search
    // arrives at the picked one. It is needed when, say, the user picked a document of 2021 and
    // find_base_of() prefers its namesake of 2022.
    if (!corrections_count() || !picked.go(meant) || !find_base_of(correction, base) || base.number() == meant)
        return {};
    return {"Korekta nie zmieni dokumentu", dated_name(picked) + ",",
            "lecz dokument o tym samym numerze:", dated_name(base) + " !"};
}

bool redirect_corrections(Transaction& change, const table::Rozrach& base, const table::Rozrach& renamed)
{
    table::Rozrach correction;
    // `base` must still bear the old name here, because the corrections are searched by it;
    // `renamed` supplies the new one.
    for (Range all = corrections_of(base, correction); all.next();) {
        // What it has taken off may lie on a namesake of the base, where the new name leads no more.
        if (!change.lock(correction) || !take_back_corrections(change, correction))
            return false;
        if (refers_to(correction, base)) { // another station may have changed it meanwhile
            correction.dokument_r = renamed.dokument;
            correction.nr_dow_r = renamed.nr_dowodu;
        }
    }
    return true;
}

}
