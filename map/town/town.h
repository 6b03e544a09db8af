// A made-up town that covers the earth: streets, houses, parks and ponds, the same at a place each time and for
// everybody. It stands in for the streets of the real world, which nothing tells.
//
// Each tile of web maps at one zoom is a block between streets. Nothing is stored: its numbers decide what is on
// it.
#pragma once
#include <array>
#include <string_view>

#include "data/records/map/map_tiles.h"
#include "engine/rendering/mesh.h"

namespace Zal {

// What the town and the sky over it are painted in.
struct TownColours {
  Engine::Colour Ground, Street, MainStreet, Kerb, Park, Water, Wall, Roof, Tree, Sky, Haze;
  Engine::Colour Window;  // where nobody is in
  // Of the other windows, and of lamps. In the dark it's brighter than anything that the sun shines on.
  Engine::Colour Light;
  Engine::Colour Glow;  // on the ground below a lamp
  Engine::Colour Snow;  // on roofs and trees; there is as much as can be seen of it

  static const TownColours DAWN, DAY, DUSK, NIGHT;

  // What is painted in one colour, by the name under which looks and themes speak of it.
  struct Layer {
    std::string_view Name;
    Engine::Colour TownColours::* Colour;
  };
  static const std::array<Layer, 13> LAYERS;
};

// Nothing high stands around the way from an eye to what it looks at. The town's map follows the one of its world, from
// which close-ups ask for it: world.Get<Clearing>().
struct Clearing {
  Engine::Vector3 Eye, Target;
  float Radius = 0;  // 0: there is none

  bool Holds(Engine::Vector3 place, float margin = 0) const;
  Clearing MovedBy(Engine::Vector3 way) const { return {Eye + way, Target + way, Radius}; }
  bool operator==(const Clearing&) const = default;
};

enum class TownBlock { Houses, Park, Pond };

// What stands on a block, as a model of its own. Its foot is the model's origin.
struct TownThing {
  Engine::Vector3 Foot;
  Engine::Ptr<Engine::Mesh> Model;
};

struct Town {
  static constexpr int32_t ZOOM = 18;

  static TownBlock KindOf(const MapTile& tile);
  // A point between the streets around the block, by its share of the way to the east and to the north: X and Z from the
  // tile's south-western corner, in sides of the tile. Houses begin at shares of about 0.18 from each street.
  static Engine::Vector3 PointIn(const MapTile& tile, float east, float north);
  // A model of the block, whose south-western corner is the middle. X leads to the east and Z to the north. The
  // side is the tile's length on the ground.
  static Engine::Ptr<Engine::Mesh> Build(const MapTile& tile, float side, const TownColours& colours,
                                         const Clearing& clearing = {});
  // The ground, with hedges and fountains. Houses, trees, stalls and lamps come apart, for those who move them.
  static Engine::Ptr<Engine::Mesh> BuildApart(const MapTile& tile, float side, const TownColours& colours,
                                              std::vector<TownThing>& things);
};

}  // namespace Zal
