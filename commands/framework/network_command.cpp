#include "commands/framework/network_command.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "commands/framework/asked_from_now_on.h"
#include "commands/framework/choice_request.h"
#include "core/device/android_helper.h"
#include "core/logging/log_wrapper.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "net/protocol/request_hash.h"
#include "net/protocol/sfc_critical_retry.h"
#include "net/protocol/sfc_serializer.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

using OrvexNet::SfcRequest;

// Other calls of the command may be sent before one is answered, and also while it is.
class NetworkBaseCommand::PresentCall {
 public:
  PresentCall(NetworkBaseCommand& command, Call call)
      : _call(command._call), _outer(std::exchange(_call, std::move(call))) {}
  ~PresentCall() { _call = _outer; }
  PresentCall(const PresentCall&) = delete;
  PresentCall& operator=(const PresentCall&) = delete;

 private:
  Call& _call;
  const Call _outer;
};

NetworkBaseCommand::NetworkBaseCommand(const CommandServices& services, std::string commandId,
                                       CommandTraits traits)
    : CommandId(std::move(commandId)), _services(services), _traits(traits) {
  _listeners.Add(_services.GameServer->CriticalRetriesSent, this, &NetworkBaseCommand::OnCriticalRetrySent);
}

void NetworkBaseCommand::SendCommand(const Ptr<Parameters>& parameters) {
  const PresentCall call(*this, {.Arguments = parameters});
  if (const Ptr<SfcRequest> request = GetCommand()) ExecuteCommand(request);
}

namespace {

// What the player has done isn't saved anywhere then, and he would wonder.
void TellIfDiskIsFull(const SfcRequest& request) {
  if (request.IsCritical() && DiskUtil::IsFull()) EventDelegate::FireShowErrorToaster("IDS_DISK_FULL");
}

}  // namespace

namespace {

// How long an operation without an answer stays the one that the player means by asking for the same.
constexpr int64_t MEANT_AGAIN_FOR = 10 * Orvex::MS_PER_MINUTE;

// The operation that the player may mean again. None for other requests, and for a critical one, which is repeated until it is
// answered.
IOperationRequest* OperationOf(SfcRequest& request) {
  auto* const operation = dynamic_cast<IOperationRequest*>(&request);
  return request.IsCritical() || !operation || operation->IsMeantAnew() ? nullptr : operation;
}

std::string WhatItSays(const SfcRequest& request) {
  OrvexNet::GameServerMap fields = *OrvexNet::SfcSerializer::ToMap(request);
  for (const char* const changing : {"o", "s", "re", "co"}) fields.Remove(changing);
  return OrvexNet::GenerateHash(fields, request.Id(), "", "");
}

}  // namespace

Engine::Task<Ptr<SfcResponse>> NetworkBaseCommand::Ask(const Ptr<SfcRequest>& request) {
  const Engine::TaskSource<Ptr<SfcResponse>> ended;
  const PresentCall call(*this,
                         {.Ended = [ended](const Ptr<SfcResponse>& response) { ended.SetResult(response); }});
  bool isSent = false;
  try {
    isSent = ExecuteCommand(request);
  } catch (...) {
    LogWrapper::LogException();
    TellIfDiskIsFull(*request);
  }
  if (!isSent) ended.SetResult(nullptr);
  return ended.GetTask();
}

void NetworkBaseCommand::Prepare(SfcRequest& request) {
  const bool isRepeated = request.Retry == SfcRequest::RetryState::Critical;
  if (_services.Observer) _services.Observer->OnCommandSent(CommandId, isRepeated);
  if (auto* critical = dynamic_cast<ICriticalRequest*>(&request); critical && !isRepeated) {
    critical->KeyTimeStamp = _services.GetServerTime();
    // While the line is away, that time stands still, and the server would take a choice for the same one of before.
    if (dynamic_cast<IChoiceRequest*>(&request))
      _lastChoice = critical->KeyTimeStamp = std::max(critical->KeyTimeStamp, _lastChoice + 1);
  }
  if (auto* operation = dynamic_cast<IOperationRequest*>(&request);
      operation && operation->OperationUID == 0) {
    std::erase_if(_unanswered, [now = _services.GetServerTime()](const auto& unanswered) {
      return now - unanswered.second.Time > MEANT_AGAIN_FOR;
    });
    const auto earlier = OperationOf(request) ? _unanswered.find(WhatItSays(request)) : _unanswered.end();
    operation->OperationUID = earlier == _unanswered.end() ? OperationUidGenerator::GetOperationUID()
                                                           : earlier->second.OperationUID;
  }
  EventDelegate::FireGameServerMessageSent();
}

bool NetworkBaseCommand::ExecuteCommand(const Ptr<SfcRequest>& request) {
  // Whoever is logged in by then may be another player.
  const bool isOver = Engine::World::Exists() && Engine::World::Current().WantsToBeginAnew();
  if (_isLocked || isOver) return false;
  Prepare(*request);
  if (request->IsRunning) {
    WhenAnswered(request)(nullptr);
    return true;
  }
  // Locked first: the answer may come at once, from a cache.
  _isLocked = _traits.WaitsForAnswer;
  try {
    _services.GameServer->Send(request, WhenAnswered(request));
  } catch (...) {
    _isLocked = false;
    throw;
  }
  return true;
}

std::function<void(const Ptr<SfcResponse>&)> NetworkBaseCommand::WhenAnswered(
    const Ptr<SfcRequest>& request) {
  return [this, call = Call{_call.Arguments, request, _call.Ended},
          mark = AskedFromNowOn::Mark()](const Ptr<SfcResponse>& response) {
    try {
      ExecuteCallBack(response, call);
    } catch (...) {
      LogWrapper::LogException();
    }
    if (call.Ended) call.Ended(response);
  };
}

