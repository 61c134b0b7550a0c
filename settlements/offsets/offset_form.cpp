/*
 * Guides the user through an offset of receivables against payables, then saves it and carries out
 * what follows from it. OffsetForm binds its fields to one Offset; the receivables set the
 * currency, the payables propose the amount, and any change of marking brings the shown fields and
 * the amount back in line. kompensaty saves the result and reads it back, because printing,
 * accounting and interest need the part that each document received.
 */
#include "settlements/offsets/offset_form.h"

#include "accounting/posting/posting.h"
#include "accounting/posting/posting_choice.h"
#include "contractors/contractors.h"
#include "currency/conversion.h"
#include "currency/rates.h"
#include "documents/picker.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/text/number.h"
#include "records/dictionaries.h"
#include "settlements/offsets/marking.h"
#include "settlements/offsets/offset_printout.h"
#include "settlements/payments/payment_steps.h"
#include "settlements/payments/payments.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "suite/settings/settlement_settings.h"
#include "suite/side.h"
#include "tables/platnosc.h"

#include <algorithm>

namespace dorva {

namespace {

// Gives a form item its full width from the start, as later values are fitted to the size of the
// string.
std::string blanks(const Field& field)
{
    return fit("", static_cast<std::size_t>(field.width()));
}

bool is_offset_type(const table::Dokument& type)
{
    return type.oper_kier() == "i" && type.rozrach() == settlement_meaning::payment;
}

// Checks the symbol of an offset, and has one picked when it is wrong or the user asks for the list. False: there is none.
bool sprawdz_dokument(std::string& symbol, bool always_list)
{
    table::Dokument type;
    // When this check fails or is skipped, the list opens. Leaving the list without a choice keeps
    // the symbol as it was.
    if (!always_list && find_document_type(type, p_przds(), p_zkld(), symbol) && is_offset_type(type))
        return true;
    const auto picked = daj_dokum(symbol, is_offset_type);
    symbol = picked.value_or(symbol);
    return picked.has_value();
}

// A number typed at the left of its field leaves the proposed one standing at the right. This takes the proposed one off.
void drop_rest_of(const std::string& proposal, std::string& number)
{
    // With "     12" proposed, typing 7 at the left gives "7    12". Both end with " 12" and the
    // number no longer starts with a blank, so the tail is cut and "7" is padded to 7 characters
    // again. A proposal that was not touched still starts with a blank and is kept.
    const std::string rest = " " + trim(proposal);
    if (proposal.ends_with(rest) && number.ends_with(rest) && number.front() != ' ')
        number = fit(first(number, number.size() - rest.size()), number.size());
}

class OffsetForm {
public:
    OffsetForm();
    std::optional<Offset> run(); // nothing when the user gives up, or leaves a side without documents

private:
    // One side on the screen: its contractor, and the first of its marked documents.
    struct Column {
        // Refers into offset_.sides, so what is marked here is what run() returns. offset_ must be
        // declared before the columns, and the form must not be copied or moved: its handlers hold
        // `this` and the columns by address.
        OffsetSide& side;
        std::string skrot = blanks(kontrahe.skrot);
        std::string dokument = blanks(rozrach.dokument), nr_dowodu = blanks(rozrach.nr_dowodu);
        Date data_dok{};
    };

    void add_name();
    void add_side(Column& column, int left);
    bool sprawdz_kontrahenta(Column& column, bool always_list);
    bool mark(Column& column);
    bool check_marking(Column& column);
    void follow_marking(Column& column);
    Money max_kw() const;
    bool check_amount() const;
    bool has_both_sides() const { return !receivables_.side.tab_dok.empty() && !payables_.side.tab_dok.empty(); }
    bool is_complete();

