#include "tax/advance/remittance.h"

#include "cashbank/transfers/transfer_order.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/settings/transfer_settings.h"
#include "tables/podatnik.h"
#include "tax/taxpayers/monthly_rows.h"

#include <array>

namespace dorva {

namespace {

std::string period_name(AdvancePeriod period)
{
    constexpr const char* quarters[]{"pierwszy", "drugi", "trzeci", "czwarty"};
    return period.quarterly ? "kwartal`: "_t + quarters[period.number() - 1] : "m-c " + trim(month_name(period.month));
}

std::string title_of(AdvancePeriod period, PaidTax tax)
{
    if (tax == PaidTax::flat_rate)
        return "zryczal`towany podatek dochodowy"_t;
    return period.quarterly ? "podatek dochodowy za kwartal` "_t + str(period.number()) + ", rok " + str(period.year, 4)
                            : "podatek dochodowy za miesia`c "_t + str(period.month, 2) + "." + str(period.year, 4);
}

// A quarter may have been paid month by month before the taxpayer chose to pay quarterly.
Money advance_on_sheet(std::string_view taxpayer, AdvancePeriod period)
{
    return sum_zal_s(taxpayer, period.year, period.month) - sum_zal_s(taxpayer, period.year, period.month_before());
}

// Nobody records whether a noted advance has really been paid, so the user decides. A raise that he has just noted is proposed, as
// the next advances count it as paid. 0: no order.
Money choose_amount(const AdvancePayment& payment, Money rest, Money paid_before, bool is_noted)
{
    const Money whole = payment.remittance.kwota + payment.interest;
    if (rest == payment.remittance.kwota)
        return confirm(true, payment.question) ? whole : zero_zl;
    Lines about;
    if (paid_before != zero_zl)
        about.push_back("Zaliczke` za ten okres zapisano jux` jako wpl`acona`: "_t + trim(str(paid_before, 15, 2)));
    about.push_back("Do zapl`aty pozostaje: "_t + trim(str(std::max(rest, zero_zl), 15, 2)));
    if (rest <= zero_zl)
        return confirm(false, payment.question, about) ? whole : zero_zl;
    const std::array amounts{zero_zl, rest, whole, zero_zl}; // by the answer
    const auto yes = [](Money amount) { return "Tak, " + trim(str(amount, 15, 2)); };
    return amounts.at(
        static_cast<std::size_t>(choose(payment.question, {yes(rest), yes(whole), "Nie"}, is_noted ? 1 : 3, about)));
}

// The banks' forms have a layout of their own.
bool ask_for_order(Date& day, TransferOrder::Layout& layout)
{
    const Loaded settings{pro};
    Form form{{10, 3, pro_orygin() ? 14 : 16, 75},
              "Wprowadz`"_t,
              "F2-Lista,\x18\x19-Wybo`r pozycji,\x1B\x1ASPACE-Zmiana,Ctrl_W-Zapis,Esc-Rezygnacja"_t};
    form.field(12, 6, "Symbol planu kasowego: "_t, layout.rr_pl_kas).picture("9999");
    form.field(13, 6, "Data przelewu: "_t, day);
    if (!pro_orygin()) {
        form.choice(14, 6, "Na przelewie kwote` drukowac` w formie: "_t, layout.rr_przelew,
                    {" ??? zl` ?? gr "_t, "    ???.??    ", "    ???,??    "});
        form.choice(15, 6, "Pia`ta (E) cze`s`c` przelewu: "_t, layout.rr_przel5e,
                    {"             Nie drukowac`               "_t, "  Po zapytaniu z wysuwem do nowej str.  ",
                     "  Po zapytaniu bez wysuwu do nowej str. ", " Automatycznie z wysuwem do nowej str.  ",
                     " Automatycznie bez wysuwu do nowej str. "});
    }
    return form.run() != key::esc;
}

}

void par_dekl(Remittance& remittance, bool only_payment)
{
    Form form{{10, 5, only_payment ? 16 : 18, 75}, "Parametry deklaracji"_t, choice_hints};
    form.label(12, 10, "Nalex`nos`c` wyliczona :     "_t + transform(remittance.kwota, "9 999 999 999 999 999 999 999.99"),
               Colour::bold);
    form.field(13, 10, "Nalex`nos`c` przekazana do urze`du skarbowego : "_t, remittance.kwota).picture("999 999 999.99");
    form.choice(14, 10, "Sposo`b przekazania nalex`nos`ci :  "_t, remittance.sposob,
                {"    Z rachunku bankowego   ", "      Brak okres`lenia      "_t, " Do kasy Urze`du Skarbowego "_t,
                 "    Przekazem pocztowym    "});
    form.field(15, 10, "Data przekazania nalex`nos`ci   :  "_t, remittance.data_przek);
    if (!only_payment) {
        form.field(16, 10, "Data sporza`dzenia deklaracji  :  "_t, remittance.zm_data);
        form.field(17, 10, "Deklaracje` wypel`nic` tylko dux`ymi literami : "_t, remittance.pit5upper);
    }
    form.run();
}

std::optional<Money> wpisz_zaliczke(std::string_view taxpayer, AdvancePeriod period, Money advance, bool settled)
{
    table::PodatnS row;
    if (!row.by_month.seek(taxpayer, period.year, period.month)) {
        message({"Brak zapisu w parametrach podatnika dotycza`cego"_t,
                 "roku " + str(period.year, 4) + " i m-ca " + trim(month_name(period.month)) + " !"});
        return {};
    }
    const auto on_sheet = [&] { return advance_on_sheet(taxpayer, period); };
    for (Money shown = on_sheet(); shown != advance; shown = on_sheet()) {
        if (!replaces_stored("Zapisac` nowa` kwote` zaliczki?"_t,
                             "Zaliczka za " + period_name(period) + " w parametrach podatnika.", shown, advance, settled))
            return {};
        const Reservation reserved{row};
        Transaction change;
        if (!reserved || !change.lock(row))
            return {};
        if (on_sheet() == shown) { // else another station has stored an amount, which the user must see first
            row.zal_d += advance - shown;
            return change.commit() ? std::optional{shown} : std::nullopt;
        }
    }
    return advance;
}

void przel_deklar(std::string_view taxpayer, AdvancePeriod period, Money amount, Date day, PaidTax tax)
{
    TransferOrder::Layout layout;
    if (!ask_for_order(day, layout))
        return;
    table::Podatnik payer;
    payer.by_number.seek(taxpayer);
    Transfer transfer{.kto = Transfer::Payer::taxpayer,
                      .komu = Transfer::Payee::tax_office,
                      .podatnik = std::string{taxpayer},
                      .skarbowy = payer.skarbowy(),
                      .data = day,
                      .kwota = amount,
                      .zmiana_wplaty = false,
                      .wybor = Transfer::Purpose::transfers};
    constexpr const char* form_symbols[]{"PIT5", "PPL", "PPE"};
    dr_przel(transfer, {.do_kasy = true,
                        .may_change_date = false,
                        .zaco1 = "Zapl`aty za"_t,
                        .zaco2 = title_of(period, tax),
                        .rok_okr = period.year,
                        .typ_okr = period.quarterly ? "K" : "M",
                        .nr_okr = str_zero(period.number(), 2),
                        .form_okr = form_symbols[static_cast<int>(tax)],
                        .layout = layout});
}

void pay_advance(const AdvancePayment& payment)
{
    const auto& [taxpayer, period, linear, remittance, day, interest, question] = payment;
    const Money unpaid = remittance.unpaid.value_or(remittance.kwota);
    const bool settled = unpaid <= zero_zl;
    // Too much may have been paid for another period.
    const Money advance = settled ? remittance.kwota : std::min(remittance.kwota, advance_on_sheet(taxpayer, period) + unpaid);
    const std::optional<Money> replaced = wpisz_zaliczke(taxpayer, period, advance, settled);
    const bool is_noted = replaced.has_value();
    const Money paid_before = replaced.value_or(advance_on_sheet(taxpayer, period)); // perhaps by another station just now
    if (!day || remittance.kwota + interest <= zero_zl)
        return;
    const Money rest = settled && !is_noted ? zero_zl : advance - paid_before;
    if (const Money amount = choose_amount(payment, rest, paid_before, is_noted); amount > zero_zl)
        przel_deklar(taxpayer, period, amount, *day, linear ? PaidTax::linear : PaidTax::on_the_scale);
}

}
