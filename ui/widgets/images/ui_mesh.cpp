#include "ui/widgets/images/ui_mesh.h"

#include <algorithm>
#include <cmath>

namespace Zal {

using Engine::Vector2;
using Engine::Vector3;

void UIMesh::Options::Describe(Engine::Fields& fields) {
  fields("PivotMode", PivotMode);
  fields("ZScaleMode", ZScaleMode);
  fields("Rotation", Rotation);
  fields("PreserveAspect", PreserveAspect);
}

void UIMesh::Describe(Engine::Fields& fields) {
  MeshGraphic::Describe(fields);
  fields("_mesh", _mesh);
  fields("_meshOptions", MeshOptions);
  fields("_useMeshColors", UseMeshColors);
}

namespace {

Vector3 CentreOf(const std::vector<Vector3>& places) {
  Vector3 low = places.front(), high = low;
  for (const Vector3& place : places) {
    low = {std::min(low.X, place.X), std::min(low.Y, place.Y), std::min(low.Z, place.Z)};
    high = {std::max(high.X, place.X), std::max(high.Y, place.Y), std::max(high.Z, place.Z)};
  }
  return (low + high) / 2;
}

}  // namespace

// A mesh that is flat along an axis stays so.
void UIMesh::Fit(std::vector<Vector3>& places) const {
  const Vector3 pivot = MeshOptions.PivotMode == Pivot::Center ? CentreOf(places) : Vector3();
  const auto rotation = Engine::Quaternion::FromEuler(MeshOptions.Rotation);
  Vector3 extent;
  for (Vector3& place : places) {
    place = rotation * (place - pivot);
    extent = {std::max(extent.X, std::abs(place.X)), std::max(extent.Y, std::abs(place.Y)),
              std::max(extent.Z, std::abs(place.Z))};
  }
  const Vector2 size = Rect().Size();
  const float depth = MeshOptions.ZScaleMode == ZScaleMode::UseX   ? size.X
                      : MeshOptions.ZScaleMode == ZScaleMode::UseY ? size.Y
                                                                   : (size.X + size.Y) / 2;
  const auto scale = [](float wanted, float half) { return half > 1e-6f ? wanted / (2 * half) : 1e6f; };
  Vector3 factors{scale(size.X, extent.X), scale(size.Y, extent.Y), scale(depth, extent.Z)};
  if (MeshOptions.PreserveAspect) {
    const float smaller = std::min(factors.X, factors.Y);
    factors = {smaller, smaller, smaller};
  }
  for (Vector3& place : places) place = place * factors;
}

void UIMesh::RebuildMesh() {
  Vertices.clear();
  Triangles.clear();
  _builtSize = Rect().Size();
  _lastColor = Colour;
  if (!_mesh || _mesh->Vertices.empty()) return;
  std::vector<Vector3> places = _mesh->Vertices;
  Fit(places);
  const bool hasColours = _mesh->Colours.size() == places.size();
  for (size_t i = 0; i < places.size(); i++) {
    const Engine::Colour own = hasColours ? _mesh->Colours[i] : Engine::Colour{0, 0, 0, 0};
    Vertices.push_back({places[i], UseMeshColors ? own : Colour});
  }
  Triangles = _mesh->Triangles;
}

void UIMesh::OnLateFrame() {
  if (Rect().Size() != _builtSize || (!UseMeshColors && Colour != _lastColor)) RebuildMesh();
}

}  // namespace Zal
