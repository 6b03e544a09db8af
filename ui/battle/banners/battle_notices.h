// What the game tells the player over the field for a moment: to pick a creature, and that the battle soon ends by itself.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

// A line on a plate. Subclasses say when it is shown.
class BattleNotice : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void Show(const std::string& text);
  void Hide() { _plate->SetActive(false); }

 private:
  Engine::Ref<Engine::SceneObject> _plate;
  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<Engine::Text> _text;
};

// For a player who is slow to choose who comes next.
class ChooseADino : public BattleNotice {
  void OnEnabled() override;
  bool _needToChooseUnit = true;
};

// Counts the last turns of a battle that has a limit.
class TurnBanner : public BattleNotice {
  void OnEnabled() override;
  void ShowTurnsLeft();
};

}  // namespace Zal
