#include "engine/rendering/renderer.h"

namespace Engine {

const std::vector<Ptr<Material>>& Renderer::Materials() {
  _own.resize(SharedMaterials.size());
  for (size_t i = 0; i < _own.size(); i++) {
    Ptr<Engine::Material>& drawn = SharedMaterials[i];
    if (drawn && drawn != _own[i]) drawn = _own[i] = New<Engine::Material>(*drawn);
  }
  return SharedMaterials;
}

Colour Renderer::Tint() const {
  const Engine::Material* material = SharedMaterials.empty() ? nullptr : SharedMaterials.front().Get();
  return material && material->Has(Engine::Material::MAIN_COLOUR) ? material->GetColour() : Colour();
}

Material& Renderer::Material() {
  if (SharedMaterials.empty()) SharedMaterials.push_back(New<Engine::Material>());
  return *Materials().front();
}

void Renderer::SetMaterial(Ptr<Engine::Material> material) {
  if (SharedMaterials.empty()) SharedMaterials.emplace_back();
  _own.resize(SharedMaterials.size());
  SharedMaterials.front() = _own.front() = std::move(material);
}

}  // namespace Engine
