// Documents of cash desks and banks, typed or made from the bank's statements.
#include "tests/clerk/actions.h"

#include "cashbank/registers/register_screen.h"
#include "platform/files/files.h"
#include "tests/cashbank/statements/statement_files.h"
#include "tests/clerk/firm.h"

#include <algorithm>

using Front = Clerk::Front;

namespace {

// The menu of the kinds is recognised by its line "Zerazad", the same text that kind_of_payment
// gives for an invoice.
constexpr const char *about_target = "przesłać do modułu", *kinds_of_payment = "Zerazad";

void open_at(Work& work, const std::string& place, Day day)
{
    work.open([is_bank = !place.starts_with("KASA")] { dorva::Kasa(is_bank ? "b" : "k"); }, day);
    work.clerk.point_at({place});
}

CashDocument new_document(Work& work, const std::string& place)
{
    // The comparison is made before the choice of sign: on the usual side 's' a lucky throw gives
    // money received, on the other side money paid out. Amounts run from 61.50 to 1845.00, or now
    // and then to 5535.00.
    const int units = work.between(1, work.sometimes(70) ? 30 : 90) * (work.sometimes(75) == (work.usual_side == 's') ? 1 : -1);
    const bool is_split = !place.starts_with("KASA") && !place.ends_with("EUR") && work.sometimes(55);
    // VAT and amount grow by the same units and share their sign, so two units make 123.00 with
    // 23.00 VAT in it.
    return {place, work.any_contractor(), work.today, 61'50 * units, is_split ? 11'50 * units : 0};
}

void pick_paid_document(Work& work, CashDocument& typed)
{
    // debit has to be positive for the typed amount, which keeps out invoices that this direction
    // of money cannot pay.
    const Document* paid = work.any_document([&](const Document& each) {
        return each.kind == Document::invoice && each.debit(typed.amount) > 0 && each.contractor == typed.contractor &&
               each.currency == typed.currency() && work.model.left_to_pay(each) > 0;
    });
    if (!paid)
        return;
    work.clerk.press(key::f3);
    work.point_at(*paid);
    work.clerk.press(key::enter);
    typed.pays = paid->id;
    // Allocation::payable later takes only documents whose symbol starts with this.
    typed.paid_symbol = paid->symbol;
}

// From the question about the target on.
void send(Work& work, CashDocument& document)
{
    work.carry_on({}, {kinds_of_payment});
    // The menu must appear for a document not yet settled and stay away for a settled one; either
    // mismatch is an error.
    demand(work.clerk.sees(kinds_of_payment) != document.is_settled,
           "the cash document is wrongly taken for sent, or for not sent");
    if (!document.is_settled)
        settle(work, document);
}

// Puts the cursor on a document that he can tell from the others.
CashDocument* open_at_any(Work& work, const std::function<bool(const CashDocument&)>& is_wanted)
{
    std::vector<CashDocument*> found;
    for (CashDocument& document : work.model.cash) {
        // Compared without the sign, because the row is looked up below by day and bare amount.
        // The document counts itself, so one match means that it stands alone.
        const auto looks_alike = [&](const CashDocument& other) {
            return other.place == document.place && other.day == document.day &&
                   std::abs(other.amount) == std::abs(document.amount);
        };
        if (is_wanted(document) && std::ranges::count_if(work.model.cash, looks_alike) == 1)
            found.push_back(&document);
    }
    if (found.empty())
        return nullptr;
    // Points into the model, so what the callers change there is kept.
    CashDocument* document = work.one_of(found);
    open_at(work, document->place, document->day);
    work.clerk.press(key::enter);
    work.carry_on();
    demand(!work.clerk.point_at({text_of(document->day), text_of(std::abs(document->amount))}).empty(),
           "a cash document is not shown");
    return document;
}

// "240531" and "C240531PLN120,00"
std::string short_day(Day day)
{
    // From "31.05.2024" this takes "24", "05" and "31". It relies on text_of writing day, month
    // and a year of four digits.
    const std::string text = text_of(day);
    return text.substr(8) + text.substr(3, 2) + text.substr(0, 2);
}

// The sign is lost here, so whoever calls it has to write the direction separately.
std::string with_comma(Grosze amount)
{
    return dorva::replaced(text_of(std::abs(amount)), ".", ",");
}

std::string as_the_bank_writes(const Statement& statement, std::size_t number)
{
    std::string operations;
    for (const CashDocument& each : statement.operations) {
        const std::string title =
            (each.vat ? "/VAT/" + with_comma(each.vat) + "/IDC/5260250274/INV/" : "Nr ") + std::to_string(number);
        // The second date is the first without its year: 120.00 paid out on 31.05.2024 begins
        // ":61:2405310531DN120,00".
        operations += ":61:" + short_day(each.day) + short_day(each.day).substr(2) + (each.amount < 0 ? "DN" : "CN") +
                      with_comma(each.amount) + "NTRFNONREF\n:86:020^00PRZELEW^20" + title + "\n^32" + each.contractor + "^38" +
                      account_of(each.contractor) + "\n";
    }
    // Balances are written as credit and without a sign, so opening and closing have to stay at
    // zero or above.
    const auto balance = [](Day day, Grosze amount) { return "C" + short_day(day) + "PLN" + with_comma(amount); };
    return statement_files::proffice(std::to_string(number), balance(statement.from, statement.opening), operations,
                                     balance(statement.to, statement.closing));
}

// It opens on the day on which the last one has closed.
void let_the_bank_add_a_statement(Work& work)
{
    std::vector<Statement>& all = work.model.statements;
    const Grosze opening = all.empty() ? opening_balance : all.back().closing;
    Statement statement{all.empty() ? work.today : all.back().to, work.today, opening, opening, {}};
    for (int count = work.between(1, 2); count > 0; --count) {
        CashDocument& operation = statement.operations.emplace_back(new_document(work, "WYCIAGI"));
        // Added in grosze to either sign: with number 7, -61.50 becomes -61.43. The closing
        // balance has to be raised after this, or it would not match the operations.
        operation.amount += ++work.last_number; // no two are alike, nor are two balances
        statement.closing += operation.amount;
    }
    all.push_back(statement);
}

void book_waiting_statements(Work& work)
{
    Clerk& clerk = work.clerk;
    // The dialogues are worked through before each look at the screen, and the loop ends when the
    // list of imported statements no longer comes up.
    while (work.carry_on(), clerk.sees("lista zaimportowanych")) {
        clerk.press(key::enter).press(key::ctrl_f2).choose("Wszystkie");
        work.carry_on();
        clerk.press(key::ctrl_enter).press(key::enter).press(key::enter).press(key::enter).accept();
    }
    for (Statement& statement : work.model.statements)
        if (statement.state == Statement::waiting) {
            statement.state = Statement::booked;
            work.model.cash.insert(work.model.cash.end(), statement.operations.begin(), statement.operations.end());
            ++work.done["book a statement"];
        }
}

}

