#include "creatures/growth/popup_growth_info.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupGrowthInfo::Open(std::string_view id, Callback<> afterwards) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, "Error");
  parameters->addParam(CLOSE_BUTTON, std::move(afterwards));
  PopupManager::Instance().Show(id, parameters);
}

void PopupGrowthInfo::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_okButton", _okButton);
}

void PopupGrowthInfo::OnEnabled() {
  Popup::OnEnabled();
  const bool isOmega = Owner().Name() == OMEGA_ID;
  _title->SetText(Localize(isOmega ? "IDS_OMEGA_INFO" : "IDS_PRESTIGE_INFO"));
  _message->SetText(Localize(isOmega ? "IDS_OMEGA_INFO_DESC" : "IDS_PRESTIGE_INFO_DESC"));
  SetLabel(*_okButton, Localize("IDS_CONTINUE"));
}

void PopupGrowthInfo::SetPopupParameters(const Parameters& parameters) {
  const auto close = [this, then = parameters.getParam(CLOSE_BUTTON)] { CloseThen(then); };
  _listeners.Add(_okButton->Clicked, close);
  SetBackAction(close);
  if (const auto escape = parameters.getParam(ESCAPE_ACTION)) SetBackAction(escape);
}

}  // namespace Zal
