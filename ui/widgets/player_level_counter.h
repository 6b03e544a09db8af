// The player's level.
#pragma once
#include "commands/forward.h"
#include "engine/interface/text.h"

namespace Zal {

class PlayerLevelCounter : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void ShowLevel();

  Engine::Ref<Engine::Text> _textCompo;
  Engine::Listeners _listeners;
};

}  // namespace Zal
