#include "engine/physics/body_sight.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/scene_object.h"

namespace Engine {

namespace {

constexpr float PAST = std::numeric_limits<float>::infinity();

float DistanceToTriangle(const Ray& ray, Vector3 corner, Vector3 second, Vector3 third) {
  const Vector3 direction = ray.Direction.Normalised(), side = second - corner, other = third - corner;
  const Vector3 across = direction.Cross(other);
  const float slant = side.Dot(across);
  if (slant == 0) return PAST;
  const Vector3 from = ray.Origin - corner, turned = from.Cross(side);
  const float along = from.Dot(across) / slant, up = direction.Dot(turned) / slant;
  if (along < 0 || up < 0 || along + up > 1) return PAST;
  const float distance = other.Dot(turned) / slant;
  return distance > 0 ? distance : PAST;
}

// The corners where they stand now; none of a model that nothing solid belongs to.
template <class Stand>
float DistanceToMesh(const Ray& ray, const Mesh& mesh, Stand stand) {
  std::vector<Vector3> corners(mesh.Vertices.size());
  for (size_t i = 0; i < corners.size(); i++) corners[i] = stand(i);
  const auto isSolid = [&mesh](int32_t corner) {
    return size_t(corner) >= mesh.Colours.size() || mesh.Colours[size_t(corner)].A > 0.99f;
  };
  float nearest = PAST;
  for (size_t i = 0; i + 2 < mesh.Triangles.size(); i += 3) {
    const int32_t* const triangle = &mesh.Triangles[i];
    if (!isSolid(triangle[0]) || !isSolid(triangle[1]) || !isSolid(triangle[2])) continue;
    nearest =
        std::min(nearest, DistanceToTriangle(ray, corners[size_t(triangle[0])], corners[size_t(triangle[1])],
                                             corners[size_t(triangle[2])]));
  }
  return nearest;
}

float DistanceTo(const Ray& ray, const MeshRenderer& model) {
  return DistanceToMesh(ray, *model.Mesh,
                        [&model](size_t i) { return model.Owner().ToWorld(model.Mesh->Vertices[i]); });
}

float DistanceTo(const Ray& ray, const SkinnedRenderer& model) {
  const Mesh& mesh = *model.Mesh;
  return DistanceToMesh(ray, mesh, [&](size_t i) {
    const size_t bone = i < mesh.Bones.size() ? size_t(mesh.Bones[i]) : model.Bones.size();
    return bone < model.Bones.size() && bone < mesh.BonePlaces.size() && model.Bones[bone]
               ? model.Bones[bone]->ToWorld(mesh.Vertices[i] - mesh.BonePlaces[bone])
               : model.Owner().ToWorld(mesh.Vertices[i]);
  });
}

}  // namespace

std::optional<float> DistanceToBody(const SceneObject& object, const Ray& ray) {
  std::optional<float> nearest;
  const auto look = [&](const auto& models) {
    for (const auto& model : models)
      if (model->Mesh && model->IsActiveAndEnabled())
        nearest = std::min(nearest.value_or(PAST), DistanceTo(ray, *model));
  };
  look(object.GetAllBelow<MeshRenderer>());
  look(object.GetAllBelow<SkinnedRenderer>());
  return nearest;
}

}  // namespace Engine
