/*
 * Turns one posting request into journal lines and asks the user for what the request leaves
 * blank. Defaults come first and the amounts become named quantities; then the tables are opened,
 * the period is checked and the document gets its symbol and number. Only after that is a
 * JournalDocument made, and it meets the earlier postings before its first line. Lines come from
 * the caller, a schema, the settlement account and the user, in that order, until a refusal ends
 * them. Early steps change the shared request and quantities that later ones read.
 */
#include "accounting/posting/posting.h"

#include "accounting/accounts/account_list.h"
#include "accounting/accounts/accounts.h"
#include "accounting/accounts/books.h"
#include "accounting/accounts/year_status.h"
#include "accounting/posting/hand_lines.h"
#include "accounting/posting/journal_symbols.h"
#include "accounting/posting/own_posting.h"
#include "accounting/posting/schemas.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/period.h"
#include "suite/settings/accounting_settings.h"
#include "suite/settings/settlement_settings.h"
#include "tables/fk_poz_m.h"
#include "tables/fk_s_nag.h"
#include "tables/fk_s_poz.h"
#include "tables/fk_stat.h"
#include "tables/kasa_obr.h"
#include "tables/opis.h"

#include <algorithm>

namespace dorva {

namespace {

using Posted = JournalDocument::Posted;
using Obstacle = std::optional<Refusal>;

constexpr int log_posted = 4020, log_failed = 4021;
constexpr Text not_sent = "Dane nie zostal`y przesl`ane do FK !"_t;
constexpr Text impossible = "Przesl`anie danych do programu FK niemox`liwe !"_t;

// Works on a copy, so the caller's request stays as it was. The posting date has to be settled
// before former_day and former.day, which both fall back on it.
PostingRequest with_defaults(PostingRequest request)
{
    // A contractor whose number reads as 0 becomes the empty string, the form that
    // why_no_settlement tests for.
    if (number_from(request.kontrahent) == 0)
        request.kontrahent.clear();
    if (request.data_ksg.empty())
        request.data_ksg = working_day();
    if (is_pln(request.waluta))
        request.waluta = "PLN";
    if (request.former_day.empty())
        request.former_day = request.data_ksg;
    PostedDocument& former = request.renamed_from;
    if (former.day.empty())
        former.day = request.data_ksg;
    // Contractor and base are filled in together: a caller that names the former contractor has to
    // name the former base too, as it is not taken from the request then.
    if (blank(former.kontrahent)) {
        former.kontrahent = request.kontrahent;
        if (has_base(as_posted(request))) {
            former.dok_zewn = request.dok_zewn;
            former.nr_zewn = request.nr_zewn;
        }
    }
    return request;
}

// The table objects end with this function. What counts is that a table that cannot be opened is
// refused here, before the user is asked for a symbol or a number.
Obstacle open_books()
{
    // Without reports_successes() there are no lines to show, and the reason reaches only the
    // result of a quiet request.
    const auto failure = [](Text reason) { return Refusal{reason, reports_successes() ? Lines{not_sent} : Lines{}}; };
    if (table::Dokument types; !open_tables({&types}))
        return failure("Bl`a`d otwarcia bazy DOKUMENT.dbf"_t);
    if (table::Opis events; !open_tables({&events}))
        return failure("Bl`a`d otwarcia bazy OPIS.dbf"_t);
    table::FkStat statuses;
    table::FkKonta accounts;
    table::FkNagl headers;
    table::FkPoz lines;
    table::FkPozM splits;
    table::FkSNag schemas;
    table::FkSPoz schema_lines;
    if (!open_tables({&statuses, &accounts, &headers, &lines, &splits, &schemas, &schema_lines}))
        return failure("Bl`a`d otwarcia jednej z baz FK_*.dbf"_t);
    return {};
}

// The year is tested before the month. Its refusal carries a reason alone, so tell() passes it on
// only to a quiet caller.
Obstacle check_period(Date day)
{
    const std::string year = accounting_year(day);
    if (!may_change_year(year))
        return Refusal{"Rok zamknie`ty"_t};
    if (is_month_closed(day)) {
        const std::string closed = capitalised(calendar_month_name(day.month())) + " " + day.year_key() + " jest zamknie`ty"_t;
        return Refusal{closed, {closed + ".", "Zakl`ad nr: "_t + p_zkld() + " .", impossible}};
    }
    if (table::FkKonta account; analytic_accounts(account, year).empty())
        return Refusal{
            "Brak kont analitycznych dla zakl`adu nr: "_t + p_zkld(),
            {"W roku obrachunkowym " + year, "brak kont analitycznych dla zakl`adu nr: "_t + p_zkld() + ".", impossible}};
    return {};
}

class Posting {
public:
    // The quantities may be built from the caller's request, because with_defaults changes neither
    // the operation nor the amounts.
    explicit Posting(const PostingRequest& request)
        : request_{with_defaults(request)}, quantities_{quantities_of(request.operacja, request.amounts)}
    {
    }

