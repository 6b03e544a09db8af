#include "fx/paths/spline_extrusion.h"

namespace Zal {

void SplineExtrusion::Describe(Engine::Fields& fields) {
  fields("InverseUV", _inverseUV);
  fields("Interpolation", _interpolation);
  fields("TextureScale", _textureScale);
  fields("StartScale", _startScale);
  fields("EndScale", _endScale);
  fields("WarpUVOnMainNodes", _warpUVOnMainNodes);
}

void SplineExtrusion::SetShapeWidth(float width) {
  _width = width;
  _toRegenerate = true;
}

void SplineExtrusion::SetScales(float startScale, float endScale) {
  _startScale = startScale;
  _endScale = endScale;
  _toRegenerate = true;
}

void SplineExtrusion::SetInterpolation(float pointsPerSegment) {
  _interpolation = std::max(pointsPerSegment, 1.0f);
  _toRegenerate = true;
}

void SplineExtrusion::OnEnabled() {
  _spline = Sibling<Spline>();
  _renderer = Sibling<Engine::MeshRenderer>();
  _toRegenerate = true;
  for (auto* event : {&_spline->NodeCountChanged, &_spline->CurveChanged})
    _listeners.Add(*event, [this] { _toRegenerate = true; });
}

void SplineExtrusion::OnFrame() {
  if (std::exchange(_toRegenerate, false)) GenerateMesh();
}

std::vector<SplineExtrusion::OrientedPoint> SplineExtrusion::GetPath(float start, float end) const {
  std::vector<OrientedPoint> path;
  const float growth = (_endScale - _startScale) / (_interpolation * end);
  float scale = _startScale + growth * start, along = 0;
  for (int i = 0; start + float(i) / _interpolation < end; i++) {
    const float time = start + float(i) / _interpolation;
    path.push_back({_spline->GetLocationAlongSpline(time),
                    CubicBezierCurve::GetRotationFromTangent(_spline->GetTangentAlongSpline(time)),
                    _spline->GetColorAlongSpline(time), scale, along});
    scale += growth;
    along += 1 / (_warpUVOnMainNodes ? _interpolation : _interpolation * end);
  }
  return path;
}

void SplineExtrusion::GenerateMesh() {
  const auto mesh = Engine::New<Engine::Mesh>(Owner().Name() + "_mesh");
  const auto path = _spline->GetCurves().empty() ? std::vector<OrientedPoint>()
                                                 : GetPath(0, float(_spline->LastNodeIndex()));
  for (const OrientedPoint& point : path) {
    for (const float side : {1.0f, -1.0f}) {
      mesh->Vertices.push_back(point.Position + point.Rotation * Vector3(side * _width * point.Scale, 0, 0));
      mesh->Normals.push_back(point.Rotation * Vector3(0, 1, 0));
      mesh->Colours.push_back(point.Colour);
      const float along = point.UvModifier * _textureScale, across = side > 0 ? 0 : 1;
      mesh->TextureCoordinates[0].push_back(_inverseUV ? Engine::Vector2{along, across}
                                                       : Engine::Vector2{across, along});
    }
  }
  for (int32_t i = 0; i + 1 < int32_t(path.size()); i++) {
    const int32_t a = 2 * i;
    mesh->Triangles.insert(mesh->Triangles.end(), {a, a + 1, a + 3, a + 3, a + 2, a});
  }
  _renderer->Mesh = mesh;
}

}  // namespace Zal
