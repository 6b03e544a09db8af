// For tests: an analytics service that keeps what the game reports.
//
//   const RecordedAnalytics reported(_data);                        // what stands on records in memory
//   EXPECT_THAT(reported->Events(), ElementsAre("eEvolve"));
//   EXPECT_EQ(reported->Latest("eEvolve")["species"], "Rex");
//
// There, each event and property has its key in the authored data as its name. Tests with the game's own data leave the
// argument out, and find the names of assets/data/configuration/TrackingConfiguration.json.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "analytics/hub/analytics_manager.h"
#include "analytics/hub/properties.h"
#include "data/framework/memory_data.h"
#include "data/records/settings/tracking_configuration.h"

namespace Zal {

class RecordedAnalytics {
 public:
  // Values as texts, by their names.
  using Texts = std::map<std::string, std::string>;

  class Service : public AnalyticsService {
   public:
    std::vector<std::string> Events() const;
    int CountOf(const std::string& eventName) const;
    // Nothing when there was no such event.
    Texts Latest(const std::string& eventName) const;

    std::string UserId;
    Texts UserProperties;

   private:
    ServiceKind Kind() const override { return ServiceKind::AV2; }
    void SetUserID(const std::string& id) override { UserId = id; }
    void LogEvent(const std::string& eventName, const EventDelegate::Properties& properties) override;
    void SetUserProperty(const std::string& propertyName, const std::any& value) override;
    void SetOnceUserProperty(const std::string& propertyName, const std::any& value) override;
    void AddUserProperty(const std::string& propertyName, int32_t value) override;

    std::vector<std::pair<std::string, Texts>> _events;
  };

  RecordedAnalytics();
  explicit RecordedAnalytics(MemoryData& data);

  Service* operator->() const { return _service.Get(); }

 private:
  const Engine::Ptr<Service> _service = Engine::New<Service>();
};

// --- The service

inline std::vector<std::string> RecordedAnalytics::Service::Events() const {
  std::vector<std::string> names;
  for (const auto& event : _events) names.push_back(event.first);
  return names;
}

inline int RecordedAnalytics::Service::CountOf(const std::string& eventName) const {
  int count = 0;
  for (const auto& event : _events) count += event.first == eventName;
  return count;
}

inline auto RecordedAnalytics::Service::Latest(const std::string& eventName) const -> Texts {
  for (auto event = _events.rbegin(); event != _events.rend(); ++event) {
    if (event->first == eventName) return event->second;
  }
  return {};
}

inline void RecordedAnalytics::Service::LogEvent(const std::string& eventName,
                                                 const EventDelegate::Properties& properties) {
  Texts texts;
  for (const auto& [name, value] : properties) texts[name] = ConvertToString(value);
  _events.emplace_back(eventName, texts);
}

inline void RecordedAnalytics::Service::SetUserProperty(const std::string& propertyName,
                                                        const std::any& value) {
  UserProperties[propertyName] = ConvertToString(value);
}

inline void RecordedAnalytics::Service::SetOnceUserProperty(const std::string& propertyName,
                                                            const std::any& value) {
  UserProperties.emplace(propertyName, ConvertToString(value));
}

inline void RecordedAnalytics::Service::AddUserProperty(const std::string& propertyName, int32_t value) {
  std::string& text = UserProperties[propertyName];
  text = std::to_string(value + (text.empty() ? 0 : std::stoi(text)));
}

// --- Where it is known

inline RecordedAnalytics::RecordedAnalytics() {
  AnalyticsManager::Instance().RemoveService(ServiceKind::AV2);  // the game's own, where the whole game runs
  AnalyticsManager::Instance().AddService(_service);
}

inline RecordedAnalytics::RecordedAnalytics(MemoryData& data) : RecordedAnalytics() {
  struct NameByKey : Fields {
    void Visit(std::string_view name, Engine::Value value, const Engine::FieldOptions&) override {
      if (value.Type.Id() == typeid(Engine::Ptr<TrackingEvent>)) {
        value.As<Engine::Ptr<TrackingEvent>>() = Engine::New<TrackingEvent>();
        value.As<Engine::Ptr<TrackingEvent>>()->Name = name;
      } else if (value.Type.Id() == typeid(Engine::Ptr<UserProperty>)) {
        value.As<Engine::Ptr<UserProperty>>() = Engine::New<UserProperty>();
        value.As<Engine::Ptr<UserProperty>>()->Name = name;
      }
    }
  };
  const auto configuration = Engine::New<TrackingConfiguration>();
  NameByKey name;
  configuration->Describe(name);
  data.Configure(configuration);
}

}  // namespace Zal
