// What the popup about a network error tells the player.
#pragma once
#include <array>
#include <cstdint>
#include <span>

#include "engine/fields/value_type.h"

namespace Zal {

// The values run on from 0 without gaps, so a new entry anywhere but at the end renumbers those
// after it.
enum class NetworkErrorPopupType : int32_t {
  Basic,
  LoggedInAnotherDevice,
  GameUpdate,
  Maintenance,
  Reload,
  Credentials,
  UnstableConnection,
  Ban,
  SSLCertificate
};

// Repeats the values by hand, from 0 to 8, so a change in the enumeration has to be made here too,
// along with the size 9.
inline constexpr std::array<Engine::EnumerationName, 9> NETWORK_ERROR_POPUP_TYPE_NAMES = {{
    {0, "Basic"},
    {1, "LoggedInAnotherDevice"},
    {2, "GameUpdate"},
    {3, "Maintenance"},
    {4, "Reload"},
    {5, "Credentials"},
    {6, "UnstableConnection"},
    {7, "Ban"},
    {8, "SSLCertificate"},
}};
// The argument only selects the overload by its type. The span stays valid, since the array lives
// as long as the program.
constexpr std::span<const Engine::EnumerationName> NamesOf(NetworkErrorPopupType) {
  return NETWORK_ERROR_POPUP_TYPE_NAMES;
}

}  // namespace Zal
