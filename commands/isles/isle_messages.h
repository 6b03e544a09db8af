// What client and server say to one another about the trial isles.
#pragma once
#include "commands/isles/isle_save.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

class IOTSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<IOTSave> Save;
};
class GetIOTSave_Request : public SfcRequestFor<IOTSave_Response> {};

// --- Creatures

class IOTRestoreCreature_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> NewResourceValues;
  std::string CreatureGuid, IOTEventId, IsleId;
};
class IOTRestoreCreature_Request : public OperationRequest<IOTRestoreCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureGuid;  // its species
  std::string IOTEventId, IsleId;
};

// A place on the way brings back a few of the fallen, for nothing.
class IOTCompleteReviveNode_Request : public OperationRequest<IOTSave_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> CreatureGuidList;
  std::string IOTEventId, IsleId, IsleNodeId;
};

// --- Hunts with the drone

class IOTDroneStart_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureGuid;
  bool NewCreatureDiscovered = false;
};
class IOTDroneStart_Request : public SfcRequestFor<IOTDroneStart_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string EventId, IsleId, NodeGuid, CreatureGuid;
};

class IOTDroneCompleted_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  bool PlayerWon = false;
  std::optional<IOTSave> Save;
  std::string NodeGuid;
  std::vector<std::string> RequiredNodesToUnlock;
  int64_t TotalMissedResourceDarts = 0;  // of the darts in the totals
};
class IOTDroneCompleted_Request : public CriticalRequest<IOTDroneCompleted_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string EventId, IsleId, NodeGuid;
  int64_t OperationId = 0;
  std::string CreatureGuid;
  int64_t DnaAmount = 0, DartsUsed = 0;
  int64_t HitCount = 0, DirectHitCount = 0;  // the first counts the second, too
  int64_t ConsecutiveDirectHits = 0;         // the longest row
  // How many darts each objective has taken; 0 for one that isn't met. Some may ask for a few only.
  std::vector<int64_t> DartsWhenMet;
  int64_t PremiumDartsUsed = 0;  // of the darts
};

// --- What the player has seen

class IOTSaveDialogProgress_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<std::vector<std::string>> FtueDialogsSeen;
  std::optional<IsleProgression> Progression;
  std::string NodeId;
};
class IOTSaveDialogProgress_Request : public SfcRequestFor<IOTSaveDialogProgress_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string IsleId, IsleNodeId;
  IsleNodeTrigger TriggerSeen = IsleNodeTrigger::Invalid;
  std::vector<std::string> FtueDialogsSeen;
};

class IOTUpdateNarrative_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<IsleProgression> Progression;
  std::string NarrativeUpdateType;
};
class IOTUpdateNarrative_Request : public SfcRequestFor<IOTUpdateNarrative_Response> {
 public:
  static constexpr const char* IS_ENABLED = "ne";

  void Describe(Fields& fields) override;
  std::string EventId, IsleId;
  std::string NarrativeUpdateType = IS_ENABLED;
  bool IsNarrativeEnabled = true;
};

class IOTUpdateTicketResetSeen_Request : public SfcRequestFor<IOTSave_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> IsleIds;
  bool HasSeenLastTicketReset = true;
};

// He has been told that isles open, or close.
class IOTSetPopupStartEndTimer_Request : public SfcRequestFor<IOTSave_Response> {
 public:
  void Describe(Fields& fields) override;
  std::optional<int64_t> LastStartPopupSeenTimestamp, LastEndPopupSeenTimestamp;
};

// --- For developers

class CheatIotSetCreatureDeadOrAlive_Request : public SfcRequestFor<IOTSave_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string EventId, IsleId, CreatureGuid;
  bool IsAlive = false;
  int32_t RestoreCount = 0;
};
// Those that a passed node leads to open.
class CheatIotSetNodeState_Request : public SfcRequestFor<IOTSave_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string EventId, IsleId, NodeGuid;
  NodeStatus NodeState = NodeStatus::Complete;
};
class CheatResetIOTProgress_Request : public SfcRequestFor<IOTSave_Response> {
 public:
  // What the player has seen: the isle itself, what the mascot explains, and what it tells around places.
  static constexpr const char *FIRST_VISIT = "ft", *LESSONS = "fd", *TALKS = "ts";
  static constexpr const char* TICKETS = "t";
  static constexpr const char* ALL = "a";

  void Describe(Fields& fields) override;
  std::string IsleId;
  std::string ResetType = ALL;
};

// --- The end of a battle

// What it meant for one account, among the rest that the server tells of the end.
class IOTMatchResult : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  int64_t AccountId = 0;
  std::string IOTEventId, IsleGuid, IOTNodeGuid;
  std::vector<std::string> PlayerCreatures;          // species
  std::vector<int32_t> CompletedRequirementIndices;  // of the node's BattleRequirements
  std::optional<IOTSave> IOTSaveProgress;
  bool IsWinner = false;
  std::vector<std::string> RequiredNodesToUnlock;  // that this victory has opened
  std::vector<TypeAmount> Tickets;                 // what he has left, when it has cost a bought one
};

}  // namespace Zal
