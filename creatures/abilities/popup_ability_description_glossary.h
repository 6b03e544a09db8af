// Explains the terms in the description of an ability.
#pragma once
#include "battle/forward.h"
#include "creatures/abilities/ability_description_tab_controller.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupAbilityDescriptionGlossary : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupAbilityDescriptionGlossary";
  // What callers pass: the Ptr<AbilityModel>.
  static constexpr Key<Ptr<AbilityModel>> ABILITY_MODEL_KEY = "AbilityModel";

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title;
  Ref<AbilityDescriptionTabController> _terms;
  Ref<Button> _closeButton;
};

}  // namespace Zal
