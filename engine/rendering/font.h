// A font that texts are set in, known by its name.
#pragma once
#include <string>

#include "engine/core/object.h"

namespace Engine {

class Font : public Object {
 public:
  Font() = default;
  explicit Font(std::string name) : Name(std::move(name)) {}

  std::string Name;
};

}  // namespace Engine
