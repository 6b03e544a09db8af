#include "session/start_up/bootstrap_modules.h"

#include "session/start_up/assets_database_module.h"
#include "session/start_up/authored_data_module.h"
#include "session/start_up/cold_start_module.h"
#include "session/start_up/content_modules.h"
#include "session/start_up/localization_modules.h"
#include "session/start_up/login_module.h"
#include "session/start_up/player_modules.h"
#include "session/start_up/server_version_module.h"
#include "session/start_up/session_modules.h"
#include "session/start_up/start_module.h"

namespace Zal {

namespace {

Ptr<UserBootstrap> MakeBootstrap(const std::string& type) {
  const auto bootstrap = New<UserBootstrap>(type);
  bootstrap->AddState<SystemLocalizationBootstrapModule>();
  bootstrap->AddState<LoginBootstrapModule>();
  bootstrap->AddState<AssetsDatabaseBootstrapModule>();
  bootstrap->AddState<CheckDiskSpaceModule>();
  bootstrap->AddState<ServerVersionBootstrapModule>();
  bootstrap->AddState<ColdStartBootstrapModule>();
  bootstrap->AddState<AuthoredDataV2BootstrapModule>();
  bootstrap->AddState<LocalizationBootstrapModule>();
  bootstrap->AddState<StartBootstrapModule>();
  bootstrap->AddState<ResourcesBootstrapModule>();
  bootstrap->AddState<WelcomeBackBootstrapModule>();
  bootstrap->AddState<KillSwitchBootstrapModule>();
  bootstrap->AddState<SavesBootstrapModule>();
  bootstrap->AddState<AssetsDownloadBootstrapModule>();
  bootstrap->AddState<MailBootstrapModule>();
  for (const auto& addTo : Engine::World::Current().Get<FeatureModules>().AddTo) addTo(*bootstrap);
  bootstrap->AddState<SocialBootstrapModule>();
  bootstrap->AddState<ResumeLoopInProgressModule>();
  bootstrap->AddState<FtueBootstrapModule>();
  return bootstrap;
}

}  // namespace

Ptr<UserBootstrap> FullBootstrap() { return MakeBootstrap("Full"); }
Ptr<UserBootstrap> DefaultBootstrap() { return MakeBootstrap("Default"); }

}  // namespace Zal
