// Reports of playing: progress, the tutorial, and rounds.
#pragma once
#include "sdk/analytics/records/player_context.h"

namespace Kestova::Analytics {

enum class TaskType {
  SideContent,
  Achievement,
  Quest,
  Collection,
  Unlock,
  PVP,
  PVE,
  Social,
  Experience,
  Other
};
std::span<const Engine::EnumerationName> NamesOf(TaskType);
enum class GameTaskTimeline { Start, End, Update };
std::span<const Engine::EnumerationName> NamesOf(GameTaskTimeline);
enum class ResultType { Win, Lose, Quit, Close, Draw };
std::span<const Engine::EnumerationName> NamesOf(ResultType);

// The player logged in, and under which identifier.
struct GameLogin {
  static constexpr int32_t SCHEMA_ID = 1229;

  EventHeader Header = {};
  std::string LoginId = {};

  void Describe(Engine::Fields& fields);
};

// A game event that has no record of its own.
struct GameCustom {
  static constexpr int32_t SCHEMA_ID = 1227;

  EventHeader Header = {};
  std::string EventName = {};

  void Describe(Engine::Fields& fields);
};

// An interaction of the player with a feature of the game.
struct GameInteraction {
  static constexpr int32_t SCHEMA_ID = 1228;

  EventHeader Header = {};
  std::string InteractionType = {};
  std::string FeatureId = {};
  std::optional<Analytics::PlayerState> PlayerState = {};
  std::optional<std::string> SubFeatureId = {};
  std::optional<std::string> Description = {};

  void Describe(Engine::Fields& fields);
};

// Progress on a game task.
struct GameProgress {
  static constexpr int32_t SCHEMA_ID = 1231;

  EventHeader Header = {};
  Analytics::TaskType TaskType = {};
  std::optional<std::string> TaskId = {};
  std::optional<GameTaskTimeline> Timeline = {};
  std::optional<Analytics::PlayerState> PlayerState = {};
  std::optional<Uuid> PreBalanceUUID = {};

  void Describe(Engine::Fields& fields);
};

// One step of the tutorial.
struct GameTutorial {
  static constexpr int32_t SCHEMA_ID = 1233;

  EventHeader Header = {};
  std::optional<bool> WasSkipped = {};
  std::string StepId = {};
  std::optional<int32_t> StepNum = {};
  std::optional<std::string> FtueVersion = {};

  void Describe(Engine::Fields& fields);
};

// The outcome of a prompt that asks the player to rate the app.
struct GameRate {
  static constexpr int32_t SCHEMA_ID = 1232;

  EventHeader Header = {};
  int32_t Rating = 0;
  std::optional<std::string> TriggerReason = {};
  std::optional<bool> SentToAppStore = {};

  void Describe(Engine::Fields& fields);
};

// The start of a game round.
struct RoundStart {
  static constexpr int32_t SCHEMA_ID = 1247;

  EventHeader Header = {};
  Uuid RoundUUID = {};
  std::optional<Analytics::PlayerState> PlayerState = {};

  void Describe(Engine::Fields& fields);
};

// A stock over the round.
struct StockPile {
  int32_t Initial = 0;
  int32_t Used = 0;
  int32_t Gained = 0;
  int32_t Remaining = 0;

  void Describe(Engine::Fields& fields);
};

// One move or step of a round.
struct MoveDetail {
  int32_t MoveNum = 0;
  std::map<std::string, std::string> CustomMoveData = {};

  void Describe(Engine::Fields& fields);
};

// The end of a game round.
struct RoundEnd {
  static constexpr int32_t SCHEMA_ID = 1246;

  EventHeader Header = {};
  int32_t RoundDurationMs = 0;
  std::optional<int32_t> AppBackgroundedCount = {};
  int32_t AttemptAtLevel = 0;
  int32_t RoundInSession = 0;
  Analytics::ResultType ResultType = {};
  StockPile Moves = {};
  Uuid RoundUUID = {};
  Uuid PreBalanceUUID = {};
  std::optional<int32_t> Score = {};
  std::optional<int32_t> StarsWon = {};
  std::optional<int32_t> StreakRank = {};
  std::optional<std::string> EventId = {};
  std::optional<std::string> SubEventId = {};
  std::optional<std::string> LevelSeedData = {};
  std::optional<std::vector<MoveDetail>> MoveByMoveData = {};
  std::optional<bool> HasWonPreviously = {};
  std::optional<Analytics::PlayerState> PlayerState = {};

  void Describe(Engine::Fields& fields);
};

}  // namespace Kestova::Analytics
