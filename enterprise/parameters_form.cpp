/*
 * Shows and edits the VAT and bookkeeping parameters on a copy of the record. parameters_of makes
 * the copy, set_defaults replaces missing or impossible codes, and the form lays out its rows but
 * opens only a span of them for input. After an accepted run finish() must come first, because it
 * puts the declaration marks back into the copy; then edit_parameters hands the record just the
 * part that was open. Zmien_vat opens no row and only shows the form.
 */
#include "enterprise/parameters_form.h"

#include "enterprise/enterprise_parameters.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/files/files.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "suite/tax_obligation.h"
#include "tables/fk_nagl.h"
#include "tables/fk_poz.h"
#include "tables/przeds.h"

#include <array>

namespace dorva {

namespace {

bool is_enterprise(const table::Firm& record)
{
    return dynamic_cast<const table::EnterpriseRecord*>(&record);
}

// An establishment has the parameters of its enterprise, except for the rules of business.
table::Przeds parameters_of(const table::Firm& record)
{
    table::Przeds values;
    if (!is_enterprise(record))
        values.by_number.seek(record.przeds);
    // Comes after the seek, which needs the table, and before the assignments, which must not
    // reach the stored enterprise.
    values.detach();
    if (is_enterprise(record))
        values.take(record);
    else
        values.zas_prow = record.zas_prow();
    return values;
}

void set_defaults(table::Przeds& values, bool is_older)
{
    // Text codes get their usual value only when empty. The number codes below are also checked
    // against their range: a kasowa of 5 is kept in the newer form but becomes 1 in the older one,
    // whose list ends at 4.
    for (const auto& [code, usual] : {std::pair{&values.forma_ksg, "2"}, {&values.fk, "0"}, {&values.fk_porz, "2"}})
        if (code->empty())
            *code = usual;
    for (const auto& [code, last] : {std::pair{&values.d_obowiaz, 3}, {&values.zas_prow, 3}, {&values.kasowa, is_older ? 4 : 5}})
        if ((*code)() < 1 || (*code)() > last)
            *code = 1;
    // Only the newer form has a field for this date, so the older one leaves it empty.
    if (values.dpoczrok.empty() && !is_older)
        values.dpoczrok = Date{working_day().year(), 1, 1};
}

// A new enterprise has no tables yet, and the folder of another one may be lost.
bool has_tables(std::string_view przeds)
{
    return !blank(przeds) && folder_exists(folder_of_enterprise(przeds));
}

// Options whose codes are the numbers from `first` on.
Codes numbered(int first, const Lines& texts)
{
    // numbered(1, {"a", "b"}) gives "1" for a and "2" for b, so the order of the texts fixes the
    // stored codes; a new text may only go at the end.
    Codes codes;
    for (const std::string& text : texts)
        codes.emplace_back(std::to_string(first++), text);
    return codes;
}

// Establishments that can keep common books.
Codes bookkeepers(const table::Przeds& enterprise)
{
    // Offers the establishments, then a blank code for none, and last the present code if it is
    // not yet among them. Without tables just the last two remain possible.
    Codes codes;
    if (has_tables(enterprise.przeds()))
        for (const EstablishmentName& each : dajZaklady(enterprise.przeds()))
            codes.emplace_back(each.zaklad, each.skrot);
    codes.emplace_back(" ", fit_centre("X`aden"_t, static_cast<std::size_t>(enterprise.skrot.width())));
    // The symbol of a removed establishment shows as blanks, and stays until the user chooses another.
    if (std::ranges::count(codes, enterprise.fk_wsp_zak(), &Codes::value_type::first) == 0)
        codes.emplace_back(enterprise.fk_wsp_zak(), fit("", static_cast<std::size_t>(enterprise.skrot.width())));
    return codes;
}

// The first is a mark at index 0 of declaration_; the second is a code of forma_ksg, the second
// text in add_books, where counting starts at 0.
constexpr std::string_view natural_person = "T", flat_rate = "1";

class ParametersForm : public Form {
public:
    // The span of rows that accept input, both ends included, in the row numbers of the newer
    // form. The hints serve the older form only.
    struct Rows {
        int first, last;
        Text older_hints;
    };
    ParametersForm(const table::Firm& record, Rows open, Screens screens);
    void finish(); // brings the values into their stored form

