#include "exchange/connectors/scrambler.h"

#include "platform/console/dialog.h"
#include "platform/text/number.h"

namespace dorva {

namespace {

// A character is written as its position here, from 1. Identifiers that were sent out depend on this order and on place_of().
constexpr std::string_view alphabet = "Ogtw2LAvMIr)8&31H[x@Z7;pzGDm{#X+Q<fj5:N-cKE.s4qdUelh Y_>]J*%Vn,T9FW=!o/kS}bR06(Ba$iyPCu";
constexpr std::string_view prefix = "XXX";
constexpr std::size_t plain_width = 13, body_width = 2 * plain_width;

// Where a character of the body is moved to. No two share a place, because 7 and 26 have no common divisor.
constexpr std::size_t place_of(std::size_t character)
{
    return (7 * character + 3) % body_width;
}

std::string scrambled(std::string_view plain)
{
    std::string body(body_width, ' ');
    std::size_t written = 0;
    for (const char letter : fit(plain, plain_width)) {
        const auto found = alphabet.find(letter);
        const std::string pair = found == alphabet.npos ? std::string{letter, '9'} : str_zero(static_cast<double>(found + 1), 2);
        body[place_of(written++)] = pair[1];
        body[place_of(written++)] = pair[0];
    }
    return trim(std::string{prefix} + body);
}

std::string unscrambled(std::string_view text)
{
    const std::string body = fit(part(text, prefix.size()), body_width);
    std::string plain;
    for (std::size_t read = 0; read < body_width; read += 2) {
        const std::string pair{body[place_of(read + 1)], body[place_of(read)]};
        if (pair[0] < '0' || pair[0] > '9') {
            plain += pair[0];
        } else if (const auto position = std::stoul(pair); position > 0 && position <= alphabet.size()) {
            plain += alphabet[position - 1];
        } else {
            message({"Cia`g znako`w: "_t + std::string{text}, "bl`e`dnie zaszyfrowany!"_t});
            break;
        }
    }
    return trim(plain);
}

}

std::string ebi_ukryty(std::string_view text, bool scramble)
{
    return scramble ? scrambled(text) : unscrambled(text);
}

}
