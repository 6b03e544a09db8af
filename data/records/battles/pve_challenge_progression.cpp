/*
 * Names the stored fields of a player's progress in a challenge and works out from its map timers
 * when the challenge starts over.
 */
#include "data/records/battles/pve_challenge_progression.h"

namespace Zal {

EnumerationNames NamesOf(PVEChallengeProgression::EntryStatus) {
  static constexpr auto NAMES = NumberedNames("NotPaid", "Paid");
  return NAMES;
}

void MapObjectTimeSave::Describe(Fields& fields) {
  fields("id", Id, Engine::Optional{});
  fields("lit", LastInteractionTime, Engine::Optional{});
  fields("nit", NextInteractionTime, Engine::Optional{});
}

// The latest timer decides, so the challenge waits for all its points on the map: next times of
// 100, 250 and 180 give 250. Starting from 0 makes an empty list mean never. The entries of the
// list must not be null.
int64_t PVEChallengeProgression::BeginsAnewAt() const {
  int64_t latest = 0;
  for (const auto& timer : MapObjectTimers) latest = std::max(latest, timer->NextInteractionTime);
  return latest;
}

void PVEChallengeProgression::Describe(Fields& fields) {
  fields("teid", TrackingEventId, Engine::Optional{});
  fields("pvecdid", ChallengeDataGuid, Engine::Optional{});
  fields("es", Status, Engine::Optional{});
  fields("wc", WinCounter, Engine::Optional{});
  fields("lc", LossCounter, Engine::Optional{});
  fields("cc", ContinueCounter, Engine::Optional{});
  fields("st", StepsTries, Engine::Optional{});
  fields("mot", MapObjectTimers, Engine::Optional{});
}

}  // namespace Zal
