#include "ui/arenas/arena_info_state.h"

#include "events/game_state_events.h"
#include "session/states/memory_release.h"
#include "session/states/state_parameters.h"
#include "ui/arenas/arena_info_screen.h"

namespace Zal {

namespace {
const LogLayer& Logger = LogHandler::GetLogger("ZAL.GameState.State.ArenaInfo");
}

void ArenaInfo_State::OnEnter() {
  Logger.LogDebug("Enter");
  _release = ReleaseMemoryFirst(_owner, [this] {
    const bool isUnlocked = _parameters->getParam(ArenaInfoParameters::IS_UNLOCKED);
    _owner.SceneController().LoadSceneAsync(ArenaInfoScreen::SCENE, Engine::LoadMode::Additive,
                                            [isUnlocked](bool success, const std::string&) {
                                              if (!success) return;
                                              Logger.LogDebug("Scene loaded");
                                              if (isUnlocked) EventDelegate::OnArenaUnlocked();
                                            });
  });
}

void ArenaInfo_State::OnExit() {
  Logger.LogTrace("OnExit");
  _release.Stop();
  _owner.SceneController().UnloadScene(ArenaInfoScreen::SCENE);
}

std::vector<std::string> ArenaInfo_State::GetBundlesToLoad() {
  return {"creaturecard", "apparenainfo", "scene_apparenainfoscenesarenainfo"};
}

}  // namespace Zal
