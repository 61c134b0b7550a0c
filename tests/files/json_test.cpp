/*
 * Fills one Json value by assignment and add, then compares its whole text. Names keep the order
 * of their first assignment, and the type of a value decides its form: 1005 grosze give 10.05, an
 * empty Date gives null.
 */
#include "platform/files/json.h"

#include "platform/text/money.h"
#include "platform/text/text.h"

#include <gtest/gtest.h>

using namespace dorva;

TEST(Json, KeepsOrderNamesAndTypes)
{
    Json report;
    report["Typ"] = "Wz`r"_t;
    report["data"] = Date{2024, 3, 5};
    report["Brak"] = Date{};
    report["EU_Id"] = Json{};
    report["Korekta"] = false;
    report["Ilosc"] = 12;
    report["Cena"] = Money::from_grosze(1005);
    report["Kody"] = Json::list();
    // "Typ" is replaced where it stands, so it stays first.
    report["Typ"] = "Fa";
    Json line;
    line["Nazwa"] = "ABC \\\"Z`\\\" \"x\"\n\\"_t;
    report["Pozycje"].add(line);
    report["Pozycje"].add(2.0);
    EXPECT_EQ(report.text(),
              R"({"Typ":"Fa","data":"2024-03-05","Brak":null,"EU_Id":null,"Korekta":false,"Ilosc":12,"Cena":10.05,)"
              R"("Kody":[],"Pozycje":[{"Nazwa":"ABC \\\"Ź\\\" \"x\"\n\\"},2]})");
}
