#include "devtools/automation/finger.h"

#include "base/toolbox/scene_extensions.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/selectable.h"
#include "engine/interface/tap.h"
#include "engine/scene/world.h"
#include "features/tutorials/dialogs/popup_tutorial_dialog.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr double GLANCE = 0.1;  // seconds between two looks

Engine::Ref<Engine::SceneObject> FindScreen(const std::string& name) {
  const auto popup = PopupManager::IsValid() ? PopupManager::Instance().GetPopupById(name) : nullptr;
  return popup ? popup : Engine::World::Current().FindObject(name);
}

Engine::Ref<Engine::Selectable> FindPart(const Engine::Ref<Engine::SceneObject>& screen,
                                         const std::string& name) {
  const auto part = screen ? Orvex::FindObject(*screen, name) : nullptr;
  return part ? part->GetBelow<Engine::Selectable>() : nullptr;
}

}  // namespace

void Finger::Listen() {
  const auto dialog = Engine::World::Current().Find<PopupTutorialDialog>();
  if (dialog && dialog->Sibling<Engine::CanvasGroup>().BlocksRaycasts)
    Engine::Tap(Engine::Vector2(540, 1300));
}

Engine::Routine Finger::Tap(Engine::Ref<Engine::Component> target) {
  std::string& obstacle = Engine::World::Current().Get<Finger>().Obstacle;
  while (!(obstacle = Engine::WhatBlocksTap(*target)).empty()) {
    obstacle = target->Path() + ": " + obstacle;
    Listen();
    co_await Engine::UnscaledSeconds(GLANCE);
  }
  Engine::Tap(*target);
  co_await Engine::NextFrame();
}

Engine::Routine Finger::TapPart(Engine::Ref<Engine::Component> screen, std::string name) {
  std::string& obstacle = Engine::World::Current().Get<Finger>().Obstacle;
  Engine::Ref<Engine::Selectable> part;
  while (!(part = FindPart(screen->Owner(), name))) {
    obstacle = screen->Path() + " shows no " + name;
    co_await Engine::UnscaledSeconds(GLANCE);
  }
  co_await Tap(part);
}

Engine::Routine Finger::TapOn(std::string screen, std::string name) {
  std::string& obstacle = Engine::World::Current().Get<Finger>().Obstacle;
  Engine::Ref<Engine::Selectable> part;
  while (!(part = FindPart(FindScreen(screen), name))) {
    obstacle = FindScreen(screen) ? screen + " shows no " + name : "there is no " + screen;
    co_await Engine::UnscaledSeconds(GLANCE);
  }
  co_await Tap(part);
}

}  // namespace Zal
