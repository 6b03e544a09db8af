// What records ask of the running game: facts about the player and the present match. The session gives the
// game's answers; without one, records answer as for a new player outside a match. Main thread only.
#pragma once
#include <cstdint>
#include <string>

namespace Zal {

class RunningGame {
 public:
  virtual ~RunningGame() = default;

  virtual int32_t PlayerLevel() const { return 1; }
  virtual int64_t ResourceAmount(int32_t /*typeId*/) const { return 0; }
  virtual bool HasActiveSubscription() const { return false; }
  // In milliseconds since 1970, as the server counts them.
  virtual int64_t ServerTime() const;
  // The skin that the player chose for a species of theirs; none for the usual look, or without such a
  // creature.
  virtual std::string ChosenSkin(const std::string& /*creatureGuid*/) const { return ""; }
  // A match of four against four, in which rows and columns count, has started.
  virtual bool IsBrawlStarted() const { return false; }
  // Parts of the game that the server can switch off while it runs.
  virtual bool AreSkinsSwitchedOff() const { return false; }
  virtual bool AreReleaseDatesSwitchedOff() const { return false; }

  static RunningGame& Current();
  // The game must outlive its use; none brings back the answers for a new player.
  static void SetCurrent(RunningGame* game);
};

}  // namespace Zal
