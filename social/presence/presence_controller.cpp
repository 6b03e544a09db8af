#include "social/presence/presence_controller.h"

#include <algorithm>

#include "data/framework/running_game.h"
#include "events/friend_events.h"
#include "events/game_state_events.h"
#include "events/match_events.h"
#include "events/player_events.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "social/alliance/guild_provider.h"
#include "social/friendships/friend_provider.h"

namespace Zal {

namespace {

// Friends needn't wait for somebody whose game is lost.
const auto PATIENCE = Orvex::TimeSpan::FromMilliseconds(20'000);

}  // namespace

void PresenceController::OnEnabled() {
  using namespace EventDelegate;
  _listeners.Add(GetFriends, this, &PresenceController::WatchPeople);
  _listeners.Add(GuildInformationChanged, this, &PresenceController::WatchPeople);
  _listeners.Add(NewMatchLoopUUID, [this](const std::string&) {
    SetStatus(PresenceStatus::Battle);
    _match.Begin([this] {
      if (!IsAt(GameState::Battle)) SetAvailable();
    });
  });
  // Of a battle that the server has forgotten, nobody tells the end.
  _listeners.Add(GameStateChangeTriggeredEvent, [this](GameState from, GameState) {
    if (from == GameState::Battle) SetAvailable();
  });
  _listeners.Add(MatchCreationCanceled, [this](const std::string&) { SetAvailable(); });
  _listeners.Add(ProcessMatchEnded, [this](const Ptr<Parameters>&) { SetAvailable(); });
  _listeners.Add(MatchResumed, [this](bool isInProgress, const auto&, bool) {
    if (isInProgress) {
      SetStatus(PresenceStatus::Battle);
    } else {
      SetAvailable();
    }
  });
  _listeners.Add(ToggleUnlockPvp, [this](const auto&) { SetAvailable(); });
  _listeners.Add(UnlockedEvent, [this](Unlockable) {
    if (_status == PresenceStatus::BattleLocked) SetAvailable();
  });
}

void PresenceController::OnDisabled() { _clientListeners.Clear(); }

void PresenceController::Begin() {
  _clientListeners.Clear();
  _client = OrvexNetWrapper::GetService<OrvexNet::PresenceClient>();
  _clientListeners.Add(_client->StatusesChanged, &PresenceController::OnStatusesChanged);
  _client->Patience = PATIENCE;
  SetAvailable();
  _client->Connect();
  FriendProvider::Instance().GetFriends();
}

PresenceStatus PresenceController::GetStatus(int64_t account) const {
  return _client ? PresenceFromNetworkString(_client->StatusOf(account)) : PresenceStatus::Offline;
}

PresenceStatus PresenceController::GetStatusForFight(int64_t account) const {
  if (!_client || !_client->IsConnected()) return PresenceStatus::Available;
  const PresenceStatus status = GetStatus(account);
  return account == _challenger && status != PresenceStatus::Offline ? PresenceStatus::Available : status;
}

void PresenceController::SetChallenger(int64_t account) {
  for (const int64_t changed : {std::exchange(_challenger, account), account})
    if (const PresenceStatus status = GetStatus(changed); status != PresenceStatus::Offline)
      EventDelegate::FirePresenceStatusChanged(changed, status);
}

void PresenceController::SetStatus(PresenceStatus status) {
  _match.End();
  _status = status;
  if (_client) _client->SetStatus(ToNetworkString(status));
}

void PresenceController::SetAvailable() {
  SetStatus(PlayerSave::Instance().IsPvpUnlocked() ? PresenceStatus::Available
                                                   : PresenceStatus::BattleLocked);
}

void PresenceController::WatchPeople() {
  if (!_client) return;
  std::vector<int64_t> people =
      FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed);
  std::ranges::copy(GuildProvider::Instance().AccountIds(), std::back_inserter(people));
  std::erase(people, RunningGame::Current().AccountId());
  _client->Watch(people);
}

void PresenceController::OnStatusesChanged(const std::vector<OrvexNet::AccountStatus>& changed) {
  for (const auto& [account, status] : changed)
    EventDelegate::FirePresenceStatusChanged(account, PresenceFromNetworkString(status));
}

}  // namespace Zal
