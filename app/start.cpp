#include "app/start.h"

#include "app/start_screen.h"
#include "content/bundles/asset_bundle_manager.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "content/localization/localization_loader.h"
#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/files/preferences.h"
#include "engine/interface/interface_system.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "ui/popups/generic/generic_popups.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

// What is there in every scene, an object each.
template <class... Managers>
void AddManagers(Engine::World& world) {
  (world.AddObject(Engine::ReadableTypeName(typeid(Managers).name())).template Add<Managers>(), ...);
}

// Each room of popups has its function here.
void DefinePopups(Engine::Templates& templates) { DefineGenericPopups(templates); }

}  // namespace

void StartGame(Engine::World& world, const Options& options) {
  Engine::Directories folders = options.Home.empty()
                                    ? Engine::Directories::OfThisUser("assets", "fenrix")
                                    : Engine::Directories::Below("assets", Engine::Folder(options.Home));
  const std::string preferences = folders.Persistent.PathOf("preferences");
  world.Set(std::make_shared<Engine::Directories>(std::move(folders)));
  world.Set(std::make_shared<Engine::Preferences>(preferences));
  world.Get<Engine::Device>().FollowThisMachine(world.Get<Engine::Preferences>());
  Engine::InterfaceSystem::Start(world);
  DefinePopups(world.Get<Engine::Templates>());
  AddManagers<UIManager, PopupManager, LoadingScreenManager, AssetBundleManager, CdnAssetDownloader,
              LocalizationLoader>(world);
  Engine::Instantiate(Engine::Template<StartScreen>());
}

}  // namespace Zal
