// What players are told of the raids of others, wherever in the game they are (notification_provider.h). Each kind has a
// feature and an action, by which it is known.
#pragma once
#include "commands/player/player_status.h"
#include "engine/core/object.h"
#include "engine/core/ptr.h"
#include "engine/fields/fields.h"

namespace Zal {

// Somebody waits in a lobby for the player: what his status keeps of it, as it is told at once.
class RaidInvite : public Engine::Object, public LobbyStoredInvite {
 public:
  RaidInvite() = default;
  explicit RaidInvite(const LobbyStoredInvite& stored) : LobbyStoredInvite(stored) {}

  static constexpr const char* FEATURE = "fenrix-guild-raid";
  static constexpr const char* ACTION = "13";
  void Describe(Engine::Fields& fields) override;

  // It names a lobby, and its time isn't over.
  bool IsValidInvite() const;
  // What his device says first about it, by the boss's rarity.
  static std::string GetTitleKey(const std::string& raidDataId);
  // Under which its badge is filed.
  std::string GetNotificationId() const;
};

enum class RejectInviteReason : int32_t { TimeOver, PlayerRefuse, LobbyLocked, OldMessage };
std::span<const Engine::EnumerationName> NamesOf(RejectInviteReason);

// Somebody whom the player has invited doesn't come.
class RaidInviteRejected : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "fenrix-guild-raid";
  static constexpr const char* ACTION = "14";
  void Describe(Engine::Fields& fields) override;

  std::string LoopUUID;
  int64_t RejectAccountId = 0;
  std::string RejectGamerName;
  int64_t RejectGamerIcon = 0;
  RejectInviteReason RejectReason{};
};

// It is too late to join.
class RaidStartedNotification : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "fenrix-guild-raid";
  static constexpr const char* ACTION = "15";
  void Describe(Engine::Fields& fields) override;

  std::string LoopUUID;
};

}  // namespace Zal
