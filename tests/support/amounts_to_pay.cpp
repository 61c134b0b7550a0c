#include "tests/support/amounts_to_pay.h"

#include "platform/text/number.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"

#include <map>

using namespace dorva;

namespace {

struct Family { // a document and its corrections
    Money missing;
    std::string members;
};

std::string name(const table::Rozrach& document, const TextField& symbol, const TextField& number)
{
    return document.przeds() + document.zaklad() + document.oper_kier() + document.kontrahent() + document.waluta() + symbol() +
           number();
}

}

std::string wrong_amount_to_pay()
{
    table::Rozrach document;
    table::Platnosc payment;
    std::map<std::string, Money> paid; // by link
    for (Range all = payment.all(); all.next();) {
        const std::string link = payment.przeds() + payment.zaklad() + payment.rozr_odn(), side = payment.oper_kier();
        if (side != "s" && side != "z")
            continue;
        if (!document.by_link.seek(payment.przeds, payment.zaklad, payment.rozr_odn))
            return "a payment of no document: " + payment.dokument() + payment.nr_dowodu();
        paid[link] += payment.kwota();
    }

    std::map<std::string, std::string> corrected; // document to its base
    for (Range all = document.all(); all.next();)
        if (!document.nr_dow_r.empty())
            corrected[name(document, document.dokument, document.nr_dowodu)] =
                name(document, document.dokument_r, document.nr_dow_r);

    std::map<std::string, Family> families;
    for (Range all = document.all(); all.next();) {
        const bool is_offset = document.rozr_odn.empty();
        std::string eldest = name(document, document.dokument, document.nr_dowodu);
        for (auto base = corrected.find(eldest); base != corrected.end(); base = corrected.find(eldest))
            eldest = base->second;
        Family& family = families[eldest];
        const Money owed =
            is_offset ? zero_zl : document.wartosc() - paid[document.przeds() + document.zaklad() + document.rozr_odn()];
        family.missing += owed - document.do_zaplaty();
        family.members += "\n" + document.dokument() + trim(document.nr_dowodu()) + ", " + document.data_dok().text() + ": " +
                          str(document.do_zaplaty()) + " to pay, not " + str(owed);
    }
    for (const auto& [eldest, family] : families)
        if (family.missing != zero_zl)
            return str(family.missing) + " missing:" + family.members;
    return "";
}
