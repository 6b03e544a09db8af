#include "engine/scene/template.h"
#include "map/world/map_theme.h"

namespace Zal {

using Engine::Hex;

void DefineMapThemes(Engine::World& world) {
  const auto define = [&world](const char* name, std::vector<MapTheme::Tint> tints) {
    world.Get<Engine::Templates>().Define(
        name, [tints](Engine::SceneObject& root) { root.Add<MapTheme>().Tints = tints; });
  };
  define("TownMap", {});
  // Snow lies wherever nobody clears it away, and ponds are frozen.
  define("WinterMap", {{"snow", Hex(0xFFFFFF), 1},
                       {"ground", Hex(0xEAF2FB), 0.92f},
                       {"park", Hex(0xF2F7FD), 0.94f},
                       {"forest", Hex(0x8FB3A6), 0.4f},
                       {"street", Hex(0xC9D3DF), 0.8f},
                       {"main street", Hex(0xD3D0CC), 0.8f},
                       {"kerb", Hex(0xAEBBC9), 0.8f},
                       {"water", Hex(0xB5DDF2), 0.8f}});
  define("AutumnMap",
         {{"forest", Hex(0xE5892C), 0.8f}, {"park", Hex(0xC9B04E), 0.6f}, {"ground", Hex(0xD6BE74), 0.45f}});
  define("HalloweenMap",
         {{"forest", Hex(0xDB5F1C), 0.85f}, {"park", Hex(0x8A6FA8), 0.5f}, {"roof", Hex(0x5E3C86), 0.55f}});
  define("BlossomMap", {{"forest", Hex(0xF9A6CB), 0.85f}, {"park", Hex(0xBCE48C), 0.5f}});
  define("SummerMap",
         {{"park", Hex(0xE2D479), 0.45f}, {"ground", Hex(0xEAD993), 0.5f}, {"water", Hex(0x2FD3E4), 0.5f}});
  // Red roofs and golden main streets
  define(
      "FestivalMap",
      {{"roof", Hex(0xE0383C), 0.7f}, {"main street", Hex(0xFFC52E), 0.6f}, {"kerb", Hex(0xE88A3A), 0.5f}});
}

}  // namespace Zal
