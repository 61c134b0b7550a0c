#include "platform/print/internal/output.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/keyboard.h"
#include "platform/console/text_editor.h"
#include "platform/files/files.h"
#include "platform/files/process.h"
#include "platform/print/internal/pdf.h"
#include "platform/print/settings.h"

#include <array>
#include <cstdlib>

namespace dorva {

namespace {

using Device = PrintTarget::Device;

bool is_pdf(std::string_view name)
{
    return lower(name).ends_with(".pdf");
}

// Only names of printouts: a table or a program file cannot be hit by a slip of the finger.
std::string file_name(std::string_view typed, std::string_view ending)
{
    std::string name = trim(typed);
    return lower(name).ends_with(ending) ? name : name += ending;
}

std::optional<std::string> ask_file(std::string_view proposed, std::string_view ending)
{
    constexpr std::size_t longest = 200;
    std::string name = fit("WYDRUKI\\" + file_name(blank(proposed) ? "Wydruk" : proposed, ending), longest);
    Form form{{8, 6, 13, 73}, "Wydruk do pliku"_t, "Enter/Ctrl_W-Zapis,Esc-Rezygnacja"_t};
    form.field(10, 9, "Plik: "_t, name).picture("@S56");
    form.shown(11, 15, [&] { return from_utf8(real_path(file_name(name, ending))); });
    form.accept([&] {
        return !blank(name) &&
               (!file_exists(file_name(name, ending)) || confirm(false, "Taki plik jux` istnieje. Zasta`pic` go ?"_t));
    });
    if (form.run() == key::esc)
        return {};
    return file_name(name, ending);
}

Text reason(int error)
{
    switch (error) {
    case 3:
        return "Nie ma takiego katalogu."_t;
    case 5:
    case 19:
        return "Brak prawa zapisu w tym miejscu."_t;
    case 29:
        return "Brak miejsca na dysku."_t;
    default:
        return "Dysk odmo`wil` zapisu."_t;
    }
}

// A file for the time in which the print command takes it over.
class TemporaryFile {
public:
    TemporaryFile() = default;
    ~TemporaryFile() { remove_files(path); }
    TemporaryFile(const TemporaryFile&) = delete;
    TemporaryFile& operator=(const TemporaryFile&) = delete;

    const std::string path = main_folder() + process_name() + ".pdf";
};

// The program that prints a PDF file gets "-d" and the printer's name, if there is one, and the name of the file. It runs
// with the rights of whoever prints, so it is no setting: every operator can write those.
std::string print_command()
{
    const char* const named = std::getenv("DORVA_PRINT_COMMAND");
    return named ? named : "lp";
}

bool send_to_printer(Pdf& pages)
{
    const TemporaryFile file;
    if (!pages.save(file.path))
        return false;
    Lines arguments{real_path(file.path)};
    if (!blank(p_lpt()))
        arguments.insert(arguments.begin(), {"-d", trim(p_lpt())});
    const int code = run_program(print_command(), arguments, {}, console::esc_pressed);
    if (code == 0)
        return true;
    const std::string command = "\"" + print_command() + "\"";
    if (code == program_interrupted)
        message({"Dzial`anie polecenia drukowania "_t + command + " zostal`o przerwane."_t});
    else if (code == program_not_started)
        message({"Nie mox`na uruchomic` polecenia drukowania "_t + command + ".", "Nic nie zostal`o wydrukowane."_t});
    else
        message({(blank(p_lpt()) ? "Drukarka"_t : "Drukarka "_t + trim(p_lpt())) + " nie przyje`l`a wydruku."_t,
                 "Sprawdz`, czy jest wl`a`czona i doste`pna (polecenie "_t + command + ", kod " + std::to_string(code) + ")."});
    return false;
}

bool print_pages(const Printout& printout)
{
    const std::size_t together = p_nowa_str() ? 1 : printout.pages;
    for (std::size_t first = 0; first < printout.pages; first += together) {
        if (p_nowa_str() &&
            !confirm(true, "Wl`o`x` kartke` do drukarki. Drukowac` strone` "_t + std::to_string(first + 1) + " ?"))
            return false;
        Pdf pdf;
        for (std::size_t page = first; page < first + together; ++page)
            printout.draw(pdf, page);
        if (!send_to_printer(pdf))
            return false;
    }
    return true;
}

std::string joined(const std::vector<Lines>& pages, std::string_view line_end, std::string_view page_end)
{
    std::string text;
    for (const Lines& page : pages) {
        if (&page != &pages.front())
            text += page_end;
        for (const std::string& line : page)
            (text += rtrim(line)) += line_end;
    }
    return text;
}

bool save_as_file(const Printout& printout, const std::string& path)
{
    make_folders(first(path, path.find_last_of("\\/") + 1));
    if (!is_pdf(path))
        return save_printout(path, to_utf8(joined(printout.text(), "\r\n", "\f")));
    Pdf pdf;
    for (std::size_t page = 0; page < printout.pages; ++page)
        printout.draw(pdf, page);
    return pdf.save(path);
}

}

std::optional<PrintTarget> settled(const PrintTarget& target)
{
    if (target.device != Device::ask)
        return target;
    constexpr std::array devices{Device::screen, Device::printer, Device::file, Device::file};
    const int chosen = choose("Gdzie skierowac` wydruk ?"_t, {"Ekran", "Drukarka", "Plik tekstowy", "Plik PDF"});
    if (chosen == 0)
        return {};
    PrintTarget result = target;
    result.chosen = true;
    result.device = devices[static_cast<std::size_t>(chosen - 1)];
    if (result.device == Device::file) {
        auto name = ask_file(target.file, chosen == 4 ? ".pdf" : ".txt");
        if (!name)
            return {};
        result.file = std::move(*name);
    }
    return result;
}

bool deliver(const Printout& printout, const PrintTarget& target)
{
    switch (target.device) {
    case Device::screen:
        view_text(joined(printout.text(), "\n", "\n"), "Wydruk");
        return true;
    case Device::file:
        if (!save_as_file(printout, target.file))
            return false;
        if (target.chosen)
            message({"Wydruk zapisano w pliku:", from_utf8(real_path(target.file))});
        return true;
    default:
        return print_pages(printout);
    }
}

bool save_printout(std::string_view path, std::string_view content)
{
    if (write_file(path, content))
        return true;
    message({"Nie udal`o sie` zapisac` pliku "_t + std::string{path}, reason(file_error())});
    return false;
}

}
