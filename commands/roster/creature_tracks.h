// The tracks beyond a creature's levels: the milestones of omega creatures, and the prestige of others that are fully
// grown. The player buys one step after the other.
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

class PurchaseCreatureMilestone_Request : public SfcRequestFor<PurchaseCreatureMilestone_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureGuid;
  int64_t MilestoneIndex = 0;  // the one that is bought
};

class PurchaseCreatureMilestone_Dispatcher : public NetworkCommand<PurchaseCreatureMilestone_Request> {
 public:
  static constexpr const char* MILESTONE_INDEX = "mi";  // int64_t

  explicit PurchaseCreatureMilestone_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::PURCHASE_CREATURE_MILESTONE) {}

 protected:
  bool ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) override;
  void Fill(PurchaseCreatureMilestone_Request& request) override;
  void CommandCallBack(const Ptr<PurchaseCreatureMilestone_Response>& response) override;
};

struct PrestigeAbilityCommandParameters {
  static constexpr const char* CREATURE_UNIQUE_ID = "cuid";    // the species' GUID, as a text
  static constexpr const char* REPLACEMENT_INDEX = "ri";       // int32_t
  static constexpr const char* TARGET_PRESTIGE_LEVEL = "tpl";  // int64_t
  static constexpr const char* PRESTIGE_TRACK_POPUP = "PopupPrestigeTrack";
};

// Ends with EventDelegate::PrestigeLevelPurchased, or PurchaseLevelFailed.
class PurchasePrestigeLevel_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueId;
  int32_t TargetPrestigeLevel = 0;
  std::vector<TypeAmount> ModifiedResources;
};

class PurchasePrestigeLevel_Request : public SfcRequestFor<PurchasePrestigeLevel_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueID;
  int64_t TargetPrestigeLevel = 0;
  int64_t OperationUID = 0;
};

class PurchasePrestigeLevel_Dispatcher : public NetworkCommand<PurchasePrestigeLevel_Request> {
 public:
  explicit PurchasePrestigeLevel_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::PURCHASE_PRESTIGE_LEVEL, SHEET_COMMAND) {}

 protected:
  void Fill(PurchasePrestigeLevel_Request& request) override;
  void CommandCallBack(const Ptr<PurchasePrestigeLevel_Response>& response) override;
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

class PrestigeAbilitySwap_Dispatcher : public NetworkCommand<PrestigeAbilitySwap_Request> {
 public:
  explicit PrestigeAbilitySwap_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::PRESTIGE_ABILITY_SWAP) {}

 protected:
  void Fill(PrestigeAbilitySwap_Request& request) override;
  void CommandCallBack(const Ptr<PrestigeAbilitySwap_Response>& response) override;
};

}  // namespace Zal
