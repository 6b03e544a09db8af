#include "creatures/abilities/popup_ability_description_glossary.h"

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "creatures/abilities/ability_glossary.h"

namespace Zal {

void PopupAbilityDescriptionGlossary::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_terms", _terms);
  fields("_closeButton", _closeButton);
}

void PopupAbilityDescriptionGlossary::SetPopupParameters(const Parameters& parameters) {
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_ABILITY_GLOSSARY"));
  const auto model = parameters.getParam(ABILITY_MODEL_KEY);
  if (!model || !model->AbilityItem) {
    LogWrapper::LogError(
        "Tried to open the PopupAbilityDescriptionGlossary, but the AbilityModel or the AbilityItem is null.");
    return ClosePopup();
  }
  _terms->SetModel(*MakeGlossary(*model));
}

}  // namespace Zal