void enter_cash_document(Work& work)
{
    Clerk& clerk = work.clerk;
    CashDocument typed = new_document(work, work.usual_currency == "EUR" && work.sometimes(70) ? "KASAEUR"
                                            : work.sometimes(40)                               ? "KASA"
                                                                                               : "BANK");
    open_at(work, typed.place, work.today);
    if (clerk.press(key::enter).sees("styczeń"))
        clerk.press(key::enter);
    clerk.press(clerk.front() == Front::list ? key::ins : key::enter);
    work.carry_on();
    // Place, direction and currency make the symbol: money received at the bank is "Bp", money
    // paid out of KASAEUR is "Kwd".
    const std::string symbol =
        typed.place.substr(0, 1) + (typed.amount > 0 ? "p" : "w") + (typed.place.ends_with("EUR") ? "d" : "");
    clerk.fill("Dokument:", symbol).accept().accept().fill("Kontrahent:", typed.contractor).go_to("Wartość:");
    // Done while the cursor stands in the field of the value, before the amount is typed.
    if (work.sometimes(35))
        pick_paid_document(work, typed);
    // Typed without a sign, since the direction already lies in the symbol.
    clerk.type(text_of(std::abs(typed.amount)));
    if (typed.place == "BANK") {
        clerk.accept();
        if (typed.vat != 0)
            clerk.press(key::space).accept().type(text_of(std::abs(typed.vat)));
        else
            clerk.accept();
    }
    clerk.accept();
    work.carry_on({}, {about_target});
    // Added before the question is answered, so a document that he does not send on stays in the
    // model as not settled. The reference lets settle change the model's own copy.
    CashDocument& document = work.model.cash.emplace_back(typed);
    ++work.done["enter a cash document"];
    if (work.sometimes(20))
        clerk.choose("Rezygnacja");
    else
        send(work, document);
    document.pays = 0; // the picked document may be edited before he comes back
}

