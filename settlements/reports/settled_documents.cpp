#include "settlements/reports/settled_documents.h"

#include "contractors/contractor_line.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "settlements/interest/earlier_charges.h"
#include "settlements/register/amounts.h"
#include "settlements/register/removal.h"
#include "settlements/reports/list_period.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "suite/side.h"

#include <algorithm>
#include <optional>
#include <set>

namespace dorva {

namespace {

constexpr int document_removed = 7000, period_removed = 7001; // in the operations log

struct Limits {
    Date jaka_data = working_day() - 150; // of the documents
    Date ost_data = jaka_data;            // of their payments
    std::string contractor{};             // empty: all
    bool asks = true;
};

Text name_of_side(std::string_view side)
{
    return side == side::receivable ? "nalex`nos`ci"_t : "zobowia`zan`"_t;
}

bool ask_limits(Limits& limits, std::string_view side)
{
    std::string skrot;
    Form form{{4, 3, 20, 75}, "Usuwanie zapiso`w"_t, "F2/F3/F4-Lista kontrahento`w,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.label(6, 5, "Zostana` usunie`te zbilansowane rozrachunki z ewidencji "_t + name_of_side(side));
    form.label(7, 5, "dla dokumento`w o dacie powstania mniejszej lub ro`wnej:"_t);
    form.field(9, 5, "Data: ", limits.jaka_data).required();
    form.label(11, 5, "oraz o dacie ostatniej zapl`aty mniejszej lub ro`wnej:"_t);
    form.field(13, 5, "Data: ", limits.ost_data).enter([&] { limits.ost_data = limits.jaka_data; }).leave([&] {
        return limits.ost_data >= limits.jaka_data;
    });
    form.label(15, 5, "Aby wybrac` wszystkich kontrahento`w nalex`y wpisac` znak: * "_t);
    const auto means_all = [&] { return trim(skrot) == "*"; };
    const ContractorPick somebody{.may_be_empty = false};
    contractor_line(form, 17, 5, skrot, limits.contractor, somebody).leave([&] {
        if (means_all())
            limits.contractor.clear();
        return means_all() || f_kontrah(skrot, limits.contractor, somebody);
    });
    form.field(19, 5, "Czy rozrachunki usuwac` po zapytaniu: "_t, limits.asks);
    form.abandon(leave_form);
    form.accept([&] {
        return (!limits.jaka_data.empty() && limits.ost_data >= limits.jaka_data &&
                (means_all() || !limits.contractor.empty())) ||
               refuse({"Niepoprawnie wypel`nione dane !"_t});
    });
    return form.run() != key::esc;
}

using Group = std::set<RecordNumber>; // documents that go together

class Clearance {
public:
    Clearance(std::string_view side, const Limits& limits) : side_{side}, limits_{limits} {}

    void run()
    {
        const bool finished = walk();
        Lines result{"Liczba usunie`tych rozrachunko`w z ewidencji: "_t + std::to_string(removed_) + " !"};
        if (!finished)
            result.insert(result.begin(), "Proces usuwania zostal` przerwany."_t);
        message(result);
    }

private:
    enum class Outcome { removed, kept, changed, payment_busy };

    // False when the user stops it.
    bool walk()
    {
        table::Rozrach document;
        Range documents = limits_.contractor.empty() ? document.by_date.range_between({p_przds, p_zkld, side_},
                                                                                      {p_przds, p_zkld, side_, limits_.jaka_data})
                                                     : documents_in({{}, limits_.jaka_data}, document, limits_.contractor, side_);
        Progress progress{limits_.asks ? ""_t : "usuwanie zbilansowanych rozrachunko`w ..."_t};
        if (!limits_.asks)
            log_operation(period_removed, "okres do: " + limits_.jaka_data.text());
        for (std::size_t done = 0, total = documents.count(); documents.next(); progress.show(++done, total))
            if (progress.interrupted() || !offer(document))
                return false;
        return true;
    }

    // False when the user stops the run.
    bool offer(const table::Rozrach& document)
    {
        enum Answer { yes = 1, no, all };
        const std::optional<Group> group = removable_with(document.number());
        if (!group)
            return true;
        const Lines names = names_in(*group, document);
        if (limits_.asks) {
            const int answer = choose(" Czy usunac` dokument "_t + names.front() + " z ewidencji " + name_of_side(side_) + " ?",
                                      {"Tak", "Nie", "Wszystkie", "Rezygnacja"}, yes, companions(names));
            if (answer == no)
                declined_.insert(group->begin(), group->end());
            if (answer != yes && answer != all)
                return answer == no;
            limits_.asks = answer == yes;
        }
        Outcome outcome;
        while ((outcome = remove(*group, document.number())) == Outcome::payment_busy)
            if (confirm(false, "Czy przerwac` proces usuwania ?"_t,
                        {"Aktualna pozycja jest zablokowana przez innego ux`ytkownika w sieci !"_t}))
                return false;
        if (outcome == Outcome::changed && limits_.asks)
            message({"Dokument " + names.front(), "pozostaje w ewidencji: zmieniono go na innym stanowisku."});
        if (outcome == Outcome::removed) {
            removed_ += group->size();
            if (limits_.asks)
                for (const std::string& name : names)
                    log_operation(document_removed, "Dok.: " + name);
        }
        return true;
    }

    // The document with all that is tied to it; nothing when one of them has to stay.
    std::optional<Group> removable_with(RecordNumber start)
    {
        Group group;
        for (std::vector<RecordNumber> waiting{start}; !waiting.empty();) {
            const RecordNumber number = waiting.back();
            waiting.pop_back();
            if (!group.insert(number).second)
                continue;
            if (declined_.contains(number) || !member_.go(number) || !is_old_and_settled() || has_unpaid_interest() ||
                !add_ties(waiting))
                return {};
        }
        return group;
    }

    bool is_old_and_settled()
    {
        return !member_.deleted() && member_.do_zaplaty() == zero_zl && member_.data_dok() <= limits_.jaka_data &&
               (limits_.contractor.empty() || member_.kontrahent() == limits_.contractor) &&
               payments_of(member_, payment_).where([this] { return payment_.data_zapl() > limits_.ost_data; }).empty();
    }

    bool has_unpaid_interest() const
    {
        return std::ranges::any_of(charges_of(member_), [](const EarlierCharge& charge) { return charge.do_zaplaty != zero_zl; });
    }

    // False when a part of an offset has no document.
    bool add_ties(std::vector<RecordNumber>& tied)
    {
        std::ranges::copy(correction_family(member_), std::back_inserter(tied));
        std::ranges::copy(invoices_of(member_), std::back_inserter(tied));
        for (Range payments = payments_of(member_, payment_); payments.next();)
            if (!payment_.dok_komp.empty() || !payment_.nr_komp.empty())
                for (const std::string_view side : {side::receivable, side::payable})
                    for (Range offsets = other_.by_number.range(p_przds, p_zkld, side, payment_.dok_komp, payment_.nr_komp);
                         offsets.next();)
                        if (czy_kompensata(other_))
                            tied.push_back(other_.number());
        if (czy_kompensata(member_))
            for (Range parts = payment_.by_offset_document.range(p_przds, p_zkld, member_.dokument, member_.nr_dowodu);
                 parts.next();) {
                if (!find_document_of(payment_, other_))
                    return false;
                tied.push_back(other_.number());
            }
        return true;
    }

    Outcome remove(const Group& group, RecordNumber start)
    {
        Transaction change;
        const auto lock = [&](RecordNumber number) { return change.lock(member_, number, Refused::silent); };
        if (!std::ranges::all_of(group, lock))
            return Outcome::kept;
        if (removable_with(start) != group)
            return Outcome::changed;
        for (const RecordNumber number : group) {
            member_.go(number);
            if (!erase_all(change, payments_of(member_, payment_), Refused::silent))
                return Outcome::payment_busy;
            change.erase(member_);
        }
        return change.commit() ? Outcome::removed : Outcome::kept;
    }

    Lines names_in(const Group& group, const table::Rozrach& first)
    {
        const auto name = [](const table::Rozrach& document) { return document.dokument() + "-" + trim(document.nr_dowodu()); };
        Lines names{name(first)};
        for (const RecordNumber number : group)
            if (number != first.number() && member_.go(number))
                names.push_back(name(member_));
        return names;
    }

    static Lines companions(const Lines& names)
    {
        constexpr std::size_t width = 66, most_lines = 8;
        if (names.size() == 1)
            return {};
        Lines lines = wrap("Razem z nim zostana` usunie`te: "_t + join({names.begin() + 1, names.end()}, ", "), width);
        if (lines.size() > most_lines) {
            lines.resize(most_lines);
            lines.back() = "...";
        }
        return lines;
    }

    std::string side_;
    Limits limits_;
    std::size_t removed_ = 0;
    Group declined_;
    table::Rozrach member_, other_;
    table::Platnosc payment_;
};

}

void Usun_rozr(std::string_view side)
{
    if (!open_tables({&rozrach, &platnosc, &kontrahe}))
        return;
    if (!table::Rozrach{}.by_number.seek(p_przds, p_zkld, side))
        return message("W ewidencji " + name_of_side(side) + " brak danych !");
    if (Limits limits; ask_limits(limits, side))
        Clearance{side, limits}.run();
}

}
