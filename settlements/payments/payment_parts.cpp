#include "settlements/payments/payment_parts.h"

#include "documents/numbering.h"
#include "platform/console/dialog.h"
#include "platform/console/edit_cell.h"
#include "platform/console/screen.h"
#include "platform/text/number.h"
#include "settlements/register/amounts.h"
#include "suite/ask.h"

#include <algorithm>

namespace dorva {

Payment::Part whole_of(RecordNumber number, bool split_pay)
{
    table::Rozrach document;
    document.go(number);
    return {number, document.do_zaplaty(), split_pay ? vat_to_pay(document) : zero_zl, document.do_zaplaty()};
}

void divide(Money amount, Payment& payment)
{
    const bool is_refund = amount < zero_zl;
    for (Payment::Part& part : payment.zaplaty) {
        part.kwota = is_refund ? zero_zl : std::min(*part.do_zaplaty, zero_zl);
        amount -= part.kwota;
    }
    for (Payment::Part& part : payment.zaplaty) {
        const auto [least, most] = std::minmax(amount, zero_zl);
        const Money further = std::clamp(*part.do_zaplaty - part.kwota, least, most);
        part.kwota += further;
        amount -= further;
    }
}

bool spr_kw_dok(Money amount, Money owed, bool may_be_zero)
{
    const Money paid = owed < zero_zl ? -amount : amount;
    if (paid < zero_zl || (paid == zero_zl && !may_be_zero))
        return refuse({may_be_zero ? "Wprowadzana kwota musi byc` wieksza lub ro`wna zero!"_t
                                   : "Wprowadzana kwota musi byc` wieksza od zera!"_t});
    return paid <= abs(owed) || refuse({"Wprowadzana kwota nie mox`e byc` wie`ksza nix` "_t + trim(transform(abs(owed))) + "."});
}

bool spr_kw_pod(Money vat, Money amount)
{
    if (vat < zero_zl)
        return refuse({"Kwota zapl`aty za podatek nie mox`e byc` mniejsza nix` ZERO!"_t});
    return vat <= amount || refuse({"Kwota zapl`aty za podatek nie mox`e byc` wieksza nix` "_t + trim(str(amount, 13, 2))});
}

bool vat_fits(const Payment::Part& part)
{
    const Money owed = whole_of(part.document, true).kw_podatku;
    const auto text = [](Money amount) { return trim(str(amount, 13, 2)); };
    if (part.kw_podatku == zero_zl)
        return refuse({"Wszystkie dane musza` byc` wypel`nione !"_t});
    if (owed == zero_zl)
        return refuse({"Kwota do zapl`aty za podatek wynosi "_t + text(part.kw_podatku) + "PLN.",
                       "Natowiast do zapl`aty za dokument zostal`o ZERO PLN."_t, "Transakcja niemox`liwa do wykonania."_t});
    if (part.kw_podatku > part.kwota)
        return refuse({"Kwota do zapl`aty za podatek ("_t + text(part.kw_podatku) + ")",
                       "jest wie`ksza od kwoty zapl`ay ("_t + text(part.kwota) + ")"});
    if (part.kw_podatku < owed && part.kwota >= *part.do_zaplaty)
        return refuse({"Kwota do zapl`aty za podatek wynosi "_t + text(part.kw_podatku),
                       "Kwota pozostal`a do zapl`aty za podatek wynosi "_t + text(owed),
                       "Cal`kowita kwota do zapl`aty wynosi "_t + text(part.kwota),
                       "Cal`kowita kwota pozostal`a do zapl`aty wynosi "_t + text(*part.do_zaplaty), "",
                       "Wpl`acenie tych kwot, spowoduje, x`e pozostanie do zapl`aty"_t,
                       "kwota za podatek, natomiast nie pozostanie x`adba kwota do zapl`aty"_t,
                       "za cal`y dokument. Zapl`acenie za podatek w naste`pnej operacji"_t, "byl`oby nie do zrealizowania."_t,
                       "Transakcja niemox`liwa do wykonania!"_t});
    return true;
}

bool wybierz_zapl(Money amount, Payment& payment, bool may_get_nothing)
{
    Payment edited = payment;
    std::vector<Payment::Part>& parts = edited.zaplaty;
    std::size_t position = 0;
    table::Rozrach cursor;
    const auto document = [&]() -> const table::Rozrach& {
        cursor.go(parts[position].document);
        return cursor;
    };
    Browse list{[&] { return parts.size(); }, position};
    list.column("Symbol i nr dok.", [&] { return document().dokument() + daj_nr_15(document().nr_dowodu(), 15, true); });
    list.column("Data dok.", [&] { return document().data_dok(); });
    list.column("Do zapl`aty"_t, [&] { return *parts[position].do_zaplaty; }).picture(money_picture);
    list.column("Kwota", [&] { return parts[position].kwota; }).picture(money_picture).footing([&] {
        return transform(edited.kwota());
    });
    list.freeze(3);
    list.go_to_column(3);

    bool accepted = false;
    Screen screen{list, "Kwota do zapl`aty"_t, "Enter/F4-Edycja,Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t, {6, 0, 22, 79}};
    screen.on({key::enter, key::f4, Screen::any_character}, [&] {
        Payment::Part& part = parts[position];
        const Money before = part.kwota;
        const auto check = [&] { return part.kwota == before || spr_kw_dok(part.kwota, *part.do_zaplaty, may_get_nothing); };
        if (edit_cell(list, part.kwota, check))
            list.move(1);
    });
    screen.on({key::ctrl_w, key::ctrl_enter}, [&] {
        accepted =
            abs(edited.kwota()) <= abs(amount) || refuse({"Max. suma zapl`at wynosi: "_t + trim(str(amount, 15, 2)),
                                                          "Zmniejsz wielkos`c` zapl`at na poszczego`lnych dokumentach !"_t});
        if (accepted)
            screen.leave();
    });
    screen.details(
        [&](Window&) { caption("Do rozdysponowania pozostal`a kwota: "_t + trim(transform(amount - edited.kwota()))); });
    screen.run();
    if (accepted)
        payment = std::move(edited);
    return accepted;
}

}
