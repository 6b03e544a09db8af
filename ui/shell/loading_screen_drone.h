// What a player should know before he steers the drone: a tip, in his first games how much DNA there is to be had, or
// what a hunt on a trial isle is for.
#pragma once
#include "engine/interface/text.h"

namespace Zal {

// A line each. Whoever begins a hunt says them here.
struct HuntGoals {
  std::string Text;
};

class LoadingScreenDrone : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_tipText", _tipText, Engine::OnSameObject{}); }
  // The one or the other, each time that the way there is shown.
  void ShowTip();
  void ShowGoals();

 private:
  Engine::Ref<Engine::Text> _tipText;
};

}  // namespace Zal
