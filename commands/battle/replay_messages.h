// Battles that the player has fought, to be seen again.
#pragma once
#include "battle/model/match_data.h"
#include "commands/framework/messages.h"

namespace Zal {

// A match with all that happened in it but its result.
class ReplayInfos : public MatchData {
 public:
  void Describe(Fields& fields) override;
  std::string MatchId;
  std::string ServerVersion;
  int64_t ServerProtocol = 0;
  std::vector<std::vector<int64_t>> PlayerIds;  // the accounts of each side
};

class GetReplayList_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> ReplayList;  // their matches, the last one at the end
};
class GetReplayList_Request : public SfcRequestFor<GetReplayList_Response> {};

class GetReplay_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<ReplayInfos> Replay;
};
class GetReplay_Request : public SfcRequestFor<GetReplay_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string MatchId;
};

}  // namespace Zal
