#include "cashbank/registers/balances.h"

#include "cashbank/registers/registers.h"
#include "contractors/picks.h"
#include "currency/rates.h"
#include "documents/numbering.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/parameters.h"

namespace dorva {

namespace {

// What is unique among the documents of a register.
std::string identity_of(const table::KasaObr& document)
{
    return document.year() + document.dokument() + document.nr_dowodu();
}

bool has_twin(const table::Kasa& kasa, const table::KasaObr& document, RecordNumber own_record)
{
    table::KasaObr other;
    const Range alike = in_register(other.by_year_and_number, kasa, document.year(), document.dokument, document.nr_dowodu);
    return !alike.where([&] { return other.number() != own_record; }).empty();
}

void begin_document(table::KasaObr& document, const table::Kasa& kasa)
{
    document.przeds = kasa.przeds;
    document.zaklad = kasa.zaklad;
    document.typ = kasa.typ;
    document.numer_ks = kasa.numer_ks;
    document.operator_ = qenoperator();
    document.status1 = document.status2 = document.status3 = "N";
}

// By how much a payout would take the register below its lowest balance; 0 when it would not.
Money shortfall_of(const table::Kasa& kasa, std::string_view symbol, Money increase)
{
    return direction_of(kasa, symbol) == direction::payout ? std::max(kasa.limit() - (kasa.stan() - increase), zero_zl) : zero_zl;
}

// Why a document cannot be saved as its user has seen it. Empty when it can.
Lines objection_to(const table::Kasa& kasa, const table::KasaObr& document, const table::KasaObr& planned,
                   const DocumentChange& what, std::string_view currency)
{
    const auto because = [](const std::string& done) {
        return Lines{"Dokument nie zostal` zapisany. Na innym stanowisku"_t, done + " !"};
    };
    const RegisterWords& words = words_for(kasa.typ());
    if (kasa.deleted())
        return because("usunie`to "_t + words.accusative + " " + trim(kasa.skrot()));
    if (!same_currency(kasa.waluta(), currency))
        return because("zmieniono walute` "_t + words.genitive + " z " + std::string{currency} + " na " + kasa.waluta());
    if (what.kind != DocumentChange::add)
        return document.deleted() ? because("usunie`to ten dokument"_t) : Lines{};
    table::Dokument type;
    if (!find_document_type(type, kasa.przeds(), kasa.zaklad(), planned.dokument()))
        return because("usunie`to definicje` dokumentu "_t + trim(planned.dokument()));
    return {};
}

}

std::string direction_of(const table::Kasa& kasa, std::string_view symbol)
{
    table::Dokument type;
    find_document_type(type, kasa.przeds(), kasa.zaklad(), symbol);
    return type.oper_kier();
}

// The register is locked first, so nobody else writes one of its documents between the look at the numbers and the commit.
bool Obr_zamien(Transaction& change, table::Kasa& kasa, table::KasaObr& document, const DocumentChange& what)
{
    const bool is_new = what.kind == DocumentChange::add;
    if (!change.lock(kasa) || !(is_new ? change.append(document) : change.lock(document)))
        return false;
    kasa.data_ksg = what.day;

    table::Dokument type;
    const auto find_type = [&] { return find_document_type(type, kasa.przeds(), kasa.zaklad(), document.dokument()); };
    const auto effect = [&](const MoneyField& amount) { // on a balance
        return type.oper_kier() == direction::receipt ? amount() : type.oper_kier() == direction::payout ? -amount() : zero_zl;
    };
    const std::string identity = identity_of(document), issued = document.dokument() + document.numer();
    if (is_new) {
        begin_document(document, kasa);
    } else if (find_type()) {
        kasa.stan -= effect(document.kwota);
        kasa.vat_stan -= effect(document.kwota_vat);
    }
    if (what.kind == DocumentChange::remove) {
        change.erase(document);
        return true;
    }

    what.write(document);
    if (!document.split_pay())
        document.kwota_vat = zero_zl;
    const auto is_used = [&] { return identity_of(document) != identity && has_twin(kasa, document, document.number()); };
    const int running_number = static_cast<int>(number_from(document.numer()));
    const bool takes_number = is_new || document.dokument() + document.numer() != issued;
    if (find_type() && takes_number ? !issue_number(change, type, running_number, is_used) : is_used())
        return false;
    kasa.stan += effect(document.kwota);
    kasa.vat_stan += effect(document.kwota_vat);
    return true;
}

// No question can be asked inside a change. So the user is asked first, and again when another station has made matters worse.
bool save_cash_document(table::Kasa& kasa, table::KasaObr& document, const DocumentChange& what,
                        const std::function<bool(Transaction& change)>& also)
{
    const bool is_new = what.kind == DocumentChange::add;
    const std::string currency = what.currency.empty() ? kasa.waluta() : what.currency;
    while (true) {
        look_anew();
        kasa.refresh();
        document.refresh();
        auto planned = detached(document);
        if (is_new)
            planned.clear();
        const std::string identity = identity_of(planned);
        const Money amount = planned.kwota();
        what.write(planned);
        const auto objection = [&] { return objection_to(kasa, document, planned, what, currency); };
        if (const Lines why = objection(); !why.empty())
            return refuse(why);
        const bool is_renumbered = identity_of(planned) != identity;
        const Money increase = planned.kwota() - amount, accepted = shortfall_of(kasa, planned.dokument(), increase);
        if ((is_renumbered && !Spr_kasa(kasa, planned.dokument(), planned.nr_dowodu(), planned.data_ksg())) ||
            !K_spr_stan(kasa, planned.dokument(), increase))
            return false;

        Transaction change;
        if (!lock_contractor(change, planned.kontrahent()) || !change.lock(kasa))
            return false;
        table::Dokument type;
        if (is_new && find_document_type(type, kasa.przeds(), kasa.zaklad(), planned.dokument()) && !change.lock(type))
            return false;
        if (!objection().empty() || shortfall_of(kasa, planned.dokument(), increase) > accepted ||
            (is_renumbered && has_twin(kasa, planned, 0)))
            continue;
        table::KasaObr written{document}; // the caller's cursor moves only to a document that exists
        return Obr_zamien(change, kasa, written, what) && (!also || also(change)) && change.commit() &&
               document.go(written.number());
    }
}

bool Dok_Usun(table::Kasa& kasa, table::KasaObr& document)
{
    Transaction change;
    return Obr_zamien(change, kasa, document, {DocumentChange::remove}) && change.commit();
}

Lines used_number(const table::Kasa& kasa, std::string_view symbol, std::string_view number, Date day)
{
    table::KasaObr other;
    if (in_register(other.by_year_and_number, kasa, day.year_key(), symbol, number).empty())
        return {};
    return {"Dokument " + std::string{symbol} + " " + rtrim(number) + " w roku " + day.year_key() +
            " zostal` jux` wprowadzony !"_t};
}

bool Spr_kasa(const table::Kasa& kasa, std::string_view symbol, std::string_view number, Date day)
{
    const Lines used = used_number(kasa, symbol, number, day);
    return used.empty() || refuse(used);
}

bool K_spr_stan(const table::Kasa& kasa, std::string_view symbol, Money increase)
{
    const Money shortfall = shortfall_of(kasa, symbol, increase);
    return shortfall == zero_zl ||
           confirm(false, "Czy zapisac` dokument ?"_t,
                   {"Przesl`anie proponowanej kwoty spowoduje przekroczenie stanu minimalnego."_t,
                    "Wartos`c` limitu: "_t + amount_text(kasa.limit()) + "  Przekroczenie: " + amount_text(shortfall)});
}

void Stan_kasy(const table::Kasa& kasa)
{
    table::Kasa now{kasa};
    now.refresh();
    const auto shown = [](Money amount) { return trim(transform(amount, "9 999 999 999 999.99")) + "  ."; };
    message({"Aktualny stan "_t + words_for(now.typ()).genitive + " wynosi:   " + shown(now.stan()),
             "Stan minimalny: " + shown(now.limit())});
}

void log_cash_operation(bool succeeded)
{
    log_operation(cash_log::done, succeeded ? "ok !" : "blad !");
}

void log_balance(int code, Money before, Money after)
{
    log_operation(code, "z " + str(before, 15, 2) + "  na " + str(after, 15, 2));
}

}
