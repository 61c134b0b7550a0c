/*
 * Feeds the key decoder with the bytes terminals send and compares the key codes that come out.
 * Bytes go in through take(), in pieces of any size, and next() hands out keys until it gives
 * none. A lone Esc looks like the beginning of a longer key, so it is held back until no_more()
 * says that nothing follows.
 */
#include "platform/console/internal/key_decoder.h"
#include "platform/console/keys.h"

#include <gtest/gtest.h>

#include <vector>

using namespace dorva;
using console::KeyDecoder;

namespace {

std::vector<int> keys(KeyDecoder& decoder)
{
    std::vector<int> result;
    // The loop relies on key::none being zero, which next() returns when it has no whole key to
    // give.
    while (const int key = decoder.next())
        result.push_back(key);
    return result;
}

std::vector<int> keys(std::string_view bytes, KeyDecoder decoder = KeyDecoder{})
{
    decoder.take(bytes);
    // Each sequence passed here must be complete by itself, without a call of no_more() to settle
    // it.
    EXPECT_FALSE(decoder.unfinished()) << bytes;
    return keys(decoder);
}

using Keys = std::vector<int>;

}

TEST(KeyDecoder, KnowsTheKeysOfUsualTerminals)
{
    // Many terminals send different bytes for one key, so codes repeat on the right. Shift with an
    // arrow counts as the plain arrow, and a letter of two UTF-8 bytes becomes one byte, C4 85
    // giving A5.
    const std::vector<std::pair<std::string_view, int>> sent{
        {"\r", key::enter},
        {"\n", key::ctrl_enter},
        {"\x1B[27;5;13~", key::ctrl_enter},
        {"\x1B[13;5u", key::ctrl_enter},
        {"\t", key::tab},
        {"\x7F", key::backspace},
        {"\b", key::backspace},
        {"\x17", key::ctrl_w},
        {"\x11", key::ctrl_q},
        {"\x0B", key::ctrl_k},
        {"\x1B[27;5;119~", key::ctrl_w},
        {"\x1B[A", key::up},
        {"\x1BOB", key::down},
        {"\x1B[D", key::left},
        {"\x1B[1;2C", key::right},
        {"\x1B[H", key::home},
        {"\x1B[1~", key::home},
        {"\x1BOF", key::end},
        {"\x1B[4~", key::end},
        {"\x1B[5~", key::page_up},
        {"\x1B[6~", key::page_down},
        {"\x1B[5;5~", key::ctrl_page_up},
        {"\x1B[6^", key::ctrl_page_down},
        {"\x1B[2~", key::ins},
        {"\x1B[2;5~", key::ctrl_ins},
        {"\x1B[2;3~", key::alt_ins},
        {"\x1B[3~", key::del},
        {"\x1B[3;5~", key::ctrl_del},
        {"\x1BOP", key::f1},
        {"\x1B[[A", key::f1},
        {"\x1B[11~", key::f1},
        {"\x1BOQ", key::f2},
        {"\x1B[[E", key::f5},
        {"\x1B[15~", key::f5},
        {"\x1B[17~", key::f6},
        {"\x1B[21~", key::f10},
        {"\x1B[24~", key::f12},
        {"\x1B[1;2P", key::shift_f1},
        {"\x1B[17;2~", key::shift_f6},
        {"\x1B[29~", key::shift_f6},
        {"\x1B[21;2~", key::shift_f10},
        {"\x1B[1;5Q", key::ctrl_f2},
        {"\x1BO5S", key::ctrl_f4},
        {"\x1B[15;5~", key::ctrl_f5},
        {"\x1B[20^", key::ctrl_f9},
        {"\x1B[1;3S", key::alt_f4},
        {"\x1B\x1BOS", key::alt_f4},
        {"\x1B\x1B[14~", key::alt_f4},
        {"\x1B[21;3~", key::alt_f10},
        {"+", key::plus},
        {"\x1BOk", key::plus},
        {"\x1BOm", key::minus},
        {"\x1BOM", key::enter},
        {"\x1BOw", '7'},
        {"\x1B-", key::alt_minus},
        {"\x1B+", key::alt_plus},
        {"\x1F", key::ctrl_minus},
        {"\x1B[27;6;43~", key::ctrl_plus},
        {"\xC4\x85", 0xA5},
        {"\xC5\xBB", 0xBD},
    };
    for (const auto& [bytes, key] : sent)
        EXPECT_EQ(keys(bytes), Keys{key}) << "ESC" << bytes.substr(1);
    EXPECT_EQ(keys("\x1B[25~", KeyDecoder{KeyDecoder::Terminal::linux_console}), Keys{key::shift_f1});
}

TEST(KeyDecoder, IgnoresWhatMeansNothing)
{
    // An unknown sequence must vanish whole: if only its beginning were dropped, the rest, such as
    // 0;3;4M, would be typed into a field.
    for (std::string_view bytes :
         {"\x1B[99~", "\x1B[1;7P", "\x1B[3;2~", "\x1B[?1;2c", "\x1B[<0;3;4M", "\x1Bk", "\x1B\xC4\x85", "\x03", "\x05"})
        EXPECT_EQ(keys(bytes), Keys{}) << "ESC" << bytes.substr(1);
}

TEST(KeyDecoder, TellsEscFromTheBeginningOfAKey)
{
    KeyDecoder decoder;
    decoder.take("\x1B");
    EXPECT_TRUE(decoder.unfinished());
    EXPECT_EQ(decoder.next(), key::none);
    decoder.no_more();
    EXPECT_EQ(keys(decoder), Keys{key::esc});

    decoder.take("\x1B\x1B"); // held down
    decoder.no_more();
    EXPECT_EQ(keys(decoder), (Keys{key::esc, key::esc}));

    decoder.take("\x1B[1");
    decoder.take("5~");
    EXPECT_EQ(keys(decoder), Keys{key::f5});

    // The unfinished F5 is dropped, so the a starts cleanly; the letter split between two calls is
    // still put together.
    decoder.take("\x1B[1"); // the end is lost
    decoder.no_more();
    decoder.take("a\xC4");
    decoder.take("\x85");
    EXPECT_EQ(keys(decoder), (Keys{'a', 0xA5}));
}

TEST(KeyDecoder, KeepsEveryKeyTypedAhead)
{
    KeyDecoder decoder;
    // With true, Esc before k or Enter is a key of its own and not the start of an Alt
    // combination, while ESC [ B is still Down.
    decoder.take("\x1Bk\x1B\x1B\x1B[B\x1B\r", true);
    EXPECT_EQ(keys(decoder), (Keys{key::esc, 'k', key::esc, key::esc, key::down, key::esc, key::enter}));
}

TEST(KeyDecoder, PressesNoKeysForPastedText)
{
    // Between the paste marks CR LF is one line break, a tab is a blank, and ESC and Ctrl_W are
    // dropped, so pasted text cannot move or close a form. The last CR comes after the end mark
    // and is a real Enter.
    EXPECT_EQ(keys("\x1B[200~a\r\n\tb\n\x1B[A\x17\x1B[201~\r"),
              (Keys{'a', key::pasted_line, ' ', 'b', key::pasted_line, '[', 'A', key::enter}));
    // The literal is split because A is a hex digit and would otherwise be read as part of \x9E.
    EXPECT_EQ(keys("\xE2\x80\x9E"
                   "A\xE2\x80\x9D"),
              (Keys{'"', 'A', '"'}));
}
