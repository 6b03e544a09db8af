#include "net/protocol/network_behavior.h"

#include "engine/fields/fields.h"
#include "net/runtime/configuration.h"

namespace OrvexNet {

void SfcProtocolConfiguration::Describe(Engine::Fields& fields) {
  fields("RequestHashWord", RequestHashWord);
  fields("MaximumMessageSize", MaximumMessageSize, Engine::Optional{});
  fields("MaximumDepth", MaximumDepth, Engine::Optional{});
  fields("MaximumValues", MaximumValues, Engine::Optional{});
}

NetworkBehaviorInformation::NetworkBehaviorInformation(const Engine::Ptr<Configuration>& configuration)
    : Protocol(configuration->GetObjectOrDefault<SfcProtocolConfiguration>()) {
  // Each time-out that isn't given takes the next more general one.
  const auto duration = [&configuration](const char* key, std::optional<Orvex::TimeSpan> otherwise = {}) {
    const std::optional<Orvex::TimeSpan> given = configuration->TryGetDuration(key);
    return given ? given : otherwise;
  };
  const std::optional<Orvex::TimeSpan> common = duration("Timeout");
  HttpTimeout = duration("HttpTimeout", common);
  HttpTimeToLive = duration("HttpTimeToLive");
  WsConnectTimeout = duration("WsConnectTimeout", common);
  WsHandshakeTimeout = duration("WsHandshakeTimeout", common);
  WsKeepAliveTimeout = *duration("WsKeepAliveTimeout", WsKeepAliveTimeout);
  WsCloseTimeout = *duration("WsCloseTimeout", WsCloseTimeout);
  WsReconnectDelay = *duration("WsReconnectDelay", WsReconnectDelay);
  SfcTimeout = duration("SfcTimeout", common);
  SfcWaitForTokenTimeout = duration("SfcWaitForTokenTimeout", SfcTimeout);
  SfcKeepAliveTimeout = duration("SfcKeepAliveTimeout", duration("KeepAliveTimeout"));
  SfcKeepAliveFrequency = duration("SfcKeepAliveFrequency", SfcKeepAliveTimeout);
  SfcRateLimitOffset = duration("SfcRateLimitOffset");
  SfcNbRetries = int32_t(configuration->TryGetInteger("SfcNbRetries").value_or(0));
  SfcConnection = configuration->GetEnumeration<SfcConnectionBehavior>("SfcConnectionBehavior");
  SfcDisconnection = configuration->GetEnumeration<SfcDisconnectionBehavior>("SfcDisconnectionBehavior");
  SfcOfflineQueueing = configuration->GetEnumeration<SfcOfflineQueueingBehavior>("SfcOfflineQueueing");
  SfcErrorHandling = SfcNbRetries >= 1 && !configuration->Has("SfcErrorHandling")
                         ? SfcErrorHandlingBehavior::AttemptToRecover
                         : configuration->GetEnumeration<SfcErrorHandlingBehavior>("SfcErrorHandling");
}

}  // namespace OrvexNet
