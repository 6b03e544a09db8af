#include <gmock/gmock.h>

#include "base/support/telemetry/tracer.h"

namespace Orvex {
namespace {

struct Journal : ISpanListener {
  void Start(const ISpanReader& span) override { Lines += "+" + span.Name(); }
  void Stop(const ISpanReader& span) override { Lines += (span.IsCanceled() ? "x" : "-") + span.Name(); }
  std::string Lines;
};

class TelemetryTest : public testing::Test {
 protected:
  const Engine::Ptr<Journal> _journal = Engine::New<Journal>();
  TracerProvider _provider{_journal, 2};
  const Engine::Ptr<ITracer> _tracer = _provider.CreateTracer("lib", "1.0");
};

TEST_F(TelemetryTest, ReportsEachStartAndEndOnce) {
  const Engine::Ptr<ISpan> span = _tracer->Create("a");
  span->Stop();
  span->Start();
  span->Start();
  span->Stop();
  span->Cancel();
  span->Cancel();
  EXPECT_EQ(_journal->Lines, "+a-a");
  EXPECT_TRUE(span.As<Span>()->IsCanceled()) << "an ended span can still be cancelled, without a word";

  _tracer->Start("b")->Cancel();
  {
    const Engine::Ptr<ISpan> scoped = _tracer->Start("c");
  }
  EXPECT_EQ(_journal->Lines, "+a-a+bxb+c-c");
}

TEST_F(TelemetryTest, TakesAttributesUpToTheLimitAndTheEnd) {
  const Engine::Ptr<Span> span = _tracer->Create("a", {{"size", int64_t(5)}}).As<Span>();
  span->SetAttribute("third", true);
  span->SetAttribute("size", int64_t(6));
  const auto attributes = span->Attributes().NewestFirst();
  ASSERT_EQ(attributes.size(), 2u);
  EXPECT_EQ(attributes[0].first, AttributeKey("size"));
  EXPECT_EQ(span->TryGetAttribute<std::string>(SpanAttributes::InstrumentationLibrary()), "lib:1.0");
  EXPECT_EQ(span->TryGetAttribute<int64_t>("size"), 5) << "at the limit nothing changes";
  EXPECT_EQ(span->TryGetAttribute<int32_t>("size"), std::nullopt);
  EXPECT_EQ(span->TryGetAttribute<int64_t>(AttributeKey("size", "Http")), std::nullopt);

  const Engine::Ptr<Span> other = _provider.CreateTracer("", "")->Create("b").As<Span>();
  other->SetAttribute(" ", true);
  other->SetAttribute("none", std::nullopt);
  other->Cancel();
  other->SetAttribute("late", true);
  EXPECT_EQ(other->Attributes().Count(), 0);
}

TEST_F(TelemetryTest, RejectsNamesThatMonitoringCannotTake) {
  const std::string longest(100, 'x');
  EXPECT_NO_THROW(_tracer->Create(longest));
  const std::pair<std::string, std::string> cases[] = {
      {" ", "null, empty"},           {longest + " ", "too long"},
      {" x", "whitespace character"}, {"x\t", "whitespace character"},
      {"x\x01", "control"},           {"_x", "underscore"}};
  for (const auto& [name, complaint] : cases) {
    try {
      _tracer->Create(name);
      ADD_FAILURE() << name;
    } catch (const Engine::ArgumentError& error) {
      EXPECT_THAT(std::string(error.what()), testing::HasSubstr(complaint)) << error.what();
    }
  }
}

TEST(AttributeCollectionTest, UpdatesOnlyWhatItsCallerHasSeen) {
  AttributeCollection metrics;
  EXPECT_TRUE(metrics.TryAdd("count", 1));
  EXPECT_FALSE(metrics.TryAdd("count", 5));
  EXPECT_FALSE(metrics.TryUpdate("count", 3, 2));
  EXPECT_TRUE(metrics.TryUpdate("count", 3, 1));
  EXPECT_EQ(metrics.TryGet("count"), AttributeValue(3));
}

}  // namespace
}  // namespace Orvex
