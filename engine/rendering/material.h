// How a surface is drawn: a shader's name and the values it is given, by their names. Materials are shared; a
// component that changes values of its own takes a copy first, which has all of them.
#pragma once
#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <variant>

#include "engine/core/ptr.h"
#include "engine/math/vector.h"
#include "engine/rendering/forward.h"

namespace Engine {

// A way to draw surfaces, known by its name alone.
class Shader : public Object {
 public:
  Shader() = default;
  explicit Shader(std::string name) : Name(std::move(name)) {}

  std::string Name;
};

class Material : public Object {
 public:
  Material() = default;
  explicit Material(std::string name, std::string shader = "")
      : Name(std::move(name)), Shader(std::move(shader)) {}

  static constexpr std::string_view MAIN_COLOUR = "_Color";
  static constexpr std::string_view MAIN_TEXTURE = "_MainTex";

  std::string Name;
  std::string Shader;
  // Kept as the data has it: what is nearer is seen, whatever this says.
  int32_t RenderQueue = 2000;

  // Whether a value of this name was ever set.
  bool Has(std::string_view name) const { return _values.contains(name); }

  // A value that was never set, or is of another kind, reads as zero, white or none.
  float GetFloat(std::string_view name) const;
  Vector4 GetVector(std::string_view name) const;
  // Colours are vectors to a shader: each can be read as the other.
  Colour GetColour(std::string_view name = MAIN_COLOUR) const;
  Ptr<Texture> GetTexture(std::string_view name = MAIN_TEXTURE) const;
  // Which point of the texture is seen in the lower left corner, as fractions of its size.
  Vector2 TextureOffset(std::string_view name = MAIN_TEXTURE) const;

  void SetFloat(std::string_view name, float value) { Set(name, value); }
  void SetVector(std::string_view name, Vector4 value) { Set(name, value); }
  void SetColour(std::string_view name, Colour value) {
    SetVector(name, {value.R, value.G, value.B, value.A});
  }
  void SetTexture(std::string_view name, Ptr<Texture> texture);
  void SetTextureOffset(std::string_view name, Vector2 offset);

  // Variants of the shader that are switched on.
  std::set<std::string, std::less<>> Keywords;

 private:
  struct TextureSlot {
    Ptr<Engine::Texture> Texture;
    Vector2 Offset;
  };
  using Value = std::variant<float, Vector4, TextureSlot>;

  template <class T>
  const T* Find(std::string_view name) const;
  void Set(std::string_view name, Value value) {
    _values.insert_or_assign(std::string(name), std::move(value));
  }
  TextureSlot& Slot(std::string_view name);

  std::map<std::string, Value, std::less<>> _values;
};

}  // namespace Engine
