// How long the balance and the lists take: bench-lists FOLDER [DOCUMENTS]. The folder holds a new installation (dorva-setup
// FOLDER); it gets 200,000 documents of 5,000 contractors, every fiftieth a correction, and a payment for each invoice.
#include "settlements/reports/lists.h"
#include "enterprise/enterprise_parameters.h"
#include "platform/console/dialog.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "settlements/register/amounts.h"
#include "settlements/reports/balance.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "suite/program.h"
#include "tables/przeds.h"

#include <sqlite3.h>

#include <chrono>
#include <iostream>
#include <stdexcept>

using namespace dorva;

namespace {

constexpr int contractors = 5'000, in_one_change = 10'000;
const Date first_day{2024, 1, 1}, past_day{2024, 11, 30};

void demand(bool done)
{
    if (!done)
        throw std::runtime_error{"the benchmark has failed"};
}

void add_contractors()
{
    Transaction change;
    for (int number = 1; number <= contractors; ++number) {
        demand(change.append(kontrahe));
        kontrahe.przeds = p_przds();
        kontrahe.kontrahent = str(number, 6);
        kontrahe.skrot = "K" + str(number);
    }
    demand(change.commit());
}

void add_document(Transaction& change, int number, int documents)
{
    const bool corrects = number % 50 == 0;
    const int invoice = corrects ? number - 1 : number;
    demand(change.append(rozrach));
    rozrach.przeds = p_przds();
    rozrach.zaklad = p_zkld();
    rozrach.oper_kier = "s";
    rozrach.kontrahent = str(1 + invoice % contractors, 6);
    rozrach.dokument = corrects ? "Kf" : "Fa";
    rozrach.nr_dowodu = str(number, 7);
    rozrach.waluta = invoice % 10 == 3 ? "EUR" : "PLN";
    rozrach.data_dok = first_day + number * 365 / documents;
    rozrach.wartosc = round2(corrects ? -100 : 1000 + number % 97);
    rozrach.do_zaplaty = rozrach.wartosc;
    rozrach.rozr_odn = str(number, 6);
    if (corrects) {
        rozrach.dokument_r = "Fa";
        rozrach.nr_dow_r = str(invoice, 7);
        return;
    }
    demand(change.append(platnosc));
    platnosc.data_zapl = rozrach.data_dok() + number % 30;
    platnosc.kwota = round2(400);
    settle(platnosc, rozrach);
}

// The same rows in SQLite, with an index that holds all that the query needs of the payments.
class Rival {
public:
    Rival()
    {
        demand(sqlite3_open(real_path("rival.sqlite").c_str(), &database_) == SQLITE_OK);
        run("begin; drop table if exists documents; drop table if exists payments;"
            "create table documents(side, contractor, symbol, number, currency, day, value, link);"
            "create table payments(link, day, amount)");
        const auto quoted = [](const Field& field) { return "'" + field.as_text() + "',"; };
        for (Range all = rozrach.all(); all.next();)
            run("insert into documents values(" + quoted(rozrach.oper_kier) + quoted(rozrach.kontrahent) +
                quoted(rozrach.dokument) + quoted(rozrach.nr_dowodu) + quoted(rozrach.waluta) + quoted(rozrach.data_dok) +
                std::to_string(rozrach.wartosc().grosze()) + ",'" + rozrach.rozr_odn() + "')");
        for (Range all = platnosc.all(); all.next();)
            run("insert into payments values(" + quoted(platnosc.rozr_odn) + quoted(platnosc.data_zapl) +
                std::to_string(platnosc.kwota().grosze()) + ")");
        run("create index by_link on payments(link, day, amount); commit");
    }
    ~Rival() { sqlite3_close(database_); }

    SideTotals balance(Date day)
    {
        run("select currency, sum(value - (select coalesce(sum(amount), 0) from payments p where p.link = d.link and p.day <= '" +
            day.key() + "')) from documents d where day between '" + first_day.key() + "' and '" + day.key() +
            "' group by side, currency");
        return totals_;
    }

private:
    void run(const std::string& sql)
    {
        const auto take = [](void* totals, int, char** values, char**) {
            (*static_cast<SideTotals*>(totals))[values[0]].receivable = Money::from_grosze(std::stoll(values[1]));
            return 0;
        };
        demand(sqlite3_exec(database_, sql.c_str(), take, &totals_, nullptr) == SQLITE_OK);
    }

    sqlite3* database_ = nullptr;
    SideTotals totals_;
};

}

int main(int count, char** arguments)
{
    ScriptedConsole console;
    set_main_folder(count > 1 ? arguments[1] : ".");
    const int documents = count > 2 ? std::stoi(arguments[2]) : 200'000;
    set_folders();
    qenconfig = std::string{program::settlements};
    table::Przeds enterprise;
    demand(enterprise.by_number.seek(p_przds) && make_current(enterprise, p_zkld(), {2024, 12, 31}));
    if (rozrach.count() == 0) {
        add_contractors();
        for (int number = 0; number < documents;) {
            Transaction change;
            for (int i = 0; i < in_one_change; ++i)
                add_document(change, ++number, documents);
            demand(change.commit());
        }
    }
    Rival rival;

    auto begin = std::chrono::steady_clock::now();
    const auto tell = [&](std::string_view what) {
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
        std::cout << str(taken.count(), 10, 1) << " ms  " << what << '\n';
        begin = std::chrono::steady_clock::now();
    };
    const BalanceTerms terms{.period = days_of_working_year(), .day = past_day};
    for (int round = 0; round < 3; ++round) {
        Progress progress;
        SideTotals ours = balance_of("", terms, progress);
        tell("the balance of all contractors on a past day");
        for (const auto& [currency, sides] : rival.balance(past_day))
            demand(ours[currency].receivable == sides.receivable);
        tell("the same from SQLite");
        balance_of("    17", terms, progress);
        tell("the balance of one contractor");
    }

    const auto print = [&](std::string_view what) {
        console.press({key::ctrl_w}).look([&] { begin = std::chrono::steady_clock::now(); });
        console.press({key::ctrl_w}).answer("Plik tekstowy").press({key::ctrl_w}).look([=] { tell(what); });
        console.press({key::enter, key::esc});
    };
    remove_files("wydruki/*");
    print("the list of all documents, to a file");
    g_rozrach(SettlementList::documents, "s");
    console.press({key::ctrl_w, key::f7, key::down, key::down, key::ins, key::enter});
    print("the list of one marked contractor, to a file");
    g_rozrach(SettlementList::documents_by_contractor, "s");
}
