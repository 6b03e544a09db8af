#include "engine/physics/body_sight.h"

#include <algorithm>
#include <limits>
#include <vector>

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

Vector3 CornerOf(const SkinnedRenderer& body, size_t corner) {
  const Mesh& mesh = *body.Mesh;
  const size_t bone = corner < mesh.Bones.size() ? size_t(mesh.Bones[corner]) : body.Bones.size();
  return bone < body.Bones.size() && bone < mesh.BonePlaces.size() && body.Bones[bone]
             ? body.Bones[bone]->ToWorld(mesh.Vertices[corner] - mesh.BonePlaces[bone])
             : body.Owner().ToWorld(mesh.Vertices[corner]);
}

float DistanceTo(const SkinnedRenderer& body, const Ray& ray) {
  std::vector<Vector3> corners;
  for (size_t i = 0; i < body.Mesh->Vertices.size(); i++) corners.push_back(CornerOf(body, i));
  const std::vector<int32_t>& triangles = body.Mesh->Triangles;
  float nearest = PAST;
  for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
    const auto corner = [&](size_t number) { return corners[size_t(triangles[i + number])]; };
    nearest = std::min(nearest, DistanceToTriangle(ray, corner(0), corner(1), corner(2)));
  }
  return nearest;
}

}  // namespace

std::optional<float> DistanceToBody(const SceneObject& object, const Ray& ray) {
  std::optional<float> nearest;
  for (const Ref<SkinnedRenderer>& body : object.GetAllBelow<SkinnedRenderer>())
    if (body->Mesh) nearest = std::min(nearest.value_or(PAST), DistanceTo(*body, ray));
  return nearest;
}

}  // namespace Engine
