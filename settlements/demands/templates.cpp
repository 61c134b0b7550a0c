/*
 * Turns template numbers into file names and lets the user pick, read, edit or delete a template.
 * The files on disk are the only state: a missing variant is copied from the supplied file when
 * its number is asked for, so a deleted one comes back with the supplied text. The menu reopens on
 * the same line after each action until a file is chosen or Esc gives 0.
 */
#include "settlements/demands/templates.h"

#include "platform/console/dialog.h"
#include "platform/console/keys.h"
#include "platform/console/menu.h"
#include "platform/console/text_editor.h"
#include "platform/files/files.h"
#include "platform/print/job.h"
#include "platform/print/template.h"
#include "platform/text/number.h"

namespace dorva {

namespace {

constexpr int digits = 10;

// The digit takes the place of the last letter of the name: "rozrwez3.txt".
std::string variant(std::string_view base, int digit)
{
    // In "rozrwezw.txt" the dot is at 8, so 7 characters stay and digit 3 gives "rozrwez3.txt".
    // The base must have a dot with a letter before it.
    return first(base, base.find('.') - 1) + str(digit) + ".txt";
}

std::string name_of(std::string_view base, int number)
{
    return number > 1 && number <= digits ? variant(base, number - 1) : std::string{base};
}

std::optional<std::string> text_of(const std::string& file)
{
    const auto text = read_file(file);
    if (!text)
        message("Plik o nazwie \"" + file + "\" nie istnieje !");
    return text ? std::optional{template_text(*text)} : std::nullopt;
}

void show(const std::string& file)
{
    if (const auto text = text_of(file))
        view_text(*text, file);
}

void edit(const std::string& file)
{
    auto text = text_of(file);
    const std::string title = "Plik tekstowy: " + file;
    if (!text || !edit_text(*text, title))
        return;
    // After a failed write the text is still in memory, so the user can go back to it; declining
    // gives up the changes.
    while (!write_file(file, *text) && confirm(true, "Czy wro`cic` do edycji ?"_t, {"Nie udal`o sie` zapisac` pliku "_t + file}))
        edit_text(*text, title);
}

}

std::string DemandTemplates::file(int number) const
{
    const std::string name = name_of(base, number);
    if (!file_exists(name))
        copy_file(base, name, Existing::refuse);
    return name;
}

int DemandTemplates::choose(int preselected) const
{
    Menu menu;
    for (int number = 1; number <= digits; ++number)
        menu.lines.push_back(" " + str(number - 1) + " - " + name_of(base, number) + " ");
    menu.title = "Wybierz plik";
    menu.hints = "F2/F4-Pokax`/Edytuj plik"_t;
    menu.end_keys = {key::f2, key::f4, key::del};
    menu.preselected = preselected;
    while ((menu.preselected = menu.run())) {
        // Comes before the test of the key, so that F2 and F4 also work on a variant that was
        // missing.
        const std::string name = file(menu.preselected);
        if (menu.ended_by == key::f2)
            show(name);
        else if (menu.ended_by == key::f4)
            edit(name);
        else if (menu.ended_by != key::del)
            break;
        else if (confirm(false, "Czy usuna`c plik \""_t + name + "\" ?"))
            remove_files(name);
    }
    return menu.preselected;
}

Lines DemandTemplates::existing() const
{
    Lines names{std::string{base}};
    for (int digit = 0; digit < digits; ++digit)
        if (file_exists(variant(base, digit)))
            names.push_back(variant(base, digit));
    return names;
}

void Wzor_Druk(std::string_view file)
{
    if (const Template form{file, {}})
        print_out({.file = "FORMULARZ"}, [&](PrintJob& job) { form.print(job, [](const TemplateCode&) { return "   "; }); });
}

}
