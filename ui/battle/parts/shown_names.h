// What the players of a battle are called on the screen.
#pragma once
#include <cstdint>
#include <string>

namespace Zal {

// Names end with a number that tells equal ones apart: "Ann#1234" is Ann.
std::string PseudonymOf(const std::string& gamerId);
// Of a player of the running match. Who has no name is "You", or simply the opponent; so is everybody in the campaign.
std::string ShownNameOf(int64_t accountId);

}  // namespace Zal
