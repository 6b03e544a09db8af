#include "ui/main_menu/main_menu_scene_manager.h"

#include <algorithm>
#include <array>

#include "analytics/hub/firebase_analytics_manager.h"
#include "core/device/low_memory_handler.h"
#include "data/framework/assets_manager.h"
#include "data/records/map/radar_setting.h"
#include "engine/core/contains.h"
#include "engine/device/afterimage.h"
#include "engine/interface/canvas.h"
#include "events/game_state_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/coming_soon_screen.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/shell/open_panel.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

using Engine::Scene;

namespace {

constexpr std::array PAGES = {MainMenuSceneManager::SHOP_SCENE_NAME, MainMenuSceneManager::ROSTER_SCENE_NAME,
                              MainMenuSceneManager::MAP_SCENE_NAME, MainMenuSceneManager::BATTLE_SCENE_NAME,
                              MainMenuSceneManager::GUILD_SCENE_NAME};

MainMenuScene PageOf(std::string_view scene) {
  const auto page = std::ranges::find(PAGES, scene);
  return page == PAGES.end() ? MainMenuScene::Unknown : static_cast<MainMenuScene>(page - PAGES.begin());
}

bool IsOneOf(std::string_view scene, std::initializer_list<std::string_view> names) {
  return Engine::Contains(names, scene);
}

bool CoversPages(std::string_view scene) {
  return MainMenuSceneManager::IsCharacterSheet(scene) || MainMenuSceneManager::IsFusion(scene) ||
         MainMenuSceneManager::IsArenaInfo(scene) || scene == "SanctuaryUI" || scene == "VaVezerode";
}

CSceneController& SceneController() { return GameStateController::Instance().SceneController(); }

}  // namespace

bool MainMenuSceneManager::IsCharacterSheet(std::string_view scene) {
  return IsOneOf(scene, {"CharacterSheetSmall", "CharacterSheetMedium", "CharacterSheetLarge"});
}
bool MainMenuSceneManager::IsFusion(std::string_view scene) {
  return IsOneOf(scene, {"FusionSmall", "FusionMedium", "FusionLarge"});
}

void MainMenuSceneManager::OnCreated() {
  _isInSingleSceneMode = LowMemoryHandler::IsValid() && LowMemoryHandler::Instance().IsInSingleSceneMode();
  TellWhenMapIsOld();
}

void MainMenuSceneManager::OnEnabled() {
  _listeners.Add(EventDelegate::SnapToElement, this, &MainMenuSceneManager::SnapToElement);
  _listeners.Add(EventDelegate::OpenMainMenuEvent, [](MainMenuScene page, const std::string& entryPointName) {
    if (page != MainMenuScene::Unknown) {
      ScrollRectSnap::Instance().GoToScreen(static_cast<int32_t>(page), entryPointName);
    }
  });
  // The maps of missions are states of their own, which lie over the page of battles.
  _listeners.Add(EventDelegate::SceneSelected, [](MainMenuScene page, bool, const std::string&) {
    const bool isLeaving =
        page != MainMenuScene::Battle && GameStateController::Instance().IsInNodeMapState();
    if (isLeaving) GameStateController::GoToRadar(false).Forget();
  });
  _listeners.Add(GetWorld().Scenes.Loaded, [this](const Scene& scene, auto) { OnSceneLoaded(scene); });
  _listeners.Add(GetWorld().Scenes.Unloaded, this, &MainMenuSceneManager::OnSceneUnloaded);
}

// --- Loading

void MainMenuSceneManager::LoadAllMenus(Action whenLoaded) {
  std::vector<std::string> missing(PAGES.begin(), PAGES.end());
  std::erase_if(missing, [](const std::string& page) { return SceneController().IsSceneLoaded(page); });
  if (missing.empty()) return whenLoaded();
  const auto left = std::make_shared<size_t>(missing.size());
  for (const std::string& page : missing) {
    ComingSoonScreen::DefineWhereMissing(GetWorld(), page);
    SceneController().LoadSceneAsync(page, Engine::LoadMode::Additive, [left, whenLoaded](bool, const auto&) {
      if (--*left == 0) whenLoaded();
    });
  }
}

