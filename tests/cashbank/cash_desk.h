// A cash desk that opens with 100.00, and two contractors. After every test the balances have to agree with the documents.
#pragma once

#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "suite/parameters.h"
#include "suite/settings/cash_settings.h"
#include "tables/dokument.h"
#include "tests/settlements/register.h"
#include "tests/support/printed.h"
#include "tests/support/records.h"

#include <gmock/gmock.h>
#include <set>

using namespace dorva;
using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::Not;

struct CashDesk : Register {
    CashDesk()
    {
        _brv_rozrach = true;
        add_register("k", "Glowna", 100);
    }
    ~CashDesk() override { EXPECT_EQ(flaw(!last_numbers_fall), ""); }

    table::Kasa kasa;
    table::KasaObr document;
    bool last_numbers_fall = false; // a bank statement may begin them anew

    // The cursor `kasa` then stands on it.
    void add_register(std::string_view typ, std::string_view name, double opening = 0, std::string_view currency = "PLN")
    {
        auto edited = detached(kasa);
        edited.clear();
        edited.typ = typ;
        edited.skrot = edited.nazwa = name;
        edited.waluta = currency;
        edited.otwarcie = zl(opening);
        ASSERT_TRUE(Zastap(true, edited, kasa));
    }

    struct Entry {
        std::string symbol;
        int number;
        double amount;
        Date day{2024, 5, 10};
        std::string contractor = "     1";
        double vat = 0;

        void operator()(table::KasaObr& written) const
        {
            written.dokument = symbol;
            written.numer = str(number, 6);
            written.nr_dowodu = str(number, 6) + "/05/24";
            written.data_ksg = day;
            written.kontrahent = contractor;
            written.kwota = zl(amount);
            written.split_pay = vat != 0;
            written.kwota_vat = zl(vat);
            written.tresc = "Pozycja " + str(number);
        }
    };
    void book(const std::vector<Entry>& entries)
    {
        Transaction change;
        for (const Entry& entry : entries)
            ASSERT_TRUE(Obr_zamien(change, kasa, document, {DocumentChange::add, entry}));
        ASSERT_TRUE(change.commit());
    }
    static void set(Table& record, const std::string& field, const std::string& value) { change(record, {{field, value}}); }

    // "1330" or, with a VAT account, "1330 VAT 23".
    std::string balance()
    {
        kasa.refresh();
        return str(kasa.stan()) + (kasa.vat_stan.empty() ? "" : " VAT " + str(kasa.vat_stan()));
    }
    // "Kp 1/05/24 120 NTT" for every document: the last letters are its three statuses.
    static Lines documents()
    {
        Lines all;
        table::KasaObr stored;
        for (Range each = stored.all(); each.next();)
            all.push_back(trim(stored.dokument()) + " " + trim(stored.nr_dowodu()) + " " + str(stored.kwota()) + " " +
                          stored.status1() + stored.status2() + stored.status3());
        return all;
    }

    ScriptedConsole& prints_nothing() { return sees("Liczba kopii").type("0").press({key::enter}); }

    // The first register that breaks the rule of the balances or of the numbers, summed up without the code under test.
    // The last number of a type counts only where nobody edits it by hand.
    static std::string flaw(bool with_last_numbers = true)
    {
        table::Kasa each;
        table::KasaObr stored;
        table::Dokument type;
        std::size_t met = 0;
        for (Range registers = each.all(); registers.next();) {
            Money sum = each.otwarcie(), vat = each.vat_otwar();
            std::set<std::string> numbers;
            for (Range all = stored.all(); all.next();) {
                if (stored.zaklad() != each.zaklad() || stored.typ() != each.typ() || stored.numer_ks() != each.numer_ks())
                    continue;
                ++met;
                if (!numbers.insert(stored.year() + stored.dokument() + stored.nr_dowodu()).second)
                    return "twice: " + stored.nr_dowodu();
                if (!type.by_symbol.seek(stored.przeds, stored.zaklad, stored.dokument))
                    continue;
                if (with_last_numbers && type.nr_dow_os() < number_from(stored.numer()))
                    return "beyond the last number: " + stored.nr_dowodu();
                const bool is_receipt = type.oper_kier() == "s";
                sum += is_receipt ? stored.kwota() : -stored.kwota();
                vat += is_receipt ? stored.kwota_vat() : -stored.kwota_vat();
            }
            if (sum != each.stan() || vat != each.vat_stan())
                return each.skrot() + " should have " + str(sum) + " and " + str(vat);
        }
        return met == stored.count() ? "" : "a document without a register";
    }
};
