// Stands where the player's choices would be while he sees a battle again: says so, and lets him leave.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class ReplayControls : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  Engine::Ref<Engine::Text> _caption;
  Engine::Ref<Engine::Button> _leaveButton;
  OpenPanel _open;
};

}  // namespace Zal
