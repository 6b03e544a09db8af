// All that the player wants to know of a raid before he takes part: who awaits him, what a victory brings, and how the
// raid's rules clamp his creature.
#pragma once
#include "features/raids/information/raid_opponents.h"
#include "features/raids/information/raid_reward_preview.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupRaidInfo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupRaidInfo";
  static constexpr Key<Ptr<RaidData>> RAID_DATA_PARAM = "RaidData";
  static void OpenPopup(const Ptr<RaidData>& raid);

  void Describe(Fields& fields) override;
  void ClosePopup() override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void ShowRules(const RaidData& raid);

  Ref<RaidOpponents> _raidOpponents;
  Ref<RaidRewardPreview> _raidRewardPreview;
  Ref<Text> _rulesText;
  Ref<Button> _infoButton, _closeButton;
};

}  // namespace Zal
