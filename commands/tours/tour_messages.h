// What client and server say to one another about tours.
#pragma once
#include "commands/rewards/reward_answer.h"
#include "commands/tours/tour_save.h"

namespace Zal {

class GetTourSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<TourSave> Save;
  bool NewlyExpired = false;  // one has ended since he last asked
  std::string ExpiredTour;    // the save may be that of the next one
};
class GetTourSave_Request : public SfcRequestFor<GetTourSave_Response> {};

// The tour begins anew, for a price.
class ReplayTour_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<TourSave> Save;
  std::vector<TypeAmount> NewResourcesValues;
};
class ReplayTour_Request : public OperationRequest<ReplayTour_Response> {};

class TourRestoreCreature_Response : public ReplayTour_Response {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureGuid;
};
class TourRestoreCreature_Request : public OperationRequest<TourRestoreCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureGuid;  // its species
};

// The client's clock says that the tour is over. The server goes by its own.
class TourExpired_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  bool IsTourExpired = false;
};
class TourExpired_Request : public SfcRequestFor<TourExpired_Response> {
 public:
  void Describe(Fields& fields) override;
  bool IsTourExpired = true;
};

// --- For developers

class CheatTour_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<TourSave> Save;
  bool IsCreatureOpponentUpdate = false;
};
class CheatResetTourCompletionCount_Request : public SfcRequestFor<CheatTour_Response> {};
class CheatResetTourReplayBoughtCount_Request : public SfcRequestFor<CheatTour_Response> {};
class CheatSetTourCreatureHP_Request : public SfcRequestFor<CheatTour_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t MissingHp = 0;
  bool IsDead = false;
  int64_t NumberOfRestoresUsed = 0;
  std::string CreatureGuid;
  std::optional<int32_t> OpponentCreatureNodeIndex;  // none: it is the player's
};
// All battles before this one are won.
class CheatSetTourNodeProgress_Request : public SfcRequestFor<CheatTour_Response> {
 public:
  void Describe(Fields& fields) override;
  int32_t NodeIndex = 0;
};

// --- The end of a battle

// What it meant for one account, among the rest that the server tells of the end.
class TourMatchResult : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  int64_t AccountId = 0;
  std::optional<TourSave> TourSaveProgress;
  int32_t NodeIndex = 0;
  std::vector<std::string> PlayerCreatures;    // species
  std::vector<std::string> BattleNodeRewards;  // GUIDs
  bool IsRewardCollected = false;              // by an earlier victory
};

}  // namespace Zal
