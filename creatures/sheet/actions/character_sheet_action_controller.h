// The action at the foot of the creature's sheet: fusing, evolving or creating it. Gives the player back his input when
// such a flow is over.
#pragma once
#include <array>

#include "creatures/sheet/actions/character_sheet_create.h"
#include "creatures/sheet/actions/character_sheet_evolve.h"
#include "creatures/sheet/actions/character_sheet_multi_fusion.h"
#include "creatures/sheet/actions/character_sheet_unlock.h"

namespace Zal {

class CharacterSheetActionController : public Engine::Component {
 public:
  static constexpr float HEIGHT = 200;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  std::array<SheetAction*, 3> Actions() const;
  void Refresh();
  // What comes next for the creature, whether or not it is possible yet; none when the player doesn't know the species.
  SheetAction* FindAction() const;
  void Show(SheetAction* action);
  void ShowMultiFusionButton();
  void ShowError(const std::string& code);
  void OnEndFlow();
  static void UnblockAllInputs();

  Engine::Ref<Engine::SceneObject> _actionSection;
  Engine::Ref<CharacterSheetCreate> _createPanel;
  Engine::Ref<CharacterSheetEvolve> _evolvePanel;
  Engine::Ref<CharacterSheetUnlock> _unlockPanel;
  Engine::Ref<Engine::Button> _multiFusionButton;
  Engine::Ref<Engine::Text> _multiFusionRequirement;  // in place of that button
  Engine::Ref<CharacterSheetMultiFusion> _multiFusion;
  Engine::Ref<SheetErrorMessage> _errorMessage;
  std::optional<bool> _isOwned;  // when the bar was last shown
  bool _isUnderWay = false;      // an action: its panel stays until its end
};

}  // namespace Zal
