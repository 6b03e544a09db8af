// The gifts of the day. A day counts as soon as the client asks on it.
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/player/daily_logins.h"
#include "backend/rewards/payout.h"
#include "base/values/units_of_time.h"
#include "commands/daily_login/daily_login_messages.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"

namespace Backend {

using namespace Zal;

namespace {

// Brings the record up to date before a command reads or changes it, so each command here starts
// with it. A second call on the same day finds nothing more to do.
DailyLogins& Today(Account& player) {
  DailyLogins& logins = player.Get<DailyLogins>();
  const int64_t now = player.World.Clock.Time(), today = DailyLoginSave::GetDailyReset(now);
  const auto config = GetConfiguration<DailyLoginGridConfigData>();
  if (!config) return logins;
  const auto isAhead = [today](int64_t time) { return DailyLoginSave::GetDailyReset(time) > today; };
  // Counts days with a login, not days gone by: after three days away the total rises by one. A
  // last login on a later day than today comes from a wrong clock; it is replaced, or no login
  // would count until that day had passed.
  if (logins.LastDayLoginTimestamp < today || isAhead(logins.LastDayLoginTimestamp)) {
    logins.LastDayLoginTimestamp = now;
    logins.TotalDailyLoginCount++;
  }
  // The clock was wrong when he collected.
  if (isAhead(logins.LastCollectedGridRewardTimestamp)) logins.LastCollectedGridRewardTimestamp = 0;
  if (now >= logins.GridEnd() || isAhead(logins.GridStartTimestamp)) {
    // A start of 0 means there was no grid before, so the first grid does not count as a reset.
    if (logins.GridStartTimestamp > 0) logins.TotalGridResets++;
    logins.CurrentGrid = config->CurrentGrid.Guid;
    // The grid starts at the reset of the day rather than at the login, so its days change
    // together with all others.
    logins.GridStartTimestamp = today;
    logins.DailyLoginCountGrid = 0;
  }
  return logins;
}

void ClaimDay(DailyLogins& logins, Payout& payout, int64_t now) {
  const bool isVip = RunningGame::Current().HasActiveSubscription();
  // Whose gift is gone gets the next one.
  int64_t day = logins.DailyLoginCountGrid;
  while (day < DailyLoginSave::GRID_DAY_COUNT && !logins.GiftOf(day, isVip)) day++;
  const auto gift = logins.GiftOf(day, isVip);
  if (!gift || !logins.IsGridRewardReady(now)) throw Refused(CommandResults::REWARD_ALREADY_COLLECTED);
  logins.LastCollectedGridRewardTimestamp = now;
  // Jumps past gifts that are gone: if the gift of day 0 is missing, the one of day 1 is given and
  // the count becomes 2. TotalGridDaysCollected still rises by only one.
  logins.DailyLoginCountGrid = day + 1;
  logins.TotalGridDaysCollected++;
  payout.Give(*gift);
}

void ClaimBigGift(DailyLogins& logins, Payout& payout) {
  const auto gift = logins.ReadyBigGift(RunningGame::Current().HasActiveSubscription());
  if (!gift) throw Refused(CommandResults::REWARD_ALREADY_COLLECTED);
  // Stores the requirement of the gift and not the player's logins. Someone with 30 logins who
  // takes the gift for 7 can therefore still take the one for 30.
  logins.CollectedBigGiftsLoginCount = gift->LoginRequirement;
  payout.Give(*gift);
}

void Claim(Session& session, const DailyLoginReward_Request& request, DailyLoginReward_Response& answer) {
  DailyLogins& logins = Today(*session.Player);
  Payout payout(*session.Player);
  if (request.DailyLoginRewardType == DailyLoginReward_Request::GRID)
    ClaimDay(logins, payout, session.World->Clock.Time());
  else if (request.DailyLoginRewardType == DailyLoginReward_Request::BIG_GIFT)
    ClaimBigGift(logins, payout);
  else
    throw Refused(CommandResults::INVALID);
  answer.Save = logins;
  payout.Tell(answer);
}

// As developers wish it to be.
void Change(DailyLogins& logins, const GetDailyLoginDailyReset_Request& wanted, int64_t now) {
  // Days are given from 1: day 5 means 4 days before it, so the grid starts 4 days ago. With 2 of
  // them missed, 2 gifts count as collected. Missed days are capped at the days before, so that
  // count cannot fall below 0.
  const int64_t before = std::clamp<int64_t>(wanted.CheatGridDay, 1, DailyLoginSave::GRID_DAY_COUNT) - 1;
  logins.GridStartTimestamp = DailyLoginSave::GetDailyReset(now) - before * Orvex::MS_PER_DAY;
  logins.DailyLoginCountGrid = before - std::clamp<int64_t>(wanted.CheatMissedDays, 0, before);
  logins.LastCollectedGridRewardTimestamp = 0;
  logins.TotalDailyLoginCount = std::max<int64_t>(wanted.CheatTotalLogins, 0);
  if (wanted.CheatResetsBigGifts) logins.CollectedBigGiftsLoginCount = 0;
}

void ResetDay(Session& session, const GetDailyLoginDailyReset_Request& request,
              GetDailyLoginDailyReset_Response& answer) {
  DailyLogins& logins = Today(*session.Player);
  if (request.IsCheatActive) {
    RequireDeveloper(session);
    Change(logins, request, session.World->Clock.Time());
  }
  // Asks for the day again, since the values from Change must go through the same upkeep as any
  // others.
  answer.Save = Today(*session.Player);
}

}  // namespace

const Area DAILY_LOGIN([](CommandTable& commands) {
  commands.Add<GetDailyLoginSave_Request>(
      [](Session& session, const GetDailyLoginSave_Request&, GetDailyLoginSave_Response& answer) {
        answer.Save = Today(*session.Player);
      });
  commands.Add<GetDailyLoginDailyReset_Request>(&ResetDay);
  commands.Add<DailyLoginReward_Request>(&Claim);
});
const Area DAILY_LOGIN_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<DailyLogins>(); });
});

}  // namespace Backend
