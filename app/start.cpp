#include "app/start.h"

#include "app/local_backend.h"
#include "app/two_processes.h"
#include "backend/companions/companions.h"
#include "content/bundles/asset_bundle_manager.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "content/localization/localization_loader.h"
#include "content/made/made_content.h"
#include "core/country/country_code_manager.h"
#include "core/device/layout_helper.h"
#include "core/device/low_memory_handler.h"
#include "core/diagnostics/app_focus_monitor.h"
#include "core/setup/definitions.h"
#include "core/setup/setup.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "engine/assets/bundles.h"
#include "engine/device/device.h"
#include "engine/device/push_service.h"
#include "engine/files/directories.h"
#include "engine/files/preferences.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "features/links/in_app_link.h"
#include "platform/ar/room/room.h"
#include "sdk/analytics/analytics_service.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/connectivity_controller.h"
#include "session/login/login_manager.h"
#include "session/login/outside_accounts.h"
#include "session/login/reliable_direct_messages.h"
#include "session/start_up/bootstrap_controller.h"
#include "session/start_up/title_music.h"
#include "session/states/intersection_state.h"
#include "social/friendships/outside_network.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

// What all other managers stand on: there in every scene, an object each.
template <class Manager>
void AddManager(Engine::World& world) {
  Engine::SceneObject& object = world.AddObject(Engine::ReadableTypeName(typeid(Manager).name()));
  world.Scenes.KeepAcrossScenes(object);
  object.Add<Manager>();
}
template <class... Managers>
void AddManagers(Engine::World& world) {
  (AddManager<Managers>(world), ...);
}

// The scenes that hold what several folders have made.
void DefineScenes(Engine::World& world) {
  DefineScene<BootstrapController, TitleMusic>(world, BootstrapController::SCENE);
  DefineScene<>(world, Intersection_State::SCENE);
}

Engine::Task<> UnloadUnusedAssets() {
  co_await Engine::World::Current().Get<Engine::Bundles>().UnloadUnusedAssets().Task();
}

int32_t AdditionalMemoryThreshold() {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  return settings ? settings->AdditionalMemoryThreshold
                  : GameSettingsConfiguration().AdditionalMemoryThreshold;
}

// What can't be there before the networking framework.
void AddNetwork(Engine::World& world, const Options& options) {
  Engine::Templates& templates = world.Get<Engine::Templates>();
  templates.Define("Session", [](Engine::SceneObject& session) {
    session.Add<LoginManager>();
    session.Add<ReliableDirectMessageFetcher>();
  });
  auto& network = world.AddObject("OrvexNetWrapper").Add<OrvexNetWrapper>();
  world.Scenes.KeepAcrossScenes(network.Owner());
  network.Settings =
      options.Server.empty() ? world.Get<LocalBackend>().ClientSettings() : SettingsOfOtherBackend(options);
  network.GlobalToSpawn = {{templates.Find("Session")}};
}

void SetUpBackend(LocalBackend& backend, const Options& options) {
  if (!options.Country.empty())
    backend.Change([&](Backend::Settings& settings) { settings.Country = options.Country; });
  if (options.Player) backend.LetPlayersBegin(*options.Player);
  if (!options.WebOrder.empty())
    backend.Change([&](Backend::Settings& settings) { settings.WebOrder = options.WebOrder; });
  if (!options.Backend.empty()) backend.Switch(LocalBackend::StateOf(options.Backend));
}

}  // namespace

void StartGame(Engine::World& world, const Options& options, Engine::Directories folders) {
  world.Set(std::make_shared<Options>(options));
  const std::string preferences = folders.Persistent.PathOf("preferences");
  world.Set(std::make_shared<Engine::Directories>(std::move(folders)));
  world.Set(std::make_shared<Engine::Preferences>(preferences));
  Engine::Device& device = world.Get<Engine::Device>();
  device.FollowThisMachine(world.Get<Engine::Preferences>());
  device.Storage.Path = world.Get<Engine::Directories>().Persistent.Path();
  world.Get<Engine::PushService>().SetToken(device.Identity.UniqueId);
  // Without a window nobody is there to press a button: the game answers its questions itself.
  device.TestLab.IsPlayerAbsent = !options.HasWindow();
  device.TestLab.Scenario = options.Scenario.value_or(-1);
  world.Get<InAppLink>().Address = options.Link;
  if (options.Server.empty()) world.Get<OutsideNetwork>().FriendIds = Backend::OutsideIds();
  world.Get<OutsideAccounts>().Folder = options.Accounts;
  // Here is no camera to look through, but a room to look at.
  world.Get<ArDevice>().Service = std::make_shared<Room>(world);
  LayoutHelper::Initialize();
  Engine::InterfaceSystem::Start(world);
  DefineScenes(world);
  Setup::RunAll(world);
  AddMadeContent(world);
  AddManagers<UIManager, PopupManager, LoadingScreenManager, AssetBundleManager, CdnAssetDownloader,
              LocalizationLoader, LowMemoryHandler, CountryCodeManager, AppFocusMonitor, GameStateController>(
      world);
  for (const auto& add : world.Get<Managers>().Add) add(world);
  LowMemoryHandler::Instance().UnloadUnusedAssets = &UnloadUnusedAssets;
  LowMemoryHandler::Instance().AdditionalMemoryThreshold = &AdditionalMemoryThreshold;
  // One that goes on from the last world is as it was asked for.
  if (options.Server.empty() && !world.Share<LocalBackend>())
    SetUpBackend(world.Get<LocalBackend>(), options);
  AddNetwork(world, options);
  world.Scenes.KeepAcrossScenes(Engine::Instantiate(Engine::Template<ConnectivityController>()).Owner());
  GameStateController::GoToBootstrap();
}

std::unique_ptr<Engine::World> BeginAnew(std::unique_ptr<Engine::World> last) {
  Options options = last->Get<Options>();
  if (last->Get<InAppLink>().Account != 0) options.Link.clear();  // somebody has come by it
  const std::string opened = last->Get<Engine::Device>().OpenedByUrl;
  if (!opened.empty()) options.Link = opened;
  options.Track.clear();
  options.Accounts = last->Get<OutsideAccounts>().Folder;
  const Engine::Directories folders = last->Get<Engine::Directories>();
  const std::shared_ptr<LocalBackend> backend = last->Share<LocalBackend>();
  const auto session = last->Share<Kestova::Analytics::ContinuedSession>();
  const Engine::Vector2 finger = Engine::InterfaceInput::Of(*last).Position();
  const bool hasFocus = last->HasFocus();
  last.reset();
  auto next = std::make_unique<Engine::World>();
  next->SetFocus(hasFocus);
  if (backend) next->Set(backend);
  if (session) next->Set(session);
  StartGame(*next, options, folders);
  Engine::InterfaceInput::Of(*next).MoveTo(finger);  // it is still there (ui/popups/hurried_taps.h)
  return next;
}

}  // namespace Zal
