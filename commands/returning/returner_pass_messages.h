// What client and server say to one another about players who come back after a long time. The answers are taken over in
// features/returning.
#pragma once
#include "commands/returning/welcome_back_save.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

class GetWelcomeBackSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<WelcomeBackSave> Save;
};
class GetWelcomeBackSave_Request : public SfcRequestFor<GetWelcomeBackSave_Response> {};

class ReturnerPass_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<WBReturnerPass> ReturnerPass;
};

// The next step, for its price.
class PurchaseReturnerPassStep_Response : public ReturnerPass_Response {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> NewResourcesValues;
};
class PurchaseReturnerPassStep_Request : public OperationRequest<PurchaseReturnerPassStep_Response> {};

class CollectReturnerPassReward_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  std::string RewardTrackGuid;
  int32_t RewardIndex = 0;
  std::optional<WBReturnerPass> ReturnerPass;
};
class CollectReturnerPassReward_Request : public CriticalRequest<CollectReturnerPassReward_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string RewardTrackGuid;
  int32_t RewardIndex = 0;  // of the step
};

class SetReturnerPassLastStepSeen_Response : public ReturnerPass_Response {};
class SetReturnerPassLastStepSeen_Request : public SfcRequestFor<SetReturnerPassLastStepSeen_Response> {
 public:
  void Describe(Fields& fields) override;
  int32_t LastStep = 0;
};

}  // namespace Zal
