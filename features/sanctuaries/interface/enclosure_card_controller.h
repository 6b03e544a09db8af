// A place of the enclosure as the row of cards shows it: the creature that lives there, a plus where the player can leave
// one of his own, or the level that opens it.
#pragma once
#include "features/sanctuaries/scene/sanctuary_dino_point_controller.h"
#include "features/sanctuaries/widgets/sanctuary_creature_card.h"
#include "ui/widgets/hold_event_trigger.h"

namespace Zal {

class EnclosureCardController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // None for a place without a creature. One that has just come springs up.
  void Init(int32_t enclosureIndex, const Engine::Ptr<SanctuaryDinoObject>& dino, int32_t slotIndex,
            bool isNewDino);

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnTapped();
  void OnAddTapped() const;
  void ShowToolTip();

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<HoldEventTrigger> _trigger;
  Engine::Ref<Engine::Text> _text;
  Engine::Ref<SanctuaryCreatureCard> _card;

  Engine::Ptr<SanctuaryDinoObject> _sanctuaryDino;
  int32_t _slotIndex = -1;
  bool _isUnlocked = false;
};

}  // namespace Zal
