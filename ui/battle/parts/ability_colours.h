// In which colour an ability is shown, by what it is for.
#pragma once
#include "data/records/abilities/ability_static_data.h"
#include "engine/math/vector.h"

namespace Zal::BattleParts {

inline Engine::Colour ColourOf(TypeAbility type) {
  constexpr Engine::Colour COLOURS[] = {Engine::Hex(0xD9563B), Engine::Hex(0x2F9E8F), Engine::Hex(0x8A55D0),
                                        Engine::Hex(0x2F80DC)};
  return COLOURS[static_cast<size_t>(type)];
}

}  // namespace Zal::BattleParts
