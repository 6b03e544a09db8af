#include "features/sanctuaries/shared/shared_sanctuary_save_content.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "core/prefs/local_data_manager.h"
#include "data/framework/running_game.h"
#include "features/sanctuaries/shared/shared_sanctuary_manager.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

using Seen = std::vector<SharedSanctuarySaveContent>;

// "7/abc/900,7/def/950"; what can't be read is passed over.
Seen Read(const std::string& saved) {
  Seen seen;
  for (const std::string& piece : Orvex::Split(saved, ',')) {
    const std::vector<std::string> parts = Orvex::Split(piece, '/');
    const auto account = parts.size() == 3 ? Orvex::ParseInteger(parts[0]) : std::nullopt;
    const auto end = parts.size() == 3 ? Orvex::ParseInteger(parts[2]) : std::nullopt;
    if (account && end) seen.push_back({*account, parts[1], *end});
  }
  return seen;
}

void Save(const Seen& seen) {
  std::vector<std::string> pieces;
  for (const auto& [account, point, end] : seen)
    pieces.push_back(std::to_string(account) + "/" + point + "/" + std::to_string(end));
  LocalDataManager::Instance().SaveSingleEntry(SharedSanctuarySaveContent::SAVE_SANCTUARY_KEY,
                                               Orvex::Join(pieces, ","));
}

}  // namespace

Seen SharedSanctuarySaveContent::GetSeenSanctuaries() {
  Seen seen = Read(LocalDataManager::Instance().LoadStringEntry(SAVE_SANCTUARY_KEY, ""));
  const int64_t now = NetworkTimer::GetServerTime();
  if (std::erase_if(seen, [now](const auto& entry) { return entry.TimestampEnd <= now; }) > 0) Save(seen);
  return seen;
}

void SharedSanctuarySaveContent::SetSeenSanctuaries() {
  Seen seen = GetSeenSanctuaries();
  const int64_t account = RunningGame::Current().AccountId();
  for (const auto& shared : SharedSanctuaryManager::Instance().SharedSanctuariesData()) {
    const std::string point = shared->Sanctuary->PointId();
    const auto known = std::ranges::find_if(
        seen, [&](const auto& entry) { return entry.AccountId == account && entry.PointId == point; });
    if (known == seen.end()) {
      seen.push_back({account, point, shared->TimestampEnd});
    } else {
      known->TimestampEnd = shared->TimestampEnd;
    }
  }
  Save(seen);
}

}  // namespace Zal
