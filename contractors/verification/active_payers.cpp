/*
 * Checks whether contractors are active VAT payers by exchanging text files with an outside
 * program. A Request gathers the tax numbers, either of one contractor or of all documents in a
 * month of a VAT register. check() writes them to a file, runs the program, removes both files and
 * passes the answer's text to akn_wynik(), which tests its heading and has print_results() print
 * the rest. A step that fails ends the check, so the report is printed just from an answer that
 * was recognised.
 */
#include "contractors/verification/active_payers.h"

#include "contractors/verification/registers.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/text/number.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/kontrahe.h"
#include "tables/naglowek.h"
#include "tables/vat.h"

#include <map>

namespace dorva {

namespace {

constexpr std::size_t nip_width = 10;

// The numbers to ask about, each once.
struct Request {
    // Keeps the order in which the numbers came, for the file. The map serves to find a
    // contractor's code again by the number in the answer.
    Lines numbers;
    std::map<std::string, std::string> short_codes; // of the contractors who have them

    // A walk through a register goes on after `refused` but stops at `only_a_prefix`.
    enum class Nip { taken, refused, only_a_prefix };
    Nip add(const table::ContractorRecord& contractor); // tells the user of a number that it does not take
};

Request::Nip Request::add(const table::ContractorRecord& contractor)
{
    const auto told = [&](Text what, Nip outcome) {
        message("Kontrahent: " + trim(contractor.skrot()) + what);
        return outcome;
    };
    // Separators go first, so a field with nothing but blanks or dashes counts as having no NIP.
    std::string nip = without(" -/\\", contractor.nip());
    const auto has_digit_at = [&](std::size_t place) { return place < nip.size() && is_digit(nip[place]); };
    if (nip.empty())
        return told(". Brak NIP."_t, Nip::refused);
    // Takes one more character when no digit follows the prefix: "PL1234567890" loses two
    // characters, "PL.1234567890" three. A bare "PL" becomes empty, because erase() stops at the
    // end of the text. Without the prefix the first two characters must be digits, which turns
    // away numbers with another country's prefix.
    if (nip.starts_with("PL"))
        nip.erase(0, has_digit_at(2) ? 2 : 3);
    else if (!has_digit_at(0) || !has_digit_at(1))
        return told(". Bl`e`dny NIP!."_t, Nip::refused);
    if (nip.empty())
        return told(". Bl`e`dny NIP!."_t, Nip::only_a_prefix);
    // Exactly ten characters, because print_results() looks up the code by the first ten
    // characters of a result.
    nip = fit(nip, nip_width);
    // When several contractors share a NIP, it is asked about once and the first one's code is
    // printed.
    if (short_codes.emplace(nip, contractor.skrot()).second)
        numbers.push_back(nip);
    return Nip::taken;
}

// Adds the contractors of a register's month. False, after a message, when the register is damaged.
bool akn_podatv(Request& request, const table::Vat& of)
{
    const Notice notice{"tworzenie pliku z danymi wejs`ciowymi..."_t};
    table::Vat entry;
    table::Naglowek document;
    table::Kontrahe contractor;
    const auto lacks = [&](const char* what) {
        return refuse({"Ewidencja " + entry.rodz_ewid() + ", dokument z dnia:  " + entry.data_obow().text() + ", pozycja nr " +
                           str(entry.pozycja()) + ".",
                       what});
    };
    const Date day = of.data_obow();
    // The given entry supplies the register and the month: one dated the 15th of March selects
    // that register's entries from the 1st to the 31st.
    Range entries = entry.by_register_and_entry.range_between({p_przds, p_zkld, of.rodz_ewid, of.nr_ewid, day.month_begin()},
                                                              {p_przds, p_zkld, of.rodz_ewid, of.nr_ewid, day.month_end()});
    for (int count = 1; entries.next(); ++count) {
        // The way to the NIP leads from the entry to its document and from there to the
        // contractor. A break in that chain ends the whole check, with a message naming the entry.
        if (!document.by_reference.seek(p_przds, p_zkld, entry.odnosnik))
            return lacks("Nie znaleziono dokumentu w bazie NAGLOWEK!");
        if (!contractor.by_number.seek(p_przds, document.kontrahent))
            return lacks("Nie znaleziono kontrahenta w bazie KONTRAHE!");
        caption("Kontrahent:", trim(contractor.skrot()) + " (" + str(count) + ")");
        // A contractor whose number was refused has been reported by add() and is left out, and
        // the walk continues.
        if (request.add(contractor) == Request::Nip::only_a_prefix)
            return false;
    }
    return true;
}

bool print_results(const Request& request, const Lines& results)
{
    const TableFrame columns{{6, 10, 10, 25}};
    return print_out({}, [&](PrintJob& job) {
        job.title = {"        Weryfikacja aktywnos`ci kontrahento`w jako podatnicy VAT"_t,
                     "",
                     "Data: " + Date::today().text(),
                     "",
                     "P: " + p_nazwa_p(),
                     "Z: " + p_nazwa_z(),
                     "",
                     columns.top(),
                     columns.row({" L.p.", "Kontrahent", fit_centre("NIP", 10), fit_centre("Wynik weryfikacji", 25)}),
                     columns.rule()};
        job.footer = {columns.bottom(),
                      "",
                      "Dodatkowo informujemy, iz` w celu potwierdzenia czy podmiot jest"_t,
                      "zarejestrowany jako podatnik VAT czynny, podatnik i osoba trzecia",
                      "maja`ca interes prawny, moga` zl`ox`yc` do wl`as`ciwego naczelnika"_t,
                      "urze`du skarbowego wniosek o wydanie zas`wiadczenia."_t,
                      closing_line()};
        const Notice notice{"tworzenie raportu..."};
        if (results.empty())
            job.line(frame().down + fit_centre("Brak zweryfikowanych danych", 62) + frame().down);
        for (int number = 0; const std::string& result : results) {
            // A line of the answer has the NIP in its first ten characters and the result from
            // place 13, counted from 0, of which up to 25 characters are printed. A NIP that was
            // not asked about is printed without a code.
            const std::string nip = fit(result, nip_width);
            const auto owner = request.short_codes.find(nip);
            const std::string short_code = owner == request.short_codes.end() ? "" : owner->second;
            job.line(columns.row({str(++number, 6), short_code, nip, part(result, 13, 25)}));
        }
    });
}

// Prints the answer, a line for each number below a heading.
bool akn_wynik(const Request& request, const std::optional<std::string>& answer, const std::string& file)
{
    if (!answer)
        return refuse({"Brak pliku z wynikami weryfikacji.", "Plik: " + file});
    Lines results = split(*answer, "\n");
    // The heading tells a real answer from other contents. Letter case and surrounding blanks do
    // not matter.
    if (results.empty() || upper(trim(results.front())) != "#WYNIKI WERYFIKACJI NIP#")
        return refuse({"Plik: " + file, "nie posiada wyniko`w weryfikacji aktywnos`ci"_t, "kontrahento`w jako podatnicy VAT"_t});
    // The heading and blank lines go before printing, since every remaining line gets a number in
    // the report.
    results.erase(results.begin());
    std::erase_if(results, blank);
    return print_results(request, results);
}

bool check(const Request& request)
{
    constexpr Text folder = register_folder::active_payers;
    const std::string file = folder + "AKNWE" + process_name() + ".NIP";
    // Each number brings its line break in front, so an empty line follows the heading and the
    // last number ends the file without a break.
    std::string text = "#NIP-y do weryfikacji#\r\n";
    for (const std::string& nip : request.numbers)
        text += "\r\n" + nip;
    if (!write_file(file, text))
        return refuse({"Nie utworzono pliku wejs`ciowego dla procedury sprawdzania czy"_t,
                       "podatnik jest aktywnym pl`atnikiem VAT."_t, "Plik: " + file});

    // The names of both exchange files contain process_name(), to keep the files of different
    // processes apart.
    const OutsideProgram program{folder, "BrvStVAT.bat", folder + "BRVSTVAT.err", folder + "AKNWY" + process_name() + ".NIP"};
    const ProgramOutcome outcome = program.run(with_credentials({real_path(file), real_path(program.answer_file)}));
    // The outcome already holds the answer's text, so both files can go before the result is
    // judged, and they go after a failed run too. Later messages use just the file's name.
    remove_files(file);
    remove_files(program.answer_file);
    return went_well(program, outcome) && akn_wynik(request, outcome.answer, program.answer_file);
}

}

bool akn_sprawdz(const table::ContractorRecord& contractor)
{
    Request request;
    // A number that is not taken ends here without another message, since add() has already told
    // the user.
    return request.add(contractor) == Request::Nip::taken && check(request);
}

bool akn_sprawdz(const table::Vat& entry)
{
    Request request;
    // `entry` just marks the register and month; the walk uses table objects of its own.
    return akn_podatv(request, entry) && check(request);
}

}
