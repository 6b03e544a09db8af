#include "data/manager/option_data.h"

#include <algorithm>
#include <map>

#include "base/json/json_value.h"
#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/authored_json.h"
#include "data/manager/authored_data.h"
#include "data/manager/authored_units.h"

namespace Zal {

using Orvex::JsonValue;

namespace {

constexpr const char* COUNT = "cc";
// Far more than any table has.
constexpr int64_t MOST_CHUNKS = 10'000;

using Texts = std::vector<std::pair<std::string, std::string>>;

// The records of a table, or of a chunk of it, as JSON by GUID.
Texts ReadRecords(const std::string& content) {
  const JsonValue document = JsonValue::Parse(content);
  const auto* const members = document.As<JsonValue::Object>();
  if (!members) throw AuthoredDataError("A table is an object with its records by GUID.");
  Texts records;
  for (const auto& [guid, record] : *members)
    if (guid != "$type") records.emplace_back(guid, record.ToJson());
  return records;
}

int64_t ReadChunkCount(const std::string& content) {
  const JsonValue document = JsonValue::Parse(content);
  const JsonValue* const value = document.Find(COUNT);
  const int64_t* const count = value ? value->As<int64_t>() : nullptr;
  if (!count || *count < 0 || *count > MOST_CHUNKS)
    throw AuthoredDataError("The number of chunks is missing.");
  return *count;
}

void CheckRecord(const std::string& json, const AuthoredType& type, const std::string& name,
                 const DataCheck::ClassOf& classOf) {
  const std::vector<std::string> faults = DataCheck(classOf).FaultsOf(json, type);
  if (!faults.empty()) throw AuthoredDataError(name + ": " + Orvex::Join(faults, "; "));
}

std::optional<Texts> ReadTable(const std::string& key, const OptionData::Options& options) {
  if (const std::string* const whole = options(key)) return ReadRecords(*whole);
  const std::string* const count = options(key + std::string(OptionData::CHUNK_COUNT));
  if (!count) return std::nullopt;
  Texts all;
  for (int64_t number = 1; number <= ReadChunkCount(*count); number++) {
    const std::string* const chunk = options(OptionData::ChunkKey(key, number));
    if (!chunk) throw AuthoredDataError("Chunk " + std::to_string(number) + " is missing.");
    std::ranges::move(ReadRecords(*chunk), std::back_inserter(all));
  }
  return all;
}

// What can't be read changes nothing.
template <class Make>
std::vector<AuthoredDataUnit> MakeOrLog(const std::string& key, Make make) {
  try {
    return make();
  } catch (const Engine::Error& error) {
    LogWrapper::LogErrorFormat(LogGroup::Data, "The online option {0} can't be used: {1}", key, error.what());
    return {};
  }
}

}  // namespace

std::string OptionData::ChunkKey(std::string_view key, int64_t number) {
  return std::string(key).append(CHUNK) + std::to_string(number);
}

std::string OptionData::WriteChunkCount(int64_t count) {
  return JsonValue(JsonValue::Object{{COUNT, count}}).ToJson();
}

std::string OptionData::KeyOf(const AuthoredMember& member) {
  return member.LocalKey.empty() ? member.Name : member.LocalKey;
}

std::string OptionData::WithoutChunk(const std::string& key) {
  if (key.ends_with(CHUNK_COUNT)) return key.substr(0, key.size() - CHUNK_COUNT.size());
  const size_t digits = key.find_last_not_of("0123456789") + 1;
  const bool isChunk = digits < key.size() && std::string_view(key).substr(0, digits).ends_with(CHUNK);
  return isChunk ? key.substr(0, digits - CHUNK.size()) : key;
}

bool OptionData::Check(const std::string& key, const std::string& content, const DataCheck::ClassOf& others) {
  const AuthoredData members;
  const std::string whole = WithoutChunk(key);
  const auto isMeant = [](const AuthoredMember& member, const std::string& name) {
    return !member.UnitKey.empty() && KeyOf(member) == name;
  };
  for (const AuthoredTable* table : members.Tables()) {
    if (!isMeant(table->About, whole)) continue;
    if (key.ends_with(CHUNK_COUNT)) return ReadChunkCount(content), true;
    const Texts records = ReadRecords(content);
    // Games fill an empty table with what ships with them.
    if (records.empty() && key == whole) throw AuthoredDataError("A table needs a record at least.");
    const DataCheck::ClassOf classOf = [&](const std::string& guid) {
      const auto own = std::ranges::find(records, guid, &Texts::value_type::first);
      return own == records.end() ? others(guid) : ClassIn(own->second);
    };
    for (const auto& [guid, json] : records)
      CheckRecord(json, table->About.Type, guid, others ? classOf : DataCheck::ClassOf());
    return true;
  }
  for (const AuthoredSingle* single : members.Configurations()) {
    if (isMeant(single->About, key)) return CheckRecord(content, single->About.Type, key, others), true;
  }
  return false;
}

void OptionData::CheckChunks(const std::string& key, const Options& options) {
  const std::string table = WithoutChunk(key);
  const std::string* const count = options(table + std::string(CHUNK_COUNT));
  if (table == key || !count) return;
  std::map<std::string, std::string> places;
  for (int64_t number = 1; number <= ReadChunkCount(*count); number++) {
    const std::string place = ChunkKey(table, number);
    const std::string* const chunk = options(place);
    if (!chunk) continue;
    for (const auto& [guid, _] : ReadRecords(*chunk)) {
      const auto [known, isNew] = places.try_emplace(guid, place);
      if (!isNew)
        throw AuthoredDataError(guid + " would stand in " + known->second + " and in " + place + ".");
    }
  }
}

std::vector<AuthoredDataUnit> OptionData::MakeUnits(const AuthoredMember& table, const Options& options) {
  const std::string key = KeyOf(table);
  return MakeOrLog(key, [&]() -> std::vector<AuthoredDataUnit> {
    std::optional<Texts> records = ReadTable(key, options);
    if (!records) return {};
    return MakeTableUnit(table.UnitKey, std::move(*records));
  });
}

std::vector<AuthoredDataUnit> OptionData::MakeConfiguration(const AuthoredMember& configuration,
                                                            const Options& options) {
  const std::string* const content = options(KeyOf(configuration));
  if (!content) return {};
  return {MakeConfigurationUnit(configuration.UnitKey, *content)};
}

}  // namespace Zal
