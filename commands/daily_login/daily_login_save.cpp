/*
 * Works out from the player's counts and times which gifts he has, may take now, or can't reach
 * any more. The grid goes by days: a gift is ready when the last one was collected before today's
 * reset. Big gifts go by two counts, the logins so far and the logins up to which he has
 * collected. Nothing here changes the save.
 */
#include "commands/daily_login/daily_login_save.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "data/framework/assets_manager.h"

namespace Zal {

using Orvex::MS_PER_DAY;
using Orvex::MS_PER_HOUR;

namespace {

// None for one whose reward is gone.
template <class Gift>
Ptr<Gift> Find(const DataLink<Gift>& link) {
  // All three must hold: the record exists, its reward exists, and its quantity isn't zero.
  // Callers thus need to check only for null.
  const auto gift = link.GetNoWarning();
  return gift && gift->GetReward() && gift->RewardQuantity ? gift : nullptr;
}

}  // namespace

void DailyLoginSave::Describe(Fields& fields) {
  fields("cg", CurrentGrid, Engine::Optional{});
  fields("gs", GridStartTimestamp, Engine::Optional{});
  fields("lc", LastCollectedGridRewardTimestamp, Engine::Optional{});
  fields("ld", LastDayLoginTimestamp, Engine::Optional{});
  fields("dlc", DailyLoginCountGrid, Engine::Optional{});
  fields("tdlc", TotalDailyLoginCount, Engine::Optional{});
  fields("cb", CollectedBigGiftsLoginCount, Engine::Optional{});
  fields("tgdc", TotalGridDaysCollected, Engine::Optional{});
  fields("tgr", TotalGridResets, Engine::Optional{});
  fields("aps", AutoPopupSeen, Engine::Optional{});
}

int64_t DailyLoginSave::GetDailyReset(int64_t now) {
  const auto config = GetConfiguration<DailyLoginGridConfigData>();
  if (!config) return -1;
  const int64_t hour = config->DailyResetHour * MS_PER_HOUR;
  // Taking the hour off before the division puts the early hours into the day before. With a reset
  // at 6, 05:00 on day 10 becomes 23:00 on day 9, and the result is 06:00 on day 9.
  return (now - hour) / MS_PER_DAY * MS_PER_DAY + hour;
}

bool DailyLoginSave::IsValid() const {
  const auto grid = Grid();
  return grid && grid->GetRewards(false).size() == GRID_DAY_COUNT &&
         grid->GetRewards(true).size() == GRID_DAY_COUNT && GetConfiguration<DailyLoginBigGiftListData>() &&
         GetConfiguration<DailyLoginGridConfigData>();
}

// --- The grid

Ptr<DailyLoginGridData> DailyLoginSave::Grid() const {
  return CurrentGrid.empty() ? nullptr : DataLink<DailyLoginGridData>(CurrentGrid).GetNoWarning();
}

Ptr<DailyLoginGridRewardData> DailyLoginSave::GiftOf(int64_t day, bool isVip) const {
  const auto grid = Grid();
  // The index is checked before it is used, so a negative day, one past the list, or a missing
  // grid gives none.
  const bool isThere = grid && day >= 0 && day < std::ssize(grid->GetRewards(isVip));
  return isThere ? Find(grid->GetRewards(isVip)[size_t(day)]) : nullptr;
}

int64_t DailyLoginSave::GridEnd() const {
  const auto grid = Grid();
  return grid ? GridStartTimestamp + grid->GridDuration * MS_PER_DAY : 0;
}

// With a grid of 28 days and today's reset 10 days after its start, 18 days are left. If 5 gifts
// are collected and today's isn't, day 5 is ready, 6 to 22 can still be reached, and 23 on are
// missed. Once today's is taken, 6 are collected and 17 days left, so the limit stays at 23.
DailyLoginSave::DayState DailyLoginSave::StateOf(int32_t day, int64_t now) const {
  const int64_t today = GetDailyReset(now);
  const bool canCollect = LastCollectedGridRewardTimestamp < today;
  if (day < DailyLoginCountGrid) return DayState::Collected;
  if (day == DailyLoginCountGrid && canCollect) return DayState::Ready;
  // One for each day that is left.
  const int64_t daysLeft = (GridEnd() - today) / MS_PER_DAY - (canCollect ? 0 : 1);
  return day < DailyLoginCountGrid + daysLeft ? DayState::Uncollected : DayState::Missed;
}

// --- Big gifts

std::vector<Ptr<DailyLoginBigGiftData>> DailyLoginSave::BigGiftsAhead(bool isVip) const {
  std::vector<Ptr<DailyLoginBigGiftData>> ahead;
  const auto list = GetConfiguration<DailyLoginBigGiftListData>();
  for (const auto& link : list ? list->GetRewards(isVip) : DailyLoginBigGiftListData::Gifts()) {
    const auto gift = Find(link);
    // The count is a number of logins, not of gifts: at 14, the gifts for 14 logins and fewer are
    // behind him.
    if (gift && gift->LoginRequirement > CollectedBigGiftsLoginCount) ahead.push_back(gift);
  }
  // Gifts that need equally many logins stay in the order of the list. ReadyBigGift relies on the
  // smallest being in front.
  std::ranges::stable_sort(ahead, {}, &DailyLoginBigGiftData::LoginRequirement);
  return ahead;
}

int32_t DailyLoginSave::CollectedBigGifts(bool isVip) const {
  const auto list = GetConfiguration<DailyLoginBigGiftListData>();
  const size_t all = list ? list->GetRewards(isVip).size() : 0;
  // A gift that Find turns down isn't among those ahead, so it counts as collected.
  return static_cast<int32_t>(all - BigGiftsAhead(isVip).size());
}

Ptr<DailyLoginBigGiftData> DailyLoginSave::ReadyBigGift(bool isVip) const {
  const auto ahead = BigGiftsAhead(isVip);
  // If the first isn't reached, no later one is. With gifts for 7, 14 and 30 logins and 7
  // collected, 15 logins make the one for 14 ready, and 13 make none.
  return !ahead.empty() && ahead.front()->LoginRequirement <= TotalDailyLoginCount ? ahead.front() : nullptr;
}

}  // namespace Zal
