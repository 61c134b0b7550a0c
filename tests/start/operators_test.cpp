/*
 * Lets several users of the system work on one main folder and checks that each can change what
 * another has made. Every user gets a process of his own, because become() gives up root's rights
 * for good. The main process prepares the folder with the rights of the parameter, which only root
 * can do, so the test is skipped for anyone else.
 */
#include "enterprise/registration.h"
#include "platform/console/scripted_console.h"
#include "platform/files/process.h"
#include "platform/table/transaction.h"
#include "start/installation.h"
#include "suite/enterprise_folder.h"
#include "tables/przeds.h"
#include "tables/zaklad.h"
#include "tests/support/main_folder.h"
#include "tests/support/stations.h"

#include <grp.h>
#include <gtest/gtest.h>
#include <sys/stat.h>

using namespace dorva;

namespace {

constexpr uid_t root = 0, anna = 60001, bartek = 60002; // each has a private group of the same number
constexpr gid_t office = 60000;

struct Folder {
    mode_t rights;
    uid_t owner;
    gid_t group;
};

class Operators : public testing::TestWithParam<Folder> {
protected:
    // The groups have to be set before the user, since after setuid() the process may no longer
    // change them. The umask then takes all rights from group and others, so files can be shared
    // only if the program itself sees to their rights.
    void become(uid_t user) const
    {
        if (user != root && (::setgroups(1, &office) != 0 || ::setgid(user) != 0 || ::setuid(user) != 0))
            throw std::runtime_error{"the user cannot be changed"};
        ::umask(077);
        set_main_folder(folder.path().string());
        set_folders();
    }

    // The tables stay open, and with them the companions of their indexes.
    static bool add_enterprise(std::string_view number)
    {
        table::Przeds enterprise;
        Transaction change;
        if (!enterprise.by_number.seek("   0") || !change.append(enterprise))
            return false;
        enterprise.przeds = number;
        enterprise.forma_ksg = "0";
        return change.commit() && complete_enterprise(enterprise) && print(number);
    }

    // Leaves files made in three ways: written anew, appended to, and written by an outside
    // program, here a shell that gets the path as $0. A second user who repeats it has to get past
    // the files of the first.
    static bool print(std::string_view number)
    {
        const std::string printouts = folder_of_enterprise(number) + "WYDRUKI\\2024\\";
        return make_folders(printouts) && write_file(printouts + "wydruk.txt", "x") &&
               append_to_file(printouts + "log.txt", "x") &&
               run_program("sh", {"-c", "echo x >> $0", real_path(printouts + "outside.txt")}) == 0;
    }

    static bool work_on(std::string_view number)
    {
        table::Zaklad establishment{folder_of_enterprise(number)};
        Transaction change;
        if (!establishment.by_symbol.seek(number) || !change.lock(establishment))
            return false;
        establishment.nazwa = "zmieniona";
        return change.commit() && print(number);
    }

    MainFolder folder;
    ScriptedConsole console;
};

TEST_P(Operators, WorkOnWhatTheOthersHaveMade)
{
    const Folder& made = GetParam();
    if (::chown(folder.path().c_str(), made.owner, made.group) != 0 || ::chmod(folder.path().c_str(), made.rights) != 0)
        GTEST_SKIP() << "this user cannot become another";
    // A folder of rights 0700 can be entered by anna alone, so the second station is then another
    // process of hers.
    const uid_t second = made.rights & 070 ? bartek : anna;

    ASSERT_TRUE(test::Station{[&] {
                    become(root);
                    return complete_installation();
                }}.ends_well());
    // anna makes enterprise 1 and keeps her tables open while the second station works on it and
    // adds enterprise 2. After hold() she has to look anew to see that row before she can work on
    // it.
    test::HoldingStation first{[&](const auto& hold) {
        become(anna);
        return add_enterprise("   1") && hold() && (look_anew(), work_on("   2"));
    }};
    EXPECT_TRUE(test::Station{[&] {
                    become(second);
                    return work_on("   0") && work_on("   1") && add_enterprise("   2");
                }}.ends_well());
    EXPECT_TRUE(first.release());
}

// With 02770 new files take the group of the folder, with 0770 that of the user who makes them.
// 0777 is open to everybody, and 0700 leaves a single user.
INSTANTIATE_TEST_SUITE_P(, Operators,
                         testing::Values(Folder{02770, root, office}, Folder{0770, root, office}, Folder{0777, root, root},
                                         Folder{0700, anna, anna}));

}
