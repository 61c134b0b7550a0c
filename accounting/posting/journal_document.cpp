/*
 * Posts one document to the journal line by line, with its header written together with the first
 * line. meet_earlier_postings() settles beforehand what becomes of postings already there: former_
 * is to be removed, replaced_ to be overwritten, or the number changes. post() then takes a line
 * through Za_ewkuj_to() to store(), which makes one Transaction for each attempt and reports an
 * Outcome. Questions are asked between the attempts, so store() checks again whatever another
 * station may have altered. Once refusal_ is set, the document takes no more lines.
 */
#include "accounting/posting/journal_document.h"

#include "accounting/accounts/account_number.h"
#include "accounting/accounts/accounts.h"
#include "accounting/accounts/books.h"
#include "accounting/accounts/year_status.h"
#include "accounting/cost_centres/split.h"
#include "accounting/posting/own_posting.h"
#include "accounting/posting/posting_choice.h"
#include "contractors/picks.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/detail_text.h"
#include "records/next_number.h"
#include "suite/program.h"
#include "suite/settings/accounting_settings.h"
#include "tables/fk_poz_m.h"

namespace dorva {

namespace {

using Source = JournalLine::Source;

constexpr std::string_view not_booked = "0";
constexpr int most_lines = 999;
// The values are the positions of the buttons in ask_about(). Any other answer, such as the third
// button, gives the posting up.
enum Answer { new_entry = 1, replacement };
constexpr Text what_next = "Wybierz dalsze dzial`anie:"_t;
constexpr Text not_updated = "Dane nie zostal`y zaktualizowane w programie FK !"_t;
constexpr Text former_is_booked = "Stary dokument jest zaksie`gowany. Usunie`cie zabronione !"_t;

bool is_booked(const table::FkNagl& header)
{
    return header.status() != not_booked;
}

Refusal replacing_is_forbidden()
{
    return {"Dokument jest zaksie`gowany. Zasta`pienie zabronione"_t,
            {"Dokument jest zaksie`gowany. Zasta`pienie zabronione."_t, not_updated}};
}

std::string letter_of_program()
{
    const std::string& code = qenconfig();
    return code == program::assets ? "a" : code == program::flat_rate ? "e" : lower(first(code, 1));
}

// Amounts that are neither of a sale nor of a purchase have no total, and begin_document() then
// leaves net and VAT alone.
std::optional<NetAndVat> invoice_total(const PostingAmounts& amounts)
{
    if (const auto* sale = std::get_if<SaleAmounts>(&amounts))
        return NetAndVat{sale->netto, sale->vat};
    if (const auto* purchase = std::get_if<PurchaseAmounts>(&amounts))
        return purchase->total();
    return {};
}

// The lines come first: while they are locked nobody adds to their splits.
bool erase_lines(Transaction& change, const table::FkNagl& header)
{
    table::FkPoz line;
    table::FkPozM split;
    return erase_all(change, line.by_reference.range(header.przeds, header.zaklad, header.odnosnik)) &&
           erase_all(change, split.by_reference.range(header.przeds, header.zaklad, header.odnosnik));
}

// Tells a record that was removed from one that is merely locked: the first needs no further
// attempt, the second may be tried again.
bool is_gone(RecordNumber header)
{
    table::FkNagl found;
    return !found.go(header) || found.deleted();
}

}

std::optional<Side> settlement_side(const table::Dokument& type)
{
    if (type.oper_kier() != "s" && type.oper_kier() != "z")
        return {};
    // With "s" a document goes to debit and its payment to credit; with "z" the document goes to
    // credit and its payment to debit. Other kinds have no required side.
    return (type.oper_kier() == "s") != is_payment_type(type) ? Side::debit : Side::credit;
}

bool takes_part_in_settlements(const table::Dokument& type)
{
    return type.rozrach() != settlement_meaning::none && type.oper_kier() != "i";
}

PostedDocument as_posted(const PostingRequest& request)
{
    // The day is the former one, because an earlier posting is sought under the date it was made
    // with. The new date goes into name_.
    return {.dokument = request.dokument,
            .nr_dowodu = request.nr_dowodu,
            .day = request.former_day,
            .kontrahent = request.kontrahent,
            .dok_zewn = request.dok_zewn,
            .nr_zewn = request.nr_zewn};
}

JournalDocument::JournalDocument(const PostingRequest& request, const table::Dokument& type)
    : request_{request}, type_{type}, name_{request.dokument, request.nr_dowodu, request.data_ksg},
      year_{accounting_year(request.data_ksg)}, event_{request.event.value_or(PostedEvent{})}
{
}

int JournalDocument::ask_about(const PostedDocument& posted, bool is_own) const
{
    Lines about{"Dok. " + name_.dokument + " " + trim(name_.nr_dowodu) + " przesl`ano jux` do FK !"_t};
    // A document found merely under the same name may belong to something else. Showing its source
    // helps the user to decide, and a new entry is then the preselected answer.
    if (!is_own && !blank(posted.nr_zewn))
        about.push_back("Tamten zapis dotyczy: " + posted.dok_zewn + " " + posted.nr_zewn + ".");
    return choose(what_next, {"Nowy zapis"_t, "Zasta`pienie starego zapisu nowym"_t, "Rezygnacja"_t},
                  is_own ? replacement : new_entry, about);
}

void JournalDocument::meet_earlier_postings()
{
    table::FkNagl found;
    // The posting under the document's former name is just remembered here. It is removed in the
    // same change that writes the first line, so giving up before that leaves the journal as it
    // was. If it is booked it stays, and posting goes on beside it.
    if (find_own_posting(request_.renamed_from, found, request_.kontrahent)) {
        if (is_booked(found))
            message(former_is_booked);
        else
            former_ = {found.number(), as_posted(found)};
    }
    // The posting that is about to be removed must not be reported as an obstacle to the new one.
    const auto stays = [&] { return found.number() != former_.header; };
    const bool is_own = !request_.never_posted && find_own_posting(as_posted(request_), found) && stays();
    // When no posting of its own is found, another document with the same symbol and number still
    // counts, since the name would be taken.
    if (!is_own && !seek_zkld(found, p_zkld(), name_, {.fits = stays}))
        return;
    const PostedDocument posted = as_posted(found);
    switch (ask_about(posted, is_own)) {
    case new_entry:
        name_.nr_dowodu = Daj_nr_dowodu(name_);
        if (name_.nr_dowodu.empty())
            refusal_ = {"Nie wypel`niony numer dokumentu"_t};
        break;
    case replacement:
        if (is_booked(found)) {
            refusal_ = replacing_is_forbidden();
            break;
        }
        // The record number and a copy of its content are kept. begin_document() compares them, as
        // the record may hold something else by then.
        replaced_ = {found.number(), posted};
        // The posting may stand under another number than the request's, and a replacement keeps
        // it.
        name_.nr_dowodu = posted.nr_dowodu;
        break;
    default:
        refusal_ = {"Rezygnacja z zasta`pienia starego wpisu"_t};
    }
}

JournalDocument::Posted JournalDocument::post(const JournalLine& line)
{
    const bool may_skip = line.source == Source::ready || line.source == Source::schema;
    Lines buttons{"Powto`rz"_t, "Rezygnacja"_t};
    if (may_skip)
        buttons.insert(buttons.begin(), "Omin` pozycje`"_t);
    // With three buttons skipping is 1, repeating 2 and giving up 3; with two, repeating is 1 and
    // giving up 2. Whatever is neither repeating nor skipping counts as giving up.
    const int repeat = may_skip ? 2 : 1;

    while (true) {
        const Outcome outcome = Za_ewkuj_to(line);
        if (outcome == Outcome::written)
            return Posted::written;
        // The reason is already recorded and holds for the whole document, so repeating or
        // skipping this line is not offered.
        if (refusal_)
            return Posted::given_up;
        const std::string account = Zwroc_konto(line.konto);
        Lines why = line.source == Source::ready ? Lines{"Pozycji nie przesl`ano do FK na konto "_t + account}
                                                 : Lines{"Pozycje`: "_t + (line.caption.empty() ? line.quantity : line.caption),
                                                         "nie przesl`ano do FK na konto "_t + account};
        if (outcome == Outcome::blocked && line.source != Source::hand)
            why.push_back("Powo`d: Konto zablokowane"_t);
        if (outcome == Outcome::blocked && may_skip)
            why.insert(why.end(), {"Uwaga!!!"_t, "Pominie`cie pozycji spowoduje niezbilansowanie dokumentu"_t});
        if (const int answer = choose(what_next, buttons, repeat, why); answer != repeat)
            return may_skip && answer == 1 ? Posted::skipped : Posted::given_up;
    }
}

// The line is a copy, because its amount and side are altered here. A repeated attempt from post()
// starts from the original; otherwise 200.00 at 50 per cent would become 100.00 the first time and
// 50.00 the second.
JournalDocument::Outcome JournalDocument::Za_ewkuj_to(JournalLine line)
{
    const bool on_settlement_account = czy_rozrach(year_, line.konto); // tells of a missing account
    table::FkKonta account;
    if (!find_account(account, year_, line.konto))
        return Outcome::refused;
    if (is_blocked(account))
        return Outcome::blocked;
    const bool is_cost = is_cost_account(account);

    // A percentage of 0 stands for the whole amount. At 23 per cent 200.00 gives 46.00.
    line.kwota = round2(line.kwota * (line.procent == 0 ? 100 : line.procent) / 100);
    const bool settles = (request_.roads.to_settlement_account || line.source == Source::hand) &&
                         takes_part_in_settlements(type_) && on_settlement_account;
    if (settles && fk_czystos())
        keep_settlement_side(line);
    // Asked before store() opens its change, so that no record is locked while the user chooses.
    // Later lines keep the event of the first.
    if (!has_lines() && !request_.event)
        event_ = {choose_event(ofk, ofk_opis), Daj_szcz()};

    Outcome outcome;
    do
        outcome = store(line, settles);
    while (may_try_again(outcome));
    // The split belongs to a stored line, so it follows the commit, while line_ is still on that
    // record.
    if (outcome == Outcome::written && is_cost)
        fk_koszty_(line_, {name_.data_ksg, name_.dokument, name_.nr_dowodu}, SplitMode::edit, line.quantity);
    return outcome;
}

// Removes the obstacle, or lets the user decide, and tells whether store() is worth another
// attempt. False without a refusal_ returns to post(), which offers to repeat this line; false
// with one ends the document.
bool JournalDocument::may_try_again(Outcome obstacle)
{
    switch (obstacle) {
    case Outcome::number_taken:
        if (!ok_fk_numer(name_))
            name_.nr_dowodu = Daj_nr_dowodu(name_, {request_.dok_zewn, request_.nr_zewn, request_.offer_source_number, true});
        return true;
    case Outcome::former_busy:
        // Clearing former_ makes the next attempt write the line without removing anything. If the
        // user does not give up the removal, the next attempt tries it again.
        if (is_gone(former_.header) || confirm(false, "Czy zrezygnowac` z kasowania dokumentu ?"_t,
                                               {"Kasowanie pozycji nie przeszl`o pomys`lnie (bl`a`d doste`pu) !"_t}))
            former_ = {};
        return true;
    case Outcome::former_booked:
        message(former_is_booked);
        former_ = {};
        return true;
    case Outcome::replaced_busy:
        if (constexpr Text failure = "Zaste`powanie pozycji nie przeszl`o pomys`lnie (bl`a`d doste`pu)"_t;
            is_gone(replaced_.header)) {
            // With nothing left to replace, the document is posted as a new one under the number
            // of the request. If that is taken, the next attempt ends in number_taken and is dealt
            // with above.
            replaced_ = {};
            name_.nr_dowodu = request_.nr_dowodu;
        } else if (confirm(false, "Czy zrezygnowac` z przesyl`u do FK ?"_t, {failure + " !"}))
            refusal_ = {failure};
        return !refusal_;
    case Outcome::replaced_booked:
        refusal_ = replacing_is_forbidden();
        return false;
    case Outcome::month_closed:
        refusal_ = {"Miesia`c zostal` zamknie`ty"_t, {"Miesia`c zostal` zamknie`ty na innym stanowisku."_t, not_updated}};
        return false;
    case Outcome::changed_elsewhere:
        refusal_ = {"Dokument zostal` zmieniony"_t, {"Dokument zostal` zmieniony na innym stanowisku."_t, not_updated}};
        return false;
    case Outcome::full:
        // No refusal_ is set: the 999 lines already written stay valid and just this one is turned
        // down.
        message("Dokument nie mox`e miec` wie`cej nix` 999 pozycji !"_t);
        return false;
    default:
        return false;
    }
}

void JournalDocument::keep_settlement_side(JournalLine& line) const
{
    const std::optional<Side> required = settlement_side(type_);
    if (!required || line.side == *required)
        return;
    line.side = *required;
    message({"Nasta`pil`a zmiana strony konta rozrachunkowego: "_t, Zwroc_konto(line.konto),
             "celem zachowania \"czystos`ci zapiso`w\" ."_t,
             line.side == Side::debit ? "Byl`o \"Ma\" jest \"Wn\""_t : "Byl`o \"Wn\" jest \"Ma\""_t});
}

// Writes one line, with the header's new state, in a single change. The counters in memory are
// altered after the commit, so every earlier return leaves lines_, balance_ and last_line_
// matching the journal.
JournalDocument::Outcome JournalDocument::store(const JournalLine& line, bool settles)
{
    if (lines_ == most_lines)
        return Outcome::full;
    Transaction change;
    if (settles && !lock_contractor(change, request_.kontrahent))
        return Outcome::refused;
    // The first line creates or takes over the header, and later ones check that it is untouched.
    // Anything but go_on abandons the change.
    if (const Outcome header = has_lines() ? continue_document(change) : begin_document(change, line); header != Outcome::go_on)
        return header;
    if (!change.append(line_))
        return Outcome::refused;
    // Other stations have been working while the user answered.
    table::FkKonta account;
    if (is_month_closed(name_.data_ksg) || is_year_closed(year_))
        return Outcome::month_closed;
    if (!find_account(account, year_, line.konto))
        return Outcome::refused;
    if (is_blocked(account))
        return Outcome::blocked;

    // These three fields tie a line to its header. erase_lines() and EarlierPosting find the lines
    // by them.
    line_.przeds = header_.przeds;
    line_.zaklad = header_.zaklad;
    line_.odnosnik = header_.odnosnik;
    // The number is three characters wide, which is why the document ends at most_lines.
    line_.nr_poz = str(lines_ + 1, 3);
    line_.konto = account.konto;
    line_.wn_ma = std::string(1, static_cast<char>(line.side));
    line_.kwota = line.kwota;
    line_.status = not_booked;
    line_.tresc = line.opis;
    line_.data_ksg = name_.data_ksg;
    // The contractor on these lines is what later tells whose posting this is. A document without
    // such lines can be recognised by its name, source and date alone.
    if (settles) {
        line_.dok_zewn = request_.dok_zewn;
        line_.nr_zewn = request_.nr_zewn;
        line_.kontrahent = request_.kontrahent;
        line_.waluta = request_.waluta;
        line_.wart_w_dew = request_.wart_w_dew;
    }
    // Debit less credit: after a debit of 100.00 the balance is 100.00 and the flag "0", and after
    // a credit of 100.00 it is zero and the flag "1".
    const Money balance = line.side == Side::debit ? balance_ + line.kwota : balance_ - line.kwota;
    header_.bilansowy = balance == zero_zl ? "1" : "0";
    if (!change.commit())
        return Outcome::refused;
    balance_ = balance;
    // continue_document() looks for this record at the end of the document before it lets another
    // line in.
    last_line_ = line_.number();
    ++lines_;
    return Outcome::written;
}

JournalDocument::Outcome JournalDocument::remove_former(Transaction& change)
{
    table::FkNagl former;
    if (!former.go(former_.header) || !change.lock(former))
        return Outcome::former_busy;
    if (as_posted(former) != former_.posted) // another station has replaced it with the posting of another document
        return Outcome::go_on;
    // Tested under the lock, as the posting may have been booked since meet_earlier_postings()
    // looked at it.
    if (is_booked(former))
        return Outcome::former_booked;
    if (!erase_lines(change, former))
        return Outcome::former_busy;
    change.erase(former);
    return Outcome::go_on;
}

JournalDocument::Outcome JournalDocument::begin_document(Transaction& change, const JournalLine& line)
{
    // The caller's part comes first, so that its failure stops the change before the journal is
    // touched. It runs again with each new attempt at the first line, since the change before was
    // abandoned.
    if (request_.with_first_line && !request_.with_first_line(change))
        return Outcome::changed_elsewhere;
    if (former_.header)
        if (const Outcome removal = remove_former(change); removal != Outcome::go_on)
            return removal;
    if (replaced_.header) {
        // A replacement keeps the header record and its `odnosnik` and removes just the lines
        // below it. Content and status are compared after the lock, when nobody else can alter
        // them.
        if (!header_.go(replaced_.header) || !change.lock(header_))
            return Outcome::replaced_busy;
        if (as_posted(header_) != replaced_.posted)
            return Outcome::changed_elsewhere;
        if (is_booked(header_))
            return Outcome::replaced_booked;
        if (!erase_lines(change, header_))
            return Outcome::replaced_busy;
    } else {
        if (!change.append(header_))
            return Outcome::refused;
        table::FkNagl other;
        // header_ gets its name further down, so what is found here is another document. It may
        // have been posted while the user was answering.
        if (seek_zkld(other, p_zkld(), name_))
            return Outcome::number_taken;
        header_.odnosnik = Szukaj_odn(other.by_reference, other.odnosnik, p_przds, p_zkld);
        header_.przeds = p_przds();
        header_.zaklad = p_zkld();
    }
    header_.dokument = name_.dokument;
    header_.nr_dowodu = aligned_number(name_.nr_dowodu);
    header_.data_ksg = name_.data_ksg;
    header_.opis = event_.opis;
    header_.szczegol = event_.szczegol;
    header_.dok_zewn = request_.dok_zewn;
    header_.nr_zewn = request_.nr_zewn;
    header_.data_zewn = request_.data_zewn;
    header_.status = not_booked;
    header_.typ_ksg = letter_of_program();
    header_.operator_ = qenoperator();
    header_.id_kurs = request_.id_kurs;
    header_.kurs_walut = request_.kurs_walut;
    // If the number had to change, the remarks give way to the original one: a document 15 posted
    // as 15A has "15" here.
    header_.uwagi_fk = trim(name_.nr_dowodu) == trim(request_.nr_dowodu) ? request_.uwagi : trim(request_.nr_dowodu);
    // Without a number in the request, a replaced header keeps the one it has.
    if (request_.nr_ksef)
        header_.nr_ksef = *request_.nr_ksef;
    // Net and VAT are set just when the first line comes from a schema.
    if (const auto total = invoice_total(request_.amounts); total && line.source == Source::schema) {
        header_.netto = total->netto;
        header_.vat = total->vat;
    }
    return Outcome::go_on;
}

// Between two lines another station may have booked, replaced or removed the document.
JournalDocument::Outcome JournalDocument::continue_document(Transaction& change)
{
    // Noted before the lock is tried, because is_gone() needs it if that fails.
    const RecordNumber header = header_.number();
    if (!change.lock(header_))
        return is_gone(header) ? Outcome::changed_elsewhere : Outcome::refused;
    // The last line in the journal must be the very record written before. If another station has
    // replaced the lines or added one, the record at the end is a different one, and going on
    // would mix two versions of the document.
    const bool is_as_left = !is_booked(header_) &&
                            line_.by_reference.seek_last(header_.przeds, header_.zaklad, header_.odnosnik) &&
                            line_.number() == last_line_;
    return is_as_left ? Outcome::go_on : Outcome::changed_elsewhere;
}

}
