/*
 * Paints ready-made blocks of boxes over lines of a page that the caller has already laid out. The
 * drawings are constants in the notation of the picture painter. A block function picks its
 * drawing, adapts the ordinal, the margin or the box number, and leaves the rest to paint(), which
 * joins the drawing with the values. Nothing is kept between calls, so blocks can be painted in
 * any order.
 */
#include "tax/pages/page_blocks.h"

#include "platform/print/job.h"
#include "platform/text/number.h"
#include "suite/settings/ledger_settings.h"
#include "tax/pages/picture.h"

namespace dorva {

namespace {

// picture.h explains the marks; "!" is the ordinal of a source.
// clang-format off
constexpr std::string_view business = R"block(
│   │!│&&&.Numer identyfikacyjny^^^^^^^^^^^^^^^^^^^^^^^^^^^^^│&&&.Identyfikator REGON^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^│| u6-126
│   │  &&&.Nazwa pełna                                       │&&&.Miejsce prowadzenia działalności                            │
│   │^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^│^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^│| u5-126
│   │&&&.Udział w %   │&&&.Przychód             │&&&.Koszty               │&&&.Dochód               │&&&.Strata               │
│   │  ============   │ ############  zł, @@ gr │ ############  zł, @@ gr │ ############  zł, @@ gr │ ############  zł, @@ gr │| u6-126
)block";

constexpr std::string_view other_source = R"block(
│   │!│&&&.Źródło przychodu                                  │&&&.Miejsce położenia źródła przychodu                          │
│   │^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^│^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^│| u6-126
│   │&&&.Udział w %   │&&&.Przychód             │&&&.Koszty               │&&&.Dochód               │&&&.Strata               │
│   │  ============   │ ############  zł, @@ gr │ ############  zł, @@ gr │ ############  zł, @@ gr │ ############  zł, @@ gr │| u6-126
)block";

constexpr std::string_view totals = R"block(
│   │&&&.Razem przychody           │&&&.Razem koszty              │&&&.Razem dochody            │&&&.Razem straty             │
│   │   ############     zł, @@ gr │   ############     zł, @@ gr │   ############    zł, @@ gr │   ############    zł, @@ gr │| u6-126
)block";

// The right cell of the last line has no field marks, so it stays empty for the signature.
constexpr std::string_view statement = R"block(
│   ┌────────────────────────────────────────────────────────────┬────────────────────────────────────────────────────────────┤
│   │&&&.Imię^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^│&&&.Nazwisko^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^│
│   ├────────────────────────────────────────────────────────────┼────────────────────────────────────────────────────────────┤
│   │&&&.Data wypełnienia oświadczenia (dzień-miesiąc-rok)       │&&&.Podpis podatnika                                        │
│   │^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^^│                                                            │
)block";
// clang-format on

std::string with_ordinal(std::string_view drawing, int ordinal)
{
    // Every "!" is replaced, so a drawing cannot use that character for anything else. The mark is
    // one column wide, and an ordinal from 1 to 9 keeps the borders in line.
    return replaced(std::string{drawing}, "!", str(ordinal, 1));
}

void paint(Lines& page, const FormValues& values, BlockPlace place, std::string_view drawing)
{
    PictureStyle style;
    style.bold = true;
    // Gives twelve columns, the same as the run of # in the drawings.
    style.zloty = _str2;
    style.first_box = place.number;
    // Lines count from 1 for callers and from 0 in the page, so index_l 10 starts at element 9.
    // at() throws if the page is too short for the block, and lines replaced before that stay
    // replaced.
    auto line = static_cast<std::size_t>(place.index_l - 1);
    for (std::string& text : painted({place.index_d, drawing}, values, style))
        page.at(line++) = std::move(text);
}

}

void Pit5Dane(Lines& lin_dek, const FormValues& dane, BlockPlace place, int number1, bool koniec)
{
    std::string drawing = with_ordinal(business, number1);
    // The drawing ends with a line break. Inserting one character before the end puts the extra
    // mark on the last line and not on a new one.
    if (koniec)
        drawing.insert(drawing.size() - 1, " u2-5"); // the margin closes too
    paint(lin_dek, dane, place, drawing);
}

void Pit5ADane(Lines& lin_dek, const FormValues& dane, BlockPlace place, int number1)
{
    paint(lin_dek, dane, place, with_ordinal(other_source, number1));
}

void Pit5Razem(Lines& lin_dek, const FormValues& dane, BlockPlace place)
{
    // `place` is a copy, so the caller's number does not change. With number 10 the boxes start at
    // 12.
    place.number += 2;
    paint(lin_dek, dane, place, totals);
}

void Pit5Oswiadczenie(Lines& lin_dek, const FormValues& dane, BlockPlace place)
{
    paint(lin_dek, dane, place, statement);
}

std::string _str2(double liczba)
{
    // Any setting but 1 and 2 hides the amount behind asterisks that still fill the field. Setting
    // 1 leaves room for nine digits in groups, setting 2 for twelve without blanks.
    if (kkk_pitsza() != 1 && kkk_pitsza() != 2)
        return std::string(12, '*');
    return transform(liczba, kkk_pitsza() == 1 ? " 999 999 999" : "999999999999");
}

std::string Mala_liczba(int number)
{
    // Small print is switched off right after the full stop, so that the text behind it keeps its
    // normal size.
    return print::small_on + str(number) + "." + print::small_off;
}

}
