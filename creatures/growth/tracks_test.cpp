#include "commands/framework/fake_session.h"
#include "commands/roster/creature_tracks.h"
#include "creatures/growth/growth_fixture.h"
#include "creatures/growth/popup_ability_swap.h"
#include "creatures/growth/popup_milestone_track.h"
#include "creatures/growth/popup_prestige_track.h"
#include "creatures/growth/track_section.h"
#include "creatures/growth/track_step.h"
#include "creatures/growth/up_sale.h"
#include "data/framework/assets_manager.h"
#include "data/records/resources/recycling_data.h"
#include "events/creature_sheet_events.h"
#include "events/player_events.h"
#include "store/catalogue/store_manager.h"
#include "store/screens/popup_up_sale.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/generic/popup_yes_no.h"
#include "ui/popups/progression/level_up_tally_screen.h"
#include "ui/widgets/tooltip.h"

namespace Zal {
namespace {

using testing::HasSubstr;

class TracksTest : public GrowthFixture {
 protected:
  std::vector<Engine::Ref<TrackStep>> Steps() {
    return _popups.GetLastPopupOpened()->GetAllBelow<TrackStep>();
  }
  std::string TextsOf(size_t step) {
    std::string texts;
    for (const auto& text : Steps()[step]->Owner().GetAllBelow<Engine::Text>())
      texts += text->GetText() + "|";
    return texts;
  }
  void Buy(size_t step) {
    Engine::Tap(Steps()[step]->BuyButton());
    _world.Step();
  }
  template <class Response>
  static Engine::Ptr<Response> Accepted() {
    const auto answer = Engine::New<Response>();
    answer->Ok = true;
    answer->Result = CommandResults::OK;
    return answer;
  }

