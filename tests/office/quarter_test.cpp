// An office keeps the first quarter of 2025 for two clients, from an empty folder and through the real programs' screens.
//
// STOLARNIA, the joinery of Jan Wiśniewski, keeps the revenue-and-expense book:
//
//     day    contractor  event                                    settlements         book   cash desk        bank
//                        opening balances                                                       500.00   10 000.00
//     10.01  KOWALSKI    invoice 1/2025                             24 600.00    20 000.00
//     15.01  KOWALSKI    its correction                             -1 230.00    -1 000.00
//     20.01  MUELLER     invoice 2/2025, at the rate of 4.25     1 000.00 EUR     4 250.00
//     24.01  KOWALSKI    pays a part in cash                        -3 370.00                 3 370.00
//     03.02  TARTAK      invoice 3/2025                              1 230.00     1 000.00
//     05.02  TARTAK      its bill T/17 for timber                   -7 380.00    -6 000.00
//     10.02  TARTAK      offset of 1 230.00 between the two
//     18.02  TARTAK      gets the rest by transfer                   6 150.00                            -6 150.00
//     20.02  KOWALSKI    gets a demand
//     23.02  KOWALSKI    pays the rest, 30 days late               -20 000.00                            20 000.00
//     28.02  KOWALSKI    interest note                                 240.00
//     14.03  KOWALSKI    invoice 4/2025                             36 900.00    30 000.00
//     31.03              the car in March                                          -460.00
//
// HURT, a wholesaler, keeps full accounts. It bills BUDEX 5 000.00, corrects that by -500.00 and gets 2 000.00 in cash.
#include "tests/office/clerk.h"
#include "tests/support/main_folder.h"
#include "tests/support/printed.h"

#include <gmock/gmock.h>

