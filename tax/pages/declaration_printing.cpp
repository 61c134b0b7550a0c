/*
 * Wydr_doch() takes a declaration through printing, export, storing of the advance and the
 * transfer order. For printing, print_forms() picks the official form, text pages or the
 * settlement. Text output is described by TextForm objects, whose callbacks make a page when
 * print_pages() asks for it. Some callbacks refer to the declaration and its field tables, so
 * these must live until print_as_text() returns.
 */
#include "tax/pages/declaration_printing.h"

#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "platform/files/files.h"
#include "platform/print/job.h"
#include "platform/print/settings.h"
#include "suite/parameters.h"
#include "suite/settings/ledger_settings.h"
#include "tax/forms/versions.h"
#include "tax/pages/declaration_export.h"
#include "tax/pages/declaration_templates.h"
#include "tax/pages/official_forms.h"
#include "tax/pages/text_pages.h"

namespace dorva {

namespace {

// One form as print_pages() needs it: how many pages there are, how a page is made, and how the
// dialogue goes on after the last one.
struct TextForm {
    // What follows the last page when the user chooses the pages.
    enum class Then { ends, asks_for_first, offers_first };

    Text title;
    int pages;
    Then then;
    // Takes a page number from 1. An empty result means that there is nothing to print for it.
    std::function<std::optional<Lines>(int page)> page;
};
using Then = TextForm::Then;

void print_pages(PrintJob& job, const TextForm& form)
{
    const bool asks = kkk_pit5st();
    // Without questions the pages run from 1 to the last. Otherwise choose_page() is offered the
    // next page, and 0 ends the form. The remainder leads back to the start: with 2 pages, 1 is
    // followed by 2 and 2 by 1.
    for (int page = 1; !asks || (page = choose_page(form.title, form.pages, page)) != 0; page = page % form.pages + 1) {
        // A page without lines is not ejected either, but the test for the last page below still
        // applies to it.
        if (const auto lines = form.page(page)) {
            job.lines(*lines);
            job.end_page();
        }
        // After the last page offers_first has no exit here: the loop proposes page 1 again until
        // choose_page() returns 0.
        if (page == form.pages &&
            (!asks || form.then == Then::ends ||
             (form.then == Then::asks_for_first && !confirm(false, "Czy wro`cic` do wydruku pierwszej strony?"_t))))
            return;
    }
}

auto from_templates(Text code, const FormValues& values)
{
    // The values are copied, so the form may outlive the argument; settlement() passes the result
    // of filled() without keeping it anywhere else.
    return [code, values](int page) { return str_dekl(code, page, values, FieldStyle::chosen()); };
}

// Lists the numbered values of a form whose printed layout is not known.
auto numbered_values(Text title, int pages, const FormValues& values)
{
    const Lines all = listed_values({.code = "", .title = title, .values = values, .grouped = kkk_pitsza() == 1});
    return [=](int page) {
        Lines lines{print::bold(title + "  " + str(page) + "/" + str(pages)), ""};
        // Multiplying before dividing spreads the lines evenly, without gaps or repeats. 50 lines
        // on 3 pages give the ranges 0 to 16, 16 to 33 and 33 to 50, the end not included.
        lines.insert(lines.end(), all.begin() + std::ssize(all) * (page - 1) / pages,
                     all.begin() + std::ssize(all) * page / pages);
        return lines;
    };
}

// An attachment has as many pages in every version as it has pictures.
TextForm attachment(Text title, const Paper& paper, Text templates, std::vector<Picture> pictures, const FormValues& values)
{
    const int pages = static_cast<int>(pictures.size());
    TextForm form{title, pages, pages == 1 ? Then::ends : Then::asks_for_first, from_templates(templates, values)};
    // The template callback set above is replaced in two cases: when the paper wants numbered
    // values, and when there is no template code, so that the page is painted from its picture.
    // The painter keeps a reference to the values.
    if (paper.as_text == paper::numbered_values)
        form.page = numbered_values(title, pages, values);
    else if (templates.empty())
        form.page = [pictures, &values](int page) { return painted(pictures.at(static_cast<std::size_t>(page - 1)), values); };
    return form;
}

TextForm main_form(const FormVersion& version, const FormValues& values)
{
    const Paper& paper = version.paper;
    constexpr Text title = "Deklaracja PIT-5"_t;
    if (paper.as_text == paper::templates)
        return {title, paper.pages, Then::asks_for_first, from_templates(paper.code, values)};
    if (paper.as_text == paper::numbered_values)
        return {title, paper.pages, Then::offers_first, numbered_values(title, paper.pages, values)};
    // The cast drops a fraction, so a version number of 8.5 asks for the text page of version 8.
    return {title, paper.pages, Then::offers_first,
            [&](int page) { return pit5::text_page(static_cast<int>(version.number), page, values); }};
}

// The working year chooses the template. The values take the positions that this template expects, whatever their own year.
TextForm settlement(const Declaration& declaration)
{
    // Of several versions in a year the last one counts, so the list must not be empty.
    const FormVersion& version = *form_versions(qen_data().year(), declaration.year.linear()).back();
    return {"Rozliczenie podatku dochodowego (od roku 2007)"_t, 1, Then::ends,
            from_templates(version.paper.settlement(declaration.year.period.quarterly),
                           filled(version.form, pit5::Filling{declaration}))};
}

void print_as_text(const std::vector<TextForm>& forms)
{
    print_out({.file = "DEKL_D"}, [&](PrintJob& job) {
        for (const TextForm& form : forms)
            print_pages(job, form);
    });
}

void print_forms(const Declaration& declaration)
{
    constexpr int least_page_length = 63;
    // A shorter page setting is raised, a longer one kept: 60 becomes 63, 70 stays 70.
    const Temporarily length{p_licz_wie, std::max(p_licz_wie(), least_page_length)};
    // When the user chooses the pages, choose_page() already stops before each of them, so the
    // setting is switched off.
    const Temporarily waits{p_nowa_str, p_nowa_str() && !kkk_pit5st()};
    FieldTables tables = field_tables(declaration);
    // Quarterly declarations go without attachments. This has to come before both ways of
    // printing, as they read the same flags.
    if (declaration.year.period.quarterly)
        tables.czy_pit5a = tables.czy_pit5x = false;

    if (declaration.oryginal)
        print_official_forms(declaration, tables);
    // From this year on the settlement is printed whether or not the official form was asked for.
    // In earlier years text pages replace the official form, with the attachments ahead of the
    // main form.
    if (qen_data().year() >= first_year_without_forms) {
        print_as_text({settlement(declaration)});
    } else if (!declaration.oryginal) {
        const Paper& paper = declaration.version.paper;
        std::vector<TextForm> forms;
        if (tables.czy_pit5x)
            forms.push_back(
                attachment("Deklaracja (zal`a`cznik) PIT-5/X"_t, paper, paper.x.templates, {pit5::nPit5x}, tables.dane3));
        if (tables.czy_pit5a)
            forms.push_back(attachment("Deklaracja (zal`a`cznik) PIT-5/A"_t, paper, paper.a.templates,
                                       {pit5::nPIT5As1, pit5::nPIT5As2}, tables.dane1));
        forms.push_back(main_form(declaration.version, tables.dane2));
        print_as_text(forms);
    }
}

std::optional<Date> day_of_transfer(Paper::Order order, const Remittance& remittance)
{
    // No date means no transfer order. With when_paid_from_bank, a remittance made in another way
    // ends here too.
    if (order == paper::never || (order == paper::when_paid_from_bank && remittance.sposob != Remittance::from_bank_account))
        return {};
    return order == paper::today                 ? Date::today()
           : order == paper::when_paid_from_bank ? remittance.data_przek
                                                 : remittance.zm_data;
}

}

void Wydr_doch(const Declaration& declaration)
{
    print_forms(declaration);
    if (file_exists("TUKANO") && confirm(false, "Czy przesl`ac` dokument wewne`trzny do strefy klienta ?"_t) &&
        qen_data().year() >= first_year_without_forms)
        eksportuj_dekl(declaration);

    const YearToDate& year = declaration.year;
    const Remittance& remittance = declaration.remittance;
    // The stored advance is without interest, while the order below includes it: for 1000 and
    // interest of 12, 1000 is stored and 1012 is ordered.
    wpisz_zaliczke(year.taxpayer, year.period, remittance.kwota);
    if (const auto day = day_of_transfer(declaration.version.paper.order, remittance))
        pay_advance(year.taxpayer, year.period, remittance.kwota + declaration.figures.interest, *day, year.linear());
}

}
