#include "engine/rendering/material.h"

#include "engine/rendering/texture.h"

namespace Engine {

template <class T>
const T* Material::Find(std::string_view name) const {
  const auto place = _values.find(name);
  return place == _values.end() ? nullptr : std::get_if<T>(&place->second);
}

Material::TextureSlot& Material::Slot(std::string_view name) {
  if (!Find<TextureSlot>(name)) Set(name, TextureSlot());
  return std::get<TextureSlot>(_values.find(name)->second);
}

float Material::GetFloat(std::string_view name) const {
  const float* value = Find<float>(name);
  return value ? *value : 0;
}
Vector4 Material::GetVector(std::string_view name) const {
  const Vector4* value = Find<Vector4>(name);
  return value ? *value : Vector4();
}
Colour Material::GetColour(std::string_view name) const {
  const Vector4* value = Find<Vector4>(name);
  return value ? Colour{value->X, value->Y, value->Z, value->W} : Colour();
}

Ptr<Texture> Material::GetTexture(std::string_view name) const {
  const TextureSlot* slot = Find<TextureSlot>(name);
  return slot ? slot->Texture : nullptr;
}
Vector2 Material::TextureOffset(std::string_view name) const {
  const TextureSlot* slot = Find<TextureSlot>(name);
  return slot ? slot->Offset : Vector2();
}

void Material::SetTexture(std::string_view name, Ptr<Texture> texture) {
  Slot(name).Texture = std::move(texture);
}
void Material::SetTextureOffset(std::string_view name, Vector2 offset) { Slot(name).Offset = offset; }

}  // namespace Engine
