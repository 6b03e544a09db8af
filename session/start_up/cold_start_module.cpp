#include "session/start_up/cold_start_module.h"

#include "session/login/login_manager.h"
#include "session/start_up/assets_database_module.h"
#include "session/start_up/content_modules.h"
#include "session/start_up/server_version_module.h"
#include "session/start_up/session_modules.h"
#include "session/states/game_state_controller.h"

namespace Zal {

auto ColdStartBootstrapModule::GetDependencies() const -> Modules {
  return {typeid(AssetsDatabaseBootstrapModule), typeid(CheckDiskSpaceModule),
          typeid(ServerVersionBootstrapModule)};
}

void ColdStartBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE3");
  const GameStateController& states = GameStateController::Instance();
  LoginManager& manager = LoginManager::Instance();
  if (states.IsInCurrentState(GameState::Battle)) return PassLoading("Currently in Battle");

  const bool isOutdated = manager.AreOnlineOptionsOutdated();
  if (isOutdated && manager.IsAutoReloginInProgress) return Done();
  if (!isOutdated && !manager.IsColdStart) return PassLoading("Nothing to retrieve");
  if (states.IsInCurrentState(GameState::Bootstrap)) return Done();

  // Screens that are open hold on to the old data. The reload ends this start-up.
  Logger.LogInfo(isOutdated ? "Outdated online options, full bootstrap necessary"
                            : "ColdStart not in bootstrap scene, full bootstrap necessary");
  manager.ReloadGame(LoginManager::ReloadPopup::Shown,
                     isOutdated ? ReloadReason::OUTDATED_OO_AT_COLDSTART : ReloadReason::COLDSTART);
}

void ColdStartBootstrapModule::PassLoading(const std::string& why) {
  Logger.LogInfo(why + ", jumping to ResumeMatch state !");
  JumpTo<ResumeLoopInProgressModule>();
}

}  // namespace Zal
