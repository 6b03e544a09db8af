#include "fx/skins/creature_lod.h"

#include <unordered_map>

#include "content/bundles/asset_bundle_manager.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/global_creature_visual_data.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

// Up to which level of shaders devices draw fur with fewer layers.
constexpr int32_t OPEN_GLES_20 = 30, LOW = 35, MEDIUM = 45;

std::string Load(const GlobalCreatureVisualData::ShaderLink& link) {
  const auto shader = AssetBundleManager::Instance().LoadAssetSync<Engine::Shader>(link.Get());
  return shader ? shader->Name : "";
}

std::array<std::string, 3> ShadersFor(int32_t level, const GlobalCreatureVisualData& visuals) {
  const std::string plain = Load(visuals.DefaultShader);
  if (level <= OPEN_GLES_20) return {plain, plain, plain};
  const std::string two = Load(visuals.FurShader2);
  if (level <= LOW) return {two, plain, plain};
  const std::string five = Load(visuals.FurShader5);
  if (level <= MEDIUM) return {five, two, plain};
  return {Load(visuals.FurShader10), five, two};
}

}  // namespace

// --- What both share

void CreatureLodBase::Describe(Engine::Fields& fields) {
  fields("CameraName", CameraName);
  fields("DistanceLOD1", DistanceLOD1);
  fields("DistanceLOD2", DistanceLOD2);
  fields("RenderQueue", RenderQueue);
}

bool CreatureLodBase::FindCamera() {
  _camera = nullptr;
  for (const auto& camera : GetWorld().FindAll<Engine::Camera>()) {
    if (!CameraName.empty() && camera->Name() == CameraName) _camera = camera;
  }
  if (!_camera && CameraName == PLAYER_CAMERA) _camera = Engine::Camera::Main(GetWorld());
  if (!_camera) LogWrapper::LogError("There is no camera \"" + CameraName + "\" to measure detail from.");
  return bool(_camera);
}

bool CreatureLodBase::PrepareFur(Engine::Renderer& renderer) {
  const auto visuals = GetConfiguration<GlobalCreatureVisualData>();
  const bool isHologram =
      !renderer.SharedMaterials.empty() && Engine::Contains(renderer.SharedMaterials.front()->Name, "_Holo");
  if (renderer.SharedMaterials.empty() || isHologram || !visuals || !AssetBundleManager::IsValid()) {
    LogWrapper::Log("The fur of " + Name() + " keeps its shader.");
    return false;
  }
  _furred = renderer;
  const int32_t shaderLevel = GetWorld().Get<Engine::Device>().Identity.GraphicsShaderLevel;
  _shaders = ShadersFor(shaderLevel, *visuals);
  if (shaderLevel > OPEN_GLES_20) return true;
  ApplyFur(LodLevel::LOD0);
  return false;
}

void CreatureLodBase::ApplyFur(LodLevel level) const {
  // A shader that can't be loaded changes nothing.
  if (!_furred || _shaders[size_t(level)].empty()) return;
  Engine::Material& material = _furred->Material();
  material.Shader = _shaders[size_t(level)];
  material.RenderQueue = RenderQueue;
}

LodLevel CreatureLodBase::LevelForDistance() const {
  const float distance = (_camera->Owner().Position() - Owner().Position()).Length();
  return distance > DistanceLOD2 ? LodLevel::LOD2 : distance > DistanceLOD1 ? LodLevel::LOD1 : LodLevel::LOD0;
}

// --- Mesh and fur

void CreatureLOD::Describe(Engine::Fields& fields) {
  CreatureLodBase::Describe(fields);
  fields("CreatureMeshRenderer", _creatureMeshRenderer, Engine::LeftEmpty{});
  fields("LOD0MeshRenderer", _lod0MeshRenderer, Engine::LeftEmpty{});
  fields("LOD1MeshRenderer", _lod1MeshRenderer, Engine::LeftEmpty{});
  fields("BoneRoot", _boneRoot, Engine::LeftEmpty{});
  fields("HasFurShader", _hasFurShader);
}

void CreatureLOD::OnFirstFrame() {
  _lodLevel = LodLevel::LOD0;
  if (!FindCamera()) return;
  if (!_creatureMeshRenderer || !_lod0MeshRenderer || !_lod1MeshRenderer || !_boneRoot) {
    return LogWrapper::LogError("A mesh or the bones are missing: " + Name() + " keeps its detail.");
  }
  _canUpdate = !_hasFurShader || PrepareFur(*_creatureMeshRenderer);
}

void CreatureLOD::OnFrame() {
  if (!_canUpdate || !_camera) return;
  // Without fur, there are two levels only.
  const LodLevel level = _hasFurShader ? LevelForDistance() : std::min(LevelForDistance(), LodLevel::LOD1);
  if (level == _lodLevel) return;
  const LodLevel previous = std::exchange(_lodLevel, level);
  if (_hasFurShader) ApplyFur(level);
  if (level == LodLevel::LOD0) {
    SwapMesh(*_lod0MeshRenderer);
  } else if (previous == LodLevel::LOD0) {
    SwapMesh(*_lod1MeshRenderer);
  }
}

// The holder's bones are those of the same names in the creature's own skeleton.
void CreatureLOD::SwapMesh(const Engine::SkinnedRenderer& holder) {
  std::unordered_map<std::string, Engine::Ref<Engine::SceneObject>> bones;
  const std::function<void(Engine::SceneObject&)> add = [&](Engine::SceneObject& bone) {
    bones[bone.Name()] = bone;
    for (Engine::SceneObject* child : bone.Children()) add(*child);
  };
  add(*_boneRoot);
  _creatureMeshRenderer->Mesh = holder.Mesh;
  _creatureMeshRenderer->Bones.clear();
  for (const auto& bone : holder.Bones) {
    const auto own = bone ? bones.find(bone->Name()) : bones.end();
    _creatureMeshRenderer->Bones.push_back(own == bones.end() ? nullptr : own->second);
  }
}

// --- Only fur

void CreatureFurLOD::Describe(Engine::Fields& fields) {
  CreatureLodBase::Describe(fields);
  fields("MeshRenderer", _meshRenderer, Engine::LeftEmpty{});
}

void CreatureFurLOD::Begin() {
  _canUpdate = false;
  const bool hasCamera = FindCamera();
  if (!_meshRenderer || !PrepareFur(*_meshRenderer)) return;
  _canUpdate = hasCamera;
  if (!hasCamera) ApplyFur(LodLevel::LOD2);
}

void CreatureFurLOD::OnFrame() {
  if (!_canUpdate || !_camera) return;
  const LodLevel level = LevelForDistance();
  if (level != std::exchange(_lodLevel, level)) ApplyFur(level);
}

}  // namespace Zal
