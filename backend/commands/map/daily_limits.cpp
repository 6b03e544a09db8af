// How much players have used up today of what is limited by day.
#include "commands/new_day/daily_limits.h"

#include <algorithm>

#include "backend/battle/battle_ended.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/isles/isles.h"
#include "backend/player/daily_limits.h"
#include "backend/player/donations.h"
#include "backend/player/recycling.h"
#include "backend/player/status.h"
#include "commands/battle/brawl_coins.h"
#include "commands/new_day/start_new_day.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/settings/brawl_config_data.h"

namespace Backend {

using namespace Zal;

namespace {

DailyLimitsSave Today(Session& session) {
  return DailyLimits::Of(*session.Player, session.World->Clock.Time());
}

// His client shows what the day holds back from him.
void PayNothing(Payout& payout, const Ptr<RewardData>& reward) {
  const auto single = reward.As<SingleReward>();
  const auto given = single ? Ptr<Record>(ResolveLink(single->GetGiven(), MissingLink::Warns)) : nullptr;
  if (const auto resource = given.As<ResourceTypeData>()) payout.Give(*resource, 0);
}

// The first victories of a day in the arena pay most.
void PayDailyCoins(Account& player, const BattleEnded& battle) {
  if (battle.Mode != GameMode::Pvp_Legacy || !battle.IsWon) return;
  const int64_t victory = ++DailyLimits::Of(player, player.World.Clock.Time()).DailyVictory;
  const auto arena = ArenaOf(player, battle);
  if (!arena) return;
  const auto step = std::ranges::find_if(arena->DailyCoinRewards, [&](const DailyCoinReward& reward) {
    return victory <= reward.DailyVictoryMax;
  });
  const auto coins = arena->DailyRewardType.GetNoWarning();
  if (step != arena->DailyCoinRewards.end()) return battle.Pay->Give(coins, step->Coins);
  if (!arena->DailyCoinRewards.empty()) PayNothing(*battle.Pay, coins);
}

// So do those in brawls, in crests, until the day brings no more.
void PayDailyCrests(Account& player, const BattleEnded& battle) {
  if (battle.Mode != GameMode::Brawl || !battle.IsWon) return;
  int64_t& victories = DailyLimits::Of(player, player.World.Clock.Time()).BrawlDailyVictory;
  const int64_t before = BrawlUtils::GetDailyBrawlCoinsWon(victories++);
  const int64_t crests = BrawlUtils::GetDailyBrawlCoinsWon(victories) - before;
  battle.End->BrawlDailyVictoryCounts.push_back({player.Id, victories});
  const auto config = GetConfiguration<BrawlConfigData>();
  if (!config) return;
  const auto reward = config->BrawlDailyRewardType.GetNoWarning();
  if (crests > 0) {
    battle.Pay->Give(reward, crests);
  } else {
    PayNothing(*battle.Pay, reward);
  }
}

// Whoever asks next finds a new one.
void EndDay(Account& player) {
  player.Forget<DailyLimits>();
  player.Get<Recycling>().Day = 0;
  player.Get<Donations>().Day = 0;
}

}  // namespace

const Area DAILY_LIMITS([](CommandTable& commands) {
  commands.Add<GetDailyLimits_Request>(
      [](Session& session, const GetDailyLimits_Request&, GetDailyLimits_Response& answer) {
        answer.DailyLimitsSave = Today(session);
      });
  commands.Add<StartNewDay_Request>(
      [](Session& session, const StartNewDay_Request& request, StartNewDay_Response& answer) {
        if (request.IsCheat) {
          RequireDeveloper(session);
          EndDay(*session.Player);
        }
        answer.DailyLimitsSave = Today(session);
        answer.RecyclingSave = Recycling::Of(*session.Player);
        answer.DonationSave = Donations::Of(*session.Player);
        answer.IOTSave = IslesOf(*session.Player);
      });
  commands.Add<GetBrawlDailyVictoryLimit_Request>(
      [](Session& session, const GetBrawlDailyVictoryLimit_Request&,
         GetBrawlDailyVictoryLimit_Response& answer) { answer.DailyLimitsSave = Today(session); });
});
const Area DAILY_LIMIT_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<DailyLimits>(); });
  deeds.On<BattleEnded>(&PayDailyCoins);
  deeds.On<BattleEnded>(&PayDailyCrests);
});

}  // namespace Backend
