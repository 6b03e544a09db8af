/*
 * Ties the limits among the settings to their names in the configuration document, and writes the
 * settings out as text. Describe is the list of those names, and the text starts from the same
 * list by way of the JSON mapper. What tells of the game itself is put in afterwards, since
 * Describe leaves it out.
 */
#include "sdk/common/common_settings.h"

#include "base/json/json_mapper.h"

namespace Kestova {

void CommonSettings::Describe(Engine::Fields& fields) {
  fields("networkStateMaxFailures", NetworkStateMaxFailures);
  fields("networkStateFailureWindow", NetworkStateFailureWindow);
  fields("networkStateRecheckDelay", NetworkStateRecheckDelay);
  fields("httpServiceTimeout", HttpServiceTimeout);
  fields("httpCacheMaxAge", HttpCacheMaxAge);
  fields("httpCacheMaxSize", HttpCacheMaxSize);
  fields("httpCacheMaxStorageBytes", HttpCacheMaxStorageBytes);
  fields("httpCachePruneFrequency", HttpCachePruneFrequency);
  fields("framesPerThreadCheck", FramesPerThreadCheck);
  fields("defaultLogLevel", DefaultLogLevel);
  // The name in the document is not that of the field here, so a search for one doesn't find the
  // other.
  fields("logLevels", LogCategories);
  fields("disablePrefsLogConfig", DisablePrefsLogConfig);
  fields("logServiceEnabled", LogServiceEnabled);
  fields("logServiceMinLogLevel", LogServiceMinLogLevel);
  fields("logServiceMinLatency", LogServiceMinLatency);
  fields("logServiceMaxLatency", LogServiceMaxLatency);
  fields("logServiceHttpTimeout", LogServiceHttpTimeout);
  fields("logServiceRetryBackoff", LogServiceRetryBackoff);
  fields("logServiceCacheSize", LogServiceCacheSize);
  fields("logServiceLocalPersistence", LogServiceLocalPersistence);
  fields("logServiceEngineLogs", LogServiceEngineLogs);
}

std::string CommonSettings::ToText() const {
  Orvex::JsonValue all = Orvex::JsonMapper::From(*this);
  // A limit added to Describe turns up in the text by itself, while a new field about the game has
  // to be added below by hand. FacebookId must stay out.
  auto& members = *all.As<Orvex::JsonValue::Object>();
  members["zubroGameId"] = ZubroGameId;
  members["analyticsGameName"] = AnalyticsGameName;
  members["analyticsMarket"] = Orvex::JsonMapper::From(AnalyticsMarket);
  members["runtimeEnvironment"] = Orvex::JsonMapper::From(RuntimeEnvironment);
  members["applicationVersion"] = ApplicationVersion;
  members["logServiceEndpoint"] = LogServiceEndpoint;
  return all.ToJson();
}

}  // namespace Kestova
