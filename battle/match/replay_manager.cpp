#include "battle/match/replay_manager.h"

#include <algorithm>

#include "battle/model/match_update.h"
#include "events/match_events.h"

namespace Zal {

ReplayManager::ReplayManager() {
  _listeners.Add(EventDelegate::PopulateReplayMatchUpdates,
                 [this](const std::vector<Ptr<MatchUpdate>>& updates) { _loadedReplayMatch = updates; });
}

void ReplayManager::Clear() {
  _loadedReplayMatch.clear();
  _currentReplayMatch.clear();
  SelectedMode = Mode::Stop;
}

void ReplayManager::StartReplay() {
  _currentReplayMatch = _loadedReplayMatch;
  SelectedMode = Mode::Play;
}

std::optional<uint32_t> ReplayManager::GetNextFrame() const {
  if (!IsPlayingReplay() || _currentReplayMatch.empty()) return std::nullopt;
  return static_cast<uint32_t>(_currentReplayMatch.front()->FrameNumber);
}

void ReplayManager::FeedFrameNumber(uint32_t frameNumber) {
  if (!IsPlayingReplay()) return;
  const auto later = std::ranges::find_if(_currentReplayMatch, [frameNumber](const auto& update) {
    return static_cast<uint32_t>(update->FrameNumber) > frameNumber;
  });
  const std::vector due(_currentReplayMatch.begin(), later);
  _currentReplayMatch.erase(_currentReplayMatch.begin(), later);
  if (!due.empty()) EventDelegate::FireAddMatchUpdate(due);
}

}  // namespace Zal
