#include "ui/battle/tutorial/tutorial_battle_end.h"

#include "battle/match/match_controller.h"
#include "data/records/map/tutorial_battle_data.h"
#include "events/battle_result_events.h"
#include "events/match_events.h"
#include "features/tutorials/dialogs/popup_tutorial_dialog.h"
#include "ui/results/battle_result.h"

namespace Zal {

// The battle's interface has gone already.
void TutorialBattleEnd::OnEnabled() {
  _listeners.Add(
      EventDelegate::InitializeVictoryScreen, [this](const Ptr<Parameters>& result, int32_t, int32_t) {
        if (!MatchController::IsValid() || !MatchController::Instance().Settings.IsGameModeBattleTuto())
          return;
        const MatchController& match = MatchController::Instance();
        const auto battle = match.PVEBattleData ? match.PVEBattleData->GetTutoBattleData() : nullptr;
        if (!battle) return;
        const bool isWon = BattleResult(*result).Outcome == BattleOutcome::Victory;
        Start(PopupTutorialDialog::Tell(isWon ? battle->VictoryDialogs : battle->DefeatDialogs));
      });
}

}  // namespace Zal
