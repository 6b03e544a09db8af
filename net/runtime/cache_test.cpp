/*
 * Tests the cache with real files, from the library and its files up to the controller with its
 * observers. A test saves under the key of a type and reads back, either from the same library,
 * which still has its memory, or from a new one made by Start, which has only the folder. Time is
 * never waited for: entries or files are dated back instead. The types differ in persistence,
 * scope and condition, as Module declares them, and the global data version is reset before each
 * test.
 */
#include <filesystem>
#include <gmock/gmock.h>

#include "engine/core/contains.h"
#include "engine/files/full_disk.h"
#include "net/runtime/build_information.h"
#include "net/runtime/cache_controller.h"
#include "net/runtime/device_information.h"
#include "net/runtime/storage_fixture.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using Orvex::TimeSpan;
using testing::ElementsAre;
using testing::IsEmpty;

// The classes below have the same content and differ only in type, which gives each its own key
// and rules.
struct Friends : Engine::Object {
  explicit Friends(std::vector<std::string> names = {}) : Names(std::move(names)) {}
  void Describe(Engine::Fields& fields) override { fields("names", Names); }
  std::vector<std::string> Names;
};
struct Guild : Friends {
  using Friends::Friends;
};
struct Shop : Friends {
  using Friends::Friends;
};
struct Throttled : Friends {
  using Friends::Friends;
};
// Not declared as cacheable, so it serves both as a key without a handler and as a response that
// changes the entry of another type.
struct Removal : Friends {
  using Friends::Friends;
};

// The declaration reads this through a function, so a test can change it while a library is in
// use.
std::string dataVersion;

// Answers with the one friend that the request names, if it is in the cache.
CachedObject FindFriend(const Ptr<Friends>& request, CacheEntry& entry) {
  const auto kept = entry.Object.As<Friends>();
  // The answer is the request itself, not the entry's list. The request has to name someone, or
  // at(0) throws.
  return Engine::Contains(kept->Names, request->Names.at(0)) ? request : nullptr;
}
bool RemoveFriend(const Ptr<Friends>& request, const Ptr<Removal>&, CacheEntry& entry) {
  const auto kept = entry.Object.As<Friends>();
  // True only if a name went. With Ann and Bob kept, a request for Ann erases one and gives true;
  // the same request again erases none and gives false.
  return kept && std::erase(kept->Names, request->Names.at(0)) > 0;
}
bool MaintainGuild(CacheEntry& entry) {
  // Adds a name at each run, so the number of names tells how often the entry was maintained.
  entry.Object.As<Guild>()->Names.push_back("maintained");
  return true;
}

class CacheTest : public testing::Test, protected StorageFixture {
 protected:
  // The tests below rely on these numbers: Friends expire after 2 minutes, and Guild has no
  // lifetime of its own here but is maintained every 5. Guild stays in memory, while Friends and
  // Shop reach the disk, one per user and the other per device.
  static CacheModule Module() {
    return {{CacheableType::Of<Friends>(
                 {Persistence::Disk, Scope::User, LoadCondition::OnSend, TimeSpan::FromMinutes(2)},
                 {.FormatVersion = 3, .DataVersion = [] { return dataVersion; }}),
             CacheableType::Of<Guild>(
                 {Persistence::Session, Scope::User, LoadCondition::OnSend, {}, TimeSpan::FromMinutes(5)}),
             CacheableType::Of<Shop>({Persistence::DiskPermanent, Scope::Device}),
             CacheableType::Of<Throttled>({Persistence::None, Scope::Device, LoadCondition::OnThrottled})},
            {ObserverDeclaration::Read<Friends>(&FindFriend),
             ObserverDeclaration::Write<Removal, Friends>(&RemoveFriend),
             ObserverDeclaration::Cycle<Guild>(&MaintainGuild)}};
  }

  // What the last span says of its failure.
  struct LastError : Orvex::ISpanListener {
    void Start(const Orvex::ISpanReader&) override {}
    void Stop(const Orvex::ISpanReader& span) override {
      // A span without an error empties the text, so a success wipes out the failure before it.
      Text = span.TryGetAttribute<std::string>(Orvex::AttributeKey("error")).value_or("");
    }
    std::string Text;
  };
  const Ptr<LastError> Spans = New<LastError>();

