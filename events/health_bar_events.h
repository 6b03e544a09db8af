// Health bars of units, and what stands beside them.
#pragma once
#include "battle/forward.h"
#include "engine/scene/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- Bars and name plates announce themselves
using AddHealthBarHandler = Handler<const Ref<HealthBar>&, const Ref<Unit>&>;
// The unit comes with the bar here but not with RemoveHealthBarEvent. A listener that files bars
// by unit has to remember the pair from this call to find its entry again.
inline constinit Event<AddHealthBarHandler> AddHealthBarEvent;
inline void FireAddHealthBar(const Ref<HealthBar>& healthBar, const Ref<Unit>& unit) {
  AddHealthBarEvent.Raise(healthBar, unit);
}

using RemoveHealthBarHandler = Handler<const Ref<HealthBar>&>;
inline constinit Event<RemoveHealthBarHandler> RemoveHealthBarEvent;
inline void FireRemoveHealthBar(const Ref<HealthBar>& healthBar) { RemoveHealthBarEvent.Raise(healthBar); }

// In battles of teams, the name of its player stands over a creature. These come in all battles.
using InjectHealthBarNamePlateHandler = Handler<const Ref<Engine::SceneObject>&>;
inline constinit Event<InjectHealthBarNamePlateHandler> InjectHealthBarNamePlateEvent;
inline void FireInjectHealthBarNamePlate(const Ref<Engine::SceneObject>& healthBar) {
  InjectHealthBarNamePlateEvent.Raise(healthBar);
}

using AddPlayerNameBannerHandler = Handler<const Ref<PlayerNameBanner>&, const Ref<Unit>&>;
// Banners go the other way round from bars: RemovePlayerNameBannerEvent names the unit and not the
// banner, so a listener keeps its banners findable by unit.
inline constinit Event<AddPlayerNameBannerHandler> AddPlayerNameBannerEvent;
inline void FireAddPlayerNameBannerEvent(const Ref<PlayerNameBanner>& banner, const Ref<Unit>& unit) {
  AddPlayerNameBannerEvent.Raise(banner, unit);
}

using RemovePlayerNameBannerHandler = Handler<const Ref<Unit>&>;
inline constinit Event<RemovePlayerNameBannerHandler> RemovePlayerNameBannerEvent;
inline void FireRemovePlayerNameBanner(const Ref<Unit>& unit) { RemovePlayerNameBannerEvent.Raise(unit); }

using HealthBarClickedHandler = Handler<const Ref<Unit>&>;
inline constinit Event<HealthBarClickedHandler> HealthBarClickedEvent;
inline void FireHealthBarClickedEvent(const Ref<Unit>& unit) { HealthBarClickedEvent.Raise(unit); }

using HealthBarVisibilityChangedHandler = Handler<bool, const Ref<Unit>&>;
// The flag stands before the unit here, while the effects further down put the unit's number first
// and the flag second.
inline constinit Event<HealthBarVisibilityChangedHandler> HealthBarVisibilityChangedEvent;
inline void FireHealthBarVisibilityChangedEvent(bool isVisible, const Ref<Unit>& unit) {
  HealthBarVisibilityChangedEvent.Raise(isVisible, unit);
}

// --- What a bar shows of its unit
using HealthChangeOverTimeHandler = Handler<int32_t, int32_t>;
inline constinit Event<HealthChangeOverTimeHandler> HealthChangeOverTimeEvent;
// Both arguments are int32_t, so a swap compiles. FireHealthChangeOverTimeEvent(7, 250) means an
// amount of 250 for unit 7. From here on units are given by number and not by Ref, so a listener
// compares the number with that of its own unit.
inline void FireHealthChangeOverTimeEvent(int32_t unitId, int32_t amount) {
  HealthChangeOverTimeEvent.Raise(unitId, amount);
}

using UpdateHpBarSpeedBannerHandler = Handler<int32_t, SpeedBarTrigger>;
inline constinit Event<UpdateHpBarSpeedBannerHandler> UpdateHpBarSpeedBannerEvent;
inline void FireUpdateHpBarSpeedBanner(int32_t unitId, SpeedBarTrigger trigger) {
  UpdateHpBarSpeedBannerEvent.Raise(unitId, trigger);
}

using CheckIfCreatureHasAEPsHandler = Handler<>;
// No unit is named, so a listener can't tell which creature is meant and has to look at those that
// it knows.
inline constinit Event<CheckIfCreatureHasAEPsHandler> CheckIfCreatureHasAEPs;
inline void FireCheckIfCreatureHasAEPs() { CheckIfCreatureHasAEPs.Raise(); }

using ShowWoundedVfxHandler = Handler<int32_t, bool>;
inline constinit Event<ShowWoundedVfxHandler> ShowWoundedVfx;
// bool and int32_t convert into each other without an error. FireShowWoundedVfx(true, 7) compiles
// and arrives as unit 1 with visibility true, and the effect of unit 7 isn't touched.
inline void FireShowWoundedVfx(int32_t unitId, bool visibility) { ShowWoundedVfx.Raise(unitId, visibility); }

using ShowHealingVfxHandler = Handler<int32_t, bool>;
inline constinit Event<ShowHealingVfxHandler> ShowHealingVfx;
inline void FireShowHealingVfx(int32_t unitId, bool visibility) { ShowHealingVfx.Raise(unitId, visibility); }

using ShowSwapInVfxHandler = Handler<int32_t, bool>;
// The same event shows and hides the effect. A listener that ignores the flag would show it again
// when it should go.
inline constinit Event<ShowSwapInVfxHandler> ShowSwapInVfxEvent;
inline void FireShowSwapInVfx(int32_t unitId, bool visibility) {
  ShowSwapInVfxEvent.Raise(unitId, visibility);
}

}  // namespace Zal::EventDelegate
