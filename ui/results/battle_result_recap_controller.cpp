#include "ui/results/battle_result_recap_controller.h"

#include "battle/match/match_controller.h"
#include "battle/model/match_update_parameters.h"
#include "battle/scene/battle_controller.h"
#include "engine/core/contains.h"
#include "events/battle_result_events.h"
#include "events/game_state_events.h"
#include "events/match_events.h"
#include "session/states/game_state_controller.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

void BattleResultRecapController::OnCreated() {
  _listeners.Add(EventDelegate::MatchResumed, this, &BattleResultRecapController::Keep);
  _listeners.Add(EventDelegate::ShowBattleRecapScreen, this,
                 &BattleResultRecapController::LoadBattleResultBundle);
  _listeners.Add(EventDelegate::InitializeVictoryScreen,
                 [this](const Ptr<Parameters>& result, int32_t, int32_t) {
                   _shown = result->getParam(MatchUpdateParameters::MATCH_ID);
                 });
}

void BattleResultRecapController::Keep(bool /*isInProgress*/, const Ptr<MatchUpdate_MatchEnded>& end,
                                       bool isMissed) {
  if (!isMissed) return;
  // He has seen it, or still reads it: the server tells of it until it hears that he has gone on.
  if (end && end->MatchId == _shown) return;
  Navigation_Persistent_Datas::Instance().MatchEndedRecapInfo = end;
}

void BattleResultRecapController::LoadBattleResultBundle() {
  const auto end = Navigation_Persistent_Datas::Instance().MatchEndedRecapInfo;
  if (!end) return;
  const GameMode mode = GameModeSettings::GameModeFromString(end->GameMode);
  if (MatchController::IsValid()) MatchController::Instance().Settings.GameMode = mode;
  GameStateController::Instance().SceneController().LoadSceneAsync(BattleController::ResultSceneOf(mode),
                                                                   Engine::LoadMode::Additive,
                                                                   [end](bool success, const std::string&) {
                                                                     if (success) Show(*end);
                                                                   });
}

void BattleResultRecapController::Show(const MatchUpdate_MatchEnded& end) {
  const auto result = end.GetResult();
  result->addParam(MatchUpdateParameters::RECOVERY_RESULT_RECAP, true);
  std::vector<int64_t> mySeats;
  for (const auto& team : end.Teams) {
    if (team->IsMyTeam()) mySeats = team->GetPlayerSeatIdList();
  }
  int64_t mine = 0, theirs = 0;
  for (const auto& score : end.FinalScores)
    (Engine::Contains(mySeats, score.Key) ? mine : theirs) += score.Value;
  EventDelegate::FireInitializeVictoryScreen(result, static_cast<int32_t>(mine),
                                             static_cast<int32_t>(theirs));
}

}  // namespace Zal
