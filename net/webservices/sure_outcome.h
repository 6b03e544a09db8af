// Sends what changes something, and finds out what has become of it when no answer comes: the service may have done it all the
// same. Only an answer is a refusal.
//
//   const SureOutcome outcome = co_await SendForSure(request, [account] { return IsFriend(account); });
//
// Main thread only.
#pragma once
#include <functional>

#include "net/webservices/web_service_request.h"

namespace OrvexNet {

enum class SureOutcome {
  Done,  // also when it was the look that has told so
  Refused,
  Unknown  // no answer came, and nobody has seen it done
};

// Asks the service whether it is done, without a cache; none when that gets no answer either.
using LookWhetherDone = std::function<Engine::Task<std::optional<bool>>()>;

// What isn't done is sent once more, unless the service itself has failed. The request has the answer, if there was one.
Engine::Task<SureOutcome> SendForSure(Engine::Ptr<WebServiceRequest> request, LookWhetherDone look);

}  // namespace OrvexNet
