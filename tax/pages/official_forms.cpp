/*
 * Puts declaration values onto official forms and prints the samples for aligning them in the
 * printer. Both tasks settle which paper belongs to the year, asking the user where two are
 * possible, and then hand its code and title to the form printer. The working year sets the
 * limits: from first_year_without_forms alignment is refused, and printing stops after the first
 * attachment.
 */
#include "tax/pages/official_forms.h"

#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "suite/parameters.h"
#include "suite/settings/ledger_settings.h"
#include "tax/forms/versions.h"

namespace dorva {

namespace {

// Until 1996 the same values go onto either of two forms.
const Paper* choose_paper(const FormVersion& version, int preselected)
{
    // Papers are told apart by address, so a version must refer to the shared paper objects and
    // not to a copy. Leaving the menu gives null, which callers have to handle.
    if (&version.paper != &paper::form_2)
        return &version.paper;
    const int line = menu({" Wzo`r deklaracji PIT-5 nr 2 "_t, " Wzo`r deklaracji PIT-5 nr 3 "_t}, "Wybierz", preselected);
    return line == 0 ? nullptr : line == 1 ? &paper::form_2 : &paper::form_3;
}

void print_official(Text code, Text title, const FormValues& values)
{
    // These codes pass on the configuration from kkk_cfggdi(); a new form that needs it has to be
    // added here.
    const bool for_graphic_printers = code == "U7" || code == "5L2" || code == "G4" || code == "N2";
    print_form({.code = code,
                .title = title,
                .values = values,
                .grouped = kkk_pitsza() == 1,
                .stationery = {.configuration = for_graphic_printers ? kkk_cfggdi() : ""}});
}

void align_form(int year, bool linear)
{
    const auto versions = form_versions(year, linear);
    // When the year's first version is not of the wanted kind, there is no form to align and
    // nothing is printed.
    if (versions.front()->linear != linear)
        return;
    const auto chosen = choose_form_version(year);
    // The optional itself is tested, not the number in it, because 0 is a valid place in the list.
    const Paper* paper = chosen ? choose_paper(*versions.at(*chosen), 2) : nullptr;
    // The two variants of form 8 get titles that tell them apart; other papers use their own.
    if (paper == &paper::form_8 || paper == &paper::form_8_new)
        USTAL_PUNKT(paper->code, paper == &paper::form_8 ? "PIT-5 (wzo`r 8 stary)"_t : "PIT-5 (wzo`r 8 nowy)"_t);
    else if (paper)
        USTAL_PUNKT(paper->code, paper->title);
}

// In 2005 these are not the forms on which the attachments are printed.
struct AlignedAttachment {
    std::string_view kind;
    int last_year;
    Text code, title;
};
// Within a kind the years must ascend, because the first row whose last year is not yet over wins.
// For "PIT-5A" in 1998 the row of 1996 is passed over and the one of 2000 gives code "A".
constexpr AlignedAttachment attachments[]{
    {"PIT-5A", 1996, "N"_t, "PIT-5/A"_t},
    {"PIT-5A", 2000, "A"_t, "PIT-5/A"_t},
    {"PIT-5A", 2003, "N1"_t, "PIT-5/A (wzor 6)"_t},
    {"PIT-5A", 2006, "N2"_t, "PIT-5/A (wzor 7)"_t},
    {"PIT-5X", 2000, "G"_t, "PIT-5/X"_t},
    {"PIT-5X", 2002, "G1"_t, "PIT-5/X (wzo`r 2)"_t},
    {"PIT-5X", 2003, "G2"_t, "PIT-5/X (wzo`r 2)"_t},
    {"PIT-5X", 2005, "G3"_t, "PIT-5/X (wzo`r 2)"_t},
};

}

std::optional<std::size_t> choose_form_version(int year)
{
    Lines names;
    for (const FormVersion* version : form_versions(year, false)) {
        const std::string number = version->number == 8 ? "8(stary)" : version->number == 8.5 ? "8(nowy)" : str(version->number);
        names.push_back(" Wzo`r deklaracji PIT-5 nr "_t + number + " ");
    }
    const int line = names.size() > 1 ? menu(names, "Wybierz", 2) : 1;
    return line == 0 ? std::nullopt : std::optional{static_cast<std::size_t>(line - 1)};
}

void print_official_forms(const Declaration& declaration, const FieldTables& tables)
{
    const FormVersion& version = declaration.version;
    if (tables.czy_pit5x)
        print_official(version.paper.x.official, "PIT-5/X"_t, tables.dane3);
    // The tables may still ask for the other attachment, but from this year neither it nor the
    // main form is printed.
    if (qen_data().year() >= first_year_without_forms)
        return;
    if (tables.czy_pit5a)
        print_official(version.paper.a.official, "PIT-5/A"_t, tables.dane1);
    // The question about the paper comes after the attachments, so leaving the menu holds back the
    // main form alone.
    if (const Paper* paper = choose_paper(version, 1); paper && !paper->code.empty())
        print_official(paper->code, paper->title, tables.dane2);
}

void _ustal_punkt(std::string_view co)
{
    const int year = qen_data().year();
    if (year >= first_year_without_forms)
        return message("Od roku 2007 deklaracje nie sa` drukowane !"_t);
    if (co == "PIT-5" || co == "PIT-5L")
        return align_form(year, co == "PIT-5L");
    for (const AlignedAttachment& attachment : attachments)
        if (attachment.kind == co && year <= attachment.last_year)
            return USTAL_PUNKT(attachment.code, attachment.title);
    // Reached when no row fits the year, for "PIT-5X" after 2005. Other kinds end here without a
    // message.
    if (co == "PIT-5X")
        message({"Wydruk deklaracji PIT5/X na oryginale"_t, "jest niemox`liwy."_t,
                 "W chwili przygotowywania wersji systemu, deklaracja"_t, "PIT5/X nie byl`a doste`pna."_t,
                 "Aktualizacja zawieraja`ca wydruki na oryginal`ach"_t, "znajdzie sie` na naszej stronie internetowej"_t,
                 "gdy tylko druk ten be`dzie doste`pny !"_t});
}

}
