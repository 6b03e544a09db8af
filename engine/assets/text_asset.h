// A text, or any other bytes, that comes with the client or in a bundle.
#pragma once
#include <string>

#include "engine/core/object.h"

namespace Engine {

class TextAsset : public Object {
 public:
  TextAsset() = default;
  TextAsset(std::string name, std::string text) : Name(std::move(name)), Text(std::move(text)) {}

  std::string Name;
  std::string Text;
};

}  // namespace Engine
