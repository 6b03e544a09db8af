#include "engine/physics/physics.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/contains.h"
#include "engine/core/log.h"
#include "engine/physics/collider_presses.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

struct Bounds {
  Vector3 Least, Most;
};

// The box around a collider in the world. A turned box counts as the box around its corners.
Bounds BoundsOf(const Collider& collider) {
  const SceneObject& object = collider.Owner();
  if (collider.Shape == ColliderShape::Plane) {
    const float height = object.Position().Y;
    return {{-1e9f, height - 1e6f, -1e9f}, {1e9f, height, 1e9f}};
  }
  if (collider.Shape == ColliderShape::Sphere) {
    const Vector3 scale = object.Scale(), centre = object.ToWorld(collider.Centre);
    const float radius =
        collider.Size.X / 2 * std::max({std::fabs(scale.X), std::fabs(scale.Y), std::fabs(scale.Z)});
    return {centre - Vector3(radius, radius, radius), centre + Vector3(radius, radius, radius)};
  }
  Bounds bounds{{1e30f, 1e30f, 1e30f}, {-1e30f, -1e30f, -1e30f}};
  for (int corner = 0; corner < 8; corner++) {
    const Vector3 side(corner & 1 ? 0.5f : -0.5f, corner & 2 ? 0.5f : -0.5f, corner & 4 ? 0.5f : -0.5f);
    const Vector3 point = object.ToWorld(collider.Centre + collider.Size * side);
    bounds.Least = {std::min(bounds.Least.X, point.X), std::min(bounds.Least.Y, point.Y),
                    std::min(bounds.Least.Z, point.Z)};
    bounds.Most = {std::max(bounds.Most.X, point.X), std::max(bounds.Most.Y, point.Y),
                   std::max(bounds.Most.Z, point.Z)};
  }
  return bounds;
}

bool Overlap(const Bounds& a, const Bounds& b) {
  return a.Least.X <= b.Most.X && b.Least.X <= a.Most.X && a.Least.Y <= b.Most.Y && b.Least.Y <= a.Most.Y &&
         a.Least.Z <= b.Most.Z && b.Least.Z <= a.Most.Z;
}

Vector3 Nearest(const Bounds& bounds, Vector3 point) {
  return {Clamp(point.X, bounds.Least.X, bounds.Most.X), Clamp(point.Y, bounds.Least.Y, bounds.Most.Y),
          Clamp(point.Z, bounds.Least.Z, bounds.Most.Z)};
}

// The distance at which a ray enters a box, or none. A ray that begins inside hits at once.
std::optional<float> Enter(const Bounds& bounds, Vector3 origin, Vector3 direction) {
  float from = 0, to = 1e30f;
  const float origins[] = {origin.X, origin.Y, origin.Z},
              directions[] = {direction.X, direction.Y, direction.Z};
  const float least[] = {bounds.Least.X, bounds.Least.Y, bounds.Least.Z};
  const float most[] = {bounds.Most.X, bounds.Most.Y, bounds.Most.Z};
  for (int axis = 0; axis < 3; axis++) {
    if (std::fabs(directions[axis]) < 1e-12f) {
      if (origins[axis] < least[axis] || origins[axis] > most[axis]) return std::nullopt;
      continue;
    }
    const float first = (least[axis] - origins[axis]) / directions[axis];
    const float second = (most[axis] - origins[axis]) / directions[axis];
    from = std::max(from, std::min(first, second));
    to = std::min(to, std::max(first, second));
  }
  return from <= to ? std::optional(from) : std::nullopt;
}

// As a ray sees a collider: a turned box is no larger than it is.
std::optional<float> EnterCollider(const Collider& collider, Vector3 origin, Vector3 direction) {
  if (collider.Shape != ColliderShape::Box) return Enter(BoundsOf(collider), origin, direction);
  const SceneObject& object = collider.Owner();
  const Vector3 from = object.ToLocal(origin), half = collider.Size * 0.5f;
  return Enter({collider.Centre - half, collider.Centre + half}, from,
               object.ToLocal(origin + direction) - from);
}

template <class Call>
void Report(const Collider& collider, Call call) {
  for (const Ref<ICollisionListener>& listener : collider.Owner().GetAll<ICollisionListener>()) {
    try {
      if (listener) call(*listener);
    } catch (...) {
      LogError("Engine.Physics", collider.Path() + ": " + Describe(std::current_exception()));
    }
  }
}

// Whoever hears of it first may destroy the other one.
void TellOfTouch(const Ref<Collider>& own, const Ref<Collider>& other) {
  const Vector3 point = Nearest(BoundsOf(*other), own->Owner().ToWorld(own->Centre));
  const bool isTrigger = own->IsTrigger || other->IsTrigger;
  const Ref<Collider> pair[] = {own, other};
  for (int side = 0; side < 2; side++) {
    if (!pair[side]) continue;
    Report(*pair[side], [&](ICollisionListener& listener) {
      if (isTrigger) {
        listener.OnTriggerEntered(pair[1 - side]);
      } else {
        listener.OnCollisionBegan({pair[1 - side], point});
      }
    });
  }
}

