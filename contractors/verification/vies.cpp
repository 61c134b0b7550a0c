/*
 * Sends contractors' VAT numbers to VIES through an outside program and shows the results as a
 * table. Each sprvies builds request lines with line_of and hands them to check, which writes the
 * request, has weryfikacja run the program on it and OdczytWynikow read the same file back. The
 * request and the answer share fixed character positions, so line_of and report_of must change
 * together. The files are named after process_name, and check decides whether the request file is
 * removed.
 */
#include "contractors/verification/vies.h"

#include "contractors/verification/registers.h"
#include "platform/console/dialog.h"
#include "platform/console/text_editor.h"
#include "platform/files/files.h"
#include "platform/print/frame.h"
#include "platform/print/viewer.h"
#include "platform/text/number.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/kontrahe.h"
#include "tables/naglowek.h"
#include "tables/vat.h"

#include <set>

namespace dorva {

namespace {

constexpr Text legend[]{
    "   INVALID_INPUT:             Kod kraju jest bl`e`dny ba`dz` numer NIP jest pusty."_t,
    "   GLOBAL_MAX_CONCURRENT_REQ: Twoje x`a`danie weryfikacji numeru NIP nie zostal`o przetworzone."_t,
    "                              Spowodowane jest to przekroczeniem mkasymalnej globalnej liczby"_t,
    "                              obsl`ugiwanych zapytan`. Spro`buj ponownie po`z`niej."_t,
    "   MS_MAX_CONCURRENT_REQ::    Twoje x`a`danie weryfikacji numeru NIP nie zostal`o przetworzone."_t,
    "                              Spowodowane jest to przekroczeniem mkasymalnej regionalnej liczby"_t,
    "                              obsl`ugiwanych zapytan`. Spro`buj ponownie po`z`niej."_t,
    "   SERVICE_UNAVAILABLE:       Serwis obecnie niedoste`pny. Spro`buj ponownie po`z`niej."_t,
    "   MS_UNAVAILABLE:            Serwis regionalny obecnie niedoste`pny. Spro`buj ponownie po`z`niej."_t,
    "   TIMEOUT:                   Przekroczony czas oczekiwania na odpowiedz`. Spro`buj ponownie po`z`niej."_t,
    "   VALID:                     Numer NIP jest NIP-em podatnika VAT w Unii Europejskiej."_t,
    "   INVALID:                   Numer NIP nie jest NIP-em podatnika VAT w Unii Europejskiej."_t,
    "   NOT_PROCESSED:             X`a`danie nie przetworzone."_t,
};

// A contractor's line of the request. The program adds the result and the time to it.
std::string line_of(const table::ContractorRecord& contractor)
{
    // Lays out name, country and number with single blanks between them. A country code that opens
    // the NIP is cut off so that it does not appear twice: with country "PL", "PL123-456-78-90"
    // becomes "PL 1234567890", the number being fitted to 18 characters.
    const std::string nip = trim(contractor.nip()), country = NIP_kod_kraju(nip);
    return contractor.skrot() + ' ' + country + ' ' + fit(without(" -/\\", part(nip, nip.starts_with(country) ? 2 : 0)), 18);
}

// Walks the register's entries for the month, going from entry to document to contractor. An entry
// whose document or contractor can't be found is reported and passed over, and the rest still go
// into the request.
Lines lines_of_register(std::string_view rodz_ewid, std::string_view nr_ewid, Period month)
{
    const Notice notice{"tworzenie pliku z danymi..."};
    table::Vat entry;
    table::Naglowek document;
    table::Kontrahe contractor;
    const auto place = [&] {
        return "Ewidencja: " + entry.rodz_ewid() + ", nr: " + trim(entry.nr_ewid()) + ", nr pozycji: " + str(entry.pozycja()) +
               ".";
    };
    const Date first_day{month.year, month.month, 1};
    // Both ends share the register's key and differ only in the day, which limits the range to one
    // month.
    Range entries = entry.by_register_and_number.range_between({p_przds, p_zkld, rodz_ewid, nr_ewid, first_day},
                                                               {p_przds, p_zkld, rodz_ewid, nr_ewid, first_day.month_end()});
    Lines lines;
    // Lines already taken. A contractor with twenty entries in the month is asked about once,
    // since insert succeeds only the first time.
    std::set<std::string> written;
    // The order of the tests matters: the document's contractor number means something only after
    // its seek has succeeded, and a number of 0 is skipped without a message before any contractor
    // is sought.
    while (entries.next()) {
        if (!document.by_reference.seek(p_przds, p_zkld, entry.odnosnik))
            message({place(), "Brak rekordu w bazie NAGLOWEK. Kontrahent dla tego wpisunie zostanie zweryfikowany!"});
        else if (number_from(document.kontrahent()) == 0)
            continue;
        else if (!contractor.by_number.seek(p_przds, document.kontrahent))
            message({place(), "Nie odnaleziono kontrahenta. Kontrahent dla tego wpisu", "nie zostanie zweryfikowany!"});
        else if (written.insert(line_of(contractor)).second)
            lines.push_back(line_of(contractor));
    }
    return lines;
}

// Runs the program, which completes the file of the request.
bool weryfikacja(const std::string& file)
{
    constexpr Text folder = register_folder::vies, not_done = "Weryfikacja nie mogl`a byc` przeprowadzona"_t;
    if (!folder_exists(folder))
        message({"Uruchomienie programu BrvVies.exe.", "Nie powiodl`a sie` zmiana katalogu na:"_t, "VIES", not_done});
    // There is no separate answer file, since the program writes into the request itself. The
    // error file takes the request's name up to the dot: "12v.ies" gives "VIES\12v.err".
    const OutsideProgram program{.folder = folder,
                                 .file = "Vies.bat",
                                 .error_file = folder + first(file, file.find('.')) + ".err",
                                 .notice = "weryfikacja NIP wg VIES..."};
    const ProgramOutcome outcome = program.run({real_path(file)});
    if (outcome)
        return true;
    // Reads the first line of `failure`, so a run without an error text must have given at least
    // one reason.
    if (!outcome.errors)
        return refuse({"Bl`a`d uruchomienia programu BrvVies.exe"_t, outcome.failure.front(), not_done});
    if (confirm(true, "Chcesz obejrzec` plik z opisem bl`e`du?"_t, {"Wysta`pil` bl`a`d w trakcie weryfikacji VIES."_t})) {
        view_text(*outcome.errors, program.error_file);
        // Removal is offered only after the text has been viewed; otherwise the error file stays.
        if (confirm(true, "Chcesz usuna`c` plik z opisem bl`e`du?"_t))
            remove_files(program.error_file);
    }
    return false;
}

Lines report_of(const Lines& results)
{
    // These widths equal the lengths cut out of each line below. The titles are two characters
    // wider, for instance 20 over the 18 of the NIP, and the empty first and last titles make join
    // draw the outer bars.
    const TableFrame columns{{5, 10, 2, 18, 25, 19}};
    const Lines titles{"",
                       " L.p.  ",
                       " Skro`t knt. "_t,
                       "Kraj",
                       fit_centre("NIP", 20),
                       fit_centre("Wynik weryfikacji", 27),
                       fit_centre(" Czas weryfikacji ", 21),
                       ""};
    const std::string enterprise = "Przedsie`biorstwo: "_t + p_nazwa_p();

    Lines report{"", "Weryfikacja podatniko`w be`da`cych pl`atnikami VAT w Unii Europejskiej"_t, "", first(enterprise, 80)};
    // The name of the enterprise goes on in a second line from character 80.
    if (enterprise.size() > 80)
        report.push_back(part(enterprise, 80));
    report.insert(report.end(), {"", columns.top(), join(titles, {&frame().down, 1}), columns.rule()});
    // Positions follow line_of: name at 0, country at 11, NIP at 14, so the request part takes 10
    // + 1 + 2 + 1 + 18 = 32 characters. The result is read from 33 and the time from 59.
    for (int number = 0; const std::string& line : results)
        report.push_back(columns.row(
            {str(++number, 5), first(line, 10), part(line, 11, 2), part(line, 14, 18), part(line, 33, 25), part(line, 59, 19)}));
    report.insert(report.end(), {columns.bottom(), "", "Opis wyniko`w weryfikacji: "_t});
    report.insert(report.end(), std::begin(legend), std::end(legend));
    return report;
}

// Shows the answer; false when it is none.
bool OdczytWynikow(const std::string& file)
{
    constexpr Text wrong_format = "Niepoprawny format pliku ze zweryfikowanymi danymi."_t;
    // A file that can't be read counts as an empty one.
    const std::string text = read_answer(file).value_or("");
    if (text.empty())
        return refuse({wrong_format, "Brak linii w pliku."});
    const Lines lines = split(text, "\n");
    // The request opens with the same words but without "(zweryfikowany)", so a request the
    // program left untouched is not taken for an answer.
    if (lines[0] != "# Weryfikacja podatnikow VAT (zweryfikowany) #")
        return refuse({wrong_format, "Bl`e`dna pierwsza linia."_t});
    if (lines.size() < 2 || !lines[1].starts_with("PRZEDS:"))
        return refuse({wrong_format, "Bl`e`dna druga linia."_t});
    // Skipping two lines is possible because the size was tested above. Blank lines are dropped
    // next, or they would become numbered rows.
    Lines results{lines.begin() + 2, lines.end()};
    std::erase_if(results, blank);

    const std::string report = process_name() + "k.ies";
    const Lines shown = report_of(results);
    // A report that can't be written is not shown either, and the false result makes check keep
    // the answer file.
    if (!write_lines(report, shown))
        return refuse(
            {"Bl`a`d tworzenia pliku z raportem weryfikacji kontrahento`w."_t, "Raport nie mox`e byc` wys`wietlony!"_t});
    view_report(shown, "Weryfikacja w VIES");
    remove_files(report);
    return true;
}

void check(const Lines& contractors)
{
    const std::string file = process_name() + "v.ies";
    // OdczytWynikow expects these two heading lines in the same order in the answer, the first
    // with its added word.
    Lines request{"# Weryfikacja podatnikow VAT #", "PRZEDS: " + p_przds()};
    request.insert(request.end(), contractors.begin(), contractors.end());
    if (!write_file(file, join(request, "\r\n")))
        return message({"VIES", "Bl`a`d tworzenia pliku z danymi do weryfikacji"_t, "Plik: " + file});
    // The answer is read only after a good run. A failed run therefore doesn't count as malformed,
    // and its request is removed.
    const bool is_malformed = weryfikacja(file) && !OdczytWynikow(file);
    if (!is_malformed) // a malformed answer stays on the disk, to be looked into
        remove_files(file);
}

}

void sprvies(const table::ContractorRecord& contractor)
{
    check({line_of(contractor)});
}

void sprvies(std::string_view kontrahent)
{
    table::Kontrahe contractor;
    check(contractor.by_number.seek(p_przds, kontrahent) ? Lines{line_of(contractor)} : Lines{});
}

void sprvies(std::string_view rodz_ewid, std::string_view nr_ewid, Period month)
{
    check(lines_of_register(rodz_ewid, nr_ewid, month));
}

}
