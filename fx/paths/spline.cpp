#include "fx/paths/spline.h"

#include <algorithm>

#include "engine/core/error.h"

namespace Zal {

using Engine::New;

void Spline::Describe(Engine::Fields& fields) {
  fields("_isClosed", _isClosed);
  fields("_controlPointParameterForward", ControlPointParameterForward);
  fields("ControlPointParameterUpward", ControlPointParameterUpward);
}

// --- Nodes

void Spline::SetClosed(bool isClosed) {
  _isClosed = isClosed;
  ReCreateCurves();
}

void Spline::AddNode(const Ptr<SplineNode>& node) {
  _nodes.push_back(node);
  ReCreateCurves();
}

void Spline::InsertNode(size_t index, const Ptr<SplineNode>& node) {
  if ((index == 0 && !_isClosed) || index > _nodes.size())
    throw Engine::ArgumentError("A path doesn't take a node there.");
  _nodes.insert(_nodes.begin() + std::ptrdiff_t(index), node);
  ReCreateCurves();
}

void Spline::RemoveNode(const Ptr<SplineNode>& node) {
  if (_nodes.size() < 3)
    throw Engine::InvalidOperation("Can't remove the node because a spline needs at least 2 Nodes.");
  std::erase(_nodes, node);
  ReCreateCurves();
}

void Spline::Reset() {
  _nodes = {New<SplineNode>(Vector3(50, 0, 0), Vector3(75, 10, 0)),
            New<SplineNode>(Vector3(100, 0, 0), Vector3(125, -10, 0))};
  ReCreateCurves();
}

void Spline::CreateClosedSpline(float size) {
  constexpr float BULGE = 0.666667f;
  _nodes = {New<SplineNode>(Vector3(), Vector3(0, 0, BULGE * size)),
            New<SplineNode>(Vector3(size, 0, 0), Vector3(size, 0, -BULGE * size))};
  SetClosed(true);
}

void Spline::ReCreateCurves() {
  _listeners.Clear();
  _curves.clear();
  for (size_t i = 0; i + 1 < _nodes.size() + (_isClosed ? 1 : 0); i++) {
    _curves.push_back(New<CubicBezierCurve>(_nodes[i], _nodes[GetNextNodeIndex(i)]));
    _listeners.Add(_curves.back()->Changed, this, &Spline::UpdateLength);
  }
  NodeCountChanged.Raise();
  UpdateLength();
}

void Spline::UpdateLength() {
  _length = 0;
  for (const auto& curve : _curves) _length += curve->Length();
  CurveChanged.Raise();
}

size_t Spline::GetPreviousNodeIndex(size_t index) const {
  if (index > 0) return index - 1;
  return _isClosed ? _nodes.size() - 1 : 0;
}

size_t Spline::GetNextNodeIndex(size_t index) const {
  if (index + 1 < _nodes.size()) return index + 1;
  return _isClosed ? 0 : _nodes.size() - 1;
}

void Spline::MoveNode(size_t index, Vector3 position) {
  _changedNodeIndex = index;
  _nodes.at(index)->SetPosition(position);
  for (const size_t near : {index, GetNextNodeIndex(index), GetPreviousNodeIndex(index)})
    SetNodeDirection(near);
}

// Between its neighbours, so that the path has no kink there.
void Spline::SetNodeDirection(size_t index) {
  const Vector3 way =
      _nodes[GetNextNodeIndex(index)]->Position() - _nodes[GetPreviousNodeIndex(index)]->Position();
  _nodes[index]->SetDirection(_nodes[index]->Position() + way * ControlPointParameterForward +
                              Vector3(0, ControlPointParameterUpward, 0));
}

// --- On the way

size_t Spline::GetNodeIndexForTime(float time) const {
  const size_t last = _nodes.size() - 1;
  if (time < 0 || time > float(LastNodeIndex()) || _curves.empty()) {
    throw Engine::ArgumentError("Time must be between 0 and last node index (" + std::to_string(last) +
                                "). Given time was " + std::to_string(time) + ".");
  }
  return std::min(size_t(time), _curves.size() - 1);
}

Vector3 Spline::GetLocationAlongSpline(float time) const {
  const size_t index = GetNodeIndexForTime(time);
  return _curves[index]->GetLocation(time - float(index));
}

Vector3 Spline::GetTangentAlongSpline(float time) const {
  const size_t index = GetNodeIndexForTime(time);
  return _curves[index]->GetTangent(time - float(index));
}

Engine::Colour Spline::GetColorAlongSpline(float time) const {
  const size_t index = GetNodeIndexForTime(time);
  return Engine::Lerp(_nodes[index]->Colour(), _nodes[GetNextNodeIndex(index)]->Colour(),
                      time - float(index));
}

CubicBezierCurve::CurveSample Spline::PointAt(float distance) const {
  float left = Engine::Clamp(distance, 0, _length);
  for (const auto& curve : _curves) {
    if (left <= curve->Length() || curve == _curves.back()) return curve->GetCurvePointAtDistance(left);
    left -= curve->Length();
  }
  throw Engine::InvalidOperation("A path without curves leads nowhere.");
}

}  // namespace Zal
