/*
 * Takes a computed advance through to its payment. par_dekl lets the user correct the amount, the
 * way and the dates in a Remittance, wpisz_zaliczke puts the amount into zal_d of the month's row,
 * and pay_advance asks and then goes on to przel_deklar, which fills a Transfer for dr_przel.
 * These functions share no state: the caller carries the amount and the day from one to the next.
 */
#include "tax/advance/remittance.h"

#include "cashbank/transfers/transfer_order.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/settings/transfer_settings.h"
#include "tables/podatnik.h"

namespace dorva {

namespace {

std::string period_name(AdvancePeriod period)
{
    // A quarter's number must lie between 1 and 4, because it picks one of four names: 3 takes
    // quarters[2], "trzeci".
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

// Asks for the date and, unless the order is printed on the banks' form, for its layout.
bool ask_for_order(Date& day, TransferOrder::Layout& layout)
{
    const Loaded settings{pro};
    // With pro_orygin() the window ends two rows higher, since the layout choices at rows 14 and
    // 15 are left out.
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
    // This text is made before the form runs, so the computed amount stays in view while the next
    // field changes the same remittance.kwota.
    form.label(12, 10, "Nalex`nos`c` wyliczona :     "_t + transform(remittance.kwota, "9 999 999 999 999 999 999 999.99"),
               Colour::bold);
    form.field(13, 10, "Nalex`nos`c` przekazana do urze`du skarbowego : "_t, remittance.kwota).picture("999 999 999.99");
    // The texts follow the order of Remittance::Method, which counts from 1, so a new method needs
    // the same place in both.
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

bool wpisz_zaliczke(std::string_view taxpayer, AdvancePeriod period, Money advance)
{
    table::PodatnS row;
    if (!row.by_month.seek(taxpayer, period.year, period.month))
        return refuse({"Brak zapisu w parametrach podatnika dotycza`cego"_t,
                       "roku " + str(period.year, 4) + " i m-ca " + trim(month_name(period.month)) + " !"});
    // An amount that already stands there counts as stored, without a question or a write.
    if (row.zal_d() == advance)
        return true;
    if (!confirm(true, "Zapisac` nowa` kwote` zaliczki?"_t,
                 {"Zaliczka za " + period_name(period) + " w parametrach podatnika.",
                  "         Wpisana wartos`c`: "_t + str(row.zal_d(), 15, 2),
                  "Wyliczona (nowa) wartos`c`:"_t + str(advance, 15, 2)}))
        return false;
    // The row is reserved after the user has agreed, so it is not held while the question waits.
    // Without the reservation nothing is written and the answer is false.
    const Reservation reserved{row};
    return reserved && change_record(row, [&] { row.zal_d = advance; });
}

// The day is a copy: a date changed in the form goes into this order and leaves the caller's date
// as it was.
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
    // Indexed by PaidTax, so the symbols must keep the order of its values.
    constexpr const char* form_symbols[]{"PIT5", "PPL", "PPE"};
    // The date was settled in ask_for_order and may not change again here. An advance for the
    // second quarter goes out with typ_okr K and nr_okr 02.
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

void pay_advance(std::string_view taxpayer, AdvancePeriod period, Money amount, Date day, bool linear,
                 const std::string& question)
{
    // The amount is tested first, so 0 or less brings no question.
    if (amount > zero_zl && confirm(true, question))
        przel_deklar(taxpayer, period, amount, day, linear ? PaidTax::linear : PaidTax::on_the_scale);
}

}
