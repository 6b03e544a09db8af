/*
 * Keeps the record of one request's progress: whether it runs, was cancelled or failed, and which
 * response it got. Initialize wipes the outcome of an earlier attempt, the Set methods and
 * FailWith record why it waits or stops, and OnResponseReceived ends it with an answer. Failures
 * are stored in the request rather than thrown, except in SetResponse.
 */
#include "net/protocol/sfc_request.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

void SfcRequest::Describe(Engine::Fields& fields) {
  fields("h", Hash, Engine::Optional{});
  fields("re", Retry);
  fields("co", Command, Engine::Optional{});
  fields("s", SequenceId);
}

bool SfcRequest::BelongsToLogin() const {
  // ILoginRequest is no base of SfcRequest, so the cast goes sideways to another base of the
  // request's own class.
  return !RequiresLogin() || dynamic_cast<const ILoginRequest*>(this) != nullptr;
}

// Leaves SendingState alone: the manager's SendAsync sets it first and, after this call, still
// picks its path by it.
void SfcRequest::Initialize() {
  _error = nullptr;
  IsRunning = true;
  IsCancelled = false;
}

void SfcRequest::SetCancelled() {
  IsRunning = false;
  IsCancelled = true;
  SendingState = SendingState::Cancelled;
}

void SfcRequest::SetRateLimited(Orvex::TimeSpan delay) {
  SendingState = SendingState::RateLimited;
  if (OnRateLimitedEvent) OnRateLimitedEvent(*this, {delay});
}

void SfcRequest::SetQueued(int32_t position) {
  SendingState = SendingState::Queued;
  if (OnQueuedEvent) OnQueuedEvent(*this, {position});
}

void SfcRequest::SetNotConnected() {
  SetCancelled();
  SetError(std::make_exception_ptr(
      RequestNotConnectedException(*this, "Sending any request (except login) requires to be connected")));
}

void SfcRequest::SetError(std::exception_ptr error) {
  if (error) _error = error;
}

void SfcRequest::FailWith(std::exception_ptr error) {
  SetError(error);
  IsRunning = false;
}

void SfcRequest::SetResponse(const Engine::Ptr<SfcResponse>& response) {
  if (!Take(response)) throw Engine::InvalidCast("Response type does not match.");
  _error = nullptr;
  IsRunning = false;
  IsCancelled = false;
}

void SfcRequest::OnResponseReceived(const Engine::Ptr<SfcResponse>& response) {
  // Taken before the null check, so that an earlier response is replaced in any case. An invalid
  // one stays readable through GetResponse, beside the error.
  const bool taken = Take(response);
  if (!response) {
    SetError(std::make_exception_ptr(RequestException(*this, "Response is null.")));
  } else if (!taken) {
    SetError(std::make_exception_ptr(RequestException(*this, "Response type does not match.")));
  } else if (!response->IsValid()) {
    SetError(std::make_exception_ptr(
        RequestInvalidResponseException(*this, "Response is invalid.", response->Error)));
  }
  IsRunning = false;
}

RequestException::RequestException(const SfcRequest& request, const std::string& message,
                                   std::exception_ptr cause)
    : Error(message, cause), RequestType(Engine::ReadableTypeName(typeid(request).name())) {}

void SfcResponse::Describe(Engine::Fields& fields) {
  fields("ok", Ok);
  fields("s", SequenceId);
  fields("re", Retry);
  fields("uu", ErrorUuid);
  fields("nt", NextCallTime);
}

bool SfcResponse::IsValid() {
  // An ErrorUuid makes the response invalid even when Ok is true.
  if (ErrorUuid.empty()) return Ok;
  Error = std::make_exception_ptr(Engine::Error("Error returned from server\n Error UUid: " + ErrorUuid));
  return false;
}

}  // namespace OrvexNet
