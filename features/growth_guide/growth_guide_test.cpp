#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "commands/campaign/campaign_progression.h"
#include "commands/creatures/creature.h"
#include "commands/framework/define_command.h"
#include "commands/framework/fake_game_server.h"
#include "commands/growth_guide/guide_messages.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "events/settings_events.h"
#include "features/growth_guide/growth_guide_manager.h"
#include "features/growth_guide/popup_action_with_image.h"
#include "features/growth_guide/popup_growth_guide.h"
#include "features/unlocks/unlock_manager.h"
#include "map/habitats/bucket_manager.h"
#include "session/time/network_timer.h"
#include "store/catalogue/store_manager.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

using State = MissionProgress::State;
using testing::ElementsAre;

constexpr const char *TRACK = "guide_first_days", *FIRST = "guide_day_1", *SECOND = "guide_day_2";

class GrowthGuideTest : public GamePopupFixture {
 protected:
  GrowthGuideTest() {
    _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
    _world.AddObject("Guide").Add<GrowthGuideManager>();
    UnlockManager::Instance();
    PlayerSave::Instance().AddUnlockFeature("GrowthGuide", 1);
    const int64_t now = NetworkTimer::GetServerTime();
    GrowthGuideTrackSave& track = _save.TrackSaves[TRACK];
    for (const auto& [day, hours] :
         {std::pair(FIRST, -20), std::pair(SECOND, 4), std::pair("guide_day_3", 28)})
      track.GrowthGuideDaySaves[day].DayUnlockTimer = now + hours * Orvex::MS_PER_HOUR;
    Do(FIRST, "guide_fly_drones", 3, State::Complete);
    Do(FIRST, "guide_collect_dna", 60, State::InProgress);
    Do(FIRST, "guide_supply_drops", 3, State::ReadyToCollect);
    track.GGMissionsCompleted = 1;
    GrowthGuideManager::Replace(_save);
    _world.Step();
  }
  void Do(const char* day, const char* mission, int64_t amount, State state) {
    auto& progress = _save.TrackSaves[TRACK].GrowthGuideDaySaves[day].GrowthGuideMissionProgresses[mission];
    progress.SetState(state);
    progress.Progress["rqam"] = amount;
  }
  template <class Answer>
  Ptr<Answer> Success() {
    const auto answer = New<Answer>();
    answer->Ok = true;
    answer->Result = CommandResults::OK;
    answer->Save = _save;
    return answer;
  }
  template <class Row>
  std::vector<std::string> Texts(std::string_view name) {
    _world.Step();
    std::vector<std::string> all;
    for (const auto& row : _world.FindAll<Row>())
      if (const auto part = Orvex::FindObject(row->Owner(), name); part && part->IsActive())
        all.push_back(part->template GetBelow<Engine::Text>()->GetText());
    return all;
  }

  GrowthGuideSave _save;
  const Ptr<FakeGameServer> _server = New<FakeGameServer>();
  const DefinedCommandManager _commands{
      {.GameServer = _server, .GetServerTime = &NetworkTimer::GetServerTime}, _world.Get<DefinedCommands>()};
};

TEST_F(GrowthGuideTest, ADayIsCompletedAndTheNextOneOpensByItself) {
  EXPECT_TRUE(GrowthGuideManager::IsOpen());
  PopupGrowthGuide::Open();
  SeePopup();
  EXPECT_THAT(Texts<GuideDayTab>("_dayTab"),
              ElementsAre("Day 1 (2)", "<sprite=lock> Day 2", "<sprite=lock> Day 3"));
  EXPECT_THAT(Texts<GuideMissionRow>("_progressText"), ElementsAre("Done!", "60/150"));

  Engine::Tap(*Orvex::FindObject(_world.FindAll<GuideMissionRow>()[0]->Owner(), "_collectButton")
                   ->Get<Engine::Button>());
  EXPECT_THAT(_server->Latest<CollectGrowthGuideMission_Request>().MissionGuids,
              ElementsAre("guide_supply_drops"));
  Do(FIRST, "guide_supply_drops", 3, State::Complete);
  Do(FIRST, "guide_collect_dna", 150, State::Complete);
  _save.TrackSaves[TRACK].GGMissionsCompleted = 3;
  _server->Answer(Success<CollectGrowthGuideMission_Response>());
  _world.Step(2);
  EXPECT_EQ(TextOf("_dayText"), "You have completed day 1!");
  EXPECT_THAT(Texts<GuideMissionRow>("_progressText"), ElementsAre());

  _world.Step(4 * 3600.f + 1);
  _world.Step();
  Do(SECOND, "guide_win_battles", 0, State::InProgress);
  EXPECT_EQ(_server->Sent.size(), 2u);
  _server->Answer(Success<UpdateGrowthGuide_Response>());
  _world.Step();
  EXPECT_THAT(Texts<GuideDayTab>("_dayTab"), ElementsAre("Day 1 ✓", "Day 2 (1)", "<sprite=lock> Day 3"));
  SeePopup();
}

