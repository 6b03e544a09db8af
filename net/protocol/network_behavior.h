// How the session protocol behaves: time-outs, retries, queues and limits. Read from the configuration
// document once, then never changed.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "base/values/time.h"
#include "net/protocol/codec.h"

namespace OrvexNet {

class Configuration;

// The numbers are those of the configuration document.
enum class SfcConnectionBehavior : int32_t { DoNothing = 0, RetryAllPending = 1 };
enum class SfcDisconnectionBehavior : int32_t { AbortRequests = 0, DoNothing = 1 };
enum class SfcErrorHandlingBehavior : int32_t {
  DisconnectionUponError = 0,
  AttemptToRecover = 1,
  RecoverAndReconnect = 2
};
enum class SfcOfflineQueueingBehavior : int32_t { NotAllowed = 0, Allowed = 1, CriticalOnly = 2 };

// The part that only this protocol knows: a section of the document.
struct SfcProtocolConfiguration {
  static constexpr const char* SECTION = "SessionProtocol";
  void Describe(Engine::Fields& fields);

  // The word that client and game server share, which enters the hash of each request.
  std::string RequestHashWord;
  // Of one received message, in bytes.
  uint32_t MaximumMessageSize = 64 * 1024 * 1024;
  int32_t MaximumDepth = ValueLimits().MaximumDepth;
  int32_t MaximumValues = ValueLimits().MaximumValues;

  ValueLimits Limits() const { return {MaximumDepth, MaximumValues}; }
};

struct NetworkBehaviorInformation {
  NetworkBehaviorInformation() = default;
  explicit NetworkBehaviorInformation(const Engine::Ptr<Configuration>& configuration);

  std::optional<Orvex::TimeSpan> SfcTimeout;
  std::optional<Orvex::TimeSpan> SfcKeepAliveFrequency;
  std::optional<Orvex::TimeSpan> SfcKeepAliveTimeout;
  std::optional<Orvex::TimeSpan> SfcWaitForTokenTimeout;
  std::optional<Orvex::TimeSpan> SfcRateLimitOffset;
  int32_t SfcNbRetries = 0;
  SfcConnectionBehavior SfcConnection = SfcConnectionBehavior::DoNothing;
  SfcDisconnectionBehavior SfcDisconnection = SfcDisconnectionBehavior::AbortRequests;
  SfcErrorHandlingBehavior SfcErrorHandling = SfcErrorHandlingBehavior::DisconnectionUponError;
  SfcOfflineQueueingBehavior SfcOfflineQueueing = SfcOfflineQueueingBehavior::NotAllowed;
  std::optional<Orvex::TimeSpan> HttpTimeout;
  std::optional<Orvex::TimeSpan> HttpTimeToLive;
  // For whoever opens a web socket (net/transport/web_socket.h).
  std::optional<Orvex::TimeSpan> WsConnectTimeout, WsHandshakeTimeout;
  Orvex::TimeSpan WsKeepAliveTimeout = Orvex::TimeSpan::FromSeconds(30);
  Orvex::TimeSpan WsCloseTimeout = Orvex::TimeSpan::FromSeconds(10);
  Orvex::TimeSpan WsReconnectDelay = Orvex::TimeSpan::FromSeconds(10);

  SfcProtocolConfiguration Protocol;

  bool QueuesOffline(bool isCritical) const {
    return SfcOfflineQueueing == SfcOfflineQueueingBehavior::Allowed ||
           (SfcOfflineQueueing == SfcOfflineQueueingBehavior::CriticalOnly && isCritical);
  }
};

}  // namespace OrvexNet
