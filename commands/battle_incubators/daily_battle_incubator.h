// The incubator of the day: the creatures that the player defeats fill it. When he has opened it, he waits for the next
// one. Client and backend share this. Times are in milliseconds since 1970.
#pragma once
#include <vector>

#include "data/records/battles/arena_static_data.h"

namespace Zal {

class DailyBattleIncubator : public Engine::Object {
 public:
  enum class State : int32_t {
    Empty,
    New,  // the player hasn't seen it yet
    PointCollect,
    Cooldown  // it is open, and the next one isn't there yet
  };

  void Describe(Fields& fields) override;

  int32_t CurrentPoints = 0;
  int64_t EarnedTime = 0;  // the wait for the next one counts from here
  int32_t EarnedArenaId = 0;

  // What the server calls by another name is empty.
  State CollectingState() const;
  void SetState(State state);

  static int32_t RequiredPoints();
  bool IsFull() const { return CurrentPoints >= RequiredPoints(); }
  // When the next one comes.
  int64_t CooldownEnd() const;
  // What it holds in an arena. Members of the club get more.
  static DataLink<RewardIncubatorV2Data> RewardIn(const ArenaStaticData& arena, bool isMember) {
    return isMember ? arena.DailyBattleIncubatorVip : arena.DailyBattleIncubator;
  }

 private:
  std::string _state;  // as the server calls it
};

// The present one comes first. What it has no room for goes to the next one.
using DailyBattleIncubators = std::vector<Ptr<DailyBattleIncubator>>;

// PlayerSave::Instance().Get<DailyBattleIncubatorSave>()
struct DailyBattleIncubatorSave {
  DailyBattleIncubators DailyBattleIncubatorList;
  // Without what the last match brought.
  DailyBattleIncubators BeforeMatch;

  Ptr<DailyBattleIncubator> Current() const {
    return DailyBattleIncubatorList.empty() ? nullptr : DailyBattleIncubatorList.front();
  }
};

}  // namespace Zal
