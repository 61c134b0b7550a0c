// The reader of statement files in the format MT940. It takes bytes and gives values; it knows no table and no window.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"
#include "platform/text/text.h"

#include <optional>
#include <span>
#include <vector>

namespace dorva::mt940 {

// The bank account whose statement is expected.
struct Account {
    int variant; // the bank's dialect, a value of typwycbank
    std::string number, currency;
    std::string holder{}; // stands as the other party of the bank's charges
};

// The members are named like the fields of WYC_B_PO and WYC_BANK.
struct Operation {
    Date data_ksg{};
    Money kwota{}, kw_podatku{};
    std::string opis_oper{}, szczegoly{}, nr_rach{}, kontr_naz{}, dok_nr{};

    bool operator==(const Operation&) const = default;
};

struct Statement {
    std::string numer, nr_rach, waluta;
    Date data_p, data_k;
    Money saldo_p, saldo_k;
    std::vector<Operation> operations;

    Money computed_closing() const; // the opening balance and all operations; in a sound file it equals saldo_k
    bool operator==(const Statement&) const = default;
};

struct Contents {
    std::vector<Statement> statements{}; // in the order of the file, each with all its pages
    Lines fault{};                       // a message for the user; there is no statement then
};

// Statements of other accounts in the file are passed over.
Contents contents_of(std::string_view bytes, const Account& account);
Statement joined(std::span<const Statement> run); // one or more become one, with the number of the first

struct Reading {
    Statement statement{};
    Lines fault{};
};
Reading read(std::string_view bytes, const Account& account); // the contents, joined
Lines fault_of_unread_file(int variant);                      // names the bank whose file was expected; empty for some banks
Lines fault_of_currency(const std::string& of_statement, const std::string& of_account);

// The amount with a decimal comma at the start of a text. Nothing when there is none, or none that a table could hold.
std::optional<Money> valprzec(std::string_view text);

}
