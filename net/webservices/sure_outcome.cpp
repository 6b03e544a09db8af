#include "net/webservices/sure_outcome.h"

namespace OrvexNet {

Engine::Task<SureOutcome> SendForSure(Engine::Ptr<WebServiceRequest> request, LookWhetherDone look) {
  for (bool isFirst = true;; isFirst = false) {
    co_await request->Send();
    if (request->Continue()) co_return SureOutcome::Done;
    // What is refused the second time may have been done the first time.
    if (request->IsAnswered() && isFirst) co_return SureOutcome::Refused;
    const std::optional<bool> isDone = co_await look();
    if (isDone == true) co_return SureOutcome::Done;
    if (request->IsAnswered()) co_return SureOutcome::Refused;
    // A service that fails may be left alone for a minute.
    const bool hasFailed = request->RequestError() && request->RequestError()->HttpError;
    if (!isDone || hasFailed || !isFirst) co_return SureOutcome::Unknown;
  }
}

}  // namespace OrvexNet
