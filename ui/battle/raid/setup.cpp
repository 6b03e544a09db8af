#include "core/setup/setup.h"

#include "ui/battle/health_bars/damage_text_controller.h"
#include "ui/battle/mode_parts.h"
#include "ui/battle/raid/battle_raid_top_bar_controller.h"
#include "ui/battle/raid/raid_vote_controller.h"

namespace Zal {

const Setup RAID_UI([](Engine::World& world) {
  // The modes' data names them. What rises over a boss is larger by his bar already.
  world.Get<Engine::Templates>().Define<BattleRaidTopBarController>("BossTopBar");
  world.Get<Engine::Templates>().Define(
      "BossDamageText", [](Engine::SceneObject& root) { root.Add<DamageTextComponent>().Scale = 0.9f; });
  DefineBattlePart<RaidVoteController>(world, &GameModeSettings::IsGiveUpVoteAllowed);
});

}  // namespace Zal
