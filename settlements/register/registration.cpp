/*
 * Brings a batch of entries into the register in two phases. First the entries are checked and the
 * user is asked about documents of the same name; then one transaction locks the records, makes
 * sure that the answers still fit, and writes. What prepare() finds (`registered_`, `seen_`,
 * `unpaid_`, `how_`) steers write(), so their order is fixed; report(), show() and
 * offer_prepayments() follow the commit. If another station has interfered, the batch starts again
 * from the unchanged entries. Whatever has to be deleted goes through one `Removal`, which keeps
 * its messages until the change is over.
 */
#include "settlements/register/registration.h"

#include "contractors/picks.h"
#include "currency/conversion.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/next_number.h"
#include "settlements/payments/prepayments.h"
#include "settlements/register/amounts.h"
#include "settlements/register/base_document.h"
#include "settlements/register/removal.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/program_options.h"
#include "tables/kontrahe.h"

#include <algorithm>
#include <deque>
#include <iterator>
#include <utility>

namespace dorva {

namespace {

// In grosze: 99,999,999,999.99 is the largest amount that is let through.
constexpr Money largest = Money::from_grosze(99'999'999'999'99);
constexpr Text not_possible = "Brak mox`liwos`ci zapisu do rozrachunko`w."_t;
constexpr Text not_done = "Zapis danych do rozrachunko`w nie nastapil` !"_t;

// The limit holds for both signs, since a correction may be negative. The field name goes into the
// message.
bool fits_field(Money amount, std::string_view field)
{
    return abs(amount) <= largest || refuse({"Przekroczona pojemnos`c` pola \""_t + std::string{field} + "\" do zapisu !"});
}

// One document on its way into the register.
class Registration {
public:
    explicit Registration(SettlementEntry entry) : entry_{std::move(entry)} { record_.clear(); }

    bool prepare();                                    // all checks and questions; false: refused, or the user gives up
    bool write(Transaction& change, Removal& removal); // as the user has answered
    bool has_changed() const;                          // another station has changed what the questions were about
    bool offer_prepayments();                          // false: the user wants no more offers
    void show() const;                                 // puts the cursor `rozrach` on it
    void report(Registered& result) const;

private:
    // `replace` gives the registered entry new terms, and it keeps its payments; `renew` removes it with them, and adds another.
    enum class Update { none, add, merge, replace, renew };

    bool names_document();
    bool is_edited_as_seen() const;
    bool is_admitted();
    bool take_value();
    void owe(Money value);
    Range namesakes(table::Rozrach& document) const;
    Range of_year(table::Rozrach& document) const;
    bool find_by_name(table::Rozrach& document) const;
    bool find(table::Rozrach& document) const;
    // 500 in the register and -500 in the entry cancel each other. Currencies are not compared
    // here; the searches see to that.
    bool cancels(const table::Rozrach& document) const { return document.wartosc() + record_.wartosc() == zero_zl; }
    bool may_lack_base() const;
    Update choose_update() const;
    Update ask_how() const;
    bool may_cancel() const;
    // Only these two ways can end without a document: 300 merged with -300 leaves nothing to keep,
    // and a correction of -50 sent again as 50 is removed without a successor. A replaced entry
    // takes the new value, which is not 0.
    bool gives_zero() const { return (how_ == Update::merge || how_ == Update::renew) && cancels(registered_); }
    bool take_over(Transaction& change, Removal& removal, table::Rozrach& edited);
    void inherit(const table::Rozrach& edited, bool is_followed);
    bool release_payments(Transaction& change, table::Rozrach& edited);
    bool put(Transaction& change, Removal& removal);
    bool merge(Transaction& change);
    bool replace(Transaction& change);
    bool add(Transaction& change);
    void add_value(Money value, Money vat);
    void take_notes();
    void describe(table::Rozrach& document) const;

