#include "ui/battle/choices/ability_slot_controller.h"

#include "base/values/text.h"
#include "battle/commands/choice_commands.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/model/ability_result.h"
#include "battle/model/battle_input_parameters.h"
#include "commands/battle/match_messages.h"
#include "commands/framework/command_ids.h"
#include "content/audio/audio_manager.h"
#include "core/params/parameters.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "data/records/abilities/ability_static_data.h"
#include "events/battle_choice_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/command_events.h"
#include "ui/battle/parts/ability_colours.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/tooltips/unit_abilities_provider.h"
#include "ui/widgets/slow_hold.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr Colour EMPOWERED = Hex(0xE0921C);
constexpr float THICKNESS = 12;

std::string WithSymbol(const char* symbol, int32_t number) {
  return std::string("<sprite=") + symbol + ">" + std::to_string(number) + "  ";
}

}  // namespace

void AbilitySlotController::Describe(Engine::Fields& fields) {
  fields("_face", _face, Engine::OnSameObject{});
  fields("_hold", _hold, Engine::OnSameObject{});
  fields("_look", _look, Engine::OnSameObject{});
  fields("_top", _top);
  fields("_well", _well);
  fields("_icon", _icon);
  fields("_name", _name);
  fields("_about", _about);
  fields("_facts", _facts);
  fields("_condition", _condition);
  fields("_cooldown", _cooldown);
}

void AbilitySlotController::ArrangeTemplate() {
  Owner().Add<SlowHold>();
  PutPart(_icon->Owner(), {}, {AbilityIconApplier::SIDE, AbilityIconApplier::SIDE});
  for (const auto& [label, size] :
       {std::pair(_name, 36), {_about, 25}, {_facts, 34}, {_condition, 24}, {_cooldown, 120}})
    PlaceLabel(*label, {}, {}, static_cast<float>(size));
  _name->Wraps = _about->Wraps = true;
  _about->IsBold = false;
  TakePlace(0, 300);
}

void AbilitySlotController::TakePlace(float middle, float width) {
  PutPart(Owner(), {middle, 0}, {width, HEIGHT});
  PutPart(_top->Owner(), {0, THICKNESS / 2}, {width, HEIGHT - THICKNESS});
  PutPart(_well->Owner(), {0, -92}, {width - 24, 50});
  const bool isWide = width > 400;
  const Vector2 icon = isWide ? Vector2(86 - width / 2, 36) : Vector2(0, 62);
  const Vector2 words = isWide ? Vector2(70, 84) : Vector2(0, -32);
  PutPart(_name->Owner(), words, {width - 24 - 2 * words.X, 64});
  PutPart(_about->Owner(), {words.X, 0}, {width - 28 - 2 * words.X, 104});
  _about->Owner().SetActive(isWide);
  PutPart(_facts->Owner(), {0, -91}, {width - 24, 50});
  PutPart(_condition->Owner(), {0, HEIGHT / 2 - 18}, {width - 12, 30});
  for (Engine::SceneObject* const part : {&_icon->Owner(), &_cooldown->Owner()})
    RectOf(*part).SetAnchoredPosition(icon);
  RectOf(*_cooldown).SetSize({160, 150});
}

void AbilitySlotController::OnEnabled() {
  Bounce(0.75f);
  _listeners.Add(_hold->Tapped, this, &AbilitySlotController::Choose);
  _listeners.Add(_hold->Held, this, &AbilitySlotController::ShowDetails);
  _listeners.Add(_hold->Released, this, &AbilitySlotController::HideDetails);
  using namespace EventDelegate;
  _listeners.Add(AbilityCooldownChanged, [this](int32_t, int32_t unitId, int32_t, int32_t) {
    if (_unit && _unit->Id == unitId) Refresh();
  });
  _listeners.Add(AbilitySlotCheckRefreshEvent, this, &AbilitySlotController::Refresh);
  _listeners.Add(AbilityPreviewEvent, [this](int32_t, const auto&) { Refresh(); });
}

void AbilitySlotController::OnDisabled() {
  HideDetails();  // who still holds the slot when the time is over isn't heard any more
  if (_explanation) AbilityToolTip::Hide();
}

