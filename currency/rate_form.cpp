/*
 * One form for a rate, in two layouts: under the register for adding and editing, and by itself
 * when a document lacks a rate. RateForm edits the caller's RateEntry in place, and its callbacks
 * round the rates, keep the middle rate and the bank's name in step, and check the whole before
 * the caller's `save` runs. kur_dodac and zapis_wal supply the entry and the `save`, which ends in
 * store.
 */
#include "currency/rate_form.h"

#include "currency/currencies.h"
#include "currency/nbp.h"
#include "currency/rate_register.h"
#include "platform/console/form.h"
#include "suite/ask.h"
#include "tables/waluty.h"
#include "xml/document.h"

#include <utility>

namespace dorva {

namespace {

// Label and value have separate positions because in_register puts the value below its label and
// by_itself puts it to the right.
struct Place {
    int label_row, label_column;
    Text label;
    int row, column; // of the value
};

struct Look {
    Area area;
    Text hints, incomplete;
    Place day, currency, buy, sell, middle, nbp, bank;
    // Decides more than looks: whether the currency comes before the day, whether F2 fetches rates
    // or opens the dictionary, and whether the user is asked before saving.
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

// Rounds to what the register keeps, so that the rate on the screen equals the one stored.
double as_stored(double rate)
{
    return round_to(rate, table::rate_decimals(rate));
}

// False when the rate isn't marked as the bank's or a check or the download fails. The three rates
// and the bank are written only after a successful download, so what the user typed survives a
// failure.
bool sciag_kursy(RateEntry& rate)
{
    if (!rate.nbp || !dat_ok(rate.day) || !ok_slo_wal(rate.currency, CurrencyField::foreign))
        return false;
    const auto rates = sciag_k_nbp(rate.currency, data2iso(rate.day));
    if (!rates)
        return false;
    // One day was asked for, and sciag_k_nbp returns no empty list.
    rate.buy = as_stored(rates->front().buy);
    rate.sell = as_stored(rates->front().sell);
    rate.middle = as_stored(rates->front().middle);
    rate.bank = fit(rates->front().bank, rate.bank.size());
    return true;
}

class RateForm {
public:
    RateForm(const Look& look, std::string_view title, RateEntry& rate, const RatePick& fixed);
    bool run(const std::function<bool()>& save); // true when `save` has stored the rate

private:
    template <class T> Item<T>& add(const Place& place, T& value);
    void add_day();
    Item<std::string>& add_currency();
    void add_rate(const Place& place, double& value);
    void add_bank();

    void enter(const void* value);
    void show_decimals();
    void update_middle_rate();
    void fetch();
    bool is_complete() const;

