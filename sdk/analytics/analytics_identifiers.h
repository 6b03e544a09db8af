// By which names events know the device and the player. A child's events have none that others could follow.
#pragma once
#include <span>

#include "sdk/analytics/analytics_settings.h"
#include "sdk/collections/storage_dictionary.h"

namespace Kestova {
struct PlatformIdentifiers;
}

namespace Kestova::Analytics {

class AnalyticsIdentifiers {
 public:
  AnalyticsIdentifiers(const AnalyticsSettings& settings, StorageDictionary storage);

  // An empty one is forgotten.
  void SetIdentifier(IdType type, const std::string& id);
  // Those of the device. The advertising one is there only while the player allows it.
  void SetPlatformIdentifiers(const PlatformIdentifiers& identifiers);
  void EnforceAgeRestrictedIds(bool isRestricted) { _isAgeRestricted = isRestricted; }
  // Stands for the device in place of all others, until it is empty again.
  void SetRestrictedDeviceId(const std::string& id) { _restrictedDeviceId = id; }

  std::optional<Identifier> DeviceId() const;
  std::optional<Identifier> UserId() const;
  std::optional<Identifier> AdvertisingId() const;
  std::vector<Identifier> Identifiers() const;

  // The experiment and the configuration in force. They outlive a restart, so that the first events have them, too.
  const std::optional<Uuid>& OptimizationEvaluationUuid() const { return _optimizerUuid; }
  // An empty one ends it.
  void SetOptimizationEvaluationUuid(const Orvex::Guid& guid);
  const std::optional<std::string>& ConfigFingerprint() const { return _configFingerprint; }
  void SetConfigFingerprint(const std::string& fingerprint);

 private:
  bool MayTell(IdType type) const;
  std::optional<Identifier> FirstOf(const std::vector<IdType>& precedence,
                                    std::span<const IdType> valid) const;
  void Store(const std::string& key, const std::string& value);

  const AnalyticsSettings& _settings;
  StorageDictionary _storage;
  std::map<IdType, std::string> _identifiers;
  std::string _restrictedDeviceId;
  bool _isAgeRestricted = false;
  std::optional<Uuid> _optimizerUuid;
  std::optional<std::string> _configFingerprint;
};

}  // namespace Kestova::Analytics
