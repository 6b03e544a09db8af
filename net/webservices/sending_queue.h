// Lets the requests of one command leave one after the other, and none before the time that the server
// allows. What the server's answers say about the next call is obeyed; so is what it says when the chain
// begins.
#pragma once
#include <list>

#include "net/webservices/http_connection.h"
#include "net/webservices/limiter.h"

namespace OrvexNet {

class SendingQueue : public HttpConnectionDecorator {
 public:
  // Waits a little longer than it must.
  static constexpr Orvex::TimeSpan DelayOffset = Orvex::TimeSpan::FromMilliseconds(1000);

  // The time-out is that of the first request, which asks for the limits.
  SendingQueue(Engine::Ptr<IHttpConnection> inner, const Engine::Ptr<NetworkTime>& time, const Route& route,
               std::optional<Orvex::TimeSpan> timeout)
      : HttpConnectionDecorator(std::move(inner)),
        _time(time),
        _route(route),
        _timeout(timeout),
        _limiter(time) {}

  Engine::Task<> InitializeAsync() override;
  Engine::Task<ResponseInstruction> SendAsync(RequestInstruction instruction,
                                              Engine::CancellationToken token) override;

 private:
  // A request's place in the line of its command. Its turn comes once, unless it has left before.
  using Turn = Engine::TaskSource<>;
  using Line = std::list<Turn>;
  class Stay;

  Engine::Task<std::optional<ResponseInstruction>> WaitForLimit(LimiterKey key,
                                                                RequestInstruction instruction,
                                                                Engine::CancellationToken token);
  void Report(const RequestInstruction& instruction, LimitState state, int32_t requestsAhead) const;
  void Leave(const LimiterKey& key, std::optional<Orvex::DateTime> nextCallTime);
  std::optional<Orvex::DateTime> DetermineNextCallTime(const ResponseInstruction& response,
                                                       const LimiterKey& key);

  const Engine::Ptr<NetworkTime> _time;
  const Route& _route;
  const std::optional<Orvex::TimeSpan> _timeout;
  Limiter _limiter;
  std::map<LimiterKey, Line> _lines;
  // How many unexpected answers came in a row.
  std::map<LimiterKey, int32_t> _failedAttempts;
};

}  // namespace OrvexNet