void MainMenuSceneManager::OnSceneLoaded(const Scene& scene) {
  if (const MainMenuScene page = PageOf(scene.Name()); page != MainMenuScene::Unknown) {
    OnPageLoaded(page, scene);
  } else if (CoversPages(scene.Name())) {
    _coveredBy.push_back(scene.Name());
    ShowCurrentPage();
  }
}

void MainMenuSceneManager::OnSceneUnloaded(const std::string& scene) {
  std::erase_if(_pages, [&scene](const Page& page) { return page.Scene == PageOf(scene); });
  if (std::erase(_coveredBy, scene) > 0) ShowCurrentPage();
}

void MainMenuSceneManager::OnPageLoaded(MainMenuScene page, const Scene& scene) {
  std::vector<Engine::Ref<Engine::SceneObject>> roots;
  for (Engine::SceneObject* root : scene.Roots()) {
    if (!root->IsActiveSelf()) continue;
    roots.emplace_back(*root);
    if (root->Get<Engine::Canvas>()) root->Add<PageSwipe>();
  }
  _pages.push_back({page, std::move(roots)});
  if (_isInSingleSceneMode && page == MainMenuScene::Store) EventDelegate::FireWarmUpStore();
  ShowCurrentPage();
  // Beside the turn that has led there.
  if (page == MainMenuScene::Radar && _lastScene == page)
    FirebaseAnalyticsManager::LogEvent("mainmenu_scene_selected",
                                       {{"scene", "Radar"}, {"entrypoint", "map_loaded"}});
}

void MainMenuSceneManager::ShowCurrentPage() {
  for (const Page& page : _pages) {
    const bool isShown = page.Scene == _lastScene && _coveredBy.empty();
    for (const auto& root : page.Roots) {
      if (root) root->SetActive(isShown);
    }
  }
}

// --- Turning

void MainMenuSceneManager::SnapToElement(int32_t index, const std::string& entryPointName) {
  // The page on which he comes back is there whatever else is under way.
  const bool isFirst = entryPointName == ScrollRectSnap::STR_ENTRYPOINTNAME_FORSTART ||
                       entryPointName == ScrollRectSnap::ENTRY_POINT_ARRIVAL;
  if (isFirst && !_canSwitchIndex) AllowTurns();
  // Who turns on while a page is being loaded isn't ignored: the bar has lit his tab already.
  if (!_canSwitchIndex && !_turnOnceLoaded) return;
  const auto page = static_cast<MainMenuScene>(index);
  if (page != _lastScene && entryPointName != ScrollRectSnap::ENTRY_POINT_ARRIVAL) OpenPanel::CloseAll();
  BeginTurn();
  const bool isSwitched = std::exchange(_lastScene, page) != page;
  const auto turn = [this, page, isSwitched, entryPointName] { TurnTo(page, isSwitched, entryPointName); };
  const bool isAwaited = std::exchange(_turnOnceLoaded, {}) != nullptr;
  if (!_isInSingleSceneMode || IsAlone(page)) return turn();
  _turnOnceLoaded = turn;
  if (!isAwaited) Start(TurnOnceLoaded());
}

void MainMenuSceneManager::TurnTo(MainMenuScene page, bool isSwitched, const std::string& entryPointName) {
  ShowCurrentPage();
  // A map of missions from which he comes goes with the next frame, and some parts of the page come with it.
  if (isSwitched) GetWorld().Get<Engine::Afterimage>().Leave();
  if (page == MainMenuScene::Radar) TellWhenMapIsOld();
  EventDelegate::OnSceneSelected(page, isSwitched, entryPointName);
  _turn = Start(EndTurn(page, isSwitched, entryPointName));
}

