// Who may fight on the isle: what the player's creatures have left of their health, and whom he could still get. The
// fallen can be brought back here.
#pragma once
#include "features/node_map/popup_fighters.h"

namespace Zal {

class PopupIsleCreatures : public PopupFighters {
 public:
  static constexpr std::string_view POPUP_ID = "PopupIsleCreatures";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void Show();
  Ptr<IResourceCost> GetRestoreCost(const Creature& creature) const override;
  void OnRosterCardClicked(const Ptr<Creature>& creature) override;

  Ref<Button> _infoButton;
};

}  // namespace Zal