namespace {

using namespace keys;
using std::string_view;

// Plays three months of office work through the programs' own screens and then checks that
// settlements, cash, bank, ledger and tax all tell the same amounts. Small helpers each carry out
// one task at the keyboard, and the stages of the fixture string them together. A stage starts its
// programs afresh, so what one stage leaves to the next is only what the programs have stored in
// the common folder. That includes the working date and the chosen enterprise, which is why the
// stages depend on their order.
const std::string own_account = "95105000280000000000000001", tartak_account = "68105000280000000000000002",
                  kowalski_account = "41105000280000000000000003";

// Days are typed as DDMMYYYY.
struct Document {
    // The amounts are typed as they stand, and `gross` includes `vat`: 24600 with 4600 of VAT is
    // 20000 net. Documents of the wholesaler leave the VAT out and so are typed with "0".
    string_view type, number, day, contractor, gross, vat = "0";
};

void work_on(Clerk& clerk, string_view day)
{
    clerk.open({"Data robocza"}).type(day).accept();
}

// The choice outlasts the program: later stages start without choosing and go on with the
// enterprise that was chosen last.
void work_for(Clerk& clerk, string_view enterprise)
{
    clerk.open({"Przedsiębiorstwo i zakład"}).point_at(enterprise).enter();
}

// An empty list offers to add a row by itself.
Clerk& add_row(Clerk& clerk)
{
    // Ins would come too early while the empty list is already asking its question. Both ways end
    // at the same question, which "Tak" answers.
    if (!clerk.shows("Brak danych"))
        clerk.press(ins);
    return clerk.choose("Tak");
}

// The bank account is optional. It matters for contractors who appear in the bank's transfers and
// statement, where the account number identifies them.
void add_contractor(Clerk& clerk, string_view name, string_view nip, string_view account = {})
{
    add_row(clerk.open({"Kontrahenci", "Stali"})).fill("Skrót:", name).fill("Nazwa:", name).fill("NIP:", nip);
    clerk.fill("Miejscowość:", "Zgierz");
    // F2 opens the bank details as a form of their own, so they are accepted separately before the
    // contractor is.
    if (!account.empty())
        clerk.press(f2).fill("Nazwa banku 1:", "Bank Miejski").fill("Nr rachunku 1:", account).accept();
    clerk.accept();
}

// The two document types are set here because receive_cash later picks "Kp" from the desk's list.
void add_cash_desk(Clerk& clerk, string_view opening)
{
    add_row(clerk.open({"Kasa i bank", "Kasy"})).enter("KASA").type("Kasa główna").fill("Otwarcie:", opening);
    clerk.fill("Dokument przyjęcia:", "Kp").fill("Dokument wydania:", "Kw").accept();
}

// Leaves the form open and unsaved, so that the caller can go on with amounts in złoty or, for a
// foreign invoice, with a currency.
Clerk& begin_document(Clerk& clerk, string_view side, const Document& document)
{
    add_row(clerk.open({"Rozrachunki", side})).enter(document.type).type(document.number);
    return clerk.fill("Data:", document.day).fill("Kontrahent:", document.contractor);
}

// A correction is given the number of its invoice.
Clerk& save_document(Clerk& clerk, string_view side, const Document& document, string_view corrected = {})
{
    // After the form is accepted, a correction first has to be tied to its invoice, and only then
    // does the program ask whether to save. The question about booking that comes next is left to
    // the caller, since the two clients answer different ones.
    begin_document(clerk, side, document).fill("Wartość w zł:", document.gross).fill("Podatek VAT:", document.vat).accept();
    if (!corrected.empty())
        clerk.enter().point_at(corrected).enter();
    return clerk.answer("Czy zapisać dane ?", "Tak");
}

// The book proposes the gross value; a VAT payer types the net one over it.
void enter_in_book(Clerk& clerk, string_view net, string_view event, string_view column)
{
    clerk.see("Data księgowania").enter(net).choose(event).choose(column).enter().see("Zaksięgowano kwotę").enter();
}

// `net` is given apart from the document because the program proposes the gross amount for the
// book. `corrected` stays empty for an ordinary invoice.
void book_sale(Clerk& clerk, const Document& document, string_view net, string_view corrected = {})
{
    save_document(clerk, "Należności", document, corrected).answer("Czy zaksięgować", "Tak");
    enter_in_book(clerk, net, "Sprzedaż", "Wartość sprzedanych");
}

// The line on the contractor's account comes by itself; there is no schema, so the other one is entered by hand.
void post_to_journal(Clerk& clerk, string_view account, string_view side)
{
    // `side` is "Ma" for credit or "Wn" for debit and belongs to the line entered by hand. A sale
    // credits 700, and cash received debits 100.
    clerk.see("Brak zdefiniowanych schematów").enter().choose("Sprzedaż").enter().answer("dodatkowy zestaw kont", "Tak");
    clerk.enter().choose("Kwota należności").enter().choose(account).enter().choose(side).accept();
    clerk.answer("Czy przesłać pozycje do FK ?", "Tak").see("została przesłana do FK").enter();
}

// Up to the field of the amount, which proposes all that is left of the document.
Clerk& begin_payment(Clerk& clerk, string_view side, string_view contractor, string_view day, string_view document)
{
    // The list of open documents appears only after the contractor and the day are accepted. The
    // caller may type over the proposed amount or accept it to pay everything that is left.
    clerk.open({"Zapłaty", side}).type(contractor).fill("Data zapłaty:", day).accept();
    return clerk.choose("Zerazad").point_at(document).enter().go_to("Kwota zapłacona:");
}

void receive_cash(Clerk& clerk, string_view contractor, string_view day, string_view document, string_view amount)
{
    // The amount is typed over the proposal, so 3370 pays a part of the 23 370.00 left on the
    // invoice and leaves 20 000.00.
    begin_payment(clerk, "Należności", contractor, day, document).type(amount).accept().answer("Czy drukować", "Nie");
    clerk.choose({"Kasy", "Kp"}).enter().enter().enter().enter().see("Liczba kopii").accept();
    clerk.choose("Ekran").see("Dowód wpłaty").press(esc);
}

// The printout shows receivables, payables, their difference and the currency.
Clerk& open_balance(Clerk& clerk, string_view contractor)
{
    // Ends on the screen printout, where the caller reads the row of totals.
    return clerk.open({"Zestawienia", "Bilans", "Jeden kontrahent", contractor}).accept().choose("Ekran");
}

// Owns the folder that all programs of the test share, and holds the stages as methods that the
// test calls one after another.
struct Office : testing::Test {
    MainFolder folder;

