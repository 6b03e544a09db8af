// A developer looks into the running game, and changes his player at will.
#include "tests/journeys/fixtures/developer_fixture.h"

namespace Zal {
namespace {

class DeveloperJourney : public DeveloperFixture {
 protected:
  static int32_t Level() { return PlayerSave::Instance().PlayerStatus->Level; }
};

TEST_F(DeveloperJourney, ADeveloperRaisesHisLevelForGood) {
  const DeveloperMode developer;
  Play();
  OpenMenus();
  LeavePicture("CheatMenu");
  Menu().FindRow("Find an entry")->Field().SetText("experience");
  _world->Step();
  LeavePicture("FoundEntries");
  Press("Profile: Experience");
  LeavePicture("ProfileMenu");
  const int32_t before = Level();
  Press("Level", "+10");
  ASSERT_TRUE(RunUntil([&] { return Level() == before + 10; }));
  Press("Won");
  ASSERT_TRUE(RunUntil([] { return PlayerSave::Instance().PlayerStatus->MatchWinCount == 1; }));
  Play();
  EXPECT_EQ(Level(), before + 10);
  EXPECT_EQ(PlayerSave::Instance().PlayerStatus->MatchWinCount, 1);
}

TEST_F(DeveloperJourney, PlayersFindNoTraceOfTheMenus) {
  Play();
  EXPECT_FALSE(_world->Find<DebugBuildText>());
  EXPECT_FALSE(DebugFactory::IsValid());
  EXPECT_TRUE(_world->Get<DebugMenus>().ById.empty());
}

}  // namespace
}  // namespace Zal
