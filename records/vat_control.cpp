/*
 * Remembers for the current establishment the last VAT reference saved and the one before it, as
 * two keys in its own section of a settings file that the establishments share. Reads and changes
 * of a section go through with_file, which takes the folder lock, loads the file, runs the
 * caller's step and saves only if that step asks for it. A reference is checked with osp_odczyt
 * before the document is saved and noted with osp_zapisz afterwards; the other functions undo,
 * rebuild or drop the entry. A missing file is no failure: it means that nothing has been noted
 * yet.
 */
#include "records/vat_control.h"

#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/files/folder_lock.h"
#include "platform/files/ini.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/naglowek.h"

namespace dorva {

namespace {

constexpr std::string_view last = "odn_nagl", previous = "odn_n_old"; // keys of a section

std::string path()
{
    return folder_of_settings() + "odnvat1.spr";
}

// Names of sections ignore case, but "a" and "A" are two establishments.
std::string section()
{
    // An underscore marks a symbol that changes in upper case: "A" gives "Z_A" and "a" gives
    // "Z_a_". Without it both would share one section.
    return "Z_" + p_zkld() + (p_zkld() == upper(p_zkld()) ? "" : "_");
}

FolderLock take_turn()
{
    // The lock is taken on this folder, so the folder has to exist first. The lock may still fail
    // to be obtained, so callers test the result.
    make_folders(folder_of_settings());
    return FolderLock{folder_of_settings(), std::chrono::seconds{10}};
}

// The heading opens the message of whichever step fails. The other texts have defaults, so a
// caller names only those that differ.
struct Failures {
    Text heading;
    Text reading = "Bl`a`d przy odczycie zawartos`ci pliku!"_t;
    Lines writing = {"Bl`a`d przy pro`bie zapisu do pliku!"_t};
};

// Loads the file, and saves it when `work` returns true. No other station changes it meanwhile.
bool with_file(const Failures& texts, const std::function<bool(IniFile&)>& work)
{
    // The lambda runs at once, and its end releases the lock. The message comes after that, so
    // other stations need not wait until the user has read it.
    Lines failure = [&]() -> Lines {
        const FolderLock turn = take_turn();
        if (!turn)
            return {"Bl`a`d przy inicjowaniu pliku!"_t};
        // A missing file passes, so that the first save can create it. One that exists but cannot
        // be read stops here, before `work` could change and save incomplete contents.
        if (file_exists(path()) && !read_file(path()))
            return {texts.reading};
        IniFile file{path()};
        // False from `work` means "nothing to save" and counts as success; only a failed save
        // gives the writing texts.
        return !work(file) || file.save() ? Lines{} : texts.writing;
    }();
    if (failure.empty())
        return true;
    failure.insert(failure.begin(), texts.heading);
    return refuse(failure);
}

}

// Compares as numbers, not as text. With 120 saved, 121 passes, while 120 and 119 are refused,
// each with its own warning. It changes nothing in the file, so the caller must still note the
// reference with osp_zapisz.
bool osp_odczyt(std::string_view odnosnik)
{
    constexpr Text heading = "Kontrola odnos`nika VAT - odczyt z pliku."_t;
    std::string saved;
    const auto read = [&](IniFile& file) {
        saved = file.text(section(), last);
        // Only reads, so with_file must not save.
        return false;
    };
    if (file_exists(path()) && !with_file({heading}, read))
        return false;
    // With no file or no entry for this establishment there is nothing to compare, and any
    // reference passes.
    if (saved.empty() || number_from(odnosnik) > number_from(saved))
        return true;
    Lines warning = number_from(odnosnik) == number_from(saved)
                        ? Lines{heading, "Zapisywany odnos`nik do bazy NAGLOWEK.dbf jest taki sam,"_t, "jak ostatnio zapisany!"}
                        : Lines{"Kontrola odnos`nika VAT- odczyt z pliku."_t,
                                "Zapisywany odnos`nik do bazy NAGLOWEK.dbf jest mniejszy,"_t, "nix` ostatnio zapisany!"_t};
    warning.insert(warning.end(), {"Przejdz` do modul`u ZIZIVAZE i wykonaj porza`dkowanie"_t, "bazy VAT, NAGLOWEK i POZYCJE.",
                                   "Naste`pnie wcis`nij Ctrl+F2 w dowolnej ewidencji VAT."_t,
                                   "W przypadku niepowodzenia skontaktuj sie`"_t, "z producentem oprogramowania"});
    return refuse(warning);
}

bool osp_zapisz(std::string_view odnosnik)
{
    return with_file({"Kontrola odnos`nika VAT - zapis do pliku."_t, "Bl`a`d przy odczycie z pliku!"_t}, [&](IniFile& file) {
        // The old value has to be copied before the next line overwrites it. With 120 as the last,
        // saving 121 leaves 120 as the previous and 121 as the last. The order of the numbers is
        // not checked here.
        file.set(section(), previous, file.text(section(), last));
        file.set(section(), last, odnosnik);
        return true;
    });
}

bool osp_odwroc()
{
    const Failures texts{"Kontrola odnos`nika VAT - przywracanie poprzedniego zapisu."_t, "Bl`a`d przy odczycie pliku!"_t};
    return !file_exists(path()) || with_file(texts, [](IniFile& file) {
        // The previous value is copied, not moved: 120 and 121 become 120 and 120. A second call
        // therefore goes no further back.
        file.set(section(), last, file.text(section(), previous));
        return true;
    });
}

bool osp_odsw(std::optional<std::string_view> only_if_last)
{
    table::Naglowek header;
    return open_tables({&header}) && with_file({"Kontrola odnos`nika VAT - odswiex`anie wpisu"_t}, [&](IniFile& file) {
               // The condition counts only when there is a file; without one the entry is written
               // in any case. A mismatch ends without saving, and the function still returns true.
               if (only_if_last && file_exists(path()) && number_from(*only_if_last) != file.number(section(), last))
                   return false;
               look_anew();
               // The headers are searched while the lock is held, so no other station can note a
               // reference between this search and the save.
               header.by_reference.seek_last(p_przds, p_zkld);
               file.set(section(), last, str(number_from(header.odnosnik()), 6));
               return true;
           });
}

bool osp_usun(bool report_success)
{
    const Failures texts{.heading = "Kontrola odnos`nika VAT - zerowanie wpisu"_t,
                         .writing = {"Usuwanie sekcji nie powiodl`o sie`."_t, "Bl`a`d podczas zapisu do pliku.!"_t}};
    // Nothing to forget counts as success, but shows no message even with `report_success`.
    if (!file_exists(path()))
        return true;
    // Only the section of the current establishment goes; those of the others stay in the file.
    if (!with_file(texts, [](IniFile& file) { return file.remove_section(section()); }))
        return false;
    if (report_success)
        message({texts.heading, "Usuwanie sekcji powiodl`o sie`!"_t});
    return true;
}

bool osp_del_pl()
{
    if (!file_exists(path())) {
        message({"Brak pliku kontrolnego odnos`nika VAT"_t, "dla przedsie`biorstwa "_t + trim(p_przds()) + " !"});
        return true;
    }
    if (!confirm(false, "Chcesz usuna`c` plik kontrolny odnos`nika VAT?"_t))
        return false;
    // The lock is a temporary that lives to the end of this statement, so it still holds while the
    // file is removed.
    const bool removed = take_turn() && remove_files(path());
    message({"Plik kontrolny odnos`nika VAT:"_t, path(), "dla przedsie`biorstwa o numerze "_t + trim(p_przds()),
             removed ? "zostal` usunie`ty!"_t : "nie zostal` usunie`ty!"_t});
    return removed;
}

}
