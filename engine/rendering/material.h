// How a surface is drawn: a shader's name and the values it is given. Materials are shared; a component that
// changes values of its own takes a copy first.
#pragma once
#include <string>

#include "engine/core/object.h"

namespace Engine {

class Material : public Object {
 public:
  Material() = default;
  explicit Material(std::string name) : Name(std::move(name)) {}

  std::string Name;
};

}  // namespace Engine
