// What the player can do next once he has done all that a day asks for: he can create a creature, there is a mission of the
// campaign, or there is a creature that he is close to. The button leads there.
#pragma once
#include <functional>

#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class NextGoal : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // As things are now. Hidden when none of these is there.
  void Show();

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Text> _text;
  Engine::Ref<Engine::Button> _leadButton;
  std::function<void()> _goThere;
};

}  // namespace Zal
