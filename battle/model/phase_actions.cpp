/*
 * Builds phase actions from server maps and plays them as events. FromMap() finds the kind by its
 * type string, creates the matching object, has the serializer fill it and then lets OnRead() tidy
 * what was read. Later Execute() packs the fields into a bag from BuildBasicParameters() and
 * raises one event, several or none, depending on the kind. Some kinds share events: swaps and
 * switches are told as removals and entries, marked by IS_SWAPPING.
 */
#include "battle/model/phase_actions.h"

#include "battle/model/match_update_parameters.h"
#include "battle/model/speed_value_cause.h"
#include "core/params/parameters.h"
#include "events/phase_action_events.h"
#include "net/protocol/sfc_serializer.h"

namespace Zal {

namespace Keys = PhaseActionParameters;

namespace {

using MakeAction = Ptr<PhaseAction> (*)();
// Gives the creation of each kind the same signature, so that ACTIONS can hold plain function
// pointers. The kind must be constructible without arguments.
template <class Action>
Ptr<PhaseAction> Make() {
  return New<Action>();
}
// Links each type string to the class that reads it. A new kind has to be entered here, or
// FromMap() returns null for it even if its class exists. The strings must differ, since the first
// match wins.
constexpr std::pair<std::string_view, MakeAction> ACTIONS[] = {
    {PhaseActionTypes::ADD_UNITS_TO_MATCH, &Make<PhaseAction_AddUnitsToMatch>},
    {PhaseActionTypes::ADD_UNIT_TO_BOARD, &Make<PhaseAction_AddUnitToBoard>},
    {PhaseActionTypes::ADD_UNIT_TO_BOARD_TOGETHER, &Make<PhaseAction_AddUnitToBoardTogether>},
    {PhaseActionTypes::REMOVE_UNIT_FROM_BOARD, &Make<PhaseAction_RemoveUnitFromBoard>},
    {PhaseActionTypes::SWAP_UNIT, &Make<PhaseAction_SwapUnit>},
    {PhaseActionTypes::SWITCH_UNIT, &Make<PhaseAction_SwitchUnit>},
    {PhaseActionTypes::ABILITY_PREVIEW, &Make<PhaseAction_AbilityPreview>},
    {PhaseActionTypes::ABILITY_RESULT, &Make<PhaseAction_AbilityResult>},
    {PhaseActionTypes::PASSIVE_RESULT, &Make<PhaseAction_PassiveResult>},
    {PhaseActionTypes::STATUS_EFFECTS_RESULT, &Make<PhaseAction_StatusEffectResult>},
    {PhaseActionTypes::CURRENT_POINTS, &Make<PhaseAction_CurrentPoints>},
    {PhaseActionTypes::ABILITY_COOLDOWNS_CHANGED, &Make<PhaseAction_AbilityCooldownsChanged>},
    {PhaseActionTypes::STATUS_EFFECT_CHANGED, &Make<PhaseAction_StatusEffectsChanged>},
    {PhaseActionTypes::UNIT_SPEED, &Make<PhaseAction_UnitSpeed>},
    {PhaseActionTypes::WILL_SWAP, &Make<PhaseAction_WillSwap>},
    {PhaseActionTypes::PRE_ON_ESCAPE, &Make<PhaseAction_PreOnEscape>},
    {PhaseActionTypes::POST_ON_ESCAPE, &Make<PhaseAction_PostOnEscape>},
    {PhaseActionTypes::ON_REVENGE, &Make<PhaseAction_OnRevenge>},
    {PhaseActionTypes::UPDATE_UNIT_ROUND, &Make<PhaseAction_UpdateUnitRound>}};

}  // namespace

// Derived kinds call this after their own fields. The type is set by the constructor already and
// is listed here as part of the data.
void PhaseAction::Describe(Fields& fields) { fields("pat", PhaseActionType); }

// Account and frame aren't among the described fields, so they are still 0 in the returned action
// unless they're set afterwards. That has to happen before Execute(), which puts both into its
// events.
Ptr<PhaseAction> PhaseAction::FromMap(const GameServerMap& map) {
  const auto type = map.Get<std::string>("pat");
  for (const auto& [known, make] : ACTIONS) {
    // Whole strings are compared, so "au" doesn't match "aum" or "aut", and the order of the table
    // has no effect.
    if (known != type) continue;
    Ptr<PhaseAction> action = make();
    OrvexNet::SfcSerializer::InitializeObject(*action, map);
    // Has to come after the fields are filled, because overrides such as that of
    // PhaseAction_UnitSpeed decide by what was read.
    action->OnRead();
    return action;
  }
  // An unknown kind ends up here, so callers have to check for null before they use the action.
  return nullptr;
}

// Makes a new bag on each call. Actions that raise several events can thus add different values
// for each without changing a bag already handed out.
Ptr<Parameters> PhaseAction::BuildBasicParameters() const {
  auto parameters = New<Parameters>();
  parameters->addParam(MatchUpdateParameters::ID, AccountId);
  parameters->addParam(MatchUpdateParameters::FRAME_NUMBER, FrameNumber);
  return parameters;
}

void PhaseAction_AddUnitsToMatch::Describe(Fields& fields) {
  fields("units", Units);
  PhaseAction::Describe(fields);
}

void PhaseAction_AddUnitsToMatch::Execute() const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(MatchUpdateParameters::UNITS, Units);
  EventDelegate::OnPhaseActionAddUnitsToMatch(parameters);
}

