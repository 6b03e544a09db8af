// What a creature does or did in this turn, as the banners of a battle say it.
#pragma once
#include <cstdint>

namespace Zal {

enum class BannerAction : int32_t {
  Ability,
  SwapCompleted,
  Ready,
  AutoAttack,
  Stun,
  Pass,
  ReactivePassive,
  None,
  SwapInitiated
};

}  // namespace Zal
