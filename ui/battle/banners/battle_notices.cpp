#include "ui/battle/banners/battle_notices.h"

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/settings/game_mode_static_data.h"
#include "events/battle_choice_events.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/battle_timer.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr Vector2 SIZE{760, 96};

}  // namespace

// --- A notice

void BattleNotice::Describe(Engine::Fields& fields) {
  fields("_plate", _plate);
  fields("_face", _face);
  fields("_text", _text);
}

void BattleNotice::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  PutPart(*_plate, {}, SIZE);
  _face->Owner().SetParent(_plate.Get(), Engine::KeepPlace::Local);
  _text->Owner().SetParent(_plate.Get(), Engine::KeepPlace::Local);
  PlaceSurface(*_face, {}, SIZE, Hex(0xB8401F, 0.95f));
  PlaceLabel(*_text, {}, {SIZE.X - 40, SIZE.Y}, 44);
  Hide();
}

void BattleNotice::Show(const std::string& text) {
  _text->SetText(text);
  _plate->SetActive(true);
}

// --- Pick a creature

void ChooseADino::OnEnabled() {
  if (MatchController::IsValid() && MatchController::Instance().Settings.IsGameModeBattleTuto()) return;
  using namespace EventDelegate;
  _listeners.Add(ShowPickYourDino, [this] {
    const MatchController& match = MatchController::Instance();
    if (_needToChooseUnit && !match.GetAliveUnitOnBoard(match.MySeatId))
      Show(Localize("IDS_PICK_YOUR_CREATURE"));
  });
  const auto hide = [this] {
    _needToChooseUnit = false;
    Hide();
  };
  _listeners.Add(RequestCardSelectioned, hide);
  _listeners.Add(MatchPhaseReplacementChoiceExit, hide);
  _listeners.Add(RemoveUnitFromBoardCompletedEvent, [this](const Engine::Ref<Unit>& unit) {
    if (unit && unit->PlayerId == MatchController::Instance().MyAccountId) _needToChooseUnit = true;
  });
}

// --- The last turns

void TurnBanner::OnEnabled() {
  _listeners.Add(EventDelegate::MatchPhaseActionChoiceEnter, this, &TurnBanner::ShowTurnsLeft);
  _listeners.Add(EventDelegate::MatchPhaseActionChoiceExit, [this] { Hide(); });
}

void TurnBanner::ShowTurnsLeft() {
  const MatchController& match = MatchController::Instance();
  const auto mode = DataManager::Instance().GetGameModeStaticData(match.Settings.GameMode);
  const int32_t left = (mode ? mode->MaxTurn : GameModeStaticData().MaxTurn) - match.CurrentTurn;
  if (left <= TurnCounter::LEFT_TURN_WARNING) Show(Localize("IDS_RAID_TURNCOUNT_BANNER", {left}));
}

}  // namespace Zal