void send_cash_document(Work& work)
{
    // Thrown once for all documents; inside the condition each document would get its own throw. A
    // settled one is sent again to see that the program refuses it.
    const bool takes_any = work.sometimes(25);
    if (CashDocument* document = open_at_any(work, [&](const CashDocument& each) { return takes_any || !each.is_settled; })) {
        work.clerk.press(key::f8);
        send(work, *document);
    }
}

// What it was sent on with stays as it was.
void edit_cash_document(Work& work)
{
    Clerk& clerk = work.clerk;
    CashDocument* document = open_at_any(work, [](const CashDocument& each) { return each.place != "WYCIAGI"; });
    if (!document)
        return;
    // The amount can only grow, by 61.50 up to 615.00, so the VAT that stays behind still fits
    // into it.
    const Grosze amount = std::abs(document->amount) + 61'50 * work.between(1, 10); // not less than its VAT
    clerk.press(key::f4);
    work.carry_on();
    clerk.accept().fill("Wartość:", text_of(amount));
    while (clerk.front() == Front::form)
        clerk.accept();
    work.carry_on();
    document->amount = document->amount < 0 ? -amount : amount;
    ++work.done["edit a cash document"];
}

// Its payments and its posting stay.
void delete_cash_document(Work& work)
{
    if (const CashDocument* document = open_at_any(work, [](const CashDocument& each) { return each.place != "WYCIAGI"; })) {
        work.clerk.press(key::del).choose("Tak");
        // Compared by address, so that another document with equal contents would stay.
        work.model.cash.remove_if([&](const CashDocument& each) { return &each == document; });
        ++work.done["delete a cash document"];
    }
}

// A download holds the new statements and any number of those before them.
void import_statements(Work& work)
{
    std::vector<Statement>& all = work.model.statements;
    const int known = static_cast<int>(all.size()), begin = work.between(std::max(known - 3, 0), known);
    // The lower bound is one when no earlier statement is taken along and zero otherwise, so the
    // file is not left empty.
    for (int count = work.between(begin == known, 2); count > 0; --count)
        let_the_bank_add_a_statement(work);
    std::string file;
    for (auto place = static_cast<std::size_t>(begin); place < all.size(); ++place) {
        file += as_the_bank_writes(all[place], place + 1);
        // Keeps a booked statement booked when it is imported again, which needs booked to rank
        // above waiting in the enumeration.
        all[place].state = std::max(all[place].state, Statement::waiting);
    }
    dorva::write_file("WYCIAGI/wyciag.sta", statement_files::bytes_of(file, 4));

    open_at(work, "WYCIAGI", work.today);
    work.clerk.press(key::ctrl_f2);
    work.clerk.press(work.clerk.front() == Front::list ? key::ins : key::enter);
    work.done["import a statement again"] += begin < known;
    // Statements left waiting here are booked by a later import, as the booking goes through all
    // that wait.
    if (work.sometimes(80))
        book_waiting_statements(work);
}
