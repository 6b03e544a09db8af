#include "ui/main_menu/main_menu_screen.h"

#include "engine/scene/template.h"
#include "ui/main_menu/background_music.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/main_menu/screen_sequence_controller.h"
#include "ui/main_menu/unfinished_work.h"

namespace Zal {

void MainMenuScreen::BuildScene(Engine::Scene& scene) {
  Engine::SceneObject& root = scene.AddRoot("Root");
  root.Add<MainMenuScreen>();
  root.Add<ScrollRectSnap>();
  root.Add<ScreenSequenceController>();
  root.Add<MainMenuSceneManager>();
  root.Add<BackgroundMusic>();
  root.Add<UnfinishedWork>();
  Engine::Instantiate(Engine::Template<TopCanvas>(), &root);
  Engine::Instantiate(Engine::Template<BottomCanvas>(), &root);
  Engine::Instantiate(Engine::Template<MapButtons>(), &root);
}

void TopCanvas::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("TopHudBar", _bar);
}

void BottomCanvas::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("BottomBar", _bar);
}

}  // namespace Zal
