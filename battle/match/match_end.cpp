// The end of a match: the last animations, and the result for the player.
#include <algorithm>

#include "battle/match/battle_end_event_parameters.h"
#include "battle/match/frame_sequencer.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit_manager.h"
#include "battle/model/match_update_parameters.h"
#include "engine/core/contains.h"
#include "events/battle_animation_events.h"
#include "events/match_events.h"
#include "session/states/game_state_controller.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

constexpr double LONGEST_FALL_OF_A_BOSS = 4;  // seconds

}  // namespace

void MatchController::OnMatchEnded(const Bag& result) {
  // Once a side has given up, nobody sees the rest.
  if (result->getParam(MatchUpdateParameters::HAS_SURRENDER)) _frameSequencer->Clear();
  _canPlayFrames = true;
  _frameSequencer->OnMatchEnded(result);
}

void MatchController::CallOff() {
  ResetMatchValues();  // nobody calls it off twice
  Settings.PreviousMatchFailed = GameModeSettings::PreviousFailedState::MatchCreationCancel;
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::None);
  Navigation_Persistent_Datas::Instance().SetEndOfCombatState(Settings.GameMode);
  std::ignore = GameStateController::GoToRadar(true);
}

void MatchController::MatchEndParametersReady(const Bag& result) {
  _result = result;
  Start(ShowResultLater());
}

Engine::Routine MatchController::ShowResultLater() {
  for (double past = 0; past < LONGEST_FALL_OF_A_BOSS && !RaidEndOfMatchReady;
       past += Engine::World::Current().Clock.Delta())
    co_await Engine::NextFrame();
  ShowResult();
}

void MatchController::ShowResult() {
  if (!_result || std::exchange(_isResultShown, true)) return;
  const Bag result = std::exchange(_result, nullptr);
  EventDelegate::OnShowUpResultScreen(result);
  EventDelegate::OnProcessMatchEnded(result);
}

void MatchController::ProcessMatchEnded(const Bag& result) {
  OpponentAccountIdResultScreen = FirstOpponentAccountId;
  AllAccountIdResultScreen = AccountsIdInTheMatch();
  FillEmoteMatchPlayers();
  MatchIdResultScreen = MatchId();
  _isOver = true;
  if (result) TrackBattleEnd(*result);
  if (!result || AccountsIdInTheMatch().empty()) return;

  const auto winner = result->getParam(MatchUpdateParameters::WINNER_ID);
  const auto teams = result->getParam(MatchUpdateParameters::PLAYER_TEAM);
  for (int32_t team = 0; team < std::ssize(teams); ++team) {
    for (const auto& player : teams[team]->Players) {
      const auto onBoard = GetBattlePlayer(player->AccountId);
      const Ref<Unit> unit = onBoard ? GetUnit(onBoard->SpawnedUnitId) : nullptr;
      if (!unit) continue;
      if (team == winner) {
        EventDelegate::OnTriggerVictory(unit->Id);
        continue;
      }
      if (!unit->IsBoss) EventDelegate::OnTriggerStun(unit->Id);
      if (!Settings.IsTeamMode()) EventDelegate::OnUnitSetVisible(unit->Id, false);
    }
  }
}

void MatchController::TrackBattleEnd(const Parameters& result) const {
  const auto ended = New<BattleEndEventParameters>(result, _data.StartTime);
  ended->GameMode = Settings.GameMode;
  ended->MatchData = _data;
  ended->PlayerUnits = _unitManager->GetUnitsForAccountId(MyAccountId);
  ended->OpponentUnits = _unitManager->GetUnitsForAccountId(FirstOpponentAccountId);
  EventDelegate::FireBattleEndTracking(ended);
}

// --- For the screens after the match

void MatchController::ResetSavedIdsResultScreen() {
  OpponentAccountIdResultScreen = 0;
  MatchIdResultScreen.clear();
  AllAccountIdResultScreen.clear();
  EmoteMatchPlayers.clear();
}

void MatchController::FillEmoteMatchPlayers() {
  EmoteMatchPlayers.clear();
  for (const auto& side : AllAccountIdResultScreen) {
    for (const int64_t accountId : side) EmoteMatchPlayers.emplace(accountId, GetMatchPlayer(accountId));
  }
}

bool MatchController::EmoteIsInMyTeam(int64_t accountId) const {
  return std::ranges::any_of(AllAccountIdResultScreen, [&](const auto& side) {
    return Engine::Contains(side, MyAccountId) && Engine::Contains(side, accountId);
  });
}

}  // namespace Zal
