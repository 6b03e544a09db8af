#include "battle/match/action_choice_phase.h"

#include "battle/match/match_controller.h"
#include "battle/match/unit_manager.h"
#include "core/logging/log_wrapper.h"
#include "engine/core/contains.h"
#include "events/battle_choice_events.h"
#include "events/battle_effect_events.h"
#include "events/battle_playback_events.h"
#include "events/debug_menu_events.h"
#include "events/match_events.h"

namespace Zal {

ActionChoicePhase::ActionChoicePhase() {
  using namespace EventDelegate;
  MatchController& match = MatchController::Instance();
  FireMatchPhaseActionChoiceEnter();
  _listeners.Add(ActionChoose, [this, &match](int64_t accountId) {
    if (accountId != match.MyAccountId) return;
    _isActionValidated = true;
    FireMatchPhaseActionChosen();
  });
  _listeners.Add(ActionChoiceRefusedEvent,
                 [this](int64_t accountId, const std::string&) { OnActionRefused(accountId); });
  _listeners.Add(OnExecutePlayerChoseAction,
                 [this](int64_t fromPlayerSeatId, int64_t, int32_t, const std::string&,
                        const std::vector<Ptr<SpeedValueCause>>&) { OnPlayerChose(fromPlayerSeatId); });
  _listeners.Add(OnPlayerChoiceCanceled, [this, &match](int64_t playerSeatId) {
    std::erase(_seatsThatChose, playerSeatId);
    match.SetAbilityIndexForPlayerSeat(-1, playerSeatId);
  });

  FireShowSwapIconInSwapTray();
  for (const int64_t seat : match.GetAllPlayerSeatId()) {
    if (match.IsOnRevenge(seat)) FireTriggerAddVfxOnRevenge(match.GetUnitOnBoardForPlayerSeatId(seat)->Id);
  }
  match.ResetChosenAction();
}

ActionChoicePhase::~ActionChoicePhase() {
  _listeners.Clear();
  EventDelegate::FireMatchPhaseActionChoiceExit();
  EventDelegate::FireHideSwapIconInSwapTray();
}

// Seats without a living creature on the board have nothing to choose.
void ActionChoicePhase::OnPlayerChose(int64_t playerSeatId) {
  MatchController& match = MatchController::Instance();
  if (!match.GetAliveUnitOnBoard(playerSeatId)) return;
  if (Engine::Contains(_seatsThatChose, playerSeatId)) return;
  _seatsThatChose.push_back(playerSeatId);
  if (_seatsThatChose.size() == match.Units().GetAliveUnitsOnBoard().size())
    EventDelegate::FireAllPlayerActionChosen();
}

void ActionChoicePhase::OnActionRefused(int64_t accountId) {
  if (accountId != MatchController::Instance().MyAccountId) return;
  if (_isActionValidated) {
    LogWrapper::LogWarning("The server refuses a choice that it has accepted before");
  } else {
    EventDelegate::FireMatchPhaseActionRefused();
  }
}

}  // namespace Zal
