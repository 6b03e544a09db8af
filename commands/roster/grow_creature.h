// Making a creature of a species that the player has discovered, and raising it by levels. Both end with their
// event in every case, and its response is never none: Result says how it went.
#pragma once
#include "commands/roster/creature_progress.h"

namespace Zal {

// Ends with EventDelegate::CreatureUnlockedEvent. A success, or CREATURE_ALREADY_OWNED, has the creature.
class UnlockCreature_Response : public CreatureProgress_Response {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Creature>> Discovered;  // hybrids that the new creature makes possible
};

class UnlockCreature_Request
    : public OperationRequest<UnlockCreature_Response, CriticalRequest<UnlockCreature_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;
  bool BypassChecks = false;
};

// Ends with EventDelegate::CreatureEvolvedEvent. A success has the creature.
class EvolveCreature_Response : public CreatureProgress_Response {};

class EvolveCreature_Request
    : public OperationRequest<EvolveCreature_Response, CriticalRequest<EvolveCreature_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;
  bool Bypass_Checks = false;
  int64_t NumberOfEvolution = 0;
};

}  // namespace Zal
