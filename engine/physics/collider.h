// Bodies and colliders as plain state that can be read back: enough for what flies, is touched, pressed or
// aimed at.
#pragma once
#include <string>

#include "engine/scene/component.h"

namespace Engine {

enum class ColliderShape { Sphere, Box, Plane };

class Collider : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_shape", Shape);
    fields("_center", Centre);
    fields("_size", Size);
    fields("_isTrigger", IsTrigger);
  }

  ColliderShape Shape = ColliderShape::Box;
  Vector3 Centre;
  // The edges of a box; a sphere's diameter in X. A plane is endless, level with the object, and faces up.
  Vector3 Size{1, 1, 1};
  // Touches with a trigger are told as entering and leaving, others as collisions. Nothing stops a body.
  bool IsTrigger = false;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
};

// Moves its object by its velocity and the pull of the ground, in fixed steps.
class Body : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_drag", Drag);
    fields("_angularDrag", AngularDrag);
    fields("_useGravity", HasGravity);
    fields("_isKinematic", IsKinematic);
  }

  float Drag = 0, AngularDrag = 0.05f;
  bool HasGravity = true;
  // Moved by code alone.
  bool IsKinematic = false;
  Vector3 Velocity;
  Vector3 AngularVelocity;  // radians a second

 private:
  void OnEnabled() override;
  void OnDisabled() override;
};

struct Contact {
  Ref<Collider> Other;
  Vector3 Point;
};

// What components implement to hear of touches between their object's collider and another. One of the two needs a
// Body.
class ICollisionListener {
 public:
  virtual ~ICollisionListener() = default;
  virtual void OnCollisionBegan(const Contact&) {}
  virtual void OnTriggerEntered(const Ref<Collider>&) {}
  virtual void OnTriggerLeft(const Ref<Collider>&) {}
};

// What components implement to hear of a finger or mouse on their object's collider, where no interface
// element lies over it.
class IPressListener {
 public:
  virtual ~IPressListener() = default;
  virtual void OnPressed() {}
  // In each frame until the press ends, wherever the pointer is.
  virtual void OnDragged() {}
  // The press ended about where it began: a finger that has moved on turns the view, or does something else.
  virtual void OnClicked() {}
};

}  // namespace Engine