Engine::Routine MainMenuSceneManager::EndTurn(MainMenuScene page, bool isSwitched,
                                              std::string entryPointName) {
  co_await Engine::NextFrame();
  AllowTurns();
  EventDelegate::OnSceneSelectedDelayed(page, isSwitched, entryPointName);
}

void MainMenuSceneManager::BeginTurn() {
  _canSwitchIndex = false;
  if (UIManager::IsValid()) _wait = InputBlock("Page being turned");
}

void MainMenuSceneManager::AllowTurns() {
  _turn.Stop();
  _canSwitchIndex = true;
  _wait = {};
}

void MainMenuSceneManager::TellWhenMapIsOld() {
  const double now = GetWorld().Clock.UnscaledTime();
  if (_mapIsOldAt > 0 && now < _mapIsOldAt) return;
  if (_mapIsOldAt > 0) EventDelegate::FireRadarRefocusedAndOld();
  const auto settings = GetConfiguration<RadarSetting>();
  _mapIsOldAt = now + (settings ? *settings : RadarSetting()).TimeToReloadEventsOnRefocus;
}

// --- One page at a time

bool MainMenuSceneManager::IsAlone(MainMenuScene page) const {
  return _sceneToLoadLowMemory.empty() &&
         SceneController().IsSceneLoaded(PAGES.at(static_cast<size_t>(page)));
}

// The menu may be loading its first page, and others may turn elsewhere meanwhile.
Engine::Routine MainMenuSceneManager::TurnOnceLoaded() {
  const auto isLoaded = [this] { return _sceneToLoadLowMemory.empty(); };
  co_await Engine::Until(isLoaded);
  for (auto tried = MainMenuScene::Unknown; tried != _lastScene && !IsAlone(_lastScene);) {
    tried = _lastScene;
    LoadSingleMenu(tried, {});
    co_await Engine::Until(isLoaded);
  }
  if (const Action turn = std::exchange(_turnOnceLoaded, {})) turn();
}

bool MainMenuSceneManager::LoadSingleMenu(MainMenuScene page, Action whenLoaded) {
  const auto index = static_cast<size_t>(page);
  if (index >= PAGES.size()) return false;
  const std::string scene = PAGES[index];
  const bool isUnderWay = scene == _sceneToLoadLowMemory;
  if (isUnderWay || SceneController().IsSceneLoaded(scene)) {
    LogWrapper::LogWarning("MainMenuSceneManager::LoadSingleMenu() the scene \"" + scene + "\"" +
                           (isUnderWay ? " is currently loading" : " is already loaded"));
    return false;
  }
  _lastScene = page;
  _sceneToLoadLowMemory = scene;
  ComingSoonScreen::DefineWhereMissing(GetWorld(), scene);
  if (LoadingScreenManager::IsValid() && !LoadingScreenManager::Instance().IsLoadingScreenActive())
    _cover.emplace(GameState::CharacterSheet);
  Start(LoadAlone(scene, std::move(whenLoaded)));
  return true;
}

Engine::Routine MainMenuSceneManager::LoadAlone(std::string scene, Action whenLoaded) {
  if (!_pages.empty()) {
    UnloadAllLowMemoryScenes();
    co_await Engine::Until([this] { return _pages.empty(); });
    LowMemoryHandler::Instance().ReleaseResources();
    co_await Engine::Until([] { return !LowMemoryHandler::Instance().IsOperating(); });
  }
  const Engine::TaskSource<> source;
  SceneController().LoadSceneAsync(scene, Engine::LoadMode::Additive,
                                   [source](bool, const auto&) { source.SetResult(); });
  co_await source.GetTask();
  _sceneToLoadLowMemory.clear();
  if (whenLoaded) whenLoaded();
  _cover.reset();
  EventDelegate::OnLowMemorySceneInitialized();
}

void MainMenuSceneManager::UnloadAllLowMemoryScenes() {
  for (const Page& page : _pages) SceneController().UnloadScene(PAGES[static_cast<size_t>(page.Scene)]);
}

}  // namespace Zal
