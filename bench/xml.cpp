/*
 * Checks that building and reading an XML document take time in proportion to its size. Both are
 * timed for 10,000 and for 40,000 invoices, and the smaller run sets the goal of the larger. The
 * reading uses the documents that the building has left, so it comes second.
 */
#include "bench/bench.h"

#include "xml/document.h"

namespace dorva::bench {

namespace {

void build(TXml& document, int invoices)
{
    demand(document.CreateDocument("JPK") && document.SetRoot() && document.AddField("Rok", 2024) && document.AddNode("Faktury"));
    for (int number = 1; number <= invoices; ++number)
        demand(document.AddNode("Faktura") && document.AddField("P_2", number) && document.ParentNode());
}

void walk(TXml& document, int invoices)
{
    int read = 0;
    demand(document.SetRoot() && document.ChildNode("Faktury") && document.ChildNode("Faktura"));
    do {
        // Invoices hold their own number, so one skipped, repeated or out of order is noticed at
        // once.
        demand(document.dajWartosc<double>("P_2") == ++read);
        const std::string place = document.CurNode("JPK:Rok"); // a look aside must not make the next step dearer
        demand(document.dajWartosc<double>() == 2024);
        document.CurNode(place);
    } while (document.NextNode());
    demand(read == invoices);
}

void run(ScriptedConsole&)
{
    constexpr int few = 10'000, many = 40'000;
    // The factor is 2 * 40,000 / 10,000 = 8: four times the invoices may take eight times as long,
    // but quadratic growth, at sixteen times, fails.
    const auto in_step = [](Taken taken) { return Goal{2 * many / few, "a quarter", taken}; };
    TXml small, large;
    const Taken built = measure(
        "a quarter of it is built", at_once, [&] { build(small, few); }, 5);
    measure(
        "it is built", in_step(built), [&] { build(large, many); }, 5);
    const Taken walked = measure(
        "a quarter of it is read with NextNode", at_once, [&] { walk(small, few); }, 5);
    measure(
        "it is read with NextNode", in_step(walked), [&] { walk(large, many); }, 5);
}

const Benchmark benchmark{"an XML document of 40,000 invoices", run};

}

}
