// A raid's boss on the map: how strong it is, what its defeat brings, and from which level on the player may face it.
#pragma once
#include "features/rewards/previews/resource_preview_loader.h"
#include "map/popups/focus_popup.h"
#include "map/world/spawns/radar_dino_controller.h"

namespace Zal {

class PopupRadarBossFocusView : public FocusPopup {
 public:
  static constexpr std::string_view POPUP_ID = RadarDinoController::RAID_POPUP;

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  std::string BlockerId() const override { return "Boss focus popup"; }
  MapObjectType ObjectType() const override { return MapObjectType::Dino; }
  bool IsObjectThere() const override { return bool(_dinoController); }
  void UpdateView() override;
  void OnDisabled() override;

 private:
  void ShowReward(const RaidData& raid);
  static void ExplainRaids();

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
