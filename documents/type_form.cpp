/*
 * Edits a document type on one form in three stages, and sets its sales price options on a second,
 * smaller one. TypeForm works on a detached copy; between the stages, lists and questions change
 * that copy, and the caller's record is filled from it when the last stage is accepted. Esc in the
 * first or last stage ends the work without storing. What another station can change meanwhile,
 * such as the symbol, the register number or the last number, is looked at again inside the
 * transaction.
 */
#include "documents/type_form.h"

#include "documents/attributes.h"
#include "documents/deletion.h"
#include "documents/numbering.h"
#include "documents/print_formats.h"
#include "documents/types.h"
#include "documents/vat_registers.h"
#include "jpk/markings.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/operator.h"
#include "suite/parameters.h"

#include <span>

namespace dorva {

namespace {

// True when the symbol is free. The look-up uses a record of its own, so the one being edited is
// not disturbed. store() repeats it, since the answer can be out of date by then.
bool ok_dkm(std::string_view symbol)
{
    if (blank(symbol))
        return refuse({"Symbol dokumentu nie mox`e byc` pusty !"_t});
    table::Dokument type;
    return !find_document_type(type, p_przds(), p_zkld(), symbol) ||
           refuse({"Dokument o symbolu " + std::string{symbol} + " jux` istnieje !"_t});
}

bool ok_ndk(const table::Dokument& type)
{
    return !blank(type.nazwa_dok()) || refuse({"Nazwa dokumentu " + type.dokument() + " nie mox`e byc` pusta !"_t});
}

bool ok_szablon(std::string_view szablon, std::string_view rodz_ewid)
{
    const std::string_view fault = fault_of_template(szablon, rodz_ewid);
    return fault.empty() || refuse({std::string{fault}});
}

struct FormatSlot {
    TextField table::Dokument::*code;
    Text label, question; // the first format is chosen without a question
};
// Slot `which` - 1 belongs to format `which`. A variant can ask for four formats at most, the
// length of this table.
constexpr FormatSlot format_slots[]{
    {&table::Dokument::rodz_fa, "Pierwszy format dokumentu: "_t, {}},
    {&table::Dokument::rodz_fa_2, "Drugi format dokumentu: "_t, "Chcesz przypisac` drugi domys`lny format dokumentu ?"_t},
    {&table::Dokument::rodz_fa_3, "Trzeci format dokumentu: "_t, "Chcesz przypisac` trzeci domys`lny format dokumentu ?"_t},
    {&table::Dokument::rodz_fa_4, "Czwarty format dokumentu: "_t, "Chcesz przypisac` czwarty domys`lny format dokumentu ?"_t},
};

// The attribute form stores a blank direction as "i", none. Both are shown alike, and that is no change of direction.
std::string shown_direction(const table::Dokument& type)
{
    return attribute_text(type.oper_kier);
}

// One window shows the whole type. Its fields are edited in stages, with lists and questions between them.
class TypeForm {
public:
    TypeForm(table::Dokument& type, TypeFrom from, const TypeVariant& variant);
    bool run();

private:
    enum class Stage { names, register_name, numbering };

    void begin_empty();
    void describe();
    bool edit(Stage stage);
    bool accept();
    void set_attributes();
    void set_formats();
    void set_register();
    void set_markings();
    bool has_register() const { return !blank(edited_.rodz_ewid()); }
    // A new type looks for its number again when it is stored: another station may have taken it. A copy has one even without a
    // register.
    bool needs_register_number() const
    {
        // A stored type needs a number when it has a register and none yet, so a number it already
        // has is kept.
        return is_new_ ? has_register() || !edited_.nr_ewid.empty() : has_register() && edited_.nr_ewid.empty();
    }
    // Receipts would become payouts, or the reverse, and the balances of their registers would be wrong.
    bool turns_cash_documents() const
    {
        // The old symbol is used, the one under which documents exist. The look into the cash
        // documents comes last, so it is made just when a stored type changes direction.
        return !is_new_ && shown_direction(edited_) != shown_direction(before_) && has_cash_documents(before_.dokument());
    }
    bool store();

