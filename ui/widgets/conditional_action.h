// Something that a tap may lead to instead of the usual, such as opening a part of the game that is still
// locked. A ConditionalToggle runs the first one beside it that applies.
#pragma once
#include "engine/interface/toggle.h"

namespace Zal {

class ConditionalAction : public Engine::Component {
 public:
  virtual bool CanExecute() const { return true; }
  virtual void Execute() {}
};

// Once the first tutorial is done, a tap that led to an action doesn't switch it.
class ConditionalToggle : public Engine::Toggle {
 public:
  void OnPointerClick(const Engine::PointerEvent& event) override;
};

}  // namespace Zal