  // The library as a start of the game finds it.
  Ptr<CacheLibrary> Start(const std::string& gameVersion = "1", bool isReadable = false) {
    const auto document = New<Configuration>(
        Orvex::JsonValue::Object{{"Environment", "Dev"},
                                 {"GamePrefix", "a"},
                                 {"GameVersion", gameVersion},
                                 {"GameKey", "a"},
                                 {"Cache", Orvex::JsonValue::Object{{"HumanReadable", isReadable}}}});
    // Each start replaces Build, so it belongs to the library that was started last.
    Build = New<BuildInformation>(document, New<PlatformInformation>(OperatingSystem::Android));
    // The memory of the new library is empty, while folder, account and declarations are those of
    // the test. What it finds was on disk.
    return New<CacheLibrary>(Build,
                             New<CacheStrategy>(ApplicationDirectories, Declarations, document, Cipher),
                             Declarations, New<Orvex::TracerProvider>(Spans, 10));
  }
  template <class T>
  static void Save(const Ptr<CacheLibrary>& library, std::vector<std::string> names) {
    // The metadata can stay empty, as SaveEntry stamps the versions.
    library->SaveEntry(TypeCacheKey::Make<T>(), New<CacheEntry>(CacheEntry{{}, New<T>(std::move(names))}));
  }
  template <class T>
  static std::vector<std::string> Load(const Ptr<CacheLibrary>& library) {
    const Ptr<T> found = library->Get<T>(TypeCacheKey::Make<T>());
    // A miss and an entry without names look alike here, so tests that expect a hit save at least
    // one name.
    return found ? found->Names : std::vector<std::string>();
  }
  template <class T>
  static void Age(const Ptr<CacheLibrary>& library, double minutes) {
    // The entry must exist. Only the object in memory is dated back; the time of its file stays.
    const Ptr<CacheEntry> entry = library->GetEntry(TypeCacheKey::Make<T>());
    entry->Timestamp = entry->LastCycleTimestamp = Orvex::DateTime::UtcNow() - TimeSpan::FromMinutes(minutes);
  }

  CacheTest() {
    // The variable is global and would otherwise carry over from the test before.
    dataVersion.clear();
    Account->Update(Backend::Sorvel1, "12");
  }

  const Ptr<CacheDeclarations> Declarations = New<CacheDeclarations>(std::vector{Module()});
  Ptr<BuildInformation> Build;
  // The 12 is the account that the constructor sets.
  const std::string FriendsFile = "cache/ONET/12/Friends.json";
};

TEST_F(CacheTest, WhoMonitorsReadsWhyNothingCame) {
  const auto library = Start();
  Load<Friends>(library);
  EXPECT_EQ(Spans->Text, "write_time_not_found");
  // Friends may be on disk, so there the missing file was the reason. Guild is kept in memory only
  // and has no place to look in.
  Load<Guild>(library);
  EXPECT_EQ(Spans->Text, "location_not_found");
  EXPECT_THROW(library->SaveEntry(TypeCacheKey::Make<Friends>(), nullptr), Engine::ArgumentMissing);
  EXPECT_EQ(Spans->Text, "invalid_operation");
  EXPECT_THROW(Load<Removal>(library), Engine::InvalidOperation);
  EXPECT_EQ(Spans->Text, "no_handler");
  Save<Friends>(library, {"Rowan"});
  EXPECT_EQ(Spans->Text, "");
}

TEST_F(CacheTest, EntriesSurviveARestartWhereTheirTypeSaysSo) {
  const auto library = Start();
  Save<Friends>(library, {"Ann"});
  Save<Guild>(library, {"Reds"});
  Save<Shop>(library, {"egg"});
  // Shows that the entry was there before the restart, so that its absence afterwards means
  // something.
  EXPECT_THAT(Load<Guild>(library), ElementsAre("Reds"));
  const auto restarted = Start();
  EXPECT_THAT(Load<Friends>(restarted), ElementsAre("Ann"));
  EXPECT_THAT(Load<Guild>(restarted), IsEmpty());
  EXPECT_THAT(Load<Shop>(restarted), ElementsAre("egg"));
  EXPECT_THAT(Folder.Read(FriendsFile), testing::Not(testing::HasSubstr("Ann")));

  EXPECT_FALSE(library->GetHandler(TypeCacheKey::Make<Removal>()));
  EXPECT_THROW(Load<Removal>(library), Engine::InvalidOperation);
  EXPECT_THROW(Save<Removal>(library, {}), Engine::InvalidOperation);
}

