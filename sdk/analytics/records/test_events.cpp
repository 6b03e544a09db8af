/*
 * Gives the wire names of the test event, of the record nested in it and of the enum's values.
 * TestEvent lists two TestRecords, so TestRecord::Describe tells what is in both.
 */
#include "sdk/analytics/records/test_events.h"

namespace Kestova::Analytics {

std::span<const Engine::EnumerationName> NamesOf(TestEnum) {
  // Static, because the returned span only points at the array and would otherwise outlive it. The
  // numbers follow the enum, which counts from 0.
  static constexpr std::array<Engine::EnumerationName, 2> NAMES = {{{0, "TEST1"}, {1, "TEST2"}}};
  return NAMES;
}

void TestRecord::Describe(Engine::Fields& fields) {
  // Goes with each field of the record, all of them optionals; the plain fields of TestEvent go
  // without it.
  const Engine::Required always;
  fields("location", Location, always);
  fields("eventId", EventId, always);
  fields("subEventId", SubEventId, always);
  fields("maxLevel", MaxLevel, always);
  fields("roomId", RoomId, always);
  fields("roomVersion", RoomVersion, always);
  fields("currentMove", CurrentMove, always);
  fields("testUUID", TestUUID, always);
  fields("customStates", CustomStates, always);
}

void TestEvent::Describe(Engine::Fields& fields) {
  fields("testInt", TestInt);
  fields("testString", TestString);
  fields("testBool", TestBool);
  fields("testNull", TestNull);
  fields("testLong", TestLong);
  fields("testFloat", TestFloat);
  fields("testDouble", TestDouble);
  fields("testArray", TestArray);
  fields("testMap", TestMap);
  fields("testEnum", FirstEnum);
  fields("testEnum2", SecondEnum);
  fields("testFixed", FirstFixed);
  fields("testFixed2", SecondFixed);
  fields("testRecord", FirstRecord);
  fields("testRecord2", SecondRecord);
  fields("amountToThousands", AmountToThousands);
}

}  // namespace Kestova::Analytics
