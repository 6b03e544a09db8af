// What features show over a tab of the bottom bar, such as a timer. Their setup.cpp says so:
//
//   DefineOverTab<BattleIncubatorTimer>(world, MainMenuIndexes::BATTLE_INDEX);
#pragma once
#include <functional>
#include <vector>

#include "engine/interface/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Zal {

struct OverTabs {
  struct Part {
    int32_t Tab;
    std::function<Engine::RectTransform&(Engine::SceneObject& bar)> AddTo;
  };
  std::vector<Part> All;
};

template <class T>
void DefineOverTab(Engine::World& world, int32_t tab) {
  world.Get<OverTabs>().All.push_back({tab, [](Engine::SceneObject& bar) -> Engine::RectTransform& {
                                         return Engine::RectOf(
                                             Engine::Instantiate(Engine::Template<T>(), &bar));
                                       }});
}

}  // namespace Zal
