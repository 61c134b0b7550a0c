/*
 * Divides a payment among documents and checks the shares. A part starts as all that its document
 * still owes, is cut down by divide or by the user in the list, and its VAT is then fitted to the
 * amounts by divide_vat. The parts are changed in place and their order matters: amounts are given
 * from the front, VAT is corrected from the back. Signs count throughout, since a document may
 * have a negative amount to pay.
 */
#include "settlements/payments/payment_parts.h"

#include "documents/numbering.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/print/value.h"
#include "platform/text/number.h"
#include "settlements/register/amounts.h"
#include "suite/ask.h"

#include <algorithm>
#include <ranges>

namespace dorva {

namespace {

std::string name_of(const table::Rozrach& document)
{
    return trim(document.dokument() + daj_nr_15(document.nr_dowodu(), 14, true));
}

// The cell widths 17, 10, 15 and 15 fit the title in wybierz_zapl; change both together.
std::string row_of(const Payment::Part& part)
{
    table::Rozrach document;
    document.go(part.document);
    return join({fit_centre(name_of(document), 17), fit_centre(document.data_dok().text(), 10), str(*part.do_zaplaty, 15, 2),
                 str(part.kwota, 15, 2)},
                " \xB3 ");
}

// The user edits a copy, so Esc keeps the old amount. The VAT of the part is not adjusted here.
void ask_amount(Payment::Part& part, bool may_be_zero)
{
    table::Rozrach document;
    document.go(part.document);
    Money amount = part.kwota;
    Form form{{15, 10, 20, 70}, "Kwota do zapl`aty"_t, "Enter/Ctrl+W-Potwierdzenie,Esc-Rezygnacja"};
    form.label(17, 11, "Symbol i numer dokumentu: ");
    form.label(17, 37, name_of(document), Colour::bold);
    form.label(18, 11, "Do zapl`aty:                 Data dok.: "_t);
    form.label(18, 23, str(*part.do_zaplaty, 15, 2), Colour::bold);
    form.label(18, 50, document.data_dok().text(), Colour::bold);
    form.field(19, 11, "Kwota wpl`acona:  "_t, amount).picture("999999999999.99").leave([&] {
        return spr_kw_dok(amount, *part.do_zaplaty, may_be_zero);
    });
    if (form.run() != key::esc)
        part.kwota = amount;
}

}

// The paid and the owed amount start equal. is_vat_payable also calls this, with the split on, to
// read the VAT still owed.
Payment::Part whole_of(RecordNumber number, bool split_pay)
{
    table::Rozrach document;
    document.go(number);
    return {number, document.do_zaplaty(), split_pay ? vat_to_pay(document) : zero_zl, document.do_zaplaty()};
}

// With 100 for documents of 80, -30 and 70, the first pass gives -30 to the second one and raises
// the amount to 130. The next pass gives 80 to the first and the remaining 50 to the third, so the
// sum is 100 again. What exceeds the documents stays unassigned.
void divide(Money amount, Payment::Parts& parts)
{
    const bool is_refund = amount < zero_zl;
    for (Payment::Part& part : parts) {
        // Negative documents are settled before the others get anything; in one pass, a document
        // ahead of them would not profit from their money. A refund starts from zero everywhere.
        part.kwota = is_refund ? zero_zl : std::min(*part.do_zaplaty, zero_zl);
        amount -= part.kwota;
    }
    for (Payment::Part& part : parts) {
        const Money further = within(*part.do_zaplaty - part.kwota, amount);
        part.kwota += further;
        amount -= further;
    }
}

void divide_vat(Money vat, Money amount, Payment::Parts& parts)
{
    const Money other_vat = vat - SumTab(parts, &Payment::Part::kw_podatku);
    // The VAT that the rest of the money cannot hold. For 123 with VAT 23 and one part of 120 with
    // VAT 10, 13 of VAT is left but just 3 of money, so the part must take 10 more. The difference
    // is negative when the parts have too much VAT.
    Money difference = other_vat - within(other_vat, amount - SumTab(parts));
    // Going backwards lets the earlier documents keep their VAT as long as possible; what one part
    // cannot absorb passes to the one before it.
    for (Payment::Part& part : parts | std::views::reverse) {
        const Money wanted = part.kw_podatku + difference;
        part.kw_podatku = within(wanted, part.kwota);
        difference = wanted - part.kw_podatku;
    }
}

bool spr_kw_dok(Money amount, Money owed, bool may_be_zero)
{
    // Turning the sign lets one set of checks serve both cases: with -50 owed, -20 counts as 20
    // paid, while 20 counts as -20 and is refused.
    const Money paid = owed < zero_zl ? -amount : amount;
    if (paid < zero_zl || (paid == zero_zl && !may_be_zero))
        return refuse({may_be_zero ? "Wprowadzana kwota musi byc` wieksza lub ro`wna zero!"_t
                                   : "Wprowadzana kwota musi byc` wieksza od zera!"_t});
    return paid <= abs(owed) || refuse({"Wprowadzana kwota nie mox`e byc` wie`ksza nix`"_t + str(abs(owed), 15, 2) + "zl`."_t});
}

bool spr_kw_pod(Money vat, Money amount)
{
    if (vat < zero_zl)
        return refuse({"Kwota zapl`aty za podatek nie mox`e byc` mniejsza nix` ZERO!"_t});
    return vat <= amount || refuse({"Kwota zapl`aty za podatek nie mox`e byc` wieksza nix` "_t + value_text(amount)});
}

bool is_vat_payable(const Payment::Part& part)
{
    const Money owed = whole_of(part.document, true).kw_podatku;
    const auto text = [](Money amount) { return value_text(amount); };
    if (part.kwota > zero_zl && part.kw_podatku < zero_zl)
        return spr_kw_pod(part.kw_podatku, part.kwota);
    if (part.kw_podatku > zero_zl && owed == zero_zl)
        return refuse({"Kwota do zapl`aty za podatek wynosi "_t + text(part.kw_podatku) + "PLN.",
                       "Natowiast do zapl`aty za dokument zostal`o ZERO PLN."_t, "Transakcja niemox`liwa do wykonania."_t});
    if (part.kw_podatku != within(part.kw_podatku, part.kwota))
        return refuse({"Kwota do zapl`aty za podatek ("_t + text(part.kw_podatku) + ")",
                       "jest wie`ksza od kwoty zapl`ay ("_t + text(part.kwota) + ")"});
    // Paying 123 of 123 with VAT 10 of 23 is refused, because 13 of VAT would remain with nothing
    // left to pay it from. Paying 100 with VAT 10 passes this check.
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

void wybierz_zapl(Payment::Parts& parts, Money amount, bool booked)
{
    // Without a limit the parts keep the amounts they came with, and their sum is not checked.
    const bool is_limited = booked || amount > zero_zl;
    if (is_limited)
        divide(amount, parts);
    const auto may_leave = [&](int key) {
        if (is_limited && key != key::esc && abs(SumTab(parts)) > abs(amount))
            return refuse({"Max. suma zapl`at wynosi: "_t + trim(str(amount, 15, 2)),
                           "Zmniejsz wielkos`c` zapl`at na poszczego`lnych dokumentach !"_t});
        // The question is whether to go on editing, so a yes keeps the list open.
        return !confirm(false, "Czy kontynuowac` ?"_t);
    };

    Menu list;
    list.title = "Symbol i nr dok.  \xB3 data dok.  \xB3   Do zapl`aty    \xB3      Kwota     "_t;
    list.row = 10;
    list.hints = "Ctrl_W/ESC-Potwierdzenie,Enter/F4-Edycja";
    list.end_keys = {key::ctrl_w, key::ctrl_enter};
    std::ranges::transform(parts, std::back_inserter(list.lines), row_of);
    list.moved = [&](int) { op_suma(SumTab(parts)); };
    // True means that the key is dealt with and the list stays; false leaves the key to the menu,
    // which then closes on the leaving keys.
    list.pressed = [&](int key, int line) {
        if (key == key::esc || key == key::ctrl_w || key == key::ctrl_enter)
            return !may_leave(key);
        if (key != key::enter && key != key::f4)
            return false;
        // Lines count from 1, parts from 0. Both lists must keep the same order and length while
        // the menu runs.
        const auto place = static_cast<std::size_t>(line) - 1;
        ask_amount(parts[place], booked);
        list.lines[place] = row_of(parts[place]);
        return true;
    };
    list.run();
    caption("");
    // Done after the list closes, so that lines and parts still match during editing. The result
    // can be empty.
    std::erase_if(parts, [](const Payment::Part& part) { return part.kwota == zero_zl; });
}

void op_suma(Money amount)
{
    caption("Suma: " + str(amount, 15, 2));
}

}
