// All rules of a tournament in full, with the level at which creatures fight in it.
#pragma once
#include "ui/popups/popup.h"
#include "ui/tournaments/battle_restriction_view.h"

namespace Zal {

class PopupTournamentRulesDetails : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTournamentRulesDetails";
  static constexpr Key<std::vector<BattleRestrictionView::Rule>> TOURNAMENT_RULES = "Rules",
                                                                 TOURNAMENT_ADJUSTMENT = "Adjustments";

  // Nothing opens, and the log tells why, without the two.
  static void OpenPopup(const Engine::Ptr<Parameters>& parameters);

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title;
  Ref<BattleRestrictionView> _rules;
  Ref<Button> _closeButton;
};

}  // namespace Zal
