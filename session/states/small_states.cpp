#include "session/states/small_states.h"

#include "events/game_state_events.h"
#include "features/matchmaking/match_making_main.h"
#include "session/states/memory_release.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

const LogLayer& MatchMakingLogger = LogHandler::GetLogger("ZAL.GameState.State.Matchmaking");
const LogLayer& ArenaLogger = LogHandler::GetLogger("ZAL.GameState.State.ArenaInfo");
const LogLayer& ViewerLogger = LogHandler::GetLogger("ZAL.GameState.State.CreatureViewer");

constexpr const char* ARENA_SCENE = "ArenaInfo";
constexpr const char* VIEWER_SCENE = "CreatureViewerStartup";

}  // namespace

// --- Search for an opponent

void MatchMaking_State2::SetBlockUiInputs(bool blocked) {
  for (const char* layer : {"TopBar", "BottomBar", "Menu", "HudMiddle", "MenuOverlay", "Popup"}) {
    UIManager::Instance().SetBlockedInput(UIManager::GetSortingLayerFromName(layer).Id, blocked,
                                          "LockInputsForMatchmacking");
  }
}

void MatchMaking_State2::OnEnter() {
  MatchMakingLogger.LogDebug("Enter");
  _owner.SceneController().LoadSceneAsync(MatchMakingMain::SCENE, Engine::LoadMode::Single,
                                          [this](bool, const std::string&) {
                                            SetBlockUiInputs(false);
                                            LoadingScreenManager::Instance().CloseLoadingScreen();
                                            if (const auto screen = _owner.GetWorld().Find<MatchMakingMain>())
                                              screen->StartMatchMaking(_parameters);
                                          });
}

void MatchMaking_State2::OnExit() { LogWrapper::Log("MatchMaking OnExit State"); }

std::vector<std::string> MatchMaking_State2::GetBundlesToLoad() {
  return {"scene_appcommonscenesmatchmaking"};
}

// --- Arena

void ArenaInfo_State::OnEnter() {
  ArenaLogger.LogDebug("Enter");
  _release = ReleaseMemoryFirst(_owner, [this] {
    const bool isUnlocked = _parameters->getParam<bool>("ArenaUnlocked");
    _owner.SceneController().LoadSceneAsync(ARENA_SCENE, Engine::LoadMode::Additive,
                                            [isUnlocked](bool success, const std::string&) {
                                              ArenaLogger.LogDebug("Scene loaded");
                                              if (success && isUnlocked) EventDelegate::OnArenaUnlocked();
                                            });
  });
}

void ArenaInfo_State::OnExit() {
  ArenaLogger.LogTrace("OnExit");
  _release.Stop();
  _owner.SceneController().UnloadScene(ARENA_SCENE);
}

std::vector<std::string> ArenaInfo_State::GetBundlesToLoad() {
  return {"creaturecard", "apparenainfo", "scene_apparenainfoscenesarenainfo"};
}

// --- Creature viewer

void CreatureViewer_State::OnEnter() {
  ViewerLogger.LogDebug("Enter");
  _owner.SceneController().LoadSceneAsync(VIEWER_SCENE, Engine::LoadMode::Single);
}

void CreatureViewer_State::OnExit() {
  ViewerLogger.LogTrace("OnExit");
  _owner.SceneController().UnloadScene(VIEWER_SCENE);
}

std::vector<std::string> CreatureViewer_State::GetBundlesToLoad() {
  return {"scene_creatureviewerscenescreatureviewerstartup"};
}

}  // namespace Zal
