// How far the player is in a challenge, and when he last used its points on the map. The server sends both.
#pragma once
#include "data/framework/record.h"

namespace Zal {

struct MapObjectTimeSave : Engine::Object {
  int64_t Id = 0;
  int64_t LastInteractionTime = 0;  // in seconds of server time
  int64_t NextInteractionTime = 0;

  void Describe(Fields& fields) override;
};

struct PVEChallengeProgression : Engine::Object {
  enum class EntryStatus { NotPaid, Paid };

  std::string TrackingEventId;  // of the event that offered the challenge, or the challenge's GUID
  std::string ChallengeDataGuid;
  EntryStatus Status = EntryStatus::NotPaid;
  int64_t WinCounter = 0;
  int64_t LossCounter = 0;
  int64_t ContinueCounter = 0;
  std::vector<int32_t> StepsTries;
  std::vector<Ptr<MapObjectTimeSave>> MapObjectTimers;

  // When the whole challenge begins anew, in seconds of server time; 0 for never.
  int64_t BeginsAnewAt() const;

  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(PVEChallengeProgression::EntryStatus);

}  // namespace Zal
