// Features open with the player's level, and the player is told.
#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "commands/account/unlock_commands.h"
#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/tasks/repeat_until.h"
#include "events/battle_tab_events.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/player_events.h"
#include "events/start_up_events.h"
#include "features/unlocks/battle_unlock_animation.h"
#include "features/unlocks/battle_unlock_controller.h"
#include "features/unlocks/feature_use.h"
#include "features/unlocks/multi_unlock_controller.h"
#include "features/unlocks/raid_unlock_controller.h"
#include "features/unlocks/unlock_manager.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/progression/level_up_tally_screen.h"
#include "ui/popups/progression/popup_multi_unlock_feature.h"

namespace Zal {
namespace {

using OrvexNet::GameServerMap;
using testing::ElementsAre;
using testing::IsEmpty;
using enum Unlockable;

class UnlocksTest : public GamePopupFixture {
 protected:
  UnlocksTest() { _world.AddObject("Unlocks").Add<MultiUnlockController>(); }
  void ReachLevel(int32_t level) {
    _session.Server->Sent.clear();
    Status().Level = level;
    EventDelegate::FirePlayerLevelChangedEvent();
  }
  std::vector<std::string> Asked() const {
    std::vector<std::string> features;
    for (const auto& sent : _session.Server->Sent)
      if (const auto request = sent.As<SetUnlockable_Request>()) features.push_back(request->UnlockableId);
    return features;
  }
  // The server opens what it was asked for.
  void Answer() {
    for (const std::string& feature : Asked()) PlayerSave::Instance().AddUnlockFeature(feature, 1000);
  }

