// The client's end of one game-server command. New ones need no class of their own: a folder's setup defines
// them (define_command.h), and screens ask with Ask (ask.h).
//
// Others make the request out of a bag of arguments, send it, and act on the answer. Most derive from
// NetworkCommand, messages that the server pushes from PushedCommand, and those that must arrive in order from
// NetworkMessageCommand (message_queue.h):
//
//   class Ping_Dispatcher : public NetworkCommand<Ping_Request> {
//    public:
//     explicit Ping_Dispatcher(const CommandServices& services) : NetworkCommand(services, CommandIds::PING)
//     {}
//
//    protected:
//     void CommandCallBack(const Ptr<Ping_Response>& response) override;
//   };
//
// Game code raises EventDelegate::OnExecuteCommand with the id, and the interface manager that owns the command
// finds it. Main thread.
#pragma once
#include <functional>
#include <string>

#include "commands/framework/messages.h"
#include "core/params/parameters.h"
#include "engine/core/listeners.h"
#include "events/forward.h"
#include "net/protocol/game_server.h"

namespace Zal {

// Hears of the traffic, for measurements and analytics.
class ICommandObserver {
 public:
  virtual ~ICommandObserver() = default;
  virtual void OnCommandSent(const std::string& /*commandId*/, bool /*isRepeated*/) {}
  virtual void OnCommandAnswered(const std::string& /*commandId*/) {}
  virtual void Track(const ToTrackData&) {}
};

// What commands need of the rest of the client.
struct CommandServices {
  Ptr<OrvexNet::IGameServer> GameServer;
  // In milliseconds since 1970.
  std::function<int64_t()> GetServerTime;
  // Of the game's data that this device has loaded; 0 isn't checked.
  std::function<int64_t()> GetDataVersion = [] { return int64_t(0); };
  std::function<bool()> IsStartUpComplete = [] { return true; };
  // Calls as soon as it is.
  std::function<void(std::function<void()>)> CallAfterStartUp;
  Ptr<ICommandObserver> Observer;
  // Ends the session, tells the player, and loads the game anew.
  std::function<void()> ReloadGame;
};

// What happens with the answer to a critical request that was sent again after a reconnection.
enum class RepeatedAnswers {
  Ignore,
  Handle,              // as if it had come the first time
  HandleWhilePlaying,  // the same, but not during a start-up: the saves that it fetches afterwards have the result
  HandleAfterStartUp  // for what no save has
};

struct CommandTraits {
  // While a command waits for its answer, further calls of it are refused.
  bool WaitsForAnswer = false;
  RepeatedAnswers Repeated = RepeatedAnswers::Ignore;
};

class NetworkBaseCommand {
 public:
  NetworkBaseCommand(const CommandServices& services, std::string commandId, CommandTraits traits = {});
  virtual ~NetworkBaseCommand() = default;
  NetworkBaseCommand(const NetworkBaseCommand&) = delete;
  NetworkBaseCommand& operator=(const NetworkBaseCommand&) = delete;

  const std::string CommandId;

  void SendCommand(const Ptr<Parameters>& parameters);
  // Doesn't look at the lock. A critical command whose connection is lost ends with the answer to its
  // repetition.
  Engine::Task<Ptr<SfcResponse>> SendCommandAsync(Ptr<Parameters> parameters);
  // Sends a request that is filled already. Ends once its answer has been handled, in any case: with none when
  // no answer came, and at once while an earlier call has the command locked (WaitsForAnswer). Never fails.
  Engine::Task<Ptr<SfcResponse>> Ask(const Ptr<OrvexNet::SfcRequest>& request);
  // The same without a look at the lock, and a critical request whose connection is lost ends with the answer to its
  // repetition.
  Engine::Task<Ptr<SfcResponse>> AskPatiently(Ptr<OrvexNet::SfcRequest> request);

 protected:
  // The request for the present arguments; none sends nothing.
  virtual Ptr<OrvexNet::SfcRequest> GetCommand() = 0;
  virtual void CommandCallBack(const Ptr<SfcResponse>& response) = 0;
  // Those of the call that is being sent or answered. An answer after a reconnection to what an earlier
  // connection lost has none, since that call has ended.
  const Parameters& Arguments() const { return *_call.Arguments; }
  // The request whose answer is being handled.
  const OrvexNet::SfcRequest& AnsweredRequest() const { return *_call.Request; }

