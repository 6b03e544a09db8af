#include "commands/purchase_gift/purchase_gift_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetFtciSave_Request> GET_SAVE(CommandIds::GET_FTCI_SAVE);
const SfcCommand<CollectFtciGiftReward_Request> COLLECT(CommandIds::COLLECT_FTCI_GIFT_REWARD);
const SfcCommand<SetFtciCompletedGiftSeen_Request> COMPLETED_SEEN(CommandIds::SET_FTCI_COMPLETED_GIFT_SEEN);
const SfcCommand<SetFtciIntroPopupSeen_Request> INTRO_SEEN(CommandIds::SET_FTCI_INTRO_POPUP_SEEN);

}  // namespace

void GetFtciSave_Response::Describe(Fields& fields) {
  fields("ftcis", Save, Optional{});
  Command_Response_OptionalResults::Describe(fields);
}

void CollectFtciGiftReward_Response::Describe(Fields& fields) {
  fields("ftcis", Save, Optional{});
  Reward_Response::Describe(fields);
}

void CollectFtciGiftReward_Request::Describe(Fields& fields) {
  fields("gdg", GiftDataGuid);
  fields("gri", GiftRewardIndex);
  OperationRequest::Describe(fields);
}

}  // namespace Zal
