#include "features/isles/isle_initialize_strategy.h"

#include "commands/isles/isle_battle.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/isles/isle_revival.h"
#include "features/node_map/popup_mission_objective.h"
#include "ui/team_selection/collection_trip.h"
#include "ui/team_selection/popup_pve_info.h"

namespace Zal {

using Engine::New;

IsleInitializeStrategy::IsleInitializeStrategy(Isle isle, std::string node)
    : _isle(std::move(isle)),
      _nodeId(std::move(node)),
      _node(DataLink<IsleNodeData>(_nodeId).GetNoWarning().As<FightIsleNodeData>()) {}

// When the event has ended meanwhile, nothing changes any more.
Isle IsleInitializeStrategy::Now() const {
  Isle now = IsleOfTrialManager::Instance().Current();
  return now.IsThere() && now.Guid() == _isle.Guid() ? now : _isle;
}

std::string IsleInitializeStrategy::GetEventTitle() const { return Localize(_node->NodeTitleLoc); }
std::string IsleInitializeStrategy::GetEventDescription() const { return Localize("IDS_OPPONENT_TEAM_DESC"); }

Ptr<IPveBattleData> IsleInitializeStrategy::GetBattleData() const {
  const auto battle = _node->BattleData.GetNoWarning();
  const IOTNodeProgression* const progress = _isle.Progress().GetNodeProgression(_nodeId);
  return battle ? New<ScaledIsleBattle>(*battle, progress ? progress->ScalingLevel : 1) : nullptr;
}

bool IsleInitializeStrategy::MayBegin(const TeamPlaces& team) const {
  return PveInitializeStrategy::MayBegin(team) && (IsBoss() || AreFilled(team, GetPlayerSlots().size()));
}

PveInitializeStrategy::Creatures IsleInitializeStrategy::GetEligibleCreatures() const {
  return Now().GetCreatures(*_node->BattleData.Get());
}
PveInitializeStrategy::Creatures IsleInitializeStrategy::GetUndiscoveredCreatures() const {
  return _isle.GetUndiscoveredCreatures(*_node->BattleData.Get());
}

void IsleInitializeStrategy::OnInfoButtonClicked() const {
  using Objective = PopupMissionObjective;
  const auto battle = GetBattleData();
  if (!battle) return;
  std::vector<std::string> extra;
  const auto node = _node.As<BattleIsleNodeData>();
  for (const auto& objective : node ? node->BattleRequirements : decltype(node->BattleRequirements)())
    if (objective) extra.push_back("• " + objective->GetDynamicDescription());
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupPveInfo::BATTLE_DATA_PARAM, battle);
  parameters->addParam(PopupPveInfo::OBJECTIVE_TITLE_PARAM, GetEventTitle());
  parameters->addParam(PopupPveInfo::OBJECTIVE_SUBTITLE_PARAM,
                       IsBoss() ? Localize("IDS_TTE_DEFEAT_THE_BOSS")
                                : Objective::DescribeWinCount(battle->GetBattleWinCount()) + "\n" +
                                      Objective::DescribeLoseCount(battle->GetBattleLoseCount()));
  parameters->addParam(PopupPveInfo::SPECIAL_OBJECTIVES_PARAM, extra);
  parameters->addParam(PopupPveInfo::DESCRIPTIONS_PARAM, std::vector<Ptr<IDescriptionData>>());
  PopupPveInfo::OpenPopup(parameters);
}

bool IsleInitializeStrategy::ShouldShowCta(const Creature& creature, int32_t /*requiredLevel*/) const {
  return !creature.CreatureHpState->IsDead && IsTripWorthwhile(creature);
}

void IsleInitializeStrategy::HandleCTACreateOrEvolveClick(const Creature& creature) const {
  const auto leave = [species = creature.Data, section = SheetSectionFor(creature), node = _nodeId] {
    IsleOfTrialManager::Instance().GoToCollection(species, section, node);
  };
  OfferCollectionTripBy(creature, Always(leave));
}

Ptr<IResourceCost> IsleInitializeStrategy::GetRestoreCost(const Creature& creature) const {
  return _isle.GetRestoreCost(creature);
}

void IsleInitializeStrategy::HandleRestoreClick(const Ptr<Creature>& creature) const {
  IsleRevival::Offer(_isle, creature, _nodeId);
}

std::string IsleInitializeStrategy::GetSmallTeamWarning() const {
  return IsBoss() ? Localize("IDS_TTE_BOSS_CONFIRMATION_DESC") : "";
}

}  // namespace Zal
