// Reports of things that are unique, such as creatures, and of what happens to them.
#pragma once
#include "sdk/analytics/records/player_context.h"

namespace Kestova::Analytics {

enum class UniquePlayerItemChangeType { Unchanged, Create, Update, Delete };
std::span<const Engine::EnumerationName> NamesOf(UniquePlayerItemChangeType);
enum class NpcChangeType { Unchanged, Created, Updated, Deleted };
std::span<const Engine::EnumerationName> NamesOf(NpcChangeType);
enum class UpiGameplayOutcomeType { Win, Lose, Draw, Quit, Close };
std::span<const Engine::EnumerationName> NamesOf(UpiGameplayOutcomeType);
enum class UpiPvpOutcome { Win, Lose, Draw, Quit, Interrupted };
std::span<const Engine::EnumerationName> NamesOf(UpiPvpOutcome);

// The holding of one kind of resource.
struct UniquePlayerItemResource {
  std::string ResourceType = {};
  std::optional<std::string> ResourceSubtype = {};
  int32_t Balance = 0;

  void Describe(Engine::Fields& fields);
};

// One unique player item.
struct UniquePlayerItem {
  Uuid UpiUUID = {};
  std::optional<std::string> UpiType = {};
  std::optional<std::string> UpiSubtype = {};
  std::optional<int32_t> Level = {};
  std::optional<std::vector<UniquePlayerItemResource>> Resources = {};
  std::optional<std::map<std::string, int32_t>> Stats = {};
  std::optional<std::map<std::string, std::string>> Properties = {};

  void Describe(Engine::Fields& fields);
};

// How one item was used or changed.
struct UniquePlayerItemUsage {
  Uuid UpiUUID = {};
  UniquePlayerItemChangeType ChangeType = {};
  std::optional<UniquePlayerItem> InitialState = {};
  std::optional<UniquePlayerItem> NewState = {};

  void Describe(Engine::Fields& fields);
};

// One non-player character.
struct Npc {
  std::string NpcType = {};
  std::optional<std::string> NpcSubType = {};
  std::optional<int32_t> NpcLevel = {};
  std::optional<std::vector<UniquePlayerItemResource>> NpcResources = {};
  std::optional<std::map<std::string, int32_t>> NpcStats = {};
  std::optional<std::map<std::string, std::string>> NpcProperties = {};

  void Describe(Engine::Fields& fields);
};

// How one NPC was used or changed.
struct NpcUsage {
  Analytics::NpcChangeType NpcChangeType = {};
  std::optional<Npc> InitialState = {};
  std::optional<Npc> NewState = {};

  void Describe(Engine::Fields& fields);
};

// The player's inventory of unique player items.
struct UpiInventory {
  static constexpr int32_t SCHEMA_ID = 1253;

  EventHeader Header = {};
  std::vector<UniquePlayerItem> Inventory = {};

  void Describe(Engine::Fields& fields);
};

// A management action on unique player items.
struct UpiManage {
  static constexpr int32_t SCHEMA_ID = 1254;

  EventHeader Header = {};
  std::vector<UniquePlayerItemUsage> InvolvedUniquePlayerItems = {};
  std::optional<Uuid> ItemActionUUID = {};
  std::optional<Analytics::PlayerState> PlayerState = {};

  void Describe(Engine::Fields& fields);
};

// An episode of gameplay with the unique player items used in it, its duration and its outcome.
struct UpiGameplayEpisode {
  static constexpr int32_t SCHEMA_ID = 1252;

  EventHeader Header = {};
  std::vector<UniquePlayerItemUsage> UsedUniquePlayerItems = {};
  std::optional<int32_t> DurationMs = {};
  std::optional<UpiGameplayOutcomeType> Outcome = {};
  std::optional<Uuid> ItemActionUUID = {};
  std::optional<Analytics::PlayerState> PlayerState = {};

  void Describe(Engine::Fields& fields);
};

// One player's part in a player-versus-player battle.
struct UpiPvpPlayer {
  static constexpr int32_t SCHEMA_ID = 1255;

  EventHeader Header = {};
  int64_t RequestEpochMs = 0;
  std::optional<Uuid> UpiPvpMatchUUID = {};
  std::optional<UpiPvpOutcome> Outcome = {};
  std::vector<UniquePlayerItemUsage> UsedUniquePlayerItems = {};
  std::optional<std::vector<NpcUsage>> UsedNpcs = {};
  std::optional<std::map<std::string, int32_t>> GameplayStats = {};
  std::optional<Uuid> ItemActionUUID = {};
  std::optional<Analytics::PlayerState> PlayerState = {};

  void Describe(Engine::Fields& fields);
};

// What all events with the common header begin with: by it, their headers can be read without knowing them.
struct UniversalDecoder {
  static constexpr int32_t SCHEMA_ID = 1251;

  EventHeader Header = {};

  void Describe(Engine::Fields& fields);
};

}  // namespace Kestova::Analytics
