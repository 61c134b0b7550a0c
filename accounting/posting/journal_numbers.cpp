/*
 * Treats journal numbers as text of fixed width, in which the indent is part of the key. A number
 * is aligned by the current setting, while a search tries one indent after another. The check for
 * a free number is such a search in the current establishment, and the form that asks for a number
 * runs it before the user may leave the field.
 */
#include "accounting/posting/journal_numbers.h"

#include "platform/console/form.h"
#include "suite/ask.h"
#include "suite/settings/accounting_settings.h"

namespace dorva {

namespace {

constexpr std::size_t number_width = 50;

}

std::string aligned_number(std::string_view number)
{
    // Setting 1 keeps the blanks a number came with; the others trim it first and align the bare
    // text.
    switch (p_porzadek()) {
    case 1:
        return fit(number, number_width);
    case 2:
        return fit_right(trim(number), number_width);
    case 3:
        return fit(trim(number), number_width);
    default:
        return fit_centre(trim(number), number_width);
    }
}

bool seek_zkld(table::FkNagl& header, std::string_view zaklad, const JournalName& name, const JournalSeek& how)
{
    // Each round puts one more blank in front: a number of 6 characters is sought up to 45 times,
    // behind 0 to 44 blanks. With `fits`, an indent under which no document fits does not end the
    // search.
    Order& order = header.by_year_and_number;
    const std::string year = name.data_ksg.year_key();
    // The alignment may have been changed since the document was stored, so the number is sought behind every indent.
    for (std::string number = first(trim(name.nr_dowodu), number_width); number.size() <= number_width; number.insert(0, " "))
        if (order.seek(p_przds, zaklad, year, name.dokument, number) &&
            (!how.fits || order.range(p_przds, zaklad, year, name.dokument, number).where(how.fits).first()))
            return true;
    // This moves the cursor by the present alignment only, and the answer stays false: the record
    // under the cursor is then not the document sought.
    if (how.soft)
        order.seek_from(p_przds, zaklad, year, name.dokument, aligned_number(name.nr_dowodu));
    return false;
}

bool lseek_zkld(table::FkNagl& header, std::string_view zaklad, std::string_view period, std::string_view dokument, bool soft)
{
    Order& order = period.size() == 4 ? header.by_year_and_number : header.by_month_and_number;
    const bool found = order.seek_last(p_przds, zaklad, period, dokument);
    if (!found && soft)
        order.seek_from(p_przds, zaklad, period, dokument);
    return found;
}

std::string Szuk_ostatni(std::string_view dokument, Date data_ksg)
{
    constexpr int yearly = 1, by_hand = 3;
    if (fk_s_numer() == by_hand)
        return std::string(number_width, ' ');
    // Any setting but 1 and 3 counts by month. The last number comes back as it is, not raised by
    // one.
    table::FkNagl last;
    if (lseek_zkld(last, p_zkld(), fk_s_numer() == yearly ? data_ksg.year_key() : data_ksg.month_key(), dokument))
        return last.nr_dowodu();
    return fit_right("1/" + part(data_ksg.year_key(), 2), number_width);
}

bool ok_fk_numer(const JournalName& name)
{
    table::FkNagl header;
    return !seek_zkld(header, p_zkld(), name) || refuse({"Dekret " + name.dokument + " o nr '" + trim(name.nr_dowodu) + "'",
                                                         "w roku " + name.data_ksg.year_key() + " jux` istnieje !"_t});
}

std::string Daj_nr_dowodu(const JournalName& proposed, const NumberQuestion& how)
{
    const bool has_source = !blank(how.nr_zewn);
    JournalName name = proposed;
    // The field shows only its beginning: a number at the right end would not be seen.
    const auto propose = [&](std::string_view number) { name.nr_dowodu = fit(trim(number), number_width); };
    propose(how.from_source && has_source ? how.nr_zewn : proposed.nr_dowodu);

    Form form{{has_source ? 3 : 4, 3, 7, screen_columns - 5},
              "Wprowadz` nr dekretu ("_t + name.dokument + ")",
              "F2-Ostatni nr dekretu,"_t + (has_source ? "F3-Kopia nr zewn.," : "") + "Enter/Ctrl_W-Potwierdzenie" +
                  (how.powtorka ? "" : ",Esc-Rezygnacja")};
    if (has_source) {
        form.label(5, 5, "Numer dok. zewn.: "_t);
        form.label(5, 23, how.dok_zewn + " " + fit(trim(how.nr_zewn), 25), Colour::bold);
    }
    // F2 may bring a number that is already taken, and the field then holds the user until he
    // changes it. F3 without a source only moves what he has typed to the left end.
    form.field(6, 5, "Podaj numer dekretu FK: "_t, name.nr_dowodu)
        .picture("@S42")
        .on(key::f2, [&] { propose(Szuk_ostatni(name.dokument, name.data_ksg)); })
        .on(key::f3, [&] { propose(has_source ? how.nr_zewn : name.nr_dowodu); })
        .leave([&] { return !blank(name.nr_dowodu) && ok_fk_numer(name); });
    form.abandon([&] { return !how.powtorka && leave_form(); });
    return form.run() != key::esc ? name.nr_dowodu : "";
}

}
