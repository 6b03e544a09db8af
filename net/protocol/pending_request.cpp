#include "net/protocol/pending_request.h"

namespace OrvexNet {

void PendingRequest::Cancel() {
  Request->SetCancelled();
  Completion.SetCancelled();
}

void PendingRequest::Fail(std::exception_ptr failure) {
  if (IsOver()) return;
  if (!Request->IsCancelled) Request->FailWith(failure);
  Completion.SetFailure(failure);
}

}  // namespace OrvexNet
