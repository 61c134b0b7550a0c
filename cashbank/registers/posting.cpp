/*
 * Turns a payment into a document of a cash desk or bank account. inkasuj() checks and normalises
 * the request, settles the kind of register, has the register picked and passes on the matching
 * document types. write_document() then runs PostingForm for a new document or overwrites an
 * earlier one for the same invoice. The `document` record is shared along this path: the search
 * leaves it on the earlier document, and after the save it stands for the one to report and print.
 * A step that fails or is given up makes the result empty.
 */
#include "cashbank/registers/posting.h"

#include "cashbank/documents/number_items.h"
#include "cashbank/documents/printing.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/register_screen.h"
#include "cashbank/registers/registers.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "exchange/track_trace/activation.h"
#include "exchange/track_trace/cash_receipt.h"
#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/program.h"
#include "suite/settings/cash_settings.h"
#include "tables/kontrahe.h"
#include "tables/rozrach.h"

namespace dorva {

namespace {

// Judges the request as the caller gave it, before normalised() removes the signs. Of several
// faults the first is shown.
bool is_sound(const CashPosting& posting)
{
    const bool has_direction = posting.oper_kier == direction::receipt || posting.oper_kier == direction::payout;
    const Text fault = trim(posting.waluta).size() < 3 ? "Nieprawidl`owy symbol waluty !"_t
                       : !has_direction                ? "Nieprawidl`owy kierunek operacji !"_t
                       : posting.kwota == zero_zl      ? "Przesyl`ana kwota wynosi zero !"_t
                                                       : ""_t;
    return fault.empty() || refuse({"Przesl`anie do Kasy/Banku nie jest mox`liwe."_t, fault});
}

// As a document stores it: amounts without a sign, the symbol in its full width.
CashPosting normalised(CashPosting posting)
{
    // The direction must be turned while the sign is still there: a receipt of -50.00 becomes a
    // payout of 50.00.
    if (posting.kwota < zero_zl)
        posting.oper_kier = direction::opposite(posting.oper_kier);
    posting.kwota = abs(posting.kwota);
    posting.kw_podatku = abs(posting.kw_podatku);
    posting.dok_zewn = fit(posting.dok_zewn, 3);
    return posting;
}

// The answers to "cash desk or bank?".
enum Target { to_cash_desk = 1, to_bank, to_none };

// No register is proposed for a transfer when all bank accounts import their statements, which will bring it.
Target proposed_target(const CashPosting& posting)
{
    if (!posting.proposes_bank)
        return to_cash_desk;
    table::Kasa kasa;
    const Range banks = kasa.by_currency_and_short_name.range(p_przds, p_zkld, register_kind::bank, posting.waluta);
    // One account with statement kind 0, or no account at all in this currency, is enough to
    // propose a bank.
    return banks.empty() || !banks.where([&] { return kasa.typwycbank() == 0; }).empty() ? to_bank : to_none;
}

// Empty when the user gives up.
std::string_view kind_of_register(const CashPosting& posting)
{
    // A kind named by the caller wins even over split_pay. The returned view points into the
    // posting, which must therefore outlive it.
    if (posting.typ == register_kind::cash_desk || posting.typ == register_kind::bank)
        return posting.typ;
    if (posting.split_pay)
        return register_kind::bank;
    const Text what = blank(posting.dok_zewn)                             ? " Kwote`"_t
                      : settlement_type::prepayment.has(posting.dok_zewn) ? "Przedpl`ate`"_t
                                                                          : "Zapl`ate`"_t;
    // Answers are numbered from 1 in the order of this list, which has to stay the order of
    // Target.
    const int answer = choose(what + " o wartos`ci "_t + amount_text(posting.kwota) + " przesl`ac` do:"_t,
                              {"Kasy", "Banku", "Rezygnacja"}, proposed_target(posting));
    // Any answer but the first two comes out as an empty kind, on which inkasuj() stops.
    return answer == to_cash_desk ? register_kind::cash_desk : answer == to_bank ? register_kind::bank : "";
}

void tell_no_types(const CashPosting& posting, const table::Kasa& kasa)
{
    message({"Brak dokumento`w o statusie \"zapl`ata\","_t,
             "kierunku "_t + (posting.oper_kier == direction::receipt ? "\"sprzedax`\""_t : "\"zakup\""_t),
             "i statusie \"Czy dok. dewizowy:\" ustawionym na "_t + (is_pln(posting.waluta) ? "\"NIE\"" : "\"TAK\""),
             "Przesyl` do "_t + words_for(kasa.typ()).genitive + " nie jest mox`liwy !"_t});
}

// Names the cash document in the settlement documents that it has paid.
bool setDokZewn(Transaction& change, std::span<const RecordNumber> paid, const table::KasaObr& document)
{
    table::Rozrach settled;
    for (const RecordNumber record : paid) {
        // A record that is gone or deleted is passed over and does not stop the posting.
        if (!settled.go(record) || settled.deleted())
            continue;
        // A single failed lock makes the whole step fail, and save_cash_document() gets to know
        // it.
        if (!change.lock(settled))
            return false;
        settled.dok_zewn = document.dokument;
        settled.nr_zewn = document.nr_dowodu;
        settled.data_zewn = document.data_ksg;
    }
    return true;
}

constexpr Text form_hints = "PgUp-Pocza`tek danych,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t;

// A new document for a payment. The user completes it, and may lower its amounts unless it pays listed documents.
class PostingForm {
public:
    // The form keeps references to the posting and to both records, so these must outlive it.
    PostingForm(const CashPosting& posting, table::Kasa& kasa, table::KasaObr& document, PaymentTypes types);
    bool run() { return form_.run() != key::esc; }

private:
    void propose();
    void lay_out();
    void start_again();
    bool is_late_enough();
    bool save();