TEST_F(GrowthGuideTest, WhoHasDoneAllOfADayReadsWhatHeCanDoNext) {
  for (const char* const mission : {"guide_collect_dna", "guide_supply_drops"})
    Do(FIRST, mission, 150, State::Complete);
  GrowthGuideManager::Replace(_save);
  // The last ones aren't found on the map: a hybrid, and the prize of a raid.
  for (const char* const species : {"mossback", "mossrime", "eclipsar"}) {
    const auto met = New<Creature>();
    met->CreatureDataId = species;
    PlayerSave::Instance().TryToDiscoverCreature(met, false);
    const auto known = PlayerSave::Instance().GetDiscoveredCreature(species);
    if (species != std::string_view("mossback")) known->Dna = known->GetCurrentNextMaxDnaAmount() - 1;
  }
  const auto goal = [this] {
    PopupGrowthGuide::Open();
    SeePopup();
    const std::string text = Texts<NextGoal>("_text").at(0);
    _popups.CloseAllPopup();
    _world.Step(5, 0.1f);
    return text;
  };
  EXPECT_THAT(goal(), testing::StartsWith("Look for Mossback: you have 0 of "));
  CampaignProgression campaign;
  campaign.CampaignDataGuid = "campaign";
  PlayerSave::Instance().Set(campaign);
  EXPECT_THAT(goal(), testing::StartsWith("Go on in the campaign: "));
  PlayerSave::Instance().GetDiscoveredCreature("mossback")->Dna = 9999;
  EXPECT_EQ(goal(), "You have all the DNA for Mossback. Create it!");
}

TEST_F(GrowthGuideTest, ALongGuideIsSeenAWeekAtATime) {
  const auto track = GrowthGuideManager::Track();
  for (int i = 0; i < 6; i++) track->DayList.push_back(track->DayList.back());
  PopupGrowthGuide::Open();
  SeePopup();
  EXPECT_EQ(TextOf("_weekText"), "Week 1");
  EXPECT_THAT(Texts<GuideDayTab>("_dayTab"), testing::SizeIs(7));
  Tap("_nextWeekButton");
  EXPECT_EQ(TextOf("_weekText"), "Week 2");
  EXPECT_THAT(Texts<GuideDayTab>("_dayTab"), ElementsAre("<sprite=lock> Day 8", "<sprite=lock> Day 9"));
  SeePopup();
}

TEST_F(GrowthGuideTest, AMissionLeadsToWhereItIsDone) {
  std::vector<PlayerInfoTab> opened;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::OpenPlayerProfile, [&](PlayerInfoTab tab) { opened.push_back(tab); });
  const auto mission = DataLink<GGMissionData>("guide_collect_dna").Get();
  mission->Deeplink = DeeplinkLocation::None;
  PopupGrowthGuide::Open();
  SeePopup();
  EXPECT_THAT(Texts<GuideMissionRow>("_actionButton"), ElementsAre());
  _popups.CloseAllPopup();
  _world.Step(5, 0.1f);

  mission->Deeplink = DeeplinkLocation::Achievements;
  PopupGrowthGuide::Open();
  SeePopup();
  ASSERT_THAT(Texts<GuideMissionRow>("_actionButton"), testing::SizeIs(1));
  for (const auto& row : _world.FindAll<GuideMissionRow>()) {
    const auto button = Orvex::FindObject(row->Owner(), "_actionButton");
    if (button->IsActive()) {
      Engine::Tap(*button->Get<Engine::Button>());
      break;
    }
  }
  EXPECT_THAT(opened, ElementsAre(PlayerInfoTab::Achievements));
  _world.Step(5, 0.1f);
  EXPECT_FALSE(_popups.IsPopupOpen(PopupGrowthGuide::POPUP_ID));
}

TEST_F(GrowthGuideTest, WhatNeedsAnExplanationHasOneBeforeThePlayerGoesThere) {
  _world.AddObject("Network").Add<CdnAssetDownloader>();
  const auto mission = DataLink<GGMissionData>("guide_collect_dna").Get();
  mission->ImageCdnLink = "guide/drone.png";
  mission->PopupTitleLocKey = "IDS_GUIDE_DRONES_TITLE";
  mission->PopupDescLocKey = "IDS_GUIDE_DRONES_DESC";
  for (const auto location : {DeeplinkLocation::Achievements, DeeplinkLocation::None}) {
    mission->Deeplink = location;
    PopupGrowthGuide::Open();
    SeePopup();
    for (const auto& row : _world.FindAll<GuideMissionRow>()) {
      const auto button = Orvex::FindObject(row->Owner(), "_actionButton");
      if (button->IsActive()) Engine::Tap(*button->Get<Engine::Button>());
    }
    ASSERT_TRUE(_popups.IsLastPopupOpened(PopupActionWithImage::POPUP_ID));
    SeePopup();
    EXPECT_EQ(TextOf("_title"), "Fly your drone");
    Tap("_okButton");
    EXPECT_FALSE(_popups.IsPopupOpen(PopupActionWithImage::POPUP_ID));
    EXPECT_EQ(_popups.IsPopupOpen(PopupGrowthGuide::POPUP_ID), location == DeeplinkLocation::None);
    _popups.CloseAllPopup();
    _world.Step(5, 0.1f);
  }
}

