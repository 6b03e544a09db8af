/*
 * Sets up the events through which a battle asks for visual effects and hears about their
 * progress, as mutable objects at namespace scope. Each is typed by a handler alias from the
 * header, so a listener has to fit that parameter list. Raising goes through the small inline
 * functions there, which pass their arguments on unchanged. constinit demands constant
 * initialisation, so the events are ready before dynamic initialisers run.
 */
#include "events/battle_effect_events.h"

namespace Zal::EventDelegate {

constinit Event<RegisterVfxComponentHandler> RegisterVfxComponent;
constinit Event<UnRegisterVfxComponentHandler> UnRegisterVfxComponent;
constinit Event<PushVfxHandler> PushVfx;
constinit Event<PlayAbilityVFXHandler> PlayAbilityVFX;
constinit Event<ConsumeVfxHandler> ConsumeVfx;
constinit Event<AbilityVfxDoneHandler> AbilityVfxDone;
constinit Event<AutoCompleteVfxHandler> AutoCompleteVfx;

constinit Event<TriggerVfxAttackHandler> TriggerVfxAttack;
constinit Event<TriggerVfxChargingUpHandler> TriggerVfxChargingUp;
// The header puts TriggerVfxStep before this one. The difference has no effect, because constant
// initialisation lets none of these objects wait for another.
constinit Event<TriggerVfxFromAnimHandler> TriggerVfxFromAnim;
constinit Event<TriggerVfxStepHandler> TriggerVfxStep;
constinit Event<VfxStepSetVisibleHandler> VfxStepSetVisible;
constinit Event<VfxHitReactSetHandler> VfxHitReactSet;
constinit Event<DazeActivatedEventHandler> DazeActivatedEvent;

constinit Event<TriggerAddEffectVfxHandler> TriggerAddEffectVfx;
constinit Event<TriggerRemoveEffectVfxHandler> TriggerRemoveEffectVfx;
constinit Event<TriggerBreakEffectVfxHandler> TriggerBreakEffectVfx;
constinit Event<VfxEffectSetVisibleHandler> VfxEffectSetVisible;
constinit Event<RemoveAllVfxEffectHandler> RemoveAllVfxEffect;

constinit Event<TriggerAddVfxOnEscapeHandler> TriggerAddVfxOnEscape;
constinit Event<TriggerRemoveVfxOnEscapeHandler> TriggerRemoveVfxOnEscape;
constinit Event<TriggerAddVfxOnRevengeHandler> TriggerAddVfxOnRevenge;
constinit Event<TriggerRemoveVfxOnRevengeHandler> TriggerRemoveVfxOnRevenge;
constinit Event<TriggerVfxSpeedHandler> TriggerVfxSpeed;
constinit Event<StartSpeedTransferHandler> StartSpeedTransfer;
constinit Event<TriggerVfxSwapHandler> TriggerVfxSwap;
constinit Event<RemoveVfxSwapHandler> RemoveVfxSwapEvent;

constinit Event<AddMaterialVfxHandler> AddMaterialVfx;
constinit Event<RemoveMaterialVfxHandler> RemoveMaterialVfx;
constinit Event<FadeCreatureMaterialHandler> FadeCreatureMaterialEvent;
constinit Event<FadeTinyCreatureMaterialHandler> FadeTinyCreatureMaterialEvent;

}  // namespace Zal::EventDelegate
