// By these, developers change the figures of their own account. Other servers refuse them.
#pragma once
#include "commands/framework/messages.h"
#include "commands/player/player_status.h"

namespace Zal {

class CheatAddPlayerExperience_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::PlayerStatus> PlayerStatus;
};
class CheatAddPlayerExperience_Request : public SfcRequestFor<CheatAddPlayerExperience_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t Amount = 0;
};

class CheatSetBrawlTrophies_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  int64_t BrawlTrophies = 0;
};
class CheatSetBrawlTrophies_Request : public SfcRequestFor<CheatSetBrawlTrophies_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t BrawlTrophies = 0;
};

// How many battles the player has won, lost and drawn, in the arena and in brawls.
struct WinLossDrawRecord {
  void Describe(Fields& fields);
  int64_t MatchWinCount = 0, MatchLoseCount = 0, MatchDrawCount = 0;
  int64_t BrawlMatchWinCount = 0, BrawlMatchLoseCount = 0, BrawlMatchDrawCount = 0;
};
class CheatSetWinLossDrawRecord_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  WinLossDrawRecord Record;
};
class CheatSetWinLossDrawRecord_Request : public SfcRequestFor<CheatSetWinLossDrawRecord_Response> {
 public:
  void Describe(Fields& fields) override;
  WinLossDrawRecord Record;
};

class CheatResetLastPlayedTimestamps_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  OrvexNet::GameServerMap LastPlayedGameModeTimestamp;
};
class CheatResetLastPlayedTimestamps_Request : public SfcRequestFor<CheatResetLastPlayedTimestamps_Response> {
};

}  // namespace Zal
