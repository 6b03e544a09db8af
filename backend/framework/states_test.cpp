#include "backend/framework/states.h"

#include <thread>

#include "engine/core/error.h"
#include "engine/fields/fields.h"
#include "engine/files/full_disk.h"
#include "engine/files/temporary_folder.h"

namespace Backend {
namespace {

struct Herd {
  static constexpr const char* KIND = "herd";
  void Begin() { Animals["sheep"] = 2; }
  void Describe(Engine::Fields& fields) {
    fields("animals", Animals);
    fields("names", Names);
  }
  std::map<std::string, int64_t> Animals;
  std::vector<std::string> Names;
};

// The same, as a later version of the game has it.
struct Flock {
  static constexpr const char* KIND = Herd::KIND;
  void Describe(Engine::Fields& fields) { fields("names", Names); }
  int64_t Names = 5;
};

class StatesTest : public testing::Test {
 protected:
  // As a server finds them that has just been started.
  Herd Read(const std::string& owner) {
    Herd herd;
    States states(Folder);
    states.Change([&] { herd = states.Get<Herd>(owner); });
    return herd;
  }
  Engine::TemporaryFolder Folder;
};

TEST_F(StatesTest, AChangeIsThereForGoodOrNotAtAll) {
  States states(Folder);
  states.Change([&] {
    states.Get<Herd>("ann").Animals["sheep"] = 7;
    states.Get<Herd>("ben").Names = {"Dolly"};
  });
  bool isTold = false;
  EXPECT_THROW(states.Change([&] {
    states.Get<Herd>("ann").Animals.clear();
    states.Change([&] { states.Remove<Herd>("ben"); });
    states.WhenSaved([&] { isTold = true; });
    throw Engine::InvalidOperation("no");
  }),
               Engine::InvalidOperation);
  EXPECT_FALSE(isTold);
  EXPECT_EQ(Read("ann").Animals.at("sheep"), 7);
  EXPECT_EQ(Read("ben").Names, std::vector<std::string>{"Dolly"});
  EXPECT_EQ(Read("ben").Animals.at("sheep"), 2) << "with what each begins";
}

TEST_F(StatesTest, OwnersAreThoseOfThePresentChangeToo) {
  States states(Folder);
  states.Change([&] { states.Get<Herd>("ann"); });
  states.Change([&] {
    EXPECT_FALSE(states.Find<Herd>("ben"));
    states.Get<Herd>("cid");
    states.Remove<Herd>("ann");
    EXPECT_EQ(states.Owners<Herd>(), std::vector<std::string>{"cid"});
    EXPECT_FALSE(states.Find<Herd>("ann"));
  });
  states.Change([&] { EXPECT_EQ(states.Owners<Herd>(), std::vector<std::string>{"cid"}); });
  EXPECT_THROW(states.Get<Herd>("ann"), Engine::InvalidOperation) << "nothing would save it";
}

TEST_F(StatesTest, TwoWhoChangeTheSameLoseNothing) {
  const auto count = [this] {
    States states(Folder);
    for (int i = 0; i < 100; i++) states.Change([&] { states.Get<Herd>("ann").Animals["sheep"]++; });
  };
  const States first(Folder);  // of two that make the file at the same moment, one may be refused
  std::thread other(count);
  count();
  other.join();
  EXPECT_EQ(Read("ann").Animals.at("sheep"), 202);
}

TEST_F(StatesTest, ADamagedPageCostsOnlyWhatItHeld) {
  constexpr int OWNERS = 300;
  {
    States states(Folder);
    states.Change([&] {
      for (int i = 0; i < OWNERS; i++)
        states.Get<Herd>(std::to_string(i)).Names = {std::string(i % 50 == 0 ? 9000 : 200, 'x')};
    });
  }
  const std::string whole = Folder.Read("state.db");
  constexpr size_t PAGE = 4096;
  for (size_t page = 0; page < whole.size() / PAGE; page += 3) {
    SCOPED_TRACE(page);
    // The part that says what the page is and where its entries lie.
    std::string damaged = whole;
    damaged.replace(page * PAGE, 16, 16, '\x7f');
    Folder.Write("state.db", damaged);
    States states(Folder);
    states.Change([&] {
      EXPECT_GT(states.Owners<Herd>().size(), size_t(OWNERS - 30));
      for (const std::string& owner : states.Owners<Herd>())
        EXPECT_GE(states.Get<Herd>(owner).Names.at(0).size(), 200u);
      states.Get<Herd>("new");
    });
    EXPECT_TRUE(Folder.Has("state.db.damaged"));
    Folder.Delete("state.db.damaged");
  }
}

TEST_F(StatesTest, WhatCantBeUndoneWaitsForRoomOnTheDisk) {
  States states(Folder);
  states.Change([&] { states.Get<Herd>("ann"); });
  std::vector<std::string> told;
  {
    const Engine::FullDisk full;
    EXPECT_THROW(states.Change([&] { states.Get<Herd>("ann").Animals["sheep"] = 50; }), Engine::Error);
    for (const std::string name : {"Dolly", "Molly"}) {
      states.Change([&] {
        states.KeepUntilSaved();
        states.Get<Herd>("ann").Names.push_back(name);
        states.WhenSaved([&told, name] { told.push_back(name); });
      });
    }
    states.Change([&] { EXPECT_EQ(states.Get<Herd>("ann").Names.size(), 2u); });
    EXPECT_TRUE(told.empty());
  }
  states.Change([] {});
  EXPECT_EQ(told, (std::vector<std::string>{"Dolly", "Molly"}));
  EXPECT_FALSE(states.HasUnsaved());
  EXPECT_EQ(Read("ann").Names, told);
  EXPECT_EQ(Read("ann").Animals.at("sheep"), 2);
}

TEST_F(StatesTest, WhatCantBeReadBeginsAnew) {
  {
    States states(Folder);
    states.Change([&] { states.Get<Herd>("ann").Names = {"Dolly"}; });
    states.Change([&] { EXPECT_EQ(states.Get<Flock>("ann").Names, 5); });
  }
  Folder.Write("state.db", std::string(5000, 'x'));
  EXPECT_TRUE(Read("ann").Names.empty());
  EXPECT_TRUE(Folder.Has("state.db.damaged"));
}

}  // namespace
}  // namespace Backend
