// What all kits of the family go by: who the game is, and how patient they are. The game fills it in when it starts;
// the limits are a section of its configuration document. All lengths of time are in milliseconds.
#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <span>
#include <string>

#include "base/values/units_of_time.h"
#include "engine/fields/fields.h"
#include "sdk/logging/logger.h"

namespace Kestova {

enum class RuntimeEnvironment { Development, Qa1, Staging, Production };
constexpr std::array<Engine::EnumerationName, 4> RUNTIME_ENVIRONMENT_NAMES = {
    {{0, "Development"}, {1, "Qa1"}, {2, "Staging"}, {3, "Production"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(RuntimeEnvironment) {
  return RUNTIME_ENVIRONMENT_NAMES;
}
// For which of these the log's thresholds are meant.
enum class LoggingEnvironment { All, Development, Qa, Staging, Production };
constexpr std::array<Engine::EnumerationName, 5> LOGGING_ENVIRONMENT_NAMES = {
    {{0, "All"}, {1, "Development"}, {2, "Qa"}, {3, "Staging"}, {4, "Production"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(LoggingEnvironment) {
  return LOGGING_ENVIRONMENT_NAMES;
}

enum class AnalyticsMarket { Apple, Google, Facebook, Samsung, Amazon, Flexion };
constexpr std::array<Engine::EnumerationName, 6> ANALYTICS_MARKET_NAMES = {
    {{0, "Apple"}, {1, "Google"}, {2, "Facebook"}, {3, "Samsung"}, {4, "Amazon"}, {5, "Flexion"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(AnalyticsMarket) { return ANALYTICS_MARKET_NAMES; }

struct CommonSettings {
  static constexpr const char* SECTION = "CommonSdk";
  // Lists the limits only: no document says who the game is.
  void Describe(Engine::Fields& fields);
  // All of it but the player's account, as JSON for the log.
  std::string ToText() const;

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
  int64_t NetworkStateRecheckDelay = Orvex::MS_PER_MINUTE;
  int32_t HttpServiceTimeout = 10'000;
  // Answers that nobody has asked for this long are forgotten.
  int64_t HttpCacheMaxAge = Orvex::MS_PER_HOUR;
  int32_t HttpCacheMaxSize = 10'000;
  int64_t HttpCacheMaxStorageBytes = 100'000'000;
  // How often they are looked for.
  int64_t HttpCachePruneFrequency = 15 * Orvex::MS_PER_MINUTE;
  // The kits' work is looked for in every so many frames.
  int32_t FramesPerThreadCheck = 1;

  // --- The log
  LogLevel DefaultLogLevel = LogLevel::Info;
  // Of these categories and those below them. One for an environment takes the place of the same one for all.
  std::map<LoggingEnvironment, std::map<std::string, LogLevel>> LogCategories;
  // Leaves the log's thresholds to the code that has set them.
  bool DisablePrefsLogConfig = false;
  // Lines also go to the log service: after a quiet moment or the longer time, but not while others are on their way.
  bool LogServiceEnabled = false;
  LogLevel LogServiceMinLogLevel = LogLevel::Info;
  int64_t LogServiceMinLatency = 100;
  int64_t LogServiceMaxLatency = 250;
  int32_t LogServiceHttpTimeout = 5'000;
  int64_t LogServiceRetryBackoff = 30'000;
  int32_t LogServiceCacheSize = 100;  // 0: any number
  // Batches wait on the disk while the service is away, and outlive the end of the game.
  bool LogServiceLocalPersistence = true;
  // With what the game itself logs.
  bool LogServiceEngineLogs = false;
};

}  // namespace Kestova
