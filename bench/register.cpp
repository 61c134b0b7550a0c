/*
 * Builds a register that resembles a firm's real one, with uneven contractors, foreign currency,
 * corrections and mostly paid documents, and times how fast its views open. The data come from a
 * generator with a fixed seed, and dates are counted back from today. After the views, an offset
 * of 200 new documents is prepared, and the lists of payments and of documents to mark are opened
 * before it is saved. Each screen finds its closing key already in the queue.
 */
#include "bench/bench.h"

#include "settlements/offsets/marking.h"
#include "settlements/payments/payment_register.h"
#include "settlements/register/amounts.h"
#include "settlements/register/register_screen.h"
#include "settlements/register/registration.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"

#include <random>

namespace dorva::bench {

namespace {

constexpr int documents = 200'000, contractors = 5'000, days = 1'100;

// The fixed seed repeats the same sequence in every run. Adding or moving a call of any changes
// all data made after it.
std::mt19937 chance{1};
// Gives 0 to below - 1, so any(20) == 0 holds about once in twenty. below must be at least 1.
int any(int below)
{
    return std::uniform_int_distribution{0, below - 1}(chance);
}

void add_contractors()
{
    constexpr Text names[]{"Kowalski"_t, "Nowak"_t, "Zielin`ski"_t, "Wo`jcik"_t, "Lis"_t, "Maj"_t, "Sowa"_t, "Zaja`c"_t};
    constexpr Text kinds[]{"Hurtownia"_t, "Sklep"_t, "Zakl`ad"_t, "Biuro"_t, "Transport"_t};
    constexpr Text towns[]{"Warszawa"_t, "Krako`w"_t, "Gdan`sk"_t, "Poznan`"_t, "L`o`dz`"_t};
    add(kontrahe, contractors, [&](int number) {
        const std::string name = names[any(std::size(names))];
        kontrahe.kontrahent = str(number, 6);
        kontrahe.wybrany = true;
        // The number at the end keeps the short names apart, though there are only eight surnames.
        kontrahe.skrot = upper(first(name, 5)) + str(number);
        kontrahe.nazwa = kinds[any(std::size(kinds))] + " " + name + " " + str(number);
        kontrahe.numer = str(number);
        kontrahe.miasto = towns[any(std::size(towns))];
        kontrahe.ulica = "Polna " + str(any(99) + 1);
        kontrahe.nip = "521" + str_zero(number, 7);
        // Nineteen in twenty get 0 at once and the rest draw from 0 to 3, so about one contractor
        // in 27 has a value other than 0.
        kontrahe.blokada = any(20) ? 0 : any(4);
    });
}

// The first contractors have the most documents. What is older than two months is paid, but for a few.
void add_document(int number)
{
    // The division gives 181 documents a day. Number 1 is therefore 1,104 days old and number
    // 200,000 is from today: higher numbers are never older.
    const int age = (documents - number) / (documents / days);
    const bool is_sale = any(3) != 0, is_foreign = any(15) == 0, is_correction = any(40) == 0;
    // Squared below, which pulls the choice towards low numbers: a share of 0.5 with a draw of
    // 4,000 gives contractor 1,001 instead of 2,001.
    const double share = any(1000) / 1000.0;
    // From 1.00 to 10,000.99, never zero, so the sign set below for a correction always shows.
    const Money value = Money::from_grosze(any(1'000'000) + 100);
    rozrach.oper_kier = is_sale ? "s" : "z";
    rozrach.kontrahent = str(1 + static_cast<int>(share * share * any(contractors)), 6);
    // Correction is tested first, so a corrected document in EUR still gets Kf or Ko, not Fe or
    // Fw.
    rozrach.dokument = is_correction ? (is_sale ? "Kf" : "Ko") : is_foreign ? (is_sale ? "Fe" : "Fw") : is_sale ? "Fa" : "Fo";
    rozrach.nr_dowodu = str(number) + "/" + (Date::today() - age).year_key();
    rozrach.waluta = is_foreign ? "EUR" : "PLN";
    rozrach.data_dok = Date::today() - age;
    rozrach.data_wpl = rozrach.data_dok;
    rozrach.data_plat = rozrach.data_dok() + 14;
    rozrach.wartosc = is_correction ? -value : value;
    rozrach.do_zaplaty = rozrach.wartosc;
    rozrach.rozr_odn = str(number, 6);
    // Of documents older than 60 days 99 in 100 are paid, of the younger two in three.
    if (any(age > 60 ? 100 : 3) != 0)
        add(platnosc, 1, [](int) {
            // Pays the whole value on the due date. For a correction the amount is negative like
            // the document itself.
            platnosc.kwota = rozrach.wartosc;
            platnosc.data_zapl = rozrach.data_plat;
            settle(platnosc, rozrach);
        });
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
            // The count grows with every document saved, so each gets a new number, and the K
            // keeps it apart from the numbers of the bulk data.
            invoice.nr_dowodu = "K" + str(static_cast<int>(rozrach.count()));
            invoice.kontrahent = side.kontrahent;
            invoice.wartosc = round2(100);
            invoice.data_dok = invoice.data_plat = Date::today();
            demand(zapis_rozr(invoice));
            // Must follow the save directly, as it takes the record that rozrach stands on.
            side.tab_dok.push_back(as_marked(rozrach));
        }
    // Each side holds 100 documents of 100, or 10,000, so the sum of one side serves as the amount
    // of the offset.
    offset.kwota = sum_of(offset.sides[0].tab_dok);
    return offset;
}

void run(ScriptedConsole& console)
{
    start(program::settlements, Date::today());
    add_contractors();
    add(rozrach, documents, add_document);
    // Done before the views, so that making the orders of the payments does not count in the first
    // of them.
    make_orders(platnosc);

    const struct {
        const char* what;
        int order, status;
    } views[]{
        {"all documents by date open", 1, 1},
        {"unpaid documents by number open", 2, 2},
        {"overdue documents by date open", 1, 3},
        {"contractors with all their documents open", 10, 1},
        {"contractors with their overdue documents open", 10, 3},
    };
    for (const auto& [what, order, status] : views) {
        // Both settings have to be in place before rozr_ind opens the view that they choose.
        rr_order = order;
        rr_zapldok = status;
        console.look(lap(what, at_once));
        move_about(console, "the slowest key there", for_a_key, '2');
        console.press({key::esc});
        start_watch();
        rozr_ind();
    }

    // Made after the views were timed, so its 200 unpaid documents are not in them.
    Offset offset = big_offset();
    // Queued before the call, which would otherwise wait for a key and not return.
    console.press({key::esc});
    measure("the payments of all contractors open", at_once, [] { Plat_przej("s"); });
    console.press({key::esc});
    measure("the documents to mark open", at_once, [&] { zaznacz_dokumenty(offset.sides[0]); });
    measure("an offset of 200 documents is saved", 200ms, [&] { demand(save_offset(offset)); });
}

const Benchmark benchmark{"200,000 documents of 5,000 contractors, most of them paid", run};

}

}
