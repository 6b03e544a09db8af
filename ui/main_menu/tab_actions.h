// What a tap on a tab of the bottom bar may lead to instead of its page, such as opening a part of the game that is still
// closed. Features say so in their setup.cpp:
//
//   DefineTabAction<LockedBattleConditionalAction>(world, MainMenuIndexes::BATTLE_INDEX);
#pragma once
#include <functional>
#include <vector>

#include "engine/scene/world.h"
#include "ui/widgets/conditional_action.h"

namespace Zal {

struct TabActions {
  struct Action {
    int32_t Tab;
    std::function<void(Engine::SceneObject& tab)> AddTo;
  };
  std::vector<Action> All;
};

template <class T>
void DefineTabAction(Engine::World& world, int32_t tab) {
  world.Get<TabActions>().All.push_back({tab, [](Engine::SceneObject& owner) { owner.Add<T>(); }});
}

}  // namespace Zal
