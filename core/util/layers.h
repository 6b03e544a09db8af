// The names of the layers that scene objects are on: what cameras and rays take in or leave out.
#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

namespace Zal {

class Layers {
 public:
  // The number that SceneObject::Layer holds, from 0 to 31; none for a name that isn't a layer's.
  static std::optional<int32_t> Find(std::string_view name);
};

}  // namespace Zal
