// What players get who come back after a long time: the features that welcome them, and the returner pass, whose steps they
// reach with missions.
//
//   PlayerSave::Instance().Get<WelcomeBackSave>().ReturnerPass
#pragma once
#include <map>
#include <optional>
#include <string>

#include "base/values/units_of_time.h"
#include "data/records/resources/reward_track_data.h"

namespace Zal {

class WBReturnerPass : public Engine::Object {
 public:
  void Describe(Fields& fields);

  // Also long before it began: then the clock was wrong.
  bool IsOver(Orvex::DateTime now) const {
    constexpr int64_t HOUR = Orvex::SECONDS_PER_HOUR * Orvex::TimeSpan::TICKS_PER_SECOND;
    return now.Ticks() >= PassExpiryTimestamp || now.Ticks() < PassStartTimestamp - HOUR;
  }
  // None for other tracks than the two of this pass, and beyond their ends.
  const RewardStep* FindStep(const std::string& trackGuid, int32_t step) const;
  // A skin that he owns already, for one, isn't worth collecting.
  bool HasSomethingNew(const std::string& trackGuid, int32_t step) const;
  // He has reached it, may have it, and hasn't got it yet.
  bool CanCollect(const std::string& trackGuid, int32_t step) const;
  std::map<std::string, bool>& CollectedOf(const std::string& trackGuid) {
    return trackGuid == PaidRewardTrackGuid ? PaidRewardsCollected : FreeRewardsCollected;
  }
  int32_t GetStepCount() const;
  // Answers whether they bring him to another step.
  bool AddMissionPoints(int32_t points);

  int32_t CurrentStepIndex = 0;  // how many steps he has reached
  int32_t CurrentMissionPoints = 0;
  int64_t PassStartTimestamp = 0, PassExpiryTimestamp = 0;  // in ticks
  int32_t PlayerInitialLevel = 0;
  int32_t PointsPerStep = 0;
  bool PlayerOwnsPass = false;
  int32_t LastStepSeen = 0;
  std::string FreeRewardTrackGuid, PaidRewardTrackGuid;
  std::map<std::string, bool> FreeRewardsCollected,
      PaidRewardsCollected;  // those that are there, by their steps
};

struct WelcomeBackFeature {
  void Describe(Fields& fields);
  std::string QuenlowCampaignId;  // a part of the tracking ids of its live events
};

struct WelcomeBackTimeTrack {
  void Describe(Fields& fields);
  int64_t Timestamp = 0, TimeElapsed = 0;
};

class WelcomeBackSave : public Engine::Object {
 public:
  // The features, by their codes
  static constexpr const char* GIFT = "wbg";
  static constexpr const char* OFFERS = "wboc";
  static constexpr const char* CALENDAR = "wbdl";
  static constexpr const char* NEWS_RECAP = "wbnr";
  static constexpr const char* NEWS_GUIDE = "wbng";
  static constexpr const char* RETURNER_PASS = "wbrp";

  void Describe(Fields& fields);

  // Whether a live event of the feature is for him. Others of its kind are for players who came back at another time.
  bool Welcomes(const char* feature, const std::string& trackingId) const;

  std::map<std::string, WelcomeBackFeature> FeatureMap;  // the last welcome of each, by their codes
  std::optional<WelcomeBackTimeTrack> LastSessionTimeTrack;
  std::optional<WBReturnerPass> ReturnerPass;
};

}  // namespace Zal
