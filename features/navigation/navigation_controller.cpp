#include "features/navigation/navigation_controller.h"

#include <optional>

#include "battle/match/current_mode.h"
#include "commands/battle/replay_messages.h"
#include "commands/framework/ask.h"
#include "commands/live_events/challenge_commands.h"
#include "commands/session/loop_in_progress.h"
#include "events/battle_result_events.h"
#include "events/battle_tab_events.h"
#include "events/challenge_events.h"
#include "events/command_events.h"
#include "events/game_state_events.h"
#include "events/match_events.h"
#include "events/shell_events.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/shell/input_block.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

std::optional<int32_t> PageOf(EndOfCombatState state, int32_t pageBefore) {
  switch (state) {
    case EndOfCombatState::BattleMenu:
      return MainMenuIndexes::BATTLE_INDEX;
    case EndOfCombatState::Radar:
      return MainMenuIndexes::MAP_INDEX;
    case EndOfCombatState::Social:
      return MainMenuIndexes::SOCIAL_INDEX;
    case EndOfCombatState::FriendlyChallenge:
      return pageBefore;
    default:
      return std::nullopt;
  }
}

}  // namespace

void NavigationController::OnCreated() {
  _listeners.Add(EventDelegate::MainMenuEntered, [this] { Start(ResolveNavigation()); });
  _listeners.Add(EventDelegate::MatchEnded,
                 [this](const Engine::Ptr<Parameters>&) { _hasMatchEnded = true; });
  // Maps of missions lie over the page of battles.
  _listeners.Add(EventDelegate::AskForMatchMaking, [this](const Engine::Ptr<Parameters>&) {
    _pageBeforeSearch = ScrollRectSnap::IsValid() ? ScrollRectSnap::Instance().CurrentScreen()
                                                  : MainMenuIndexes::BATTLE_INDEX;
  });
  _listeners.Add(EventDelegate::BattleEndSkippedEvent, this, &NavigationController::SkipBattleEnd);
}

void NavigationController::BackToBattleMenu() {
  if (UIManager::Instance().IsInputsAllBlocked()) return;
  Navigation_Persistent_Datas::Instance().EndOfCombatState = EndOfCombatState::BattleMenu;
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::MainMenu);
  PerformTransition();
}

void NavigationController::BackToRadar(bool isRetrying) {
  if (UIManager::Instance().IsInputsAllBlocked()) return;
  // Friends fight one another from wherever they are.
  EndOfCombatState& end = Navigation_Persistent_Datas::Instance().EndOfCombatState;
  if (end != EndOfCombatState::FriendlyChallenge) end = EndOfCombatState::Radar;
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::MainMenu);
  _leaving.Stop();
  if (std::exchange(_hasMatchEnded, false) || CurrentMode() != GameMode::PvEChallenge) {
    PerformTransition();
    if (isRetrying) Ask(HaveLoopInProgress_Request()).Forget();
    return;
  }
  _leaving = Start(LearnAndLeave());
}

// The match went on without this client, which has to learn what became of the challenge.
Engine::Routine NavigationController::LearnAndLeave() {
  co_await Ask(GetPVEChallengeProgressions_Request());
  PerformTransition();
}

void NavigationController::AskForReplay() {
  Navigation_Persistent_Datas::Instance().EndOfCombatState = EndOfCombatState::BattleReplay;
  PerformTransition();
}

Engine::Routine NavigationController::LoadLastReplay() {
  const auto matches = co_await Ask(GetReplayList_Request());
  const auto tell = [](const char* text) { ToasterNotificationCenter::Instance().Post(text); };
  if (matches && matches->Result == CommandResults::REPLAY_LIST_EMPTY) co_return tell("IDS_NO_REPLAY");
  if (!HasSucceeded(matches) || matches->ReplayList.empty()) co_return EventDelegate::TellFailure();
  EventDelegate::OnReplayList(matches->ReplayList);
  EventDelegate::OnReplayListReceived(matches->ReplayList);
  GetReplay_Request request;
  request.MatchId = matches->ReplayList.back();
  const auto asked = Ask(request);
  EventDelegate::OnLoadingReplay();
  const auto answer = co_await asked;
  if (!answer) co_return EventDelegate::TellFailure();
  if (!HasSucceeded(answer) || !answer->Replay) co_return tell("IDS_REPLAY_MISSING");
  EventDelegate::OnProvideReplayMatchInfos(answer->Replay);
  if (answer->Replay->Match_Update.empty()) co_return tell("IDS_REPLAY_MISSING");
  EventDelegate::OnPopulateReplayMatchUpdates(answer->Replay->Match_Update);
  EventDelegate::OnReadyToGoInBattle();
  // Until its loading screen covers the button, another tap would begin it anew.
  co_await Engine::Seconds(1);
}

void NavigationController::PerformTransition() {
  GameStateController::GoToRadar(true, RadarTransition).Forget();
}

void NavigationController::SkipBattleEnd() {
  const GameMode mode = MatchController::Instance().Settings.PreviousGameMode;
  const bool isFromMap = mode == GameMode::PvEChallenge || mode == GameMode::FriendlyChallenge;
  if (isFromMap) {
    BackToRadar();
  } else {
    BackToBattleMenu();
  }
}

Engine::Routine NavigationController::ResolveNavigation() {
  // The menu opens on its first page before, which takes longer on a device with little memory. A tap until then would be
  // overruled.
  const InputBlock wait("Way back");
  co_await Engine::Until(
      [] { return !MainMenuSceneManager::IsValid() || MainMenuSceneManager::Instance().CanSwitchIndex(); });
  if (!ScrollRectSnap::IsValid()) co_return;
  auto& navigation = Navigation_Persistent_Datas::Instance();
  const auto state = std::exchange(navigation.EndOfCombatState, EndOfCombatState::None);
  if (const auto page = PageOf(state, _pageBeforeSearch))
    ScrollRectSnap::Instance().GoToScreen(*page, ScrollRectSnap::ENTRY_POINT_ARRIVAL);
  if (state == EndOfCombatState::BattleReplay) LaunchLastReplay();
}

}  // namespace Zal
