#include "features/sanctuaries/interface/sanctuary_state.h"

#include "base/values/text.h"
#include "data/framework/assets_manager.h"
#include "features/sanctuaries/interface/sanctuary_ui_controller.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "session/states/state_trace.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {
const LogLayer& Logger = LogHandler::GetLogger("ZAL.GameState.State.Sanctuary");
}

std::vector<std::string> Sanctuary_State::GetBundlesToLoad() {
  const std::string scenes = "scene_sanctuaryenvscene";
  return {scenes + "sanctuary_interior_daynight",
          scenes + Orvex::ToLower(SanctuarySceneController::SceneNameOfNow()),
          "scene_sanctuaryuiscenessanctuaryui", "sanctuaryuiprefabs"};
}

void Sanctuary_State::OnEnter() {
  Logger.LogInfo("Sanctuary_State.OnEnter()");
  _environment = SanctuarySceneController::SceneNameOfNow();
  SanctuaryManager::Instance().SanctuaryInVisit = _parameters->getParam(SanctuaryParameters::SANCTUARY);
  CSceneController& scenes = _owner.SceneController();
  scenes.LoadSceneAsync(SanctuaryUiController::SCENE, Engine::LoadMode::Single,
                        [this, &scenes](bool success, const std::string&) {
                          if (!success) return;
                          scenes.LoadSceneAsync(
                              _environment, Engine::LoadMode::Additive,
                              [this](bool hasWorld, const std::string&) {
                                if (hasWorld && _owner.IsInCurrentState(GameState::Sanctuary)) LinkScenes();
                              });
                        });
}

// All enclosures lie in the one world that was loaded.
void Sanctuary_State::LinkScenes() {
  StateTrace::Stop(GameState::Sanctuary);
  Engine::World& world = _owner.GetWorld();
  const auto views = world.FindAll<SanctuaryUiController>();
  const auto worlds = world.FindAll<SanctuarySceneController>();
  if (!views.empty() && !worlds.empty()) {
    SanctuaryEnclosureViewController& enclosures = views.front()->EnclosureView();
    for (int32_t i = 0; i < GetConfiguration<SanctuaryConfig>()->GetEnclosuresCount(); i++) {
      worlds.front()->AddEnclosure(i);
      enclosures.AddEnclosure(*worlds.front());
    }
    enclosures.ActiveCurrentEncoloser();
  }
  if (LoadingScreenManager::IsValid()) LoadingScreenManager::Instance().CloseLoadingScreen();
}

void Sanctuary_State::OnExit() {
  Logger.LogInfo("Sanctuary_State.OnExit()");
  _owner.SceneController().UnloadScene(SanctuaryUiController::SCENE);
  _owner.SceneController().UnloadScene(_environment);
  SanctuaryManager::Instance().SetRequestingStorage(false);
}

}  // namespace Zal
