#include "settlements/payments/payments.h"

#include "cashbank/transfers/transfers.h"
#include "currency/rates.h"
#include "documents/numbering.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/text/number.h"
#include "settlements/interest/interest_notes.h"
#include "settlements/payments/payment_parts.h"
#include "settlements/payments/payment_steps.h"
#include "settlements/payments/unpaid_documents.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"

#include <algorithm>

namespace dorva {

namespace {

std::string amount_text(Money amount)
{
    return trim(transform(amount));
}

bool same_currency(std::string_view one, std::string_view other)
{
    return one == other || (is_pln(one) && is_pln(other));
}

std::string describe(const Payment& payment)
{
    table::Rozrach document;
    if (payment.zaplaty.size() == 1 && document.go(payment.zaplaty.front().document))
        return "Dokument: " + document.dokument() + " Numer: " + daj_nr_15(document.nr_dowodu(), 15, true) +
               "    Data dokumentu: " + document.data_dok().text();
    return "Dokumenty: " + str(static_cast<double>(payment.zaplaty.size()));
}

// What a payment is for, in the order of the menu.
enum Kind { documents, interest, in_advance, transfers, notes, foreign_notes, nothing };
struct KindOfPayment {
    Text line, title;                     // in the menu, of the form
    const SettlementType* type = nullptr; // of its documents
    enum { any, zloty, foreign } currency = any;
};
constexpr KindOfPayment kinds[]{
    {"  Faktura / Rachunek  "_t, "Za dokument"_t},
    {"  Odsetki  "_t, "Za dokument odsetek"_t, &settlement_type::interest},
    {"  Przedpl`ata  "_t, "Przedpl`ata"_t},
    {"  Przelewy  "_t, {}, nullptr, KindOfPayment::zloty},
    {"  Noty ods - PLN  "_t, "Za dokument noty odsetkowej (PLN)"_t, &settlement_type::note, KindOfPayment::zloty},
    {"  Noty ods - dewizy "_t, "Za dokument noty odsetkowej (WALUTA)"_t, &settlement_type::foreign_note, KindOfPayment::foreign},
};

// One payment: what it is for, which documents it pays, and what becomes of the rest. It is saved when all is known.
class Allocation {
public:
    Allocation(const Payment& payment, const std::optional<BookedMoney>& booked);
    bool run();

private:
    // What becomes of money that the chosen documents leave over.
    enum class Rest { none, next_document, prepayment, to_document, dropped, back };

    Kind ask_kind() const;
    bool ask_whether_collective() const;

    bool pay_documents();
    bool choose_documents();
    bool is_offered() const;
    bool ask_amount();
    bool give(Money amount, Money vat);
    Rest ask_about(Money rest, bool in_form) const;

    bool pay_in_advance();
    bool make_transfers();
    bool save();

    Money left() const { return *whole_ - payment_.kwota(); }
    Money left_vat() const { return std::max(booked_->kw_podatku - payment_.kw_podatku(), zero_zl); }

