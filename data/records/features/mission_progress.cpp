/*
 * Converts a mission's state between the short code that is stored and the State enum.
 */
#include "data/records/features/mission_progress.h"

#include <algorithm>

namespace Zal {

namespace {

// The position of a code is the number of its State, so both must keep the same order.
constexpr const char* STATES[] = {"inv", "inp", "rtc", "cpt"};

}  // namespace

void MissionProgress::Describe(Fields& fields) {
  fields("cs", StateCode, Engine::Optional{});
  fields("prg", Progress, Engine::Optional{});
}

MissionProgress::State MissionProgress::GetState() const {
  const auto* const state = std::ranges::find(STATES, StateCode);
  // A code that isn't in the table becomes Invalid.
  return state == std::end(STATES) ? State::Invalid : static_cast<State>(state - STATES);
}

void MissionProgress::SetState(State state) { StateCode = STATES[static_cast<size_t>(state)]; }

}  // namespace Zal
