#include "fx/battle/foot_dust.h"

namespace Zal {

void FootDust::OnCreated() {
  _unit = FindSibling<Unit>();
  if (!_unit || !_unit->CreatureData()) return;
  const FigurePlan plan = FigurePlan::Of(*_unit->CreatureData());
  for (SceneObject* const body : Owner().Children())
    if (body->Name() == "ModelRoot") _bodies.emplace_back(VfxDustController::AddTo(*body, plan));
}

void FootDust::OnFrame() {
  for (const auto& body : _bodies) body->SetShown(_unit->IsVisible && !_unit->IsFaded);
}

}  // namespace Zal
