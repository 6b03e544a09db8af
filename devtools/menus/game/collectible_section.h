// Entries by which developers give themselves emotes, badges, titles and skins, or take them back.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

struct ChosenCollectible {
  std::string Type;  // a key of CollectibleParameters; empty: all of them
  std::string Id, Name;
};

void ListCollectibles(DebugMenu& menu, ChosenCollectible& chosen);

}  // namespace Zal
