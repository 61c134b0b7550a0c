#include "settlements/interest/earlier_charges.h"

#include "documents/numbering.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "settlements/interest/charges.h"
#include "settlements/interest/document_state.h"
#include "settlements/interest/interest_documents.h"
#include "settlements/interest/note_memo.h"
#include "settlements/register/amounts.h"

#include <algorithm>

namespace dorva {

namespace {

using table::Rozrach;

constexpr Text line_end = "\r\n"_t;

// The documents with the contractor, side and currency of `like`, and with the symbol, or symbol and number, that is given.
Range beside(const Rozrach& like, Rozrach& other, const auto&... name)
{
    return other.by_contractor_and_number.range(like.przeds, like.zaklad, like.kontrahent, like.oper_kier, name...)
        .where([&other, currency = like.waluta()] { return other.waluta() == currency; });
}

// The charged days run from the due day to that of the interest document, or to that of the payment which ended the debt. Tells by
// how many days they miss the nearest of these.
int days_missed(const Rozrach& invoice, const Rozrach& interest)
{
    const Date last = invoice.data_plat() + ustaldni(interest.uwagi());
    int nearest = std::abs(interest.data_dok() - last);
    for (const Reduction& payment : ust_l_zapl(invoice, true))
        nearest = std::min(nearest, std::abs(payment.day - last));
    return nearest;
}

// Among namesakes of several years, the base is the invoice that fits the charged days best. 0 when there is none.
RecordNumber base_of(const Rozrach& interest)
{
    Rozrach invoice;
    std::vector<std::tuple<int, Date, RecordNumber>> found;
    for (Range all = beside(interest, invoice, interest.dokument_r(), interest.nr_dow_r()); all.next();)
        if (invoice.data_dok() <= interest.data_dok())
            found.emplace_back(-days_missed(invoice, interest), invoice.data_dok(), invoice.number());
    return found.empty() ? 0 : std::get<RecordNumber>(std::ranges::max(found));
}

// The listed document is the namesake of that day. When none has it any more, the date was changed within its year.
bool is_line_of(const std::string& line, const Rozrach& invoice)
{
    const std::string name = invoice.dokument() + " " + invoice.nr_dowodu() + " ";
    const Date listed = Date::from_text(part(line, name.size()));
    Rozrach other;
    const auto is_of_another = [&] {
        return !beside(invoice, other, invoice.dokument(), invoice.nr_dowodu())
                    .where([&] { return other.data_dok() == listed; })
                    .empty();
    };
    return line.starts_with(name) &&
           (listed == invoice.data_dok() || (listed.year() == invoice.data_dok().year() && !is_of_another()));
}

bool is_charged_by_document(const Rozrach& invoice, const Rozrach& interest)
{
    if (!interest.nr_dow_r.empty())
        return interest.dokument_r() == invoice.dokument() && interest.nr_dow_r() == invoice.nr_dowodu() &&
               base_of(interest) == invoice.number();
    return std::ranges::any_of(split(interest.odsetki(), line_end),
                               [&](const std::string& line) { return is_line_of(line, invoice); });
}

bool bears_mark_of(const Rozrach& invoice, const Rozrach& note)
{
    return note.dokument() == invoice.dok_noty() && note.nr_dowodu() == invoice.nr_noty();
}

// An invoice bears the mark of its latest note only; the memo of an earlier one still lists it.
bool is_charged_by_note(const Rozrach& invoice, const Rozrach& note)
{
    if (bears_mark_of(invoice, note))
        return true;
    if (note.data_dok() <= invoice.data_plat())
        return false;
    const std::string memo = note.opis();
    const auto has_name = [&](const auto& listed) {
        return listed.dokument == invoice.dokument() && listed.nr_dowodu == invoice.nr_dowodu();
    };
    const auto is_line = [&](const NoteLine& line) { return has_name(line) && line.data_plat == invoice.data_plat(); };
    const auto are_parts = [&](const DocumentParts& listed) {
        return has_name(listed) && listed.due() == invoice.data_plat() && listed.interest() != zero_zl;
    };
    return memo.find(invoice.nr_dowodu()) != memo.npos &&
           (std::ranges::any_of(lines_in(memo), is_line) || std::ranges::any_of(daj_czastki(memo), are_parts));
}

Range notes_or_interest_beside(const Rozrach& invoice, Rozrach& other, bool of_notes)
{
    return beside(invoice, other, charge_symbol(of_notes, invoice.oper_kier(), invoice.waluta()));
}

bool redirect_interest_documents(Transaction& change, const Rozrach& invoice, const Rozrach& edited)
{
    Rozrach interest;
    for (Range all = notes_or_interest_beside(invoice, interest, false); all.next();) {
        if (!is_charged_by_document(invoice, interest))
            continue;
        if (!change.lock(interest))
            return false;
        if (interest.nr_dow_r.empty()) {
            std::string memo;
            for (const std::string& line : split(interest.odsetki(), line_end))
                memo += is_line_of(line, invoice) ? listed_as_charged(edited) : line + line_end;
            interest.odsetki = memo;
        } else {
            interest.dokument_r = edited.dokument;
            interest.nr_dow_r = edited.nr_dowodu;
        }
    }
    return true;
}

bool redirect_notes(Transaction& change, const Rozrach& invoice, const Rozrach& edited)
{
    Rozrach note;
    const auto new_memo = [&] {
        return renamed_in(note.opis(), {invoice.dokument(), invoice.nr_dowodu(), invoice.data_dok(), invoice.data_plat()},
                          {edited.dokument(), edited.nr_dowodu()}, bears_mark_of(invoice, note));
    };
    for (Range all = notes_or_interest_beside(invoice, note, true); all.next();) {
        if (new_memo() == note.opis())
            continue;
        if (!change.lock(note))
            return false;
        note.opis = new_memo();
    }
    return true;
}

std::string dated_name(const std::string& symbol, const std::string& number, Date day)
{
    return trim(symbol) + " " + trim(daj_nr_15(trim(number), 35)) + (day.empty() ? "" : " z dnia " + day.text());
}

// Lists as many names as a question has room for.
Lines listing(const std::string& heading, Lines names)
{
    constexpr std::size_t most = 6;
    if (names.size() > most) {
        names.resize(most);
        names.back() = "...";
    }
    if (!names.empty())
        names.insert(names.begin(), heading);
    return names;
}

}

bool EarlierCharge::is_note() const
{
    return is_interest_note(dokument);
}

std::string EarlierCharge::name() const
{
    return dated_name(dokument, nr_dowodu, data_dok);
}

EarlierCharges charges_of(const Rozrach& invoice)
{
    EarlierCharges charges;
    Rozrach other;
    for (const bool of_notes : {true, false})
        for (Range all = notes_or_interest_beside(invoice, other, of_notes); all.next();)
            if (of_notes ? is_charged_by_note(invoice, other) : is_charged_by_document(invoice, other))
                charges.push_back({other.dokument(), other.nr_dowodu(), other.data_dok(), other.do_zaplaty()});
    const auto is_marked = [&](const EarlierCharge& charge) { return charge.is_note() && charge.nr_dowodu == invoice.nr_noty(); };
    if (!invoice.dok_noty.empty() && !invoice.nr_noty.empty() && std::ranges::none_of(charges, is_marked))
        charges.push_back({invoice.dok_noty(), invoice.nr_noty()});
    return charges;
}

EarlierCharges beyond_payments(EarlierCharges charges, const Rozrach& document, const Reduction& given)
{
    Reductions payments = ust_l_zapl(document, false);
    leave_out(payments, given);
    std::erase_if(charges, [&](const EarlierCharge& charge) {
        const auto charged = std::ranges::find(payments, charge.data_dok, &Reduction::day);
        if (charge.is_note() || charged == payments.end())
            return false;
        payments.erase(charged);
        return true;
    });
    return charges;
}

Lines names_of(const EarlierCharges& charges)
{
    Lines names;
    for (const EarlierCharge& charge : charges)
        if (std::ranges::find(names, charge.name()) == names.end())
            names.push_back(charge.name());
    return names;
}

Lines warning_of(const EarlierCharges& charges)
{
    return listing("Odsetki naliczono jux` wczes`niej dokumentem:"_t, names_of(charges));
}

void warn_of_outdated(const EarlierCharges& charges, const std::string& change)
{
    Lines warning = warning_of(charges);
    if (warning.empty())
        return;
    warning.push_back("Nie uwzgle`dniono w nich "_t + change + " !");
    message(warning);
}

std::string listed_as_charged(const Rozrach& invoice)
{
    return invoice.dokument() + " " + invoice.nr_dowodu() + " " + invoice.data_dok().text() + line_end;
}

std::vector<RecordNumber> invoices_of(const Rozrach& interest)
{
    std::vector<RecordNumber> numbers;
    if (!settlement_type::interest.has(interest.dokument()))
        return numbers;
    if (const RecordNumber base = interest.nr_dow_r.empty() ? 0 : base_of(interest))
        return {base};
    Rozrach invoice;
    const auto symbol_width = static_cast<std::size_t>(invoice.dokument.width());
    const auto number_width = static_cast<std::size_t>(invoice.nr_dowodu.width());
    for (const std::string& line : split(interest.odsetki(), line_end))
        for (Range all = beside(interest, invoice, first(line, symbol_width), part(line, symbol_width + 1, number_width));
             all.next();)
            if (is_line_of(line, invoice))
                numbers.push_back(invoice.number());
    return numbers;
}

Lines ties_of_interest(const Rozrach& document)
{
    Lines invoices;
    Rozrach invoice;
    for (const RecordNumber number : invoices_of(document))
        if (invoice.go(number))
            invoices.push_back(dated_name(invoice.dokument(), invoice.nr_dowodu(), invoice.data_dok()));
    return invoices.empty() ? listing("Od tego dokumentu naliczono odsetki:", names_of(charges_of(document)))
                            : listing("Te odsetki naliczono od dokumentu:", invoices);
}

EarlierCharges charges_since(const table::Platnosc& payment)
{
    Rozrach document;
    if (!find_document_of(payment, document))
        return {};
    EarlierCharges charges = beyond_payments(charges_of(document), document, {payment.data_zapl(), payment.kwota()});
    std::erase_if(charges, [&](const EarlierCharge& charge) { return charge.data_dok < payment.data_zapl(); });
    return charges;
}

bool redirect_charges(Transaction& change, const Rozrach& invoice, const Rozrach& edited)
{
    return redirect_interest_documents(change, invoice, edited) && redirect_notes(change, invoice, edited);
}

}
