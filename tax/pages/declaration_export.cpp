/*
 * Turns a declaration into three files in a folder named after its year and month.
 * eksportuj_dekl() builds the form and the file names, and the two INI writers answer with a bool
 * that is gathered into one message for the user.
 */
#include "tax/pages/declaration_export.h"

#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/files/ini.h"
#include "platform/text/number.h"
#include "tables/podatnik.h"
#include "tax/forms/graphic_pages.h"

namespace dorva {

namespace {

bool write_figures(const std::string& path, const std::string& symbol, const FormValues& figures)
{
    IniFile file{path};
    file.set("Deklaracja", "symbol", replaced(symbol, "_", ""));
    for (int position = 1; position <= figures.count(); ++position)
        file.set("Pola", "P_" + str(position), to_utf8(value_text(figures[position])));
    return file.save();
}

bool write_taxpayer(const std::string& path, const YearToDate& year)
{
    // Adds up the months of the period, and a month without a record adds nothing. If
    // month_before() gives 3 and the month is 6, the sums cover months 4, 5 and 6.
    Money social, health;
    table::PodatnS row;
    for (int month = year.period.month_before() + 1; month <= year.period.month; ++month)
        if (row.by_month.seek(year.taxpayer, year.period.year, month)) {
            social += row.zus();
            health += row.ubezp_zdr();
        }
    table::Podatnik taxpayer;
    taxpayer.by_number.seek(year.taxpayer);
    IniFile file{path};
    file.set("podatnik", "NIP", taxpayer.nip());
    file.set("podatnik", "PESEL", taxpayer.pesel());
    file.set("skladki", "UbSpol", value_text(social));
    file.set("skladki", "UbZdr", value_text(health));
    return file.save();
}

}

std::string INTEXPORTPATH(Date day)
{
    return "EKSPORT\\" + str(day.year()) + "\\" + str_zero(day.month(), 2) + "\\";
}

void eksportuj_dekl(const Declaration& declaration)
{
    const Notice working{"Przygotowanie danych do eksportu"};
    const YearToDate& year = declaration.year;
    const std::string folder = INTEXPORTPATH({year.period.year, year.period.month, 1});
    // Padded to four characters so that file names line up: "P5__", "P5L_", "P5K_" or "P5LK".
    // write_figures() takes the padding out again, so the INI file says "P5L" for "P5L_".
    const std::string symbol = fit(std::string{"P5"} + (year.linear() ? "L" : "") + (year.period.quarterly ? "K" : ""), 4, '_');
    const std::string taxpayer = replaced(year.taxpayer, " ", "_");
    const GraphicForm document = internal_document(declaration);

    bool written = make_folders(folder);
    if (written) {
        // `&=` calls the writer even after a failure, so one file that cannot be written does not
        // hold back the next.
        written &= write_figures(folder + symbol + taxpayer + ".ini", symbol, document.values);
        write_form(document, folder + symbol + taxpayer + ".PDF"); // tells of its own failure
        written &= write_taxpayer(folder + "PDTN" + taxpayer + ".ini", year);
    }
    if (!written)
        message("Nie udal`o sie` zapisac` pliko`w w katalogu "_t + folder);
}

}
