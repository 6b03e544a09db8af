#include "creatures/stats/aep_helper.h"

#include <algorithm>

#include "core/util/rich_text_util.h"
#include "creatures/stats/creature_helper.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/framework/assets_manager.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/interface/text.h"

namespace Zal {

AepLevelLimit AEPHelper::GetCreatureAepLevelLimit(const ICreature& creature) {
  AepLevelLimit limit;
  for (const AttributeType type : BOOSTED) limit.Current += CreatureHelper::GetBoost(creature, type).Level;
  const auto config = GetConfiguration<AepConfigurationData>();
  limit.Max =
      std::min(creature.GetLevel(), config ? config->MaxAepBoostLevel : 0) +
      CreaturePrestigeHelper::GetPrestigeAepBonusPoints(*creature.GetSpecies(), creature.GetPrestigeLevel());
  return limit;
}

int32_t AEPHelper::GetAepResource(AttributeType type) {
  return static_cast<int32_t>(SorvelResourceType::AEP_Attack) + static_cast<int32_t>(type);
}

int32_t AEPHelper::GetResetTokenResource(AttributeType type) {
  return static_cast<int32_t>(SorvelResourceType::AEP_Attack_Reset_Token) + static_cast<int32_t>(type);
}

bool AEPHelper::IsMaxLevel(AttributeType type, int32_t level) {
  const auto config = GetConfiguration<AepConfigurationData>();
  const auto tier = config ? config->GetTier(type) : nullptr;
  return tier && level >= tier->GetMaxLevel();
}

Engine::Colour AEPHelper::ColourOf(int32_t level, bool isMaxLevel, bool isClamped) {
  if (isClamped) return ColorClampedAep;
  if (isMaxLevel) return ColorMaxAep;
  return level >= 1 ? ColorAep : Engine::Colour();
}

std::string AEPHelper::Colourise(const std::string& value, AttributeType type, int32_t level,
                                 bool isClamped) {
  if (level < 1 && !isClamped) return value;
  return RichTextUtil::Colourise(value, ColourOf(level, IsMaxLevel(type, level), isClamped));
}

void AEPHelper::SetAepTextColor(Engine::Text& text, int32_t level, bool isMaxLevel, bool isClamped) {
  text.Colour = ColourOf(level, isMaxLevel, isClamped);
  if (isClamped || (!isMaxLevel && level < 1)) return;
  text.SetText(text.GetText() + "<sprite name=\"Arrow\" color=#" + RichTextUtil::HexOf(text.Colour) + ">");
}

std::optional<AssetIdentifier> AEPHelper::GetRosterAEPIcon(std::string_view name) {
  if (name != ATTACK && name != HEALTH && name != SPEED && name != UPGRADE) return std::nullopt;
  return AssetIdentifier("creaturecard", "Icon_Stats_" + std::string(name) + ".png",
                         BundleSource::StreamingAssets);
}

}  // namespace Zal
