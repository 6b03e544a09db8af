// Where the player sends expedition drones after his creatures, and collects them when they are back: the drones' slots,
// and below them the creatures that can be chosen. It is a page of the popup that it shares with the creature tracker.
#pragma once
#include "commands/expeditions/expedition_messages.h"
#include "map/expedition/expedition_drone_slot.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupExpeditionDroneOverview : public Engine::Component {
 public:
  using Slots = std::vector<Engine::Ref<ExpeditionDroneSlot>>;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // They lie over the whole screen.
  void SetMenus(PopupSortingRosterController& sorting, FilterMenu& filters) {
    _picker->SetMenus(sorting, filters);
  }

  const Slots& ExpeditionDroneSlots() const { return _slots; }
  CreaturePicker& Picker() const { return *_picker; }
  // Nothing listens to these yet.
  Engine::Event<> OnDroneSent, OnDroneReturn;

 private:
  void OnFirstFrame() override;
  void OnEnabled() override;

  void MakeSlots();
  // A live event that brings bonuses is announced above the creatures.
  void ShowEvent();
  // Gives the drones of the save to the slots, and shows who can be sent after.
  void Refresh();
  void AssignExpeditionDroneRecords();
  void ShowCreatures();
  void SelectExpeditionDroneSlot(int32_t slotIndex);
  void SelectNextAvailableSlot();

  void OnCreaturePicked(const Engine::Ptr<Creature>& creature);
  void OnExpeditionDroneSent(const Engine::Ptr<SendExpeditionDrone_Response>& response);
  void OnRequestCollectDrone(const CollectExpeditionDrone_Request& request);
  void OnExpeditionDroneCollected(const Engine::Ptr<CollectExpeditionDrone_Response>& response);
  void SetExpeditionDroneReadyToCollect(const Engine::Ptr<Parameters>& parameters);

  Engine::Ref<Engine::SceneObject> _slotRow;
  Engine::Ref<Engine::Text> _eventBanner;
  Engine::Ref<Timer> _eventTimer;
  Engine::Ref<Engine::Button> _bonusInfoButton;  // what the bonus may be
  Engine::Ref<CreaturePicker> _picker;
  Engine::Template<ExpeditionDroneSlot> _slotTemplate;
  Slots _slots;
  int32_t _selectedIndex = -1;
};

}  // namespace Zal
