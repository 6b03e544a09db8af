// A raid's boss on the map: how strong it is, what its defeat brings, and from which level on the player may face it.
#pragma once
#include "features/rewards/previews/resource_preview_loader.h"
#include "map/popups/focus_view.h"
#include "map/world/spawns/radar_dino_controller.h"

namespace Zal {

class PopupRadarBossFocusView : public FocusView {
 public:
  static constexpr std::string_view POPUP_ID = RadarDinoController::RAID_POPUP;

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

 private:
  void ShowReward(const RaidData& raid);

  Ref<Button> _closeButton;
  Ref<Text> _dinoName;
  Ref<Text> _dinoLevel;
  Ref<Text> _distanceText;
  Ref<Text> _unlockText;
  Ref<RewardPreviewLoader> _rewardPicture;
  Ref<Button> _rewardInfoButton;

  Ref<RadarDinoController> _dinoController;
};

}  // namespace Zal
