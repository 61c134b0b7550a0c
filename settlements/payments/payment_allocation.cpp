#include "settlements/payments/payment_allocation.h"

#include "currency/rate_register.h"
#include "currency/rates.h"
#include "documents/numbering.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/text/number.h"
#include "settlements/payments/document_choice.h"
#include "settlements/payments/payment_parts.h"
#include "settlements/payments/payment_steps.h"
#include "settlements/register/amounts.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/side.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"

#include <algorithm>
#include <memory>

namespace dorva {

namespace {

using Parts = Payment::Parts;

enum class Kind { documents, interest, prepayment, transfers }; // notes of interest are of the kind interest

struct KindOfPayment {
    Kind kind;
    Text line, title;                     // in the menu, of the form
    const SettlementType* type = nullptr; // of its documents
    enum { any, zloty, foreign } currency = any;
};
constexpr KindOfPayment kinds[]{
    {Kind::documents, "  Zerazad / Rachunek  "_t, "Za dokument"_t},
    {Kind::interest, "  Odsetki  "_t, "Za dokument odsetek"_t, &settlement_type::interest},
    {Kind::prepayment, "  Przedpl`ata  "_t, {}},
    {Kind::transfers, "  Przelewy  "_t, {}, nullptr, KindOfPayment::zloty},
    {Kind::interest, "  Noty ods - PLN  "_t, "Za dokument noty odsetkowej (PLN)"_t, &settlement_type::note, KindOfPayment::zloty},
    {Kind::interest, "  Noty ods - dewizy "_t, "Za dokument noty odsetkowej (WALUTA)"_t, &settlement_type::foreign_note,
     KindOfPayment::foreign},
};

constexpr Text next_document = "Naste`pny dokument"_t, to_prepayment = "Przedpl`ata"_t, give_up = "Rezygnacja"_t;

std::string remarks_field(std::string_view remarks = {})
{
    return fit(remarks, static_cast<std::size_t>(platnosc.uwagi.width()));
}

const KindOfPayment* ask_kind(const PaymentEntry& entry)
{
    const bool booked = entry.cash_document != 0, is_outgoing = entry.oper_kier == side::payable;
    const Kind usual = booked && settlement_type::prepayment.has(entry.dokument) ? Kind::prepayment
                       : is_outgoing && !booked                                  ? Kind::transfers
                                                                                 : Kind::documents;
    std::vector<const KindOfPayment*> offered;
    Menu list;
    list.title = "Wybo`r"_t;
    list.row = 14;
    for (const KindOfPayment& kind : kinds) {
        if (entry.split_pay && kind.type) // interest bears no VAT
            continue;
        offered.push_back(&kind);
        list.lines.emplace_back(kind.line);
        list.enabled.push_back(kind.kind != Kind::transfers || is_outgoing);
        if (kind.kind == usual)
            list.preselected = static_cast<int>(offered.size());
    }
    const int line = list.run();
    return line == 0 ? nullptr : offered[static_cast<std::size_t>(line) - 1];
}

bool ask_whether_collective()
{
    return confirm(false, "Chcesz zbiorczo zapl`acic` za wybrane dokumenty?"_t,
                   {"Wybrano rozdzielona` pl`atnos`c` (split payment)."_t,
                    "W tym przypadku mox`na dokonac` pl`atnos`ci za kax`dy"_t, "dokument osobno lub za wybrane dokumenty razem.",
                    "W drugim przypadku be`da` mox`liwe tylko zapl`aty"_t, "cal`os`ciowe za poszczego`lne dokumenty."_t});
}

// One sum of money on its way to documents. Each document, each set of marked ones and each prepayment is saved as a payment of
// its own, before the user is asked about the rest. Together they add up to the sum, and the user is told of whatever is left.
class Allocation {
public:
    Allocation(PaymentEntry& entry, const KindOfPayment& kind);
    bool run();

private:
    DocumentChoice choice() const;
    bool is_offered(const table::Rozrach& document) const;
    bool is_payable(const table::Rozrach& document) const;
    Payment payment_of(Parts parts, bool marked = false) const;
    bool has_currency_of_sum();
    bool is_covered(Money amount) const;
    bool has_vat() const;
    void share_vat(Parts& parts) const;
    Payment::Part shared_part() const;
    bool save_and_post(Payment& payment, bool offers_acknowledgement = true);

