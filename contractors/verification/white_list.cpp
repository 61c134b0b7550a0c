/*
 * Checks contractors against the white list of VAT payers and compares their bank accounts with
 * the registered ones. WerBiaLi collects numbers and accounts from the records; BlWeryfikacja
 * drops those without a NIP, has BlOdczytaj write the request and run the program, parses the
 * answer with answer_in and hands it to show_reports. The lists of contractors and accounts run in
 * parallel, so index i must mean the same contractor in both throughout. Switch files on the disk
 * turn on test modes, in which the reports carry a warning.
 */
#include "contractors/verification/white_list.h"

#include "contractors/verification/registers.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/files/ini.h"
#include "platform/print/job.h"
#include "platform/print/viewer.h"
#include "platform/text/number.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/kontrahe.h"

namespace dorva {

namespace {

using Contractors = std::vector<WhiteListContractor>;

constexpr Text folder = register_folder::white_list;
// The refusal in BlWeryfikacja spells this limit out as 30, so the two must change together.
constexpr std::size_t most_contractors = 30;
constexpr std::size_t report_width = 100;

// In this mode BlWeryfikacja reads a prepared answer without running the program, and show leaves
// the report files on the disk.
bool answers_from_file()
{
    return file_exists("BLPLIKI.TST");
}

bool asks_test_service()
{
    return file_exists("BIALISTA.TST");
}

// Empty unless a switch for tests is on.
Lines warning_of_test()
{
    if (!answers_from_file() && !asks_test_service())
        return {};
    // With both switches on, BLPLIKI.TST is named, because a prepared answer means that the test
    // service isn't asked at all.
    return {"TRYB TESTOWY (plik "_t + (answers_from_file() ? "BLPLIKI.TST" : "BIALISTA.TST") + ").",
            "Te dane nie pochodza` z Bial`ej Listy MF."_t};
}

// Writes the request.
bool BlFIniWe(const Contractors& contractors, const std::string& file)
{
    // A leftover of the same name has to go first; if it can't be removed, no request is written.
    if (!remove_files(file))
        return false;
    IniFile request{file};
    request.set("LiczbaNIPow", "Liczba", str(contractors.size()));
    // Turns the key 20240131 into 2024-01-31.
    request.set("DataSpr", "Data", transform(Date::today().key(), "@R 9999-99-99"));
    // Keys count from 1: three contractors give Liczba 3 and NIP_1 to NIP_3.
    for (std::size_t i = 0; i < contractors.size(); ++i)
        request.set("NIPy", "NIP_" + str(i + 1), contractors[i].nip);
    return request.save();
}

// answer_in fills the five texts by position, so their order here must match the order there.
struct Payer {
    std::string name, address, regon, nip, status;
    Lines accounts{};
};

struct Answer {
    Date day;
    std::string identifier;
    std::vector<Payer> payers{};
};

// Collects the payers from numbered sections: payer 2 has its data in DanePodstawowe_2 and its
// accounts in NumeryKont_2.
Answer answer_in(const IniFile& file)
{
    Answer answer{Date::from_key(replaced(file.text("Weryfikacja", "Data"), "-", "")), file.text("Weryfikacja", "IDWeryfikacji")};
    // The cap bounds the loop when the file states an absurd count.
    const double count = std::min(file.number("LiczbaKontrahentow", "Liczba"), 999.0);
    for (int number = 1; number <= count; ++number) {
        const auto value = [&](std::string_view key) { return file.text("DanePodstawowe_" + str(number), key); };
        Payer payer{value("Nazwa"), value("AdresZamieszkania"), value("REGON"), value("NIP"), value("StatusVAT")};
        // The key comes from the number of accounts held so far, so it moves on only after a
        // push_back. Reading stops at the first empty value: with Konto_1, Konto_2 and Konto_4
        // filled, two accounts are taken.
        const auto next_account = [&] {
            return file.text("NumeryKont_" + str(number), "Konto_" + str(payer.accounts.size() + 1));
        };
        for (std::string account = next_account(); !account.empty(); account = next_account())
            payer.accounts.push_back(account);
        answer.payers.push_back(std::move(payer));
    }
    return answer;
}

// Separators and the prefix "PL" make no difference.
bool is_same_nip(std::string_view a, std::string_view b)
{
    // Upper case comes before the test of the prefix, so "pl1234567890" equals "1234567890" too.
    const auto national = [](std::string_view nip) {
        const std::string number = upper(WyczyscNIP(nip));
        return number.starts_with("PL") ? part(number, 2) : number;
    };
    return national(a) == national(b);
}

// Takes those who have no NIP off both lists.
void leave_out_unidentified(Contractors& contractors, std::optional<std::vector<Lines>>& accounts)
{
    // Goes from the end so that an erasure doesn't shift the positions still to be visited. The
    // same i serves both lists, which therefore must be equally long; BlWeryfikacja tests that
    // beforehand.
    for (auto i = std::ssize(contractors); i-- > 0;) {
        const auto contractor = contractors.begin() + i;
        if (!blank(contractor->nip))
            continue;
        contractors.erase(contractor);
        if (accounts)
            accounts->erase(accounts->begin() + i);
    }
}

// Reports

const std::string rule(report_width, '_');

std::string full_line(std::string_view text)
{
    return fit(text, report_width);
}

Lines framed(const Lines& body)
{
    // The warning of a test mode heads the report itself, so it is also there when the report is
    // viewed or kept.
    Lines report = warning_of_test();
    report.insert(report.end(),
                  {full_line("Weryfikacja kontrahento`w zgodnie z Bial`a Lista` udoste`pniona`"_t),
                   full_line("na portalu Ministerstwa Finanso`w"_t), "", "Data wykonania weryfikacji: " + Date::today().text(),
                   "", full_line("P: " + p_nazwa_p()), full_line("Z: " + p_nazwa_z()), ""});
    report.insert(report.end(), body.begin(), body.end());
    report.insert(report.end(), {rule, "", closing_line()});
    return report;
}

// All that the register has told.
Lines BlFileWyPelny(const Answer& answer)
{
    Lines body{"Data weryfikacji: " + answer.day.text() + ", Identyfikator weryfikacji: " + answer.identifier, "",
               full_line("Liczba zweryfikowanych podatniko`w: "_t + str(answer.payers.size())), ""};
    for (int number = 0; const Payer& payer : answer.payers) {
        // The shortened lengths fill the report's width: 22 characters of number and label plus 78
        // of name make 100, as do 11 of label plus 89 of address.
        body.insert(body.end(), {rule, full_line(str(++number, 2) + ". Przedsie`biorstwo: "_t + shortened(payer.name, 78)),
                                 full_line("    Adres: " + shortened(payer.address, 89)),
                                 "    NIP: " + payer.nip + (payer.regon.empty() ? "" : ", REGON: " + payer.regon),
                                 "    Status VAT: " + payer.status});
        if (!payer.accounts.empty())
            body.push_back("    Numery kont bankowych:");
        for (int place = 0; const std::string& account : payer.accounts)
            body.push_back("    " + str(++place, 3) + ". " + account);
    }
    return framed(body);
}

// The contractors' own accounts against the registered ones. Empty, after a message, when a contractor is gone.
Lines BlFilWeryf(const Contractors& contractors, const std::vector<Lines>& accounts, const Answer& answer)
{
    Lines body;
    table::Kontrahe stored;
    for (std::size_t i = 0; i < contractors.size(); ++i) {
        const auto& [number, nip] = contractors[i];
        // The record is needed for its short name. One missing contractor ends the whole report,
        // and the empty result tells show to do nothing.
        if (!stored.by_number.seek(p_przds, number)) {
            message({"Nie znaleziono kontrahenta o numerze wewne`rznym: "_t + trim(number),
                     "Weryfikacja kont kontrahento`w zostala przerwana!"_t});
            return {};
        }
        // Payers are matched by NIP, not by position, so the answer may come in another order or
        // lack some of them.
        const auto payer =
            std::ranges::find_if(answer.payers, [&](const Payer& one) { return is_same_nip(one.nip, contractors[i].nip); });
        const bool is_listed = payer != answer.payers.end();
        body.insert(body.end(), {rule, str(i + 1, 2) + ". " + stored.skrot() + ", NIP: " + nip +
                                           " status: " + fit(is_listed ? payer->status : std::string{"Brak na lis`cie"_t}, 20)});
        if (!is_listed)
            continue;
        // A contractor without accounts still gets one account line, with an empty number.
        const Lines own = accounts[i].empty() ? Lines{""} : accounts[i];
        for (int place = 0; const std::string& account : own) {
            // Both sides go through plain_account, so the account as stored and as registered are
            // compared in the same form.
            const bool is_registered = std::ranges::count(payer->accounts, plain_account(account), plain_account) > 0;
            body.push_back("    " + str(++place, own.size() > 1 ? 2 : 1) + ". Konto: " + account + ' ' +
                           fit(is_registered ? "poprawne" : "Nie istnieje", 12));
        }
    }
    return framed(body);
}

bool show(const Lines& report, const std::string& file)
{
    if (report.empty())
        return false;
    if (!write_lines(file, report))
        return refuse({"Nieudana pro`ba tworzenia pliku - raportu weryfikacji"_t, "danych kontrahento`w."_t, "Plik: " + file});
    view_report(report, "Bial`a Lista"_t);
    if (!answers_from_file())
        remove_files(file);
    return true;
}

bool show_reports(const Contractors& contractors, const std::optional<std::vector<Lines>>& accounts, const Answer& answer)
{
    // Builds the full report only when it is asked for, and anew each time.
    const auto show_all = [&] { return show(BlFileWyPelny(answer), folder + "RAP" + process_name() + ".bia"); };
    // Without accounts there is nothing to compare, so the full report is shown at once, with no
    // menu.
    if (!accounts)
        return show_all();
    const Lines explanation{"Raport z bial`ej ksie`gi MF"_t,
                            "",
                            "Dane z Bial`ej Listy MF zostal`y odczytane poprawnie."_t,
                            "Program umox`liwian przegla`d i wydruk raportu"_t,
                            "odczytanych danych lub przeprowadzic`"_t,
                            "weryfikacje` istnieja`cych kont kontrahento`w"_t,
                            "",
                            fit("[Weryfikacja]  - Weryfikacja kont kontrahento`w"_t, 55),
                            fit("[Plik raportu] - Odczyt raportu danych odczytanych z MF", 55),
                            fit("[Rezygnacja]   - Wyjs`cie"_t, 55)};
    // `chosen` is passed back into the menu, so the last choice is the one offered next. Any
    // result but 1 or 2 ends the loop with true, whether or not a report could be shown.
    for (int chosen = 1;;) {
        chosen = choose("Wybierz x`a`dane dzial`anie"_t, {"Weryfikacja", "Plik raportu", "Rezygnacja"}, chosen, explanation);
        if (chosen == 1)
            show(BlFilWeryf(contractors, *accounts, answer), "WERYF" + process_name() + ".bia");
        else if (chosen == 2)
            show_all();
        else
            return true;
    }
}

}

bool BlOdczytaj(const Contractors& contractors, const std::string& answer_file)
{
    // With BIALISTA.DBG present, the program and its error file are sought in the subfolder DBG;
    // the request stays in the usual folder.
    const std::string home = folder + (file_exists("BIALISTA.DBG") ? "DBG\\" : "");
    if (!folder_exists(home))
        return refuse({"Bl`a`d zmiany katalogu!"_t, "Weryfikacja na Bial`ej Lis`cie nie odbe`dzie sie`."_t});
    const std::string request = folder + "DANWE" + process_name() + ".ini";
    if (!BlFIniWe(contractors, request))
        return not_checked({"Nie mox`na zapisac` pliku "_t + request + "."});

    // The program receives password, token, "Search", the request's path and the answer's path, in
    // this order, with "TEST" last if wanted.
    Lines arguments = with_credentials({"Search", real_path(request), real_path(answer_file)});
    if (asks_test_service())
        arguments.push_back("TEST");
    const OutsideProgram program{home, "brvbiali.bat", home + "BRVBIALI.err", answer_file};
    const ProgramOutcome outcome = program.run(arguments);
    // Removed before the outcome is judged, so the request is gone after a failure as well.
    remove_files(request);
    return went_well(program, outcome, {"W trakcie odczytu danych ze strony MF", "wysta`pil` bl`a`d."_t},
                     {"Wysta`pil` bl`a`d w trakcie odczytu z bial`ej ksie`gi MF."_t});
}

bool BlWeryfikacja(Contractors contractors, std::optional<std::vector<Lines>> accounts)
{
    constexpr Text not_done = "Weryfikacja nie be`dzie wykonana!"_t;
    // Has to come before leave_out_unidentified, which erases from both lists by a common index.
    if (accounts && accounts->size() != contractors.size())
        return refuse({"Liczba kont do weryfikacji jest niezgodna z liczba` kontrahento`w."_t, not_done});
    leave_out_unidentified(contractors, accounts);
    // Counted after the removal: of 32 contractors, 3 without a NIP leave 29, which is allowed.
    if (contractors.size() > most_contractors)
        return refuse({"Przekroczona maksymalna liczba kontrahento`w do weryfikacji."_t,
                       "Maksymalna, dozwolona liczba to 30 kontrahento`w."_t, not_done});
    if (const Lines warning = warning_of_test(); !warning.empty())
        message(warning);

    // Asked once, so that the choice of file, the run and the removal below agree. A prepared
    // answer must not be deleted.
    const bool prepared = answers_from_file();
    const std::string file = folder + (prepared ? "BiaLiWyn.ini" : "DANWY" + process_name() + ".ini");
    const bool ran = prepared || BlOdczytaj(contractors, file);
    // The text is read before its file is removed, and the removal comes before the test of `ran`,
    // so that a failed run leaves no answer behind.
    const auto text = read_answer(file);
    if (!prepared)
        remove_files(file);
    // BlOdczytaj has already told the user why.
    if (!ran)
        return false;
    if (!text)
        return refuse({"Brak pliku z danymi z bial`ej listy MF!"_t});
    const IniFile content = IniFile::of_text(*text);
    if (content.sections().empty()) // every contractor would seem to be missing from the list
        return refuse({"Nieudany odczyt danych z pliku INI z danymi", "odczytanymi z bial`ej listy MF."_t,
                       "Weryfikacja kont kontrahento`w niemox`liwa!"_t});
    return show_reports(contractors, accounts, answer_in(content));
}

bool WerBiaLi(std::span<const RecordNumber> records)
{
    Contractors contractors;
    std::vector<Lines> accounts;
    table::Kontrahe contractor;
    for (const RecordNumber record : records) {
        // A record that can't be reached is left out of both lists, which keeps them parallel.
        if (!contractor.go(record))
            continue;
        contractors.push_back({contractor.kontrahent(), WyczyscNIP(contractor.nip())});
        // Each contractor gets its own entry, empty if it has no accounts, so the two lists stay
        // equally long. The reference holds until the next emplace_back.
        Lines& own = accounts.emplace_back();
        for (int i = 0; i < contractor.konto.count; ++i)
            if (!contractor.konto[i].empty())
                own.push_back(trim(contractor.konto[i]()));
    }
    return BlWeryfikacja(contractors, accounts);
}

}
