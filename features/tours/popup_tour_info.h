// Tells about the running tour, and which creatures it allows: what the player's have left of their health, and whom he could
// still get.
#pragma once
#include "features/node_map/popup_fighters.h"

namespace Zal {

class PopupTourInfo : public PopupFighters {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTourInfo";

  // Nothing happens without a tour, or when it is open.
  static void Open();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;

 private:
  void Show();
  Ptr<IResourceCost> GetRestoreCost(const Creature& creature) const override;
  void OnRosterCardClicked(const Ptr<Creature>& creature) override;

  Ref<Text> _seasonTitle;
  Ref<Timer> _seasonTimer;
};

}  // namespace Zal
