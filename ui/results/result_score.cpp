#include "ui/results/result_score.h"

#include "ui/battle/battle_parts.h"

namespace Zal {

using namespace BattleParts;

void ResultScore::Describe(Engine::Fields& fields) {
  fields("_face", _face);
  fields("_name", _name);
  fields("_points", _points);
}

void ResultScore::ArrangeTemplate() {
  PlaceSurface(*_face, {}, SIZE, GREY);
  PlaceLabel(*_name, {0, 100}, {SIZE.X - 40, 60}, 40);
  PlaceLabel(*_points, {0, -30}, {SIZE.X, 200}, 170);
  GatherInPlace(*this, SIZE);
}

void ResultScore::Show(const std::string& name, int32_t points, const Engine::Colour& colour) {
  MakeSurface(*_face, colour);
  _name->SetText(name);
  _points->SetText(std::to_string(points));
}

}  // namespace Zal
