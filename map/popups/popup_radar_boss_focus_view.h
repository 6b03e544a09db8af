// A raid's boss on the map: how strong it is, what its defeat brings, and from which level on the player may face it. From
// here he opens a lobby for the raid, or joins others.
#pragma once
#include "features/raids/information/raid_reward_preview.h"
#include "map/popups/focus_popup.h"
#include "map/world/spawns/radar_dino_controller.h"

namespace Zal {

class PopupRadarBossFocusView : public FocusPopup {
 public:
  static constexpr std::string_view POPUP_ID = RadarDinoController::RAID_POPUP;

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void ClosePopup() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  std::string BlockerId() const override { return "Popup Radar Boss Focus View"; }
  MapObjectType ObjectType() const override { return MapObjectType::Dino; }
  bool IsObjectThere() const override { return bool(_dinoController); }
  void UpdateView() override;
  void OnDisabled() override;

 private:
  enum class Lobby { Own, OfOthers };

  void ShowText(const CreatureStaticData& boss);
  void OpenLobby(Lobby lobby);
  void GoToCampaign();
  static void OpenCalendar();
  static void ExplainRaids();

  Ref<Button> _closeButton, _calendarButton, _infoButton;
  Ref<Text> _dinoName, _dinoLevel, _raidDay;
  Ref<Text> _distanceText, _unlockText;
  Ref<RaidRewardPreview> _raidRewardPreview;
  Ref<Button> _matchMakeButton, _createButton, _campaignButton;

  Ref<RadarDinoController> _dinoController;
  Ptr<RaidData> _raid;
};

}  // namespace Zal
