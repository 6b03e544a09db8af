// What the two ways of fusing have in common: the cards of both ingredients, and a button that says what is missing.
// What the fusion brings is shown in the laboratory (DnaConversionFlow).
#pragma once
#include "commands/roster/fuse_creatures.h"
#include "creatures/cards/other_icon_controllers.h"
#include "creatures/sheet/actions/sheet_action.h"

namespace Zal {

struct FusionUtil {
  // Why a fusion isn't possible, as a localisation key; empty for other codes, such as that of missing coins.
  static std::string MessageFor(const std::string& code);
};

class FusionPanel : public SheetAction {
 public:
  void Describe(Engine::Fields& fields) override;

 protected:
  static constexpr float CARD_SCALE = 0.62f;

  // Shows the cards, and whether so many fusions are possible. Without a recipe, there is nothing to show.
  void ShowFusion(int64_t times);
  // Answers whether the fusion can begin. Otherwise the player has been told why not, and can go on.
  bool BeginFusion(int64_t times);
  // A refused fusion ends here; a successful one goes on in the laboratory.
  bool HasFused(const CreatureProgress_Response& response, int64_t times);
  void StartFlow(int64_t tier, const CreatureProgress_Response& response);
  // Tells the player what is missing, or offers it.
  void ProcessErrorMessage(const std::string& code, int64_t times);
  const std::string& LockState() const { return _lockState; }

  Engine::Ref<CreateIconController> _creatureIconLeft, _creatureIconRight;
  Ptr<Recipe> _recipe;
  int64_t _currentDnaAmount = 0;  // of the hybrid, before the fusion

 private:
  std::string _lockState = CommandResults::OK;
};

}  // namespace Zal
