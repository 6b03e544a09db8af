// Lays a ribbon through places, as designers want it:
//
//   auto& way = map.AddChild("Way").Add<PathBuilder>();
//   way.PathWidth = 0.4f;
//   way.Lay({beginning, bend, end});
//   way.Colour({gold, gold, grey});
#pragma once
#include "fx/paths/spline_extrusion.h"

namespace Zal {

class PathBuilder : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // Below its object.
  void Lay(const std::vector<Vector3>& places);
  // One for each place.
  void Colour(const std::vector<Engine::Colour>& colours);

  float ControlPointParameterForward = 0.17f, ControlPointParameterUpward = 0;
  int32_t Interpolation = 4;
  float PathWidth = 1, StartScale = 1, EndScale = 1;
};

}  // namespace Zal
