#include "battle/scene/battle_controller.h"

#include "battle/match/match_controller.h"
#include "battle/match/match_loader.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "events/battle_hud_events.h"
#include "events/battle_result_events.h"
#include "events/match_events.h"
#include "session/states/game_state_controller.h"

namespace Zal {

namespace {

int32_t PointsOf(const Ptr<BattleTeam>& team) { return team ? team->GetPoints() : 0; }

}  // namespace

const char* BattleController::ResultSceneOf(GameMode mode) {
  switch (mode) {
    case GameMode::Battle_Tuto:
    case GameMode::Campaign:
      return "Battle_VictoryScreen_Campaign";
    case GameMode::PvEChallenge:
      return "Battle_VictoryScreen_Pve";
    case GameMode::Raid:
      return "Battle_VictoryScreen_Raid";
    case GameMode::Tour:
    case GameMode::TourRaid:
      return "Battle_VictoryScreen_TTE";
    case GameMode::Brawl:
      return "Battle_VictoryScreen_4v4";
    case GameMode::IOT_BATTLE:
    case GameMode::IOT_BOSS_BATTLE:
      return "Battle_VictoryScreen_IoT";
    default:
      return "Battle_VictoryScreen";
  }
}

void BattleController::OnEnabled() {
  _listeners.Add(EventDelegate::ShowUpResultScreen, this, &BattleController::ShowResult);
  _listeners.Add(GetWorld().Scenes.Loaded, [this](Engine::Scene& scene, Engine::LoadMode) {
    if (_result && Engine::Contains(scene.Name(), "Battle_VictoryScreen")) OnResultSceneLoaded();
  });
}

void BattleController::ShowResult(const Ptr<Parameters>& result) {
  _result = result;
  CSceneController& scenes = GameStateController::Instance().SceneController();
  scenes.UnloadScene(MatchLoader::UI_SCENE);
  scenes.LoadSceneAsync(ResultSceneOf(MatchController::Instance().Settings.GameMode),
                        Engine::LoadMode::Additive);
}

void BattleController::OnResultSceneLoaded() {
  const MatchController& match = MatchController::Instance();
  EventDelegate::FireInitializeVictoryScreen(std::exchange(_result, nullptr),
                                             PointsOf(match.GetMyBattleTeam()),
                                             PointsOf(match.GetOpponentBattleTeam()));
  if (match.Settings.IsBossMode()) return;
  const auto opponent = match.GetMatchAccount(match.GetFirstOpponentAccountId());
  if (!opponent) return;
  EventDelegate::FireUpdateMatchPlayerProfile(opponent->AccountId, opponent->PlayerProfileName,
                                              opponent->PlayerPictureUrl, opponent->PlayerGamerIcon);
}

}  // namespace Zal
