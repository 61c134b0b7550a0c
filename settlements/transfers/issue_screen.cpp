/*
 * Runs a visit in which the user pays one contractor after another. przel_zus shows the form
 * repeatedly, turns back a contractor without a bank account, and passes the others to one Issue.
 * Its pay prints a transfer or writes it to a file, alone or in a batch, and collects the payees
 * of file transfers. They are offered for a White List query when 30 have gathered, and the rest
 * in finish, which must therefore come after the last pay.
 */
#include "settlements/transfers/issue_screen.h"

#include "cashbank/home_banking/transfer_file.h"
#include "cashbank/transfers/transfer_order.h"
#include "contractors/contractor_line.h"
#include "contractors/verification/white_list.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "suite/parameters.h"

namespace dorva {

namespace {

constexpr std::size_t white_list_limit = 30; // of contractors in one query

bool sa_konta(const std::string& number)
{
    table::Kontrahe contractor;
    if (!contractor.by_number.seek(p_przds, number))
        return refuse({"Nie znaleziono kontrahenta w bazie!"});
    for (int account = 0; account < contractor.konto.count; ++account)
        if (!contractor.konto[account].empty())
            return true;
    return refuse({"Kontrahent: " + trim(contractor.skrot()) + " nie posiada x`adnego konta bankowego!"_t});
}

void announce(const std::string& file)
{
    message("Plik przelewu " + file + " zostal` utworzony !"_t);
}

// The transfers of one visit to the screen.
class Issue {
public:
    bool pay(const std::string& contractor); // false: a transfer of a batch has failed, which ends the visit
    void finish();

private:
    void collect(const Transfer& transfer);
    void offer_verification(const std::string& question, const Lines& explanation);

    // Empty until the user first agrees to a batch, then kept for the rest of the visit.
    std::optional<TransferFile> batch_;
    std::vector<WhiteListContractor> payees_; // of transfers in files
    // Goes by the same index as payees_, so both must grow and be cleared together.
    std::vector<Lines> accounts_;             // to which each of them was paid
};

bool Issue::pay(const std::string& contractor)
{
    Transfer transfer{.kontrahent = contractor, .wybor = Transfer::Purpose::prepayment};
    // Paper is possible as long as there is no batch. Printed transfers are not collected for the
    // White List.
    if (!batch_ && goes_on_paper()) {
        dr_przel(transfer, {.do_kasy = true});
        return true;
    }
    // Asked again at each file transfer until the answer is yes; later transfers then join the
    // batch without a question.
    if (!batch_ && confirm(true, "Chcesz umies`cic` wie`cej przelewo`w w jednym pliku?"_t))
        batch_.emplace();
    if (!pisz_przel(transfer, {.czy_kasabank = true, .batch = batch_ ? &*batch_ : nullptr})) {
        if (batch_ && batch_->is_begun())
            message(
                {"Ostatni przelew nie zostal` zapisany."_t, "Wczes`niejsze przelewy pozostaja` w pliku "_t + batch_->plik + "."});
        // A failed transfer in a file of its own lets the visit go on.
        return !batch_;
    }
    if (!batch_)
        announce(transfer.plik);
    collect(transfer);
    return true;
}

void Issue::collect(const Transfer& transfer)
{
    // Equals the size of payees_ when the contractor is new: with 3 payees, a new one gets place
    // 3, which the additions below then fill.
    const auto place = static_cast<std::size_t>(
        std::ranges::find(payees_, transfer.kontrahent, &WhiteListContractor::kontrahent) - payees_.begin());
    if (place == payees_.size()) {
        table::Kontrahe contractor;
        contractor.by_number.seek(p_przds, transfer.kontrahent);
        payees_.push_back({transfer.kontrahent, WyczyscNIP(contractor.nip())});
        accounts_.emplace_back();
    }
    const std::string account = plain_account(transfer.konto); // the White List names accounts without "PL"
    if (Lines& accounts = accounts_[place]; std::ranges::find(accounts, account) == accounts.end())
        accounts.push_back(account);
    // Comes last, so the 30th contractor already has its account in the query. One call adds at
    // most one contractor and the offer empties the list, so the count cannot jump past 30.
    if (payees_.size() == white_list_limit)
        offer_verification("Chcesz zweryfkowac` kontrahento`w na bial`ej lis`cie?"_t,
                           {"Liczba kontrahento`w, kto`rym wystawiono przelewy"_t,
                            "osia`gne`l`a liczbe` 30. Jest to maksymalna liczba"_t,
                            "kontrahento`w, kto`rych mox`na zweryfikowac` jednoczes`nie"_t,
                            "w jednej paczce, na bial`ej lis`cie podatniko`w MF."_t,
                            "Liczba sprawdzanych paczek jest ograniczona i wynosi", "10 paczk na dobe`."_t});
}

void Issue::finish()
{
    if (batch_ && batch_->is_begun())
        announce(batch_->plik);
    if (!payees_.empty())
        offer_verification("Przeprowadzic` weryfikacje`?"_t,
                           {"Liczba kontrahento`w, kto`rym wystawiono przelewy wynosi: "_t + std::to_string(payees_.size()),
                            "W zwia`zku z faktem, x`e w cia`gu doby mox`na wysl`ac` maksymalnie"_t,
                            "do 10-ciu zapytan` (paczek), zaleca sie` umieszczanie, mox`liwie"_t,
                            "jak najwie`kszej liczby kontrahento`w w jednej paczce."_t,
                            "Maksymalna liczba kontrahento`w w paczce wynosi 30."_t});
}

// Clears the lists after a refusal too: the count begins at 0 again, and a contractor paid later
// is entered anew.
void Issue::offer_verification(const std::string& question, const Lines& explanation)
{
    if (confirm(true, question, explanation))
        BlWeryfikacja(payees_, accounts_);
    payees_.clear();
    accounts_.clear();
}

}

void przel_zus()
{
    if (const Notice opening{"przygotowanie danych ..."}; !open_tables({&kontrahe}))
        return;
    const Window background{full_screen, "Wystawianie przelewu", Window::Kind::screen};
    Form form{
        {2, 2, 5, screen_columns - 5}, "Wybierz kontrahenta", "F2/F3/F4-Kontrahenci,Enter-Potwierdzenie,Esc/Ctrl_W-Rezygnacja"};
    std::string skrot, number{no_contractor};
    contractor_line(form, 4, 4, skrot, number, {.may_be_empty = false});
    form.on(key::ctrl_w, [&] { form.end(key::esc); });

    Issue issue;
    // A contractor without an account brings the form back. The loop ends when the user confirms
    // leaving after Esc, or when pay returns false; both ways lead to finish.
    for (bool goes_on = true; goes_on;)
        goes_on = form.run() == key::esc ? !leave_form() : !sa_konta(number) || issue.pay(number);
    issue.finish();
}

}
