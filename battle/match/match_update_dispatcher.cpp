#include "battle/match/match_update_dispatcher.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "core/logging/log_wrapper.h"
#include "events/match_events.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

void Execute(MatchUpdate& update) {
  LogWrapper::LogFormat(LogGroup::Battle, "Match update: Executing UpdateID {0}, UpdateType = {1}",
                        update.UpdateID, update.UpdateType);
  try {
    update.Execute();
  } catch (const std::exception& error) {
    LogWrapper::LogErrorFormat(LogGroup::Battle, "Match update {0} failed: {1}", update.UpdateID,
                               error.what());
  }
}

// The time that was left when it was sent, and what is left of it now.
void TellBattleTimer(const MatchUpdate& update) {
  if (update.AccountId < 0) return;  // of a computer opponent
  const MatchController& match = MatchController::Instance();
  const int64_t past =
      NetworkTimer::GetServerTime() - match.ConvertFrameNumberToTimeStamp(update.FrameNumber);
  const bool countsUp = match.Settings.BattleTimerMode == GameModeSettings::BattleTimeMode::Increamental;
  EventDelegate::OnSetBattleTimer(update.BattleTimer, update.BattleTimer + (countsUp ? past : -past));
}

}  // namespace

int64_t MatchUpdateDispatcher::Dispatch(std::vector<Ptr<MatchUpdate>>& matchUpdates,
                                        int64_t lastIdProcessed) {
  MatchUpdateFactory::Sort(matchUpdates);
  // What an update does may bring new ones: they go to the empty list.
  std::vector<Ptr<MatchUpdate>> waiting;
  Ptr<MatchUpdate> handled;
  for (const auto& update : std::exchange(matchUpdates, {})) {
    const int64_t id = update->UpdateID;
    if (id == lastIdProcessed + 1 || id == MatchUpdate::OUT_OF_ORDER) {
      lastIdProcessed = std::max(lastIdProcessed, id);
      Execute(*update);
    } else if (id <= lastIdProcessed) {
      LogWrapper::LogWarningFormat(LogGroup::Battle, "MatchUpdateDispatcher frame already processed,{0}", id);
    } else {
      LogWrapper::LogWarningFormat(LogGroup::Battle,
                                   "MatchUpdateDispatcher frame missing, got {0}, framenumber = {1}", id,
                                   lastIdProcessed + 1);
      waiting.push_back(update);
      continue;
    }
    handled = update;
  }
  matchUpdates.insert(matchUpdates.begin(), waiting.begin(), waiting.end());
  if (handled) TellBattleTimer(*handled);
  return lastIdProcessed;
}

}  // namespace Zal
