#include "core/setup/setup.h"

#include "battle/model/match_ended.h"
#include "commands/framework/define_command.h"
#include "commands/session/last_used_language.h"
#include "commands/session/loop_in_progress.h"
#include "commands/session/predownload_state.h"
#include "commands/session/server_version.h"
#include "commands/session/total_spent.h"
#include "core/setup/definitions.h"
#include "events/lobby_events.h"
#include "events/match_events.h"
#include "events/settings_events.h"
#include "events/start_up_events.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/login/not_enough_space_on_demand_manager.h"
#include "session/login/popup_ban.h"
#include "session/login/popup_internet_disconnected.h"
#include "session/login/popup_network_error.h"
#include "session/player/game_answers.h"
#include "session/start_up/predownload_tracker.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

void TakeOver(const HaveLoopInProgressReceived_Response& told) {
  bool isMatchInProgress = false;
  bool isRecovery = told.RecoveryMatchEnd;
  EventDelegate::FireLobbyInProgress(told.RawLobby);
  if (told.Result != CommandResults::NO_LOOP_IN_PROGRESS) {
    if (told.LoopType == CommandResults::LOOP_TYPE_POST_BATTLE) {
      EventDelegate::FirePostBattleReconnect();
    } else if (told.LoopType == CommandResults::LOOP_TYPE_LOBBY) {
      isRecovery = false;
    } else if (told.LoopType == CommandResults::LOOP_TYPE_BATTLE) {
      isRecovery = false;
      isMatchInProgress = told.HaveMatchResult == CommandResults::MATCH_IN_PROGRESS;
      if (isMatchInProgress) EventDelegate::FireNewMatchLoopUUID(told.LoopUUID);
    }
  }
  const auto end = told.RawMatchEndInfo.empty()
                       ? nullptr
                       : MatchUpdateFactory::ParseServerMap(New<GameServerMap>(told.RawMatchEndInfo));
  EventDelegate::FireResumeMatch(isMatchInProgress, end.As<MatchUpdate_MatchEnded>(), isRecovery);
}

}  // namespace

const Setup LOGIN([](Engine::World& world) {
  DefineCommand<GetServerVersion_Request>(world);
  RaiseWithAnswers<GetServerVersion_Request>(world, [](const Ptr<GetServerVersion_Response>& answer) {
    EventDelegate::FireServerVersionRetrieved(answer->ServerVersion, answer->ServerProtocol);
  });
  DefineCommand<GetPredownloadState_Request>(world);
  RaiseWithAnswers<GetPredownloadState_Request>(world, [](const Ptr<GetPredownloadState_Response>& answer) {
    EventDelegate::FirePredownloadStateRetrieved(answer->Flow, answer->AssetsVersion, answer->Status,
                                                 answer->GameVersion);
  });
  DefineCommand<SetPredownloadState_Request>(world);
  RaiseWithAnswers<SetPredownloadState_Request>(world, &EventDelegate::FirePredownloadStateSet);
  DefineCommand<SetLastUsedLanguage_Request>(world);
  RaiseWithAnswers<SetLastUsedLanguage_Request>(world, &EventDelegate::OnSetLastLanguage);
  DefineCommand<SetTotalSpent_Request>(world, {.Refused = Refusal::Unasked});
  DefineCommand<HaveLoopInProgress_Request>(world);
  DefinePush<HaveLoopInProgressReceived_Response>(world, &TakeOver);
  DefineManager<NotEnoughSpaceOnDemandManager>(world);
  DefineManager<PredownloadTracker>(world);
  DefinePopup<PopupBan>(world);
  DefinePopup<PopupInternetDisconnected>(world);
  DefinePopup<PopupNetworkError>(world);
  Answer<&RunningGame::AccountId>(
      [] { return OrvexNetWrapper::IsUsable() ? LoginManager::Instance().AccountId() : 0; });
});

}  // namespace Zal
