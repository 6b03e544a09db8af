#include "net/protocol/sfc_behavior_mediator.h"

#include "net/protocol/disconnection.h"
#include "net/protocol/errors.h"

namespace OrvexNet {

using Engine::Ptr;

namespace {

enum class Remedy { Retry, Terminate, Disconnect, TerminateAndDisconnect };

// What a failure of one request asks for.
Remedy RemedyFor(const std::exception_ptr& failure) {
  try {
    if (!failure) return Remedy::Disconnect;
    std::rethrow_exception(failure);
  } catch (const Engine::TimeoutError&) {
    return Remedy::Retry;
  } catch (const DisconnectionSocketException&) {
    return Remedy::Disconnect;
  } catch (const DisconnectionException& error) {
    return RemedyFor(error.Cause());
  } catch (const MissingNonOptionalParameterException&) {
    return Remedy::Retry;
  } catch (const TypeMismatchException&) {
    return Remedy::Retry;
  } catch (const Engine::RangeError&) {
    return Remedy::Retry;
  } catch (const Engine::ArgumentError&) {
    return Remedy::Terminate;
  } catch (const Engine::InvalidCast&) {
    return Remedy::Terminate;
  } catch (const KeyNotFoundException&) {
    return Remedy::Terminate;
  } catch (const UnsupportedDataTypeException&) {
    return Remedy::Terminate;
  } catch (const MalformedDataException&) {
    return Remedy::Terminate;
  } catch (const Engine::FormatError&) {
    return Remedy::Terminate;
  } catch (const Engine::MissingReference&) {
    return Remedy::Terminate;
  } catch (const Engine::InvalidOperation&) {
    return Remedy::Disconnect;
  } catch (...) {
    return Remedy::TerminateAndDisconnect;
  }
}

}  // namespace

SfcBehaviorMediator::SfcBehaviorMediator(Ptr<NetworkBehaviorInformation> behavior,
                                         Ptr<SfcConnectivity> connectivity,
                                         Ptr<SfcConnectionController> controller, Ptr<SfcLimiter> limiter,
                                         Ptr<SfcLimiterList> limited, Ptr<SfcOfflineList> offline,
                                         Ptr<SfcPendingList> pending, Ptr<SfcProtocolDecorator> decorator,
                                         Ptr<SfcRequestManager> requests)
    : _behavior(std::move(behavior)),
      _controller(std::move(controller)),
      _limiter(std::move(limiter)),
      _limited(std::move(limited)),
      _offline(std::move(offline)),
      _pending(std::move(pending)),
      _requests(std::move(requests)) {
  _listeners.Add(connectivity->ConnectivityChanged, this, &SfcBehaviorMediator::OnConnectivityChanged);
  _listeners.Add(decorator->UnrecoverableException, this, &SfcBehaviorMediator::OnUnrecoverableException);
}

void SfcBehaviorMediator::OnConnectivityChanged(const SfcConnectivityStateArgs& args) {
  if (args.State == SfcConnectivityState::Disconnected) {
    OnDisconnected(args.Exception);
  } else if (args.State == SfcConnectivityState::Connected) {
    // From there they leave one by one, as their limits allow.
    _offline->Transfer(*_limited);
    if (_behavior->SfcConnection != SfcConnectionBehavior::RetryAllPending) return;
    // What an earlier connection left unanswered.
    const auto isLeft = [](const PendingRequest& pending) { return !pending.Request->BelongsToLogin(); };
    for (const Ptr<PendingRequest>& pending : _pending->Where(isLeft)) SendAgain(pending);
  }
}

void SfcBehaviorMediator::OnDisconnected(std::exception_ptr reason) {
  _limiter->ForgetExpectedAnswers();
  // The connecting waits for these, and the next one sends its own.
  if (!reason) reason = std::make_exception_ptr(DisconnectionException("Disconnected."));
  const auto belongsToLogin = [](const PendingRequest& pending) { return pending.Request->BelongsToLogin(); };
  for (SfcRequestList* list : std::initializer_list<SfcRequestList*>{_pending.Get(), _limited.Get()}) {
    for (const Ptr<PendingRequest>& pending : list->Where(belongsToLogin)) {
      list->Remove(pending->Request->SequenceId);
      pending->Fail(reason);
    }
  }
  if (_behavior->SfcDisconnection != SfcDisconnectionBehavior::DoNothing) {
    _limiter->ClearQueue();
    _pending->Purge();
    return;
  }
  const auto hasLeft = [](const PendingRequest& pending) { return pending.NbAttempts > 0; };
  for (SfcRequestList* list : std::initializer_list<SfcRequestList*>{_pending.Get(), _limited.Get()}) {
    for (const Ptr<PendingRequest>& pending : list->Where(hasLeft)) OnLost(pending, reason);
  }
  if (_behavior->SfcOfflineQueueing != SfcOfflineQueueingBehavior::NotAllowed) _limited->Transfer(*_offline);
}

void SfcBehaviorMediator::OnLost(const Ptr<PendingRequest>& pending, std::exception_ptr reason) {
  // What ends every connection must not be sent again after each.
  if (IsUsedUp(*pending)) return TerminateRequest(pending, reason);
  pending->WasLost = true;
  // The server may have done it already.
  if (pending->Request->IsCritical()) pending->Request->Retry = SfcRequest::RetryState::Critical;
}

bool SfcBehaviorMediator::IsUsedUp(const PendingRequest& pending) const {
  return pending.NbAttempts > pending.Request->NbRetries.value_or(_behavior->SfcNbRetries);
}

void SfcBehaviorMediator::OnUnrecoverableException(const SfcProtocolExceptionArgs& args) {
  if (args.Pending && args.Pending->Request->IsCancelled) {
    Forget(*args.Pending);
    return args.Pending->Cancel();
  }
  // Without a request it is the connection that failed, and nothing can be received any more.
  Remedy remedy = args.Pending ? RemedyFor(args.Exception) : Remedy::Disconnect;
  if (args.Pending && _behavior->SfcErrorHandling != SfcErrorHandlingBehavior::AttemptToRecover &&
      _behavior->SfcErrorHandling != SfcErrorHandlingBehavior::RecoverAndReconnect) {
    remedy = Remedy::TerminateAndDisconnect;
  }
  if (remedy == Remedy::Retry) return RetryRequest(args.Pending, args.Exception);
  if (remedy != Remedy::Disconnect) TerminateRequest(args.Pending, args.Exception);
  if (remedy != Remedy::Terminate) _controller->Disconnect(args.Exception);
}

void SfcBehaviorMediator::RetryRequest(const Ptr<PendingRequest>& pending, std::exception_ptr failure) {
  if (IsUsedUp(*pending)) {
    TerminateRequest(pending, failure);
    return _controller->Disconnect(failure);
  }
  SendAgain(pending);
}

void SfcBehaviorMediator::SendAgain(const Ptr<PendingRequest>& pending) {
  Forget(*pending);
  // An answer to the earlier attempt that still comes is nobody's.
  pending->Request->SequenceId = SfcRequest::SEQUENCE_ID_UNSET;
  if (pending->TimeSent != Orvex::MonotonicTime())
    pending->Elapsed = pending->Elapsed + pending->TimeSent.Elapsed();
  _requests->Enqueue(pending);
}

void SfcBehaviorMediator::TerminateRequest(const Ptr<PendingRequest>& pending, std::exception_ptr failure) {
  Forget(*pending);
  pending->Fail(failure);
}

void SfcBehaviorMediator::Forget(const PendingRequest& pending) {
  _pending->Remove(pending.Request->SequenceId);
  _limiter->Cancel(*pending.Request);
}

}  // namespace OrvexNet
