/*
 * Compares the amount still to pay that is stored in each document with one computed anew from its
 * value and payments. It first sums payments by link and checks the parts of offsets, then groups
 * documents that may lower each other into families, and at last adds up the differences within
 * each family. Only the sum of a family has to be zero, since a correction can lower the amount of
 * another document instead of its own. The first violation ends the check with its text.
 */
#include "tests/support/amounts_to_pay.h"

#include "platform/text/number.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"

#include <map>
#include <set>

using namespace dorva;

namespace {

// Documents that share amounts: a correction and whatever has the name that it corrects.
class Families {
public:
    // Follows the elders up to the member that has none, which stands for the whole family. A
    // member never joined is a family of its own.
    std::string of(const std::string& member)
    {
        const auto elder = elders_.find(member);
        return elder == elders_.end() ? member : of(elder->second);
    }
    void join(const std::string& one, const std::string& other)
    {
        // Only roots are linked, and only different ones: a root made its own elder would send
        // of() into endless recursion.
        if (of(one) != of(other))
            elders_[of(one)] = of(other);
    }

private:
    std::map<std::string, std::string> elders_;
};

struct Sum {
    Money missing;
    std::string documents;
};

// Corrections know their base by symbol and number, not by record number, so the same key is built
// from either pair of fields.
std::string name(const table::Rozrach& document, const TextField& symbol, const TextField& number)
{
    return document.przeds() + document.zaklad() + document.oper_kier() + document.kontrahent() + document.waluta() + symbol() +
           number();
}

}

std::string wrong_amount_to_pay(const DocumentPairs& paid_for_each_other)
{
    table::Rozrach document;
    table::Platnosc payment;
    std::map<std::string, Money> paid; // by link
    for (Range all = payment.all(); all.next();) {
        if (payment.oper_kier() != "s" && payment.oper_kier() != "z")
            continue;
        // Reuses the document cursor for a lookup; the loops over documents start only after this
        // one.
        if (!document.by_link.seek(payment.przeds, payment.zaklad, payment.rozr_odn))
            return "a payment of no document: " + payment.dokument() + payment.nr_dowodu();
        paid[payment.przeds() + payment.zaklad() + payment.rozr_odn()] += payment.kwota();
    }

    // A document with an empty rozr_odn is an offset. Its parts in its own direction must add up
    // to its value; parts of the other direction count as zero.
    for (Range all = document.all().where([&] { return document.rozr_odn.empty(); }); all.next();) {
        Money parts;
        for (Range its =
                 payment.by_offset_document.range(document.przeds, document.zaklad, document.dokument, document.nr_dowodu);
             its.next();)
            parts += payment.oper_kier() == document.oper_kier() ? payment.kwota() : zero_zl;
        if (parts != document.wartosc())
            return "parts of " + str(parts) + " in an offset of " + str(document.wartosc());
    }

    // Members are record numbers as text and names of corrected documents, both in one map.
    Families families;
    for (const auto& [filed, lowered] : paid_for_each_other)
        families.join(std::to_string(filed), std::to_string(lowered));
    std::set<std::string> corrected;
    for (Range all = document.all(); all.next();)
        if (!document.nr_dow_r.empty()) {
            const std::string base = name(document, document.dokument_r, document.nr_dow_r);
            families.join(std::to_string(document.number()), base);
            corrected.insert(base);
        }
    // Needs a second pass, because a correction may come before the document it names. All
    // documents with that name join the family.
    for (Range all = document.all(); all.next();)
        if (const auto its = corrected.find(name(document, document.dokument, document.nr_dowodu)); its != corrected.end())
            families.join(std::to_string(document.number()), *its);

    std::map<std::string, Sum> sums;
    for (Range all = document.all(); all.next();) {
        // An amount of VAT to pay needs something to pay at all, and must not be negative in a
        // document of positive value.
        if (document.kw_pod_doz() != zero_zl &&
            (document.do_zaplaty() == zero_zl || (document.wartosc() > zero_zl && document.kw_pod_doz() < zero_zl)))
            return str(document.kw_pod_doz()) + " of VAT to pay: " + document.dokument() + trim(document.nr_dowodu());
        const bool is_offset = document.rozr_odn.empty();
        // Example: an invoice of 100 with 30 paid owes 70 by itself, its correction of -20 owes
        // -20. With 50 and 0 stored, the differences are 20 and -20, so the family is in order.
        const Money owed =
            is_offset ? zero_zl : document.wartosc() - paid[document.przeds() + document.zaklad() + document.rozr_odn()];
        Sum& sum = sums[families.of(std::to_string(document.number()))];
        sum.missing += owed - document.do_zaplaty();
        sum.documents += "\n" + document.dokument() + trim(document.nr_dowodu()) + " of " + document.data_dok().text() + ": " +
                         str(document.do_zaplaty()) + " to pay, by itself " + str(owed);
    }
    for (const auto& [family, sum] : sums)
        if (sum.missing != zero_zl)
            return str(sum.missing) + " missing:" + sum.documents;
    return "";
}
