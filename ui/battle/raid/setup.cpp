#include "core/setup/setup.h"

#include "ui/battle/mode_parts.h"
#include "ui/battle/raid/battle_raid_top_bar_controller.h"
#include "ui/battle/raid/raid_vote_controller.h"

namespace Zal {

const Setup RAID_UI([](Engine::World& world) {
  // The modes' data names it.
  world.Get<Engine::Templates>().Define<BattleRaidTopBarController>("BossTopBar");
  DefineBattlePart<RaidVoteController>(world, &GameModeSettings::IsGiveUpVoteAllowed);
});

}  // namespace Zal
