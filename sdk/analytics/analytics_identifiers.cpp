#include "sdk/analytics/analytics_identifiers.h"

#include "engine/core/contains.h"
#include "sdk/common/platform_identifiers.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova::Analytics {

namespace {

constexpr const char* OPTIMIZER_UUID = "OptimizerUuid";
constexpr const char* CONFIG_FINGERPRINT = "ConfigFingerprint";

// What may stand for each, whatever the game prefers: an advertiser's name for the device is no player's.
constexpr IdType DEVICE_IDS[] = {IdType::Movo, IdType::AppleIdfv, IdType::AndroidId,
                                 IdType::ThirdPartyDeviceIdentifier};
constexpr IdType USER_IDS[] = {IdType::PlayerId, IdType::KestovaId, IdType::FacebookId,
                               IdType::SignInWithAppleUserId, IdType::ThirdPartyUserIdentifier};
constexpr IdType ADVERTISING_IDS[] = {IdType::AppleIdfa, IdType::GoogleAdvertisingId,
                                      IdType::AmazonAdvertisingId};

const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.AnalyticsSdk.AnalyticsIdentifiers");
  return log;
}

}  // namespace

AnalyticsIdentifiers::AnalyticsIdentifiers(const AnalyticsSettings& settings, StorageDictionary storage)
    : _settings(settings), _storage(std::move(storage)) {
  if (const auto stored = _storage.Find(OPTIMIZER_UUID)) {
    if (const auto guid = Orvex::Guid::Parse(*stored)) _optimizerUuid = Uuid(*guid);
  }
  _configFingerprint = _storage.Find(CONFIG_FINGERPRINT);
}

void AnalyticsIdentifiers::SetIdentifier(IdType type, const std::string& id) {
  if (id.empty()) {
    _identifiers.erase(type);
  } else {
    _identifiers[type] = id;
  }
}

void AnalyticsIdentifiers::SetPlatformIdentifiers(const PlatformIdentifiers& identifiers) {
  const auto& [deviceType, deviceId] = identifiers.DeviceId;
  const auto& [advertisingType, advertisingId] = identifiers.AdvertisingId;
  SetIdentifier(IdType::AppleIdfv, deviceType == DeviceIdType::AppleIdfv ? deviceId : "");
  SetIdentifier(IdType::AndroidId, deviceType == DeviceIdType::AndroidId ? deviceId : "");
  SetIdentifier(IdType::AppleIdfa, advertisingType == AdvertisingIdType::AppleIdfa ? advertisingId : "");
  SetIdentifier(IdType::GoogleAdvertisingId,
                advertisingType == AdvertisingIdType::GoogleAdvertisingId ? advertisingId : "");
  SetIdentifier(IdType::AmazonAdvertisingId,
                advertisingType == AdvertisingIdType::AmazonAdvertisingId ? advertisingId : "");
}

bool AnalyticsIdentifiers::MayTell(IdType type) const {
  return !_isAgeRestricted || !Engine::Contains(_settings.AgeRestrictedIds, type);
}

std::optional<Identifier> AnalyticsIdentifiers::FirstOf(const std::vector<IdType>& precedence,
                                                        std::span<const IdType> valid) const {
  for (const IdType type : precedence) {
    const auto found = _identifiers.find(type);
    if (found != _identifiers.end() && Engine::Contains(valid, type) && MayTell(type))
      return Identifier{type, found->second};
  }
  return std::nullopt;
}

std::optional<Identifier> AnalyticsIdentifiers::DeviceId() const {
  if (!_restrictedDeviceId.empty()) return Identifier{IdType::CoppaRestrictedDeviceId, _restrictedDeviceId};
  return FirstOf(_settings.DeviceIdPrecedence, DEVICE_IDS);
}
std::optional<Identifier> AnalyticsIdentifiers::UserId() const {
  return _restrictedDeviceId.empty() ? FirstOf(_settings.UserIdPrecedence, USER_IDS) : std::nullopt;
}
std::optional<Identifier> AnalyticsIdentifiers::AdvertisingId() const {
  return _restrictedDeviceId.empty() ? FirstOf(_settings.AdvertisingIdPrecedence, ADVERTISING_IDS)
                                     : std::nullopt;
}

std::vector<Identifier> AnalyticsIdentifiers::Identifiers() const {
  if (!_restrictedDeviceId.empty()) return {*DeviceId()};
  std::vector<Identifier> all;
  for (const auto& [type, id] : _identifiers) {
    if (MayTell(type)) all.push_back({type, id});
  }
  return all;
}

void AnalyticsIdentifiers::SetOptimizationEvaluationUuid(const Orvex::Guid& guid) {
  _optimizerUuid = guid.IsEmpty() ? std::nullopt : std::optional<Uuid>(guid);
  Store(OPTIMIZER_UUID, guid.IsEmpty() ? "" : guid.ToText());
}

void AnalyticsIdentifiers::SetConfigFingerprint(const std::string& fingerprint) {
  _configFingerprint = fingerprint.empty() ? std::nullopt : std::optional(fingerprint);
  Store(CONFIG_FINGERPRINT, fingerprint);
}

void AnalyticsIdentifiers::Store(const std::string& key, const std::string& value) {
  try {
    if (value.empty()) {
      _storage.Remove(key);
    } else {
      _storage.Set(key, value);
    }
  } catch (const Engine::FileError&) {
    Log().Warn(key + " lasts only as long as the game", std::current_exception());
  }
}

}  // namespace Kestova::Analytics
