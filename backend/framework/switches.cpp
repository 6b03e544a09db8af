#include "backend/framework/switches.h"

#include "backend/framework/world.h"
#include "engine/core/log.h"
#include "net/protocol/session_json.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {

using Zal::KillSwitchConfig;

namespace {

std::string ContentFor(const World& world, int64_t account) {
  const auto& options = world.Data.Options;
  for (const int64_t owner : {account, OnlineOption::EVERYBODY}) {
    const OnlineOption* const option = options ? options->Find(owner, Switches::OPTION) : nullptr;
    if (option) return option->Content;
  }
  return "";
}

}  // namespace

KillSwitchConfig Switches::For(const World& world, int64_t account) {
  const std::string content = ContentFor(world, account);
  if (content.empty()) return {};
  try {
    KillSwitchConfig switches;
    OrvexNet::SfcSerializer::InitializeObject(switches,
                                              *OrvexNet::FromJson(Orvex::JsonValue::Parse(content)).ToMap());
    return switches;
  } catch (const Engine::Error& error) {
    Engine::LogError("Backend", std::string("Nothing is switched off, since the option ") + OPTION +
                                    " can't be read: " + error.what());
    return {};
  }
}

bool Switches::IsOff(const World& world, int64_t account, std::string_view part) {
  if (ContentFor(world, account).empty()) return false;
  return OrvexNet::SfcSerializer::ToMap(For(world, account))->Get<bool>(part);
}

}  // namespace Backend
