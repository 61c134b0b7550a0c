// The same work through our tables and directly in SQLite: the same columns, orders and durability. A ratio above 1 means
// that the tables are slower. Build it by the preset "release": bench-tables [FOLDER]
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/table/upkeep.h"
#include "tables/kontrahe.h"
#include "tables/rozrach.h"

#include <sqlite3.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <random>

using namespace dorva;

namespace {

constexpr int records = 200'000, additions = 5'000, changes = 5'000, rounds = 5;

struct Document {
    std::string contractor, kind, number, link;
    Date issued, due;
    Money value;
};

Document document(int i)
{
    std::mt19937 random{static_cast<unsigned>(i)};
    const Date day = Date{2020, 1, 1} + static_cast<int>(random() % 1800);
    const Money value = Money::from_grosze(100 + random() % 10'000'000);
    return {fit_right(std::to_string(random() % 5000), 6),
            random() % 5 == 0 ? "FK " : "FV ",
            fit(std::to_string(i) + "/" + std::to_string(day.month()) + "/" + std::to_string(day.year()), 50),
            fit_right(std::to_string(i), 6),
            day,
            day + 14,
            value};
}

std::string link(int i)
{
    return fit_right(std::to_string(i), 6);
}

void fill(table::Rozrach& record, const Document& document)
{
    record.przeds = "   1";
    record.zaklad = "0";
    record.oper_kier = "s";
    record.kontrahent = document.contractor;
    record.dokument = document.kind;
    record.nr_dowodu = document.number;
    record.waluta = "PLN";
    record.data_dok = document.issued;
    record.data_plat = document.due;
    record.data_wpl = document.issued;
    record.wartosc = document.value;
    record.do_zaplaty = document.value;
    record.rozr_odn = document.link;
}

// SQLite

class Database {
public:
    explicit Database(const std::string& path)
    {
        check(sqlite3_open(path.c_str(), &database_));
        run("PRAGMA journal_mode=WAL");
        run("PRAGMA synchronous=FULL"); // a change survives a power cut
        run("PRAGMA cache_size=-16000");
        std::string columns;
        const table::Rozrach record;
        for (const Field* field : record.fields())
            columns += (columns.empty() ? "" : ",") + std::string{field->name()} + (field->type() == 'N' ? " INTEGER" : " TEXT");
        run("CREATE TABLE rozrach(" + columns + ")");
    }
    ~Database() { sqlite3_close_v2(database_); }

