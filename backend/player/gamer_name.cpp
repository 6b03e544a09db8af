#include "backend/player/gamer_name.h"

#include "backend/companions.h"
#include "base/values/text.h"

namespace Backend {

Zal::GamerInfo GamerInfoOf(const Account& player) {
  constexpr int64_t ICONS = 4;  // that everybody may show
  if (IsCompanion(player.Id)) return {NameOfCompanion(player.Id), (player.Id - FIRST_COMPANION) % ICONS};
  // Out of the account's number, so that it stays the same, but can't be told from the name.
  const auto mixed = static_cast<uint64_t>(player.Id) * 0x9E3779B97F4A7C15;
  return {Orvex::Format("Ranger{0:0000}#{1:0000}", (mixed >> 20) % 10'000, (mixed >> 40) % 10'000), 0};
}

}  // namespace Backend
