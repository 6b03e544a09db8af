#include "commands/battle_incubators/daily_battle_incubator.h"

#include <algorithm>

#include "data/framework/assets_manager.h"
#include "data/records/settings/game_settings_configuration.h"

namespace Zal {

using Engine::Optional;

namespace {

// In the order of the states
constexpr std::string_view STATES[] = {"", "in", "ip", "ic"};

}  // namespace

void DailyBattleIncubator::Describe(Fields& fields) {
  fields("cs", _state, Optional{});
  fields("cp", CurrentPoints, Optional{});
  fields("et", EarnedTime, Optional{});
  fields("ea", EarnedArenaId, Optional{});
}

DailyBattleIncubator::State DailyBattleIncubator::CollectingState() const {
  const auto* const state = std::ranges::find(STATES, _state);
  return state == std::end(STATES) ? State::Empty : static_cast<State>(state - std::begin(STATES));
}

void DailyBattleIncubator::SetState(State state) { _state = STATES[static_cast<size_t>(state)]; }

int32_t DailyBattleIncubator::RequiredPoints() {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  return settings ? settings->DailyBattleRequiredPoints : 0;
}

int64_t DailyBattleIncubator::CooldownEnd() const {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  return EarnedTime + (settings ? settings->DailyBattleIncubatorCooldonwTime * 1000 : 0);
}

}  // namespace Zal
