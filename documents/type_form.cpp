#include "documents/type_form.h"

#include "documents/attributes.h"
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

namespace dorva {

namespace {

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

std::string summary(const table::Dokument& type)
{
    std::string text = attribute_text(type.oper_kier);
    for (const TextField* meaning : {&type.magazyn, &type.rozrach})
        if ((*meaning)() > "0")
            text += ", " + lower(attribute_text(*meaning));
    return text;
}

class TypeForm {
public:
    TypeForm(table::Dokument& type, TypeFrom from);
    bool run();

private:
    void begin_empty();
    void describe();
    void set_attributes();
    void set_register();
    void set_markings();
    bool has_register() const { return !blank(edited_.rodz_ewid()); }
    bool is_complete();
    bool store();

    table::Dokument& type_;
    table::Dokument before_, edited_;
    bool is_new_;
    bool has_attributes_; // a new type means nothing before the user has seen them
    Form form_;
};

TypeForm::TypeForm(table::Dokument& type, TypeFrom from)
    : type_{type}, before_{detached(type)}, edited_{detached(type)}, is_new_{from != TypeFrom::record},
      has_attributes_{from != TypeFrom::nothing}, form_{{2, 1, 13 + type_variant().formats + (p_fk() ? 1 : 0), 78},
                                                        is_new_ ? "Nowy dokument" : "Edycja dokumentu",
                                                        "F2-Wybo`r/Szablon standardowy,"_t +
                                                            (p_fk() ? "Ctrl+F2-Szablon standardowy dekretu FK," : "") +
                                                            "Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"}
{
    if (from == TypeFrom::nothing)
        begin_empty();
    if (is_new_) {
        edited_.przeds = p_przds();
        edited_.zaklad = p_zkld();
        edited_.nr_ewid = "";
        edited_.dorvowy = false;
    }
    edited_.nazwa_dok = display(edited_.nazwa_dok());
    edited_.opis_ewid = display(edited_.opis_ewid());
    describe();
}

void TypeForm::begin_empty()
{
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
    int row = 4;
    form_.field(row++, column, "Symbol: ", edited_.dokument).picture("NXX").editable([this] { return is_new_; }).leave([this] {
        return ok_dkm(edited_.dokument());
    });
    form_.field(row++, column, "Nazwa: ", edited_.nazwa_dok).leave([this] { return ok_ndk(edited_); });
    form_.field(row++, column, "Ostatni numer: ", edited_.nr_dow_os).leave([this] { return edited_.nr_dow_os() >= 0; });
    form_.field(row++, column, "Atrybuty: ", edited_.oper_kier)
        .shown_as([this] { return summary(edited_); })
        .enter([this] {
            if (!has_attributes_)
                set_attributes();
        })
        .on(key::f2, [this] { set_attributes(); });

    constexpr Text format_labels[]{"Pierwszy format dokumentu: "_t, "Drugi format dokumentu: "_t, "Trzeci format dokumentu: "_t,
                                   "Czwarty format dokumentu: "_t};
    TextField* const formats[]{&edited_.rodz_fa, &edited_.rodz_fa_2, &edited_.rodz_fa_3, &edited_.rodz_fa_4};
    for (int i = 0; i < type_variant().formats; ++i) {
        TextField& format = *formats[i];
        form_.field(row++, column, format_labels[i], format)
            .shown_as([&format] { return format_name(format()); })
            .on(key::f2, [&format, i] { format = form_dom(i + 1, format()); });
    }

    const auto sells_or_buys = [this] { return (_brv_sp_mg() || _brv_vat()) && edited_.oper_kier() != "i"; };
    form_.field(row++, column, "Typ ewidencji VAT: ", edited_.rodz_ewid)
        .shown_as([this] { return has_register() ? Rodz_ewid(edited_.rodz_ewid()) : "Brak ewidencji"; })
        .editable(sells_or_buys)
        .on(key::f2, [this] { set_register(); });
    form_.field(row++, column, "Nazwa rejestru: ", edited_.opis_ewid)
        .editable([=, this] { return sells_or_buys() && has_register(); })
        .leave([this] { return !blank(edited_.opis_ewid()); });
    form_.field(row++, column, "Oznaczenia JPK_V7: ", edited_.oz_sw_mpp)
        .shown_as([this] { return trim(edited_.oz_dow_dok()) + ' ' + trim(edited_.oz_tow_gtu()) + ' ' + edited_.oz_sw_mpp(); })
        .editable([=, this] { return sells_or_buys() && (has_register() || edited_.magazyn() != "0"); })
        .on(key::f2, [this] { set_markings(); });

    form_.field(row++, column, "Szablon nr dokumentu: ", edited_.szablon)
        .on(key::f2, [this] { edited_.szablon = standard_template; })
        .leave([this] { return ok_szablon(edited_.szablon(), edited_.rodz_ewid()); });
    const auto standard_for_journal = [this] { edited_.szablon_fk = standard_template; };
    if (p_fk())
        form_.field(row++, column, "Szablon nr dekretu w FK: ", edited_.szablon_fk)
            .on(key::f2, standard_for_journal)
            .leave([this] { return edited_.szablon_fk.empty() || ok_szablon(edited_.szablon_fk(), edited_.rodz_ewid()); });
    if (p_fk())
        form_.on(key::ctrl_f2, standard_for_journal);
    form_.accept([this] { return is_complete() && store(); });
}

void TypeForm::set_attributes()
{
    has_attributes_ = true;
    if (edited_.dorvowy() && !confirm(false, "Czy dokonac` edycji atrybuto`w dokumentu standardowego ?"_t))
        return show_attributes(edited_);
    const std::string direction = edited_.oper_kier();
    edit_attributes(edited_);
    if (edited_.oper_kier() != direction) // no register is of both
        edited_.rodz_ewid = edited_.nr_ewid = edited_.opis_ewid = "";
}

void TypeForm::set_register()
{
    daj_ewid(edited_);
    if (has_register() && edited_.opis_ewid.empty())
        edited_.opis_ewid = edited_.nazwa_dok();
    if (edited_.rodz_ewid() != "OS" || edited_.waluta() == "EUR")
        return;
    message({"Wybrano ewidencje`: \"Procedura unijna (OSS)\"."_t, "Do tej ewidencji powinna byc` przypisana waluta EUR!"_t});
    if (type_variant().demands_euro)
        edited_.waluta = "EUR";
}

void TypeForm::set_markings()
{
    Markings markings{edited_.oz_tow_gtu(), edited_.oz_sw_mpp(), edited_.oz_dow_dok(), edited_.znacz_ksef()};
    if (!(edited_.oper_kier() == "s" ? JPK_oz_vsp(markings) : JPK_oz_vzak(markings)))
        return;
    edited_.oz_tow_gtu = markings.goods;
    edited_.oz_sw_mpp = markings.procedures;
    edited_.oz_dow_dok = markings.document;
    edited_.znacz_ksef = markings.ksef;
}

// The user may end the form before he has come to all items.
bool TypeForm::is_complete()
{
    if ((is_new_ && !ok_dkm(edited_.dokument())) || !ok_ndk(edited_) || !ok_szablon(edited_.szablon(), edited_.rodz_ewid()))
        return false;
    if (!has_attributes_) {
        form_.go_to(&edited_.oper_kier);
        return false;
    }
    if (has_register() && edited_.nr_ewid.empty() && next_nrewid(edited_.rodz_ewid()).empty())
        return refuse({"Przekroczenie zakresu numero`w ewidencji !"_t});
    return true;
}

bool TypeForm::store()
{
    Transaction change;
    table::Dokument other;
    if (is_new_ ? !change.append(type_) || find_document_type(other, p_przds(), p_zkld(), edited_.dokument())
                : !change.lock(type_))
        return false;
    const int last_number = type_.nr_dow_os();
    type_.take(edited_);
    if (!is_new_ && edited_.nr_dow_os() == before_.nr_dow_os())
        type_.nr_dow_os = last_number; // documents may have been numbered meanwhile
    if (has_register() && edited_.nr_ewid.empty())
        type_.nr_ewid = next_nrewid(edited_.rodz_ewid());
    return change.commit();
}

bool TypeForm::run()
{
    return form_.run() != key::esc;
}

}

const TypeVariant& type_variant()
{
    static constexpr TypeVariant two_formats{2, 50, false}, four_formats{4, 25, true};
    return p_formaty() == 4 ? four_formats : two_formats;
}

bool edycja1_d(table::Dokument& type, TypeFrom from)
{
    return TypeForm{type, from}.run();
}

void ed_dok_dod(table::Dokument& type)
{
    if (!allowed("011"))
        return;
    const auto option = [](int stored, int options) { return stored < options ? stored + 1 : 1; };
    int price = option(type.cena_sp(), 4), priority = option(type.prior_cen(), 2);
    const auto is_changed = [&] { return price != type.cena_sp() + 1 || priority != type.prior_cen() + 1; };
    const auto store = [&] {
        const Reservation reserved{type};
        Transaction change;
        if (!reserved || !change.lock(type))
            return false;
        type.cena_sp = price - 1;
        type.prior_cen = priority - 1;
        return change.commit();
    };
    Form form{{5, 5, 9, 75},
              "Dokument: " + type.dokument() + ' ' + display(type.nazwa_dok()),
              "F2-Lista,\x18\x19-Wybo`r pozycji,\x1B\x1A,Ctrl+W/Enter/Ctrl+Enter-Wyjs`cie z zapisem,Esc-Wyjs`cie"_t};
    form.choice(7, 9, "Numer ceny sprzedax`y dla dokumentu sprzedax`y: "_t, price,
                {" Brak   ", " Cena 1 ", " Cena 2 ", " Cena 3 "});
    form.choice(8, 9, "Priorytet ceny sprzedax`y na dokumencie: "_t, priority,
                {" Kontrahent - dokument ", " Dokument - kontrahent "});
    form.accept([&] { return !is_changed() || (confirm(true, "Chcesz zapisac` zmiany?"_t) && store()); });
    form.run();
}

}
