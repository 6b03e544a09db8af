// A pool on an isle: the player chooses whom of his fallen it brings back. It gives once.
#pragma once
#include "core/params/parameter_key.h"
#include "features/node_map/popup_fighters.h"

namespace Zal {

class PopupIslePool : public PopupFighters {
 public:
  static constexpr std::string_view POPUP_ID = "PopupIslePool";

  // Somebody must have fallen.
  static void Open(const std::string& node);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  static constexpr Key<std::string> NODE = "node";

  void SetPopupParameters(const Parameters& parameters) override;
  void Show();
  Ptr<IResourceCost> GetRestoreCost(const Creature& /*creature*/) const override { return nullptr; }
  void OnRosterCardClicked(const Ptr<Creature>& creature) override;
  void MarkCard(CreaturePickerCard& card) const override;
  bool IsChosen(const Creature& creature) const;
  // Asks first when he has chosen fewer than it can bring back.
  void OnReviveButtonPressed();
  void Revive();

  Ref<Button> _reviveButton;
  std::string _node;
  size_t _count = 0;  // whom it can bring back
  CreaturePicker::Creatures _fallen, _chosen;
};

}  // namespace Zal
