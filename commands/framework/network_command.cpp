#include "commands/framework/network_command.h"

#include "core/logging/log_wrapper.h"
#include "engine/core/log.h"
#include "events/session_events.h"
#include "net/protocol/sfc_critical_retry.h"

namespace Zal {

using OrvexNet::SfcRequest;

// Other calls of the command may be sent before one is answered, and also while it is.
class NetworkBaseCommand::PresentCall {
 public:
  PresentCall(NetworkBaseCommand& command, Ptr<Parameters> arguments)
      : _arguments(command._arguments), _outer(std::exchange(_arguments, std::move(arguments))) {}
  ~PresentCall() { _arguments = _outer; }
  PresentCall(const PresentCall&) = delete;
  PresentCall& operator=(const PresentCall&) = delete;

 private:
  Ptr<Parameters>& _arguments;
  const Ptr<Parameters> _outer;
};

NetworkBaseCommand::NetworkBaseCommand(const CommandServices& services, std::string commandId,
                                       CommandTraits traits)
    : CommandId(std::move(commandId)), _services(services), _traits(traits) {
  if (_traits.Repeated != RepeatedAnswers::Ignore) {
    _listeners.Add(_services.GameServer->CriticalRetriesSent, this, &NetworkBaseCommand::OnCriticalRetrySent);
  }
}

void NetworkBaseCommand::SendCommand(const Ptr<Parameters>& parameters) {
  const PresentCall call(*this, parameters);
  if (const Ptr<SfcRequest> request = GetCommand()) ExecuteCommand(request);
}

void NetworkBaseCommand::Prepare(SfcRequest& request) {
  const bool isRepeated = request.Retry == SfcRequest::RetryState::Critical;
  if (_services.Observer) _services.Observer->OnCommandSent(CommandId, isRepeated);
  if (auto* critical = dynamic_cast<ICriticalRequest*>(&request); critical && !isRepeated) {
    critical->KeyTimeStamp = _services.GetServerTime();
  }
  EventDelegate::FireGameServerMessageSent();
}

bool NetworkBaseCommand::ExecuteCommand(const Ptr<SfcRequest>& request) {
  if (_isLocked) return false;
  Prepare(*request);
  if (request->IsRunning) {
    ExecuteCallBack(nullptr, _arguments);
  } else {
    // Locked first: the answer may come at once, from a cache.
    _isLocked = _traits.WaitsForAnswer;
    _services.GameServer->Send(request, WhenAnswered());
  }
  return true;
}

std::function<void(const Ptr<SfcResponse>&)> NetworkBaseCommand::WhenAnswered() {
  return [this, arguments = _arguments](const Ptr<SfcResponse>& response) {
    try {
      ExecuteCallBack(response, arguments);
    } catch (...) {
      LogWrapper::LogException();
    }
  };
}

void NetworkBaseCommand::ExecuteCallBack(const Ptr<SfcResponse>& response, const Ptr<Parameters>& arguments) {
  if (_services.Observer) _services.Observer->OnCommandAnswered(CommandId);
  EventDelegate::FireGameServerResponseReceived();
  if (const auto* results = dynamic_cast<ICommand_Response_Results*>(response.Get())) Track(results->Log);
  // A callback that fails must not keep the command locked for ever.
  struct Unlocked {
    bool& IsLocked;
    ~Unlocked() { IsLocked = false; }
  } unlocked{_isLocked};
  const PresentCall call(*this, arguments);
  CommandCallBack(response);
}

void NetworkBaseCommand::Track(const Ptr<ToTrackData>& data) const {
  if (data && _services.Observer) _services.Observer->Track(*data);
}

namespace {

// Ends with the answer to a request that is sent again after the next reconnection.
Engine::Task<Ptr<SfcResponse>> AnswerToRepetition(Ptr<OrvexNet::IGameServer> gameServer,
                                                  Ptr<SfcRequest> lost) {
  Engine::TaskSource<Ptr<SfcResponse>> answered;
  const auto takeAnswer = [answered, &type = typeid(*lost)](const OrvexNet::SfcCriticalRetryArgs& args) {
    Ptr<SfcResponse> answer;
    for (const Ptr<SfcRequest>& sent : args.SentRequests) {
      if (typeid(*sent) == type && sent->GetResponse()) answer = sent->GetResponse();
    }
    if (answer) answered.SetResult(answer);
  };
  Engine::Listeners listeners;
  listeners.Add(gameServer->CriticalRetriesSent, takeAnswer);
  const auto answer = answered.GetTask();
  co_return co_await answer;
}

}  // namespace

Engine::Task<Ptr<SfcResponse>> NetworkBaseCommand::SendCommandAsync(Ptr<Parameters> parameters) {
  Ptr<SfcRequest> request;
  {
    const PresentCall call(*this, parameters);
    request = GetCommand();
  }
  if (!request) throw Engine::InvalidOperation("The command " + CommandId + " has no request to send.");
  Prepare(*request);
  Ptr<SfcResponse> response;
  bool isLost = false;
  try {
    const auto answer = _services.GameServer->SendAsync(request, {});
    response = co_await answer;
  } catch (const Engine::Cancelled&) {
    if (!request->IsCritical()) throw;
    isLost = true;
  }
  if (isLost) {
    _awaitsRepetition = true;
    const auto answer = AnswerToRepetition(_services.GameServer, request);
    response = co_await answer;
    _awaitsRepetition = false;
  }
  ExecuteCallBack(response, parameters);
  co_return response;
}

void NetworkBaseCommand::OnCriticalRetrySent(const OrvexNet::SfcCriticalRetryArgs& args) {
  std::vector<Ptr<SfcResponse>> responses;
  for (const Ptr<SfcRequest>& sent : args.SentRequests) {
    if (IsOwnRequest(*sent) && sent->GetResponse()) responses.push_back(sent->GetResponse());
  }
  // SendCommandAsync takes the last one, and handles it.
  if (_awaitsRepetition && !responses.empty()) responses.pop_back();
  for (const Ptr<SfcResponse>& response : responses) {
    if (_traits.Repeated == RepeatedAnswers::Handle) {
      CommandCallBack(response);
    } else {
      _services.CallAfterStartUp(_traits.RepeatedInState, [this, response] { CommandCallBack(response); });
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
