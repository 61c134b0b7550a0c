// How fast the settlement register answers with 200,000 documents of 5,000 contractors: bench-register FOLDER. The folder
// holds a new installation (dorva-setup FOLDER); it gets the documents when it has none, and can be looked at afterwards.
#include "enterprise/enterprise_parameters.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "settlements/offsets/marking.h"
#include "settlements/payments/payment_register.h"
#include "settlements/register/amounts.h"
#include "settlements/register/register_screen.h"
#include "settlements/register/registration.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "suite/program.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"
#include "tables/przeds.h"

#include <algorithm>
#include <chrono>
#include <iostream>
#include <random>
#include <stdexcept>

using namespace dorva;

namespace {

constexpr int documents = 200'000, contractors = 5'000, days = 1'100;

std::mt19937 chance{1};
int any(int below)
{
    return std::uniform_int_distribution{0, below - 1}(chance);
}

void demand(bool done)
{
    if (!done)
        throw std::runtime_error{"the data cannot be written"};
}

void add_contractors()
{
    constexpr Text names[]{"Kowalski"_t, "Nowak"_t, "Zielin`ski"_t, "Wo`jcik"_t, "Lis"_t, "Maj"_t, "Sowa"_t, "Zaja`c"_t};
    constexpr Text kinds[]{"Hurtownia"_t, "Sklep"_t, "Zakl`ad"_t, "Biuro"_t, "Transport"_t};
    constexpr Text towns[]{"Warszawa"_t, "Krako`w"_t, "Gdan`sk"_t, "Poznan`"_t, "L`o`dz`"_t};
    Transaction change;
    for (int i = 1; i <= contractors; ++i) {
        demand(change.append(kontrahe));
        const std::string name = names[any(std::size(names))];
        kontrahe.przeds = p_przds();
        kontrahe.kontrahent = str(i, 6);
        kontrahe.wybrany = true;
        kontrahe.skrot = upper(first(name, 5)) + str(i);
        kontrahe.nazwa = kinds[any(std::size(kinds))] + " " + name + " " + str(i);
        kontrahe.numer = str(i);
        kontrahe.miasto = towns[any(std::size(towns))];
        kontrahe.ulica = "Polna " + str(any(99) + 1);
        kontrahe.nip = "521" + str_zero(i, 7);
        kontrahe.blokada = any(20) ? 0 : any(4);
    }
    demand(change.commit());
}

// The first contractors have the most documents. What is older than two months is paid, but for a few.
void add_document(Transaction& change, int number)
{
    demand(change.append(rozrach));
    const int age = (documents - number) / (documents / days);
    const bool is_sale = any(3) != 0, is_foreign = any(15) == 0, is_correction = any(40) == 0;
    const double share = any(1000) / 1000.0;
    const Money value = Money::from_grosze(any(1'000'000) + 100);
    rozrach.przeds = p_przds();
    rozrach.zaklad = p_zkld();
    rozrach.oper_kier = is_sale ? "s" : "z";
    rozrach.kontrahent = str(1 + static_cast<int>(share * share * any(contractors)), 6);
    rozrach.dokument = is_correction ? (is_sale ? "Kf" : "Ko") : is_foreign ? (is_sale ? "Fe" : "Fw") : is_sale ? "Fa" : "Fo";
    rozrach.nr_dowodu = str(number) + "/" + (Date::today() - age).year_key();
    rozrach.waluta = is_foreign ? "EUR" : "PLN";
    rozrach.data_dok = Date::today() - age;
    rozrach.data_wpl = rozrach.data_dok;
    rozrach.data_plat = rozrach.data_dok() + 14;
    rozrach.wartosc = is_correction ? -value : value;
    rozrach.do_zaplaty = rozrach.wartosc;
    rozrach.rozr_odn = str(number, 6);
    if (any(age > 60 ? 100 : 3) == 0)
        return;
    demand(change.append(platnosc));
    platnosc.kwota = rozrach.wartosc;
    platnosc.data_zapl = rozrach.data_plat;
    settle(platnosc, rozrach);
}

void add_documents()
{
    constexpr int at_once = 20'000;
    for (int done = 0; done < documents; done += at_once) {
        Transaction change;
        for (int i = 1; i <= at_once; ++i)
            add_document(change, done + i);
        demand(change.commit());
    }
}

// An offset of 200 new documents of the contractor who has the most.
Offset big_offset()
{
    Offset offset{
        .dokument = "Km ", .nr_dowodu = str(static_cast<int>(rozrach.count())), .data_komp = Date::today(), .waluta = "PLN"};
    for (OffsetSide& side : offset.sides)
        for (side.kontrahent = "     1"; side.tab_dok.size() < 100;) {
            SettlementEntry invoice;
            invoice.dokument = side.oper_kier == "s" ? "Fa " : "Fo ";
            invoice.nr_dowodu = "K" + str(static_cast<int>(rozrach.count()));
            invoice.kontrahent = side.kontrahent;
            invoice.wartosc = round2(100);
            invoice.data_dok = invoice.data_plat = Date::today();
            demand(zapis_rozr(invoice));
            side.tab_dok.push_back(as_marked(rozrach));
        }
    offset.kwota = sum_of(offset.sides[0].tab_dok);
    return offset;
}

// Types keys, and tells for each how long it takes until the screen waits for the next one.
class Typist {
public:
    void look_through(std::string_view title, int order, int status)
    {
        std::cout << title << '\n';
        rr_order = order;
        rr_zapldok = status;
        console_.look([this] { tell("opens"); });
        const std::pair<const char*, int> keys[]{
            {"down", key::down},       {"page down", key::page_down}, {"last row", key::ctrl_page_down},
            {"page up", key::page_up}, {"a character", '2'},          {"first row", key::ctrl_page_up},
        };
        for (const auto& [name, key] : keys)
            console_.press({key}).look([this, name = name] { tell(name); });
        console_.press({key::esc});
        begin_ = std::chrono::steady_clock::now();
        rozr_ind();
    }

