#include "battle/match/creature_body.h"

#include "battle/match/battle_creature.h"
#include "battle/match/match_controller.h"
#include "battle/model/result_parameters.h"
#include "core/params/parameters.h"
#include "creatures/figure/skeleton.h"
#include "engine/core/contains.h"
#include "events/battle_animation_events.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/battle_result_events.h"
#include "events/emote_events.h"

namespace Zal {

namespace {

struct StateData {
  const char* Name;          // in events
  const char* Trigger = "";  // of the animator; none leaves it playing what it plays
  const char* LastAnimation = "";
  const char* Parameter = "";
};

// In the order of CreatureState.
constexpr StateData STATES[] = {
    {"NoneState"},
    {"SpawnState", "Spawn", "Spawn"},
    {"MinionSpawnState", "RaidMinionSpawn", "RaidMinionSpawn"},
    {"PlayerSpawnState", "RaidPlayerSpawn", "RaidPlayerSpawn"},
    {"SwapInState", "SwapIn", "SwapIn", "HasSIAbility"},
    {"IdleState", "Idle", "", "IdleIndex"},
    {"ChargeUpState", "ChargeUp", "ChargeUp"},
    {"AbilityState", "Ability", "", "AbilityIndex"},
    {"HitReactLeftState", "HitReactLeft", "HitReactLeft"},
    {"HitReactRightState", "HitReactRight", "HitReactRight"},
    {"StunState", "Stun", "Stun"},
    {"NextRoundState", "NextRound", "NextRound"},
    {"SwapOutState", "SwapOut", "SwapOut"},
    {"DeathState", "Death", "Death"},
    {"DeathStateIdle"},
    {"VictoryState", "Victory", "Victory"},
    {"VictoryIdleState"},
    {"DeathSlowMoState", "Death_SlowMo", "Death_SlowMo_Out"},
    {"DeathSlowMoIdleState"},
    {"VictorySlowMoState", "Victory_SlowMo", "Victory_SlowMo_Out"},
    {"VictorySlowMoIdleState"},
    {"TinyDeathState", "Death", "Death"},
    {"TinyDeathIdleState"},
    {"ReinforcementState", "Reinforcement", "Reinforcement"},
};

const StateData& DataOf(CreatureState state) { return STATES[size_t(state)]; }

bool IsLastAnimation(CreatureState state, const std::string& animation) {
  // An ability's blow falls before its animation with "Out".
  if (state == CreatureState::Ability)
    return Engine::Contains(animation, "Ability") && animation.ends_with("Out");
  if (state == CreatureState::SwapIn && animation == "SIAbility_Switch") return true;
  return !animation.empty() && animation == DataOf(state).LastAnimation;
}

bool IsBlow(const std::string& animation) {
  return Engine::Contains(animation, "Ability") && !animation.ends_with("Out");
}

// The kinds of sounds that abilities have, by how the creature moves in them (creatures/figure/figure_states.cpp). All others
// are plain attacks.
struct Call {
  std::string_view Animation, Kind;
};
constexpr Call CALLS[] = {{"Ability01", "Phys"},         {"Ability02", "Cast"},        {"Ability03", "Aoe"},
                          {"ReactivePassive01", "Cast"}, {"ReactivePassive02", "Aoe"}, {"SIAbility", "Swap"}};

bool IsArriving(CreatureState state) {
  return state >= CreatureState::Spawn && state <= CreatureState::SwapIn;
}

// The effects that an animation asks for, by their names in the battle's list.
Ptr<Parameters> Effects(std::vector<std::string> names) {
  const auto wishes = Engine::New<Parameters>();
  wishes->addParam(ResultParameters::VFX_NAMES, std::move(names));
  return wishes;
}

constexpr float SECONDS_OF_SHOCK = 0.8f;

// Of the skin, which goes on beside what the body does.
bool IsOfSkin(const std::string& animation) { return animation.starts_with("Mat_"); }

}  // namespace

std::string_view NameOf(CreatureState state) {
  const std::string_view name = DataOf(state).Name;
  constexpr std::string_view ENDING = "State";
  return name.ends_with(ENDING) ? name.substr(0, name.size() - ENDING.size()) : name;
}

CreatureBody::CreatureBody(BattleCreature& creature, Engine::Animator& animator, int32_t index)
    : _creature(creature), _animator(animator), _index(index) {
  _listeners.Add(animator.StateEntered, [this](const std::string& animation) {
    if (IsOfSkin(animation)) return;
    EventDelegate::OnUnitAnimationEnter(_creature.Id, animation, _index);
    const auto& controller = _animator->Controller();
    const Engine::AnimationState* const state = controller ? controller->Find(animation) : nullptr;
    EventDelegate::OnUnitAnimationTimeAtStart(_creature.Id, animation, state ? state->Length : 0);
    if (_state == CreatureState::Ability && IsBlow(animation)) CallOut(animation);
  });
  _listeners.Add(animator.StateExited, this, &CreatureBody::OnAnimationDone);
  // Who lies there or rejoices is silent once the result speaks.
  _listeners.Add(EventDelegate::InitializeVictoryScreen, [this](const Ptr<Parameters>&, int32_t, int32_t) {
    constexpr CreatureState AFTERWARDS[] = {CreatureState::DeathIdle, CreatureState::DeathSlowMoIdle,
                                            CreatureState::VictoryIdle, CreatureState::VictorySlowMoIdle};
    if (Engine::Contains(AFTERWARDS, _state))
      EventDelegate::OnStopCreatureSfx(_creature.Id, DataOf(_state).Name, _index);
  });
  const auto& species = creature.CreatureData();
  if (index == 0 && species && FigurePlan::Of(*species).Posture != Posture::Flies)
    _feet = animator.Owner().FindChild(Skeleton::NameOf(Bone::Body));
}

void CreatureBody::SetState(CreatureState state, int32_t number) {
  if (state == _state && state != CreatureState::Ability) return;
  Leave(std::exchange(_state, state));
  // Who heard that it has left may have asked for yet another one.
  if (_state == state) Enter(number);
}

void CreatureBody::Enter(int32_t number) {
  const StateData& data = DataOf(_state);
  const int32_t id = _creature.Id;
  const CreatureState entered = _state;
  const bool isShocked = entered == CreatureState::Stun && !_creature.HasEffect(EffectKind::Stun);
  _shockLeft = isShocked ? SECONDS_OF_SHOCK : 0;
  if (entered == CreatureState::Reinforcement) {
    Show(VfxFadeType::Shorter);
    EventDelegate::FireFadeTinyCreatureMaterial({}, {id}, VfxFadeType::Shorter, _index);
  }
  if (*data.Trigger && _animator->IsActiveAndEnabled()) {
    _animator->SetInteger("Round", _creature.CurrentRound + 1);
    if (*data.Parameter) _animator->SetInteger(data.Parameter, entered == CreatureState::Idle ? 0 : number);
    _animator->SetTrigger(data.Trigger);
  }
  EventDelegate::OnChangedBattleCreatureState(id, data.Name, _index);
  EventDelegate::OnPlayCreatureSfx(id, data.Name, number, _index);
  if (IsArriving(entered)) EventDelegate::FireSetEmoteDisplayButtonActiveEvent(false);
  if (entered == CreatureState::Ability) EventDelegate::FireSetEmoteDisplayButtonActiveEvent(true);
  if (entered == CreatureState::SwapIn && _creature.PlayerId == MatchController::Instance().MyAccountId)
    EventDelegate::FireUnlockAbilitySlotsUi();
  if (entered == CreatureState::SwapOut || entered == CreatureState::Death ||
      entered == CreatureState::DeathSlowMo) {
    EventDelegate::OnRemoveAllVfxEffect(id, false);
    EventDelegate::FireTriggerRemoveVfxOnEscape(id);
  }
  if (entered == CreatureState::Death || entered == CreatureState::DeathSlowMo)
    EventDelegate::OnTriggerVfxFromAnim(id, Effects({"Death"}));
  if (entered == CreatureState::SwapOut) EventDelegate::FireRemoveVfxSwapEvent(id);
  if (entered == CreatureState::ChargeUp) EventDelegate::OnTriggerVfxChargingUp(id, Effects({"ChargeUp"}));
}

void CreatureBody::Leave(CreatureState state) {
  const StateData& data = DataOf(state);
  if (*data.Trigger && _animator->IsActiveAndEnabled()) {
    _animator->ResetTrigger(data.Trigger);
    if (*data.Parameter) _animator->SetInteger(data.Parameter, -1);
  }
  EventDelegate::OnStopCreatureSfx(_creature.Id, data.Name, _index);
  if (_index > 0) return;
  if (IsArriving(state)) {
    EventDelegate::OnUnitSetVisible(_creature.Id, true);
    EventDelegate::OnUnitAddedToBoard(_creature.Id);
  }
  if (state == CreatureState::SwapOut) {
    EventDelegate::OnUnitSetVisible(_creature.Id, false);
    EventDelegate::FireRemoveUnitFromBoardCompletedEvent(&_creature);
  }
}

void CreatureBody::OnFrame() {
  if (_state == CreatureState::Stun && !_creature.HasEffect(EffectKind::Stun) &&
      (_shockLeft -= _creature.GetWorld().Clock.Delta()) <= 0)
    Complete();
  if (_feet) FollowFeet();
}

// Where it lands, there is dust.
void CreatureBody::FollowFeet() {
  constexpr float IN_THE_AIR = 0.12f, ON_THE_GROUND = 0.01f;  // metres
  const float height = _feet->LocalPosition.Y;
  if (height >= IN_THE_AIR) _isInTheAir = true;
  if (height > ON_THE_GROUND || !std::exchange(_isInTheAir, false)) return;
  EventDelegate::OnTriggerVfxStep(_creature.Id, Effects({"Dust"}));
}

void CreatureBody::OnAnimationDone(const std::string& animation) {
  // One that is taken off the board hasn't done anything.
  if (IsOfSkin(animation) || !_animator->Owner().IsActive()) return;
  const CreatureState state = _state;
  if (state == CreatureState::Ability && IsBlow(animation)) Strike();
  EventDelegate::OnUnitAnimationDone(_creature.Id, animation, _index);
  if (state == _state && IsLastAnimation(state, animation)) Complete();
}

// Those who are hit turn away from the side from which the blow comes, one time this and one time that.
void CreatureBody::Strike() {
  const auto blow = Effects({"Strike"});
  _strikesLeft = !_strikesLeft;
  blow->addParam(ResultParameters::HIT_REACT, std::string(_strikesLeft ? "HitReactLeft" : "HitReactRight"));
  EventDelegate::OnApplyVisualForAttack(_creature.Id, blow);
  if (_index == 0) {
    const auto splash = Effects({"BloodOnLens"});
    splash->addParam(ResultParameters::HIT_BLOOD_CAM, true);
    EventDelegate::OnApplyVisualForAttack(_creature.Id, splash);
  }
}

// Who strikes is heard before the blow falls.
void CreatureBody::CallOut(const std::string& animation) const {
  const auto known = std::ranges::find_if(
      CALLS, [&animation](const Call& call) { return Engine::Contains(animation, call.Animation); });
  const std::string kind(known == std::end(CALLS) ? "Basic" : known->Kind);
  const int32_t round = animation.starts_with('R') ? animation[1] - '1' : 0;
  EventDelegate::OnPlayCreatureAbilitySfx(_creature.Id, kind, round, _index);
}

void CreatureBody::Complete() {
  const int32_t id = _creature.Id;
  switch (_state) {
    case CreatureState::TinyDeath:
      Hide(VfxFadeType::Normal);
      EventDelegate::FireFadeTinyCreatureMaterial({id}, {}, VfxFadeType::Normal, _index);
      EventDelegate::FireTriggerTinyDeathIdleEvent(id, _index);
      return SetState(CreatureState::TinyDeathIdle);
    case CreatureState::Victory:
    case CreatureState::VictorySlowMo:
      if (_index == 0) EventDelegate::OnTriggerVictoryIdle(id);
      return;
    case CreatureState::Death:
    case CreatureState::DeathSlowMo:
      if (_index > 0) return;
      EventDelegate::OnStateCompleted(id, _index);
      EventDelegate::FireRemoveUnitFromBoardCompletedEvent(&_creature);
      return EventDelegate::FireTriggerDeathIdleEvent(id);
    default:
      return EventDelegate::OnStateCompleted(id, _index);
  }
}

void CreatureBody::Fade(const std::string& animation, VfxFadeType fading) {
  if (!_animator->IsActiveAndEnabled()) return;
  constexpr const char* SPEEDS[] = {"", "_Instant", "_Short"};
  _animator->Play(animation + SPEEDS[size_t(fading)]);
}

}  // namespace Zal
