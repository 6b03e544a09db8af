// What the player is asked while he spends a creature's stat tokens.
#pragma once
#include "commands/creatures/creature.h"
#include "data/records/resources/resource_cost.h"
#include "engine/interface/toggle.h"
#include "ui/popups/popup.h"

namespace Zal {

// A question with a button that says yes; the close button and the back button say no.
class StatQuestion : public Popup {
 public:
  void Describe(Fields& fields) override;

 protected:
  void Ask(const std::string& titleKey, const std::string& messageKey, const std::string& cost = "");
  // Either action may be none.
  void OnAnswer(Action yes, Action no = nullptr);
  void OnRefusal(const Action& no);

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Text> _costText;
  Ref<Button> _confirmButton;
  Ref<Button> _closeButton;
};

// A question that the player needn't be asked again.
class StatQuestionOnce : public StatQuestion {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  // Keeps the player's wish under a name of DontShowAgainCache.
  void RememberWish(std::string_view name) const;

 private:
  Ref<Engine::Toggle> _dontShowAgainToggle;
};

// Changes that aren't confirmed would be lost. Yes raises EventDelegate::LeaveStatIncreaseScreen.
class PopupLeaveStatIncrease : public StatQuestionOnce {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLeaveStatIncrease";

 protected:
  void OnEnabled() override;
};

// Takes all tokens back, at a price.
class PopupResetAllStatConfirm : public StatQuestion {
 public:
  static constexpr std::string_view POPUP_ID = "PopupResetALLStat";

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
};

// Spreads all free tokens anew, in place of the changes that wait.
class PopupAutoAssignAssignedPointsConfirm : public StatQuestion {
 public:
  static constexpr std::string_view POPUP_ID = "PopupAutoAssignAssignedPointsConfirm";

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
};

// Takes back what was confirmed before, at a price, so that it can be spread anew. Stays until that is done.
class PopupAutoAssignLockedConfirm : public StatQuestion {
 public:
  static constexpr std::string_view POPUP_ID = "PopupAutoAssignLockedConfirm";

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void Reset(const Creature& creature, const std::vector<Ptr<ResourceCost>>& costs);
};

// The server is to spend the tokens of future levels, or no longer.
class PopupToggleAutoAssignConfirm : public StatQuestionOnce {
 public:
  static constexpr std::string_view POPUP_ID = "PopupToggleAutoAssignConfirm";
  static constexpr Key<bool> AUTO_ASSIGN_ON = "auto_assign_on";

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
};

struct StatQuestionParameters {
  static constexpr Key<std::string> CREATURE_ID = "cuid";  // the species' GUID
  static constexpr Key<Ptr<Creature>> CREATURE = "c";
  static constexpr Key<std::vector<Ptr<ResourceCost>>> RESET_COST = "rac";
  static constexpr Key<std::string> RESET_COST_TEXT = "racs";
  static constexpr Key<Callback<>> CONFIRM = "confirm_callback", CANCEL = "cancel_callback";
};

// Sends the creature's tokens back to the player, and locks the interface until the answer.
void ResetCreatureStats(const std::string& creatureId, bool isForAutoAssign);

}  // namespace Zal
