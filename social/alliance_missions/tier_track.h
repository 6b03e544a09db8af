// The missions of the player's alliance as screens show them: tracks of tiers, each with missions. Each state that the server
// tells makes them anew.
#pragma once
#include "commands/alliance/mission_messages.h"
#include "data/records/events/objective_item.h"
#include "data/records/features/tier_track_data.h"
#include "data/records/resources/reward_list.h"

namespace Zal {

struct GuildMission {
  enum class GuildMissionState { Progress, ReadyToCollect, Collected };

  GuildMissionTierItemProgress Progress;
  Ptr<TierItem> Item;            // none when the data doesn't know it any more
  Ptr<ObjectiveItem> Objective;  // the same

  int64_t Total() const { return Objective ? Objective->GetObjectiveAmount() : 0; }
  bool IsCompleted() const { return Progress.TotalProgress >= Total(); }
  GuildMissionState State() const;
  // From 0 to 1. Whoever has done something sees a little of it at least.
  float TotalShare() const { return ShareOf(Progress.TotalProgress, 0); }
  float PlayerShare(float least) const { return ShareOf(Progress.PlayerProgress, least); }
  Ptr<RewardList> Rewards() const;

 private:
  float ShareOf(int64_t amount, float least) const;
};

class Tier : public Engine::Object {
 public:
  enum class GuildTierState { None, ReadyToUpgrade, ReadyToCollect, Collected };

  GuildMissionTierProgress Progress;
  Ptr<TierData> Data;
  std::vector<GuildMission> Missions;
  bool IsOld = false;  // of the week that is over

  GuildTierState State() const;
  size_t CountCompleted() const;
  Ptr<RewardData> Incubator() const;
};

// What marks the incubator of a tier, which counts from 1: every second one has two stars. None for 0.
std::string StarsOf(size_t tier);

class TierTrack : public Engine::Object {
 public:
  // None for a track that the data doesn't know. Tiers that it doesn't know are left out.
  static Ptr<TierTrack> Make(const std::string& key, const GuildMissionTierTrackProgress& progress);

  std::string Key;
  std::string Guid;
  Ptr<TierTrackData> Data;
  std::vector<Ptr<Tier>> Tiers;  // one at least
  bool IsOld = false;
  int64_t LastEarnedTime = 0;  // milliseconds since 1970; 0 before anybody has done something for it

  // The first that the player doesn't have behind him yet, or the last one.
  size_t ActiveIndex() const;
  const Ptr<Tier>& ActiveTier() const { return Tiers[ActiveIndex()]; }
  // How many tiers the player has behind him.
  size_t Reached() const;
  bool IsTierTrackCollected() const;
};

}  // namespace Zal
