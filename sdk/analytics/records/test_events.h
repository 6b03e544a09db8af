// An event with a value of each kind that records can have, but bytes, for whoever tries out a collector. Players never
// cause one.
#pragma once
#include <array>

#include "sdk/analytics/records/values.h"

namespace Kestova::Analytics {

enum class TestEnum { Test1, Test2 };
std::span<const Engine::EnumerationName> NamesOf(TestEnum);

struct TestUuid {
  std::array<uint8_t, 16> Bytes = {};
};
// Has no value at all.
struct Nothing {};

}  // namespace Kestova::Analytics

template <>
struct Engine::ValueTypeFor<Kestova::Analytics::TestUuid> {
  static constexpr PlainValueType<Kestova::Analytics::TestUuid, ValueKind::Other> TYPE{};
};
template <>
struct Engine::ValueTypeFor<Kestova::Analytics::Nothing> {
  static constexpr PlainValueType<Kestova::Analytics::Nothing, ValueKind::Other> TYPE{};
};

namespace Kestova::Analytics {

struct TestRecord {
  std::optional<std::string> Location = {};
  std::optional<std::string> EventId = {};
  std::optional<std::string> SubEventId = {};
  std::optional<int32_t> MaxLevel = {};
  std::optional<int32_t> RoomId = {};
  std::optional<std::string> RoomVersion = {};
  std::optional<int32_t> CurrentMove = {};
  std::optional<TestUuid> TestUUID = {};
  std::optional<std::map<std::string, std::string>> CustomStates = {};

  void Describe(Engine::Fields& fields);
};

struct TestEvent {
  static constexpr int32_t SCHEMA_ID = 604;

  int32_t TestInt = 0;
  std::string TestString = {};
  bool TestBool = false;
  Nothing TestNull = {};
  int64_t TestLong = 0;
  float TestFloat = 0;
  double TestDouble = 0;
  std::vector<int32_t> TestArray = {};
  std::map<std::string, int32_t> TestMap = {};
  // What has a name is written out the first time, and then called by it: so there are two of each.
  TestEnum FirstEnum = {}, SecondEnum = {};
  TestUuid FirstFixed = {}, SecondFixed = {};
  TestRecord FirstRecord = {}, SecondRecord = {};
  int32_t AmountToThousands = 0;

  void Describe(Engine::Fields& fields);
};

}  // namespace Kestova::Analytics
