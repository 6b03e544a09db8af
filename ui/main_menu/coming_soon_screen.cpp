#include "ui/main_menu/coming_soon_screen.h"

#include <algorithm>

#include "core/setup/definitions.h"
#include "core/util/localize.h"
#include "engine/rendering/sprite.h"
#include "map/town/town_view.h"
#include "ui/main_menu/main_menu_scene_manager.h"

namespace Zal {

namespace {

std::string KeyOf(const std::string& beginning, std::string page) {
  std::ranges::transform(page, page.begin(), [](char letter) { return char(std::toupper(letter)); });
  return beginning + page;
}

}  // namespace

std::string ComingSoonScreen::TitleOf(const std::string& page) { return KeyOf("IDS_MENU_TAB_", page); }

void ComingSoonScreen::DefineWhereMissing(Engine::World& world, const std::string& page) {
  if (world.Scenes.IsDefined(page)) return;
  if (page == MainMenuSceneManager::MAP_SCENE_NAME) return DefineScene<TownView, TownSwipes>(world, page);
  world.Scenes.Define(page, [page](Engine::Scene&) {
    Engine::Instantiate(Engine::Template<ComingSoonScreen>())._page = page;
  });
}

void ComingSoonScreen::Describe(Engine::Fields& fields) {
  fields("_page", _page);
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_message", _message);
}

void ComingSoonScreen::OnEnabled() {
  _title->SetText(Localize(TitleOf(_page)));
  _picture->Sprite = Engine::New<Engine::Sprite>(_page);
  _message->SetText(Localize(KeyOf("IDS_COMING_SOON_", _page)));
}

void TownSwipes::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
}

void TownSwipes::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("HudBack");
  _background->SetAlpha(0);
}

}  // namespace Zal
