#include "features/node_map/node_path.h"

#include <algorithm>

#include "engine/scene/world.h"

namespace Zal {

using Engine::Hex;
using Engine::Vector3;

namespace {

constexpr float STONE = 0.34f, GAP = 0.95f;  // metres: a stone's radius, and from one to the next
constexpr float PLACE = 1.9f;                // around a place, none are seen
constexpr size_t BENDS = 6;                  // of the ground from one place to the next
constexpr float GROUND_WIDTH = 1.5f, ABOVE_LAND = 0.035f;
constexpr Engine::Colour GONE = Hex(0xF2D98C), EARTH = Hex(0xB59A72);

void AddStone(Engine::MeshBuilder& builder, Vector3 place, bool isLit) {
  const Vector3 top = place + Vector3(0, isLit ? 0.16f : 0.1f, 0);
  builder.AddDisc(place + Vector3(0, 0.05f, 0), STONE * 1.3f, Hex(0x2A3A32, 0.45f), Hex(0x2A3A32, 0), 10);
  if (isLit) {
    builder.AddDisc(top, STONE * 1.15f, Hex(0xFFF3B0), Hex(0xFFC23C), 10);
  } else {
    builder.AddDisc(top, STONE, Hex(0xD8D2C2), Hex(0xA9A28F), 10);
  }
}

}  // namespace

void NodePath::Describe(Engine::Fields& fields) {
  fields("_stones", _stones);
  fields("_litStones", _litStones);
}

void NodePath::Lay(NodeMapPlan plan) {
  _plan = std::move(plan);
  _fills.assign(_plan.Ways.size(), 0);
  _areHidden.assign(_plan.Places.size(), false);
  _trailFill = 0;
  LayGround();
  Draw();
}

void NodePath::LayGround() {
  for (const auto& way : std::exchange(_ground, {})) way->GetWorld().Destroy(way->Owner());
  for (const auto& way : _plan.Ways) {
    std::vector<Vector3> places;
    for (size_t i = 0; i <= BENDS; i++)
      places.push_back(_plan.PointOn(way, float(i) / BENDS) + Vector3(0, ABOVE_LAND, 0));
    _ground.push_back(Owner().AddChild("Way").Add<PathBuilder>());
    _ground.back()->PathWidth = GROUND_WIDTH;
    _ground.back()->Lay(places);
  }
}

// The ground of the ways meets there.
void NodePath::AddPlace(Engine::MeshBuilder& builder, size_t place) const {
  bool isGone = false;
  for (size_t i = 0; i < _plan.Ways.size(); i++) {
    const auto& way = _plan.Ways[i];
    isGone |= (way.From == place && _fills[i] > 0) || (way.To == place && _fills[i] >= 1);
  }
  const Engine::Colour& colour = isGone ? GONE : EARTH;
  builder.AddDisc(_plan.Places[place] + Vector3(0, ABOVE_LAND, 0), GROUND_WIDTH * 0.56f, colour, colour, 20);
}

void NodePath::ColourGround(size_t way) const {
  std::vector<Engine::Colour> colours;
  for (size_t i = 0; i <= BENDS; i++) {
    const bool isGone = _fills[way] > 0 && float(i) <= _fills[way] * BENDS;
    colours.push_back(isGone ? GONE : EARTH);
  }
  _ground[way]->Colour(colours);
}

void NodePath::SetHidden(size_t place, bool isHidden) {
  if (_areHidden.at(place) == isHidden) return;
  _areHidden[place] = isHidden;
  for (size_t i = 0; i < _ground.size(); i++) _ground[i]->Owner().SetActive(!IsHidden(_plan.Ways[i]));
  Draw();
}

void NodePath::SetFill(size_t way, float share) {
  _fills.at(way) = std::clamp(share, 0.0f, 1.0f);
  Draw();
}

void NodePath::SetTrailFill(float places) {
  _trailFill = places;
  for (size_t way = 0; way < _fills.size(); way++) _fills[way] = std::clamp(places - float(way), 0.0f, 1.0f);
  Draw();
}

void NodePath::Draw() {
  Engine::MeshBuilder grey, lit;
  for (size_t place = 0; place < _plan.Places.size(); place++)
    if (!_areHidden[place]) AddPlace(grey, place);
  for (size_t i = 0; i < _plan.Ways.size(); i++) {
    ColourGround(i);
    const auto& way = _plan.Ways[i];
    if (IsHidden(way)) continue;
    const Vector3 &from = _plan.Places[way.From], &to = _plan.Places[way.To];
    const int count = std::max(2, static_cast<int>((to - from).Length() / GAP));
    for (int stone = 1; stone < count; stone++) {
      const float share = float(stone) / float(count);
      const Vector3 place = _plan.PointOn(way, share);
      if (std::min((place - from).Length(), (place - to).Length()) < PLACE) continue;
      AddStone(share <= _fills[i] ? lit : grey, place, share <= _fills[i]);
    }
  }
  _stones->Mesh = grey.Build("Stones");
  _litStones->Mesh = lit.Build("Lit stones");
}

}  // namespace Zal