TEST_F(CacheTest, ReadableFilesStateVersionsAndType) {
  // The version holds a quote and a brace to try the search for the end of the metadata. Written
  // as \"}, the quote is skipped and the brace counts as text; otherwise the file would be split
  // within the version.
  Save<Friends>(Start("1 \"}", true), {"Ann"});
  const std::string versions = R"-({"GameVersion":"1 \"} (31.0.1)","DataVersion":"","FormatVersion":3})-";
  EXPECT_EQ(Folder.Read(FriendsFile), versions + R"({"$type":"Friends","names":["Ann"]})");
  EXPECT_THAT(Load<Friends>(Start("1 \"}", true)), ElementsAre("Ann"));
}

TEST_F(CacheTest, OutdatedEntriesAreMisses) {
  auto library = Start();
  Save<Friends>(library, {"Ann"});
  EXPECT_THAT(Load<Friends>(Start("2")), IsEmpty()) << "an update of the game";
  // The miss above has left the file in place, so the first version still finds it.
  EXPECT_THAT(Load<Friends>(Start()), ElementsAre("Ann")) << "going back is no damage";
  dataVersion = "new";
  // This library has the entry in memory, so the versions are compared there too and not only on
  // loading.
  EXPECT_THAT(Load<Friends>(library), IsEmpty());

  Save<Friends>(library, {"Ann"});
  // The lifetime is 2 minutes: 1.9 is still a hit, and 2.1 is a miss that takes the file along.
  Age<Friends>(library, 1.9);
  EXPECT_THAT(Load<Friends>(library), ElementsAre("Ann"));
  Age<Friends>(library, 2.1);
  EXPECT_THAT(Load<Friends>(library), IsEmpty());
  EXPECT_FALSE(Folder.Has(FriendsFile));

  Save<Friends>(library, {"Ann"});
  // A new library has no entry in memory to date back, so here the age comes from the file: 3
  // minutes against 2.
  std::filesystem::last_write_time(Folder.PathOf(FriendsFile),
                                   std::filesystem::file_time_type::clock::now() - std::chrono::minutes(3));
  EXPECT_THAT(Load<Friends>(Start()), IsEmpty());
}

TEST_F(CacheTest, ADamagedFileIsAMissAndGoes) {
  for (const bool isReadable : {false, true}) {
    Save<Friends>(Start("1", isReadable), {"Ann"});
    const std::string whole = Folder.Read(FriendsFile);
    // Nothing at all, a piece of the metadata, an object without its last character, metadata
    // without an object, and a type that nobody declared.
    for (const std::string& content : {std::string(), whole.substr(0, 10), whole.substr(0, whole.size() - 1),
                                       std::string("{}"), std::string(R"({}{"$type":"Stranger"})")}) {
      Folder.Write(FriendsFile, content);
      EXPECT_THAT(Load<Friends>(Start("1", isReadable)), IsEmpty()) << content;
    }
    Folder.Write(FriendsFile, whole);
    Damage(FriendsFile);
    // Damaged plain text may still be valid JSON, so only the encrypted file is sure to be
    // refused.
    if (isReadable) continue;
    EXPECT_THAT(Load<Friends>(Start()), IsEmpty());
    EXPECT_FALSE(Folder.Has(FriendsFile));
  }
}

TEST_F(CacheTest, AFullDiskKeepsEntriesInMemory) {
  const auto library = Start();
  Save<Friends>(library, {"Ann"});
  {
    // The disk is full until the end of this block.
    const Engine::FullDisk full;
    Save<Friends>(library, {"Bob"});
  }
  EXPECT_THAT(Load<Friends>(library), ElementsAre("Bob"));
  // The failed write has left the older file as it was, so a restart goes back to Ann.
  EXPECT_THAT(Load<Friends>(Start()), ElementsAre("Ann"));
  EXPECT_THAT(Folder.List(), ElementsAre(FriendsFile)) << "nothing half-written stays";
}

