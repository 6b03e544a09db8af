// The player's level. Whoever lets experience fly to it holds it back meanwhile.
#pragma once
#include "commands/forward.h"
#include "engine/interface/text.h"

namespace Zal {

class PlayerLevelCounter : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  void SetLevel(int32_t level) { _textCompo->SetText(std::to_string(level)); }
  // A new level isn't shown until ShowLevel.
  void HoldBack() { _isHeldBack = true; }
  void ShowLevel();
  Engine::Text& Text() const { return *_textCompo; }

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::Text> _textCompo;
  bool _isHeldBack = false;
};

}  // namespace Zal
