// What lies over the world of a sanctuary: its level and how long it stays open, and below them either the enclosure or
// the creature that the player looks after.
#pragma once
#include "features/sanctuaries/interface/sanctuary_carring_view_controller.h"
#include "features/sanctuaries/interface/sanctuary_enclosure_view_controller.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class SanctuaryUiController : public Engine::Component {
 public:
  static constexpr const char* SCENE = "SanctuaryUI";
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  SanctuaryEnclosureViewController& EnclosureView() const { return *_enclosureView; }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  void RefreshUi();
  void OnEnclosureView();
  void OnCaringView(const Engine::Ref<SanctuaryDinoPointController>& point);
  Engine::Routine Discover(std::string species);
  void GoBack();
  static void ShowTutorial();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<SanctuaryEnclosureViewController> _enclosureView;
  Engine::Ref<SanctuaryCarringViewController> _caringView;
  Engine::Ref<SanctuaryLevelController> _sanctuaryLevel;
  Engine::Ref<Timer> _sanctuaryResetTimer;
  Engine::Ref<Engine::Text> _placeCreatureBanner;
  Engine::Ref<Engine::Button> _backButton, _infoButton;

  bool _isInCaringView = false, _isRequestingServer = false;
};

}  // namespace Zal