    // The Clerk is built directly in the caller's variable. It waits for the program's first
    // screen, and at the end of the caller's scope it hangs up and expects the exit code 0, so
    // every stage also checks a clean end.
    Clerk start(const std::string& program) const { return {"dorva-" + program, folder.path()}; }

    void install()
    {
        // The settings are appended only after the setup has ended. A failed assertion leaves just
        // this function, so the test has to check for it before it goes on.
        RealProgram setup{"dorva-setup", {folder.path()}};
        setup.wait_for("Instalacja jest gotowa");
        ASSERT_EQ(setup.exit_code(), 0);
        // Transfers go to a file for the bank; transfers and demands are registered.
        std::ofstream{folder.path() / "ustawienia.txt", std::ios::app} << "rr_przel_f = 2\nrr_ewid_p = 3\n";
    }

    void enter_the_clients()
    {
        // The working date is set to the start of the year before anything is entered.
        Clerk clerk = start("zizivaze");
        work_on(clerk, "02012025");
        clerk.open({"Zbiory danych", "Przedsiębiorstwo"}).press(f4).choose("Tak").fill("Skrót:", "STOLARNIA");
        clerk.fill("NIP:", "1111111111").fill("Nazwa:", "Stolarnia Jan Wiśniewski").fill("e-mail:", "jan@example.com");
        // The dictionary of tax offices is still empty, so the program offers to add one on the
        // spot; the last Enter takes the new entry into the form.
        clerk.go_to("Urząd skarbowy:").enter().answer("Wykaz urzędów skarbowych jest pusty", "Tak");
        clerk.type("Łódź-Górna").accept().enter();
        clerk.fill("Nazwa banku:", "Bank Miejski").fill("Numer rachunku:", own_account).accept().choose("Tak");

        // The owner is entered both as a partner and as a taxpayer. His share of 100 % has to
        // reach March, because the tax computed at the end rests on the whole income of the
        // joinery.
        clerk.press(f7).answer("nowego wspólnika", "Tak").answer("nowego podatnika", "Tak").fill("Nazwisko:", "Wiśniewski");
        clerk.fill("Imiona:", "Jan").fill("PESEL:", "80010100017").fill("NIP:", "1111111111").accept().enter();
        clerk.choose("Procentu").enter("100").see("Marzec : 100.00 %").press(esc);

        // The wholesaler gets no book of its own but the full accounts, and so its documents lead
        // to questions about FK instead of the book. Choosing STOLARNIA at the end makes the
        // joinery the current enterprise for the next stages.
        add_row(clerk).fill("Skrót:", "HURT").fill("NIP:", "2222222222").fill("Nazwa:", "Hurt Drewna sp. z o.o.");
        clerk.fill("e-mail:", "hurt@example.com").press(f3).set("przez przedsiębiorstwo:", "Brak").set("księgowość FK:", "Tak");
        clerk.accept().accept().choose("Tak").choose("STOLARNIA");
    }

    void prepare_the_joinery()
    {
        // Fills the lists that later stages pick from. Contractors, desks, events and rates have
        // to be there before the first document names them.
        Clerk clerk = start("rozrach");
        add_contractor(clerk, "KOWALSKI", "3333333333", kowalski_account);
        add_contractor(clerk, "TARTAK", "4444444444", tartak_account);
        add_contractor(clerk, "MUELLER", "DE123456789");

        add_cash_desk(clerk, "500");
        add_row(clerk.open({"Kasa i bank", "Banki"})).enter("MIEJSKI").type("Bank Miejski").fill("Konto:", own_account);
        // The format has to match the statement file that is imported in February, and the opening
        // 10 000.00 is the balance that file begins with.
        clerk.set("Wyciąg bankowy:", "MT940 - PROFFICE").fill("Otwarcie:", "10000");
        clerk.fill("Dokument przyjęcia:", "Bp").fill("Dokument wydania:", "Bw").accept();

        // enter_in_book chooses one of these two events for each entry.
        for (const string_view event : {"Sprzedaż", "Zakup"})
            add_row(clerk.open({"Słowniki", "Opisy zdarzeń"})).enter(event);
        // The three rates are buying 4.2, selling 4.3 and middle 4.25. The table is dated three
        // days before the invoice in euro, so the program will ask whether it is still valid.
        add_row(clerk.open({"Słowniki", "Waluty"}))
            .enter("17012025")
            .enter("EUR")
            .enter("4.2")
            .enter("4.3")
            .type("4.25")
            .accept();
        // A yearly 14.6 % over 365 days is 0.04 % a day, which keeps the interest on 20 000.00 at
        // a round 8.00 a day.
        add_row(clerk.open({"Wezwania i odsetki", "Stopy odsetek", "Tabela 1"})).enter().enter("365").type("14.6").accept();
    }

