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
#include "settlements/register/removal.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/program_options.h"
#include "tables/kontrahe.h"

#include <algorithm>
#include <deque>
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

// One document on its way into the register.
class Registration {
public:
    explicit Registration(SettlementEntry entry) : entry_{std::move(entry)} { record_.clear(); }

    bool is_possible() { return names_document() && find_registered() && take_value(); }
    bool ask();                                        // false: the user gives up
    bool write(Transaction& change, Removal& removal); // as the user has answered
    bool has_changed();                                // another station has added or removed a namesake: ask again
    bool offer_prepayments();                          // false: the user wants no more offers
    void show() const;                                 // puts the cursor `rozrach` on it
    SavedAs outcome() const;

private:
    enum class Update { none, add, merge, replace, renew };

    bool names_document();
    bool find(table::Rozrach& document) const;
    bool find_registered();
    bool take_value();
    Update choose_update() const;
    Update ask_how() const;
    bool put(Transaction& change, Removal& removal);
    void describe(table::Rozrach& document) const;

    SettlementEntry entry_;
    table::Rozrach record_ = detached(rozrach); // what the entry says
    table::Rozrach registered_;                 // the document of the same name in the register, if any
    RecordNumber seen_ = 0;                     // its number, when the user was asked
    bool is_correction_ = false;
    Update how_ = Update::none;
};

// Name and year identify a document, since numbers may begin anew each year. The edited entry counts whatever its year.
bool Registration::find(table::Rozrach& document) const
{
    const Range of_name = document.by_number.range(record_.przeds, record_.zaklad, record_.oper_kier, record_.dokument,
                                                   record_.nr_dowodu, record_.kontrahent, record_.dokument_r, record_.nr_dow_r);
    return of_name.where([&] { return document.number() == entry_.replaced; }).first() ||
           of_name.where([&] { return document.data_dok().year() == record_.data_dok().year(); }).first();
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

// False: a registered document of this name has another currency, or a quiet call finds nothing to update.
bool Registration::find_registered()
{
    const bool found = find(registered_);
    seen_ = registered_.number();
    if (!found)
        return !entry_.quiet;
    return same_currency(registered_.waluta(), record_.waluta()) ||
           refuse({"Podany dokument figuruje w rejestrze !", "Na poprzednim dokumencie jest inny symbol waluty !",
                   "Operacja zapisu dokumentu niemox`liwa !"_t});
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

Registration::Update Registration::choose_update() const
{
    table::Rozrach base;
    if (corrections_count() && !entry_.quiet && !blank(entry_.nr_dow_r) && !find_base_of(record_, base) &&
        !confirm(false, "Czy zapisac` dane ?"_t, {"Nie znaleziono dokumentu bazowego, kto`rego dotyczy korekta !"_t}))
        return Update::none;
    if (!registered_.at_record())
        return Update::add;
    if (is_correction_) // a program that sends a correction again sends its payments again too; a user does not
        return entry_.ask ? Update::replace : Update::renew;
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
    const int answer = choose(
        "Sposo`b aktualizacji rozrachunko`w:"_t, {"Pol`a`czyc` zapisy"_t, "Zasta`pic` poprzedni zapis nowym"_t, "Rezygnacja"}, 2,
        {"Dokument " + registered_.dokument() + " o nr " + trim(registered_.nr_dowodu()) + " dla kontrahenta",
         first(trim(contractor.nazwa()), 60),
         "figuruje w rejestrze rozrachunko`w roku: "_t + str_zero(registered_.data_dok().year(), 4)});
    return answer == 1 ? Update::merge : answer == 2 ? Update::replace : Update::none;
}

bool Registration::ask()
{
    how_ = choose_update();
    return how_ != Update::none;
}

bool Registration::has_changed()
{
    const RecordNumber seen = seen_;
    return find_registered() && seen_ != seen;
}

bool Registration::write(Transaction& change, Removal& removal)
{
    if (!lock_contractor(change, record_.kontrahent()))
        return false;
    table::Rozrach earlier;
    const bool takes_its_place = entry_.replaced != registered_.number() && earlier.go(entry_.replaced) && !earlier.deleted();
    return (!takes_its_place || removal.remove(change, earlier)) && put(change, removal);
}

bool Registration::put(Transaction& change, Removal& removal)
{
    table::Rozrach& document = registered_;
    if (how_ != Update::add && !change.lock(document))
        return false;
    const bool cancels = (how_ == Update::merge || how_ == Update::renew) && document.wartosc() + record_.wartosc() == zero_zl;
    if ((cancels || how_ == Update::renew) && !removal.remove(change, document))
        return false;
    if (cancels)
        return true;

    if (how_ == Update::merge) {
        if (acts_as_correction(document) && !take_back_corrections(change, document))
            return false;
        document.wartosc += record_.wartosc();
        document.do_zaplaty += record_.wartosc();
        document.kw_podatku += record_.kw_podatku();
        document.kw_pod_doz += record_.kw_podatku();
    } else if (how_ == Update::replace) { // what was paid stays paid
        if (!take_back_corrections(change, document))
            return false;
        document.do_zaplaty += record_.wartosc() - document.wartosc();
        document.kw_pod_doz += record_.kw_podatku() - document.kw_podatku();
        document.wartosc = record_.wartosc;
        document.kw_podatku = record_.kw_podatku;
        describe(document);
    } else {
        table::Rozrach other;
        // All stations lock existing records before they add any, so that no two wait for each other.
        if (acts_as_correction(record_) && find_base_of(record_, other) && !change.lock(other) && !other.deleted())
            return false;
        if (!change.append(document) || find(other))
            return false;
        document.take(record_);
        document.rozr_odn = free_link_number(document);
    }
    bound_vat(document);
    return settle_corrections(change, document);
}

SavedAs Registration::outcome() const
{
    if (registered_.deleted())
        return SavedAs::cancelled;
    if (how_ == Update::add)
        return SavedAs::added;
    if (how_ == Update::merge)
        return SavedAs::merged;
    return registered_.number() == entry_.replaced ? SavedAs::updated : SavedAs::replaced;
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

bool write(std::deque<Registration>& documents)
{
    Removal removal;
    const bool done = [&] {
        Transaction change;
        return std::ranges::all_of(documents, [&](Registration& document) { return document.write(change, removal); }) &&
               change.commit();
    }();
    removal.tell(done);
    return done;
}

}

std::vector<SavedAs> register_documents(const std::vector<SettlementEntry>& entries)
{
    if (!open_tables({&rozrach, &platnosc, &dokument, &kontrahe}))
        return {};
    std::deque<Registration> documents{entries.begin(), entries.end()};
    if (!std::ranges::all_of(documents, &Registration::is_possible))
        return {};
    do {
        if (!std::ranges::all_of(documents, &Registration::ask))
            return {};
        if (write(documents)) {
            std::vector<SavedAs> outcomes;
            for (const Registration& document : documents)
                outcomes.push_back(document.outcome());
            documents.front().show();
            (void)std::ranges::all_of(documents, &Registration::offer_prepayments);
            return outcomes;
        }
    } while (std::ranges::any_of(documents, &Registration::has_changed));
    return {};
}

bool zapis_rozr(const std::vector<SettlementEntry>& entries)
{
    return !register_documents(entries).empty();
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
