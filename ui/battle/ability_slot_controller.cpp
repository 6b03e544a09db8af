#include "ui/battle/ability_slot_controller.h"

#include "base/values/text.h"
#include "battle/commands/battle_input_parameters.h"
#include "battle/match/match_controller.h"
#include "battle/units/unit.h"
#include "commands/battle/match_messages.h"
#include "commands/framework/command_ids.h"
#include "content/audio/audio_manager.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "data/records/abilities/ability_static_data.h"
#include "events/battle_choice_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/command_events.h"
#include "ui/battle/battle_parts.h"
#include "ui/battle/tooltips/unit_abilities_provider.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr Colour READY = Hex(0x2F80DC), THRESHOLD_MET = Hex(0x8A4FD8);

}  // namespace

void AbilitySlotController::Describe(Engine::Fields& fields) {
  fields("_face", _face, Engine::OnSameObject{});
  fields("_hold", _hold, Engine::OnSameObject{});
  fields("_look", _look, Engine::OnSameObject{});
  fields("_icon", _icon);
  fields("_name", _name);
  fields("_condition", _condition);
  fields("_cooldown", _cooldown);
}

void AbilitySlotController::ArrangeTemplate() {
  PutPart(Owner(), {}, {WIDTH, HEIGHT});
  MakeSurface(*_face, READY);
  _face->IsRaycastTarget = true;
  constexpr float ICON = AbilityIconApplier::SIDE;
  PutPart(_icon->Owner(), {0, 46}, {ICON, ICON});
  PlaceLabel(*_name, {0, -68}, {WIDTH - 16, 62}, 27);
  PlaceLabel(*_condition, {0, -108}, {WIDTH - 12, 30}, 21);
  PlaceLabel(*_cooldown, {0, 46}, {WIDTH, 130}, 96);
  _name->Wraps = true;
  _condition->Colour = GOLD;
}

void AbilitySlotController::OnEnabled() {
  _listeners.Add(_hold->Tapped, this, &AbilitySlotController::Choose);
  _listeners.Add(_hold->Held, this, &AbilitySlotController::ShowDetails);
  _listeners.Add(_hold->Released, [] {
    Tooltip::Hide();
    EventDelegate::FireAbilitySlotReleasedEvent();
  });
  using namespace EventDelegate;
  _listeners.Add(AbilityCooldownChanged, [this](int32_t, int32_t unitId, int32_t, int32_t) {
    if (_unit && _unit->Id == unitId) Refresh();
  });
  _listeners.Add(AbilitySlotCheckRefreshEvent, this, &AbilitySlotController::Refresh);
}

void AbilitySlotController::AssignUnit(const Engine::Ref<Unit>& unit, int32_t abilityIndex) {
  const bool isSame = unit && unit == _unit && abilityIndex == _abilityIndex;
  _unit = unit, _abilityIndex = abilityIndex;
  const auto item = unit ? unit->Abilities().GetAbilityItem(abilityIndex) : nullptr;
  Owner().SetActive(bool(item));
  if (!item) return void(_mode = SlotMode::None);
  const AbilityModel model = MakeIconModel(*unit, item);
  const auto ability = item->GetAbility(model.ThresholdDisplay, model.RevengeDisplay).Get();
  const std::string name = ability ? Localize(ability->Name) : "";
  // A picture takes a moment to load. The one that is there stays while the ability does.
  if (!isSame || name != _name->GetText()) {
    _icon->IsTeamMode = MatchController::Instance().Settings.IsTeamMode();
    _icon->SetIcon(model);
    _icon->SetAvailable();
  }
  _name->SetText(name);
  ShowCondition(item);
  Refresh();
}

void AbilitySlotController::ShowCondition(const Engine::Ptr<AbilityItem>& item) {
  std::string text;
  if (const auto threshold = item.As<ThresholdAbilityItem>()) {
    const bool isLower =
        threshold->ThresholdCondition == ThresholdAbilityItem::ThresholdHealthCondition::Lower;
    text = Localize(isLower ? "IDS_BATTLE_BELOW_HEALTH" : "IDS_BATTLE_ABOVE_HEALTH",
                    {_unit->Abilities().GetThresholdValue(*threshold)});
  } else if (item.As<RevengeAbilityItem>()) {
    text = Localize("IDS_EFFECT_REVENGE");
  }
  const bool isStronger =
      _unit->Abilities().IsThresholdAbilityEmpowered(_abilityIndex) ||
      (item.As<RevengeAbilityItem>() && _unit->Abilities().GetRevengeDisplay() == RevengeDisplay::Revenge);
  _condition->SetText(text);
  _condition->Colour = isStronger ? GOLD : Hex(0xC6D8EE);
  MakeSurface(*_face, isStronger ? THRESHOLD_MET : READY);
  _face->IsRaycastTarget = true;
}