    Offset offset_{.dokument = blanks(rozrach.dokument),
                   .nr_dowodu = blanks(rozrach.nr_dowodu),
                   .data_komp = working_day(),
                   .for_plat = blanks(platnosc.forma_zapl),
                   .uwagi = blanks(rozrach.uwagi)};
    Column receivables_{offset_.sides[0]}, payables_{offset_.sides[1]};
    Window background_{full_screen, "Kompensaty"};
    Form form_{{2, 1, 15, 78}, {}, "F2-Sl`owniki,Enter/Ctrl+W-Potwierdzenie,Esc-Rezygnacja"_t};
};

OffsetForm::OffsetForm()
{
    add_name();
    form_.label(7, 5, "Nalex`nos`ci:"_t, Colour::bold);
    add_side(receivables_, 3);
    form_.label(7, 42, "Zobowia`zania:"_t, Colour::bold);
    add_side(payables_, 42);
    form_.field(12, 3, "Kwota: ", offset_.kwota).picture("999999999999.99").leave([this] { return check_amount(); });
    form_.label(12, 27, "Waluta:");
    form_.shown(12, 35, [this] { return offset_.waluta; });
    form_.field(13, 3, "Forma pl`atnos`ci: "_t, offset_.for_plat).leave([this] {
        pick_into(offset_.for_plat, payment_forms);
        return true;
    });
    form_.field(14, 3, "Uwagi: ", offset_.uwagi);
    form_.abandon([] { return !confirm(false, "Czy kontynuowac` wprowadzanie danych ?"_t); });
    // With a side still empty, the form may end unchecked, and run() then returns nothing.
    // is_complete relies on both sides having documents.
    form_.accept([this] { return !has_both_sides() || is_complete(); });
}

std::optional<Offset> OffsetForm::run()
{
    if (form_.run() == key::esc || !has_both_sides())
        return {};
    return offset_;
}

void OffsetForm::add_name()
{
    // Copied into the handlers, because this local is gone when they run.
    const auto propose_number = [this] { offset_.nr_dowodu = ost_nr_dok(offset_.dokument); };
    form_.field(4, 3, "Data kompensaty: ", offset_.data_komp).required();
    form_.field(5, 3, "Dokument kompensaty: ", offset_.dokument)
        .on(key::f2, [this] { sprawdz_dokument(offset_.dokument, true); })
        .leave([=, this] {
            const bool has_type = sprawdz_dokument(offset_.dokument, false);
            // Leaving the type field proposes a number anew, replacing one that was typed earlier.
            if (has_type)
                propose_number();
            return has_type;
        });
    form_.field(6, 3, "Numer kompensaty:", offset_.nr_dowodu)
        .at(6, 24)
        .on(key::f2, propose_number)
        .leave([this](const std::string& before) {
            drop_rest_of(before, offset_.nr_dowodu);
            return !blank(offset_.nr_dowodu) && is_number_free(offset_);
        });
}

void OffsetForm::add_side(Column& column, int left)
{
    const int values = left + 21;
    // `column` is a member of the form, so the reference stays valid after this function returns.
    const auto list = [this, &column] { mark(column); };
    form_.field(8, left, "Kontrahent:", column.skrot)
        .at(8, values)
        .on(key::f2, [this, &column] { sprawdz_kontrahenta(column, true); })
        .leave([this, &column] { return sprawdz_kontrahenta(column, false); });
    form_.field(9, left, "Dokument:", column.dokument).at(9, values).on(key::f2, list).leave([this, &column] {
        // Up leaves the first side's document field even when nothing is marked; otherwise the
        // user could not get back to the contractor without marking something.
        return (&column == &receivables_ && form_.leaving_key() == key::up) || check_marking(column);
    });
    form_.field(10, left, "Numer:", column.nr_dowodu).at(10, values).picture("@S15").on(key::f2, list).leave([this, &column] {
        return check_marking(column);
    });
    form_.field(11, left, "Data dokumentu:", column.data_dok).at(11, values);
}

// Checks the short code of a side's contractor, or has one picked. Another contractor has other documents.
bool OffsetForm::sprawdz_kontrahenta(Column& column, bool always_list)
{
    const std::string before = column.side.kontrahent;
    if (!f_kontrah(column.skrot, column.side.kontrahent,
                   {.always_list = always_list, .may_be_empty = false, .settlements = true}))
        return false;
    // Typing the same contractor again keeps the marks. For another one they are dropped, and the
    // shown document and the amount follow.
    if (column.side.kontrahent != before) {
        column.side.tab_dok.clear();
        follow_marking(column);
    }
    return true;
}

// The receivables decide the currency, the payables propose the amount.
bool OffsetForm::mark(Column& column)
{
    const bool of_payables = &column == &payables_;
    const bool listed = zaznacz_dokumenty(column.side, of_payables ? offset_.waluta : "");
    // Starts from the whole sum of the payables, which follow_marking then lowers: with 500 of
    // receivables and 700 of payables the amount becomes 700, then 500.
    if (of_payables)
        offset_.kwota = sum_of(column.side.tab_dok);
    follow_marking(column);
    return listed;
}

// Has the documents of a side marked anew when one of them has changed, or the user has emptied a field that shows them.
bool OffsetForm::check_marking(Column& column)
{
    // A reference, so the last line sees what mark() has put there.
    const OffsetDocuments& marked = column.side.tab_dok;
    // For the payables an amount of zero also counts as emptied and opens the list again.
    const bool is_shown = !blank(column.dokument) && !blank(column.nr_dowodu) && !column.data_dok.empty() &&
                          (&column == &receivables_ || offset_.kwota != zero_zl);
    // The currency differs when the receivables were marked anew in another one; payables marked
    // earlier no longer fit then.
    if (is_shown && !marked.empty() && marked.front().waluta == offset_.waluta && is_unchanged(column.side))
        follow_marking(column);
    else if (!mark(column))
        form_.go_to(&column.skrot);
    return !marked.empty();
}

void OffsetForm::follow_marking(Column& column)
{
    // Only the first marked document is shown. Whatever was typed into these fields is overwritten
    // by it.
    const OffsetDocument shown = column.side.tab_dok.empty() ? OffsetDocument{} : column.side.tab_dok.front();
    column.dokument = fit(shown.dokument, column.dokument.size());
    column.nr_dowodu = fit(shown.nr_dowodu, column.nr_dowodu.size());
    column.data_dok = shown.data_dok;
    if (&column == &receivables_)
        offset_.waluta = shown.waluta;
    // Lowers the amount but never raises it, so a smaller one that the user entered survives.
    offset_.kwota = std::min(offset_.kwota, max_kw());
}

// The most that the marked documents can settle.
Money OffsetForm::max_kw() const
{
    const Money owed = sum_of(receivables_.side.tab_dok);
    // The payables are marked second; until then the receivables alone set the limit.
    return payables_.side.tab_dok.empty() ? owed : std::min(owed, sum_of(payables_.side.tab_dok));
}

bool OffsetForm::check_amount() const
{
    if (offset_.kwota > max_kw())
        return refuse({"Maksymalna kwota do skompensowania wynosi: " + str(max_kw(), 15, 2)});
    return offset_.kwota != zero_zl;
}

// The form can be ended from any field, past the checks of the others.
bool OffsetForm::is_complete()
{
    // Tested in this order, and the cursor goes to the first item that fails. Items are known to
    // the form by the address of their variable.
    const void* wrong = !sprawdz_dokument(offset_.dokument, false)                ? &offset_.dokument
                        : blank(offset_.nr_dowodu) || !is_number_free(offset_)    ? &offset_.nr_dowodu
                        : payables_.side.tab_dok.front().waluta != offset_.waluta ? &payables_.dokument
                                                                                  : nullptr;
    // Comes last, as it works with the whole offset and needs the items above to be right.
    if (!wrong && !can_be_spread(offset_))
        wrong = &offset_.kwota;
    if (wrong)
        form_.go_to(wrong);
    return !wrong;
}

Payment as_payment(const Offset& offset, const OffsetSide& side)
{
    Payment payment{
        .oper_kier = side.oper_kier, .kontrahent = side.kontrahent, .data_zapl = offset.data_komp, .waluta = offset.waluta};
    for (const OffsetDocument& settled : side.tab_dok)
        if (settled.kwota != zero_zl)
            payment.zaplaty.push_back({settled.record, settled.kwota});
    return payment;
}

void post_to_accounting(const Offset& offset)
{
    const auto zloty = przelicz_na_zl(offset.kwota, {offset.waluta, offset.data_komp, RateFor::income_tax, rr_waldzis()});
    // Without a conversion to zlotys nothing is posted; the offset itself is already saved.
    if (!zloty)
        return;
    do_efki({.operacja = "r",
             .kontrahent = offset.sides[0].kontrahent,
             .dokument = offset.dokument,
             .nr_dowodu = offset.nr_dowodu,
             .data_ksg = offset.data_komp,
             .dok_zewn = offset.dokument,
             .nr_zewn = offset.nr_dowodu,
             .data_zewn = offset.data_komp,
             .waluta = offset.waluta,
             .wart_w_dew = offset.kwota,
             .amounts = SettlementAmounts{.wartosc = zloty->amount, .wart_wyp = zloty->amount, .wart_wpl = zloty->amount},
             .roads = settlement_roads()});
}

}

void kompensaty()
{
    // The tables must be open before the form is built.
    if (!open_tables({&dokument, &rozrach, &platnosc, &kontrahe}) || !has_document_types())
        return;
    OffsetForm form; // it stays on the screen behind what follows
    const auto offset = form.run();
    // Stops when the user gave up or the offset could not be saved, so nothing below runs for an
    // unsaved one.
    if (!offset || !save_offset(*offset))
        return;
    table::Rozrach document;
    // An offset is looked up by its entry on the receivable side.
    document.by_number.seek(p_przds, p_zkld, side::receivable, offset->dokument, offset->nr_dowodu);
    const auto saved = saved_offset(document); // with the part that each document got
    if (!saved)
        return;
    wydrukuj_kompensate(*saved);
    if (may_go_to_journal())
        post_to_accounting(*saved);
    // Interest is handled for both sides, whether or not the user went on to the journal.
    for (const OffsetSide& side : saved->sides)
        post_interest(as_payment(*saved, side));
}

}
