/*
 * Decides whether a short code, a NIP or a user's own number typed into a contractor's form may
 * stand. The checks seek the value through a local cursor, so the form's record is not moved, and
 * a hit on the edited record counts as free. A duplicate leads to a question or, for the short
 * code, to what p_kontrah demands.
 */
#include "contractors/contractor_checks.h"

#include "platform/console/dialog.h"
#include "records/dictionaries.h"
#include "records/identifiers.h"
#include "suite/parameters.h"
#include "tables/kontrahe.h"

namespace dorva {

namespace {

// Does no other contractor of the enterprise than the edited one have this value?
bool is_free(Order table::Kontrahe::*order, std::string_view value, RecordNumber edited)
{
    table::Kontrahe other;
    return !(other.*order).seek(p_przds, value) || other.number() == edited;
}

// `what` opens a quotation mark that is closed here, as in `nr NIP "` followed by the number.
bool accepts_duplicate(const std::string& what)
{
    return confirm(false, "Czy akceptujesz dane ?"_t, {"Istnieje jux` kontrahent o "_t + what + "\" !"});
}

}

bool Spr_kskrot(std::string_view skrot, RecordNumber edited)
{
    // With 1 nothing is sought; 2 leaves a duplicate to the user, 3 refuses it after a message,
    // and other values accept it silently.
    if (p_kontrah() == 1 || is_free(&table::Kontrahe::by_short_name, skrot, edited))
        return true;
    const std::string used = "Kontrahent o skro`cie \""_t + trim(skrot) + "\" jux` istnieje !"_t;
    if (p_kontrah() == 3)
        message(used);
    return p_kontrah() != 3 && (p_kontrah() != 2 || confirm(true, "Czy akceptujesz skro`t ?"_t, {used}));
}

bool Spr_nip(std::string_view nip, RecordNumber edited)
{
    // Bad_nip has to return true for the search for duplicates to go on. The search takes the
    // value through nip_key, not as typed.
    return blank(nip) || (Bad_nip(nip) && (is_free(&table::Kontrahe::by_nip, table::Kontrahe::nip_key(nip), edited) ||
                                           accepts_duplicate("nr NIP \"" + trim(_daj_NIP_(nip)))));
}

bool Spr_licencje(std::string_view number, RecordNumber edited)
{
    return blank(number) || is_free(&table::Kontrahe::by_user_number, number, edited) ||
           accepts_duplicate("numerze \"" + trim(number));
}

}
