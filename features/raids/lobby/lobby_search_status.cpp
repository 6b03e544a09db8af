#include "features/raids/lobby/lobby_search_status.h"

#include <algorithm>

#include "core/developers/debug_options.h"
#include "core/util/localize.h"
#include "events/battle_tab_events.h"
#include "features/raids/lobby/lobby_manager.h"
#include "features/raids/matchmaking/raid_matchmaking_manager.h"
#include "session/time/network_timer.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/timer.h"

namespace Zal {

namespace {

// What became of the lobby's wish to be found, or to find others. Empty for what needs no words.
const char* TextOf(RaidMatchmakingStatus status) {
  switch (status) {
    case RaidMatchmakingStatus::SetFoundableSuccess:
      return "IDS_LOBBY_SEARCH_WAITS";
    case RaidMatchmakingStatus::SetSearcherSuccess:
      return "IDS_LOBBY_SEARCH_LOOKS";
    case RaidMatchmakingStatus::SetFoundableFail:
    case RaidMatchmakingStatus::SetSearcherFail:
    case RaidMatchmakingStatus::CancelFoundableFail:
      return "IDS_LOBBY_SEARCH_FAILED";
    default:
      return "";
  }
}

std::string DetailsOf(const RaidMatchmakingStatus_Response& status) {
  if (!DebugOptions::IsCheatEnabled() || status.PoolName.empty()) return "";
  return " (" + status.PoolName + ", " + LobbyManager::Instance().CurrentLoopUUID().substr(0, 4) + ")";
}

}  // namespace

void LobbySearchStatus::ArrangeTemplate() {
  Engine::RectOf(*_text).Stretch();
  StyleLabel(*_text, 34, Engine::TextAlignment::Centre);
  _text->Wraps = true;
}

void LobbySearchStatus::OnEnabled() {
  _said.clear();
  _listeners.Add(EventDelegate::RaidMatchmakingStatusResponseEvent, this,
                 &LobbySearchStatus::OnStatusReceived);
  _listeners.Add(EventDelegate::SetRaidMatchmakingStatusTextEvent,
                 [this](const std::string& text, bool hasTimer) {
                   _said = text.empty() ? "" : Localize(text);
                   _hasTimer = hasTimer;
                 });
}

void LobbySearchStatus::OnStatusReceived(const Ptr<RaidMatchmakingStatus_Response>& status) {
  const std::string text = TextOf(status->Status);
  _said = text.empty() ? "" : Localize(text) + DetailsOf(*status);
  _hasTimer = status->ExpirationTimeStamp != 0;
}

void LobbySearchStatus::OnFrame() {
  const int64_t end = _hasTimer ? RaidMatchmakingManager::Instance().PeriodEnd() : 0;
  const int64_t left = std::max<int64_t>(0, end - NetworkTimer::GetServerTime());
  const bool isCounting = end != 0 && !_said.empty();
  const std::string text =
      isCounting ? _said + " · " + Timer::GetFormattedString(Orvex::TimeSpan::FromMilliseconds(left)) : _said;
  if (text != _text->GetText()) _text->SetText(text);
}

}  // namespace Zal
