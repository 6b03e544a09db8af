// Explains an ability that a creature can learn.
#pragma once
#include "creatures/abilities/ability_description_panel_controller.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupGrowthAbility : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGrowthAbility";
  static void Open(const Ptr<AbilityModel>& ability);

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  static constexpr Key<Ptr<AbilityModel>> ABILITY = "ability";

  Ref<ActiveDescriptionPanelController> _ability;
  Ref<Button> _closeButton;
};

}  // namespace Zal
