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

class UnlockCreature_Request : public CriticalRequest<UnlockCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OperationUID = 0;
  std::string CreatureUID;
  bool BypassChecks = false;
};

class UnlockCreature_Dispatcher : public NetworkCommand<UnlockCreature_Request> {
 public:
  explicit UnlockCreature_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::UNLOCK_CREATURE, SHEET_COMMAND) {}

 protected:
  void Fill(UnlockCreature_Request& request) override;
  void CommandCallBack(const Ptr<UnlockCreature_Response>& response) override;
};

// Ends with EventDelegate::CreatureEvolvedEvent. A success has the creature.
class EvolveCreature_Response : public CreatureProgress_Response {};

class EvolveCreature_Request : public CriticalRequest<EvolveCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;
  bool Bypass_Checks = false;
  int64_t NumberOfEvolution = 0;
  int64_t OperationUID = 0;
};

class EvolveCreature_Dispatcher : public NetworkCommand<EvolveCreature_Request> {
 public:
  explicit EvolveCreature_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::EVOLVE_CREATURE, SHEET_COMMAND) {}

 protected:
  void Fill(EvolveCreature_Request& request) override;
  void CommandCallBack(const Ptr<EvolveCreature_Response>& response) override;
};

}  // namespace Zal
