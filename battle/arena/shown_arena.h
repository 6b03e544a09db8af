// What players see of an arena before they fight in it. Screens that don't know the battle ask for that of the coming one,
// which those who prepare battles answer:
//
//   _icon->Show(GetWorld().Get<NextArena>().Find());
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "data/framework/asset_identifier.h"

namespace Zal {

struct ShownArena {
  std::string Scene;  // for ArenaPictures; empty for none
  std::string Name;   // as players read it
  std::optional<AssetIdentifier> Icon;
  std::optional<AssetIdentifier> Shine;  // behind the icon, in the colour of the mode
};

struct NextArena {
  std::function<ShownArena()> Find = [] { return ShownArena(); };
};

}  // namespace Zal
