/*
 * Plays a chip card reader that types the fields of a card like a keyboard, and checks what
 * reaches the contractor's record. Each field is followed by Down, and a pause in the keys tells
 * where the reader has stopped. The scripts are queued first, then the contractor list, a card or
 * the settings form is run and the tables are looked at.
 */
#include "contractors/chip_card/card_form.h"
#include "contractors/chip_card/reader.h"

#include "contractors/contractor_card.h"
#include "platform/console/keyboard.h"
#include "tables/arch_knt.h"
#include "tests/contractors/contractors.h"

using namespace dorva;

namespace {

struct ChipCards : Contractors {
    ChipCards()
    {
        create_new_file("czytkart");
        add({{.skrot = "KOT"_t, .nazwa = "Kot"_t, .nip = "526-025-02-74"}});
    }
    void send(std::size_t fields = 11)
    {
        const char* const card[]{"SOWA I SYNOWIE", "Sowa s.c.", "Polna",     "12",   "26-600",  "Radom",
                                 "123-456-32-18",  "48 123",    "123456785", "zbyt", "Jan Sowa"};
        for (std::size_t i = 0; i < fields; ++i)
            console.type(card[i]).press({key::down});
    }
};

TEST_F(ChipCards, AnUnknownNipFromTheReaderAddsTheHolderOfTheCard)
{
    p_cz_tryb = 2;
    console.type("123-456-32-18");
    send();
    // The card carries no flat number, so the 4 typed by hand goes there and is stored as nr_m.
    console.look([&] { EXPECT_TRUE(console.shows("Imie` i nazwisko: Jan Sowa"_t)); }).type("4").press({key::ctrl_w});
    // The dashes stand elsewhere than in KOT's number, but the ten digits are the same, so the
    // contractor is found.
    console.type("526-02-50-274").look([&] { EXPECT_TRUE(console.shows("znaleziony")); }).press({key::enter, key::esc});
    kontrahenci();
    EXPECT_EQ(current(), "KOT");

    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     2"));
    Lines stored;
    for (const char* name : {"skrot", "nazwa", "ulica", "nr_d", "nr_m", "kod", "miasto", "nip", "tel", "regon", "osoba"})
        stored.push_back(trim(kontrahe.field(name)->as_text()));
    EXPECT_EQ(join(stored, "|"), "SOWA I SYN|Sowa s.c.|Polna|12|4|26600|Radom|123-456-32-18|48 123|123456785|Jan Sowa");
}

TEST_F(ChipCards, ACardReadInPartChangesNothing)
{
    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     1"));
    const auto before = detached(kontrahe);
    console.press({key::alt_f4});
    send(7);
    console.press({key::esc, key::alt_f4});
    send(10);
    // The second reading breaks off inside the last field: Jan has no Down after it, only a pause.
    // By then nothing of the card may be left on the screen for Ctrl_W to save.
    console.type("Jan").idle().look(
        [&] { EXPECT_FALSE(console.shows("Sowa") || console.shows("Radom") || console.shows("Jan")); });
    console.press({key::ctrl_w});
    EXPECT_TRUE(dan_kon_kar(kontrahe, nullptr, true));
    EXPECT_TRUE(kontrahe.equals(before));
    EXPECT_EQ(table::ArchKnt{}.count(), 0u); // nor does the dash of the post code count as a change
}

TEST_F(ChipCards, WithoutTheAutomaticModeTheFieldsAreTypedAndChecked)
{
    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     1"));
    console.press({key::down, key::down}).type("12a").press({key::ctrl_w});
    console.look([&] { EXPECT_TRUE(console.shows("same cyfry")); }).press({key::enter});
    // Home goes back to the beginning of the refused 12a, and 123 456 is typed over it; the blank
    // passes the check that stopped the letter.
    console.press({key::home}).type("123 456").press({key::ctrl_w});
    EXPECT_TRUE(dan_kon_kar(kontrahe, nullptr, false));
    EXPECT_EQ(trim(kontrahe.regon()), "123 456");

    console.look([&] { EXPECT_TRUE(console.shows("Regon: 123 456")); }).press({key::enter});
    show_kon_kar(kontrahe);
}

TEST_F(ChipCards, KeysThatMakeNoNipAreLeftInTheirOrder)
{
    for (const std::string keys : {"2-3456-78-90", "234567890123", "23", ""}) {
        // The first character, 1, is passed in as already read and is not given back; only the
        // keys after it must return. With it the cases have ten, thirteen, three and one digits.
        console.type(keys).idle().idle();
        EXPECT_FALSE(nip_z_czyt('1'));
        std::string left;
        while (const int key = read_key(std::chrono::milliseconds{1}))
            left += static_cast<char>(key);
        EXPECT_EQ(left, keys);
        // One pause may still be waiting, depending on how many the reading used up; it is drained
        // so that the next case starts with an empty script.
        while (!console.finished())
            read_key(std::chrono::milliseconds{1});
    }
}

TEST_F(ChipCards, TheSettingsOfTheReaderAreSaved)
{
    system_settings.load();
    // An entry of 0.0 is refused, so Enter closes the message and 0.3 is typed instead.
    console.press({key::space, key::down}).type("0.0").press({key::ctrl_w, key::enter}).type("0.3").press({key::ctrl_w});
    par_czyt_kart();
    // Loading again makes the checks see what was saved and not what the form left in memory.
    system_settings.load();
    EXPECT_EQ(p_cz_tryb(), 2);
    EXPECT_EQ(p_cz_ocz(), 0.3);
}

}
