// What the game server told about the player at login, with what he has spent since. Announces each change by
// the property's name, or by an empty one when several changed at once. Main thread only.
#pragma once
#include <array>

#include "engine/fields/value_type.h"
#include "net/runtime/account_information.h"

namespace OrvexNet {

// Whether the law counts the player as grown up. The names are those of the wire.
enum class LegislationState : int32_t { Unknown, Inactive, Underage, Overage };
inline constexpr std::array<Engine::EnumerationName, 4> LEGISLATION_STATES = {
    {{0, "N"}, {1, "Disabled"}, {2, "U"}, {3, "O"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(LegislationState) { return LEGISLATION_STATES; }

struct UpdateSessionInformation {
  std::optional<bool> NewAccount;
  std::optional<int64_t> Time;
  std::optional<int64_t> LastLoginDate;
  std::string Salt;
  std::string CustomerId;
  std::optional<int64_t> OnlineOptionsVersion;
  LegislationState AgeStatus = LegislationState::Unknown;
  std::optional<int64_t> ProgressionLevel;
  std::optional<int64_t> TotalSpent;
  std::string LastDeviceUid;
  std::optional<int64_t> SessionCount;
  std::optional<int64_t> SessionId;
};

class SessionInformation : public Orvex::NotifyPropertyChanged {
 public:
  explicit SessionInformation(Engine::Ptr<AccountInformation> account);
  ~SessionInformation() override;

  const std::optional<bool>& NewAccount() const { return _facts.NewAccount; }
  const std::optional<int64_t>& Time() const { return _facts.Time; }
  const std::optional<int64_t>& LastLoginDate() const { return _facts.LastLoginDate; }
  const std::optional<int64_t>& AccountId() const { return _account->Identifier(); }
  const std::string& CustomerId() const { return _facts.CustomerId; }
  const std::optional<int64_t>& OnlineOptionsVersion() const { return _facts.OnlineOptionsVersion; }
  LegislationState AgeStatus() const { return _facts.AgeStatus; }
  const std::optional<int64_t>& TotalSpent() const { return _facts.TotalSpent; }
  const std::string& LastDeviceUid() const { return _facts.LastDeviceUid; }

  void Update(const UpdateSessionInformation& information);
  void UpdateTotalSpent(std::optional<int64_t> totalSpent);
  // The server has told it again since the login.
  void UpdateOnlineOptionsVersion(int64_t version);

 private:
  void OnAccountChanged(Orvex::NotifyPropertyChanged&, const std::string&);

  const Engine::Ptr<AccountInformation> _account;
  UpdateSessionInformation _facts;
};

}  // namespace OrvexNet
