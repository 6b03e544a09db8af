#include "ui/battle/battle_ui_strategy.h"

#include <algorithm>

#include "battle/commands/choice_commands.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit_manager.h"
#include "battle/model/banner_action.h"
#include "core/util/localize.h"
#include "events/battle_choice_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/emote_events.h"
#include "events/game_state_events.h"
#include "events/match_events.h"

namespace Zal {

using namespace EventDelegate;

std::unique_ptr<BattleUiStrategy> BattleUiStrategy::Create(BattleBottomBarController& bottomBar) {
  if (MatchController::Instance().Settings.IsTeamMode())
    return std::make_unique<BattleUiStrategyTeamMode>(bottomBar);
  return std::make_unique<BattleUiStrategyPocketCreature2>(bottomBar);
}

BattleUiStrategy::BattleUiStrategy(BattleBottomBarController& bottomBar) : _bottomBar(bottomBar) {
  ListenToPhases();
  ListenToPlayer();
}

void BattleUiStrategy::ListenToPhases() {
  _listeners.Add(MatchPhaseIntroEnter, [] {
    MatchController::Instance().CurrentTurn = 0;
    FireStartMatchIntroEvent();
  });
  _listeners.Add(MatchPhaseActionChoiceEnter, this, &BattleUiStrategy::OnActionChoiceEnter);
  _listeners.Add(MatchPhaseActionChosen, [this] { OnMatchPhaseActionChosen(); });
  _listeners.Add(AddUnitOnTheBoard, [](const Engine::Ref<Unit>&, bool, bool) { FireHidePickYourDino(); });
  _listeners.Add(MatchPhaseActionRefused, this, &BattleUiStrategy::OnActionRefused);
  _listeners.Add(ActionChoiceRequestFailedEvent, this, &BattleUiStrategy::OnActionRefused);
  _listeners.Add(MatchPhaseActionChoiceExit, this, &BattleUiStrategy::OnActionChoiceExit);
  _listeners.Add(MatchPhaseReplacementChoiceEnter, this, &BattleUiStrategy::OnReplacementChoice);
  _listeners.Add(MatchPhaseReplacementChoiceExit, this, &BattleUiStrategy::OnActionChoiceExit);
  _listeners.Add(MatchPhaseActionResolutionEnter, this, &BattleUiStrategy::OnActionResolutionEnter);
  _listeners.Add(MatchPhaseActionResolutionExit, this, &BattleUiStrategy::OnActionResolutionExit);
  // Who has fallen may leave the board after the phase has begun.
  _listeners.Add(RemoveUnitFromBoardCompletedEvent, [this](const Engine::Ref<Unit>&) {
    if (MatchController::Instance().CurrentPhase() == MatchPhase::ReplacementChoice) OnReplacementChoice();
  });
}

void BattleUiStrategy::ListenToPlayer() {
  _listeners.Add(_bottomBar.SwapPanel().SwapButtonClicked, this, &BattleUiStrategy::OnSwapButtonClicked);
  _listeners.Add(RequestCardSelectioned, [this] { WaitForOthers("IDS_BATTLE_WAITING"); });
  // The whole turn is planned.
  _listeners.Add(EndActionChoiceSucceeded, [this] { WaitForOthers("IDS_BATTLE_WAITING"); });
  _listeners.Add(CardSlotClickFailedEvent, this, &BattleUiStrategy::EnterCurrentPhase);
  _listeners.Add(SelectedDinoChanged, [this] {
    const bool isChoice = MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice;
    if (isChoice && _bottomBar.CurrentViewMode() == BottomHudViewMode::Normal) AskForMove();
  });
  _listeners.Add(AllAbilitiesChosenEvent, this, &BattleUiStrategy::AskForMove);
  _listeners.Add(CloseCardSelection, this, &BattleUiStrategy::OnActionRefused);
}

bool BattleUiStrategy::IsSwapTrayOpen() const {
  return _bottomBar.CurrentViewMode() == BottomHudViewMode::CardSelection;
}

void BattleUiStrategy::EnterCurrentPhase() {
  const MatchPhase phase = MatchController::Instance().CurrentPhase();
  if (phase == MatchPhase::ActionChoice) OnActionChoiceEnter();
  if (phase == MatchPhase::ReplacementChoice) OnReplacementChoice();
}

// --- Phases

void BattleUiStrategy::OnActionChoiceEnter() {
  const MatchController& match = MatchController::Instance();
  FireShowEmptyBanner(match.MySeatId);
  FireShowEmptyBanner(match.GetFirstOpponentSeatId());
  FireShowBattleTopHud();
  _bottomBar.Abilities().RefreshAbilitySlots();
  OfferAbilities();
}

void BattleUiStrategy::OnActionRefused() {
  if (MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice) OfferAbilities();
}

// Who can choose can also talk.
void BattleUiStrategy::ShowBottomBar() {
  _bottomBar.Show();
  FireFirstEmoteSentEvent();
  FireSetEmoteDisplayButtonActiveEvent(true);
}

void BattleUiStrategy::OfferAbilities() {
  ShowBottomBar();
  _bottomBar.UpdateViewMode(BottomHudViewMode::Normal);
  _bottomBar.SwapPanel().LockCards();
  _bottomBar.Abilities().UnlockAbilitySlots();
  AskForMove();
  FireUnlockForWaitingOpponent();
}

// Who has several creatures reads for which one he chooses. When all know what to do, he may still change his mind.
void BattleUiStrategy::AskForMove() {
  const MatchController& match = MatchController::Instance();
  const bool isPlanned = match.Settings.IsTurnConfirmed() &&
                         std::ranges::all_of(match.Units().GetUnitsOnBoardForAccountId(match.MyAccountId),
                                             [&match](const auto& unit) { return match.IsPlanned(*unit); });
  // Against a boss, who is stunned can't swap either.
  const auto only = match.Settings.IsBossMode() && !match.HasManySeats(match.MyAccountId)
                        ? match.GetAliveUnitOnBoard(match.MySeatId)
                        : nullptr;
  const bool isIdle = only && only->HasEffect(EffectKind::Stun) && !isPlanned;
  const bool isOut = match.AllMyUnitsAreDead();
  const auto unit = match.HasManySeats(match.MyAccountId) ? match.GetSelectedUnit() : nullptr;
  const std::string who =
      unit && unit->CreatureData() ? Localize(unit->CreatureData()->LocalizedKeyName) + ": " : "";
  _bottomBar.SetPrompt(
      isOut || isIdle ? "" : who + Localize(isPlanned ? "IDS_CHANGE_OR_CONFIRM" : "IDS_CHOOSE_YOUR_MOVE"));
  _bottomBar.ShowDeathBanner(isOut);
}

void BattleUiStrategy::OnActionChoiceExit() {
  _bottomBar.Abilities().LockAbilitySlots();
  _bottomBar.SwapPanel().LockCards();
  _bottomBar.UpdateViewMode(BottomHudViewMode::Normal);
  _bottomBar.SetPrompt("");
  _bottomBar.Hide();
  FireUnlockForWaitingOpponent();
}

void BattleUiStrategy::OnReplacementChoice() {
  const MatchController& match = MatchController::Instance();
  ShowBottomBar();
  _bottomBar.Abilities().LockAbilitySlots();
  if (match.GetAliveUnitOnBoard(match.MySeatId)) return WaitForOthers("IDS_BATTLE_WAITING_FOR_CREATURE");
  _bottomBar.UpdateViewMode(BottomHudViewMode::CardReplacement);
  _bottomBar.SwapPanel().UnlockCards();
  _bottomBar.SetPrompt(Localize("IDS_BATTLE_CHOOSE_CREATURE"));
  FireShowedPendingReplacementMode();
}

void BattleUiStrategy::OnActionResolutionEnter() {
  FireShowDisableBattleTopHud();
  const MatchController& match = MatchController::Instance();
  for (const auto& unit : match.GetUnitsOnBoard()) {
    const bool isMine = unit->PlayerId == match.MyAccountId;
    const BannerAction action = unit->HasEffect(EffectKind::Stun)
                                    ? (unit->CanSwap() ? BannerAction::Stun : BannerAction::Pass)
                                : isMine ? BannerAction::AutoAttack
                                         : BannerAction::Ready;
    FireShowDeactiveBanner(unit->PlayerSeatId, action, 0);
  }
}

void BattleUiStrategy::OnActionResolutionExit() {
  const MatchController& match = MatchController::Instance();
  for (const int64_t seat : {match.MySeatId, match.GetFirstOpponentSeatId()}) {
    FireHideReadyBanner(seat);
    FireHideActiveBanner(seat);
    FireHideDeactiveBanner(seat);
  }
  FireHideDisableBattleTopHud();
}

// --- The player

void BattleUiStrategy::WaitForOthers(const char* reason) {
  _bottomBar.Abilities().LockAbilitySlots();
  _bottomBar.SwapPanel().LockCards();
  _bottomBar.UpdateViewMode(BottomHudViewMode::ReadyForCardReplacement);
  TellToWait(reason);
  FireLockForWaitingOpponent();
}

void BattleUiStrategy::TellToWait(const char* reason) { _bottomBar.SetPrompt(Localize(reason)); }

void BattleUiStrategy::OnSwapButtonClicked() {
  if (IsChoiceUnderWay()) return;
  const BottomHudViewMode mode = _bottomBar.CurrentViewMode();
  FireSwapButtonClicked(mode);
  if (mode == BottomHudViewMode::CardSelection) return OfferAbilities();
  if (mode != BottomHudViewMode::Normal || _bottomBar.SwapPanel().GetSwapPrevented()) return;
  _bottomBar.Abilities().LockAbilitySlots();
  _bottomBar.SwapPanel().UnlockCards();
  _bottomBar.UpdateViewMode(BottomHudViewMode::CardSelection);
  const bool isBrawl = MatchController::Instance().Settings.GameMode == GameMode::Brawl;
  _bottomBar.SetPrompt(Localize(isBrawl ? "IDS_BATTLE_CHOOSE_SWITCH" : "IDS_BATTLE_CHOOSE_SWAP"));
}

void BattleUiStrategyPocketCreature2::OnMatchPhaseActionChosen() { WaitForOthers("IDS_BATTLE_WAITING"); }

// Who had nothing to choose doesn't look at an empty bar while the turn is played.
BattleUiStrategyTeamMode::BattleUiStrategyTeamMode(BattleBottomBarController& bottomBar)
    : BattleUiStrategy(bottomBar) {
  _chosen.Add(OnAllPlayerActionChosen, [&bottomBar] {
    const MatchController& match = MatchController::Instance();
    const bool hasChosen = std::ranges::any_of(
        match.Units().GetUnitsOnBoardForAccountId(match.MyAccountId),
        [&match](const auto& unit) { return !unit->IsDead() && match.HasCreatureChosenAbility(*unit); });
    if (!hasChosen) bottomBar.Hide();
  });
}

void BattleUiStrategyTeamMode::OnMatchPhaseActionChosen() {
  OfferAbilities();
  const MatchController& match = MatchController::Instance();
  if (!match.Settings.IsTurnConfirmed()) TellToWait("IDS_BATTLE_WAITING");
}

}  // namespace Zal