    void open(std::string_view what, const std::function<void()>& screen)
    {
        console_.look([=, this] { tell(what); }).press({key::esc});
        begin_ = std::chrono::steady_clock::now();
        screen();
    }

    void wait_for(std::string_view what, const std::function<bool()>& work)
    {
        begin_ = std::chrono::steady_clock::now();
        demand(work());
        tell(what);
    }

private:
    void tell(std::string_view what)
    {
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin_;
        std::cout << str(taken.count(), 10, 1) << " ms  " << what << '\n';
        begin_ = std::chrono::steady_clock::now();
    }

    ScriptedConsole console_;
    std::chrono::steady_clock::time_point begin_;
};

}

int main(int count, char** arguments)
{
    Typist typist;
    set_main_folder(count > 1 ? arguments[1] : ".");
    set_folders();
    qenconfig = std::string{program::settlements};
    table::Przeds enterprise;
    demand(enterprise.by_number.seek(p_przds) && make_current(enterprise, p_zkld(), Date::today()));
    p_query = 1;
    if (rozrach.count() == 0) {
        add_contractors();
        add_documents();
    }
    typist.look_through("All documents by date", 1, 1);
    typist.look_through("Unpaid documents by number", 2, 2);
    typist.look_through("Overdue documents by date", 1, 3);
    typist.look_through("Contractors, those with the most documents first", 10, 1);
    typist.look_through("Contractors with their overdue documents", 10, 3);

    std::cout << "Payments and offsets\n";
    Offset offset = big_offset();
    typist.open("the payments of all contractors open", [] { Plat_przej("s"); });
    typist.open("the documents to mark open", [&] { zaznacz_dokumenty(offset.sides[0]); });
    typist.wait_for("an offset of 200 documents is saved", [&] { return save_offset(offset); });
}