TEST_F(GrowthGuideTest, TheGuideIsFetchedWhenThePlayerGetsIt) {
  PlayerSave::Instance().Set(GrowthGuideSave());
  EXPECT_FALSE(GrowthGuideManager::IsOpen());
  EventDelegate::UnlockedEvent.Raise(Unlockable::GrowthGuide);
  _server->Latest<GetGrowthGuideSave_Request>();
  _server->Answer(Success<GetGrowthGuideSave_Response>());
  EXPECT_TRUE(GrowthGuideManager::IsOpen());
  for (auto& [_, day] : GrowthGuideManager::TrackSave()->GrowthGuideDaySaves) day = {};
  EXPECT_FALSE(GrowthGuideManager::IsOpen()) << "everything is done and collected";
  GrowthGuideManager::TrackSave()->GGMissionsCompleted = 3;
  EXPECT_TRUE(GrowthGuideManager::IsOpen()) << "a milestone waits";
}

TEST_F(GrowthGuideTest, WhoHasFinishedIsTold) {
  PopupGrowthGuide::Open();
  _world.Step();
  EventDelegate::FireRewardCollectFinished();
  EXPECT_EQ(_popups.GetLastPopupOpened()->Name(), PopupGrowthGuide::POPUP_ID);
  for (auto& [_, day] : _save.TrackSaves[TRACK].GrowthGuideDaySaves) day = {};
  GrowthGuideManager::Replace(_save);
  EventDelegate::FireRewardCollectFinished();
  SeePopup();
  EXPECT_EQ(TextOf("_title"), "Well Done!");
  Tap("_confirmButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(GrowthGuideTest, AfterTheLastRewardOfADayTheNextOneIsShown) {
  for (auto& [_, day] : _save.TrackSaves[TRACK].GrowthGuideDaySaves)
    day.DayUnlockTimer = std::min(day.DayUnlockTimer, NetworkTimer::GetServerTime());
  Do(SECOND, "guide_win_battles", 0, State::InProgress);
  GrowthGuideManager::Replace(_save);
  PopupGrowthGuide::Open();
  _world.Step();
  Engine::Tap(*_world.FindAll<GuideDayTab>()[0]->Owner().GetBelow<Engine::Toggle>());
  for (const char* const mission : {"guide_supply_drops", "guide_collect_dna"}) {
    EXPECT_THAT(Texts<GuideMissionRow>("_progressText"), testing::Contains("60/150")) << "some is left";
    Do(FIRST, mission, 150, State::Complete);
    GrowthGuideManager::Replace(_save);
    EventDelegate::FireRewardCollectFinished();
  }
  EXPECT_THAT(Texts<GuideMissionRow>("_progressText"), ElementsAre("0/2"));
}

TEST_F(GrowthGuideTest, OffersAreThereUntilTheyAreBought) {
  _world.AddObject("Store").Add<StoreManager>();
  _world.AddObject("Network").Add<CdnAssetDownloader>();
  GrowthGuideOfferSave& offer =
      _save.TrackSaves[TRACK].GrowthGuideDaySaves[FIRST].GrowthGuideOffers["guide_darts_offer"];
  offer.StoreItemGuid = "store_guide_darts";
  offer.ExpirationTimer = NetworkTimer::GetServerTime() + 2 * Orvex::MS_PER_HOUR;
  GrowthGuideManager::Replace(_save);
  PopupGrowthGuide::Open();
  SeePopup();
  EXPECT_THAT(Texts<GuideOfferCard>("_timerText"), ElementsAre("Ends in 1h 59m"));
  _world.Find<GuideOfferCard>()->Press();
  SeePopup();
  EXPECT_THAT(TextOf("_timerText"), testing::HasSubstr("1h 59m")) << "also where he buys it";
  Tap("_closeButton");
  _world.Step(5, 0.1f);
  EXPECT_THAT(TextOf("_description"), testing::HasSubstr("flights"));
  offer.Purchased = true;
  GrowthGuideManager::Replace(_save);
  EXPECT_THAT(Texts<GuideOfferCard>("_timerText"), ElementsAre());
  offer.Purchased = false;
  GrowthGuideManager::Replace(_save);
  EXPECT_THAT(Texts<GuideOfferCard>("_timerText"), testing::SizeIs(1));
  _world.Step(2 * Orvex::SECONDS_PER_HOUR);
  EXPECT_THAT(Texts<GuideOfferCard>("_timerText"), ElementsAre()) << "its time is over";
}

}  // namespace
}  // namespace Zal
