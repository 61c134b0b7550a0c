/*
 * Runs the extra windows of the enterprise and establishment forms, working directly on a record
 * that the caller has detached. dane_KRS builds the long EnterpriseForm for an enterprise and a
 * short form with register and BDO number for an establishment. Two values of the long form live
 * in its members: the yearly flag becomes a year key when the form is accepted, while the
 * contractor is written into the record as soon as its field is left. After a false answer the
 * caller must therefore discard the record.
 */
#include "enterprise/further_parameters.h"

#include "contractors/contractors.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "tables/przeds.h"

namespace dorva {

namespace {

constexpr Text hints = "F2-Lista,\x18\x19-Wybo`r pozycji,\x1B\x1A SPACE-Zmiana,Ctrl_W-Wyjs`cie z zapisem,Esc-Wyjs`cie"_t;

bool confirms_for_good()
{
    return confirm(true, "Czy na pewno chcesz zmienic` ten parametr ?"_t,
                   {"Zmiana parametru dotycza`cego zdarzen`"_t, "gospodarczych jest nieodwracalna !"_t});
}

void add_register(Form& form, table::Firm& edited)
{
    form.field(4, 5, "KRS: ", edited.krs);
    form.field(5, 5, "Sa`d wpisuja`cy do rejestru KRS:"_t, edited.krssad).at(6, 8);
    form.field(7, 5, "Wydzial` sa`du wpisuja`cego do KRS:"_t, edited.krswydz).at(8, 8);
    form.field(9, 5, "Kapital` zakl`adowy: "_t, edited.kapitalzak);
    form.field(9, 40, "Kapital` wpl`acony: "_t, edited.kapitalwpl);
}

void add_bdo(Form& form, int row, table::Firm& edited)
{
    form.field(row, 5, "Nr rejestrowy BDO: ", edited.nr_bdo);
}

// The longer form of an enterprise: its court register, where its files are kept, and options of VAT.
class EnterpriseForm : public Form {
public:
    explicit EnterpriseForm(table::EnterpriseRecord& edited);

private:
    enum Contractor { of_document = 1, chosen }; // on the sales side of a reverse charge

    void add_descriptions();
    void add_vat();
    void choose_contractor(int before);
    std::string contractor_name() const;

