// One piece of a path: a smooth curve from one node to the next. It follows its nodes when they move.
#pragma once
#include <vector>

#include "engine/core/listeners.h"
#include "engine/core/object.h"
#include "engine/math/quaternion.h"

namespace Zal {

using Engine::Colour;
using Engine::Ptr;
using Engine::Quaternion;
using Engine::Vector3;

// A place on a path. The direction is a place, too: towards it, the path leaves the node.
class SplineNode : public Engine::Object {
 public:
  SplineNode(Vector3 position, Vector3 direction, Colour colour = {})
      : _position(position), _direction(direction), _colour(colour) {}

  Vector3 Position() const { return _position; }
  Vector3 Direction() const { return _direction; }
  const Engine::Colour& Colour() const { return _colour; }
  // What is there already changes nothing.
  void SetPosition(Vector3 position);
  void SetDirection(Vector3 direction);
  void SetColour(const Engine::Colour& colour);

  Engine::Event<> Changed;

 private:
  Vector3 _position, _direction;
  Engine::Colour _colour;
};

class CubicBezierCurve : public Engine::Object {
 public:
  static constexpr int STEP_COUNT = 30;
  struct CurveSample {
    Vector3 Location, Tangent;
    float Distance = 0;  // along the curve, from its start
  };

  CubicBezierCurve(Ptr<SplineNode> start, Ptr<SplineNode> end);
  void ConnectStart(Ptr<SplineNode> node);
  void ConnectEnd(Ptr<SplineNode> node);

  float Length() const { return _samples.back().Distance; }
  // The time runs from 0 to 1.
  Vector3 GetLocation(float time) const;
  Vector3 GetTangent(float time) const;
  CurveSample GetCurvePointAtDistance(float distance) const;
  static Quaternion GetRotationFromTangent(Vector3 tangent);

  // After each change of its nodes, also of their colours.
  Engine::Event<> Changed;

 private:
  // Where it comes from when it reaches its end.
  Vector3 GetInverseDirection() const { return _end->Position() * 2 - _end->Direction(); }
  void Listen();
  void ComputePoints();

  Ptr<SplineNode> _start, _end;
  std::vector<CurveSample> _samples;
  Engine::Listeners _listeners;
};

}  // namespace Zal
