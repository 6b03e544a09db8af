/*
 * Measures spans by remembering when each id started, and supplies this listener together with the
 * one that passes spans on to Firebase.
 */
#include "analytics/hub/monitoring_listeners.h"

#include "base/values/text.h"
#include "engine/core/log.h"

namespace Zal {

using Engine::New;

void LoggingSpanListener::Start(const Orvex::ISpanReader& span) {
  const std::lock_guard lock(_lock);
  _starts[span.SpanId()] = Orvex::MonotonicTime::Now();
}

void LoggingSpanListener::Stop(const Orvex::ISpanReader& span) {
  // Extracting the node moves the start out of the map, so the lock is needed only for that and
  // not while the log is written.
  std::unordered_map<int32_t, Orvex::MonotonicTime>::node_type start;
  {
    const std::lock_guard lock(_lock);
    start = _starts.extract(span.SpanId());
  }
  const auto library = span.TryGetAttribute<std::string>(Orvex::SpanAttributes::InstrumentationLibrary());
  const bool isOfFramework = library && library->starts_with("OrvexNet.");
  // Checked after the extraction, so that cancelled spans and the framework's leave no entries
  // behind. An empty node means that no start was heard.
  if (start.empty() || span.IsCanceled() || isOfFramework) return;
  const double milliseconds = (Orvex::MonotonicTime::Now() - start.mapped()).TotalMilliseconds();
  Engine::Log(Engine::LogLevel::Trace, "ZAL.Monitoring",
              Orvex::Format("{0} took {1:F1} ms", span.Name(), milliseconds));
}

std::vector<Engine::Ptr<Orvex::ISpanListener>> MonitoringListeners::MakeListeners() {
  return {New<OrvexNet::FirebaseListener>(_factory), New<LoggingSpanListener>()};
}

}  // namespace Zal
