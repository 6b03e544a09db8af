#include "battle/playback/notices.h"

#include "base/values/dictionary.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/model/ability_result.h"
#include "battle/model/match_update_parameters.h"
#include "battle/model/phase_action_parameters.h"
#include "commands/battle/match_messages.h"
#include "events/battle_effect_events.h"
#include "events/battle_playback_events.h"

namespace Zal {

namespace Keys = PhaseActionParameters;

namespace {

constexpr int32_t NOBODY = -1;

MatchController& Match() { return MatchController::Instance(); }

int32_t UnitIdIn(const Parameters& given) { return given.getParam(Keys::UNIT_ID, NOBODY); }

// Each creature has at most one partner.
void PairForSwitch(Unit& from, Unit& to) {
  for (const auto& unit : Match().GetUnitsOnBoard()) {
    if (unit->SwapWithUnitId == from.Id) unit->SwapWithUnitId = NOBODY;
  }
  to.SwapWithUnitId = from.Id;
  from.SwapWithUnitId = to.Id;
}

void EndPair(Unit& unit) {
  const Ref<Unit> partner = Match().GetUnit(unit.SwapWithUnitId);
  if (partner && partner->SwapWithUnitId == unit.Id) partner->SwapWithUnitId = NOBODY;
  unit.SwapWithUnitId = NOBODY;
}

}  // namespace

Engine::Ref<Unit> Notice::UnitOf() const { return Match().GetUnit(UnitIdIn(*_given)); }

bool Notice::MustWait() const {
  const Ref<Unit> unit = UnitOf();
  return unit && unit->State != UnitState::ON_BOARD && !unit->IsDead();
}

namespace Notices {

void PhaseChanged(Given given, int32_t, Showing) {
  EventDelegate::FireIntendedPhaseChanged(given->getParam(MatchUpdateParameters::PREVIOUS_MATCH_PHASE),
                                          given->getParam(MatchUpdateParameters::CURRENT_MATCH_PHASE));
}

void PlayerChoseAction(Given given, int32_t, Showing) {
  const auto from = given->getParam(MatchUpdateParameters::FROM);
  const auto to = given->getParam(MatchUpdateParameters::TO);
  const auto ability = given->getParam(Keys::ABILITY_ID);
  const auto action = given->getParam(MatchUpdateParameters::ACTION);
  Match().SetAbilityIndexForPlayerSeat(ability, from);
  const Ref<Unit> unit = Match().GetUnitOnBoardForPlayerSeatId(from);
  if (action == ActionChoiceCommandParameters::ACTION_SWITCH) {
    const Ref<Unit> partner = Match().GetUnitOnBoardForPlayerSeatId(to);
    if (!unit || !partner) return;
    PairForSwitch(*unit, *partner);
  } else if (unit && unit->ChosenAction == ActionChoiceCommandParameters::ACTION_SWITCH) {
    EndPair(*unit);
  }
  if (unit) unit->ChosenAction = action;
  EventDelegate::FireExecutePlayerChoseAction(from, to, ability, action, given->getParam(Keys::SPEED_UNITS));
}

// --- Abilities and effects

void AbilityPreviews(Given given, int32_t stepId, Showing) {
  const auto previews = given->getParam(Keys::ABILITY_PREVIEWS);
  for (const auto& preview : previews) preview->ParseBehaviourResults();
  EventDelegate::FireAbilityPreviewEvent(stepId, previews);
}

void CooldownChanged(Given given, int32_t stepId, Showing) {
  EventDelegate::OnAbilityCooldownChanged(stepId, given->getParam(Keys::UNIT_ID, NOBODY),
                                          given->getParam(Keys::ABILITY_ID, -1),
                                          given->getParam(Keys::COOLDOWN, -1));
}

void StatusEffectChanged(Given given, int32_t stepId, Showing) {
  const auto effect = given->getParam(Keys::EFFECT_COOLDOWN);
  const auto unit = given->getParam(Keys::UNIT);
  const auto lasting = effect.As<BattleEffectDuration>();
  if (unit && (lasting || !effect)) EventDelegate::OnUpdateStatusUnit(unit);
  if (!effect) return;
  if (lasting && !lasting->IsBrawlPerk && lasting->IsExpired())
    EventDelegate::OnTriggerRemoveEffectVfx(effect->TargetId, effect);
  EventDelegate::FireStatusEffectChangedEvent(stepId, effect);
}

// --- The match

void PointsGiven(Given given, int32_t stepId, Showing) { EventDelegate::OnGivePoints(stepId, given); }

void RoundChanged(Given given, int32_t, Showing showing) {
  const auto units = given->getParam(Keys::UNIT_ROUND);
  for (const auto& descriptor : units) {
    if (const Ref<Unit> unit = Match().GetUnit(descriptor->UnitId)) unit->UpdateValues(*descriptor);
  }
  if (showing == Showing::Played) EventDelegate::FireUpdateUnitRound(units);
}

void SeatsOnRevenge(Given given, int32_t, Showing) {
  Orvex::Dictionary<int64_t, int32_t> turns;
  for (const int64_t seat : given->getParam(Keys::PLAYER_IDS)) turns[seat] = Match().CurrentTurn;
  EventDelegate::FireOnRevenge(turns);
}

// --- Creatures that can't leave, or are answered when they do

void SwitchPrevented(Given given, int32_t, Showing) {
  EventDelegate::FireSwitchPreventedEvent(given->getParam(Keys::UNIT_ID, NOBODY));
}

void EscapeBegins(Given given, int32_t, Showing showing) {
  const int32_t unitId = UnitIdIn(*given);
  if (showing == Showing::Played) EventDelegate::FireTriggerAddVfxOnEscape(unitId);
  EventDelegate::FirePreOnEscape(unitId);
}

void EscapeOver(Given given, int32_t, Showing showing) {
  const int32_t unitId = UnitIdIn(*given);
  if (showing == Showing::Played) EventDelegate::FireTriggerRemoveVfxOnEscape(unitId);
  EventDelegate::FirePostOnEscape(unitId);
}

}  // namespace Notices

}  // namespace Zal
