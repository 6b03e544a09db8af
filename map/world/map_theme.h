// What the map is dressed in for an occasion: some of the town's colours. The radar settings name the template of the
// usual theme (MapTemplate) and those for live events (MapTemplateOverride).
//
//   world.Get<Engine::Templates>().Define("WinterMap", …);   // one more: see map_themes.cpp
#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "map/town/town.h"

namespace Zal {

class MapTheme : public Engine::Component {
 public:
  // By day, and how much of it a layer takes on.
  struct Tint {
    std::string_view Layer;
    Engine::Colour Colour;
    float Share;
  };
  std::vector<Tint> Tints;

  // A layer of this colour in the theme. In the dark, a season is as dark as the rest.
  Engine::Colour Paint(std::string_view layer, const Engine::Colour& colour) const;

  // For the running live event that dresses the map up, or else the usual one. None when nobody defines it.
  static Engine::Ref<MapTheme> Current();
  // The town's at this time of the day, where the map lies, in the current theme.
  static TownColours CurrentColours();
};

void DefineMapThemes(Engine::World& world);

}  // namespace Zal
