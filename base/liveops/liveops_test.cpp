#include <gtest/gtest.h>

#include "base/liveops/converters.h"
#include "base/liveops/glimra_types.h"
#include "base/liveops/serialization_parser.h"

namespace Orvex {

enum class Source { None, Cdn };
constexpr std::array<Engine::EnumerationName, 2> SOURCES = {{{0, "none"}, {1, "CDN"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(Source) { return SOURCES; }

namespace {

struct Step : GlimraObject {
  void Describe(Engine::Fields& fields) override { fields("pn", PointsNeeded); }
  int32_t PointsNeeded = 7;
};

struct Reference {
  std::string Target;
};

struct Sale : GlimraEvent {
  void Describe(Engine::Fields& fields) override {
    fields("t", Title);
    fields("n", Count);
    fields("f", Factor);
    fields("is", From);
    fields("on", IsOn);
    fields("steps", Steps);
    fields("by", ByName);
    fields("at", At);
    fields("for", For);
    fields("id", Id);
    fields("ref", Prize);
    fields("opt", Maybe);
    fields("last", Last);
  }
  std::string Title;
  int32_t Count = 3;
  float Factor = 1;
  Source From = Source::None;
  bool IsOn = false;
  std::vector<Engine::Ptr<Step>> Steps;
  Dictionary<std::string, int64_t> ByName;
  DateTime At;
  TimeSpan For;
  Guid Id;
  Reference Prize;
  std::optional<int32_t> Maybe;
  Engine::Ptr<Step> Last = Engine::New<Step>();  // there in any case
};

}  // namespace
}  // namespace Orvex

template <>
struct Engine::ValueTypeFor<Orvex::Reference> {
  static constexpr PlainValueType<Orvex::Reference, ValueKind::Other> TYPE{};
};

namespace Orvex {
namespace {

class LiveOpsTest : public testing::Test {
 protected:
  void SetUp() override {
    ConverterFactoryDatabase::RegisterText<Reference>([](const std::string& text) { return Reference{text}; },
                                                      [](const Reference& value) { return value.Target; });
  }
  void Read(std::string_view json) { SerializationParser::FromJsonOverwrite(JsonValue::Parse(json), _sale); }
  Sale _sale;
};

TEST_F(LiveOpsTest, ReadsAndWritesEveryKindOfField) {
  const std::string json =
      R"({"t":"Spring","n":12,"f":0.5,"is":"CDN","on":true,"steps":[{"pn":5},null,{"pn":7}],"by":{"b":1,"a":2},)"
      R"("at":1999,"for":-90000,"id":"00112233-4455-6677-8899-aabbccddeeff","ref":"x","opt":4,"last":{"pn":9}})";
  Read(json);
  EXPECT_EQ(SerializationParser::Serialize(_sale).ToJson(), json);
  EXPECT_EQ(_sale.Steps[2]->PointsNeeded, 7);
  EXPECT_EQ(_sale.At, DateTime(1970, 1, 1) + TimeSpan::FromMilliseconds(1999));

  Read(
      R"({"t":null,"n":null,"f":null,"is":null,"on":null,"steps":null,"by":null,"at":null,"for":null,"id":null,
           "ref":null,"opt":null,"last":null})");
  EXPECT_EQ(_sale.Count, 0);
  EXPECT_TRUE(_sale.Title.empty() && _sale.Steps.empty() && _sale.Id.IsEmpty() && _sale.Prize.Target.empty());
  EXPECT_FALSE(_sale.Maybe);
  EXPECT_EQ(_sale.Last->PointsNeeded, 9);
}

TEST_F(LiveOpsTest, ReadsObjectsAlsoWhereTheyAreWrapped) {
  Read(R"({"Parameters":{"n":5,"steps":[{"Parameters":{"pn":6}},{"pn":8}],"last":{"Parameters":{"pn":9}}}})");
  EXPECT_EQ(_sale.Count, 5);
  EXPECT_EQ(_sale.Steps.at(0)->PointsNeeded, 6);
  EXPECT_EQ(_sale.Steps.at(1)->PointsNeeded, 8);
  EXPECT_EQ(_sale.Last->PointsNeeded, 9);
}

TEST_F(LiveOpsTest, ConvertsScalarsThatMeanTheSame) {
  Read(R"({"n":" 12 ","t":1.5,"on":"TRUE","f":2,"at":"5","ref":7,"unknown":{}})");
  EXPECT_EQ(_sale.Count, 12);
  EXPECT_EQ(_sale.Title, "1.5");
  EXPECT_TRUE(_sale.IsOn);
  EXPECT_EQ(_sale.Factor, 2);
  EXPECT_EQ(_sale.At.ToUnixMilliseconds(), 5);
  EXPECT_EQ(_sale.Prize.Target, "7");
  Read(R"({"n":2.5,"ref":{}})");
  EXPECT_EQ(_sale.Count, 2);
  EXPECT_EQ(_sale.Prize.Target, "");
}

TEST_F(LiveOpsTest, RefusesWhatAFieldCannotHold) {
  for (const char* json :
       {R"({"n":3000000000})", R"({"n":"x"})", R"({"n":1e300})", R"({"on":"yes"})", R"({"t":[]})",
        R"({"steps":{}})", R"({"is":"cdn"})", R"({"id":"1"})", R"({"at":1e18})", R"({"by":[]})"}) {
    EXPECT_THROW(Read(json), Engine::Error) << json;
  }
  EXPECT_EQ(_sale.Count, 3);
}

struct Clock : IGlimraTimeProvider {
  DateTime GetCurrentTime() const override { return DateTime::FromUnixMilliseconds(Now); }
  int64_t Now = 0;
};

TEST(GlimraEventTest, RunsInItsWindow) {
  const auto clock = Engine::New<Clock>();
  const struct {
    int64_t Start, End, Now;
    bool IsActive;
    int64_t BeginIn;
    std::optional<int64_t> EndIn;
  } CASES[] = {{10, 20, 5, false, 5, 15},           {10, 20, 10, true, 0, 10},
               {10, 20, 20, false, -10, 0},         {10, 10, 9, false, 1, std::nullopt},
               {10, 10, 99, true, 0, std::nullopt}, {10, 5, 12, false, -2, 0}};
  for (const auto& [start, end, now, isActive, beginIn, endIn] : CASES) {
    clock->Now = now;
    const GlimraEvent::TimeTable window(start, end, clock);
    EXPECT_EQ(window.IsActive(), isActive) << now;
    EXPECT_EQ(window.BeginIn().TotalMilliseconds(), beginIn) << now;
    EXPECT_EQ(window.EndIn().has_value(), endIn.has_value()) << now;
    if (endIn) {
      EXPECT_EQ(window.EndIn()->TotalMilliseconds(), *endIn) << now;
    }
  }
  const GlimraEvent::TimeTable endless(0, 300'000'000'000'000, clock);
  EXPECT_EQ(endless.UtcEndAt.Year(), 9999);
  EXPECT_EQ(endless.Duration.TotalMilliseconds(), 3e14);
}

TEST(GlimraHelperTest, MakesEventsOfTheScheduleAndLeavesOutTheRest) {
  GlimraTypes::Add<Sale>("A5051F2F-37F6-498C-85EB-3B8D1F29D013");
  GlimraTypes::Add<Sale>("a5051f2f-37f6-498c-85eb-3b8d1f29d013");
  EXPECT_THROW(GlimraTypes::Add<GlimraEvent>("a5051f2f-37f6-498c-85eb-3b8d1f29d013"),
               Engine::InvalidOperation);

  ScheduledEvent scheduled;
  scheduled.Name = "Spring sale";
  scheduled.Type = *Guid::Parse("A5051F2F-37F6-498C-85EB-3B8D1F29D013");
  scheduled.Data = JsonValue::Parse(R"({"n":5})");
  scheduled.End = 1000;
  scheduled.AdjustedEnd = 2000;
  scheduled.Decay = 5;
  scheduled.TrackingId = "track";
  const auto clock = Engine::New<Clock>();
  const Engine::Ptr<GlimraEvent> event = GlimraHelper::FromScheduledEvent(scheduled, clock);
  ASSERT_TRUE(event);
  EXPECT_EQ(event.As<Sale>()->Count, 5);
  EXPECT_EQ(event->Name + event->TrackingId, "Spring saletrack");
  EXPECT_EQ(event->Global.Duration.TotalSeconds(), 1);
  EXPECT_EQ(event->Actual.Duration.TotalSeconds(), 2);
  EXPECT_EQ(event->Decay, TimeSpan::FromMilliseconds(5));
  EXPECT_FALSE(event->Acquired);

  const auto isLeftOut = [&](auto change) {
    ScheduledEvent changed = scheduled;
    change(changed);
    return !GlimraHelper::FromScheduledEvent(changed, clock);
  };
  EXPECT_TRUE(isLeftOut([](ScheduledEvent& event) { event.Type = Guid(); }));
  EXPECT_TRUE(isLeftOut([](ScheduledEvent& event) { event.Data = nullptr; }));
  EXPECT_TRUE(isLeftOut([](ScheduledEvent& event) { event.Data = JsonValue::Parse(R"({"n":"x"})"); }));
  EXPECT_TRUE(isLeftOut([](ScheduledEvent& event) { event.Start = INT64_MIN; }));
  EXPECT_TRUE(isLeftOut([](ScheduledEvent& event) { event.SpinUp = 922'337'203'685'478; }));
}

}  // namespace
}  // namespace Orvex
