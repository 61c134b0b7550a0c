/*
 * Runs the form in which a cash or bank document is added or edited, and saves it. The user types
 * into a detached copy; the stored record is written only after the checks and a question have
 * passed. Fields are laid out in stages, as later ones depend on earlier answers: the number on
 * the symbol, the VAT on the split payment. The paid document may be typed or picked from the
 * contractor's unpaid ones, which also fills in its number and date and, from the amount field,
 * the sum.
 */
#include "cashbank/documents/document_form.h"

#include "cashbank/documents/number_items.h"
#include "cashbank/documents/printing.h"
#include "cashbank/documents/sending.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "contractors/contractors.h"
#include "currency/rate_register.h"
#include "currency/rates.h"
#include "documents/picker.h"
#include "documents/types.h"
#include "exchange/track_trace/activation.h"
#include "exchange/track_trace/cash_receipt.h"
#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "platform/text/number.h"
#include "settlements/payments/unpaid_documents.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "suite/settings/cash_settings.h"
#include "tables/kontrahe.h"
#include "tables/rozrach.h"

#include <algorithm>
#include <tuple>

namespace dorva {

std::string DocumentPeriod::key() const
{
    // May 2024 gives "202405" and the whole year, month 0, gives "2024". Either is the beginning
    // of a date's key, which is how dates and lists are held to the period.
    return str_zero(year, 4) + (month == 0 ? "" : str_zero(month, 2));
}

std::string DocumentPeriod::text() const
{
    return (month == 0 ? "" : calendar_month_name(month) + " ") + str_zero(year, 4);
}

namespace {

constexpr int top = 6;
constexpr std::string_view fine_picture = "9 999 999 999.9999";

// A date of another period is refused, and moved into this one.
bool Spr_ksg(DateField& day, const DocumentPeriod& period)
{
    if (day.empty())
        return refuse({"Data dokumentu nie mox`e byc` pusta !"_t});
    if (day().key().starts_with(period.key()))
        return true;
    // The day is corrected before the refusal, so the user finds an acceptable date in the field
    // and can simply go on.
    day = period.same_day(day());
    return refuse({"Nieprawidl`owo wprowadzona data dokumentu."_t,
                   (period.month == 0 ? "Rok wybrany "_t : "Rok i miesia`c wybrany "_t) + period.text() + " !"});
}

// Checks the symbol of the paid document. With `walid`, and for one that cannot be paid, the user picks a type.
bool Spr_dok_zewn(bool walid, TextField& symbol, const table::Kasa& kasa)
{
    if (!walid && symbol.empty())
        return true;
    table::Dokument type;
    const auto find = [&](std::string_view sought) { return find_document_type(type, p_przds(), p_zkld(), sought); };
    // find leaves the type on the record it found, and the checks below read it from there. A
    // picked type goes through them as well, so a payment chosen from the list is still refused.
    if (walid || !find(symbol()) || type.rozrach() == settlement_meaning::payment) {
        const auto picked = offer_document_types(symbol());
        if (!picked || !find(*picked))
            return false;
    }
    if (type.rozrach() == settlement_meaning::payment)
        return refuse({"Dokumentem zewne`trznym nie mox`e byc` dokument zapl`aty !"_t});
    // True for both mismatches: a foreign currency type in a PLN register, and a type that is not
    // one in a register of another currency.
    if ((type.dewizy() == "1") == (kasa.waluta() == "PLN"))
        return refuse({"Dokument zewne`trzny ma nieprawidl`owy status"_t, "\"Czy dok. dewizowy:\" !"});
    symbol = type.dokument;
    return true;
}

// One showing of the form. It holds references to the caller's register, document and entry, so
// these must outlive it, and its handlers capture this, so it must stay where it was built.
// Members are initialised in the order of their declaration, and the later ones use the earlier:
// the form's height needs offers_split_, and numbering_ needs form_ and edited_.
class DocumentForm {
public:
    DocumentForm(bool is_new, table::Kasa& kasa, table::KasaObr& document, const DocumentEntry& entry);
    bool run() { return form_.run() != key::esc; }

private:
    void propose();
    void add_heading();
    void add_amounts();
    void add_split_payment();
    void add_paid_document(int row);

    std::string own_direction() const { return direction_of(kasa_, edited_.dokument()); }
    bool has_contractor() const { return is_contractor(edited_.kontrahent()); }
    bool has_symbol() const { return !edited_.dokument.empty() || refuse({"Symbol dokumentu musi byc` wypel`niony !"_t}); }
    bool is_prepayment() const;
    // Before the last stage, Esc and Page Up close a bank's form without a question, and go on to the list.
    bool leaves_at_once() const { return offers_split_ && !form_.in_last_stage(); }