void NetworkBaseCommand::ExecuteCallBack(const Ptr<SfcResponse>& response, const Call& call) {
  if (_services.Observer) _services.Observer->OnCommandAnswered(CommandId);
  EventDelegate::FireGameServerResponseReceived();
  if (!response && call.Request && call.Request->IsError())
    LogWrapper::LogWarning("There is no answer to " + CommandId + ": " + call.Request->ErrorString());
  if (call.Request && (!response || !response->Ok)) TellIfDiskIsFull(*call.Request);
  if (const auto* const operation = call.Request ? OperationOf(*call.Request) : nullptr) {
    const std::string what = WhatItSays(*call.Request);
    if (response) {
      _unanswered.erase(what);
    } else {
      _unanswered[what] = {operation->OperationUID, _services.GetServerTime()};
    }
  }
  if (const auto* results = dynamic_cast<ICommand_Response_Results*>(response.Get())) Track(results->Log);
  // A callback that fails must not keep the command locked for ever.
  struct Unlocked {
    bool& IsLocked;
    ~Unlocked() { IsLocked = false; }
  } unlocked{_isLocked};
  const PresentCall present(*this, call);
  CommandCallBack(response);
}

void NetworkBaseCommand::Track(const Ptr<ToTrackData>& data) const {
  if (data && _services.Observer) _services.Observer->Track(*data);
}

namespace {

// Ends with the answer to a request that is sent again after the next reconnection, or with none once it is given up.
Engine::Task<Ptr<SfcResponse>> AnswerToRepetition(Ptr<OrvexNet::IGameServer> gameServer,
                                                  Ptr<SfcRequest> lost) {
  Engine::TaskSource<Ptr<SfcResponse>> answered;
  const auto takeAnswer = [answered, &type = typeid(*lost)](const OrvexNet::SfcCriticalRetryArgs& args) {
    Ptr<SfcResponse> answer;
    for (const Ptr<SfcRequest>& sent : args.SentRequests) {
      if (typeid(*sent) == type && sent->GetResponse()) answer = sent->GetResponse();
    }
    // One that was lost with the line once more comes again.
    const bool isGivenUp = std::ranges::any_of(args.SkippedRequests, [&type](const Ptr<SfcRequest>& skipped) {
      return typeid(*skipped) == type && !skipped->IsCancelled;
    });
    if (answer || isGivenUp) answered.SetResult(answer);
  };
  Engine::Listeners listeners;
  listeners.Add(gameServer->CriticalRetriesSent, takeAnswer);
  co_return co_await answered.GetTask();
}

}  // namespace

Engine::Task<Ptr<SfcResponse>> NetworkBaseCommand::SendCommandAsync(Ptr<Parameters> parameters) {
  Ptr<SfcRequest> request;
  {
    const PresentCall call(*this, {.Arguments = parameters});
    request = GetCommand();
  }
  if (!request) throw Engine::InvalidOperation("The command " + CommandId + " has no request to send.");
  const Call call{parameters, request};
  co_return co_await SendAndWait(call);
}

Engine::Task<Ptr<SfcResponse>> NetworkBaseCommand::AskPatiently(Ptr<SfcRequest> request) {
  const Call call{New<Parameters>(), request};
  const auto answer = SendAndWait(call);
  try {
    co_return co_await answer;
  } catch (const Engine::Cancelled&) {
    // The line is broken, and nobody repeats the request.
  } catch (...) {
    LogWrapper::LogException();
  }
  co_return nullptr;
}

Engine::Task<Ptr<SfcResponse>> NetworkBaseCommand::SendAndWait(Call call) {
  const Ptr<SfcRequest> request = call.Request;
  Prepare(*request);
  Ptr<SfcResponse> response;
  bool isLost = false;
  try {
    response = co_await _services.GameServer->SendAsync(request, {});
  } catch (const Engine::Cancelled&) {
    if (!request->IsCritical()) throw;
    isLost = true;
  }
  if (isLost) {
    _awaitsRepetition = true;
    response = co_await AnswerToRepetition(_services.GameServer, request);
    _awaitsRepetition = false;
  }
  ExecuteCallBack(response, call);
  co_return response;
}

void NetworkBaseCommand::OnCriticalRetrySent(const OrvexNet::SfcCriticalRetryArgs& args) {
  std::vector<Ptr<SfcRequest>> answered;
  for (const Ptr<SfcRequest>& sent : args.SentRequests) {
    if (IsOwnRequest(*sent) && sent->GetResponse()) answered.push_back(sent);
  }
  // SendAndWait takes the last one, and handles it.
  if (_awaitsRepetition && !answered.empty()) answered.pop_back();
  for (const Ptr<SfcRequest>& request : answered) {
    // Before the start-up fetches what the answer has changed.
    if (const auto* results = dynamic_cast<ICommand_Response_Results*>(request->GetResponse().Get()))
      Track(results->Log);
    if (_traits.Repeated == RepeatedAnswers::Ignore) continue;
    if (_traits.Repeated == RepeatedAnswers::HandleWhilePlaying && !_services.IsStartUpComplete()) continue;
    const auto handle = [this, request] {
      const PresentCall call(*this, {.Request = request});
      CommandCallBack(request->GetResponse());
    };
    if (_traits.Repeated == RepeatedAnswers::HandleAfterStartUp) {
      _services.CallAfterStartUp(handle);
    } else {
      handle();
    }
  }
}

void LogThatOnlyTheServerSends(const std::string& commandId) {
  Engine::LogMistake(
      "ZAL.Commands",
      "The command " + commandId +
          " is a direct message sent by the server. In any case it should not send anything to the server!");
}

}  // namespace Zal
