#include "creatures/growth/popup_growth_ability.h"

#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupGrowthAbility::Open(const Ptr<AbilityModel>& ability) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(ABILITY, ability);
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, "Error");
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupGrowthAbility::Describe(Fields& fields) {
  fields("_ability", _ability);
  fields("_closeButton", _closeButton);
}

void PopupGrowthAbility::SetPopupParameters(const Parameters& parameters) {
  CloseOnClick(_closeButton);
  _ability->Init(std::vector<Ptr<AbilityModel>>{parameters.getParam(ABILITY)});
}

}  // namespace Zal
