/*
 * Runs the screen that lists one register's documents for a month or a year and carries out the
 * user's actions on them. Dokumenty settles the payment types and the period, then builds a
 * DocumentScreen that lives as long as run(). There are two views: all documents, or contractors
 * above with the documents of the current one below. Each list of documents has its own cursor,
 * and actions reach the right one through document(), which follows the focus. entry_ goes to the
 * form by reference, so what the form keeps there lasts from one document to the next.
 */
#include "cashbank/documents/document_screen.h"

#include "cashbank/documents/document_form.h"
#include "cashbank/documents/document_list.h"
#include "cashbank/documents/printing.h"
#include "cashbank/documents/sending.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/column_orders.h"
#include "cashbank/registers/registers.h"
#include "cashbank/transfers/payout_order.h"
#include "contractors/contractor_card.h"
#include "contractors/contractors.h"
#include "contractors/picks.h"
#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "suite/memo.h"
#include "suite/operator.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "suite/settings/cash_settings.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"

namespace dorva {

namespace {

bool may_send()
{
    return has_right("042") || has_right("043");
}

class DocumentScreen {
public:
    DocumentScreen(table::Kasa& kasa, DocumentEntry entry);
    void run() { screen_.run(); }

private:
    void describe_all();
    void describe_of_contractor();
    void describe_contractors();
    void bind_keys();

    // documents() below answers with the lower list even when the focus is on the contractors, so
    // an action on a document must be bound or called only while this holds.
    bool on_document() const { return !screen_.focused(contractors_); }
    DocumentList& documents() { return screen_.focused(all_.list) ? all_ : of_contractor_; }
    table::KasaObr& document() { return documents().document; }
    std::string date_caption() const;
    bool takes_only_statements() const { return kasa_.typwycbank() != 0; }

    void switch_view();
    void show_data();
    void edit_description();
    bool run_form(bool is_new);
    void offer_first();
    void add();
    void edit();
    void remove();
    void print_transfer();
    void send();

