/*
 * Runs the form for a settlement document typed by hand; the three functions at the end build a
 * DocumentForm and call run(). The constructor fills the records and describes the fields, and
 * leaving a field checks it or adjusts others. Accepting the form goes through is_complete(),
 * name_base() and save() in that order, and a false from one of them keeps it open. save() asks
 * its questions, then write() gathers the fields into one entry, or its instalments, for
 * registration. The result waits in saved_ until the form has closed, when run() hands it on for
 * posting.
 */
#include "settlements/register/document_form.h"

#include "contractors/contractor_line.h"
#include "currency/currencies.h"
#include "currency/rate_form.h"
#include "currency/rate_register.h"
#include "currency/rates.h"
#include "documents/picker.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/text/number.h"
#include "records/dictionaries.h"
#include "settlements/register/amounts.h"
#include "settlements/register/base_document.h"
#include "settlements/register/document_posting.h"
#include "settlements/register/instalments.h"
#include "settlements/register/removal.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "suite/settings/settlement_settings.h"
#include "suite/side.h"

#include <algorithm>
#include <iterator>
#include <tuple>
#include <utility>

namespace dorva {

namespace {

// The limit is 999 999 999.99, nine digits before the point. The picture of zloty amounts has room
// for ten, so is_complete() has to check the size as well.
constexpr Money largest = Money::from_grosze(999'999'999'99);
constexpr std::string_view amount_picture = "9 999 999 999.99", currency_picture = "999 999 999.99";

// The meanings of the document types that can be entered by hand.
constexpr struct {
    std::string_view code;
    Text name;
} typed_meanings[]{
    {settlement_meaning::regular, "Zwykl`y "_t},
    {settlement_meaning::correction, "Korekta"_t},
    {settlement_meaning::instalments, "Raty   "_t},
};

// Null means that the type cannot be entered by hand. Otherwise the pointer leads into the
// constant table above, so it stays valid.
const auto* meaning_of(const table::Dokument& type)
{
    const auto found = std::ranges::find(typed_meanings, type.rozrach(), [](const auto& meaning) { return meaning.code; });
    return found == std::end(typed_meanings) ? nullptr : found;
}

// A type that passes has a meaning in the table, so meaning_of() is not null for it.
bool can_be_typed(const table::Dokument& type, std::string_view side)
{
    return type.oper_kier() == side && meaning_of(type);
}

// Opens the list of types, unless the typed symbol matches exactly one of them in either case of letters.
std::optional<std::string> pick_symbol(std::string_view side, std::string_view current, bool is_typed)
{
    const DocumentTypes types = daj_t_dokum([&](const table::Dokument& type) { return can_be_typed(type, side); });
    if (types.symbols.empty()) {
        message({"Brak dokumento`w o statusie \"zwykl`y\" lub \"korekta\"."_t, "Utwo`rz odpowiedni dokument w \"ZUDIVEVU\""_t,
                 "w opcji \"Zbiory/Dokumenty\" !"_t});
        return {};
    }
    const auto is_meant = [&](std::string_view symbol) { return lower(symbol) == lower(current); };
    const auto meant = std::ranges::find_if(types.symbols, is_meant);
    // With one type "FV", a typed "fv" gives "FV" at once. With both "FV" and "fv" the count is 2,
    // so the list opens with the first of them marked.
    if (is_typed && std::ranges::count_if(types.symbols, is_meant) == 1)
        return *meant;
    Menu list;
    list.title = "Wybierz symbol dok.";
    list.row = 8;
    list.column = 15;
    list.lines = types.lines;
    for (std::size_t i = 0; i < list.lines.size(); ++i) {
        table::Dokument type;
        find_document_type(type, p_przds(), p_zkld(), types.symbols[i]);
        list.lines[i] += "\xB3 " + meaning_of(type)->name + " \xB3 " + (side == side::receivable ? "Sprzedax`"_t : "Zakup   "_t) +
                         " \xB3 " + (type.dewizy() == "1" ? "Dewizowy " : "         ");
    }
    // The menu counts its lines from 1 and returns 0 when nothing is chosen, so the index goes up
    // by one here and down by one below.
    if (meant != types.symbols.end())
        list.preselected = static_cast<int>(meant - types.symbols.begin()) + 1;
    const int line = list.run();
    return line == 0 ? std::nullopt : std::optional{types.symbols[static_cast<std::size_t>(line) - 1]};
}

// Checks the date of receipt; false after a message.
bool ok_data_wpl(Date data_dok, Date data_wpl)
{
    if (data_wpl.empty())
        return refuse({"Data wpl`ywu nie mox`e byc` pusta !"_t});
    // Equal dates pass: a document of 10 May may be received on 10 May, but not on 9 May.
    return data_wpl >= data_dok || refuse({"Data wpl`ywu musi byc` wie`ksza lub ro`wna"_t, "dacie wprowadzenia dokumentu !"});
}

// What the save of an edit overwrites.
auto terms_of(const table::Rozrach& entry)
{
    // write() compares two of these tuples to see whether the stored entry still has the values
    // that the form started from.
    return std::tuple{entry.wartosc(),  entry.kw_podatku(), entry.data_dok(),   entry.data_plat(),
                      entry.data_wpl(), entry.data_sp(),    entry.forma_plat(), entry.uwagi()};
}

enum class FormUse { new_document, copy, edit };

// The form's lambdas capture `this`, so an object must stay where it was constructed.
class DocumentForm {
public:
    DocumentForm(FormUse use, const table::Rozrach& document, std::string_view side, std::string_view contractor);
    void run();

private:
    void describe(bool any_contractor);
    void take_type();
    void propose_dates();

    bool is_receivable() const { return edited_.oper_kier() == side::receivable; }
    // A document registered in a foreign currency stays so, even if its type has been changed since.
    bool is_foreign() const
    {
        // The second half holds only while the symbol is the original one: a EUR document keeps
        // EUR under a type that is no longer foreign, but loses that right once another symbol is
        // picked.
        return type_.dewizy() == "1" || (type_.dokument() == before_.dokument() && !is_pln(before_.waluta()));
    }
    bool in_instalments() const { return type_.rozrach() == settlement_meaning::instalments; }
    bool corrects() const { return type_.rozrach() == settlement_meaning::correction; }

    // Checks of fields
    bool dobry_d(bool always_list); // the symbol; the list of types opens when it names none, or always
    bool number_fits() const;
    bool ok_number() const;
    bool spr_wal(); // the currency
    bool has_rate() const;
    bool has_right_dates() const { return ok_daty(edited_.data_dok(), edited_.data_plat(), edited_.data_wpl()); }

    // Checks of the whole
    const void* missing_item() const; // the first empty field, for the form to go to; null when there is none
    bool is_complete();
    bool ok_kop_dok() const;
    bool name_base();
    Lines changes_of_name() const;
    bool ask_about_earlier();

    bool save();
    Registered write();

    const FormUse use_;
    const RecordNumber stored_;      // the entry that is edited or copied
    table::Rozrach before_, edited_; // detached; `before_` is blank for a new document
    table::Dokument type_;           // of the edited document
    std::string skrot_, kontrahent_;
    // By the time of saving exactly one of them differs from zero: missing_item() rejects two
    // zeros and is_complete() two amounts. A zloty amount may go with a foreign currency, and
    // run() then works out the rate.
    Money wartosc_, wartosc_n_;   // in zloty, in the currency
    Date proposed_due_;           // as long as the user has not typed another one
    Date received_, raised_;      // the day of receipt, and what is shown in its place when the document is later
    RecordNumber base_ = 0;       // of a correction
    RecordNumber replaced_ = 0;   // the edited entry, unless it stays beside a new one
    std::optional<Money> unpaid_; // its value less its payments, once the user has been told that he loses them
    // Without documents until a save succeeds, which is how save() and run() tell success from
    // failure.
    Registered saved_;
    const Window background_{full_screen, "Rozrachunek"};
    Form form_;
};

// The base class of every start is the given document: a new one clears it, a copy keeps its
// details but not its amounts or VAT, and an edit keeps them all. stored_ takes the record number
// before the records are detached.
DocumentForm::DocumentForm(FormUse use, const table::Rozrach& document, std::string_view side, std::string_view contractor)
    : use_{use}, stored_{document.number()}, before_{document}, edited_{document},
      form_{{4, 3, 19, 75},
            use == FormUse::edit ? "Edycja" : "Nowy",
            "F2/F3/F4-Sl`owniki,F8-Formy pl`at.,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t}
{
    before_.detach();
    edited_.detach();
    if (use == FormUse::new_document) {
        before_.clear();
        edited_.clear();
        edited_.przeds = p_przds();
        edited_.zaklad = p_zkld();
        edited_.oper_kier = side;
        edited_.data_dok = working_day();
        edited_.data_wpl = working_day();
    }
    // The value goes to the field of its own currency and the other stays at zero: 100.00 EUR
    // fills wartosc_n_ only.
    if (use == FormUse::edit)
        (is_pln(edited_.waluta()) ? wartosc_ : wartosc_n_) = edited_.wartosc();
    else
        edited_.kw_podatku = zero_zl;
    // A copied correction starts without a base, and base_ stays 0, so name_base() does not begin
    // from the original's.
    if (use == FormUse::copy && is_correction(edited_))
        edited_.dokument_r = edited_.nr_dow_r = "";
    if (table::Rozrach base; use == FormUse::edit && is_correction(document) && find_base_of(document, base))
        base_ = base.number();
    // Must come before propose_dates(). The due date of a copy then counts as proposed and is
    // worked out again from the document's date; otherwise it would be kept as if the user had
    // typed it.
    proposed_due_ = edited_.data_plat();
    propose_dates();

    kontrahent_ = contractor.empty() ? edited_.kontrahent() : std::string{contractor};
    if (table::Kontrahe known; known.by_number.seek(p_przds, kontrahent_))
        skrot_ = known.skrot();
    // Must come before describe(), which reads type_ to decide whether the symbol is fixed.
    if (find_document_type(type_, p_przds(), p_zkld(), edited_.dokument()))
        take_type();
    describe(contractor.empty());
}

// Binds the fields to the members and sets the checks made on leaving them. Where a lambda is
// given for `editable`, the answer can change as other fields do.
void DocumentForm::describe(bool any_contractor)
{
    // Worked out once and captured by value, so the symbol stays open if the user switches an
    // ordinary document to an instalment type during the edit.
    const bool has_fixed_symbol = use_ == FormUse::edit && (is_interest_or_note(before_.dokument()) || in_instalments());
    auto& symbol = form_.field(6, 5, "Dokument: ", edited_.dokument)
                       .picture("XXX")
                       .editable([=] { return !has_fixed_symbol; })
                       .leave([this] { return dobry_d(false); });
    form_.field(6, 19, "Numer dokumentu: ", edited_.nr_dowodu).picture("@S15").leave([this] { return ok_number(); });
    form_.field(6, 53, "Data: ", edited_.data_dok).leave([this] {
        propose_dates();
        return !edited_.data_dok.empty();
    });
    contractor_line(form_, 8, 5, skrot_, kontrahent_, {.may_be_empty = false}).editable([=] { return any_contractor; });
    // Zero passes here for other documents and for foreign ones, since the value may be given in
    // the currency instead. missing_item() catches the case where both amounts are zero.
    form_.field(10, 5, "Wartos`c` w zl`: "_t, wartosc_).picture(amount_picture).leave([this] {
        return !in_instalments() || is_foreign() || wartosc_ > zero_zl;
    });
    form_.field(10, 36, "Podatek VAT: ", edited_.kw_podatku).picture(amount_picture).leave([this] {
        return !in_instalments() || edited_.kw_podatku() > zero_zl;
    });
    // The currency is settled first, so a missing rate is asked for only when the currency is
    // acceptable.
    auto& currency =
        form_.field(12, 5, "Waluta: ", edited_.waluta).picture("!!!").leave([this] { return spr_wal() && has_rate(); });
    form_.field(12, 26, is_receivable() ? "Data sprzedax`y: "_t : "Data zakupu: "_t, edited_.data_sp).at(12, 42);
    form_.field(14, 5, "Wartos`c` w dewizach.: "_t, wartosc_n_).picture(currency_picture).editable([this] {
        return !is_pln(edited_.waluta());
    });
    form_.field(14, 42, "Data wpl`ywu: "_t, edited_.data_wpl).leave([this] {
        return ok_data_wpl(edited_.data_dok(), edited_.data_wpl());
    });
    form_.field(16, 5, "Data pl`atnos`ci: "_t, edited_.data_plat).leave([this] { return has_right_dates(); });
    form_.field(16, 35, "Forma: ", edited_.forma_plat).on(key::f8, [this] { pick_into(edited_.forma_plat, payment_forms); });
    form_.field(18, 5, "Uwagi: ", edited_.uwagi);

    // The result of dobry_d() is dropped because the key only opens the list; the symbol is
    // checked again on leaving the field. When no rate is picked, the currency stays as it was.
    for (const int key : {key::f2, key::f3, key::f4}) {
        symbol.on(key, [this] { dobry_d(true); });
        currency.on(key, [this] {
            if (const auto rate = pick_rate())
                edited_.waluta = rate->currency;
        });
    }
    form_.abandon(leave_form);
    // The contractor is typed into kontrahent_, so it has to reach edited_ before the later steps
    // read it there. name_base() precedes save(), whose warnings compare the name of the base.
    form_.accept([this] {
        edited_.kontrahent = kontrahent_;
        return is_complete() && name_base() && save();
    });
}

// A type has its own currency, or leaves it open to the document.
void DocumentForm::take_type()
{
    // Reads type_, so the type must be loaded first. For a type in zloty the foreign amount is
    // zeroed too, or it would clash with wartosc_ in is_complete(). For a foreign type a currency
    // other than PLN that is already chosen stays.
    if (!is_foreign()) {
        edited_.waluta = "PLN";
        wartosc_n_ = zero_zl;
    } else if (is_pln(edited_.waluta()))
        edited_.waluta = type_.waluta;
}

// The due date follows that of the document until the user types another one. A document is never received before its date: the
// day of receipt is raised to a later one, and comes back when that is put right.
void DocumentForm::propose_dates()
{
    // If rr_dni() is 14, a document of 1 June is due on 15 June, and moving it to 3 June gives 17
    // June. A due date typed as 30 June stays. An edit keeps its due date unless it is empty.
    const bool keeps_due_date = use_ == FormUse::edit || edited_.data_plat() != proposed_due_;
    if (!keeps_due_date || edited_.data_plat.empty())
        edited_.data_plat = proposed_due_ = edited_.data_dok() + rr_dni();
    // A date that differs from raised_ was typed, so it becomes the real day of receipt. Received
    // on 5 May with the document moved to 8 May, the field shows 8 May while received_ keeps 5
    // May; with the document back at 4 May it shows 5 May again.
    if (edited_.data_wpl() != raised_)
        received_ = edited_.data_wpl();
    edited_.data_wpl = raised_ = std::max(received_, edited_.data_dok());
}

// Leaves type_ loaded for the symbol in the field. A symbol that exists but belongs to the other
// side, or has a meaning that cannot be typed, opens the list just like an unknown one.
bool DocumentForm::dobry_d(bool always_list)
{
    const auto find = [this] { return find_document_type(type_, p_przds(), p_zkld(), edited_.dokument()); };
    if (always_list || !find() || !can_be_typed(type_, edited_.oper_kier())) {
        const auto picked = pick_symbol(edited_.oper_kier(), edited_.dokument(), !always_list);
        if (picked)
            edited_.dokument = *picked;
        // find() stands first so that type_ is read again for the present symbol even when the
        // list was left without a choice.
        if (!find() || !picked)
            return false;
    }
    take_type();
    return true;
}

// Each instalment adds its own number to that of the document, so room must be left.
bool DocumentForm::number_fits() const
{
    // An edit is exempt because write() then registers a single entry and adds no instalment
    // number. Blanks around the number do not count.
    return !in_instalments() || use_ == FormUse::edit || trim(edited_.nr_dowodu()).size() <= instalment_number_width ||
           refuse({"Numer dokumentu ratalnego mox`e miec` najwyx`ej "_t + str(instalment_number_width) + " znaki !"});
}

bool DocumentForm::ok_number() const
{
    if (edited_.nr_dowodu.empty() || !number_fits())
        return false;
    // Only a notice: the number is still accepted, and ok_kop_dok() asks about repeated numbers
    // when the form is accepted.
    if (use_ == FormUse::copy && is_receivable() && edited_.nr_dowodu() == before_.nr_dowodu())
        message({"Wprowadzany numer dokumentu jest taki sam jak numer dokumentu,",
                 "na podstawie kto`rego jest tworzony biex`a`cy dokument."_t,
                 "Jex`eli chcesz go poprawic` wro`c` do edycji odpowiedniego pola."_t});
    return true;
}

bool DocumentForm::spr_wal()
{
    // For a type in zloty the field is put back to PLN even when the answer is false. A typed
    // "EUR" is refused once, and the next attempt to leave passes.
    if (is_foreign())
        return ok_slo_wal(edited_.waluta, CurrencyField::foreign);
    const bool is_zloty = edited_.waluta() == "PLN";
    edited_.waluta = "PLN";
    return is_zloty || refuse({"Dokument \"" + trim(type_.dokument()) + "\" nie jest dewizowy: jego waluta` jest PLN."_t,
                               "Dla innej waluty wybierz dokument dewizowy."_t});
}

// The first rate of a currency can be entered on the spot.
bool DocumentForm::has_rate() const
{
    // The second exist_wal() has the last word: entering a rate helps only if the currency is then
    // found to have one.
    const std::string currency = edited_.waluta();
    return exist_wal(currency) || (confirm(true, "Czy wprowadzic` kurs tej waluty ?"_t) &&
                                   zapis_wal(currency, edited_.data_dok()) && exist_wal(currency));
}

// Fields are recognised by address, so each pointer must be that of the member given to the form
// in describe(). The pairs follow the order of the fields, so the form goes to the topmost gap.
// When both amounts are zero, the currency decides which of the two fields is meant.
const void* DocumentForm::missing_item() const
{
    const void* const value = is_foreign() && !is_pln(edited_.waluta()) ? &wartosc_n_ : &wartosc_;
    const std::pair<bool, const void*> items[]{
        {edited_.dokument.empty(), &edited_.dokument},         {edited_.nr_dowodu.empty(), &edited_.nr_dowodu},
        {edited_.data_dok.empty(), &edited_.data_dok},         {!is_contractor(kontrahent_), &skrot_},
        {wartosc_ == zero_zl && wartosc_n_ == zero_zl, value}, {edited_.data_plat.empty(), &edited_.data_plat},
    };
    const auto missing = std::ranges::find(items, true, [](const auto& item) { return item.first; });
    return missing == std::end(items) ? nullptr : missing->second;
}

// Repeats checks already made on leaving the fields, because a later change can undo them. In an
// edit, moving the document's date from 1 to 20 June with a due date of 15 June passes that field
// and is refused here.
bool DocumentForm::is_complete()
{
    if (const void* missing = missing_item()) {
        form_.go_to(missing);
        return refuse({"Wszystkie dane musza` byc` wypel`nione !"_t});
    }
    if (!has_right_dates() || !spr_wal() || !number_fits())
        return false;
    if (wartosc_ != zero_zl && wartosc_n_ != zero_zl)
        return refuse(
            {"Wypel`niono zaro`wno wartos`c` w zl`oto`wkach jak i w walucie."_t, "Nalex`y jedna` z kwot wyzerowac` !"_t});
    // Absolute values, so that a negative amount is bound by the same limit: both 1 000 000 000.00
    // and its opposite are refused.
    if (std::max(abs(wartosc_), abs(wartosc_n_)) > largest)
        return refuse({"Przekroczenie zakresu liczb dla wartos`ci dokumentu!"_t});
    if (abs(edited_.kw_podatku()) > largest)
        return refuse({"Przekroczenie zakresu liczb dla kwoty podatku!"});
    return (use_ != FormUse::copy || ok_kop_dok()) && has_rate();
}

// Warns of a number used before in the year: by any receivable, or by a payable of the same contractor.
bool DocumentForm::ok_kop_dok() const
{
    table::Rozrach other;
    const Range namesakes =
        is_receivable()
            ? other.by_number.range(p_przds, p_zkld, edited_.oper_kier, edited_.dokument, edited_.nr_dowodu)
            : other.by_number.range(p_przds, p_zkld, edited_.oper_kier, edited_.dokument, edited_.nr_dowodu, kontrahent_);
    // The index is searched without a year, so namesakes from other years are filtered out here.
    const int year = edited_.data_dok().year();
    if (namesakes.where([&] { return other.data_dok().year() == year; }).empty())
        return true;
    Lines about{"Dokument nr " + trim(edited_.nr_dowodu()) + ".",
                "W roku " + str(year) + " wprowadzono jux` dokument o takim numerze"_t + (is_receivable() ? "." : "")};
    if (!is_receivable())
        about.push_back("dla kontrahenta " + skrot_ + ".");
    // The question is whether to go back to editing, hence the negation: a yes gives false and
    // keeps the form open.
    return !confirm(true, "Chcesz powro`cic` do edycji dokumentu?"_t, about);
}

// Asks for the base of a correction. Any other document keeps the one that it names, unless its type has changed.
bool DocumentForm::name_base()
{
    // An empty date still counts as a value: the user has left the base out and the save goes on.
    // Only a missing result stops it.
    if (corrects())
        return Jaka_korekta(edited_, base_).has_value();
    // Restored from before_ rather than left alone, since an earlier attempt to save may have
    // written a base into edited_ while a correction type was chosen.
    const bool has_other_type = edited_.dokument() != before_.dokument();
    edited_.dokument_r = has_other_type ? "" : before_.dokument_r();
    edited_.nr_dow_r = has_other_type ? "" : before_.nr_dow_r();
    return true;
}

// Compares the five parts that make up the name. An empty result means that the entry keeps its
// name, and ask_about_earlier() then asks nothing.
Lines DocumentForm::changes_of_name() const
{
    using table::Rozrach;
    const std::pair<TextField Rozrach::*, Text> parts[]{
        {&Rozrach::kontrahent, "Zmieniono kontrahenta."_t},
        {&Rozrach::dokument, "Zmieniono symbol dokumentu."_t},
        {&Rozrach::nr_dowodu, "Zmieniono numer dokumentu."_t},
        {&Rozrach::dokument_r, "Zmieniono symbol dok., kto`rego dotyczy korekta."_t},
        {&Rozrach::nr_dow_r, "Zmieniono nr dok., kto`rego dotyczy korekta."_t},
    };
    Lines changes;
    for (const auto& [part, change] : parts)
        if ((edited_.*part)() != (before_.*part)())
            changes.emplace_back(change);
    return changes;
}

// A changed name makes another entry, so the user decides whether the old one goes.
bool DocumentForm::ask_about_earlier()
{
    // Set afresh on each attempt: a previous one may have ended in the form again after the user
    // chose to keep the old entry or was told of lost payments.
    replaced_ = stored_;
    unpaid_.reset();
    Lines about = changes_of_name();
    if (about.empty())
        return true;
    if (edited_.kontrahent() != before_.kontrahent() || edited_.waluta() != before_.waluta()) {
        table::Rozrach entry;
        entry.go(stored_);
        // Read from the stored entry, not from before_, so that write() can notice a payment made
        // after the user was told of the loss.
        unpaid_ = value_less_payments(entry);
        std::ranges::copy(loss_of_payments(entry), std::back_inserter(about));
    }
    // Numbered from 1 to match the lines offered. An answer other than these two leads back to the
    // form.
    enum Answer { removed = 1, kept };
    const int answer = choose("Czy usuna`c` stary zapis ?"_t, {"Tak", "Nie", "Powro`t do edycji"_t}, removed, about);
    if (answer == kept)
        replaced_ = 0;
    return answer == removed || answer == kept;
}

// False keeps the form open.
bool DocumentForm::save()
{
    const Lines warning = corrects() ? other_base_warning(edited_, base_) : Lines{};
    const std::string question = "Czy zapisac` dane ?"_t;
    // The warning about the base takes the place of the plain question. The old entry is asked
    // about only after a yes, and by then ask_about_earlier() has set replaced_ for write().
    if (!(warning.empty() ? ask(question) : confirm(false, question, warning)) || (use_ == FormUse::edit && !ask_about_earlier()))
        return false;
    saved_ = write();
    return !saved_.documents.empty();
}

Registered DocumentForm::write()
{
    // Goes with the entry so that registration can compare the stored one with what the user saw.
    // The payments count only if unpaid_ was set. It captures `this`, so it may be called only
    // while the form exists.
    const auto is_as_seen = [this](const table::Rozrach& entry) {
        return terms_of(entry) == terms_of(before_) && (!unpaid_ || *unpaid_ == value_less_payments(entry));
    };
    const SettlementEntry document{.oper_kier = edited_.oper_kier(),
                                   .dokument = edited_.dokument(),
                                   .nr_dowodu = edited_.nr_dowodu(),
                                   .kontrahent = edited_.kontrahent(),
                                   .waluta = edited_.waluta(),
                                   .wartosc = wartosc_,
                                   .wartosc_n = wartosc_n_,
                                   .kw_podatku = edited_.kw_podatku(),
                                   .data_dok = edited_.data_dok(),
                                   .data_plat = edited_.data_plat(),
                                   .data_wpl = edited_.data_wpl(),
                                   .data_sp = edited_.data_sp(),
                                   .forma_plat = edited_.forma_plat(),
                                   .uwagi = edited_.uwagi(),
                                   .dokument_r = edited_.dokument_r(),
                                   .nr_dow_r = edited_.nr_dow_r(),
                                   .zaklad = {},
                                   .vat_odn = {},
                                   .replaced = replaced_,
                                   .is_as_seen = is_as_seen};
    // An edited instalment is registered as the single entry that it is, without being split
    // again.
    if (!in_instalments() || use_ == FormUse::edit)
        return register_documents({document});
    // One amount is zero, so the larger is the one filled in, provided that it is positive:
    // 1200.00 and 0.00 give 1200.00. When replaces_whole_sale() says no, the empty result makes
    // save() return false, and the form stays open with its data.
    const auto instalments = instalments_of(document, pytaj_o_raty(std::max(wartosc_, wartosc_n_)));
    return replaces_whole_sale(instalments) ? register_documents(instalments) : Registered{};
}

void DocumentForm::run()
{
    form_.run();
    if (saved_.documents.empty())
        return;
    // A zloty amount in a foreign document was converted on registration. The rate is recovered
    // from both values, so 430.00 zl registered as 100.00 EUR gives 4.30, and posting uses that
    // rate too.
    const bool is_converted = wartosc_ != zero_zl && !is_pln(edited_.waluta());
    post_document(saved_, is_converted ? std::optional{wartosc_ / saved_.value} : std::nullopt);
}

}

// Emptiness is tested before order, and the first failure ends the check, so the user gets one
// message at a time. A due date equal to the document's date passes.
bool ok_daty(Date data_dok, Date data_plat, Date data_wpl)
{
    if (data_plat.empty())
        return refuse({"Data pl`atnos`ci nie mox`e byc` pusta !"_t});
    if (data_plat < data_dok)
        return refuse({"Data pl`atnos`ci musi byc` wie`ksza lub ro`wna"_t, "dacie wprowadzenia dokumentu !"});
    return ok_data_wpl(data_dok, data_wpl);
}

void dodaj_nowy(std::string_view side, std::string_view contractor)
{
    DocumentForm{FormUse::new_document, table::Rozrach{}, side, contractor}.run();
}

// The side is left empty because the constructor reads it only for a new document; a copy or an
// edit keeps that of the given one.
void copy_document(const table::Rozrach& original, std::string_view contractor)
{
    DocumentForm{FormUse::copy, original, {}, contractor}.run();
}

void edit_document(const table::Rozrach& document, std::string_view contractor)
{
    DocumentForm{FormUse::edit, document, {}, contractor}.run();
}

}
