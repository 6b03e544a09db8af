// How far the player is in the present season of the battle pass, as the server tells it. What a season's steps ask and
// bring is in its event (data/records/events/battle_pass_event.h).
//
//   PlayerSave::Instance().Get<BattlePassSave>()
#pragma once
#include <map>
#include <optional>

#include "data/records/events/battle_pass_event.h"

namespace Zal {

// The two rewards of a step, as they stand in it.
enum class PassTrack : int32_t { Free, Paid };
EnumerationNames NamesOf(PassTrack);

class BattlePassSave : public Engine::Object {
 public:
  void Describe(Fields& fields);

  // Both passes that are sold open the paid track.
  bool OwnsTrack(PassTrack track) const { return track == PassTrack::Free || PlayerOwnsPass; }
  bool HasCollected(int32_t step, PassTrack track) const;
  void SetCollected(int32_t step, PassTrack track);
  // He has got it here or elsewhere, and would get nothing in its place.
  bool HasAll(const BattlePassEvent& season, int32_t step, PassTrack track) const;
  // He has reached it, and may have what it brings.
  bool CanCollect(const BattlePassEvent& season, int32_t step, PassTrack track) const;
  std::optional<int32_t> FirstToCollect(const BattlePassEvent& season) const;
  // All that the season has; once it is over, those that he has reached.
  int32_t CountReachableSteps(const BattlePassEvent& season) const;

  // The perk for members is active for them.
  void RefreshPerks();

  // Answers how many steps the points bring him forward. At the end, further ones change nothing.
  int32_t AddExperience(const BattlePassEvent& season, int64_t points);

  int32_t Experience = 0;        // on the way to the next step
  int32_t CurrentStepIndex = 0;  // how many steps he has reached
  int32_t PlayerInitialLevel = 0;
  bool PlayerOwnsPass = false, PlayerOwnsGrandPremiumPass = false;
  int64_t FirstEngageTimestamp = 0;
  int32_t LastStepSeen = 0;  // as CurrentStepIndex was when he last looked
  bool HasSeenIntroPopup = false, HasSeenEndingSoonPopup = false;
  int64_t EndPopSeenTimestamp = 0;  // in milliseconds since 1970
  std::map<std::string, bool> FreeRewardsCollected,
      PaidRewardsCollected;              // those that are there, by their steps
  std::vector<std::string> ActivePerks;  // GUIDs
};

}  // namespace Zal
