// Fusing two creatures' DNA into that of their hybrid, once or many times. Both end with their event in every
// case, and its response is never none: Result says how it went.
#pragma once
#include "commands/roster/creature_progress.h"
#include "data/records/creatures/multi_fusion_configuration.h"

namespace Zal {

// Ends with EventDelegate::CreatureFusedEvent. The hybrid is among the creatures when the player owns it.
class FusionCreature_Response : public CreatureProgress_Response {};

class FusionCreature_Request
    : public OperationRequest<FusionCreature_Response, CriticalRequest<FusionCreature_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;  // the hybrid's species
  bool Bypass_Checks = false;
};

// Ends with EventDelegate::CreatureMultiFusedEvent. It stops at the most DNA that the player may have; DNA_REACH_LIMIT
// is only the result when there was no room for any.
class MultiFusionCreature_Response : public CreatureProgress_Response {
 public:
  void Describe(Fields& fields) override;

  std::optional<OrvexNet::GameServerMap> HighestTierAndDnaTotalData;
  std::vector<Ptr<OrvexNet::GameServerMap>> StepTiers;
  int64_t FinalFusionTime = 0;  // how many fusions were made

  // The highest tier, with the DNA of all fusions.
  MultiFusionTierData GetHighestTierAndDnaTotalData() const;
  // One for each fusion.
  std::vector<MultiFusionTierData> GetTierSteps() const;
};

class MultiFusionCreature_Request
    : public OperationRequest<MultiFusionCreature_Response, CriticalRequest<MultiFusionCreature_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;
  bool Bypass_Checks = false;
  int64_t FusionTimes = 0;
};

}  // namespace Zal
