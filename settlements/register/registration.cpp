#include "settlements/register/registration.h"

#include "contractors/picks.h"
#include "currency/conversion.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/next_number.h"
#include "settlements/payments/prepayments.h"
#include "settlements/register/amounts.h"
#include "settlements/register/base_document.h"
#include "settlements/register/instalments.h"
#include "settlements/register/removal.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/program_options.h"
#include "tables/kontrahe.h"

#include <algorithm>
#include <cstdlib>
#include <deque>
#include <iterator>
#include <map>
#include <utility>

namespace dorva {

namespace {

constexpr Money largest = Money::from_grosze(99'999'999'999'99);
constexpr Text not_possible = "Brak mox`liwos`ci zapisu do rozrachunko`w."_t;
constexpr Text not_done = "Zapis danych do rozrachunko`w nie nastapil` !"_t;

bool fits_field(Money amount, std::string_view field)
{
    return abs(amount) <= largest || refuse({"Przekroczona pojemnos`c` pola \""_t + std::string{field} + "\" do zapisu !"});
}

// A question that is asked only when money would go astray; its default is no. The change itself finds the reason, behind its
// locks. It is then given up, and tried anew once the user has agreed to exactly this.
struct Doubt {
    Lines warning;
    std::string question = "Czy zapisac` dane ?"_t;
    MoneyAtStake stake{};
    bool operator==(const Doubt&) const = default;
};

// One document on its way into the register.
class Registration {
public:
    explicit Registration(SettlementEntry entry) : entry_{std::move(entry)} { record_.clear(); }

    bool is_possible();
    bool ask();                                                       // false: refused, or the user gives up
    bool write(Transaction& change, Removal& removal);                // as the user has answered
    bool has_more_to_ask() const { return doubt_ || !is_as_asked(); } // after a failed change
    bool ask_more() { return doubt_ ? ask_doubt() : ask(); }
    bool offer_prepayments(); // false: the user wants no more offers
    void show() const;        // puts the cursor `rozrach` on it
    const table::Rozrach& record() const { return record_; }
    void report(Registered& result) const;

private:
    enum class Update { none, add, merge, replace, renew };

    bool names_document();
    Range namesakes(table::Rozrach& document) const;
    bool find_of_year(table::Rozrach& document) const;
    bool find(table::Rozrach& document) const;
    bool find_registered();
    Lines obstacle(const table::Rozrach& registered) const;
    bool take_value();
    bool cancels(const table::Rozrach& document) const { return document.wartosc() + record_.wartosc() == zero_zl; }
    Lines base_warning(const table::Rozrach& correction) const;
    Update choose_update();
    Update ask_how() const;
    bool is_agreed(const Doubt& doubt);
    bool ask_doubt();
    bool is_as_asked() const;
    bool succeed_edited(Transaction& change, Removal& removal, table::Rozrach& edited);
    bool cancel(Transaction& change, Removal& removal);
    bool put(Transaction& change, Removal& removal);
    bool merge(Transaction& change);
    bool replace(Transaction& change);
    bool add(Transaction& change);
    void add_value(Money value, Money vat);
    void take_notes();
    void describe(table::Rozrach& document) const;

