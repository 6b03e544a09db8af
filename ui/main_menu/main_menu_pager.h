// The pages of the main menu lie in a strip, from left to right as MainMenuIndexes says, and the screen shows
// one of them. Whoever turns to another page says for analytics what brought the player there:
//
//   ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::STORE_INDEX, "top_bar_coins");
//
// Every turn is told by EventDelegate::SnapToElement: MainMenuSceneManager then shows the page, and the bottom
// bar lights its tab.
#pragma once
#include <string>

#include "core/singleton/component_singleton.h"
#include "engine/interface/scroll_view.h"
#include "events/main_menu_scene.h"

namespace Zal {

class ScrollRectSnap : public ComponentSingleton<ScrollRectSnap> {
 public:
  // Nobody says this.
  static constexpr const char* STR_ENTRYPOINTNAME_FORSTART = "ScrollRectSnapStart";
  // What brings the player to the first page.
  static constexpr const char* ENTRY_POINT_GO_TO_START_SCREEN = "GoToStartScreen";
  // The main menu opens on another page than the first. What is open by then was opened for the player, and stays.
  static constexpr const char* ENTRY_POINT_ARRIVAL = "Arrival";
  static constexpr int32_t PAGE_COUNT = 5;

  // A page that there isn't is logged, and changes nothing.
  void GoToScreen(int32_t index, const std::string& entryPointName);
  // The tab of a page was tapped. The map's tab, tapped on the map, turns the map.
  void TriggerToggle(int32_t index);
  // Without a way there.
  void GoToStartScreen();

  int32_t CurrentScreen() const { return _currentScreen; }
  // False while there is no main menu.
  static bool IsAt(int32_t index) { return IsValid() && Instance().CurrentScreen() == index; }
  // Where the strip is on its way, in pages from the left.
  float Place() const { return _place; }

  // The player has swiped to a page. Its tab decides, as if it had been tapped.
  Engine::Event<int32_t> Swiped;

 private:
  void OnCreated() override;
  void OnFirstFrame() override;
  void OnFrame() override;

  int32_t _startingScreen = static_cast<int32_t>(MainMenuScene::Radar);
  int32_t _currentScreen = static_cast<int32_t>(MainMenuScene::Radar);
  float _place = static_cast<float>(MainMenuScene::Radar);
  bool _hasStarted = false;  // no page can be turned before
};

// Lies on the screens of a page, and turns to the next page when the player swipes over what takes no drags
// itself. A ScrollRectNested within passes its sideways drags on to it.
class PageSwipe : public Engine::ScrollView {
 public:
  void OnPotentialDrag(const Engine::PointerEvent&) override {}
  void OnBeginDrag(const Engine::PointerEvent&) override {}
  void OnDrag(const Engine::PointerEvent&) override {}
  void OnEndDrag(const Engine::PointerEvent& event) override;
  bool WantsScroll() const override { return false; }

 private:
  void OnLateFrame() override {}
};

}  // namespace Zal
