// What the analytics go by, and what they ask the game whenever an event needs its state. The addresses and limits are a
// section of the game's configuration document.
#pragma once
#include <functional>

#include "base/values/units_of_time.h"
#include "sdk/analytics/records/app_events.h"

namespace Kestova::Analytics {

struct AnalyticsSettings {
  static constexpr const char* SECTION = "AnalyticsSdk";
  // Lists the addresses and limits only.
  void Describe(Engine::Fields& fields);

  // --- The game. Nothing is sent without its name.
  Analytics::Game Game = {};
  std::optional<Analytics::AppBuild> AppBuild = {};
  // Beside those of the kit.
  std::map<std::string, std::string> LibraryVersions = {};
  std::string CollectorEndpointUri = {};
  // Where developers have events looked at; beside the collector when it is empty.
  std::string SdkEndpointUri = {};
  // Marks what is sent for a collector of tests.
  bool IsPink = false;

  // --- Which identifier stands for the device and for the player: the first that is there.
  std::vector<IdType> DeviceIdPrecedence = {IdType::Movo, IdType::AppleIdfv, IdType::AndroidId,
                                            IdType::ThirdPartyDeviceIdentifier};
  std::vector<IdType> UserIdPrecedence = {IdType::PlayerId, IdType::KestovaId, IdType::SignInWithAppleUserId,
                                          IdType::FacebookId, IdType::ThirdPartyUserIdentifier};
  std::vector<IdType> AdvertisingIdPrecedence = {IdType::AppleIdfa, IdType::GoogleAdvertisingId,
                                                 IdType::AmazonAdvertisingId};
  // What is never told of a child.
  std::vector<IdType> AgeRestrictedIds = {IdType::AppleIdfa,
                                          IdType::GoogleAdvertisingId,
                                          IdType::AmazonAdvertisingId,
                                          IdType::FacebookId,
                                          IdType::FacebookTokenForBusiness,
                                          IdType::GooglePlayServices,
                                          IdType::SignInWithAppleUserId};

  // --- The player, as he is known when the game begins: his first event counts, too
  std::map<IdType, std::string> Identifiers = {};
  bool IsPlayerChild = false;
  bool MayTellAdvertisingId = true;

  // --- Limits, in milliseconds and bytes
  int64_t SessionTimeoutMs = 2 * Orvex::MS_PER_MINUTE;
  int64_t IdleSendTimeoutMs = 500;
  int64_t MaxTimeBetweenSendMs = 5'000;
  uint64_t MaxBytesPerRequest = 900'000;
  uint64_t MaxStorageBytes = 100'000'000;
  // How many boxes are kept in memory.
  int32_t MessageBoxCacheSize = 20;
  // How many come back from the disk at a time.
  int32_t MessageBoxReloadLimit = 1;
  // The game counts as loaded from the start, and nothing tells of how long it took: for games that never say so.
  bool LegacyAppInit = false;
};

struct AnalyticsCallbacks {
  using Texts = std::map<std::string, std::string>;

  std::function<std::optional<Analytics::GameBalances>()> GameBalances = [] { return std::nullopt; };
  std::function<std::optional<Analytics::PlayerState>()> PlayerState = [] { return std::nullopt; };
  std::function<Texts()> SessionStartCustomData = [] { return Texts(); };
  std::function<Texts()> SessionEndCustomData = [] { return Texts(); };
  // Where messages reach the player.
  std::function<std::optional<std::string>()> DeviceToken = [] { return std::nullopt; };
  std::function<Analytics::ConnectionType()> ConnectionType = [] {
    return Analytics::ConnectionType::Mobile;
  };
  // How the game was opened.
  std::function<AppOpenMethod()> OpenMethod = [] { return AppOpenMethod::Standard; };
  std::function<std::optional<std::string>()> OpenInfo = [] { return std::nullopt; };
};

}  // namespace Kestova::Analytics
