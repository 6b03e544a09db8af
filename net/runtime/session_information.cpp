#include "net/runtime/session_information.h"

namespace OrvexNet {

SessionInformation::SessionInformation(Engine::Ptr<AccountInformation> account)
    : _account(std::move(account)) {
  _account->PropertyChanged.Add({this, &SessionInformation::OnAccountChanged});
}

SessionInformation::~SessionInformation() {
  _account->PropertyChanged.Remove({this, &SessionInformation::OnAccountChanged});
}

void SessionInformation::OnAccountChanged(Orvex::NotifyPropertyChanged&, const std::string&) {
  RaisePropertyChanged("AccountId");
}

void SessionInformation::Update(const UpdateSessionInformation& information) {
  std::vector<std::string> changed;
  const auto take = [&](const char* name, auto UpdateSessionInformation::* fact) {
    if (_facts.*fact == information.*fact) return;
    _facts.*fact = information.*fact;
    changed.push_back(name);
  };
  take("SessionId", &UpdateSessionInformation::SessionId);
  take("SessionCount", &UpdateSessionInformation::SessionCount);
  take("NewAccount", &UpdateSessionInformation::NewAccount);
  take("Time", &UpdateSessionInformation::Time);
  take("LastLoginDate", &UpdateSessionInformation::LastLoginDate);
  take("Salt", &UpdateSessionInformation::Salt);
  take("CustomerId", &UpdateSessionInformation::CustomerId);
  take("OnlineOptionsVersion", &UpdateSessionInformation::OnlineOptionsVersion);
  take("AgeStatus", &UpdateSessionInformation::AgeStatus);
  take("ProgressionLevel", &UpdateSessionInformation::ProgressionLevel);
  take("TotalSpent", &UpdateSessionInformation::TotalSpent);
  take("LastDeviceUid", &UpdateSessionInformation::LastDeviceUid);
  if (!changed.empty()) RaisePropertyChanged(changed.size() == 1 ? changed.front() : "");
}

void SessionInformation::UpdateTotalSpent(std::optional<int64_t> totalSpent) {
  if (std::exchange(_facts.TotalSpent, totalSpent) != totalSpent) RaisePropertyChanged("TotalSpent");
}

void SessionInformation::UpdateOnlineOptionsVersion(int64_t version) {
  if (std::exchange(_facts.OnlineOptionsVersion, version) != version)
    RaisePropertyChanged("OnlineOptionsVersion");
}

}  // namespace OrvexNet
