// One sum of money on its way to documents and prepayments. What is stored for it must add up to it.
#pragma once

#include "tests/clerk/actions.h"

std::string kind_of_payment(const Document& document); // its line in the menu

struct Part {
    Document* document; // none: a prepayment
    Grosze amount;
};

class Allocation {
public:
    // Money that the clerk types, beginning with this document.
    Allocation(Work& work, const Document& first)
        : work_{work}, side_{first.side}, contractor_{first.contractor}, currency_{first.currency}, day_{work.today}
    {
    }

    // The money of a cash document.
    Allocation(Work& work, CashDocument& cash)
        : work_{work}, side_{cash.amount > 0 ? 's' : 'z'}, contractor_{cash.contractor}, currency_{cash.currency()},
          day_{cash.day}, cash_{&cash}, is_split_{cash.vat != 0}, sum_{std::abs(cash.amount)}
    {
    }

    void open(bool is_split);
    std::vector<Document*> payable(const std::string& kind);
    void pay(std::vector<Document*> documents);
    void pay_in_advance();
    void transfer(Document& document);
    void finish();

private:
    Grosze rest() const { return sum_ ? *sum_ - stored_ : 0; }
    std::vector<Part> mark(const std::vector<Document*>& documents);
    void divide(std::vector<Part>& parts);
    void pay_marked(const std::vector<Document*>& documents);
    bool pay_one(Document& document);
    void type_amount(Grosze owed);
    void order_transfer(std::vector<Part>& parts, bool may_change);
    bool deal_with_rest();
    void save(const std::vector<Part>& parts);

    Work& work_;
    Clerk& clerk_ = work_.clerk;
    Model& model_ = work_.model;
    const char side_;
    const std::string contractor_, currency_;
    const Day day_;
    CashDocument* const cash_ = nullptr;
    bool is_split_ = false;
    std::optional<Grosze> sum_{}; // as soon as it is known
    Grosze stored_ = 0;
    bool is_rest_given_up_ = false;
};
