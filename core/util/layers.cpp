/*
 * Turns a layer's name into its place in a fixed table, comparing case as well.
 */
#include "core/util/layers.h"

#include <algorithm>
#include <array>

namespace Zal {

std::optional<int32_t> Layers::Find(std::string_view name) {
  // The order is the number: "UI" is 1, so a name put before it would shift it.
  static constexpr std::array<std::string_view, 5> NAMES = {"Default", "UI", "Hidden", "Enviro",
                                                            "RenderTexture"};
  const auto place = std::find(NAMES.begin(), NAMES.end(), name);
  if (place == NAMES.end()) return std::nullopt;
  return static_cast<int32_t>(place - NAMES.begin());
}

}  // namespace Zal
