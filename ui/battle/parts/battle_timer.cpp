#include "ui/battle/parts/battle_timer.h"

#include <algorithm>

#include "base/values/text.h"
#include "battle/match/match_controller.h"
#include "battle/model/match_update_parameters.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/settings/game_mode_static_data.h"
#include "engine/scene/world.h"
#include "events/battle_choice_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"
#include "session/time/network_timer.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr int64_t WHOLE_TIME_SHOWN = 1500, CREATURE_ASKED_AFTER = 3000;  // milliseconds
constexpr int64_t FEW_SECONDS = 5;
constexpr Colour ENOUGH_LEFT = Hex(0x2260A8, 0.9f), FEW_LEFT = Hex(0xB8301F, 0.95f);

}  // namespace

void BattleTimer::Describe(Engine::Fields& fields) {
  fields("_ground", _ground);
  fields("_time", _time);
}

void BattleTimer::ArrangeTemplate() {
  PutPart(Owner(), {}, {200, 110});
  PlaceSurface(*_ground, {0, 2}, {210, 104}, Hex(0x0D1B2E, 0.6f));
  PlaceLabel(*_time, {}, {200, 110}, 88);
}

void BattleTimer::OnEnabled() {
  Owner().SetActive(!MatchController::IsValid() ||
                    !MatchController::Instance().Settings.IsGameModeBattleTuto());
  using namespace EventDelegate;
  _lowTimeWarningSfx = MakeScreenSound("Battle_LowTime");
  _listeners.Add(OnMatchPhaseChanged,
                 [this](const Engine::Ptr<Parameters>& phase) { OnPhaseTimerChanged(*phase); });
  _listeners.Add(OnIntendedPhaseChanged, [this](MatchPhase, MatchPhase phase) {
    _isActionPhase = phase == MatchPhase::ActionChoice;
    _warnings = 0;
    _lastWarning = -1;
  });
  // Nobody waits any longer for the rest of it.
  _listeners.Add(OnAllPlayerActionChosen, [this] {
    const MatchController& match = MatchController::Instance();
    if (match.Settings.GameMode == GameMode::Raid && !match.IsCatchingUp()) _total = 0;
  });
  // The time is the others' while the player has nothing to do.
  _listeners.Add(LockForWaitingOpponent, [this] { _time->SetAlpha(0.45f); });
  _listeners.Add(UnlockForWaitingOpponent, [this] { _time->SetAlpha(1); });
}

void BattleTimer::OnPhaseTimerChanged(const Parameters& phase) {
  const auto current = phase.getParam(MatchUpdateParameters::CURRENT_MATCH_PHASE);
  const bool isChoice = current == MatchPhase::ActionChoice || current == MatchPhase::ReplacementChoice;
  _start = GetWorld().Clock.UnscaledTime();
  const auto end = phase.getParam(MatchUpdateParameters::PHASE_END);
  _total = isChoice ? TimeUnit::CalculateVisibleTotalTime(NetworkTimer::GetServerTime(), end) : 0;
  _hasAskedForCreature = current != MatchPhase::ReplacementChoice;
  Update();
}

void BattleTimer::OnFrame() { Update(); }

// The full time stays for a moment, and the last second is cut by as much.
void BattleTimer::Update() {
  SetShown(*_ground, _total > 0);
  if (_total <= 0) return _time->SetText("");
  // The server's time stands still for who has lost the line, and his choice doesn't.
  const auto elapsed = static_cast<int64_t>((GetWorld().Clock.UnscaledTime() - _start) * 1000);
  const bool countsDown =
      !MatchController::IsValid() ||
      MatchController::Instance().Settings.BattleTimerMode == GameModeSettings::BattleTimeMode::Decremental;
  const int64_t left = elapsed > WHOLE_TIME_SHOWN ? _total - elapsed + WHOLE_TIME_SHOWN : _total;
  _seconds = std::max<int64_t>(countsDown ? left : elapsed, 0) / 1000;
  _time->SetText(std::to_string(_seconds));
  const bool isLow = countsDown && _seconds <= FEW_SECONDS;
  _time->Colour = (isLow ? Hex(0xFF7A68) : Colour()).WithAlpha(_time->Colour.A);
  if (isLow && _isActionPhase) WarnOfEnd();
  AskForCreature(elapsed);
}

void BattleTimer::WarnOfEnd() {
  if (_warnings >= FEW_SECONDS || _lastWarning == _seconds) return;
  _lastWarning = _seconds;
  ++_warnings;
  AudioManager::Instance().PlayAudioEventOneOff(_lowTimeWarningSfx);
}

void BattleTimer::AskForCreature(int64_t elapsed) {
  if (_hasAskedForCreature || elapsed < CREATURE_ASKED_AFTER) return;
  _hasAskedForCreature = true;
  EventDelegate::FireShowPickYourDino();
}

// --- Turns

void TurnCounter::ArrangeTemplate() {
  PutPart(Owner(), {}, {210, 46});
  MakeSurface(*_background, FEW_LEFT);
  _background->IsRaycastTarget = false;
  PlaceLabel(*_counterText, {}, {210, 46}, 30);
  _background->SetAlpha(0);
}

void TurnCounter::OnEnabled() {
  _listeners.Add(EventDelegate::MatchPhaseActionChoiceEnter, this, &TurnCounter::Show);
  _listeners.Add(EventDelegate::MatchPhaseActionChoiceExit, [this] {
    _counterText->SetText("");
    _background->SetAlpha(0);
  });
}

void TurnCounter::Show() {
  const MatchController& match = MatchController::Instance();
  const int32_t turn = match.CurrentTurn + 1;
  const auto mode = DataManager::Instance().GetGameModeStaticData(match.Settings.GameMode);
  const int32_t most = mode ? mode->MaxTurn : GameModeStaticData().MaxTurn;
  _counterText->SetText(Localize("IDS_BATTLE_TURN", {turn, most}));
  MakeSurface(*_background, most - turn < LEFT_TURN_WARNING ? FEW_LEFT : ENOUGH_LEFT);
}

}  // namespace Zal
