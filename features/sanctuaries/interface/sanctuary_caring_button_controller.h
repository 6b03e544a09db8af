// A way to look after a creature: takes an item of its kind, and waits a little before the next one. While it is held, it
// tells what the care would bring.
#pragma once
#include "commands/sanctuaries/sanctuary_object.h"
#include "data/records/creatures/caring_preference_config.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/widgets/hold_event_trigger.h"

namespace Zal {

class SanctuaryCaringButtonController : public Engine::Component {
 public:
  static constexpr float WIDTH = 300, HEIGHT = 150;
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetKind(CaringType kind);
  CaringType Kind() const { return _caringType; }
  // The creature that the care would be for, and whether it likes this kind most.
  Engine::Ptr<SanctuaryDinoObject> Dino;
  void SetPreferred(bool isPreferred);
  // The part of the pause that is left, from 0 to 1. Without an item the button stays closed.
  void ShowWaiting(float share);

  Engine::Event<CaringType> Clicked;

 private:
  void OnEnabled() override;
  void ShowToolTip();

  Engine::Ref<Engine::Button> _button;
  Engine::Ref<HoldEventTrigger> _trigger;
  Engine::Ref<Engine::GradientImage> _fill;
  Engine::Ref<Engine::Text> _name, _count;
  CaringType _caringType = CaringType::Invalid;
};

}  // namespace Zal
