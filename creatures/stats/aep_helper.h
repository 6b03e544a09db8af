// How boosted stats look: their colours, and the icons that stand beside them.
#pragma once
#include <optional>
#include <string_view>

#include "data/framework/asset_identifier.h"
#include "engine/interface/forward.h"
#include "engine/math/vector.h"

namespace Zal {

struct AEPHelper {
  static constexpr Engine::Colour ColorAep{0.275f, 0.922f, 1, 1};
  static constexpr Engine::Colour ColorMaxAep{1, 0.933f, 0.471f, 1};
  // The rules of a battle hold the stat below what the creature has.
  static constexpr Engine::Colour ColorClampedAep{1, 0.553f, 0.153f, 1};

  static constexpr std::string_view ATTACK = "Attack", HEALTH = "Health", SPEED = "Speed",
                                    UPGRADE = "Upgrade";

  // Colours a text by its boost's level. Boosted ones get an arrow at their end, so set the text first.
  static void SetAepTextColor(Engine::Text& text, int32_t level, bool isMaxLevel, bool isClamped);
  // The icon of ATTACK, HEALTH, SPEED or UPGRADE; none for other names.
  static std::optional<AssetIdentifier> GetRosterAEPIcon(std::string_view name);
};

}  // namespace Zal
