#include "features/augmented_reality/interface/scan_image_feedback.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/rendering/camera.h"

namespace Zal {

using Engine::Vector3;

float ScanImageFeedback::ScaleFor(Vector3 forward) {
  constexpr float LARGEST = 3, DEGREES = 120;  // away from straight down, for one more of its size
  const float down = std::clamp(-forward.Normalised().Y, -1.0f, 1.0f);
  const float angle = std::acos(down) * 180 / std::numbers::pi_v<float>;
  return std::min(angle / DEGREES + 1, LARGEST);
}

void ScanImageFeedback::OnCreated() {
  IsRaycastTarget = false;
  constexpr float HALF = 170, ARM = 62, WIDTH = 9;
  const auto addBar = [this](Vector3 low, Vector3 high) {
    const auto first = int32_t(Vertices.size());
    for (const Vector3 corner : {low, Vector3(low.X, high.Y, 0), high, Vector3(high.X, low.Y, 0)})
      Vertices.push_back({corner, Engine::Hex(0xFFFFFF, 0.85f)});
    Triangles.insert(Triangles.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
  };
  for (const float x : {-1.0f, 1.0f}) {
    for (const float y : {-1.0f, 1.0f}) {
      addBar({x * HALF, y * HALF, 0}, {x * (HALF - ARM), y * (HALF - WIDTH), 0});
      addBar({x * HALF, y * (HALF - WIDTH), 0}, {x * (HALF - WIDTH), y * (HALF - ARM), 0});
    }
  }
}

void ScanImageFeedback::OnFrame() {
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!camera) return;
  const float scale = ScaleFor(camera->Owner().Forward());
  Owner().LocalScale = {scale, scale, 1};
}

}  // namespace Zal
