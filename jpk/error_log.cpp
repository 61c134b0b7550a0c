/*
 * Collects the data errors of one report in a text file and shows them at the end. start() clears
 * the old file, add() appends, and finish() opens the viewer or explains why the file could not be
 * written. Once failure_ is set, nothing more is written, and Abort carries the control out of the
 * staging.
 */
#include "jpk/error_log.h"

#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/print/viewer.h"
#include "platform/text/text.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/parameters.h"

namespace dorva {

JpkLog::JpkLog(std::string file, JpkReport report, std::string remark)
    : file_{std::move(file)}, report_{std::move(report)}, remark_{std::move(remark)}
{
}

bool JpkLog::start(OnFailure on_failure)
{
    if (remove_files(file_))
        return true;
    // Set before leaving, because finish() reads it after an Abort, and because add() then writes
    // nothing when the caller chose to go on.
    failure_ = "Bl`a`d w trakcie usuwania poprzedniego pliku do zapisu bl`e`do`w."_t;
    if (on_failure == OnFailure::abort)
        throw Abort{};
    return refuse({"Plik: " + file_, failure_});
}

bool JpkLog::add(const Lines& error)
{
    if (!failure_.empty())
        return false;
    // The heading comes with the first error. A run without errors thus leaves no file, and
    // finish() shows nothing.
    if (!file_exists(file_))
        write(heading(), "Bl`a`d tworzenia pliku."_t);
    Lines lines{""};
    lines.insert(lines.end(), error.begin(), error.end());
    write(lines, "Bl`a`d otwarcia pliku."_t);
    // The hundredth error still passes; the 101st is written, then the user is told and the
    // staging ends.
    if (++errors_ > 100) {
        message({"Liczba wykrytych bl`e`do`w przekroczyl`a 100!"_t, "Dzial`anie programu zostanie przerwane."_t,
                 "Popraw bl`e`dy i przysta`p ponownie do"_t, "generowania pliku."});
        throw Abort{};
    }
    return false;
}

void JpkLog::finish() const
{
    if (!failure_.empty())
        message({"Plik: " + end_of(trim(file_), 65), "Bl`a`d w trakcie zapisywania do pliku przechowuja`cego bl`e`dy"_t,
                 "powstal`e w trakcie zbierania danych dla pliku JPK."_t, failure_});
    else if (const auto logged = read_lines(file_))
        view_report(*logged, file_);
}

Lines JpkLog::heading() const
{
    Lines lines{"Jednolity Plik Kontrolny: " + report_.name() + " - przygotowanie danych.",
                "",
                "Data przetwarzania: " + Date::today().text() + ", godzina przetwarzania: " + time_of_day(),
                "",
                "P: " + p_nazwa_p(),
                "Z: " + p_nazwa_z(),
                "",
                "Raportowany okres od dnia " + report_.from.text() + " do dnia " + report_.to.text(),
                "Lista bl`e`do`w powstal`ych w trakcie przygotowania JPK."_t,
                ""};
    // The remark goes in as the second line, right under the title.
    if (!blank(remark_))
        lines.insert(lines.begin() + 1, remark_);
    return lines;
}

void JpkLog::write(const Lines& lines, Text failure_to_open)
{
    if (append_to_file(file_, display(join(lines, "\r\n")) + "\r\n"))
        return;
    // The caller's text is used when the failure was not one of writing: creation for the heading,
    // opening for an error.
    failure_ = file_error() == write_error ? "Bl`a`d zapisu do pliku."_t : failure_to_open;
    throw Abort{};
}

}
