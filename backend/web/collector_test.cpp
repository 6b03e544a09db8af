#include "backend/web/collector.h"

#include <gtest/gtest.h>

#include "base/json/json_value.h"
#include "base/values/text.h"
#include "engine/core/error.h"
#include "engine/files/temporary_folder.h"
#include "sdk/analytics/message_store.h"
#include "sdk/analytics/records/app_events.h"
#include "sdk/analytics/records/avro_schema.h"
#include "sdk/analytics/records/avro_writer.h"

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

}  // namespace
}  // namespace Backend