    SettlementEntry entry_;
    table::Rozrach record_ = detached(rozrach); // what the entry says
    table::Rozrach registered_;                 // the document of the same name in the register, if any
    RecordNumber seen_ = 0;                     // its number, when the user was asked
    bool is_correction_ = false;
    Update how_ = Update::none;
    std::vector<table::Rozrach> former_; // what it takes the place of, as it was
    std::optional<Doubt> doubt_;         // still to be asked
    std::vector<Doubt> agreed_;
};

Range Registration::namesakes(table::Rozrach& document) const
{
    return document.by_number.range(record_.przeds, record_.zaklad, record_.oper_kier, record_.dokument, record_.nr_dowodu,
                                    record_.kontrahent, record_.dokument_r, record_.nr_dow_r);
}

// Name and year identify a document, since numbers may begin anew each year.
bool Registration::find_of_year(table::Rozrach& document) const
{
    return namesakes(document).where([&] { return document.data_dok().year() == record_.data_dok().year(); }).first();
}

// The edited entry is found whatever its year. So is an entry that another program takes back in full, when the year of the call
// has no entry of that name; among several the nearest in time is taken.
bool Registration::find(table::Rozrach& document) const
{
    const Range of_name = namesakes(document);
    if (of_name.where([&] { return document.number() == entry_.replaced; }).first() || find_of_year(document))
        return true;
    std::map<int, RecordNumber> by_distance;
    for (Range all = of_name; !entry_.ask && all.next();)
        if (cancels(document) && same_currency(document.waluta(), record_.waluta()))
            by_distance.emplace(std::abs(document.data_dok() - record_.data_dok()), document.number());
    return !by_distance.empty() && document.go(by_distance.begin()->second);
}

void Registration::describe(table::Rozrach& document) const
{
    document.przeds = p_przds();
    document.zaklad = blank(entry_.zaklad) ? p_zkld() : entry_.zaklad;
    document.oper_kier = entry_.oper_kier;
    document.kontrahent = entry_.kontrahent;
    document.dokument = entry_.dokument;
    document.nr_dowodu = entry_.nr_dowodu;
    document.waluta = entry_.waluta;
    document.dokument_r = entry_.dokument_r;
    document.nr_dow_r = entry_.nr_dow_r;
    document.data_dok = entry_.data_dok;
    document.data_plat = entry_.data_plat;
    document.data_wpl = entry_.data_wpl;
    if (entry_.data_sp)
        document.data_sp = *entry_.data_sp;
    document.forma_plat = entry_.forma_plat;
    document.uwagi = entry_.uwagi;
}

bool Registration::names_document()
{
    if (number_from(entry_.kontrahent) == 0)
        return refuse({not_possible, "Podano 'pustego' kontrahenta !"});
    if (blank(entry_.nr_dowodu))
        return refuse({not_possible, "Podano pusty numer dokumentu !"});

    table::Dokument type;
    if (!find_document_type(type, p_przds(), p_zkld(), entry_.dokument))
        return !entry_.quiet && refuse({"Brak w bazie 'DOKUMENTO`W' dokumentu o symbolu "_t + entry_.dokument + ".", not_done});
    if (blank(type.rozrach()) || type.rozrach() == settlement_meaning::none)
        return !entry_.quiet &&
               refuse({"Dokument o symbolu "_t + entry_.dokument + " nie ma znaczenia w rozrachunkach."_t, not_done});

    is_correction_ = type.rozrach() == settlement_meaning::correction;
    if (blank(entry_.oper_kier))
        entry_.oper_kier = type.oper_kier();
    entry_.waluta = upper(entry_.waluta);
    if (is_pln(entry_.waluta))
        entry_.waluta = "PLN";
    describe(record_);
    record_.vat_odn = entry_.vat_odn;
    return true;
}

// False, after a message, when the register as it is now does not admit the document.
bool Registration::find_registered()
{
    find(registered_);
    seen_ = registered_.number();
    const Lines why = obstacle(registered_);
    return why.empty() || refuse(why);
}

Lines Registration::obstacle(const table::Rozrach& registered) const
{
    table::Rozrach other;
    if (entry_.replaced && (!other.go(entry_.replaced) || other.deleted()))
        return {not_possible, "Zmieniany dokument zostal` usunie`ty przez innego ux`ytkownika !"_t};
    if (!registered.at_record())
        return {};
    if (!same_currency(registered.waluta(), record_.waluta()))
        return {"Podany dokument figuruje w rejestrze !", "Na poprzednim dokumencie jest inny symbol waluty !",
                "Operacja zapisu dokumentu niemox`liwa !"_t};
    const int year = record_.data_dok().year();
    if (registered.data_dok().year() != year && find_of_year(other))
        return {not_possible, "Dokument " + record_.dokument() + " o nr " + trim(record_.nr_dowodu()),
                "figuruje jux` w rejestrze rozrachunko`w roku "_t + str(year) + " !"};
    return {};
}

bool Registration::is_possible()
{
    table::Rozrach other;
    return names_document() && find_registered() && !(entry_.quiet && namesakes(other).empty()) && take_value();
}

bool Registration::take_value()
{
    if (!fits_field(entry_.wartosc, "wartosc") || !fits_field(entry_.kw_podatku, "kw_podatku"))
        return false;
    Money value = entry_.wartosc;
    if (!is_pln(entry_.waluta) && entry_.wartosc_n != zero_zl) {
        value = entry_.wartosc_n;
    } else if (!is_pln(entry_.waluta) && value != zero_zl) {
        const auto converted = przelicz_na_walute(value, {.currency = entry_.waluta, .day = entry_.data_dok}, entry_.oper_kier);
        if (!converted)
            return false;
        value = converted->amount;
    }
    if (value == zero_zl)
        return !entry_.quiet && refuse({not_possible, "Wartos`c` przesyl`ana wynosi 0 !"_t});
    record_.wartosc = value;
    record_.do_zaplaty = value;
    record_.kw_podatku = entry_.kw_podatku;
    record_.kw_pod_doz = entry_.kw_podatku;
    return fits_field(value, "wartosc");
}

Lines Registration::base_warning(const table::Rozrach& correction) const
{
    table::Rozrach base;
    if (corrections_count() && !blank(entry_.nr_dow_r) && !find_base_of(correction, base))
        return {"Nie znaleziono dokumentu bazowego, kto`rego dotyczy korekta !"_t};
    return other_base_warning(correction, entry_.meant_base);
}

Registration::Update Registration::choose_update()
{
    const bool is_taken_back = !entry_.ask && registered_.at_record() && cancels(registered_);
    if (!entry_.quiet && !is_taken_back && !is_agreed({base_warning(record_)}) && !ask_doubt())
        return Update::none;
    if (!registered_.at_record())
        return entry_.quiet ? Update::none : Update::add;
    if (is_correction_ && !entry_.ask) // a program that sends a correction again sends its payments again too; a user does not
        return Update::renew;
    if (registered_.number() == entry_.replaced)
        return Update::replace;
    const Update how = entry_.ask ? ask_how() : Update::merge;
    const bool possible = how != Update::merge || (fits_field(registered_.wartosc() + record_.wartosc(), "wartosc") &&
                                                   fits_field(registered_.kw_podatku() + record_.kw_podatku(), "kw_podatku"));
    return possible ? how : Update::none;
}

Registration::Update Registration::ask_how() const
{
    table::Kontrahe contractor;
    contractor.by_number.seek(p_przds, registered_.kontrahent);
    // Otherwise they are two documents with one number, such as a contract's on every bill, and replacing one would lose its value.
    const bool is_entered_again = entry_.replaced == 0 && registered_.data_dok() == record_.data_dok();
    enum Answer { merged = 1, replaced, left };
    const int answer =
        choose("Sposo`b aktualizacji rozrachunko`w:"_t,
               {"Pol`a`czyc` zapisy"_t, "Zasta`pic` poprzedni zapis nowym"_t, "Rezygnacja"}, is_entered_again ? replaced : left,
               {"Dokument " + registered_.dokument() + " o nr " + trim(registered_.nr_dowodu()) + " dla kontrahenta",
                first(trim(contractor.nazwa()), 60),
                "figuruje w rejestrze rozrachunko`w roku: "_t + str_zero(registered_.data_dok().year(), 4),
                "z dnia " + registered_.data_dok().text() + " na kwote` "_t + amount_text(registered_.wartosc()) + " " +
                    registered_.waluta()});
    return answer == merged ? Update::merge : answer == replaced ? Update::replace : Update::none;
}

bool Registration::ask()
{
    how_ = find_registered() ? choose_update() : Update::none;
    return how_ != Update::none;
}

bool Registration::is_agreed(const Doubt& doubt)
{
    if (doubt.warning.empty() || std::ranges::count(agreed_, doubt) > 0)
        return true;
    doubt_ = doubt;
    return false;
}

bool Registration::ask_doubt()
{
    const Doubt doubt = *std::exchange(doubt_, {});
    if (!confirm(false, doubt.question, doubt.warning))
        return false;
    agreed_.push_back(doubt);
    return true;
}

// No other station has added, removed or moved a document of this name since the user was asked.
bool Registration::is_as_asked() const
{
    table::Rozrach now;
    find(now);
    return now.number() == seen_ && obstacle(now).empty();
}

bool Registration::write(Transaction& change, Removal& removal)
{
    if (!lock_contractor(change, record_.kontrahent()))
        return false;
    table::Rozrach edited;
    if (entry_.replaced && (!change.lock(edited, entry_.replaced) || (entry_.is_as_seen && !entry_.is_as_seen(edited))))
        return false;
    if ((seen_ && !change.lock(registered_, seen_)) || !is_as_asked())
        return false;
    former_.clear();
    if (entry_.replaced)
        former_.push_back(detached(edited));
    if (seen_ && seen_ != entry_.replaced)
        former_.push_back(detached(registered_));
    if (entry_.replaced && !succeed_edited(change, removal, edited))
        return false;
    if ((how_ == Update::merge || how_ == Update::renew) && cancels(registered_))
        return cancel(change, removal);

    NamesakeCorrections corrections{record_};
    return put(change, removal) &&
           (entry_.quiet || (is_agreed({base_warning(registered_)}) && is_agreed({corrections.warning()}))) &&
           corrections.move_set_offs(change);
}

// The entry takes over the edited one's ties to interest, unless it goes to another contractor than the one who was charged. An
// edited entry of another name is removed, and hands on its memos, its VAT entry and its corrections.
bool Registration::succeed_edited(Transaction& change, Removal& removal, table::Rozrach& edited)
{
    const bool keeps_ties = edited.kontrahent() == record_.kontrahent();
    if (keeps_ties && !redirect_interest(change, edited, record_))
        return false;
    if (edited.number() == seen_)
        return true;
    record_.opis = edited.opis();
    record_.odsetki = edited.odsetki();
    if (record_.vat_odn.empty())
        record_.vat_odn = edited.vat_odn;
    if (keeps_ties) {
        record_.dok_noty = edited.dok_noty;
        record_.nr_noty = edited.nr_noty;
    }
    return redirect_corrections(change, edited, record_) && removal.remove(change, edited);
}

bool Registration::cancel(Transaction& change, Removal& removal)
{
    Doubt deletion{losses_on_removal(registered_), "Czy skasowac` pozycje` ?"_t, money_at_stake(registered_)};
    if (!deletion.warning.empty())
        deletion.warning.emplace(deletion.warning.begin(), "Po pol`a`czeniu zapiso`w wartos`c` dokumentu wynosi 0."_t);
    return removal.remove(change, registered_) && (!entry_.ask || is_agreed(deletion));
}

// A renumbered entry that meets a namesake brings its mark and memos along.
void Registration::take_notes()
{
    if (!record_.nr_noty.empty()) {
        registered_.dok_noty = record_.dok_noty;
        registered_.nr_noty = record_.nr_noty;
    }
    for (const auto memo : {&table::Rozrach::opis, &table::Rozrach::odsetki})
        if (const std::string brought = (record_.*memo)(); !blank(brought)) {
            const std::string kept = how_ == Update::merge ? (registered_.*memo)() : "";
            registered_.*memo = kept + (kept.empty() || kept.ends_with('\n') ? "" : "\r\n") + brought;
        }
}

bool Registration::put(Transaction& change, Removal& removal)
{
    if (how_ == Update::renew && !removal.remove(change, registered_))
        return false;
    table::Rozrach former_base;
    const bool had_base = how_ == Update::replace && acts_as_correction(registered_) && find_base_of(registered_, former_base);
    if (!(how_ == Update::merge ? merge(change) : how_ == Update::replace ? replace(change) : add(change)))
        return false;
    bound_vat(registered_);
    return settle_corrections(change, registered_) && // the former base may now have room for other corrections
           (!had_base || settle_corrections(change, former_base));
}

bool Registration::merge(Transaction& change)
{
    if (acts_as_correction(registered_) && !take_back_corrections(change, registered_))
        return false;
    add_value(record_.wartosc(), record_.kw_podatku());
    take_notes();
    return true;
}

bool Registration::replace(Transaction& change)
{
    if (!take_back_corrections(change, registered_))
        return false;
    add_value(record_.wartosc() - registered_.wartosc(), record_.kw_podatku() - registered_.kw_podatku());
    describe(registered_);
    if (registered_.vat_odn.empty())
        registered_.vat_odn = record_.vat_odn;
    take_notes();
    return true;
}

bool Registration::add(Transaction& change)
{
    table::Rozrach other;
    // All stations lock existing records before they add any, so that no two wait for each other.
    if (acts_as_correction(record_) && find_base_of(record_, other) && !change.lock(other) && !other.deleted())
        return false;
    if (!change.append(registered_) || find_of_year(other))
        return false;
    registered_.take(record_);
    registered_.rozr_odn = free_link_number(registered_);
    return true;
}

// What was paid stays paid.
void Registration::add_value(Money value, Money vat)
{
    registered_.wartosc += value;
    registered_.do_zaplaty += value;
    registered_.kw_podatku += vat;
    registered_.kw_pod_doz += vat;
}

void Registration::report(Registered& result) const
{
    table::Rozrach& document = result.documents.emplace_back(registered_);
    if (document.deleted()) {
        document.detach();
        document.wartosc = document.kw_podatku = zero_zl;
    }
    std::ranges::copy(former_, std::back_inserter(result.former));
    result.value += record_.wartosc();
}

void Registration::show() const
{
    if (!registered_.deleted())
        rozrach.go(registered_.number());
}

bool Registration::offer_prepayments()
{
    return registered_.deleted() || real_ppl(registered_, entry_.offer_prepayments);
}

// The entries of an earlier sale in instalments that would stay beside the new ones, and so double it.
Lines left_of_sale(const std::vector<SettlementEntry>& entries, const table::Rozrach& sale)
{
    Lines left;
    if (entries.front().sale.empty())
        return left;
    table::Rozrach other;
    const auto is_replaced = [&](const SettlementEntry& entry) { return rtrim(entry.nr_dowodu) == rtrim(other.nr_dowodu()); };
    for (Range all =
             other.by_contractor_and_number.range(sale.przeds, sale.zaklad, sale.kontrahent, sale.oper_kier, sale.dokument);
         all.next();)
        if (is_of_sale(other, entries.front().sale, sale.data_dok().year()) && std::ranges::none_of(entries, is_replaced))
            left.push_back(trim(other.nr_dowodu()));
    return left;
}

bool replaces_whole_sale(const std::vector<SettlementEntry>& entries, const table::Rozrach& sale)
{
    constexpr std::ptrdiff_t most_named = 12;
    Lines left = left_of_sale(entries, sale);
    if (left.empty())
        return true;
    if (std::ssize(left) > most_named)
        left.insert(left.erase(left.begin() + most_named - 1, left.end() - 1), "...");
    Lines why = wrap(join(left, ", "), 70);
    why.insert(why.begin(), {not_possible, "W rejestrze zostal`yby wczes`niejsze zapisy tego dokumentu:"_t});
    why.emplace_back("Najpierw je usun` albo podaj inny numer dokumentu."_t);
    return refuse(why);
}

}

Registered register_documents(const std::vector<SettlementEntry>& entries)
{
    if (entries.empty() || !open_tables({&rozrach, &platnosc, &dokument, &kontrahe}))
        return {};
    std::deque<Registration> documents{entries.begin(), entries.end()};
    const table::Rozrach& first = documents.front().record();
    const auto write = [&] {
        Removal removal;
        const bool done = [&] {
            Transaction change;
            return std::ranges::all_of(documents, [&](Registration& document) { return document.write(change, removal); }) &&
                   left_of_sale(entries, first).empty() && change.commit();
        }();
        removal.tell(done);
        return done;
    };
    const auto goes_on = [&] {
        if (!replaces_whole_sale(entries, first))
            return false;
        const auto troubled = std::ranges::find_if(documents, &Registration::has_more_to_ask);
        return troubled != documents.end() && troubled->ask_more();
    };

    bool may_write = std::ranges::all_of(documents, &Registration::is_possible) && replaces_whole_sale(entries, first) &&
                     std::ranges::all_of(documents, &Registration::ask);
    while (may_write && !write())
        may_write = goes_on();
    Registered result;
    if (may_write) {
        for (const Registration& document : documents)
            document.report(result);
        documents.front().show();
        (void)std::ranges::all_of(documents, &Registration::offer_prepayments);
    }
    return result;
}

bool zapis_rozr(const std::vector<SettlementEntry>& entries)
{
    return !register_documents(entries).documents.empty();
}

bool zapis_rozr(const SettlementEntry& entry)
{
    return zapis_rozr(std::vector{entry});
}

std::string free_link_number(const table::Rozrach& document)
{
    table::Rozrach other;
    table::Platnosc payment;
    return std::max(Szukaj_odn(other.by_link, other.rozr_odn, document.przeds, document.zaklad),
                    Szukaj_odn(payment.by_link, payment.rozr_odn, document.przeds, document.zaklad));
}

}
