#include "platform/consent/compliance_service.h"

#include <algorithm>

#include "base/json/json_mapper.h"
#include "base/support/url_utility.h"
#include "base/values/text.h"
#include "base/values/time.h"
#include "engine/core/contains.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

using Orvex::JsonMapper;
using Orvex::JsonValue;

namespace {

constexpr double DAYS_IN_YEAR = 365.25;

int64_t Now() { return Orvex::DateTime::UtcNow().ToUnixMilliseconds(); }

std::optional<int32_t> AgeNow(const ToldAge& told) {
  if (!told.Age || !told.AgeTold) return std::nullopt;
  const double years = Orvex::TimeSpan::FromMilliseconds(Now() - *told.AgeTold).TotalDays() / DAYS_IN_YEAR;
  return *told.Age + std::max(0, static_cast<int32_t>(years));
}

const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.ComplianceSdk.ComplianceService");
  return log;
}

std::string NameOf(AgeClass ageClass) { return std::string(AGE_CLASSES[static_cast<size_t>(ageClass)].Name); }

struct IdentifierData {
  void Describe(Engine::Fields& fields) {
    fields("idType", IdType);
    fields("value", Value);
  }
  std::string IdType, Value;
};

struct ServiceRequestData {
  void Describe(Engine::Fields& fields) {
    fields("identifiers", Identifiers);
    fields("gameName", GameName);
    fields("options", Options);
  }
  std::vector<IdentifierData> Identifiers;
  std::string GameName;
  Orvex::Dictionary<ComplianceOption, bool> Options;
};

struct ServiceResponseData {
  void Describe(Engine::Fields& fields) { fields("options", Options); }
  Orvex::Dictionary<ComplianceOption, bool> Options;
};

}  // namespace

ComplianceService::ComplianceService(Facts facts) : _facts(std::move(facts)) {
  Retrieve();
  if (_state.DeviceId != _facts.DeviceId) {
    const bool isKnown = !_state.DeviceId.empty();
    _state.DeviceId = _facts.DeviceId;
    if (isKnown) Store();
  }
}

void ComplianceService::Retrieve() {
  try {
    if (const auto stored = _facts.Folder.ReadIfThere(FILE))
      _state = JsonMapper::To<ComplianceState>(JsonValue::Parse(*stored));
    // Where earlier versions kept it.
    if (_state.Player.Account != 0) _state.GrownUpsAccount = std::exchange(_state.Player.Account, 0);
  } catch (const Engine::Error&) {
    Log().Warn("Could not retrieve compliance state.", std::current_exception());
  }
}

void ComplianceService::Store() {
  try {
    Engine::Folder(_facts.Folder).Write(FILE, JsonMapper::From(_state).ToJson());
  } catch (const Engine::Error&) {
    Log().Warn("Could not persist compliance state.", std::current_exception());
  }
  Changed.Raise();
}

// --- The age

bool ComplianceService::ShowAgeGate() {
  if (_state.Action == AgeAction::UpdateAge) Apply(_state.PendingClassAge, _state.CountryCode);
  if (_state.AgeClass != AgeClass::UnknownAge) FollowAge();
  // Whoever has sat down where nobody is asked may be somebody else than the game's own player.
  const bool isOwnersAge = HasOwner() && !_state.Player.Age;
  if (_state.AgeClass == AgeClass::UnknownAge || isOwnersAge) FollowCountry();
  return _state.Action == AgeAction::ShowAgeGate;
}

// Whoever hasn't told his age may have come to where he must.
void ComplianceService::FollowCountry() {
  _state.CountryCode = _facts.CountryCode();
  const bool mustAsk = _facts.AgeMap.ForCountry(_state.CountryCode).AgeGate;
  _state.Action = mustAsk ? AgeAction::ShowAgeGate : AgeAction::DoNothing;
}

void ComplianceService::FollowAge() {
  if (_state.Age && _state.AgeTold) Apply(ClassNow(Present()), _facts.CountryCode());
}

