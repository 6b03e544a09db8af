// Raises the player's creature by one level, for its DNA and coins.
#pragma once
#include "commands/roster/grow_creature.h"
#include "creatures/sheet/actions/sheet_action.h"

namespace Zal {

class CharacterSheetEvolve : public SheetAction {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_evolveButton", _evolveButton);
    SheetAction::Describe(fields);
  }
  void ArrangeTemplate() override;
  void Refresh() override;
  Engine::Button& ActionButton() const { return *_evolveButton; }

 private:
  void OnEnabled() override;
  void OnPressed() override;
  void OnAnswered(const Ptr<EvolveCreature_Response>& response);
  void ProcessErrorMessage(const std::string& code);

  Engine::Ref<Engine::Button> _evolveButton;
  std::string _buttonState = CommandResults::OK;
};

}  // namespace Zal
