// Settlements with contractors, cash desks and bank accounts.
#include "cashbank/registers/register_screen.h"
#include "cashbank/registers/registers.h"
#include "cashbank/reports/register_list.h"
#include "cashbank/transfers/bank_form.h"
#include "cashbank/transfers/form_settings.h"
#include "cashbank/transfers/register_entry.h"
#include "contractors/contractors.h"
#include "jpk/control_file.h"
#include "jpk/copying.h"
#include "platform/console/dialog.h"
#include "programs/modules/modules.h"
#include "settlements/demands/batch.h"
#include "settlements/demands/register_view.h"
#include "settlements/demands/templates.h"
#include "settlements/interest/rate_tables.h"
#include "settlements/offsets/offset_form.h"
#include "settlements/payments/currency_attachment.h"
#include "settlements/payments/payment_register.h"
#include "settlements/payments/payment_screen.h"
#include "settlements/register/register_screen.h"
#include "settlements/reports/balance.h"
#include "settlements/reports/lists.h"
#include "settlements/reports/settled_documents.h"
#include "settlements/transfers/issue_screen.h"
#include "suite/settings/cash_settings.h"
#include "suite/settings/settlement_settings.h"
#include "suite/settings/transfer_settings.h"
#include "suite/side.h"

using namespace dorva;

namespace {

// Builds the settlements menu with small functions that turn one action into a line for each
// choice the user has to make: the side, receivable or payable, and the kind of contractors. The
// lambdas in the lines keep the choices made on the way down and call a screen or list only when a
// line is picked. The tree is put together before main runs, so nothing called while building it
// may rely on what run prepares. rozrach_program then hands it to main.
ProgramMenu for_each_side(const std::function<void(std::string_view side)>& open)
{
    // [=] copies `open` into both lines. A captured reference would dangle: for
    // for_each_side(Usun_rozr) the std::function is a temporary that is gone once the menu has
    // been built.
    return {{"Nalex`nos`ci"_t, [=] { open(side::receivable); }}, {"Zobowia`zania"_t, [=] { open(side::payable); }}};
}

// The action gets the kind as its only argument. Where a list needs a side as well, the caller
// fixes it beforehand, as by_contractor does.
ProgramMenu for_each_kind(const std::function<void(std::string_view kind)>& open)
{
    return {{"Wszyscy"_t, [=] { open(contractor_kind::all); }},
            {"Stali"_t, [=] { open(contractor_kind::regular); }},
            {"Jednokrotni"_t, [=] { open(contractor_kind::one_off); }}};
}

// A list of documents or payments for each side, and the same by contractor for each side and kind of contractors.
template <class List> ProgramMenu by_document(auto print, List list)
{
    // A function passed as `print` arrives as a pointer, which knows no default arguments, so the
    // kind has to be spelt out even though the user is not asked for it.
    return for_each_side([=](std::string_view side) { print(list, side, contractor_kind::all); });
}

// Gives two sides with three kinds each, six lines in all. With g_rozrach and
// SettlementList::documents_by_contractor, payable and then regular ends in
// g_rozrach(SettlementList::documents_by_contractor, side::payable, contractor_kind::regular).
template <class List> ProgramMenu by_contractor(auto print, List list)
{
    // Runs at once, while the menu is built, because the submenu of each side must exist by then;
    // only the inner lambda waits for the user.
    const auto of_side = [=](std::string_view side) {
        return for_each_kind([=](std::string_view kind) { print(list, side, kind); });
    };
    return {{"Nalex`nos`ci"_t, {}, of_side(side::receivable)}, {"Zobowia`zania"_t, {}, of_side(side::payable)}};
}

// Serves the registers of demands through register_of, and the register of transfers directly,
// which is opened for the payable side alone.
void show_register(std::string_view kind, std::string_view side)
{
    // False is taken to mean that there was nothing to show, and only then does the explanation
    // follow.
    if (View_przel(kind, side))
        return;
    Lines told{"Rejestr jest pusty !"};
    // A register can be empty because printouts are not being recorded, so the second line names
    // the setting that decides it. With recording switched on the hint would mislead and is left
    // out.
    if (!registers_printouts())
        told.emplace_back("O ewidencji wydruko`w decyduje rr_ewid_p w pliku ustawienia.txt."_t);
    message(told);
}

// `kind` is a view, and the lines keep it as long as the menu lives. Pass a constant such as
// registered::demand, not a temporary string, whose characters would be gone when a line is
// picked.
ProgramMenu register_of(std::string_view kind)
{
    return for_each_side([=](std::string_view side) { show_register(kind, side); });
}

}