TEST_F(CacheTest, PurgesWhatIsAskedFor) {
  const CachePurge all = CachePurge::Everything, disk = CachePurge::Disk, memory = CachePurge::Memory;
  const struct {
    CachePurge Options;
    // A scope alone clears nothing, and memory alone clears both scopes, though Friends and Shop
    // come back from disk. With a scope only that one is cleared: memory with DeviceScope leaves
    // Guild, which is the user's. Everything is 1 + 2 + 16, without a scope, and spares the files
    // of Friends.
    bool KeepsFriends, KeepsGuild, KeepsShop;
  } cases[] = {
      {CachePurge::Both, true, true, true},
      {memory, true, false, true},
      {memory | CachePurge::DeviceScope, true, true, true},
      {memory | disk | CachePurge::UserScope, false, false, true},
      {memory | disk | CachePurge::Permanent | CachePurge::DeviceScope, true, true, false},
      {all, true, false, false},
  };
  for (const auto& [options, keepsFriends, keepsGuild, keepsShop] : cases) {
    const auto library = Start();
    // Saving all three again makes each case independent of what the one before has cleared.
    Save<Friends>(library, {"x"});
    Save<Guild>(library, {"x"});
    Save<Shop>(library, {"x"});
    library->Purge(options);
    // One name was saved, so the size is 1 or 0 and can be compared with the flag.
    EXPECT_EQ(Load<Friends>(library).size(), keepsFriends) << static_cast<int>(options);
    EXPECT_EQ(Load<Guild>(library).size(), keepsGuild) << static_cast<int>(options);
    EXPECT_EQ(Load<Shop>(library).size(), keepsShop) << static_cast<int>(options);
  }
}

TEST_F(CacheTest, EachAccountHasItsOwnEntries) {
  const auto library = Start();
  Save<Friends>(library, {"Ann"});
  Save<Shop>(library, {"egg"});
  Account->Update(Backend::Sorvel1, "13");
  // The entry of account 12 was in memory as well, so memory has to follow the account and not
  // only the folder.
  EXPECT_THAT(Load<Friends>(library), IsEmpty());
  EXPECT_THAT(Load<Shop>(library), ElementsAre("egg"));
  Account->Update(Backend::Sorvel1, "12");
  // A change of account hides the other's entries but doesn't delete them.
  EXPECT_THAT(Load<Friends>(library), ElementsAre("Ann"));
}

class CacheControllerTest : public CacheTest {
 protected:
  template <class T>
  CachedObject Ask(std::vector<std::string> names, LoadCondition condition = LoadCondition::OnSend) {
    // The request is a Friends whatever T is; T only chooses the key.
    return Controller.TryGetPayload(TypeCacheKey::Make<T>(), condition, New<Friends>(std::move(names)));
  }
  template <class T>
  void Answer(std::vector<std::string> request, std::vector<std::string> response) {
    Controller.SavePayload(TypeCacheKey::Make<T>(), New<Friends>(std::move(request)),
                           New<T>(std::move(response)));
  }

  // Members of the base class are ready by now, which Start needs: the declarations, the spans and
  // the account.
  const Ptr<CacheLibrary> Library = Start();
  CacheController Controller{Library, Declarations};
};

TEST_F(CacheControllerTest, AnswersUnderTheTypesConditionOnly) {
  Answer<Throttled>({}, {"a"});
  EXPECT_FALSE(Ask<Throttled>({}));
  EXPECT_TRUE(Ask<Throttled>({}, LoadCondition::OnThrottled));
  // A key without a handler is a plain miss here, where the library itself would throw.
  EXPECT_FALSE(Ask<Removal>({}));
}

TEST_F(CacheControllerTest, ObserversAnswerAndUpdate) {
  Answer<Friends>({}, {"Ann", "Bob"});
  EXPECT_TRUE(Ask<Friends>({"Ann"}));
  EXPECT_FALSE(Ask<Friends>({"Eve"}));
  EXPECT_FALSE(
      Controller.TryGetPayload(TypeCacheKey::Make<Friends>(), LoadCondition::OnSend, New<Engine::Object>()))
      << "a request that the observer can't take is a miss";
  // The response is a Removal, but its write observer works on the Friends entry and takes Ann out
  // of it.
  Answer<Removal>({"Ann"}, {});
  EXPECT_FALSE(Ask<Friends>({"Ann"}));
  // Read by a new library, so the change has reached the file too.
  EXPECT_THAT(Load<Friends>(Start()), ElementsAre("Bob"));
}

TEST_F(CacheControllerTest, MaintainsEntriesAtTheirPeriod) {
  Answer<Guild>({}, {"Reds"});
  // The period is 5 minutes. At 4.9 the one name is alone, at 5.1 the observer adds a second, and
  // asking once more adds none because the period has begun anew.
  Age<Guild>(Library, 4.9);
  EXPECT_EQ(Ask<Guild>({}).As<Guild>()->Names.size(), 1);
  Age<Guild>(Library, 5.1);
  EXPECT_EQ(Ask<Guild>({}).As<Guild>()->Names.size(), 2);
  EXPECT_EQ(Ask<Guild>({}).As<Guild>()->Names.size(), 2);
}

