#include "commands/social/notification_provider.h"

#include "base/values/text.h"
#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcServerMessage<SocialNotification> NOTIFICATION(CommandIds::SOCIAL_NOTIFICATION);

// In small letters, as all kinds are named here.
std::string KindOf(const Orvex::JsonValue& json, const char* name) {
  const Orvex::JsonValue* const value = json.Find(name);
  return value ? Orvex::ToLower(value->ToText()) : "";
}

}  // namespace

void NotificationProvider::OnMessageReceived(const std::string& notification, Way way) const {
  const auto json = Orvex::JsonValue::Parse(notification);
  const auto channel = _channels.find({KindOf(json, "feature"), KindOf(json, "action")});
  if (channel != _channels.end()) channel->second->Take(json, way);
}

void DeviceNotice::Describe(Fields& fields) {
  fields("title", TitleKey, Engine::Optional{});
  fields("text", TextKey, Engine::Optional{});
  fields("names", Names, Engine::Optional{});
}

void SocialNotification::Describe(Fields& fields) {
  fields("data", Data);
  Notice.Describe(fields);
  fields("waited", HasWaited, Engine::Optional{});
  SfcServerEvent::Describe(fields);
}

SocialNotification SocialNotification::Of(Engine::Object& message, const char* feature, const char* action) {
  Orvex::JsonValue json = Orvex::JsonMapper().WriteObject(message);
  auto& members = *json.As<Orvex::JsonValue::Object>();
  members["feature"] = feature;
  members["action"] = action;
  SocialNotification notification;
  notification.Data = json.ToJson();
  return notification;
}

}  // namespace Zal
