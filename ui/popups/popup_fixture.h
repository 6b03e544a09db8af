// What tests of popups stand on: a world with a popup manager, and ways to use what is open as a player does.
//
//   class GiftPopupsTest : public PopupFixture {};
//
//   TEST_F(GiftPopupsTest, TheGiftIsTakenOnce) {
//     _popups.Show(PopupGift::POPUP_ID, parameters);
//     Tap("_takeButton");
//
// With PICTURES=FOLDER in its environment, a test leaves pictures of what it sees there.
#pragma once
#include <cstdlib>
#include <gtest/gtest.h>

#include "base/toolbox/scene_extensions.h"
#include "core/setup/setup.h"
#include "engine/interface/button.h"
#include "engine/interface/tap.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "ui/popups/english_pictures.h"
#include "ui/popups/popup_manager.h"
#include "ui/popups/read_labels.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

class PopupFixture : public testing::Test {
 protected:
  PopupFixture() { Setup::RunAll(_world); }

  // Taps what is called so on the popup that was opened last.
  void Tap(std::string_view name) {
    SeePopup();
    Engine::Tap(*Part(name).Get<Engine::Button>());
  }
  // What a text or a button says there; empty when it isn't shown.
  std::string TextOf(std::string_view name) {
    const auto text = Part(name).GetBelow<Engine::Text>();
    return text ? text->GetText() : "";
  }
  void SeePopup() {
    _world.Step();
    ReadLabels(_world);
    const Engine::Ref<Engine::SceneObject> popup = _popups.GetLastPopupOpened();
    if (std::getenv("PICTURES") && popup) {
      _world.Step(8, 0.04f);  // until it has grown in
      EnglishPictures::Save(_world, popup->Name());
    }
  }

  Engine::World _world;
  UIManager& _interface = _world.AddObject("Interface").Add<UIManager>();
  PopupManager& _popups = _world.AddObject("Popups").Add<PopupManager>();

 private:
  Engine::SceneObject& Part(std::string_view name) {
    return *Orvex::FindObject(*_popups.GetLastPopupOpened(), name);
  }
};

}  // namespace Zal
