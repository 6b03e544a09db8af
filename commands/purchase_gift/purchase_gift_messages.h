// What client and server say to one another about the gift for a purchase.
#pragma once
#include "commands/purchase_gift/purchase_gift_save.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

class GetFtciSave_Response : public Command_Response_OptionalResults {
 public:
  void Describe(Fields& fields) override;
  FtciSave Save;
};
class GetFtciSave_Request : public SfcRequestFor<GetFtciSave_Response> {};

class CollectFtciGiftReward_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  FtciSave Save;
};
class CollectFtciGiftReward_Request : public OperationRequest<CollectFtciGiftReward_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string GiftDataGuid;
  int32_t GiftRewardIndex = 0;
};

// He was congratulated on a gift of which he has everything.
class SetFtciCompletedGiftSeen_Response : public Command_Response_OptionalResults {};
class SetFtciCompletedGiftSeen_Request : public SfcRequestFor<SetFtciCompletedGiftSeen_Response> {};

// He knows by now that there are such gifts.
class SetFtciIntroPopupSeen_Response : public Command_Response_OptionalResults {};
class SetFtciIntroPopupSeen_Request : public SfcRequestFor<SetFtciIntroPopupSeen_Response> {};

}  // namespace Zal
