// Where the player spends a creature's stat tokens. His changes wait until he confirms them all at once; he can also have
// the tokens spread evenly, take all of them back at a price, and leave future ones to the server.
#pragma once
#include "creatures/sheet/parts/creature_stat_bar_and_icon_controller.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/toggle.h"
#include "ui/popups/popup.h"
#include "ui/shell/input_block.h"

namespace Zal {

class PopupCreatureStatDistribution : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCreatureStatDistribution";
  static constexpr const char* BLOCKER_ID = "stat distribution track";  // of the bottom bar

  // Takes the species' GUID as "cuid". Without an owned creature that earns tokens, the log says so.
  static void OpenPopup(const Ptr<Parameters>& parameters);
  static void OpenFor(const Creature& creature);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  std::vector<Ptr<ResourceCost>> ResetCost() const;
  void Refresh();
  void ShowAutoAssign();
  Engine::Routine UnlockWhenShown(void (*tellEnd)());

  void Confirm();
  void AskForReset();
  void Spread();
  void SpreadAnew();
  void ToggleAutoAssign();
  void SetAutoAssign(bool isOn);
  void TakeOver(const std::string& creatureId);
  void OnConfirmed(const std::string& creatureId);
  void OnReset(const std::string& creatureId);
  void AskToLeave();
  void Leave();

  Ref<Text> _creatureName;
  Ref<Text> _creatureLevel;
  Ref<Text> _availablePoints;
  Ref<Text> _information;
  Ref<Engine::HorizontalLayoutGroup> _graph;
  std::vector<Ref<CreatureStatBarAndIconController>> _bars;
  Ref<Engine::Toggle> _autoAssignToggle;
  Ref<Button> _autoAssignButton;
  Ref<Button> _resetButton;
  Ref<Button> _confirmButton;
  Ref<Button> _infoButton;
  Ref<Button> _closeButton;

  std::optional<StatDistribution> _distribution;
  bool _hasSpread = false;
  InputBlock _wait;  // for the server, and until the answer can be seen
  Engine::RoutineHandle _unlocking;
};

}  // namespace Zal