  const FakeSession _session{_world};
};

TEST_F(TracksTest, MilestonesAreBoughtInTheirOrder) {
  const Engine::Ptr<Creature> omega = Own("auroryx", 12);
  Give(SorvelResourceType::Catalyst, 40);
  PopupMilestoneTrack::OpenFor(*omega);
  SeePopup();
  ASSERT_EQ(Steps().size(), 5u);
  EXPECT_THAT(TextsOf(0), HasSubstr("Next milestone"));
  EXPECT_THAT(TextsOf(1), HasSubstr("+ 25%")) << "what it raises stands beside the ability";
  EXPECT_FALSE(Steps()[2]->BuyButton().IsInteractable()) << "the creature's level is too low";
  Buy(1);
  EXPECT_EQ(Toasts(), 1u) << "earlier ones come first";
  Buy(0);
  EXPECT_TRUE(_popups.IsLastPopupOpened(PopupInfo::POPUP_ID)) << "he can't recycle yet";
  SeePopup();
  Tap("_closeButton");
  PlayerSave::Instance().PlayerStatus->CanSeeRecombine = true;
  Buy(0);
  EXPECT_TRUE(_popups.IsLastPopupOpened(PopupYesNo::POPUP_ID)) << "catalysts are missing";
  Tap("_noButton");
  EXPECT_TRUE(_session.Server->Sent.empty());

  Give(SorvelResourceType::Catalyst, 50);
  Buy(0);
  EXPECT_EQ(_session.Server->Latest<PurchaseCreatureMilestone_Request>().MilestoneIndex, 0);
  const auto answer = Accepted<PurchaseCreatureMilestone_Response>();
  answer->CreatureUID = "auroryx";
  _session.Server->Answer(answer);
  _world.Step();
  EXPECT_THAT(TextsOf(0), HasSubstr("Learned"));
  EXPECT_THAT(TextsOf(1), HasSubstr("Next milestone"));

  int closed = 0;
  EventDelegate::MilestoneTrackPopupClosed.Add([&closed] { closed++; });
  Tap("_closeButton");
  EXPECT_EQ(closed, 1);
}

TEST_F(TracksTest, AMilestoneComesIntoReachWithThePlayersOwnNewLevelAndIsSeenAfterIt) {
  const Engine::Ptr<Creature> omega = Own("auroryx", 1);
  Give(SorvelResourceType::Catalyst, 50);
  CharacterSheetModel& sheet = _world.AddObject("Sheet").Add<CharacterSheetModel>();
  sheet.SetData(omega->Data);
  CharacterSheetMilestone& section = Engine::Instantiate(Engine::Template<CharacterSheetMilestone>());
  section.Refresh(sheet);
  omega->Level = 12;
  section.Refresh(sheet);
  _popups.Show(LevelUpTallyScreenController::POPUP_ID);
  _world.Step(3);
  EXPECT_FALSE(_popups.IsPopupOpen(PopupMilestoneTrack::POPUP_ID));
  _popups.CloseAllPopup();
  EventDelegate::FirePlayerLevelUpFlowEnded();
  _world.Step(2);
  EXPECT_TRUE(_popups.IsPopupOpen(PopupMilestoneTrack::POPUP_ID));
}

TEST_F(TracksTest, WhoMakesACreatureWithPrestigeIsLedThere) {
  CharacterSheetModel& sheet = _world.AddObject("Sheet").Add<CharacterSheetModel>();
  sheet.SetData(DataManager::Instance().Data.CreatureStaticData.Find("gloamveil"));
  std::vector<CharacterSheetSection> seen;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::CharacterSheetSnapToEvent,
                [&seen](CharacterSheetSection section) { seen.push_back(section); });
  CharacterSheetPrestige& section = Engine::Instantiate(Engine::Template<CharacterSheetPrestige>());
  EXPECT_FALSE(section.Refresh(sheet));
  Own("gloamveil", 26);
  EXPECT_TRUE(section.Refresh(sheet));
  _world.Step(2);
  EXPECT_THAT(seen, testing::ElementsAre(CharacterSheetSection::Prestige));
  EXPECT_EQ(section.Owner().FindChild("_stateText")->Get<Engine::Text>()->GetText(),
            "Unlocked! Next benefit");
}

TEST_F(TracksTest, APrestigeLevelLocksTheInterfaceUntilTheAnswer) {
  const Engine::Ptr<Creature> creature = Own("gloamveil", 30);
  Give(SorvelResourceType::Catalyst_Minor, 500);
  Give(SorvelResourceType::Softcash, 20000);
  PopupPrestigeTrack::OpenFor(*creature);
  SeePopup();
  Buy(0);
  EXPECT_TRUE(_popups.IsLastPopupOpened(PopupInfo::POPUP_ID)) << "its DNA is missing";
  Tap("_closeButton");
  Give(creature->Data->DnaResource()->TypeId, 500);
  Buy(0);
  EXPECT_EQ(_session.Server->Latest<PurchasePrestigeLevel_Request>().TargetPrestigeLevel, 1);
  EXPECT_TRUE(_interface.IsInputsAllBlocked());
  _session.Server->Answer(nullptr);
  _world.Step();
  EXPECT_FALSE(_interface.IsInputsAllBlocked()) << "a broken line ends it";

  Buy(0);
  const auto answer = Accepted<PurchasePrestigeLevel_Response>();
  answer->CreatureUniqueId = "gloamveil";
  answer->TargetPrestigeLevel = 1;
  _session.Server->Answer(answer);
  _world.Step(20, 0.1f);
  EXPECT_FALSE(_interface.IsInputsAllBlocked());
  EXPECT_THAT(TextsOf(0), HasSubstr("Learned"));
}

TEST_F(TracksTest, WhichAbilityGivesWayIsChosenBeforePrestigeIsPaid) {
  const Engine::Ptr<Creature> creature = Own("gloamveil", 30);
  creature->CreaturePrestigeLevel = 2;
  Give(SorvelResourceType::Catalyst_Major, 50);
  Give(SorvelResourceType::Softcash, 60000);
  Give(creature->Data->DnaResource()->TypeId, 1500);
  PopupPrestigeTrack::OpenFor(*creature);
  _world.Step();
  Buy(2);
  ASSERT_TRUE(_popups.IsLastPopupOpened(PopupAbilitySwap::POPUP_ID));
  SeePopup();
  EXPECT_TRUE(_session.Server->Sent.empty());
  const auto buttons = _popups.GetLastPopupOpened()->GetAllBelow<Engine::Button>();
  const auto choice = std::ranges::find_if(buttons, [](const auto& button) {
    const auto label = button->Owner().template GetBelow<Engine::Text>();
    return label && label->GetText() == "Instead of Patient Hunter";
  });
  ASSERT_NE(choice, buttons.end());
  Engine::Tap(**choice);
  _world.Step();
  EXPECT_EQ(_session.Server->Latest<PurchasePrestigeLevel_Request>().TargetPrestigeLevel, 3);
  const auto answer = Accepted<PurchasePrestigeLevel_Response>();
  answer->CreatureUniqueId = "gloamveil";
  answer->TargetPrestigeLevel = 3;
  _session.Server->Answer(answer);
  _world.Step();
  EXPECT_EQ(_session.Server->Latest<PrestigeAbilitySwap_Request>().ReplacementIndex, 3);
}

TEST_F(TracksTest, AResistanceSaysWhatItIs) {
  PopupPrestigeTrack::OpenFor(*Own("verdantusk", 30));
  SeePopup();
  EXPECT_THAT(TextsOf(1), HasSubstr("Resists: Bleeding\n+ 50%"));
  // What a stat or the boosts gain is explained as well.
  for (const size_t step : {1, 0}) {
    Engine::Tap(*Steps()[step]->Owner().GetBelow<GrowthCell>());
    _world.Step();
    ASSERT_TRUE(_world.Find<Tooltip>()) << step;
    SeePopup();
    _world.DestroyNow(_world.Find<Tooltip>()->Owner());
  }
  Engine::Tap(*Orvex::FindObject(Steps()[0]->Owner(), "_costs")->GetBelow<GrowthCell>());
  EXPECT_TRUE(_world.Find<Tooltip>()) << "and so is what it costs";
}

TEST_F(TracksTest, WhoCantPayIsToldHowMuchIsMissing) {
  _world.AddObject("Store").Add<StoreManager>();
  const auto rules = GetConfiguration<RecyclingData>();
  Give(SorvelResourceType::Softcash, 100);
  EXPECT_FALSE(UpSale::CanPayOrOffer({rules->RecycleCost}));
  _world.Step();
  ASSERT_TRUE(_popups.IsPopupOpen(PopupUpSale::POPUP_ID));
  std::vector<std::string> texts;
  for (const auto& text : _popups.GetLastPopupOpened()->GetAllBelow<Engine::Text>())
    texts.push_back(text->GetText());
  EXPECT_THAT(texts, testing::Contains("Coins: you need 400 more."));
  Give(SorvelResourceType::Softcash, 500);
  EXPECT_TRUE(UpSale::CanPayOrOffer({rules->RecycleCost}));
}

}  // namespace
}  // namespace Zal
