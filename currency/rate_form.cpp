#include "currency/rate_form.h"

#include "currency/currencies.h"
#include "currency/nbp.h"
#include "currency/rate_register.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "suite/ask.h"
#include "tables/waluty.h"
#include "xml/document.h"

#include <utility>

namespace dorva {

namespace {

struct Place {
    int label_row, label_column;
    Text label;
    int row, column; // of the value
};

struct Look {
    Area area;
    Text hints, incomplete;
    Place day, currency, buy, sell, middle, nbp, bank;
    bool for_missing_rate;
};

// Below the register, under its columns.
constexpr Look in_register{
    {16, 2, 20, 77},
    "F2-Sl`ownik walut,\x18\x19-Wybo`r pozycji,\x1B\x1A SPACE-Zmiana,Ctrl_W/Esc-Wyjs`cie"_t,
    "Niepoprawnie wypel`nione dane !"_t,
    {17, 4, "Data"_t, 18, 4},
    {17, 18, "Waluta"_t, 18, 18},
    {17, 27, "Kurs zakupu"_t, 18, 27},
    {17, 44, "Kurs sprzedax`y"_t, 18, 44},
    {17, 61, "Kurs s`redni"_t, 18, 61},
    {19, 5, "kurs NBP:"_t, 19, 15},
    {19, 21, "Bank:"_t, 19, 27},
    false,
};

constexpr Look by_itself{
    {6, 15, 15, 65},
    "F2-S`cia`ganie kursu dnia,Esc-Wyjs`cie,Ctrl_Enter-Wyjs`cie z zapisem"_t,
    "Wszystkie dane musza` byc` wypel`nione !"_t,
    {9, 20, " Data                  :"_t, 9, 45},
    {8, 20, " Waluta                :"_t, 8, 45},
    {10, 20, " Kurs zakupu waluty    :"_t, 10, 45},
    {11, 20, " Kurs sprzedax`y waluty :"_t, 11, 45},
    {12, 20, " Kurs s`redni waluty    :"_t, 12, 45},
    {13, 20, " Kurs NBP              :"_t, 13, 45},
    {14, 20, " Bank :"_t, 14, 28},
    true,
};

double as_stored(double rate)
{
    return round_to(rate, table::rate_decimals(rate));
}

bool sciag_kursy(RateEntry& rate)
{
    if (!rate.nbp || !dat_ok(rate.day) || !ok_slo_wal(rate.currency, CurrencyField::foreign))
        return false;
    const auto rates = sciag_k_nbp(rate.currency, data2iso(rate.day));
    if (!rates)
        return false;
    rate.buy = as_stored(rates->front().buy);
    rate.sell = as_stored(rates->front().sell);
    rate.middle = as_stored(rates->front().middle);
    rate.bank = fit(rates->front().bank, rate.bank.size());
    return true;
}

// True when `save` has stored the rate.
bool edit(const Look& look, std::string_view title, RateEntry& rate, const RatePick& fixed, const std::function<bool()>& save)
{
    rate.currency = fit(fixed.currency.empty() ? rate.currency : fixed.currency, 3);
    rate.bank = fit(rate.bank, 25);
    rate.nbp = rate.nbp || fixed.nbp_only;

    // The middle rate follows changes of the others, unless the bank or the user says otherwise.
    std::pair followed{rate.buy, rate.sell};
    const auto follow = [&] {
        if (const std::pair now{rate.buy, rate.sell}; std::exchange(followed, now) != now)
            rate.middle = obl_sred(rate.buy, rate.sell);
    };

    // A rate shows all its decimals while the cursor is on it, and always when the short picture would cut some off.
    const void* entered = nullptr;
    std::vector<std::pair<const double*, Item<double>*>> rates;
    const auto show_decimals = [&] {
        for (const auto& [value, item] : rates)
            item->picture(value == entered || needs_all_decimals(*value) ? rate_picture : short_rate_picture);
    };

    const auto fetch = [&] {
        if (sciag_kursy(rate))
            followed = {rate.buy, rate.sell};
        show_decimals();
    };
    const auto pick = [&] { rate.currency = pick_currency(rate.currency).value_or(rate.currency); };

    Form form{look.area, title, look.hints};
    const auto field = [&](const Place& place, auto& value) -> auto&
    {
        return form.field(place.label_row, place.label_column, place.label, value).at(place.row, place.column).enter([&] {
            entered = &value;
            if (entered == &rate.middle)
                follow();
            show_decimals();
        });
    };
    const auto rate_field = [&](const Place& place, double& value) {
        rates.emplace_back(&value, &field(place, value).leave([&] {
            value = as_stored(value);
            return value > 0 || form.leaving_key() == key::up;
        }));
    };
    const auto day_field = [&] { field(look.day, rate.day).leave([&] { return dat_ok(rate.day); }); };
    const auto currency_field = [&] {
        field(look.currency, rate.currency)
            .picture("!!!")
            .editable([&] { return fixed.currency.empty(); })
            .leave([&] {
                const bool goes_back = form.leaving_key() == key::up && blank(rate.currency);
                return goes_back || ok_slo_wal(rate.currency, CurrencyField::foreign);
            })
            .on(key::f2, [&] { look.for_missing_rate ? fetch() : pick(); });
    };
    if (look.for_missing_rate)
        currency_field(), day_field();
    else
        day_field(), currency_field();
    rate_field(look.buy, rate.buy);
    rate_field(look.sell, rate.sell);
    rate_field(look.middle, rate.middle);
    field(look.nbp, rate.nbp).editable([&] { return !fixed.nbp_only; }).leave([&](bool was_nbp) {
        if (rate.nbp != was_nbp && (rate.nbp ? blank(rate.bank) : same(rate.bank, "NBP")))
            rate.bank = fit(rate.nbp ? "NBP" : "", rate.bank.size());
        return true;
    });
    field(look.bank, rate.bank);

    if (look.for_missing_rate)
        form.on(key::f2, fetch);
    form.abandon(leave_form);
    form.accept([&] {
        if (look.for_missing_rate && !ask("Czy zapisac` dane ?"_t))
            return false;
        if (rate.middle == 0)
            follow();
        const bool complete = !is_pln(rate.currency) && rate.buy > 0 && rate.sell > 0 && rate.middle > 0;
        if (!complete)
            message(look.incomplete);
        return complete && dat_ok(rate.day) && save();
    });
    return form.run() != key::esc;
}

// Which rates documents may have used before they were changed. The marks of earlier edits stay.
std::string changes(const RateEntry& before, const RateEntry& after)
{
    if (after.day != before.day || after.currency != before.currency || after.nbp != before.nbp)
        return "111";
    std::string marks = fit(before.changed, 3);
    for (std::size_t place = 0; const auto value : {&Rate::buy, &Rate::sell, &Rate::middle}) {
        if (after.*value != before.*value)
            marks[place] = '1';
        ++place;
    }
    return marks;
}

}

void kur_dodac(table::Waluty& record, bool is_new, const RatePick& fixed)
{
    RateEntry rate = is_new ? RateEntry{{.day = Date::today()}} : entry_of(record);
    const RateEntry before = rate;
    edit(in_register, is_new ? "Nowy" : "Edycja", rate, fixed, [&] {
        if (!is_new)
            rate.changed = changes(before, rate);
        return store(record, rate, is_new);
    });
}

std::optional<Rate> zapis_wal(std::string_view currency, Date day, bool nbp_only)
{
    table::Waluty record;
    RateEntry rate{{.currency = upper(currency), .day = day}};
    rate.bank.clear();
    const bool saved = edit(by_itself, "Wprowadzanie nowych kurso`w walut"_t, rate, {.nbp_only = nbp_only},
                            [&] { return store(record, rate, true); });
    return saved ? std::optional{rate_of(record)} : std::nullopt;
}

}
