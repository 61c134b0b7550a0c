// What the clerk does. Each action makes its choices by the dice, works through the real dialogues, and brings the model up to
// date by what was typed, chosen and told. It throws when the system has done something unasked that costs money, and does
// nothing when there is nothing to work on.
#pragma once

#include "tests/clerk/work.h"

// The questions with which a payment goes on after its save.
inline const std::string about_rest = "Do rozdysponowania pozostała kwota", about_advance = "Czy po zrealizowaniu przedpłaty",
                         about_interest = "Czy naliczać odsetki";

// documents.cpp
void enter_document(Work& work);
void enter_again(Work& work);
void enter_correction(Work& work);
void edit_document(Work& work);
void delete_document(Work& work);

// payments.cpp
void pay(Work& work);
void pay_in_advance(Work& work);
void pay_by_transfer(Work& work);
void delete_payment(Work& work);
void delete_prepayment(Work& work);
void offset(Work& work);
void settle(Work& work, CashDocument& document); // from the menu of the kinds of payment on

// interest.cpp
void charge_interest(Work& work);
void issue_note(Work& work);

void charge_late_payment(Work& work, const Document* paid, Day day); // at that question; no document when several were paid

// cash.cpp
void enter_cash_document(Work& work);
void send_cash_document(Work& work);
void edit_cash_document(Work& work);
void delete_cash_document(Work& work);
void import_statements(Work& work);
