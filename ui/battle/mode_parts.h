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
    std::function<bool(const GameModeSettings&)> IsPartOf;
    std::function<void(Engine::SceneObject& interface)> Add;
  };
  std::vector<Part> All;
};

template <class T>
void DefineBattlePart(Engine::World& world, std::function<bool(const GameModeSettings&)> isPartOf) {
  world.Get<BattleModeParts>().All.push_back({std::move(isPartOf), [](Engine::SceneObject& interface) {
                                                Engine::Instantiate(Engine::Template<T>(), &interface);
                                              }});
}

}  // namespace Zal
