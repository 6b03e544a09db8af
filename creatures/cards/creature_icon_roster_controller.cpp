#include "creatures/cards/creature_icon_roster_controller.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "creatures/cards/creature_filters.h"
#include "creatures/cards/creature_ways.h"
#include "creatures/cards/icon_states.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/collection_events.h"
#include "session/player/player_save.h"

namespace Zal {

void CreatureIconRosterController::Describe(Engine::Fields& fields) {
  BaseIconController::Describe(fields);
  fields("_swapIconController", _swapIconController, Engine::OnSameObject{});
  fields("_greyOutAlpha", _greyOutAlpha);
}

void CreatureIconRosterController::ArrangeTemplate() {
  UseStates<OwnedIconState, DiscoveredIconState, UndiscoveredIconState>();
}

void CreatureIconRosterController::Initialize(const Species& data, const Bag& parameters) {
  BaseIconController::Initialize(data, parameters);
  UpdateIcon();
  _card->TapAndHold->Setup([this] { OnButtonTapped(); }, [this] { OpenCreatureToolTip(); });
}

void CreatureIconRosterController::UpdateIcon() {
  UpdateIconState();
  UpdateRosterSection();
}

// --- Taps

void CreatureIconRosterController::OnButtonTapped() {
  const auto& target = RosterGlobalState::Instance().FtueTarget;
  if (target && target != StaticData) return;
  if (OnTapped) OnTapped();
  const bool isMet = StaticData && PlayerSave::Instance().IsCreatureDiscovered(*StaticData);
  isMet ? OpenCharacterSheet() : OpenCreatureToolTip();
}

void CreatureIconRosterController::OpenCharacterSheet() {
  if (StaticData) CreatureWays::OpenSheet(StaticData);
}

void CreatureIconRosterController::OpenCreatureToolTip() {
  if (StaticData) CreatureWays::ShowTooltip(StaticData);
}

// --- The creature

Engine::Ptr<Creature> CreatureIconRosterController::GetCreature() const {
  return StaticData ? PlayerSave::Instance().GetCreature(*StaticData) : nullptr;
}

int32_t CreatureIconRosterController::GetSortingPriority() const {
  return _currentState ? _currentState->GetSortingPriority() : IconStateBase::Count;
}

// --- Sections and marks

void CreatureIconRosterController::UpdateRosterSection() {
  const Engine::Ptr<Creature> creature = GetCreature();
  IsInSanctuary = creature && RunningGame::Current().IsInSanctuary(creature->CreatureDataId);
  SetSanctuaryIconActive(IsInSanctuary);
  UpdateClassIconVisible();
  ToggleTimeActiveIcon();
  UpdateDiscountBadgeVisible();
  MySection = GetSectionForCreature(*StaticData);
}

RosterSection CreatureIconRosterController::GetSectionForCreature(const CreatureStaticData& species) {
  const PlayerSave& player = PlayerSave::Instance();
  if (const Engine::Ptr<Creature> owned = player.GetOwnedCreature(species)) {
    const auto& team = RosterGlobalState::Instance().RosterCreatureDeck;
    return team && PlayerSave::IsCreatureInDeck(*owned, *team) ? RosterSection::Team
                                                               : RosterSection::Collection;
  }
  const Engine::Ptr<Creature> discovered = player.GetDiscoveredCreature(species);
  return discovered && discovered->IsUnlockReady() ? RosterSection::Create : RosterSection::Undiscovered;
}

void CreatureIconRosterController::UpdateClassIconVisible() {
  const RosterGlobalState& roster = RosterGlobalState::Instance();
  const bool matters = roster.IsFilteringByClass || roster.Sorting == RosterSortingType::Class;
  _card->ClassIcon->SetActive(GetCreature() && !IsInSanctuary && matters);
}

void CreatureIconRosterController::ToggleTimeActiveIcon() {
  const bool matters = RosterGlobalState::Instance().Sorting == RosterSortingType::TimeActive;
  const auto period = matters ? RunningGame::Current().MostActivePeriod(*StaticData) : std::nullopt;
  if (period && *period != TimePeriodInGeo::Rarely && *period != TimePeriodInGeo::Undefined) {
    _card->TimeActiveIcon->SetTimeActive(*period, true);
  } else {
    _card->TimeActiveIcon->SetActive(false);
  }
}

void CreatureIconRosterController::UpdateDiscountBadgeVisible() {
  const RosterGlobalState& roster = RosterGlobalState::Instance();
  const bool canBeShown = roster.IsRosterActive && roster.Sorting != RosterSortingType::TimeActive;
  const int32_t discount = canBeShown ? DiscountOf(*StaticData) : 0;
  _card->DiscountBadge->Owner().SetActive(discount > 0);
  _card->DiscountText->Owner().SetActive(discount > 0);
  if (discount > 0) _card->DiscountText->SetText(Localize("IDS_PRICE_REDUCTION", {discount}));
}

// --- Recycling

void CreatureIconRosterController::SetRecycle() {
  EnableTapAndHold(false);
  _card->Button->Clicked.Add([this] {
    const Engine::Ptr<Creature> creature = GetCreature();
    if (creature) EventDelegate::FireOpenRecycleTooltip(creature->CreatureDataId, Owner());
  });
}

void CreatureIconRosterController::SetRecycleVisibility(bool isAvailable) {
  _card->Group->Alpha = isAvailable ? 1 : _greyOutAlpha;
}

void CreatureIconRosterController::OnPooled() {
  if (_swapIconController->IsInEditMode) _swapIconController->OnExitEditMode();
}

}  // namespace Zal
