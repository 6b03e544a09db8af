#include "net/auth/token_mask.h"

#include <array>
#include <utility>

#include "base/support/hash_helper.h"

namespace OrvexNet {

namespace {

using Substitution = std::array<uint8_t, 256>;

// Every byte stands for one other.
constexpr Substitution MakeSubstitution(uint32_t seed) {
  Substitution table{};
  for (size_t i = 0; i < table.size(); i++) table[i] = static_cast<uint8_t>(i);
  for (size_t i = table.size() - 1; i > 0; i--) {
    seed = seed * 1'664'525 + 1'013'904'223;
    std::swap(table[i], table[(seed >> 8) % (i + 1)]);
  }
  return table;
}

constexpr Substitution FIRST = MakeSubstitution(1);
constexpr Substitution SECOND = MakeSubstitution(2);
constexpr std::array<uint8_t, 8> KEY = {0x5A, 0xC3, 0x1E, 0x97, 0x68, 0xF4, 0x2B, 0xD1};

}  // namespace

std::string TokenMask::ToMask(std::string_view token) {
  std::vector<uint8_t> masked;
  for (size_t i = 0; i < token.size(); i++)
    masked.push_back(SECOND[FIRST[static_cast<uint8_t>(token[i])] ^ KEY[i % KEY.size()]]);
  return Orvex::ToLower(Orvex::HashHelper::ConvertToString(masked));
}

}  // namespace OrvexNet