void AbilitySlotController::AssignUnit(const Engine::Ref<Unit>& unit, int32_t abilityIndex) {
  const bool isSame = unit && unit == _unit && abilityIndex == _abilityIndex;
  _unit = unit;
  _abilityIndex = abilityIndex;
  const auto item = unit ? unit->Abilities().GetAbilityItem(abilityIndex) : nullptr;
  Owner().SetActive(bool(item));
  if (!item) return void(_mode = SlotMode::None);
  const AbilityModel model = MakeIconModel(*unit, item);
  const auto ability = item->GetAbility(model.ThresholdDisplay, model.RevengeDisplay).Get();
  const std::string name = ability ? Localize(ability->Name) : "";
  // A picture takes a moment to load. The one that is there stays while the ability does.
  if (!isSame || name != _name->GetText()) {
    _icon->SetIcon(model);
    _icon->SetAvailable();
  }
  _name->SetText(name);
  _about->SetText(ability ? Localize(ability->ShortDescription) : "");
  _colour = ColourOf(ability ? ability->TypeAbility : TypeAbility::Defence);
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
  _condition->Colour = isStronger ? Colour() : Hex(0xE6EEF8);
  if (isStronger) _colour = EMPOWERED;
}

// The numbers are the server's, for those who stand on the board now.
void AbilitySlotController::ShowFacts() {
  std::string text;
  const int32_t key = AbilityPreview::GetAbilityMatchId(_unit->Id, _abilityIndex);
  for (const auto& [target, previews] : MatchController::Instance().AbilityPreviewPerTargetUnitId) {
    const auto preview = previews.find(key);
    if (preview == previews.end()) continue;
    if (preview->second->DamageAmount > 0) text += WithSymbol("damage", preview->second->DamageAmount);
    if (preview->second->HealAmount > 0) text += WithSymbol("heal", preview->second->HealAmount);
    break;
  }
  const auto ability = _unit->Abilities().GetAbilityStaticData(_abilityIndex);
  if (ability && ability->Cooldown > 0) text += WithSymbol("cooldown", ability->Cooldown);
  _facts->SetText(text.substr(0, text.find_last_not_of(' ') + 1));
  _well->Owner().SetActive(!text.empty());
}

void AbilitySlotController::Colourise(const Engine::Colour& colour) {
  MakeSurface(*_face, Engine::Lerp(colour, Hex(0x0D1B2E), 0.5f));
  _face->IsRaycastTarget = true;
  MakeSurface(*_top, colour);
  MakeSurface(*_well, Engine::Lerp(colour, Hex(0x0D1B2E), 0.62f));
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
  Colourise(_mode == SlotMode::AbilityClick ? ALLY : _colour);
  ShowFacts();
}

void AbilitySlotController::Bounce(float from) {
  constexpr float SECONDS = 0.3f;
  Start(Animate(SECONDS, Easing::BackEaseOut, [this, from](float share) {
    const float scale = from + (1 - from) * share;
    Owner().LocalScale = {scale, scale, 1};
  }));
}

void AbilitySlotController::Choose() {
  Bounce(0.9f);
  Refresh();
  const bool hasToWait = _mode == SlotMode::AbilityInCooldown || _mode == SlotMode::AbilityStun ||
                         _mode == SlotMode::AbilityUnableStart;
  if (hasToWait) {
    _explanation = AbilityToolTip::Show(*this, *_unit, _abilityIndex);
    return;
  }
  if (IsChoiceUnderWay() || (_mode != SlotMode::AbilityReady && _mode != SlotMode::AbilityFadeRaid)) return;
  using namespace BattleInputCommandParameters;
  MatchController& match = MatchController::Instance();
  const auto choice = Engine::New<Parameters>();
  choice->addParam(PLAYER_SEAT_ID, _unit->PlayerSeatId);
  choice->addParam(ACTION, ActionChoiceCommandParameters::ACTION_ABILITY);
  choice->addParam(ABILITY_UNIT_ID, _unit->Id);
  choice->addParam(ABILITY_ID, _abilityIndex);
  match.SetAbilityIndexForPlayerSeat(_abilityIndex, _unit->PlayerSeatId);
  EventDelegate::FireAbilitySlotRefreshCheckEvent();
  if (!match.Settings.IsTeamMode())
    EventDelegate::FireTravelAbility(Owner(), _unit->PlayerSeatId, _abilityIndex);
  AudioManager::Instance().PlayGenericUiTapSound();
  EventDelegate::OnPlaySpecialAbility(_unit->PlayerSeatId, _unit->Id);
  EventDelegate::OnExecuteCommand(CommandIds::ACTION_CHOICE, choice);
}

// What the ability does for this creature, in its own numbers.
void AbilitySlotController::ShowDetails() {
  if (_unit) AbilityToolTip::Show(*this, *_unit, _abilityIndex);
  EventDelegate::FireAbilitySlotHoldEvent(_unit, _abilityIndex);
  _areDetailsShown = true;
}

void AbilitySlotController::HideDetails() {
  if (!std::exchange(_areDetailsShown, false)) return;
  AbilityToolTip::Hide();
  EventDelegate::FireAbilitySlotReleasedEvent();
}

}  // namespace Zal
