// The sales program without questions, and the records that its own screens would write.
#pragma once

#include "platform/files/files.h"
#include "platform/text/number.h"
#include "suite/program.h"
#include "suite/settings/sales_settings.h"
#include "tables/stan_mag.h"
#include "tests/support/installation.h"

#include <gmock/gmock.h>

using namespace dorva;
using testing::ElementsAre, testing::HasSubstr;

struct SalesProgram : testing::Test, Installation {
    using Values = std::initializer_list<std::pair<std::string_view, std::string>>;

    SalesProgram()
    {
        qenconfig = std::string{program::sales};
        p_query = 1;
        Ini_sp(p_przds(), p_zkld());
    }
    ~SalesProgram() override
    {
        EXPECT_TRUE(console.finished()) << to_utf8(join(console.messages(), "\n"));
        sp.release();
        osp.release();
    }

    // A record of this establishment, unless the values say otherwise.
    static void add(Table&& record, Values values)
    {
        Transaction change;
        ASSERT_TRUE(change.append(record));
        for (const Values each : {Values{{"przeds", p_przds()}, {"zaklad", p_zkld()}, {"filt", "11"}}, values})
            for (const auto& [name, value] : each)
                if (Field* field = record.field(name))
                    field->from_text(value);
        ASSERT_TRUE(change.commit());
    }

    ScriptedConsole& sees(std::string text)
    {
        return console.look([=, this] { EXPECT_TRUE(console.shows(text)) << to_utf8(text + "\n" + join(console.rows(), "\n")); });
    }
    ScriptedConsole& reads(std::string message) { return sees(message).press({key::enter}); }
};