AgeClass ComplianceService::ClassNow(const ToldAge& told) const {
  const std::optional<int32_t> age = AgeNow(told);
  if (!age) return told.AgeClass;
  Ages rules = _facts.AgeMap.ForCountry(_facts.CountryCode());
  rules.AgeGate = true;  // what he has told counts where nobody is asked, too
  return rules.ClassOf(*age);
}

// Of two children, the elder may be none in the next country.
bool ComplianceService::IsYounger(const ToldAge& one, const ToldAge& other) const {
  const AgeClass own = ClassNow(one), others = ClassNow(other);
  return own > others || (own == others && own > AgeClass::Adult && AgeNow(one) < AgeNow(other));
}

void ComplianceService::AddMissingAge(int32_t age) {
  if (_state.Age || age < 1 || _state.AgeClass == AgeClass::UnknownAge) return;
  _state.Age = age;
  _state.AgeTold = _state.Timestamp.value_or(Now());
  Store();
}

void ComplianceService::SetAge(int32_t age) {
  if (age < 1) return;
  _state.Player = {0, ClassOf(age), age, Now()};
  KeepForGrownUp();
  const std::optional<ToldAge> there = FindAgeThere();
  const ToldAge& told = there ? *there : _state.Player;
  _state.Age = told.Age;
  _state.AgeTold = told.AgeTold;
  Apply(there ? ClassNow(told) : told.AgeClass, _facts.CountryCode());
  Store();  // also where his class is the same as the owner's
}

void ComplianceService::Apply(AgeClass ageClass, const std::string& country) {
  _state.Action = AgeAction::DoNothing;
  _state.PendingClassAge = AgeClass::UnknownAge;
  if (ageClass == _state.AgeClass) return;
  Log().Info(
      Orvex::Format("Age Gate state changed from {0} to {1}!", NameOf(_state.AgeClass), NameOf(ageClass)));
  _state.PreviousAgeClass = std::exchange(_state.AgeClass, ageClass);
  _state.CountryCode = country;
  _state.Timestamp = Now();
  Store();
  OnAgeGateSelected.Raise();
}

void ComplianceService::TakeAge(const ToldAge& told) {
  _state.PreviousAgeClass = _state.PendingClassAge = AgeClass::UnknownAge;
  _state.Action = AgeAction::DoNothing;
  _state.Timestamp.reset();
  _state.AgeClass = told.AgeClass, _state.Age = told.Age, _state.AgeTold = told.AgeTold;
}

void ComplianceService::ForgetAge() {
  TakeAge({});
  std::erase_if(_state.Others, [this](const ToldAge& told) { return told.Account == _state.Account; });
  _state.Player = {};
  _state.GrownUpsAccount = _state.Account = 0;
  Store();
}

bool ComplianceService::HasOwner() const {
  return Engine::Contains(_state.Others, _state.Account, &ToldAge::Account);
}

bool ComplianceService::IsAtOthersAccount() const { return HasOwner() && _state.Player.Age; }

// Nobody has more rights because of whose game he has sat down at. Its own player finds his age there again, and so does whoever
// hasn't been asked for his.
std::optional<ToldAge> ComplianceService::FindAgeThere() {
  const auto own = std::ranges::find(_state.Others, _state.Account, &ToldAge::Account);
  if (own == _state.Others.end()) return std::nullopt;
  ToldAge owner = *own;
  if (!_state.Player.Age) return owner;
  if (IsYounger(_state.Player, owner)) return _state.Player;
  _state.Others.erase(own);
  // That a grown-up plays there, the device may only know from the server.
  if (owner.AgeClass == AgeClass::Adult) owner.Age = _state.Player.Age, owner.AgeTold = _state.Player.AgeTold;
  return owner;
}

// Somebody younger may be the first there who is asked for his age.
void ComplianceService::KeepForGrownUp() {
  if (_state.GrownUpsAccount == 0 || ClassNow(_state.Player) <= AgeClass::Adult) return;
  const int64_t account = std::exchange(_state.GrownUpsAccount, 0);
  const bool isKnown = Engine::Contains(_state.Others, account, &ToldAge::Account);
  if (!isKnown) _state.Others.push_back({account, AgeClass::Adult});
}

