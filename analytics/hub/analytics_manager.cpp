#include "analytics/hub/analytics_manager.h"

#include "core/logging/log_handler.h"
#include "engine/core/error.h"

namespace Zal {

namespace {
const LogLayer& Logger = LogHandler::GetLogger("ZAL.Analytics.Manager");
}

using Engine::Ptr;
using EventDelegate::Properties;

void AnalyticsManager::AddService(const Ptr<AnalyticsService>& service) {
  if (GetAnalyticsService(service->Kind())) {
    throw Engine::InvalidOperation("There is an analytics service of this kind already.");
  }
  _services.push_back(service);
}

Ptr<AnalyticsService> AnalyticsManager::GetAnalyticsService(ServiceKind kind) const {
  for (const Ptr<AnalyticsService>& service : _services) {
    if (service->Kind() == kind) return service;
  }
  return nullptr;
}

template <class Call>
void AnalyticsManager::ForEach(ServiceKind forServices, Call call) const {
  const auto services = _services;  // one of them may add another
  for (const Ptr<AnalyticsService>& service : services) {
    if (!DoesIncludeService(forServices, service->Kind())) continue;
    try {
      call(*service);
    } catch (...) {
      Logger.LogCritical();
    }
  }
}

void AnalyticsManager::SetUserID(const std::string& id, ServiceKind forServices) {
  ForEach(forServices, [&](AnalyticsService& service) { service.SetUserID(id); });
}

void AnalyticsManager::LogEvent(const std::string& eventName, const Properties& properties,
                                ServiceKind forServices) {
  ForEach(forServices, [&](AnalyticsService& service) { service.LogEvent(eventName, properties); });
}

void AnalyticsManager::SetUserProperty(const std::string& propertyName, const std::any& value,
                                       ServiceKind forServices) {
  ForEach(forServices, [&](AnalyticsService& service) { service.SetUserProperty(propertyName, value); });
}

void AnalyticsManager::SetOnceUserProperty(const std::string& propertyName, const std::any& value,
                                           ServiceKind forServices) {
  ForEach(forServices, [&](AnalyticsService& service) { service.SetOnceUserProperty(propertyName, value); });
}

void AnalyticsManager::AddUserProperty(const std::string& propertyName, int32_t value,
                                       ServiceKind forServices) {
  ForEach(forServices, [&](AnalyticsService& service) { service.AddUserProperty(propertyName, value); });
}

}  // namespace Zal
