// A quick sum over bytes, which shows accidents but not forgery. It is stored in files and must never change.
#pragma once

#include <cstdint>
#include <cstring>
#include <string_view>

namespace dorva::detail {

inline std::uint64_t checksum(std::string_view bytes, std::uint64_t seed)
{
    std::uint64_t sum = 0xCBF29CE484222325;
    const auto add = [&](std::uint64_t word) {
        sum = (sum ^ word) * 0x9E3779B97F4A7C15;
        sum ^= sum >> 29;
    };
    add(seed);
    for (; bytes.size() >= 8; bytes.remove_prefix(8)) {
        std::uint64_t word;
        std::memcpy(&word, bytes.data(), 8);
        add(word);
    }
    for (const char byte : bytes)
        add(static_cast<unsigned char>(byte));
    add(bytes.size());
    return sum;
}

}
