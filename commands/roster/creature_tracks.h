// The tracks beyond a creature's levels: the milestones of omega creatures, and the prestige of others, from a high level
// on. The player buys one step after the other.
#pragma once
#include "commands/roster/creature_progress.h"

namespace Zal {

// Nothing else can be done until its end. A success raises EventDelegate::MilestoneLevelPurchased.
class PurchaseCreatureMilestone_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;
  int32_t CurrentMilestoneLevel = 0;
  std::vector<TypeAmount> NewResourcesValues;
};

class PurchaseCreatureMilestone_Request : public OperationRequest<PurchaseCreatureMilestone_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureGuid;
  int64_t MilestoneIndex = 0;  // the one that is bought
};

// A success raises EventDelegate::PrestigeLevelPurchased.
class PurchasePrestigeLevel_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueId;
  int32_t TargetPrestigeLevel = 0;
  std::vector<TypeAmount> ModifiedResources;
};

class PurchasePrestigeLevel_Request : public OperationRequest<PurchasePrestigeLevel_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueID;
  int64_t TargetPrestigeLevel = 0;
};

// Chooses the ability that prestige offers in place of one of the creature's own. A success raises
// EventDelegate::PrestigeAbilitySwapped.
class PrestigeAbilitySwap_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueId;
  int32_t ReplacementIndex = 0;
};

class PrestigeAbilitySwap_Request : public SfcRequestFor<PrestigeAbilitySwap_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueID;
  int64_t ReplacementIndex = 0;
};

}  // namespace Zal
