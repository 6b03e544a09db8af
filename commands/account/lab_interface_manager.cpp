#include "commands/account/lab_interface_manager.h"

#include "commands/account/account_commands.h"
#include "commands/account/collectible_commands.h"
#include "commands/account/developer_commands.h"
#include "commands/account/emote_deck.h"
#include "commands/account/get_player_status.h"
#include "commands/account/get_resources.h"
#include "commands/account/start_new_day.h"
#include "commands/account/unlock_commands.h"
#include "commands/live_events/challenge_commands.h"
#include "commands/mail/mail_commands.h"
#include "commands/roster/augmented_reality.h"
#include "commands/roster/creature_lists.h"
#include "commands/roster/creature_marks.h"
#include "commands/roster/creature_tracks.h"
#include "commands/roster/fuse_creatures.h"
#include "commands/roster/generic_dna.h"
#include "commands/roster/grow_creature.h"
#include "commands/roster/stat_points.h"

namespace Zal {

LabInterfaceManager::LabInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<GetPlayerStatus_Dispatcher>();
  AddCommand<GetResources_Dispatcher>();
  AddCommand<StartNewDay_Dispatcher>();

  AddCommand<GetCreatureList_Dispatcher>();
  AddCommand<GetDiscovered_Dispatcher>();
  AddCommand<UpdateCreatureDiscoveredList_Dispatcher>();
  AddCommand<UnlockCreature_Dispatcher>();
  AddCommand<EvolveCreature_Dispatcher>();
  AddCommand<FusionCreature_Dispatcher>();
  AddCommand<MultiFusionCreature_Dispatcher>();
  AddCommand<ConvertGenericDNA_Dispatcher>();
  AddCommand<HybridCreationAddCreature_Dispatcher>();
  AddCommand<PlayerTriedAR_Dispatcher>();
  AddCommand<SetCreatureStatsLevel_Dispatcher>();
  AddCommand<ResetCreatureStatsLevels_Dispatcher>();
  AddCommand<SetCreatureAutoAssign_Dispatcher>();
  AddCommand<PurchaseCreatureMilestone_Dispatcher>();
  AddCommand<PurchasePrestigeLevel_Dispatcher>();
  AddCommand<PrestigeAbilitySwap_Dispatcher>();
  AddCommand<ChangeCreatureSkin_Dispatcher>();
  AddCommand<GetEmoteDeck_Dispatcher>();
  AddCommand<UpdateEmoteDeck_Dispatcher>();

  AddCommand<GetAccountInfo_Dispatcher>();
  AddCommand<GetPlayerTitle_Dispatcher>();
  AddCommand<SetPlayerTitle_Dispatcher>();
  AddCommand<FacebookConnect_Dispatcher>();
  AddCommand<GetUnlockSave_Dispatcher>();
  AddCommand<SetUnlockable_Dispatcher>();
  AddCommand<GetPVEChallengeProgressions_Dispatcher>();
  AddCommand<GetCollectiblesList_Dispatcher>();
  AddCommand<DiscoverCollectible_Dispatcher>();
  AddCommand<GetMail_Dispatcher>();
  AddCommand<ProcessMail_Dispatcher>();

  AddCommand<SetPlayerLevel_Dispatcher>();
  AddCommand<SetTrophies_Dispatcher>();
  AddCommand<SetMatchmakingScore_Dispatcher>();
  AddCommand<ResetProfile_Dispatcher>();
  AddCommand<ToggleUnlockPvp_Dispatcher>();
  AddCommand<UnlockCollectible_Dispatcher>();
  AddCommand<RemoveCollectible_Dispatcher>();
}

}  // namespace Zal
