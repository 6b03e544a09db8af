// The world's bodies: moves them in fixed steps, reports what touches, and answers what a ray hits. It starts
// by itself with the first collider or body.
#pragma once
#include <optional>
#include <set>
#include <vector>

#include "engine/core/listeners.h"
#include "engine/math/ray.h"
#include "engine/physics/collider.h"

namespace Engine {

struct RayHit {
  Ref<Engine::Collider> Collider;
  Vector3 Point;
  float Distance = 0;
};

class Physics {
 public:
  explicit Physics(World& world);

  Vector3 Gravity{0, -9.81f, 0};

  // All colliders that a ray passes through, the nearest first. Layers are a bit mask of SceneObject::Layer.
  std::vector<RayHit> CastRay(const Ray& ray, float farthest = 1e9f, uint32_t layers = ~0u) const;
  std::vector<Ref<Collider>> Touching(const Collider& collider) const;

 private:
  friend class Body;
  friend class Collider;
  using Touch = std::pair<Collider*, Collider*>;
  void Step();
  void Move(Body& body, float seconds);
  void ReportTouches();

  World& _world;
  Listeners _listeners;
  // The active ones.
  std::vector<Collider*> _colliders;
  std::vector<Body*> _bodies;
  std::set<Touch> _touches;
};

}  // namespace Engine
