/*
 * Checks how movements of packaging are added up for a contractor and then for an item in a
 * warehouse, up to the printed table. fun_matka gives a contractor's balance, fun_dziecko adds the
 * movements one by one to the summary, and daj_konc_wydruk shows and prints what has been
 * gathered, so it comes last.
 */
#include "contractors/packaging.h"
#include "tests/stock/sales_program.h"
#include "tests/support/printed.h"

namespace {

using Packaging = SalesProgram;

TEST_F(Packaging, IsSummedByItemAndWarehouseAndPrinted)
{
    const auto moved = [](int contractor, std::string item, double quantity, double price, Fields::value_type other = {"", ""}) {
        Fields values{other}; // it wins over the usual warehouse
        // insert leaves keys that are already present alone, which is why other goes in first.
        values.insert({{"kontrahent", str(contractor, 6)},
                       {"opakowanie", item},
                       {"magazyn", "1"},
                       {"ilosc", str(quantity)},
                       {"cena", str(price)},
                       {"cena_sp", str(2 * price)}});
        put<table::KntOpak>(values);
    };
    moved(1, "PALETA", 10, 20), moved(1, "KAPSEL", 1, 0.004), moved(1, "KAPSEL", 1, 0.004);
    moved(2, "PALETA", -3, 20), moved(2, "PALETA", 1, 20, {"magazyn", "2"}), moved(2, "PALETA", 9, 20, {"zaklad", "A"});
    moved(3, "PALETA", 9, 20, {"transakcja", "     1"}), moved(3, "PALETA", 9, 20, {"odnosnik", "     1"});
    put<table::StanMag>({{"material", "PALETA"}, {"magazyn", "1"}, {"nazwa_mat", "Europaleta"}});

    table::SumOpak summary;
    daj_konc_wydruk(summary); // shows nothing
    table::KntOpak movement;
    table::StanMag card;
    Lines balances;
    int with_card = 0;
    for (const int contractor : {1, 2, 3})
        if (const auto balance = fun_matka(movement, str(contractor, 6))) {
            balances.push_back(str(balance->saldo_zak) + " " + str(balance->saldo_sp));
            for (Range own = packaging_of(movement, str(contractor, 6)); own.next();)
                with_card += fun_dziecko(movement, summary, card);
        }
    // Amounts are rounded per movement: 0.004 becomes 0.00 twice, and 0.008 becomes 0.01 twice,
    // hence 400.02. For contractor 2, -60 and 20 give -40. Rows with another zaklad, a transakcja
    // or an odnosnik do not count, so contractor 3 has no balance.
    EXPECT_THAT(balances, ElementsAre("200 400.02", "-40 -80"));
    // The stock card covers PALETA in warehouse 1, which contractors 1 and 2 have moved once each.
    EXPECT_EQ(with_card, 2);

    print_to_file(sees("140.00").press({key::f6}).answer("Tak")).press({key::esc});
    daj_konc_wydruk(summary);
    const std::string printout = printed();
    // The table joins contractors: 10 - 3 = 7 pallets, worth 7 * 20 = 140 and 7 * 40 = 280.
    for (const auto row :
         {"|1|KAPSEL|1||2.00000|0.00|0.02|", "|2|PALETA|1|Europaleta|7.00000|140.00|280.00|", "|3|PALETA|2||1.00000|"})
        EXPECT_THAT(squeezed(printout), HasSubstr(row));
    EXPECT_THAT(printout, HasSubstr('/' + std::string(108, '-') + '\\'));
}

}
