// Incubators that players win in battles. One lies in its place until the player starts it, takes its time, and can then
// be opened; for a price also earlier. Client and backend share all this. Times are in milliseconds since 1970.
#pragma once
#include <vector>

#include "data/records/resources/reward_incubator_v2_data.h"

namespace Zal {

class BattleIncubator : public Engine::Object {
 public:
  // In the order in which an incubator goes through them.
  enum class State : int32_t {
    Empty,
    New,       // the player hasn't seen it yet
    Locked,    // it waits for him to start it
    Unlocked,  // it takes its time
    OpenReady,
    Vip  // none gets there
  };

  void Describe(Fields& fields) override;

  int64_t IncubatorId = 0;
  int64_t IncubatingStartTime = 0;  // 0 until it is started
  int64_t ConsumedAds = 0;          // each of them shortened the time
  // What it holds, and where it was won
  std::string RewardId;        // its record's GUID
  std::string IncubatorAsset;  // its picture
  int64_t IncubatingTime = 0;  // in seconds
  int32_t MatchArenaLevel = 0;

  // What the server calls by another name is empty.
  State IncubatorState() const;
  void SetState(State state);

  // Whole seconds; before the start, all of them.
  int64_t SecondsLeft(int64_t now) const;
  // None for an unknown one.
  Ptr<RewardIncubatorV2Data> Reward() const {
    return DataLink<RewardIncubatorV2Data>(RewardId).GetNoWarning();
  }
  bool IsIncubating(int64_t now) const { return IncubatorState() == State::Unlocked && SecondsLeft(now) > 0; }

 private:
  std::string _state;  // as the server calls it
};

// PlayerSave::Instance().Get<BattleIncubatorSave>()
class BattleIncubatorSave {
 public:
  static constexpr int32_t SLOT_COUNT = 4;

  void Describe(Fields& fields);

  std::vector<Ptr<BattleIncubator>> BattleIncubatorList;
  int64_t LastPvpBattleIncubatorId = 0, LastBrawlBattleIncubatorId = 0;

  // None for an unknown one.
  Ptr<BattleIncubator> Find(int64_t id) const;
  // Answers whether there was one of this id.
  bool UpdateBattleIncubator(const Ptr<BattleIncubator>& incubator);
  bool RemoveBattleIncubator(int64_t id);
  // Only one takes its time at once.
  bool CanStart(int64_t now) const;
};

}  // namespace Zal
