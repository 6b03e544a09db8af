// Frames a supply drop that the player looks at: whether it is in reach, when it can be opened again, and what he may
// still get of it today.
#pragma once
#include "map/popups/focus_popup.h"
#include "map/world/objects/sd_controller.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupSupplyDropFocusView : public FocusPopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupSupplyDropFocusView";

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  std::string BlockerId() const override { return "Supply Drop Focus View Popup"; }
  MapObjectType ObjectType() const override { return MapObjectType::SupplyDrop; }
  bool IsObjectThere() const override { return static_cast<bool>(_drop); }

 private:
  // In reach, far away, or waiting
  void Refresh();
  void ShowWaiting(bool isWaiting);

  // --- While it opens, the popup stays
  void OnStartOpen(int64_t timerId);
  void OnEndOpen(bool isOpened);
  void OnRewardsSeen();
  void TryToClose();

  Ref<Text> _supplyBoxNameText, _hintText;
  Ref<Timer> _cooldownTimer;
  Ref<Button> _openButton, _closeButton;
  Ref<SDController> _drop;
  bool _isOpening = false;
};

}  // namespace Zal