    bool pay_documents();
    Parts choose_first();
    std::optional<Payment> ask_document();
    std::optional<Payment::Part> checked_part();
    bool ask_about_excess(Payment::Part& part);
    bool offer_transfer_and_post(Payment& payment);

    bool has_rest() const { return sum_ && sum_->left > zero_zl; }
    void propose_rest();
    std::unique_ptr<Window> show_rest() const;
    bool ask_about_rest(bool offers_next);
    void name_rest() const;

    bool pay_in_advance();
    std::optional<Payment> order_prepayment();
    std::optional<Payment> ask_prepayment();
    Payment::Part typed_part() const
    {
        return {.kwota = entry_.kwota, .kw_podatku = entry_.split_pay ? entry_.kw_podatku : zero_zl};
    }
    bool make_transfers();

    // The money to be divided: that of the cash document, or the amount typed for the first document.
    struct Sum {
        Money kwota, left, vat_left;
        std::string waluta;
        bool is_begun = false; // a payment has been saved out of it
    };

    PaymentEntry& entry_;
    const KindOfPayment& kind_;
    const bool booked_ = entry_.cash_document != 0;
    const bool is_refund_ = booked_ && entry_.kwota < zero_zl;
    RecordNumber refunded_ = 0; // the document that the cash document of a refund names
    bool collective_ = false;   // a split payment of several documents, all of them whole
    std::optional<Sum> sum_;
};

Allocation::Allocation(PaymentEntry& entry, const KindOfPayment& kind) : entry_{entry}, kind_{kind}
{
    entry_.dokument = fit(entry_.dokument, 3);
    entry_.uwagi = remarks_field(entry_.uwagi);
    if (booked_)
        sum_ = {entry_.kwota, entry_.kwota, typed_part().kw_podatku, entry_.waluta};
    if (table::Rozrach document; is_refund_ && find_named_document(entry_, document))
        refunded_ = document.number();
}

bool Allocation::run()
{
    const bool in_advance = kind_.kind == Kind::prepayment;
    collective_ = !in_advance && entry_.split_pay && ask_whether_collective();
    const bool done = in_advance ? pay_in_advance() : kind_.kind == Kind::transfers ? make_transfers() : pay_documents();
    name_rest();
    return done;
}

// What all kinds share

DocumentChoice Allocation::choice() const
{
    return {.accepts_settled = is_refund_,
            .symbol = kind_.type ? std::string{kind_.type->symbol(entry_.oper_kier)} : entry_.dokument,
            .is_offered = [this](const table::Rozrach& document) { return is_offered(document); },
            .until = entry_.data_zapl,
            .keeps_amount = true,
            .several = true,
            .collective = collective_};
}

bool Allocation::is_offered(const table::Rozrach& document) const
{
    const std::string symbol = document.dokument(), currency = document.waluta();
    if (!is_payable(document) || (document.do_zaplaty() < zero_zl && collective_ && entry_.oper_kier == side::payable))
        return false;
    if (booked_ ? !same_currency(currency, sum_->waluta)
                : kind_.currency != KindOfPayment::any && is_pln(currency) != (kind_.currency == KindOfPayment::zloty))
        return false;
    if (kind_.type)
        return kind_.type->has(symbol);
    return kind_.kind == Kind::transfers ? is_pln(currency) : !settlement_type::interest.has(symbol) && !is_interest_note(symbol);
}

// The money of a refund goes to documents with a negative amount to pay, or to the one that the cash document names, which may be
// paid already.
bool Allocation::is_payable(const table::Rozrach& document) const
{
    const Money owed = document.do_zaplaty();
    return is_refund_ ? owed < zero_zl || document.number() == refunded_ : owed != zero_zl;
}

Payment Allocation::payment_of(Parts parts, bool marked) const
{
    return {.oper_kier = entry_.oper_kier,
            .kontrahent = entry_.kontrahent,
            .data_zapl = entry_.data_zapl,
            .forma_zapl = entry_.forma_zapl,
            .uwagi = entry_.uwagi,
            .waluta = is_pln(entry_.waluta) ? "PLN" : entry_.waluta,
            .split_pay = entry_.split_pay,
            .zaplaty = std::move(parts),
            .marked = marked,
            .cash_document = entry_.cash_document};
}

bool Allocation::has_currency_of_sum()
{
    if (!sum_ || same_currency(entry_.waluta, sum_->waluta))
        return true;
    entry_.nr_dowodu.clear();
    entry_.data_dok = {};
    entry_.waluta = sum_->waluta;
    return refuse({"Niezgodnos`c` walut. Wybierz inny dokument !"_t});
}

// Nothing gets more than is left of the sum. A cash document cannot pay in the other direction either.
bool Allocation::is_covered(Money amount) const
{
    return !sum_ || (booked_ ? amount == within(amount, sum_->left) : amount <= sum_->left) ||
           refuse({"Max. suma zapl`at wynosi: "_t + amount_text(sum_->left)});
}

// A split payment has VAT, unless none is left of the sum's.
bool Allocation::has_vat() const
{
    return !entry_.split_pay || entry_.kw_podatku != zero_zl || (sum_ && sum_->vat_left == zero_zl);
}

// The VAT of parts that the user has not typed comes out of the sum's.
void Allocation::share_vat(Parts& parts) const
{
    if (sum_)
        divide_vat(sum_->vat_left, sum_->left, parts);
}

// The entry's amount for the entry's document, with the VAT that falls to it.
Payment::Part Allocation::shared_part() const
{
    Parts own{whole_of(entry_.document, entry_.split_pay)};
    own.front().kwota = entry_.kwota;
    own.front().kw_podatku = within(own.front().kw_podatku, entry_.kwota);
    share_vat(own);
    return own.front();
}

bool Allocation::save_and_post(Payment& payment, bool offers_acknowledgement)
{
    if (!zapis_zapl(payment)) {
        recall_transfer(payment);
        return false;
    }
    if (sum_) {
        sum_->is_begun = true;
        sum_->left -= SumTab(payment.zaplaty);
        if (!booked_) // the user may have raised a transfer order above the sum
            sum_->left = std::max(sum_->left, zero_zl);
        sum_->vat_left = within(sum_->vat_left - SumTab(payment.zaplaty, &Payment::Part::kw_podatku), sum_->left);
    }
    entry_.kwota = entry_.kw_podatku = zero_zl;
    propose_rest();
    if (offers_acknowledgement)
        offer_acknowledgement(payment);
    follow_payment(payment);
    return true;
}

// Documents

bool Allocation::pay_documents()
{
    const Parts marked = choose_first();
    if (!marked.empty()) {
        Payment payment = payment_of(marked, true);
        if (!offer_transfer_and_post(payment))
            return false;
        if (has_rest() && kind_.kind == Kind::documents) // only a cash document can have more than the marked ones take
            return pay_in_advance();
        ask_about_rest(false);
        return true;
    }
    do {
        auto payment = ask_document();
        if (!payment || !offer_transfer_and_post(*payment))
            return false;
    } while (ask_about_rest(!booked_));
    return true;
}

// The list that opens before the form. Without marked documents the form follows, with the chosen document or with none.
Parts Allocation::choose_first()
{
    DocumentChoice first = choice();
    if (kind_.kind == Kind::documents) {
        first.until = p_wcz_zap() ? Date{} : entry_.data_zapl;
        first.keeps_amount = !booked_;
        first.divides_amount = true;
    } else if (!booked_)
        entry_.dokument = first.symbol;
    const Parts marked = Dokum_kontr(entry_, first).value_or(Parts{});
    return marked.empty() || is_covered(SumTab(marked)) ? marked : Parts{};
}

std::optional<Payment> Allocation::ask_document()
{
    std::optional<Payment> payment;
    const int top = entry_.split_pay ? 11 : 13;
    auto rest = show_rest();
    Form form{{top, 3, 20, 75}, kind_.title, "F2-Dokumenty,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"};

    // Marked documents are paid whole, without the other fields.
    const auto choose_document = [&](bool accepts_typed) {
        DocumentChoice in_form = choice();
        in_form.accepts_typed = accepts_typed;
        const PaymentEntry before = entry_;
        const auto marked = Dokum_kontr(entry_, in_form);
        if (!marked || marked->empty())
            return marked.has_value();
        if (has_currency_of_sum() && is_covered(entry_.kwota) && ask("Czy kontynuowac` ?"_t, false)) {
            payment = payment_of(*marked, true);
            form.end(key::esc);
        } else
            entry_ = before;
        return payment.has_value();
    };
    const auto propose_booked = [this] {
        if (booked_)
            propose_rest();
    };
    propose_booked();

    form.field(top + 2, 6, "Dokument: ", entry_.dokument).on(key::f2, [&] { choose_document(false); }).leave([&] {
        return choose_document(true) && pisz(entry_.waluta);
    });
    form.label(top + 2, 20, "Numer: ");
    form.shown(top + 2, 27, [this] { return daj_nr_15(entry_.nr_dowodu, 15, true); });
    form.label(top + 2, 46, "Data dokumentu: ");
    form.shown(top + 2, 62, [this] { return entry_.data_dok.text(); });
    form.field(top + 4, 6, "Uwagi: ", entry_.uwagi);
    form.field(top + 6, 6, "Kwota  zapl`acona: "_t, entry_.kwota).picture(money_picture).enter(propose_booked).leave([this] {
        if (sum_)
            entry_.kw_podatku = shared_part().kw_podatku;
        return entry_.kwota != zero_zl;
    });
    form.label(top + 6, 44, "Waluta: ");
    form.shown(top + 6, 52, [this] { return entry_.waluta; });
    if (entry_.split_pay)
        form.field(top + 8, 6, "Kwota podatku:    ", entry_.kw_podatku).picture(money_picture).leave([this] {
            return has_vat();
        });
    form.accept([&] {
        if (const auto part = checked_part())
            payment = payment_of({*part});
        else
            form.go_to(&entry_.dokument);
        return payment.has_value();
    });
    form.abandon([&] {
        if (!booked_ && has_rest()) { // a user who stays in the form then begins a new sum
            ask_about_rest(false);
            sum_.reset();
            rest.reset();
        }
        return leave_form();
    });
    form.run();
    return payment;
}

// What the form gives to its document. Nothing, after a message or a question: the user goes on in the form.
std::optional<Payment::Part> Allocation::checked_part()
{
    table::Rozrach document;
    const bool is_possible =
        ((!entry_.data_dok.empty() && entry_.kwota != zero_zl && has_vat()) ||
         refuse({"Wszystkie dane musza` byc` wypel`nione !"_t})) &&
        has_currency_of_sum() &&
        (p_wcz_zap() || entry_.data_dok <= entry_.data_zapl ||
         refuse({"Data powstania dokumentu nie mox`e byc` po`z`niejsza nix` data zapl`aty !"_t})) &&
        (find_named_document(entry_, document) || refuse({"Wybrany dokument nie istnieje w bazie danych !"_t})) &&
        (is_payable(document) || refuse({"Wybrany dokument jest jux` cal`kowicie zapl`acony !"_t})) && is_covered(entry_.kwota);
    if (!is_possible)
        return {};
    Payment::Part part{document.number(), entry_.kwota, typed_part().kw_podatku, document.do_zaplaty()};
    // The VAT that the bank has booked stands, whatever the document owes.
    const bool is_booked_vat = booked_ && part.kw_podatku == within(sum_->vat_left, part.kwota);
    if (part.kwota > *part.do_zaplaty && !ask_about_excess(part))
        return {};
    if (entry_.split_pay && !is_booked_vat && !is_vat_payable(part))
        return {};
    return part;
}

bool Allocation::ask_about_excess(Payment::Part& part)
{
    enum { carried_over = 1, allowed };
    const Money owed = *part.do_zaplaty;
    const int answer = choose("Wprowadzona wartos`c` zapl`aty jest wie`ksza nix` pozostal`o. Dzial`anie:"_t,
                              {booked_ ? "Przenies`c` (Przedpl`ata)"_t : "Przenies`c` (Nast. dok. lub Przedpl`ata)"_t,
                               "Dopus`cic`"_t, "Powro`t do edycji"_t});
    // A part of a refund leaves nothing over, and an impossible VAT stays as it is, to be refused.
    if (answer == carried_over && owed > zero_zl && part.kw_podatku == within(part.kw_podatku, part.kwota)) {
        Parts own{whole_of(part.document, entry_.split_pay)};
        divide_vat(part.kw_podatku, part.kwota, own);
        part = own.front();
    }
    if (answer != carried_over && answer != allowed)
        entry_.kwota = owed;
    return answer == carried_over || answer == allowed;
}

bool Allocation::offer_transfer_and_post(Payment& payment)
{
    const Money amount = SumTab(payment.zaplaty);
    if (!sum_ && amount != entry_.kwota) // the excess is carried over
        sum_ = {entry_.kwota, entry_.kwota, typed_part().kw_podatku, payment.waluta};
    if (payment.marked)
        share_vat(payment.zaplaty);
    // The payment is saved whether the order is made or given up.
    if (payment.oper_kier == side::payable && is_pln(payment.waluta) && amount > zero_zl &&
        confirm(false, "Czy po zapl`acie przygotowac` polecenie przelewu ?"_t))
        make_transfer(payment);
    if (SumTab(payment.zaplaty) != amount && payment.has_printed_order()) // a printed order asks for no VAT with its new amount
        share_vat(payment.zaplaty);
    return save_and_post(payment);
}

// The rest

void Allocation::propose_rest()
{
    if (!sum_)
        return;
    entry_.kwota = sum_->left;
    entry_.kw_podatku = sum_->vat_left;
}

// The window stands above the middle of the screen, where the question about the rest would cover it.
std::unique_ptr<Window> Allocation::show_rest() const
{
    if (booked_ || !has_rest())
        return {};
    auto window = std::make_unique<Window>(Area{6, 3, 8, 75}, "Do rozdysponowania pozostal`a kwota"_t);
    const auto in_currency = [this](Money amount) { return amount_text(amount) + " " + sum_->waluta; };
    window->print(7, 5, in_currency(sum_->left) + " z " + in_currency(sum_->kwota), Colour::bold);
    return window;
}

// True: the rest is for a further document.
bool Allocation::ask_about_rest(bool offers_next)
{
    if (!has_rest())
        return false;
    const Lines buttons = offers_next ? Lines{next_document, to_prepayment, give_up} : Lines{to_prepayment, give_up};
    const auto rest = show_rest();
    const int line = choose("Do rozdysponowania pozostal`a kwota: "_t + amount_text(sum_->left) + ". Dzial`anie: "_t, buttons);
    const std::string answer = line == 0 ? give_up : buttons[static_cast<std::size_t>(line) - 1];
    entry_.waluta = sum_->waluta;
    if (answer == next_document) {
        forget_document(entry_);
        entry_.uwagi = remarks_field();
        return true;
    }
    if (answer == to_prepayment) {
        Payment prepayment = payment_of({{.kwota = sum_->left, .kw_podatku = sum_->vat_left}});
        const bool is_saved = save_and_post(prepayment, !booked_);
        return !is_saved && ask_about_rest(offers_next);
    }
    sum_.reset(); // the user has given the rest up
    return false;
}

// Tells of a rest that no question has dealt with: that of a refund, or of a payment that was broken off.
void Allocation::name_rest() const
{
    if (sum_ && sum_->is_begun && sum_->left != zero_zl)
        message({"Do rozdysponowania pozostal`a kwota: "_t + amount_text(abs(sum_->left)) + " " + sum_->waluta + ".",
                 "Ta cze`s`c` nie zostal`a zapisana w rozrachunkach !"_t});
}

// Money without a document

bool Allocation::pay_in_advance()
{
    entry_.uwagi = remarks_field();
    if (!booked_)
        entry_.waluta = "PLN";
    const bool by_transfer = entry_.oper_kier == side::payable && is_pln(entry_.waluta) && (!booked_ || has_rest()) &&
                             confirm(!booked_, "Czy po zrealizowaniu przedpl`aty drukowac` polecenie przelewu ?"_t,
                                     {"Wydruk przelewu mox`liwy jest tylko dla polskiej waluty (PLN)."_t,
                                      "Chca`c dokonac` przedpl`aty w obcej walucie nalex`y"_t, "odpowiedziec` przecza`co (N)."_t,
                                      "Odpowiedz` twierdza`ca (T) automatycznie ustawi walute` PLN."_t});
    std::optional<Payment> payment = by_transfer ? order_prepayment() : std::nullopt;
    if (by_transfer && !payment && !booked_) // without the order no money has gone
        return true;
    if (!payment)
        payment = ask_prepayment();
    if (!payment || !save_and_post(*payment))
        return false;
    ask_about_rest(false);
    return true;
}

std::optional<Payment> Allocation::order_prepayment()
{
    Payment payment = payment_of({typed_part()});
    return make_transfer(payment) && SumTab(payment.zaplaty) > zero_zl ? std::optional{payment} : std::nullopt;
}

std::optional<Payment> Allocation::ask_prepayment()
{
    const auto is_amount = [this] { return entry_.kwota > zero_zl && is_covered(entry_.kwota); };
    const auto is_currency = [this] { return booked_ || (pisz(entry_.waluta) && exist_wal(entry_.waluta)); };
    const auto is_vat = [this] { return !entry_.split_pay || (has_vat() && spr_kw_pod(entry_.kw_podatku, entry_.kwota)); };
    const int last = entry_.split_pay ? 17 : 16;
    Form form{{13, 3, last + 1, 75},
              "Przedpl`ata"_t,
              booked_ ? confirm_hints : "F2-Waluty,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.field(15, 11, "Kwota wpl`acona: "_t, entry_.kwota).picture(money_picture).leave(is_amount);
    form.field(15, 49, "Waluta: ", entry_.waluta)
        .picture("!!!")
        .editable([this] { return !booked_; })
        .on(key::f2,
            [this] {
                if (const auto rate = pick_rate())
                    entry_.waluta = rate->currency;
            })
        .leave(is_currency);
    if (entry_.split_pay)
        form.field(16, 11, "Kwota podatku:  ", entry_.kw_podatku).picture(money_picture).leave(is_vat);
    form.field(last, 11, "Uwagi: ", entry_.uwagi);
    form.accept([&] { return is_amount() && is_currency() && is_vat(); });
    form.abandon(leave_form);
    return form.run() != key::esc ? std::optional{payment_of({typed_part()})} : std::nullopt;
}

// One transfer after the other, until the user leaves the list.
bool Allocation::make_transfers()
{
    DocumentChoice any = choice();
    any.accepts_typed = any.divides_amount = true;
    any.symbol.clear();
    while (const auto marked = Dokum_kontr(entry_, any)) {
        Payment payment = marked->empty() ? payment_of({shared_part()}) : payment_of(*marked, true);
        share_vat(payment.zaplaty);
        if (entry_.kwota < zero_zl)
            message("Nie mozna zrealizowac` przelewu na kwote` ujemna` !"_t);
        else if (entry_.kwota > zero_zl && has_currency_of_sum() && is_covered(entry_.kwota) && make_transfer(payment))
            save_and_post(payment);
        forget_document(entry_);
        entry_.kwota = zero_zl;
        propose_rest(); // for marked documents to divide; a single one is paid whole
        any.keeps_amount = false;
    }
    if (sum_ && sum_->is_begun)
        ask_about_rest(false);
    return true;
}

}

bool zapl_rozr(PaymentEntry& entry)
{
    const KindOfPayment* kind = ask_kind(entry);
    return kind && Allocation{entry, *kind}.run();
}

}
