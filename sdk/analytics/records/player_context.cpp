#include "sdk/analytics/records/player_context.h"

#include "sdk/analytics/records/names_in_order.h"

namespace Kestova::Analytics {

std::span<const Engine::EnumerationName> NamesOf(Market) {
  static constexpr auto NAMES =
      NamesInOrder({"Apple", "Google", "Samsung", "Facebook", "Amazon", "Mint", "Flexion", "GooglePC"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(IdType) {
  static constexpr auto NAMES = NamesInOrder(
      {"Movo", "BackendId", "FacebookId", "FacebookTokenForBusiness", "AppleIdfv", "AppleIdfa", "AndroidId",
       "GoogleAdvertisingId", "AmazonAdvertisingId", "ICloudKeyChain", "GooglePlayServices", "KestovaId",
       "CoppaRestrictedDeviceId", "ThirdPartyDeviceIdentifier", "ThirdPartyUserIdentifier",
       "SignInWithAppleUserId", "PlayerId"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AppBuild) {
  static constexpr auto NAMES =
      NamesInOrder({"ProductionBuildOnly", "DevelopmentBuildOnly", "TestBuildOnly"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ProgressionClass) {
  static constexpr auto NAMES = NamesInOrder({"Main", "Side", "Event"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ResourceClass) {
  static constexpr auto NAMES = NamesInOrder({"HardCurrency", "SoftCurrency", "Consumable", "Durable"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ResourceUsageType) {
  static constexpr auto NAMES = NamesInOrder({"Immediate", "Deferrable"});
  return NAMES;
}

void Game::Describe(Engine::Fields& fields) {
  fields("gameName", GameName);
  fields("market", Market);
}

void Identifier::Describe(Engine::Fields& fields) {
  fields("type", Type);
  fields("value", Value);
}

void Progress::Describe(Engine::Fields& fields) {
  fields("progressId", ProgressId);
  fields("progressClass", ProgressClass);
  fields("progress", Progress);
}

void Score::Describe(Engine::Fields& fields) {
  fields("scoreId", ScoreId);
  fields("score", Score);
}

void GeoDistanceEmbeddedPoint::Describe(Engine::Fields& fields) {
  fields("embedderDigestHex", EmbedderDigestHex);
  fields("embeddedCoordinates", EmbeddedCoordinates);
}

void PlayerState::Describe(Engine::Fields& fields) {
  fields("location", Location);
  fields("eventId", EventId);
  fields("subEventId", SubEventId);
  fields("maxProgress", MaxProgress);
  fields("levelId", LevelId);
  fields("levelVersion", LevelVersion);
  fields("currentMove", CurrentMove);
  fields("currentRoundUUID", CurrentRoundUUID);
  fields("customStates", CustomStates);
  fields("multiProgress", MultiProgress);
  fields("multiScore", MultiScore);
  fields("geoDistanceEmbeddedPoint", GeoDistanceEmbeddedPoint);
}

void Resource::Describe(Engine::Fields& fields) {
  fields("resourceId", ResourceId);
  fields("resourceClass", ResourceClass);
  fields("usage", Usage);
  fields("resourceMetadata", ResourceMetadata);
}

void ResourceBalance::Describe(Engine::Fields& fields) {
  fields("resource", Resource);
  fields("balance", Balance);
}

void ResourceQuantity::Describe(Engine::Fields& fields) {
  fields("resource", Resource);
  fields("quantity", Quantity);
}

void GameBalances::Describe(Engine::Fields& fields) {
  fields("balanceUUID", BalanceUUID);
  fields("allBalances", AllBalances);
}

void BalanceChange::Describe(Engine::Fields& fields) {
  fields("resource", Resource);
  fields("debits", Debits);
  fields("credits", Credits);
  fields("finalBalance", FinalBalance);
}

void EventHeader::Describe(Engine::Fields& fields) {
  fields("eventUUID", EventUUID);
  fields("game", Game);
  fields("deviceId", DeviceId);
  fields("userId", UserId);
  fields("customData", CustomData);
  fields("appVersion", AppVersion);
  fields("optimizationEvaluationUUID", OptimizationEvaluationUUID);
  fields("configFingerprint", ConfigFingerprint);
  fields("clientEpochMs", ClientEpochMs);
  fields("sessionUUID", SessionUUID);
  fields("appBuild", AppBuild);
}

}  // namespace Kestova::Analytics