    void sell_in_january()
    {
        Clerk clerk = start("rozrach");
        book_sale(clerk, {"Fa", "1/2025", "10012025", "KOWALSKI", "24600", "4600"}, "20000");
        book_sale(clerk, {"Kf", "K1/2025", "15012025", "KOWALSKI", "-1230", "-230"}, "-1000", "Fa 1/2025");
        // The correction lowers what is left of the invoice without a payment: 24 600.00 - 1
        // 230.00 = 23 370.00.
        clerk.see("Fa 1/2025 10.01.2025 24 600.00 23 370.00");

        // The book proposes the selling rate; the clerk types the value at the middle one.
        begin_document(clerk, "Należności", {"Fu", "2/2025", "20012025", "MUELLER", ""}).fill("Waluta:", "EUR");
        clerk.fill("Wartość w dewizach.:", "1000").accept().choose("Tak").answer("Czy zaksięgować", "Tak");
        // 1 000 EUR at the selling rate of 4.3 gives the proposed 4 300.00; at 4.25 the book gets
        // 4 250.00, and that is the figure the tax is later computed from.
        clerk.answer("nadal aktualny", "Tak").see("Wartość: 4 300.00");
        enter_in_book(clerk, "4250", "Sprzedaż", "Wartość sprzedanych");

        // The part paid leaves exactly 20 000.00 open, the sum of the demand, of the bank transfer
        // and of the interest.
        receive_cash(clerk, "KOWALSKI", "24012025", "Fa 1/2025", "3370");
    }

    void settle_with_the_sawmill()
    {
        Clerk clerk = start("rozrach");
        book_sale(clerk, {"Fa", "3/2025", "03022025", "TARTAK", "1230", "230"}, "1000");
        // The sawmill is also a customer, so it has a receivable and a payable that can be set off
        // against each other.
        save_document(clerk, "Zobowiązania", {"Fo", "T/17", "05022025", "TARTAK", "7380", "1380"})
            .answer("Czy zaksięgować", "Tak");
        enter_in_book(clerk, "6000", "Zakup", "Zakup towarów");

        clerk.open({"Kompensaty"}).enter("10022025").enter("Km").enter();
        clerk.enter("TARTAK").press(f2).choose("Fa 3/2025").enter().enter().enter();
        // The offset can be no larger than the smaller document: of 1 230.00 and 7 380.00 the
        // program proposes 1 230.00, which closes the invoice and leaves 6 150.00 of the bill.
        clerk.enter("TARTAK").press(f2).choose("Fo T/17").see("Kwota: 1230.00").go_to("Kwota:").accept();
        clerk.see("Liczba kopii").enter().choose("Ekran").read("Fa 3/2025 03.02.2025 PLN 1 230.00");

        // The payment is not sent to the bank's documents: the statement will bring it.
        begin_payment(clerk, "Zobowiązania", "TARTAK", "18022025", "Fo T/17").accept().answer("polecenie przelewu", "Tak");
        clerk.see("Elixir-0").accept().answer("Zapłatę o wartości 6 150.00", "Rezygnacja");
        // The file for the bank gives the day as YYYYMMDD and the amount without a decimal point,
        // so 6 150.00 is 615000. The payer's account comes before the payee's.
        EXPECT_THAT(dorva::read_file("PRZELEWY/przelew.txt").value_or(""),
                    testing::StartsWith("110,20250218,615000,10500028,0,\"" + own_account + "\",\"" + tartak_account + '"'));
    }

