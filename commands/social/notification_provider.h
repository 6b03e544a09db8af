// Brings what players tell one another through the server, such as invitations, to the feature that handles it:
//
//   _listeners.Add(NotificationProvider::Instance().Received<RaidInvite>(), this, &MyManager::OnInvited);
//
// A message is an object of its own, which names its kind by FEATURE and ACTION: raid_messages.h is the one to copy. What
// nobody listens for is dropped. Main thread only.
#pragma once
#include <map>
#include <memory>

#include "base/json/json_mapper.h"
#include "commands/framework/messages.h"
#include "core/singleton/singleton.h"
#include "engine/core/event.h"

namespace Zal {

class NotificationProvider : public Singleton<NotificationProvider> {
 public:
  template <class Message>
  Engine::Event<const Ptr<Message>&>& Received() {
    std::shared_ptr<Channel>& channel = _channels[{Message::FEATURE, Message::ACTION}];
    if (!channel) channel = std::make_shared<ChannelOf<Message>>();
    return static_cast<ChannelOf<Message>&>(*channel).Received;
  }

  // Throws FormatError for what is no JSON object, or has a value of another kind.
  void OnMessageReceived(const std::string& notification) const;

 private:
  struct Channel {
    virtual ~Channel() = default;
    virtual void Take(const Orvex::JsonValue& message) = 0;
  };
  template <class Message>
  struct ChannelOf : Channel {
    void Take(const Orvex::JsonValue& json) override {
      const auto message = New<Message>();
      Orvex::JsonMapper().ReadObject(json, *message);
      Received.Raise(message);
    }
    Engine::Event<const Ptr<Message>&> Received;
  };

  std::map<std::pair<std::string, std::string>, std::shared_ptr<Channel>> _channels;
};

// How a message travels: as a JSON object, with its kind.
class SocialNotification : public SfcServerEvent {
 public:
  static constexpr const char* ID = "j.spn";
  void Describe(Fields& fields) override;
  std::string Data;

  template <class Message>
  static SocialNotification Of(Message message) {
    return Of(message, Message::FEATURE, Message::ACTION);
  }

 private:
  static SocialNotification Of(Engine::Object& message, const char* feature, const char* action);
};

}  // namespace Zal
