#include "backend/web/collector.h"

#include <gmock/gmock.h>

#include "base/json/json_mapper.h"
#include "base/values/text.h"
#include "engine/core/error.h"
#include "engine/files/temporary_folder.h"
#include "sdk/analytics/message_store.h"
#include "sdk/analytics/records/app_events.h"
#include "sdk/analytics/records/avro_schema.h"
#include "sdk/analytics/records/avro_writer.h"
#include "sdk/analytics/records/test_events.h"

namespace Backend {
namespace {

using namespace Kestova::Analytics;

std::string BoxOf(const AppPopup& event, int32_t schema = AppPopup::SCHEMA_ID) {
  MessageStore store({"1", "test"});
  store.EnqueueMessage(schema, SubjectOf(typeid(AppPopup)), AvroWriter::Write(event));
  const Bytes bytes = store.CreateMessageBox(true)->AvroBytes;
  return {bytes.begin(), bytes.end()};
}

TEST(CollectorTest, KeepsEachEventOnce) {
  Engine::TemporaryFolder folder;
  AppPopup event{.PopupId = "store", .Action = AppPopupAction::Close};
  event.Header.EventUUID = event.Header.SessionUUID = Uuid::New();
  event.Header.UserId = Identifier{IdType::PlayerId, "../7"};
  event.Header.CustomData = {{{"from", "map"}}};
  event.PlayerState = PlayerState{.MaxProgress = 12};
  const std::string box = BoxOf(event);

  folder.Write("events/7.jsonl", "{\"eventUUID\":\"12");  // the backend was killed
  Collector(folder).Take(box);
  Collector collector(folder);
  collector.Take(box);
  EXPECT_THROW(collector.Take(""), Engine::FormatError);
  EXPECT_THROW(collector.Take(BoxOf(event, 7)), Engine::FormatError) << "there is no such event";

  const std::vector<std::string> kept = Orvex::Split(folder.Read("events/7.jsonl"), '\n');
  ASSERT_EQ(kept.size(), 3u) << "what was there, the event, and the end of its line";
  const Orvex::JsonValue json = Orvex::JsonValue::Parse(kept[1]);
  EXPECT_EQ(json.Find("event")->ToText(), "AppPopup");
  EXPECT_EQ(json.Find("popupId")->ToText(), "store");
  EXPECT_EQ(json.Find("action")->ToText(), "Close");
  EXPECT_EQ(json.Find("customData")->Find("from")->ToText(), "map");
  EXPECT_EQ(json.Find("playerState")->Find("maxProgress")->ToText(), "12");
  EXPECT_EQ(json.Find("playerState")->Find("multiScore")->ToJson(), "[]") << "nobody has filled it";
  EXPECT_EQ(json.Find("playerState")->Find("location")->ToJson(), "null");
  EXPECT_EQ(json.Find("sessionUUID")->ToText(), Orvex::ToLower(event.Header.SessionUUID.ToText()));
}

TEST(CollectorTest, TheOldestEventsOfAPlayerGoAndTheLatestStayKnown) {
  Engine::TemporaryFolder folder;
  AppPopup event{.PopupId = "store"};
  event.Header.EventUUID = event.Header.SessionUUID = Uuid::New();
  event.Header.UserId = Identifier{IdType::PlayerId, "7"};
  const std::string box = BoxOf(event);
  Collector(folder).Take(box);
  const std::string latest = folder.Read("events/7.jsonl");
  std::string all;
  for (int i = 0; all.size() < (5 << 20); i++)
    all += "{\"eventUUID\":\"" + std::to_string(i) + "\",\"more\":\"" + std::string(1000, '.') + "\"}\n";
  folder.Write("events/7.jsonl", all + latest);

  Collector collector(folder);
  collector.Take(box);
  const std::string kept = folder.Read("events/7.jsonl");
  EXPECT_LT(kept.size(), size_t(3 << 20));
  EXPECT_TRUE(kept.starts_with("{\"eventUUID\":\"")) << kept.substr(0, 50);
  EXPECT_TRUE(kept.ends_with("}\n" + latest)) << "the event is there once";
}

TEST(CollectorTest, KnowsValuesOfAllKinds) {
  const Bytes bytes =
      AvroWriter::Write(TestEvent{.TestString = "a", .TestArray = {1, 2}, .AmountToThousands = 5});
  const ValidatorResults found = Collector::Validate("x-kestova-avro/604", {bytes.begin(), bytes.end()});
  EXPECT_EQ(found.Total, 0) << Orvex::JsonMapper::From(found).ToJson();
  EXPECT_THAT(AvroSchemaOf<TestEvent>(), testing::HasSubstr(R"("size":16,"sdk-internal":"true"})"));
}

TEST(CollectorTest, SaysWhatIsSuspiciousAboutAnEvent) {
  AppPopup event{.PopupId = "store"};
  event.Header.EventUUID = event.Header.SessionUUID = Uuid::New();
  event.Header.ClientEpochMs = 1;
  const Bytes bytes = AvroWriter::Write(event);
  const std::string type = "x-kestova-avro/" + std::to_string(AppPopup::SCHEMA_ID);
  const ValidatorResults found = Collector::Validate(type, {bytes.begin(), bytes.end()});
  EXPECT_EQ(found.Errors, 0);
  ASSERT_EQ(found.Warns, 1);
  const auto isWarning = [](const ValidatorResult& one) { return one.Severity == "Warn"; };
  EXPECT_EQ(std::ranges::find_if(found.Results, isWarning)->Keys, std::vector<std::string>{"deviceId"});
  EXPECT_EQ(Collector::Validate(type, "?").Errors, 1);
  EXPECT_EQ(Collector::Validate("x-kestova-avro/7", "").Errors, 1);
}

}  // namespace
}  // namespace Backend
