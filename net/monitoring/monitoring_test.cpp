/*
 * Drives the monitors with hand-made events and counters and compares the resulting traces as
 * plain text. Traces is both the trace factory and the configuration that makes the listener, so a
 * span's way runs from MonitoringService through FirebaseListener into its list. Some monitors
 * work on other threads, so their tests dispose the mediator or wait before they read the list.
 */
#include <gmock/gmock.h>

#include "base/support/monotonic_time.h"
#include "base/values/text.h"
#include "engine/scene/world.h"
#include "net/monitoring/counter_monitoring.h"
#include "net/monitoring/firebase_listener.h"
#include "net/monitoring/http_monitoring.h"
#include "net/monitoring/monitoring_services.h"
#include "net/monitoring/sfc_monitoring.h"
#include "net/runtime/configuration.h"
#include "net/runtime/runtime_services.h"
#include "net/transport/connection_manager.h"
#include "net/transport/socket_scheduler.h"
#include "net/transport/transport_services.h"
#include "net/transport/web_socket.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using testing::ElementsAre;
using testing::HasSubstr;

// Writes down the traces that are made of spans.
class Traces : public IFirebaseTraceFactory, public IMonitoringConfiguration {
 public:
  // Serves as both kinds of trace. The text grows in the order of the calls and a colon marks the
  // start, so an expectation also checks what came before and after it. A trace reaches the list
  // when it stops; one that is cancelled leaves nothing.
  struct Trace : IFirebaseTrace, IFirebaseHttpTrace {
    Trace(Traces* all, std::string name) : All(all), Text(std::move(name)) {}
    void Start() override { Text += ":"; }
    void Stop() override { All->Add(Text); }
    void Start(int64_t size) override { Text += Orvex::Format(" sent {0}:", size); }
    void Stop(const std::string& type, int32_t status, int64_t size) override {
      All->Add(Text + Orvex::Format(" {0} {1} {2}", status, type, size));
    }
    void SetAttribute(const std::string& key, const std::string& value) override {
      Text += " " + key + "=" + value;
    }
    void SetMetric(const std::string& key, int32_t value) override {
      Text += Orvex::Format(" {0}:{1}", key, value);
    }
    Traces* All;
    std::string Text;
  };

  Ptr<IFirebaseTrace> MakeTrace(const std::string& name) override { return New<Trace>(this, name); }
  Ptr<IFirebaseHttpTrace> MakeHttpTrace(const std::string& url, const std::string& method) override {
    return New<Trace>(this, method + " " + url);
  }
  // The listener wants a shared pointer, but the fixture owns this object, so the deleter does
  // nothing. The object has to outlive the listeners that are made here.
  std::vector<Ptr<Orvex::ISpanListener>> MakeListeners() override {
    return {New<FirebaseListener>(Ptr<IFirebaseTraceFactory>(std::shared_ptr<Traces>(this, [](Traces*) {})))};
  }

  // Traces can end on a background thread while the test reads, so writing and reading share the
  // lock, and Ended hands out a copy.
  void Add(const std::string& text) {
    const std::lock_guard lock(_lock);
    _ended.push_back(text);
  }
  std::vector<std::string> Ended() {
    const std::lock_guard lock(_lock);
    return _ended;
  }

 private:
  std::mutex _lock;
  std::vector<std::string> _ended;
};

class MonitoringTest : public testing::Test {
 protected:
  template <class Event>
  void Post(std::function<void(Event&)> fill = [](Event&) {}) {
    const auto event = New<Event>();
    // The events of a test share one identity, by which a packet finds its connection.
    event->Identity = Identity;
    fill(*event);
    Mediator->Post(event);
  }

  // Declared before Monitoring so that it's destroyed after it: the listeners hold a pointer that
  // doesn't keep it alive.
  const Ptr<Traces> Recorded = New<Traces>();
  const Ptr<MonitoringService> Monitoring =
      New<MonitoringService>(New<Configuration>(Orvex::JsonValue::Object()), Recorded);
  const Ptr<DebugEventMediator> Mediator = New<DebugEventMediator>();
  const Orvex::Guid Identity = Orvex::Guid::NewGuid();
};

TEST_F(MonitoringTest, RecordsCountUntilTheyStop) {
  const Ptr<Orvex::ITracer> tracer = Monitoring->GetTracer("Cache", "1");
  EXPECT_EQ(tracer, Monitoring->GetTracer("Cache", "1"));
  EXPECT_NE(tracer, Monitoring->GetTracer("Cache", "2"));
  EXPECT_THROW(Monitoring->GetTracer(" "), Engine::ArgumentError);
  {
    // The record is dropped at the end of the block, and that stops it. Its count is 5 + 2 = 7.
    const Ptr<Record> record = StartRecord(*tracer, "look-up");
    record->SetMetric(MetricKey("cache.hits"), 5);
    record->IncrementMetric(MetricKey("cache.hits"), 2);
    record->SetAttribute("long", int64_t(3));
  }
  // The destructor still calls Stop after the cancelling, and no trace may come of that.
  StartRecord(*tracer, "given up")->Cancel();
  EXPECT_THAT(Recorded->Ended(), ElementsAre("look-up: cache_hits:7 long=3 instrumentation_library=Cache:1"));
}

