// The accounts by which developers say whom the computer plays. Each persona has ten:
//
//   FirstAccountOf(AIName::Norman)   // -60, and -61 for a second one
//   PersonaOf(-61)                   // Norman; none for people, and for the usual computer
#pragma once
#include <optional>

#include "data/records/battles/ai_name.h"

namespace Zal {

constexpr int64_t FirstAccountOf(AIName persona) { return -40 - 10 * static_cast<int64_t>(persona); }

constexpr std::optional<AIName> PersonaOf(int64_t account) {
  const int64_t place = (-account - 40) / 10;
  if (account > -40 || place > static_cast<int64_t>(AIName::Paramecium)) return std::nullopt;
  return static_cast<AIName>(place);
}

}  // namespace Zal
