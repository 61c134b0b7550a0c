/*
 * Keeps the symbol and the number of a new document in step with the form that edits it. The typed
 * symbol reaches edited_ only once its type is accepted, which has_type() ensures;
 * has_free_number() then composes the number from the date and has Spr_kasa check it. take_typed
 * copies the entered fields from such an edited document to another.
 */
#include "cashbank/documents/number_items.h"

#include "cashbank/registers/balances.h"
#include "platform/text/number.h"

namespace dorva {

NumberItems::NumberItems(Form& form, const table::Kasa& kasa, table::KasaObr& edited, PaymentTypeList list)
    : form_{form}, kasa_{kasa}, edited_{edited}, list_{std::move(list)}
{
}

Item<std::string>& NumberItems::add_symbol(int column, std::string_view label)
{
    symbol_ = edited_.dokument();
    return form_.field(list_.field_row, column, label, symbol_).leave([this] { return take_type(false); });
}

void NumberItems::add_number(int column)
{
    constexpr std::string_view label = "Numer: ";
    form_.label(list_.field_row, column, label);
    szabl_get(form_, list_.field_row, column + static_cast<int>(label.size()), number_, [this] { return edited_.data_ksg(); });
}

bool NumberItems::take_type(bool from_list)
{
    if (!Kas_spr_dok(from_list, symbol_, number_, list_))
        return false;
    edited_.dokument = symbol_;
    return has_type_ = true;
}

void NumberItems::list_types()
{
    take_type(true);
}

bool NumberItems::has_type()
{
    // A symbol typed over an accepted one differs from edited_.dokument, so it is checked again;
    // an unchanged one passes without asking.
    return (has_type_ && symbol_ == edited_.dokument()) || take_type(false);
}

bool NumberItems::has_free_number()
{
    // The date goes into the number, so this must come after the date is entered. numer is taken
    // out of the finished nr_dowodu and has to follow it.
    edited_.nr_dowodu = number_.composed(edited_.data_ksg());
    edited_.numer = str(szabl_num(number_.szablon, edited_.nr_dowodu()), edited_.numer.width());
    return Spr_kasa(kasa_, edited_.dokument(), edited_.nr_dowodu(), edited_.data_ksg());
}

void take_typed(table::KasaObr& document, const table::KasaObr& edited)
{
    document.dokument = edited.dokument;
    document.nr_dowodu = edited.nr_dowodu;
    document.numer = edited.numer;
    document.data_ksg = edited.data_ksg;
    document.kontrahent = edited.kontrahent;
    document.kwota = edited.kwota;
    document.pln = edited.pln;
    document.split_pay = edited.split_pay;
    document.kwota_vat = edited.kwota_vat;
    document.dok_zewn = edited.dok_zewn;
    document.nr_zewn = edited.nr_zewn;
    document.data_zewn = edited.data_zewn;
    document.tresc = edited.tresc;
    document.uwagi = edited.uwagi;
}

}
