#include "ui/battle/battle_initiative_bar.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/model/speed_value_cause.h"
#include "battle/units/unit.h"
#include "core/util/localize.h"
#include "data/records/abilities/ability_static_data.h"
#include "engine/scene/world.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"
#include "ui/battle/battle_parts.h"

namespace Zal {

using namespace BattleParts;

// --- A card

void BattleInitiativeBarCard::Describe(Engine::Fields& fields) {
  fields("_face", _face, Engine::OnSameObject{});
  fields("_hold", _hold, Engine::OnSameObject{});
  fields("_look", _look, Engine::OnSameObject{});
  fields("_head", _head);
  fields("_action", _action);
  fields("_hp", _hp);
}

void BattleInitiativeBarCard::ArrangeTemplate() {
  PutPart(Owner(), {}, {WIDTH, HEIGHT});
  PutPart(_head->Owner(), {-38, 12}, {74, 74});
  PlaceLabel(*_hp, {36, 22}, {72, 34}, 24);
  PlaceLabel(*_action, {0, -38}, {WIDTH - 6, 26}, 18);
}

void BattleInitiativeBarCard::OnEnabled() {
  _listeners.Add(_hold->Tapped, [this] {
    const bool isChoice = MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice;
    if (_unit && isChoice) EventDelegate::FireInitiativeBarCardClickedEvent(_unit);
  });
  _listeners.Add(_hold->Held, [this] {
    if (_unit) EventDelegate::FireInitiativeBarCardHoldEvent(_unit);
  });
}

void BattleInitiativeBarCard::SetUnit(const Engine::Ref<Zal::Unit>& unit) {
  _unit = unit;
  Owner().SetActive(bool(unit));
  if (!unit) return;
  if (unit->CreatureData()) _head->ShowCreature(*unit->CreatureData());
  const bool isMine = MatchController::Instance().IsUnitInMyTeam(unit->Id);
  MakeSurface(*_face, Engine::Lerp(isMine ? ALLY : OPPONENT, Hex(0x0D1B2E), 0.35f));
  _face->IsRaycastTarget = true;
}

void BattleInitiativeBarCard::Show(bool isTurnDone, const std::string& action) {
  const bool isSelected = MatchController::Instance().SelectedUnitId == _unit->Id && !isTurnDone;
  _look->Alpha = isTurnDone ? 0.45f : 1;
  _action->SetText(action);
  _action->Colour = isSelected ? GOLD : Colour();
}

void BattleInitiativeBarCard::OnFrame() {
  if (!_unit) return;
  _hp->SetText(std::to_string(std::max(_unit->CurrentRoundHp(), 0)));
  const float y = RectOf(*this).AnchoredPosition().Y;
  const float share = std::min(8 * GetWorld().Clock.Delta(), 1.0f);
  RectOf(*this).SetAnchoredPosition({0, y + (_targetY - y) * share});
}

// --- The bar

void BattleInitiativeBar::Describe(Engine::Fields& fields) {
  fields("_cards", _cards, Engine::Count{MOST_CARDS});
}

void BattleInitiativeBar::ArrangeTemplate() {
  PutPart(Owner(), {}, {BattleInitiativeBarCard::WIDTH, MOST_CARDS * BattleInitiativeBarCard::HEIGHT});
}

void BattleInitiativeBar::OnEnabled() {
  using namespace EventDelegate;
  for (const auto& card : _cards) card->SetUnit(nullptr);
  _listeners.Add(UnitSpeedChanged, [this](int32_t, const std::vector<Engine::Ptr<SpeedValueCause>>& speeds) {
    for (const auto& speed : speeds) _speedActions[speed->UnitId] = speed->SpeedAction;
  });
  _listeners.Add(OnAbilityExecutionEnd, [this](int32_t unitId, bool, bool isLastAction) {
    const bool isResolution = MatchController::Instance().CurrentPhase() == MatchPhase::ActionResolution;
    if (isResolution && isLastAction) _doneUnits.insert(unitId);
  });
  _listeners.Add(SwitchPreventedEvent, [this](int32_t unitId) { _doneUnits.insert(unitId); });
  _listeners.Add(MatchPhaseActionChoiceEnter, [this] { _doneUnits.clear(); });
}

int64_t BattleInitiativeBar::ActingValue(const Unit& unit) const {
  if (unit.IsDead() || _doneUnits.contains(unit.Id)) return -1;
  const auto speed = _speedActions.find(unit.Id);
  return speed == _speedActions.end() ? 0 : speed->second;
}

std::vector<int32_t> BattleInitiativeBar::GetOrder() const {
  auto units = MatchController::Instance().GetUnitsOnBoard();
  std::ranges::stable_sort(units, std::greater(), [this](const auto& unit) { return ActingValue(*unit); });
  std::vector<int32_t> order;
  for (const auto& unit : units) order.push_back(unit->Id);
  return order;
}

// What opponents chose stays hidden until the turn is played.
std::string BattleInitiativeBar::ActionOf(const Unit& unit) const {
  const MatchController& match = MatchController::Instance();
  if (unit.IsDead()) return Localize("IDS_BATTLE_FALLEN");
  const bool isOpen =
      match.IsUnitInMyTeam(unit.Id) || unit.IsBoss || match.CurrentPhase() == MatchPhase::ActionResolution;
  if (!isOpen) return "?";
  const auto turn = match.AbilityIndexPerSeatId.find(match.CurrentTurn);
  if (turn == match.AbilityIndexPerSeatId.end()) return "";
  const auto chosen = turn->second.find(unit.PlayerSeatId);
  if (chosen == turn->second.end() || chosen->second < 0) return "";
  const auto ability = unit.Abilities().GetAbilityStaticData(chosen->second);
  return ability ? Localize(ability->Name) : "";
}

void BattleInitiativeBar::OnFrame() {
  if (!MatchController::IsValid() || !MatchController::Instance().Settings.IsTeamMode()) return;
  const MatchController& match = MatchController::Instance();
  const std::vector<int32_t> order = GetOrder();
  // Each creature keeps its card, which moves to its place.
  for (const auto& card : _cards) {
    const auto& unit = card->ShownUnit();
    if (unit && std::ranges::find(order, unit->Id) == order.end()) card->SetUnit(nullptr);
  }
  for (size_t place = 0; place < std::min(order.size(), _cards.size()); place++) {
    auto card = std::ranges::find_if(
        _cards, [&](const auto& one) { return one->ShownUnit() && one->ShownUnit()->Id == order[place]; });
    if (card == _cards.end()) {
      card = std::ranges::find_if(_cards, [](const auto& one) { return !one->ShownUnit(); });
      if (card == _cards.end()) return;
      (*card)->SetUnit(match.GetUnit(order[place]));
    }
    const Unit& unit = *(*card)->ShownUnit();
    (*card)->Show(ActingValue(unit) < 0, ActionOf(unit));
    (*card)->MoveTo((float(MOST_CARDS - 1) / 2 - float(place)) * (BattleInitiativeBarCard::HEIGHT + 4));
  }
}

}  // namespace Zal
