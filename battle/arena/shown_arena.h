// What players see of an arena before they fight in it. Screens that don't know the battle ask for that of the coming one,
// which those who prepare battles answer:
//
//   _icon->Show(GetWorld().Get<NextArena>().Find());
#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "data/framework/asset_identifier.h"

namespace Zal {

struct ArenaStaticData;

struct ShownArena {
  std::string Scene;  // for ArenaPictures; empty for none
  std::string Name;   // as players read it
  // These three only of one on the ladder of arenas.
  std::string Number = {};
  int32_t Stars = 0;
  std::optional<AssetIdentifier> Star = {};
  std::optional<AssetIdentifier> Icon;
  std::optional<AssetIdentifier> Shine;  // behind the icon, in the colour of the mode
};

// "Arena 5"; empty for the best players' one, which has no number.
std::string NumberOfArena(const ArenaStaticData& arena);

struct NextArena {
  std::function<ShownArena()> Find = [] { return ShownArena(); };
};

}  // namespace Zal
