// The player has cleared the campaign, or completed all of it.
#pragma once
#include "fx/interface/confetti.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupCampaignCelebration : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCampaignCelebration";
  static constexpr Key<bool> IS_ALL_MISSION_COMPLETED = "isAllMissionCompleted";
  static void OpenPopup(bool areAllMissionsCompleted);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void OnDestroyed() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title, _stars, _description;
  Ref<Confetti> _confetti;
  Ref<Button> _closeButton;
};

}  // namespace Zal