    table::Kasa& kasa_;
    DocumentEntry entry_;
    // The split view has contractors in rows 3 to 10 and their documents in rows 13 to 20. The
    // lists and the contractor cursor stand before the orders and the screen, which are built from
    // them.
    DocumentList all_{3, DocumentList::above_panel}, of_contractor_{13, 20};
    table::Kontrahe contractor_;
    Browse contractors_{contractor_, 3, 10};
    ColumnOrders document_orders_{all_.list}, contractor_orders_{contractors_};
    Screen screen_;
};

// The title reads the period from entry_, not from the parameter, which has already been moved
// from. entry_ is declared before screen_, so it is ready by then.
DocumentScreen::DocumentScreen(table::Kasa& kasa, DocumentEntry entry)
    : kasa_{kasa}, entry_{std::move(entry)}, screen_{all_.list, "Dokumenty. "_t + words_for(kasa.typ()).name + " " +
                                                                    trim(kasa.skrot()) + " " + kasa.waluta() + " " +
                                                                    entry_.period.text()}
{
    describe_all();
    describe_of_contractor();
    describe_contractors();
    bind_keys();
    screen_.details([this](Window& panel) {
        if (screen_.focused(all_.list))
            Show_dok(panel, all_.document);
    });
    screen_.when_empty([this] { offer_first(); }, [this] { return on_document(); });
    screen_.may_leave(leave_screen);
    document_orders_.restart();
}

std::string DocumentScreen::date_caption() const
{
    return entry_.period.month == 0 ? "Mies., dzien`, symbol i nr"_t : "Dzien`, symbol i nr"_t;
}

void DocumentScreen::describe_all()
{
    constexpr int by_year = 2;
    table::KasaObr& document = all_.document;
    // Gives a function that builds the range anew at each call, from the register and the period.
    // The key is used as a prefix: "202405" keeps the rows of May 2024, and "2024" those of the
    // whole year. `order` is captured by reference and refers to a member of all_.document, which
    // lives as long as the screen.
    const auto of_period = [this](Order& order) {
        return [this, &order] { return in_register(order, kasa_).beginning_with(entry_.period.key()); };
    };
    // The width is raised to at least 1 before the cast: 0 becomes 1, and a negative setting
    // cannot turn into a huge unsigned number.
    document_orders_.add(all_.add_number(static_cast<std::size_t>(std::max(1, rr_szer_nr()))), "Symbol i nr",
                         of_period(kas_okr() == by_year ? document.by_year_and_number : document.by_month_and_number));
    document_orders_.add(all_.add_date(), date_caption(), of_period(document.by_date));
    document_orders_.add(all_.add_paid_document(), "Symbol i nr dok. zewn.",
                         [this] { return in_register(all_.document.by_external_document, kasa_); });
    all_.add_amount();
    all_.list.column("VAT (Split payment)", document.kwota_vat).picture("999999999999.99");
    all_.add_searched();
    all_.list.freeze(2);
    all_.list.hints("F2-Dane,Enter/F4-Edycja,F3-Sel,F6-Druk,F8-Przesyl`,F9-2 okna,Ins-Dod,Del-Kasuj,Esc-Wyjs`cie"_t);
}

void DocumentScreen::describe_of_contractor()
{
    Browse& list = of_contractor_.list;
    of_contractor_.add_number();
    of_contractor_.add_date();
    of_contractor_.add_amount();
    of_contractor_.add_paid_document();
    of_contractor_.add_searched();
    list.freeze(2);
    list.go_to_column(1);
    list.hints("Tab-Przel`,F2-Dane,Enter/F4-Edycja,F3-Sel,F6-Druk,F8-Przesyl`,Ins-Dod,Del-Kasuj,Esc-Wyjs`cie"_t);
    // Each move among the contractors gives the lower list a new range. A selection that was in
    // force is read first and set again afterwards, so it goes on from one contractor to the next.
    // `list` names a member here, so the captured reference outlives this method.
    contractors_.moved([this, &list] {
        const std::string selection = list.selected();
        list.show(in_register(of_contractor_.document.by_contractor_and_date, kasa_, contractor_.kontrahent)
                      .beginning_with(entry_.period.key()),
                  date_caption());
        if (!selection.empty())
            list.select(selection);
    });
}

void DocumentScreen::describe_contractors()
{
    table::Kontrahe& c = contractor_;
    const auto ordered = [this](Browse::Column& column, Text caption, Order& order) {
        contractor_orders_.add(column, caption, [&order] { return order.range(p_przds); });
    };
    // Five blanks take the place of " ul. ", which is as long, so what follows the town keeps its
    // distance from it.
    const auto address = [&c] { return c.miasto() + (c.ulica.empty() ? "     " : " ul. ") + c.ulica(); };
    ordered(contractors_.column("Skro`t"_t, c.skrot), "Skro`t"_t, c.by_short_name);
    ordered(contractors_.column("Nazwa kontrahenta", c.nazwa).width(60), "Nazwa"_t, c.by_name);
    ordered(contractors_.column("Adres", address), "Adres"_t, c.by_address);
    ordered(contractors_.column("NIP", [&c] { return daj_nip(c.nip()); }), "NIP"_t, c.by_nip);
    ordered(contractors_.column("NIP UE", [&c] { return daj_nip_ue(c.nip()); }), "NIP UE"_t, c.by_eu_nip);
    ordered(contractors_.column("Numer", c.numer), "Numer"_t, c.by_user_number);
    const std::pair<Text, const Field&> searched[]{
        {"Miejscowos`c`"_t, c.miasto}, {"Ulica"_t, c.ulica},  {"Kod pocztowy"_t, c.kod},      {"Poczta"_t, c.poczta},
        {"Telefon"_t, c.tel},          {"Teleks"_t, c.telex}, {"REGON"_t, c.regon},           {"Bank"_t, c.bank},
        {"Konto bankowe"_t, c.konto},  {"Uwagi"_t, c.uwagi},  {"Osoba uprawniona"_t, c.osoba}};
    for (const auto& [heading, field] : searched)
        contractors_.column(heading, field).hidden();
    contractors_.freeze(1);
    contractors_.hints("Tab-Przel`a`cz,F2-Dane o kontrahencie,F3-Selekcja,F9-1 okno,Esc-Wyjs`cie"_t);
}

void DocumentScreen::bind_keys()
{
    screen_.on(
        {key::f9}, [this] { switch_view(); }, [this] { return !screen_.focused(of_contractor_.list); });
    screen_.on({key::f2}, [this] { show_data(); });
    screen_.on({key::f3}, [this] { screen_.focused().select(); });
    screen_.on({key::ctrl_f5}, [this] { edit_description(); });
    screen_.on({key::shift_f6}, [this] {
        if (allowed("044"))
            Stan_kasy(kasa_);
    });
    // Binds keys that work only with the focus on a document. The member is called through
    // `this->` because the bare name inside the lambda would mean this local variable.
    const auto on_document = [this](std::initializer_list<int> keys, Screen::Action action) {
        screen_.on(keys, std::move(action), [this] { return this->on_document(); });
    };
    // In a register fed by statements Ins is off in the full list. In the lower list it stays on,
    // and add() then answers with a message.
    screen_.on(
        {key::ins}, [this] { add(); },
        [this] { return this->on_document() && !(takes_only_statements() && screen_.focused(all_.list)); });
    on_document({key::enter, key::f4}, [this] { edit(); });
    on_document({key::del}, [this] { remove(); });
    on_document({key::alt_f2}, [this] { show_rozrach(document()); });
    on_document({key::f6}, [this] { Druk_dok(kasa_, document()); });
    on_document({key::f7}, [this] { print_transfer(); });
    on_document({key::f8}, [this] { send(); });
}

void DocumentScreen::switch_view()
{
    if (screen_.focused(all_.list)) {
        // The contractor of the current document is found before the panes change, so that the
        // split view can open on that contractor.
        contractor_.by_number.seek(p_przds, all_.document.kontrahent);
        screen_.panes({&contractors_, &of_contractor_.list});
        contractor_orders_.restart();
    } else {
        screen_.panes({&all_.list});
        document_orders_.restart();
    }
}

void DocumentScreen::show_data()
{
    if (screen_.focused(contractors_)) {
        show_kontrah(contractor_);
    } else if (screen_.focused(all_.list)) {
        show_contractor_of(document());
    } else {
        Window details{{2, 1, 8, 78}};
        Show_dok(details, document());
        const Hints hints{"Nacis`nij dowolny klawisz ..."_t};
        read_key();
    }
}

void DocumentScreen::edit_description()
{
    if (on_document())
        edit_memo(document().opis, "Dokument: " + trim(document().dokument()) + " " + trim(document().nr_dowodu()));
    else if (!contractors_.empty())
        edit_memo(contractor_.opis, "Skro`t kontrahenta: "_t + trim(contractor_.skrot()));
}

bool DocumentScreen::run_form(bool is_new)
{
    // Set anew for every run, because entry_ keeps its value between runs: from the full list the
    // user chooses the contractor, from the lower list it is fixed to the one above.
    entry_.kontrahent = screen_.focused(all_.list) ? std::nullopt : std::optional{contractor_.kontrahent()};
    return Dane_dok(is_new, kasa_, document(), entry_);
}

void DocumentScreen::offer_first()
{
    if (!takes_only_statements() && has_right("041"))
        return add();
    message(takes_only_statements() ? Lines{"Przypisano do banku wycia`g bankowy."_t, "Dokumenty moga` byc` dodawane tylko"_t,
                                            "poprzez import wycia`gu!"_t}
                                    : Lines{"Brak dokumento`w."_t, "Nie posiadasz uprawnien` do ich dodania !"_t});
    screen_.leave();
}

void DocumentScreen::add()
{
    const bool below_contractor = screen_.focused(of_contractor_.list), is_first = documents().list.empty();
    if (!allowed("041"))
        return;
    if (takes_only_statements())
        return message(
            {"Dokumenty bankowe mox`na wprowadzac` tylko wo`wczas"_t, "gdy nie zostal` przypsany x`aden wycia`g bankowy!"_t});
    Lines about;
    if (is_first)
        about.push_back("   Brak dokumento`w "_t + words_for(kasa_.typ()).of_documents + " w " + entry_.period.text() +
                        "r. !   ");
    const ContractorPicks picks;
    if (below_contractor) {
        about.push_back("Kontrahent: " + trim(contractor_.skrot()) + " " + first(contractor_.nazwa(), 40));
        ContractorPicks::note(contractor_);
    }
    const std::string question = "Czy dodac` nowy dokument ?"_t;
    bool is_added = false;
    do { // an empty list asks again when the form is given up
        if (!(is_first ? confirm(true, question, about) : ask(question, true, about)))
            return;
        is_added = run_form(true);
    } while (!is_added && is_first);
    // Dane_dok has left the cursor on the new document, so document() is the one to send.
    if (is_added && may_send())
        Przeslij(kasa_, document());
}

void DocumentScreen::edit()
{
    if (!allowed("0411") || !ask("Czy dokonac` edycji dokumentu ?"_t))
        return;
    // The reservation lives to the end of the if statement and so covers the whole run of the
    // form. Without it the form is not opened.
    if (const auto reserved = Reservation::of_record(document()); reserved)
        run_form(false);
}

void DocumentScreen::remove()
{
    if (!allowed("0412"))
        return;
    // The record is reserved before the question and stays so until the method returns. The tests
    // run from left to right: a failed reservation asks nothing, a refusal deletes nothing, and
    // the log is written only after Dok_Usun has succeeded.
    const auto reserved = Reservation::of_record(document());
    if (!reserved || !confirm(false, "Czy usuna`c` dokument ?"_t, what_stays_where_sent(document())) ||
        !Dok_Usun(kasa_, document()))
        return;
    log_cash_operation();
    report_success("Dokument zostal` usunie`ty !"_t);
}

void DocumentScreen::print_transfer()
{
    if (kasa_.waluta() != "PLN")
        message("Wydruk przelewu mox`liwy tylko dla polskiej waluty !"_t);
    else if (!is_contractor(document().kontrahent()))
        message("Wydruk przelewu mox`liwy tylko dla kontrahenta nie 'pustego' !"_t);
    else if (direction_of(kasa_, document().dokument()) == direction::receipt)
        message("Wydruk przelewu mox`liwy tylko dla dokumento`w wypl`at !"_t);
    else
        przel_zus(kasa_, document());
}

void DocumentScreen::send()
{
    if (may_send())
        Przeslij(kasa_, document());
    else
        message("Operator nie posiada uprawnien` do przesyl`u"_t);
}

std::optional<DocumentPeriod> choose_period()
{
    constexpr int by_month = 1;
    // Any setting other than 1 takes the whole year of the working day, with month left at 0 and
    // no question. Giving up the choice of a month returns nothing, and Dokumenty then opens no
    // screen.
    if (kas_okr() != by_month)
        return DocumentPeriod{working_day().year()};
    const auto month = pick_period({.other_years = true, .calendar = true});
    return month ? std::optional{DocumentPeriod{month->year, month->month}} : std::nullopt;
}

}

void Dokumenty(table::Kasa& kasa)
{
    PaymentTypes types = payment_types(kasa.waluta());
    // A register may name one symbol for receipts and one for payouts, and a blank one sets no
    // limit. With dok_przyj "KP" and dok_wyd blank, for instance, receipts of other symbols go and
    // the payout types stay.
    std::erase_if(types, [&](const PaymentType& type) {
        const TextField& only = type.direction == direction::receipt ? kasa.dok_przyj : kasa.dok_wyd;
        return !only.empty() && only() != type.symbol;
    });
    if (types.empty())
        return tell_no_payment_types(kasa.waluta());
    if (const auto period = choose_period())
        DocumentScreen{kasa, {.types = std::move(types), .period = *period, .currency = kasa.waluta()}}.run();
}

}
