// Passes what the game reports to the analytics services. Features report through AnalyticsUtilities
// (analytics/hub/analytics_utilities.h), which names things and adds what every event says. Main thread.
#pragma once
#include <memory>
#include <vector>

#include "analytics/hub/analytics_service.h"
#include "analytics/hub/network_profiler.h"
#include "core/singleton/singleton.h"

namespace Zal {

class AnalyticsManager : public Singleton<AnalyticsManager> {
 public:
  // One of each kind. What was reported before is lost to it.
  void AddService(const Engine::Ptr<AnalyticsService>& service);
  void RemoveService(ServiceKind kind) {
    std::erase_if(_services, [kind](const auto& service) { return service->Kind() == kind; });
  }
  // None when there is no service of exactly this kind.
  Engine::Ptr<AnalyticsService> GetAnalyticsService(ServiceKind kind) const;

  void SetUserID(const std::string& id, ServiceKind forServices = ServiceKind::ALL);
  void LogEvent(const std::string& eventName, const EventDelegate::Properties& properties,
                ServiceKind forServices = ServiceKind::ALL);
  void SetUserProperty(const std::string& propertyName, const std::any& value,
                       ServiceKind forServices = ServiceKind::ALL);
  void SetOnceUserProperty(const std::string& propertyName, const std::any& value,
                           ServiceKind forServices = ServiceKind::ALL);
  void AddUserProperty(const std::string& propertyName, int32_t value,
                       ServiceKind forServices = ServiceKind::ALL);

  // Raised around the events that the server asks for with one answer, so that a service may send them together.
  Engine::Event<> TrackDataEventsStart, TrackDataEventsEnd;

  // What every event says of the session: its id, and how long the game server takes.
  std::string SessionId = "na";
  Zal::NetworkProfiler NetworkProfiler;

 private:
  // A service that fails is logged: neither the others nor the game suffer from it.
  template <class Call>
  void ForEach(ServiceKind forServices, Call call) const;

  std::vector<Engine::Ptr<AnalyticsService>> _services;
};

}  // namespace Zal
