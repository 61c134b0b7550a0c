/*
 * Tells a card reader from a person by the pace of the keys: after the first key the next ones
 * must come within the configured wait. czyt_karte collects a whole card, field by field through
 * czyt_pole, and gives it only when complete. nip_z_czyt listens for a NIP behind one typed digit
 * and puts back what it took in vain. par_czyt_kart edits the mode and the wait that the others
 * rely on.
 */
#include "contractors/chip_card/reader.h"

#include "platform/console/form.h"
#include "platform/console/keyboard.h"
#include "suite/parameters.h"

#include <cmath>

namespace dorva {

namespace {

constexpr double shortest_wait = 0.1; // seconds

int next_key_of_burst() // key::none when it does not come in time
{
    // A setting of 0.25 waits 250 ms; one of 0.05 is raised to 0.1 and waits 100 ms.
    return read_key(std::chrono::milliseconds{std::lround(1000 * std::max(p_cz_ocz(), shortest_wait))});
}

// In the order in which the reader sends them.
struct CardField {
    std::string ChipCard::*value;
    int line, column;
    std::size_t shown; // characters
};
// The order decides which text goes to which member. Lines and columns are those of the fields in
// CardForm. The entry with nullptr takes a field off the keyboard that is not kept; without it the
// following text would land in the wrong member.
constexpr CardField card_fields[]{
    {&ChipCard::skrot, 0, 9, 10}, {&ChipCard::nazwa, 1, 9, 68},  {&ChipCard::ulica, 4, 9, 28},
    {&ChipCard::nr_d, 4, 49, 9},  {&ChipCard::kod, 3, 7, 9},     {&ChipCard::miasto, 3, 27, 23},
    {&ChipCard::nip, 0, 39, 15},  {&ChipCard::tel, 3, 58, 15},   {&ChipCard::regon, 0, 62, 15},
    {nullptr, 4, 49, 0},          {&ChipCard::osoba, 2, 19, 40},
};

std::optional<std::string> czyt_pole(Window& window, int row, const CardField& field)
{
    std::string text;
    // The first key of a field is awaited without a limit, the later ones only for the length of a
    // burst. A field that starts with Down is empty but valid.
    for (int key = read_key(); key != key::down; key = next_key_of_burst()) {
        if (key == key::esc || key == key::none)
            return {};
        if (key::is_character(key))
            text += static_cast<char>(key);
        window.print(row + field.line, field.column, fit(text, field.shown), Colour::bold);
    }
    return text;
}

bool czy_to_NIP(const std::vector<int>& keys)
{
    std::string layout;
    // Digits all become 9, so "123-456-78-90" gives "999-999-99-99". Other characters become '?',
    // which matches neither layout.
    for (const int key : keys)
        layout += key >= '0' && key <= '9' ? '9' : key == '-' ? '-' : '?';
    return layout == "999-99-99-999" || layout == "999-999-99-99";
}

}

std::optional<ChipCard> czyt_karte(Window& window, int row)
{
    const Hints hints{"Z (czytnik kart chipowych)-Odczyt danych,Esc-Wyjs`cie "_t};
    ChipCard card;
    for (const CardField& field : card_fields) {
        const auto text = czyt_pole(window, row, field);
        if (!text)
            return {};
        if (field.value)
            card.*field.value = *text;
    }
    return card;
}

std::optional<std::string> nip_z_czyt(char digit)
{
    // Ten digits and three dashes.
    constexpr std::size_t with_dashes = 13;
    if (digit < '0' || digit > '9')
        return {};
    std::vector<int> keys{digit};
    for (int key; keys.size() < with_dashes && (key = next_key_of_burst()) != key::none;)
        keys.push_back(key);
    if (czy_to_NIP(keys))
        return replaced({keys.begin(), keys.end()}, "-", "");
    // The first digit stays with the caller, who has it already; only the keys behind it go back
    // to the keyboard.
    std::for_each(keys.begin() + 1, keys.end(), push_key);
    return {};
}

void par_czyt_kart()
{
    // Values other than 2 count as mode 1. The form works on local copies, so Esc leaves the
    // settings untouched.
    int mode = p_cz_tryb() == 2 ? 2 : 1;
    double wait = std::max(p_cz_ocz(), shortest_wait);
    Form form{{3, 3, 7, 75}, "Parametry obsl`ugi czytnika kart ZERAZAD"_t, choice_hints};
    form.choice(5, 5, "Tryb pracy czytnika kart: ", mode, {"Po`l`automatyczny"_t, "Automatyczny"});
    form.field(6, 5, "Czas oczekiwania na znak w trakcie czytania danych: ", wait).picture("9.9").leave([&] {
        return wait >= shortest_wait;
    });
    if (form.run() == key::esc)
        return;
    p_cz_tryb = mode;
    p_cz_ocz = wait;
    system_settings.save();
}

}
