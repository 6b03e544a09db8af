#include "creatures/sheet/lab/lab_furniture.h"

#include <cmath>

#include "creatures/sheet/lab/lab_room.h"
#include "engine/scene/world.h"

namespace Zal {

void LabStand::Describe(Engine::Fields& fields) {
  fields("Height", Height);
  fields("Sway", Sway);
}

void LabStand::OnFrame() {
  constexpr double SPEED = 1.6;
  const double time = GetWorld().Clock.Time();
  Owner().LocalPosition = {0, Height + Sway * static_cast<float>(std::sin(time * SPEED)), 0};
}

void RarityPod::Describe(Engine::Fields& fields) {
  fields("_model", _model, Engine::OnSameObject{});
  fields("Lamps", Lamps);
}

void RarityPod::Light(const Engine::Colour& colour) { _model->Mesh = LabRoom::MakeLamps(Lamps, colour); }

}  // namespace Zal
