// Who plays, where in the game he is, and what he has: parts of many events.
#pragma once
#include "sdk/analytics/records/values.h"

namespace Kestova::Analytics {

enum class Market { Apple, Google, Samsung, Facebook, Amazon, Mint, Flexion, GooglePC };
std::span<const Engine::EnumerationName> NamesOf(Market);
enum class IdType {
  Movo,
  BackendId,
  FacebookId,
  FacebookTokenForBusiness,
  AppleIdfv,
  AppleIdfa,
  AndroidId,
  GoogleAdvertisingId,
  AmazonAdvertisingId,
  ICloudKeyChain,
  GooglePlayServices,
  KestovaId,
  CoppaRestrictedDeviceId,
  ThirdPartyDeviceIdentifier,
  ThirdPartyUserIdentifier,
  SignInWithAppleUserId,
  PlayerId
};
std::span<const Engine::EnumerationName> NamesOf(IdType);
enum class AppBuild { ProductionBuildOnly, DevelopmentBuildOnly, TestBuildOnly };
std::span<const Engine::EnumerationName> NamesOf(AppBuild);
enum class ProgressionClass { Main, Side, Event };
std::span<const Engine::EnumerationName> NamesOf(ProgressionClass);
enum class ResourceClass { HardCurrency, SoftCurrency, Consumable, Durable };
std::span<const Engine::EnumerationName> NamesOf(ResourceClass);
enum class ResourceUsageType { Immediate, Deferrable };
std::span<const Engine::EnumerationName> NamesOf(ResourceUsageType);

// It names the game and the market.
struct Game {
  std::string GameName = {};
  Analytics::Market Market = {};

  void Describe(Engine::Fields& fields);
};

// A typed identifier of a device or a player.
struct Identifier {
  IdType Type = {};
  std::string Value = {};

  void Describe(Engine::Fields& fields);
};

// The player's progress along one path of progress.
struct Progress {
  std::string ProgressId = {};
  ProgressionClass ProgressClass = {};
  int32_t Progress = 0;

  void Describe(Engine::Fields& fields);
};

// One measure of the player that may rise and fall.
struct Score {
  std::string ScoreId = {};
  int32_t Score = 0;

  void Describe(Engine::Fields& fields);
};

// A geographic position in the form that the pipeline's geo-distance embedder produces.
struct GeoDistanceEmbeddedPoint {
  std::string EmbedderDigestHex = {};
  std::vector<double> EmbeddedCoordinates = {};

  void Describe(Engine::Fields& fields);
};

// Where the player is in the game and how far the player has come, at the moment of the event.
struct PlayerState {
  std::optional<std::string> Location = {};
  std::optional<std::string> EventId = {};
  std::optional<std::string> SubEventId = {};
  std::optional<int32_t> MaxProgress = {};
  std::optional<int32_t> LevelId = {};
  std::optional<std::string> LevelVersion = {};
  std::optional<int32_t> CurrentMove = {};
  std::optional<Uuid> CurrentRoundUUID = {};
  std::optional<std::map<std::string, std::string>> CustomStates = {};
  std::optional<std::vector<Progress>> MultiProgress = {};
  std::optional<std::vector<Score>> MultiScore = {};
  std::optional<Analytics::GeoDistanceEmbeddedPoint> GeoDistanceEmbeddedPoint = {};

  void Describe(Engine::Fields& fields);
};

// Identifies one kind of game resource.
struct Resource {
  std::string ResourceId = {};
  Analytics::ResourceClass ResourceClass = {};
  ResourceUsageType Usage = {};
  std::optional<std::vector<std::string>> ResourceMetadata = {};

  void Describe(Engine::Fields& fields);
};

// The balance of one resource.
struct ResourceBalance {
  Analytics::Resource Resource = {};
  int32_t Balance = 0;

  void Describe(Engine::Fields& fields);
};

// An amount of one resource.
struct ResourceQuantity {
  Analytics::Resource Resource = {};
  int32_t Quantity = 0;

  void Describe(Engine::Fields& fields);
};

// A snapshot of the player's balances of all resources.
struct GameBalances {
  Uuid BalanceUUID = {};
  std::vector<ResourceBalance> AllBalances = {};

  void Describe(Engine::Fields& fields);
};

// How one resource changed over an interval.
struct BalanceChange {
  Analytics::Resource Resource = {};
  int32_t Debits = 0;
  int32_t Credits = 0;
  int32_t FinalBalance = 0;

  void Describe(Engine::Fields& fields);
};

// What every event of the game begins with. It is filled when the event is sent.
struct EventHeader {
  Uuid EventUUID = {};
  Analytics::Game Game = {};
  std::optional<Identifier> DeviceId = {};
  std::optional<Identifier> UserId = {};
  std::optional<std::map<std::string, std::string>> CustomData = {};
  std::optional<std::string> AppVersion = {};
  std::optional<Uuid> OptimizationEvaluationUUID = {};
  std::optional<std::string> ConfigFingerprint = {};
  int64_t ClientEpochMs = 0;
  Uuid SessionUUID = {};
  std::optional<Analytics::AppBuild> AppBuild = {};

  void Describe(Engine::Fields& fields);
};

}  // namespace Kestova::Analytics
