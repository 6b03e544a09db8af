#include "features/live_events/map/point_of_interest_event_manager.h"

#include <algorithm>

#include "base/values/text.h"
#include "commands/map/supply_drop_messages.h"
#include "core/country/country_code_manager.h"
#include "data/manager/data_manager.h"
#include "engine/core/contains.h"
#include "events/map_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

std::vector<std::string> TypesOf(const IPointOfInterestEvent& event) {
  const auto configuration = event.GetConfiguration();
  return configuration ? Orvex::Split(configuration->GetConfigTypesAsString(), ',')
                       : std::vector<std::string>();
}

int32_t PriorityOf(const Ptr<IPointOfInterestEvent>& event) {
  return event->GetConfiguration()->GetPriority();
}

// None for an event whose objects can be used without end.
std::optional<int32_t> CapOf(const IMapObjectConfig& configuration) {
  for (const auto& feature : configuration.GetFeatureList()) {
    if (const auto cap = feature.As<IInteractionCapFeature>()) return cap->GetCap();
  }
  return std::nullopt;
}

}  // namespace

int32_t PointOfInterestEventManager::InteractionsOfPlayer(const std::string& eventId) {
  return PlayerSave::Instance().Get<MapObjectSave>().InteractionsWith(eventId);
}

void PointOfInterestEventManager::OnEnabled() {
  LiveEvents<IPointOfInterestEvent>::Follow(_listeners, [this] { Refresh(); });
  Refresh();
}

// The highest priority comes first. An event that was fetched again is another object, but goes on.
void PointOfInterestEventManager::Refresh() {
  const auto running = LiveEvents<IPointOfInterestEvent>::Running();
  const auto former = _active;
  for (const auto& event : former) {
    if (Engine::Contains(running, event)) continue;
    const auto again = std::ranges::find_if(running, [&event](const auto& each) {
      return each->TrackingId == event->TrackingId &&
             each->GetConfigurationGuid() == event->GetConfigurationGuid();
    });
    if (again == running.end() || !CanAddEvent(**again)) {
      End(event);
    } else {
      std::erase(_active, event);
      Add(*again);
    }
  }
  std::vector<Ptr<IPointOfInterestEvent>> started;
  for (const auto& event : running) {
    if (Engine::Contains(_active, event) || !CanAddEvent(*event)) continue;
    Add(event);
    started.push_back(event);
  }
  std::ranges::stable_sort(_active, std::greater(), PriorityOf);
  for (const auto& event : started) EventDelegate::FirePointOfInterestEventStart(event);
}

bool PointOfInterestEventManager::CanAddEvent(const IPointOfInterestEvent& event) const {
  if (!event.IsValid() || !CountryCodeManager::Instance().CheckCountryCode(event.GetCountryCodeWhiteList()))
    return false;
  const std::optional<int32_t> cap = CapOf(*event.GetConfiguration());
  return !cap || CountInteractions(event.TrackingId) < *cap;
}

void PointOfInterestEventManager::Add(const Ptr<IPointOfInterestEvent>& event) {
  _active.push_back(event);
  DataManager::Instance().EventMapObjectConfigs[event->GetConfigurationGuid()] = event->GetConfiguration();
}

void PointOfInterestEventManager::End(const Ptr<IPointOfInterestEvent>& event) {
  if (std::erase(_active, event) == 0) return;
  DataManager::Instance().EventMapObjectConfigs.Remove(event->GetConfigurationGuid());
  EventDelegate::FirePointOfInterestEventEnd(event);
}

void PointOfInterestEventManager::EventInteractionCapReached(const std::string& eventId) {
  if (const auto event = GetEvent(eventId)) End(event);
}

Ptr<IPointOfInterestEvent> PointOfInterestEventManager::GetEvent(const std::string& eventId) const {
  const auto event = std::ranges::find(_active, eventId, &IPointOfInterestEvent::GetTrackingId);
  return event == _active.end() ? nullptr : *event;
}

Ptr<IPointOfInterestEvent> PointOfInterestEventManager::TryGetEventForLocation(
    const MapPlace& place, const Count& countInCell) const {
  for (const auto& event : _active) {
    const auto configuration = event->GetConfiguration();
    if (countInCell(event->TrackingId, event->GetConfigurationGuid()) < configuration->GetLimitPerCell() &&
        configuration->IsConfigValidForLocation(place, event->TrackingId))
      return event;
  }
  return nullptr;
}

std::vector<std::string> PointOfInterestEventManager::GetPartnerLocationTypes() const {
  std::vector<std::string> types;
  const auto add = [&types](const IPointOfInterestEvent& event) {
    for (const std::string& type : TypesOf(event)) {
      if (!Engine::Contains(types, type) && DataManager::Instance().IsValidPartnerType(type))
        types.push_back(type);
    }
  };
  for (const auto& event : _active) add(*event);
  for (const auto& event : GlimraEventManager::Instance().GetFutureEvents()) {
    if (const auto pointOfInterest = event.As<IPointOfInterestEvent>()) add(*pointOfInterest);
  }
  return types;
}

bool PointOfInterestEventManager::IsValidPartnerEvent(const IPointOfInterestEvent& event) const {
  const std::vector<std::string> partners = GetPartnerLocationTypes();
  return std::ranges::any_of(
      TypesOf(event), [&partners](const std::string& type) { return Engine::Contains(partners, type); });
}

}  // namespace Zal
