/*
 * Turns the texts of online options into decisions: who is banned, what the status service
 * answers, and whether an option can be understood at all. Both ways share the strict Read.
 * CheckOperatorsOption lets its errors out to the caller, while Find logs them and goes on as if
 * the option weren't set. Nothing is remembered in between, so each question reads the option's
 * text anew.
 */
#include "backend/framework/operators.h"

#include "backend/framework/side_sessions.h"
#include "backend/framework/switches.h"
#include "backend/framework/world.h"
#include "base/json/json_mapper.h"
#include "engine/core/log.h"
#include "net/protocol/messages.h"

namespace Backend {

using Orvex::JsonMapper;
using Orvex::JsonValue;

namespace {

// A name that nobody knows would be passed over, and a ban without its end hold for good.
template <class T>
T Read(const std::string& content, const std::string& option = T::OPTION) {
  const JsonValue json = JsonValue::Parse(content);
  const auto* const members = json.As<JsonValue::Object>();
  if (!members) throw Engine::FormatError(option + " is an object, such as {}.");
  const T said = JsonMapper::To<T>(json);
  // Written back, the value shows which names its type knows: {"untill": 5} is refused for a ban.
  // Only the outermost names are compared.
  const JsonValue known = JsonMapper::From(said);
  for (const auto& [name, _] : *members)
    if (!known.Find(name)) throw Engine::FormatError(option + " has no \"" + name + "\".");
  return said;
}

template <class T>
std::optional<T> Find(const World& world, int64_t account) {
  const auto& options = world.Data.Options;
  const OnlineOption* const option = options ? options->Find(account, T::OPTION) : nullptr;
  if (!option) return std::nullopt;
  try {
    return Read<T>(option->Content);
  } catch (const Engine::Error& error) {
    Engine::LogError("Backend",
                     std::string("The option ") + T::OPTION + " holds for nothing: " + error.what());
    return std::nullopt;
  }
}

}  // namespace

void Ban::Describe(Engine::Fields& fields) {
  fields("until", Until);
  fields("reason", Reason);
}

std::optional<Ban> Ban::Of(const World& world, int64_t account) {
  std::optional<Ban> ban = Find<Ban>(world, account);
  // The end itself is no longer part of the ban: with an end at 1000, the player is kept out at
  // 999 and may play at 1000. Without an end it is never over.
  const bool isOver = ban && ban->Until && ban->Until->ToUnixMilliseconds() <= world.Clock.Time();
  return isOver ? std::nullopt : ban;
}

void Ban::SendAway(World& world) {
  // Sessions are collected first and ended afterwards, so neither map is being walked while they
  // end. The pointers keep them alive until then.
  std::vector<Engine::Ptr<Session>> banned;
  const auto note = [&](int64_t account, const Engine::WeakPtr<Session>& known) {
    const auto session = Of(world, account) ? known.Lock() : nullptr;
    if (session && session->Player) banned.push_back(session);
  };
  for (const auto& [account, session] : world.Players) note(account, session);
  for (const auto& [account, session] : world.Live<SideSessions>().All) note(account, session);
  world.Act([&banned] {
    for (const auto& session : banned) {
      // Has to come before End, while the session can still pass it on.
      session->Push(OrvexNet::KickResponse());
      session->End();
    }
  });
}

void ServiceNotice::Describe(Engine::Fields& fields) {
  fields("online", IsOnline);
  fields("message", Message);
  fields("retired", IsRetired);
  fields("disabled", DisabledServices);
  fields("terms", Terms);
}

ServiceNotice ServiceNotice::Of(const World& world) {
  // Without a readable option each field is empty, which means that nothing is overridden.
  return Find<ServiceNotice>(world, OnlineOption::EVERYBODY).value_or(ServiceNotice());
}

void CheckOperatorsOption(const OnlineOption& option) {
  const bool isOfOne = option.Account != OnlineOption::EVERYBODY;
  if (option.Key == Ban::OPTION) {
    if (!isOfOne) throw Engine::FormatError("Only single accounts can be banned.");
    Read<Ban>(option.Content);
  } else if (option.Key == ServiceNotice::OPTION) {
    if (isOfOne) throw Engine::FormatError("The status is the same for everybody.");
    Read<ServiceNotice>(option.Content);
  } else if (option.Key == Switches::OPTION) {
    // The key is passed along, so this type needs no OPTION of its own. Switches may be set for
    // one account or for everybody, and keys other than these three pass unchecked.
    Read<Zal::KillSwitchConfig>(option.Content, option.Key);
  }
}

}  // namespace Backend
