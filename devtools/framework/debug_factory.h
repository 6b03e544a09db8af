// Opens, closes and goes back between the developers' menus. In players' clients there is none. A menu is a function that
// lists its entries (debug_menu.h), and a folder makes it known in its setup.cpp, with the parts of the game in which it
// is offered:
//
//   DefineDebugMenu(world, DebugMenuId::Profile, &ShowProfile, {GameState::MainMenu});
#pragma once
#include <map>
#include <vector>

#include "core/params/parameter_key.h"
#include "core/singleton/component_singleton.h"
#include "data/records/forward.h"
#include "devtools/framework/debug_menu_id.h"
#include "devtools/framework/debug_menu_page.h"
#include "engine/core/ptr.h"
#include "events/game_state.h"

namespace Zal {

struct DebugMenus {
  struct Menu {
    void (*Show)(DebugMenu&);
    std::vector<GameState> OfferedIn;
  };
  std::map<DebugMenuId, Menu> ById;
};
// Nothing in players' clients.
void DefineDebugMenu(Engine::World& world, DebugMenuId menu, void (*show)(DebugMenu&),
                     const std::vector<GameState>& offeredIn = {GameState::MainMenu});

class DebugFactory : public ComponentSingleton<DebugFactory> {
 public:
  // Of the events that open a menu. Whatever else they carry is for the menu.
  static constexpr Key<DebugMenuId> KEY_MENU_ID = "MenuId";
  static constexpr Key<bool> IS_PREVIOUS_MENU = "IsPreviousMenu";  // the way back
  static constexpr Key<Engine::Ptr<CreatureStaticData>> INITIAL_CREATURE_DATA = "InitialCreatureData";

  static void Open(DebugMenuId menu, const Engine::Ptr<Parameters>& arguments = Engine::New<Parameters>());
  bool IsDebugMenuOpen() const { return _page && _page->Owner().IsActive(); }
  void CloseDebugMenu();
  DebugMenuPage& Page() const { return *_page; }
  // In the open menu; to nobody when it was closed meanwhile.
  static void Tell(const std::string& message);

  // The buttons that open the menus, on every screen.
  bool AreDebugMenuButtonsVisible() const { return _areButtonsVisible; }
  void ToggleDebugMenuButtonsVisibility();

 private:
  void OnEnabled() override;
  void OnCreateMenu(const Engine::Ptr<Parameters>& parameters);
  void OnClickCloseDebugMenu();
  void OnBackDebugMenu();

  Engine::Ref<DebugMenuPage> _page;
  std::vector<DebugMenuId> _previous;
  DebugMenuId _current = DebugMenuId::Cheat;
  bool _areButtonsVisible = false;
};

}  // namespace Zal
