#include "core/setup/setup.h"

#include "analytics/challenges/challenge_reports.h"
#include "analytics/reports/reports.h"
#include "core/setup/definitions.h"
#include "events/challenge_events.h"

namespace Zal {

namespace {

// As the server tells how far the player had come.
Ptr<PVEChallengeProgression> ProgressIn(const Properties& told) {
  const auto progress = New<PVEChallengeProgression>();
  progress->TrackingEventId = GetProperty<std::string>(told, "teid").value_or("");
  progress->ChallengeDataGuid = GetProperty<std::string>(told, "pvecdid").value_or("");
  progress->WinCounter = GetProperty<int64_t>(told, "wc").value_or(0);
  progress->LossCounter = GetProperty<int64_t>(told, "lc").value_or(0);
  progress->ContinueCounter = GetProperty<int64_t>(told, "cc").value_or(0);
  return progress;
}

// Each of them has ended for the player.
void EndExpired(const Properties& report) {
  std::vector<Ptr<PVEChallengeProgression>> ended;
  const std::any* const list = report.Find("PVEChallengesExpired");
  const auto* const expired = list ? std::any_cast<std::vector<std::any>>(list) : nullptr;
  for (const std::any& one : expired ? *expired : std::vector<std::any>())
    if (const auto* const told = std::any_cast<Properties>(&one)) ended.push_back(ProgressIn(*told));
  if (!ended.empty()) EventDelegate::FireEndPveChallengesEvent(ended);
}

}  // namespace

const Setup CHALLENGE_REPORTS([](Engine::World& world) {
  DefineManager<ChallengeReports>(world);
  DefineReport(world, &TrackingConfiguration::PVEChallengesExpired,
               [](AV2AnalyticsService&, const Properties& report) { EndExpired(report); });
});

}  // namespace Zal
