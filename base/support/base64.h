// Bytes as text, six bits to a symbol.
#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace Orvex {

// 64 symbols, and one that fills up the last group of four.
inline constexpr std::string_view BASE64 =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/=";
// The same for addresses and the names of files.
inline constexpr std::string_view BASE64_URL =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_=";

std::string ToBase64(std::span<const uint8_t> bytes, std::string_view symbols = BASE64);
// None for a text that ToBase64 doesn't give.
std::optional<std::string> FromBase64(std::string_view text, std::string_view symbols = BASE64);

}  // namespace Orvex
