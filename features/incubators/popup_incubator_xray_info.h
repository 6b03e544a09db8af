// Tells all that may be in an incubator, and how likely it is: what always comes, the DNA by rarity, and what may come on
// top.
#pragma once
#include "features/incubators/xray_sections.h"
#include "ui/popups/popup.h"
#include "ui/shell/input_block.h"

namespace Zal {

class PopupIncubatorXRayInfo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupIncubatorXRayInfo";
  static constexpr Key<Ptr<RewardIncubatorV2Data>> INCUBATOR_REWARD = "incubator_reward";
  static constexpr Key<int32_t> LEVEL = "level";  // of the player, by which it counts

  // For analytics: where he met it
  static constexpr Key<std::string> CONTEXT = "transformation_context",
                                    SUB_CONTEXT = "transformation_subcontext";

  static void OpenPopup(const Ptr<RewardIncubatorV2Data>& incubator, int32_t level,
                        const std::string& context = "", const std::string& subContext = "");

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  Ref<Text> _title;
  Ref<IncubatorXRayCell> _guaranteedCell;
  Ref<IncubatorXRayCell> _contentBreakdownCell;
  Ref<IncubatorXRayCell> _possibleBonusCell;
  Ref<Button> _closeButton;
  InputBlock _topBar;
};

}  // namespace Zal
