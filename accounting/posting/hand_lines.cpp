/*
 * Lets the user compose journal lines in a form and hands each to a JournalDocument. run()
 * alternates between edit(), which fills line_, and post(), which turns it into a JournalLine
 * marked as entered by hand. The quantities offered are those of the caller and, at the end, one
 * whose amount the user types; line_ refers to them by number, so their order must not change
 * while the form is in use.
 */
#include "accounting/posting/hand_lines.h"

#include "accounting/accounts/account_fields.h"
#include "accounting/accounts/account_number.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/text/number.h"
#include "suite/ask.h"

namespace dorva {

namespace {

constexpr Area window{9, 5, 15, 73};
constexpr Text quantity_label = "Wielkos`c` ksie`gowana: "_t;

struct HandLine {
    int quantity = 0; // its number, 0 for none
    std::string konto = std::string(account_width, '0'), side = "  ";
    double procent = 100;
    std::string opis = std::string(40, ' ');
};

// The last quantity is the amount that the user types.
class HandLines {
public:
    // The list is taken by value because this appended quantity and its typed amount belong to the
    // form, not to the caller.
    HandLines(JournalDocument& document, Quantities quantities) : document_{document}, quantities_{std::move(quantities)}
    {
        quantities_.push_back({" Kwota dodatkowa "_t, zero_zl});
    }

    void run()
    {
        const Window background{window, "Wprowadz`"_t};
        // A line that was not written stays in line_, so the form opens again with the same data.
        // After a success line_ is cleared, but a typed amount stays in quantities_ and is offered
        // for the next line. A refusal by the document ends the loop, since no further line could
        // be posted.
        while (!document_.refusal() && edit())
            if (post()) {
                message("Pozycja dokumentu zostal`a przesl`ana do FK !"_t);
                line_ = {};
            }
    }

private:
    // Numbers begin at 1, hence the subtraction. With 0, nothing chosen, an empty quantity is
    // returned and the list is not touched.
    Quantity chosen() const { return line_.quantity ? quantities_[static_cast<std::size_t>(line_.quantity - 1)] : Quantity{}; }
    // With three quantities from the caller the typed one is number 4. The list has at least one
    // element, so 0 is not mistaken for it.
    bool is_typed(int number) const { return number == std::ssize(quantities_); }

    std::string quantity_text() const
    {
        const std::string name = fit(trim(chosen().name), 40);
        return is_typed(line_.quantity) ? first(name, 20) + transform(chosen().value, "9 999 999 999 999.99") : name;
    }

    bool ask_amount()
    {
        Quantity& typed = quantities_.back();
        // The form works on a copy, and Esc leaves the former amount in place. Zero does not let
        // the user out of the field.
        Money amount = typed.value;
        Form form{{11, 7, 11, 71}, {}, confirm_hints};
        form.label(11, 7, quantity_label);
        form.label(11, 28, fit(trim(typed.name), 20), Colour::field);
        form.field(11, 50, {}, amount).picture(money_picture).leave([&] { return amount != zero_zl; });
        if (form.run() == key::esc)
            return false;
        typed.value = amount;
        return true;
    }

    bool Daj_zmienna() // has the quantity picked; false on Esc
    {
        Menu names;
        names.title = "Wielkos`c` do zaks."_t;
        for (const Quantity& each : quantities_) {
            names.lines.push_back(each.name);
            // Quantities of zero cannot be picked, as is_complete() would refuse them. The typed
            // one stays open because its amount is asked after it is picked.
            names.enabled.push_back(each.value != zero_zl || &each == &quantities_.back());
        }
        int picked = std::max(line_.quantity, 1);
        do {
            names.preselected = picked;
            // Esc in the amount form brings the list back with the same row selected, while Esc in
            // the list gives 0 and ends the loop.
            picked = names.run();
        } while (is_typed(picked) && !ask_amount());
        // Esc keeps the quantity that was chosen before.
        if (picked)
            line_.quantity = picked;
        return picked != 0;
    }

    bool edit()
    {
        Form form{window, "Wprowadz`"_t, "F2-Sl`owniki,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
        form.field(11, 7, quantity_label, line_.quantity)
            .shown_as([&] { return quantity_text(); })
            .on(key::f2, [&] { Daj_zmienna(); })
            .leave([&] { return line_.quantity != 0 || Daj_zmienna(); });
        account_field(form, 12, 7, "Podaj numer konta: "_t, document_.year(), line_.konto);
        side_field(form, 12, 47, "Strona: "_t, line_.side);
        form.field(13, 7, "Jaki procent wielkos`ci przesyl`ac` na konto: "_t, line_.procent).picture("9999.99").leave([&] {
            return line_.procent != 0;
        });
        // The description is taken from the name of the chosen quantity, cut or padded to the 40
        // characters of the field.
        form.field(14, 7, "Opis pozycji w FK: "_t, line_.opis).enter([&] { line_.opis = fit(trim(chosen().name), 40); });
        form.abandon(leave_form);
        form.accept([&] { return ask("Czy przesl`ac` pozycje do FK ?"_t) && is_complete(); });
        return form.run() != key::esc;
    }

    bool is_complete() const
    {
        if (!line_.quantity || blank(line_.konto) || line_.procent == 0 || (line_.side != "Wn" && line_.side != "Ma"))
            return refuse({"Wszystkie dane pozycji schematu musza` byc` wypel`nione !"_t});
        // The typed quantity starts at zero and the caller's may be zero too, so the value is
        // tested again whatever way it was chosen.
        return chosen().value != zero_zl || refuse({"Wartos`c` wynosi zero. Przesl`anie niemox`liwe !"_t});
    }

    bool post()
    {
        // The source `hand` lets the line settle with the contractor on a settlement account even
        // when the request does not ask for it. It also means that the line cannot be skipped:
        // after a failure the user repeats it or gives it up, and giving up returns false here,
        // which leads back to the form.
        const Side side = line_.side == "Wn" ? Side::debit : Side::credit;
        return document_.post({{line_.konto, side, chosen().value, line_.procent, line_.opis},
                               JournalLine::Source::hand,
                               trim(chosen().name),
                               trim(quantity_text())}) == JournalDocument::Posted::written;
    }

    JournalDocument& document_;
    Quantities quantities_;
    HandLine line_;
};

}

void post_by_hand(JournalDocument& document, Quantities quantities)
{
    HandLines{document, std::move(quantities)}.run();
}

}
