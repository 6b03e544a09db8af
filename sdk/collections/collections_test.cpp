/*
 * Tries out the collections against a world whose clock moves only by Step and a folder on the
 * real disk. What has to last is written by one object and read by a second one over the same
 * folder, as after a restart. The caches are filled past one limit at a time where possible, and
 * the entries that go show the order in which they are dropped. The accumulator and the change
 * tracking are checked by what their handlers and the log hear.
 */
#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "engine/core/log.h"
#include "engine/files/temporary_folder.h"
#include "engine/scene/world.h"
#include "sdk/collections/change_tracking_json.h"
#include "sdk/collections/dictionary_accumulator.h"
#include "sdk/collections/file_system_cache.h"
#include "sdk/collections/memory_cache.h"
#include "sdk/collections/storage_queue.h"

namespace Kestova {
namespace {

// Made anew for each test, so none sees another's files or time. Files lies within Disk and is
// built from its path, so Disk has to be declared first.
struct CollectionsTest : testing::Test {
  Engine::World World;
  Engine::TemporaryFolder Disk;
  Engine::Folder Files{Disk.PathOf("files")};
};

TEST_F(CollectionsTest, TheCacheKeepsToItsLimitsAlsoAfterARestart) {
  // Each key is its own value, so a, b and c take one byte each: the size limit of 3 is reached
  // long before the 10 bytes.
  FileSystemCache cache(Files, {.MaxAgeMs = Orvex::MS_PER_MINUTE, .MaxSize = 3, .MaxBytes = 10});
  for (const char* key : {"a", "b", "c"}) {
    cache.Put(key, key);
    // Gives each entry a time of its own; with equal times, which is the oldest would be
    // undecided.
    World.Step(1);
  }
  // Reading counts as use here: a is now newer than b and c, and so b goes when the fourth comes.
  EXPECT_EQ(cache.Get("a"), "a");
  cache.Put("../d", "dd");  // the fourth; b was used longest ago
  EXPECT_FALSE(cache.Get("b"));
  World.Step(1);
  // Also shows that a key that looks like a path out of the folder is stored like others.
  EXPECT_EQ(cache.Get("../d"), "dd");

  // Without MaxSize, so only bytes and age count. It finds c, a and ../d, 4 bytes together, with
  // their order of use.
  FileSystemCache restarted(Files, {.MaxAgeMs = Orvex::MS_PER_MINUTE, .MaxBytes = 10});
  EXPECT_EQ(restarted.Count(), 3u);
  // 4 and 8 bytes make 12. Without c it is 11, still too much; without a it is 10, which is just
  // allowed, so ../d stays.
  restarted.Put("e", "12345678");  // too much: c and a go
  EXPECT_FALSE(restarted.Get("c"));
  EXPECT_EQ(restarted.Get("../d"), "dd");
  // One second more than the greatest age, so e is too old as well, and the files have to go along
  // with the entries.
  World.Step(61);
  EXPECT_FALSE(restarted.Get("e"));
  EXPECT_EQ(restarted.Count(), 0u);
  EXPECT_TRUE(Files.List().empty());
}

TEST_F(CollectionsTest, StoredValuesOutliveTheGame) {
  StorageDictionaryFactory factory(Files);
  EXPECT_FALSE(factory.Exists("a/b"));
  {
    // The block ends this dictionary before the next one is made, so what that one has can only
    // come from the disk.
    StorageDictionary state = factory.Create("a/b");
    // The key has characters that file names can't have everywhere, and the value a line break;
    // both must come back unchanged.
    state.Set("../?ä", "one\ntwo");
    state.Set("gone", "x");
    state.Remove("gone");
  }
  // What is no value of its own goes, so that it is told only once.
  Files.Write("YS9i/no key", "3");
  EXPECT_TRUE(factory.Exists("a/b"));
  const StorageDictionary state = factory.Create("a/b");
  EXPECT_EQ(state.All(), (std::map<std::string, std::string>{{"../?ä", "one\ntwo"}}));
  EXPECT_EQ(state.Find("gone"), std::nullopt);
  EXPECT_FALSE(Files.Has("YS9i/no key"));
  factory.Delete("a/b");
  // Create makes the place again, empty, so it exists once more and has to be deleted before a
  // file can take its path below.
  EXPECT_TRUE(factory.Create("a/b").All().empty());
  EXPECT_TRUE(factory.Exists("a/b"));
  factory.Delete("a/b");
  // Where there is a file, no folder can be.
  Files.Write("YS9i", "");
  // Create must not throw here; the dictionary is just empty.
  EXPECT_TRUE(factory.Create("a/b").All().empty());
}

TEST_F(CollectionsTest, OneFailedProviderLosesNothingOfTheOthers) {
  using Accumulator = DictionaryAccumulator<std::string, int>;
  Accumulator accumulator;
  // Stays open until SetValue, so the whole can't be done before, although the other two providers
  // have answered or failed.
  const ISettableFuture<Accumulator::Values> later;
  int level = 1;
  accumulator.AddProvider([later] { return IFuture<Accumulator::Values>(later); });
  accumulator.AddProvider([&] { return Accumulator::Values{{"level", level}, {"age", 9}}; });
  accumulator.AddProvider([]() -> Accumulator::Values { throw Engine::Error("unknown"); });
  const auto all = accumulator.AccumulateFuture();
  EXPECT_FALSE(all.IsDone());
  // Its level 0 arrives last but was added first, so the 1 of the second provider counts: 5 + 9 +
  // 1 is 15. If arrival decided, it would be 14.
  later.SetValue(Accumulator::Values{{"level", 0}, {"id", 5}});
  const auto values = all.Get();
  EXPECT_EQ(values.At("id") + values.At("age") + values.At("level"), 15);
  // The provider captured level by reference, so a second round gives 2 only if it is really asked
  // again.
  level = 2;
  EXPECT_EQ(accumulator.AccumulateFuture().Get().At("level"), 2);
}

TEST_F(CollectionsTest, ProvidersCanGoAndValidatorsTellWhatIsWrong) {
  using Accumulator = DictionaryAccumulator<std::string, int>;
  Accumulator accumulator;
  const auto first = accumulator.AddProvider([] { return Accumulator::Values{{"level", 1}}; });
  accumulator.AddProvider([] { return Accumulator::Values{{"level", -2}, {"age", 9}}; });
  accumulator.SetKeyValidator("level",
                              [](const std::string&, int level) { return level < 0 ? "below 0" : ""; });
  // Throws before the next validator has its turn; that one must be heard all the same.
  accumulator.AddValidator(
      [](const Accumulator::Values&) -> Accumulator::Errors { throw Engine::Error("?"); });
  accumulator.AddValidator([](const Accumulator::Values& values) {
    return values.Contains("name") ? Accumulator::Errors() : Accumulator::Errors{{.Error = "no name"}};
  });
  std::string heard, logged;
  accumulator.SetErrorHandler([&heard](const Accumulator::Errors& errors) {
    // An error about everything has no Name and is heard as "all". Validators of single keys run
    // first, which gives the order expected below.
    for (const auto& one : errors) heard += one.Name.value_or("all") + " " + one.Error + ";";
  });
  const Engine::LogSink log([&](const Engine::LogMessage& message) { logged += message.Text; });
  // The -2 of the second provider replaces the 1, and stays in the result although its validator
  // objects.
  EXPECT_EQ(accumulator.AccumulateFuture().Get().At("level"), -2);
  EXPECT_EQ(heard, "level below 0;all no name;");
  EXPECT_THAT(logged, testing::HasSubstr("returned key `level`"));
  logged.clear();
  accumulator.RemoveProvider(first);
  // Still level and age from the round before. Had it gathered again, the throwing validator would
  // have been logged.
  EXPECT_EQ(accumulator.LastFuture().Get().size(), 2u);
  EXPECT_EQ(logged, "") << "nobody is asked again";
  accumulator.AccumulateFuture();
  // Only one provider gives level now. The log isn't empty, though, as the throwing validator
  // fails in each round.
  EXPECT_THAT(logged, testing::Not(testing::HasSubstr("returned key")));
}

TEST_F(CollectionsTest, MemoryKeepsWhatWasStoredLastAndTellsWhatGoes) {
  const auto executor = Engine::New<EngineExecutor>(World);
  MemoryCache<std::string, std::string> cache(
      {.MaxAgeMs = Orvex::MS_PER_MINUTE, .MaxSize = 3, .MaxBytes = 10, .PruneFrequencyMs = 30'000}, executor);
  std::string gone;
  cache.ValueSizer = [](const std::string& value) { return value.size(); };
  cache.KeysDeleted.Add([&gone](const std::vector<std::string>& keys) {
    for (const std::string& key : keys) gone += key;
  });
  // Storing a again puts it behind c, so b is the oldest when d comes as the fourth.
  for (const char* key : {"a", "b", "c", "a", "d"}) cache.Put(key, key);
  EXPECT_EQ(std::exchange(gone, ""), "b") << "a was stored anew";
  // a, c and d with one byte each and these 8 make 11; without c it is 10, which fits.
  cache.Put("e", "12345678");  // too much
  EXPECT_EQ(std::exchange(gone, ""), "c");
  // Reading doesn't renew an entry here, unlike in the file cache: d still goes before e further
  // down.
  EXPECT_EQ(cache.Get("d"), "d");
  EXPECT_EQ(cache.Get("x"), std::nullopt);
  cache.ValueProvider = [](const std::string& key) { return key + "!"; };
  // The provided value is stored too. With its 2 bytes there are 12 in four entries; a and then d
  // have to go until 10 are left.
  EXPECT_EQ(cache.Get("x"), "x!");
  EXPECT_EQ(std::exchange(gone, ""), "ad");
  // 100 seconds in small steps, so that the timer's runs, 30 seconds apart, come in between. By
  // the one at 90 seconds both entries are past their minute.
  for (int i = 0; i < 100; i++) World.Step(1);
  EXPECT_EQ(gone, "ex") << "in time, although nobody asked";
}

TEST_F(CollectionsTest, WhatHoldsOthersTellsOfAllChangesBelowIt) {
  using Scores = ChangeTrackingDictionary<std::string, int>;
  const auto scores = Engine::New<Scores>(Scores::Dictionary{{"a", 1}});
  ChangeTrackingList<Engine::Ptr<Scores>> all({scores});
  int changes = 0;
  all.Changed.Add([&changes] { changes++; });
  scores->Set("b", 2);
  EXPECT_EQ(std::exchange(changes, 0), 1);
  all.Add(scores);
  scores->Remove("b");
  // One for Add itself, and two for Remove, since the list follows scores once for each place.
  EXPECT_EQ(std::exchange(changes, 0), 3) << "it is there twice";
  all.Remove(scores);
  // Remove took only the first of the two places; this replaces the other, and with it the last
  // link to scores goes.
  all.Set(0, Engine::New<Scores>());
  changes = 0;
  scores->Clear();
  EXPECT_FALSE(scores->Remove("a"));
  EXPECT_EQ(changes, 0) << "it isn't there any more";
  all.Values()[0]->Set("c", 3);
  EXPECT_EQ(changes, 1);
  // One element is left, at place 0. The check comes before any change, so changes stays 1.
  EXPECT_THROW(all.RemoveAt(1), Engine::RangeError);

  using Json = ChangeTrackingJson<Engine::Ptr<ChangeTrackingList<Engine::Ptr<Scores>>>>;
  const auto read = Json::Read(Orvex::JsonValue::Parse(R"([{"c":3},null])"));
  read->Changed.Add([&changes] { changes++; });
  read->Values()[0]->Set("d", 4);
  // The 1 from before and one from the dictionary that was read: what comes from JSON is followed
  // like what is added by hand.
  EXPECT_EQ(changes, 2);
  EXPECT_EQ(Json::Write(read).ToJson(), R"([{"c":3,"d":4},null])");
  EXPECT_THROW(Json::Read(5), Engine::FormatError);
}

TEST_F(CollectionsTest, QueuesOutliveTheGame) {
  const auto factory = Engine::New<StorageDictionaryFactory>(Files);
  {
    // This cache ends with the block; the next one shares only the factory and its files.
    StorageQueueCache queues(factory);
    for (const int number : {1, 2, 3}) queues.Get<int>("numbers")->Enqueue(number);
    EXPECT_EQ(queues.Get<int>("numbers")->Dequeue(), 1);
    queues.Get<std::string>("names")->Enqueue("a");
    EXPECT_FALSE(queues.Get<int>("names")) << "it has something else";
  }
  StorageQueueCache queues(factory);
  const auto numbers = queues.Get<int>("numbers");
  EXPECT_EQ(numbers->Peek(), 2);
  // The operands may be evaluated in either order, but 2 and 3 make 5 both ways.
  EXPECT_EQ(*numbers->Dequeue() + *numbers->Dequeue(), 5);
  EXPECT_EQ(numbers->Dequeue(), std::nullopt);
  EXPECT_EQ(queues.Get<std::string>("names")->Peek(), "a");
}

}  // namespace
}  // namespace Kestova
