// The screen of the start-up: begins it, shows how far it has come, and tells the player when it fails. There
// is one in the scene "Bootstrap", which is loaded anew whenever the game is reloaded.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "session/login/multi_login_fallback_buttons.h"
#include "session/start_up/bootstrap_result.h"
#include "session/start_up/start_up_land.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class BootstrapController : public Engine::Component {
 public:
  static constexpr const char* SCENE = "Bootstrap";

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnFrame() override;

  void LetMascotRun();
  void Begin();
  void StartFullBootstrap(const std::string& reason);
  void OnFullBootstrapCompleted(const BootstrapResult& result);

  void ShowLoginMethods();
  void SetProgressShown(bool isShown);
  void OnLoginMethodChosen(OrvexNet::LoginService& method);
  void LogInWith(OrvexNet::LoginService& method);
  void OnLoggedIn(bool success);

  void OnStepsStarted(int32_t steps);
  void OnStepActivated(int32_t index);
  void ShowStep(int32_t index);
  void OnDownloadProgress(int64_t current, int64_t total);
  void OnProgressMessage(const std::string& messageId);
  void ShowVersion();
  void ShowSupportKey();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _gameName;
  Engine::Ref<Engine::Text> _progressDetailText;
  Engine::Ref<Engine::Slider> _stepsLoadingBar;
  Engine::Ref<Engine::Text> _stepsText;
  Engine::Ref<Engine::Slider> _downloadBar;
  Engine::Ref<Engine::Text> _downloadText;
  Engine::Ref<Engine::Text> _warningMessage;
  Engine::Ref<Engine::Text> _versionNumber;
  Engine::Ref<Engine::Text> _devRevision;  // for developers only
  Engine::Ref<Engine::Text> _supportKey;
  Engine::Ref<MultiLoginFallbackButtons> _fallbackLoginButtons;

  Engine::Ref<StartUpLand> _land;
  int32_t _steps = 0;
  int32_t _step = 0;
  // How long the present step has lasted; negative once that was reported, or no step runs.
  float _stepTimeElapsed = -1;
};

}  // namespace Zal
