/*
 * Gives each test its own copy of a complete installation and puts the global state in place
 * around it. The copy comes from a folder made once per process; then presets, operator, current
 * enterprise and settings are loaded in that order. The destructor closes and releases them again,
 * so that the next test starts anew.
 */
#include "tests/support/installation.h"

#include "enterprise/enterprise_parameters.h"
#include "enterprise/registration.h"
#include "platform/files/presets.h"
#include "platform/text/number.h"
#include "start/installation.h"
#include "suite/enterprise_folder.h"
#include "suite/operator.h"
#include "suite/program.h"
#include "suite/settings/cash_settings.h"
#include "suite/settings/settlement_settings.h"
#include "tables/przeds.h"
#include "tables/raport.h"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace dorva;

namespace {

const std::initializer_list<SettingSet*> program_settings{&rr, &orr, &kas};

// Throws instead of recording a failure, as a test without its data has nothing to check; the
// console messages tell why.
void demand(bool done, const ScriptedConsole& console)
{
    if (!done)
        throw std::runtime_error{"no data for the test: " + join(console.messages(), "\n")};
}

// Made once in a run: to copy it is much quicker.
const MainFolder& pristine(const ScriptedConsole& console)
{
    // The folder must be constructed first: its constructor makes it the main folder, where
    // complete_installation then works.
    static const MainFolder folder;
    static const bool made = complete_installation();
    demand(made, console);
    close_tables();
    return folder;
}

}

Installation::Installation()
{
    std::filesystem::copy(pristine(console).path(), folder.path(), std::filesystem::copy_options::recursive);
    // The first call of pristine() has pointed the main folder at the shared one, so it is set
    // back to this test's own.
    set_main_folder(folder.path().string());
    set_folders();
    demand(read_presets().empty(), console);

    qenconfig = std::string{program::settlements};
    qenoperator = login_name();
    table::Przeds first;
    demand(first.by_number.seek(p_przds) && make_current(first, p_zkld(), Date{2024, 5, 15}), console);
    // Settings are loaded by enterprise and establishment, so this follows make_current.
    for (SettingSet* set : program_settings)
        set->load(p_przds(), p_zkld());
}

Installation::~Installation()
{
    // Runs before the member folder is destroyed and its files are removed.
    close_tables();
    for (SettingSet* set : program_settings)
        set->release();
    system_settings.release();
    session.release();
    use_presets("");
}

void Installation::add_enterprise(std::string_view number)
{
    table::Przeds enterprise;
    Transaction change;
    demand(change.append(enterprise), console);
    enterprise.przeds = number;
    enterprise.forma_ksg = "0";
    // The record is committed before complete_enterprise works on it.
    demand(change.commit() && complete_enterprise(enterprise), console);
}

ScriptedConsole& Installation::sees(std::string_view text)
{
    // The step runs later in the script, when the caller's view may have ended, so it keeps a
    // string of its own.
    return console.look([this, text = std::string{text}] {
        EXPECT_TRUE(console.shows(text)) << to_utf8(text + "\n" + join(console.rows(), "\n"));
    });
}

Lines Installation::logged()
{
    Lines entries;
    table::Raport entry;
    for (Range log = entry.all(); log.next();)
        entries.push_back(str(entry.operation()) + " " + rtrim(entry.remarks()));
    return entries;
}

std::string Installation::last_logged()
{
    const Lines entries = logged();
    return entries.empty() ? "" : entries.back();
}