    // Meant for one run per object, since adjust and choose_symbol change the quantities and the
    // request for good.
    PostingResult run()
    {
        // Has a name so that it lives until run() returns, through all the steps below.
        const Loaded settings{fk, p_przds(), p_zkld()};
        if (const Obstacle obstacle = prepare())
            return refused("Blad przesylu do FK. Z ", *obstacle);
        constexpr std::string_view given_up = "Blad przesylu do FK. z ";
        if (const Obstacle obstacle = name_document())
            return refused(given_up, *obstacle);

        // Can only be made now: it takes the final symbol and number, and the type record that
        // check_symbol has found.
        JournalDocument document{request_, type_};
        document.meet_earlier_postings();
        write_lines(document);
        // A refusal counts as failure only while nothing is written. After the first line the
        // result still says written, and the refusal is told at the end.
        if (document.refusal() && !document.has_lines())
            return refused(given_up, *document.refusal());

        result_.written = document.has_lines();
        result_.event = document.event();
        log_operation(result_.written ? log_posted : log_failed, (result_.written ? "Do FK-OK. Z " : "Do FK-blad. Z ") +
                                                                     qenconfig() + " ,dok. " + request_.dokument + "-" +
                                                                     trim(document.name().nr_dowodu));
        // No lines and no refusal is possible too, for instance when the user declines the lines
        // by hand. A quiet caller then finds this text as the refusal.
        if (!result_.written)
            tell({"Nie zaksie`gowano x`adnej pozycji"_t});
        else if (document.refusal())
            tell(*document.refusal());
        return result_;
    }

private:
    // Each operation is a letter, see quantities.h.
    bool is_one_of(std::string_view operations) const { return operations.find(request_.operacja) != operations.npos; }

    // A refusal without lines passes in silence unless the request is quiet. In the result, a
    // later reason replaces an earlier one.
    void tell(const Refusal& refusal)
    {
        if (request_.quiet)
            result_.refusal = refusal.reason;
        else if (!refusal.shown.empty())
            message(refusal.shown);
    }

    // The result goes back with written still false, because run() sets it only after its last
    // call of this.
    PostingResult refused(std::string_view logged, const Refusal& refusal)
    {
        log_operation(log_failed, std::string{logged} + qenconfig());
        tell(refusal);
        return result_;
    }

    Obstacle prepare()
    {
        const Notice notice{"przygotowanie danych ..."_t};
        // The list is empty when the operation letter is unknown, or when the amounts are not of
        // the type that the letter asks for, such as SettlementAmounts with "s".
        if (quantities_.empty()) {
            constexpr Text wrong = "Bl`e`dne przekazanie 2 parametru \"_OPERACJA\" do procedury"_t;
            return Refusal{wrong, {"Dane nie zostal`y przesl`ane do FK."_t, wrong + " !"}};
        }
        // Has to run before anything uses the quantities, so that its changes reach the choice of
        // symbol, the schema, the gross amount and the lines by hand.
        if (request_.adjust)
            request_.adjust(quantities_);
        return open_books();
    }

