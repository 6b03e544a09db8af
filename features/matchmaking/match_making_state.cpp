#include "features/matchmaking/match_making_state.h"

#include "features/matchmaking/match_making_main.h"
#include "features/matchmaking/matchmaking_commands.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {
const LogLayer& Logger = LogHandler::GetLogger("ZAL.GameState.State.Matchmaking");
}

void MatchMaking_State2::OnEnter() {
  Logger.LogDebug("Enter");
  _owner.SceneController().LoadSceneAsync(MatchMakingMain::SCENE, Engine::LoadMode::Single,
                                          [this](bool, const std::string&) {
                                            _owner.GetWorld().Get<MatchmakingWait>() = {};
                                            LoadingScreenManager::Instance().CloseLoadingScreen();
                                            if (const auto screen = _owner.GetWorld().Find<MatchMakingMain>())
                                              screen->StartMatchMaking(_parameters);
                                          });
}

void MatchMaking_State2::OnExit() { LogWrapper::Log("MatchMaking OnExit State"); }

std::vector<std::string> MatchMaking_State2::GetBundlesToLoad() {
  return {"scene_appcommonscenesmatchmaking"};
}

}  // namespace Zal
