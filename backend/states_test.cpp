#include "backend/states.h"

#include "engine/core/error.h"
#include "engine/fields/fields.h"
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

TEST_F(StatesTest, DamageCostsNoMoreThanWhatIsDamaged) {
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
