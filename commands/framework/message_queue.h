// Sends the commands whose order matters, such as a player's choices in a battle: one at a time, and each
// again until it is answered. When one is given up, those behind it are dropped with it, since they build on
// it. While the session is away, they wait for it.
#pragma once
#include <deque>
#include <functional>
#include <optional>

#include "commands/framework/message_parameters.h"
#include "commands/framework/network_command.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

struct GameSettingsConfiguration;

// Some battles have a time limit of their own for messages.
enum class BattleKind { Usual, Tutorial, Challenge };

struct MessageLimits {
  // Without settings, the only time limit is that of the network; none is no limit.
  MessageLimits(const Ptr<GameSettingsConfiguration>& settings, BattleKind battle,
                std::optional<Orvex::TimeSpan> networkTimeOut);

  double TimeToLive;  // in seconds, like the interval
  double RetryInterval = 3;
  int32_t MaximumAttempts = 3;
};

class MessageQueue : public ComponentSingleton<MessageQueue> {
 public:
  struct Message {
    Ptr<OrvexNet::SfcRequest> Request;
    std::function<void()> Begin;                            // before the first attempt; may be none
    std::function<void()> Prepare;                          // before each
    std::function<void(const Ptr<SfcResponse>&)> Answered;  // with none when it is given up; never throws
    std::function<void()> Failed;                           // may be none
    bool IsRetried = true;
  };

  // To be set before the first message.
  Ptr<OrvexNet::IGameServer> GameServer;
  std::optional<Orvex::TimeSpan> NetworkTimeOut;
  BattleKind Battle = BattleKind::Usual;

  void AddMessage(Message message);
  // A message waits for its turn, or for its answer.
  bool IsBusy() const { return !_messages.empty(); }
  // Forgets all messages, also the one that waits for its answer.
  void Clean();

 private:
  void OnFrame() override;

  void StartFirst();
  void SendFirst();
  void OnAnswered(const Ptr<OrvexNet::SfcRequest>& request, const Ptr<SfcResponse>& response);
  void GiveUp();

  std::deque<Message> _messages;
  // Of the first message.
  std::optional<MessageLimits> _limits;
  double _started = 0, _sent = 0;
  int32_t _attempts = 0;
};

// The base of such commands. Callers may add MessageParameters to their arguments.
template <class Request>
class NetworkMessageCommand : public NetworkCommand<Request> {
 protected:
  using NetworkCommand<Request>::NetworkCommand;
  // Sets what isn't known before; may be none.
  virtual std::function<void()> WhenItsTurnComes(const Ptr<Request>&) { return nullptr; }
  // For callers without an action of their own.
  virtual void OnGivenUp() {}

 private:
  bool ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) final {
    const Parameters& arguments = this->Arguments();
    auto whenGivenUp = arguments.getParam(MessageParameters::WHEN_FAILED);
    if (!whenGivenUp) whenGivenUp = [this] { OnGivenUp(); };
    MessageQueue::Instance().AddMessage({.Request = request,
                                         .Begin = WhenItsTurnComes(request.template As<Request>()),
                                         .Prepare = [this, request] { this->Prepare(*request); },
                                         .Answered = this->WhenAnswered(request),
                                         .Failed = whenGivenUp,
                                         .IsRetried = !arguments.hasParam(MessageParameters::NO_RETRY)});
    return true;
  }
};

}  // namespace Zal
