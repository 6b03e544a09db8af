#include "fx/paths/path_builder.h"

namespace Zal {

void PathBuilder::Describe(Engine::Fields& fields) {
  fields("ControlPointParameterForward", ControlPointParameterForward);
  fields("ControlPointParameterUpward", ControlPointParameterUpward);
  fields("Interpolation", Interpolation);
  fields("PathWidth", PathWidth);
  fields("StartScale", StartScale);
  fields("EndScale", EndScale);
}

void PathBuilder::Lay(const std::vector<Vector3>& places) {
  auto& path = Sibling<Spline>();
  path.ControlPointParameterForward = ControlPointParameterForward;
  path.ControlPointParameterUpward = ControlPointParameterUpward;
  for (size_t i = 0; i < places.size(); i++) {
    if (i >= path.Nodes().size()) path.AddNode(Engine::New<SplineNode>(places[i], places[i]));
  }
  for (size_t i = 0; i < places.size(); i++) path.MoveNode(i, places[i]);
  auto& ribbon = Sibling<SplineExtrusion>();
  ribbon.SetShapeWidth(PathWidth / 2);
  ribbon.SetScales(StartScale, EndScale);
  ribbon.SetInterpolation(float(Interpolation));
}

void PathBuilder::Colour(const std::vector<Engine::Colour>& colours) {
  const auto& nodes = Sibling<Spline>().Nodes();
  for (size_t i = 0; i < std::min(nodes.size(), colours.size()); i++) nodes[i]->SetColour(colours[i]);
}

}  // namespace Zal