    Payment payment_;
    const std::optional<BookedMoney> booked_;
    Kind kind_ = nothing;
    bool collective_ = false;    // a split payment of several documents, all of them whole
    std::optional<Money> whole_; // amount of the payment, as soon as it is known
    Payment chosen_;             // the documents that come next
    Rest rest_ = Rest::none;
};

Allocation::Allocation(const Payment& payment, const std::optional<BookedMoney>& booked)
    : payment_{payment}, booked_{booked}, chosen_{payment}
{
    payment_.uwagi = fit(payment.uwagi, static_cast<std::size_t>(platnosc.uwagi.width()));
    if (booked_)
        whole_ = booked_->kwota;
}

Kind Allocation::ask_kind() const
{
    const auto offered = payment_.split_pay ? std::vector<Kind>{documents, in_advance, transfers}
                                            : std::vector<Kind>{documents, interest, in_advance, transfers, notes, foreign_notes};
    const bool is_to_be_sent = payment_.oper_kier == "z" && !booked_ && issues_transfers();
    const Kind usual = booked_ && settlement_type::prepayment.has(booked_->dokument) ? in_advance
                       : is_to_be_sent                                               ? transfers
                                                                                     : documents;
    Menu list;
    list.title = "Wybo`r"_t;
    list.row = 14;
    for (const Kind kind : offered) {
        list.lines.emplace_back(kinds[kind].line);
        list.enabled.push_back(kind != transfers || is_to_be_sent);
        if (kind == usual)
            list.preselected = static_cast<int>(list.lines.size());
    }
    const int line = list.run();
    return line == 0 ? nothing : offered[static_cast<std::size_t>(line) - 1];
}

bool Allocation::ask_whether_collective() const
{
    return payment_.split_pay && (kind_ == documents || kind_ == transfers) &&
           confirm(false, "Chcesz zbiorczo zapl`acic` za wybrane dokumenty?"_t,
                   {"Wybrano rozdzielona` pl`atnos`c` (split payment)."_t,
                    "W tym przypadku mox`na dokonac` pl`atnos`ci za kax`dy"_t, "dokument osobno lub za wybrane dokumenty razem.",
                    "W drugim przypadku be`da` mox`liwe tylko zapl`aty"_t, "cal`os`ciowe za poszczego`lne dokumenty."_t});
}

bool Allocation::run()
{
    kind_ = ask_kind();
    collective_ = ask_whether_collective();
    switch (kind_) {
    case nothing:
        return false;
    case in_advance:
        return pay_in_advance();
    case transfers:
        return make_transfers();
    default:
        return pay_documents();
    }
}

// Documents

bool Allocation::pay_documents()
{
    do {
        if (choose_documents() && ask_amount())
            std::ranges::copy_if(chosen_.zaplaty, std::back_inserter(payment_.zaplaty),
                                 [](const Payment::Part& part) { return part.kwota != zero_zl; });
        else if (!payment_.zaplaty.empty())
            rest_ = ask_about(left(), false);
        else
            return false;
    } while (rest_ == Rest::next_document);
    if (rest_ == Rest::prepayment)
        payment_.zaplaty.push_back({.kwota = left(), .kw_podatku = booked_ ? left_vat() : zero_zl});
    return save();
}

bool Allocation::choose_documents()
{
    DocumentPick pick{.oper_kier = payment_.oper_kier,
                      .kontrahent = payment_.kontrahent,
                      .fits = [this] { return is_offered(); },
                      .until = kind_ == documents && p_wcz_zap() ? Date{} : payment_.data_zapl,
                      .several = !payment_.split_pay || collective_};
    if (booked_) {
        pick.dokument = booked_->dokument;
        pick.nr_dowodu = booked_->nr_dowodu;
        pick.data_dok = booked_->data_dok;
    }
    auto marked = nie_zaplacone(pick);
    if (!marked)
        return false;
    if (marked->empty())
        marked->push_back(rozrach.number());
    payment_.waluta = is_pln(rozrach.waluta()) ? "PLN" : rozrach.waluta();
    chosen_.zaplaty.clear();
    for (const RecordNumber number : *marked)
        chosen_.zaplaty.push_back(whole_of(number, payment_.split_pay));
    return true;
}

// About the document under the cursor `rozrach`.
bool Allocation::is_offered() const
{
    const KindOfPayment& kind = kinds[kind_];
    const std::string symbol = rozrach.dokument(), currency = rozrach.waluta();
    if (rozrach.do_zaplaty.empty() || (collective_ && rozrach.do_zaplaty() < zero_zl) ||
        std::ranges::count(payment_.zaplaty, rozrach.number(), &Payment::Part::document) != 0)
        return false;
    if (whole_ ? !same_currency(currency, payment_.waluta)
               : kind.currency != KindOfPayment::any && is_pln(currency) != (kind.currency == KindOfPayment::zloty))
        return false;
    if (kind.type)
        return kind.type->has(symbol);
    return kind_ == transfers || (!settlement_type::interest.has(symbol) && !is_interest_note(symbol));
}

bool Allocation::ask_amount()
{
    Money amount, vat, divided;
    const auto propose = [&] {
        const Money owed = divided = chosen_.kwota();
        const bool is_enough = !whole_ || ((owed < zero_zl) == (left() < zero_zl) && abs(owed) <= abs(left()));
        amount = is_enough || collective_ ? owed : left();
        vat = booked_ ? std::min(chosen_.kw_podatku(), left_vat()) : chosen_.kw_podatku();
    };
    propose();

    const int top = payment_.split_pay ? 11 : 13;
    std::optional<Window> above;
    if (whole_) {
        above.emplace(Area{top - 4, 3, top - 1, 75}, "Do rozdysponowania pozostal`a kwota"_t);
        above->print(top - 2, 5,
                     amount_text(left()) + " " + payment_.waluta + " z " + amount_text(*whole_) + " " + payment_.waluta,
                     Colour::bold);
    }
    Form form{{top, 3, 20, 75}, kinds[kind_].title, "F2-Dokumenty,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"};
    form.shown(top + 2, 6, [this] { return describe(chosen_); });
    form.field(top + 4, 6, "Uwagi:   ", payment_.uwagi);
    form.field(top + 6, 6, "Kwota  zapl`acona:"_t, amount)
        .picture(money_picture)
        .editable([this] { return !collective_; })
        .leave([&] { return amount != zero_zl; });
    form.shown(top + 6, 45, [this] { return "Waluta: " + payment_.waluta; });
    if (payment_.split_pay)
        form.field(top + 8, 6, "Kwota podatku:    ", vat).picture(money_picture).editable([this] { return !collective_; });
    form.on(key::f2, [&] {
        if (choose_documents())
            propose();
    });
    form.accept([&] {
        if (amount != divided) // else the user may have changed what each document gets
            divide(divided = amount, chosen_);
        return give(amount, vat);
    });
    form.abandon(leave_form);
    form.go_to(&amount);
    return form.run() != key::esc;
}

// False: the user goes on in the form.
bool Allocation::give(Money amount, Money vat)
{
    if (whole_ && abs(amount) > abs(left()))
        return refuse({"Max. suma zapl`at wynosi: "_t + amount_text(left())});
    if (chosen_.zaplaty.size() > 1 && !collective_ && !wybierz_zapl(amount, chosen_, booked_.has_value()))
        return false;
    Payment::Part& first = chosen_.zaplaty.front();
    if (payment_.split_pay && !collective_) {
        first.kw_podatku = vat;
        if (!vat_fits(first))
            return false;
    }
    const Money rest = (whole_ ? left() : amount) - chosen_.kwota();
    rest_ = rest == zero_zl ? Rest::none : ask_about(rest, true);
    if (rest_ == Rest::back)
        return false;
    if (rest_ == Rest::to_document)
        first.kwota += rest;
    if (!whole_)
        whole_ = amount;
    return true;
}

Allocation::Rest Allocation::ask_about(Money rest, bool in_form) const
{
    std::vector<Rest> ways;
    Lines buttons;
    const auto offer = [&](Rest way, Text button) {
        ways.push_back(way);
        buttons.emplace_back(button);
    };
    if (!booked_)
        offer(Rest::next_document, "Naste`pny dokument"_t);
    if (rest > zero_zl)
        offer(Rest::prepayment, "Przedpl`ata"_t);
    if (in_form && chosen_.zaplaty.size() == 1 && !collective_)
        offer(Rest::to_document, "Dopus`cic`"_t);
    if (!in_form || booked_)
        offer(Rest::dropped, "Rezygnacja"_t);
    if (in_form)
        offer(Rest::back, "Powro`t do edycji"_t);
    const int answer = choose("Do rozdysponowania pozostal`a kwota: "_t + amount_text(rest) + ". Dzial`anie: "_t, buttons);
    return answer == 0 ? ways.back() : ways[static_cast<std::size_t>(answer) - 1];
}

// Money without a document

bool Allocation::pay_in_advance()
{
    Payment::Part part;
    if (booked_) {
        part.kwota = booked_->kwota;
        part.kw_podatku = booked_->kw_podatku;
    }
    const int last = payment_.split_pay ? 17 : 16;
    Form form{{13, 3, last + 1, 75},
              kinds[kind_].title,
              booked_ ? "Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t : "F2-Waluty,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.field(15, 11, "Kwota wpl`acona: "_t, part.kwota).picture(money_picture).leave([&] {
        return part.kwota > zero_zl && (!booked_ || part.kwota <= booked_->kwota);
    });
    form.field(15, 49, "Waluta: ", payment_.waluta)
        .picture("!!!")
        .editable([this] { return !booked_; })
        .on(key::f2,
            [this] {
                if (const auto rate = pick_rate())
                    payment_.waluta = rate->currency;
            })
        .leave([this] {
            if (blank(payment_.waluta))
                payment_.waluta = "PLN";
            return exist_wal(payment_.waluta, payment_.data_zapl);
        });
    if (payment_.split_pay)
        form.field(16, 11, "Kwota podatku:   ", part.kw_podatku).picture(money_picture).leave([&] {
            return part.kw_podatku != zero_zl && spr_kw_pod(part.kw_podatku, part.kwota);
        });
    form.field(last, 11, "Uwagi: ", payment_.uwagi);
    form.abandon(leave_form);
    if (form.run() == key::esc)
        return false;
    payment_.zaplaty = {part};
    return save();
}

// One transfer after the other, until the user has no more.
bool Allocation::make_transfers()
{
    while (choose_documents()) {
        if (chosen_.zaplaty.size() > 1 && !collective_ && !wybierz_zapl(chosen_.kwota(), chosen_, false))
            continue;
        Payment transfer = payment_;
        transfer.zaplaty = chosen_.zaplaty;
        if (transfer.kwota() < zero_zl)
            message("Nie mozna zrealizowac` przelewu na kwote` ujemna` !"_t);
        else if (make_transfer(transfer) && zapis_zapl(transfer))
            follow_payment(transfer, false);
    }
    return true;
}

bool Allocation::save()
{
    if (!booked_)
        offer_transfer(payment_);
    if (!zapis_zapl(payment_))
        return false;
    follow_payment(payment_, booked_.has_value());
    return true;
}

}

bool zapl_rozr(const Payment& payment, const std::optional<BookedMoney>& booked)
{
    return Allocation{payment, booked}.run();
}

}
