// What all trial isles share: the limits of drone hunts, the price of reviving creatures, the icons of
// objectives and rules, and when players are told that an isle opens or closes.
#pragma once
#include "data/records/battles/constraint.h"
#include "data/records/map/isle_objective.h"
#include "data/records/map/rarity_costs.h"

namespace Zal {

struct IsleConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "ISLE_OF_TRIAL_CFG";

  float DroneSessionDuration = 0;  // in seconds
  int32_t MaxDroneHitsPerSession = 0;
  int32_t UpsellDartsThreshold = 0;  // darts are offered to a player with fewer
  std::vector<Ptr<TteRestoreCost>> RestoreCost;
  // Nobody reads it: each battle has its own.
  int32_t NbOfCreaturesUsedInScalingCalculation = 6;

  ImageLink DamageTakenSOIcon;
  ImageLink DamageDealSOIcon;
  ImageLink DinoLostSOIcon;
  ImageLink HasCreatureOfLevelSOIcon;
  ImageLink HasCreatureInTeamSOIcon;
  ImageLink UseAbilitySOIcon;
  ImageLink UseExactNumberOfCreatureSOIcon;
  ImageLink UseOnlyCreatureOfLevelSOIcon;
  ImageLink UseOnlySpecificCreatureSOIcon;
  ImageLink UseSwapSOIcon;
  ImageLink DroneCollectDnaIcon;
  ImageLink DroneCollectDnaLimitedDartsIcon;
  ImageLink DroneConsecutiveDirectHitsIcon;
  ImageLink DroneDirectHitsIcon;
  ImageLink DroneDirectHitsLimitedDartsIcon;
  ImageLink AbilityRuleIcon;
  ImageLink ClassRuleIcon;
  ImageLink LevelRuleIcon;
  ImageLink RarityRuleIcon;
  ImageLink ResistanceRuleIcon;
  ImageLink StatRuleIcon;

  ImageLink StartEndPopupImage;
  int64_t HoursAfterStartToShowPopup = 0;
  int64_t StartPopupCooldownInHours = 0;
  int64_t HoursBeforeEndToShowPopup = 0;
  int64_t EndPopupCooldownInHours = 0;

  // Objectives of the other kind have no icon here.
  std::optional<AssetIdentifier> GetBattleRequirementIcon(
      const Ptr<IOTSpecialObjectiveData>& objective) const;
  std::optional<AssetIdentifier> GetDroneRequirementIcon(const Ptr<IOTSpecialObjectiveData>& objective) const;
  std::optional<AssetIdentifier> GetRuleIcon(const Ptr<IConstraint>& constraint) const;

  void Describe(Fields& fields) override;
};
using IsleConfigWrapper = AuthoredObjectWrapper<IsleConfig>;

}  // namespace Zal