    void chase_the_late_payer()
    {
        Clerk clerk = start("rozrach");
        work_on(clerk, "20022025");
        // The demand is made on 20 February, while the invoice is still open, and gives a week to
        // pay.
        clerk.open({"Rozrachunki", "Należności"}).point_at("Fa 1/2025").press(f6).answer("wezwania do zapłaty", "Tak");
        clerk.fill("Data platności:", "27022025")
            .accept()
            .choose("Ekran")
            .see("WEZWANIE DO ZAPŁATY")
            .read("20 000.00 PLN w terminie");

        // The statement covers February, so the working date moves to its last day before the
        // import.
        work_on(clerk, "28022025");
        // An MT940 statement whose balances agree with its two lines: 10 000.00 - 6 150.00 + 20
        // 000.00 = 23 850.00. Each line carries the contractor's account and the document in its
        // title. The stream is a temporary, so the file is complete before the program looks for
        // it.
        std::ofstream{folder.path() / "WYCIAGI/luty.sta"}
            << "\r\n:20:1\r\n:25:/PL" << own_account << "\r\n:28C:1\r\n:60F:C250201PLN10000,00\r\n"
            << ":61:2502180218DN6150,00NTRFNONREF\r\n:86:020^00PRZELEW^20Fo T/17^32Tartak^38" << tartak_account << "\r\n"
            << ":61:2502230223CN20000,00NTRFNONREF\r\n:86:020^00PRZELEW^20Fa 1/2025^32Meble^38" << kowalski_account << "\r\n"
            << ":62F:C250228PLN23850,00\r\n-\r\n";
        clerk.open({"Kasa i bank", "Banki"}).press(ctrl_f2).choose({"Tak", "luty.sta", "Tak"}).enter();
        // The same key now matches the imported lines with contractors; both have to be found, or
        // the documents made from them would lack one.
        clerk.press(ctrl_f2).choose("Wszystkie").see("Liczba przypisanych operacji: 2").enter();
        clerk.press(ctrl_enter).enter().enter().enter().accept().choose("Tak").see("Liczba utworzonych dokumentów: 2");
        // Only the receipt is settled here, because the transfer to the sawmill was already
        // settled when it was ordered. The offer to charge interest is declined, since the note is
        // made by hand below and would otherwise be charged twice.
        clerk.open({"Kasa i bank", "Banki", "MIEJSKI", "luty"}).point_at("20000.00").press(f8).choose({"Rozrachunki", "Zerazad"});
        clerk.point_at("Fa 1/2025").enter().accept().answer("Czy drukować", "Nie").answer("Czy naliczać odsetki", "Nie");

        // 20 000.00 x 14.6 % x 30 days / 365 = 240.00
        clerk.open({"Rozrachunki", "Należności"}).press(f9).choose("6 - Skrótu").point_at("KOWALSKI").press(tab);
        // Plus marks the invoice for the interest note. The 30 days run from 24 January to the
        // payment on 23 February.
        clerk.point_at("Fa 1/2025").press(plus).press(ctrl_f7).enter().choose("Tak").enter().enter().enter().enter();
        clerk.choose("Tabela 1").accept().choose("Ekran").read("Razem odsetki: 240 zł 00 gr");
    }

    void finish_march()
    {
        {
            // The inner block ends this program before the next one starts.
            Clerk clerk = start("rozrach");
            work_on(clerk, "31032025");
            book_sale(clerk, {"Fa", "4/2025", "14032025", "KOWALSKI", "36900", "6900"}, "30000");
        }
        // The car: fuel for 500.00, but only 400 km x 1.15 = 460.00 may be a cost.
        Clerk clerk = start("vivuvu");
        add_row(clerk.open({"Pojazdy", "Stawki za 1 km", "Pojemność powyżej"})).enter("01012025").type("1.15").accept();
        clerk.open({"Pojazdy", "Wykaz pojazdów", "Tak"}).enter("EL12345").choose({"Pojemność powyżej", "Rozliczany", "Nie"});
        // The mileage sets the limit that the costs of the same month are measured against, so
        // both are entered before the month is settled.
        clerk.open({"Pojazdy", "Ewidencja przebiegu", "EL12345", "marzec", "Tak"}).type("12").fill("kilometrów:", "400");
        clerk.fill("Trasa :", "Łódź-Gdańsk").fill("Cel wyjazdu:", "Targi").accept();
        clerk.open({"Pojazdy", "Koszty eksploatacji", "EL12345", "marzec", "Tak"}).type("12").fill("Nr dowodu:", "P/88");
        clerk.fill("Kontrahent:", "TARTAK").enter().enter().choose("Zakup").accept().enter("500");
        // Only the settlement of the month brings the car into the book, and with the lower of
        // 500.00 and 460.00. The owner's tax counts on this entry.
        clerk.open({"Pojazdy", "Rozliczenie miesiąca", "marzec", "Tak"}).answer("Czy sporządzić zestawienie", "Nie");
        clerk.answer("Kwota: 460.00", "Tak").choose("Zakup").see("Marzec : rozliczony");
    }

