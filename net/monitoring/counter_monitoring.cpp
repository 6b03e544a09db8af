#include "net/monitoring/counter_monitoring.h"

#include "net/monitoring/spans.h"
#include "net/transport/connection_manager.h"

namespace OrvexNet {

using Engine::Ptr;

CounterMonitoring::CounterMonitoring(const Ptr<MonitoringService>& monitoring,
                                     const Ptr<SocketManager>& timer, const char* spanName, int32_t interval,
                                     std::shared_ptr<void> owner, std::vector<Counter> counters) {
  if (!monitoring->IsObserved() || interval <= 0) return;
  Report(monitoring->FrameworkTracer(), timer, spanName, interval, std::move(owner), std::move(counters),
         _ending.Token())
      .Forget();
}

Engine::Task<> CounterMonitoring::Report(Ptr<Orvex::ITracer> tracer, Ptr<SocketManager> timer,
                                         const char* spanName, int32_t interval,
                                         [[maybe_unused]] std::shared_ptr<void> owner,
                                         std::vector<Counter> counters, Engine::CancellationToken token) {
  while (true) {
    co_await timer->Delay(Orvex::TimeSpan::FromSeconds(interval), token);
    const Ptr<Orvex::ISpan> span = tracer->Start(spanName);
    for (const auto& [name, value] : counters) span->SetAttribute(MetricKey(name), value->exchange(0));
    span->Stop();
  }
}

SocketMonitoring::SocketMonitoring(const Ptr<MonitoringService>& monitoring,
                                   const Ptr<SocketManager>& sockets)
    : CounterMonitoring(monitoring, sockets, "orvexnet.socket", monitoring->Settings().SocketReportInterval,
                        sockets.Shared(), [&metrics = sockets->Metrics()] {
                          return std::vector<Counter>{
                              {"orvexnet.socket.notify", &metrics.NotifyCount},
                              {"orvexnet.socket.notify.rise", &metrics.NotifyRiseCount},
                              {"orvexnet.socket.notify.fall", &metrics.NotifyFallCount},
                              {"orvexnet.socket.notify.shutdown", &metrics.NotifyShutdownCount},
                              {"orvexnet.socket.thread.wakeup", &metrics.WakeupCount},
                              {"orvexnet.socket.error.select", &metrics.SelectFailureCount},
                              {"orvexnet.socket.event.read", &metrics.ReadEventCount},
                              {"orvexnet.socket.event.write", &metrics.WriteEventCount},
                              {"orvexnet.socket.event.error", &metrics.ErrorEventCount},
                              {"orvexnet.socket.event.timeout", &metrics.TimeoutEventCount},
                              {"orvexnet.socket.thread.task", &metrics.TaskCount},
                          };
                        }()) {}

ConnectionMonitoring::ConnectionMonitoring(const Ptr<MonitoringService>& monitoring,
                                           const Ptr<SocketManager>& sockets,
                                           const Ptr<ConnectionManager>& connections)
    : CounterMonitoring(
          monitoring, sockets, "orvexnet.connection", monitoring->Settings().ConnectionReportInterval,
          connections.Shared(), [&metrics = connections->Metrics()] {
            return std::vector<Counter>{
                {"orvexnet.connection.setup.error.dns", &metrics.Setup.ResolutionFailureCount},
                {"orvexnet.connection.setup.error.socket", &metrics.Setup.SocketFailureCount},
                {"orvexnet.connection.setup.error.select", &metrics.Setup.SelectFailureCount},
                {"orvexnet.connection.setup.error.ssl", &metrics.Setup.SslFailureCount},
                {"orvexnet.connection.setup.timeout", &metrics.Setup.TimeoutCount},
                {"orvexnet.connection.read.process.inline", &metrics.Read.InlineCount},
                {"orvexnet.connection.read.queue.size", &metrics.Read.PeakQueueSize},
                {"orvexnet.connection.read.socket.error", &metrics.Read.SocketErrorCount},
                {"orvexnet.connection.write.process.inline", &metrics.Write.InlineCount},
                {"orvexnet.connection.write.queue.size", &metrics.Write.PeakQueueSize},
                {"orvexnet.connection.write.socket.block", &metrics.Write.SocketBlockCount},
                {"orvexnet.connection.write.socket.error", &metrics.Write.SocketErrorCount},
                {"orvexnet.connection.idle.filter.error", &metrics.Idle.FilterErrorCount},
                {"orvexnet.connection.idle.callback.synchronous", &metrics.Idle.CallbackSynchronousCount},
                {"orvexnet.connection.idle.callback.asynchronous", &metrics.Idle.CallbackAsynchronousCount},
                {"orvexnet.connection.idle.callback.error", &metrics.Idle.CallbackErrorCount},
                {"orvexnet.connection.teardown.request.graceful", &metrics.Teardown.GracefulRequestCount},
                {"orvexnet.connection.teardown.request.immediate", &metrics.Teardown.ImmediateRequestCount},
                {"orvexnet.connection.teardown.request.forced", &metrics.Teardown.ForcedRequestCount},
            };
          }()) {}

}  // namespace OrvexNet
