#include "net/webservices/sending_queue.h"

#include "engine/core/log.h"
#include "engine/fields/fields.h"
#include "engine/scene/world.h"
#include "engine/tasks/background.h"
#include "net/webservices/payload.h"
#include "net/webservices/request_error.h"

namespace OrvexNet {

using Engine::CancellationToken;
using Engine::Task;
using Orvex::DateTime;
using Orvex::TimeSpan;

namespace {

// What the server tells before the first request: the limits that hold already.
struct RateLimiterStateEntry {
  void Describe(Engine::Fields& fields) {
    fields("uri", Command);
    fields("requestMethod", Method);
    fields("nextCallTimeMillis", NextCallTimeMillis);
  }
  std::string Command, Method;
  int64_t NextCallTimeMillis = 0;
};

struct RateLimiterStateEntriesResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override { fields("collectionData", Entries); }
  std::vector<RateLimiterStateEntry> Entries;
};

struct RateLimiterStateEntriesBody : Engine::Object {};

std::optional<HttpMethod> ParseMethod(const std::string& name) {
  for (const HttpMethod method :
       {HttpMethod::Get, HttpMethod::Put, HttpMethod::Post, HttpMethod::Delete, HttpMethod::Patch}) {
    if (Orvex::EqualsIgnoringCase(NameOf(method), name)) return method;
  }
  return std::nullopt;
}

}  // namespace

Task<> SendingQueue::InitializeAsync() {
  co_await Inner->InitializeAsync();
  const auto request =
      Engine::New<HttpRequest>(HttpRequest{&_route,
                                           HttpMethod::Get,
                                           "rateLimiterStateEntries",
                                           "",
                                           {},
                                           Engine::New<RateLimiterStateEntriesBody>(),
                                           ResponseType::Of<RateLimiterStateEntriesResponse>()});
  const Task<ResponseInstruction> asked = Inner->SendAsync({request, _timeout}, {});
  ResponseInstruction answer;
  try {
    answer = co_await asked;
  } catch (const Engine::FormatError& error) {
    Engine::LogWarning("OrvexNet.WebServices",
                       std::string("The limits that hold already can't be read: ") + error.what());
    co_return;
  }
  if (HttpError::ParseStatusCode(answer.Code)) co_return;
  const auto payload = answer.Response->Body.As<Payload>();
  const auto limits = payload ? payload->Data.As<RateLimiterStateEntriesResponse>() : nullptr;
  if (!limits) co_return;
  for (const RateLimiterStateEntry& entry : limits->Entries) {
    const std::optional<HttpMethod> method = ParseMethod(entry.Method);
    if (method && !entry.Command.empty())
      _limiter.UpdateRequestLimit({entry.Command, *method},
                                  DateTime::FromUnixMilliseconds(entry.NextCallTimeMillis));
  }
}

// From the moment in which a request is at the head of its line until it is over, whatever its end.
class SendingQueue::Stay {
 public:
  Stay(SendingQueue& queue, const LimiterKey& key) : _queue(queue), _key(key) {}
  Stay(const Stay&) = delete;
  ~Stay() { _queue.Leave(_key, NextCallTime); }
  std::optional<DateTime> NextCallTime;

 private:
  SendingQueue& _queue;
  const LimiterKey& _key;
};

Task<ResponseInstruction> SendingQueue::SendAsync(RequestInstruction instruction, CancellationToken token) {
  const LimiterKey key(instruction.Request->Command, instruction.Request->Method);
  Line& line = _lines[key];
  LimitState state = line.empty() ? _limiter.GetLimit(key).State : LimitState::Queued;
  if (state != LimitState::None && instruction.Request->CancelInsteadOfQueue) throw Engine::Cancelled();
  if (state == LimitState::None) _limiter.SetWaitForResponse(key);

  if (state == LimitState::Queued) Report(instruction, state, static_cast<int32_t>(line.size()));
  const Turn turn;
  line.push_back(turn);
  if (state == LimitState::Queued) {
    const auto leaving = token.WhenCancelled([turn] { turn.SetCancelled(); });
    co_await turn.GetTask();
    state = _limiter.GetLimit(key).State;
  }

  Stay stay(*this, key);
  if (state == LimitState::RateLimited) {
    const Task<std::optional<ResponseInstruction>> waited = WaitForLimit(key, instruction, token);
    if (const std::optional<ResponseInstruction> answer = co_await waited) co_return *answer;
  }
  token.ThrowIfCancelled();
  const ResponseInstruction response = co_await Inner->SendAsync(instruction, token);
  stay.NextCallTime = DetermineNextCallTime(response, key);
  co_return response;
}

Task<std::optional<ResponseInstruction>> SendingQueue::WaitForLimit(LimiterKey key,
                                                                    RequestInstruction instruction,
                                                                    CancellationToken token) {
  Report(instruction, LimitState::RateLimited, 0);
  // Lets the answer that set the limit reach the cache.
  co_await Engine::SwitchTo(*Engine::Dispatcher::Current());
  if (instruction.AnswerWhileLimited) {
    if (std::optional<ResponseInstruction> answer = instruction.AnswerWhileLimited()) co_return answer;
  }
  co_await Engine::Delay((_limiter.GetLimit(key).Remaining + DelayOffset).TotalSeconds(), token);
  co_return std::nullopt;
}

void SendingQueue::Report(const RequestInstruction& instruction, LimitState state,
                          int32_t requestsAhead) const {
  if (!instruction.OnLimited) return;
  const LimiterKey key(instruction.Request->Command, instruction.Request->Method);
  instruction.OnLimited({state, _limiter.GetLimit(key).Remaining, requestsAhead});
}

void SendingQueue::Leave(const LimiterKey& key, std::optional<DateTime> nextCallTime) {
  _limiter.UpdateRequestLimit(key, nextCallTime);
  Line& line = _lines[key];
  line.pop_front();
  // Those who were cancelled while they waited are gone already.
  while (!line.empty()) {
    const Turn next = line.front();
    if (next.SetResult()) return;
    line.pop_front();
  }
}

std::optional<DateTime> SendingQueue::DetermineNextCallTime(const ResponseInstruction& response,
                                                            const LimiterKey& key) {
  const std::optional<HttpErrorReason> failure = HttpError::ParseStatusCode(response.Code);
  const bool isUnexpected =
      failure == HttpErrorReason::ServerError || failure == HttpErrorReason::UnexpectedServerState;
  int32_t& failedAttempts = _failedAttempts[key];
  failedAttempts = isUnexpected ? failedAttempts + 1 : 0;

  // Who has no session, as while the line is broken, may ask again as soon as he has one.
  constexpr int64_t WITHOUT_SESSION = 401;
  const bool isRefused =
      failure && !isUnexpected && failure != HttpErrorReason::Timeout && response.Code != WITHOUT_SESSION;
  if (isRefused || failedAttempts == 3) {
    failedAttempts = 0;
    return _time->GetCurrentOrDefault() + TimeSpan::FromMinutes(1);
  }
  const auto payload = response.Response ? response.Response->Body.As<Payload>() : nullptr;
  if (!payload) return std::nullopt;
  return DateTime::FromUnixMilliseconds(payload->NextCallTimeMillis);
}

}  // namespace OrvexNet
