#include "ui/results/post_battle_state.h"

#include "battle/match/match_controller.h"
#include "commands/account/get_player_status.h"
#include "commands/account/get_resources.h"
#include "commands/framework/ask.h"
#include "commands/new_day/daily_limits.h"
#include "commands/roster/creature_lists.h"
#include "commands/tournaments/tournament_messages.h"
#include "core/params/parameters.h"
#include "creatures/sheet/bookmarks.h"
#include "engine/core/contains.h"
#include "events/collection_events.h"
#include "events/game_state_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "features/tutorials/ftue.h"
#include "session/states/current_state.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/tournaments/popup_tournament_detail.h"

namespace Zal {

namespace {

constexpr const char* BLOCKER_ID = "BattleRecapScreen";

}  // namespace

bool PostBattleState::HasMissedResult() {
  return Navigation_Persistent_Datas::Instance().MatchEndedRecapInfo && FTUE::Instance().IsFTUEComplete();
}

void PostBattleState::Begin() {
  if (HasMissedResult()) return ShowRecap();
  Refresh();
}

void PostBattleState::ShowRecap() {
  // He sees how it has ended, and needn't read later that it was called off.
  if (MatchController::IsValid())
    MatchController::Instance().Settings.PreviousMatchFailed = GameModeSettings::PreviousFailedState::None;
  _listeners.Add(Engine::World::Current().Scenes.Unloaded, [this](const std::string& scene) {
    if (!Engine::Contains(scene, "Battle_VictoryScreen")) return;
    EventDelegate::FirePlayerTrophiesChangedEvent();
    EventDelegate::OnShowBottomHud(BLOCKER_ID);
    EventDelegate::OnShowTopHud();
    Ask(GetResources_Request()).Forget();  // he may have only looked at another window
    // Who has taken a friend's challenge sees the next steps when he comes back.
    if (IsAt(GameState::MainMenu)) Refresh();
  });
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
  EventDelegate::OnHideTopHud();
  EventDelegate::FireShowBattleRecapScreen();
}

void PostBattleState::Refresh() {
  _listeners.Add(EventDelegate::PlayerStatusRetrieved, [this](const Ptr<GetPlayerStatus_Response>& response) {
    if (response) EventDelegate::FirePlayerTrophiesChangedEvent();
    Done();
  });
  const auto discovered = Ask(GetDiscovered_Request());
  discovered.WhenDone([] {
    EventDelegate::FireReloadRosterEvent();
    if (CreatureBookmarkController::IsValid())
      CreatureBookmarkController::Instance().UpdateBookmarkAtBattleEnd();
  });
  Ask(GetDailyLimits_Request()).Forget();  // a victory may have brought the last coins of the day
  ExplainFailure();
  ShowTournament();
  Ask(GetPlayerStatus_Request()).Forget();
}

// After a fight for a tournament, he sees where he stands now.
void PostBattleState::ShowTournament() {
  if (!MatchController::IsValid()) return;
  const std::string id = std::exchange(MatchController::Instance().PreviousEventId, {});
  if (id.empty() || MatchController::Instance().Settings.PreviousGameMode != GameMode::Tournament) return;
  Ask(GetTournament_Request()).Forget();
  if (const auto tournament = TournamentEventManager::Instance().GetTournament(id))
    PopupTournamentDetail::OpenFor(tournament);
}

void PostBattleState::ExplainFailure() {
  using Failure = GameModeSettings::PreviousFailedState;
  if (!MatchController::IsValid()) return;
  Failure& failure = MatchController::Instance().Settings.PreviousMatchFailed;
  std::string title, body;
  if (failure == Failure::MatchmakingFail) {
    title = "IDS_MATCHMAKING_FAILED_TITLE";
    body = "IDS_MATCHMAKING_FAILED_BODY";
  } else if (failure == Failure::MatchCreationFail) {
    title = "IDS_MATCHMAKING_TIMEOUT_TITLE";
    body = "IDS_MATCHMAKING_TIMEOUT_BODY";
  } else if (failure == Failure::MatchCreationCancel) {
    title = "IDS_BATTLE_ERROR_MATCH_TIMED_OUT_TITLE";
    body = "IDS_BATTLE_ERROR_MATCH_TIMED_OUT_DESC";
  } else {
    return;
  }
  failure = Failure::None;
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupOk::TitleId, title);
  parameters->addParam(PopupOk::BodyId, body);
  parameters->addParam(PopupOk::OkId, "IDS_OK");
  PopupManager::Instance().Show(PopupOk::POPUP_ID, parameters);
}

}  // namespace Zal
