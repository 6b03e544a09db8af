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

#include "analytics/hub/analytics_service.h"
#include "engine/core/ptr.h"

namespace Zal {

class MemoryData;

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

}  // namespace Zal
