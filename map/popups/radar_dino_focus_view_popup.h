// The last look at a creature on the map before the drone flies to it: what it is, how well the player did with its
// species, how far away it is, and how much will be left in the drone's battery there.
#pragma once
#include "creatures/cards/other_icon_controllers.h"
#include "data/records/creatures/drone_configuration.h"
#include "engine/interface/slider.h"
#include "map/popups/focus_popup.h"
#include "map/world/spawns/radar_dino_controller.h"
#include "store/subscription/membership_upsell.h"

namespace Zal {

class RadarDinoFocusViewPopup : public FocusPopup {
 public:
  static constexpr std::string_view POPUP_ID = RadarDinoController::FOCUS_POPUP;

  // What is left in percent after so many metres.
  static int32_t BatteryAt(int32_t metres, const GeolocBattery& battery);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  std::string BlockerId() const override { return "Creature focus popup"; }
  MapObjectType ObjectType() const override { return MapObjectType::Dino; }
  void OpenMembership() const override { MembershipUpsell::OfferForCreature(); }
  bool IsObjectThere() const override { return bool(_dinoController); }
  Engine::Ptr<GeoPointReportParameters> WhatIsReported() const override;
  void UpdateView() override;
  void OnDisabled() override;

 private:
  void ShowSpecies(const CreatureStaticData& species);
  void Introduce();
  bool IsLimited() const;
  void ShowHunts();
  void UpdateBattery(int32_t metres);
  void LaunchDrone();
  void SetLaunched(bool isLaunched);
  void GetDarts();

  Ref<Button> _closeButton;
  Ref<Text> _dinoName;
  Ref<Text> _dinoRarity;
  Ref<Text> _className;
  Ref<FlyByIconController> _creatureIcon;
  Ref<Text> _newSpeciesText;
  Ref<Text> _droneHighScore;
  Ref<Text> _dartAmount;
  Ref<Text> _distanceText;
  Ref<Text> _farText;
  Ref<Text> _huntText;
  Ref<Timer> _eventTimer;
  Ref<Engine::Slider> _batteryBar;
  Ref<Text> _batteryText;
  Ref<Button> _launchButton;
  Ref<Button> _dartsButton;

  Ref<RadarDinoController> _dinoController;
  Ptr<GeolocBattery> _batteryGeoloc;
  int32_t _batteryPercentage = 100;
  bool _isUnlimited = false;      // one of the tutorial's drones, whose battery doesn't matter
  bool _isLimited = false;        // the player has caught enough of them
  bool _isHuntCompleted = false;  // as often as its live event allows
  bool _isLaunched = false;
};

}  // namespace Zal
