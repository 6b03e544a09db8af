// Explains the running community event, panel by panel: what all do together, and what counts for it. Which creatures count
// has a list of its own, which the player can sort and filter.
#pragma once
#include "core/params/parameter_key.h"
#include "features/node_map/popup_fighters.h"
#include "ui/widgets/multi_panel_controller.h"

namespace Zal {

class PopupCommunityEventInfo : public MultiPanelController {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCommunityEventInfo";

  // How it works, or at once what counts.
  static void Open(bool showsRestrictions);

 private:
  static constexpr Key<bool> SHOW_RESTRICTIONS_PANEL = "ShowRestrictionsPanel";

  void SetPopupParameters(const Parameters& parameters) override;
};

class PopupCommunityCreatures : public PopupFighters {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCommunityCreatures";

  void ArrangeTemplate() override {
    Arrange(PopupTag::CommunityEvents);
    LeaveOutBanner();
  }

 protected:
  void OnEnabled() override;

 private:
  Ptr<IResourceCost> GetRestoreCost(const Creature& /*creature*/) const override { return nullptr; }
  void OnRosterCardClicked(const Ptr<Creature>& creature) override;
  void MarkCard(CreaturePickerCard& card) const override;
};

}  // namespace Zal
