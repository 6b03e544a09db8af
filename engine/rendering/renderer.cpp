#include "engine/rendering/renderer.h"

namespace Engine {

const std::vector<Ptr<Material>>& Renderer::Materials() {
  if (_own.size() != SharedMaterials.size()) {
    _own.clear();
    for (const Ptr<Engine::Material>& shared : SharedMaterials) {
      _own.push_back(shared ? New<Engine::Material>(*shared) : nullptr);
    }
  }
  return _own;
}

Material& Renderer::Material() {
  if (SharedMaterials.empty()) SharedMaterials.push_back(New<Engine::Material>());
  return *Materials().front();
}

void Renderer::SetMaterial(Ptr<Engine::Material> material) {
  Materials();
  if (_own.empty()) {
    SharedMaterials.push_back(material);
    _own.push_back(std::move(material));
  } else {
    _own.front() = std::move(material);
  }
}

}  // namespace Engine
