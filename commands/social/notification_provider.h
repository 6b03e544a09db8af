// Brings what players tell one another through the server, such as invitations, to the feature that handles it:
//
//   _listeners.Add(NotificationProvider::Instance().Received<RaidInvite>(), this, &MyManager::OnInvited);
//
// A message is an object of its own, which names its kind by FEATURE and ACTION: raid_messages.h is the one to copy. What
// nobody listens for is dropped. Some ring on the player's device while he is away (platform/messages): who leads him to
// what such a message is about listens to Opened. Main thread only.
#pragma once
#include <map>
#include <memory>

#include "base/json/json_mapper.h"
#include "commands/framework/messages.h"
#include "core/singleton/singleton.h"
#include "engine/core/event.h"

namespace Zal {

class SocialNotification;

class NotificationProvider : public Singleton<NotificationProvider> {
 public:
  template <class Message>
  Engine::Event<const Ptr<Message>&>& Received() {
    return Of<Message>().Received;
  }
  // The player has tapped its notification. He may be on his way into the game.
  template <class Message>
  Engine::Event<const Ptr<Message>&>& Opened() {
    return Of<Message>().Opened;
  }
  // One that the device may tell him, too.
  Engine::Event<const SocialNotification&> Rang;

  enum class Way { InGame, ByNotification };
  // Throws FormatError for what is no JSON, or has a value of another kind.
  void OnMessageReceived(const std::string& notification, Way way = Way::InGame) const;

 private:
  struct Channel {
    virtual ~Channel() = default;
    virtual void Take(const Orvex::JsonValue& message, Way way) = 0;
  };
  template <class Message>
  struct ChannelOf : Channel {
    void Take(const Orvex::JsonValue& json, Way way) override {
      const auto message = New<Message>();
      Orvex::JsonMapper().ReadObject(json, *message);
      (way == Way::InGame ? Received : Opened).Raise(message);
    }
    Engine::Event<const Ptr<Message>&> Received, Opened;
  };

  template <class Message>
  ChannelOf<Message>& Of() {
    std::shared_ptr<Channel>& channel = _channels[{Message::FEATURE, Message::ACTION}];
    if (!channel) channel = std::make_shared<ChannelOf<Message>>();
    return static_cast<ChannelOf<Message>&>(*channel);
  }

  std::map<std::pair<std::string, std::string>, std::shared_ptr<Channel>> _channels;
};

// What a device says of a message, in the words of the player's own game.
struct DeviceNotice {
  void Describe(Fields& fields);
  bool IsThere() const { return !TextKey.empty(); }
  std::string TitleKey, TextKey;   // the title may be none
  std::vector<std::string> Names;  // within the text; keys are translated, too
};

// How a message travels: as a JSON object, with its kind.
class SocialNotification : public SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  std::string Data;

  // None when the device needn't ring.
  DeviceNotice Notice;
  // He wasn't there when it came. His game has heard of the matter since, but he hasn't.
  bool HasWaited = false;

  template <class Message>
  static SocialNotification Of(Message message) {
    return Of(message, Message::FEATURE, Message::ACTION);
  }

 private:
  static SocialNotification Of(Engine::Object& message, const char* feature, const char* action);
};

}  // namespace Zal
