// What players who look for one another say to a server, and what they hear. The game's own server and the one for matchmaking
// speak alike:
//
//   MatchmakingMakeRequest       looks for somebody within these scores, and again within wider ones
//   MatchmakingAnswerReceived    pushed: the opponent. Each of the two then asks for the match
//   MatchmakingCancelRequest     ends the search, whether somebody was found or not
//
// Only the one for matchmaking has queues, in which a group waits to hear of another one:
//
//   MatchmakingCreateNotificationQueueRequest
//   MatchmakingOfflineAnswerReceived             pushed: whom it can join
#pragma once
#include <optional>
#include <vector>

#include "net/protocol/sfc_request.h"

namespace OrvexNet {

// A search that no server would take. The message says what is wrong with it.
class MatchmakingRequestError : public Engine::Error {
  using Error::Error;
};

class MatchmakingMakeResponse : public SfcResponse {};
class MatchmakingMakeRequest : public SfcRequestFor<MatchmakingMakeResponse> {
 public:
  static constexpr int64_t FEWEST_PLAYERS = 2, MOST_PLAYERS = 6;
  static constexpr size_t MOST_EXCLUDED = 100;

  void Describe(Engine::Fields& fields) override;
  bool IsValid() override;

  int64_t MatchPointsLow = 0, MatchPointsHigh = 0, MatchPointsSelf = 0;
  std::string PoolId;                // only those in the same one meet
  std::optional<int64_t> MatchSize;  // players of one match; two without it
  std::vector<int64_t> ExcludedIds;  // whom he doesn't want to meet
};

class MatchmakingCancelResponse : public SfcResponse {};
class MatchmakingCancelRequest : public SfcRequestFor<MatchmakingCancelResponse> {};

struct MatchmakingAdditionalMatch {
  void Describe(Engine::Fields& fields);
  int64_t AccountId = 0, MatchPoints = 0;
};

class MatchmakingAnswerReceived : public SfcServerEvent {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t MatchPointsSelf = 0;
  int64_t AccountIdOther = 0, MatchPointsOther = 0;
  std::string LoopAccessToken;
  std::string StatusToken;  // with which the player logs in at the opponent's server, if that is another one
  std::string PoolId;
  std::vector<MatchmakingAdditionalMatch> AdditionalMatches;  // in a match of more than two
};

class MatchmakingCreateNotificationQueueResponse : public SfcResponse {};
class MatchmakingCreateNotificationQueueRequest
    : public SfcRequestFor<MatchmakingCreateNotificationQueueResponse> {};

class MatchmakingOfflineAnswerReceived : public SfcServerEvent {
 public:
  void Describe(Engine::Fields& fields) override;
  std::optional<int64_t> AccountId;  // none when nobody was found
  std::optional<int64_t> MatchPoints;
  std::string Data;  // what the game has told the server of the other group
  std::string PoolId;
};

}  // namespace OrvexNet