    // Why the symbol cannot be posted; `type_` stands on it otherwise. `offers_another` is the first look in common books.
    Obstacle check_symbol(bool offers_another)
    {
        const std::string symbol = '"' + request_.dokument + '"';
        const std::string then = offers_another ? "Zostanie umox`liwiony wybo`r innego symbolu dokumentu."_t : not_sent;
        if (!find_document_type(type_, p_przds(), books_keeper(), request_.dokument)) {
            const std::string missing =
                "Nie znaleziono dokumentu " + symbol +
                (offers_another ? " w danych wspo`lnego zakl`adu w programie FK"_t : " w bazie DOKUMENT"_t);
            return Refusal{missing, {missing + (offers_another ? "." : ""), then}};
        }
        // Only "1" lets a symbol through. The side of the gross amount and the settlement tests
        // later read the record on which type_ stands now.
        if (type_.fk() == "1")
            return {};
        const std::string foreign = "Dokument " + symbol + " nie ma znaczenia w programie FK";
        if (offers_another)
            return Refusal{foreign,
                           {foreign + " !", "Mox`na zmienic` znaczenie dokumentu w Zudivevu"_t,
                            "w opcji 'Zbiory danych/Dokumenty' dla wspo`lnego zakl`adu w programie FK."_t, then}};
        return Refusal{
            foreign,
            {foreign + " !", "Mox`na zmienic` znaczenie dokumentu w zudivevu"_t, "w opcji 'Zbiory danych/Dokumenty'"_t, then}};
    }

    // A negative settlement becomes a positive one of the other side, which the chosen symbol then tells. Under a symbol that
    // is given, such as that of a correction, it has to keep its sign.
    bool choose_symbol()
    {
        // Only the first quantity is turned round, with the currency value made positive to match.
        // So -50.00 under "s" becomes 50.00 under "z"; a czy_zapl other than "s" becomes "s".
        if (request_.operacja == "r" && !quantities_.empty() && quantities_.front().value < zero_zl) {
            quantities_.front().value = -quantities_.front().value;
            request_.wart_w_dew = abs(request_.wart_w_dew);
            request_.czy_zapl = request_.czy_zapl == "s" ? "z" : "s";
        }
        table::KasaObr cash;
        const std::string proposed = cash.go(request_.cash_document) ? cash.dokument() : "";
        // When no symbol is chosen it becomes empty, and name_document then ends with a refusal
        // that has neither reason nor lines.
        request_.dokument = Daj_fk_dokum(request_.czy_zapl, request_.operacja, proposed).value_or("");
        return !request_.dokument.empty();
    }

    Obstacle name_document()
    {
        if (const Obstacle obstacle = check_period(request_.data_ksg))
            return obstacle;
        // In common books an unsuitable symbol is told and cleared instead of ending the posting,
        // so the choice below can offer another. Elsewhere the check further down refuses it at
        // once.
        if (common_books() && !blank(request_.dokument))
            if (const Obstacle obstacle = check_symbol(true)) {
                tell(*obstacle);
                request_.dokument.clear();
            }
        if (blank(request_.dokument) && !choose_symbol())
            return Refusal{};
        // Needed for a picked symbol as well as a given one, because it also moves type_ to the
        // record that the next steps use.
        if (const Obstacle obstacle = check_symbol(false))
            return obstacle;
        // Takes the symbol as the type table stores it, so that the search for the last number and
        // the journal get the same spelling.
        request_.dokument = type_.dokument();
        if (blank(request_.nr_dowodu)) {
            request_.never_posted = true; // the user picks a free number
            request_.nr_dowodu =
                Daj_nr_dowodu({request_.dokument, Szuk_ostatni(request_.dokument, request_.data_ksg), request_.data_ksg},
                              {request_.dok_zewn, request_.nr_zewn, request_.offer_source_number});
        }
        if (request_.nr_dowodu.empty())
            return Refusal{"Nie zdefiniowano numeru dokumentu"_t};
        return {};
    }

    void write_lines(JournalDocument& document)
    {
        // A line that is given up ends the ready lines but not the other roads, for goes_on looks
        // only at the document's refusal.
        for (const ReadyLine& line : request_.ready_lines)
            if (document.refusal() || document.post({line, JournalLine::Source::ready}) == Posted::given_up)
                break;
        const auto goes_on = [&] { return !request_.only_ready_lines && !document.refusal(); };
        bool by_hand = request_.roads.by_hand;
        // The schema is told beforehand whether the gross amount will get a line of its own, since
        // that line is written only after the schema's.
        if (goes_on() && request_.roads.by_schema &&
            !post_by_schema(document, request_, quantities_, will_post_gross_amount(document)))
            by_hand = true;
        if (goes_on() && has_gross_amount() && !post_gross_amount(document))
            by_hand = true;
        // The question comes last, so it is put only when lines by hand are due. Operations a, 3,
        // d and e go to them without being asked.
        if (goes_on() && by_hand && (is_one_of("a3de") || ask("Czy przesl`ac` na dodatkowy zestaw kont ?"_t)))
            post_by_hand(document, quantities_);
    }

