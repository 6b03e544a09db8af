// The screen on which rewards are shown, alone or together. A tap anywhere is the player's "go on", which anybody
// hears as EventDelegate::RewardAction.
#pragma once
#include "creatures/cards/card_icons.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/pointer_event.h"
#include "engine/scene/template.h"
#include "features/rewards/reward_board.h"
#include "features/rewards/reward_view.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class RewardCollectView : public Engine::Component, public Engine::ClickHandler {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  RewardView& CreateReward(const Reward& reward, RewardOrigin origin);
  RewardBoard& CreateBoard(const Reward::Rewards& rewards, RewardOrigin origin);
  // How many screens there are still to see, with this one; none hides the number.
  void ShowRemaining(std::optional<size_t> count);
  // The player has met it for the first time: what it is, and whether he can create it.
  void ShowNewCreature(const Creature& creature);
  void HideNewCreature();
  // What the player is asked to do with a tap, a localisation key; none asks for nothing.
  void Invite(const std::string& whatTo);
  // The whole screen is bright for a moment.
  void Flash(const Engine::Colour& colour);
  // Also above the one from which the player has collected it.
  void RiseAbovePopups();

  // Where a collected reward flies: to the part of the game in which the player finds it.
  Engine::Vector3 TargetOf(const Reward& reward) const;

  void OnPointerClick(const Engine::PointerEvent& event) override;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<Engine::Text> _newCreatureTitle;
  Engine::Ref<CreatureClassIcon> _classIcon;
  Engine::Ref<Engine::Text> _className;
  Engine::Ref<Engine::Text> _remainingCount;
  Engine::Ref<Engine::Button> _continueButton;
  Engine::Ref<Engine::GradientImage> _flash;
  Engine::Template<RewardView> _reward;
  Engine::Template<RewardBoard> _board;
  Engine::Colour _ground = Engine::Hex(0x2C5684);  // which that of the screen turns into
};

}  // namespace Zal
