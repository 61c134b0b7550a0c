#include "settlements/register/base_document.h"

#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "settlements/payments/unpaid_documents.h"
#include "settlements/register/amounts.h"
#include "suite/settings/program_options.h"

#include <algorithm>
#include <ranges>

namespace dorva {

namespace {

std::string dated_name(const table::Rozrach& document)
{
    return trim(document.dokument()) + " " + trim(document.nr_dowodu()) + " z dnia " + document.data_dok().text();
}

// The base that the user has picked counts only while the correction still names it.
bool find_meant(const table::Rozrach& correction, RecordNumber meant, table::Rozrach& base)
{
    return base.go(meant) && !base.deleted() && refers_to(correction, base);
}

bool pick_base(table::Rozrach& correction, RecordNumber& meant)
{
    const auto can_be_corrected = [&](const table::Rozrach& document) {
        return document.waluta() == correction.waluta() && !settlement_type::interest.has(document.dokument()) &&
               !is_correction(document);
    };
    const auto picked = nie_zaplacone({.oper_kier = correction.oper_kier(),
                                       .kontrahent = correction.kontrahent(),
                                       .symbol = trim(correction.dokument_r()),
                                       .is_offered = can_be_corrected,
                                       .dokument = correction.dokument_r(),
                                       .nr_dowodu = correction.nr_dow_r()});
    table::Rozrach base;
    if (!picked || !base.go(picked->document))
        return false;
    correction.dokument_r = base.dokument;
    correction.nr_dow_r = base.nr_dowodu;
    meant = base.number();
    return true;
}

}

std::optional<Date> Jaka_korekta(table::Rozrach& correction)
{
    RecordNumber meant = 0;
    return Jaka_korekta(correction, meant);
}

std::optional<Date> Jaka_korekta(table::Rozrach& correction, RecordNumber& meant)
{
    RecordNumber picked = meant;
    table::Rozrach base, edited = detached(correction);
    bool left_out = false;

    Form form{{14, 3, 17, 72},
              "Symbol i nr dok., kto`rego dotyczy korekta"_t,
              "F2-Dokumenty,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.field(16, 5, "Dokument: ", edited.dokument_r).picture("NXX").on(key::f2, [&] { pick_base(edited, picked); }).leave([&] {
        return find_base_of(edited, base) || pick_base(edited, picked);
    });
    form.label(16, 29, "Numer dokumentu: ");
    form.shown(16, 46, [&] { return first(edited.nr_dow_r(), 25); });
    form.abandon([&] {
        const int answer = choose("Czy zrezygnowac` z zapisu nr dok., kto`rego dotyczy korekta ?"_t,
                                  {"Tak", "Nie", "Pomina`c` dokument podstawowy"_t});
        left_out = answer == 3;
        return answer != 2;
    });
    if (form.run() == key::esc && !left_out)
        return {};
    if (left_out)
        edited.dokument_r = edited.nr_dow_r = "";
    if (left_out || !(find_meant(edited, picked, base) || find_base_of(edited, base)))
        base.leave();
    if (edited.data_dok() < base.data_dok()) {
        message("Data korekty nie mox`e byc` wczes`niejsza nix` data dokumentu !"_t);
        return {};
    }
    if (const Lines warning = other_base_warning(edited, base.number()); !warning.empty()) {
        find_base_of(edited, base);
        if (!confirm(false, "Czy zapisac` dane ?"_t, warning))
            return {};
    }
    correction.take(edited);
    meant = base.number();
    return base.data_dok();
}

bool find_lowered_by(const table::Rozrach& correction, table::Rozrach& base)
{
    const auto is_lowered = [](const table::Rozrach& document) { return document.do_zaplaty() < value_less_payments(document); };
    if (!find_base_of(correction, base))
        return false;
    if (is_lowered(base) || correction.do_zaplaty() <= value_less_payments(correction))
        return true;
    table::Rozrach namesake;
    const bool lies_elsewhere = namesakes_of(base, namesake).where([&] { return is_lowered(namesake); }).first();
    return !lies_elsewhere || base.go(namesake.number());
}

Range namesakes_of(const table::Rozrach& document, table::Rozrach& namesake)
{
    return namesake.by_contractor_and_number
        .range(document.przeds, document.zaklad, document.kontrahent, document.oper_kier, document.dokument, document.nr_dowodu,
               document.waluta)
        .where([&namesake, self = document.number()] { return namesake.number() != self; });
}