// In the order in which a user needs them; what all programs share comes behind them.
const ProgramMenu screens{
    {"Rozrachunki"_t,
     {},
     {{"Nalex`nos`ci"_t, [] { rozr_ind(side::receivable); }},
      {"Zobowia`zania"_t, [] { rozr_ind(side::payable); }},
      {"Nalex`nos`ci i zobowia`zania"_t, [] { rozr_ind(); }},
      {"Usuwanie zbilansowanych"_t, {}, for_each_side(Usun_rozr)}}},
    {"Zapl`aty"_t,
     {},
     {{"Nalex`nos`ci"_t, [] { zaplata(side::receivable); }},
      {"Zobowia`zania"_t, [] { zaplata(side::payable); }},
      {"Przegla`d zapl`at"_t, {}, for_each_side([](std::string_view side) { Plat_przej(side); })},
      {"Przegla`d przedpl`at"_t, {}, for_each_side([](std::string_view side) { Plat_przej(upper(side)); })}}},
    {"Kasa i bank"_t,
     {},
     {{"Kasy"_t, [] { Kasa(register_kind::cash_desk); }},
      {"Banki"_t, [] { Kasa(register_kind::bank); }},
      {"Wykaz kas"_t, [] { Wydr_kas(register_kind::cash_desk); }},
      {"Wykaz banko`w"_t, [] { Wydr_kas(register_kind::bank); }}}},
    {"Przelewy"_t,
     {},
     {{"Wystawianie przelewu"_t, [] { przel_zus(); }},
      {"Rejestr przelewo`w"_t, [] { show_register(registered::transfer, side::payable); }},
      {"Parametry wydruku przelewo`w"_t, ParOrgPrzel},
      {"Wydruk pro`bny: przelew"_t, [] { przel_punkt(FormKind::ordinary); }},
      {"Wydruk pro`bny: przelew podatkowy"_t, [] { przel_punkt(FormKind::tax); }}}},
    {"Kompensaty"_t, kompensaty},
    {"Wezwania i odsetki"_t,
     {},
     {{"Wezwania seryjne"_t, {}, for_each_side(g__wezw)},
      {"Dokumenty przeterminowane"_t, {}, for_each_side(g_wezwanie)},
      {"Rejestr wezwan` za faktury"_t, {}, register_of(registered::demand)},
      {"Rejestr wezwan` za odsetki"_t, {}, register_of(registered::interest_demand)},
      {"Rejestr wezwan` za noty"_t, {}, register_of(registered::note_demand)},
      {"Pusty formularz"_t,
       {},
       {{"Wezwanie do zapl`aty"_t, [] { Wzor_Druk(document_templates.base); }},
        {"Wezwanie za odsetki"_t, [] { Wzor_Druk(interest_templates.base); }}}},
      {"Stopy odsetek"_t, [] { rek_ods(); }}}},
    {"Zestawienia"_t,
     {},
     {{"Rozrachunki wg dokumento`w"_t, {}, by_document(g_rozrach, SettlementList::documents)},
      {"Rozrachunki wg kontrahento`w"_t, {}, by_contractor(g_rozrach, SettlementList::documents_by_contractor)},
      {"Zapl`aty wg dokumento`w"_t, {}, by_document(g_platnosc, PaymentList::payments)},
      {"Zapl`aty wg kontrahento`w"_t, {}, by_contractor(g_platnosc, PaymentList::payments_by_contractor)},
      {"Przedpl`aty wg dokumento`w"_t, {}, by_document(g_platnosc, PaymentList::prepayments)},
      {"Przedpl`aty wg kontrahento`w"_t, {}, by_contractor(g_platnosc, PaymentList::prepayments_by_contractor)},
      {"Sumy wpl`at i wypl`at"_t, {}, for_each_kind([](std::string_view kind) {
           // Only the kind is asked for, as the one line covers payments in and out. The side
           // comes before the kind in the argument list, so some side has to be given.
           g_platnosc(PaymentList::sums_by_contractor, side::receivable, kind);
       })},
      {"Uzgodnienie sald"_t, {}, by_contractor(g_rozrach, SettlementList::balance_confirmations)},
      {"Bilans"_t,
       {},
       {{"Wszyscy razem"_t, [] { Bilans(BalanceOf::all_together); }},
        {"Zakres kontrahento`w"_t, [] { Bilans(BalanceOf::range_of_contractors); }},
        {"Jeden kontrahent"_t, [] { Bilans(BalanceOf::one_contractor); }}}},
      {"Zal`a`cznik dewizowy"_t, {}, for_each_side([](std::string_view side) { zal_dew(side); })}}},
    {"Kontrahenci"_t, {}, for_each_kind(Ktr_rozrach)},
    {"JPK_WB"_t,
     {},
     {{"Wycia`gi bankowe"_t, [] { Kasa(register_kind::bank, true); }},
      {"Kopiowanie pliku"_t, [] { jpk_kopiuj("JPK_WB"); }},
      {"Usunie`cie pliku kontrolnego"_t, [] { jpkdelblok("JPK_WB"); }}}},
};

// Only describes the program; main passes the description to run. The objects in the list go over
// by address and so must outlive it.
ModuleProgram dorva::rozrach_program()
{
    return {program::settlements, "System DORVA - program ROZRACHUNKI"_t, {&rr, &orr, &kas, &pro}, screens};
}
