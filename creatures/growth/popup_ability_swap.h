// For an ability that takes the place of one of the creature's own: names them, explains each with a tap, and lets the player
// choose which one gives way, also later on. The first one stays, so that the creature can always do something.
#pragma once
#include "creatures/growth/growth_cell.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupAbilitySwap : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupAbilitySwap";
  // Its place among the creature's abilities, from 1 on.
  using Chosen = std::function<void(int32_t place)>;

  static void Open(const Creature& creature, const std::string& newAbility, Chosen whenChosen);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  static constexpr size_t MOST = 4;  // besides the first one
  static constexpr Key<std::string> CREATURE = "creature", ABILITY = "ability";
  static constexpr Key<Chosen> CHOSEN = "chosen";

  Ref<Text> _title, _message;
  Ref<Engine::SceneObject> _abilities;
  std::vector<Ref<Button>> _choices;
  Ref<Button> _closeButton;
};

}  // namespace Zal
