/*
 * Splits a sale into monthly instalments and puts it together again for the books.
 * instalments_of() gives each part a number with a two-digit ordinal, a due date and a share.
 * series_number() reads such a number back, and the functions for the books use it to find the
 * parts of one sale, so both must keep to the same form.
 */
#include "settlements/register/instalments.h"

#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"

#include <algorithm>

namespace dorva {

namespace {

// The value of an instalment is rounded down to whole zloty or to whole grosze. This is the step, in grosze.
std::int64_t rounding_step()
{
    return rr_rzaok() == 1 ? 100 : 1;
}

// Checks the number of instalments; false after a message.
bool r_dozw(int least, int most, int count)
{
    if (count >= least && count <= most)
        return true;
    message(
        {"Dopuszczalna ilos`c` rat powinna zawierac` sie` w przedziale"_t, "od " + str(least, 2) + " do " + str(most, 2) + " !"});
    return false;
}

// Integer division drops what is below a step, and the first instalment takes the rest, so the sum
// is exact. 1000.00 in 3 parts with a step of 100 grosze: 100000 / 3 = 33333, cut to 33300, which
// gives 334.00, 333.00 and 333.00. `count` must not be zero.
Money share(Money whole, int count, int k, std::int64_t step)
{
    const std::int64_t each = whole.grosze() / count / step * step;
    return Money::from_grosze(k == 0 ? whole.grosze() - each * (count - 1) : each);
}

// The due date k months after the first one.
Date rata_mc(Date first, int k)
{
    const int month = first.month() - 1 + k;
    const Date begin{first.year() + month / 12, month % 12 + 1, 1};
    // The day comes from the first date, not from the previous instalment, so 31 January is
    // followed by the end of February and then by 31 March.
    const Date same = first.same_day(begin.year(), begin.month());
    return same.empty() ? begin.month_end() : same;
}

// "9" of the instalment "9:02"; empty for a number of another form.
std::string series_number(std::string_view number)
{
    const std::string whole = trim(number);
    const std::size_t colon = whole.rfind(':');
    // Exactly two digits must follow the last colon, so "9:2" and "9:123" do not count as
    // instalments.
    const bool has_ordinal =
        colon != whole.npos && colon + 3 == whole.size() && whole.find_first_not_of("0123456789", colon + 1) == whole.npos;
    return has_ordinal ? whole.substr(0, colon) : "";
}

}

int pytaj_o_raty(Money value)
{
    // Each instalment must get at least one rounding step: 50.00 in whole zloty allows 50 at most.
    // The cap of 99 keeps the ordinal at two digits, and a value of zero still allows 1.
    const int most = static_cast<int>(std::clamp<std::int64_t>(value.grosze() / rounding_step(), 1, 99));
    int count = 12;
    Form form{{10, 20, 13, 59}, "Wprowadz`"_t, "Enter/Ctrl_W-Zatwierdzenie,Esc-Rezygnacja"_t};
    form.field(12, 22, "Wprowadz` ilos`c` rat: "_t, count).picture("99").leave([&] { return r_dozw(1, most, count); });
    return form.run() == key::esc ? 1 : count;
}

std::vector<SettlementEntry> instalments_of(const SettlementEntry& document, int count)
{
    std::vector<SettlementEntry> instalments(static_cast<std::size_t>(count), document);
    // A single instalment stays an unchanged copy, without an ordinal.
    for (int k = 0; count > 1 && k < count; ++k) {
        SettlementEntry& instalment = instalments[static_cast<std::size_t>(k)];
        instalment.nr_dowodu = trim(document.nr_dowodu) + ":" + str_zero(k + 1, 2);
        instalment.data_plat = rata_mc(document.data_plat, k);
        instalment.wartosc = share(document.wartosc, count, k, rounding_step());
        instalment.wartosc_n = share(document.wartosc_n, count, k, rounding_step());
        instalment.kw_podatku = share(document.kw_podatku, count, k, 1);
    }
    return instalments;
}

std::string number_in_books(const table::Rozrach& document)
{
    table::Dokument type;
    const std::string sale = series_number(document.nr_dowodu());
    // Another number may happen to end like that of an instalment, so the document's type decides.
    // When the type is not found, the number stays as it is.
    const bool is_instalment =
        !sale.empty() && find_document_type(type, document) && type.rozrach() == settlement_meaning::instalments;
    return is_instalment ? sale : trim(document.nr_dowodu());
}

Range namesakes_in_books(const table::Rozrach& document, table::Rozrach& namesake)
{
    Order& order = namesake.by_contractor_and_number;
    const std::string number = number_in_books(document);
    if (number == trim(document.nr_dowodu()))
        return order.range(document.przeds, document.zaklad, document.kontrahent, document.oper_kier, document.dokument,
                           document.nr_dowodu);
    // The beginning "9:" also fits "9:1:02", which belongs to the sale "9:1", so the filter
    // compares again. `number` is copied because the range outlives this function.
    return order.range(document.przeds, document.zaklad, document.kontrahent, document.oper_kier, document.dokument)
        .beginning_with(number + ":")
        .where([&namesake, number] { return series_number(namesake.nr_dowodu()) == number; });
}

table::Rozrach as_in_books(const table::Rozrach& document)
{
    table::Rozrach whole = detached(document);
    const std::string number = number_in_books(document);
    if (number == trim(document.nr_dowodu()))
        return whole;
    whole.nr_dowodu = number;
    // The loop adds up the stored records, which may include the one passed in, so its own share
    // must not be counted beforehand.
    whole.wartosc = whole.kw_podatku = zero_zl;
    table::Rozrach part;
    for (Range parts = namesakes_in_books(document, part); parts.next();)
        if (part.data_dok().year() == document.data_dok().year()) {
            whole.wartosc += part.wartosc();
            whole.kw_podatku += part.kw_podatku();
        }
    return whole;
}

bool replaces_whole_sale(const std::vector<SettlementEntry>& instalments)
{
    const SettlementEntry& sale = instalments.front();
    const std::string number = instalments.size() > 1 ? series_number(sale.nr_dowodu) : trim(sale.nr_dowodu);
    table::Rozrach other;
    const auto is_of_sale = [&] {
        return other.data_dok().year() == sale.data_dok.year() &&
               (trim(other.nr_dowodu()) == number || series_number(other.nr_dowodu()) == number);
    };
    const auto is_replaced = [&](const SettlementEntry& entry) { return trim(entry.nr_dowodu) == trim(other.nr_dowodu()); };
    Lines left;
    // The key leaves out the number, because the parts of a sale differ in it. When "9:01" to
    // "9:03" are replaced by two instalments, "9:03" is left and the sale is refused; a plain "9"
    // would be left too.
    for (Range all = other.by_contractor_and_number.range(p_przds, p_zkld, sale.kontrahent, sale.oper_kier, sale.dokument);
         all.next();)
        if (is_of_sale() && std::ranges::none_of(instalments, is_replaced))
            left.push_back(trim(other.nr_dowodu()));
    return left.empty() || refuse({"W rejestrze zostal`yby wczes`niejsze zapisy tego dokumentu:"_t,
                                   shortened(join(left, ", "), 200), "Najpierw je usun` albo podaj inny numer dokumentu."_t});
}

}
