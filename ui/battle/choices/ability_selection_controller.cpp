#include "ui/battle/choices/ability_selection_controller.h"

#include <algorithm>

#include "battle/commands/choice_commands.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit_manager.h"
#include "battle/model/battle_input_parameters.h"
#include "battle/model/speed_value_cause.h"
#include "commands/battle/match_messages.h"
#include "commands/framework/command_ids.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "events/battle_choice_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/command_events.h"
#include "events/match_events.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

void AbilitySelectionController::Describe(Engine::Fields& fields) {
  fields("_slotRoot", _slotRoot);
  fields("_slots", _slots, Engine::Count{MOST_ABILITIES});
  fields("_endTurnButton", _endTurnButton);
}

void AbilitySelectionController::ArrangeTemplate() {
  PutPart(*_slotRoot, {}, {1060, AbilitySlotController::HEIGHT});
  for (const auto& slot : _slots) slot->Owner().SetParent(_slotRoot.Get(), Engine::KeepPlace::Local);
  PutPart(_endTurnButton->Owner(), {0, 0}, {520, 120});
}

void AbilitySelectionController::OnEnabled() {
  using namespace EventDelegate;
  _listeners.Add(_endTurnButton->Clicked, this, &AbilitySelectionController::EndTurn);
  _listeners.Add(UnitSpeedChanged, [this](int32_t, const std::vector<Ptr<SpeedValueCause>>& speeds) {
    for (const auto& speed : speeds) _speedActions[speed->UnitId] = speed->SpeedAction;
    // They come a moment after the choice has begun.
    if (MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice) OfferNext();
  });
  _listeners.Add(AddUnitOnTheBoard, [this](const Engine::Ref<Unit>& unit, bool, bool) { UpdateUnit(unit); });
  _listeners.Add(InitiativeBarCardClickedEvent, this, &AbilitySelectionController::UpdateUnit);
  _listeners.Add(ActionChoose, [this](int64_t accountId) {
    if (accountId == MatchController::Instance().MyAccountId) OfferNext();
  });
  _listeners.Add(OnExecutePlayerChoseAction,
                 [this](int64_t seat, int64_t, int32_t, const std::string&, const auto&) {
                   if (MatchController::Instance().IsMySeat(seat)) OfferNext();
                 });
  _listeners.Add(ActionChoiceRefusedEvent,
                 [this](int64_t accountId, const std::string&) { TakeBack(accountId); });
  _listeners.Add(ActionChoiceRequestFailedEvent,
                 [this] { TakeBack(MatchController::Instance().MyAccountId); });
  SetShown(false);
}

// --- Whose abilities are offered

std::vector<Engine::Ref<Unit>> AbilitySelectionController::MyUnitsBySpeed() const {
  const MatchController& match = MatchController::Instance();
  auto units = match.Units().GetUnitsOnBoardForAccountId(match.MyAccountId);
  std::erase_if(units, [](const Engine::Ref<Unit>& unit) { return unit->IsDead(); });
  std::ranges::stable_sort(units, std::greater(), [this](const Engine::Ref<Unit>& unit) {
    const auto speed = _speedActions.find(unit->Id);
    return speed == _speedActions.end() ? int64_t{-1} : speed->second;
  });
  return units;
}

void AbilitySelectionController::RefreshAbilitySlots() {
  const auto units = MyUnitsBySpeed();
  if (!units.empty()) UpdateUnit(units.front());
  OfferNext();
}

void AbilitySelectionController::OfferNext() {
  MatchController& match = MatchController::Instance();
  if (!match.Settings.IsTurnConfirmed()) return;
  for (const auto& unit : MyUnitsBySpeed()) {
    if (!match.IsPlanned(*unit)) return UpdateUnit(unit);
  }
  SetShown(_isUnlocked);
  EventDelegate::FireAllAbilitiesChosenEvent();
}

void AbilitySelectionController::UpdateUnit(const Engine::Ref<Unit>& unit) {
  MatchController& match = MatchController::Instance();
  if (!unit || unit->PlayerId != match.MyAccountId) return;
  _unit = unit;
  match.SelectUnit(unit->Id);
  const auto count = std::min<size_t>(size_t(unit->Abilities().GetAbilityCount()), _slots.size());
  // Together they take the whole width, as far as that suits a button.
  constexpr float ALL = 1050, GAP = 14, WIDEST = 480;
  const float step = std::min((ALL + GAP) / float(std::max<size_t>(count, 1)), WIDEST + GAP);
  for (size_t i = 0; i < _slots.size(); i++) {
    _slots[i]->TakePlace((float(i) - float(count - 1) / 2) * step, step - GAP);
    _slots[i]->AssignUnit(i < count ? unit : nullptr, int32_t(i));
  }
  SetShown(_isUnlocked);
}

// --- Shown and hidden

void AbilitySelectionController::UnlockAbilitySlots() {
  for (const auto& slot : _slots) slot->Refresh();
  SetShown(!MatchController::Instance().AllMyUnitsAreDead());
}

void AbilitySelectionController::SetShown(bool isShown) {
  _isUnlocked = isShown;
  const bool isStunned = _unit && _unit->HasEffect(EffectKind::Stun);
  _slotRoot->SetActive(isShown && _unit && !isStunned);
  _endTurnButton->Owner().SetActive(isShown && isStunned && _unit->ChosenAction.empty());
  EventDelegate::FireDinoStunStateUpdatedEvent(isStunned);
  const bool hasMore = MatchController::IsValid() &&
                       MatchController::Instance().HasManySeats(MatchController::Instance().MyAccountId);
  SetLabel(*_endTurnButton, Localize(hasMore ? "IDS_NEXT_CREATURE" : "IDS_END_TURN"));
  if (!isShown) EventDelegate::FireAbilitySlotReleasedEvent();
}

// The server took no notice of the choice.
void AbilitySelectionController::TakeBack(int64_t accountId) {
  MatchController& match = MatchController::Instance();
  if (accountId != match.MyAccountId || !_unit) return;
  match.SetAbilityIndexForPlayerSeat(-1, _unit->PlayerSeatId);
  _unit->ChosenAction.clear();
  EventDelegate::FireUnlockAbilityTraveler();
  // An answer may come after the time for the choice.
  if (match.CurrentPhase() == MatchPhase::ActionChoice)
    EventDelegate::FireShowEmptyBanner(_unit->PlayerSeatId);
  EventDelegate::FireAbilitySlotClickFailedEvent();
  UpdateUnit(_unit);
}

void AbilitySelectionController::EndTurn() {
  if (IsChoiceUnderWay()) return;
  const auto choice = Engine::New<Parameters>();
  choice->addParam(BattleInputCommandParameters::PLAYER_SEAT_ID, _unit->PlayerSeatId);
  choice->addParam(BattleInputCommandParameters::ACTION, ActionChoiceCommandParameters::ACTION_END_TURN);
  _unit->ChosenAction = ActionChoiceCommandParameters::ACTION_END_TURN;
  SetShown(_isUnlocked);  // the button goes at once
  EventDelegate::FireEndTurnButtonClicked();
  EventDelegate::OnExecuteCommand(CommandIds::ACTION_CHOICE, choice);
}

}  // namespace Zal
