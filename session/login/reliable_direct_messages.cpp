#include "session/login/reliable_direct_messages.h"

#include "core/logging/log_wrapper.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/reliable_direct_message_configuration.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "events/line_events.h"
#include "net/protocol/sfc_serializer.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/states/current_state.h"

namespace Zal {

using Engine::Routine;

namespace {

// In seconds.
constexpr double TIME_WAIT_FOR_INIT = 10;
constexpr double TIME_WAIT_FOR_ENABLE = 60;
constexpr double TIME_UPDATE_FOR_TIMER = 0.1;
// A server that takes longer has most likely been lost, and a battle doesn't wait for the player.
constexpr double TIME_TO_ANSWER_IN_BATTLE = 8;

bool IsInBattle() { return IsAt(GameState::Battle); }

double PollInterval(const ReliableDirectMessageConfiguration& configuration) {
  return (IsInBattle() ? configuration.PullWaitBattleMSec : configuration.PullWaitMSec) / 1000.0;
}

}  // namespace

void ReliableDirectMessageFetcher::OnCreated() {
  _gameServer = OrvexNetWrapper::GetService<OrvexNet::IGameServer>();
  _listeners.Add(_gameServer->Pushed().Of<ReliableDirectMessageData>(), this,
                 &ReliableDirectMessageFetcher::OnPushed);
  _listeners.Add(EventDelegate::LineReturned, [this] { RequestDirectMessageSoon(); });
}

// --- Handling

void ReliableDirectMessageFetcher::OnPushed(const Ptr<ReliableDirectMessageData>& message) {
  Handle(*message);
  RequestDirectMessageSoon();
}

void ReliableDirectMessageFetcher::Handle(const ReliableDirectMessageData& message) {
  if (Engine::Contains(_processedResponseIds, message.Id)) return;
  // Also what fails is confirmed: it would fail again.
  _processedResponseIds.push_back(message.Id);
  try {
    Deliver(message);
  } catch (...) {
    LogWrapper::LogError("A direct message failed: " + message.Key);
    LogWrapper::LogException();
  }
}

void ReliableDirectMessageFetcher::Deliver(const ReliableDirectMessageData& message) {
  LogWrapper::LogFormat(LogGroup::All, "Direct Message received : {0}, {1}", message.Key, message.Id);
  const auto* const known = OrvexNet::MessageRegistry::Instance().FindServerMessage(message.Key);
  const auto event = known ? known->New().As<OrvexNet::SfcServerEvent>() : nullptr;
  if (!event) throw Engine::NotSupported("The server pushes no command \"" + message.Key + "\".");
  OrvexNet::SfcSerializer::InitializeObject(*event, *message.Message);
  if (!_gameServer->Pushed().Raise(event))
    LogWrapper::LogWarning("No callback is registered for event " + message.Key);
}

// --- Polling

void ReliableDirectMessageFetcher::RestartCheckLoop() {
  _checkLoop.Stop();
  _checkLoop = Start(CheckLoop());
}

Routine ReliableDirectMessageFetcher::CheckLoop() {
  while (true) {
    const Ptr<ReliableDirectMessageConfiguration> configuration =
        DataManager::Instance().Data.ReliableDirectMessageConfiguration.Get();
    const double now = GetWorld().Clock.Time();
    if (!configuration) {
      co_await Engine::Seconds(TIME_WAIT_FOR_INIT);
    } else if (configuration->PullWaitMSec <= 0) {
      co_await Engine::Seconds(TIME_WAIT_FOR_ENABLE);
    } else if (now - _lastPoll < _timeToWait) {
      co_await Engine::Seconds(TIME_UPDATE_FOR_TIMER);
    } else {
      _lastPoll = now;
      _timeToWait = PollInterval(*configuration);
      if (_gameServer->IsConnected()) co_await Poll();
    }
  }
}

Routine ReliableDirectMessageFetcher::Poll() {
  const auto request = Engine::New<ReliableDirectMessageRequest>();
  request->Acknowledged = _processedResponseIds;
  if (IsInBattle()) {
    request->TimeOut = Orvex::TimeSpan::FromSeconds(TIME_TO_ANSWER_IN_BATTLE);
    request->NbRetries = 0;  // but a new connection
  }
  const auto sent = _gameServer->SendAsync(request);
  while (!sent.IsDone()) co_await Engine::NextFrame();
  if (!sent.IsSuccessful() || !request->Response) co_return;

  for (const auto& message : request->Response->Messages) Handle(*message);
  for (const int64_t id : request->Response->Acknowledged) std::erase(_processedResponseIds, id);
  if (!_processedResponseIds.empty()) RequestDirectMessageSoon();
}

}  // namespace Zal
