#include "battle/match/unit_helper.h"

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "events/battle_animation_events.h"

namespace Zal::UnitHelper {

void TriggerTinyCountChangeEvents(const HitResult& hit) {
  const Ref<Unit> target = MatchController::Instance().GetUnit(hit.TargetedUnitId);
  if (!target || !target->IsTiny() || !hit.AffectedUnitBeforeAbility) return;
  const UnitDescriptor& before = *hit.AffectedUnitBeforeAbility;
  const int32_t fullHp = before.MaxHp != 0 ? before.MaxHp : target->BaseHp;
  TriggerTinyCountChangeEvents(GetHighestAliveTinyIndex(before.Hp, fullHp),
                               target->GetCurrentHighestAliveTinyIndex(), target->Id);
}

void TriggerTinyCountChangeEvents(int32_t tinyIndexBeforeHit, int32_t tinyIndexAfterHit, int32_t unitId) {
  for (int32_t index = tinyIndexBeforeHit; index > tinyIndexAfterHit; --index)
    EventDelegate::OnTriggerTinyDeath(unitId, index);
  for (int32_t index = tinyIndexBeforeHit + 1; index <= tinyIndexAfterHit; ++index)
    EventDelegate::OnTriggerTinyReinforcement(unitId, index);
}

}  // namespace Zal::UnitHelper
