#include "settlements/register/document_posting.h"

#include "accounting/posting/posting.h"
#include "accounting/posting/posting_choice.h"
#include "currency/conversion.h"
#include "documents/types.h"
#include "settlements/interest/interest_notes.h"
#include "settlements/register/ledger_posting.h"
#include "suite/settings/settlement_settings.h"

namespace dorva {

namespace {

class DocumentPosting {
public:
    explicit DocumentPosting(const SavedDocument& saved) : saved_{saved} {}

    void post_to_ledger();
    void post_to_accounting();

private:
    bool find_zloty();

    const SavedDocument& saved_;
    const table::Rozrach &before_ = saved_.before, &after_ = saved_.after;
    Money zloty_ = saved_.wartosc;
};

// The books are kept in zloty. False when the user gives up.
bool DocumentPosting::find_zloty()
{
    if (zloty_ != zero_zl)
        return true;
    const auto converted = przelicz_na_zl(
        saved_.wartosc_n, {after_.waluta(), after_.data_dok(), RateFor::income_tax, rr_waldzis()}, after_.oper_kier());
    zloty_ = converted ? converted->amount : zero_zl;
    return converted.has_value();
}

void DocumentPosting::post_to_ledger()
{
    if (!is_interest_or_note(before_.dokument()) && goes_to_ledger("Czy zaksie`gowac` (ksie`ga prz.-roz.) dane ?"_t) &&
        find_zloty())
        z_do_ksieg({.oper_kier = after_.oper_kier(),
                    .dokument = after_.dokument(),
                    .nr_dowodu = trim(after_.nr_dowodu()),
                    .kontrahent = after_.kontrahent(),
                    .day = after_.data_dok(),
                    .kwota = zloty_});
}

void DocumentPosting::post_to_accounting()
{
    // The journal knows a document by symbol, number and year. An old entry that the user has kept keeps its posting too.
    const bool is_renamed = after_.dokument() != before_.dokument() || after_.nr_dowodu() != before_.nr_dowodu();
    const bool removes_posting = saved_.replaces_edited && (is_renamed || after_.data_dok().year() != before_.data_dok().year());
    Lines about;
    if (removes_posting)
        about = {is_renamed ? "Nasta`pil`a zmiana symbolu/numeru dokumentu."_t : "Nasta`pil`a zmiana roku dokumentu."_t,
                 "Zapis dotycza`cy starego dokumentu zostanie usunie`ty !"_t};
    if (!goes_to_accounting("Czy przesl`ac` dane do FK ?"_t, about) || !find_zloty())
        return;
    PostingRequest request{.operacja = "r",
                           .kontrahent = after_.kontrahent(),
                           .dokument = after_.dokument(),
                           .nr_dowodu = after_.nr_dowodu(),
                           .data_ksg = after_.data_dok(),
                           .dok_zewn = saved_.is_correction ? after_.dokument_r() : after_.dokument(),
                           .nr_zewn = saved_.is_correction ? after_.nr_dow_r() : after_.nr_dowodu(),
                           .data_zewn = saved_.is_correction ? saved_.base_day : after_.data_dok(),
                           .waluta = after_.waluta(),
                           .wart_w_dew = saved_.wartosc_n,
                           .amounts = SettlementAmounts{.wartosc = zloty_},
                           .roads = settlement_roads()};
    if (removes_posting)
        request.replaced = {before_.dokument(), before_.nr_dowodu(), before_.data_dok()};
    do_efki(request);
}

}

void post_document(const SavedDocument& saved)
{
    DocumentPosting posting{saved};
    posting.post_to_ledger();
    posting.post_to_accounting();
}

}
