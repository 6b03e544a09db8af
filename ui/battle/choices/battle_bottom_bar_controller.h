// What the player does at the lower edge of a battle: he chooses an ability, a creature to swap in, or the next one after a
// fall, and a line above it says what is awaited. BottomHudViewModeChanged tells the others.
#pragma once
#include "engine/interface/canvas_group.h"
#include "engine/interface/text.h"
#include "ui/battle/choices/ability_selection_controller.h"
#include "ui/battle/choices/confirm_turn_button_controller.h"
#include "ui/battle/choices/swap_panel_controller.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class BattleBottomBarController : public Engine::Component {
 public:
  static constexpr float HEIGHT = 640;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // It gives way to the field while nothing is to be chosen, also before the first choice.
  void Show();
  void Hide();

  BottomHudViewMode CurrentViewMode() const { return _viewMode; }
  void UpdateViewMode(BottomHudViewMode mode);

  AbilitySelectionController& Abilities() const { return *_abilities; }
  SwapPanelController& SwapPanel() const { return *_swapPanel; }
  // What the player should do, or what he waits for.
  void SetPrompt(const std::string& text) { _prompt->SetText(text); }
  // Says that all creatures of the player have fallen while his allies fight on.
  void ShowDeathBanner(bool isShown);

 private:
  void OnEnabled() override;
  void OnDisabled() override { _openSelection = {}; }
  void OnFrame() override;

  Engine::Ref<Engine::CanvasGroup> _look;
  Engine::Ref<Engine::GradientImage> _ground;
  Engine::Ref<Engine::Text> _prompt;
  Engine::Ref<SwapPanelController> _swapPanel;
  Engine::Ref<AbilitySelectionController> _abilities;
  Engine::Ref<ConfirmTurnButtonController> _confirmTurn;
  Engine::Ref<Engine::Text> _deathBanner;
  BottomHudViewMode _viewMode = BottomHudViewMode::Normal;
  OpenPanel _openSelection;  // of a creature to swap in
};

}  // namespace Zal