void PhaseAction_AddUnitToBoard::Describe(Fields& fields) {
  fields("uid", UnitId);
  fields("sid", PlayerSeatId);
  PhaseAction::Describe(fields);
}

void PhaseAction_AddUnitToBoard::Execute() const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::UNIT_ID, UnitId);
  parameters->addParam(Keys::PLAYERSEAT, PlayerSeatId);
  // PhaseAction_SwapUnit and PhaseAction_SwitchUnit raise this same event with true, which lets a
  // listener tell a plain entry from an exchange.
  parameters->addParam(Keys::IS_SWAPPING, false);
  EventDelegate::OnPhaseActionAddUnitToBoard(parameters);
}

void PhaseAction_AddUnitToBoardTogether::Describe(Fields& fields) {
  fields("uids", UnitIds);
  PhaseAction::Describe(fields);
}

// Raises one event with the whole list, not one for each creature, so a listener can bring them in
// at the same time.
void PhaseAction_AddUnitToBoardTogether::Execute() const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::UNIT_IDS, UnitIds);
  EventDelegate::OnPhaseActionAddUnitToBoardTogether(parameters);
}

void PhaseAction_RemoveUnitFromBoard::Describe(Fields& fields) {
  fields("uid", UnitId);
  PhaseAction::Describe(fields);
}

void PhaseAction_RemoveUnitFromBoard::Execute() const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::UNIT_ID, UnitId);
  // Marks a removal with no replacement in the same action, in contrast to the removal in
  // PhaseAction_SwapUnit.
  parameters->addParam(Keys::IS_SWAPPING, false);
  EventDelegate::OnPhaseActionRemoveUnitFromBoard(parameters);
}

void PhaseAction_SwapUnit::Describe(Fields& fields) {
  fields("swap_from", Swap_From);
  fields("swap_to", Swap_To);
  PhaseAction::Describe(fields);
}

// Tells a swap as a removal followed by an entry. With Swap_From 3 and Swap_To 5, listeners first
// get the removal of unit 3, then the entry of unit 5, both with IS_SWAPPING true. The order
// matters, as the old creature has to be gone before the new one comes in.
void PhaseAction_SwapUnit::Execute() const {
  const Ptr<Parameters> leaving = BuildBasicParameters();
  leaving->addParam(Keys::UNIT_ID, Swap_From);
  leaving->addParam(Keys::IS_SWAPPING, true);
  EventDelegate::OnPhaseActionRemoveUnitFromBoard(leaving);
  const Ptr<Parameters> entering = BuildBasicParameters();
  entering->addParam(Keys::UNIT_ID, Swap_To);
  entering->addParam(Keys::IS_SWAPPING, true);
  EventDelegate::OnPhaseActionAddUnitToBoard(entering);
}

void PhaseAction_SwitchUnit::Describe(Fields& fields) {
  fields("switch_from", Switch_From, Optional{});
  fields("switch_to", Switch_To, Optional{});
  fields("prevented", IsPrevented);
  PhaseAction::Describe(fields);
}

