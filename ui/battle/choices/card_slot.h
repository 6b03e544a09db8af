// A creature of the player's team as a card below the field: its head, level and health, and whether it can come in.
#pragma once
#include "battle/forward.h"
#include "creatures/cards/card_icons.h"
#include "engine/interface/canvas_group.h"
#include "ui/widgets/hold_event_trigger.h"

namespace Zal {

class CardSlot : public Engine::Component {
 public:
  static constexpr float WIDTH = 176, HEIGHT = 216;
  enum class SlotMode : int32_t {
    None,
    Normal,
    Selected,  // it fights; in a brawl, the player chooses for it
    Disabled,
    DisabledAlreadySwapped,
    DisabledCantSwap,
    Death
  };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void AssignUnit(const Engine::Ref<Unit>& unit);
  const Engine::Ref<Zal::Unit>& AssignedUnit() const { return _unit; }
  // It turns over, with a sound, after so many seconds.
  void Deal(float delay) { Start(TurnOver(delay)); }
  void UpdateSlotMode(SlotMode mode);
  SlotMode Mode() const { return _mode; }
  // Marks a creature that would act before this opponent; there may be none.
  void UpdateSpeedIndicator(const Engine::Ref<Zal::Unit>& opponent);

  Engine::Event<CardSlot&> Tapped;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  void ShowMarks();
  Engine::Routine TurnOver(float delay);

  Engine::Ref<Engine::GradientImage> _face, _track, _strip;
  Engine::Ref<HoldEventTrigger> _hold;
  Engine::Ref<Engine::CanvasGroup> _look;
  Engine::Ref<PreviewImageLoader> _head;
  Engine::Ref<CreatureClassIcon> _creatureClass;
  std::vector<Engine::Ref<Engine::Image>> _segments;  // between the parts of a tiny creature's health
  Engine::Ref<Engine::Text> _health, _level, _state, _marks;
  Engine::Ref<Unit> _unit;
  SlotMode _mode = SlotMode::None;
  int32_t _shownHp = -1;
  bool _isFaster = false, _isHeadThere = false;
};

}  // namespace Zal
