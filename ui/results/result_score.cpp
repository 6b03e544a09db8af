#include "ui/results/result_score.h"

#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

void ResultScore::Describe(Engine::Fields& fields) {
  fields("_face", _face);
  fields("_name", _name);
  fields("_points", _points);
}

void ResultScore::ArrangeTemplate() {
  PlaceSurface(*_face, {}, SIZE, GREY);
  PlaceLabel(*_name, {-60, 0}, {SIZE.X - 160, 60}, 44);
  PlaceLabel(*_points, {SIZE.X / 2 - 75, 0}, {130, 120}, 100);
  GatherInPlace(*this, SIZE);
}

void ResultScore::Show(const std::string& name, int32_t points, const Engine::Colour& colour) {
  MakeSurface(*_face, colour);
  _name->SetText(name);
  _points->SetText(std::to_string(points));
}

}  // namespace Zal
