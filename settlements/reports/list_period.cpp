/*
 * Asks for a period and turns it into ranges over one contractor's documents or payments.
 * Daj_okres and other forms share is_valid_period, and the days they accept go on to documents_in
 * or payments_in, which choose the index by the order wanted.
 */
#include "settlements/reports/list_period.h"

#include "platform/console/form.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/period.h"

namespace dorva {

Days days_of_working_year()
{
    const int year = working_day().year();
    return {{year, 1, 1}, {year, 12, 31}};
}

// Emptiness is tested first, because an empty start sorts before other days and would pass the
// comparison. A period of one day is valid.
bool is_valid_period(const Days& period)
{
    if (period.from.empty() || period.to.empty())
        return refuse({"Daty pocza`tkowa i kon`cowa nie moga` byc` puste !"_t});
    return period.from <= period.to || refuse({"Data pocza`tkowa jest wie`ksza nix` kon`cowa !"_t});
}

bool Daj_okres(Days& period, int* order)
{
    Form form{order ? Area{10, 22, 15, 55} : Area{10, 22, 14, 49},
              order ? "Wybierz okres i uporza`dkowanie"_t : "Wybierz okres"_t, option_hints};
    form.field(12, 24, "Data od: ", period.from).required();
    form.field(13, 24, "Data do: ", period.to).required();
    if (order)
        form.choice(14, 24, "Uporza`d: "_t, *order, {"    Data dok.     ", " Symbol i nr dok. "});
    form.accept([&] { return is_valid_period(period); });
    return form.run() != key::esc;
}

// The index by date takes the period as bounds of its key. The one by number is read for the whole
// side and filtered by date. The filter copies the period but refers to the cursor, which must
// outlive the range.
Range documents_in(const Days& period, table::Rozrach& document, std::string_view contractor, std::string_view side, int order)
{
    if (order == record_order::by_date)
        return document.by_contractor_and_date.range_between({p_przds, p_zkld, contractor, side, period.from},
                                                             {p_przds, p_zkld, contractor, side, period.to});
    return document.by_contractor_and_number.range(p_przds, p_zkld, contractor, side).where([&document, period] {
        return period.has(document.data_dok());
    });
}

// Direction comes before contractor in these keys, the reverse of the documents' keys.
Range payments_in(const Days& period, table::Platnosc& payment, std::string_view contractor, std::string_view direction,
                  int order)
{
    if (order == record_order::by_date)
        return payment.by_contractor_and_date.range_between({p_przds, p_zkld, direction, contractor, period.from},
                                                            {p_przds, p_zkld, direction, contractor, period.to});
    return payment.by_contractor_and_number.range(p_przds, p_zkld, direction, contractor).where([&payment, period] {
        return period.has(payment.data_zapl());
    });
}

}
