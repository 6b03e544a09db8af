// What an earlier version has written is read by this one: the device and the server of somebody who left his game in
// December 2026. When this fails, something that is saved has lost its name: let its new one read the old name, too.
#include <filesystem>

#include "commands/tournaments/tournament_save.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "session/player/resource_manager.h"
#include "social/alliance/guild_provider.h"
#include "social/friendships/friend_provider.h"
#include "tests/journeys/fixtures/game_fixture.h"

namespace Zal {
namespace {

class EarlierAccountJourney : public GameFixture {};

TEST_F(EarlierAccountJourney, WhoComesBackToANewVersionFindsAllThatHeHad) {
  std::filesystem::copy("tests/journeys/account/earlier", _device + "/persistent",
                        std::filesystem::copy_options::recursive);
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  PlayerSave& save = PlayerSave::Instance();
  EXPECT_EQ(save.PlayerStatus->Level, 20);
  EXPECT_EQ(save.OwnedCreatures().size(), 24);
  EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(int32_t(SorvelResourceType::Hardcash)), 1'000'000);
  EXPECT_EQ(save.Get<TournamentSave>().GetBattleCount("season_362"), 1);
  EXPECT_TRUE(RunUntil([] { return GuildProvider::Instance().HasGuild(); }));
  EXPECT_TRUE(RunUntil([] {
    return FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed).size() == 1;
  }));
}

}  // namespace
}  // namespace Zal
