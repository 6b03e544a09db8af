// How push messages would reach players' devices, and which topics these follow.
#include "net/services/push_devices.h"

#include "backend/alliances/alliance.h"
#include "backend/framework/area.h"
#include "backend/framework/service_table.h"
#include "base/json/json_mapper.h"

namespace Backend {

using namespace OrvexNet;
using Orvex::JsonValue;

namespace {

// A topic that each player is told to follow, in an alliance or not.
constexpr const char* EVERYBODY = "players";

// By their ids.
struct PushDevices {
  static constexpr const char* KIND = "push devices";
  static constexpr size_t MOST = 10;
  void Describe(Engine::Fields& fields) { fields("all", All); }
  std::map<std::string, Engine::Ptr<PushDevice>> All;
};

JsonValue KeepDevice(Account& player, const ServiceTable::Call& call) {
  constexpr size_t LARGEST = 8 << 10;
  // The limit is 8 * 1024 = 8192 bytes, measured on the body written out as JSON.
  if (call.Body.ToJson().size() > LARGEST) throw Engine::FormatError("No device has so much to say.");
  const auto device = Engine::New<PushDevice>();
  // The body is read into a new object before the player's devices are touched, so one that fails
  // to be read changes nothing.
  Orvex::JsonMapper().ReadObject(call.Body, *device);
  auto& all = player.Get<PushDevices>().All;
  const std::string& id = call.Parameters.at("id");
  // A known id replaces its entry and pushes nobody out. A new one beyond ten takes the place of
  // the first id in the map's order.
  if (all.size() >= PushDevices::MOST && !all.contains(id)) all.erase(all.begin());
  all[id] = device;
  // The answer is written from what was read, so the client sees what has been understood.
  return Orvex::JsonMapper().WriteObject(*device);
}

void TellTopics(Account& player, const NotificationConfigurationBody&,
                NotificationConfigurationResponse& answer) {
  answer.CloudMessaging.TopicsToSubscribe = {EVERYBODY};
  // The second topic is worked out at each call, so it follows the player into an alliance and out
  // of it.
  if (const Alliance* const alliance = AllianceOf(player))
    answer.CloudMessaging.TopicsToSubscribe.push_back("alliance-" + std::to_string(alliance->Id));
}

}  // namespace

const Area PUSH_DEVICES([](ServiceTable& services) {
  services.AddPlain("PUT", "notification-manager/devices/{id}", &KeepDevice);
  services.Add<NotificationConfigurationRequest>(&TellTopics);
});

}  // namespace Backend
