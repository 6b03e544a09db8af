#include "core/prefs/local_data_manager.h"

#include <gmock/gmock.h>

#include "core/prefs/dont_show_again_cache.h"
#include "data/framework/running_game.h"
#include "engine/core/error.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class LocalDataManagerTest : public testing::Test {
 protected:
  Engine::World _world;
  Engine::Preferences& _stored = _world.Get<Engine::Preferences>();
  LocalDataManager& _data = LocalDataManager::Instance();
};

// Earlier versions of the game wrote these encodings, and they must stay readable.
TEST_F(LocalDataManagerTest, KeepsSingleValuesInTheirEncodings) {
  _data.SaveSingleEntry("text", "two words");
  _data.SaveSingleEntry("float", 0.25f);
  _data.SaveSingleEntry("int", 7);
  _data.SaveSingleEntry("long", int64_t(-5'000'000'000));
  _data.SaveSingleEntry("bool", true);
  EXPECT_EQ(_stored.GetText("long"), "-5000000000");
  EXPECT_EQ(_stored.GetInteger("bool"), 1);

  EXPECT_EQ(_data.LoadStringEntry("text", ""), "two words");
  EXPECT_EQ(_data.LoadFloatEntry("float", 0), 0.25f);
  EXPECT_EQ(_data.LoadIntEntry("int", 0), 7);
  EXPECT_EQ(_data.LoadLongEntry("long", 0), -5'000'000'000);
  EXPECT_TRUE(_data.LoadBoolEntry("bool", false));
  _stored.SetInteger("bool", 2);
  EXPECT_FALSE(_data.LoadBoolEntry("bool", true));
  EXPECT_THROW(_data.LoadLongEntry("text", 1), Engine::FormatError);

  _data.DeleteStoredEntry("long");
  EXPECT_EQ(_data.LoadLongEntry("long", -3), -3);
  EXPECT_TRUE(_data.LoadBoolEntry("missing", true));
}

TEST_F(LocalDataManagerTest, KeepsListsAsOneText) {
  _data.SaveListEntry("numbers", std::vector<int64_t>{1, -2, 1});
  EXPECT_EQ(_stored.GetText("numbers"), "1;-2;1");
  EXPECT_THAT(_data.LoadLongListEntry("numbers"), ElementsAre(1, -2, 1));

  _data.SaveListEntry("texts", std::vector<std::string>{"a", "", "b"});
  EXPECT_THAT(_data.LoadStringListEntry("texts"), ElementsAre("a", "", "b"));
  EXPECT_THAT(_data.LoadLongListEntry("texts"), IsEmpty());
  _data.SaveListEntry("texts", std::vector<std::string>{"c", "d;e"});
  EXPECT_THAT(_data.LoadStringListEntry("texts"), ElementsAre("a", "", "b"));

  _data.SaveListEntry("numbers", std::vector<int64_t>{});
  EXPECT_THAT(_data.LoadLongListEntry("numbers"), IsEmpty());
  EXPECT_THAT(_data.LoadStringListEntry("missing"), IsEmpty());
}

TEST_F(LocalDataManagerTest, RemembersWhatThePlayerNeverWantsToSeeAgain) {
  EXPECT_FALSE(DontShowAgainCache::HasEntry(DontShowAgainCache::GENERIC_DNA_INFO));
  DontShowAgainCache::SetEntry(DontShowAgainCache::GENERIC_DNA_INFO);
  DontShowAgainCache::SetEntry(DontShowAgainCache::ARENA_INFO_FIRST_TIME);
  DontShowAgainCache::RemoveEntry(DontShowAgainCache::ARENA_INFO_FIRST_TIME);
  EXPECT_TRUE(DontShowAgainCache::HasEntry(DontShowAgainCache::GENERIC_DNA_INFO));
  EXPECT_FALSE(DontShowAgainCache::HasEntry(DontShowAgainCache::ARENA_INFO_FIRST_TIME));

  struct OtherPlayer : RunningGame {
    int64_t AccountId() const override { return 5; }
  } other;
  RunningGame::SetCurrent(&other);
  EXPECT_FALSE(DontShowAgainCache::HasEntry(DontShowAgainCache::GENERIC_DNA_INFO)) << "he has yet to see it";
  RunningGame::SetCurrent(nullptr);
}

}  // namespace
}  // namespace Zal
