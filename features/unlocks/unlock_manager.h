// Knows which features of the game the player has, and which ones his level allows. Features open by themselves
// when he reaches their level, once he has done the first tutorial; a feature is open as soon as the server has
// confirmed it, which is told as EventDelegate::UnlockedEvent. Main thread only.
//
//   if (UnlockManager::Instance().IsUnlocked(Unlockable::Raid)) ShowRaids();
#pragma once
#include <map>

#include "core/singleton/singleton.h"
#include "data/records/features/unlockable_data.h"
#include "engine/core/listeners.h"

namespace Zal {

// An entry of the news centre, as its own tool writes it, with its time in milliseconds since 1970.
struct UnlockNews {
  std::string Json;
  int64_t Date = 0;
};

class UnlockManager : public Singleton<UnlockManager> {
 public:
  // As many as one announcement has room for.
  static constexpr int32_t MAX_FEATURE_UNLOCK = 3;

  bool IsUnlocked(Unlockable feature) const { return IsUnlocked(NameOf(feature)); }
  bool IsUnlocked(const std::string& featureName) const;
  bool IsRaidRarityUnlocked(const RarityStaticData& rarity) const;
  static bool IsIsleOfTrial(Unlockable feature);

  // The player's level is high enough, and the server doesn't keep the feature from opening.
  bool CanUnlock(Unlockable feature);
  // Asks the server, whatever the player's level.
  void Unlock(Unlockable feature);
  // He can do something with it once it is open: what announces features asks first (feature_use.h).
  static bool IsOfUse(Unlockable feature);
  // What was asked for since the player has his level.
  std::vector<Unlockable> GrantedUnlockable;
  // None for a feature that the game's data doesn't have.
  Ptr<UnlockableData> DataOf(Unlockable feature);

  // What opens with the next level, and what has opened in the last days, as far as it is of use.
  std::vector<UnlockNews> GetNewsFromUnlockedFeatures();

 private:
  using Table = std::map<Unlockable, Ptr<UnlockableData>>;

  void OnInitialize() override;
  void OnShutDown() override { _listeners.Clear(); }
  void VerifyGrantedUnlockable();
  const Table& Unlockables();

  Ptr<UnlockableConfiguration> _configuration;  // out of which the table is made
  Table _unlockables;
  bool _isStartingUp = false;
  int32_t _level = 0;  // when it was last looked at
  Engine::Listeners _listeners;
};

}  // namespace Zal
