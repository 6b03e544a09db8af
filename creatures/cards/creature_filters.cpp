#include "creatures/cards/creature_filters.h"

#include "commands/creatures/cost_reduction.h"
#include "commands/creatures/creature.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/framework/type_tokens.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_static_data.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

// They ask for the player, and so can't stand among the data's own records. Before main() nobody reads any yet.
[[maybe_unused]] const bool ARE_REGISTERED = [] {
  TypeTokens& tokens = TypeTokens::Instance();
  tokens.Add<BaseCreatureFilter>("BaseCreatureFilter");
  tokens.Add<CreatureClassFilter>("CrCF");
  tokens.Add<CreatureBookmarkFilter>("CrBF");
  tokens.Add<CreatureDiscountFilter>("CrDF");
  return true;
}();

}  // namespace

void CreatureClassFilter::Describe(Fields& fields) { fields("CreatureClass", CreatureClass); }
void CreatureBookmarkFilter::Describe(Fields& fields) { fields("CreatureBookMark", CreatureBookMark); }

bool CreatureClassFilter::isFiltered(const CreatureStaticData& species) const {
  const Ptr<Zal::CreatureClass> wanted = CreatureClass.GetNoWarning();
  return !wanted || !species.CreatureClass()->HasOneOfElements(wanted->Elements);
}

bool CreatureBookmarkFilter::isFiltered(const CreatureStaticData& species) const {
  const auto config = GetConfiguration<CreatureBookmarkConfig>();
  if (!config || config->CreatureBookmarkList.empty()) return false;
  const PlayerSave& player = PlayerSave::Instance();
  const auto isMarked = [this, &config](const Ptr<Creature>& creature) {
    const int32_t index = creature ? creature->GetCurrentCreatureBookmarkIndex() : -1;
    return index >= 0 &&
           config->CreatureBookmarkList[static_cast<size_t>(index)].Guid == CreatureBookMark.Guid;
  };
  return !isMarked(player.GetOwnedCreature(species)) && !isMarked(player.GetDiscoveredCreature(species));
}

int32_t DiscountOf(const CreatureStaticData& species) {
  const RunningGame& game = RunningGame::Current();
  const Ptr<Creature> creature = PlayerSave::Instance().GetCreature(species);
  const bool canBeRaised = creature && creature->Level > 0 && game.IsTutorialComplete() &&
                           creature->Level < CreatureMaxLevelConfig::GetMaxLevel(creature->Data) &&
                           !game.IsInSanctuary(creature->CreatureDataId);
  const auto reduction = canBeRaised ? CostReduction::Of(species) : nullptr;
  return reduction ? reduction->GetHighestReductionPercentage() : 0;
}

}  // namespace Zal
