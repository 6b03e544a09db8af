#include "map/drone/aim_ring.h"

#include <numbers>
#include <utility>

namespace Zal {

using Engine::Hex;
using Engine::Vector3;

void AimRing::AddArc(float inner, float outer, float share, Engine::Colour colour) {
  constexpr int SIDES = 48;
  const int count = std::max(1, static_cast<int>(std::ceil(share * SIDES)));
  for (int i = 0; i <= count; i++) {
    const float angle = 2 * std::numbers::pi_v<float> * share * float(i) / float(count);
    for (const float radius : {inner, outer})
      Vertices.push_back({Vector3(std::sin(angle) * radius, std::cos(angle) * radius, 0), colour});
    if (i == 0) continue;
    const auto last = static_cast<int32_t>(Vertices.size()) - 1;
    Triangles.insert(Triangles.end(), {last - 3, last - 2, last, last - 3, last, last - 1});
  }
}

void AimRing::SetDotScale(float scale) {
  _dotScale = scale;
  Vertices.clear();
  ShowCharge(_charge);
}

void AimRing::ShowCharge(float charge) {
  if (std::exchange(_charge, charge) == charge && !Vertices.empty()) return;
  Vertices.clear();
  Triangles.clear();
  IsRaycastTarget = false;
  const Engine::Colour shadow = Hex(0x0A1526, 0.4f), white = {1, 1, 1, 0.9f};
  AddArc(74, 94, 1, shadow);
  AddArc(80, 84, 1, white);
  AddArc(0, 9 * _dotScale, 1, shadow);
  AddArc(0, 6 * _dotScale, 1, white);
  if (charge > 0) AddArc(77, 91, charge, charge < 1 ? Hex(0xFFC94D) : Hex(0x8EDD4B));
}

void WayArrow::OnCreated() {
  IsRaycastTarget = false;
  const Engine::Colour shadow = Hex(0x0A1526, 0.5f), gold = Hex(0xFFC94D);
  const auto add = [this](float size, float high, Engine::Colour colour) {
    const auto first = static_cast<int32_t>(Vertices.size());
    for (const Vector3 corner : {Vector3(0, high, 0), Vector3(size, high - size * 1.5f, 0),
                                 Vector3(0, high - size, 0), Vector3(-size, high - size * 1.5f, 0)})
      Vertices.push_back({corner, colour});
    Triangles.insert(Triangles.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
  };
  add(52, 182, shadow);
  add(42, 172, gold);
}

}  // namespace Zal
