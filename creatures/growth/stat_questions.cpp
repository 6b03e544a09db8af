/*
 * Holds the questions asked while stat tokens are spent, and the request that takes the tokens
 * back. The base class fills in the texts and ties yes to the confirm button and no to both the
 * close and the back button. Each question then sets its own texts and actions, mostly callbacks
 * that the opener passed in. The question about locked tokens differs: it stays open until the
 * event that ends the reset arrives.
 */
#include "creatures/growth/stat_questions.h"

#include "commands/framework/ask.h"
#include "commands/roster/stat_points.h"
#include "core/params/callback.h"
#include "core/prefs/dont_show_again_cache.h"
#include "core/util/localize.h"
#include "creatures/growth/up_sale.h"
#include "events/creature_sheet_events.h"
#include "events/shell_events.h"

namespace Zal {

using Keys = StatQuestionParameters;

void ResetCreatureStats(const std::string& creatureId, bool isForAutoAssign) {
  // Raised before the request goes out, so that the interface is locked by the time an answer can
  // come.
  EventDelegate::FireSetCreatureStatLevels();
  ResetCreatureStatsLevels_Request request;
  request.CreatureUniqueID = creatureId;
  request.IsForSpreading = isForAutoAssign;
  Ask(request).Forget();
}

// --- What they have in common

void StatQuestion::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_costText", _costText);
  fields("_closeButton", _closeButton);
  fields("_confirmButton", _confirmButton);
}

void StatQuestion::Ask(const std::string& titleKey, const std::string& messageKey, const std::string& cost) {
  _title->SetText(Localize(titleKey));
  _message->SetText(Localize(messageKey));
  // Questions without a price hide the whole object that bears the text.
  _costText->Owner().SetActive(!cost.empty());
  _costText->SetText(cost);
  SetLabel(*_confirmButton, Localize("IDS_YES2"));
}

void StatQuestion::OnAnswer(Action yes, Action no) {
  OnRefusal(no);
  CloseOnClick(_confirmButton, std::move(yes));
}

void StatQuestion::OnRefusal(const Action& no) {
  // The action is copied, since the handlers outlive this call. It runs before the popup closes,
  // and an empty one is skipped.
  const auto refuse = [this, no] {
    if (no) no();
    ClosePopup();
  };
  _listeners.Add(_closeButton->Clicked, refuse);
  SetBackAction(refuse);
}

void StatQuestionOnce::Describe(Fields& fields) {
  StatQuestion::Describe(fields);
  fields("_dontShowAgainToggle", _dontShowAgainToggle);
}

void StatQuestionOnce::OnEnabled() {
  StatQuestion::OnEnabled();
  SetLabel(*_dontShowAgainToggle, Localize("IDS_DONT_SHOW_AGAIN"));
}

// Only ever adds an entry: with the toggle off, nothing that was stored before is removed.
void StatQuestionOnce::RememberWish(std::string_view name) const {
  if (_dontShowAgainToggle->IsOn()) DontShowAgainCache::SetEntry(name);
}

// --- Each of them

void PopupLeaveStatIncrease::OnEnabled() {
  StatQuestionOnce::OnEnabled();
  Ask("IDS_LEAVE_STATS", "IDS_LEAVE_STATS_DESC");
  // No second action is given, so a refusal just closes the popup and the player's wish is not
  // stored.
  OnAnswer([this] {
    RememberWish(DontShowAgainCache::OMEGA_STAT_LEAVE_CONFIRM);
    EventDelegate::FireLeaveStatIncreaseScreen();
  });
}

void PopupResetAllStatConfirm::SetPopupParameters(const Parameters& parameters) {
  Ask("IDS_RESET_STATS", "IDS_RESET_STATS_DESC", parameters.getParam(Keys::RESET_COST_TEXT));
  const auto id = parameters.getParam(Keys::CREATURE_ID);
  OnAnswer([id] { ResetCreatureStats(id, false); });
}

void PopupAutoAssignAssignedPointsConfirm::SetPopupParameters(const Parameters& parameters) {
  Ask("IDS_SPREAD_ANEW", "IDS_SPREAD_ANEW_DESC");
  OnAnswer(parameters.getParam(Keys::CONFIRM));
}

void PopupAutoAssignLockedConfirm::SetPopupParameters(const Parameters& parameters) {
  const auto creature = parameters.getParam(Keys::CREATURE);
  const auto costs = parameters.getParam(Keys::RESET_COST);
  const auto yes = parameters.getParam(Keys::CONFIRM);
  // Shows the first cost only. An empty list gives an empty text, and Ask then hides the price.
  Ask("IDS_UNLOCK_STATS", "IDS_UNLOCK_STATS_DESC", costs.empty() ? "" : costs.front()->GetCostString());
  OnRefusal({});
  // A plain listener instead of CloseOnClick, because the popup has to stay open while the server
  // works.
  _listeners.Add(_confirmButton->Clicked, [this, creature, costs] { Reset(*creature, costs); });
  _listeners.Add(EventDelegate::CreatureAttributeResetAll, [this, creature, yes](const std::string& id) {
    // The event is raised for any creature that is reset; this question waits for its own.
    if (id != creature->CreatureDataId) return;
    CloseThen(yes);
  });
}

void PopupAutoAssignLockedConfirm::Reset(const Creature& creature,
                                         const std::vector<Ptr<ResourceCost>>& costs) {
  // The request is sent only if the costs can be paid. Otherwise no event would come to close the
  // popup, so it closes here.
  if (UpSale::CanPayOrOffer(costs, {TrackingContextType::Lab, TrackingSubContextType::OmegaStatsReset}))
    return ResetCreatureStats(creature.CreatureDataId, true);
  ClosePopup();
}

void PopupToggleAutoAssignConfirm::SetPopupParameters(const Parameters& parameters) {
  const bool isOn = parameters.getParam(AUTO_ASSIGN_ON);
  Ask(isOn ? "IDS_OMEGA_POINTS_AUTO_ASSIGN_QUESTION_TITLE" : "IDS_OMEGA_POINTS_AUTO_ASSIGN_STOP",
      isOn ? "IDS_OMEGA_POINTS_AUTO_ASSIGN_AUTO" : "IDS_OMEGA_POINTS_AUTO_ASSIGN_STOP_DESC");
  const auto yes = parameters.getParam(Keys::CONFIRM);
  const auto no = parameters.getParam(Keys::CANCEL);
  const auto remember = [this] { RememberWish(DontShowAgainCache::OMEGA_STAT_AUTO_ASSIGN_TOGGLE_CONFIRM); };
  // Unlike the question about leaving, this one stores the wish on a refusal too.
  OnAnswer(
      [=] {
        remember();
        yes();
      },
      [=] {
        remember();
        no();
      });
}

}  // namespace Zal