    table::Dokument& type_;
    const TypeVariant& variant_;
    // before_ keeps the values from the start, to tell what was changed; edited_ is what the
    // fields and lists write to.
    table::Dokument before_, edited_;
    // Must stay above form_: members are initialised in the order of declaration, and the title of
    // the form depends on this one.
    bool is_new_;
    Stage stage_ = Stage::names;
    Form form_;
};

TypeForm::TypeForm(table::Dokument& type, TypeFrom from, const TypeVariant& variant)
    : type_{type}, variant_{variant}, before_{detached(type)}, edited_{detached(type)}, is_new_{from != TypeFrom::record},
      form_{{2, 1, p_fk() ? 15 : 14, 78}, is_new_ ? "Nowy dokument" : "Edycja dokumentu"}
{
    if (from == TypeFrom::nothing)
        begin_empty();
    if (is_new_) {
        edited_.przeds = p_przds();
        edited_.zaklad = p_zkld();
        edited_.nr_ewid = from == TypeFrom::current ? next_nrewid(edited_.rodz_ewid()) : "";
        edited_.dorvowy = false;
    }
    edited_.nazwa_dok = display(edited_.nazwa_dok());
    edited_.opis_ewid = display(edited_.opis_ewid());
    describe();
}

// before_ is cleared too, or set_attributes() would ask its question whenever the caller's record
// held a standard type.
void TypeForm::begin_empty()
{
    before_.clear();
    edited_.clear();
    edited_.oper_kier = "s";
    for (TextField* code :
         {&edited_.magazyn, &edited_.rozrach, &edited_.vivuvu, &edited_.fk, &edited_.dewizy, &edited_.vat, &edited_.fiskalny})
        *code = "0";
    edited_.czy_upr = true;
    edited_.szablon = standard_template;
    edited_.szablon_fk = standard_template;
}

void TypeForm::describe()
{
    constexpr int column = 3;
    // The test reads stage_ each time the form asks, so one set of fields serves all stages.
    const auto in = [this](Stage stage) { return [=, this] { return stage_ == stage; }; };
    form_.field(4, column, "Symbol: ", edited_.dokument)
        .picture("NXX")
        .editable([this] { return is_new_ && stage_ == Stage::names; })
        .leave([this] { return ok_dkm(edited_.dokument()); });
    form_.field(5, column, "Nazwa: ", edited_.nazwa_dok).editable(in(Stage::names)).leave([this] { return ok_ndk(edited_); });
    form_.field(6, column, "Ostatni numer: ", edited_.nr_dow_os).editable(in(Stage::names)).leave([this] {
        return edited_.nr_dow_os() >= 0;
    });

    int row = 7;
    const auto show = [&](std::string_view label, std::function<std::string()> value) {
        form_.label(row, column, label);
        form_.shown(row++, column + static_cast<int>(label.size()), std::move(value));
    };
    // The captured `slot` is an element of a constant table at namespace scope, so the reference
    // outlives the loop.
    for (const FormatSlot& slot : std::span{format_slots}.first(static_cast<std::size_t>(variant_.formats)))
        show(slot.label, [this, &slot] { return format_name((edited_.*slot.code)()); });
    // Four formats fill rows 7 to 10. With fewer, the rows between stay blank and the register
    // keeps its place.
    row = 11;
    show("Typ ewidencji VAT: ", [this] { return has_register() ? Rodz_ewid(edited_.rodz_ewid()) : "Brak ewidencji"; });
    form_.field(12, column, "Nazwa rejestru: ", edited_.opis_ewid).editable(in(Stage::register_name)).leave([this] {
        return !blank(edited_.opis_ewid());
    });

    const std::string picture = "@S" + std::to_string(variant_.template_columns);
    form_.field(13, column, "Szablon nr dokumentu: ", edited_.szablon)
        .picture(picture)
        .editable(in(Stage::numbering))
        .leave([this] { return ok_szablon(edited_.szablon(), edited_.rodz_ewid()); });
    if (p_fk())
        form_.field(14, column, "Szablon nr dekretu w FK: ", edited_.szablon_fk)
            .picture(picture)
            .editable(in(Stage::numbering))
            .leave([this] { return edited_.szablon_fk.empty() || ok_szablon(edited_.szablon_fk(), edited_.rodz_ewid()); });
    form_.accept([this] { return accept(); });
}

bool TypeForm::edit(Stage stage)
{
    stage_ = stage;
    std::string keys;
    if (stage == Stage::numbering) {
        keys = p_fk() ? "F2-Szablon standardowy,Ctrl+F2-Szablon standardowy dekretu FK," : "F2-Szablon standardowy,";
        form_.on(key::f2, [this] { edited_.szablon = standard_template; });
        if (p_fk())
            form_.on(key::ctrl_f2, [this] { edited_.szablon_fk = standard_template; });
    }
    const Hints hints{keys + confirm_hints};
    return form_.run() != key::esc;
}

// The user may end a stage before visiting all its fields.
bool TypeForm::accept()
{
    if (stage_ == Stage::names)
        return ok_ndk(edited_);
    if (stage_ == Stage::register_name)
        return true;
    if (needs_register_number() && next_nrewid(edited_.rodz_ewid()).empty())
        return refuse({"Przekroczenie zakresu numero`w ewidencji !"_t});
    // The checks of the fields are repeated, and store() stands last so that nothing is written
    // before they pass.
    return (!is_new_ || ok_dkm(edited_.dokument())) && ok_szablon(edited_.szablon(), edited_.rodz_ewid()) && store();
}

void TypeForm::set_attributes()
{
    if (before_.dorvowy() && !confirm(false, "Czy dokonac` edycji atrybuto`w dokumentu standardowego ?"_t))
        return show_attributes(edited_);
    edit_attributes(edited_);
    if (turns_cash_documents()) {
        message("Dokument wyste`puje w kasie lub banku - brak mox`liwos`ci zmiany kierunku !"_t);
        // Takes back the direction alone; the other edited attributes stay.
        edited_.oper_kier = before_.oper_kier;
    }
}

void TypeForm::set_formats()
{
    for (int which = 1; which <= variant_.formats; ++which) {
        const FormatSlot& slot = format_slots[which - 1];
        // Esc in form_dom() returns a blank code and so clears the slot; answering no here keeps
        // the old one.
        if (which == 1 || confirm(true, slot.question))
            edited_.*slot.code = form_dom(which, (edited_.*slot.code)());
    }
}

void TypeForm::set_register()
{
    const table::Dokument earlier = detached(edited_);
    daj_ewid(edited_);
    // daj_ewid() is given the whole record, so Esc at the register's name puts back a full copy,
    // not just the name.
    if (has_register() && !edit(Stage::register_name))
        edited_.take(earlier);
    // Comes after the restore, so it judges the register that stays.
    if (edited_.rodz_ewid() != "OS" || edited_.waluta() == "EUR")
        return;
    message({"Wybrano ewidencje`: \"Procedura unijna (OSS)\"."_t, "Do tej ewidencji powinna byc` przpisana waluta EUR!"_t});
    if (variant_.demands_euro)
        edited_.waluta = "EUR";
}

void TypeForm::set_markings()
{
    // A type without a register counts as reported when it touches stock, unless the variant
    // demands a register.
    const bool is_reported = has_register() || (edited_.magazyn() != "0" && !variant_.markings_need_register);
    if (!is_reported || !confirm(true, variant_.markings_question))
        return;
    Markings markings{edited_.oz_tow_gtu(), edited_.oz_sw_mpp(), edited_.oz_dow_dok(), edited_.znacz_ksef()};
    if (!(edited_.oper_kier() == "s" ? JPK_oz_vsp(markings) : JPK_oz_vzak(markings)))
        return;
    edited_.oz_tow_gtu = markings.goods;
    edited_.oz_sw_mpp = markings.procedures;
    edited_.oz_dow_dok = markings.document;
    edited_.znacz_ksef = markings.ksef;
}

bool TypeForm::store()
{
    Transaction change;
    table::Dokument other;
    // Both branches repeat earlier tests, as time has passed since. A new type is appended, then
    // its symbol is sought once more, before take() writes it into this record. A stored type is
    // locked before the test for cash documents.
    if (is_new_ ? !change.append(type_) || find_document_type(other, p_przds(), p_zkld(), edited_.dokument())
                : !change.lock(type_) || turns_cash_documents())
        return false;
    // Read after the lock and before take() overwrites it. If the form opened with 17 and
    // documents have since reached 19, an untouched 17 leaves 19 in the record; a typed 25 is
    // stored as 25.
    const int last_number = type_.nr_dow_os();
    const std::string register_number = needs_register_number() ? next_nrewid(edited_.rodz_ewid()) : edited_.nr_ewid();
    type_.take(edited_);
    type_.nr_ewid = register_number;
    if (!is_new_ && edited_.nr_dow_os() == before_.nr_dow_os())
        type_.nr_dow_os = last_number; // documents may have been numbered meanwhile
    return change.commit();
}

bool TypeForm::run()
{
    // Asked before any typing; accept() asks again, since a register may be chosen later in the
    // form.
    if (needs_register_number() && next_nrewid(edited_.rodz_ewid()).empty())
        return refuse({"Brak mox`liwos`ci zdefiniowania kolejnego"_t, "formatu dokumentu dla wybranej ewidencji !"});
    if (!edit(Stage::names))
        return false;
    set_attributes();
    set_formats();
    // Tested after set_attributes(), which can change the direction. A type with direction i skips
    // registers and markings.
    if ((_brv_sp_mg() || _brv_vat()) && edited_.oper_kier() != "i") {
        set_register();
        set_markings();
    }
    return edit(Stage::numbering);
}

}

bool edycja1_d(table::Dokument& type, TypeFrom from, const TypeVariant& variant)
{
    return TypeForm{type, from, variant}.run();
}

void ed_dok_dod(table::Dokument& type)
{
    if (!allowed("011"))
        return;
    // Options count from 1, stored values from 0: a stored 2 of 4 selects option 3, " Cena 2 ". A
    // stored 7 selects option 1, differs from the 8 in seen_price and so counts as changed.
    const auto option = [](int stored, int options) { return stored < options ? stored + 1 : 1; };
    type.refresh();
    int price = option(type.cena_sp(), 4), priority = option(type.prior_cen(), 2);
    const int seen_price = type.cena_sp() + 1, seen_priority = type.prior_cen() + 1;
    const auto is_changed = [&] { return price != seen_price || priority != seen_priority; };
    const auto store = [&] { // only what the user has changed: another station may have saved the other value
        // Without the reservation nothing is changed and the result is false, which the form's
        // accept step passes on.
        const Reservation reserved{type};
        return reserved && change_record(type, [&] {
                   if (price != seen_price)
                       type.cena_sp = price - 1;
                   if (priority != seen_priority)
                       type.prior_cen = priority - 1;
               });
    };
    Form form{{5, 5, 9, 75},
              "Dokument: " + type.dokument() + ' ' + display(type.nazwa_dok()),
              "F2-Lista,\x18\x19-Wybo`r pozycji,\x1B\x1A,Ctrl+W/Enter/Ctrl+Enter-Wyjs`cie z zapisem,Esc-Wyjs`cie"_t};
    form.choice(7, 9, "Numer ceny sprzedax`y dla dokumentu sprzedax`y: "_t, price,
                {" Brak   ", " Cena 1 ", " Cena 2 ", " Cena 3 "});
    form.choice(8, 9, "Priorytet ceny sprzedax`y na dokumencie: "_t, priority,
                {" Kontrahent - dokument ", " Dokument - kontrahent "});
    // Unchanged values are accepted without a question or a write.
    form.accept([&] { return !is_changed() || (confirm(true, "Chcesz zapisac` zmiany?"_t) && store()); });
    form.run();
}

}
