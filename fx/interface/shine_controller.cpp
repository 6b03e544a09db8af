#include "fx/interface/shine_controller.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr float MARGIN = 10;  // to the control's edge, which is round
constexpr float SLANT = 0.35f;

}  // namespace

void ShineController::Describe(Engine::Fields& fields) {
  MeshGraphic::Describe(fields);
  fields("_control", _control, Engine::LeftEmpty{});
  fields("_shinePower", _shinePower);
  fields("_shineWidth", _shineWidth);
  fields("_shineSpeed", _shineSpeed);
  fields("_shineLoopPosition", _shineLoopPosition);
}

void ShineController::OnFirstFrame() {
  IsRaycastTarget = false;
  if (!_control) return;
  Owner().SetParent(&*_control, Engine::KeepPlace::Local);
  Rect().Stretch(MARGIN);
}

void ShineController::OnFrame() {
  Vertices.clear(), Triangles.clear();
  const float place =
      std::fmod(static_cast<float>(GetWorld().Clock.Time()) * _shineSpeed, _shineLoopPosition);
  const float reach = _shineWidth + SLANT;
  if (!_isActive || place > 1 + reach) return;
  const Engine::Rectangle area = Rect().LocalRectangle();
  // Brightest in its middle; what would lie beside the control is cut off.
  const auto add = [&](float along, float alpha) {
    for (const float height : {0.0f, 1.0f}) {
      const float x = std::clamp(place - reach + along + height * SLANT, 0.0f, 1.0f);
      Vertices.push_back(
          {{area.X + x * area.Width, area.Y + height * area.Height, 0}, {1, 1, 1, alpha * _shinePower}});
    }
  };
  add(0, 0), add(_shineWidth / 2, 1), add(_shineWidth, 0);
  Triangles = {0, 1, 2, 1, 3, 2, 2, 3, 4, 3, 5, 4};
}

}  // namespace Zal
