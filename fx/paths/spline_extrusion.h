// Draws a ribbon along the path on the same object, in the colours of its nodes. When the path changes, the next frame draws it
// anew.
#pragma once
#include "engine/rendering/mesh_renderer.h"
#include "fx/paths/spline.h"

namespace Zal {

class SplineExtrusion : public Engine::Component {
 public:
  struct OrientedPoint {
    Vector3 Position;
    Quaternion Rotation;
    Engine::Colour Colour;
    float Scale = 1;
    float UvModifier = 0;  // how far along the picture it is
  };
  void Describe(Engine::Fields& fields) override;

  // Half of it.
  void SetShapeWidth(float width);
  void SetScales(float startScale, float endScale);
  void SetInterpolation(float pointsPerSegment);

  // From node to node; the end itself is left out.
  std::vector<OrientedPoint> GetPath(float start, float end) const;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void GenerateMesh();

  Engine::Ref<Spline> _spline;
  Engine::Ref<Engine::MeshRenderer> _renderer;
  float _width = 1, _startScale = 1, _endScale = 1;
  float _interpolation = 10;  // points from node to node
  float _textureScale = 1;
  bool _inverseUV = false, _warpUVOnMainNodes = true;  // the picture begins anew at each node
  bool _toRegenerate = true;
};

}  // namespace Zal
