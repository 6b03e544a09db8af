// The interface over the player's surroundings: what of it is shown follows from what he does there. It leads out again.
#pragma once
#include "engine/interface/canvas_group.h"
#include "features/augmented_reality/capture/capture_preview.h"
#include "features/augmented_reality/interface/ar_caring_controller.h"
#include "features/augmented_reality/interface/ar_options_menu.h"
#include "features/augmented_reality/interface/ar_scanning.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class ARNavigation : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  void ShowParts();
  void ShowScale();
  void OnArBackButtonPressed();
  static void BackToCharacterSheet();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<ARScanning> _scanning;
  Engine::Ref<ARCaringController> _caring;
  Engine::Ref<CaptureControls> _capture;
  Engine::Ref<Engine::Text> _gestureHints, _scaleText;
  Engine::Ref<Engine::Button> _exitButton, _rescanButton, _settingsButton;
  Engine::Ref<AROptionsMenu> _options;
  Engine::Ref<CapturePreview> _preview;
  float _scaleShownFor = 0, _hintsShownFor = 0;  // seconds that are left
  bool _areHintsRead = false;                    // he has touched the screen since they came
};

}  // namespace Zal
