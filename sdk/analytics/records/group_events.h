// Reports of groups in which players compete.
#pragma once
#include "sdk/analytics/records/player_context.h"

namespace Kestova::Analytics {

// The player joined a group of a PvP event.
struct PvpJoinGroup {
  static constexpr int32_t SCHEMA_ID = 1242;

  EventHeader Header = {};
  std::string PvpUserId = {};
  std::string EventId = {};
  std::string GroupId = {};
  std::optional<std::string> BandId = {};
  std::optional<int32_t> InitialVal = {};
  std::optional<int32_t> JoinPosition = {};
  std::optional<std::vector<std::string>> OpponentIds = {};

  void Describe(Engine::Fields& fields);
};

// A change of the player's value in a PvP event group, together with the player's score.
struct PvpUpdateScore {
  static constexpr int32_t SCHEMA_ID = 1245;

  EventHeader Header = {};
  std::string PvpUserId = {};
  std::string EventId = {};
  std::string GroupId = {};
  std::optional<std::string> BandId = {};
  int32_t PreviousVal = 0;
  int32_t NewVal = 0;
  int32_t Score = 0;

  void Describe(Engine::Fields& fields);
};

// The player's final result in a PvP event group.
struct PvpFinalResult {
  static constexpr int32_t SCHEMA_ID = 1241;

  EventHeader Header = {};
  std::string PvpUserId = {};
  std::string EventId = {};
  std::string GroupId = {};
  std::optional<std::string> BandId = {};
  int32_t InitialVal = 0;
  int32_t Score = 0;
  int32_t Position = 0;
  std::optional<int32_t> GroupPosition = {};

  void Describe(Engine::Fields& fields);
};

// A reward that the player received from a PvP event.
struct PvpReward {
  static constexpr int32_t SCHEMA_ID = 1244;

  EventHeader Header = {};
  std::string PvpUserId = {};
  std::string EventId = {};
  std::string GroupId = {};
  std::optional<std::string> BandId = {};
  std::string RewardType = {};
  std::string RewardLocation = {};
  std::string ItemId = {};
  int32_t Amount = 0;
  int32_t Score = 0;
  std::optional<int32_t> Position = {};

  void Describe(Engine::Fields& fields);
};

// A player's entry in a PvP event group moved from one user id to another, with its score and values.
struct PvpMigrate {
  static constexpr int32_t SCHEMA_ID = 1243;

  EventHeader Header = {};
  std::string EventId = {};
  std::string GroupId = {};
  std::optional<std::string> BandId = {};
  std::string OldUserId = {};
  std::string NewUserId = {};
  int32_t Score = 0;
  int32_t OldCurrentVal = 0;
  int32_t NewCurrentVal = 0;

  void Describe(Engine::Fields& fields);
};

}  // namespace Kestova::Analytics
