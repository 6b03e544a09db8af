// For tests: what the listeners of a monitored client hear (analytics/hub/performance_trace.h).
//
//   const RecordedTraces traces;
//   EXPECT_THAT(traces.Ended(), ElementsAre("Map.LoadMap gamemode=Main success=True"));
#pragma once
#include <memory>
#include <string>
#include <vector>

namespace Zal {

class RecordedTraces {
 public:
  RecordedTraces();
  ~RecordedTraces();
  RecordedTraces(const RecordedTraces&) = delete;
  RecordedTraces& operator=(const RecordedTraces&) = delete;

  // Each with its attributes, in the order in which they were set. Cancelled ones end in "cancelled".
  std::vector<std::string> Ended() const;

 private:
  struct Listeners;
  const std::shared_ptr<Listeners> _listeners;
};

}  // namespace Zal
