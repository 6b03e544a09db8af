// The laws that protect young players: whether one must ask the player's age here, what he answered, and what
// the game server knows of it. The device remembers the answer. Main thread only.
#pragma once
#include "net/protocol/sfc_request.h"
#include "net/runtime/session_information.h"

namespace OrvexNet {

class IDataPrivacy;
class IDisabledServices;
class IGameServer;
class NetworkTimeProvider;
class Preferences;
class StatusInfo;
struct StatusStruct;

// What all laws need to know.
struct LegislationServices {
  LegislationServices(Engine::Ptr<Preferences> preferences, Engine::Ptr<StatusInfo> status,
                      Engine::Ptr<SessionInformation> session, Engine::Ptr<NetworkTimeProvider> time,
                      Engine::Ptr<IDisabledServices> disabled, Engine::Ptr<IGameServer> gameServer,
                      Engine::Ptr<IDataPrivacy> privacy);
  const Engine::Ptr<Preferences> Store;
  const Engine::Ptr<StatusInfo> Status;
  const Engine::Ptr<SessionInformation> Session;
  const Engine::Ptr<NetworkTimeProvider> Time;
  const Engine::Ptr<IDisabledServices> Disabled;
  const Engine::Ptr<IGameServer> GameServer;
  const Engine::Ptr<IDataPrivacy> Privacy;
};

class Legislation {
 public:
  virtual ~Legislation();
  Legislation(const Legislation&) = delete;

  LegislationState CurrentState() const { return _settings.CurrentState; }
  // Whether the player must be asked. Settles the state where he needn't.
  bool RequiresGate();
  // The player's answer. Answers whether it is a new one. Throws InvalidOperation before the first status
  // check.
  bool SetState(LegislationState state);
  // Another account may have another answer. Holds also when the game ends before he has given it.
  void ResetStateAfterAccountSwitch();

  // Below this age the player is a child; 0 where the law doesn't hold.
  int32_t ChildLegalAgeLimit() const;
  // After a login: tells the server an answer that it doesn't know yet, or lets it be.
  void OnBootstrapSuccess(bool send = true);

 protected:
  Legislation(Engine::Ptr<LegislationServices> services, std::string preferenceKey);
  // The age limit in the player's country; none where the law doesn't hold.
  virtual std::optional<int32_t> FindAgeLimit(const StatusStruct& status) const = 0;

 private:
  struct SavedSettings {
    void Describe(Engine::Fields& fields);
    LegislationState CurrentState = LegislationState::Unknown;
    std::string Country;
  };
  std::optional<int32_t> AgeLimit() const;
  void SaveState();
  void Send();
  void OnSessionChanged(Orvex::NotifyPropertyChanged&, const std::string& property);

  const Engine::Ptr<LegislationServices> _services;
  // Names the answer on the device and, in capitals, the service that can be switched off.
  const std::string _preferenceKey;
  bool _pendingChange = false;
  SavedSettings _settings;
};

class Coppa : public Legislation {
 public:
  explicit Coppa(Engine::Ptr<LegislationServices> services) : Legislation(std::move(services), "Coppa") {}

 private:
  std::optional<int32_t> FindAgeLimit(const StatusStruct& status) const override;
};

class Gdpr : public Legislation {
 public:
  explicit Gdpr(Engine::Ptr<LegislationServices> services) : Legislation(std::move(services), "Gdpr") {}

 private:
  std::optional<int32_t> FindAgeLimit(const StatusStruct& status) const override;
};

// Tells the game server facts about the player.
class UpdateUserInfoResponse : public SfcResponse {};
class UpdateUserInfoRequest : public SfcRequestFor<UpdateUserInfoResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  // In milliseconds since 1970.
  std::optional<int64_t> AccountBirthDate;
  std::optional<int64_t> AccountProgressionLevel;
};

enum class TermsOfServiceResult { Undefined, NeedToShowToS, NoNeedToShowTos, StatusInvalidValue };

// Which terms the player agreed to.
class TermsOfService {
 public:
  explicit TermsOfService(Engine::Ptr<Preferences> preferences);

  // Takes the address of the terms that hold now. New ones must be agreed to again.
  void Update(const std::string& url);
  void Agree();
  // The next player is asked.
  void Forget();

  TermsOfServiceResult Result() const { return _result; }
  // Since the client was started.
  bool Agreed() const { return _agreed; }

 private:
  const Engine::Ptr<Preferences> _preferences;
  std::string _agreedUrl, _currentUrl;
  TermsOfServiceResult _result = TermsOfServiceResult::Undefined;
  bool _agreed = false;
};

}  // namespace OrvexNet