    void keep_the_wholesalers_accounts()
    {
        // Two programs work on the same enterprise at once: one issues documents while the other
        // has just added the accounts they are posted to.
        Clerk clerk = start("rozrach");
        work_for(clerk, "HURT");
        add_contractor(clerk, "BUDEX", "5555555555");
        add_cash_desk(clerk, "0");

        Clerk accountant = start("fk");
        // The account is tied to the contractor, which lets the program write the contractor's
        // line by itself. The digits 201001 later show as 201-001.
        add_row(accountant.open({"Plan kont"})).type("201001").press(ctrl_y).fill("Nazwa:", "Budex");
        accountant.set("Konto rozrachunkowe:", "Tak").accept().enter().enter("BUDEX");
        for (const auto& [number, name] : {std::pair{"100", "Kasa"}, {"700", "Przychody"}})
            add_row(accountant).type(number).press(ctrl_y).fill("Nazwa:", name).accept().enter();

        save_document(clerk, "Należności", {"Fa", "H1", "03032025", "BUDEX", "5000"}).answer("do FK", "Tak");
        post_to_journal(clerk, "700", "Ma");
        // The correction goes to the same side as the sale with a negative amount, so the turnover
        // of 700 is 5 000.00 - 500.00 = 4 500.00 and not a sum on both sides.
        save_document(clerk, "Należności", {"Kf", "HK1", "05032025", "BUDEX", "-500"}, "Fa H1").answer("do FK", "Tak");
        post_to_journal(clerk, "700", "Ma");
        receive_cash(clerk, "BUDEX", "10032025", "Fa H1", "2000");
        // Cash is posted through its own document, so the type has to be chosen before the entry
        // can be made.
        clerk.answer("do FK", "Tak").choose("Kp").see("numer dekretu").enter();
        post_to_journal(clerk, "100", "Wn");
    }

    void compare_the_wholesalers_views()
    {
        Clerk clerk = start("rozrach");
        // The invoice, the contractor's balance and the ledger have to agree on 5 000.00 - 500.00
        // - 2 000.00 = 2 500.00.
        clerk.open({"Rozrachunki", "Należności"}).see("Fa H1 03.03.2025 5 000.00 2 500.00");
        open_balance(clerk, "BUDEX").see("2 500.00 0.00 2 500.00 PLN");
        clerk.open({"Kasa i bank", "Kasy"}).press(shift_f6).see("stan kasy wynosi: 2 000.00");

        Clerk accountant = start("fk");
        // Each row gives debit, credit and balance. The balances add up to zero: 2 500.00 + 2
        // 000.00 - 4 500.00.
        for (const auto& [account, debit_credit_balance] : {std::pair{"201-001", "4 500.00 2 000.00 2 500.00"},
                                                            {"100", "2 000.00 0.00 2 000.00"},
                                                            {"700", "0.00 4 500.00 -4 500.00"}}) {
            accountant.open({"Plan kont"}).point_at(account).press(alt_f2).choose("marzec");
            accountant.see(std::string{"Podsumowanie "} + debit_credit_balance);
        }
    }

