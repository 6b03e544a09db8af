#include "ui/battle/choices/swap_panel_controller.h"

#include <algorithm>

#include "battle/commands/choice_commands.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit_manager.h"
#include "battle/model/battle_input_parameters.h"
#include "commands/battle/match_messages.h"
#include "commands/framework/command_ids.h"
#include "commands/framework/message_parameters.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "creatures/classes/popup_class_info.h"
#include "engine/interface/label.h"
#include "events/battle_choice_events.h"
#include "events/command_events.h"
#include "events/match_events.h"
#include "features/live_events/brawl_event_manager.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

bool IsBrawl() { return MatchController::Instance().Settings.GameMode == GameMode::Brawl; }

}  // namespace

void SwapPanelController::Describe(Engine::Fields& fields) {
  fields("_cards", _cards, Engine::Count{MAX_CARD_SLOTS});
  fields("_swapButton", _swapButton);
  fields("_classesButton", _classesButton);
  fields("_frontPerk", _frontPerk);
  fields("_backPerk", _backPerk);
}

void SwapPanelController::ArrangeTemplate() {
  PutPart(Owner(), {}, {1060, CardSlot::HEIGHT});
  GatherInPlace(*this, {1060, CardSlot::HEIGHT});
  RectOf(*_frontPerk).SetAnchoredPosition({-452, -62});
  RectOf(*_backPerk).SetAnchoredPosition({-348, -62});
  PutPart(_classesButton->Owner(), {390, -322}, {250, 110});
  PlaceCards(false);
}

void SwapPanelController::PlaceCards(bool areAsked) {
  const float scale = areAsked ? 1.4f : 1, step = areAsked ? 262 : CardSlot::WIDTH + 16;
  const Vector2 first = areAsked ? Vector2(-1.5f * step, -68) : Vector2(-170, 0);
  for (size_t i = 0; i < _cards.size(); i++) {
    _cards[i]->Owner().LocalScale = {scale, scale, 1};
    RectOf(*_cards[i]).SetAnchoredPosition(first + Vector2(float(i) * step, 0));
  }
  const bool hasRows = MatchController::IsValid() && IsBrawl();
  SetShown(*_frontPerk, hasRows && !areAsked);
  SetShown(*_backPerk, hasRows && !areAsked);
  SetShown(*_classesButton, areAsked);
  // Below the large cards it leads back; otherwise it makes room for the perks of a brawl's rows.
  if (areAsked) return PutPart(_swapButton->Owner(), {0, -322}, {420, 110});
  PutPart(_swapButton->Owner(), {-400, hasRows ? 56.0f : 0.0f}, {230, hasRows ? 100.0f : 120.0f});
}

void SwapPanelController::OnEnabled() {
  SetLabel(*_classesButton, Localize("IDS_CLASSES"));
  _listeners.Add(_classesButton->Clicked,
                 [] { PopupClassInfo::OpenPopup(nullptr, PopupClassInfo::Exit::Back); });
  _listeners.Add(_swapButton->Clicked, [this] { SwapButtonClicked.Raise(); });
  for (const auto& card : _cards)
    _listeners.Add(card->Tapped, [this](CardSlot& tapped) { RequestCardSelection(*tapped.AssignedUnit()); });
  _listeners.Add(EventDelegate::RequestCardSelectioned, [this] {
    if (_viewMode != BottomHudViewMode::CardReplacement) _numSwaps++;
  });
  _listeners.Add(EventDelegate::MatchPhaseActionChoiceEnter, this, &SwapPanelController::DealCards);
  ShowPerks();
}

void SwapPanelController::DealCards() {
  constexpr float SECONDS_OF_CARD = 0.12f;
  const MatchController& match = MatchController::Instance();
  if (match.CurrentTurn > 0 || match.IsCatchingUp()) return;
  float delay = 0;
  for (const auto& card : _cards)
    if (card->AssignedUnit()) card->Deal(std::exchange(delay, delay + SECONDS_OF_CARD));
}

// Of the two rows of a brawl.
void SwapPanelController::ShowPerks() {
  PlaceCards(false);
  if (!MatchController::IsValid() || !IsBrawl()) return;
  const auto brawl = BrawlEventManager::GetBrawlEvent(MatchController::Instance().EventId);
  _frontPerk->SetupBrawlPerkIcon(brawl ? brawl->GetFrontRowPassive() : nullptr);
  _backPerk->SetupBrawlPerkIcon(brawl ? brawl->GetBackRowPassive() : nullptr);
}

void SwapPanelController::OnFrame() {
  if (!MatchController::IsValid()) return;
  FillCards();
  const MatchController& match = MatchController::Instance();
  const auto opponent =
      match.Settings.IsTeamMode() ? nullptr : match.GetAliveUnitOnBoard(match.GetFirstOpponentSeatId());
  for (const auto& card : _cards) {
    if (!card->AssignedUnit()) continue;
    card->UpdateSlotMode(ModeOf(*card->AssignedUnit()));
    card->UpdateSpeedIndicator(opponent);
  }
  ShowSwapButton();
}

// In the order in which the server named them; in a brawl, as they stand on the field. They may still be loading.
void SwapPanelController::FillCards() {
  const MatchController& match = MatchController::Instance();
  auto mine = match.Units().GetUnitsForAccountId(match.MyAccountId);
  if (IsBrawl()) {
    std::ranges::stable_sort(
        mine, {}, [&](const auto& unit) { return match.GetMatchPlayerTeamFieldPos(unit->PlayerSeatId); });
  }
  for (size_t i = 0; i < _cards.size(); i++) {
    const Engine::Ref<Unit> unit = i < mine.size() ? mine[i] : nullptr;
    const bool isNew = unit.Get() != _cards[i]->AssignedUnit().Get();
    if (isNew || (!unit && _cards[i]->Owner().IsActive())) _cards[i]->AssignUnit(unit);
  }
}