// --- What can be done with it

int32_t AbilitySlotController::ChosenAbility() const {
  const MatchController& match = MatchController::Instance();
  const auto turn = match.AbilityIndexPerSeatId.find(match.CurrentTurn);
  if (turn == match.AbilityIndexPerSeatId.end()) return -1;
  const auto chosen = turn->second.find(_unit->PlayerSeatId);
  return chosen == turn->second.end() ? -1 : chosen->second;
}

AbilitySlotController::SlotMode AbilitySlotController::FindMode() const {
  if (!_unit || _abilityIndex < 0) return SlotMode::None;
  if (_unit->HasEffect(EffectKind::Stun)) return SlotMode::AbilityStun;
  if (_unit->GetAbilityCooldown(_abilityIndex) > 0) return SlotMode::AbilityInCooldown;
  const UnitAbilities abilities = _unit->Abilities();
  if (abilities.IsAbilityThreshold(_abilityIndex) && !abilities.IsThresholdAbilityAvailable(_abilityIndex))
    return SlotMode::AbilityUnableStart;
  const int32_t chosen = ChosenAbility();
  if (chosen < 0) return SlotMode::AbilityReady;
  return chosen == _abilityIndex ? SlotMode::AbilityClick : SlotMode::AbilityFadeRaid;
}

void AbilitySlotController::Refresh() {
  _mode = FindMode();
  if (_mode != SlotMode::None) ShowMode();
}

void AbilitySlotController::ShowMode() {
  const bool isUsable = _mode == SlotMode::AbilityReady || _mode == SlotMode::AbilityClick;
  _look->Alpha = isUsable ? 1 : _mode == SlotMode::AbilityFadeRaid ? 0.75f : 0.55f;
  const int32_t cooldown = _unit->GetAbilityCooldown(_abilityIndex);
  _cooldown->SetText(_mode == SlotMode::AbilityInCooldown ? std::to_string(cooldown) : "");
  if (_mode == SlotMode::AbilityClick) {
    MakeSurface(*_face, ALLY);
    _face->IsRaycastTarget = true;
  }
}

void AbilitySlotController::Choose() {
  Refresh();
  if (_mode != SlotMode::AbilityReady && _mode != SlotMode::AbilityFadeRaid) return;
  using namespace BattleInputCommandParameters;
  MatchController& match = MatchController::Instance();
  const auto choice = Engine::New<Parameters>();
  choice->addParam(PLAYER_SEAT_ID, _unit->PlayerSeatId);
  choice->addParam(ACTION, std::string(ActionChoiceCommandParameters::ACTION_ABILITY));
  choice->addParam(ABILITY_UNIT_ID, _unit->Id);
  choice->addParam(ABILITY_ID, _abilityIndex);
  match.SetAbilityIndexForPlayerSeat(_abilityIndex, _unit->PlayerSeatId);
  EventDelegate::FireAbilitySlotRefreshCheckEvent();
  if (!match.Settings.IsTeamMode())
    EventDelegate::FireTravelAbility(Owner(), _unit->PlayerSeatId, _abilityIndex);
  AudioManager::Instance().PlayGenericUiTapSound();
  EventDelegate::OnExecuteCommand(CommandIds::ACTION_CHOICE, choice);
}

// What the ability does for this creature, in its own numbers.
void AbilitySlotController::ShowDetails() {
  const auto ability = _unit ? GetActiveAbility(*_unit, _abilityIndex) : nullptr;
  if (ability)
    Tooltip::Show(*this, ability->GetLocalizedAbilityName(), ability->DescriptionModel->ToSingleTextBlock());
  EventDelegate::FireAbilitySlotHoldEvent(_unit, _abilityIndex);
}

}  // namespace Zal