TEST_F(CacheControllerTest, RegisteredObserversSeeTheContext) {
  const ExplicitCacheKey key("places", {Persistence::Disk, Scope::Device, LoadCondition::OnSend});
  Controller.RegisterReadObserver(key, key,
                                  [](const CachedObject&, CacheEntry& entry, CacheContext* context) {
                                    // The context is used unchecked, so whoever asks for this key
                                    // has to pass one.
                                    context->Set("filtered-request", 42);
                                    return entry.Object;
                                  });
  Controller.SavePayload(key, nullptr, New<Friends>(std::vector<std::string>{"here"}));
  CacheContext context;
  EXPECT_TRUE(Controller.TryGetPayload(key, LoadCondition::OnSend, nullptr, &context));
  EXPECT_EQ(context.TryGet<int>("filtered-request"), 42);
  EXPECT_FALSE(context.TryGet<std::string>("filtered-request"));
  // The new library was never told of this key, so the rules must come from the key itself.
  EXPECT_TRUE(Start()->Get<Friends>(key)) << "explicit keys reach the disk, too";
}

TEST_F(CacheControllerTest, OfSeveralObserversTheHighestPriorityCounts) {
  const auto start = [&](int32_t priority) {
    CacheModule more;
    // The plus turns the lambda into a function pointer, from which Read can deduce the class of
    // the request.
    more.Observers = {ObserverDeclaration::Read<Friends>(
        +[](const Ptr<Friends>&, CacheEntry&) -> CachedObject { return New<Shop>(); }, priority)};
    return New<CacheController>(Library, New<CacheDeclarations>(std::vector{Module(), more}));
  };
  Answer<Friends>({}, {"Ann"});
  // Priority 1 beats the 0 of FindFriend, which would fail on a request that is none.
  const auto answer = start(1)->TryGetPayload(TypeCacheKey::Make<Friends>(), LoadCondition::OnSend, nullptr);
  EXPECT_TRUE(answer.As<Shop>());
  try {
    // Now both have priority 0, which is refused at setup, before anything is asked.
    start(0);
    ADD_FAILURE();
  } catch (const Engine::InvalidOperation& error) {
    EXPECT_STREQ(error.what(), "Priority conflict for ReadObserver for response type (Friends)");
  }
}

TEST_F(CacheControllerTest, SomeEntriesSurviveAnUpdateOfTheGame) {
  const auto shopIn = [&](const Ptr<CacheLibrary>& library) {
    return NonResettableCacheController<Shop>(library, *Declarations, *Build);
  };
  // Without an entry the controller hands out an empty Shop, not none.
  EXPECT_THAT(shopIn(Library).GetCache()->Names, IsEmpty());
  shopIn(Library).SaveToDisk(New<Shop>(std::vector<std::string>{"egg"}));
  // Start runs before the body of shopIn, so the controller is given the Build of version 2.
  EXPECT_THAT(shopIn(Start("2")).GetCache()->Names, ElementsAre("egg"));
}

TEST(LockingDictionaryTest, HandsOutItsKeys) {
  LockingDictionary<int64_t, std::string> dictionary;
  // Filled beforehand to show that the list is emptied even when the answer is false.
  std::vector<int64_t> keys = {9, 9};
  EXPECT_FALSE(dictionary.TryGetKeys(keys, 50));
  EXPECT_THAT(keys, IsEmpty());
  // Set from 60 down to 1, so getting 1 and 2 below shows that keys come in ascending order and
  // not as they were added.
  for (int64_t key = 60; key > 0; key--) dictionary.Set(key, "x");
  EXPECT_TRUE(dictionary.TryGetKeys(keys, 2));
  EXPECT_THAT(keys, ElementsAre(1, 2));
  EXPECT_EQ(dictionary.TryRemove(1), "x");
  EXPECT_FALSE(dictionary.TryRemove(1));
  // Of 60 keys one was removed. Listing keys takes none away, and neither does the second removal.
  EXPECT_EQ(dictionary.Count(), 59);
}

}  // namespace
}  // namespace OrvexNet
