// Texts that speak of the player.
#pragma once
#include <string>

namespace Zal {

// Fills in "${gamerid}", the player's name once he has one. Other variables stand in square brackets.
std::string FillVariables(std::string text);

}  // namespace Zal
