#include "platform/messages/push_topics.h"

#include <algorithm>

#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "engine/core/log.h"
#include "engine/device/push_service.h"
#include "engine/scene/world.h"
#include "events/alliance_events.h"
#include "events/notification_events.h"
#include "events/start_up_events.h"
#include "net/services/push_devices.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

namespace {

constexpr const char* CHANNEL = "Push messages";

// What the members of an alliance do to it changes no topics.
bool ChangesTopics(EventDelegate::GuildStatus status) {
  using enum EventDelegate::GuildStatus;
  return status != Edited && status != LeadershipChange;
}

}  // namespace

void PushTopics::OnCreated() {
  _listeners.Add(GetWorld().Get<Engine::PushService>().TokenReceived, this, &PushTopics::OnTokenReceived);
  _listeners.Add(EventDelegate::onNewSession, [this](float) { OnNewSession(); });
  _listeners.Add(EventDelegate::GuildStatusChanged, [this](EventDelegate::GuildStatus status) {
    if (ChangesTopics(status)) Renew();
  });
}

void PushTopics::OnNewSession() {
  if (!RunningGame::Current().IsChild()) GetWorld().Get<Engine::PushService>().AskForToken();
  Renew();
}

void PushTopics::Renew() {
  Follow({});
  if (!OrvexNetWrapper::IsUsable() || RunningGame::Current().IsChild()) return;
  OrvexNet::ForgetNotificationConfiguration();
  _fetching.Stop();
  _fetching = Start(Fetch(this));
}

// Less and less often, until there is an answer.
Engine::Routine PushTopics::Fetch(PushTopics* self) {
  constexpr float FIRST_PAUSE = 2, LONGEST_PAUSE = 60;
  for (float pause = FIRST_PAUSE;; pause = std::min(pause * 2, LONGEST_PAUSE)) {
    const auto request = Engine::New<OrvexNet::NotificationConfigurationRequest>();
    co_await request->Send(OrvexNet::WithoutLine::Waits);
    if (request->Continue() && request->Response()) {
      EventDelegate::OnTopicsFetched(request->Response()->CloudMessaging.TopicsToSubscribe);
      self->Follow(request->Response()->CloudMessaging.TopicsToSubscribe);
      co_return;
    }
    co_await Engine::UnscaledSeconds(pause);
  }
}

void PushTopics::OnTokenReceived(const std::string& token) {
  EventDelegate::FireTokenReceivedFromFCM(token);
  if (OrvexNetWrapper::IsUsable()) Start(Register(token));
  FollowWanted();
}

// The next start of the game tries again.
Engine::Routine PushTopics::Register(std::string token) {
  const auto registration = OrvexNetWrapper::GetService<OrvexNet::DeviceRegistration>();
  const auto error = co_await registration->SaveTokenAsync(token);
  if (!error) co_return;
  const bool isExpected = error->Reason() == OrvexNet::DeviceRegistrationErrorReason::UnsupportedPlatform;
  Engine::Log(isExpected ? Engine::LogLevel::Info : Engine::LogLevel::Warning, CHANNEL, error->ToText());
}

void PushTopics::Follow(std::vector<std::string> topics) {
  _wanted = std::move(topics);
  FollowWanted();
}

void PushTopics::FollowWanted() const {
  auto& service = GetWorld().Get<Engine::PushService>();
  if (!service.HasToken()) return;
  const auto present = service.Topics();
  for (const std::string& topic : present)
    if (!Engine::Contains(_wanted, topic)) service.Unsubscribe(topic);
  for (const std::string& topic : _wanted) service.Subscribe(topic);
}

}  // namespace Zal
