// What a player should know before he steers the drone: a tip, or in his first games how much DNA there is to be
// had.
#pragma once
#include "engine/interface/text.h"

namespace Zal {

class LoadingScreenDrone : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_tipText", _tipText, Engine::OnSameObject{}); }

 private:
  void OnEnabled() override;
  Engine::Ref<Engine::Text> _tipText;
};

}  // namespace Zal
