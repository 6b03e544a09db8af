// A request on its way, from the moment in which it is accepted to its answer, failure or cancellation.
// Belongs to the main thread; only its token may be cancelled by others.
#pragma once
#include <optional>

#include "base/support/monotonic_time.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "net/protocol/sfc_request.h"

namespace OrvexNet {

class PendingRequest : public Engine::Object {
 public:
  explicit PendingRequest(Engine::Ptr<SfcRequest> request, const Engine::CancellationToken& token = {})
      : Cancellation(token, {}), Request(std::move(request)) {}

  // Ends the request as cancelled. A completion that has ended already stays as it is.
  void Cancel();
  // Ends the request with a failure, which is also recorded on it unless it was cancelled.
  void Fail(std::exception_ptr failure);
  bool IsOver() const { return Completion.GetTask().IsDone(); }

  Engine::TaskSource<Engine::Ptr<SfcResponse>> Completion;
  Engine::CancellationSource Cancellation;
  Engine::CancellationToken::Registration WhenCancelled;
  const Engine::Ptr<SfcRequest> Request;
  // The sequence id of the first transmission; a request that is sent again gets a new one.
  int64_t OriginalSequenceId = SfcRequest::SEQUENCE_ID_UNSET;
  // Transmissions that were begun.
  int32_t NbAttempts = 0;
  // Its last transmission got no answer before the connection ended, which may have been its doing.
  bool WasLost = false;
  // Requests were accepted in this order, and keep it however often they are sent.
  int64_t Order = 0;
  Orvex::MonotonicTime TimeQueued, TimeSent, TimeReceived;
  // Of earlier attempts.
  Orvex::TimeSpan Elapsed;
  uint32_t DownloadSize = 0;
  std::optional<int64_t> AccountId;
};

}  // namespace OrvexNet
