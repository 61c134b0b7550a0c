/*
 * Turns the marked documents into one interest note, which is stored, offered for posting and
 * printed. Tworz_noty() records which note each document already bears and shows the list, where
 * the user drops documents, goes back to mark more, or starts the issue. The issue runs in one
 * form: accepting it checks the number, computes the interest and stores the note, and the form
 * stays open while one of these fails. All of them share the caller's marks by reference, so
 * emptying these also tells the caller that no mark is left.
 */
#include "settlements/interest/interest_notes.h"

#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/keyboard.h"
#include "platform/console/menu.h"
#include "platform/console/screen.h"
#include "platform/table/transaction.h"
#include "records/dictionaries.h"
#include "settlements/interest/charges.h"
#include "settlements/interest/note_printing.h"
#include "settlements/interest/rate_tables.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"

#include <algorithm>
#include <set>

namespace dorva {

namespace {

using table::Rozrach;

std::string name_of(const Rozrach& document)
{
    return document.dokument() + " " + rtrim(document.nr_dowodu());
}

// The predicate answers whether a correction is itself among the marked documents. The list column
// and the calculation both come through here, so the unpaid amount on the screen follows the same
// rule as the one charged.
Debt debt_of(const Rozrach& document, const MarkedDocuments& marked)
{
    return debt_of(document, [&](const Rozrach& correction) { return std::ranges::count(marked, correction.number()) > 0; });
}

// Replaced as a whole by each compute(), so a failed attempt leaves nothing behind. `total` is the
// sum over `lines`, and store() marks just the documents in `charged`.
struct NoteInterest {
    Money total{};
    NoteLines lines{};
    std::set<RecordNumber> charged{}; // the documents of the lines
    NoteParts parts{};                // also of documents that bear nothing
};

// Tells the user about every document that is not charged.
NoteInterest interest_of(const MarkedDocuments& marked, Date last_day, const std::string& table)
{
    const Notice notice{"obliczanie odsetek ..."};
    NoteInterest note;
    Rozrach document;
    for (const RecordNumber record : marked) {
        if (!document.go(record) || document.deleted()) {
            message("W bazie danych brak dokumentu " + name_of(document) + " !");
            continue;
        }
        const Debt debt = debt_of(document, marked);
        auto interest = Daj_odsetki(name_of(document), debt, last_day, table);
        if (!interest)
            continue;
        const std::string about = "Dla dokumentu " + name_of(document) + " naliczone zostal`y"_t;
        if (interest->total > largest_interest) {
            message({about, "odsetki w wysokos`ci przekraczaja`cej dopuszczalny zakres !"_t});
            continue;
        }
        round_to_total(interest->parts);
        note.parts.push_back({document.dokument(), document.nr_dowodu(), document.kontrahent(), interest->parts});
        // A document with zero interest has its parts kept above, but gets no line and is not in
        // `charged`, so store() leaves it without this note's mark.
        if (interest->total == zero_zl) {
            message({about, "odsetki w wysokos`ci : 0 zl` !"_t});
            continue;
        }
        note.total += interest->total;
        note.charged.insert(record);
        note.lines.push_back({document.dokument(), document.nr_dowodu(), document.data_dok(), document.data_plat(),
                              document.wartosc(), debt.amount, interest->total, interest->days});
    }
    return note;
}

Date latest_due_day(const MarkedDocuments& marked)
{
    Date latest;
    Rozrach document;
    for (const RecordNumber record : marked)
        if (document.go(record))
            latest = std::max(latest, document.data_plat());
    return latest;
}

// One note from its form to its printout.
class NoteIssue {
public:
    // The day first offered is at least one day after the latest due day: with 10 May as that day
    // and qen_data() at 5 May, the form starts on 11 May. `marked` must outlive the object.
    NoteIssue(const MarkedDocuments& marked, const Rozrach& any_of_them, const NewNumber& offered)
        : marked_{marked}, latest_due_{latest_due_day(marked)},
          note_{new_charge(true, any_of_them, std::max(qen_data(), latest_due_ + 1))}, number_{offered}, offered_{offered.number}
    {
    }

