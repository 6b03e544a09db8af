#include "creatures/cards/edit_team_icon_controller.h"

#include "base/values/numbers.h"
#include "creatures/cards/icon_states.h"
#include "creatures/cards/other_icon_controllers.h"
#include "creatures/stats/aep_helper.h"
#include "creatures/stats/creature_helper.h"
#include "data/manager/data_manager.h"
#include "data/manager/game_mode.h"
#include "data/records/creatures/creature_attributes_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/settings/game_mode_static_data.h"
#include "engine/rendering/sprite.h"
#include "events/team_selection_events.h"
#include "features/tournaments/tournament_event.h"
#include "session/player/player_save.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::Ptr;

namespace {

constexpr float MAX_SCALE = 1.1f;

// Of the species alone.
float PlainValueOf(const CreatureStaticData& species, RosterSortingType sorting, int32_t level) {
  const Ptr<CreatureAttributesData> base = species.GetAttribute(0);
  const LabEvolutionTable* const row = species.Rarity()->GetEvoTable(level);
  if (!base || !row) return 0;
  if (sorting == RosterSortingType::Speed) return static_cast<float>(base->Speed);
  const int32_t points = sorting == RosterSortingType::Health ? base->HealthPoint : base->MinAttackPower;
  return row->PowerCoef * static_cast<float>(points) / 100;
}

}  // namespace

void EditTeamIconController::ArrangeTemplate() {
  UseStates<OwnedIconState, DiscoveredIconState, UndiscoveredIconState>();
  _card->Scaler->SetLimits(1, MAX_SCALE);
}

void EditTeamIconController::Initialize(const Species& data, const Bag& parameters) {
  BaseIconController::Initialize(data, parameters);
  SetCallback([this] { OnButtonClicked(); });
  _creature = PlayerSave::Instance().GetOwnedCreature(*data);
  SetState(_parameters->getParam(STATE_PARAM, IconControllerState::Enabled), _parameters);
  _isInTeam = _parameters->getParam<bool>(IS_IN_TEAM);
  const auto tournament = _parameters->getParam<Ptr<ITournamentEvent>>(IconStateBase::TOURNAMENT);
  if (tournament && _creature) {
    _inTeamMilestoneLevel =
        _creature->GetFlooredMilestoneLevel(tournament->GetHighestMilestoneCreatureLevelAllowed());
  }
  _card->TapAndHold->Setup(nullptr, [this] { OnHeld(); });
  UpdateIconState();
}

bool EditTeamIconController::IsTournamentLevel() const {
  const auto tournament = _parameters->getParam<Ptr<ITournamentEvent>>(IconStateBase::TOURNAMENT);
  return tournament && tournament->GetLevelRestriction();
}

void EditTeamIconController::SetState(IconControllerState state, const Bag& parameters) {
  _state = state;
  _card->Restriction->Owner().SetActive(state != IconControllerState::Enabled);
  _card->SanctuaryIcon->Owner().SetActive(state == IconControllerState::DisabledInSanctuary);
  const auto rule = parameters ? parameters->getParam<Ptr<Engine::Sprite>>(TEAM_RULE_ICON_PARAM) : nullptr;
  _card->TeamRuleIcon->Sprite = rule;
  _card->TeamRuleIcon->Owner().SetActive(state == IconControllerState::DisabledTeamRule && rule);
}

// --- Taps

void EditTeamIconController::OnButtonClicked() {
  if (_state == IconControllerState::DisabledInSanctuary) {
    ToasterNotificationCenter::Instance().Post("IDS_PLACE_SANCTUARY_CREATURE_IN_TEAM");
  } else if (_state == IconControllerState::DisabledTeamRule) {
    ToasterNotificationCenter::Instance().Post("IDS_TOURNRESTRIC_GENERAL_ERROR");
  } else if (OnSelected) {
    OnSelected(StaticData);
  }
}

void EditTeamIconController::OnHeld() {
  if (!_creature) return;
  const int32_t milestone = _isInTeam ? _inTeamMilestoneLevel : _creature->MilestoneLevel;
  EventDelegate::FireCreatureCardHoldEvent(_creature, IsTournamentLevel(), milestone);
}

// --- The line below the portrait

void EditTeamIconController::UpdateVisual(RosterSortingType sortingType, bool showAEPs,
                                          bool isFilterEnabled) {
  if (!StaticData) return;
  const bool isBarred =
      _state == IconControllerState::Disabled || _state == IconControllerState::DisabledInSanctuary;
  const bool showsClass = (sortingType == RosterSortingType::Class || isFilterEnabled) && !isBarred;
  _card->ClassIcon->SetCreatureClass(StaticData->CreatureClass(), showsClass);
  _card->ShowLine(CreatureCard::Line::Text);
  switch (sortingType) {
    case RosterSortingType::Speed:
    case RosterSortingType::Health:
    case RosterSortingType::Attack:
    case RosterSortingType::TimeActive:
    case RosterSortingType::None:
      return ShowStat(sortingType, showAEPs);
    default:
      return _card->TextBar->SetName(*StaticData);
  }
}

int32_t EditTeamIconController::LevelInMatch(const Creature& creature) const {
  const auto rules =
      IsTournamentLevel() ? DataManager::Instance().GetGameModeStaticData(GameMode::Tournament) : nullptr;
  return rules ? rules->CreatureLevelAdjustment : creature.Level;
}

void EditTeamIconController::ShowStat(RosterSortingType sortingType, bool showAEPs) {
  const Ptr<Creature> creature = PlayerSave::Instance().GetCreature(*StaticData);
  Stats stats;
  if (creature) {
    CreatureLevels levels = CreatureLevels::Of(*creature);
    levels.Creature = LevelInMatch(*creature);
    stats = CreatureHelper::CalculateStats(*creature, levels);
  }
  const SortedStat stat = SortedStat::Of(stats, sortingType);
  const bool isKnown = creature && IsStat(sortingType), isBoosted = isKnown && showAEPs;
  const float value = isBoosted ? stat.Value
                      : isKnown ? PlainValueOf(*StaticData, sortingType, LevelInMatch(*creature))
                                : 0;
  _card->TextBar->SetValue(std::to_string(static_cast<int64_t>(Orvex::RoundHalfToEven(value))), stat.Icon);
  AEPHelper::SetAepTextColor(_card->TextBar->Value(), isBoosted ? stat.Boost.Level : 0,
                             isBoosted && stat.Boost.IsMaxLevel,
                             isBoosted && creature->Metadata.Contains(stat.ClampedKey));
}

// --- Swaps

void EditTeamIconController::ScaleDown() {
  Owner().LocalScale = {MAX_SCALE, MAX_SCALE, 1};
  _card->Scaler->ScaleDown();
}

void EditTeamIconController::OnTeamSelected(const Species& creature, bool isInTeam) {
  if (isInTeam && StaticData == creature) return ScaleUp();
  SetFade(isInTeam ? FadeAmount : 1);
}

void EditTeamIconController::OnCancelSelected(const Species& creature, bool isInTeam) {
  if (isInTeam && StaticData == creature) return ScaleDown();
  SetFade(isInTeam ? 1 : FadeAmount);
}

void EditTeamIconController::OnProcessSwap(const Species& leaving, const Species& joining, bool isInTeam) {
  ScaleDown();
  if (StaticData == leaving) SetFade(FadeAmount);
  if (StaticData == joining) {
    if (_creature) ExplainMilestoneFlooring(*StaticData, _inTeamMilestoneLevel, _creature->MilestoneLevel);
    SetFade(1);
  }
  _isInTeam = isInTeam;
}

}  // namespace Zal
