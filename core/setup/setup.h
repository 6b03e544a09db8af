// What the game has from a folder: its popups, scenes, managers and commands. The folder says so in its own
// setup.cpp, so that no other file needs to list it:
//
//   const Setup REWARDS([](Engine::World& world) {
//     DefinePopup<PopupReward>(world);
//     DefineManager<RewardManager>(world);
//   });
//
// A setup only makes things known. What it defines begins to live when the game asks for it, so that tests can
// run all setups, too.
#pragma once

namespace Engine {
class World;
}

namespace Zal {

class Setup {
 public:
  using Function = void (*)(Engine::World&);
  // Only for constants. They are part of every program that uses their folder.
  explicit Setup(Function define);

  // In no particular order.
  static void RunAll(Engine::World& world);
};

}  // namespace Zal