    template <class Value> void offer_unpaid_documents(Item<Value>& item);
    void take_unpaid_document(std::string_view side, bool with_amounts);
    void complete_text();

    bool has_sound_paid_symbol();
    bool K_spr_daty(Date paid) const;
    bool is_complete() const;
    bool has_sound_paid_document();
    bool agrees_to_save() const;
    bool save();

    const bool is_new_;
    table::Kasa& kasa_;
    table::KasaObr& document_;
    const DocumentEntry& entry_;
    const bool offers_split_ = kasa_.typ() == register_kind::bank && is_pln(kasa_.waluta());
    // Takes what is typed. Leaving the form with Esc therefore needs no undoing in document_.
    table::KasaObr edited_ = detached(document_);
    std::string skrot_;
    std::string given_symbol_; // of the paid document: the stored one, or that of the picked document
    // Keeps the VAT while the split payment is answered with no, so that a change back to yes
    // brings it back.
    Money proposed_vat_;
    bool has_completed_text_ = false;
    Form form_;
    NumberItems numbering_;
};

DocumentForm::DocumentForm(bool is_new, table::Kasa& kasa, table::KasaObr& document, const DocumentEntry& entry)
    : is_new_{is_new}, kasa_{kasa}, document_{document}, entry_{entry},
      form_{{top, 2, top + (offers_split_ ? 15 : 13), 75},
            is_new ? "Nowy" : "Edycja",
            (entry.kontrahent ? "" : "F2/F3/F4-Kontrah.,") +
                "F2-Dok.,F3/F4-Dok. nie zapl`.,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t},
      numbering_{form_, kasa, edited_, {entry.types, top + 2}}
{
    // Must come first: propose clears the copy, and would wipe out the text and the contractor set
    // below.
    if (is_new_)
        propose();
    if (edited_.tresc.empty())
        edited_.tresc = "zapl`ata za"_t;
    // A contractor given by the caller wins over the one proposed from the earlier document.
    if (entry.kontrahent)
        edited_.kontrahent = *entry.kontrahent;
    // Read after propose, so that a new document starts with the values proposed for it and not
    // with those of the record passed in.
    proposed_vat_ = edited_.kwota_vat();
    given_symbol_ = edited_.dok_zewn();

    add_heading();
    add_amounts();
    if (offers_split_)
        add_split_payment();
    // The split payment takes two rows, so without it what follows moves up from row 10 to 8, just
    // as the frame shrinks from 15 to 13.
    const int row = top + (offers_split_ ? 10 : 8);
    add_paid_document(row);
    form_.field(row + 2, 4, "Tres`c`: "_t, edited_.tresc).enter([this] { complete_text(); });
    form_.field(row + 4, 4, "Uwagi: ", edited_.uwagi);

    form_.on(key::shift_f6, [this] { Stan_kasy(kasa_); });
    form_.on(key::page_up, [this] {
        if (leaves_at_once() && !form_.in(&edited_.data_ksg) && !form_.in(numbering_.symbol_item())) {
            // The key is put back before the form ends, so that the list which opened the form
            // receives it and turns its page.
            push_key(key::page_up);
            form_.end(key::esc);
        } else {
            form_.go_to(&edited_.data_ksg);
        }
    });
    form_.abandon([this] {
        if (leaves_at_once()) {
            push_key(key::esc);
            return true;
        }
        form_.go_to(&edited_.data_ksg);
        return leave_form();
    });
    // Checks run from left to right and stop at the first that fails, so the question is asked
    // only about a sound document and nothing is saved without a yes. The cursor goes to the date
    // beforehand, which is where a refusal leaves the user.
    form_.accept([this] {
        form_.go_to(&edited_.data_ksg);
        // The VAT may not exceed the amount: with 23.00 stored and the amount lowered to 20.00, it
        // becomes 20.00.
        if (!is_new_ && !offers_split_) // a payment may have brought VAT that this form has no field for
            edited_.kwota_vat = std::min(document_.kwota_vat(), edited_.kwota());
        return is_complete() && has_sound_paid_symbol() && has_sound_paid_document() && agrees_to_save() && save();
    });
}

void DocumentForm::propose()
{
    table::KasaObr earlier;
    // The document added last in this entry is the pattern. If there is none, or it has been
    // deleted, the last number of the period is taken. With kas_popdan off nothing is sought, and
    // the plain defaults below apply.
    if (kas_popdan() && (!earlier.go(entry_.last_added) || earlier.deleted()))
        in_register(entry_.period.month == 0 ? earlier.by_year_and_number : earlier.by_month_and_number, kasa_,
                    entry_.period.key())
            .last();
    edited_.clear();
    // Without a pattern a PLN register proposes its own type in capitals as the symbol; a register
    // in another currency proposes none, and the user has to give it.
    edited_.dokument = earlier.at_record() ? earlier.dokument() : is_pln(kasa_.waluta()) ? upper(kasa_.typ()) : "";
    // The pattern may come from another period, so its date is moved into this one.
    edited_.data_ksg = entry_.period.same_day(earlier.at_record() ? earlier.data_ksg() : working_day());
    edited_.kontrahent = earlier.at_record() ? earlier.kontrahent() : no_contractor;
}

void DocumentForm::add_heading()
{
    form_.field(top + 2, 4, "Data: ", edited_.data_ksg).leave([this] {
        // One order of the list shows the documents of every period, and an edit must not move them into this one.
        return (!is_new_ && edited_.data_ksg() == document_.data_ksg()) || Spr_ksg(edited_.data_ksg, entry_.period);
    });
    // The number depends on the type of document, so it is offered only after the symbol has
    // passed its stage; the next stage ends only with a free number.
    if (is_new_) {
        auto& symbol = numbering_.add_symbol(21, "Dokument: ");
        for (const int key : {key::f2, key::f3, key::f4})
            symbol.on(key, [this] { numbering_.list_types(); });
        form_.end_stage([this] { return has_symbol() && numbering_.has_type(); });
        numbering_.add_number(35);
        form_.end_stage([this] { return numbering_.has_free_number(); });
        return;
    }
    // Symbol and number of a stored document are shown as labels, and so cannot be edited.
    form_.label(top + 2, 21, "Dokument: ");
    form_.label(top + 2, 31, edited_.dokument(), Colour::bold);
    form_.label(top + 2, 35, "Numer: ");
    form_.label(top + 2, 42, daj_nr_15(edited_.nr_dowodu()), Colour::bold);
    form_.end_stage([this] { return has_symbol(); });
}

void DocumentForm::add_amounts()
{
    table::Kontrahe contractor;
    contractor.by_number.seek(p_przds, edited_.kontrahent);
    // A member and not a local, because the field goes on using it after this method has ended,
    // and the warning about an unknown paid document quotes it.
    skrot_ = contractor.skrot();
    contractor_field(form_, top + 4, 4, "Kontrahent: ", skrot_, edited_.kontrahent).editable([this] {
        return !entry_.kontrahent;
    });
    offer_unpaid_documents(form_.field(top + 6, 4, "Wartos`c`: "_t, edited_.kwota).picture(money_picture));

    if (is_pln(kasa_.waluta()))
        return;
    auto& zloty = form_.field(top + 6, 32, "PLN:", edited_.pln).picture(fine_picture);
    // Zero is let through, here and in is_complete; only a negative value is refused.
    zloty.leave([this] { return edited_.pln() >= zero_zl; });
    for (const int key : {key::f2, key::f3, key::f4})
        zloty.on(key, ed_walut);
}

// The question is a stage of its own.
void DocumentForm::add_split_payment()
{
    form_.end_stage();
    form_.field(top + 8, 4, "Rozdzielna pl`atnos`c`: "_t, edited_.split_pay).leave([this] {
        // With a proposal of 23.00, no puts 0.00 in the field below and yes puts 23.00 back.
        edited_.kwota_vat = edited_.split_pay() ? proposed_vat_ : zero_zl;
        return true;
    });
    // The amount of VAT starts the last stage, because whether it can be edited depends on the
    // answer just given. From here on Esc and Page Up no longer close the form at once.
    form_.end_stage();
    form_.field(top + 8, 30, "Kwota podatku:", edited_.kwota_vat)
        .at(top + 8, 46)
        .picture(fine_picture)
        .editable([this] { return edited_.split_pay(); })
        .leave([this] {
            proposed_vat_ = edited_.kwota_vat();
            return proposed_vat_ >= zero_zl;
        });
}

void DocumentForm::add_paid_document(int row)
{
    // A prepayment has no document to point at yet, so number and date stay closed for it, as they
    // do without a contractor.
    const auto has_number = [this] { return has_contractor() && !is_prepayment(); };
    offer_unpaid_documents(form_.field(row, 4, "Dok. zewn.: ", edited_.dok_zewn)
                               .editable([this] { return has_contractor(); })
                               .leave([this] { return has_sound_paid_symbol(); })
                               .on(key::f2, [this] { Spr_dok_zewn(true, edited_.dok_zewn, kasa_); }));
    form_.field(row, 21, "Nr zewn.: ", edited_.nr_zewn).picture("@S15").editable(has_number);
    form_.field(row, 48, "Data zewn.: ", edited_.data_zewn).editable(has_number).leave([this] {
        return K_spr_daty(edited_.data_zewn());
    });
}

bool DocumentForm::is_prepayment() const
{
    table::Dokument type;
    // An unknown or empty symbol does not count as a prepayment.
    return find_document_type(type, p_przds(), p_zkld(), edited_.dok_zewn()) && type.rozrach() == settlement_meaning::prepayment;
}

// F3 lists the contractor's documents of the payment's own side, F4 those of the other one.
template <class Value> void DocumentForm::offer_unpaid_documents(Item<Value>& item)
{
    // Decided by the type of the field: from the amount the sums are taken over too, from the
    // symbol only what identifies the document.
    constexpr bool with_amounts = std::same_as<Value, MoneyField>;
    item.on(key::f3, [this] { take_unpaid_document(own_direction(), with_amounts); });
    item.on(key::f4, [this] { take_unpaid_document(direction::opposite(own_direction()), with_amounts); });
}

void DocumentForm::take_unpaid_document(std::string_view side, bool with_amounts)
{
    if (!has_contractor())
        return;
    const auto is_payable = [this](const table::Rozrach& document) {
        return document.do_zaplaty() != zero_zl && same_currency(document.waluta(), kasa_.waluta());
    };
    // From the amount field documents of any symbol are listed; from the symbol field, the one
    // typed there narrows the list. The fields typed so far are handed over as well.
    const auto picked = nie_zaplacone({.oper_kier = std::string{side},
                                       .kontrahent = edited_.kontrahent(),
                                       .symbol = with_amounts ? "" : edited_.dok_zewn(),
                                       .is_offered = is_payable,
                                       .until = edited_.data_ksg(),
                                       .dokument = edited_.dok_zewn(),
                                       .nr_dowodu = edited_.nr_zewn(),
                                       .data_dok = edited_.data_zewn()});
    table::Rozrach unpaid;
    if (!picked || !unpaid.go(picked->document))
        return;
    // Remembering the picked symbol lets has_sound_paid_symbol accept it without asking for its
    // type again.
    edited_.dok_zewn = given_symbol_ = unpaid.dokument();
    edited_.nr_zewn = unpaid.nr_dowodu;
    edited_.data_zewn = unpaid.data_dok;
    if (with_amounts) {
        // What is left to pay may be negative, but the amount of a payment must be above zero:
        // -50.00 is entered as 50.00.
        edited_.kwota = abs(unpaid.do_zaplaty());
        // Only a proposal: it reaches the document if the user answers yes to the split payment.
        proposed_vat_ = abs(unpaid.kw_pod_doz());
    }
}

// The text of a new document names the paid one, once.
void DocumentForm::complete_text()
{
    const bool names_any = !edited_.dok_zewn.empty() || !edited_.nr_zewn.empty() || !edited_.data_zewn.empty();
    // The flag takes its new value before the old one is tested. Passing through the field again
    // therefore does not add the same words twice, but emptying the three fields and filling them
    // later does complete the text once more.
    if (std::exchange(has_completed_text_, names_any) || !is_new_)
        return;
    const std::string day = edited_.data_zewn.empty() ? "" : " (" + edited_.data_zewn().text() + ")";
    // A document FV 7/2024 puts "FV 7/2024" and its date in brackets after the words already
    // typed. A prepayment replaces those words altogether.
    edited_.tresc = is_prepayment() ? std::string{"przedpl`ata"_t}
                                    : join({trim(edited_.tresc()), trim(edited_.dok_zewn()), trim(edited_.nr_zewn())}, " ") + day;
}

// Only what the user has typed is checked: the receipt of a prepayment in euro is stored with a symbol that would be refused.
bool DocumentForm::has_sound_paid_symbol()
{
    return edited_.dok_zewn() == given_symbol_ || Spr_dok_zewn(false, edited_.dok_zewn, kasa_);
}

// A payment is not dated before the document that it pays, unless the installation allows that.
bool DocumentForm::K_spr_daty(Date paid) const
{
    return p_wcz_zap() || edited_.data_ksg() >= paid ||
           refuse({"Data zapl`aty dokumentu "_t + words_for(kasa_.typ()).of_document,
                   "jest wczes`niejsza nix` data dokumentu zewne`trznego !"_t});
}

bool DocumentForm::is_complete() const
{
    // The order matters, as only the first fault is reported. The amount must be above zero, while
    // its value in PLN may be zero.
    const std::pair<bool, Text> faults[]{
        {edited_.dokument.empty(), "Wprowadz` symbol dokumentu !"_t},
        {edited_.nr_dowodu.empty(), "Wprowadz` numer dokumentu !"_t},
        {edited_.data_ksg.empty(), "Wprowadz` date` dokumentu !"_t},
        {edited_.tresc.empty(), "Wprowadz` tres`c` dokumentu !"_t},
        {edited_.kwota() <= zero_zl, "Kwota musi byc` wie`ksza od zera !"_t},
        {edited_.pln() < zero_zl, "Kwota w PLN musi byc` wie`ksza lub ro`wna zero !"_t},
    };
    for (const auto& [is_there, fault] : faults)
        if (is_there)
            return refuse({fault});
    return true;
}

// A document that settlements know gives its own date; of any other the user is only warned.
bool DocumentForm::has_sound_paid_document()
{
    // Without a symbol, or with a prepayment, a number and date left from earlier typing would
    // point at nothing, so they are dropped.
    if (edited_.dok_zewn.empty() || is_prepayment()) {
        edited_.nr_zewn = "";
        edited_.data_zewn = Date{};
        return true;
    }
    table::Rozrach paid;
    const auto is_on = [&](std::string_view side) {
        Range namesakes = paid.by_number.range(p_przds, p_zkld, side, edited_.dok_zewn, edited_.nr_zewn, edited_.kontrahent);
        // A document of the typed date is preferred; failing that, the first of the same symbol,
        // number and contractor will do. Either way paid is left on the record found, and the
        // lines below read its date.
        return namesakes.where([&] { return paid.data_dok() == edited_.data_zewn(); }).first() || namesakes.first();
    };
    // The own side is searched first, and the opposite one only if that finds nothing, so paid
    // stays on the first match.
    if (!is_on(own_direction()) && !is_on(direction::opposite(own_direction()))) {
        table::Kontrahe contractor;
        contractor.by_number.seek(p_przds, edited_.kontrahent);
        message({"Dla kontrahenta o skro`cie: "_t + skrot_ + "  i nazwie:", trim(contractor.nazwa()),
                 "brak w rozrachunkach dokumentu zewne`trznego !"_t});
        // The user may go on, as the document may be one that settlements do not hold; the typed
        // date is kept.
        return true;
    }
    // Tested again although the field was checked on leaving, since the date in settlements may
    // differ from the typed one and is about to replace it.
    if (!K_spr_daty(paid.data_dok()))
        return false;
    edited_.data_zewn = paid.data_dok;
    return true;
}

bool DocumentForm::agrees_to_save() const
{
    const auto money_of = [](const table::KasaObr& document) {
        return std::tuple{document.kwota(), document.kwota_vat(), document.kontrahent(), document.data_ksg()};
    };
    document_.refresh(); // a collective posting may have sent it since the form was opened
    // Only a change of amount, VAT, contractor or date calls for the warnings. A corrected text or
    // note gives none, and neither does a new document.
    Lines warnings = is_new_ || money_of(edited_) == money_of(document_) ? Lines{} : what_stays_where_sent(document_);
    if (!warnings.empty())
        warnings.emplace(warnings.begin(), "Zmiana nie obejmie tego, co jux` przesl`ano."_t);
    return ask("Czy zapisac` dane ?"_t, true, warnings);
}

bool DocumentForm::save()
{
    // Handed to save_cash_document as the step that moves the typed values into the record it is
    // given.
    const auto write = [this](table::KasaObr& document) { take_typed(document, edited_); };
    const auto kind = is_new_ ? DocumentChange::add : DocumentChange::change;
    // After a failed save nothing below may run: no report, log entry or printout is made of a
    // document that was not stored.
    if (!save_cash_document(kasa_, document_, {kind, write, edited_.data_ksg(), entry_.currency}))
        return false;
    // Only receipts are reported, after an edit as well as after an addition; logging and printing
    // are for new documents alone.
    if (own_direction() == direction::receipt) {
        ttr_ini(false);
        report_cash_receipt(document_);
    }
    if (is_new_) {
        log_cash_operation();
        Druk_dok(kasa_, document_);
    }
    return true;
}

}

bool Dane_dok(bool dodaj, table::Kasa& kasa, table::KasaObr& document, DocumentEntry& entry)
{
    const bool saved = DocumentForm{dodaj, kasa, document, entry}.run();
    // The next new document takes this one as its pattern, in propose. An edit does not move the
    // mark.
    if (saved && dodaj)
        entry.last_added = document.number();
    return saved;
}

}
