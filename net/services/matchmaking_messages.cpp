#include "net/services/matchmaking_messages.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

using Engine::Optional;

namespace {

const SfcCommand<MatchmakingMakeRequest> MAKE("c.km");
const SfcCommand<MatchmakingCancelRequest> CANCEL("c.kq");
const SfcCommand<MatchmakingCreateNotificationQueueRequest> CREATE_QUEUE("c.kn");
const SfcServerMessage<MatchmakingAnswerReceived> ANSWER("c.ky");
const SfcServerMessage<MatchmakingOfflineAnswerReceived> OFFLINE_ANSWER("c.ko");

std::string RangeText(int64_t low, int64_t high) {
  return " must be within range (" + std::to_string(low) + " - " + std::to_string(high) + " inclusive)";
}

// Empty when nothing is wrong.
std::string FindMistake(const MatchmakingMakeRequest& request) {
  using Request = MatchmakingMakeRequest;
  const int64_t own = request.MatchPointsSelf;
  if (own < request.MatchPointsLow || own > request.MatchPointsHigh)
    return "MMR " + std::to_string(own) + RangeText(request.MatchPointsLow, request.MatchPointsHigh);
  if (request.MatchSize &&
      (*request.MatchSize < Request::FEWEST_PLAYERS || *request.MatchSize > Request::MOST_PLAYERS))
    return "Match size " + std::to_string(*request.MatchSize) +
           RangeText(Request::FEWEST_PLAYERS, Request::MOST_PLAYERS);
  if (request.ExcludedIds.size() > Request::MOST_EXCLUDED)
    return "Number of excluded Ids " + std::to_string(request.ExcludedIds.size()) + " cannot exceed " +
           std::to_string(Request::MOST_EXCLUDED) + ".";
  return "";
}

}  // namespace

void MatchmakingMakeRequest::Describe(Engine::Fields& fields) {
  fields("l", MatchPointsLow);
  fields("u", MatchPointsHigh);
  fields("p", MatchPointsSelf);
  fields("pn", PoolId, Optional{});
  fields("m", MatchSize, Optional{});
  fields("ei", ExcludedIds, Optional{});
  SfcRequestFor::Describe(fields);
}

bool MatchmakingMakeRequest::IsValid() {
  const std::string mistake = FindMistake(*this);
  if (mistake.empty()) return SfcRequestFor::IsValid();
  SetError(std::make_exception_ptr(MatchmakingRequestError(mistake)));
  return false;
}

void MatchmakingAdditionalMatch::Describe(Engine::Fields& fields) {
  fields("ma", AccountId);
  fields("mp", MatchPoints);
}

void MatchmakingAnswerReceived::Describe(Engine::Fields& fields) {
  fields("p", MatchPointsSelf);
  fields("oa", AccountIdOther);
  fields("op", MatchPointsOther);
  fields("lk", LoopAccessToken, Optional{});
  fields("tk", StatusToken, Optional{});
  fields("pn", PoolId);
  fields("m", AdditionalMatches, Optional{});
  SfcServerEvent::Describe(fields);
}

void MatchmakingOfflineAnswerReceived::Describe(Engine::Fields& fields) {
  fields("mpa", AccountId, Optional{});
  fields("mpm", MatchPoints, Optional{});
  fields("mpp", Data, Optional{});
  fields("pn", PoolId);
  SfcServerEvent::Describe(fields);
}

}  // namespace OrvexNet
