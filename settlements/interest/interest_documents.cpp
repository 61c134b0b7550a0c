/*
 * Charges late documents with interest and registers the result as one interest document. The
 * entry points build a debt for each document, from the register and the user's answers or from a
 * payment that came late; charge_interest() then asks for the terms, adds up the interest, stores
 * the charge, and offers the printout and the posting. Giving up or failing before the charge is
 * stored returns false and registers nothing. The remarks of the charge keep the number of days as
 * text, which ustaldni() reads back.
 */
#include "settlements/interest/interest_documents.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/dictionaries.h"
#include "settlements/demands/demands.h"
#include "settlements/interest/charges.h"
#include "settlements/interest/earlier_charges.h"
#include "settlements/interest/rate_tables.h"
#include "settlements/payments/payments.h"
#include "settlements/register/amounts.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"

#include <algorithm>

namespace dorva {

namespace {

using table::Rozrach;

// Used both to write the remarks and to read them: after a change, the days in charges stored
// earlier would be read as 0.
constexpr Text before_days = "Dok. odsetek dla "_t, behind_days = " dni"_t;

// Holds a record number and not a cursor, because one cursor is moved from document to document.
struct LateDocument {
    RecordNumber record;
    Debt debt;
};

std::string name_of(const Rozrach& document)
{
    return document.dokument() + " " + document.nr_dowodu();
}

// The rate, where it is entered by hand, and when and how the interest is to be paid.
bool ask_terms(Rozrach& charge, RateSource& source)
{
    // Null when the rates come from a table; the form then opens two rows lower, without the
    // fields for kind and percent.
    auto* const by_hand = std::get_if<InterestRate>(&source);
    const auto may_be_due = [&] { return sprawdz_date(charge.data_plat(), charge.data_dok()); };
    Form form{{by_hand ? 13 : 15, 15, 19, 65},
              "Naliczanie odsetek",
              (by_hand ? "F2-Rodzaj ods.," : "") + "F8-Formy pl`atnos`ci,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    if (by_hand) {
        rate_kind_field(form, 15, 17, "Rodzaj odsetek: ", by_hand->rodz_proc);
        form.field(16, 17, "Procent odsetek: ", by_hand->procent).picture("999.99").leave([&] { return by_hand->procent > 0; });
    }
    form.field(17, 17, "Data pl`atnos`ci ods.: "_t, charge.data_plat).leave(may_be_due);
    form.field(18, 17, "Forma pl`atnos`ci: "_t, charge.forma_plat).on(key::f8, [&] {
        pick_into(charge.forma_plat, payment_forms);
    });
    form.abandon(leave_form);
    // Repeats the checks of the single fields, so that the form is accepted only when they hold
    // together: a kind of rate is chosen, the percent is above zero and the payment date is not
    // before the charge's date.
    form.accept([&] { return (!by_hand || (by_hand->rodz_proc != 0 && by_hand->procent > 0)) && may_be_due(); });
    return form.run() != key::esc;
}

// Asks for another number while that of the charge is taken. False when the user gives up.
bool Juz_jest(Rozrach& charge)
{
    Rozrach other;
    // A free number passes without a form. Otherwise `other` stands on the namesake, whose value
    // is shown below.
    if (!find_namesake(charge, other))
        return true;
    const std::string taken = charge.nr_dowodu();
    table::Kontrahe contractor;
    contractor.by_number.seek(charge.przeds, charge.kontrahent);

    Form form{{10, 10, 19, 70}, "Dokument odsetek", confirm_hints};
    const auto tell = [&](int row, const std::string& label, const std::string& value, const std::string& rest = {}) {
        const int column = 12 + static_cast<int>(label.size());
        form.label(row, 12, label);
        form.label(row, column, value, Colour::bold);
        form.label(row, column + static_cast<int>(value.size()), rest);
    };
    const auto brief = [](const std::string& number) { return rtrim(daj_nr_15(number, 25)); };
    form.label(12, 12, "Dla kontrahenta: ");
    tell(13, "", contractor.skrot() + " " + first(contractor.nazwa(), 30));
    tell(14, "dla dok. ", charge.dokument_r() + " " + brief(charge.nr_dow_r()) + " (" + charge.waluta() + ")",
         " istnieje jux`"_t);
    tell(15, "dok. odsetek o symbolu i nr ", charge.dokument() + " " + brief(taken));
    tell(16, "na kwote` "_t, transform(other.wartosc(), "999 999 999 999 999.99"));
    form.field(18, 12, "Podaj nowy numer dok. odsetek: ", charge.nr_dowodu).picture("@S25").leave([&] {
        return charge.nr_dowodu() != taken;
    });
    form.abandon(leave_form);
    form.accept([&] {
        // The new number may be taken too. The old one is then put back, and the form stays open
        // until a free number is given or the user leaves.
        if (!find_namesake(charge, other))
            return true;
        message("Dokument odsetek " + charge.dokument() + " o nr " + rtrim(charge.nr_dowodu()) + " jux` istnieje !"_t);
        charge.nr_dowodu = taken;
        return false;
    });
    return form.run() != key::esc;
}

// Tries again until the charge is stored or there is a reason to stop. Each attempt has a
// transaction of its own, which locks the charged documents before the charge is appended. After a
// failure the cause is looked up: a charged document that was deleted ends it with a message, a
// taken number leads to a question and another attempt, and anything else, such as a refused lock,
// gives false.
bool store(Rozrach& charge, Rozrach& stored, const std::vector<RecordNumber>& charged)
{
    const auto write = [&] {
        Transaction change;
        return lock_documents(change, charged) && append_charge(change, charge, stored) && change.commit();
    };
    while (!write()) {
        Rozrach other;
        for (const RecordNumber record : charged)
            if (other.go(record) && other.deleted())
                return refuse({"Odsetki nie zostal`y zapisane. Dokument "_t + other.dokument() + " " + trim(other.nr_dowodu()),
                               "zmieniono na innym stanowisku."});
        if (!find_namesake(charge, other) || !Juz_jest(charge))
            return false;
    }
    return true;
}

// A collective interest document lists its documents in a memo; any other names its only one as its base.
bool charge_interest(const std::vector<LateDocument>& documents, Date last_day, bool collective)
{
    Rozrach document;
    // The list must not be empty. The last document gives the charge its contractor, side and
    // currency, so all of them must agree in these.
    document.go(documents.back().record);
    Rozrach charge = new_charge(false, document, last_day);
    if (!collective) {
        charge.dokument_r = document.dokument;
        charge.nr_dow_r = document.nr_dowodu;
    }
    // Chosen once and used for the whole list, so the documents of a collective charge get the
    // same rates.
    RateSource source = choose_rate_source();
    if (!ask_terms(charge, source))
        return false;

    Money total;
    int days = 0;
    std::vector<RecordNumber> charged;
    for (const auto& [record, debt] : documents) {
        document.go(record);
        const auto interest = Daj_odsetki(name_of(document), debt, last_day, source);
        if (!interest)
            return false;
        // The longest delay counts, not the sum: delays of 10 and 25 days give 25. It is taken
        // before the test for zero interest, so a document that adds no money can still set it.
        days = std::max(days, interest->days);
        if (interest->total == zero_zl)
            continue;
        // The charge takes the number of the first document that bears interest. Those without
        // interest are neither listed nor locked.
        if (charged.empty())
            charge.nr_dowodu = document.nr_dowodu;
        if (collective)
            charge.odsetki = charge.odsetki() + listed_as_charged(document);
        total += interest->total;
        charged.push_back(record);
    }
    // Also reached when no document was late, as the formula then gives zero for each.
    if (charged.empty())
        return refuse({"Naliczone zostal`y odsetki w wysokos`ci: 0 zl` !"_t});
    if (total > largest_interest)
        return refuse({"Przekroczenie zakresu dopuszczalnych liczb !"});
    charge.wartosc = total;
    charge.uwagi = before_days + str(days) + behind_days;

    Rozrach stored;
    // Nothing is written before this answer. From here on the charge exists, and declining the
    // printout or the posting does not undo it.
    if (!confirm(true, "Czy utworzyc` odpowiedni zapis o odsetkach w ewidencji rozrachunko`w ?"_t,
                 {"Naliczone zostal`y odsetki w wysokos`ci: "_t + amount_text(total) + " " + charge.waluta(),
                  "Liczba dni: " + str(days) + " !"}) ||
        !store(charge, stored, charged))
        return false;
    if (ask("Czy wydrukowac` wezwanie do zapl`aty odsetek ?"_t))
        wezwanie(stored, collective ? charged : std::vector<RecordNumber>{});
    // In the case of a single document, `document` still stands on it and gives the date of the
    // source; the rate is that of the last day of interest.
    post_charge(stored, "Czy przesl`ac` odsetki do FK ?"_t, {stored.dokument_r(), stored.nr_dow_r(), document.data_dok()},
                {stored.waluta(), last_day});
    return true;
}

bool ask_amount_and_day(const Rozrach& document, Money& amount, Date& last_day)
{
    // The same test guards the field and the whole form: the last day has to be after the due day
    // of the document.
    const auto is_late = [&] { return czy_nal(last_day, document.data_plat()); };
    Form form{{6, 10, 13, 70}, "Naliczanie odsetek", "F2-Kwota do zapl`aty,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.label(8, 12, "                       Do zapl`aty:"_t);
    form.label(8, 47, transform(document.do_zaplaty()), Colour::bold);
    form.label(9, 12, "Data pl`atnos`ci dokumentu podst.  :"_t);
    form.label(9, 47, document.data_plat().text(), Colour::bold);
    form.field(10, 12, "Kwota, od kto`rej naliczac` odsetki: "_t, amount)
        .picture(money_picture)
        .on(key::f2, [&] { amount = document.do_zaplaty(); })
        .leave([&] { return amount != zero_zl; });
    form.field(11, 12, "          Data naliczania odsetek: ", last_day).leave(is_late);
    form.abandon(leave_form);
    form.accept(is_late);
    return form.run() != key::esc;
}

}

bool tworz_odsetki(const Rozrach& document)
{
    Debt debt = debt_of(document);
    const Money proposed = debt.amount;
    // Proposes the working date, but at least the day after the due day, the earliest that the
    // form accepts.
    Date last_day = std::max(qen_data(), document.data_plat() + 1);
    if (!ask_amount_and_day(document, debt.amount, last_day))
        return false;

    constexpr int never = 2, asks = 3;
    // The comparison is with what was to pay at the end of the due day. If 1000 was to pay and the
    // user enters 400, the 400 bears interest for all the days, because the later payments can no
    // longer be assigned to it.
    const bool lowered = debt.amount < proposed;
    if (lowered)
        message({"Ze wzgledu na zmniejszenie kwoty, od kto`rej naliczane be`da` odsetki,"_t,
                 "podczas naliczania nie be`da` uwzgle`dniane zapl`aty za dokument."_t});
    if (lowered || rr_ods_dat() == never ||
        (rr_ods_dat() == asks && !confirm(true, "Podczas naliczania odsetek uwzgle`dniac` zapl`aty ?"_t)))
        debt.later.clear();
    return odsetki_(document, debt, last_day);
}

bool odsetki_(const Rozrach& document, const Debt& debt, Date last_day)
{
    // A list of one and not collective, so the document becomes the base of the charge.
    return charge_interest({{document.number(), debt}}, last_day, false);
}

bool odsetki_(const Payment& late, bool counts_payments)
{
    std::vector<LateDocument> documents;
    Rozrach document;
    // Parts whose document can no longer be found are skipped; when none remains, the result is
    // false without a message.
    for (const Payment::Part& part : late.zaplaty)
        if (document.go(part.document)) {
            // Money beyond the value of the document was not late. If 1200 was paid on a document
            // of 1000, `do_zaplaty` is -200 and interest is charged on 1000. No later reductions
            // are given, as the charge ends on the day of the payment.
            const Money overpaid = counts_payments ? std::max(-document.do_zaplaty(), zero_zl) : zero_zl;
            documents.push_back({part.document, {document.data_plat(), part.kwota - overpaid}});
        }
    return !documents.empty() && charge_interest(documents, late.data_zapl, late.marked);
}

int ustaldni(std::string_view remarks)
{
    const auto begin = remarks.find(before_days), end = remarks.find(behind_days);
    // "Dok. odsetek dla 14 dni" gives 14. Remarks without both texts, or with them in the wrong
    // order, give 0.
    if (begin == remarks.npos || end == remarks.npos || end < begin + before_days.size())
        return 0;
    return static_cast<int>(number_from(remarks.substr(begin + before_days.size())));
}

}