    Money gross_amount() const
    {
        // Outside "r" the caller's br_rozr wins over the first quantity. A settlement takes its
        // first quantity that is not zero: 0.00 as the value and 80.00 paid out give 80.00.
        if (request_.operacja != "r")
            return request_.br_rozr.value_or(quantities_.empty() ? zero_zl : quantities_.front().value);
        const auto found = std::ranges::find_if(quantities_, [](const Quantity& each) { return each.value != zero_zl; });
        return found != quantities_.end() ? found->value : zero_zl;
    }

    // The type decides only when its meaning lies between regular and instalments and it yields a
    // side. Otherwise a sale is debited to the contractor, and a purchase or settlement credited.
    Side side_of_gross_amount() const
    {
        const Side of_operation = request_.operacja == "s" ? Side::debit : Side::credit;
        const bool type_tells =
            type_.rozrach() >= settlement_meaning::regular && type_.rozrach() <= settlement_meaning::instalments;
        return type_tells ? settlement_side(type_).value_or(of_operation) : of_operation;
    }

    // A zero amount counts as none, so write_lines does not offer lines by hand on its account.
    bool has_gross_amount() const
    {
        return request_.roads.to_settlement_account && is_one_of("szr") && gross_amount() != zero_zl;
    }

    // Why the gross amount can go to none of the contractor's accounts; nothing when it can.
    Lines why_no_settlement(const Range& accounts) const
    {
        // Only the first obstacle found is told, so a missing contractor hides the missing account
        // that would follow from it.
        if (request_.kontrahent.empty())
            return {"Nie okres`lono kontrahenta."_t, "Suma BRUTTO nie zostal`a przesl`ana na konto rozrachunkowe !"_t};
        if (accounts.empty())
            return {"Dla wybranego kontrahenta brak konta rozrachunkowego w FK !"_t};
        if (!takes_part_in_settlements(type_))
            return {"Suma BRUTTO nie zostal`a przesl`ana na konto rozrachunkowe,"_t,
                    "gdyx` dokument nie ma okres`lonego kierunku lub"_t,
                    "okres`lonego statusu \"znaczenie w module rozrachunki\" !"_t};
        return {};
    }

    // Looks ahead without asking or writing. A contractor whose accounts are all blocked gives
    // false here.
    bool will_post_gross_amount(const JournalDocument& document) const
    {
        table::FkKonta account;
        const Range accounts = settlement_accounts(account, document.year(), request_.kontrahent);
        return has_gross_amount() && why_no_settlement(accounts.where([&] { return !is_blocked(account); })).empty();
    }

    // False when there is no account to take it.
    bool post_gross_amount(JournalDocument& document)
    {
        table::FkKonta account;
        Range accounts = settlement_accounts(account, document.year(), request_.kontrahent);
        if (const Lines why = why_no_settlement(accounts); !why.empty())
            return refuse(why);
        // A single account is taken without a question, so the table has to stand on it before
        // konto() is read below.
        accounts.first();
        if (accounts.count() > 1 && !choose_account(account, accounts,
                                                    {"Kontrahent ma zdefiniowane wie`cej nix` jedno konto rozrachunkowe"_t,
                                                     "Enter-Wybo`r konta rozrachunkowego,Esc-Rezygnacja"_t}))
            return false;
        constexpr Text name = "Suma BRUTTO dla kontrahenta"_t;
        const JournalLine line{
            {account.konto(), side_of_gross_amount(), gross_amount(), 100, name}, JournalLine::Source::settlement, name};
        // The account is reported only if the line was written. The return is true in either case,
        // because an account was found and lines by hand need not replace it.
        if (document.post(line) == Posted::written)
            result_.rozr_konto = line.konto;
        return true;
    }

    PostingRequest request_;
    Quantities quantities_;
    table::Dokument type_;
    PostingResult result_;
};

}

PostingRoads settlement_roads()
{
    // This value closes the schema road alone; the other two follow their own settings.
    constexpr int never = 3;
    return {.by_schema = rr_fk() != never, .to_settlement_account = rr_na_rozr(), .by_hand = rr_dodfk()};
}

// Each call has a Posting of its own, so a changed symbol or amount does not carry over to the
// next document.
PostingResult do_efki(const PostingRequest& request)
{
    return Posting{request}.run();
}

}
