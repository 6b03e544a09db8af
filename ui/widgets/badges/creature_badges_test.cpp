#include "ui/widgets/badges/creature_badges.h"

#include <gmock/gmock.h>

#include "commands/account/collectible_commands.h"
#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "events/player_events.h"
#include "net/protocol/game_server_map.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

class CreatureBadgesTest : public WidgetFixture {
 protected:
  CreatureBadgesTest() { _world.AddObject("Badges").Add<CreatureBadges>(); }

  int32_t BadgesWith(int64_t dna) {
    TypeAmount total;
    total.ResourceType = 1001;
    total.ResourceAmount = dna;
    ResourceManager::Instance().SetCurrencies({total});
    _world.Step();
    return CallToActionHelper::GetUnreadCount(CallToActionId::CreatureRoster);
  }
  // Which takes 50 DNA to be created, and as much for the second level.
  static Ptr<Creature> Mossback(int32_t level) {
    const auto creature = New<Creature>();
    creature->CreatureDataId = "mossback";
    creature->Level = level;
    return creature;
  }
};

TEST_F(CreatureBadgesTest, WhatCanBeCreatedOrRaisedHasABadgeOnce) {
  PlayerSave::Instance().TryToDiscoverCreature(Mossback(0), false);
  EXPECT_EQ(BadgesWith(49), 0);
  EXPECT_EQ(BadgesWith(50), 1);
  CallToActionHelper::ClearCategory(CallToActionId::CreatureRoster);
  EXPECT_EQ(BadgesWith(60), 0) << "the player has looked";

  PlayerSave::Instance().AddCreature(Mossback(1));
  EXPECT_EQ(BadgesWith(10), 0);
  EXPECT_EQ(BadgesWith(50), 1);
  EXPECT_EQ(BadgesWith(0), 0);
}

TEST_F(CreatureBadgesTest, UnlockedSkinsAndEmotesAreMarkedAndPicturesJoinTheDeck) {
  const FakeSession session = FakeSession::AfterSetups(_world);
  Ask(UnlockCollectible_Request()).Forget();
  const auto answer = New<UnlockCollectible_Response>();
  answer->Ok = true;
  answer->Result = CommandResults::OK;
  for (const auto& [id, type] : {std::pair("kilnclaw_skin", "skn"), {"emote_heart", "emt"}})
    answer->Collectibles.push_back(
        New<OrvexNet::GameServerMap>(OrvexNet::GameServerMap{{"clid", id}, {"clbt", type}}));
  session.Server->Answer(answer);
  EXPECT_EQ(CallToActionHelper::GetUnreadCount(CallToActionId::SkinRoster), 1);
  EXPECT_EQ(CallToActionHelper::GetUnreadCount(CallToActionId::EmoteRoster), 1);
  EXPECT_THAT(PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList, testing::ElementsAre("emote_heart"));
}

}  // namespace
}  // namespace Zal
