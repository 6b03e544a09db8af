// A player looks through his collection and changes his team and his emotes, which are there again when he next plays.
#include "commands/account/collectible_commands.h"
#include "commands/account/emote_deck.h"
#include "creatures/roster/emote_roster.h"
#include "data/records/creatures/creature_static_data.h"
#include "session/login/login_manager.h"
#include "tests/journeys/fixtures/collection_fixture.h"

namespace Zal {
namespace {

class CollectionTest : public CollectionFixture {
 protected:
  void Tap(const std::string& button) {
    Engine::Tap(*_world->Find<EditMode>()->Owner().FindChild(button)->Get<Engine::Button>());
    _world->Step(5, 0.05f);
  }
  void Tap(const Card& card) {
    Engine::Tap(card);
    _world->Step(5, 0.05f);
  }
  // The first emote that he takes into battles, and the first one that he doesn't, take each other's place.
  void ExchangeEmotes() {
    Engine::SceneObject& page = _world->Find<EmoteRosterSectionController>()->Owner();
    TapPart(page, "_editButton");
    for (const size_t icon : {size_t(0), EmoteDeck::MAX_EMOTE_PER_DECK}) {
      Engine::Tap(*page.GetAllBelow<EmoteIconRosterController>().at(icon)->Button);
      _world->Step(5, 0.05f);
    }
    TapPart(page, "_doneButton");
  }
  static std::string FirstEmote() { return PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList.at(0); }
};

TEST_F(CollectionTest, AChangedTeamSurvivesARestart) {
  OpenCollection({.Level = 12});
  LeavePicture("Collection");
  const std::string leaving = FirstOf(RosterSection::Team).StaticData->DevName;
  const std::string joining = FirstOf(RosterSection::Collection).StaticData->DevName;
  Tap("_editButton");
  Tap(FirstOf(RosterSection::Team));
  Tap(FirstOf(RosterSection::Collection));
  Tap("_doneButton");
  EXPECT_EQ(FirstOf(RosterSection::Team).StaticData->DevName, joining);
  _world->Step(20, 0.05f);

  OpenCollection({.Level = 12});
  EXPECT_EQ(FirstOf(RosterSection::Team).StaticData->DevName, joining);
}

TEST_F(CollectionTest, WhatWasChosenLastWhileTheLineWasAwayStays) {
  OpenCollection({.Level = 12});
  UnlockCollectible_Request ghost;
  ghost.CollectibleId = {"emote_ghost"};
  Ask(ghost).Forget();
  TapPart(_world->Find<CollectibleTeamToggleController>()->Owner(), "_myEmotesTab");
  Backend().Switch(LocalBackend::State::Stopped);
  ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
  for (const char* const first : {"emote_ghost", "emote_heart", "emote_ghost"}) {
    ExchangeEmotes();
    ASSERT_EQ(FirstEmote(), first);
  }
  LeavePicture("EmotesWithoutLine");
  Backend().Switch(LocalBackend::State::Live);

  OpenCollection({.Level = 12});
  EXPECT_EQ(FirstEmote(), "emote_ghost");
  TapPart(_world->Find<CollectibleTeamToggleController>()->Owner(), "_myEmotesTab");
  LeavePicture("EmotesAfterwards");
}

}  // namespace
}  // namespace Zal