    const CashPosting& posting_;
    table::Kasa& kasa_;
    table::KasaObr& document_;
    // Members are built in the order of their declaration: form_ needs symbol_row_, and numbering_
    // needs form_, edited_ and symbol_row_. Moved about, one would be used before it exists.
    table::KasaObr edited_ = detached(document_);
    // A split payment has its VAT amount in row 13, so the symbol and the rows below it move down
    // by one.
    const int symbol_row_ = posting_.split_pay ? 14 : 13;
    Form form_;
    NumberItems numbering_;
    bool has_listed_types_ = false;
};

PostingForm::PostingForm(const CashPosting& posting, table::Kasa& kasa, table::KasaObr& document, PaymentTypes types)
    : posting_{posting}, kasa_{kasa}, document_{document}, form_{{8, 2, symbol_row_ + 3, 75},
                                                                 "Przesyl` do "_t + words_for(kasa.typ()).genitive +
                                                                     " o skro`cie: "_t + kasa.skrot() +
                                                                     "  i walucie: " + posting.waluta,
                                                                 "F2-Dokumenty," + form_hints},
      numbering_{form_, kasa, edited_, {std::move(types), symbol_row_, " \xB3 "}}
{
    propose();
    lay_out();
    form_.on(key::page_up, [this] { start_again(); });
    // After a failed save the amounts are those of the posting again and the form goes back to the
    // date; false keeps it open.
    form_.accept([this] {
        const bool saved = save();
        if (!saved)
            start_again();
        return saved;
    });
    // The reset comes before leave_form(), so a user who then stays finds the form as after PgUp.
    form_.abandon([this] {
        start_again();
        return leave_form();
    });
}

void PostingForm::propose()
{
    // The copy may hold the earlier document that write_document() has found; its values must not
    // get into the new one.
    edited_.clear();
    // Kind of register in capitals, then p for a receipt or w for a payout. In other currencies
    // the symbol starts empty.
    if (posting_.waluta == "PLN")
        edited_.dokument = upper(kasa_.typ()) + (posting_.oper_kier == direction::receipt ? "p" : "w");
    edited_.data_ksg = posting_.data_dok;
    edited_.kontrahent = posting_.kontrahent;
    edited_.kwota = posting_.kwota;
    edited_.split_pay = posting_.split_pay;
    edited_.kwota_vat = posting_.kw_podatku;
    edited_.uwagi = posting_.uwagi;
    edited_.dok_zewn = posting_.dok_zewn;
    // For a prepayment the number and date of the paid document stay empty, and za_co is not used.
    if (settlement_type::prepayment.has(posting_.dok_zewn)) {
        edited_.tresc = "przedpl`ata"_t;
        return;
    }
    edited_.nr_zewn = posting_.nr_zewn;
    edited_.data_zewn = posting_.data_zewn;
    // The symbol keeps its width of three: "FV " with number 12 gives a text with "FV -12 (" and
    // the date after it.
    edited_.tresc = posting_.za_co.value_or("zapl`ata za "_t + posting_.dok_zewn + "-" + trim(posting_.nr_zewn) + " (" +
                                            posting_.data_zewn.text() + ")");
}

void PostingForm::lay_out()
{
    table::Kontrahe contractor;
    contractor.by_number.seek(p_przds, posting_.kontrahent);
    form_.label(10, 4, "Kontrahent: ");
    form_.label(10, 16, contractor.skrot() + " " + first(contractor.nazwa(), 40), Colour::bold);

    const auto may_lower = [this] { return posting_.zaplaty.empty(); };
    form_.field(12, 4, "Data: ", edited_.data_ksg).required();
    // A posting of 500.00 takes 0.01 and 500.00, but neither 0.00 nor 500.01.
    form_.field(12, 40, "Kwota: ", edited_.kwota).picture(money_picture).editable(may_lower).leave([this] {
        return edited_.kwota() > zero_zl && edited_.kwota() <= posting_.kwota;
    });
    if (posting_.split_pay) {
        form_.label(13, 4, "Rozdzielna pl`atnos`c`"_t, Colour::bold);
        // Unlike the amount itself, the VAT part may go down to zero.
        form_.field(13, 26, "Kwota podatku: ", edited_.kwota_vat).picture(money_picture).editable(may_lower).leave([this] {
            return edited_.kwota_vat() >= zero_zl && edited_.kwota_vat() <= posting_.kw_podatku;
        });
    }
    numbering_.add_symbol(4, "Dok.: ").on(key::f2, [this] { numbering_.list_types(); }).enter([this] {
        // The flag is set on the first visit, so the list opens by itself only once; afterwards it
        // takes F2.
        if (!std::exchange(has_listed_types_, true))
            numbering_.list_types();
    });
    // Date and type have to be settled before the number, which is proposed from the type.
    form_.end_stage([this] { return is_late_enough() && numbering_.has_type(); }, form_hints);
    numbering_.add_number(16);
    form_.end_stage([this] { return numbering_.has_free_number(); });
    form_.field(symbol_row_ + 1, 4, "Tres`c`: "_t, edited_.tresc);
    form_.field(symbol_row_ + 2, 4, "Uwagi: ", edited_.uwagi);
    // Starts at the VAT amount if it can be changed, otherwise at the symbol; the fields before
    // that already hold proposals.
    form_.go_to(posting_.split_pay && may_lower() ? &edited_.kwota_vat : numbering_.symbol_item());
}

void PostingForm::start_again()
{
    // Only the amounts are put back. The date, the symbol and the texts stay as typed.
    edited_.kwota = posting_.kwota;
    edited_.kwota_vat = posting_.kw_podatku;
    form_.go_to(&edited_.data_ksg);
}

bool PostingForm::is_late_enough()
{
    // The day of the payment itself is accepted.
    if (edited_.data_ksg() >= posting_.data_dok)
        return true;
    start_again();
    return refuse({"Data dokumentu "_t + words_for(kasa_.typ()).of_document + " musi byc` wie`ksza lub ro`wna"_t,
                   "dacie zapl`aty dokumentu !"_t});
}

bool PostingForm::save()
{
    // The remarks may stay empty; the number, the date and the text may not.
    if (edited_.nr_dowodu.empty() || edited_.data_ksg.empty() || edited_.tresc.empty())
        return refuse({"Wszystkie dane musza` byc` wypel`nione !"_t});
    // save_cash_document() gets this to fill the added record. The marks come after take_typed(),
    // so that nothing from edited_ can replace them.
    const auto write = [this](table::KasaObr& added) {
        take_typed(added, edited_);
        added.status1 = posting_.przes1_fk ? "T" : "N";
        added.status2 = posting_.przes2_roz ? "T" : "N";
        added.status3 = "T";
    };
    // The second callback works in the transaction of the save, so the settlement documents are
    // named together with the storing of the cash document.
    return save_cash_document(kasa_, document_, {.kind = DocumentChange::add, .write = write, .currency = posting_.waluta},
                              [this](Transaction& change) { return setDokZewn(change, posting_.zaplaty, edited_); });
}

bool replace(const CashPosting& posting, table::Kasa& kasa, table::KasaObr& earlier)
{
    // Sets no number, date or text: the corrected document goes on under its own.
    const auto write = [&](table::KasaObr& document) {
        document.operator_ = qenoperator();
        document.status1 = "N";
        document.status2 = document.status3 = "T";
        document.kwota = posting.kwota;
        document.split_pay = posting.split_pay;
        document.kwota_vat = posting.kw_podatku;
    };
    // A named object, so the reservation is held until the save has returned. Without it nothing
    // is written.
    const auto reserved = Reservation::of_record(earlier);
    return reserved && save_cash_document(kasa, earlier, {DocumentChange::change, write});
}

// The cash documents that have paid the same invoice, and not its namesake of another year. A payment cannot take the place of a
// refund, nor the reverse.
Range earlier_documents(const CashPosting& posting, const table::Kasa& kasa, table::KasaObr& document)
{
    // The filter reads `document`, which the range moves from record to record. Invoice 12 of 2023
    // does not match a cash document whose external date lies in 2024.
    return in_register(document.by_external_document, kasa, posting.dok_zewn, posting.nr_zewn, posting.kontrahent).where([&] {
        return document.data_zewn().year() == posting.data_zewn.year() &&
               direction_of(kasa, document.dokument()) == posting.oper_kier;
    });
}

// Names the document that would be replaced: an invoice that is paid in parts has several.
Lines notice_of_earlier(const CashPosting& posting, const table::Kasa& kasa, const table::KasaObr& earlier)
{
    return {"Dok. " + trim(posting.dok_zewn) + " " + trim(posting.nr_zewn) + " przesl`ano do "_t +
                words_for(kasa.typ()).genitive + " !",
            "Stary zapis: " + trim(earlier.dokument()) + " " + trim(earlier.nr_dowodu()) + " z dnia " +
                earlier.data_ksg().text() + " na kwote` "_t + amount_text(earlier.kwota())};
}

std::optional<PostedCashDocument> write_document(const CashPosting& posting, table::Kasa& kasa, table::KasaObr& document,
                                                 PaymentTypes types)
{
    enum { add = 1, replace_earlier };
    // Without a symbol or a number nothing can be matched, and the search is left out. first()
    // leaves `document` on its hit, the one that the notice names and replace() overwrites, even
    // if there are several.
    const bool has_earlier =
        !blank(posting.dok_zewn) && !blank(posting.nr_zewn) && earlier_documents(posting, kasa, document).first();
    // The enum follows the order of the answers. Giving up matches neither value and ends in the
    // empty result.
    const int answer =
        has_earlier ? choose("Wybierz dalsze dzial`anie:"_t, {"Nowy zapis", "Zasta`pienie starego zapisu nowym"_t, "Rezygnacja"},
                             add, notice_of_earlier(posting, kasa, document))
                    : add;
    if (answer == add && PostingForm{posting, kasa, document, std::move(types)}.run())
        return PostedCashDocument{document.number(), document.dokument(), static_cast<int>(number_from(document.numer()))};
    if (answer == replace_earlier && replace(posting, kasa, document))
        return PostedCashDocument{document.number()};
    return {};
}

}

std::optional<PostedCashDocument> inkasuj(const CashPosting& asked)
{
    ttr_ini(false);
    // The order counts: a setting above 1 ends the posting before is_sound() can show a message.
    if (!_brv_rozrach() || asked.czy_przeslac > 1 || !is_sound(asked))
        return {};
    // From here on only this copy counts, as its direction may have been turned. It also holds the
    // text to which `typ` may point.
    const CashPosting posting = normalised(asked);
    table::Kasa kasa;
    table::KasaObr document;
    if (!open_tables({&kasa, &document}))
        return {};
    const std::string_view typ = kind_of_register(posting);
    if (typ.empty())
        return {};
    // Has a name so that it lasts until the function returns, past the save and the printing.
    const Loaded settings{kas, p_przds(), p_zkld()};
    if (!pick_register(kasa, typ, posting.waluta, posting.kwota))
        return {};
    PaymentTypes types = payment_types(posting.waluta, posting.oper_kier);
    if (types.empty()) {
        tell_no_types(posting, kasa);
        return {};
    }

    const auto posted = write_document(posting, kasa, document, std::move(types));
    if (posted) {
        // Payouts are not reported, nor are receipts posted from other programs.
        if (posting.oper_kier == direction::receipt && (qenconfig() == program::settlements || qenconfig() == program::sales))
            report_cash_receipt(document, posting.doki_ttr);
        Druk_dok(kasa, document);
    }
    // Also told when the user gave up in write_document(); the returns further up end without this
    // message.
    report_success((posted ? "Dokument zostal` przesl`any do "_t : "Dokument nie zostal` przesl`any do "_t) +
                   words_for(typ).genitive + " !");
    return posted;
}

}
