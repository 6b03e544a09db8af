/*
 * Takes requests from callers and decides whether each is answered from the cache, sent now, kept
 * waiting or refused. SendAsync does this once; what has to wait goes through Enqueue to the
 * limiter's queue or the offline list, and Tick lets the limiter hand its queue to Transmit when
 * CanLeave allows. The answer comes back from the decorator to OnResponseReceived, which completes
 * the task that SendAsync returned. Prepare stands before both waiting and sending, so it may run
 * more than once for one request.
 */
#include "net/protocol/sfc_request_manager.h"

namespace OrvexNet {

using Engine::Ptr;

SfcRequestManager::SfcRequestManager(Ptr<AccountInformation> account, Ptr<CacheController> cache,
                                     Ptr<NetworkBehaviorInformation> behavior, Ptr<SequenceCounter> counter,
                                     Ptr<SfcConnectivity> connectivity, Ptr<SfcLimiter> limiter,
                                     Ptr<SfcLimiterList> limited, Ptr<SfcOfflineList> offline,
                                     Ptr<SfcProtocolDecorator> decorator)
    : _account(std::move(account)),
      _cache(std::move(cache)),
      _behavior(std::move(behavior)),
      _counter(std::move(counter)),
      _connectivity(std::move(connectivity)),
      _limiter(std::move(limiter)),
      _limited(std::move(limited)),
      _offline(std::move(offline)),
      _decorator(std::move(decorator)) {
  _listeners.Add(_decorator->ResponseReceived, this, &SfcRequestManager::OnResponseReceived);
}

// For an invalid, unconnected or throttled request that is refused, the task says just Cancelled;
// the reason, if one was recorded, is in the request's Error. The cache is asked before the
// connection, so a cached answer is given offline too.
SfcRequestManager::Answer SfcRequestManager::SendAsync(const Ptr<SfcRequest>& request,
                                                       const Engine::CancellationToken& token) {
  if (!request) throw Engine::ArgumentMissing("request");
  const auto cancelled = [] { return Answer::Failed(std::make_exception_ptr(Engine::Cancelled())); };
  if (!request->IsValid()) {
    request->FailWith(std::make_exception_ptr(RequestInvalidException(*request)));
    return cancelled();
  }
  if (const std::optional<Answer> answer = AnswerFromCache(request, LoadCondition::OnSend)) return *answer;
  const bool canLeave = CanLeave(*request);
  if (!canLeave && !CanWaitOffline(*request)) {
    request->SetNotConnected();
    return cancelled();
  }
  if (const SfcLimit limit = canLeave ? _limiter->GetLimit(*request) : SfcLimit();
      limit.State != LimitState::None) {
    if (request->CancelsInsteadOfQueue()) {
      request->SetCancelled();
      return cancelled();
    }
    if (const std::optional<Answer> answer = AnswerFromCache(request, LoadCondition::OnThrottled))
      return *answer;
    if (limit.State == LimitState::RateLimited) request->SetRateLimited(limit.Remaining);
    if (limit.State == LimitState::Queued) request->SetQueued(limit.NbOfQueuedRequests);
  } else if (canLeave) {
    request->SendingState = SendingState::ReadyToSend;
  }
  const Ptr<PendingRequest> pending = MakePending(request, token);
  // Without a limit on a live session the state is ReadyToSend and the request leaves now. One
  // that is RateLimited, Queued or waiting offline goes to Enqueue.
  if (request->SendingState == SendingState::ReadyToSend) {
    Transmit(pending);
  } else {
    Enqueue(pending);
  }
  return pending->Completion.GetTask();
}

std::optional<SfcRequestManager::Answer> SfcRequestManager::AnswerFromCache(const Ptr<SfcRequest>& request,
                                                                            LoadCondition condition) {
  if (!_cache) return {};
  const Ptr<Engine::Object> payload =
      _cache->TryGetPayload(TypeCacheKey(request->RawResponseType()), condition, request);
  if (!payload) return {};
  if (request->IsCritical()) {
    request->FailWith(
        std::make_exception_ptr(Engine::InvalidOperation("A critical request should never be cached.")));
    return Answer::Failed(request->Error());
  }
  request->SetResponse(payload.As<SfcResponse>());
  request->SendingState = SendingState::Cached;
  return Answer::Done(request->GetResponse());
}

bool SfcRequestManager::CanLeave(const SfcRequest& request) const {
  // The protocol comes first: while it is Disconnected or Zombie nothing leaves, even if
  // connectivity still says Connected.
  const SfcProtocolState protocol = _decorator->State();
  if (protocol == SfcProtocolState::Disconnected || protocol == SfcProtocolState::Zombie) return false;
  switch (_connectivity->State()) {
    case SfcConnectivityState::Disconnected:
      return false;
    case SfcConnectivityState::Connected:
      return true;
    default:
      return !request.RequiresLogin();
  }
}

Ptr<PendingRequest> SfcRequestManager::MakePending(const Ptr<SfcRequest>& request,
                                                   const Engine::CancellationToken& token) {
  request->Initialize();
  const auto pending = Engine::New<PendingRequest>(request, token);
  pending->Order = ++_accepted;
  // Both references are weak. The callback hangs on the pending request's own token, so a strong
  // one would let the request keep itself alive, and a token cancelled late must not prolong the
  // manager's life.
  const auto abort = [self = weak_from_this(), weak = Engine::WeakPtr<PendingRequest>(pending)] {
    const std::shared_ptr<SfcRequestManager> manager = self.lock();
    const Ptr<PendingRequest> cancelled = weak.Lock();
    if (!manager || !cancelled || cancelled->IsOver()) return;
    manager->Abort(cancelled->Request);
    cancelled->Cancel();
  };
  pending->WhenCancelled = pending->Cancellation.Token().WhenCancelled([main = _main, abort] {
    // A token may be cancelled from another thread, while requests belong to the main one. The
    // work is then posted, and the IsOver test catches a request that ended meanwhile.
    if (main == Engine::Dispatcher::CurrentAddress()) {
      abort();
    } else {
      main.Post(Engine::Work(abort));
    }
  });
  return pending;
}

bool SfcRequestManager::Prepare(PendingRequest& pending) {
  if (pending.IsOver()) return false;
  // A request that waited while the player changed accounts isn't the new account's.
  if (pending.AccountId && *pending.AccountId != _account->AccountId()) {
    pending.Cancel();
    return false;
  }
  // Stamped on the first pass. If a request is queued under account A and Tick sends it after a
  // change to B, the test above cancels it.
  if (!pending.AccountId) pending.AccountId = _account->Identifier();
  SfcRequest& request = *pending.Request;
  if (request.SequenceId == SfcRequest::SEQUENCE_ID_UNSET) request.SequenceId = _counter->GetNextId();
  return true;
}

void SfcRequestManager::Enqueue(const Ptr<PendingRequest>& pending) {
  if (!pending) throw Engine::ArgumentMissing("pending");
  if (!Prepare(*pending)) return;
  if (CanLeave(*pending->Request)) {
    _limiter->AddToQueue(pending);
  } else if (CanWaitOffline(*pending->Request)) {
    _offline->Add(pending);
  } else {
    // First the reason: whoever waits looks at it as soon as the request is over.
    pending->Request->SetNotConnected();
    pending->Cancel();
  }
}

void SfcRequestManager::Transmit(const Ptr<PendingRequest>& pending) {
  if (!Prepare(*pending)) return;
  SfcRequest& request = *pending->Request;
  // None does not equal zero, so a request without a time-out stays that way.
  if (request.TimeOut == Orvex::TimeSpan()) request.TimeOut = _behavior->SfcTimeout;
  if (pending->OriginalSequenceId == SfcRequest::SEQUENCE_ID_UNSET)
    pending->OriginalSequenceId = request.SequenceId;
  request.Initialize();
  // Registered before sending, because the connection can refuse the request within
  // EnqueueRequest; the Cancel below then takes it back.
  _limiter->ExpectAnswer(*pending);
  _decorator->EnqueueRequest(pending);
  // The connection may have refused it.
  if (pending->IsOver()) _limiter->Cancel(request);
}

void SfcRequestManager::Send(const Ptr<SfcRequest>& request,
                             std::function<void(const Ptr<SfcResponse>&)> callback) {
  const Answer answer = SendAsync(request);
  if (!callback) return;
  // The callback gets a null response when the request failed or was cancelled.
  answer.WhenDone([answer, callback = std::move(callback)] {
    callback(answer.IsSuccessful() ? answer.Result() : Ptr<SfcResponse>());
  });
}

void SfcRequestManager::Abort(const Ptr<SfcRequest>& request) {
  if (!request) throw Engine::ArgumentMissing("request");
  request->SetCancelled();
  // Waiting requests are looked up by sequence id. One found in a list is ended there, and the
  // limiter and the decorator are left alone; they are asked when neither list has it.
  for (SfcRequestList* list : std::initializer_list<SfcRequestList*>{_limited.Get(), _offline.Get()}) {
    if (const Ptr<PendingRequest> pending = list->Remove(request->SequenceId)) return pending->Cancel();
  }
  _limiter->Cancel(*request);
  _decorator->Abort(*request);
}

void SfcRequestManager::OnResponseReceived(const SfcProtocolResponseArgs& args) {
  const Ptr<SfcRequest>& request = args.Pending->Request;
  request->SendingState = SendingState::Done;
  request->OnResponseReceived(args.Response);
  // Continue is false after an error or a cancellation, so such an answer is not cached; the next
  // call time is passed on either way.
  if (_cache && request->Continue()) {
    _cache->SavePayload(TypeCacheKey(request->RawResponseType()), request, args.Response);
  }
  _limiter->SetNextCallTime(*request, args.Response->NextCallTime);
  // Completed last: whoever waits goes on from here and must find state, response, cache and next
  // call time already set.
  args.Pending->Completion.SetResult(args.Response);
}

void SfcRequestManager::Tick(Orvex::TimeSpan) {
  // Comes first, so that a connection found dead here already makes CanLeave false for the queue
  // below.
  _decorator->Update();
  if (_connectivity->State() == SfcConnectivityState::Disconnected) return;
  _limiter->Update([this](const SfcRequest& request) { return CanLeave(request); },
                   [this](const Ptr<PendingRequest>& pending) { Transmit(pending); });
}

}  // namespace OrvexNet
