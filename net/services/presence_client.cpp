#include "net/services/presence_client.h"

#include "base/values/text.h"

namespace OrvexNet {

PresenceClient::PresenceClient(Engine::Ptr<SideClientServices> services)
    : SideClient(std::move(services), {"PRESENCE", &NetworkInformation::Presence, ConnectivityTags::Presence},
                 KeepAlive::DontSend) {
  _listeners.Add(Protocol().Pushed().Of<PresenceStatusChangedEvent>(), this, &PresenceClient::OnStatuses);
  // The status is the sign of life, too.
  _listeners.Add(Protocol().Idle, [this] { TellStatus(Services().Endpoint->Behavior->SfcKeepAliveTimeout); });
}

void PresenceClient::SetStatus(const std::string& status) {
  if (status.empty() || Orvex::EqualsIgnoringCase(status, _status)) return;
  _status = status;
  TellStatus();
}

void PresenceClient::Watch(const std::vector<int64_t>& accounts) {
  std::map<int64_t, std::string> watched;
  for (const int64_t account : accounts) {
    const std::string status = StatusOf(account);
    watched[account] = status.empty() ? PRESENCE_OFFLINE : status;
  }
  const auto hasSameKey = [](const auto& one, const auto& other) { return one.first == other.first; };
  const bool isSame = std::ranges::equal(watched, _watched, hasSameKey);
  _watched = std::move(watched);
  if (!isSame) TellWatched();
}

std::string PresenceClient::StatusOf(int64_t account) const {
  const auto watched = _watched.find(account);
  return watched == _watched.end() ? "" : watched->second;
}

void PresenceClient::OnConnected() {
  TellWatched();
  TellStatus();
}

void PresenceClient::OnLost() {
  std::vector<AccountStatus> all;
  for (const auto& [account, _] : _watched) all.push_back({account, PRESENCE_OFFLINE});
  Take(all);
}

void PresenceClient::Take(const std::vector<AccountStatus>& told) {
  std::vector<AccountStatus> changed;
  for (const AccountStatus& person : told) {
    const auto watched = _watched.find(person.AccountId);
    if (watched == _watched.end() || person.Status.empty() ||
        Orvex::EqualsIgnoringCase(watched->second, person.Status))
      continue;
    watched->second = person.Status;
    changed.push_back(person);
  }
  if (!changed.empty()) StatusesChanged.Raise(changed);
}

void PresenceClient::TellStatus(std::optional<Orvex::TimeSpan> timeOut) {
  const auto request = Engine::New<SetPresenceStatusRequest>();
  request->Status = _status;
  request->TimeOut = timeOut;
  Send(request);
}

void PresenceClient::TellWatched() {
  const auto request = Engine::New<SubscribeToUserStatusRequest>();
  for (const auto& [account, _] : _watched) request->AccountIds.push_back(account);
  Send(request);
}

}  // namespace OrvexNet
