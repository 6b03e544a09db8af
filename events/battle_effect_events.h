// Visual effects of a battle.
#pragma once
#include "battle/forward.h"
#include "core/forward.h"
#include "engine/scene/forward.h"
#include "events/event.h"
#include "fx/forward.h"

namespace Zal::EventDelegate {

// --- The effects' keys: whoever can play effects registers, and consumes each that he takes, played or not
using RegisterVfxComponentHandler = Handler<const Ref<VfxInterfaceListener>&>;
// constinit stops the build if Event should ever need code at start-up, so a component that
// registers from a static initialiser finds the event ready. It does not make the object const.
inline constinit Event<RegisterVfxComponentHandler> RegisterVfxComponent;
// The wrapper keeps no list of what was registered. Whoever handles the raise has to hold on to
// the listener.
inline void OnRegisterVfxComponent(const Ref<VfxInterfaceListener>& listener) {
  RegisterVfxComponent.Raise(listener);
}

using UnRegisterVfxComponentHandler = Handler<const Ref<VfxInterfaceListener>&>;
// Has the same parameter type as RegisterVfxComponent, so a handler attached to the wrong one of
// the pair still compiles. Pass the listener that was registered, since it is all that tells which
// one leaves.
inline constinit Event<UnRegisterVfxComponentHandler> UnRegisterVfxComponent;
inline void OnUnRegisterVfxComponent(const Ref<VfxInterfaceListener>& listener) {
  UnRegisterVfxComponent.Raise(listener);
}

using PushVfxHandler = Handler<const Ptr<Parameters>&>;
// One Parameters pointer carries the whole request. There is no unit id or key beside it, so a
// handler that needs either has to find it in there.
inline constinit Event<PushVfxHandler> PushVfx;
inline void OnPushVfx(const Ptr<Parameters>& parameters) { PushVfx.Raise(parameters); }

using PlayAbilityVFXHandler = Handler<int32_t>;
// Takes an effect's id, while ConsumeVfx and AutoCompleteVfx take a key. Both are int32_t, so the
// compiler accepts one in place of the other.
inline constinit Event<PlayAbilityVFXHandler> PlayAbilityVFX;
inline void OnPlayAbilityVFX(int32_t vfxId) { PlayAbilityVFX.Raise(vfxId); }

using ConsumeVfxHandler = Handler<int32_t>;
// The key goes out alone, so the event does not tell a played effect from one that was skipped.
inline constinit Event<ConsumeVfxHandler> ConsumeVfx;
inline void OnConsumeVfx(int32_t vfxKey) { ConsumeVfx.Raise(vfxKey); }

using AbilityVfxDoneHandler = Handler<int32_t>;
// The number is called id here, not vfxKey as in the events on either side. Check which of the two
// a caller holds before raising this.
inline constinit Event<AbilityVfxDoneHandler> AbilityVfxDone;
inline void OnAbilityVfxDone(int32_t id) { AbilityVfxDone.Raise(id); }

using AutoCompleteVfxHandler = Handler<int32_t>;
// Same signature as ConsumeVfx; the choice of event is all that separates the two reports.
inline constinit Event<AutoCompleteVfxHandler> AutoCompleteVfx;
inline void OnAutoCompleteVfx(int32_t vfxKey) { AutoCompleteVfx.Raise(vfxKey); }

// --- Effects of abilities on a unit
using TriggerVfxAttackHandler = Handler<int32_t, const Ptr<Parameters>&>;
// The four events from here to TriggerVfxFromAnim share one signature. A handler could serve
// several, but nothing in its arguments would say which one was raised.
inline constinit Event<TriggerVfxAttackHandler> TriggerVfxAttack;
// parameters is not tested, so a null pointer reaches the handlers as null.
inline void OnTriggerVfxAttack(int32_t unitId, const Ptr<Parameters>& parameters) {
  TriggerVfxAttack.Raise(unitId, parameters);
}

using TriggerVfxChargingUpHandler = Handler<int32_t, const Ptr<Parameters>&>;
inline constinit Event<TriggerVfxChargingUpHandler> TriggerVfxChargingUp;
inline void OnTriggerVfxChargingUp(int32_t unitId, const Ptr<Parameters>& parameters) {
  TriggerVfxChargingUp.Raise(unitId, parameters);
}

using TriggerVfxStepHandler = Handler<int32_t, const Ptr<Parameters>&>;
inline constinit Event<TriggerVfxStepHandler> TriggerVfxStep;
inline void OnTriggerVfxStep(int32_t unitId, const Ptr<Parameters>& parameters) {
  TriggerVfxStep.Raise(unitId, parameters);
}

using TriggerVfxFromAnimHandler = Handler<int32_t, const Ptr<Parameters>&>;
inline constinit Event<TriggerVfxFromAnimHandler> TriggerVfxFromAnim;
inline void OnTriggerVfxFromAnim(int32_t unitId, const Ptr<Parameters>& parameters) {
  TriggerVfxFromAnim.Raise(unitId, parameters);
}

using VfxStepSetVisibleHandler = Handler<int32_t, bool>;
// Speaks of the unit as a whole. With no effect among the arguments, a handler cannot be told to
// hide one step effect and leave another.
inline constinit Event<VfxStepSetVisibleHandler> VfxStepSetVisible;
inline void OnVfxStepSetVisible(int32_t unitId, bool isVisible) {
  VfxStepSetVisible.Raise(unitId, isVisible);
}

using VfxHitReactSetHandler = Handler<const Ptr<HitResult>&>;
// No unit id stands beside the hit, unlike the events above, so a handler has to take the unit
// from the HitResult.
inline constinit Event<VfxHitReactSetHandler> VfxHitReactSet;
// This is the function, not an event. The Trigger prefix marks events elsewhere in this header,
// where wrappers begin with On or Fire.
inline void TriggerVfxHitReactSet(const Ptr<HitResult>& hit) { VfxHitReactSet.Raise(hit); }

using DazeActivatedEventHandler = Handler<int32_t>;
inline constinit Event<DazeActivatedEventHandler> DazeActivatedEvent;
inline void FireDazeActivatedEvent(int32_t unitId) { DazeActivatedEvent.Raise(unitId); }

// --- Effects that stay with a unit as long as its status does
using TriggerAddEffectVfxHandler = Handler<int32_t, const Ptr<BattleEffect>&>;
// Add, remove and break all take the unit id and the effect, so a handler can find by that pair
// what it started on add.
inline constinit Event<TriggerAddEffectVfxHandler> TriggerAddEffectVfx;
inline void OnTriggerAddEffectVfx(int32_t unitId, const Ptr<BattleEffect>& effect) {
  TriggerAddEffectVfx.Raise(unitId, effect);
}

using TriggerRemoveEffectVfxHandler = Handler<int32_t, const Ptr<BattleEffect>&>;
inline constinit Event<TriggerRemoveEffectVfxHandler> TriggerRemoveEffectVfx;
inline void OnTriggerRemoveEffectVfx(int32_t unitId, const Ptr<BattleEffect>& effect) {
  TriggerRemoveEffectVfx.Raise(unitId, effect);
}

using TriggerBreakEffectVfxHandler = Handler<int32_t, const Ptr<BattleEffect>&>;
// Separate from removal despite the same arguments. A handler that ends effects in both cases has
// to be attached to both events.
inline constinit Event<TriggerBreakEffectVfxHandler> TriggerBreakEffectVfx;
inline void OnTriggerBreakEffectVfx(int32_t unitId, const Ptr<BattleEffect>& effect) {
  TriggerBreakEffectVfx.Raise(unitId, effect);
}

using VfxEffectSetVisibleHandler = Handler<int32_t, bool>;
// Concerns the effects of statuses, as VfxStepSetVisible concerns those of steps. To hide both for
// a unit, raise both.
inline constinit Event<VfxEffectSetVisibleHandler> VfxEffectSetVisible;
inline void OnVfxEffectSetVisible(int32_t unitId, bool isVisible) {
  VfxEffectSetVisible.Raise(unitId, isVisible);
}

using RemoveAllVfxEffectHandler = Handler<int32_t, bool>;
// true asks for the effects to go without their outro. VfxEffectSetVisible has the same signature,
// but there true means show, so a mix-up compiles.
inline constinit Event<RemoveAllVfxEffectHandler> RemoveAllVfxEffect;
inline void OnRemoveAllVfxEffect(int32_t unitId, bool skipOutro) {
  RemoveAllVfxEffect.Raise(unitId, skipOutro);
}

// --- Escapes, revenge, speed and swaps
using TriggerAddVfxOnEscapeHandler = Handler<int32_t>;
// Escape and revenge each have an event to add and one to remove, with just the unit's id. Raise
// the second for the same unit, or the handler is not told to end the effect.
inline constinit Event<TriggerAddVfxOnEscapeHandler> TriggerAddVfxOnEscape;
inline void FireTriggerAddVfxOnEscape(int32_t unitId) { TriggerAddVfxOnEscape.Raise(unitId); }

using TriggerRemoveVfxOnEscapeHandler = Handler<int32_t>;
inline constinit Event<TriggerRemoveVfxOnEscapeHandler> TriggerRemoveVfxOnEscape;
inline void FireTriggerRemoveVfxOnEscape(int32_t unitId) { TriggerRemoveVfxOnEscape.Raise(unitId); }

using TriggerAddVfxOnRevengeHandler = Handler<int32_t>;
inline constinit Event<TriggerAddVfxOnRevengeHandler> TriggerAddVfxOnRevenge;
inline void FireTriggerAddVfxOnRevenge(int32_t unitId) { TriggerAddVfxOnRevenge.Raise(unitId); }

using TriggerRemoveVfxOnRevengeHandler = Handler<int32_t>;
inline constinit Event<TriggerRemoveVfxOnRevengeHandler> TriggerRemoveVfxOnRevenge;
inline void FireTriggerRemoveVfxOnRevenge(int32_t unitId) { TriggerRemoveVfxOnRevenge.Raise(unitId); }

using TriggerVfxSpeedHandler = Handler<int32_t, SpeedBarTrigger>;
// The unit comes first here, while GenerateSpeedBarText in the interface's events takes the
// trigger first.
inline constinit Event<TriggerVfxSpeedHandler> TriggerVfxSpeed;
inline void FireTriggerVfxSpeed(int32_t unitId, SpeedBarTrigger trigger) {
  TriggerVfxSpeed.Raise(unitId, trigger);
}

using StartSpeedTransferHandler = Handler<const Ref<Engine::SceneObject>&, const Ref<Engine::SceneObject>&,
                                          SpeedTransferType, const std::function<void()>&>;
// Works on scene objects and not on unit ids, so the caller has to find them first. Both ends have
// the same type: exchanged, they compile and turn the transfer round.
inline constinit Event<StartSpeedTransferHandler> StartSpeedTransfer;
// whenDone goes on as a reference to the caller's function. A handler that calls it after the
// raise needs its own copy, since a lambda written into the call is gone when that statement ends.
// An empty std::function throws std::bad_function_call when invoked, so test it first.
inline void FireStartSpeedTransfer(const Ref<Engine::SceneObject>& from, const Ref<Engine::SceneObject>& to,
                                   SpeedTransferType type, const std::function<void()>& whenDone) {
  StartSpeedTransfer.Raise(from, to, type, whenDone);
}

using TriggerVfxSwapHandler = Handler<int32_t>;
// Forms a pair with RemoveVfxSwapEvent below, though the names do not mirror each other.
inline constinit Event<TriggerVfxSwapHandler> TriggerVfxSwap;
inline void FireTriggerVfxSwap(int32_t unitId) { TriggerVfxSwap.Raise(unitId); }

using RemoveVfxSwapHandler = Handler<int32_t>;
inline constinit Event<RemoveVfxSwapHandler> RemoveVfxSwapEvent;
inline void FireRemoveVfxSwapEvent(int32_t unitId) { RemoveVfxSwapEvent.Raise(unitId); }

// --- The material of a creature: an effect on it, or some creatures faded and others shown again
using AddMaterialVfxHandler = Handler<int32_t, const Ptr<BattleEffect>&>;
// Takes the same arguments as TriggerAddEffectVfx but is raised apart from it. A status that shows
// in both ways needs both raises.
inline constinit Event<AddMaterialVfxHandler> AddMaterialVfx;
inline void FireAddMaterialVfx(int32_t unitId, const Ptr<BattleEffect>& effect) {
  AddMaterialVfx.Raise(unitId, effect);
}

using RemoveMaterialVfxHandler = Handler<int32_t, const Ptr<BattleEffect>&>;
inline constinit Event<RemoveMaterialVfxHandler> RemoveMaterialVfx;
inline void FireRemoveMaterialVfx(int32_t unitId, const Ptr<BattleEffect>& effect) {
  RemoveMaterialVfx.Raise(unitId, effect);
}

using FadeCreatureMaterialHandler =
    Handler<const std::vector<int32_t>&, const std::vector<int32_t>&, VfxFadeType>;
// Both lists travel in one raise, so a handler can fade and show in the same step: {3, 4} and {1}
// fade units 3 and 4 and bring back unit 1. The wrapper does not check for empty lists or for a
// unit named in both.
inline constinit Event<FadeCreatureMaterialHandler> FadeCreatureMaterialEvent;
inline void FireFadeCreatureMaterial(const std::vector<int32_t>& unitsToFade,
                                     const std::vector<int32_t>& unitsToShow, VfxFadeType fadeType) {
  FadeCreatureMaterialEvent.Raise(unitsToFade, unitsToShow, fadeType);
}

using FadeTinyCreatureMaterialHandler =
    Handler<const std::vector<int32_t>&, const std::vector<int32_t>&, VfxFadeType, int32_t>;
// One subAnimatorIndex goes with both lists, so units that need different indices need separate
// raises.
inline constinit Event<FadeTinyCreatureMaterialHandler> FadeTinyCreatureMaterialEvent;
inline void FireFadeTinyCreatureMaterial(const std::vector<int32_t>& unitsToFade,
                                         const std::vector<int32_t>& unitsToShow, VfxFadeType fadeType,
                                         int32_t subAnimatorIndex) {
  FadeTinyCreatureMaterialEvent.Raise(unitsToFade, unitsToShow, fadeType, subAnimatorIndex);
}

}  // namespace Zal::EventDelegate
