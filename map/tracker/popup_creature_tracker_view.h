// Tells about a tracked creature that is too far away to be seen: which one it is, how far, and until when it is there.
#pragma once
#include "creatures/cards/other_icon_controllers.h"
#include "map/world/spawns/dino_point_controller.h"
#include "ui/popups/popup.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupCreatureTrackerView : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCreatureTrackerView";
  static constexpr Key<Ref<DinoPointController>> DINO_POINT_CONTROLLER_KEY = "DinoPointController";

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void OnFrame() override;

 private:
  void Hide();

  Ref<Text> _dinoName;
  Ref<FlyByIconController> _creatureIcon;
  Ref<Text> _distanceText;
  Ref<Timer> _timerText;
  Ref<Button> _hideButton, _closeButton;
  Ref<DinoPointController> _dinoController;
};

}  // namespace Zal