Lines other_base_warning(const table::Rozrach& correction, RecordNumber meant)
{
    table::Rozrach picked, base;
    if (!corrections_count() || !find_meant(correction, meant, picked) || !find_base_of(correction, base) ||
        base.number() == meant)
        return {};
    return {"Korekta nie zmieni dokumentu", dated_name(picked) + ",",
            "lecz dokument o tym samym numerze:", dated_name(base) + " !"};
}

bool corrections_follow(const table::Rozrach& base, const table::Rozrach& renamed)
{
    table::Rozrach correction, other;
    const auto is_rival = [&] { return other.number() != base.number() && other.data_dok().year() != renamed.data_dok().year(); };
    const auto is_twin = [&] {
        return other.number() != correction.number() && other.data_dok().year() == correction.data_dok().year();
    };
    const auto has_twin = [&] {
        return other.by_number
            .range(base.przeds, base.zaklad, base.oper_kier, correction.dokument, correction.nr_dowodu, base.kontrahent,
                   renamed.dokument, renamed.nr_dowodu)
            .where(is_twin)
            .first();
    };
    return base.kontrahent() == renamed.kontrahent() && base.waluta() == renamed.waluta() &&
           is_correction(base) == is_correction(renamed) && namesakes_of(renamed, other).where(is_rival).empty() &&
           corrections_of(base, correction).where(has_twin).empty();
}

bool redirect_corrections(Transaction& change, table::Rozrach& base, const table::Rozrach& renamed)
{
    if (!corrections_follow(base, renamed))
        return true;
    if (!take_back_corrections(change, base))
        return false;
    table::Rozrach correction;
    for (Range all = corrections_of(base, correction); all.next();) {
        if (!change.lock(correction))
            return false;
        if (refers_to(correction, base)) { // another station may have changed it meanwhile
            correction.dokument_r = renamed.dokument;
            correction.nr_dow_r = renamed.nr_dowodu;
        }
    }
    return true;
}

NamesakeCorrections::NamesakeCorrections(const table::Rozrach& document)
{
    table::Rozrach correction, base;
    Range all = correction.by_base_document.range(document.przeds, document.zaklad, document.kontrahent, document.oper_kier,
                                                  document.dokument, document.nr_dowodu);
    // A correction that could lower its base and has not done so is waiting for a deleted invoice to be entered again.
    const auto waits = [&] {
        return correction.wartosc() < zero_zl && correction.do_zaplaty() < zero_zl && base.do_zaplaty() > zero_zl;
    };
    while (corrections_count() && all.next())
        if (acts_as_correction(correction) && find_lowered_by(correction, base) && !waits())
            bases_[correction.number()] = base.number();
}

bool NamesakeCorrections::has_passed(RecordNumber number) const
{
    table::Rozrach correction, base;
    return correction.go(number) && !correction.deleted() && find_base_of(correction, base) && base.number() != bases_.at(number);
}

Lines NamesakeCorrections::warning() const
{
    constexpr std::size_t most_named = 3;
    Lines warning;
    table::Rozrach correction, former, base;
    std::size_t passed = 0;
    for (const auto& [number, former_base] : bases_)
        if (has_passed(number) && ++passed <= most_named && correction.go(number) && former.go(former_base) &&
            find_base_of(correction, base))
            warning.insert(warning.end(), {"Korekta " + dated_name(correction), "przejdzie z dokumentu " + dated_name(former),
                                           "na dokument " + dated_name(base) + " !"});
    if (passed > most_named)
        warning.emplace_back("Przejda` takx`e dalsze korekty."_t);
    return warning;
}

// Nothing tells which correction an amount came from, so all namesakes give back what they have before any takes it anew.
bool NamesakeCorrections::move_set_offs(Transaction& change)
{
    if (std::ranges::none_of(std::views::keys(bases_), [this](RecordNumber number) { return has_passed(number); }))
        return true;
    table::Rozrach document;
    const auto for_each = [&](const auto& numbers, const auto& step) {
        return std::ranges::all_of(numbers, [&](RecordNumber number) {
            return !document.go(number) || document.deleted() || (change.lock(document) && step(change, document));
        });
    };
    return for_each(std::views::values(bases_), take_back_corrections) && for_each(std::views::keys(bases_), settle_corrections);
}

}
