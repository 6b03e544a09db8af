#include "ui/battle/battle_timer.h"

#include <algorithm>

#include "base/values/text.h"
#include "battle/match/match_controller.h"
#include "battle/model/match_update_parameters.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/settings/game_mode_static_data.h"
#include "events/battle_choice_events.h"
#include "events/match_events.h"
#include "session/time/network_timer.h"
#include "ui/battle/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr int64_t WHOLE_TIME_SHOWN = 1500, CREATURE_ASKED_AFTER = 3000;  // milliseconds
constexpr int64_t FEW_SECONDS = 5;

}  // namespace

void BattleTimer::Describe(Engine::Fields& fields) { fields("_time", _time); }

void BattleTimer::ArrangeTemplate() {
  PutPart(Owner(), {}, {200, 110});
  PlaceLabel(*_time, {}, {200, 110}, 88);
}

void BattleTimer::OnEnabled() {
  Owner().SetActive(!MatchController::IsValid() ||
                    !MatchController::Instance().Settings.IsGameModeBattleTuto());
  _listeners.Add(EventDelegate::OnMatchPhaseChanged,
                 [this](const Engine::Ptr<Parameters>& phase) { OnPhaseTimerChanged(*phase); });
}

void BattleTimer::OnPhaseTimerChanged(const Parameters& phase) {
  const auto current = phase.getParam<MatchPhase>(MatchUpdateParameters::CURRENT_MATCH_PHASE);
  const bool isChoice = current == MatchPhase::ActionChoice || current == MatchPhase::ReplacementChoice;
  _start = NetworkTimer::GetServerTime();
  const auto end = phase.getParam<int64_t>(MatchUpdateParameters::PHASE_END);
  _total = isChoice ? TimeUnit::CalculateVisibleTotalTime(_start, end) : 0;
  _hasAskedForCreature = current != MatchPhase::ReplacementChoice;
  Update();
}

void BattleTimer::OnFrame() { Update(); }

// The full time stays for a moment, and the last second is cut by as much.
void BattleTimer::Update() {
  if (_total <= 0) return _time->SetText("");
  const int64_t elapsed = NetworkTimer::GetServerTime() - _start;
  const bool countsDown =
      !MatchController::IsValid() ||
      MatchController::Instance().Settings.BattleTimerMode == GameModeSettings::BattleTimeMode::Decremental;
  const int64_t left = elapsed > WHOLE_TIME_SHOWN ? _total - elapsed + WHOLE_TIME_SHOWN : _total;
  _seconds = std::max<int64_t>(countsDown ? left : elapsed, 0) / 1000;
  _time->SetText(std::to_string(_seconds));
  _time->Colour = countsDown && _seconds <= FEW_SECONDS ? Hex(0xFF7A68) : Colour();
  AskForCreature(elapsed);
}

void BattleTimer::AskForCreature(int64_t elapsed) {
  if (_hasAskedForCreature || elapsed < CREATURE_ASKED_AFTER) return;
  _hasAskedForCreature = true;
  EventDelegate::FireShowPickYourDino();
}

// --- Turns

void TurnCounter::ArrangeTemplate() { PlaceLabel(*_counterText, {}, {230, 44}, 30); }

void TurnCounter::OnEnabled() {
  _listeners.Add(EventDelegate::MatchPhaseActionChoiceEnter, this, &TurnCounter::Show);
  _listeners.Add(EventDelegate::MatchPhaseActionChoiceExit, [this] { _counterText->SetText(""); });
}

void TurnCounter::Show() {
  const MatchController& match = MatchController::Instance();
  const int32_t turn = match.CurrentTurn + 1;
  const auto mode = DataManager::Instance().GetGameModeStaticData(match.Settings.GameMode);
  const int32_t most = mode ? mode->MaxTurn : GameModeStaticData().MaxTurn;
  _counterText->SetText(Localize("IDS_BATTLE_TURN", {turn, most}));
  _counterText->Colour = most - turn < LEFT_TURN_WARNING ? Hex(0xFF7A68) : Colour();
}

}  // namespace Zal