void TellOfParting(Collider& own, Collider& other) {
  Report(own, [&](ICollisionListener& listener) { listener.OnTriggerLeft(Ref<Collider>(other)); });
  Report(other, [&](ICollisionListener& listener) { listener.OnTriggerLeft(Ref<Collider>(own)); });
}

}  // namespace

void Collider::OnEnabled() { GetWorld().Get<Physics>()._colliders.push_back(this); }
void Collider::OnDisabled() {
  Physics& physics = GetWorld().Get<Physics>();
  std::erase(physics._colliders, this);
  // It may come back, and another one may come to lie at its address: both touch anew.
  std::erase_if(physics._touches,
                [this](const Physics::Touch& touch) { return touch.first == this || touch.second == this; });
}
void Body::OnEnabled() { GetWorld().Get<Physics>()._bodies.push_back(this); }
void Body::OnDisabled() { std::erase(GetWorld().Get<Physics>()._bodies, this); }

Physics::Physics(World& world) : _world(world) {
  _listeners.Add(world.During(FramePhase::FixedStep), this, &Physics::Step);
  world.Get<ColliderPresses>();
}

std::vector<RayHit> Physics::CastRay(const Ray& ray, float farthest, uint32_t layers) const {
  std::vector<RayHit> hits;
  const Vector3 direction = ray.Direction.Normalised();
  for (Collider* collider : _colliders) {
    if (!(layers >> (collider->Owner().Layer & 31) & 1)) continue;
    const std::optional<float> distance = EnterCollider(*collider, ray.Origin, direction);
    if (distance && *distance <= farthest) hits.push_back({collider, ray.At(*distance), *distance});
  }
  std::stable_sort(hits.begin(), hits.end(),
                   [](const RayHit& a, const RayHit& b) { return a.Distance < b.Distance; });
  return hits;
}

std::vector<Ref<Collider>> Physics::Touching(const Collider& collider) const {
  std::vector<Ref<Collider>> touching;
  const Bounds bounds = BoundsOf(collider);
  for (Collider* other : _colliders) {
    if (other != &collider && Overlap(bounds, BoundsOf(*other))) touching.emplace_back(other);
  }
  return touching;
}

void Physics::Step() {
  for (Body* body : _bodies) {
    if (!body->IsKinematic) Move(*body, _world.Clock.FixedDelta);
  }
  ReportTouches();
}

void Physics::Move(Body& body, float seconds) {
  if (body.HasGravity) body.Velocity += Gravity * seconds;
  body.Velocity = body.Velocity * std::max(0.0f, 1 - body.Drag * seconds);
  body.AngularVelocity = body.AngularVelocity * std::max(0.0f, 1 - body.AngularDrag * seconds);
  SceneObject& object = body.Owner();
  object.SetPosition(object.Position() + body.Velocity * seconds);
  const float turn = body.AngularVelocity.Length() * seconds * 180 / std::numbers::pi_v<float>;
  if (turn > 0) object.SetRotation(Quaternion::AngleAxis(turn, body.AngularVelocity) * object.Rotation());
}

// Something that moves meets something else: each is told once, until they part.
void Physics::ReportTouches() {
  std::set<Touch> touches;
  std::vector<std::pair<Ref<Collider>, Ref<Collider>>> begun;
  for (const Body* body : _bodies) {
    for (const Ref<Collider>& own : body->Owner().GetAll<Collider>()) {
      if (!own->IsActiveAndEnabled()) continue;
      for (const Ref<Collider>& other : Touching(*own)) {
        if (&other->Owner() == &body->Owner()) continue;
        // One touch, whichever of two bodies is looked at.
        const auto [first, second] = std::minmax({own.Get(), other.Get()}, std::less());
        if (touches.emplace(first, second).second && !_touches.contains({first, second})) {
          begun.emplace_back(own, other);
        }
      }
    }
  }
  std::vector<Touch> ended;
  std::set_difference(_touches.begin(), _touches.end(), touches.begin(), touches.end(),
                      std::back_inserter(ended));
  _touches = std::move(touches);

  for (const auto& [own, other] : begun) {
    if (own && other) TellOfTouch(own, other);
  }
  for (const auto& [own, other] : ended) {
    // Either may be gone by now: only colliders that still exist are followed.
    const auto exists = [this](const Collider* collider) { return Contains(_colliders, collider); };
    if (exists(own) && exists(other) && (own->IsTrigger || other->IsTrigger)) TellOfParting(*own, *other);
  }
}

}  // namespace Engine
