#include "creatures/cards/swap_icon_controller.h"

#include "core/util/localize.h"
#include "creatures/cards/creature_icon_roster_controller.h"
#include "creatures/cards/creature_ways.h"
#include "events/collection_events.h"
#include "session/player/player_save.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Icon = Engine::Ref<CreatureIconRosterController>;

// --- In the team

void TeamSwapIconState::Enter() {
  _listeners.Add(EventDelegate::HighlightIcon,
                 [this](const Icon& icon) { RefreshHighlight(icon->StaticData); });
  _listeners.Add(EventDelegate::CancelSwap, this, &TeamSwapIconState::OnCancelSwap);
  _listeners.Add(EventDelegate::EndSwap, [this](const Icon& out, const Icon& in) {
    if (&_owner->Card() != out.Get() && &_owner->Card() != in.Get()) Release();
  });
  Release();
}

void TeamSwapIconState::Exit() {
  _listeners.Clear();
  _isHighlighted = false;
  _owner->BindTap(nullptr);
}

void TeamSwapIconState::Release() {
  _owner->SetFade(1);
  _owner->BindTap([this] { EventDelegate::OnHighlightIcon(_owner->Card()); });
}

// While one is chosen, a tap on any of the team takes that back.
void TeamSwapIconState::RefreshHighlight(const Engine::Ptr<CreatureStaticData>& highlighted) {
  if (!highlighted) return;
  _isHighlighted = highlighted == _owner->Card().StaticData;
  if (_isHighlighted) {
    _owner->ScaleUp();
  } else {
    _owner->SetFade(SwapIconController::FadeAmount);
  }
  _owner->BindTap([] { EventDelegate::OnCancelSwap(); });
}

void TeamSwapIconState::OnCancelSwap() {
  if (std::exchange(_isHighlighted, false)) _owner->ScaleDown();
  Release();
}

// --- In the collection

void CollectionSwapIconState::Enter() {
  _listeners.Add(EventDelegate::HighlightIcon, [this](const Icon&) { OnHighlight(true); });
  _listeners.Add(EventDelegate::CancelSwap, [this] { OnHighlight(false); });
  _listeners.Add(EventDelegate::EndSwap, [this](const Icon& out, const Icon& in) {
    if (&_owner->Card() != out.Get() && &_owner->Card() != in.Get()) OnHighlight(false);
  });
  OnHighlight(false);
}

void CollectionSwapIconState::Exit() {
  _listeners.Clear();
  _owner->BindTap(nullptr);
  _owner->SetFade(1);
}

void CollectionSwapIconState::RefreshHighlight(const Engine::Ptr<CreatureStaticData>& highlighted) {
  OnHighlight(bool(highlighted));
}

void CollectionSwapIconState::OnHighlight(bool isAnyHighlighted) {
  const CreatureIconRosterController& card = _owner->Card();
  const bool canJoin = card.MySection == RosterSection::Collection && !card.IsInSanctuary;
  const bool hasPlace = isAnyHighlighted || SwapIconController::HasTeamRoom();
  _owner->SetFade(hasPlace && canJoin ? 1 : SwapIconController::FadeAmount);
  _owner->BindTap([this, hasPlace] {
    if (hasPlace || _owner->Card().IsInSanctuary) return Swap();
    ToasterNotificationCenter::Instance().Post("IDS_EDIT_HINT");
  });
}

void CollectionSwapIconState::Swap() {
  if (_owner->Card().IsInSanctuary) {
    ToasterNotificationCenter::Instance().PostLocalizedText(Localize(
        "IDS_PLACE_SANCTUARY_CREATURE_IN_TEAM", {CreatureWays::TimeUntilHome(_owner->Card().GetCreature())}));
  } else {
    EventDelegate::OnStartSwapSwap(_owner->Card());
  }
}

// --- Both

void SwapIconController::Describe(Engine::Fields& fields) {
  fields("_teamState", _teamState, Engine::OnSameObject{});
  fields("_collectionState", _collectionState, Engine::OnSameObject{});
  fields("_minScale", _minScale);
  fields("_maxScale", _maxScale);
}

CreatureIconRosterController& SwapIconController::Card() const {
  return *Owner().Get<CreatureIconRosterController>();
}

// The last creature stays free: without it, nobody could leave the team any more.
bool SwapIconController::HasTeamRoom() {
  const auto& team = RosterGlobalState::Instance().RosterCreatureDeck;
  return team && team->CreatureList.size() < CreatureDeck::MAX_CREATURE_PER_DECK &&
         team->CreatureList.size() + 1 < PlayerSave::Instance().OwnedCreatures().size();
}

void SwapIconController::EnterState(const Engine::Ref<SwapIconStateBase>& state) {
  if (_currentIconSwapState) _currentIconSwapState->Exit();
  _currentIconSwapState = state;
  if (state) state->Enter();
}

void SwapIconController::OnEnterEditMode() {
  IsInEditMode = true;
  Card().Card().Scaler->SetLimits(_minScale, _maxScale);
  Card().Card().Scaler->Reset();
  Card().EnableTapAndHold(false);
  const RosterSection section = Card().MySection;
  EnterState(section == RosterSection::Team         ? Engine::Ref<SwapIconStateBase>(_teamState)
             : section == RosterSection::Collection ? Engine::Ref<SwapIconStateBase>(_collectionState)
                                                    : nullptr);
}

void SwapIconController::OnExitEditMode() {
  if (!std::exchange(IsInEditMode, false)) return;
  EnterState(nullptr);
  SetFade(1);
  Card().Card().Scaler->Reset();
  if (Card().StaticData) Card().UpdateIcon();
  Card().EnableTapAndHold(true);
}

void SwapIconController::RefreshHighlight(const Engine::Ptr<CreatureStaticData>& highlighted) {
  if (_currentIconSwapState) _currentIconSwapState->RefreshHighlight(highlighted);
}

void SwapIconController::SwapToCollection() {
  EnterState(_collectionState);
  ScaleDown();
}

void SwapIconController::SwapToTeam() {
  EnterState(_teamState);
  ScaleDown();
}

void SwapIconController::SetFade(float amount) { Card().Card().Group->Alpha = amount; }

void SwapIconController::ScaleUp() { Card().Card().Scaler->ScaleUp(); }

void SwapIconController::ScaleDown() {
  Owner().LocalScale = {_maxScale, _maxScale, 1};
  if (Owner().IsActive()) Card().Card().Scaler->ScaleDown();
}

void SwapIconController::BindTap(std::function<void()> action) {
  auto& clicked = Card().Card().Button->Clicked;
  clicked.Clear();
  if (action) clicked.Add(std::move(action));
}

}  // namespace Zal
