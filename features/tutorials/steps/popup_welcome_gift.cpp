#include "features/tutorials/steps/popup_welcome_gift.h"

#include "commands/framework/ask.h"
#include "commands/tutorials/tutorial_messages.h"
#include "core/util/localize.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "features/rewards/lists/reward_cell.h"
#include "session/time/operation_uid_generator.h"
#include "ui/shell/server_wait.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void PopupWelcomeGift::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_description", _description);
  fields("_rewards", _rewards);
  fields("_claimButton", _claimButton);
}

void PopupWelcomeGift::OnEnabled() {
  Popup::OnEnabled();
  Stay();  // while he takes it, he is told that the game waits for the server
  _operationUid = OperationUidGenerator::GetOperationUID();
  _title->SetText(Localize("IDS_WELCOME_GIFT"));
  _description->SetText(Localize("IDS_WELCOME_GIFT_DESC"));
  SetLabel(*_claimButton, Localize("IDS_COLLECT"));
  const auto take = [this] {
    if (_claimButton->IsInteractable()) Start(Take());
  };
  _listeners.Add(_claimButton->Clicked, take);
  SetBackAction(take);
}

void PopupWelcomeGift::SetPopupParameters(const Parameters& parameters) {
  _rewardGuid = parameters.getParam(REWARD_ID);
  if (const auto reward = parameters.getParam(REWARD)) AddRewardCells(*_rewards, reward->GetRewardPreview());
}

Engine::Routine PopupWelcomeGift::Take() {
  if (_rewardGuid.empty()) co_return;
  _claimButton->SetInteractable(false);
  RewardFtueGift_Request request;
  request.OperationUID = _operationUid;
  request.RewardId = _rewardGuid;
  const auto asked = Ask(request);
  const ServerWait wait;  // also while answers to what the map has asked for still come
  const auto answer = co_await asked;
  // Who has had it already goes on as well.
  const bool wasTaken = answer && answer->Result == CommandResults::REWARD_ALREADY_COLLECTED;
  const bool isTaken = HasSucceeded(answer) || wasTaken;
  if (wasTaken) ToasterNotificationCenter::Instance().Post("IDS_RESULT_REWARDS_COLLECTED");
  if (!isTaken) EventDelegate::TellFailure();
  _claimButton->SetInteractable(!isTaken);
  EventDelegate::FireRewardFtueGiftRetrieved(isTaken);
  if (!isTaken) co_return;
  Taken.Raise();
  ClosePopup();
}

}  // namespace Zal
