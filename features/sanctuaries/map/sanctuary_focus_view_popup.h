// Frames a sanctuary on the map that the player looks at: who lives there, its level, how long it stays open, and the
// way in, or why he can't enter.
#pragma once
#include "features/sanctuaries/map/sanctuary_controller.h"
#include "features/sanctuaries/widgets/sanctuary_creature_card.h"
#include "features/sanctuaries/widgets/sanctuary_level_controller.h"
#include "map/popups/focus_popup.h"
#include "map/popups/popup_poi_report.h"
#include "ui/widgets/timer.h"

namespace Zal {

class SanctuaryFocusViewPopup : public FocusPopup {
 public:
  static constexpr std::string_view POPUP_ID = "SanctuaryFocusViewPopup";
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  std::string BlockerId() const override { return "Sanctuary Focus View Popup"; }
  MapObjectType ObjectType() const override { return MapObjectType::Sanctuary; }
  bool IsObjectThere() const override { return static_cast<bool>(_sanctuaryController); }
  Engine::Ptr<GeoPointReportParameters> WhatIsReported() const override {
    return ReportOf(*_sanctuaryController, "Sanctuary");
  }

 private:
  void OnRangeChanged(Distance::Value state);
  void Warn(const std::string& text);
  void Refresh();
  void ShowClosed();
  void Enter();
  void OnStorageReceived(const Ptr<SanctuaryObject>& sanctuary, bool isOk);

  Ref<Text> _title, _hintText, _creatureCount;
  Ref<SanctuaryLevelController> _sanctuaryLevel;
  Ref<Timer> _sanctuaryResetTimer;
  Ref<Engine::SceneObject> _topCreatures;
  std::vector<Ref<SanctuaryCreatureCard>> _cards;
  Ref<Button> _closeButton, _infoButton, _enterButton;

  Ref<SanctuaryController> _sanctuaryController;
  bool _isEntering = false;
};

}  // namespace Zal
