// What the server has granted and the client's copy of the player's state lacks: the totals in an answer
// don't hold the rewards that come with them. Each is added once, whoever adds it and however often. Main
// thread only.
#pragma once
#include <vector>

#include "commands/rewards/reward.h"
#include "data/records/forward.h"

namespace Zal {

// Purchases may fill the inventory further than play does.
struct RewardOrigin {
  bool IsPurchase = false;
  bool IsRealMoneyPurchase = false;
  bool IsFound = false;             // on the map, where what he has no room for stays
  bool WasListed = false;           // he has just read what it is: ScreensFor leaves out most of it
  const char* Elsewhere = nullptr;  // a localisation key: tells of what else is his, and where he finds it
};

class RewardLedger {
 public:
  // Lists and incubators count as what they hold.
  void Expect(const Reward::Rewards& rewards, RewardOrigin origin = {});
  // Nothing happens for a reward that isn't expected, or no longer.
  void Add(const Ptr<Reward>& reward);
  void AddAll();
  // The totals have been fetched anew, and hold everything.
  void Clear() { _expected.clear(); }

  // The part of a reward that the player has no room for. Unless he found it, the server sends it by mail.
  static int64_t AmountWithoutRoom(const Reward& reward, RewardOrigin origin);
  static bool HasRoomFor(const Reward::Rewards& rewards, RewardOrigin origin = {});
  // How much more of a species' DNA he can find.
  static int64_t RoomForDna(const CreatureStaticData& species);

 private:
  struct Entry {
    Ptr<Zal::Reward> Reward;
    RewardOrigin Origin;
  };
  std::vector<Entry> _expected;
};

}  // namespace Zal
