/*
 * Checks that the first tutorial hands out its creatures and gifts once, and only to players who
 * are in it. The fixture's helpers send the real requests through Ask and boil the answer down to
 * a number or a result code. The tests share one player's state from line to line, so the order of
 * the expectations matters: each catch or gift changes what the next may get.
 */
#include "backend/command_fixture.h"
#include "backend/player/creatures.h"
#include "backend/player/ftue.h"
#include "commands/account/unlock_commands.h"
#include "commands/map/drone_messages.h"
#include "commands/map/spawn_location_info.h"
#include "commands/roster/grow_creature.h"
#include "commands/tutorials/tutorial_messages.h"

namespace Backend {
namespace {

using namespace Zal;

class FirstDayTest : public CommandFixture {
 protected:
  explicit FirstDayTest() : CommandFixture({.IsFirstDay = true}) {}

  // The DNA that the player gets for a flight in which he missed each time.
  int64_t Catch(const std::string& species, const Engine::Ptr<Session>& player) {
    DroneStart_Request start;
    start.DinoGuid = species;
    start.LocationId = TutorialCatch::PLACE;
    start.Source = NameOf(SpawnSource::Tutorial);
    // Three outcomes can be told apart: -1 when the flight isn't allowed to start, 0 when it ends
    // without rewards, otherwise the DNA counted. As 100 is claimed below, a full grant shows as
    // 100.
    if (Ask(start, player).Result != CommandResults::OK) return -1;
    DroneCompleted_Request end;
    end.CreatureId = species;
    end.SpawnLocation = TutorialCatch::PLACE;
    end.DnaAmount = 100;
    const auto answer = Ask(end, player);
    return answer.Rewards.empty() ? 0 : answer.DroneHighScore.value();
  }
  std::string Give(const std::string& species, const Engine::Ptr<Session>& player) {
    UnlockCreature_Request request;
    request.CreatureUID = species;
    // Set for each species, so a refusal shows that the server decides by itself and not by this
    // flag.
    request.BypassChecks = true;
    return Ask(request, player).Result;
  }
  std::string GiveGift(const std::string& reward, const Engine::Ptr<Session>& player) {
    RewardFtueGift_Request request;
    request.RewardId = reward;
    return Ask(request, player).Result;
  }
  std::string OpenGuide(const Engine::Ptr<Session>& player) {
    SetUnlockable_Request request;
    request.UnlockableId = NameOf(Unlockable::GrowthGuide);
    return Ask(request, player).Result;
  }
};

TEST_F(FirstDayTest, TheTutorialGivesWhatItNamesAndOnce) {
  EXPECT_TRUE(Ask(GetFtue_Request()).Progress.CompletedSteps.empty());
  EXPECT_FALSE(Ask(GetFtue_Request()).Progress.IsComplete);
  Look([](Account& player) { EXPECT_TRUE(player.Get<Creatures>().Owned.empty()); });
  EXPECT_EQ(Catch("noonhorn", Player), -1);
  EXPECT_EQ(Catch("mossback", Player), 100);
  // Depends on the line before: mossback has been caught, and that closes the choice for
  // duskhopper.
  EXPECT_EQ(Catch("duskhopper", Player), -1) << "he has chosen";
  EXPECT_EQ(Catch("emberfin", Player), 100) << "a later step has it";
  EXPECT_EQ(Give("puddlefang", Player), CommandResults::OK);
  EXPECT_NE(Give("fenhorn", Player), CommandResults::OK);
  EXPECT_EQ(GiveGift("starter_gift", Player), CommandResults::OK);
  EXPECT_NE(GiveGift("guide_reward", Player), CommandResults::OK);
  EXPECT_EQ(OpenGuide(Player), CommandResults::OK);

  StartFtue_Request again;
  // The guid comes from the player's own progress, so StartFtue is sure to know it. The restart
  // succeeds, yet the creature and the gift from above must not come a second time.
  again.GUID = Ask(GetFtue_Request()).Progress.FtueDataGuid;
  ASSERT_EQ(Ask(again).Result, CommandResults::OK);
  EXPECT_EQ(Catch("mossback", Player), -1);
  EXPECT_NE(GiveGift("starter_gift", Player), CommandResults::OK);
}

TEST_F(FirstDayTest, OthersGetNothingOfIt) {
  // Must be set before Join, which brings in the player to whom it applies.
  World->NewPlayers = {.HasTeam = false};
  const auto other = Join("ben");
  EXPECT_TRUE(Ask(GetFtue_Request(), other).Progress.IsComplete);
  EXPECT_EQ(Catch("mossback", other), -1);
  EXPECT_NE(Give("puddlefang", other), CommandResults::OK);
  EXPECT_NE(GiveGift("starter_gift", other), CommandResults::OK);
}

}  // namespace
}  // namespace Backend
