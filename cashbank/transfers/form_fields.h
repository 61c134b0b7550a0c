// The fields of the banks' transfer forms, in the order in which each layout takes them.
#pragma once

#include "platform/text/money.h"
#include "platform/text/text.h"
#include "suite/settings/transfer_settings.h"

#include <optional>
#include <variant>

namespace dorva {

// What stands on a form.
struct FormData {
    using Block = std::variant<std::string, Lines>; // a text to be broken into lines, or ready ones
    struct Tax {
        std::string regon{}, pesel{}, dow_osob{}, paszport{}; // of the payer
        std::string identifier{}; // which one is printed: "N" NIP, "R", "P", "1" identity card, "2" passport; empty: the first
        std::string rok{}, typ_okr{}, nr_okr{}; // the period: "24", "M", "05"
        std::string form_okr{}, further{};      // symbol of the declaration, and a text behind it
    };

    Block payee{}, payer{}, title{};
    std::string payee_nip{}, payer_nip{};
    std::string payee_account{}, payer_account{};
    Money kwota{};
    std::string waluta{}, data{};
    std::optional<Tax> tax{};
};

enum class FormKind { ordinary = 1, tax };

struct FormOptions {
    std::optional<FormKind> wzor{};  // none: ordinary, but the user is asked about tax data
    int ktory = 0;                   // arrangement, as pro_wzor or pro_wzpod; 0: pro_wzor, or 1 for the tax form
    bool is_deposit = false;         // co is "W": cash is paid in, and the amount in words stands for the payer's account
    bool bez_myslnik = pro_myslni(); // account numbers lose their dashes
    bool druk_waluty = pro_waluta(); // the currency is printed
    bool zageszczony = pro_gesto();  // condensed: fields take twice as many characters
    bool czy_data = pro_data();      // the date is printed
    int ilosc_kopii = 1;             // copies
};

// The first four are arrangements of the ordinary form. Only the complete ones need no pre-printed paper.
enum class FormLayout { one = 1, two, with_stubs, four, tax_one, tax_two, complete, complete_tax };

struct FormField {
    Text caption;
    std::string text;
};
std::vector<FormField> przyg_dane(FormLayout layout, const FormData& data, const FormOptions& options = {});

}
