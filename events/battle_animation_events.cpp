/*
 * Lists the event objects for the creatures on the battle board, their sounds and the cameras.
 * Control runs in two directions through them: the Trigger events ask a creature for an animation,
 * while the UnitAnimation and State events report what its animator did. Most raises carry a unit
 * id, by which a listener picks out its own creature. The objects are constant-initialized, so the
 * order in which source files are initialized does not matter to them.
 */
#include "events/battle_animation_events.h"

namespace Zal::EventDelegate {

constinit Event<TriggerSpawnHandler> TriggerSpawn;
constinit Event<TriggerDamageHandler> TriggerDamage;
constinit Event<TriggerStunHandler> TriggerStun;
constinit Event<TriggerChargeUpHandler> TriggerChargeUp;
constinit Event<TriggerSwapOutHandler> TriggerSwapOut;
constinit Event<TriggerDeathHandler> TriggerDeath;
constinit Event<TriggerDeathIdleHandler> TriggerDeathIdleEvent;
constinit Event<TriggerVictoryHandler> TriggerVictory;
constinit Event<TriggerVictoryIdleHandler> TriggerVictoryIdle;

// Both tiny count events share one handler type, so the compiler does not notice a listener that
// was added to the wrong one.
constinit Event<TriggerTinyCountChangeHandler> TriggerTinyDeath;
constinit Event<TriggerTinyCountChangeHandler> TriggerTinyReinforcement;
constinit Event<TriggerTinyDeathIdleHandler> TriggerTinyDeathIdleEvent;
constinit Event<TinyAliveVisualCountUpdatedHandler> TinyAliveVisualCountUpdatedEvent;

constinit Event<UnitAnimationEnterHandler> UnitAnimationEnter;
constinit Event<UnitAnimationTimeAtStartHandler> UnitAnimationTimeAtStart;
constinit Event<UnitAnimationDoneHandler> UnitAnimationDone;
constinit Event<ChangedBattleCreatureStateHandler> ChangedBattleCreatureState;
constinit Event<StateCompletedHandler> StateCompleted;

constinit Event<UnitSetEnableHandler> UnitSetEnable;
constinit Event<UnitSetVisibleHandler> UnitSetVisible;
constinit Event<SetUnitVisibleAndHideOthersHandler> SetUnitVisibleAndHideOthers;

constinit Event<PlayCreatureSfxHandler> PlayCreatureSfx;
constinit Event<PlayCreatureAbilitySfxHandler> PlayCreatureAbilitySfx;
constinit Event<StopCreatureSfxHandler> StopCreatureSfx;
constinit Event<CreatureSfxPlayingEventHandler> CreatureSfxPlayingEvent;
constinit Event<CreatureSfxStoppedEventHandler> CreatureSfxStoppedEvent;

constinit Event<MultiplayerCameraTriggerHandler> MultiplayerCameraTriggerEvent;
constinit Event<MultiplayerCameraArrivalHandler> MultiplayerCameraArrivalEvent;

}  // namespace Zal::EventDelegate
