/*
 * Keeps a player's incubators and works out from state, start time and watched ads how long one
 * still takes. The state is held as the server's text and translated through STATES whenever it is
 * asked for. BattleIncubatorSave searches its list by id, and allows a start only while no
 * incubator is running.
 */
#include "commands/battle_incubators/battle_incubator.h"

#include <algorithm>

#include "commands/rewards/reward_parameters.h"
#include "data/records/store/ads_configuration.h"

namespace Zal {

using Engine::Optional;

namespace {

// In the order of the states
constexpr std::string_view STATES[] = {"", "in", "il", "ii", "iro"};

}  // namespace

void BattleIncubator::Describe(Fields& fields) {
  fields("biid", IncubatorId, Optional{});
  fields("is", _state, Optional{});
  fields("ist", IncubatingStartTime, Optional{});
  fields("cad", ConsumedAds, Optional{});
  fields(RewardParameters::REWARD_INCUBATOR_DATA, RewardId, Optional{});
  fields(RewardParameters::REWARD_INCUBATOR_ASSET, IncubatorAsset, Optional{});
  fields(RewardParameters::REWARD_INCUBATING_TIME, IncubatingTime, Optional{});
  fields(RewardParameters::MATCH_ARENA_LEVEL, MatchArenaLevel, Optional{});
}

// The place in STATES is the enum's value: "ii" stands at 3, which is Unlocked. The two must keep
// the same order. An unknown text gives Empty, just as "" does.
BattleIncubator::State BattleIncubator::IncubatorState() const {
  const auto* const state = std::ranges::find(STATES, _state);
  return state == std::end(STATES) ? State::Empty : static_cast<State>(state - std::begin(STATES));
}

void BattleIncubator::SetState(State state) { _state = STATES[static_cast<size_t>(state)]; }

int64_t BattleIncubator::SecondsLeft(int64_t now) const {
  if (IncubatingStartTime == 0) return IncubatingTime;
  // Milliseconds become whole seconds, rounded down. With 3600 seconds to take, a start 600,999 ms
  // ago and no ads, 600 have elapsed and 3000 are left.
  const int64_t elapsed = (now - IncubatingStartTime) / 1000;
  return std::max<int64_t>(0, IncubatingTime - elapsed - AdPlacementData::SECONDS_SPARED * ConsumedAds);
}

// --- All of a player's

void BattleIncubatorSave::Describe(Fields& fields) {
  // This "il" is the key of the list, not the state text "il" above.
  fields("il", BattleIncubatorList, Optional{});
  fields("blpii", LastPvpBattleIncubatorId, Optional{});
  fields("blbii", LastBrawlBattleIncubatorId, Optional{});
}

Ptr<BattleIncubator> BattleIncubatorSave::Find(int64_t id) const {
  const auto found = std::ranges::find(BattleIncubatorList, id, &BattleIncubator::IncubatorId);
  return found == BattleIncubatorList.end() ? nullptr : *found;
}

// Puts the new object in the old one's place, so the order of the list stays. An unknown id is not
// added.
bool BattleIncubatorSave::UpdateBattleIncubator(const Ptr<BattleIncubator>& incubator) {
  const auto isIt = [&](const auto& former) { return former->IncubatorId == incubator->IncubatorId; };
  const auto found = std::ranges::find_if(BattleIncubatorList, isIt);
  if (found == BattleIncubatorList.end()) return false;
  *found = incubator;
  return true;
}

bool BattleIncubatorSave::RemoveBattleIncubator(int64_t id) {
  return std::erase_if(BattleIncubatorList, [id](const auto& one) { return one->IncubatorId == id; }) > 0;
}

// An Unlocked incubator whose time has run out no longer blocks, even before its state changes. An
// empty list allows a start.
bool BattleIncubatorSave::CanStart(int64_t now) const {
  return std::ranges::none_of(BattleIncubatorList, [now](const auto& one) { return one->IsIncubating(now); });
}

}  // namespace Zal
