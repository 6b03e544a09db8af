// Frames a supply drop that the player looks at: whether it is in reach, when it can be opened again, and what he may
// still get of it today.
#pragma once
#include "map/popups/focus_popup.h"
#include "map/popups/popup_poi_report.h"
#include "map/popups/popup_reward_cap.h"
#include "map/world/objects/sd_controller.h"
#include "store/subscription/membership_upsell.h"

namespace Zal {

class PopupSupplyDropFocusView : public FocusPopup {
 public:
  static constexpr std::string_view POPUP_ID = SDController::FOCUS_POPUP;

  void Describe(Fields& fields) override;
  const Ref<SDController>& Drop() const { return _drop; }

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  std::string BlockerId() const override { return "Supply Drop Focus View Popup"; }
  MapObjectType ObjectType() const override { return MapObjectType::SupplyDrop; }
  void OpenMembership() const override { MembershipUpsell::OfferForSupplyDrop(); }
  bool IsObjectThere() const override { return static_cast<bool>(_drop); }
  Engine::Ptr<GeoPointReportParameters> WhatIsReported() const override {
    const std::string type = _drop->SupplyDropType();
    return ReportOf(*_drop, type.empty() ? "SD" : "SD " + type);
  }

 private:
  // In reach, far away, or waiting
  void Refresh();
  void ShowWaiting(bool isWaiting);
  void SayWhatNearnessBrings(bool isFarther);
  // What it gives in a day
  void ShowDailyLimits();

  // --- While it opens, the popup stays
  void OnStartOpen(int64_t timerId);
  void OnEndOpen(bool isOpened);
  void ShowParts(bool areShown);
  void OnRewardsSeen();
  void TryToClose();

  // --- A video for which the player may open it once more
  void PrepareExtraSpin();
  bool CanWatchVideo() const;
  bool IsWaitSpared() const;
  void OfferExtraSpin();
  Engine::Routine WatchVideo();
  bool& IsExtraSpinOffered() const;

  Ref<Text> _supplyBoxNameText, _hintText, _resourceLimitText;
  Ref<Timer> _cooldownTimer, _eventTimer;
  Ref<Button> _packageButton, _extraSpinButton, _dailyRewardCapButton, _closeButton;
  Ref<SDController> _drop;
  Engine::Ptr<PopupRewardCapData> _dailyLimits;
  bool _isOpening = false;
  bool _isLastSpin = false;
};

}  // namespace Zal
