// Runs the match updates that have arrived, in the server's order, and those that are OUT_OF_ORDER at once. Updates come by more
// than one way, so one may come twice, which is ignored, or too early: it waits for those that are missing.
#pragma once
#include "battle/model/match_update.h"

namespace Zal {

class MatchUpdateDispatcher {
 public:
  // Takes out of the list what has been dealt with. Answers the id of the last update that ran, for the next call. An
  // update that throws counts as dealt with: it would only throw again.
  static int64_t Dispatch(std::vector<Ptr<MatchUpdate>>& matchUpdates, int64_t lastIdProcessed);
};

}  // namespace Zal
