/*
 * Applies a tournament's limits to a copy of a creature, so that the one passed in stays
 * unchanged.
 */
#include "commands/tournaments/tournament_creature.h"

#include "data/manager/data_manager.h"
#include "data/records/battles/game_mode.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/settings/game_mode_static_data.h"

namespace Zal {

Ptr<Creature> AsInTournament(const Creature& creature, const ITournamentEvent& tournament) {
  const auto copy = Engine::New<Creature>(creature);
  copy->Initialize();
  const auto mode = DataManager::Instance().GetGameModeStaticData(GameMode::Tournament);
  // Without static data for the mode, level, prestige and boosts stay as they are, even in a
  // restricted tournament.
  if (tournament.GetLevelRestriction() && mode) {
    copy->Level = mode->CreatureLevelAdjustment;
    copy->CreaturePrestigeLevel = 0;
    using enum SorvelResourceType;
    for (const auto boost : {AEP_Attack, AEP_Health, AEP_Speed})
      copy->SetAepPoints(static_cast<int32_t>(boost), 0);
  }
  // Outside the condition above, since milestones are limited independently of the level.
  copy->MilestoneLevel = copy->GetFlooredMilestoneLevel(tournament.GetHighestMilestoneCreatureLevelAllowed());
  return copy;
}

}  // namespace Zal
