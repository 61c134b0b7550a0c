#include "cashbank/documents/number_items.h"

#include "cashbank/registers/balances.h"
#include "platform/text/number.h"

namespace dorva {

NumberItems::NumberItems(Form& form, const table::Kasa& kasa, table::KasaObr& edited, PaymentTypeList list)
    : form_{form}, kasa_{kasa}, edited_{edited}, list_{std::move(list)}
{
}

Item<std::string>& NumberItems::add(int column, std::string_view label, int number_column)
{
    constexpr std::string_view number_label = "Numer: ";
    const int row = list_.field_row;
    symbol_ = edited_.dokument();
    auto& item = form_.field(row, column, label, symbol_).leave([this] { return take_type(false); });
    form_.label(row, number_column, number_label);
    szabl_get(form_, row, number_column + static_cast<int>(number_label.size()), number_, [this] { return edited_.data_ksg(); });
    return item;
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

bool NumberItems::complete()
{
    if ((!has_type_ || symbol_ != edited_.dokument()) && !take_type(false))
        return false;
    edited_.nr_dowodu = number_.composed(edited_.data_ksg());
    edited_.numer = str(szabl_num(number_.szablon, edited_.nr_dowodu()), edited_.numer.width());
    return true;
}

bool NumberItems::insist_on_free()
{
    if (!complete())
        form_.go_to(&symbol_);
    else if (!Spr_kasa(kasa_, edited_.dokument(), edited_.nr_dowodu(), edited_.data_ksg()))
        go_to_number();
    else
        return true;
    return false;
}

void NumberItems::go_to_number()
{
    const bool text_is_first = number_.szablon.find('#') < number_.szablon.find('*');
    form_.go_to(text_is_first ? static_cast<const void*>(&number_.text) : &number_.number);
}

bool NumberItems::in_stage() const
{
    return form_.in(&number_.number) || form_.in(&number_.text) || form_.in(&symbol_) || form_.in(&edited_.data_ksg);
}

void NumberItems::confirm_stage(const void* next)
{
    if (!complete())
        form_.go_to(&symbol_);
    else if (!form_.in(&number_.number) && !form_.in(&number_.text) && number_.szablon.find_first_of("*#") != std::string::npos)
        go_to_number();
    else if (insist_on_free())
        form_.go_to(next);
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
