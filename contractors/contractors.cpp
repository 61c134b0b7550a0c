/*
 * Looks up a contractor typed into a form and ties that check to form items. f_kontrah() searches
 * through find_typed() and falls back on show_contractors() when the answer is unclear or not
 * allowed. Both contractor_field() overloads go through one template, which runs f_kontrah() on
 * leaving the field and on F2 to F4. They share the global cursor `kontrahe`: success leaves it on
 * the chosen record, and giving up the list puts it back.
 */
#include "contractors/contractors.h"

#include "contractors/contractor_lists.h"
#include "contractors/contractor_register.h"
#include "contractors/picks.h"
#include "platform/console/form.h"
#include "platform/console/keys.h"

#include <memory>
#include <utility>

namespace dorva {

namespace {

// Puts the cursor on the typed contractor; true when only one can be meant. A blank short code means the given contractor when he
// has none, else the built-in one. That one is never one-off.
bool find_typed(std::string_view skrot, std::string_view number, std::string_view kind)
{
    if (blank(skrot) && kind != contractor_kind::one_off)
        return (kontrahe.by_number.seek(p_przds, number) && kontrahe.skrot.empty()) ||
               kontrahe.by_number.seek(p_przds, no_contractor);
    Range named = contractor_orders[0].range(kontrahe, kind, skrot);
    const auto has_number = [&] { return kontrahe.kontrahent() == number; };
    // Among namesakes the number decides: with three records under one code and `number` "    12",
    // the record numbered 12 is taken. If none has it, named.first() puts the cursor on the first
    // namesake and the count of 3 makes the result false, so the list opens there.
    return (named.count() > 1 && named.where(has_number).first()) || (named.first() && named.count() == 1);
}

}

void kontrahenci(const ContractorPick& options)
{
    show_contractors(options, ListedFor::keeping);
}

void Ktr_rozrach(std::string_view kind)
{
    show_contractors({.kind = kind, .enter_settles = true, .white_list = true}, ListedFor::picking);
}

bool f_kontrah(std::string& skrot, std::string& number, const ContractorPick& pick)
{
    if (!open_tables({&kontrahe}))
        return false;
    const RecordNumber before = kontrahe.number();
    const bool known =
        find_typed(skrot, number, pick.kind) || (!kontrahe.at_record() && find_typed(upper(skrot), number, pick.kind));
    const bool will_do = is_contractor(kontrahe.kontrahent()) || (pick.may_be_empty && !pick.prepared);
    const bool must_list = pick.always_list || (blank(skrot) && ContractorPicks::is_gone(number));
    // `fits` is asked last, because it shows a message of its own and should see only a contractor
    // who passed the other tests.
    const bool accepted = known && will_do && !must_list && (!pick.fits || pick.fits(kontrahe));
    if (!accepted && !show_contractors(pick, ListedFor::picking, kontrahe.at_record() ? "" : trim(skrot))) {
        // The search and the list move the shared cursor, so it is put back; skrot and number are
        // written only below.
        kontrahe.go(before);
        return false;
    }
    skrot = kontrahe.skrot();
    number = kontrahe.kontrahent();
    ContractorPicks::note(kontrahe);
    return true;
}

namespace {

const std::string& text_of(const std::string& number)
{
    return number;
}

std::string text_of(const TextField& number)
{
    return number();
}

template <class Number>
Item<std::string>& add_field(Form& form, int row, int column, std::string_view label, std::string& skrot, Number& number,
                             const ContractorPick& pick)
{
    const auto picks = std::make_shared<const ContractorPicks>(text_of(number)); // lives as long as the item
    const auto choose = [&skrot, &number, picks](const ContractorPick& pick) {
        std::string chosen = text_of(number);
        const bool accepted = f_kontrah(skrot, chosen, pick);
        if (accepted)
            number = chosen;
        return accepted;
    };
    skrot = fit(skrot, static_cast<std::size_t>(kontrahe.skrot.width()));
    auto& item = form.field(row, column, label, skrot);
    // The handlers hold copies of `pick` but refer to the caller's `skrot` and `number`, which
    // must outlive the item.
    item.leave([=] { return choose(pick); });
    const std::pair<int, std::string_view> lists[]{
        {key::f2, contractor_kind::all}, {key::f3, contractor_kind::regular}, {key::f4, contractor_kind::one_off}};
    for (const auto& [key, kind] : lists) {
        ContractorPick listed = pick;
        listed.kind = kind;
        listed.always_list = true;
        item.on(key, [=] { choose(listed); });
    }
    const auto name = [&number] {
        // A cursor of its own, so that drawing the name does not move `kontrahe`.
        table::Kontrahe contractor{kontrahe};
        return contractor.by_number.seek(p_przds, text_of(number)) ? first(contractor.nazwa(), 40) : std::string{};
    };
    // The name stands two columns behind the fitted code: column 5, a label of 12 characters and a
    // code of 10 give 5 + 12 + 10 + 2 = 29.
    form.shown(row, column + static_cast<int>(label.size() + skrot.size()) + 2, name);
    return item;
}

}

Item<std::string>& contractor_field(Form& form, int row, int column, std::string_view label, std::string& skrot,
                                    std::string& number, const ContractorPick& pick)
{
    return add_field(form, row, column, label, skrot, number, pick);
}

Item<std::string>& contractor_field(Form& form, int row, int column, std::string_view label, std::string& skrot,
                                    TextField& number, const ContractorPick& pick)
{
    return add_field(form, row, column, label, skrot, number, pick);
}

}
