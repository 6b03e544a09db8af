// What the server does for accounts in any game: it tells what they hold and which segments they are in, keeps their
// appointments, and counts for all of them together. Donations are in backend/commands/gifts, codes in
// backend/commands/rewards.
#include "net/services/account_services.h"

#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"

namespace Backend {

using namespace OrvexNet;

namespace {

// --- Segments. Operators know them by their numbers.

enum class Segment : int64_t { Newcomer = 1, Settled = 2, Payer = 3 };
// A level of exactly 5 counts as settled, since the test below is a strict less-than.
constexpr int32_t SETTLED_LEVEL = 5;

// Each answer holds one segment by level, and the payers' segment may follow it. Level 4 with
// nothing spent gives {1}, level 5 gives {2}, and level 5 with something spent gives {2, 3}.
void TellSegments(Session& session, const SegmentGetPlayerSegmentIdsRequest&,
                  SegmentGetPlayerSegmentIdsResponse& answer) {
  const Status& status = session.Player->Get<Status>();
  const Segment byLevel = status.Level < SETTLED_LEVEL ? Segment::Newcomer : Segment::Settled;
  answer.SegmentIds = {static_cast<int64_t>(byLevel)};
  if (status.TotalSpent > 0) answer.SegmentIds.push_back(static_cast<int64_t>(Segment::Payer));
}

// --- Appointments

struct Appointments {
  static constexpr const char* KIND = "appointments";
  static constexpr size_t MOST = 200, LONGEST_KEY = 200;
  void Describe(Engine::Fields& fields) { fields("times", Times); }
  std::map<std::string, int64_t> Times;  // by key
};

void Schedule(Session& session, const SchedulerScheduleEventRequest& request,
              SchedulerScheduleEventResponse&) {
  auto& times = session.Player->Get<Appointments>().Times;
  // Must be asked before the assignment at the end, which makes an entry for an unknown key. The
  // limits on number and length hold for new keys only, so with 200 appointments a known one can
  // still be moved while a 201st is refused.
  const bool isNew = !times.contains(request.Event.Key);
  if (request.Event.Key.empty() ||
      (isNew && (times.size() >= Appointments::MOST || request.Event.Key.size() > Appointments::LONGEST_KEY)))
    throw BadRequest("The event can't be scheduled.");
  times[request.Event.Key] = request.Event.Time;
}

void TellAppointments(Session& session, const SchedulerGetEventsRequest& request,
                      SchedulerGetEventsResponse& answer) {
  // Both ends of the span belong to it: an appointment at 200 is told for a span that ends at 200.
  for (const auto& [key, time] : session.Player->Get<Appointments>().Times) {
    if (time >= request.FromTime && time <= request.ToTime) answer.Events.push_back({key, time});
  }
  // The map hands them out by key, and a stable sort keeps that order among equal times. With a at
  // 200, b at 100 and c at 100 the answer is b, c, a.
  std::ranges::stable_sort(answer.Events, {}, &SchedulerEvent::Time);
  answer.NumEvents = std::ssize(answer.Events);
}

// --- Counters

struct SharedCounter {
  static constexpr const char* KIND = "shared counter";
  void Describe(Engine::Fields& fields) { fields("amount", Amount); }
  int64_t Amount = 0;
};

// Numbers alone are accounts.
std::string NameOf(int64_t counter) { return "counter " + std::to_string(counter); }

// The counter hangs on the world and not on the session's player, so increments from different
// accounts add up in one number.
void Count(Session& session, const SharedCounterIncrementRequest& request, SharedCounterIncrementResponse&) {
  // The prefix keeps counter 4 ("counter 4") apart from what is stored for account 4, whose name
  // is just "4".
  int64_t& amount = session.World->States.Get<SharedCounter>(NameOf(request.CounterId)).Amount;
  if (__builtin_add_overflow(amount, request.Amount, &amount)) throw BadRequest("Nobody counts that far.");
}

}  // namespace

const Area ACCOUNT_SERVICES([](CommandTable& commands) {
  commands.Add<SegmentGetPlayerSegmentIdsRequest>(&TellSegments);
  commands.Add<SchedulerScheduleEventRequest>(&Schedule);
  commands.Add<SchedulerGetEventsRequest>(&TellAppointments);
  commands.Add<SharedCounterIncrementRequest>(&Count);
  commands.Add<SharedCounterApproximateValueRequest>([](Session& session,
                                                        const SharedCounterApproximateValueRequest& request,
                                                        SharedCounterApproximateValueResponse& answer) {
    // Find may come back with nothing, as for a counter that nobody has raised yet, and the answer
    // is then 0.
    const auto* const counter = session.World->States.Find<SharedCounter>(NameOf(request.CounterId));
    answer.Amount = counter ? counter->Amount : 0;
  });
  commands.Add<ResourceGetAccountResourcesRequest>([](Session& session,
                                                      const ResourceGetAccountResourcesRequest&,
                                                      ResourceGetAccountResourcesResponse& answer) {
    for (const Zal::TypeAmount& resource : session.Player->Get<Resources>().All())
      answer.Resources.push_back({resource.ResourceType, resource.ResourceAmount});
  });
});

}  // namespace Backend
