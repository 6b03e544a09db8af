#include "sdk/common/common_settings.h"

namespace Kestova {

void CommonSettings::Describe(Engine::Fields& fields) {
  fields("networkStateMaxFailures", NetworkStateMaxFailures);
  fields("networkStateFailureWindow", NetworkStateFailureWindow);
  fields("networkStateRecheckDelay", NetworkStateRecheckDelay);
  fields("httpServiceTimeout", HttpServiceTimeout);
  fields("httpCacheMaxAge", HttpCacheMaxAge);
  fields("httpCacheMaxSize", HttpCacheMaxSize);
  fields("httpCacheMaxStorageBytes", HttpCacheMaxStorageBytes);
  fields("defaultLogLevel", DefaultLogLevel);
  fields("logLevels", LogCategories);
  fields("logServiceEnabled", LogServiceEnabled);
  fields("logServiceMinLogLevel", LogServiceMinLogLevel);
  fields("logServiceMinLatency", LogServiceMinLatency);
  fields("logServiceMaxLatency", LogServiceMaxLatency);
  fields("logServiceHttpTimeout", LogServiceHttpTimeout);
  fields("logServiceRetryBackoff", LogServiceRetryBackoff);
  fields("logServiceCacheSize", LogServiceCacheSize);
  fields("logServiceEngineLogs", LogServiceEngineLogs);
}

}  // namespace Kestova
