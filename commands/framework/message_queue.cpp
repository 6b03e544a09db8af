#include "commands/framework/message_queue.h"

#include <limits>

#include "data/manager/data_manager.h"
#include "data/records/settings/game_settings_configuration.h"

namespace Zal {

MessageLimits::MessageLimits(const Ptr<GameSettingsConfiguration>& settings, BattleKind battle,
                             std::optional<Orvex::TimeSpan> networkTimeOut)
    : TimeToLive(networkTimeOut ? networkTimeOut->TotalSeconds() : std::numeric_limits<double>::infinity()) {
  if (!settings) return;
  MaximumAttempts = settings->MaxRetryCount;
  RetryInterval = settings->RetryTimeMs / 1000.0;
  int32_t own = settings->TimeToLive;
  if (battle == BattleKind::Tutorial && settings->BattleTutorialTimeToLive > 0)
    own = settings->BattleTutorialTimeToLive;
  if (battle == BattleKind::Challenge && settings->PVEChallengeTimeToLive > 0)
    own = settings->PVEChallengeTimeToLive;
  if (own > 0) TimeToLive = std::min<double>(TimeToLive, own);
}

void MessageQueue::AddMessage(Message message) {
  _messages.push_back(std::move(message));
  if (_messages.size() == 1) StartFirst();
}

void MessageQueue::Clean() {
  if (_messages.empty()) return;
  const Message first = std::move(_messages.front());
  _messages.clear();
  GameServer->Abort(first.Request);
}

void MessageQueue::StartFirst() {
  _limits =
      MessageLimits(DataManager::Instance().Data.GameSettingsConfiguration.Get(), Battle, NetworkTimeOut);
  _started = GetWorld().Clock.Time();
  _attempts = 0;
  if (_messages.front().Begin) _messages.front().Begin();
  SendFirst();
}

void MessageQueue::SendFirst() {
  _sent = GetWorld().Clock.Time();
  _attempts++;
  const Ptr<OrvexNet::SfcRequest> request = _messages.front().Request;
  _messages.front().Prepare();
  GameServer->Send(request,
                   [self = Engine::Ref<MessageQueue>(this), request](const Ptr<SfcResponse>& response) {
                     if (self && response) self->OnAnswered(request, response);
                   });
}

void MessageQueue::OnAnswered(const Ptr<OrvexNet::SfcRequest>& request, const Ptr<SfcResponse>& response) {
  const auto isFirst = [&] { return !_messages.empty() && _messages.front().Request == request; };
  if (!isFirst()) return;
  // What hears of the answer may add messages, or clean the queue.
  const auto answered = _messages.front().Answered;
  answered(response);
  if (!isFirst()) return;
  _messages.pop_front();
  if (!_messages.empty()) StartFirst();
}

void MessageQueue::OnFrame() {
  if (_messages.empty()) return;
  const double now = GetWorld().Clock.Time();
  // The framework keeps the message until the session is back.
  if (!GameServer->IsConnected()) {
    _started = _sent = now;
    return;
  }
  const bool isOver = now - _started >= _limits->TimeToLive;
  if (!isOver && now - _sent < _limits->RetryInterval) return;
  if (isOver || _attempts >= _limits->MaximumAttempts || !_messages.front().IsRetried) return GiveUp();
  GameServer->Abort(_messages.front().Request);
  SendFirst();
}

void MessageQueue::GiveUp() {
  const std::deque<Message> dropped = _messages;
  Clean();
  dropped.front().Answered(nullptr);
  for (const Message& message : dropped) {
    if (message.Failed) message.Failed();
  }
}

}  // namespace Zal