    // The fields are bound to its members, so input lands here and not in the caller's record.
    table::Przeds values;

private:
    // Only the position on the screen is lowered; the test for an open row uses the plain number,
    // so one span serves both forms.
    template <class T> Item<T>& add(int row, Text label, T& value, const Codes& codes)
    {
        return coded(row + lower_, column, label, value, codes).editable(when_open(row));
    }
    template <class T> Item<T>& add(int row, Text label, T& value)
    {
        return field(row + lower_, column, label, value).editable(when_open(row));
    }
    bool is_open(int row) const { return row >= open_.first && row <= open_.last; }
    Condition when_open(int row) const
    {
        return [open = is_open(row)] { return open; };
    }
    void add_vat();
    void add_books();
    void add_periods();

    static constexpr int column = 4;
    const Rows open_;
    const bool is_older_;
    // Computed from is_older_, so it must be declared after it.
    const int lower_ = is_older_ ? 2 : 0;    // by so many rows the older form stands lower
    std::array<std::string, 3> declaration_; // kind, name and address of the taxpayer
};
// No field stands in row 0, so `none` locks them all. The span of `declaration` covers the three
// marks in rows 7 to 9, and that of `own_rules` the single row of the rules of business.
constexpr ParametersForm::Rows none{0, 0, {}},
    all{4, 21, "\x18\x19-Wybo`r,F2-Lista,\x1A\x1BSPACE-Zmiana,Enter-Potwierdzenie,Esc/Ctrl_W-Koniec"_t},
    declaration{7, 9, "F2-Lista,\x1A\x1BSPACE-Zmiana,Enter-Potwierdzenie,Esc-Wyjs`cie bez zapisu,Ctrl_W-Wyjs`cie z zapisem"_t},
    own_rules{17, 17, "F2-Lista,\x1A\x1BSPACE-Zmiana,Enter-Potwierdzenie,Esc/Ctrl_W-Koniec"_t};
constexpr Text hints =
    "\x18\x19-Wybo`r,F2-Lista,\x1B\x1A SPACE-Zmiana,Enter-Potwierdzenie,Esc-Wyjs`cie bez zapisu,Ctrl_W-Wyjs`cie z zapisem"_t;

ParametersForm::ParametersForm(const table::Firm& record, Rows open, Screens screens)
    : Form{screens == Screens::older ? Area{4, 2, 21, 74} : Area{2, 2, 22, 74}, "Parametry przedsie`biorstwa"_t,
           screens == Screens::older ? open.older_hints : hints},
      values{parameters_of(record)}, open_{open}, is_older_{screens == Screens::older}
{
    // Has to come before the rows are added: the code lists and marks are built from the values as
    // they are at that moment.
    set_defaults(values, is_older_);
    add_vat();
    add_books();
    // The older form ends with this row. It offers four ways of settling, and the fields of
    // add_periods do not appear, so finish() leaves vat_nievat alone there.
    if (is_older_)
        add(18, "Sposo`b rozliczania: "_t, values.kasowa,
            numbered(1, {"miesie`cznie"_t, "kwartalnie", "metoda kasowa", "zaloczkowo"}));
    else
        add_periods();
}

void ParametersForm::add_vat()
{
    add(4, "Czy przedsie`biorstwo jest podmiotem pl`aca`cym VAT: "_t, values.czy_vat);
    add(5, "Czy VAT rozliczany jest zgodnie z art. 84 i 85 Ustawy: "_t, values.czy_30_31);
    // Plain text, not a field; finish() stores false to match it.
    label(6 + lower_, column, "Czy art. 84 i 85 Ustawy rozliczac` dla kax`dego zakl`adu odre`bnie:  Nie"_t);

    constexpr std::pair<Text, std::array<Text, 2>> declared[]{
        {"Rodzaj podatnika na deklaracji: "_t, {" Podatnik nie be`da`cy osoba` fizyczna` "_t, " Osoba fizyczna "_t}},
        {"Nazwa podatnika na deklaracji: "_t, {" Nazwa pel`na "_t, " Nazwisko podatnika "_t}},
        {"Adres podatnika na deklaracji: "_t, {" Adres siedziby "_t, " Adres miejsca zamieszkania "_t}},
    };
    for (std::size_t i = 0; i < declaration_.size(); ++i) {
        // dekl packs three marks into one text, one character each. "tN" gives "T", "N" and a
        // blank; any other character also turns blank, which means automatic.
        const std::string mark = upper(part(values.dekl(), i, 1));
        declaration_[i] = mark == "T" || mark == "N" ? mark : " ";
        const auto& [label, texts] = declared[i];
        add(7 + static_cast<int>(i), label, declaration_[i],
            {{" ", " Okres`lane automatycznie "_t}, {"N", texts[0]}, {"T", texts[1]}});
    }

    add(10, "Podpowiedz` daty powstania obowia`zku podat.: "_t, values.d_obowiaz, numbered(1, dajParObow()));
    // A negative number of days is refused when the user leaves the field; zero is accepted.
    add(11, "Liczba dni, po kto`rych powstaje obowia`zek podatkowy: "_t, values.dniobow).leave([this] {
        return values.dniobow() >= 0;
    });
}

void ParametersForm::add_books()
{
    Codes books = numbered(0, {" Ksie`ga prz-roz "_t, "    Ryczal`t     "_t, "      Brak      "_t});
    if (values.forma_ksg() == "3") // from the time when both could be kept
        books.emplace_back("3", "Ksie`ga i ryczal`t"_t);
    add(13, "Forma ksie`gowos`ci prowadzona przez przedsie`biorstwo: "_t, values.forma_ksg, books);
    add(14, "Czy przedsie`biorstwo prowadzi pel`na` ksie`gowos`c` FK: "_t, values.fk, {{"1", " Tak "}, {"0", " Nie "}});
    add(15, "Wspo`lna` ksie`gowos`c` FK przedsie`biorstwa prowadzi zakl`ad: "_t, values.fk_wsp_zak, bookkeepers(values));
    add(16, "Uporza`dkowanie nr dekreto`w dla FK: "_t, values.fk_porz,
        numbered(1, {"    Wg zapiso`w w bazie      "_t, " Dosunie`ty do PRAWEJ strony "_t, " Dosunie`ty do LEWEJ strony  "_t,
                     "       Wycentrowany         "}));
    add(17, "Zasady prow. dzial`alnos`ci gosp.: "_t, values.zas_prow,
        numbered(1, {"Podat. nie korzysta ze zwol. i pref.", "Podat. korzysta z preferencji", "Podat. korzysta z zwolnienia"}));
}

void ParametersForm::add_periods()
{
    // Two fields share row 18, and czy_vat shows one or the other, so their conditions must stay
    // opposite. finish() resets the one that was hidden.
    add(18, "Sposo`b rozliczania VAT: "_t, values.kasowa,
        numbered(1, {"miesie`cznie          "_t, "kwartalnie           ", "metoda kasowa        ", "zaliczkowo           ",
                     "takso`wka na ryczal`cie"_t}))
        .visible([this] { return values.czy_vat(); });
    add(18, "Deklaracja VAT przedsie`biorstwa niepl`aca`cego VAT: "_t, values.vat_nievat,
        numbered(0, {" Brak   ", " VAT-9M ", " VAT-8  "}))
        .visible([this] { return !values.czy_vat(); });
    // This condition is given in full, with the test for an open row, since it is set after the
    // one from add(). The period can be changed only while the books are kept as a lump sum.
    add(19, "Sposo`b rozliczenia ryczal`tu: "_t, values.rycz_okres, numbered(0, {"miesie`cznie"_t, "kwartalnie "}))
        .editable([this] { return is_open(19) && values.forma_ksg() == flat_rate; });

    // The order of the test matters: sa_dokumenty opens the FK tables and may show a message,
    // which must not happen when the row is closed anyway, as in a mere view. The answer is taken
    // once, while the form is built.
    const bool is_fixed = is_open(20) && sa_dokumenty(values.przeds());
    field(20, column, "Pocza`tek roku obrachunkowego: "_t, values.dpoczrok)
        .editable([=, this] { return is_open(20) && !is_fixed; })
        .leave([this] { return ok_dpoczrok(values.dpoczrok); });
    if (is_fixed)
        label(20, 45, "  W FK sa` jux` dokumenty"_t);
    add(21, "Rodzaj jednostki (JPK_KR_PD): "_t, values.rodz_jedn,
        numbered(0, {" Jednostki pozostal`e                  "_t, " Org. pox`ytku publicz. i wolontariatu "_t}));
}

void ParametersForm::finish()
{
    // The marks go back in the order in which add_vat read them: "T", "N" and a blank become "TN
    // ".
    values.dekl = join({declaration_.begin(), declaration_.end()}, "");
    values.zakl_30_31 = false;
    // A payer of VAT has no declaration for non-payers, and a non-payer no special way of
    // settling, so the field that does not apply returns to its neutral value.
    if (!is_older_ && values.czy_vat())
        values.vat_nievat = 0;
    else if (!is_older_)
        values.kasowa = 1;
    // Only a warning: the days are stored as entered, although they have an effect with rule 2
    // alone. Tested by the row, so that it does not appear for an establishment, where the user
    // could not change it.
    if (is_open(11) && values.dniobow() > 0 && values.d_obowiaz() != 2)
        message({"Parametr okres`laja`cy liczbe` dni ma znaczenie"_t,
                 "tylko dla ustawienia \""_t + name_of_obligation_rule(2) + "\" dla daty obowia`zku!"_t});
    // Only a reminder too. It appears on each accepted run with this mark, whether or not the mark
    // was changed just now.
    if (is_open(7) && declaration_[0] == natural_person)
        message({"Po ustaleniu parametru \"Rodzaj podatnika na deklaracji\""_t,
                 "jako \"Osoba fizyczna\" nalex`y na lis`cie wl`as`cicieli"_t,
                 "przedsie`biorstwa (klawisz F7) okres`lic` (klawiszem <+>)"_t,
                 "wl`as`ciciela, kto`ry be`dzie na deklaracji."_t});
}

}

bool sa_dokumenty(std::string_view przeds)
{
    if (!has_tables(przeds))
        return false;
    const std::string folder = folder_of_enterprise(przeds);
    table::FkNagl documents{folder};
    table::FkPoz lines{folder};
    // If the tables do not open, the answer is true as if there were documents, so the start of
    // the year stays locked as long as nobody can tell. A single record in either table is enough.
    if (open_tables({&documents, &lines}))
        return documents.count() > 0 || lines.count() > 0;
    message({"Nie moz`na otworzyc baz systemu FK,"_t, "z`eby sprawdzic` czy istnieja` juz` w nim dokumenty !!!"_t});
    return true;
}

bool ok_dpoczrok(DateField& start)
{
    // Any day is moved to the first of its month, 15 March to 1 March; the entry is never refused.
    start = start().month_begin();
    return true;
}

bool edit_parameters(table::Firm& edited, Screens screens)
{
    auto* const enterprise = dynamic_cast<table::EnterpriseRecord*>(&edited);
    ParametersForm form{edited, !enterprise ? own_rules : jaki_system() ? all : declaration, screens};
    // In the older screens of the suite Esc closes the form of an enterprise and keeps the
    // changes. For an establishment, or in a host outside the suite, Esc drops them there too.
    const bool always_keeps = screens == Screens::older && enterprise && jaki_system();
    if (form.run() == key::esc && !always_keeps)
        return false;
    form.finish();
    // An establishment gets back only its rules of business: the other values were borrowed from
    // its enterprise and must not be written into it. A host outside the suite likewise opened
    // just the declaration marks.
    if (!enterprise)
        edited.zas_prow = form.values.zas_prow();
    else if (!jaki_system())
        enterprise->dekl = form.values.dekl();
    else
        edited.take(form.values);
    return true;
}

void Zmien_vat(const table::Firm& record, Screens screens)
{
    // finish() is not called and the copy is thrown away, so defaults may be seen here that the
    // record does not hold.
    ParametersForm{record, none, screens}.view();
}

}
