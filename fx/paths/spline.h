// A path through a row of nodes, which may close into a loop. Times count nodes: at 1.5, one is midway between the second and
// the third. A moved node takes the curves beside it along, and bends them smoothly.
//
//   auto& path = object.Add<Spline>();
//   path.AddNode(New<SplineNode>(place, towards, colour));
//   traveller.LocalPosition = path.GetLocationAlongSplineAtDistance(metres);
#pragma once
#include "engine/scene/component.h"
#include "fx/paths/curve.h"

namespace Zal {

class Spline : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  const std::vector<Ptr<SplineNode>>& Nodes() const { return _nodes; }
  const std::vector<Ptr<CubicBezierCurve>>& GetCurves() const { return _curves; }
  float Length() const { return _length; }
  bool IsClosed() const { return _isClosed; }
  void SetClosed(bool isClosed);

  void AddNode(const Ptr<SplineNode>& node);
  // Not before the first one of an open path.
  void InsertNode(size_t index, const Ptr<SplineNode>& node);
  // Two have to stay.
  void RemoveNode(const Ptr<SplineNode>& node);
  // A short bend, to begin with; or a loop as wide as this.
  void Reset();
  void CreateClosedSpline(float size);

  size_t LastNodeIndex() const { return _isClosed ? _nodes.size() : _nodes.size() - 1; }
  size_t GetPreviousNodeIndex(size_t index) const;
  size_t GetNextNodeIndex(size_t index) const;

  Vector3 GetLocationAlongSpline(float time) const;
  Vector3 GetTangentAlongSpline(float time) const;
  Engine::Colour GetColorAlongSpline(float time) const;
  Vector3 GetLocationAlongSplineAtDistance(float distance) const { return PointAt(distance).Location; }
  Vector3 GetTangentAlongSplineAtDistance(float distance) const { return PointAt(distance).Tangent; }

  // Smooths the path there.
  void MoveNode(size_t index, Vector3 position);
  size_t ChangedNodeIndex() const { return _changedNodeIndex; }

  // How far a node's direction reaches towards the next node, and how much it rises.
  float ControlPointParameterForward = 0.1f, ControlPointParameterUpward = 0;

  Engine::Event<> NodeCountChanged, CurveChanged;

 private:
  size_t GetNodeIndexForTime(float time) const;
  CubicBezierCurve::CurveSample PointAt(float distance) const;
  void ReCreateCurves();
  void UpdateLength();
  void SetNodeDirection(size_t index);

  std::vector<Ptr<SplineNode>> _nodes;
  std::vector<Ptr<CubicBezierCurve>> _curves;  // each from the node of its number
  float _length = 0;
  bool _isClosed = false;
  size_t _changedNodeIndex = 0;
};

}  // namespace Zal
