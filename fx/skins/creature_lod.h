// Draws creatures with less detail the farther they are from a camera: with a lighter mesh of the same skeleton, and
// with fewer layers of fur. Distances that are crossed change the level; nothing else costs more than measuring them.
#pragma once
#include <array>

#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_renderer.h"

namespace Zal {

enum class LodLevel { Invalid = -1, LOD0, LOD1, LOD2 };

// What both kinds share: the camera, which is the one that the player looks through unless another is named, and the fur's
// shaders as the device can draw them.
class CreatureLodBase : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  bool CanUpdate() const { return _canUpdate; }

  static constexpr std::string_view PLAYER_CAMERA = "PlayerCamera";
  std::string CameraName{PLAYER_CAMERA};
  float DistanceLOD1 = 90, DistanceLOD2 = 135;
  int32_t RenderQueue = 2000;

 protected:
  bool FindCamera();
  // Holograms keep theirs. Answers whether the level may change the fur from now on.
  bool PrepareFur(Engine::Renderer& renderer);
  void ApplyFur(LodLevel level) const;
  LodLevel LevelForDistance() const;

  Engine::Ref<Engine::Camera> _camera;
  Engine::Ref<Engine::Renderer> _furred;
  std::array<std::string, 3> _shaders;  // by level
  LodLevel _lodLevel = LodLevel::Invalid;
  bool _canUpdate = false;
};

class CreatureLOD : public CreatureLodBase {
 public:
  void Describe(Engine::Fields& fields) override;
  // The holders only have the two meshes, with their bones.
  void SetParts(Engine::SkinnedRenderer& creature, Engine::SkinnedRenderer& detailed,
                Engine::SkinnedRenderer& light, Engine::SceneObject& bones, bool hasFur = false) {
    _creatureMeshRenderer = creature;
    _lod0MeshRenderer = detailed;
    _lod1MeshRenderer = light;
    _boneRoot = bones;
    _hasFurShader = hasFur;
  }

 private:
  void OnFirstFrame() override;
  void OnFrame() override;
  void SwapMesh(const Engine::SkinnedRenderer& holder);

  Engine::Ref<Engine::SkinnedRenderer> _creatureMeshRenderer, _lod0MeshRenderer, _lod1MeshRenderer;
  Engine::Ref<Engine::SceneObject> _boneRoot;
  bool _hasFurShader = false;
};

class CreatureFurLOD : public CreatureLodBase {
 public:
  CreatureFurLOD() {
    DistanceLOD1 = 50;
    DistanceLOD2 = 100;
    RenderQueue = 2500;
  }
  void Describe(Engine::Fields& fields) override;
  void SetSkin(Engine::SkinnedRenderer& skin) { _meshRenderer = skin; }

  // The next frame puts the shader on again.
  void Reset() { _lodLevel = LodLevel::Invalid; }
  // Also for whoever has changed the camera's name.
  void Begin();

 private:
  void OnFirstFrame() override { Begin(); }
  void OnFrame() override;

  Engine::Ref<Engine::SkinnedRenderer> _meshRenderer;
};

}  // namespace Zal
