#include "base/liveops/glimra_types.h"

#include <mutex>
#include <typeindex>
#include <unordered_map>

#include "base/liveops/serialization_parser.h"
#include "base/values/text.h"
#include "engine/core/log.h"

namespace Orvex {

namespace {

struct Entry {
  std::type_index Type;
  GlimraTypes::Maker Make;
};

struct Types {
  std::mutex Lock;
  std::unordered_map<Guid, Entry> ByGuid;
};

Types& AllTypes() {
  static Types types;
  return types;
}

Engine::Ptr<GlimraEvent> Read(const Guid& type, const std::string& name, const JsonValue& data) {
  const GlimraTypes::Maker make = GlimraTypes::Find(type);
  if (!make)
    throw Engine::InvalidOperation("No class of live events has the identifier " + type.ToText() + ".");
  if (!data.As<JsonValue::Object>()) throw Engine::FormatError("The event has no data.");
  const Engine::Ptr<GlimraEvent> event = make();
  SerializationParser::FromJsonOverwrite(data, *event);
  event->Name = name;
  return event;
}

// What the call gives; none, and a line in the log, when it fails.
template <class Call>
Engine::Ptr<GlimraEvent> Tolerantly(const std::string& name, Call call) {
  try {
    return call();
  } catch (...) {
    Engine::LogWarning("Orvex.Glimra", Format("The live event \"{0}\" is left out: {1}", name,
                                              Engine::Describe(std::current_exception())));
    return nullptr;
  }
}

}  // namespace

void GlimraTypes::Add(std::string_view guid, const std::type_info& type, Maker make) {
  const std::optional<Guid> parsed = Guid::Parse(guid);
  if (!parsed) throw Engine::FormatError(Format("\"{0}\" is no identifier.", guid));
  Types& types = AllTypes();
  const std::lock_guard lock(types.Lock);
  const auto [entry, isNew] = types.ByGuid.try_emplace(*parsed, Entry{type, make});
  if (isNew || entry->second.Type == type) return;
  throw Engine::InvalidOperation(Format("\"{0}\" and \"{1}\" have the same identifier.",
                                        Engine::ReadableTypeName(entry->second.Type.name()),
                                        Engine::ReadableTypeName(type.name())));
}

GlimraTypes::Maker GlimraTypes::Find(const Guid& guid) {
  Types& types = AllTypes();
  const std::lock_guard lock(types.Lock);
  const auto entry = types.ByGuid.find(guid);
  return entry == types.ByGuid.end() ? nullptr : entry->second.Make;
}

Engine::Ptr<GlimraEvent> GlimraHelper::FromScheduledEvent(
    const ScheduledEvent& scheduled, const Engine::Ptr<IGlimraTimeProvider>& timeProvider) {
  return Tolerantly(scheduled.Name, [&] {
    const Engine::Ptr<GlimraEvent> event = Read(scheduled.Type, scheduled.Name, scheduled.Data);
    event->SetTrackingInfo(scheduled);
    event->SetTimeTables(scheduled, timeProvider);
    return event;
  });
}

Engine::Ptr<GlimraEvent> GlimraHelper::CreateEvent(const Guid& type, const std::string& name,
                                                   const JsonValue& data) {
  return Tolerantly(name, [&] { return Read(type, name, data); });
}

}  // namespace Orvex
