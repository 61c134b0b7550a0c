/*
 * Checks, saves and reads back offsets. The central step is spread, which divides one amount over
 * the marked documents of a side; the check before saving, the check under locks and the writing
 * of the parts all use it, so they agree on the result. save_offset first checks the offset as the
 * user sees it, then write repeats the test on present amounts inside a transaction. Only after a
 * failed write does save_offset look for the reason to show.
 */
#include "settlements/offsets/offsets.h"

#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "settlements/register/amounts.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/side.h"

#include <algorithm>

namespace dorva {

namespace {

// Negative amounts sort by size, the most negative first. Positive ones all get the key 0, so
// among them only the date counts, and equal dates keep the order in which they were marked.
void kmp_asort(OffsetDocuments& documents)
{
    std::ranges::stable_sort(documents, {}, [](const OffsetDocument& document) {
        return std::pair{std::min(document.kwota, zero_zl), document.data_dok};
    });
}

// Compares each marked document with its record: it must exist, stay on the same side with the
// same contractor, and equal what as_marked gives now, the amount still to pay included. The
// pointer leads into side.tab_dok and is valid only as long as that list is.
const OffsetDocument* first_changed(const OffsetSide& side)
{
    table::Rozrach document;
    const auto changed = std::ranges::find_if_not(side.tab_dok, [&](const OffsetDocument& marked) {
        return document.go(marked.record) && !document.deleted() && document.oper_kier() == side.oper_kier &&
               document.kontrahent() == side.kontrahent && as_marked(document) == marked;
    });
    return changed == side.tab_dok.end() ? nullptr : &*changed;
}

// Looking at the receivables is enough to find an earlier offset, because each one puts a document
// of its name on both sides.
bool is_number_used(const Offset& offset)
{
    return table::Rozrach{}.by_number.seek(p_przds, p_zkld, side::receivable, offset.dokument, offset.nr_dowodu);
}

// Another station may have paid a part of a document since it was marked.
void take_present_amounts(OffsetDocuments& documents)
{
    table::Rozrach document;
    for (OffsetDocument& marked : documents)
        if (document.go(marked.record))
            marked.kwota = document.do_zaplaty();
}

// False when the documents cannot take up the whole amount: 60 still to pay against an offset of
// 100 spreads to 60.
bool covers(const OffsetSide& side, Money amount)
{
    return sum_of(spread(amount, side.tab_dok)) == amount;
}

void fill_document(table::Rozrach& document, const Offset& offset, const OffsetSide& side)
{
    document.przeds = p_przds();
    document.zaklad = p_zkld();
    document.oper_kier = side.oper_kier;
    document.kontrahent = side.kontrahent;
    document.dokument = offset.dokument;
    document.nr_dowodu = offset.nr_dowodu;
    document.data_dok = offset.data_komp;
    document.data_plat = offset.data_komp;
    document.wartosc = offset.kwota;
    document.waluta = offset.waluta;
    document.uwagi = offset.uwagi;
}

bool write_parts(Transaction& change, const Offset& offset, const OffsetSide& side)
{
    table::Rozrach document;
    table::Platnosc part;
    for (const OffsetDocument& settled : spread(offset.kwota, side.tab_dok)) {
        if (!document.go(settled.record) || !change.append(part))
            return false;
        part.kwota = settled.kwota;
        part.data_zapl = offset.data_komp;
        part.forma_zapl = offset.for_plat;
        part.uwagi = offset.uwagi;
        part.dok_komp = offset.dokument;
        part.nr_komp = offset.nr_dowodu;
        settle(part, document);
        part.vat_odn = ""; // a part belongs to its offset, and does not go with the VAT entry of its document
    }
    return true;
}

// Takes its own copy because the amounts are refreshed below. The caller keeps the amounts as
// marked, which save_offset needs afterwards to find the document that changed.
bool write(Offset offset)
{
    std::vector<RecordNumber> marked;
    for (const OffsetSide& side : offset.sides)
        for (const OffsetDocument& document : side.tab_dok)
            marked.push_back(document.record);

    Transaction change;
    // Both sides are locked before any amount is read; otherwise a payment from another station
    // could slip in between the check and the parts.
    if (!lock_documents(change, marked))
        return false;
    table::Rozrach document;
    for (OffsetSide& side : offset.sides) {
        take_present_amounts(side.tab_dok);
        // With the amounts just refreshed, is_unchanged can only fail on the other fields. A
        // document paid in part meanwhile is accepted as long as its side still covers the offset.
        if (!is_unchanged(side) || !covers(side, offset.kwota))
            return false;
        // The number is looked up behind the first new record, when no other station can take it any more.
        if (!change.append(document) || (side.oper_kier == side::receivable && is_number_used(offset)))
            return false;
        fill_document(document, offset, side);
        if (!write_parts(change, offset, side))
            return false;
    }
    return change.commit();
}

}

OffsetDocument as_marked(const table::Rozrach& document)
{
    return {document.number(), document.dokument(), document.nr_dowodu(),
            document.waluta(), document.data_dok(), document.do_zaplaty()};
}

Money sum_of(const OffsetDocuments& documents)
{
    Money sum;
    for (const OffsetDocument& document : documents)
        sum += document.kwota;
    return sum;
}

bool is_unchanged(const OffsetSide& side)
{
    return !first_changed(side);
}

// With 100 to spread over -30, 80 and 90, the -30 raises the rest to 130, the 80 is taken whole
// and leaves 50, and the 90 is cut to 50. The parts add up to 100 again.
OffsetDocuments spread(Money amount, OffsetDocuments documents)
{
    kmp_asort(documents);
    for (OffsetDocument& document : documents) {
        // The lower bound keeps a document from getting a negative part when the rest itself is
        // below zero.
        if (document.kwota > amount)
            document.kwota = std::max(amount, zero_zl);
        amount -= document.kwota;
    }
    return documents;
}

bool is_number_free(const Offset& offset)
{
    return !is_number_used(offset) ||
           refuse({"Dokument o symbolu \"" + offset.dokument + "\" i numerze \"" + offset.nr_dowodu + "\"",
                   "zostal` jux` wczes`niej wprowadzony"_t});
}

bool can_be_spread(const Offset& offset)
{
    for (const OffsetSide& side : offset.sides) {
        for (const OffsetDocument& document : side.tab_dok)
            if (document.waluta != offset.waluta)
                return refuse({"Niezgodnos`c` walut dla dokumentu"_t, document.dokument + " " + trim(document.nr_dowodu)});
        // Zero needs its own test, since a side without documents would cover it.
        if (offset.kwota == zero_zl || !covers(side, offset.kwota))
            return refuse({"Kwoty "_t + amount_text(offset.kwota) + " nie mox`na rozl`ox`yc` na zaznaczone dokumenty !"_t});
    }
    return true;
}

// The latest is the one with the greatest date and, within a day, the greatest record number. The
// numbers themselves are not compared, as they are text. The initial "1" is right-aligned to the
// width of the field.
std::string ost_nr_dok(std::string_view symbol)
{
    table::Rozrach offset;
    std::string number = fit_right("1", static_cast<std::size_t>(offset.nr_dowodu.width()));
    std::pair<Date, RecordNumber> last{};
    for (Range all = offset.by_number.range(p_przds, p_zkld, side::receivable, symbol); all.next();)
        if (const std::pair place{offset.data_dok(), offset.number()}; place > last) {
            last = place;
            number = offset.nr_dowodu();
        }
    return number;
}

bool save_offset(const Offset& offset)
{
    if (!can_be_spread(offset))
        return false;
    if (write(offset))
        return true;
    // The write gives no reason for its failure, so the likely ones are tried in turn: the number
    // was taken, then a document differs from how it was marked. If neither shows, the general
    // message remains.
    if (!is_number_free(offset))
        return false;
    for (const OffsetSide& side : offset.sides)
        if (const OffsetDocument* changed = first_changed(side))
            return refuse({"Kompensata nie zostal`a zapisana. Dokument "_t + changed->dokument + " " + trim(changed->nr_dowodu),
                           "zmieniono na innym stanowisku."});
    return refuse({"Kompensata nie zostal`a zapisana."_t});
}

std::optional<Offset> saved_offset(const table::Rozrach& document)
{
    Offset offset{.dokument = document.dokument(),
                  .nr_dowodu = document.nr_dowodu(),
                  .data_komp = document.data_dok(),
                  .kwota = document.wartosc(),
                  .waluta = document.waluta(),
                  .uwagi = document.uwagi()};
    table::Rozrach other;
    table::Platnosc part;
    for (OffsetSide& side : offset.sides) {
        const bool is_own = side.oper_kier == document.oper_kier();
        if (!is_own && !other.by_number.seek(document.przeds, document.zaklad, side.oper_kier, offset.dokument, offset.nr_dowodu))
            return {};
        // Has to be read before the loop over the parts, which moves `other` on to the settled
        // documents.
        side.kontrahent = is_own ? document.kontrahent() : other.kontrahent();
        const Range all = part.by_offset_document.range(document.przeds, document.zaklad, offset.dokument, offset.nr_dowodu);
        for (Range parts = all.where([&] { return part.oper_kier() == side.oper_kier; }); parts.next();) {
            if (!find_document_of(part, other))
                return {};
            // as_marked fills in what is still to pay today; the part replaces it, so that the
            // side again adds up to the offset's amount.
            side.tab_dok.emplace_back(as_marked(other)).kwota = part.kwota();
            offset.for_plat = part.forma_zapl();
        }
        if (side.tab_dok.empty())
            return {};
    }
    return offset;
}

}
