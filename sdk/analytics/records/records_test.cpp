/*
 * Checks the Avro output byte by byte and the schema through its JSON, so that a change of
 * encoding, field order or name shows up. Each test builds its own records.
 */
#include <gmock/gmock.h>

#include "base/json/json_value.h"
#include "sdk/analytics/records/app_events.h"
#include "sdk/analytics/records/avro_schema.h"
#include "sdk/analytics/records/avro_writer.h"
#include "sdk/analytics/records/containers.h"
#include "sdk/analytics/records/item_events.h"
#include "sdk/analytics/records/social_events.h"

namespace Kestova::Analytics {
namespace {

std::string Beginning(const Bytes& bytes, size_t count) {
  std::string text;
  for (size_t i = 0; i < std::min(count, bytes.size()); i++) {
    char digits[4];
    // Two hex digits, a space and the terminating zero fill the four characters exactly.
    std::snprintf(digits, sizeof digits, "%02X ", bytes[i]);
    text += digits;
  }
  return text;
}

TEST(AvroWriterTest, WritesAsTheCollectorReads) {
  const MessageBox box{
      .Messages = {{.AvroSchemaId = 1213, .AvroBytes = {1, 2, 3}, .Subject = SubjectOf(typeid(AppInit))}},
      .VersionInfo = VersionInfo{"1.2", "Fenrix"},
      .MaskIpAddress = false};
  const Bytes written = AvroWriter::Write(box);
  // Avro doubles a non-negative integer and writes seven bits at a time, lowest first: 1213
  // becomes 2426, written FA 12. The closing 38 is 56, twice the subject's 28 characters.
  EXPECT_EQ(Beginning(written, 10), "02 FA 12 06 01 02 03 00 02 38 ");
  // 02 selects the union branch that holds a value, 06 is the length 3 of "1.2" and 0C the length
  // 6 of "Fenrix".
  EXPECT_EQ(Beginning({written.end() - 15, written.end()}, 15),
            "00 02 06 31 2E 32 0C 46 65 6E 72 69 78 02 00 ");
}

TEST(AvroWriterTest, SaysWhatIsMissing) {
  AppForegroundedAndInit event;
  event.Header.EventUUID = event.Header.SessionUUID = Uuid::New();
  try {
    AvroWriter::Write(event);
    FAIL() << "the balances have no identifier";
  } catch (const MissingValue& missing) {
    EXPECT_STREQ(missing.what(), "balances.balanceUUID");
  }
  // Uuid keeps "never assigned" apart from "assigned zeros".
  event.Balances.BalanceUUID = Orvex::Guid();
  EXPECT_FALSE(AvroWriter::Write(event).empty()) << "all zeros are a value";
}

TEST(AvroWriterTest, HeadersCanBeReadWithoutTheirEvents) {
  const EventHeader header{
      .EventUUID = Uuid::New(), .Game = {"fenrix", Market::Google}, .SessionUUID = Uuid::New()};
  const Bytes known = AvroWriter::Write(UniversalDecoder{header}),
              event = AvroWriter::Write(SendPush{header, "news"});
  ASSERT_GT(known.size(), 32u);
  // One length byte and the four letters make five bytes.
  EXPECT_EQ(Bytes(event.begin(), event.end() - 5), known) << "the event adds its text of four letters";
}

TEST(AvroSchemaTest, WritesEachTypeOutOnce) {
  const std::string& text = AvroSchemaOf<AppInit>();
  const Orvex::JsonValue schema = Orvex::JsonValue::Parse(text);
  EXPECT_EQ(schema.Find("name")->ToText(), "AppInit");
  EXPECT_EQ(schema.Find("subject")->ToText(), "AnalyticsEvent.AppInit-value");
  EXPECT_EQ(schema.Find("subject-id")->ToText(), "1213");
  EXPECT_EQ(schema.Find("fields")->As<Orvex::JsonValue::Array>()->size(), 13u);
  // Equal first and last positions rule out a second definition, which Avro forbids; later uses
  // give just the name.
  EXPECT_EQ(text.find(R"("name":"UUID")"), text.rfind(R"("name":"UUID")"));
  EXPECT_THAT(text, testing::HasSubstr(R"({"name":"sessionUUID","type":"UUID"})"));
}

}  // namespace
}  // namespace Kestova::Analytics