  UnlockManager& _unlocks = UnlockManager::Instance();
  const FakeSession _session{_world};
};

TEST_F(UnlocksTest, FeaturesOpenWithTheirLevelAfterTheTutorial) {
  _player.HasDoneTutorial = false;
  ReachLevel(3);
  EXPECT_THAT(Asked(), IsEmpty());
  _player.HasDoneTutorial = true;
  EventDelegate::FireFTUECompleteUpdatedEvent(true);
  EXPECT_FALSE(_unlocks.IsUnlocked(Battle)) << "the server has yet to confirm it";
  Answer();
  EXPECT_TRUE(_unlocks.IsUnlocked(Battle));
  ReachLevel(4);
  EXPECT_THAT(Asked(), ElementsAre("AEPs", "Tournament", "BattlePass", "ContextualOffers"));
  EXPECT_THAT(_unlocks.GrantedUnlockable, ElementsAre(AEPs, Tournament, BattlePass, ContextualOffers));
  EXPECT_FALSE(_unlocks.CanUnlock(Raid));
  ReachLevel(7);
  _player.SwitchedOff = "creature_tracker";
  EXPECT_TRUE(_unlocks.CanUnlock(Raid));
  EXPECT_FALSE(_unlocks.CanUnlock(CreatureTracker)) << "the server has switched it off";
}

TEST_F(UnlocksTest, WhatThePlayerHasIsNotAskedForAgainWhenTheGameStarts) {
  EventDelegate::FireBootstrapStartEvent({});
  ReachLevel(3);
  EXPECT_THAT(Asked(), IsEmpty());
  for (const char* feature : {"Battle", "Pvp", "LoginCalendar", "GrowthGuide", "MissionV2"}) {
    PlayerSave::Instance().AddUnlockFeature(feature, 5);
  }
  EventDelegate::FireBootstrapEndEvent({});
  EXPECT_THAT(Asked(), ElementsAre("RaidReveal")) << "this one is new";
}

TEST_F(UnlocksTest, RaidsOpenByTheirRarity) {
  RarityStaticData rare, common;
  rare.DevName = "Rare";
  common.DevName = "Common";
  EXPECT_FALSE(_unlocks.IsRaidRarityUnlocked(rare));
  PlayerSave::Instance().AddUnlockFeature("Raid", 5);
  EXPECT_TRUE(_unlocks.IsRaidRarityUnlocked(rare));
  EXPECT_FALSE(_unlocks.IsRaidRarityUnlocked(common));
}

TEST_F(UnlocksTest, NewsTellOfWhatOpensNextAndOfWhatHasJustOpened) {
  for (int32_t feature = 0; feature < 100; feature++)
    if (const auto data = _unlocks.DataOf(static_cast<Unlockable>(feature)))
      data->UpcomingFeatureNewsJson = data->UnlockFeatureNewsJson = "";
  const auto raids = _unlocks.DataOf(Raid);
  raids->UpcomingFeatureNewsJson = "soon";
  raids->UnlockFeatureNewsJson = "open";
  const auto news = [this] {
    std::string all;
    for (const UnlockNews& entry : _unlocks.GetNewsFromUnlockedFeatures()) all += entry.Json;
    return all;
  };
  Status().Level = raids->RequiredLevel - 1;
  EXPECT_EQ(news(), "soon");
  bool isOfUse = false;
  DefineUse(_world, Raid, [&isOfUse] { return isOfUse; });
  EXPECT_EQ(news(), "") << "not for him";
  isOfUse = true;
  Status().Level = raids->RequiredLevel;
  PlayerSave::Instance().UnlockSave["Raid"] = _player.ServerTime() - 1000;
  EXPECT_EQ(news(), "open");
  PlayerSave::Instance().UnlockSave["Raid"] = _player.ServerTime() - 30 * Orvex::MS_PER_DAY;
  EXPECT_EQ(news(), "");
}

TEST_F(UnlocksTest, TheNewFeaturesAreAnnouncedOnceNothingElseIsOpen) {
  ReachLevel(3);
  Answer();
  ReachLevel(4);
  Answer();
  _popups.Show(PopupInfo::POPUP_ID);
  _popups.Show(LevelUpTallyScreenController::POPUP_ID);
  EventDelegate::FirePlayerLevelChangedEvent();  // his status has been fetched meanwhile
  _popups.Close(LevelUpTallyScreenController::POPUP_ID);
  _world.Step(20, 0.1f);
  EXPECT_FALSE(_popups.IsPopupOpen(PopupMultiUnlockFeature::POPUP_ID));
  _popups.CloseAllPopup();
  ASSERT_TRUE(Engine::RepeatUntil([this] { return _popups.IsPopupOpen(PopupMultiUnlockFeature::POPUP_ID); },
                                  [this] { _world.Step(1, 0.1f); }));
  EXPECT_EQ(TextOf("_unlockTitle"), "New features!");
  _world.Step(8, 0.1f);
  SeePopup();
}

TEST_F(UnlocksTest, BattlesAreCelebratedAndTheirTabIsPointedAtOnce) {
  _world.AddObject("Battles").Add<BattleUnlockController>();
  int arrows = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ShowArrowOnBattleAnimationEvent, [&arrows] { arrows++; });
  EventDelegate::FireUnlockedEvent(Battle);
  _world.Step(50, 0.1f);
  EXPECT_FALSE(_world.Find<BattleUnlockAnimation>()) << "he looks around first";
  _world.Step(60, 0.1f);
  const auto celebration = _world.Find<BattleUnlockAnimation>();
  ASSERT_TRUE(celebration);
  EnglishPictures::Save(_world, "BattleUnlock");
  Engine::Tap(*celebration->Owner().GetBelow<Engine::Button>());
  _world.Step(8, 0.1f);
  EXPECT_FALSE(_world.Find<BattleUnlockAnimation>());
  EXPECT_EQ(arrows, 1);
}

TEST_F(UnlocksTest, WhoFindsBattlesHimselfIsNotTold) {
  _world.AddObject("Battles").Add<BattleUnlockController>();
  EventDelegate::FireUnlockedEvent(Battle);
  _world.Step(5, 0.1f);
  EventDelegate::OnSceneSelected(MainMenuScene::Battle, true, "");
  _world.Step(150, 0.1f);
  EXPECT_FALSE(_world.Find<BattleUnlockAnimation>());
}

TEST_F(UnlocksTest, RaidsAreAnnounced) {
  _world.AddObject("Raids").Add<RaidUnlockController>();
  EventDelegate::FireUnlockedEvent(Tournament);
  EXPECT_FALSE(_popups.IsPopupOpen());
  EventDelegate::FireUnlockedEvent(Raid);
  EXPECT_TRUE(_popups.IsPopupOpen("PopupRaidUnlocked"));
}

TEST_F(UnlocksTest, AFeatureOpensWhenTheServerSaysSince) {
  std::vector<Unlockable> opened;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::UnlockedEvent, [&opened](Unlockable feature) { opened.push_back(feature); });
  const auto open = [this](const std::string& id, int64_t time) {
    Ask(SetUnlockable_Request()).Forget();
    const auto answer = New<SetUnlockable_Response>();
    answer->Ok = true;
    answer->Result = CommandResults::OK;
    answer->UnlockableId = id;
    answer->UnlockSave = {{"unlock", New<GameServerMap>(GameServerMap{{"Raid", time}})}};
    _session.Server->Answer(answer);
  };
  open("Raid", 0);
  open("Everything", 5);
  EXPECT_THAT(opened, IsEmpty());
  for (int i = 0; i < 2; i++) open("Raid", 5);
  EXPECT_THAT(opened, ElementsAre(Raid)) << "an earlier failure doesn't keep it shut";
  EXPECT_TRUE(PlayerSave::Instance().IsFeatureUnlocked("Raid"));

  const auto replace = [this](const GameServerMap& save) {
    Ask(GetUnlockSave_Request()).Forget();
    const auto answer = New<GetUnlockSave_Response>();
    answer->Ok = true;
    answer->Result = CommandResults::OK;
    answer->UnlockSave = save;
    _session.Server->Answer(answer);
  };
  replace({});
  EXPECT_TRUE(PlayerSave::Instance().IsFeatureUnlocked("Raid")) << "the answer holds no features";
  replace({{"unlock", New<GameServerMap>()}});
  EXPECT_FALSE(PlayerSave::Instance().IsFeatureUnlocked("Raid"));
}

}  // namespace
}  // namespace Zal
