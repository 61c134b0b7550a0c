// Contractors who have not paid, and the letters that they get.
#pragma once

#include "platform/files/files.h"
#include "platform/print/settings.h"
#include "settlements/demands/batch.h"
#include "suite/settings/settlement_settings.h"
#include "tests/settlements/interest/debts.h"

#include <gmock/gmock.h>

namespace dorva {

struct Overdue : Debts {
    Overdue()
    {
        rr_ewid_p = 3;
        p_graf = false;
    }

    RecordNumber owes(std::string_view contractor, std::string_view number, double value, std::string_view currency = "PLN")
    {
        SettlementEntry invoice = entry("Fa ", number, value);
        invoice.kontrahent = fit_right(contractor, 6);
        add(invoice);
        Transaction change;
        EXPECT_TRUE(change.lock(rozrach));
        rozrach.waluta = currency;
        EXPECT_TRUE(change.commit());
        return rozrach.number();
    }

    // Keys that accept a demand run with the last day of 2030 for payment.
    ScriptedConsole& agree() { return console.answer("Tak").go_to("Data platno").type("31122030").press({key::ctrl_w}); }

    // Keys that send a printout to a file, up to its writing; a message follows.
    ScriptedConsole& to_file()
    {
        return console.look([] { remove_files("WYDRUKI\\*"); }).answer("Plik tekstowy").press({key::enter});
    }
    ScriptedConsole& print() { return to_file().press({key::enter}); }

    void demand(const MarkedDocuments& documents)
    {
        agree();
        if (documents.size() > 1)
            console.answer("Tak");
        print();
        druk_przel(documents);
    }

    static Lines pages()
    {
        const Lines files = files_like("WYDRUKI\\*");
        return files.empty() ? Lines{} : split(from_utf8(replaced(*read_file("WYDRUKI\\" + files.front()), "\r\n", "\n")), "\f");
    }

    // "kind side contractor amount currency", in the order of their reference numbers.
    static Lines registered()
    {
        Lines all;
        table::Przelwez entry;
        for (Range entries = entry.by_reference.range(p_przds, p_zkld); entries.next();)
            all.push_back(join(
                {entry.co(), entry.oper_kier(), trim(entry.kontrahent()), trim(entry.wartosc.as_text()), entry.waluta()}, " "));
        return all;
    }
};

}
