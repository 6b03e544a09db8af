#include "features/campaign/popup_campaign_celebration.h"

#include "core/util/localize.h"
#include "events/campaign_events.h"
#include "features/node_map/campaign_sfx_controller.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void PopupCampaignCelebration::OpenPopup(bool areAllMissionsCompleted) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(IS_ALL_MISSION_COMPLETED, areAllMissionsCompleted);
  PopupManager::Instance().Show(POPUP_ID, parameters);
  EventDelegate::FireCampaignCelebrationEvent(areAllMissionsCompleted);
}

void PopupCampaignCelebration::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_stars", _stars);
  fields("_description", _description);
  fields("_confetti", _confetti);
  fields("_closeButton", _closeButton);
}

void PopupCampaignCelebration::ArrangeTemplate() { PutPart(_confetti->Owner(), {}, {1000, 1200}); }

void PopupCampaignCelebration::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  CampaignSfxController::PlaySfx(&CampaignSfxData::CampaignEndCelebrationSfx);
  _confetti->Fall();
}

void PopupCampaignCelebration::OnDestroyed() { EventDelegate::FireCampaignCelebrationPopupClosed(); }

void PopupCampaignCelebration::SetPopupParameters(const Parameters& parameters) {
  const bool isCompleted = parameters.getParam(IS_ALL_MISSION_COMPLETED);
  _title->SetText(Localize(isCompleted ? "IDS_CAMPAIGN_COMPLETED_POPUP_SUBTITLE"
                                       : "IDS_CAMPAIGN_CLEARED_POPUP_SUBTITLE"));
  _description->SetText(
      Localize(isCompleted ? "IDS_CAMPAIGN_COMPLETED_POPUP_DESC" : "IDS_CAMPAIGN_CLEARED_POPUP_DESC"));
  _stars->Owner().SetActive(isCompleted);
  _stars->SetText("<color=#FFD23F>★ ★ ★</color>");
}

}  // namespace Zal
