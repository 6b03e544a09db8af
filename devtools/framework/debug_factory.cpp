#include "devtools/framework/debug_factory.h"

#include "core/developers/debug_options.h"
#include "core/logging/log_wrapper.h"
#include "engine/scene/template.h"
#include "events/debug_menu_events.h"
#include "features/rewards/reward_collect_controller.h"

namespace Zal {

void DefineDebugMenu(Engine::World& world, DebugMenuId menu, void (*show)(DebugMenu&),
                     const std::vector<GameState>& offeredIn) {
  if (DebugOptions::IsCheatEnabled()) world.Get<DebugMenus>().ById[menu] = {show, offeredIn};
}

void DebugFactory::OnEnabled() {
  _listeners.Add(EventDelegate::OpenDebugMenu, this, &DebugFactory::OnCreateMenu);
  _listeners.Add(EventDelegate::CloseDebugMenu, this, &DebugFactory::CloseDebugMenu);
  _listeners.Add(EventDelegate::ClickCloseDebugMenu, this, &DebugFactory::OnClickCloseDebugMenu);
  _listeners.Add(EventDelegate::BackDebugMenu, this, &DebugFactory::OnBackDebugMenu);
  // What a menu has brought the player is shown first.
  _listeners.Add(GetWorld().Scenes.Loaded, [this](const Engine::Scene& scene, Engine::LoadMode) {
    if (scene.Name() == RewardCollectController::SCENE_NAME) CloseDebugMenu();
  });
}

void DebugFactory::Open(DebugMenuId menu, const Engine::Ptr<Parameters>& arguments) {
  arguments->setParam(KEY_MENU_ID, menu);
  EventDelegate::FireOpenDebugMenu(arguments);
}

void DebugFactory::Tell(const std::string& message) {
  if (IsValid() && Instance().IsDebugMenuOpen()) Instance().Page().Tell(message);
}

void DebugFactory::OnCreateMenu(const Engine::Ptr<Parameters>& parameters) {
  const auto id = parameters->getParam(KEY_MENU_ID);
  const auto& menus = GetWorld().Get<DebugMenus>().ById;
  const auto menu = menus.find(id);
  if (menu == menus.end()) return LogWrapper::LogError("There is no menu " + std::string(NameOf(id)) + ".");
  // The list of all menus is where every way back ends.
  const bool isWayBack = parameters->getParam(IS_PREVIOUS_MENU);
  if (id != DebugMenuId::Cheat && !isWayBack) _previous.push_back(_current);
  _current = id;
  if (!_page) {
    _page = Engine::Instantiate(Engine::Template<DebugMenuPage>());
    GetWorld().Scenes.KeepAcrossScenes(_page->Owner());
  }
  _page->Open(std::string(NameOf(id)), menu->second.Show, parameters,
              isWayBack ? DebugMenuPage::Begin::WhereLeft : DebugMenuPage::Begin::AtTop);
}

void DebugFactory::CloseDebugMenu() {
  if (_page) _page->Close();
}

void DebugFactory::OnClickCloseDebugMenu() {
  _previous.clear();
  _current = DebugMenuId::Cheat;
  CloseDebugMenu();
}

// A menu that was opened for a creature hands it on.
void DebugFactory::OnBackDebugMenu() {
  if (_previous.empty()) return OnClickCloseDebugMenu();
  const auto arguments = Engine::New<Parameters>(_page->Arguments());
  arguments->setParam(IS_PREVIOUS_MENU, true);
  const DebugMenuId previous = _previous.back();
  _previous.pop_back();
  Open(previous, arguments);
}

void DebugFactory::ToggleDebugMenuButtonsVisibility() {
  _areButtonsVisible = !_areButtonsVisible;
  EventDelegate::FireToggleDebugMenuButtonsVisibility(_areButtonsVisible);
}

}  // namespace Zal
