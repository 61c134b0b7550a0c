#include "contractors/contractor_form.h"

#include "contractors/contractor_card.h"
#include "contractors/contractor_details.h"
#include "contractors/dictionaries.h"
#include "contractors/identifiers.h"
#include "contractors/statuses.h"
#include "contractors/verification.h"
#include "enterprise/bank_accounts.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/archive.h"
#include "records/next_number.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/operator.h"
#include "suite/parameters.h"
#include "tables/delnagl.h"

namespace dorva {

namespace {

// Does no other contractor of the enterprise than the edited one have this value?
bool is_free(Order table::Kontrahe::*order, std::string_view value, RecordNumber edited)
{
    table::Kontrahe other{kontrahe};
    return !(other.*order).seek(p_przds, value) || other.number() == edited;
}

bool Spr_kskrot(const std::string& skrot, RecordNumber edited)
{
    if (p_kontrah() == 1 || is_free(&table::Kontrahe::by_short_name, skrot, edited))
        return true;
    const std::string used = "Kontrahent o skro`cie \""_t + skrot + "\" jux` istnieje !"_t;
    if (p_kontrah() == 3)
        message(used);
    return p_kontrah() != 3 && (p_kontrah() != 2 || confirm(true, "Czy akceptujesz skro`t ?"_t, {used}));
}

bool accepts_second(const std::string& contractor)
{
    return confirm(false, "Czy akceptujesz dane ?"_t, {"Istnieje jux` kontrahent o "_t + contractor + "\" !"});
}

bool Spr_nip(const std::string& nip, RecordNumber edited)
{
    return blank(nip) || (Bad_nip(nip) && (is_free(&table::Kontrahe::by_nip, plain_nip(nip), edited) ||
                                           accepts_second("nr NIP \"" + trim(_daj_NIP_(nip)))));
}

bool Spr_licencje(const std::string& number, RecordNumber edited)
{
    return blank(number) || is_free(&table::Kontrahe::by_user_number, number, edited) ||
           accepts_second("numerze \"" + trim(number));
}

bool is_complete(const table::Kontrahe& edited)
{
    if (edited.nazwa.empty())
        message("Nazwa kontrahenta musi byc` wypel`niona !"_t);
    return !edited.nazwa.empty();
}

// Writes the edited record over the cursor's one, or into a new one. `before` is what it was made from.
bool store(table::Kontrahe& edited, const table::Kontrahe& before, bool is_new)
{
    if (edited.equals(before))
        return true;
    table::Kontrahe stored{kontrahe};
    Transaction change;
    if (is_new ? !change.append(stored) : !change.lock(stored))
        return false;
    if (is_new) {
        edited.przeds = p_przds();
        edited.kontrahent = Szukaj_odn(stored.by_number, stored.kontrahent, p_przds);
    }
    edited.stat_ehan = ""; // the exchange with shops has yet to hear of it
    if (!zmiany2bazy(stored, edited, before) || !change.commit())
        return false;
    kontrahe.go(stored.number());
    log_operation(is_new ? 1204 : 1206, kontrahe.skrot() + " nr: " + kontrahe.kontrahent() + " Przeds: " + p_przds());
    return true;
}

bool edit(table::Kontrahe edited, const table::Kontrahe& before, bool is_new)
{
    const RecordNumber place = is_new ? 0 : kontrahe.number();
    const bool built_in = !is_new && number_from(edited.kontrahent()) == 0; // only names nobody, for audit files
    int kind = kind_number(edited.dostawca());
    std::string street = edited.ulica() + edited.ulica2();

    Form form{{11, 1, 21, 78},
              {},
              built_in ? "Zalecane dane dla JPK: NIP: 0 lub 'brak', Nazwa i Miejscowos`c`: '-'"_t
                       : "F2-NIP/Banki/Status,F4-Edycja dodatkowe danych,F8-Stal`y/Jedn.,F3-Pl`atnik VAT,"
                         "Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja,Ctrl+F5-Pel`na nazwa kontrahenta,"
                         "F7-Dane teleadresowe do korespondencji,Ctrl+F9-Dane kontrahenta z GUS"_t};
    draw_contractor(form.window(), 12, edited); // the items take the places of its values
    const auto in_every = [&](int row, int column, auto& value) -> auto&
    {
        return form.field(row, column, "", value);
    };
    const auto field = [&](int row, int column, auto& value) -> auto&
    {
        return in_every(row, column, value).editable([&] { return !built_in; });
    };
    const auto flag = [&](int column, const FlagField& value) {
        form.shown(12, column, [&] { return value() ? "Tak" : "Nie"; });
    };

    field(12, 9, edited.skrot).leave([&] {
        const bool accepted = Spr_kskrot(edited.skrot(), place);
        if (!accepted && !is_new)
            edited.skrot = before.skrot;
        return accepted;
    });
    form.choice(12, 29, "", kind, kind_names()).editable([&] { return !built_in; }).on(key::f2, [&] {
        if (const int chosen = menu(kind_names(), "Wybierz status", kind))
            kind = chosen;
    });
    field(12, 56, edited.grupa).leave([&] {
        const std::string_view groups = file_exists("kontrah9") ? "123456789" : "123";
        if (groups.find(edited.grupa()) == groups.npos)
            edited.grupa = "1";
        return true;
    });
    flag(64, edited.czy_vat);
    flag(75, edited.wybrany);
    in_every(13, 8, edited.nazwa).leave([&] { return is_complete(edited); });
    in_every(14, 7, edited.nip).on(key::f2, [&] { _nip(edited.nip()); }).leave([&] { return vNip(edited.nip()); });
    field(14, 34, edited.regon).leave([&] { return vRegon(edited.regon()); });
    field(14, 62, edited.limit_z).picture("999999999999.99").editable([&] { return !built_in && operator_level() >= 3; });
    field(15, 20, edited.osoba).picture("@S33");
    field(15, 62, edited.upust).picture("999.99").leave([&] { return edited.upust() >= 0 && edited.upust() <= 100; });
    field(16, 9, street).picture("@S28");
    field(16, 47, edited.nr_d);
    field(16, 72, edited.nr_m);
    in_every(17, 15, edited.miasto);
    field(17, 47, edited.kod).picture("@R 99-999");
    field(17, 54, edited.poczta).enter([&] {
        if (is_new && edited.poczta.empty())
            edited.poczta = edited.miasto;
    });
    field(18, 11, edited.skrytka);
    field(18, 25, edited.telex);
    field(18, 39, edited.tel);
    field(18, 61, edited.fax);
    field(19, 9, edited.email);
    field(20, 9, edited.uwagi);
    field(20, 48, edited.numer).picture("@S25");

    const auto opens = [&](int key, auto window) {
        form.on(key, [&, window] {
            auto copy = detached(edited);
            if (window(copy))
                edited.take(copy);
        });
    };
    form.on(key::ctrl_f9, [&] {
        if (KontZInter(edited))
            street = edited.ulica() + edited.ulica2();
    });
    if (!built_in) {
        opens(key::f2, Dod_banki);
        opens(key::f4, kontr_dod);
        opens(key::f7, adr_koresp);
        opens(key::ctrl_f5, ed_duza_nazwa);
        form.on(key::f3, [&] { edited.czy_vat = !edited.czy_vat(); });
        form.on(key::f8, [&] { edited.wybrany = !edited.wybrany(); });
    }
    form.abandon(leave_form);
    form.accept([&] {
        edited.dostawca = NrStKontr(kind);
        edited.ulica = street;
        edited.ulica2 = part(street, static_cast<std::size_t>(edited.ulica.width()));
        if (!is_complete(edited) || !Spr_nip(edited.nip(), place) || !Spr_licencje(edited.numer(), place))
            return false;
        const bool stored = (!is_new || !p_ochr_dan() || PowodWpr(edited)) && store(edited, before, is_new);
        if (!stored)
            message("Dane nie zostal`y zapisane !"_t);
        return stored;
    });
    return form.run() != key::esc;
}

}

void edyt_kontr()
{
    const Reservation reserved{kontrahe};
    kontrahe.refresh(); // another station may have changed or deleted him until now
    if (!reserved || kontrahe.deleted())
        return;
    const auto before = detached(kontrahe);
    edit(before, before, false);
}

bool dane_kontrah(const table::Kontrahe& prepared)
{
    return edit(prepared, detached(table::Kontrahe{}), true);
}

table::Kontrahe new_contractor(std::string_view kind)
{
    auto contractor = detached(table::Kontrahe{});
    contractor.wybrany = kind != contractor_kind::one_off;
    contractor.grupa = "1";
    contractor.czy_vat = p_podp_vat();
    contractor.miasto = p_miasto();
    contractor.poczta = p_miasto();
    contractor.kod = p_kod();
    return contractor;
}

table::Kontrahe new_contractor(const table::Delnagl& order)
{
    auto contractor = new_contractor();
    const std::string name = trim(order.pay_desc()), street = trim(order.pay_str()), number = trim(order.pay_no());
    const std::size_t slash = std::min(number.find('/'), number.size());
    contractor.skrot = trim(order.pay_sname());
    contractor.nip = trim(order.pay_tax());
    contractor.nazwa = name;
    if (name.size() > static_cast<std::size_t>(contractor.nazwa.width()))
        contractor.nazwapelna = name;
    contractor.kod = replaced(order.pay_pcode(), "-", "");
    contractor.miasto = trim(order.pay_city());
    contractor.ulica = street;
    contractor.ulica2 = part(street, static_cast<std::size_t>(contractor.ulica.width()));
    contractor.nr_d = first(number, slash);
    contractor.nr_m = part(number, slash + 1);
    return contractor;
}

}