    SettlementEntry entry_;
    table::Rozrach record_ = detached(rozrach); // what the entry says
    table::Rozrach registered_;                 // the one of the same name in the register, if any; after write() this document
    RecordNumber seen_ = 0;                     // its number, when the user was asked
    Money unpaid_;                              // and its value less its payments
    bool is_correction_ = false;
    Update how_ = Update::none;
    std::vector<RecordNumber> payments_; // of the edited entry, on their way to this one
    std::vector<table::Rozrach> former_; // what it takes the place of, as it was
};

bool Registration::prepare()
{
    // The order matters: is_admitted() searches by the name that names_document() puts into
    // `record_`, and take_value() needs the currency in its final spelling.
    if (!names_document() || !is_admitted() || !take_value())
        return false;
    // Comes after take_value(), because find() may have to compare values.
    find(registered_);
    // Kept before choose_update() asks anything, so that has_changed() can later tell whether the
    // answers still fit. With 0, nothing was found and write() has no registered entry to lock.
    seen_ = registered_.number();
    unpaid_ = value_less_payments(registered_);
    how_ = choose_update();
    return how_ != Update::none;
}

// The contractor and the corrected document are part of the name: two corrections with the same
// number but different base documents are not namesakes.
Range Registration::namesakes(table::Rozrach& document) const
{
    return document.by_number.range(record_.przeds, record_.zaklad, record_.oper_kier, record_.dokument, record_.nr_dowodu,
                                    record_.kontrahent, record_.dokument_r, record_.nr_dow_r);
}

// Name and year identify a document, since numbers may begin anew each year.
Range Registration::of_year(table::Rozrach& document) const
{
    return namesakes(document).where([&] { return document.data_dok().year() == record_.data_dok().year(); });
}

// When the year has no such document, the edited entry is found in another one.
bool Registration::find_by_name(table::Rozrach& document) const
{
    // The edited entry comes first within its year, so that a namesake does not hide it. If an
    // entry of 2023 is redated to 2024, a namesake of 2024 is found before it; without one, the
    // third search finds the edited entry itself, and it is replaced in place.
    const auto is_edited = [&] { return document.number() == entry_.replaced; };
    return of_year(document).where(is_edited).first() || of_year(document).first() ||
           namesakes(document).where(is_edited).first();
}

// An entry that another program takes back may be of any year: its value tells which one is meant.
bool Registration::find(table::Rozrach& document) const
{
    // Currency is compared here because is_admitted() has checked only what find_by_name() finds.
    // If -200 is sent and this year has no such document, a namesake of an earlier year with 200
    // is taken; one with 150 is not.
    const auto is_taken_back = [&] { return cancels(document) && same_currency(document.waluta(), record_.waluta()); };
    return find_by_name(document) || (!entry_.ask && namesakes(document).where(is_taken_back).last());
}

// Copies the terms, but no amounts, `vat_odn` or memos, so that replace() and inherit() can run it
// over a filled record without losing those.
void Registration::describe(table::Rozrach& document) const
{
    document.przeds = p_przds();
    document.zaklad = blank(entry_.zaklad) ? p_zkld() : entry_.zaklad;
    document.oper_kier = entry_.oper_kier;
    document.kontrahent = entry_.kontrahent;
    document.dokument = entry_.dokument;
    document.nr_dowodu = entry_.nr_dowodu;
    document.waluta = entry_.waluta;
    document.dokument_r = entry_.dokument_r;
    document.nr_dow_r = entry_.nr_dow_r;
    document.data_dok = entry_.data_dok;
    document.data_plat = entry_.data_plat;
    document.data_wpl = entry_.data_wpl;
    // Without a date the record keeps the one it has.
    if (entry_.data_sp)
        document.data_sp = *entry_.data_sp;
    document.forma_plat = entry_.forma_plat;
    document.uwagi = entry_.uwagi;
}

bool Registration::names_document()
{
    if (number_from(entry_.kontrahent) == 0)
        return refuse({not_possible, "Podano 'pustego' kontrahenta !"});
    if (blank(entry_.nr_dowodu))
        return refuse({not_possible, "Podano pusty numer dokumentu !"});

    table::Dokument type;
    // A quiet entry is turned down without a message here and below: for its sender it is normal
    // that a document type does not settle.
    if (!find_document_type(type, p_przds(), p_zkld(), entry_.dokument))
        return !entry_.quiet && refuse({"Brak w bazie 'DOKUMENTO`W' dokumentu o symbolu "_t + entry_.dokument + ".", not_done});
    if (blank(type.rozrach()) || type.rozrach() == settlement_meaning::none)
        return !entry_.quiet &&
               refuse({"Dokument o symbolu "_t + entry_.dokument + " nie ma znaczenia w rozrachunkach."_t, not_done});

    is_correction_ = type.rozrach() == settlement_meaning::correction;
    // Written into `entry_` before describe() copies it, since the side is part of the name that
    // the searches use.
    if (blank(entry_.oper_kier))
        entry_.oper_kier = type.oper_kier();
    entry_.waluta = upper(entry_.waluta);
    if (is_pln(entry_.waluta))
        entry_.waluta = "PLN";
    describe(record_);
    // Set apart from describe(), because replace() keeps the reference of a registered document
    // that has one.
    record_.vat_odn = entry_.vat_odn;
    return true;
}

// Asked twice: before the questions, to spare the user answers that could not be used, and again
// by has_changed() behind the locks, where the result can be relied on. An entry that replaces
// nothing passes.
bool Registration::is_edited_as_seen() const
{
    table::Rozrach edited;
    return !entry_.replaced ||
           (edited.go(entry_.replaced) && !edited.deleted() && (!entry_.is_as_seen || entry_.is_as_seen(edited)));
}

bool Registration::is_admitted()
{
    table::Rozrach other;
    if (!is_edited_as_seen())
        return refuse({not_possible, changed_meanwhile});
    // find_by_name() is enough here: the wider search of find() accepts nothing in another
    // currency.
    if (find_by_name(other) && !same_currency(other.waluta(), record_.waluta()))
        return refuse({"Podany dokument figuruje w rejestrze !", "Na poprzednim dokumencie jest inny symbol waluty !",
                       "Operacja zapisu dokumentu niemox`liwa !"_t});
    // A quiet entry goes on if a namesake of any year exists. Whether that is the one it means is
    // settled later by find(); if not, choose_update() gives `none`.
    return !entry_.quiet || !namesakes(other).empty();
}

// Finds the value in the document's currency. A foreign amount that was sent wins; otherwise the
// PLN amount is converted at the document's day and side. For a PLN document `wartosc_n` is
// ignored. The VAT amount is taken as it came.
bool Registration::take_value()
{
    if (!fits_field(entry_.wartosc, "wartosc") || !fits_field(entry_.kw_podatku, "kw_podatku"))
        return false;
    Money value = entry_.wartosc;
    if (!is_pln(entry_.waluta) && entry_.wartosc_n != zero_zl) {
        value = entry_.wartosc_n;
    } else if (!is_pln(entry_.waluta) && value != zero_zl) {
        const auto converted = przelicz_na_walute(value, {.currency = entry_.waluta, .day = entry_.data_dok}, entry_.oper_kier);
        if (!converted)
            return false;
        value = converted->amount;
    }
    // Also reached when a conversion gives 0. An entry of value 0 could not be told from one that
    // has been cancelled.
    if (value == zero_zl)
        return !entry_.quiet && refuse({not_possible, "Wartos`c` przesyl`ana wynosi 0 !"_t});
    owe(value);
    // Checked again, since a converted or foreign amount may be larger than the PLN amount tested
    // above: at 0.02 PLN a unit, 1,000 PLN become 50,000.
    return fits_field(value, "wartosc");
}

// Nothing is paid yet, so what is left to pay equals the whole: 1,230 with 230 VAT gives 1,230 and
// 230 in both pairs. Payments are deducted when put() settles them.
void Registration::owe(Money value)
{
    record_.wartosc = value;
    record_.do_zaplaty = value;
    record_.kw_podatku = entry_.kw_podatku;
    record_.kw_pod_doz = entry_.kw_podatku;
}

// Only `quiet` silences this question; an entry with `ask` false can still raise it. The search
// for the base comes late in the chain, and the user is asked only if it fails.
bool Registration::may_lack_base() const
{
    table::Rozrach base;
    return entry_.quiet || !corrections_count() || blank(entry_.nr_dow_r) || find_base_of(record_, base) ||
           confirm(false, "Czy zapisac` dane ?"_t, {"Nie znaleziono dokumentu bazowego, kto`rego dotyczy korekta !"_t});
}

Registration::Update Registration::choose_update() const
{
    // An entry that takes its document back needs no base document, as nothing of it will remain.
    const bool is_taken_back = !entry_.ask && registered_.at_record() && cancels(registered_);
    if (!is_taken_back && !may_lack_base())
        return Update::none;
    // Quiet entries update but do not add.
    if (!registered_.at_record())
        return entry_.quiet ? Update::none : Update::add;
    if (is_correction_ && !entry_.ask) // a program that sends a correction again sends its payments again too; a user does not
        return Update::renew;
    // The search has met the edited entry itself, so there is nothing to ask: the user has already
    // chosen to change it.
    if (registered_.number() == entry_.replaced)
        return Update::replace;
    // The sums are tested for a merge alone, since a new value has passed fits_field() already: 60
    // billion and 50 billion each fit, but 110 billion do not. may_cancel() comes last, so that
    // the user is not asked about payments for a merge that is refused anyway.
    const Update how = entry_.ask ? ask_how() : Update::merge;
    const bool possible =
        how != Update::merge || (fits_field(registered_.wartosc() + record_.wartosc(), "wartosc") &&
                                 fits_field(registered_.kw_podatku() + record_.kw_podatku(), "kw_podatku") && may_cancel());
    return possible ? how : Update::none;
}

// Replacing is proposed first. An answer other than the first two gives `none`, which makes
// prepare() fail and stops the whole batch.
Registration::Update Registration::ask_how() const
{
    table::Kontrahe contractor;
    contractor.by_number.seek(p_przds, registered_.kontrahent);
    enum Answer { merged = 1, replaced };
    const int answer =
        choose("Sposo`b aktualizacji rozrachunko`w:"_t,
               {"Pol`a`czyc` zapisy"_t, "Zasta`pic` poprzedni zapis nowym"_t, "Rezygnacja"}, replaced,
               {"Dokument " + registered_.dokument() + " o nr " + trim(registered_.nr_dowodu()) + " dla kontrahenta",
                first(trim(contractor.nazwa()), 60),
                "figuruje w rejestrze rozrachunko`w roku: "_t + str_zero(registered_.data_dok().year(), 4)});
    return answer == merged ? Update::merge : answer == replaced ? Update::replace : Update::none;
}

// When two amounts give 0, both entries go. Nobody has agreed yet to lose their payments.
bool Registration::may_cancel() const
{
    table::Rozrach edited;
    if (!entry_.ask || !cancels(registered_))
        return true;
    // The edited entry matters too: when the result is 0, take_over() does not release its
    // payments, and they are removed with it. It is looked at only if the registered one loses
    // nothing, because the warning is the same.
    Lines loss = loss_of_payments(registered_);
    if (loss.empty() && edited.go(entry_.replaced))
        loss = loss_of_payments(edited);
    if (loss.empty())
        return true;
    loss.emplace(loss.begin(), "Po pol`a`czeniu zapiso`w wartos`c` dokumentu wynosi 0."_t);
    return confirm(false, "Czy skasowac` pozycje` ?"_t, loss);
}

// Repeats the search of prepare() and compares. Another number means that a namesake has come or
// gone; another balance, say 60 instead of 100, that a payment was booked meanwhile. write() asks
// behind its locks, and register_documents() asks again after a failure, to tell a conflict from
// other causes.
bool Registration::has_changed() const
{
    table::Rozrach now;
    find(now);
    return now.number() != seen_ || value_less_payments(now) != unpaid_ || !is_edited_as_seen();
}

bool Registration::write(Transaction& change, Removal& removal)
{
    table::Rozrach edited;
    // The contractor is locked first, then the edited entry, then the registered one.
    // has_changed() has to stand last: before the locks its answer could be out of date at once.
    if (!lock_contractor(change, record_.kontrahent()) || (entry_.replaced && !change.lock(edited, entry_.replaced)) ||
        (seen_ && !change.lock(registered_, seen_)) || has_changed())
        return false;
    // Copied before anything is altered, since report() hands these out as the former state. If
    // the edited entry is also the registered one, it is listed once.
    if (entry_.replaced)
        former_.push_back(detached(edited));
    if (seen_ && seen_ != entry_.replaced)
        former_.push_back(detached(registered_));
    // Has to precede the writing: it fills `record_` with what the edited entry passes on and
    // collects the payments that put() settles.
    if (entry_.replaced && !take_over(change, removal, edited))
        return false;
    return gives_zero() ? removal.remove(change, registered_) : put(change, removal);
}

// An edited entry of another name is removed. Before that it hands on what belongs to it; payments, corrections and interest only
// to the same contractor and in the same currency.
bool Registration::take_over(Transaction& change, Removal& removal, table::Rozrach& edited)
{
    const bool is_followed = edited.kontrahent() == record_.kontrahent() && same_currency(edited.waluta(), record_.waluta());
    if (is_followed && !redirect_interest(change, edited, record_))
        return false;
    // Same record, so there is nothing to hand over or remove here; put() deals with it.
    if (edited.number() == seen_)
        return true;
    inherit(edited, is_followed);
    // Corrections and payments must leave before the removal, which would otherwise take them
    // along. If the two amounts cancel, there is no document left for the payments, and they stay
    // to be removed.
    if (is_followed && (!redirect_corrections(change, edited, record_) || (!gives_zero() && !release_payments(change, edited))))
        return false;
    return removal.remove(change, edited);
}

// What the user does not type stays as it was, but for the marks of payments and interest that do not follow.
void Registration::inherit(const table::Rozrach& edited, bool is_followed)
{
    // take() overwrites the amounts too, so the value is set aside and restored with describe()
    // and owe(). It may be a converted one that `entry_` does not hold.
    const Money value = record_.wartosc();
    record_.take(edited);
    describe(record_);
    owe(value);
    if (!blank(entry_.vat_odn))
        record_.vat_odn = entry_.vat_odn;
    // The marks below tie the entry to interest notes and payments of the former contractor or
    // currency, so they are blanked when those stay behind.
    if (is_followed)
        return;
    using table::Rozrach;
    for (const auto mark : {&Rozrach::dok_noty, &Rozrach::nr_noty, &Rozrach::dok_zewn, &Rozrach::nr_zewn, &Rozrach::id_kurs})
        record_.*mark = "";
    record_.data_zewn = Date{};
}

// Until the new entry takes them, the payments belong to no document: they neither count for the edited one nor go with it.
bool Registration::release_payments(Transaction& change, table::Rozrach& edited)
{
    // True lets take_over() go on to remove(), which refuses and leaves the remark that the user
    // will see.
    if (holds_offset(edited)) // its removal is refused
        return true;
    table::Platnosc payment;
    for (Range all = payments_of(edited, payment); all.next();) {
        if (!change.lock(payment))
            return false;
        // Taken back while the payment still has its link. Once that is blank the payment can no
        // longer be found through the document, hence the list of numbers.
        take_back(payment, edited);
        payment.rozr_odn = "";
        payments_.push_back(payment.number());
    }
    return true;
}

// A renumbered entry that meets a namesake brings its mark and memos along.
void Registration::take_notes()
{
    // Copied only if there is one, so that an entry without a mark does not wipe out the
    // registered one.
    if (!record_.nr_noty.empty()) {
        registered_.dok_noty = record_.dok_noty;
        registered_.nr_noty = record_.nr_noty;
    }
    // Memos are joined, not replaced: "a" and "b" give two lines, and a line break is added only
    // where the kept text lacks one. An entry that inherited nothing brings blank memos and
    // changes nothing.
    for (const auto memo : {&table::Rozrach::opis, &table::Rozrach::odsetki})
        if (const std::string kept = (registered_.*memo)(), brought = (record_.*memo)(); !blank(brought))
            registered_.*memo = kept + (kept.empty() || kept.ends_with('\n') ? "" : "\r\n") + brought;
}

bool Registration::put(Transaction& change, Removal& removal)
{
    // The old correction goes first; add() then appends a new record, and its search for a
    // namesake must not meet the old one.
    if (how_ == Update::renew && !removal.remove(change, registered_))
        return false;
    // Looked up before replace(), which overwrites the reference to the corrected document.
    // Afterwards the former base could not be found.
    table::Rozrach former_base;
    const bool had_base = how_ == Update::replace && acts_as_correction(registered_) && find_base_of(registered_, former_base);
    if (!(how_ == Update::merge ? merge(change) : how_ == Update::replace ? replace(change) : add(change)))
        return false;
    bound_vat(registered_);
    table::Platnosc payment;
    // The payments were locked when they were released. They are settled once `registered_` has
    // its new amounts, and before corrections are spread over what is left.
    for (const RecordNumber number : payments_) {
        payment.go(number);
        settle(payment, registered_);
    }
    return settle_corrections(change, registered_) && // the former base may now have room for other corrections
           (!had_base || settle_corrections(change, former_base));
}

bool Registration::merge(Transaction& change)
{
    // What the correction settled with its old value is undone first; put() settles it again with
    // the sum.
    if (acts_as_correction(registered_) && !take_back_corrections(change, registered_))
        return false;
    add_value(record_.wartosc(), record_.kw_podatku());
    take_notes();
    return true;
}

bool Registration::replace(Transaction& change)
{
    if (!take_back_corrections(change, registered_))
        return false;
    // Adding the difference leaves the paid part alone: from 1,000 to 1,200 adds 200 to the value
    // and to what is left to pay.
    add_value(record_.wartosc() - registered_.wartosc(), record_.kw_podatku() - registered_.kw_podatku());
    describe(registered_);
    if (registered_.vat_odn.empty())
        registered_.vat_odn = record_.vat_odn;
    take_notes();
    return true;
}

bool Registration::add(Transaction& change)
{
    table::Rozrach other;
    // All stations lock existing records before they add any, so that no two wait for each other.
    if (acts_as_correction(record_) && find_base_of(record_, other) && !change.lock(other) && !other.deleted())
        return false;
    // The appended record has no name yet, so a hit is a document that another station has
    // registered since the questions. The failure makes has_changed() true, and the batch is asked
    // again.
    if (!change.append(registered_) || of_year(other).first())
        return false;
    registered_.take(record_);
    // After take(), because the search for a free number needs the establishment of the document.
    registered_.rozr_odn = free_link_number(registered_);
    return true;
}

// What was paid stays paid.
void Registration::add_value(Money value, Money vat)
{
    // With 1,000 of which 600 are left, adding 200 gives 1,200 and 800: the 400 paid remain. A
    // negative value lowers both.
    registered_.wartosc += value;
    registered_.do_zaplaty += value;
    registered_.kw_podatku += vat;
    registered_.kw_pod_doz += vat;
}

void Registration::report(Registered& result) const
{
    table::Rozrach& document = result.documents.emplace_back(registered_);
    // The copy of a deleted document is cut off from its record and shows 0, so that a caller does
    // not take the old amount for a registered one.
    if (document.deleted()) {
        document.detach();
        document.wartosc = document.kw_podatku = zero_zl;
    }
    std::ranges::copy(former_, std::back_inserter(result.former));
    // What the entry brought, not what the document came to: 200 merged into 500 counts as 200.
    result.value += record_.wartosc();
}

void Registration::show() const
{
    if (!registered_.deleted())
        rozrach.go(registered_.number());
}

bool Registration::offer_prepayments()
{
    // A cancelled document has nothing to offer but returns true, so that the offers go on with
    // the next one.
    return registered_.deleted() || real_ppl(registered_, entry_.offer_prepayments);
}

}

Registered register_documents(const std::vector<SettlementEntry>& entries)
{
    if (entries.empty() || !open_tables({&rozrach, &platnosc, &dokument, &kontrahe}))
        return {};
    std::deque<Registration> documents{entries.begin(), entries.end()};
    // Nothing has been written yet, so one refusal drops the whole batch without anything to undo.
    if (!std::ranges::all_of(documents, &Registration::prepare))
        return {};
    Removal removal;
    // The transaction lives only inside this lambda. Messages, new questions and the offers of
    // prepayments therefore come after it has ended and do not hold up other stations.
    const bool done = [&] {
        Transaction change;
        return std::ranges::all_of(documents, [&](Registration& document) { return document.write(change, removal); }) &&
               change.commit();
    }();
    // Starts over with new objects, since the old ones hold outdated answers. The remarks of the
    // failed attempt are dropped with its `removal`.
    if (!done && std::ranges::any_of(documents, &Registration::has_changed)) // the questions have to come again
        return register_documents(entries);
    removal.tell(done);
    if (!done)
        return {};

    Registered result;
    for (const Registration& document : documents)
        document.report(result);
    // The list cannot be empty here, as that was ruled out at the start.
    documents.front().show();
    (void)std::ranges::all_of(documents, &Registration::offer_prepayments); // until the user declines
    return result;
}

bool zapis_rozr(const std::vector<SettlementEntry>& entries)
{
    return !register_documents(entries).documents.empty();
}

bool zapis_rozr(const SettlementEntry& entry)
{
    return zapis_rozr(std::vector{entry});
}

// A number has to be free among documents and payments alike, so the larger of the two proposals
// is taken: the smaller may be in use in the other table.
std::string free_link_number(const table::Rozrach& document)
{
    table::Rozrach other;
    table::Platnosc payment;
    return std::max(Szukaj_odn(other.by_link, other.rozr_odn, document.przeds, document.zaklad),
                    Szukaj_odn(payment.by_link, payment.rozr_odn, document.przeds, document.zaklad));
}

}
