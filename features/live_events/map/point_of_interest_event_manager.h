// Which live events put objects on this player's map at the moment. An event ends for a player when its time is over,
// or when he has used its objects as often as he may; EventDelegate::PointOfInterestEventStart and -End tell so.
// There once, and in every scene.
#pragma once
#include <functional>

#include "commands/live_events/point_of_interest_event.h"
#include "features/live_events/live_events.h"

namespace Zal {

class PointOfInterestEventManager : public ComponentSingleton<PointOfInterestEventManager> {
 public:
  // The highest priority first.
  const std::vector<Ptr<IPointOfInterestEvent>>& ActivePointOfInterestEvents() const { return _active; }
  // None when it doesn't run.
  Ptr<IPointOfInterestEvent> GetEvent(const std::string& eventId) const;

  // The first event that has an object for the place. The function counts the objects of an event and its
  // configuration that the place's map cell has already.
  using Count = std::function<int32_t(const std::string& eventId, const std::string& configurationGuid)>;
  Ptr<IPointOfInterestEvent> TryGetEventForLocation(const MapPlace& place, const Count& countInCell) const;

  // The types of places to ask the partners' places for, now and in the coming days.
  std::vector<std::string> GetPartnerLocationTypes() const;
  bool IsValidPartnerEvent(const IPointOfInterestEvent& event) const;

  // The player can't use the event's objects any more.
  void EventInteractionCapReached(const std::string& eventId);
  // How often the player has used the objects of an event. Tests say it themselves.
  std::function<int32_t(const std::string& eventId)> CountInteractions = &InteractionsOfPlayer;

 private:
  static int32_t InteractionsOfPlayer(const std::string& eventId);
  void OnEnabled() override;

  void Refresh();
  bool CanAddEvent(const IPointOfInterestEvent& event) const;
  void Add(const Ptr<IPointOfInterestEvent>& event);
  void End(const Ptr<IPointOfInterestEvent>& event);

  std::vector<Ptr<IPointOfInterestEvent>> _active;
};

}  // namespace Zal
