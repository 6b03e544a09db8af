#include "data/records/events/event_settings.h"

namespace Zal {

void CommunityEventsConfiguration::Describe(Fields& fields) {
  fields("asfi", AutoSaveFetchInterval);
  fields("nec", NewEventPopupCooldown);
  fields("nemst", NewEventPopupMaxSeenTimes);
  fields("trotr", TimeRunningOutPopupTimeRemaining);
  fields("troc", TimeRunningOutPopupCooldown);
  fields("eet1", LocalNotificationEventEndTime1);
}

void VoteConfiguration::Describe(Fields& fields) {
  fields("vad", VoteAbortDuration);
  fields("vrd", VoteRetryDuration);
  fields("cvs", CooldownVoteStarter);
}

void WinTierTableData::Describe(Fields& fields) { fields("titab", WinTierTable); }

Ptr<WinTierTable> WinTierTableData::FindWinTierByDna(int64_t dna) const {
  for (const auto& tier : WinTierTable) {
    if (tier && tier->DnaAmount == dna) return tier;
  }
  return nullptr;
}

}  // namespace Zal
