// What the player can do at the lower edge of a battle.
#pragma once
#include <cstdint>

namespace Zal {

enum class BottomHudViewMode : int32_t {
  Normal,                   // choose an ability
  CardSelection,            // choose whom to swap in
  ReadyForCardReplacement,  // a replacement is due, but the fall is still being shown
  CardReplacement,          // choose who comes next
  DamagePreview             // see what an opponent's ability would do
};

}  // namespace Zal