    void run(const std::string& sql) { check(sqlite3_exec(database_, sql.c_str(), nullptr, nullptr, nullptr)); }
    sqlite3_stmt* prepare(const std::string& sql)
    {
        sqlite3_stmt* statement;
        check(sqlite3_prepare_v2(database_, sql.c_str(), -1, &statement, nullptr));
        return statement;
    }
    void check(int outcome)
    {
        if (outcome != SQLITE_OK) {
            std::fprintf(stderr, "%s\n", sqlite3_errmsg(database_));
            std::exit(1);
        }
    }

private:
    sqlite3* database_;
};

constexpr const char* orders[] = {
    "przeds,zaklad,oper_kier,dokument,nr_dowodu,kontrahent,dokument_r,nr_dow_r",
    "przeds,zaklad,kontrahent,oper_kier,dokument,nr_dowodu,waluta",
    "przeds,zaklad,oper_kier,data_dok",
    "przeds,zaklad,oper_kier,data_plat",
    "przeds,zaklad,kontrahent,oper_kier,data_dok",
    "przeds,zaklad,oper_kier,dok_zewn,nr_zewn,data_zewn",
    "przeds,zaklad,dok_noty,nr_noty,kontrahent",
    "przeds,zaklad,oper_kier,data_wpl",
    "przeds,zaklad,rozr_odn",
    "przeds,zaklad,vat_odn",
    "przeds,zaklad,kontrahent,oper_kier,dokument_r,nr_dow_r",
};

void bind_text(sqlite3_stmt* statement, int number, std::string_view text)
{
    sqlite3_bind_text(statement, number, text.data(), static_cast<int>(text.size()), SQLITE_TRANSIENT);
}

std::string text(sqlite3_stmt* statement, int column)
{
    return {reinterpret_cast<const char*>(sqlite3_column_text(statement, column)),
            static_cast<std::size_t>(sqlite3_column_bytes(statement, column))};
}

// Text fields are as wide in the one as in the other.
void insert(sqlite3_stmt* statement, const table::Rozrach& record)
{
    int number = 0;
    for (const Field* field : record.fields())
        if (++number; field->type() == 'N')
            sqlite3_bind_int64(statement, number, static_cast<const MoneyField*>(field)->operator()().grosze());
        else
            bind_text(statement, number, field->as_text());
    if (sqlite3_step(statement) != SQLITE_DONE)
        std::fprintf(stderr, "%s\n", sqlite3_errmsg(sqlite3_db_handle(statement)));
    sqlite3_reset(statement);
}

// Timing

std::size_t seen = 0; // what was read counts for something

double milliseconds_of(const std::function<void()>& work)
{
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// In turns, since the machine does other things meanwhile.
void compare(const char* what, int rounds, const std::function<void(int)>& tables, const std::function<void(int)>& sqlite)
{
    double ours = 0, theirs = 0;
    for (int round = 0; round < rounds; ++round) {
        ours += milliseconds_of([&] { tables(round); });
        theirs += milliseconds_of([&] { sqlite(round); });
    }
    std::printf("%-44s %9.0f ms %9.0f ms %8.2f\n", what, ours, theirs, ours / theirs);
}

void tell(const char* what, const std::function<void()>& work)
{
    std::printf("%-44s %9.1f ms\n", what, milliseconds_of(work));
}

constexpr int contractors = 50'000, enterprises = 200;

void look_at_contractors()
{
    table::Kontrahe contractor{"."};
    Transaction change;
    if (!create_table(contractor))
        return;
    std::mt19937 random;
    for (int i = 0; i < contractors && change.append(contractor); ++i) {
        std::string name;
        while (name.size() < 8)
            name += static_cast<char>('A' + random() % 26);
        contractor.przeds = "   1";
        contractor.kontrahent = link(i);
        contractor.skrot = name;
        contractor.nazwa = name;
        contractor.miasto = name;
        contractor.nip = std::to_string(1'000'000'000 + random() % 1'000'000'000);
    }
    if (!change.commit() || !contractor.by_name.seek())
        return;
    for (Order* order : {&contractor.by_short_name, &contractor.by_name, &contractor.by_address, &contractor.by_nip})
        tell(("a letter typed in 50,000 contractors, " + std::string{order->tag()}).c_str(), [&] {
            Range found =
                contractor.by_number.range("   1").sorted_by(*order).beginning_with(order == &contractor.by_nip ? "1" : "M");
            for (int row = 0; row < 20 && found.next(); ++row)
                ++seen;
        });
}

void look_at_enterprises()
{
    const auto folder = [](int enterprise) { return "PRZEDS/P" + std::to_string(1000 + enterprise) + "/"; };
    for (int i = 0; i < enterprises; ++i) {
        make_folders(folder(i));
        table::Kontrahe contractor{folder(i)};
        if (!create_table(contractor) || contractor.by_name.seek())
            return;
    }
    close_tables();
    tell("tables of 200 enterprises opened and sought", [&] {
        for (int i = 0; i < enterprises; ++i)
            seen += table::Kontrahe{folder(i)}.by_name.seek();
    });
}

}

int main(int count, char** arguments)
{
    const std::filesystem::path folder =
        std::filesystem::path{count > 1 ? arguments[1] : std::filesystem::temp_directory_path().c_str()} / "dorva-bench";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    set_main_folder(folder.string());
    std::printf("%-44s %12s %12s %8s\n", "", "tables", "SQLite", "ratio");

    {
        table::Rozrach ours{"."};
        Database theirs{folder / "rozrach.sqlite"};
        if (!create_table(ours))
            return 1;
        std::string values;
        for (std::size_t i = 0; i < ours.fields().size(); ++i)
            values += i ? ",?" : "?";
        sqlite3_stmt* const add = theirs.prepare("INSERT INTO rozrach VALUES(" + values + ")");

        theirs.run("BEGIN");
        for (int i = 0; i < records;) {
            Transaction change;
            for (const int end = i + 10'000; i < end; ++i) {
                if (!change.append(ours))
                    return 1;
                fill(ours, document(i));
                insert(add, ours);
            }
            if (!change.commit())
                return 1;
        }
        theirs.run("COMMIT");

        compare(
            "11 orders of 200,000 records made", 1, [&](int) { ours.by_link.seek(); },
            [&](int) {
                for (std::size_t i = 0; i < std::size(orders); ++i)
                    theirs.run("CREATE INDEX o" + std::to_string(i) + " ON rozrach(" + orders[i] + ")");
            });

        const std::string five = "SELECT kontrahent,nr_dowodu,waluta,data_plat,do_zaplaty FROM rozrach ";
        sqlite3_stmt* const seek = theirs.prepare(five + "WHERE przeds=? AND zaklad=? AND rozr_odn=?");
        const auto read_ours = [&] {
            seen += ours.kontrahent().size() + ours.nr_dowodu().size() + ours.waluta().size();
            seen += static_cast<std::size_t>(ours.data_plat().empty()) + static_cast<std::size_t>(ours.do_zaplaty().grosze());
        };
        const auto read_theirs = [&](sqlite3_stmt* found) {
            seen += text(found, 0).size() + text(found, 1).size() + text(found, 2).size();
            seen += static_cast<std::size_t>(Date::from_key(text(found, 3)).empty());
            seen += static_cast<std::size_t>(sqlite3_column_int64(found, 4));
        };
        compare(
            "200,000 seeks, reading 5 fields", rounds,
            [&](int round) {
                std::mt19937 random{static_cast<unsigned>(round)};
                for (int i = 0; i < records / rounds; ++i)
                    if (ours.by_link.seek("   1", "0", link(static_cast<int>(random() % records))))
                        read_ours();
            },
            [&](int round) {
                std::mt19937 random{static_cast<unsigned>(round)};
                theirs.run("BEGIN");
                for (int i = 0; i < records / rounds; ++i) {
                    bind_text(seek, 1, "   1");
                    bind_text(seek, 2, "0");
                    bind_text(seek, 3, link(static_cast<int>(random() % records)));
                    if (sqlite3_step(seek) == SQLITE_ROW)
                        read_theirs(seek);
                    sqlite3_reset(seek);
                }
                theirs.run("COMMIT");
            });

        compare(
            "5 walks over 200,000 records in key order", rounds,
            [&](int) {
                for (Range all = ours.by_contractor_and_date.range("   1", "0"); all.next();)
                    read_ours();
            },
            [&](int) {
                sqlite3_stmt* const walk =
                    theirs.prepare(five + "WHERE przeds='   1' AND zaklad='0' ORDER BY kontrahent,oper_kier,data_dok");
                while (sqlite3_step(walk) == SQLITE_ROW)
                    read_theirs(walk);
                sqlite3_finalize(walk);
            });

        compare(
            "5,000 additions, each a change of its own", rounds,
            [&](int round) {
                for (int i = 0; i < additions / rounds; ++i) {
                    Transaction change;
                    if (!change.append(ours))
                        return;
                    fill(ours, document(records + additions / rounds * round + i));
                    if (!change.commit())
                        return;
                }
            },
            [&](int round) {
                auto record = detached(ours);
                record.clear();
                for (int i = 0; i < additions / rounds; ++i) {
                    fill(record, document(records + additions / rounds * round + i));
                    insert(add, record);
                }
            });

        compare(
            "5,000 changes of an amount", rounds,
            [&](int round) {
                for (int i = 0; i < changes / rounds; ++i) {
                    Transaction change;
                    if (!ours.by_link.seek("   1", "0", link(i * 7 + round)) || !change.lock(ours))
                        return;
                    ours.do_zaplaty -= Money::from_grosze(1);
                    if (!change.commit())
                        return;
                }
            },
            [&](int round) {
                sqlite3_stmt* const update = theirs.prepare(
                    "UPDATE rozrach SET do_zaplaty=do_zaplaty-1 WHERE przeds='   1' AND zaklad='0' AND rozr_odn=?");
                for (int i = 0; i < changes / rounds; ++i) {
                    bind_text(update, 1, link(i * 7 + round));
                    sqlite3_step(update);
                    sqlite3_reset(update);
                }
                sqlite3_finalize(update);
            });
        sqlite3_finalize(add);
        sqlite3_finalize(seek);

        std::printf("\n");
        const auto screenful = [](Range range) {
            for (int row = 0; row < 20 && range.next(); ++row)
                ++seen;
        };
        const Range all = ours.by_date.range("   1", "0", "s");
        const Range year =
            ours.by_date.range_between({"   1", "0", "s", Date{2022, 1, 1}}, {"   1", "0", "s", Date{2022, 12, 31}});
        tell("count of 200,000", [&] { seen += all.count(); });
        tell("count of a year", [&] { seen += year.count(); });
        tell("screenful of a year, sorted by number", [&] { screenful(year.sorted_by(ours.by_number)); });
        tell("screenful of 1 in 100, by a condition",
             [&] { screenful(all.where([&] { return ours.do_zaplaty().grosze() % 100 == 0; })); });
    }
    look_at_contractors();
    look_at_enterprises();
    close_tables();
    std::filesystem::remove_all(folder);
    return seen == 0;
}
