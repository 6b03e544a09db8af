// What client and server say to one another about the battle pass. All answers but the bootstrap's hold how far the player
// is; the client takes it over in features/battle_pass.
#pragma once
#include "commands/battle_pass/battle_pass_save.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

class BattlePass_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<BattlePassSave> Save;
};

class GetBattlePassSave_Response : public BattlePass_Response {};
class GetBattlePassSave_Request : public SfcRequestFor<GetBattlePassSave_Response> {};

// A season has begun or ended: what he had reached and not collected comes as a missed reward.
class SetupBattlePass_Response : public BattlePass_Response {};
class SetupBattlePass_Request : public SfcRequestFor<SetupBattlePass_Response> {};

// With each start of the game, the same.
class BattlePassBootstrap_Response : public Command_Response_Results {};
class BattlePassBootstrap_Request : public CriticalRequest<BattlePassBootstrap_Response> {
 public:
  void Describe(Fields& fields) override;
};

// The next steps, for their price.
class PurchaseBattlePassStep_Response : public BattlePass_Response {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> NewResourcesValues;
};
class PurchaseBattlePassStep_Request : public OperationRequest<PurchaseBattlePassStep_Response> {
 public:
  void Describe(Fields& fields) override;
  int32_t StepPurchaseAmount = 0;
  std::string Season;  // its tracking id: another one's steps aren't meant
};

class CollectBattlePassReward_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  std::string RewardTrack;  // as in the request
  int32_t RewardIndex = 0;
  std::optional<BattlePassSave> Save;
};
class CollectBattlePassReward_Request : public CriticalRequest<CollectBattlePassReward_Response> {
 public:
  void Describe(Fields& fields) override;
  PassTrack RewardTrack = PassTrack::Free;
  int32_t RewardIndex = 0;  // of the step
};

// --- What he has seen

class SetBattlePassLastStepSeen_Response : public BattlePass_Response {};
class SetBattlePassLastStepSeen_Request : public SfcRequestFor<SetBattlePassLastStepSeen_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t LastStepSeen = 0;
};
class SetHasSeenIntroPopup_Response : public BattlePass_Response {};
class SetHasSeenIntroPopup_Request : public SfcRequestFor<SetHasSeenIntroPopup_Response> {
 public:
  void Describe(Fields& fields) override;
  bool HasSeenIntroPopup = true;
};
class SetHasSeenEndingSoonPopup_Response : public BattlePass_Response {};
class SetHasSeenEndingSoonPopup_Request : public SfcRequestFor<SetHasSeenEndingSoonPopup_Response> {
 public:
  void Describe(Fields& fields) override;
  bool HasSeenEndingSoonPopup = true;
};
class SetEndPopupSeenTimestamp_Response : public BattlePass_Response {};
class SetEndPopupSeenTimestamp_Request : public SfcRequestFor<SetEndPopupSeenTimestamp_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t EndPopupSeenTimestamp = 0;
};

// --- For developers (backend/framework/developers.h)

class Cheat_AdjustBattlePassProgress_Response : public BattlePass_Response {};
class Cheat_AdjustBattlePassProgress_Request : public SfcRequestFor<Cheat_AdjustBattlePassProgress_Response> {
 public:
  void Describe(Fields& fields) override;
  int32_t StepDelta = 0, ExperienceDelta = 0;
};
class Cheat_ResetBattlePassProgress_Response : public BattlePass_Response {};
class Cheat_ResetBattlePassProgress_Request : public SfcRequestFor<Cheat_ResetBattlePassProgress_Response> {};
// The passes that open the paid track. Who has the grand one has the other, too.
class PassOwnershipCheat : public SfcRequestFor<BattlePass_Response> {
 public:
  void Describe(Fields& fields) override;
  bool IsPassOwned = false;
};
class Cheat_SetPaidBattlePassOwnership_Request : public PassOwnershipCheat {};
class Cheat_SetGrandPremiumBattlePassOwnership_Request : public PassOwnershipCheat {};

}  // namespace Zal
