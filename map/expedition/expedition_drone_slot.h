// A slot for an expedition drone: free, yet to be bought, or with the creature after which a drone is out. It counts down
// until the drone is back.
#pragma once
#include "commands/expeditions/expedition_drone_save.h"
#include "creatures/picker/creature_slot.h"
#include "engine/interface/slider.h"

namespace Zal {

class ExpeditionDroneSlot : public Engine::Component {
 public:
  using State = Zal::ExpeditionDroneRecord::ExpeditionDroneState;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetPlace(int32_t slotIndex, bool isBattlePassSlot);
  // None empties the slot.
  void SetDrone(const ExpeditionDroneSave::Record& drone);
  void SetSelected(bool isSelected) { _slot->SetSelected(isSelected); }
  // Bought, or open through the pass; a drone may be in it.
  bool IsSlotUnlocked() const;
  bool IsFree() const { return !ExpeditionDroneRecord && IsSlotUnlocked(); }
  State CurrentState() const;

  int32_t SlotIndex = 0;
  bool IsBattlePassSlot = false;
  ExpeditionDroneSave::Record ExpeditionDroneRecord;
  // The player collects the drone.
  Engine::Event<> CollectDroneAction;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void ShowState();
  void ShowCountdown();
  void ShowOffers(int64_t secondsLeft);
  void ShowPassTime();
  std::string Invitation() const;
  void OnTapped();
  void Collect();
  void OfferSlot() const;

  Engine::Ref<CreatureSlot> _slot;
  Engine::Ref<Engine::Slider> _trip;  // how much of it is over
  Engine::Ref<Engine::Text> _timeLeft;
  Engine::Ref<Engine::Button> _videoButton;
  Engine::Ref<Engine::Button>
      _passTime;  // how long a slot of the pass can be used; tells more when it is tapped
  int64_t _shownTime = -1;
};

}  // namespace Zal
