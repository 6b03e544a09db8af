// Boosts: which a creature has and may have, and how boosted stats look, with the icons that stand beside them.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "data/framework/asset_identifier.h"
#include "data/records/battles/aep_tier.h"
#include "data/records/creatures/creature_interface.h"
#include "engine/interface/forward.h"
#include "engine/math/vector.h"

namespace Zal {

// Levels of all boosts together.
struct AepLevelLimit {
  int32_t Current = 0, Max = 0;
};

struct AEPHelper {
  using AttributeType = AepTierData::AttributeType;
  static constexpr AttributeType BOOSTED[] = {AttributeType::Attack, AttributeType::Health,
                                              AttributeType::Speed};

  // What the creature has, and what its level and its prestige allow it to have.
  static AepLevelLimit GetCreatureAepLevelLimit(const ICreature& creature);
  // The resources that raise an attribute, and that take its boosts back. Only those in BOOSTED have them.
  static int32_t GetAepResource(AttributeType type);
  static int32_t GetResetTokenResource(AttributeType type);

  static constexpr Engine::Colour ColorAep{0.275f, 0.922f, 1, 1};
  static constexpr Engine::Colour ColorMaxAep{1, 0.933f, 0.471f, 1};
  // The rules of a battle hold the stat below what the creature has.
  static constexpr Engine::Colour ColorClampedAep{1, 0.553f, 0.153f, 1};

  static constexpr std::string_view ATTACK = "Attack", HEALTH = "Health", SPEED = "Speed",
                                    UPGRADE = "Upgrade";

  static bool IsMaxLevel(AttributeType type, int32_t level);
  static Engine::Colour ColourOf(int32_t level, bool isMaxLevel, bool isClamped);
  // The same within a longer text, which may be about several stats.
  static std::string Colourise(const std::string& value, AttributeType type, int32_t level, bool isClamped);
  // Colours a text by its boost's level. Boosted ones that aren't clamped get an arrow at their end, so set the text first.
  static void SetAepTextColor(Engine::Text& text, int32_t level, bool isMaxLevel, bool isClamped);
  // The icon of ATTACK, HEALTH, SPEED or UPGRADE; none for other names.
  static std::optional<AssetIdentifier> GetRosterAEPIcon(std::string_view name);
};

}  // namespace Zal
