// A model as a part of the interface, turned as it should be seen and as big as its rectangle.
#pragma once
#include "engine/interface/mesh_graphic.h"
#include "engine/math/quaternion.h"
#include "engine/rendering/mesh.h"

namespace Zal {

class UIMesh : public Engine::MeshGraphic {
 public:
  enum class Pivot { Mesh, Center };
  enum class ZScaleMode { UseX, UseY, UseAverage };
  struct Options {
    void Describe(Engine::Fields& fields);
    Pivot PivotMode = Pivot::Mesh;
    // How deep a mesh is that doesn't keep its proportions.
    UIMesh::ZScaleMode ZScaleMode = UIMesh::ZScaleMode::UseAverage;
    Engine::Vector3 Rotation;  // in degrees
    bool PreserveAspect = true;
  };
  void Describe(Engine::Fields& fields) override;

  Options MeshOptions;
  // Otherwise the graphic's colour is that of the whole mesh.
  bool UseMeshColors = false;
  void SetMesh(Engine::Ptr<Engine::Mesh> mesh) { _mesh = std::move(mesh), RebuildMesh(); }
  const Engine::Ptr<Engine::Mesh>& Mesh() const { return _mesh; }
  void RebuildMesh();

 private:
  void OnCreated() override { RebuildMesh(); }
  void OnLateFrame() override;
  void Fit(std::vector<Engine::Vector3>& places) const;

  Engine::Ptr<Engine::Mesh> _mesh;
  Engine::Vector2 _builtSize;
  Engine::Colour _lastColor;
};

}  // namespace Zal