// Builds the bag for one of the two creatures. If the switch was prevented, IS_SWAPPING is left
// out altogether and not set to false, because nobody moves.
Ptr<Parameters> PhaseAction_SwitchUnit::ParametersOf(int32_t unitId) const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::UNIT_ID, unitId);
  if (!IsPrevented) parameters->addParam(Keys::IS_SWAPPING, true);
  return parameters;
}

// A switch that takes place raises five events. With units 2 and 4 they are: remove 2, remove 4,
// exchange the places, add 2, add 4. Both creatures are off the board while the places change, so
// neither enters at its old place.
void PhaseAction_SwitchUnit::Execute() const {
  if (IsPrevented) {
    // Only the creature that was to switch is named, and the return keeps the removals and entries
    // below from being raised.
    EventDelegate::FirePhaseActionSwitchPreventedEvent(ParametersOf(Switch_From->UnitId));
    return;
  }
  EventDelegate::OnPhaseActionRemoveUnitFromBoard(ParametersOf(Switch_From->UnitId));
  EventDelegate::OnPhaseActionRemoveUnitFromBoard(ParametersOf(Switch_To->UnitId));
  // This bag holds both descriptors instead of a single unit id, since the exchange concerns the
  // two at once.
  const Ptr<Parameters> places = BuildBasicParameters();
  places->addParam(Keys::SWITCH_FROM, Switch_From);
  places->addParam(Keys::SWITCH_TO, Switch_To);
  EventDelegate::OnPhaseActionSwitchUnitFieldPos(places);
  EventDelegate::OnPhaseActionAddUnitToBoard(ParametersOf(Switch_From->UnitId));
  EventDelegate::OnPhaseActionAddUnitToBoard(ParametersOf(Switch_To->UnitId));
}

void PhaseAction_AbilityPreview::Describe(Fields& fields) {
  fields("abprs", AbilityPreviews);
  PhaseAction::Describe(fields);
}

void PhaseAction_AbilityPreview::Execute() const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::ABILITY_PREVIEWS, AbilityPreviews);
  EventDelegate::FirePhaseActionAbilityPreviewEvent(parameters);
}

void PhaseAction_AbilityResult::Describe(Fields& fields) {
  fields("ar", AbilityResult);
  PhaseAction::Describe(fields);
}

// Settles the result once, straight after reading, so that Execute() can hand it on as it is. The
// result may be missing, hence the check.
void PhaseAction_AbilityResult::OnRead() {
  if (AbilityResult) AbilityResult->Settle();
}

void PhaseAction_AbilityResult::Execute() const {
  // Without a result there is nothing to play.
  if (!AbilityResult) return;
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::ABILITY_RESULT, AbilityResult);
  EventDelegate::OnPhaseActionAbilityResult(parameters);
}

void PhaseAction_StatusEffectResult::Describe(Fields& fields) {
  fields("unit", Unit);
  fields("ser", ResultEffect);
  fields("serhs", ResultHealingSum);
  PhaseAction::Describe(fields);
}

void PhaseAction_StatusEffectResult::Execute() const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::UNIT, Unit);
  // The field is declared as the general Result, while the key wants a Result_Effect.
  parameters->addParam(Keys::STATUS_EFFECT_RESULT, ResultEffect.As<Result_Effect>());
  parameters->addParam(Keys::HEALING_SUM, ResultHealingSum);
  EventDelegate::FirePhaseActionStatusResultEvent(parameters);
}

void PhaseAction_CurrentPoints::Describe(Fields& fields) {
  fields("sid", PlayerSeatId);
  fields("pts", Points);
  fields("init", Init);
  PhaseAction::Describe(fields);
}

void PhaseAction_CurrentPoints::Execute() const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::PLAYERSEAT, PlayerSeatId);
  parameters->addParam(Keys::POINTS, Points);
  parameters->addParam(Keys::INIT, Init);
  EventDelegate::OnPhaseActionCurrentPoints(parameters);
}

void PhaseAction_AbilityCooldownsChanged::Describe(Fields& fields) {
  fields("uid", UnitId);
  fields("abcds", AbilityCooldowns);
  PhaseAction::Describe(fields);
}

// Each event carries one ability, so two changed cooldowns of unit 3 give two events with UNIT_ID
// 3 and different ABILITY_ID values. An empty list raises none.
void PhaseAction_AbilityCooldownsChanged::Execute() const {
  for (const Ptr<AbilityCooldownKeyValue>& cooldown : AbilityCooldowns) {
    const Ptr<Parameters> parameters = BuildBasicParameters();
    parameters->addParam(Keys::UNIT_ID, UnitId);
    parameters->addParam(Keys::ABILITY_ID, cooldown->AbilityId);
    parameters->addParam(Keys::COOLDOWN, cooldown->Cooldown);
    EventDelegate::OnPhaseActionAbilityCooldownsChanged(parameters);
  }
}

