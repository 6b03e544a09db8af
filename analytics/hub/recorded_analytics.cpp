/*
 * Takes the place of the AV2 service at the analytics manager and keeps what it is told in memory,
 * as text: events in their order, user properties by name. The constructor with data also installs
 * a configuration in which each event and property is named by its key and has nothing else set,
 * so tests needn't configure any.
 */
#include "analytics/hub/recorded_analytics.h"

#include "analytics/hub/analytics_manager.h"
#include "analytics/hub/properties.h"
#include "data/framework/memory_data.h"
#include "data/records/settings/tracking_configuration.h"

namespace Zal {

namespace {

// Gives each event and property of a configuration its key as its name.
class NameByKey : public Fields {
 private:
  // Describe calls this with each field of the configuration. The value refers to the field
  // itself, so assigning to it fills the configuration; fields of other types stay untouched.
  void Visit(std::string_view name, Engine::Value value, const Engine::FieldOptions&) override {
    if (value.Type.Id() == typeid(Ptr<TrackingEvent>)) {
      value.As<Ptr<TrackingEvent>>() = New<TrackingEvent>();
      value.As<Ptr<TrackingEvent>>()->Name = name;
    } else if (value.Type.Id() == typeid(Ptr<UserProperty>)) {
      value.As<Ptr<UserProperty>>() = New<UserProperty>();
      value.As<Ptr<UserProperty>>()->Name = name;
    }
  }
};

}  // namespace

RecordedAnalytics::RecordedAnalytics() {
  AnalyticsManager::Instance().RemoveService(ServiceKind::AV2);  // the game's own, where the whole game runs
  // Follows the removal, which would otherwise take out this service, as it answers to the same
  // kind.
  AnalyticsManager::Instance().AddService(_service);
}

RecordedAnalytics::RecordedAnalytics(MemoryData& data) : RecordedAnalytics() {
  const auto configuration = New<TrackingConfiguration>();
  NameByKey name;
  // The names have to be filled in before the configuration is handed to the data.
  configuration->Describe(name);
  data.Configure(configuration);
}

std::vector<std::string> RecordedAnalytics::Service::Events() const {
  std::vector<std::string> names;
  for (const auto& event : _events) names.push_back(event.first);
  return names;
}

int RecordedAnalytics::Service::CountOf(const std::string& eventName) const {
  int count = 0;
  for (const auto& event : _events) count += event.first == eventName;
  return count;
}

auto RecordedAnalytics::Service::Latest(const std::string& eventName) const -> Texts {
  // Searches from the back, so the latest of several events with one name is found. Without any
  // the result is an empty map.
  for (auto event = _events.rbegin(); event != _events.rend(); ++event) {
    if (event->first == eventName) return event->second;
  }
  return {};
}

void RecordedAnalytics::Service::LogEvent(const std::string& eventName, const Properties& properties) {
  Texts texts;
  // Worded at once, in the way that ConvertToString gives, so tests see one form for values of
  // different types.
  for (const auto& [name, value] : properties) texts[name] = ConvertToString(value);
  _events.emplace_back(eventName, texts);
}

void RecordedAnalytics::Service::SetUserProperty(const std::string& propertyName, const std::any& value) {
  UserProperties[propertyName] = ConvertToString(value);
}

void RecordedAnalytics::Service::SetOnceUserProperty(const std::string& propertyName, const std::any& value) {
  // emplace leaves a value that is already there as it is, which makes the first one count.
  UserProperties.emplace(propertyName, ConvertToString(value));
}

void RecordedAnalytics::Service::AddUserProperty(const std::string& propertyName, int32_t value) {
  // A new property starts as an empty text and counts as 0. With "5" stored, adding 2 stores "7";
  // a text that is there has to be a number.
  std::string& text = UserProperties[propertyName];
  text = std::to_string(value + (text.empty() ? 0 : std::stoi(text)));
}

}  // namespace Zal
