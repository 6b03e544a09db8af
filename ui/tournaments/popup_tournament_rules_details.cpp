#include "ui/tournaments/popup_tournament_rules_details.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupTournamentRulesDetails::OpenPopup(const Engine::Ptr<Parameters>& parameters) {
  const bool hasRules = parameters && parameters->hasParam(TOURNAMENT_RULES);
  const bool hasAdjustments = parameters && parameters->hasParam(TOURNAMENT_ADJUSTMENT);
  if (!hasRules) LogWrapper::LogError("Missing parameters TOURNAMENT_RULES");
  if (!hasAdjustments) LogWrapper::LogError("Missing parameters TOURNAMENT_ADJUSTEMENT");
  if (hasRules && hasAdjustments) return PopupManager::Instance().Show(POPUP_ID, parameters);
  LogWrapper::Log("Cant Open PopupTournamentRulesDetailsPopup INVALID parameters");
}

void PopupTournamentRulesDetails::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_rules", _rules);
  fields("_closeButton", _closeButton);
}

void PopupTournamentRulesDetails::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_TOURNAMENT_RULES"));
  CloseOnClick(_closeButton);
}

void PopupTournamentRulesDetails::SetPopupParameters(const Parameters& parameters) {
  using Rules = std::vector<BattleRestrictionView::Rule>;
  Rules rules = parameters.getParam(TOURNAMENT_RULES);
  std::ranges::copy(parameters.getParam(TOURNAMENT_ADJUSTMENT), std::back_inserter(rules));
  _rules->SetupDetailView(rules);
}

}  // namespace Zal
