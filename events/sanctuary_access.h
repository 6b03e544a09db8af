// From where the player has entered a sanctuary.
#pragma once
#include <cstdint>

namespace Zal {

enum class SanctuaryAccessType : int32_t { None, Local, Guild, CharacterSheet };

}  // namespace Zal
