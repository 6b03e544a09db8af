#include <gtest/gtest.h>

#include "engine/files/temporary_folder.h"
#include "engine/scene/world.h"
#include "sdk/collections/dictionary_accumulator.h"
#include "sdk/collections/file_system_cache.h"
#include "sdk/collections/storage_dictionary.h"

namespace Kestova {
namespace {

struct CollectionsTest : testing::Test {
  Engine::World World;
  Engine::TemporaryFolder Disk;
  Engine::Folder Files{Disk.PathOf("files")};
};

TEST_F(CollectionsTest, TheCacheKeepsToItsLimitsAlsoAfterARestart) {
  FileSystemCache cache(Files, {.MaxAgeMs = 60'000, .MaxSize = 3, .MaxBytes = 10});
  for (const char* key : {"a", "b", "c"}) {
    cache.Put(key, key);
    World.Step(1);
  }
  EXPECT_EQ(cache.Get("a"), "a");
  cache.Put("../d", "dd");  // the fourth; b was used longest ago
  EXPECT_FALSE(cache.Get("b"));
  World.Step(1);
  EXPECT_EQ(cache.Get("../d"), "dd");

  FileSystemCache restarted(Files, {.MaxAgeMs = 60'000, .MaxBytes = 10});
  EXPECT_EQ(restarted.Count(), 3u);
  restarted.Put("e", "12345678");  // too much: c and a go
  EXPECT_FALSE(restarted.Get("c"));
  EXPECT_EQ(restarted.Get("../d"), "dd");
  World.Step(61);
  EXPECT_FALSE(restarted.Get("e"));
  EXPECT_EQ(restarted.Count(), 0u);
  EXPECT_TRUE(Files.List().empty());
}

TEST_F(CollectionsTest, StoredValuesOutliveTheGame) {
  StorageDictionaryFactory factory(Files);
  EXPECT_FALSE(factory.Exists("a/b"));
  {
    StorageDictionary state = factory.Create("a/b");
    state.Set("../?ä", "one\ntwo");
    state.Set("gone", "x");
    state.Remove("gone");
  }
  // What can't be used is kept all the same.
  Files.Write("YS9i/no key", "3");
  EXPECT_TRUE(factory.Exists("a/b"));
  const StorageDictionary state = factory.Create("a/b");
  EXPECT_EQ(state.All(), (std::map<std::string, std::string>{{"../?ä", "one\ntwo"}}));
  EXPECT_EQ(state.Find("gone"), std::nullopt);
  EXPECT_TRUE(Files.Has("YS9i/no key"));
  factory.Delete("a/b");
  EXPECT_TRUE(factory.Create("a/b").All().empty());
  // Where there is a file, no folder can be.
  Files.Write("YS9i", "");
  EXPECT_TRUE(factory.Create("a/b").All().empty());
}

TEST_F(CollectionsTest, OneFailedProviderLosesNothingOfTheOthers) {
  using Accumulator = DictionaryAccumulator<std::string, int>;
  Accumulator accumulator;
  const ISettableFuture<Accumulator::Values> later;
  int level = 1;
  accumulator.AddProvider([later] { return IFuture<Accumulator::Values>(later); });
  accumulator.AddProvider([&] { return Accumulator::Values{{"level", level}, {"age", 9}}; });
  accumulator.AddProvider([]() -> Accumulator::Values { throw Engine::Error("unknown"); });
  const auto all = accumulator.AccumulateFuture();
  EXPECT_FALSE(all.IsDone());
  later.SetValue(Accumulator::Values{{"level", 0}, {"id", 5}});
  const auto values = all.Get();
  EXPECT_EQ(values.At("id") + values.At("age") + values.At("level"), 15);
  level = 2;
  EXPECT_EQ(accumulator.AccumulateFuture().Get().At("level"), 2);
}

}  // namespace
}  // namespace Kestova