    // Must stand before contractor_, whose initial value is read through it.
    table::EnterpriseRecord& edited_;
    bool yearly_ = false; // descriptions are kept for each year apart
    // A blank or negative number, such as the -1 that choose_contractor stores, stands for the
    // contractor of the document.
    int contractor_ = blank(edited_.knt_odwrob()) || number_from(edited_.knt_odwrob()) < 0 ? of_document : chosen;
};

EnterpriseForm::EnterpriseForm(table::EnterpriseRecord& edited)
    : Form{{2, 3, 21, 75}, "Parametry dodatkowe przedsie`biorstwa"_t, hints}, edited_{edited}
{
    add_register(*this, edited);
    choice(10, 5, "Unikalne PLU i nazwa fisk. w ramach: ", edited.unik_plu, {" Magazynu ", " Zakl`adu  "_t});
    add_descriptions();
    choice(13, 5, "Pliki konfig. generatoro`w przechowywac` w ramach: "_t, edited.genpodkat,
           {" Przedsie`biorstwa "_t, " Systemu          "});
    add_vat();
    add_bdo(*this, 20, edited);
}

// An enterprise starts with the common descriptions of events. Keeping its own, and keeping them by year, cannot be undone.
void EnterpriseForm::add_descriptions()
{
    // The locks follow the stored record, not the edited one: a switch made in this form can still
    // be taken back until it is saved.
    table::Przeds stored;
    stored.by_number.seek(edited_.przeds);
    // Only an enterprise with its own descriptions has a year setting of its own; otherwise
    // p_zgrocz0 decides. In both cases a number above 0 means by year.
    const bool has_own = stored.zgpodkat(), are_yearly = number_from(has_own ? stored.zgroczne() : p_zgrocz0()) > 0;
    // The edited record counts too, so a yearly choice accepted earlier but not yet saved shows
    // again when the window is reopened.
    yearly_ = are_yearly || number_from(edited_.zgroczne()) > 0;

    choice(11, 5, "Zdarzenia gospodarcze przechowywac` w ramach: "_t, edited_.zgpodkat,
           {" Przedsie`biorstwa "_t, " Systemu          "})
        .editable([=] { return !has_own; })
        .leave([this](bool before) {
            // Asks only on the step from common to own descriptions. A refusal puts the old value
            // back, and the field is left all the same.
            if (edited_.zgpodkat() && !before && !confirms_for_good())
                edited_.zgpodkat = false;
            return true;
        });
    choice(12, 5, "Sposo`b wys`wietlania zdarzen` gospodarczych: "_t, yearly_, {" Roczny    ", " Wszystkie "})
        .editable([=, this] { return edited_.zgpodkat() && !are_yearly; })
        .leave([this](bool before) {
            // Stays on without a question if it was on before; switching it on asks first, and
            // switching it off does not.
            yearly_ = yearly_ && (before || confirms_for_good());
            return true;
        });
    accept([this] {
        // Set at the end because it depends on both fields: without own descriptions the key must
        // be empty, even if yearly_ came on from p_zgrocz0.
        edited_.zgroczne = edited_.zgpodkat() && yearly_ ? working_day().year_key() : "";
        return true;
    });
}

void EnterpriseForm::add_vat()
{
    coded(14, 5, "Wprowadzac` przedmiot opodatkowania do ewidencji VAT?: "_t, edited_.tow2vat,
          {{"0", " Tak, w ewidencji sprzedax`y "_t},
           {"1", "             Nie             "},
           {"2", " W ewidencji czynnos`ci nie podl. opodatkowaniu "_t}})
        .at(15, 8);
    coded(16, 5, "Informacje podsumowuja`ce VAT-UE: "_t, edited_.uekwart, {{"0", "  Kwartalnie "}, {"1", " Miesie`cznie "_t}});
    // The codes run opposite to those of VAT-UE above: here "0" is monthly and "1" quarterly.
    coded(17, 5, "Tworzenie deklaracji VAT-27: ", edited_.v27_kwart, {{"0", " Miesie`cznie "_t}, {"1", "  Kwartalnie "}});
    choice(18, 5, "Kontrahent na dok. po stronie sprzdax`y przy odwrotnym obcia`x`eniu:"_t, contractor_,
           {" Z dokumentu po stronie nabycia ", " Wybrany z listy kontrahento`w   "_t})
        .at(19, 10)
        .editable([this] { return !edited_.przeds.empty(); }) // a new enterprise has no contractors
        .leave([this](int before) {
            choose_contractor(before);
            return true;
        });
    shown(19, 49, [this] { return contractor_name(); });
}

// Runs whenever the field is left. If a contractor was chosen before and still is, the user must
// confirm a new search, and otherwise the number stays. Going back to the document stores -1,
// right-aligned in six characters.
void EnterpriseForm::choose_contractor(int before)
{
    const std::string none = fit_right("-1", 6);
    if (contractor_ == chosen && before == chosen &&
        !confirm(false, "Chcesz mimo to ponownie dokonac` wyboru?"_t,
                 {"Wybrano jux` kontrahenta dla odwrotnego"_t, "obcia`x`enia w module VAT."_t}))
        return;
    std::string skrot, number = before == chosen ? edited_.knt_odwrob() : none;
    // f_kontrah is not told whose contractors to list, so p_przds points to the edited enterprise,
    // which need not be the current one, until this function ends.
    const Temporarily own_register{p_przds, edited_.przeds()};
    // Leaving the list without a contractor restores the earlier choice, so `chosen` is not kept
    // without a number behind it.
    if (contractor_ == chosen && !f_kontrah(skrot, number, {.always_list = true, .may_be_empty = false, .accounts = false}))
        contractor_ = before;
    edited_.knt_odwrob = contractor_ == chosen ? number : none;
}

std::string EnterpriseForm::contractor_name() const
{
    if (contractor_ != chosen)
        return {};
    // Opened by the folder of the edited enterprise, because p_przds has its usual value again
    // when the name is drawn.
    table::Kontrahe contractor{folder_of_enterprise(edited_.przeds())};
    contractor.by_number.seek(edited_.przeds, edited_.knt_odwrob);
    return '(' + contractor.skrot() + ')';
}

}

bool dane_KRS(table::Firm& edited)
{
    // The type of the record decides, not its contents: only an EnterpriseRecord has the fields
    // that the long form edits.
    if (auto* enterprise = dynamic_cast<table::EnterpriseRecord*>(&edited))
        return EnterpriseForm{*enterprise}.run() != key::esc;
    Form form{{2, 3, 11, 75}, "Parametry dodatkowe zakl`adu"_t, hints};
    add_register(form, edited);
    add_bdo(form, 10, edited);
    return form.run() != key::esc;
}

bool p_dane_dod(table::EnterpriseRecord& edited)
{
    Form form{{2, 3, 6, 75}, "Parametry dodatkowe przedsie`biorstwa 2"_t, choice_hints};
    form.field(4, 5, "Nr identyfikacyjny VAT w procedurze nieunijnej: ", edited.euplvatid);
    form.field(5, 5, "Nr identyfikacyjny VAT w procedurze importu: ", edited.implvatid);
    return form.run() != key::esc;
}

}
