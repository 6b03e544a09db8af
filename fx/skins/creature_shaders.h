// The shaders of creatures' bodies and of the layers over them, as their materials name them.
#pragma once
#include <array>
#include <string_view>

namespace Zal::CreatureShaders {

// Fur, from the thickest to the thinnest.
inline constexpr std::array<std::string_view, 3> FUR = {
    "#Orvex/FENRIX/Creature Fur/Creature Fur [10 Shells] [Multi Light]",
    "#Orvex/FENRIX/Creature Fur/Creature Fur [5 Shells] [Multi Light]",
    "#Orvex/FENRIX/Creature Fur/Creature Fur [2 Shells] [Multi Light]"};
inline constexpr std::string_view PLAIN = "#Orvex/UBER-Shaders/UBER_Dynamic";
// Layers that stand off from the skin as far as its fur does.
inline constexpr std::array<std::string_view, 2> OVER_FUR = {"#Orvex/Specific/BattleArmorShader",
                                                             "#Orvex/Specific/OutlineHeightFade"};

}  // namespace Zal::CreatureShaders
