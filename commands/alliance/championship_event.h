// An alliance championship: a live event in which alliances gather points. Its end comes before the event's own, so
// that days are left in which members collect the reward of the tier that their alliance has reached.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/events/alliance_championship_data.h"
#include "data/records/resources/reward_incubator_v2_data.h"

namespace Zal {

class IAllianceChampionshipEvent : public Orvex::GlimraEvent {
 public:
  using Incubators = std::vector<DataLink<RewardIncubatorV2Data>>;

  int64_t CurrentLeaderboardId = 0, PreviousLeaderboardId = 0;  // of alliances
  int64_t EndDeltaTime = 0;                                     // hours from the event's beginning

  // Points for each tier, the lowest first; none when the event lacks them.
  virtual Ptr<AllianceChampionshipData> GetChampionshipTierBracket() const = 0;
  virtual const Incubators& GetIncubatorList() const = 0;

  Orvex::DateTime GetTournamentEndDate() const;
  bool IsChampionshipOver(Orvex::DateTime now) const { return now >= GetTournamentEndDate(); }
  bool IsChampionshipOver(int64_t now) const { return now >= GetTournamentEndDate().ToUnixMilliseconds(); }
  // -1 for none.
  int32_t GetTierIndex(int64_t points) const;
  // None for a negative index; the last one beyond the end.
  DataLink<RewardIncubatorV2Data> GetRewardLink(int32_t tierIndex) const;
  Ptr<RewardIncubatorV2Data> GetReward(int32_t tierIndex) const {
    return GetRewardLink(tierIndex).GetNoWarning();
  }
  // Tells all faults.
  bool IsValid() const;

 protected:
  void DescribeCourse(Fields& fields);
};

class AllianceChampionshipEvent : public IAllianceChampionshipEvent {
 public:
  DataLink<AllianceChampionshipData> ChampionshipData;
  Incubators IncubatorList;

  std::string GetDescription() const override { return "Alliance Championship event"; }
  Ptr<AllianceChampionshipData> GetChampionshipTierBracket() const override {
    return ChampionshipData.GetNoWarning();
  }
  const Incubators& GetIncubatorList() const override { return IncubatorList; }
  void Describe(Fields& fields) override;
};

struct AllianceChampionshipTierBracketObject : Orvex::GlimraObject {
  std::vector<int64_t> TierBracketList;
  void Describe(Fields& fields) override;
};

struct AllianceChampionshipObject : Orvex::GlimraObject {
  Ptr<AllianceChampionshipTierBracketObject> ChampionshipTierBracketObject;
  IAllianceChampionshipEvent::Incubators IncubatorList;
  void Describe(Fields& fields) override;
};

class AllianceChampionshipEventV2 : public IAllianceChampionshipEvent {
 public:
  // Never none, so that nobody has to ask.
  Ptr<AllianceChampionshipObject> AllianceChampionship = New<AllianceChampionshipObject>();

  std::string GetDescription() const override { return "Event for alliance championship V2 through Quenlow"; }
  Ptr<AllianceChampionshipData> GetChampionshipTierBracket() const override;
  const Incubators& GetIncubatorList() const override { return AllianceChampionship->IncubatorList; }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
