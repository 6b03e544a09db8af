// Brings players who want to do something together to one game server: one asks, the others answer by themselves, and
// whoever has to move logs in anew. One of the two events tells what came of it, unless the request was refused at once
// or cancelled, or the session is lost meanwhile. Main thread only.
//
//   together->ValidStates = {"fb"};                       // what this client takes part in at the moment
//   together->Request({friendId}, "fb", [](const auto& answer) { … });
#pragma once
#include <functional>

#include "base/services/service_provider.h"
#include "engine/core/listeners.h"
#include "net/auth/bootstrap.h"
#include "net/auth/go_to_same_server_messages.h"

namespace OrvexNet {

class SessionInformation;

class GtssErrorArgs {
 public:
  enum class ErrorCode : char {
    Failed = 'F',
    Offline = 'U',
    ServerError = 'I',
    TimeOut = 'T',
    Decline = 'D',
    ResponseError = 'R',
    StatusError = 'S'
  };
  ErrorCode Error{};
  std::vector<int64_t> DeclineIds = {};  // who didn't want to
};
class GtssSuccessArgs {
 public:
  std::string Id;
  std::vector<int64_t> Participants;  // the one who asked is the last
};

class GoToSameServer : public Orvex::ITickable {
 public:
  GoToSameServer(Engine::Ptr<Bootstrap> bootstrap, Engine::Ptr<IGameServer> gameServer,
                 Engine::Ptr<SessionInformation> session);

  // A state is a word of six characters at most. A longer one is refused at once.
  void Request(const std::vector<int64_t>& toAccountIds, const std::string& state,
               std::function<void(const Engine::Ptr<GtssRequestIn>&)> callback);
  void CancelLastRequest(std::function<void(const Engine::Ptr<GtssCancelResponse>&)> callback);
  void Tick(Orvex::TimeSpan elapsed) override;

  // One request is accepted at a time, and none while this client asks: fill it again afterwards.
  std::vector<std::string> ValidStates;
  bool IsGtssProgress = false;

  Engine::Event<const GtssErrorArgs&> OnErrorEvent;
  Engine::Event<const GtssSuccessArgs&> OnSuccessEvent;

 private:
  void OnAsked(const Engine::Ptr<GtssRequestForward>& request);
  void OnAnswered(const Engine::Ptr<GtssResponseForward>& answers);
  Engine::Routine Finish(std::string token);
  void Reset();
  void Fail(GtssErrorArgs::ErrorCode error, std::vector<int64_t> declined = {});
  void WaitFor(Orvex::TimeSpan time);

  const Engine::Ptr<Bootstrap> _bootstrap;
  const Engine::Ptr<IGameServer> _gameServer;
  const Engine::Ptr<SessionInformation> _session;
  std::string _uuid;  // of the request in progress
  Orvex::TimeSpan _timeLeft;
  int64_t _requestMaker = 0;
  std::vector<int64_t> _destinationIds;
  Engine::Listeners _listeners;
};

}  // namespace OrvexNet
