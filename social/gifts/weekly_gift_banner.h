// Tells members, in their alliance's hub, that they can ask now for the DNA that is offered only once a week. A tap
// leads there.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/pointer_event.h"
#include "engine/interface/text.h"

namespace Zal {

class WeeklyGiftBanner : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr Engine::Vector2 SIZE{1008, 96};
  // He can do so now.
  static bool IsThere();

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void OnPointerClick(const Engine::PointerEvent&) override;

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::GradientImage> _surface;
  Engine::Ref<Engine::Text> _name, _hint;
};

}  // namespace Zal
