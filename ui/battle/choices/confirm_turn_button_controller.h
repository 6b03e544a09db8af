// Ends the player's choice in modes in which he confirms it, once each of his creatures has been told what to do. Until the
// server has answered, nothing else can be touched; when it refuses, or doesn't answer, the button is back.
#pragma once
#include "engine/interface/button.h"
#include "ui/shell/input_block.h"

namespace Zal {

class ConfirmTurnButtonController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_confirmButton", _confirmButton); }
  void ArrangeTemplate() override;

  void Show() { _confirmButton->Owner().SetActive(true); }
  void Hide() {
    _wait = {};
    _confirmButton->Owner().SetActive(false);
  }

 private:
  void OnEnabled() override;
  void OnDisabled() override { _wait = {}; }
  void OnConfirmTurnButtonClick();

  Engine::Ref<Engine::Button> _confirmButton;
  InputBlock _wait;  // for the server
};

}  // namespace Zal