  // Answers false, and sends nothing, while an earlier call has the command locked, and once the game is to begin anew.
  virtual bool ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request);
  // What precedes each sending, and what follows the end of the present call. An answer that can't be handled
  // is logged.
  void Prepare(OrvexNet::SfcRequest& request);
  std::function<void(const Ptr<SfcResponse>&)> WhenAnswered(const Ptr<OrvexNet::SfcRequest>& request);
  const CommandServices& Services() const { return _services; }
  void Track(const Ptr<ToTrackData>& data) const;

 private:
  struct Call {
    Ptr<Parameters> Arguments = New<Parameters>();
    Ptr<OrvexNet::SfcRequest> Request = nullptr;
    std::function<void(const Ptr<SfcResponse>&)> Ended = nullptr;  // may be none
  };
  class PresentCall;

  Engine::Task<Ptr<SfcResponse>> SendAndWait(Call call);
  void ExecuteCallBack(const Ptr<SfcResponse>& response, const Call& call);
  void OnCriticalRetrySent(const OrvexNet::SfcCriticalRetryArgs& args);
  virtual bool IsOwnRequest(const OrvexNet::SfcRequest&) const { return false; }

  const CommandServices _services;
  const CommandTraits _traits;
  Call _call;
  bool _isLocked = false;
  bool _awaitsRepetition = false;
  int64_t _lastChoice = 0;  // the time stamp that it carried
  // Operations that have ended without an answer, by what they say. Whoever soon asks for the same again means the same one: the
  // server may have done it. Later, he means another one, as when a drone goes to the same creature again.
  struct Unanswered {
    int64_t OperationUID = 0;
    int64_t Time = 0;  // milliseconds of server time
  };
  std::map<std::string, Unanswered> _unanswered;
  Engine::Listeners _listeners;
};

// A command with its request class. Fill sets the request's fields from the arguments.
template <class Request>
class NetworkCommand : public NetworkBaseCommand {
 protected:
  using Response = typename Request::ResponseType;
  using NetworkBaseCommand::NetworkBaseCommand;

  virtual void Fill(Request&) {}
  // None when no answer came, or one of another class.
  virtual void CommandCallBack(const Ptr<Response>&) {}

  Ptr<OrvexNet::SfcRequest> GetCommand() override {
    Ptr<Request> request = New<Request>();
    Fill(*request);
    return request;
  }

 private:
  void CommandCallBack(const Ptr<SfcResponse>& response) final { CommandCallBack(response.As<Response>()); }
  bool IsOwnRequest(const OrvexNet::SfcRequest& request) const final {
    return typeid(request) == typeid(Request);
  }
};

// A message that only the server sends.
template <class Event>
class PushedCommand : public NetworkBaseCommand {
 public:
  PushedCommand(const CommandServices& services, std::string commandId)
      : NetworkBaseCommand(services, std::move(commandId)) {
    // What isn't declared would be passed over in silence.
    OrvexNet::MessageRegistry::Instance().DeclarationOf(typeid(Event));
    _pushes.Add(services.GameServer->Pushed().Of<Event>(), this, &PushedCommand::OnPushed);
  }

 protected:
  virtual void CommandCallBack(const Ptr<Event>& event) = 0;

 private:
  void OnPushed(const Ptr<Event>& event) {
    if constexpr (std::is_base_of_v<CommandEventsResults, Event>) Track(event->Log);
    CommandCallBack(event);
  }
  Ptr<OrvexNet::SfcRequest> GetCommand() final;
  void CommandCallBack(const Ptr<SfcResponse>&) final {}
  Engine::Listeners _pushes;
};

void LogThatOnlyTheServerSends(const std::string& commandId);

template <class Event>
Ptr<OrvexNet::SfcRequest> PushedCommand<Event>::GetCommand() {
  LogThatOnlyTheServerSends(CommandId);
  return nullptr;
}

}  // namespace Zal
