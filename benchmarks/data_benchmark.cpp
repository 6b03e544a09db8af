// What it costs to read the data set into records, beside walking the same bytes with the JSON library alone:
// less than three times that, where twice would be welcome. A record is found by its GUID as fast as in a
// hash map, and a data set that is fifty times as large takes fifty times as long.
#include <benchmark/benchmark.h>
#include <filesystem>
#include <fstream>
#include <simdjson.h>
#include <sstream>

#include "data/framework/memory_data.h"
#include "data/records/tokens.h"

namespace Zal {
namespace {

namespace dom = simdjson::dom;

struct DataSet {
  DataSet() {
    for (const auto& file : std::filesystem::recursive_directory_iterator("assets/data")) {
      if (file.path().extension() != ".json") continue;
      std::ostringstream text;
      text << std::ifstream(file.path()).rdbuf();
      Texts.push_back(text.str());
      Size += Texts.back().size();
    }
  }
  std::vector<std::string> Texts;
  int64_t Size = 0;
};

const DataSet& Set() {
  static const DataSet set;
  return set;
}

size_t Walk(const dom::element& json) {
  dom::object object;
  dom::array array;
  std::string_view text;
  size_t count = 1;
  if (!json.get(object)) {
    for (const auto member : object) count += member.key.size() + Walk(member.value);
  } else if (!json.get(array)) {
    for (const dom::element element : array) count += Walk(element);
  } else if (!json.get(text)) {
    count += text.size();
  }
  return count;
}

void WalkDataSetAsJson(benchmark::State& state) {
  dom::parser parser;
  for (auto _ : state) {
    for (const std::string& text : Set().Texts) benchmark::DoNotOptimize(Walk(parser.parse(text)));
  }
  state.SetBytesProcessed(state.iterations() * Set().Size);
}
BENCHMARK(WalkDataSetAsJson);

void ReadDataSetIntoRecords(benchmark::State& state) {
  const MemoryData data;
  RegisterAllRecords();
  for (auto _ : state) {
    for (const std::string& text : Set().Texts) {
      benchmark::DoNotOptimize(ReadRecord(text, AUTHORED_TYPE<Record>));
    }
  }
  state.SetBytesProcessed(state.iterations() * Set().Size);
}
BENCHMARK(ReadDataSetIntoRecords);

// Follows links to all records of the data set, repeated until it has this many megabytes.
void LoadLargeDataSet(benchmark::State& state) {
  MemoryData data;
  RegisterAllRecords();
  std::vector<DataLink<Record>> links;
  int64_t size = 0;
  for (size_t i = 0; size < state.range(0) << 20; i++) {
    const std::string& text = Set().Texts[i % Set().Texts.size()];
    links.push_back(data.AddText<Record>(std::to_string(i), text));
    size += static_cast<int64_t>(text.size());
  }
  for (auto _ : state) {
    AssetsManager::Instance().ClearDataObjects();
    for (const DataLink<Record>& link : links) {
      benchmark::DoNotOptimize(ResolveLink(link, MissingLink::Warns));
    }
  }
  state.SetBytesProcessed(state.iterations() * size);
  state.SetComplexityN(size);
}
BENCHMARK(LoadLargeDataSet)
    ->Arg(1)
    ->Arg(10)
    ->Arg(50)
    ->Complexity(benchmark::oN)
    ->Unit(benchmark::kMillisecond);

constexpr int RECORDS = 5'000;
std::string GuidOf(int number) { return "7f3c0d7e-51f8-4c2a-9a3e-" + std::to_string(100'000 + number); }

void FindInHashMap(benchmark::State& state) {
  std::unordered_map<std::string, Ptr<Record>> records;
  std::vector<std::string> guids;
  for (int i = 0; i < RECORDS; i++) records[guids.emplace_back(GuidOf(i))] = New<Record>();
  size_t next = 0;
  for (auto _ : state) {
    benchmark::DoNotOptimize(Ptr<Record>(records.find(guids[next++ % RECORDS])->second));
  }
}
BENCHMARK(FindInHashMap);

void FollowLink(benchmark::State& state) {
  MemoryData data;
  RegisterAllRecords();
  std::vector<DataLink<AssetProperties>> links;
  for (int i = 0; i < RECORDS; i++) {
    links.push_back(data.AddText<AssetProperties>(GuidOf(i), "{}"));
    links.back().Get();
  }
  size_t next = 0;
  for (auto _ : state) benchmark::DoNotOptimize(links[next++ % RECORDS].Get());
}
BENCHMARK(FollowLink);

}  // namespace
}  // namespace Zal
