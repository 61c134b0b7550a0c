/*
 * Copies contractors from another enterprise into the current one as a single change.
 * copy_contractors() asks for consent, opens the source table and selects the records; copy_all()
 * appends them under new numbers and commits once at the end. Ties remembers parents and sub-units
 * by their old numbers during the loop, and joins them again when the new numbers are known.
 */
#include "contractors/copy.h"

#include "contractors/contractor_lists.h"
#include "contractors/ksef_unit.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "tables/przeds.h"

#include <map>

namespace dorva {

namespace {

// Copies get new numbers, so the ties between parents and sub-units are made anew, among those that were copied.
class Ties {
public:
    // Notes the ties of a copy that still has its old number, and takes them off.
    void cut(table::Kontrahe& copy)
    {
        // make_anew() sets this again only for a parent of whom at least one unit was copied; the
        // others keep the zero.
        if (is_parent_unit(copy))
            copy.podrzedny = 0;
        // A contractor without a parent may be one himself, and his units may come before or after
        // him, so each is noted. try_emplace keeps the first copy if the source has the same
        // number twice.
        if (copy.knt_glow.empty()) {
            parents_.try_emplace(copy.kontrahent(), copy.number());
            return;
        }
        units_[copy.knt_glow()].push_back({copy.number(), copy.id_wew()});
        copy.knt_glow = "";
        copy.id_wew = ""; // it holds the parent's NIP
    }

    void make_anew(table::Kontrahe& copy) const // inside the change that has added them
    {
        for (const auto& [old_number, units] : units_) {
            const auto parent = parents_.find(old_number);
            // The parent was not copied, being of another kind or beyond the point where copying
            // stopped. His units stay without a tie.
            if (parent == parents_.end())
                continue;
            copy.go(parent->second);
            copy.podrzedny = podrzedny_of_parent(units.size());
            // Kept as a string, because `copy` now moves on to the units. If the parent "    12"
            // became "   105", units noted under "    12" get "   105".
            const std::string number = copy.kontrahent();
            for (const auto& [record, identifier] : units) {
                copy.go(record);
                copy.knt_glow = number;
                copy.id_wew = identifier;
            }
        }
    }

private:
    struct Unit {
        RecordNumber record;
        std::string identifier;
    };
    // Both by the parent's old number.
    std::map<std::string, RecordNumber> parents_;
    std::map<std::string, std::vector<Unit>> units_;
};

struct Copied {
    std::size_t count = 0;
    bool all = true;
    bool out_of_numbers = false;
};

// One change, which holds those copied until Esc or the last number. Nothing when it could not be made.
std::optional<Copied> copy_all(Range originals, std::size_t total, const std::string& notice)
{
    table::Kontrahe copy;
    Transaction change;
    if (!change.lock_all(copy))
        return {};
    Progress progress{notice};
    const Hints hints{"Esc-Przerwanie"};
    // Numbering goes on from the highest number in the current enterprise: after "   417" the
    // first copy gets "   418". An empty table gives 0, so copies start from 1 and do not take the
    // built-in contractor's number.
    double number = copy.by_number.seek_last(p_przds) ? number_from(copy.kontrahent()) : 0;
    Ties ties;
    Copied copied;
    while (originals.next()) {
        // Tested before the append, so that no record is added without a number: 999998 still
        // allows one copy, 999999 none.
        copied.out_of_numbers = number >= last_contractor_number;
        if (copied.out_of_numbers || progress.interrupted()) {
            copied.all = false;
            break;
        }
        if (!change.append(copy))
            return {};
        copy.take(originals.table());
        // Must come before the new number is set below, since the ties are noted under the old
        // one.
        ties.cut(copy);
        copy.przeds = p_przds();
        copy.kontrahent = str(++number, 6);
        copy.imp_status = 0;
        copy.kontr_cent = "";
        copy.stat_ehan = "";
        progress.show(++copied.count, total);
    }
    ties.make_anew(copy);
    return change.commit() ? std::optional{copied} : std::nullopt;
}

}

bool copy_contractors(std::string_view source, std::string_view kind)
{
    if (source == p_przds())
        return refuse({"Wybrano to samo przedsie`biorstwo !"_t});
    table::Przeds enterprise;
    enterprise.by_number.seek(source);
    const std::string name = trim(enterprise.nazwa());
    table::Kontrahe original{folder_of_enterprise(source)};
    if (!confirm(false, "Czy akceptujesz wybo`r ?"_t, {"Wybrano przedsie`biorstwo o nazwie:"_t, name}) ||
        !open_tables({&original}))
        return false;

    const Range of_kind =
        kind.empty() ? original.by_kind_and_short_name.range(source) : original.by_kind_and_short_name.range(source, kind);
    // Leaves out the built-in contractor "     0", who would otherwise be copied under an ordinary
    // number.
    const Range originals = of_kind.where([&] { return number_from(original.kontrahent()) != 0; });
    const std::string whose = kind.empty() ? "" : names_of(kind).genitive + ' ';
    if (originals.empty())
        return refuse({"W przedsie`biorstwie"_t, name, "brak kontrahento`w "_t + whose + "!"});

    const auto copied = copy_all(originals, of_kind.count(), "kopiowanie kontrahento`w "_t + whose + "...");
    if (!copied)
        return false;
    if (copied->all)
        report_success("Kontrahenci " + (kind.empty() ? "" : names_of(kind).name + ' ') + "zostali skopiowani !");
    else
        message({copied->out_of_numbers ? "Zostal` przekroczony maksymalny zakres numero`w."_t : "Kopiowanie przerwano."_t,
                 "Liczba skopiowanych kontrahento`w: "_t + str(copied->count)});
    // Also true after an interruption, because the contractors copied until then are committed.
    return true;
}

}
