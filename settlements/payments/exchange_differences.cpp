#include "settlements/payments/exchange_differences.h"

#include "accounting/posting/posting.h"
#include "accounting/posting/posting_choice.h"
#include "currency/conversion.h"
#include "currency/rate_entry.h"
#include "currency/rate_register.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "settlements/payments/currency_attachment.h"
#include "settlements/payments/payments.h"
#include "settlements/register/amount_to_book.h"
#include "suite/ask.h"
#include "suite/settings/settlement_settings.h"
#include "suite/side.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"
#include "tables/waluty.h"

#include <cmath>

namespace dorva {

namespace {

constexpr Text title = "Wprowadz`"_t, hints = "Enter/Ctrl_W-Zatwierdzenie, ESC-Rezygnacja"_t;

bool is_sale(const table::Rozrach& document)
{
    return document.oper_kier() == side::receivable;
}

Text sale_or_purchase(const table::Rozrach& document)
{
    return is_sale(document) ? "sprzedax`y"_t : "zakupu"_t;
}

void show_date(Form& form, int row, int column, const std::string& label, Date day)
{
    form.label(row, column, label);
    form.label(row, column + static_cast<int>(label.size()), day.text(), Colour::bold);
}

// What both forms begin with. A payment may have several documents, so they name the one that is meant.
void introduce(Form& form, int column, const table::Rozrach& document, const std::string& loss)
{
    form.label(11, column, document.dokument() + " " + trim(document.nr_dowodu()), Colour::bold);
    show_date(form, 12, column,
              is_sale(document) ? "Data wprowadzenia dokumentu: " : "Data utworzenia dokumentu: ", document.data_dok());
    form.abandon([loss] { return confirm(false, "Czy chcesz zrezygnowac` z edycji ?"_t, {loss}); });
}

// Asks for the missing date of the sale or purchase and stores it; false when the document still has none.
bool ustal_dsp(table::Rozrach& document)
{
    const Text event = sale_or_purchase(document);
    if (!confirm(true, "Czy chcesz uzupel`nic` date` "_t + event + " ?",
                 {"Data " + event + " jest niewypel`niona,"_t, "jej brak uniemox`liwia rozliczenie"_t, "ro`x`nic kursowych."_t}))
        return false;
    Date day;
    Form form{{10, 10, 14, 69}, title, hints};
    introduce(form, 11, document, "Brak daty " + event + " uniemox`liwi okres`lenie ro`x`nic kursowych"_t);
    form.field(13, 11, "Data " + event + ":  ", day).required();
    return form.run() != key::esc && change_record(document, [&] { document.data_sp = day; });
}

// An item that holds the number of a rate, and shows its bank and day. Leaving it empty opens the register.
void rate_field(Form& form, int row, const std::string& label, std::string& id, const RatePick& offered)
{
    const auto pick = [&id, offered] {
        if (const auto picked = wyb_walut(id, offered))
            id = picked->id;
    };
    form.field(row, 6, label, id)
        .shown_as([&id] {
            table::Waluty rate;
            rate.by_number.seek(id);
            return rate.bank() + rate.data_wal().text();
        })
        .on(key::f2, pick)
        .leave([&form, &id, pick] {
            if (form.leaving_key() == key::up)
                return true;
            if (blank(id))
                pick();
            return !blank(id);
        });
}

// The number of a deleted rate goes to the next new one, of whatever currency. Such a number is rubbed out, with a message.
std::optional<Rate> chosen_rate(std::string& id, const std::string& currency)
{
    const auto rate = wyb_walut(id);
    if (blank(id) || (rate && rate->currency == currency))
        return rate;
    message("Wybrany kurs usunie`to lub zmieniono na innym stanowisku !"_t);
    id = fit("", id.size());
    return {};
}

struct Rates {
    Rate of_document, of_payment;
};

// Asks for the rate of the day of the sale or purchase, and for that of the day of the payment.
std::optional<Rates> wyb_kurs(const table::Rozrach& document, Date paid_on)
{
    table::Waluty before_sale;
    before_sale.by_nbp_and_date.seek("T", document.data_sp() - 1, document.waluta);
    std::string sale = before_sale.id_kurs(), payment(sale.size(), ' ');

    const Text event = sale_or_purchase(document);
    Form form{{10, 5, 17, 74}, title, hints};
    introduce(form, 6, document, "Brak okres`lenia kurso`w walut uniemox`liwi rozliczenie ro`x`nic kursowych !"_t);
    show_date(form, 13, 6, "Data " + event + ": ", document.data_sp());
    rate_field(form, 14, "Kurs waluty wg dnia " + event + ":  ", sale, {document.waluta(), true, document.data_sp() - 1});
    rate_field(form, 15, "Kurs waluty wg dnia zapl`aty:  "_t, payment, {document.waluta(), false, paid_on - 1});
    std::optional<Rates> rates;
    form.accept([&] {
        const auto of_document = chosen_rate(sale, document.waluta()), of_payment = chosen_rate(payment, document.waluta());
        if (of_document && of_payment)
            rates = {*of_document, *of_payment};
        else
            form.go_to(of_document ? &payment : &sale);
        return rates.has_value();
    });
    form.run();
    return rates;
}

// Which value of the payment's rate counts, as PLATNOSC.kurs_walut tells it.
int kind_of_rate(const table::Rozrach& document)
{
    constexpr int buying = 1, selling = 2, middle = 3;
    table::Dokument type;
    find_document_type(type, document.przeds(), document.zaklad(), document.dokument());
    return rr_kurs() == 1                         ? middle
           : type.oper_kier() == side::payable    ? buying
           : type.oper_kier() == side::receivable ? selling
                                                  : middle;
}

void post_difference(Money difference, const table::Rozrach& document, const table::Platnosc& payment)
{
    const std::string amount = " (" + amount_text(difference) + ") ?";
    // The book gets interest when it is paid, at the rate of that day.
    if (!is_interest_or_note(document.dokument()) &&
        goes_to_book("Czy zaksie`gowac` (ksie`ga prz.-roz.) ro`x`nice` kursowa`"_t + amount))
        z_do_ksieg({.oper_kier = document.oper_kier(),
                    .dokument = document.dokument(),
                    .nr_dowodu = trim(document.nr_dowodu()),
                    .kontrahent = document.kontrahent(),
                    .day = payment.data_zapl(),
                    // The book takes a negative difference to the columns of the document's own side.
                    .kwota = is_sale(document) ? -difference : difference,
                    .exchange_difference = true});
    // A difference exists in zloty only: the currency itself was posted with the payment.
    if (goes_to_journal("Czy przesl`ac` ro`x`nice` kursowa` do FK"_t + amount))
        do_efki({.operacja = "r",
                 .kontrahent = document.kontrahent(),
                 .data_ksg = payment.data_zapl(),
                 .dok_zewn = document.dokument(),
                 .nr_zewn = document.nr_dowodu(),
                 .data_zewn = document.data_dok(),
                 .waluta = document.waluta(),
                 .amounts = SettlementAmounts{.wartosc = difference},
                 .roads = settlement_roads()});
}

void settle_difference(table::Rozrach& document, table::Platnosc& payment)
{
    if (is_pln(document.waluta()) || (document.data_sp.empty() && !ustal_dsp(document)))
        return;
    const auto rates = wyb_kurs(document, payment.data_zapl());
    if (!rates)
        return;
    // When another station holds the document, its rate is not stored, but the difference is still posted.
    change_record(document, [&] { document.id_kurs = rates->of_document.id; });
    const int kind = kind_of_rate(document);
    const double before = rates->of_document.middle, now = wart_kursu(rates->of_payment, kind);
    if (before == 0 || now == 0)
        return message("Bl`a`d. Kurs waluty "_t + document.waluta() + " wynosi zero !");
    change_record(payment, [&] {
        payment.id_kurs = rates->of_payment.id;
        payment.kurs_walut = kind;
    });

    const double exact = exchange_difference(document.oper_kier(), payment.kwota(), before, now);
    if (std::abs(exact) > 999'999'999.99)
        return message("Przekroczenie zakresu. Przesyl` niemox`liwy !"_t);
    const Money difference = round2(exact);
    if (difference == zero_zl)
        return message("Wartos`c` ro`x`nic kursowych wynosi zero !"_t);
    post_difference(difference, document, payment);
    if (document.do_zaplaty() == zero_zl && ask("Czy emitowac` zal`a`cznik rozliczenia ro`x`nic kursowych ?"_t))
        zal_dew(document);
}

}

bool is_of_foreign_type(const table::Rozrach& document)
{
    table::Dokument type;
    return find_document_type(type, document.przeds(), document.zaklad(), document.dokument()) && type.dewizy() == "1";
}

// The rates are subtracted first, and cut to the decimals that a rate can have, so that half a grosz stays exactly a half.
double exchange_difference(std::string_view side, Money paid, double rate_of_document, double rate_of_payment)
{
    const double rise = paid * round_to(rate_of_payment - rate_of_document, 8);
    return side == side::receivable ? rise : -rise;
}

void Roznice(const Payment& payment)
{
    table::Rozrach document;
    table::Platnosc record;
    for (const Payment::Part& part : payment.zaplaty)
        if (document.go(part.document) && record.go(part.record))
            settle_difference(document, record);
}

std::optional<Rate> wyb_walut(std::string_view id, std::optional<RatePick> pick)
{
    table::Waluty rate;
    const bool known = !blank(id) && rate.by_number.seek(id);
    if (!pick)
        return known ? std::optional{rate_of(rate)} : std::nullopt;
    if (known)
        pick->from = rate.data_wal();
    return pick_rate(*pick);
}

}
