/*
 * Ties the keys of the configuration section to the addresses, times and limits, and to the switch
 * for games that never say they are loaded.
 */
#include "sdk/analytics/analytics_settings.h"

namespace Kestova::Analytics {

void AnalyticsSettings::Describe(Engine::Fields& fields) {
  fields("collectorEndpointUri", CollectorEndpointUri);
  fields("sdkEndpointUri", SdkEndpointUri);
  fields("sessionTimeoutMs", SessionTimeoutMs);
  fields("idleSendTimeoutMs", IdleSendTimeoutMs);
  // Key and field differ in name here, as for maxOfflineStorageBytes.
  fields("maxLatencyMs", MaxTimeBetweenSendMs);
  fields("maxBytesPerRequest", MaxBytesPerRequest);
  fields("maxOfflineStorageBytes", MaxStorageBytes);
  fields("messageBoxCacheSize", MessageBoxCacheSize);
  fields("messageBoxReloadLimit", MessageBoxReloadLimit);
  fields("legacyAppInit", LegacyAppInit);
}

}  // namespace Kestova::Analytics
