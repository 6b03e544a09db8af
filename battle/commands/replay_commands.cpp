#include "battle/commands/replay_commands.h"

#include "events/match_events.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void GetReplayList_Dispatcher::CommandCallBack(const Ptr<GetReplayList_Response>& response) {
  if (!response || !response->Ok) return;
  if (response->Result == CommandResults::OK) return EventDelegate::OnReplayList(response->ReplayList);
  LogResult(CommandId, response->Result);
  if (response->Result == CommandResults::REPLAY_LIST_EMPTY)
    ToasterNotificationCenter::Instance().Post("IDS_NO_REPLAY");
}

void GetReplay_Dispatcher::Fill(GetReplay_Request& request) {
  request.MatchId = Arguments().getParam<std::string>(REPLAY_ID);
}

bool GetReplay_Dispatcher::ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) {
  const bool isSent = NetworkCommand::ExecuteCommand(request);
  if (isSent) EventDelegate::OnLoadingReplay();
  return isSent;
}

void GetReplay_Dispatcher::CommandCallBack(const Ptr<GetReplay_Response>& response) {
  if (!response || !response->Ok) return;
  if (response->Result != CommandResults::OK || !response->Replay)
    return LogResult(CommandId, response->Result);
  EventDelegate::OnProvideReplayMatchInfos(response->Replay);
  EventDelegate::OnPopulateReplayMatchUpdates(response->Replay->Match_Update);
  EventDelegate::OnReadyToGoInBattle();
}

}  // namespace Zal
