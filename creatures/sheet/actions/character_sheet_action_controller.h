// The action at the foot of the creature's sheet: fusing, evolving or creating it. Gives the player back his input when
// such a flow is over.
#pragma once
#include "creatures/sheet/actions/character_sheet_evolve.h"
#include "creatures/sheet/actions/character_sheet_unlock.h"

namespace Zal {

class CharacterSheetActionController : public Engine::Component {
 public:
  static constexpr float HEIGHT = 200;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void Refresh();
  void Show(SheetAction* action);
  void OnEndFlow();
  Engine::Routine UnblockAllInputs();

  Engine::Ref<Engine::SceneObject> _actionSection;
  Engine::Ref<CharacterSheetEvolve> _evolvePanel;
  Engine::Ref<CharacterSheetUnlock> _unlockPanel;
  Engine::Ref<SheetErrorMessage> _errorMessage;
  Engine::Listeners _listeners;
};

}  // namespace Zal
