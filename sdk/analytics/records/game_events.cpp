#include "sdk/analytics/records/game_events.h"

#include "sdk/analytics/records/names_in_order.h"

namespace Kestova::Analytics {

std::span<const Engine::EnumerationName> NamesOf(TaskType) {
  static constexpr auto NAMES = NamesInOrder({"SideContent", "Achievement", "Quest", "Collection", "Unlock",
                                              "PVP", "PVE", "Social", "Experience", "Other"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(GameTaskTimeline) {
  static constexpr auto NAMES = NamesInOrder({"Start", "End", "Update"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ResultType) {
  static constexpr auto NAMES = NamesInOrder({"Win", "Lose", "Quit", "Close", "Draw"});
  return NAMES;
}

void GameLogin::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("loginId", LoginId);
}

void GameCustom::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("eventName", EventName);
}

void GameInteraction::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("interactionType", InteractionType);
  fields("featureId", FeatureId);
  fields("playerState", PlayerState);
  fields("subFeatureId", SubFeatureId);
  fields("description", Description);
}

void GameProgress::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("taskType", TaskType);
  fields("taskId", TaskId);
  fields("timeline", Timeline);
  fields("playerState", PlayerState);
  fields("preBalanceUUID", PreBalanceUUID);
}

void GameTutorial::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("wasSkipped", WasSkipped);
  fields("stepId", StepId);
  fields("stepNum", StepNum);
  fields("ftueVersion", FtueVersion);
}

void GameRate::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("rating", Rating);
  fields("triggerReason", TriggerReason);
  fields("sentToAppStore", SentToAppStore);
}

void RoundStart::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("roundUUID", RoundUUID);
  fields("playerState", PlayerState);
}

void StockPile::Describe(Engine::Fields& fields) {
  fields("initial", Initial);
  fields("used", Used);
  fields("gained", Gained);
  fields("remaining", Remaining);
}

void MoveDetail::Describe(Engine::Fields& fields) {
  fields("moveNum", MoveNum);
  fields("customMoveData", CustomMoveData);
}

void RoundEnd::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("roundDurationMs", RoundDurationMs);
  fields("appBackgroundedCount", AppBackgroundedCount);
  fields("attemptAtLevel", AttemptAtLevel);
  fields("roundInSession", RoundInSession);
  fields("resultType", ResultType);
  fields("moves", Moves);
  fields("roundUUID", RoundUUID);
  fields("preBalanceUUID", PreBalanceUUID);
  fields("score", Score);
  fields("starsWon", StarsWon);
  fields("streakRank", StreakRank);
  fields("eventId", EventId);
  fields("subEventId", SubEventId);
  fields("levelSeedData", LevelSeedData);
  fields("moveByMoveData", MoveByMoveData);
  fields("hasWonPreviously", HasWonPreviously);
  fields("playerState", PlayerState);
}

}  // namespace Kestova::Analytics
