#include "settlements/payments/left_over_differences.h"

#include "accounting/accounts/books.h"
#include "accounting/posting/book.h"
#include "accounting/posting/journal_document.h"
#include "currency/conversion.h"
#include "documents/types.h"
#include "settlements/payments/contractor_money.h"
#include "settlements/payments/exchange_differences.h"
#include "settlements/register/amounts.h"
#include "settlements/register/ledger_posting.h"
#include "tables/fk_nagl.h"
#include "tables/fk_poz.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"

#include <algorithm>
#include <iterator>

namespace dorva {

namespace {

bool has_made_difference(const table::Rozrach& document, const table::Platnosc& payment)
{
    const auto before = wyb_walut(document.id_kurs()), now = wyb_walut(payment.id_kurs());
    return before && now &&
           round2(exchange_difference(document.oper_kier(), payment.kwota(), before->middle,
                                      wart_kursu(*now, payment.kurs_walut()))) != zero_zl;
}

// Takes out the entries of the document's other payments. Each has made one, on its own day unless it was entered in place of a
// deleted payment. The rest were made by payments that are gone.
template <class Entry>
std::vector<Entry> left_over(std::vector<Entry> differences, const table::Rozrach& document, const table::Platnosc& payment)
{
    table::Platnosc other;
    std::ptrdiff_t in_place_of_deleted = 0;
    const auto has_entry = [&] { return other.number() != payment.number() && has_made_difference(document, other); };
    for (Range others = payments_of(document, other).where(has_entry); others.next();)
        if (const auto own = std::ranges::find(differences, other.data_zapl(), &Entry::day); own != differences.end())
            differences.erase(own);
        else
            ++in_place_of_deleted;
    differences.erase(differences.begin(), differences.begin() + std::min(in_place_of_deleted, std::ssize(differences)));
    return differences;
}

}

Lines find_left_over_difference(const table::Rozrach& document, const table::Platnosc& payment, Money difference)
{
    // Under a type that has no part in the settlements, a posting names no contractor. Only differences are posted like that.
    table::Dokument type;
    table::FkNagl posted;
    table::FkPoz line;
    const auto names_contractor = [&] {
        return !find_document_type(type, posted.przeds(), books_keeper(), posted.dokument()) || takes_part_in_settlements(type);
    };
    const auto is_difference = [&] {
        return line.wart_w_dew.empty() && (line.kontrahent() == payment.kontrahent() || !names_contractor());
    };
    const auto is_own = [&] {
        return posted.dokument() == posted.dok_zewn() && trim(posted.nr_dowodu()) == trim(posted.nr_zewn());
    };
    Range others =
        posted.by_external_document.range(document.przeds, document.zaklad, document.dokument, document.nr_dowodu).where([&] {
            return posted.data_zewn() == document.data_dok() && !is_own();
        });
    MoneyEntries differences;
    while (others.next())
        if (line.by_reference.range(posted.przeds, posted.zaklad, posted.odnosnik).where(is_difference).first())
            differences.push_back({posted.number(), posted.data_ksg(), line.kwota()});
    differences = left_over(differences, document, payment);
    return !differences.empty() && posted.go(differences.front().record)
               ? warning_of(posted, differences.front().amount == abs(difference))
               : Lines{};
}

// The book names a difference like its invoice. The invoice's own entries have its day or, when that was changed, are far larger.
Lines find_booked_difference(const table::Rozrach& document, const table::Platnosc& payment, Money difference)
{
    const auto rate = wyb_walut(document.id_kurs());
    const Money most = round2(document.wartosc() * (rate ? rate->middle : 0) / 2);
    const auto booked = booked_under({document.dokument(), document.nr_dowodu(), document.kontrahent()});
    PostedDocuments differences;
    std::ranges::copy_if(booked, std::back_inserter(differences), [&](const PostedDocument& entry) {
        const bool is_own = entry.day == document.data_dok() || entry.amount >= most;
        return entry.day >= document.data_dok() && entry.amount > zero_zl && (!is_own || entry.amount == abs(difference));
    });
    for (const PostedDocument& entry : booked) // a negative one takes back a difference
        if (const auto taken_back = std::ranges::find(differences, -entry.amount, &PostedDocument::amount);
            taken_back != differences.end())
            differences.erase(taken_back);
    return second_entry_warning(left_over(differences, document, payment));
}

}
