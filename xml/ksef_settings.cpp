/*
 * Hands the current operator and enterprise to the client through an ini file, and judges from
 * that same file whether the hand-over is complete. zap2ksini gathers the values and ksf_ini_tworz
 * writes them under the folder lock; ksf_mozna reads them back without it, so it sees a change
 * only after a write has succeeded. One setting of the client's own is read and saved apart from
 * this, and Przeds2KSeF looks an enterprise up in the list the client keeps.
 */
#include "xml/ksef_settings.h"

#include "platform/files/files.h"
#include "platform/files/folder_lock.h"
#include "platform/files/ini.h"
#include "platform/text/number.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "suite/operator.h"
#include "suite/parameters.h"
#include "tables/przeds.h"

namespace dorva {

namespace {

const std::string hand_over_file = ksef_folder + "ksef.ini", client_settings_file = ksef_folder + "KSeFKlient.ini";

// Empty when nothing is lacking.
std::string what_is_lacking()
{
    // Only the first thing lacking is told, in the order of the tests below.
    const auto values = ksf_ini_czytaj();
    if (!values)
        return "Brak pliku: " + from_utf8(real_path(hand_over_file));
    if (values->user == "")
        return "Nie okres`lono ux`tkownika programu."_t;
    if (values->przeds == "")
        return "Nie okres`lono domys`lnego przedsie`biorstwa programu."_t;
    if (values->user_id < 0)
        return "Nie okres`lono ux`tkownika programu (brak id ux`ytkownika)."_t;
    if (values->nip == "")
        return "Nie okres`lono NIP przedsie`biorstwa."_t;
    return values->environment == "" ? "Nie okres`lono s`rodowiska KSeF."_t : ""_t;
}

// A line of the client's list begins with the enterprise's number in quotes.
std::string wytnij_przeds(const std::string& line)
{
    // With `"12";"X"` the part after the first quote is 12; a line without quotes gives an empty
    // text.
    const Lines parts = split(line, "\"");
    return parts.size() > 1 ? parts[1] : "";
}

}

bool ksf_ini_tworz(const KsefHandOver& values)
{
    // Held until the return, so that it covers the save as well.
    const FolderLock alone{ksef_folder};
    if (!alone)
        return false;
    IniFile file{hand_over_file};
    const auto write = [&](std::string_view key, const std::optional<std::string>& value) {
        // An absent value leaves its key alone, while an empty one is written.
        if (value)
            file.set("Dorva", key, trim(*value));
    };
    write("Uzytkownik", values.user);
    write("Przeds", values.przeds);
    if (values.user_id)
        write("IdUzytkownik", str(*values.user_id));
    write("PrzedsNIP", values.nip);
    write("Katalog", main_folder());
    file.set("KSeF", "Katalog", real_path(ksef_folder));
    write("SrodowiskoKSeF", values.environment);
    return file.save();
}

std::optional<KsefHandOver> ksf_ini_czytaj()
{
    if (!file_exists(hand_over_file))
        return {};
    const IniFile file{hand_over_file};
    const auto text = [&](std::string_view key) { return file.text("Dorva", key); };
    // Clamped before the cast, since a double beyond the range of int has no defined conversion:
    // -5 becomes -1, 3e9 becomes 1e9.
    const int id = static_cast<int>(std::clamp(file.number("Dorva", "IdUzytkownik", -1), -1.0, 1e9));
    return KsefHandOver{text("Uzytkownik"), text("Przeds"), id, text("PrzedsNIP"), text("SrodowiskoKSeF")};
}

bool zap2ksini()
{
    table::Przeds enterprise;
    if (!enterprise.by_number.seek(p_przds))
        enterprise.by_number.range().first();
    const std::optional<int> id = operator_id(); // an unknown operator gets nobody's identity
    // Without an operator the empty name and -1 are written too, so ksf_mozna then refuses.
    return ksf_ini_tworz({id ? qenoperator() : "", enterprise.przeds(), id.value_or(-1), without(" -/\\", enterprise.nip()),
                          enterprise.ksef_srod()});
}

bool ksf_mozna(bool tells_why)
{
    const std::string lacking = what_is_lacking();
    // When `tells_why` is false, refuse is not reached.
    return lacking.empty() || (tells_why && refuse({lacking}));
}

void KSeF_ini()
{
    ksf_sprxsd = IniFile{client_settings_file}.number("Default", "KsefSprXSD");
}

void KSeF_zapisz()
{
    IniFile file{client_settings_file};
    file.set("Default", "KsefSprXSD", ksf_sprxsd());
    file.save();
}

void KSeF_rel()
{
    ksf.release();
}

bool Przeds2KSeF(std::optional<std::string_view> number)
{
    const std::string folder = trim(ksf_ksefklient());
    if (folder.empty())
        return refuse({"Nie okres`lono katalogu DANE programu KSeFKlient.exe!"_t});
    if (!folder_exists(folder))
        return refuse({"Nie znaleziono katalogu DANE programu KSeFKlient.exe.",
                       "Wprowadz` katalog w parametrach KSeF w module ZIZIVAZE"_t});
    table::Przeds enterprise{przeds};
    if (number)
        enterprise.by_number.seek(*number);
    // A list that can't be read counts as empty: the answer is false, with no message.
    const Lines known = read_lines(folder + "\\PRZEDS_IMP.csv").value_or(Lines{});
    // Whole numbers are compared, so 1 does not match 12.
    return enterprise.at_record() && std::ranges::count(known, trim(enterprise.przeds()), wytnij_przeds) > 0;
}

}
