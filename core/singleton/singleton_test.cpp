#include "core/singleton/singleton.h"

#include <gtest/gtest.h>
#include <thread>

#include "core/singleton/component_singleton.h"
#include "engine/core/listeners.h"

namespace Zal {
namespace {

std::string Told;

class Ledger : public Singleton<Ledger> {
 public:
  int Number = ++Made;
  static inline int Made = 0;

 private:
  void OnInitialize() override { Told += "open" + std::to_string(Instance().Number) + " "; }
  void OnShutDown() override { Told += "close" + std::to_string(Number) + " "; }
};
// Needs the ledger until its end.
class Clerk : public Singleton<Clerk> {
  void OnInitialize() override { Ledger::Instance(); }
  void OnShutDown() override { Told += "clerk" + std::to_string(Ledger::Instance().Number) + " "; }
};

class SingletonTest : public testing::Test {
 protected:
  void SetUp() override {
    Told.clear();
    Ledger::Made = 0;
  }
};

TEST_F(SingletonTest, IsMadeOnUseAndAnewAfterItsEnd) {
  Engine::World world;
  EXPECT_FALSE(Ledger::IsValid());
  Ledger& first = Ledger::Instance();
  EXPECT_EQ(&first, &Ledger::Instance());
  Ledger::Destroy();
  Ledger::Destroy();
  EXPECT_FALSE(Ledger::IsValid());
  EXPECT_EQ(Ledger::Instance().Number, 2);
  EXPECT_EQ(Told, "open1 close1 open2 ");
}

TEST_F(SingletonTest, TheWorldsEndEndsAllOfThem) {
  {
    Engine::World world;
    Clerk::Instance();
  }
  EXPECT_FALSE(Clerk::IsValid());
  EXPECT_FALSE(Ledger::IsValid());
  EXPECT_EQ(Told, "open1 close1 open2 clerk2 ");
  // Another thread may run the next world.
  std::thread([] {
    Engine::World world;
    EXPECT_EQ(Ledger::Instance().Number, 3);
  }).join();
}

TEST_F(SingletonTest, BelongsToOneThread) {
  Engine::World world;
  Ledger& ledger = Ledger::Instance();
  std::thread([&] {
    EXPECT_EQ(&Ledger::Instance(), &ledger);
    EXPECT_THROW(Ledger::Destroy(), Engine::InvalidOperation);
    EXPECT_THROW(Clerk::Instance(), Engine::InvalidOperation);
  }).join();
  EXPECT_TRUE(Ledger::IsValid());
  EXPECT_FALSE(Clerk::IsValid());
}

class Stage : public ComponentSingleton<Stage> {
  void OnShutDown() override { Told += "curtain "; }
};

TEST_F(SingletonTest, AComponentIsFoundInTheScenes) {
  Engine::Listeners listeners;
  listeners.Add(LogHandler::OnLogError,
                [](const std::string&, const std::string& text) { Told += text + " "; });
  Engine::World world;
  EXPECT_FALSE(Stage::IsValid());
  EXPECT_EQ(Told, "");
  EXPECT_THROW(Stage::Instance(), Engine::MissingReference);
  EXPECT_EQ(Told, "ComponentSingleton of type Stage has not been found! ");

  Told.clear();
  Engine::SceneObject& first = world.AddObject("First");
  Stage& stage = first.Add<Stage>();
  EXPECT_EQ(&Stage::Instance(), &stage);
  Stage& second = world.AddObject("Second").Add<Stage>();
  EXPECT_EQ(&Stage::Instance(), &stage);
  EXPECT_EQ(Told, "");
  world.Destroy(first);
  world.Step();
  EXPECT_EQ(&Stage::Instance(), &second);
  EXPECT_EQ(Told, "curtain ");
  world.AddObject("Third").Add<Stage>();
  world.AddObject("Fourth").Add<Stage>();
  world.DestroyNow(second);
  EXPECT_TRUE(Stage::IsValid());
  EXPECT_EQ(Told, "curtain curtain ComponentSingleton of type Stage should not have multiple instances! ");
}

}  // namespace
}  // namespace Zal
