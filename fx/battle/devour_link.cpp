#include "fx/battle/devour_link.h"

#include "battle/match/match_controller.h"
#include "battle/model/ability_phase.h"
#include "battle/model/ability_result.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/behavior_hp_data.h"
#include "engine/core/contains.h"
#include "engine/rendering/sprite_renderer.h"
#include "events/battle_effect_events.h"
#include "events/battle_playback_events.h"

namespace Zal {

namespace {

bool Devours(const AbilityStaticData& ability) {
  return std::ranges::any_of(ability.BehaviorList, [](const BehaviorItem& item) {
    return bool(item.Behavior.GetNoWarning().As<BehaviorDamageMetabolizeData>());
  });
}

constexpr float HEIGHT = 0.7f;  // of a creature's middle, above its feet
constexpr float BEND = 0.6f;
constexpr int STEPS = 8;

}  // namespace

void VfxMetabolizeComponent::Listen() {
  _listeners.Add(EventDelegate::IntendedAbilityPhaseChanged,
                 [this](const Ptr<AbilityResult>& result, const auto&, const auto&, AbilityPhase phase) {
                   if (phase == AbilityPhase::CutSceneAbilityPhase && IsMine(result->Attacker->UnitId))
                     OnAbility(*result);
                 });
  _listeners.Add(EventDelegate::TriggerVfxAttack, [this](int32_t unitId, const Ptr<Parameters>&) {
    if (!IsMine(unitId)) return;
    for (const int32_t target : std::exchange(_targets, {})) {
      const Ref<Unit> unit = MatchController::Instance().GetUnit(target);
      const Ptr<Vfx> vfx = unit ? Play("DevourLink") : nullptr;
      if (vfx) _links.push_back({vfx, unit});
    }
  });
}

void VfxMetabolizeComponent::OnAbility(const AbilityResult& result) {
  _targets.clear();
  const auto ability = _unit->Abilities().GetNormalOrReactivePassiveAbilityStaticData(
      result.AbilityIndex, result.ReactivePassiveGuid);
  if (!ability || !Devours(*ability)) return;
  for (const auto& behaviour : result.BehaviourResults) {
    for (const auto& part : behaviour->Results) {
      if (!part.As<Result_Damage>()) continue;
      for (const int32_t target : part->GetTargets()) {
        if (!Engine::Contains(_targets, target)) _targets.push_back(target);
      }
    }
  }
}

void VfxMetabolizeComponent::OnFrame() {
  VfxComponent::OnFrame();
  std::erase_if(_links, [](const Link& link) { return link.Vfx->IsOver() || !link.Target; });
  for (const Link& link : _links) Draw(link);
}

void VfxMetabolizeComponent::Draw(const Link& link) const {
  const auto line = link.Vfx->Object() ? link.Vfx->Object()->GetBelow<Engine::LineRenderer>() : nullptr;
  if (!line) return;
  const Vector3 up(0, HEIGHT, 0);
  const Vector3 from = link.Target->Owner().Position() + up, to = Owner().Position() + up;
  line->Points.clear();
  for (int i = 0; i <= STEPS; i++) {
    const float share = static_cast<float>(i) / STEPS;
    line->Points.push_back(Lerp(from, to, share) + Vector3(0, BEND * 4 * share * (1 - share), 0));
  }
}

}  // namespace Zal