TEST_F(MonitoringTest, TimesEachHttpExchangeOnce) {
  HttpProtocolMonitoring monitoring(Mediator, Monitoring);
  const auto ask = [](HttpRequestEvent& event) {
    event.Method = "POST";
    event.Url = "https://host.example//api/items?token=SECRET";
    event.Body.emplace(7);
  };
  // No request is open yet, so this response must leave no trace.
  Post<HttpResponseEvent>();
  // Two requests and two responses of one identity must make a single trace.
  for (int i = 0; i < 2; i++) Post<HttpRequestEvent>(ask);
  for (int i = 0; i < 2; i++) {
    Post<HttpResponseEvent>([](HttpResponseEvent& event) {
      event.Status = 404;
      event.Headers["Content-Type"] = "text/plain";
    });
  }
  // Still open when the monitoring is disposed, so it must not show up among the ended traces.
  Post<HttpRequestEvent>(ask);
  monitoring.Dispose();
  // The query with its token is gone from the address. No body was set on the response, and its
  // unknown size arrives as -1.
  EXPECT_THAT(Recorded->Ended(),
              ElementsAre("POST https://host.example//api/items sent 7: "
                          "instrumentation_library=OrvexNet.Framework.Monitoring:31.0.1 404 text/plain -1"));
}

TEST_F(MonitoringTest, TimesTheStepsOfEachSessionRequest) {
  SfcMonitoring monitoring(Mediator, Monitoring);
  const auto payload = [this](Direction direction, int64_t delta, Orvex::Guid link, int64_t sequenceId) {
    Post<SfcPayloadEvent>([&](SfcPayloadEvent& event) {
      event.Direction = direction;
      event.Delta = delta;
      event.Link = link;
      event.SequenceId = sequenceId;
      event.Command = "c.x";
      if (direction == Direction::Incoming) event.Success = true;
    });
  };
  const auto packet = [this](Direction direction, int64_t delta, Orvex::Guid link, size_t size) {
    Post<SfcPacketEvent>([&](SfcPacketEvent& event) {
      event.Direction = direction;
      event.Delta = delta;
      event.Link = link;
      event.Data.resize(size);
    });
  };
  const auto request = Orvex::Guid::NewGuid(), response = Orvex::Guid::NewGuid();
  payload(Direction::Outgoing, 0, request, 9);  // before its connection is known
  Post<SfcConnectEvent>([](SfcConnectEvent& event) { event.Hostname = "game"; });
  payload(Direction::Outgoing, 100, request, 1);
  packet(Direction::Outgoing, 103, request, 40);
  payload(Direction::Outgoing, 104, {}, 2);
  payload(Direction::Outgoing, 105, {}, 3);  // never answered
  packet(Direction::Incoming, 150, response, 60);
  payload(Direction::Incoming, 155, response, 1);
  payload(Direction::Incoming, 156, {}, 2);  // nothing is known of its packets
  // Cancels request 3, which is why two traces are expected and not three.
  Post<SfcDisconnectEvent>();
  Mediator->Dispose();

  const std::vector<std::string> ended = Recorded->Ended();
  ASSERT_EQ(ended.size(), 2u);
  // Request 1 in numbers: encoding 103 - 100 = 3, between the packets 150 - 103 = 47, decoding 155
  // - 150 = 5, and 155 - 100 = 55 altogether.
  for (const char* part :
       {"orvexnet.c.x:", "sfc_hostname=game", "sfc_response_ok=True", "sfc_request_content_length:40",
        "sfc_response_content_length:60", "request_content_serialization_time:3",
        "response_content_deserialization_time:5", "sfc_packet_time:47", "sfc_payload_time:55"}) {
    EXPECT_THAT(ended[0], HasSubstr(part));
  }
  // Request 2 took 156 - 104 = 52. Without links no packet can be matched to it, so the packet
  // time is left out.
  EXPECT_THAT(ended[1], AllOf(HasSubstr("sfc_payload_time:52"), Not(HasSubstr("packet_time"))));
}

TEST_F(MonitoringTest, ReportsCountersEachPeriodAndStartsThemAnew) {
  const auto sockets = New<SocketManager>(New<SocketScheduler>());
  const SocketMonitoring monitoring(Monitoring, sockets);
  for (const int32_t count : {5, 0}) {
    sockets->Metrics().SelectFailureCount = count;
    // Taken before the clock moves: otherwise the report could be counted already, and the loop
    // below would wait for another.
    const size_t before = Recorded->Ended().size();
    Orvex::MonotonicTime::LetPass(Orvex::TimeSpan::FromSeconds(60));
    while (Recorded->Ended().size() == before) sockets->Delay({}).Result();
    // The blank after the number keeps a count of 5 from matching 50.
    EXPECT_THAT(Recorded->Ended().back(),
                AllOf(HasSubstr("orvexnet.socket:"), HasSubstr(Orvex::Format("error_select:{0} ", count))));
  }
  sockets->Dispose();
}

TEST(MonitoringServicesTest, TheFrameworkWiresItsTransport) {
  const Engine::World world;
  const Ptr<Framework> framework =
      Initializer::Initialize({RuntimeServices(), TransportServices(), MonitoringServices()});
  EXPECT_TRUE(framework->GetService<IConnectionManager>());
  EXPECT_TRUE(framework->GetService<WebSocketProtocol>());
  EXPECT_FALSE(framework->GetService<MonitoringService>()->IsObserved()) << "nobody has asked to listen";
}

}  // namespace
}  // namespace OrvexNet
