#include "fx/interface/light_rays.h"

#include <cmath>
#include <numbers>

#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr int RAYS = 12;
constexpr double TURN = 0.16;  // radians a second

}  // namespace

void LightRays::FollowPart() {
  constexpr float LARGER = 1.9f;
  const Engine::Rectangle shone = Engine::RectOf(*_part).LocalRectangle();
  const float side = std::sqrt(shone.Width * shone.Height) * LARGER;
  Rect().SetSize({side, side});
  Owner().SetPosition(_part->ToWorld({shone.X + shone.Width / 2, shone.Y + shone.Height / 2, 0}));
}

void LightRays::OnFrame() {
  Vertices.clear(), Triangles.clear();
  if (_part) FollowPart();
  const float radius = std::min(Rect().Width(), Rect().Height()) / 2;
  const auto turn = float(std::fmod(GetWorld().Clock.Time() * TURN, 2 * std::numbers::pi));
  for (int i = 0; i < RAYS; i++) AddFan(radius, 2 * i, 2 * i + 1, 2 * RAYS, turn, 0.5f);
  AddFan(radius * 0.72f, 0, 32, 32, 0, 0.75f);
}

// A piece of a disc that fades towards its rim.
void LightRays::AddFan(float radius, int from, int to, int all, float turn, float alpha) {
  const auto start = static_cast<int32_t>(Vertices.size());
  Vertices.push_back({{}, Colour.WithAlpha(alpha * Colour.A)});
  for (int i = from; i <= to; i++) {
    const float angle = turn + 2 * std::numbers::pi_v<float> * float(i % all) / float(all);
    Vertices.push_back({{std::sin(angle) * radius, std::cos(angle) * radius, 0}, Colour.WithAlpha(0)});
    if (i > from) Triangles.insert(Triangles.end(), {start, start + i - from, start + i - from + 1});
  }
}

}  // namespace Zal
