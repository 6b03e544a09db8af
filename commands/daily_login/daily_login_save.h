// How far the player is with the gifts of the day: one for each day of a grid on which he comes, and big ones for many days.
//
//   PlayerSave::Instance().Get<DailyLoginSave>()
//
// Times are the server's, in milliseconds since 1970.
#pragma once
#include "data/records/events/daily_login_data.h"

namespace Zal {

struct DailyLoginSave {
  static constexpr int32_t GRID_DAY_COUNT = 28;
  enum class DayState : int32_t { Uncollected, Ready, Collected, Missed };

  void Describe(Fields& fields);

  // When the day of gifts began in which a moment lies; -1 when the game has none.
  static int64_t GetDailyReset(int64_t now);
  // The game has all that the calendar takes. Single gifts may be gone.
  bool IsValid() const;

  Ptr<DailyLoginGridData> Grid() const;
  // None for one that the game no longer has, or whose reward it doesn't.
  Ptr<DailyLoginGridRewardData> GiftOf(int64_t day, bool isVip) const;
  int64_t GridEnd() const;
  DayState StateOf(int32_t day, int64_t now) const;  // days count from 0
  bool IsGridRewardReady(int64_t now) const {
    return StateOf(int32_t(DailyLoginCountGrid), now) == DayState::Ready;
  }
  // The first of those that he has reached and not collected; or none.
  Ptr<DailyLoginBigGiftData> ReadyBigGift(bool isVip) const;
  // Those that he hasn't collected, the next ones first.
  std::vector<Ptr<DailyLoginBigGiftData>> BigGiftsAhead(bool isVip) const;
  int32_t CollectedBigGifts(bool isVip) const;

  std::string CurrentGrid;  // its GUID; empty for none
  int64_t GridStartTimestamp = 0;
  int64_t LastCollectedGridRewardTimestamp = 0;
  int64_t LastDayLoginTimestamp = 0;
  int64_t DailyLoginCountGrid = 0;          // days collected, which is also the next one's index
  int64_t TotalDailyLoginCount = 0;         // counts for big gifts
  int64_t CollectedBigGiftsLoginCount = 0;  // he has those up to this many days
  int64_t TotalGridDaysCollected = 0;
  int64_t TotalGridResets = 0;
  bool AutoPopupSeen = false;
};

}  // namespace Zal