    void compare_the_joinerys_views()
    {
        Clerk clerk = start("rozrach");
        // The wholesaler is still the current enterprise, so the joinery has to be chosen again.
        // The stage about the tax relies on this choice too.
        work_for(clerk, "STOLARNIA");
        clerk.open({"Rozrachunki", "Zobowiązania"}).see("Fo T/17 05.02.2025 7 380.00 0.00");
        clerk.open({"Rozrachunki", "Należności"}).see("Fa 1/2025 10.01.2025 24 600.00 0.00");
        clerk.see("Fu 2/2025 20.01.2025 1 000.00 1 000.00").see("Fa 3/2025 03.02.2025 1 230.00 0.00");
        clerk.see("28.02.2025 240.00 240.00").see("Fa 4/2025 14.03.2025 36 900.00 36 900.00");
        // The customer owes the interest note and the March invoice, 240.00 + 36 900.00. The
        // sawmill's documents have all been closed by the offset and the transfer, so its balance
        // is zero on both sides.
        open_balance(clerk, "KOWALSKI").see("37 140.00 0.00 37 140.00 PLN");
        open_balance(clerk, "MUELLER").see("1 000.00 0.00 1 000.00 EUR");
        open_balance(clerk, "TARTAK").see("0.00 0.00 0.00 PLN");
        clerk.open({"Wezwania i odsetki", "Rejestr wezwań za faktury", "Należności"}).see("KOWALSKI");

        // The desk opened with 500.00 and took 3 370.00. The same 3 870.00 is looked for in the
        // printed report below.
        clerk.open({"Kasa i bank", "Kasy"}).press(shift_f6).see("stan kasy wynosi: 3 870.00").enter();
        clerk.press(f6).choose("Daty").enter("01012025").type("31032025").accept().choose("Raport").press(f2).accept();
        clerk.choose({"1 - Uwagi", "Plik tekstowy"}).fill("Plik:", "WYDRUKI/wydruk").enter().see("Wydruk zapisano");
        // The pattern allows no digit between the label and the amount, so another figure of the
        // report cannot pass for the closing balance.
        EXPECT_THAT(squeezed(printed()), testing::ContainsRegex("Stanobecny[^0-9]*3870\\.00"));
        clerk.open({"Kasa i bank", "Banki"}).press(shift_f6).see("stan banku wynosi: 23 850.00").enter();
        clerk.press(f2).see("Saldo końcowe: 23 850.00");
    }

    void compute_the_owners_dues()
    {
        // Revenue  20 000 - 1 000 + 4 250 + 1 000 + 30 000 = 54 250
        // Costs    6 000 + 460                             =  6 460
        // Tax      47 790 x 12 % - 3 600 = 2 134.80, in whole zloty 2 135; January and February stayed below 30 000.
        Clerk clerk = start("vivuvu");
        clerk.open({"Podatek", "Zaliczka", "Wiśniewski", "marzec"})
            .see("Należność wyliczona : 2 135.00")
            .accept()
            .choose("Ekran");
        // read() only pages forward, so the totals are asked for in the order in which they stand
        // on the printout.
        clerk.read("Razem przychód: 54 250.00").read("Razem koszty: 6 460.00").read("Razem dochód: 47 790.00");

        // The health contribution of a row is 9 % of the income of two months before: what the total since January has
        // grown by. That total is 23 250 after January, 18 250 after February and 47 790 after March.
        //     March  23 250 x 9 %                         = 2 092.50
        //     April  February brought a loss: the minimum =   314.96
        //     May    (47 790 - 18 250) x 9 %              = 2 658.60
        clerk.open({"Podatek", "Podatnicy"}).press(f8);
        // The rows go up to May because the income of March shows only there. The due amount has
        // to appear both in the question and, after "Nie", in the row itself.
        for (const auto& [row, due] : {std::pair{"Marzec", "2 092.50"}, {"Kwiecień", "314.96"}, {"Maj", "2 658.60"}}) {
            clerk.point_at(row).press(f2).choose("Tak").answer(std::string{"Wyliczona składka zdrowotna: "} + due, "Nie");
            clerk.see(std::string{row} + " 0.00 0.00 " + due);
        }
    }
};

// The wholesaler's views come first while it is still the current enterprise; the joinery's views
// switch back, and the owner's dues follow from there. A step that cannot be taken throws and ends
// the test, since nothing after it could be trusted.
TEST_F(Office, KeepsAQuarterAndAllViewsOfTheMoneyAgree)
{
    ASSERT_NO_FATAL_FAILURE(install());
    enter_the_clients();
    prepare_the_joinery();
    sell_in_january();
    settle_with_the_sawmill();
    chase_the_late_payer();
    finish_march();
    keep_the_wholesalers_accounts();

    compare_the_wholesalers_views();
    compare_the_joinerys_views();
    compute_the_owners_dues();
}

}
