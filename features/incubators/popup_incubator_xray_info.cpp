#include "features/incubators/popup_incubator_xray_info.h"

#include "core/util/localize.h"
#include "data/records/resources/reward_level.h"
#include "events/incubator_events.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupIncubatorXRayInfo::OpenPopup(const Ptr<RewardIncubatorV2Data>& incubator, int32_t level,
                                       const std::string& context, const std::string& subContext) {
  if (!incubator) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(INCUBATOR_REWARD, incubator);
  parameters->addParam(LEVEL, level);
  parameters->addParam(CONTEXT, context);
  parameters->addParam(SUB_CONTEXT, subContext);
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
  const auto incubator = parameters.getParam(INCUBATOR_REWARD);
  if (!incubator) return ClosePopup();
  EventDelegate::FireOnIncubatorRewardPreviewEvent(incubator->DevName, parameters.getParam(CONTEXT),
                                                   parameters.getParam(SUB_CONTEXT));
  _title->SetText(Localize(incubator->LocalizedName));
  const RewardLevel counted(parameters.getParam(LEVEL));
  _guaranteedCell->InitializeGuaranteedCell(*incubator);
  _contentBreakdownCell->InitializeContentBreakdownCell(*incubator);
  _possibleBonusCell->InitializePossibleBonusCell(*incubator);
}

}  // namespace Zal
