#include "net/auth/legislation.h"

#include "base/values/units_of_time.h"
#include "engine/fields/fields.h"
#include "net/auth/data_privacy.h"
#include "net/protocol/game_server.h"
#include "net/runtime/network_time.h"
#include "net/runtime/preferences.h"
#include "net/webservices/status.h"

namespace OrvexNet {

using Engine::Ptr;

namespace {

const SfcCommand<UpdateUserInfoRequest> UPDATE_USER_INFO("c.gi", {.Critical = CriticalLevel::Low});

// The server only wants to know on which side of the limit the player is.
constexpr int64_t GROWN_UP_MILLISECONDS = 7320 * Orvex::MS_PER_DAY;
constexpr int32_t USUAL_AGE_LIMIT = 13;

std::optional<int32_t> Find(const std::optional<Orvex::Dictionary<std::string, int32_t>>& limits,
                            const std::string& country) {
  const int32_t* limit = limits ? limits->Find(country) : nullptr;
  return limit ? std::optional(*limit) : std::nullopt;
}

}  // namespace

LegislationServices::LegislationServices(Ptr<Preferences> preferences, Ptr<StatusInfo> status,
                                         Ptr<SessionInformation> session, Ptr<NetworkTimeProvider> time,
                                         Ptr<IDisabledServices> disabled, Ptr<IGameServer> gameServer,
                                         Ptr<IDataPrivacy> privacy)
    : Store(std::move(preferences)),
      Status(std::move(status)),
      Session(std::move(session)),
      Time(std::move(time)),
      Disabled(std::move(disabled)),
      GameServer(std::move(gameServer)),
      Privacy(std::move(privacy)) {}

void Legislation::SavedSettings::Describe(Engine::Fields& fields) {
  fields("CurrentState", CurrentState);
  fields("Country", Country);
}

Legislation::Legislation(Ptr<LegislationServices> services, std::string preferenceKey)
    : _services(std::move(services)),
      _preferenceKey(std::move(preferenceKey)),
      _settings(_services->Store->TryGet<SavedSettings>(_preferenceKey).value_or(SavedSettings())) {
  _services->Session->PropertyChanged.Add({this, &Legislation::OnSessionChanged});
}

Legislation::~Legislation() {
  _services->Session->PropertyChanged.Remove({this, &Legislation::OnSessionChanged});
}

std::optional<int32_t> Legislation::AgeLimit() const {
  const std::optional<StatusStruct>& status = _services->Status->Info();
  return status ? FindAgeLimit(*status) : std::nullopt;
}

int32_t Legislation::ChildLegalAgeLimit() const { return AgeLimit().value_or(0); }

bool Legislation::RequiresGate() {
  if (CurrentState() != LegislationState::Unknown) return false;
  if (_services->Disabled->IsDisabled(_preferenceKey)) {
    _settings.CurrentState = LegislationState::Inactive;
    return false;
  }
  if (AgeLimit()) return true;
  _settings.CurrentState = LegislationState::Overage;
  SaveState();
  return false;
}

bool Legislation::SetState(LegislationState state) {
  if (!_services->Status->Info())
    throw Engine::InvalidOperation("You need to do a status check before settings the legislation state");
  if (state == LegislationState::Unknown)
    throw Engine::InvalidOperation("You need to set a value other than Unknown");
  if (state == CurrentState()) return false;
  _settings.CurrentState = state;
  SaveState();
  return true;
}

void Legislation::ResetStateAfterAccountSwitch() {
  _settings.CurrentState = LegislationState::Unknown;
  if (!_services->Store->Exist(_preferenceKey)) return;
  _services->Store->Remove(_preferenceKey);
  _services->Store->SaveToDisk();
}

void Legislation::SaveState() {
  _pendingChange = true;
  if (CurrentState() == LegislationState::Inactive) return;
  if (_services->Status->Info()) _settings.Country = _services->Status->Info()->Country;
  _services->Store->SetStructure(_preferenceKey, _settings);
  _services->Store->SaveToDisk();
  if (CurrentState() == LegislationState::Underage) _services->Privacy->SetUnderageOptOutStatus(true);
}

void Legislation::OnBootstrapSuccess(bool send) {
  _services->Privacy->SetUnderageOptOutStatus(CurrentState() == LegislationState::Underage);
  if (send && _pendingChange) Send();
  _pendingChange = false;
}

void Legislation::Send() {
  if (CurrentState() == LegislationState::Inactive) return;
  const auto request = Engine::New<UpdateUserInfoRequest>();
  request->AccountBirthDate = _services->Time->GetNetworkTime(Backend::Sorvel1).CurrentUnixTimestamp();
  if (CurrentState() == LegislationState::Overage) *request->AccountBirthDate -= GROWN_UP_MILLISECONDS;
  _services->GameServer->Send(request, nullptr);
}

void Legislation::OnSessionChanged(Orvex::NotifyPropertyChanged&, const std::string& property) {
  if (_pendingChange || (!property.empty() && property != "AgeStatus")) return;
  const LegislationState known = _services->Session->AgeStatus();
  if (known != LegislationState::Unknown) {
    if (known == CurrentState() || !AgeLimit()) return;
    _settings.CurrentState = known;
    SaveState();
  } else if (_services->Session->NewAccount().value_or(false)) {
    _pendingChange = true;
  } else {
    _settings.CurrentState = LegislationState::Unknown;
  }
}

std::optional<int32_t> Coppa::FindAgeLimit(const StatusStruct& status) const {
  if (status.CoppaCountries) return Find(status.CoppaCountries, status.Country);
  return status.Country == "US" ? std::optional(USUAL_AGE_LIMIT) : std::nullopt;
}

std::optional<int32_t> Gdpr::FindAgeLimit(const StatusStruct& status) const {
  return Find(status.GdprCountries, status.Country);
}

void UpdateUserInfoRequest::Describe(Engine::Fields& fields) {
  fields("b", AccountBirthDate, Engine::Optional{});
  fields("pl", AccountProgressionLevel, Engine::Optional{});
  SfcRequestFor::Describe(fields);
}

// --- Terms of service

TermsOfService::TermsOfService(Ptr<Preferences> preferences)
    : _preferences(std::move(preferences)),
      _agreedUrl(_preferences->TryGet<std::string>("TermsOfServiceUrl").value_or("")) {}

void TermsOfService::Update(const std::string& url) {
  if (url.empty()) {
    _result = TermsOfServiceResult::StatusInvalidValue;
    return;
  }
  _currentUrl = url;
  _result = url == _agreedUrl ? TermsOfServiceResult::NoNeedToShowTos : TermsOfServiceResult::NeedToShowToS;
}

void TermsOfService::Forget() {
  _agreedUrl.clear();
  _result = TermsOfServiceResult::Undefined;
  _agreed = false;
  _preferences->Remove("TermsOfServiceUrl");
  _preferences->SaveToDisk();
}

void TermsOfService::Agree() {
  _result = TermsOfServiceResult::NoNeedToShowTos;
  _agreedUrl = _currentUrl;
  _agreed = true;
  _preferences->Set("TermsOfServiceUrl", _agreedUrl);
  _preferences->SaveToDisk();
}

}  // namespace OrvexNet
