#include "battle/scene/vfx_controller.h"

#include "battle/match/battle_creature.h"
#include "battle/match/match_controller.h"
#include "battle/model/result_parameters.h"
#include "engine/core/contains.h"
#include "events/battle_effect_events.h"
#include "events/battle_playback_events.h"
#include "fx/battle/creature_effects.h"

namespace Zal {

using Viewer = Engine::Ref<VfxInterfaceListener>;

void VfxController::OnEnabled() {
  using namespace EventDelegate;
  _listeners.Add(RegisterVfxComponent, [this](const Viewer& viewer) {
    if (!Engine::Contains(_viewers, viewer)) _viewers.push_back(viewer);
  });
  _listeners.Add(UnRegisterVfxComponent, [this](const Viewer& viewer) { std::erase(_viewers, viewer); });
  _listeners.Add(PushVfx, this, &VfxController::OnPushed);
  _listeners.Add(PlayAbilityVFX, this, &VfxController::OnHappens);
  _listeners.Add(ConsumeVfx, this, &VfxController::OnConsumed);
  // Creatures may have come before the arena was there.
  _listeners.Add(UnitAddedToMatch, [](int32_t unitId) {
    if (const auto unit = MatchController::Instance().GetUnit(unitId)) AddEffectsTo(*unit);
  });
  for (const auto& unit : GetWorld().FindAll<BattleCreature>()) AddEffectsTo(*unit);
}

void VfxController::OnPushed(const Engine::Ptr<Parameters>& result) {
  int32_t count = 0;
  for (const Viewer& viewer : std::vector(_viewers)) {
    if (viewer && viewer->PushVfx(result)) count++;
  }
  const auto key = result->getParam(ResultParameters::VFX_KEY);
  if (count == 0) return EventDelegate::OnAutoCompleteVfx(key);
  _pending.emplace(key, count);
}

void VfxController::OnHappens(int32_t key) {
  bool isShown = false;
  for (const Viewer& viewer : std::vector(_viewers)) {
    if (viewer && viewer->ContainVfx(key)) isShown |= viewer->ExecuteVfx(key);
  }
  if (!isShown) EventDelegate::OnAutoCompleteVfx(key);
}

void VfxController::OnConsumed(int32_t key) {
  const auto place = _pending.find(key);
  if (place == _pending.end() || --place->second > 0) return;
  _pending.erase(place);
  EventDelegate::OnAbilityVfxDone(key);
}

}  // namespace Zal
