// The screens of the main menu.
#pragma once
#include <array>

#include "engine/fields/value_type.h"
#include "events/forward.h"

namespace Zal {

// Store follows Unknown at -1 and so is 0, which makes Campaign 7.
enum class MainMenuScene : int32_t {
  Unknown = -1,
  Store,
  Roster,
  Radar,
  Battle,
  Guild,
  CharSheet,
  ArenaInfo,
  Campaign
};

// A new scene needs its own pair here and a larger array size.
inline constexpr std::array<Engine::EnumerationName, 9> MAIN_MENU_SCENE_NAMES = {{
    {-1, "Unknown"},
    {0, "Store"},
    {1, "Roster"},
    {2, "Radar"},
    {3, "Battle"},
    {4, "Guild"},
    {5, "CharSheet"},
    {6, "ArenaInfo"},
    {7, "Campaign"},
}};
// The argument's value is ignored; its type picks the overload.
constexpr std::span<const Engine::EnumerationName> NamesOf(MainMenuScene) { return MAIN_MENU_SCENE_NAMES; }

}  // namespace Zal
