/*
 * Removes old settled documents of one side with their payments, and reports how many went.
 * Usun_rozr opens the tables, checks that the side has documents and asks for the limits; a
 * Clearance then runs. Its walk goes through the documents up to the chosen day, offer decides
 * about one family and may ask the user, and remove erases that family in a transaction of its
 * own. So a run that is stopped midway keeps what it has removed so far.
 */
#include "settlements/reports/settled_documents.h"

#include "contractors/contractor_line.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "settlements/register/amounts.h"
#include "settlements/reports/list_period.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "suite/side.h"

#include <algorithm>

namespace dorva {

namespace {

constexpr int document_removed = 7000, period_removed = 7001; // in the operations log

struct Limits {
    Date jaka_data = working_day() - 150; // of the documents
    // Declared after jaka_data, whose value it copies, so both begin 150 days before the working
    // day.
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
    // Entering the field sets it to the document day again, and an earlier day does not let the
    // user leave it.
    form.field(13, 5, "Data: ", limits.ost_data).enter([&] { limits.ost_data = limits.jaka_data; }).leave([&] {
        return limits.ost_data >= limits.jaka_data;
    });
    form.label(15, 5, "Aby wybrac` wszystkich kontrahento`w nalex`y wpisac` znak: * "_t);
    const auto means_all = [&] { return trim(skrot) == "*"; };
    const ContractorPick somebody{.may_be_empty = false};
    // "*" clears a contractor found earlier, because an empty number means all further on; other
    // text must lead to a contractor through f_kontrah.
    contractor_line(form, 17, 5, skrot, limits.contractor, somebody).leave([&] {
        if (means_all())
            limits.contractor.clear();
        return means_all() || f_kontrah(skrot, limits.contractor, somebody);
    });
    form.field(19, 5, "Czy rozrachunki usuwac` po zapytaniu: "_t, limits.asks);
    form.abandon(leave_form);
    // An empty contractor passes only beside "*"; otherwise an unfilled field would select the
    // documents of all.
    form.accept([&] {
        return (!limits.jaka_data.empty() && limits.ost_data >= limits.jaka_data &&
                (means_all() || !limits.contractor.empty())) ||
               refuse({"Niepoprawnie wypel`nione dane !"_t});
    });
    return form.run() != key::esc;
}

using Family = std::vector<RecordNumber>; // an invoice with its corrections; without them it would owe again what they took off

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
    enum class Outcome { removed, kept, payment_busy };

    // False when the user stops it.
    bool walk()
    {
        table::Rozrach document;
        // Both ranges end at jaka_data. A newer correction is met through its family, which it
        // keeps in the register.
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
        const Family family = correction_family(document);
        // The walk meets corrections too, so a family is handled at its first member alone: with
        // records 10, 11 and 12 it is offered at 10 and passed over at 11 and 12.
        if (family.front() != document.number() || !are_old_and_settled(family))
            return true;
        const Lines names = names_of(family);
        if (limits_.asks) {
            const Lines corrections{names.begin() + 1, names.end()};
            const int answer =
                choose(" Czy usunac` dokument "_t + names.front() + " z ewidencji " + name_of_side(side_) + " ?",
                       {"Tak", "Nie", "Wszystkie", "Rezygnacja"}, yes,
                       corrections.empty() ? Lines{} : Lines{"Razem z nim zostana` usunie`te: "_t + join(corrections, ", ")});
            // "Nie" goes on to the next document, and "Wszystkie" ends the questions; "Rezygnacja"
            // or leaving the choice stops the run.
            if (answer != yes && answer != all)
                return answer == no;
            limits_.asks = answer == yes;
        }
        Outcome outcome;
        // While a payment is busy the same family is tried again, until the outcome changes or the
        // user agrees to stop.
        while ((outcome = remove(family)) == Outcome::payment_busy)
            if (confirm(false, "Czy przerwac` proces usuwania ?"_t,
                        {"Aktualna pozycja jest zablokowana przez innego ux`ytkownika w sieci !"_t}))
                return false;
        if (outcome == Outcome::removed) {
            removed_ += family.size();
            if (limits_.asks)
                for (const std::string& name : names)
                    log_operation(document_removed, "Dok.: " + name);
        }
        return true;
    }

    // One member that still owes, is too new or has a late payment keeps the whole family. With
    // limits of 31 January and 31 March, a settled document of 10 January last paid on 5 February
    // passes; a payment of 2 April blocks it.
    bool are_old_and_settled(const Family& family)
    {
        return std::ranges::all_of(family, [this](RecordNumber number) {
            return member_.go(number) && member_.do_zaplaty() == zero_zl && member_.data_dok() <= limits_.jaka_data &&
                   payments_of(member_, payment_).where([this] { return payment_.data_zapl() > limits_.ost_data; }).empty();
        });
    }

    // Checks everything again under the locks, since the user may have taken long to answer and
    // the family may have changed meanwhile. The early returns leave the transaction uncommitted.
    Outcome remove(const Family& family)
    {
        Transaction change;
        const auto lock = [&](RecordNumber number) { return change.lock(member_, number, Refused::silent); };
        if (!std::ranges::all_of(family, lock) || !are_old_and_settled(family) || !member_.go(family.front()) ||
            correction_family(member_) != family)
            return Outcome::kept;
        for (const RecordNumber number : family) {
            member_.go(number);
            // Payments go first, while member_ still stands on the document by which they are
            // found.
            if (!erase_all(change, payments_of(member_, payment_), Refused::silent))
                return Outcome::payment_busy;
            change.erase(member_);
        }
        return change.commit() ? Outcome::removed : Outcome::kept;
    }

    Lines names_of(const Family& family)
    {
        Lines names;
        for (const RecordNumber number : family)
            if (member_.go(number))
                names.push_back(member_.dokument() + "-" + trim(member_.nr_dowodu()));
        return names;
    }

    std::string side_;
    Limits limits_;
    // Counts documents, so an invoice with two corrections adds 3.
    std::size_t removed_ = 0;
    // Moved by the checks, the removal and the names alike, so go to the record again after
    // calling one of them. The walk has its own `document`, whose place in the range must not
    // change.
    table::Rozrach member_;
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
