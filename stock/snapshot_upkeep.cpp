#include "stock/snapshot_upkeep.h"

#include "platform/console/dialog.h"
#include "platform/files/ini.h"
#include "platform/table/upkeep.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/standzien.h"

namespace dorva {

namespace {

Lines files_between(Lines files, const std::string& from, const std::string& to)
{
    const auto place = [&](const std::string& name) {
        return std::ranges::find(files, upper(trim(name)), [](const std::string& file) { return upper(file); });
    };
    const auto begin = place(from) == files.end() ? files.begin() : place(from);
    const auto end = place(to) == files.end() ? files.end() : place(to) + 1;
    return {begin, std::max(begin, end)};
}

// False, with a message, when the table stays as it was.
bool put_in_order(const std::string& file, bool packs)
{
    const std::string stem = first(file, file.rfind('.')), index = table::Standzien::folder() + stem + ".cdx";
    table::Standzien month{stem};
    const Reindexed result = packs && !pack(month) ? Reindexed::table_in_use : reindex(month);
    if (result == Reindexed::table_in_use)
        message({"Baza " + file + " otwarta w trybie dzielonym.", "Brak mox`liwos`ci przeindeksowania !"_t});
    else if (result == Reindexed::index_stays)
        message({"Brak mox`liwos`ci indeksowania bazy: "_t + file + ".", "Plik indeksowy o nazwie:",
                 index.size() > 50 ? "..." + part(index, index.size() - 45) : index, "jest aktualnie ux`ywany (otwarty) !"_t});
    return result == Reindexed::done;
}

}

bool reind_stdz(const SnapshotUpkeep& upkeep)
{
    const std::string folder = table::Standzien::folder();
    if (!folder_exists(folder))
        return refuse({"Brak katalogu \"STAN2DZ\" zawieraja`cego bazy ze stanami"_t,
                       "magazynowymi \"na dzien`\" dla przedsie`biorstwa !"_t});
    if (upkeep.czy_pytac &&
        !confirm(true, "Czy przeprowadzic` porza`dkowanie "_t + (upkeep.kompres ? "i kompresje` "_t : ""_t) + "baz danych ?",
                 {"Jest to operacja dl`ugotrwal`a !"_t}))
        return false;
    const Lines all = files_like(folder + "*.dbf"), files = files_between(all, upkeep.odkad, upkeep.dokad);
    if (all.empty()) {
        message("Brak baz do indeksowania!");
        return true;
    }

    const bool is_single = !blank(upkeep.odkad) && upper(trim(upkeep.odkad)) == upper(trim(upkeep.dokad));
    bool all_done = true;
    {
        const Notice notice{"Przedsie`biorstwo: "_t + trim(p_nazwa_p()) + "(" + trim(p_przds()) + ")", "Porza`dkowanie"_t};
        Progress progress;
        for (std::size_t done = 0; done < files.size(); ++done) {
            if (!is_single && progress.interrupted())
                return false;
            progress.show(done, files.size(), "Baza: " + files[done]);
            all_done &= put_in_order(files[done], upkeep.kompres);
        }
    }
    if (all_done && !is_single)
        message("Operacja zostal`a zakon`czona pomys`lnie !"_t);
    return true;
}

bool del_stdz_k()
{
    const std::string folder = table::Standzien::folder();
    close_tables();
    for (const std::string& file : files_like(folder + "*.*"))
        if (!remove_files(folder + file))
            return refuse({"Katalog: \"" + shortened(folder, 50) + '"', "Nie usunie`to pliku: \""_t + file + "\"!"});
    remove_folder(folder);
    return true;
}

bool zapisz_czas(double start, double end)
{
    IniFile times{"czas.ini"};
    times.set("czas", "poczatek", start);
    times.set("czas", "koniec", end);
    times.set("czas", "roznica", end - start);
    return times.save();
}

}
