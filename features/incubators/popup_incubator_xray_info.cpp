#include "features/incubators/popup_incubator_xray_info.h"

#include "core/util/localize.h"
#include "events/incubator_events.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupIncubatorXRayInfo::OpenPopup(const Ptr<RewardIncubatorV2Data>& incubator) {
  if (!incubator) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(INCUBATOR_REWARD, incubator);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupIncubatorXRayInfo::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_guaranteedCell", _guaranteedCell);
  fields("_contentBreakdownCell", _contentBreakdownCell);
  fields("_possibleBonusCell", _possibleBonusCell);
  fields("_closeButton", _closeButton);
}

void PopupIncubatorXRayInfo::OnEnabled() {
  Popup::OnEnabled();
  _topBar = InputBlock("What is in an incubator", {"TopBar"});
}

void PopupIncubatorXRayInfo::SetPopupParameters(const Parameters& parameters) {
  CloseOnClick(_closeButton);
  const auto incubator = parameters.getParam<Ptr<RewardIncubatorV2Data>>(INCUBATOR_REWARD);
  if (!incubator) return ClosePopup();
  EventDelegate::FireOnIncubatorRewardPreviewEvent(incubator->DevName, "", "");
  _title->SetText(Localize(incubator->LocalizedName));
  _guaranteedCell->InitializeGuaranteedCell(*incubator);
  _contentBreakdownCell->InitializeContentBreakdownCell(*incubator);
  _possibleBonusCell->InitializePossibleBonusCell(*incubator);
}

}  // namespace Zal
