#include "cashbank/home_banking/transfer_file.h"

#include "cashbank/home_banking/file_dialog.h"
#include "cashbank/registers/posting.h"
#include "cashbank/registers/registers.h"
#include "cashbank/transfers/confirmation.h"
#include "cashbank/transfers/register_entry.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/print/job.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "suite/settings/transfer_settings.h"
#include "suite/side.h"
#include "tables/kontrahe.h"
#include "tables/przelwez.h"

namespace dorva {

namespace {

struct Title {
    Lines opis;
    std::string documents; // their symbols and numbers
    bool has_several;
};

Title title_of(const Transfer& transfer, Lines opis)
{
    opis.resize(std::max<std::size_t>(opis.size(), 4));
    const bool are_marked = !transfer.zaplaty.empty();
    const bool has_several = transfer.zaplaty.size() > 1 || split(trim(opis[3]), ",").size() > 1;
    if (!has_several && !are_marked)
        opis[3] = blank(transfer.dokument) || blank(transfer.nr_dowodu) ? "" : transfer.dokument + "-" + trim(transfer.nr_dowodu);
    std::string documents;
    for (const std::string& line : are_marked ? opis : Lines{opis[3]})
        if (!blank(line))
            documents += (documents.empty() ? "" : ",") + trim(line);

    if (transfer.split_pay) {
        const Text phrase = documents.size() < 12 ? "Zapl`ata za: "_t : documents.size() < 27 ? "Zapl`. "_t : Text{};
        return {{first(phrase + documents, 33)}, documents, has_several};
    }
    if (are_marked && !blank(opis[0])) // the list of many documents begins there
        opis.insert(opis.begin(), "");
    opis[0] = pro_tyt() ? Text{} : has_several ? "Zapl`ata za dokumenty:"_t : "Zapl`ata za dokument:"_t;
    return {opis, documents, has_several};
}

void offer_confirmation(const RegisterEntry& entry)
{
    if (!ask_by_setting(rr_przel_o(), "Czy drukowac` potwierdzenie przelewu ?"_t))
        return;
    table::Przelwez transfer; // in memory: the register may not have it
    transfer.detach();
    transfer.kontrahent = entry.kontrahent;
    transfer.data = entry.data;
    transfer.wartosc = entry.wartosc;
    transfer.tytulem = entry.tytulem;
    print_out({.file = "POTWIERDZENIE"}, [&](PrintJob& job) { job.lines(rob_potw(transfer)); });
}

void offer_posting(const Transfer& transfer)
{
    enum { cash_desk = 1, bank };
    const int answer = choose("Kwoty przesyl`ac` do: "_t, {"Kasy", "Banku", "Nie przesyl`ac`"_t}, bank);
    if (answer != cash_desk && answer != bank)
        return;
    std::string text = pro_tyt() ? "Zapl`ata za dokument: "_t : Text{};
    for (const std::string& line : transfer.za_co)
        text += trim(line);
    inkasuj({.typ = std::string{answer == cash_desk ? register_kind::cash_desk : register_kind::bank},
             .waluta = transfer.waluta,
             .oper_kier = std::string{direction::payout},
             .data_dok = transfer.data,
             .kontrahent = transfer.kontrahent,
             .kwota = transfer.kwota,
             .za_co = text,
             .przes2_roz = false});
}

}

bool pisz_przel(Transfer& transfer, const TransferRecord& record)
{
    if (!folder_exists(trim(rr_przel_k())))
        return refuse({"Brak katalogu pliko`w przelewo`w: "_t + trim(rr_przel_k())});
    const Loaded settings{pro};
    fill_defaults(transfer);
    if (!transfer.split_pay)
        transfer.kw_podatku = zero_zl;

    TransferFile own;
    TransferFile& file = record.batch ? *record.batch : own;
    auto [opis, documents, has_several] = title_of(transfer, record.opis);
    table::Kontrahe contractor;
    contractor.by_number.seek(p_przds, transfer.kontrahent);
    if (!ask_for_file(transfer, file, opis, transfer.zmiana_wplaty && !has_several && !transfer.spl_pay_zb))
        return false;
    contractor.refresh();
    if (contractor.at_record() && contractor.deleted()) // the number may be another contractor's by now
        return refuse({"Kontrahent " + trim(contractor.skrot()) + " zostal` usunie`ty na innym stanowisku."_t});
    const auto parties = parties_of(transfer, Medium::file);
    if (!parties)
        return false;
    TransferData dane = daj_dane_przel(transfer, *parties, opis, documents);
    duzemale(dane);
    cudzyslowy(dane);
    if (!zapisz_przel(dane, file, transfer.split_pay))
        return false;

    const RegisterEntry entry{.co = registered::transfer,
                              .oper_kier = std::string{side::payable},
                              .kontrahent = transfer.kontrahent,
                              .data = transfer.data,
                              .wartosc = transfer.kwota,
                              .waluta = transfer.waluta,
                              .tytulem = join(std::get<Lines>(dane[transfer_field::title]), " "),
                              .split_pay = transfer.split_pay,
                              .kw_podatku = transfer.kw_podatku};
    transfer.za_co = opis;
    transfer.plik = file.plik;
    transfer.konto = std::get<std::string>(dane[transfer_field::payee_account]);
    if (!blank(transfer.kontrahent))
        transfer.odnosnik = Add_przel(entry).value_or("");
    offer_confirmation(entry);
    if (record.czy_kasabank && rr_kasa() == 1)
        offer_posting(transfer);
    return true;
}

}
