// What players hear of their alliance and of those that want them, wherever in the game they are
// (commands/social/notification_provider.h).
#pragma once
#include "engine/core/object.h"
#include "engine/fields/fields.h"

namespace Zal {

// --- To the player himself

// Somebody wants him in his alliance.
class GuildInviteRequest : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "guild";
  static constexpr const char* ACTION = "1";
  void Describe(Engine::Fields& fields) override;
  int64_t GuildId = 0;
  int64_t AccountIdSender = 0;
};

// About an alliance.
class GuildMessage : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "guild";
  void Describe(Engine::Fields& fields) override;
  int64_t GuildId = 0;
};
class GuildMemberKicked : public GuildMessage {  // who is the player
 public:
  static constexpr const char* ACTION = "2";
};
class GuildDeleted : public GuildMessage {
 public:
  static constexpr const char* ACTION = "3";
};
class GuildJoinRequestAccepted : public GuildMessage {  // he is in it now
 public:
  static constexpr const char* ACTION = "10";
};

// --- To members

class GuildMemberJoined : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "guild";
  static constexpr const char* ACTION = "5";
  void Describe(Engine::Fields& fields) override;
  int64_t NewMemberAccountId = 0;
};

class GuildMastershipTransfered : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "guild";
  static constexpr const char* ACTION = "6";
  void Describe(Engine::Fields& fields) override;
  int64_t AccountIdGuildMaster = 0;
  int64_t GuildId = 0;
};

// Somebody wants to come in. Only those who may answer hear of it.
class GuildJoinRequest : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "guild";
  static constexpr const char* ACTION = "9";
  void Describe(Engine::Fields& fields) override;
  int64_t AccountIdSender = 0;
};

// Somebody has left, or was removed.
class GuildMemberLeft : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "guild";
  static constexpr const char* ACTION = "20";
  void Describe(Engine::Fields& fields) override;
  int64_t AccountId = 0;
};

// Somebody, who may be the player, has another role.
class GuildRoleChanged : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "guild";
  static constexpr const char* ACTION = "21";
  void Describe(Engine::Fields& fields) override;
  int64_t AccountId = 0;
  int64_t GuildRoleId = 0;
};

}  // namespace Zal
