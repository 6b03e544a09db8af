#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/creatures/reliable_direct_message_configuration.h"

namespace Zal {

void RegisterCreatureRecords(TypeTokens& tokens) {
  tokens.Add<CatalystPerLevel>("CaPeLe");
  tokens.Add<ClassElement>("ClEl");
  tokens.Add<CreatureClass>("CrCl");
  tokens.Add<CreatureMaxLevelConfig>("CMLCfg");
  tokens.Add<CreatureStaticData>("CrStDa");
  tokens.Add<FusionDnaCostByRarity>("FusionDnaCostByRarity");
  tokens.Add<LabEvolutionTable>("LaEvTa");
  tokens.Add<RarityStaticData>("RaStDa");
  tokens.Add<RarityStaticDataWrapper>("RaStDaWr");
  tokens.Add<Recipe>("Rec");
  tokens.Add<ReliableDirectMessageConfiguration>("RDMsgCfg");
  tokens.Add<RoundData>("RoDa");
  tokens.Add<WinTierTable>("WiTiTa");
}

}  // namespace Zal
