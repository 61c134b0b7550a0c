/*
 * Builds the card of warehouses as lines of bar-separated values and writes it as one text file.
 * ebi_magtxt() opens both tables, finds the establishment once and then seeks the warehouses by
 * number; card_line() reads the records on which the two tables then stand. The lines are gathered
 * in memory and written at the end, so an unknown warehouse leaves no partial card.
 */
#include "exchange/connectors/warehouse_card.h"

#include "exchange/connectors/connector.h"
#include "exchange/connectors/ebi_settings.h"
#include "exchange/error_log.h"
#include "exchange/error_texts.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "tables/id_magaz.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

constexpr const char* heading = "ID_MAG|ID_DYST|KODOWANIE|NIP|NAZWA|SKROT|MIASTO|KOD|ULICA|NR_LOK|TEL|FAX|EMAIL|";

std::string cut(std::string_view value, std::size_t width)
{
    // Trimmed first, so that leading blanks do not use up the width, and again because the cut may
    // fall just behind a word.
    return trim(first(trim(value), width));
}

// The format has no quoting, so what would end a value or a line becomes a blank.
std::string line_of(Lines values)
{
    for (std::string& value : values)
        std::ranges::replace_if(
            value, [](char letter) { return letter == '|' || letter == '\r' || letter == '\n'; }, ' ');
    // The heading ends in a bar too, so the lines have as many bars as it has.
    return join(values, "|") + '|';
}

// The establishment gives every value that the warehouse lacks.
std::string card_line(const table::IdMagaz& warehouse, const table::Zaklad& firm)
{
    // A value of nothing but blanks counts as lacking.
    const auto either = [](const std::string& own, const std::string& firms) { return blank(own) ? firms : own; };
    enum { street, house, post_code, town, phone, fax, email, parts };
    Lines address = split(warehouse.adres_mag(), ";");
    // An address with fewer than seven parts gets empty ones, so the indexes below are valid and
    // the establishment's values step in.
    address.resize(parts);
    // The slash stands only between two numbers: 12 and 3 give 12/3, 12 alone gives 12.
    const std::string firms_house = trim(firm.nr_d()) + (firm.nr_d.empty() || firm.nr_m.empty() ? "" : "/") + trim(firm.nr_m());
    const bool is_version_2 = ebi_Wersja() == 2;
    // These thirteen values must keep the order of the heading; ID_DYST stays empty. The hyphen
    // goes before the post code is cut to 5, so 00-950 becomes 00950 and loses no digit.
    return line_of({
        std::to_string(warehouse.magazyn()),
        "",
        "LATIN2", // code page 852, that of all our tables
        cut(_daj_NIP_(firm.nip()), 20),
        cut(either(warehouse.nazwa_mag(), firm.nazwa()), 100),
        cut(either(warehouse.nazwa_mag(), firm.skrot()), 50),
        either(address[town], firm.miasto()),
        cut(replaced(either(address[post_code], firm.kod()), "-", ""), 5),
        cut(either(address[street], firm.ulica()), is_version_2 ? 100 : 50),
        cut(either(address[house], firms_house), 20),
        cut(either(address[phone], firm.tel()), 20),
        cut(either(address[fax], firm.fax()), is_version_2 ? 20 : std::string::npos),
        cut(either(address[email], firm.email()), 50),
    });
}

}

bool ebi_magtxt(const WarehouseList& warehouses, std::string_view przeds, std::string_view zaklad)
{
    const std::string name = "MAG_" + part(Date::today().key(), 4) + ".TXT", path = ebi_connector.folder() + name;
    const auto fail = [&](const std::string& why) {
        return refuse({"Tworzenie kartoteki magazyno`w EBI"_t, why, "Plik: " + name + " nie zostanie utworzony !"});
    };
    table::IdMagaz warehouse{enterprise_folder(przeds)};
    table::Zaklad firm{enterprise_folder(przeds)};
    if (!open_tables({&warehouse}))
        return fail("Nie otwarta baza magazyno`w w systemie DORVA"_t);
    if (!open_tables({&firm}))
        return fail("Nie otwarta baza zakl`ado`w w systemie DORVA"_t);
    if (!firm.by_symbol.seek(przeds, zaklad))
        return fail("Brak W systemie DORVA zakl`adu nr: "_t + std::string{zaklad});
    {
        const Notice notice{"tworzenie kartoteki magazyno`w EBI: "_t + name + "..."};
        remove_files(path); // an earlier card of the day is out of date, whether or not this one succeeds
        // From here on the older card is gone, so a failure leaves the day without a card.
        Lines lines{heading};
        for (const int number : warehouses) {
            if (!warehouse.by_number.seek(przeds, zaklad, number))
                return fail("Nie znaleziono w systemie DORVA magazynu: \"" + std::to_string(number) + '"');
            lines.push_back(card_line(warehouse, firm));
        }
        if (!write_lines(path, lines)) {
            if (file_error() != disk_is_full)
                return fail("Bl`a` tworzenia pliku - kartoteki magazyno`w"_t);
            // Must come before any other work on files, because it asks file_error() again for the
            // cause.
            log_file_failure();
            return fail("Bl`a`d zapisu do pliku nagl`o`wka pliku"_t);
        }
    }
    message({"Plik magazyno`w EBI "_t + name + "(kartoteka magazyno`w)"_t, "zostal` utworzony w katalogu \\EBI DORVY."_t,
             "Przes`lij ten plik mailem do centrali EBI"_t, "przed wyeksportowaniem danych !"});
    return true;
}

}
