#include "backend/battle_pass/battle_pass.h"

#include "backend/framework/live_events.h"
#include "backend/player/status.h"
#include "backend/rewards/missed_rewards.h"
#include "data/records/resources/reward_level.h"

namespace Backend {

using namespace Zal;

void OtherPasses::Keep(const BattlePass& pass) {
  if (pass.Season.empty()) return;
  BySeason[pass.Season] = pass;
  if (BySeason.size() <= MOST) return;
  BySeason.erase(
      std::ranges::min_element(BySeason, {}, [](const auto& entry) { return entry.second.SeasonBegin; }));
}

namespace {

void PayWhatIsLeft(Account& player, BattlePass& pass) {
  const auto seasons = EventsDuring<BattlePassEvent>(player.World, pass.SeasonBegin, pass.SeasonBegin + 1);
  const auto season =
      std::ranges::find(seasons, pass.Season, [](const auto& each) { return each->TrackingId; });
  if (season == seasons.end()) return;
  for (const PassTrack track : {PassTrack::Free, PassTrack::Paid}) {
    Payout payout(player, PayoutOf(track));
    for (int32_t step = 0; step < pass.CurrentStepIndex; step++) {
      if (!pass.CanCollect(**season, step, track)) continue;
      pass.SetCollected(step, track);
      const RewardLevel atStart(pass.PlayerInitialLevel);
      payout.Give((*season)->GetReward(step, int32_t(track)));
    }
    KeepUntilSeen(player, payout);
  }
}

void Begin(Account& player, const BattlePassEvent& season, BattlePass& pass) {
  pass.SeasonBegin = season.Actual.UtcBeginAt.ToUnixMilliseconds();
  pass.PlayerInitialLevel = player.Get<Status>().Level;
  pass.FirstEngageTimestamp = player.World.Clock.Time();
  pass.CurrentStepIndex = season.SkipFirstStep ? 1 : 0;
}

}  // namespace

BattlePass& PassOf(Account& player) {
  BattlePass& pass = player.Get<BattlePass>();
  const auto season = RunningSeason(player.World);
  const std::string running = season ? season->TrackingId : "";
  pass.RefreshPerks();
  if (pass.Season == running) return pass;
  BattlePass former = std::exchange(pass, BattlePass());
  OtherPasses& others = player.Get<OtherPasses>();
  if (const auto known = others.BySeason.extract(running)) {
    pass = known.mapped();
  } else {
    pass.Season = running;
    if (season) Begin(player, *season, pass);
  }
  PayWhatIsLeft(player, former);
  others.Keep(former);
  return pass;
}

}  // namespace Backend