CardSlot::SlotMode SwapPanelController::ModeOf(const Unit& unit) const {
  using enum CardSlot::SlotMode;
  const MatchController& match = MatchController::Instance();
  if (unit.State == UnitState::DEAD || unit.State == UnitState::DEAD_AND_NOT_ON_BOARD) return Death;
  const bool isSelected = IsBrawl() ? unit.Id == match.SelectedUnitId : unit.State == UnitState::ON_BOARD;
  if (isSelected) return Selected;
  if (IsBrawl() && !unit.CanSwap()) return DisabledCantSwap;
  if (IsBrawl() && unit.SwapWithUnitId != -1) return DisabledAlreadySwapped;
  if (IsBrawl() && match.GetUnitOnSameLineIndex(match.SelectedUnitId) == unit.Id) return Disabled;
  if (unit.State == UnitState::IN_HAND_UNAVAILABLE) return Disabled;
  const bool isAsked =
      _viewMode == BottomHudViewMode::CardSelection || _viewMode == BottomHudViewMode::CardReplacement;
  return isAsked && !_areLocked ? Normal : Disabled;
}

std::optional<int32_t> SwapPanelController::GetSwapPrevented() const {
  const MatchController& match = MatchController::Instance();
  const Engine::Ref<Unit> unit = match.GetSelectedUnit();
  int32_t turns = 0;
  if (unit) {
    for (const auto& effect : unit->GetEffects<BattleEffectDuration>()) {
      if (effect->Is(EffectKind::SwapPrevention) || effect->Is(EffectKind::Lockdown))
        turns = std::max(turns, effect->Duration);
    }
  }
  const auto& setUp = match.PVEBattleData;
  const bool isLimited = setUp && (!setUp->GetSwapAllowed() ||
                                   (setUp->GetNumSwapCount() >= 0 && setUp->GetNumSwapCount() <= _numSwaps));
  const bool isTaken = unit && unit->SwapWithUnitId != -1 &&
                       unit->ChosenAction != ActionChoiceCommandParameters::ACTION_SWITCH;
  const bool isAlone = match.Units().GetUnitsForAccountId(match.MyAccountId).size() < 2;
  if ((unit && !unit->CanSwap()) || isAlone || isTaken || isLimited) return turns;
  return std::nullopt;
}

void SwapPanelController::UpdateViewMode(BottomHudViewMode mode) {
  _viewMode = mode;
  // Until everybody has chosen, all stays as it was.
  if (mode != BottomHudViewMode::ReadyForCardReplacement) PlaceCards(mode != BottomHudViewMode::Normal);
}

void SwapPanelController::ShowSwapButton() {
  const bool isOpen = _viewMode == BottomHudViewMode::CardSelection;
  const bool isChoice = MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice;
  SetShown(*_swapButton, isOpen || (isChoice && _viewMode == BottomHudViewMode::Normal));
  const auto prevented = GetSwapPrevented();
  _swapButton->SetInteractable(isOpen || !prevented);
  std::string label = Localize(isOpen ? "IDS_BATTLE_BACK" : "IDS_BATTLE_SWAP");
  if (prevented && *prevented > 0) label = Localize("IDS_SWAP_PREVENTED") + " " + std::to_string(*prevented);
  SetLabel(*_swapButton, label);
}

void SwapPanelController::RequestCardSelection(const Unit& unit) {
  if (IsChoiceUnderWay()) return;
  using namespace BattleInputCommandParameters;
  MatchController& match = MatchController::Instance();
  const auto choice = Engine::New<Parameters>();
  const std::function<void()> whenFailed = [self = Engine::Ref(*this)] {
    if (self) self->UnlockCards();
    EventDelegate::FireCardSlotClickFailedEvent();
  };
  choice->addParam(MessageParameters::WHEN_FAILED, whenFailed);
  choice->addParam(PLAYER_SEAT_ID, IsBrawl() ? match.GetSelectedUnitPlayerSeatId() : unit.PlayerSeatId);
  const bool replaces = _viewMode == BottomHudViewMode::CardReplacement;
  if (replaces) {
    choice->addParam(UNIT_ID, unit.Id);
  } else {
    if (IsBrawl()) {
      EventDelegate::FireShowBeingSelectedForSwitch(unit.Id);
      if (const auto leaving = match.GetSelectedUnit())
        leaving->ChosenAction = ActionChoiceCommandParameters::ACTION_SWITCH;
    }
    choice->addParam(ACTION, std::string(IsBrawl() ? ActionChoiceCommandParameters::ACTION_SWITCH
                                                   : ActionChoiceCommandParameters::ACTION_SWAP));
    choice->addParam(SWAP_FROM, match.SelectedUnitId);
    choice->addParam(SWAP_TO, unit.Id);
  }
  LockCards();
  EventDelegate::FireCardSlotClickedEvent();
  EventDelegate::FireRequestCardSelection(unit.Id, whenFailed);
  EventDelegate::OnExecuteCommand(replaces ? CommandIds::REPLACEMENT_CHOICE : CommandIds::ACTION_CHOICE,
                                  choice);
}

}  // namespace Zal
