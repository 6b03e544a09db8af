// The pages of the main menu are scenes of their own, beside the menu's scene: this loads them, and shows the
// one that the player has turned to. On devices with little memory, only that one is loaded.
//
// A feature brings its page with one line in its setup.cpp. A page that no feature has brought tells the
// player so.
//
//   DefineScene<SocialPage>(world, MainMenuSceneManager::GUILD_SCENE_NAME);
//
// Main thread only.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/singleton/component_singleton.h"
#include "events/main_menu_scene.h"
#include "ui/shell/input_block.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

class MainMenuSceneManager : public ComponentSingleton<MainMenuSceneManager> {
 public:
  // --- The pages, from left to right
  static constexpr const char* SHOP_SCENE_NAME = "Shop";
  static constexpr const char* ROSTER_SCENE_NAME = "Roster";
  static constexpr const char* MAP_SCENE_NAME = "Map";
  static constexpr const char* BATTLE_SCENE_NAME = "Battle";
  static constexpr const char* GUILD_SCENE_NAME = "Guild";

  // --- Scenes that take the place of the pages while they are loaded
  static bool IsCharacterSheet(std::string_view scene);
  static bool IsFusion(std::string_view scene);
  static bool IsArenaInfo(std::string_view scene) { return scene == "ArenaInfo"; }

  using Action = std::function<void()>;
  // Calls back when all pages are there. One that can't be loaded is logged, and left out.
  void LoadAllMenus(Action whenLoaded);
  // For devices with little memory: loads a page instead of the one that is there. Answers false, and doesn't
  // call back, when it is there or under way already.
  bool LoadSingleMenu(MainMenuScene page, Action whenLoaded);
  void UnloadAllLowMemoryScenes();

  MainMenuScene CurrentPage() const { return _lastScene; }
  bool IsInSingleSceneMode() const { return _isInSingleSceneMode; }
  // False during a turn. Others are ignored then, unless its page is still being loaded.
  bool CanSwitchIndex() const { return _canSwitchIndex; }

 private:
  // What is shown of a page while it is the current one.
  struct Page {
    MainMenuScene Scene;
    std::vector<Engine::Ref<Engine::SceneObject>> Roots;
  };

  void OnCreated() override;
  void OnEnabled() override;
  void OnShutDown() override { AllowTurns(); }

  void OnSceneLoaded(const Engine::Scene& scene);
  void OnSceneUnloaded(const std::string& scene);
  void OnPageLoaded(MainMenuScene page, const Engine::Scene& scene);
  void ShowCurrentPage();

  void SnapToElement(int32_t index, const std::string& entryPointName);
  void TurnTo(MainMenuScene page, bool isSwitched, const std::string& entryPointName);
  bool IsAlone(MainMenuScene page) const;
  Engine::Routine TurnOnceLoaded();
  void TellWhenMapIsOld();
  Engine::Routine EndTurn(MainMenuScene page, bool isSwitched, std::string entryPointName);
  Engine::Routine LoadAlone(std::string scene, Action whenLoaded);
  void BeginTurn();
  void AllowTurns();

  std::vector<Page> _pages;
  std::vector<std::string> _coveredBy;  // the loaded scenes that take the place of the pages
  MainMenuScene _lastScene = MainMenuScene::Radar;
  double _mapIsOldAt = 0;
  bool _canSwitchIndex = true;
  InputBlock _wait;  // until the page is turned
  Engine::RoutineHandle _turn;

  bool _isInSingleSceneMode = false;
  std::string _sceneToLoadLowMemory;  // empty when none is under way
  Action _turnOnceLoaded;             // the last one that waits for its page
  std::optional<LoadingCover> _cover;
};

}  // namespace Zal
