// One sum of money on its way to documents and prepayments. What is stored for it must add up to it.
#pragma once

#include "tests/clerk/actions.h"

std::string kind_of_payment(const Document& document); // its line in the menu

class Allocation {
public:
    // Money that the clerk types, beginning with this document.
    Allocation(Work& work, const Document& first, Day day)
        : work_{work}, side_{first.side}, contractor_{first.contractor}, currency_{first.currency}, day_{day}
    {
    }

    // The money of a cash document.
    Allocation(Work& work, CashDocument& cash)
        : work_{work}, side_{cash.amount > 0 ? 's' : 'z'}, contractor_{cash.contractor}, currency_{cash.currency()},
          day_{cash.day}, cash_{&cash}, is_split_{cash.vat != 0}, sum_{Sum{std::abs(cash.amount), std::abs(cash.vat)}}
    {
    }

    void open(bool is_split);
    std::vector<Document*> payable(const std::string& kind);
    void pay(std::vector<Document*> documents, std::optional<Grosze> amount = {});
    void pay_in_advance(std::optional<Grosze> amount = {});
    void transfer(Document& document);
    void finish();

private:
    Grosze rest() const { return sum_ ? sum_->amount - stored_ : 0; }
    std::vector<Part> mark(const std::vector<Document*>& documents);
    void divide(std::vector<Part>& parts);
    void pay_marked(const std::vector<Document*>& documents);
    bool pay_one(Document& document, std::optional<Grosze> amount);
    void type_amount(Grosze owed, std::optional<Grosze> amount);
    void order_transfer(std::vector<Part>& parts, bool may_change);
    bool deal_with_rest();

    // after_payment.cpp
    void save(const std::vector<Part>& parts, bool are_marked);
    void follow_difference(const Part& part);

    Work& work_;
    Clerk& clerk_ = work_.clerk;
    Model& model_ = work_.model;
    const char side_;
    const std::string contractor_, currency_;
    const Day day_;
    CashDocument* const cash_ = nullptr;
    bool is_split_ = false;
    std::optional<Sum> sum_{}; // as soon as it is known
    Grosze stored_ = 0;
    bool is_rest_given_up_ = false;
};