    const Look& look_;
    RateEntry& rate_;
    // A copy, because zapis_wal passes a temporary that is gone before the form runs.
    const RatePick fixed_;
    // Starts with the rates as they came in, so opening an old record doesn't recalculate its
    // middle rate.
    std::pair<double, double> averaged_{rate_.buy, rate_.sell}; // the rates to which the middle one belongs
    const void* entered_ = nullptr;                             // the value under the cursor
    // Pairs each rate's address with its field, so that show_decimals can change the pictures.
    std::vector<std::pair<const double*, Item<double>*>> rate_items_;
    Form form_;
};

RateForm::RateForm(const Look& look, std::string_view title, RateEntry& rate, const RatePick& fixed)
    : look_{look}, rate_{rate}, fixed_{fixed}, form_{look.area, title, look.hints}
{
    // A fixed currency replaces the one in the entry. Three characters match the picture of the
    // field.
    rate_.currency = fit(fixed_.currency.empty() ? rate_.currency : fixed_.currency, 3);
    rate_.bank = fit(rate_.bank, 25);
    rate_.nbp = rate_.nbp || fixed_.nbp_only;

    if (look_.for_missing_rate) {
        add_currency();
        add_day();
        form_.on(key::f2, [this] { fetch(); });
    } else {
        add_day();
        add_currency().on(key::f2, [this] { rate_.currency = pick_currency(rate_.currency).value_or(rate_.currency); });
    }
    add_rate(look_.buy, rate_.buy);
    add_rate(look_.sell, rate_.sell);
    add_rate(look_.middle, rate_.middle);
    add_bank();
    form_.abandon(leave_form);
}

bool RateForm::run(const std::function<bool()>& save)
{
    form_.accept([&] {
        if (look_.for_missing_rate && !ask("Czy zapisac` dane ?"_t))
            return false;
        // The user may have saved without visiting the middle rate, where it is otherwise
        // calculated.
        if (rate_.middle == 0)
            update_middle_rate();
        // The checks run from left to right and `save` is last, so nothing is written until the
        // others pass.
        return is_complete() && dat_ok(rate_.day) && save();
    });
    return form_.run() != key::esc;
}

// Keeps the address of `value` as its identity, which enter compares later. The value must
// therefore stay where it is while the form lives.
template <class T> Item<T>& RateForm::add(const Place& place, T& value)
{
    Item<T>& item = form_.field(place.label_row, place.label_column, place.label, value);
    return item.at(place.row, place.column).enter([this, &value] { enter(&value); });
}

void RateForm::add_day()
{
    add(look_.day, rate_.day).leave([this] { return dat_ok(rate_.day); });
}

Item<std::string>& RateForm::add_currency()
{
    return add(look_.currency, rate_.currency).picture("!!!").editable([this] { return fixed_.currency.empty(); }).leave([this] {
        // A blank currency may be left upwards, or the cursor would be trapped here until a code
        // was picked.
        const bool goes_back = form_.leaving_key() == key::up && blank(rate_.currency);
        return goes_back || ok_slo_wal(rate_.currency, CurrencyField::foreign);
    });
}

void RateForm::add_rate(const Place& place, double& value)
{
    Item<double>& item = add(place, value).leave([this, &value] {
        value = as_stored(value);
        // Going up is allowed with a rate of 0 as well; is_complete catches it before saving.
        return value > 0 || form_.leaving_key() == key::up;
    });
    rate_items_.emplace_back(&value, &item);
}

// The name of the national bank comes and goes with the mark of its rates.
void RateForm::add_bank()
{
    add(look_.nbp, rate_.nbp).editable([this] { return !fixed_.nbp_only; }).leave([this](bool was_nbp) {
        // Acts only when the mark has changed. Setting it fills in a blank name, removing it
        // clears "NBP", and the name of another bank stays in both cases.
        if (rate_.nbp != was_nbp && (rate_.nbp ? blank(rate_.bank) : same(rate_.bank, "NBP")))
            rate_.bank = fit(rate_.nbp ? "NBP" : "", rate_.bank.size());
        return true;
    });
    add(look_.bank, rate_.bank);
}

void RateForm::enter(const void* value)
{
    entered_ = value;
    // The middle rate is updated before the pictures are chosen, since its new value may need more
    // decimals.
    if (value == &rate_.middle)
        update_middle_rate();
    show_decimals();
}

// A rate shows all its decimals while the cursor is on it, and always when the short picture would cut some off.
void RateForm::show_decimals()
{
    for (const auto& [value, item] : rate_items_)
        item->picture(value == entered_ || needs_all_decimals(*value) ? rate_picture : short_rate_picture);
}

// The middle rate follows changes of the others, unless the bank or the user says otherwise.
void RateForm::update_middle_rate()
{
    // With 4.00 and 4.20 the middle becomes 4.10. If the user then types 4.12, it stays through
    // later visits until the buying or selling rate changes.
    if (averaged_ == std::pair{rate_.buy, rate_.sell})
        return;
    averaged_ = {rate_.buy, rate_.sell};
    rate_.middle = obl_sred(rate_.buy, rate_.sell);
}

void RateForm::fetch()
{
    if (sciag_kursy(rate_))
        averaged_ = {rate_.buy, rate_.sell}; // the bank's own middle rate stays
    show_decimals();
}

// Zloty is refused too, since a rate is for a foreign currency.
bool RateForm::is_complete() const
{
    return (!is_pln(rate_.currency) && rate_.buy > 0 && rate_.sell > 0 && rate_.middle > 0) || refuse({look_.incomplete});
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
    // Taken before the form is built, because its constructor already changes the entry.
    const RateEntry before = rate;
    RateForm{in_register, is_new ? "Nowy" : "Edycja", rate, fixed}.run([&] {
        // Worked out from `before` at each attempt to save, so a failed attempt leaves no marks
        // behind.
        if (!is_new)
            rate.changed = changes(before, rate);
        return store(record, rate, is_new);
    });
}

std::optional<Rate> zapis_wal(std::string_view currency, Date day, bool nbp_only)
{
    table::Waluty record;
    RateEntry rate{{.currency = upper(currency), .day = day}};
    // The bank begins blank here; F2 fills it in together with the rates.
    rate.bank.clear();
    RateForm form{by_itself, "Wprowadzanie nowych kurso`w walut"_t, rate, {.nbp_only = nbp_only}};
    const bool saved = form.run([&] { return store(record, rate, true); });
    // store leaves the cursor on the new record, so the result is read back from the register.
    return saved ? std::optional{rate_of(record)} : std::nullopt;
}

}
