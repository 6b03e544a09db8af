// Knows the live event that dresses the map up for a season. There once, and in every scene.
#pragma once
#include "data/records/events/radar_settings_event.h"
#include "features/live_events/glimra_event_manager.h"

namespace Zal {

class RadarEventManager : public ComponentSingleton<RadarEventManager> {
 public:
  // None outside the seasons.
  Ptr<RadarSettingsEvent> ActiveRadarSettingsEvent;

  // Of several events, the one that ends last counts. Events of other kinds are passed over.
  void UpdateRadarSettingsEvent(const GlimraEventManager::Events& events);
  void UpdateRadarSettingsEvent(const Ptr<Orvex::GlimraEvent>& event);

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void OnEnded(const Ptr<Orvex::GlimraEvent>& event);

  Engine::Listeners _listeners;
};

}  // namespace Zal
