// What the player can do at the lower edge of a battle.
#pragma once
#include <cstdint>

namespace Zal {

enum class BottomHudViewMode : int32_t {
  Normal,                   // choose an ability
  CardSelection,            // choose whom to swap in
  ReadyForCardReplacement,  // nothing: he waits for others
  CardReplacement,          // choose who comes next
  DamagePreview             // not in use
};

}  // namespace Zal
