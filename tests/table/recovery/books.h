// Two tables and a series of changes that each write to both, so that a lost or half change shows.
#pragma once

#include "platform/table/errors.h"
#include "platform/table/upkeep.h"
#include "tests/support/main_folder.h"
#include "tests/table/recovery/watched_disk.h"

#include "platform/table/transaction.h"

#include <fstream>
#include <sstream>

#include <gtest/gtest.h>

namespace dorva::test {

struct Balance : Table {
    Balance() : Table{"BALANCE", Home::main} {}
    WholeField paid{this, "paid", 5};
    TextField filler{this, "filler", 250}; // a record spans sectors
    TextField more{this, "more", 250};
    WholeField paid_again{this, "again", 5};
    Order by_paid{this, 1, "paid", {paid}};
};

struct Payment : Table {
    Payment() : Table{"PAYMENT", Home::main} {}
    WholeField link{this, "link", 5};
    TextField title{this, "title", 200};
    MemoField notes{this, "notes"};
    Order by_link{this, 1, "link", {link}};
};

class Books : public testing::Test {
protected:
    Books()
    {
        table_surroundings().report = [this](const std::string& text) { reported += text; };
        Balance balance;
        Payment payment;
        Transaction change;
        EXPECT_TRUE(create_table(balance) && create_table(payment) && change.append(balance) && change.commit());
        EXPECT_EQ(payments(), 0);
        close_tables();
    }
    ~Books() override
    {
        disk = {};
        close_tables();
        table_surroundings() = {};
    }

    // Adds payments with the next free numbers and counts them in the balance.
    static bool pay(int count = 1)
    {
        Balance balance;
        Payment payment, last;
        for (; count > 0; --count) {
            Transaction change;
            if (!balance.go(1) || !change.lock(balance) || !change.append(payment))
                return false;
            last.by_link.seek_last();
            payment.link = last.link() + 1;
            payment.notes = notes_of(payment.link());
            balance.paid = balance.paid_again = balance.paid() + 1;
            if (!change.commit())
                return false;
        }
        return true;
    }

    // How many payments there are, when records, memos and orders of both tables agree on it; else -1.
    static int payments()
    {
        look_anew();
        Balance balance;
        Payment payment;
        int count = 0;
        for (Range all = payment.all(); all.next();)
            if (payment.link() != ++count || payment.notes() != notes_of(count))
                return -1;
        int in_order = 0;
        for (Range all = payment.by_link.range(); all.next();)
            if (payment.link() != ++in_order)
                return -1;
        const bool agree = in_order == count && balance.by_paid.seek(count) && balance.count() == 1 && balance.paid() == count &&
                           balance.paid_again() == count;
        return agree ? count : -1;
    }

    static std::string notes_of(int link) { return std::string(400 + 100 * (link % 3), static_cast<char>('a' + link % 26)); }

    static std::string content(const std::filesystem::path& path)
    {
        std::ostringstream text;
        text << std::ifstream{path, std::ios::binary}.rdbuf();
        return text.str();
    }
    static void overwrite(const std::filesystem::path& path, std::size_t at, std::string_view bytes)
    {
        std::fstream{path, std::ios::binary | std::ios::in | std::ios::out}.seekp(static_cast<std::streamoff>(at)) << bytes;
    }

    const MainFolder folder;
    const std::filesystem::path journal = folder.path() / "dziennik.jrn", payment_file = folder.path() / "PAYMENT.dbf",
                                balance_file = folder.path() / "BALANCE.dbf";
    std::string reported;
};

}
