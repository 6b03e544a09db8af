// The map's page of the main menu: brings the map up while the player looks at it, and tells him what is wrong
// with it.
#pragma once
#include "creatures/cost_reduction/creature_cost_reduction_banner.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "fx/interface/gps_accuracy_banner.h"
#include "map/scents/consumable_icon.h"
#include "ui/main_menu/map_hud.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

// A title and a sentence over the map.
class MapAlert : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void SetTexts(const std::string& title, const std::string& detail);

 private:
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::Text> _message;
};

class MapSceneManager : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;

  void ShowTexts();
  void ShowGpsLessButton();
  // Not where the device makes up its place.
  void SetMapVisible(bool isVisible);
  void OnMapErrorLoad();
  Engine::Routine ShowMap();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _rotationZone;
  Engine::Ref<MapAlert> _gpsAlert;
  Engine::Ref<MapAlert> _mapErrorAlert;
  Engine::Ref<MapAlert> _mockAlert;  // a program makes up where he is
  Engine::Ref<ShowGpsAccuracyBannerListener> _gpsAccuracy;
  Engine::Ref<Engine::CanvasGroup> _news;  // what goes on at the moment
  Engine::Ref<CreatureCostReductionBanner> _discountBanner;
  Engine::Ref<ConsumableIcon> _scentIcon;
  Engine::Ref<Engine::Button> _gpsLessButton;  // for those who haven't told where they are
  MapHud _hud;
  bool _isMapVisible = true;
};

}  // namespace Zal
