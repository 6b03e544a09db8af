// What a step of a creature's growth brings, as players are shown it: a picture, a text, and for abilities what they do.
#pragma once
#include "creatures/abilities/ability_model_provider.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_prestige_config_data.h"

namespace Zal {

struct GrowthReward {
  std::string Text;
  std::optional<AssetIdentifier> Picture;  // only of what is no ability
  Ptr<AbilityModel> Ability;
  std::string Title = {}, Explanation = {};  // of what is no ability, where it needs one
  std::function<void()> WhenTapped = {};     // beside the explanation
};

// The rewards of one creature's tracks, whether the player has bought them or not.
class TrackAbilities : public AbilityModelProvider {
 public:
  explicit TrackAbilities(const Creature& creature);

  // In the milestone's order.
  std::vector<GrowthReward> RewardsOf(const MilestoneNode& milestone) const;
  GrowthReward RewardOf(const MilestoneBaseNode& node) const;
  GrowthReward RewardOf(const PrestigeBenefitData& benefit) const;

 private:
  static Owner OwnerOf(const Creature& creature);
  // None for what is no ability.
  Ptr<AbilityModel> FindModel(const MilestoneBaseNode& node) const;
  Ptr<AbilityModel> FindModel(const PrestigeBenefitData& benefit) const;
  Ptr<AbilityModel> MakeModel(const Ptr<AbilityItem>& item) const;

  Ptr<CreatureStaticData> _species;
  float _attack, _health;
  std::vector<Ptr<AbilityModel>> _models;
};

}  // namespace Zal
