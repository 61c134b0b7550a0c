// How long a track-and-trace report takes, and what a payment pays for the reporting while it is off:
// bench-track_trace FOLDER. The folder holds a new installation (dorva-setup FOLDER).
#include "enterprise/enterprise_parameters.h"
#include "exchange/track_trace/activation.h"
#include "exchange/track_trace/cash_receipt.h"
#include "exchange/track_trace/report.h"
#include "exchange/track_trace/settings.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "tables/kasa_obr.h"
#include "tables/kontrahe.h"
#include "tables/matgrupy.h"
#include "tables/naglowek.h"
#include "tables/pozycje.h"
#include "tables/przeds.h"
#include "tables/stan_mag.h"
#include "tables/zaklad.h"

#include <chrono>
#include <iostream>
#include <stdexcept>

using namespace dorva;

namespace {

const Date day{2024, 5, 15};
const std::string reference = "     1";

void demand(bool done)
{
    if (!done)
        throw std::runtime_error{"the data cannot be written"};
}

void add_goods_issue(int lines)
{
    table::Zaklad firm;
    table::Kontrahe contractor;
    table::Naglowek document;
    table::Pozycje line;
    table::StanMag card;
    table::Matgrupy member;
    Transaction change;
    const auto append = [&](auto& record) {
        demand(change.append(record));
        record.przeds = p_przds();
        record.zaklad = p_zkld();
    };
    demand(firm.all().first() && change.lock(firm) && contractor.all().first() && change.lock(contractor));
    firm.kod = contractor.kod = "00950";
    contractor.miasto = "Warszawa";
    contractor.eu_id = "EO1";
    append(document);
    document.odnosnik = reference;
    document.kontrahent = contractor.kontrahent;
    document.data_dost = day;
    for (int number = 1; number <= lines; ++number) {
        append(line);
        append(card);
        append(member);
        line.odnosnik = reference;
        line.nr_poz = str(number, 5);
        line.material = card.material = member.material = "P" + str(number);
        card.filt = "11";
        member.grupa = "TYT";
    }
    demand(change.commit());
}

void measure(std::string_view what, int times, const std::function<void()>& work)
{
    const auto begin = std::chrono::steady_clock::now();
    for (int i = 0; i < times; ++i)
        work();
    const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
    std::cout << str(taken.count() / times, 10, 2) << " ms  " << what << '\n';
}

}

int main(int count, char** arguments)
{
    ScriptedConsole console;
    set_main_folder(count > 1 ? arguments[1] : ".");
    set_folders();
    table::Przeds enterprise;
    demand(enterprise.by_number.seek(p_przds) && make_current(enterprise, p_zkld(), day));
    add_goods_issue(1000);

    table::KasaObr receipt;
    measure("the reporting of a payment, switched off", 1000, [&] {
        ttr_ini(false);
        report_cash_receipt(receipt);
    });
    ttr_init = true;
    ttr_grtyt = "TYT";
    ttr_mh_id = 1;
    ttr_mh_naz = "Hurtownia";
    measure("a report of 1,000 lines", 5, [] {
        TTrace report{{.type = "Wz", .odnosnik = reference}};
        demand(report.ZrobDok() && !report.DokJson().empty());
    });
}
