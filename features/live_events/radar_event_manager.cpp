#include "features/live_events/radar_event_manager.h"

namespace Zal {

void RadarEventManager::UpdateRadarSettingsEvent(const GlimraEventManager::Events& events) {
  for (const Ptr<Orvex::GlimraEvent>& event : events) UpdateRadarSettingsEvent(event);
}

void RadarEventManager::UpdateRadarSettingsEvent(const Ptr<Orvex::GlimraEvent>& event) {
  const auto settings = event.As<RadarSettingsEvent>();
  if (!settings) return;
  if (!ActiveRadarSettingsEvent || settings->Actual.UtcEndAt > ActiveRadarSettingsEvent->Actual.UtcEndAt)
    ActiveRadarSettingsEvent = settings;
}

void RadarEventManager::OnEnabled() {
  GlimraEventManager& events = GlimraEventManager::Instance();
  _listeners.Add(events.GlimraEventStartedEvent,
                 [this](const Ptr<Orvex::GlimraEvent>& event) { UpdateRadarSettingsEvent(event); });
  _listeners.Add(events.GlimraEventEndedEvent, this, &RadarEventManager::OnEnded);
}

void RadarEventManager::OnEnded(const Ptr<Orvex::GlimraEvent>& event) {
  const auto settings = event.As<RadarSettingsEvent>();
  if (settings && ActiveRadarSettingsEvent && settings->TrackingId == ActiveRadarSettingsEvent->TrackingId)
    ActiveRadarSettingsEvent = nullptr;
}

}  // namespace Zal
