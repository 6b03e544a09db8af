#include "ui/main_menu/coming_soon_screen.h"

#include <algorithm>

#include "core/util/localize.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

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

}  // namespace Zal
