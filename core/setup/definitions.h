// How a folder's setup defines managers and scenes. Popups are defined by ui/popups/popup_templates.h, commands by
// commands/framework/define_command.h.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Zal {

// Adds a component that is there once and in every scene, an object of its own. The game adds them all when it
// starts.
struct Managers {
  std::vector<std::function<void(Engine::World&)>> Add;
};
template <class T>
void DefineManager(Engine::World& world) {
  world.Get<Managers>().Add.push_back([](Engine::World& started) {
    started.Scenes.KeepAcrossScenes(Engine::Instantiate(Engine::Template<T>()).Owner());
  });
}

// A scene that holds these screens, each made from its fields.
template <class... Screens>
void DefineScene(Engine::World& world, const std::string& name) {
  world.Scenes.Define(name, [](Engine::Scene&) { (Engine::Instantiate(Engine::Template<Screens>()), ...); });
}

}  // namespace Zal
