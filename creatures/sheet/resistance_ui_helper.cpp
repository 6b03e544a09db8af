#include "creatures/sheet/resistance_ui_helper.h"

#include "base/values/numbers.h"
#include "commands/creatures/creature.h"
#include "creatures/stats/creature_helper.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "session/player/player_save.h"

namespace Zal {

std::vector<ShownResistance> ResistanceUIHelper::GetResistances(const CreatureStaticData& species) {
  if (const auto creature = PlayerSave::Instance().GetCreature(species)) return GetResistances(*creature);
  std::vector<ShownResistance> shown;
  for (const auto& [name, value] : species.GetAttribute(0)->GetResistances())
    shown.push_back({name, value, value});
  return shown;
}

std::vector<ShownResistance> ResistanceUIHelper::GetResistances(const Creature& creature) {
  const int32_t prestige = creature.CreaturePrestigeLevel;
  std::vector<ShownResistance> shown;
  for (const auto& [name, value] :
       CreatureHelper::CalculateResistances(creature, *creature.Data->GetAttribute(0), prestige,
                                            creature.MilestoneLevel, CreatureHelper::Zeros::Leave)) {
    const bool isBoosted =
        CreaturePrestigeHelper::GetBonusResistancePercentageByType(*creature.Data, prestige, name) > 0;
    shown.push_back({name, value, value, isBoosted});
  }
  return shown;
}

std::optional<ShownResistance> ResistanceUIHelper::Round(ShownResistance resistance) {
  const auto round = [](float& value) {
    value = static_cast<float>(Orvex::RoundHalfToEven(value * 100) / 100);
    return value != 0;
  };
  const bool hasInitial = round(resistance.InitialValue), hasBuffed = round(resistance.BuffedValue);
  return hasInitial || hasBuffed ? std::optional(resistance) : std::nullopt;
}

AssetIdentifier ResistanceUIHelper::GetIcon(std::string_view resistanceName, float value) {
  const bool isPartial = value >= 0 && value < 1;
  const std::string prefix = isPartial ? "Icon_Resistance_Resist_" : "Icon_Resistance_Immune_";
  return AssetIdentifier("battlecommon", prefix + std::string(resistanceName) + ".png");
}

}  // namespace Zal