void ComplianceService::LeaveToGrownUp() {
  const bool isKnown = _state.GrownUpsAccount == _state.Account || IsAtOthersAccount();
  if (isKnown || _state.AgeClass != AgeClass::UnknownAge) return;
  _state.GrownUpsAccount = _state.Account;
  Store();
}

bool ComplianceService::SetAccount(int64_t account, bool isGrownUps) {
  const int64_t before = _state.Account;
  if (account == before) return false;
  if (before != 0 && _state.AgeClass != AgeClass::UnknownAge && !HasOwner())
    _state.Others.push_back(Present());
  _state.Account = account;
  if (isGrownUps && !HasOwner()) {
    _state.GrownUpsAccount = account;
    KeepForGrownUp();
  }
  const std::optional<ToldAge> there = FindAgeThere();
  // What was told while nobody was logged in is the age of whoever logs in now.
  const bool isReplaced = before != 0 || (there && !IsAtOthersAccount());
  if (isReplaced) TakeAge(there.value_or(ToldAge()));
  Store();
  return isReplaced;
}

// --- Consent

IFuture<> ComplianceService::SetComplianceStatus(ComplianceOption option, ComplianceStatus status) {
  using enum PermissionValue;
  _state.ComplianceStatus[option] = status == ComplianceStatus::OptIn ? Permitted : Restricted;
  Store();
  return Send(&HttpRequestBuilder::Put, _state.ComplianceStatus);
}

IFuture<> ComplianceService::RefreshComplianceStatus() { return Send(&HttpRequestBuilder::Post, {}); }

// Advertisers' names go along only with the player's own word, and never for a child.
IFuture<> ComplianceService::Send(HttpRequestBuilder (*method)(std::string), ComplianceStatuses told) {
  ServiceRequestData data{.GameName = _facts.AnalyticsGameName};
  for (const auto& [type, identifier] : _facts.Identifiers) {
    const bool isForAdvertisers = type == "AppleIdfa" || type == "GoogleAdvertisingId";
    if (!isForAdvertisers || (!told.empty() && _state.AgeClass != AgeClass::Child))
      data.Identifiers.push_back({type, identifier});
  }
  for (const auto& [known, value] : told) data.Options[known] = value == PermissionValue::Permitted;
  const std::string url =
      _facts.ServiceUrl + "/options/idType/Movo/id/" + Orvex::UrlUtility::Encode(_facts.DeviceId);
  const HttpRequest request = method(url).Body(data).Header("Accept", "application/json").Build();
  return JsonHttpService(_facts.HttpService)
      .Send(request)
      .Then([this, life = std::weak_ptr(_life)](const HttpResponse& response) {
        if (!life.expired()) TakeOver(response);
      });
}

// The backend may know of a choice that was made elsewhere.
void ComplianceService::TakeOver(const HttpResponse& response) {
  if (response.StatusCode != 200 && response.StatusCode != 201) {
    const std::string message =
        Orvex::Format("Compliance service request failed with status code {0}. Body: {1}",
                      response.StatusCode, response.Body);
    Log().Error(message);
    throw Engine::InvalidOperation(message);
  }
  ComplianceStatuses statuses;
  for (const auto& [option, isIn] :
       JsonMapper::To<ServiceResponseData>(JsonValue::Parse(response.Body)).Options)
    statuses[option] = isIn ? PermissionValue::Permitted : PermissionValue::Restricted;
  const bool isNew = std::ranges::any_of(_state.ComplianceStatus, [&](const auto& entry) {
    const PermissionValue* const told = statuses.Find(entry.first);
    return !told || *told != entry.second;
  });
  if (!isNew && statuses.size() == _state.ComplianceStatus.size()) return;
  _state.ComplianceStatus = statuses;
  Store();
}

}  // namespace Kestova