    RecordNumber run(); // 0 when the user gives up

private:
    bool fill_in();
    bool compute();
    bool store();
    Lines obstacle(Transaction& change, Rozrach& document) const;
    bool number_is_taken() const;
    bool Spr_note();

    const MarkedDocuments& marked_;
    // Stays above note_, whose first day is computed from it: members are initialised in the order
    // of their declaration.
    const Date latest_due_;
    Rozrach note_, stored_;
    NewNumber number_;
    int offered_;
    NoteInterest interest_;
};

RecordNumber NoteIssue::run()
{
    if (!fill_in())
        return 0;
    // The note is committed by now. Neither result is looked at, so a printout given up does not
    // take the note back.
    post_charge(stored_, "Czy przesl`ac` note` odsetkowa` do FK ?"_t,
                {stored_.dokument(), stored_.nr_dowodu(), stored_.data_dok()},
                {stored_.waluta(), stored_.data_dok(), RateFor::income_tax, rr_waldzis()});
    Druk_note(stored_, interest_.parts, true);
    return stored_.number();
}

// The form stays until the note is stored.
bool NoteIssue::fill_in()
{
    Form form{{9, 4, 15, 75}, "Wprowadz`"_t, "F8-Formy pl`atnos`ci,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    const auto is_late = [this] { return czy_nal(note_.data_dok(), latest_due_); };
    const auto may_be_due = [this] { return sprawdz_date(note_.data_plat(), note_.data_dok()); };
    const auto on_to_number = [&] {
        if (is_late() && may_be_due())
            form.go_to(&number_.number);
    };
    form.field(11, 6, "Data naliczania odsetek: ", note_.data_dok).leave(is_late).on(key::ctrl_w, on_to_number);
    form.field(12, 6, "Data pl`atnos`ci noty: "_t, note_.data_plat).leave(may_be_due).on(key::ctrl_w, on_to_number);
    form.field(13, 6, "Forma pl`atnos`ci: "_t, note_.forma_plat).on(key::ctrl_w, on_to_number).on(key::f8, [this] {
        pick_into(note_.forma_plat, payment_forms);
    });
    form.label(14, 6, "Dok.: ");
    form.label(14, 12, note_.dokument(), Colour::bold);
    form.label(14, 15, "Nr noty:");
    szabl_get(form, 14, 24, number_, [this] { return note_.data_dok(); });
    form.abandon(leave_form);
    form.accept([&] {
        note_.nr_dowodu = number_.composed(note_.data_dok());
        if (note_.nr_dowodu.empty() || !Spr_note())
            return false;
        // Stops at the first failure, in this order: nothing is computed for bad dates, and
        // store() sees only the figures of a successful compute().
        if (Sa_odsetki() && is_late() && may_be_due() && compute() && store())
            return true;
        form.go_to(&note_.data_dok);
        return false;
    });
    return form.run() != key::esc;
}

bool NoteIssue::compute()
{
    const auto table = choose_rate_table();
    if (!table)
        return false;
    interest_ = interest_of(marked_, note_.data_dok(), *table);
    note_.data_wpl = note_.data_dok;
    note_.wartosc = interest_.total;
    note_.uwagi = "Na podst. " + std::to_string(interest_.lines.size()) + " dok.";
    // The memo starts as lines of sums; Druk_note() may replace it with the parts afterwards.
    note_.opis = memo_of(interest_.lines);
    return interest_.total != zero_zl || refuse({"Wartos`c` naliczonych odsetek wynosi 0 !"_t});
}

// The note, the marks on its documents and the last number of its type are one change.
bool NoteIssue::store()
{
    Rozrach document;
    table::Dokument type;
    Lines refusal;
    // The transaction lives inside the lambda, so it is destroyed before the messages below wait
    // for the user.
    const auto write = [&] {
        Transaction change;
        for (const RecordNumber record : interest_.charged) {
            document.go(record);
            refusal = obstacle(change, document);
            if (!refusal.empty())
                return false;
            document.dok_noty = note_.dokument;
            document.nr_noty = note_.nr_dowodu;
        }
        // A failure anywhere in the chain skips the commit. issue_number() is handed the test of
        // the number, which the form made before this change began.
        return find_document_type(type, note_) &&
               issue_number(change, type, number_.number, [this] { return number_is_taken(); }) &&
               append_charge(change, note_, stored_) && change.commit();
    };
    if (write())
        return true;
    // No refusal means that the number or the writing failed; Spr_note() speaks up if it was the
    // number.
    if (refusal.empty())
        Spr_note();
    else
        message(refusal);
    return false;
}

// Locks the document, and tells why it cannot get the note's mark; nothing when it can.
Lines NoteIssue::obstacle(Transaction& change, Rozrach& document) const
{
    const std::string name = "Dokument " + name_of(document);
    if (!document.at_record() || !change.lock(document, Refused::silent))
        return {name, "jest zablokowany lub usunie`ty przez innego ux`ytkownika !"_t};
    // Compared only once the lock is held. A document marked while it bore note A passes if it
    // still bears A or none, but is refused when it now bears B.
    const std::string note = note_on(document);
    if (note.empty() || note == marked_.notes.at(document.number()))
        return {};
    return {name, "zostal` po zaznaczeniu obje`ty odsetkami:"_t, note, "Usun` go z listy albo zaznacz od nowa."_t};
}

// The user may repeat the number of another contractor's note, but not one that two stations were both offered.
bool NoteIssue::number_is_taken() const
{
    Rozrach other;
    table::Dokument type;
    // Two forms are offered 12. The first stores its note, the type's last number becomes 12, and
    // in the second 12 >= 12 makes the number taken. A number typed instead only has to have no
    // namesake.
    return find_namesake(note_, other) ||
           (number_.number == offered_ && find_document_type(type, note_) && type.nr_dow_os() >= offered_);
}

// Is the number free? False after a message; when it was the one offered, the type's next one takes its place.
bool NoteIssue::Spr_note()
{
    if (!number_is_taken())
        return true;
    message("Nota odsetkowa " + trim(note_.dokument()) + " o nr " + rtrim(note_.nr_dowodu()) + " jux` istnieje !"_t);
    table::Dokument type;
    // Both change together, or the next test would not recognise the number as the offered one.
    // After a last number of 12 the form holds 13, which note_ gets at the next acceptance.
    if (number_.number == offered_ && find_document_type(type, note_))
        number_.number = offered_ = type.nr_dow_os() + 1;
    return false;
}

// The screen ends when no mark is left.
class NoteList {
public:
    explicit NoteList(MarkedDocuments& marked);
    NoteOutcome run()
    {
        screen_.run();
        return outcome_;
    }

private:
    // Reads into the one shared document_, so the reference shows another document after the next
    // call.
    const Rozrach& document(std::size_t place)
    {
        document_.go(marked_[place]);
        return document_;
    }
    void search();
    void remove();
    void remove_all();
    void issue();
    void close()
    {
        marked_ = {};
        screen_.leave();
    }

    MarkedDocuments& marked_;
    NoteOutcome outcome_;
    Rozrach document_;
    std::size_t place_ = 0;
    Browse list_{[this] { return marked_.size(); }, place_, 3, 20};
    Screen screen_{list_, "Wystawianie noty odsetkowej", "+ -Dodaj,Enter-Wystawienie noty,Del/F8-Kasuj,Esc/Ctrl_W-Powro`t"_t};
};

NoteList::NoteList(MarkedDocuments& marked) : marked_{marked}
{
    list_.column("Dokument", [this] { return name_of(document(place_)); });
    list_.column("Data dok", [this] { return document(place_).data_dok(); });
    list_.column("Pl`atnos`c`"_t, [this] { return document(place_).data_plat(); });
    list_.column("Nie zapl`acono "_t, [this] { return debt_of(document(place_), marked_).amount; });
    screen_.on({key::plus}, [this] {
        outcome_.marks_more = true;
        screen_.leave();
    });
    // Wraps round at the ends: of three documents, up from place 0 goes to 2 and down from 2 to 0.
    // The screen closes with the last mark, so size() - 1 does not underflow.
    screen_.on(
        {key::up, key::page_up}, [this] { place_ = marked_.size() - 1; }, [this] { return place_ == 0; });
    screen_.on(
        {key::down, key::page_down}, [this] { place_ = 0; }, [this] { return place_ + 1 == marked_.size(); });
    screen_.on({Screen::any_character}, [this] { search(); });
    screen_.on({key::del}, [this] { remove(); });
    screen_.on({key::f8}, [this] { remove_all(); });
    screen_.on({key::enter, key::f4}, [this] { issue(); });
    screen_.may_leave(leave_screen);
}

void NoteList::search()
{
    Lines names;
    for (std::size_t place = 0; place < marked_.size(); ++place)
        names.push_back(name_of(document(place)));
    // Lines count from 1 here and places from 0: place 2 goes in as 3, and an answer of 5 becomes
    // place 4.
    const int line = next_beginning_with(names, static_cast<int>(place_) + 1, static_cast<char>(read_key()));
    place_ = static_cast<std::size_t>(line - 1);
}

void NoteList::remove()
{
    if (!confirm(false, "Czy usuna`c` pozycje` ?"_t))
        return;
    marked_.erase(marked_.begin() + static_cast<std::ptrdiff_t>(place_));
    // Moves one up, except from the first: removing place 2 of three leaves place 1, the new last
    // one.
    place_ -= place_ > 0;
    report_success("Pozycja zostal`a usunie`ta !"_t);
    if (marked_.empty()) {
        message("Brak zaznaczonych dokumento`w !"_t);
        close();
    }
}

void NoteList::remove_all()
{
    if (!confirm(false, "Czy usuna`c` wszystkie pozycje` ?"_t))
        return;
    report_success("Wszystkie pozycje zostal`y usunie`te !"_t);
    close();
}

void NoteList::issue()
{
    if (!ask("Czy wystawic` note` odsetkowa`?"_t))
        return;
    // A copy, as document_ is refilled whenever a column asks for its row.
    const Rozrach any_of_them{document(0)};
    const auto offered = Sa_odsetki() ? Ost_dok_noty(true, any_of_them.oper_kier(), any_of_them.waluta()) : std::nullopt;
    if (offered)
        outcome_.issued = NoteIssue{marked_, any_of_them, *offered}.run();
    // Giving up in the form keeps the marks and the list. They go when a note was issued, and also
    // when no number could be offered.
    if (!offered || outcome_.issued)
        close();
}

}

NoteOutcome Tworz_noty(MarkedDocuments& marked)
{
    if (marked.empty()) {
        message({"Brak zaznaczonych dokumento`w dla noty odsetkowej."_t, "Zaznaczanie wykonujemy klawiszem \"+\".", "",
                 "Przed zaznaczeniem nalex`y wybrac` jeden z porza`dko`w"_t, "wg kontrahenta oraz przejs`c` do dolnego okienka"_t,
                 "naciskaja`c klawisz TAB !"_t});
        return {};
    }
    Rozrach document;
    // try_emplace keeps a note recorded when the document was marked; overwriting it here would
    // hide from obstacle() a charge made in between.
    for (const RecordNumber record : marked)
        if (document.go(record)) // the calling program may have marked it
            marked.notes.try_emplace(record, note_on(document));
    document.go(marked.front());
    // Only tests whether a number can be had before the list is shown; issue() asks again for the
    // one it uses. Without one the marks are dropped.
    if (Ost_dok_noty(true, document.oper_kier(), document.waluta()))
        return NoteList{marked}.run();
    marked = {};
    return {};
}

}
