// What folders add to the interface of some modes' battles, each an object of its own over the field. The folder's setup.cpp
// says so:
//
//   DefineBattlePart<RaidVoteController>(world, &GameModeSettings::IsGiveUpVoteAllowed);
#pragma once
#include <functional>
#include <vector>

#include "battle/model/game_mode_settings.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Zal {

struct BattleModeParts {
  struct Part {
    bool (GameModeSettings::*IsPartOf)() const;
    std::function<void(Engine::SceneObject& interface)> Add;
  };
  std::vector<Part> All;
};

template <class T>
void DefineBattlePart(Engine::World& world, bool (GameModeSettings::*isPartOf)() const) {
  world.Get<BattleModeParts>().All.push_back({isPartOf, [](Engine::SceneObject& interface) {
                                                Engine::Instantiate(Engine::Template<T>(), &interface);
                                              }});
}

}  // namespace Zal
