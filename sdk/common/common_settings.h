// What all kits of the family go by: who the game is, and how patient they are. The game fills it in when it starts;
// the limits are a section of its configuration document. All lengths of time are in milliseconds.
#pragma once
#include <cstdint>
#include <string>

#include "base/values/dictionary.h"
#include "engine/fields/fields.h"
#include "sdk/logging/logger.h"

namespace Kestova {

enum class RuntimeEnvironment { Development, Qa1, Staging, Production };
enum class AnalyticsMarket { Apple, Google, Facebook, Samsung, Amazon, Flexion };

struct CommonSettings {
  static constexpr const char* SECTION = "CommonSdk";
  // Lists the limits only.
  void Describe(Engine::Fields& fields);

  // --- The game
  std::string ZubroGameId;
  std::string AnalyticsGameName;
  Kestova::AnalyticsMarket AnalyticsMarket = Kestova::AnalyticsMarket::Google;
  Kestova::RuntimeEnvironment RuntimeEnvironment = Kestova::RuntimeEnvironment::Production;
  std::string ApplicationVersion;
  // Of the player's account there; empty without one.
  std::string FacebookId;
  // Where the log service is, up to and with the last slash.
  std::string LogServiceEndpoint;

  // --- The network
  int32_t NetworkStateMaxFailures = 5;
  int64_t NetworkStateFailureWindow = 10'000;
  int64_t NetworkStateRecheckDelay = 60'000;
  int32_t HttpServiceTimeout = 10'000;
  // Answers that nobody has asked for this long are forgotten.
  int64_t HttpCacheMaxAge = 3'600'000;
  int32_t HttpCacheMaxSize = 10'000;
  int64_t HttpCacheMaxStorageBytes = 100'000'000;

  // --- The log
  LogLevel DefaultLogLevel = LogLevel::Info;
  Orvex::Dictionary<std::string, LogLevel> LogCategories;
  // Lines also go to the log service: after a quiet moment, or at the latest after the longer time.
  bool LogServiceEnabled = false;
  LogLevel LogServiceMinLogLevel = LogLevel::Info;
  int64_t LogServiceMinLatency = 100;
  int64_t LogServiceMaxLatency = 250;
  int32_t LogServiceHttpTimeout = 5'000;
  int64_t LogServiceRetryBackoff = 30'000;
  int32_t LogServiceCacheSize = 100;
  // With what the game itself logs.
  bool LogServiceEngineLogs = false;
};

}  // namespace Kestova
