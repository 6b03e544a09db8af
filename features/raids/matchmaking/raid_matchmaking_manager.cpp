#include "features/raids/matchmaking/raid_matchmaking_manager.h"

#include <algorithm>
#include <random>

#include "commands/framework/ask.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "events/battle_tab_events.h"
#include "features/raids/matchmaking/raid_reports.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/time/network_timer.h"

namespace Zal {

void RaidMatchmakingManager::OnCreated() {
  _listeners.Add(EventDelegate::RaidMatchmakingStatusResponseEvent, this,
                 &RaidMatchmakingManager::OnStatusReceived);
  _listeners.Add(EventDelegate::OnMatchmakingStateChangeDone,
                 [this] { _changesPending = std::max(0, _changesPending - 1); });
}

// --- Beginning

RaidMatchmakingManager::Draw RaidMatchmakingManager::DrawRole(int32_t players, int32_t places, double chance,
                                                              double luck) {
  // So many sizes of lobbies, from its own on, still fit beside this one.
  const int32_t sizes = std::max(0, places - 2 * players + 1);
  if (chance <= 1.0 / std::max(1, sizes + 1)) return {RaidMatchmakingRole::Foundable, players};
  const auto step = static_cast<int32_t>(luck * sizes);
  return {RaidMatchmakingRole::Searcher, players + std::min(step, sizes - 1)};
}

// The networking framework comes later than this. Without a queue, or before it is open, the game's server tells whom the lobby
// has found.
void RaidMatchmakingManager::OpenQueue() {
  if (_queue || !OrvexNetWrapper::IsUsable()) return;
  _queue = OrvexNetWrapper::GetService<OrvexNet::OfflineMatchmaking>();
  _listeners.Add(_queue->AnswerReceived,
                 [this](const Ptr<OrvexNet::MatchmakingOfflineAnswerReceived>& answer) {
                   if (answer->AccountId) return OnLobbyFound(answer->Data);
                   if (_isOn) BeginAnew();
                 });
  _queue->Connect();
}

void RaidMatchmakingManager::StartMatchmaking(const Ptr<LobbyData>& lobby, FoundCallback whenFound) {
  OpenQueue();
  const Ptr<RaidData> raid = lobby ? lobby->GetRaidData() : nullptr;
  if (_isOn || _isCanceling || !raid) return;
  _lobby = lobby;
  _whenFound = std::move(whenFound);
  _whenStopped.clear();
  static std::minstd_rand random{std::random_device()()};
  std::uniform_real_distribution<double> share(0, 1);
  const auto players = static_cast<int32_t>(lobby->LobbyPlayers.size());
  const auto [role, pool] = DrawRole(players, raid->HumanPlayerCount, share(random), share(random));
  _role = role;
  _isOn = true;
  RaidReports::SetRole(role, pool);
  SetServerMatchmaking(true, lobby->LobbyRaidDataId + std::to_string(pool),
                       DataManager::Instance().Data.RaidMatchmakingConfigData->RoleChangeInterval);
}

void RaidMatchmakingManager::SetServerMatchmaking(bool isOn, const std::string& pool, int64_t duration) {
  SetRaidMatchmakingOnOff_Request request;
  request.SetMatchmakingOn = isOn;
  request.LobbyData = _lobby->ToMatchmakingLobby();
  if (isOn) request.MatchmakingRole = _role;
  request.PoolName = pool;
  request.TimeDuration = duration;
  _changesPending++;
  Ask(std::move(request)).Forget();
}

// --- The role's time

void RaidMatchmakingManager::OnStatusReceived(const Ptr<RaidMatchmakingStatus_Response>& response) {
  if (!_isOn) return;
  if (response->Status == RaidMatchmakingStatus::SetFoundableSuccess)
    _periodEnd = response->ExpirationTimeStamp;
  if (response->Status == RaidMatchmakingStatus::SetSearcherSuccess)
    _periodEnd = response->ExpirationTimeStamp + RESTART_SEARCHER_EXTRA_DURATION;
}

void RaidMatchmakingManager::OnFrame() {
  if (_periodEnd == 0 || NetworkTimer::GetServerTime() < _periodEnd) return;
  _periodEnd = 0;
  OnPeriodOver();
}

// Whoever waited to be found rests before the next role: somebody may still be on his way.
void RaidMatchmakingManager::OnPeriodOver() {
  if (_isCanceling) return StopNow();
  if (!_isOn) return;
  if (_role != RaidMatchmakingRole::Foundable) return BeginAnew();
  _role = RaidMatchmakingRole::None;
  RaidReports::SetRole(_role, 0);
  _periodEnd = NetworkTimer::GetServerTime() +
               DataManager::Instance().Data.RaidMatchmakingConfigData->FindableCoolOffTime;
  EventDelegate::FireSetRaidMatchmakingStatusText("IDS_LOBBY_SEARCH_PAUSES", true);
}

void RaidMatchmakingManager::BeginAnew() {
  _role = RaidMatchmakingRole::None;
  _isOn = false;
  StartMatchmaking(_lobby, _whenFound);
}

void RaidMatchmakingManager::OnLobbyFound(const std::string& lobby) {
  if (!_isOn) return;
  const Ptr<LobbyData> found = LobbyData::FromMatchmakingLobby(lobby);
  if (!found) return;
  _role = RaidMatchmakingRole::None;
  StopMatchmaking(Server::KnowsAlready);
  if (_whenFound) _whenFound(found);
}

// --- Ending

void RaidMatchmakingManager::StopMatchmaking(Server server, std::function<void()> whenStopped) {
  if (whenStopped) _whenStopped.push_back(std::move(whenStopped));
  // Who is to tell the server still does so when others stop it, too.
  if (!_isCanceling || server == Server::IsTold) _server = server;
  _isOn = false;
  RaidReports::SetRole(RaidMatchmakingRole::None, 0);
  if (_periodEnd == 0 || (_role == RaidMatchmakingRole::None && !_isCanceling)) return StopNow();
  _role = RaidMatchmakingRole::None;
  _isCanceling = true;
  // When only somebody has come or gone, it begins anew.
  const bool isEnding = _server == Server::IsTold;
  EventDelegate::FireSetRaidMatchmakingStatusText(
      isEnding ? "IDS_LOBBY_SEARCH_STOPS" : "IDS_LOBBY_SEARCH_PAUSES", true);
}

void RaidMatchmakingManager::StopNow() {
  _periodEnd = 0;
  _isCanceling = false;
  EventDelegate::FireSetRaidMatchmakingStatusText("", false);
  for (const auto& callback : std::exchange(_whenStopped, {})) callback();
  if (_server == Server::IsTold && _lobby) SetServerMatchmaking(false);
}

void RaidMatchmakingManager::Reset() {
  _role = RaidMatchmakingRole::None;
  _whenStopped.clear();
  _whenFound = nullptr;
  _periodEnd = 0;
  _isOn = _isCanceling = false;
  _changesPending = 0;
}

}  // namespace Zal
