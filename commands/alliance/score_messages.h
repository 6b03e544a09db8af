// By these, the game server knows which members count for how strong an alliance is; others are offered it by that
// (social/alliance/suggested_guilds.h).
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

// These players have come into the alliance.
class JoinGuild_Response : public Command_Response_Results {};
class JoinGuild_Request : public SfcRequestFor<JoinGuild_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<int64_t> AccountIds;
};

// This one goes. GuildMemberScoreIsRemoved says when he is forgotten.
class RemoveGuildMemberScore_Response : public Command_Response_Results {};
class RemoveGuildMemberScore_Request : public SfcRequestFor<RemoveGuildMemberScore_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t AccountId = 0;
  bool IsBan = false;  // others have removed him
};
class GuildMemberScoreIsRemoved : public SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  std::string Result;
  bool IsBan = false;
};

// The player is there: his own score is brought up to date, and old ones go.
class CheckGuildSortingValues_Response : public Command_Response_Results {};
class CheckGuildSortingValues_Request : public SfcRequestFor<CheckGuildSortingValues_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t GuildCreationDate = 0;  // milliseconds since 1970
};

}  // namespace Zal
