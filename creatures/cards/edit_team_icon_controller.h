// The card with which a team is edited in a popup: it is in the team or could join it, and may be barred from
// that. The popup moves the cards; it tells each what was chosen and what changed places.
#pragma once
#include "creatures/cards/base_icon_controller.h"

namespace Zal {

class EditTeamIconController : public BaseIconController {
 public:
  enum class IconControllerState { Enabled, Disabled, DisabledInSanctuary, DisabledTeamRule };

  // Entries of the bag, besides those of IconStateBase.
  static constexpr const char* STATE_PARAM = "State";                  // an IconControllerState
  static constexpr const char* TEAM_RULE_ICON_PARAM = "TeamRuleIcon";  // the sprite of the rule that bars it
  static constexpr const char* IS_IN_TEAM = "IsInTeam";
  static constexpr float FadeAmount = 0.4f;

  void ArrangeTemplate() override;
  using BaseIconController::Initialize;
  void Initialize(const Species& data, const Bag& parameters) override;

  std::function<void(const Species&)> OnSelected;

  void SetState(IconControllerState state, const Bag& parameters);
  IconControllerState GetState() const { return _state; }
  bool IsTournamentLevel() const;

  // The line below the portrait: the name, or the stat by which the cards are sorted, with boosts or without.
  void UpdateVisual(RosterSortingType sortingType, bool showAEPs, bool isFilterEnabled);

  // --- Steps of a swap. Cards in the team and others follow them differently.
  void OnTeamSelected(const Species& creature, bool isInTeam);
  void OnCancelSelected(const Species& creature, bool isInTeam);
  void OnProcessSwap(const Species& leaving, const Species& joining, bool isInTeam);
  void OnEndSwap(bool isInTeam) { SetFade(isInTeam ? 1 : FadeAmount); }
  void SetFade(float amount) { _card->Group->Alpha = amount; }
  void ScaleUp() { _card->Scaler->ScaleUp(); }
  void ScaleDown();

 private:
  void OnButtonClicked();
  void OnHeld();
  void ShowStat(RosterSortingType sortingType, bool showAEPs);
  int32_t LevelInMatch(const Creature& creature) const;

  IconControllerState _state = IconControllerState::Enabled;
  Engine::Ptr<Creature> _creature;  // the player's, if he owns the species
  int32_t _inTeamMilestoneLevel = -1;
  bool _isInTeam = false;
};

}  // namespace Zal
