// Makes a creature of a species that the player has discovered, out of its DNA.
#pragma once
#include "commands/roster/grow_creature.h"
#include "creatures/sheet/actions/sheet_action.h"

namespace Zal {

class CharacterSheetUnlock : public SheetAction {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_unlockButton", _unlockButton);
    SheetAction::Describe(fields);
  }
  void ArrangeTemplate() override;
  void Refresh() override;
  Engine::Button& ActionButton() const { return *_unlockButton; }

 private:
  void OnEnabled() override;
  void OnPressed() override;
  void OnAnswered(const Ptr<UnlockCreature_Response>& response);
  void ProcessErrorMessage(const std::string& code);

  Engine::Ref<Engine::Button> _unlockButton;
  std::string _buttonState = CommandResults::OK;
};

}  // namespace Zal
