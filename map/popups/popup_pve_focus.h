// Frames a tower on the map: how far the player is in its challenge, and the one thing that he can do now, which is to
// pay, to fight or to wait.
#pragma once
#include "data/records/resources/resource_cost.h"
#include "map/challenge_progress/battle_progress_panel.h"
#include "map/popups/focus_popup.h"
#include "map/popups/popup_poi_report.h"
#include "map/world/objects/pve_map_object_controller.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class PvEFocusPopup : public FocusPopup {
 public:
  static constexpr std::string_view POPUP_ID = PvEMapObjectController::FOCUS_POPUP;

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  std::string BlockerId() const override { return "PVE focus popup"; }
  MapObjectType ObjectType() const override { return MapObjectType::PvEChallenge; }
  bool IsObjectThere() const override { return static_cast<bool>(_tower); }
  Engine::Ptr<GeoPointReportParameters> WhatIsReported() const override {
    return ReportOf(*_tower, "Strike Tower");
  }

 private:
  // --- What is shown
  void RefreshVisual();
  void Say(const char* hint) const;
  void ShowWaiting(bool isWaiting);
  void RefreshButton();

  // --- What the button does
  using Operation = void (PvEFocusPopup::*)();
  void Offer(const char* label, const Ptr<IResourceCost>& cost, Operation operation);
  void OnAction();
  void OnEnterChallenge();
  void OnPayForEnterChallenge();
  void OnPayForContinueChallenge();
  template <class Request>
  Engine::Routine Pay(Ptr<IResourceCost> cost, Operation whenPaid);
  void OnPaid();
  void OnContinued();
  void OpenDescription();

  Ref<Text> _title, _hintText;
  Ref<PreviewImageLoader> _difficultyIcon;
  Ref<Text> _difficultyName;  // beside it
  Ref<BattleProgressPanel> _progress;
  Ref<Timer> _cooldownTimer, _eventTimer;
  Ref<Button> _battleButton, _descriptionButton, _closeButton;
  Ref<PvEMapObjectController> _tower;
  Operation _action = nullptr;
};

}  // namespace Zal
