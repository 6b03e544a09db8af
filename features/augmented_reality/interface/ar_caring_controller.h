// Feeds the creature and plays with it, also while it is filmed. It does one thing at a time.
#pragma once
#include "engine/interface/button.h"
#include "engine/scene/component.h"

namespace Zal {

class ARCaringController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  Engine::Ref<Engine::Button> _foodButton, _toyButton;
};

}  // namespace Zal
