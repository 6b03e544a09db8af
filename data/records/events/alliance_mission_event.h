// The live event of alliance missions: the two tracks of tiers that alliances climb, one by battles and one
// on the map, with an incubator for each tier.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/record.h"

namespace Zal {

struct AllianceMissionEvent : Orvex::GlimraEvent {
  using Incubators = std::vector<DataLink<RewardIncubatorV2Data>>;

  DataLink<TierTrackData> BattleTierTrack;
  Incubators BattleTierRewardList;
  DataLink<TierTrackData> GeoTierTrack;
  Incubators GeoTierRewardList;

  bool HasBattleTierTrack() const { return !BattleTierTrack.IsEmpty(); }
  bool HasGeoTierTrack() const { return !GeoTierTrack.IsEmpty(); }
  // The incubators of a track's tiers; nothing for a track that isn't the event's.
  Incubators GetTierRewardList(std::string_view tierTrackGuid) const;

  std::string GetDescription() const override { return "Tier tracks and reward lists for alliance mission"; }
  std::string Validate() const override;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