void PhaseAction_StatusEffectsChanged::Describe(Fields& fields) {
  fields("effect", Effect);
  fields("unit", Unit);
  PhaseAction::Describe(fields);
}

void PhaseAction_StatusEffectsChanged::Execute() const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::EFFECT_COOLDOWN, Effect);
  parameters->addParam(Keys::UNIT, Unit);
  EventDelegate::FirePhaseActionStatusEffectChangedEvent(parameters);
}

void PhaseAction_UnitSpeed::Describe(Fields& fields) {
  fields("svcl", SpeedUnits, Optional{});
  fields("ifu", SpeedUnitsOld, Optional{});
  fields("d", Delay);
  PhaseAction::Describe(fields);
}

// Brings the older form into the newer one, so that Execute() deals with SpeedUnits alone. If
// SpeedUnits came filled, it wins and the old list is ignored. Otherwise old speeds of 120 and 95
// become two entries: unit 1 with 120 and unit 2 with 95. If both lists are empty, SpeedUnits
// stays empty.
void PhaseAction_UnitSpeed::OnRead() {
  if (!SpeedUnits.empty()) return;
  for (const int32_t speed : SpeedUnitsOld) {
    auto cause = New<SpeedValueCause>();
    // The size before the push is the position in the old list, and adding 1 makes the ids start
    // at 1. The push must therefore stay after this line.
    cause->UnitId = static_cast<int32_t>(SpeedUnits.size()) + 1;
    cause->SpeedValue = speed;
    cause->SpeedCauseString = SpeedValueCause::REGULAR;
    cause->SpeedAction = -1;
    SpeedUnits.push_back(cause);
  }
}

// SpeedUnitsOld isn't sent. Its values reach the event only through OnRead(), which FromMap()
// calls.
void PhaseAction_UnitSpeed::Execute() const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::SPEED_UNITS, SpeedUnits);
  parameters->addParam(Keys::DELAY, Delay);
  EventDelegate::OnPhaseActionSpeedUnit(parameters);
}

// Serves the kinds derived from this class, which add no fields and differ in their type and in
// the event they raise.
void PhaseActionOfUnit::Describe(Fields& fields) {
  fields("uid", UnitId);
  PhaseAction::Describe(fields);
}

Ptr<Parameters> PhaseActionOfUnit::ParametersOfUnit() const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  // The id is held in 64 bits but the key takes 32, so ids have to fit into 32 bits. The default
  // of -1 survives the cast unchanged.
  parameters->addParam(Keys::UNIT_ID, static_cast<int32_t>(UnitId));
  return parameters;
}

// These three send bags of the same form, so a listener can tell the moments apart only by which
// event was raised.
void PhaseAction_WillSwap::Execute() const { EventDelegate::OnPhaseActionWillSwap(ParametersOfUnit()); }
void PhaseAction_PreOnEscape::Execute() const { EventDelegate::OnPhaseActionPreOnEscape(ParametersOfUnit()); }
void PhaseAction_PostOnEscape::Execute() const {
  EventDelegate::OnPhaseActionPostOnEscape(ParametersOfUnit());
}

void PhaseAction_OnRevenge::Describe(Fields& fields) {
  fields("pids", PlayerSeatIds);
  PhaseAction::Describe(fields);
}

// The seats go out together in one event, which is raised even when the list is empty.
void PhaseAction_OnRevenge::Execute() const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::PLAYER_IDS, PlayerSeatIds);
  EventDelegate::OnPhaseActionOnRevenge(parameters);
}

void PhaseAction_UpdateUnitRound::Describe(Fields& fields) {
  fields("ur", UnitsRound);
  PhaseAction::Describe(fields);
}

// Passes on full descriptors and not just ids, so listeners get the creatures' data for the round
// with the event.
void PhaseAction_UpdateUnitRound::Execute() const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::UNIT_ROUND, UnitsRound);
  EventDelegate::FirePhaseActionUpdateUnitRound(parameters);
}

}  // namespace Zal
