#include "fx/paths/curve.h"

#include <algorithm>

#include "engine/core/error.h"

namespace Zal {

namespace {

bool AreSame(Vector3 one, Vector3 other) { return (one - other).Dot(one - other) < 1e-10f; }

}  // namespace

void SplineNode::SetPosition(Vector3 position) {
  if (AreSame(_position, position)) return;
  _position = position;
  Changed.Raise();
}

void SplineNode::SetDirection(Vector3 direction) {
  if (AreSame(_direction, direction)) return;
  _direction = direction;
  Changed.Raise();
}

void SplineNode::SetColour(const Engine::Colour& colour) {
  if (_colour == colour) return;
  _colour = colour;
  Changed.Raise();
}

CubicBezierCurve::CubicBezierCurve(Ptr<SplineNode> start, Ptr<SplineNode> end)
    : _start(std::move(start)), _end(std::move(end)) {
  Listen();
}

void CubicBezierCurve::ConnectStart(Ptr<SplineNode> node) {
  _start = std::move(node);
  Listen();
}

void CubicBezierCurve::ConnectEnd(Ptr<SplineNode> node) {
  _end = std::move(node);
  Listen();
}

void CubicBezierCurve::Listen() {
  _listeners.Clear();
  for (const auto& node : {_start, _end})
    _listeners.Add(node->Changed, this, &CubicBezierCurve::ComputePoints);
  ComputePoints();
}

Vector3 CubicBezierCurve::GetLocation(float time) const {
  const float t = Engine::Clamp01(time), u = 1 - t;
  return _start->Position() * (u * u * u) + _start->Direction() * (3 * u * u * t) +
         GetInverseDirection() * (3 * u * t * t) + _end->Position() * (t * t * t);
}

Vector3 CubicBezierCurve::GetTangent(float time) const {
  const float t = Engine::Clamp01(time), u = 1 - t;
  const Vector3 way = _start->Position() * (-u * u) + _start->Direction() * (3 * u * u - 2 * u) +
                      GetInverseDirection() * (2 * t - 3 * t * t) + _end->Position() * (t * t);
  return way.Normalised();
}

void CubicBezierCurve::ComputePoints() {
  _samples.clear();
  for (int i = 0; i <= STEP_COUNT; i++) {
    const float time = float(i) / STEP_COUNT;
    CurveSample sample{GetLocation(time), GetTangent(time)};
    if (i > 0)
      sample.Distance = _samples.back().Distance + (sample.Location - _samples.back().Location).Length();
    _samples.push_back(sample);
  }
  Changed.Raise();
}

CubicBezierCurve::CurveSample CubicBezierCurve::GetCurvePointAtDistance(float distance) const {
  const float wanted = Engine::Clamp(distance, 0, Length());
  const auto next = std::ranges::find_if(_samples, [&](const auto& one) { return one.Distance >= wanted; });
  if (next == _samples.end()) throw Engine::InvalidOperation("Can't find curve samples.");
  if (next == _samples.begin()) return *next;
  const CurveSample& last = next[-1];
  const float share = (wanted - last.Distance) / (next->Distance - last.Distance);
  return {Engine::Lerp(last.Location, next->Location, share),
          Engine::Lerp(last.Tangent, next->Tangent, share).Normalised(), wanted};
}

Quaternion CubicBezierCurve::GetRotationFromTangent(Vector3 tangent) {
  return tangent == Vector3() ? Quaternion() : Quaternion::LookRotation(tangent);
}

}  // namespace Zal
