#include <gmock/gmock.h>

#include "base/toolbox/scene_extensions.h"
#include "commands/campaign/campaign_progression.h"
#include "commands/framework/fake_game_server.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/events/tournament_creatures_rule_object.h"
#include "data/records/map/campaign_data.h"
#include "engine/tasks/repeat_until.h"
#include "events/collection_events.h"
#include "events/team_selection_events.h"
#include "ui/popups/announcements/popup_omega_rarity_flooring.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/popups/generic/popup_two_action_with_back.h"
#include "ui/team_selection/brawl_initialize_strategy.h"
#include "ui/team_selection/popup_pve_info.h"
#include "ui/team_selection/pve_team_select_controller.h"
#include "ui/team_selection/start_pve_battle.h"
#include "ui/widgets/toaster.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

using Engine::New;
using Engine::Ref;

class TeamSelectionTest : public GamePopupFixture {
 protected:
  static Ptr<Creature> Own(const std::string& species, int32_t level) {
    const auto creature = New<Creature>();
    creature->CreatureDataId = species;
    creature->Level = level;
    creature->Initialize();
    PlayerSave::Instance().AddCreature(creature);
    return creature;
  }
  PveTeamSelectController& Open(const std::string& mission, std::vector<std::string> lastTeam = {}) {
    const auto strategy = New<CampaignInitializeStrategy>(DataLink<CampaignMissionData>(mission).Get());
    const auto parameters = New<Parameters>();
    parameters->addParam(PveInitializeStrategy::PVE_INITIALIZATION_STRATEGY,
                         Ptr<PveInitializeStrategy>(strategy));
    parameters->addParam(PveTeamSelectController::MAX_PLAYER_COUNT, strategy->GetPlayerCount());
    parameters->addParam(PveTeamSelectController::CREATURE_LIST, std::move(lastTeam));
    parameters->addParam(PveTeamSelectController::START_ACTION,
                         Always([this](const auto& team) { _started = team; }));
    parameters->addParam(PveTeamSelectController::KEEP_ACTION,
                         Always([this](const auto& team) { _kept = team; }));
    _popups.Show(PveTeamSelectController::POPUP_ID, parameters);
    _world.Step(3, 0.1f);
    return *_popups.GetLastPopupOpened()->Get<PveTeamSelectController>();
  }
  PveTeamSelectController& OpenBrawl(const Ptr<BrawlEvent>& brawl) {
    const auto parameters = New<Parameters>();
    parameters->addParam(PveInitializeStrategy::PVE_INITIALIZATION_STRATEGY,
                         Ptr<PveInitializeStrategy>(New<BrawlInitializeStrategy>(brawl)));
    _popups.Show(PveTeamSelectController::POPUP_ID, parameters);
    _world.Step(3, 0.1f);
    return *_popups.GetLastPopupOpened()->Get<PveTeamSelectController>();
  }
  void Pick(PveTeamSelectController& screen, const std::string& species) {
    const auto picker = screen.Owner().GetBelow<CreaturePicker>();
    picker->Picked.Raise(PlayerSave::Instance().GetOwnedCreature(species));
    _world.Step();
  }

  std::vector<std::string> _started, _kept;
};

TEST_F(TeamSelectionTest, ThePlayerPicksATeamThatFitsTheBattle) {
  for (const char* species : {"mossback", "briarkin", "emberfin", "puddlefang", "siltskim", "noonhorn"})
    Own(species, 6);
  PveTeamSelectController& screen = Open("mission_meadow_5");
  EXPECT_FALSE(screen.CanStartFight()) << "nobody is in the team";
  SeePopup();
  Pick(screen, "mossback");
  Pick(screen, "briarkin");
  Pick(screen, "briarkin");
  EXPECT_EQ(screen.GetTeam(), (std::vector<std::string>{"mossback", "briarkin", "", ""}));
  EXPECT_TRUE(screen.CanStartFight());
  Engine::Tap(*screen.Owner()
                   .FindChild("_playerRow")
                   ->GetBelow<TeamSelectIcon>()
                   ->Owner()
                   .FindChild("_removeButton")
                   ->Get<Button>());
  _world.Step();
  EXPECT_EQ(screen.GetTeam(), (std::vector<std::string>{"", "briarkin", "", ""}));
  Pick(screen, "emberfin");
  EXPECT_EQ(screen.GetTeam().front(), "emberfin") << "the place that became free is filled";
  Tap("_startButton");
  EXPECT_EQ(_started, (std::vector<std::string>{"emberfin", "briarkin", "", ""}));
}

// One recommends a class for its first place alone.
TEST_F(TeamSelectionTest, NobodyMovesWhileThePlayerChooses) {
  for (const char* species : {"mossback", "briarkin", "emberfin", "puddlefang", "siltskim", "noonhorn"})
    Own(species, 6);
  PveTeamSelectController& screen = Open("mission_meadow_5");
  const auto places = [&screen] {
    std::map<std::string, Engine::Vector2> all;
    for (const auto& card :
         screen.Owner().GetBelow<CreaturePicker>()->Owner().GetAllBelow<CreaturePickerCard>())
      if (card->GetCreature())
        all[card->GetCreature()->CreatureDataId] = Engine::RectOf(*card).WorldRectangle().Centre();
    return all;
  };
  const auto before = places();
  EXPECT_EQ(before.size(), 6u);
  for (const char* species : {"noonhorn", "mossback", "siltskim"}) Pick(screen, species);
  _world.Step(3, 0.1f);
  SeePopup();
  EXPECT_EQ(places(), before);
}

TEST_F(TeamSelectionTest, NothingLiesOverTheCardsOfThoseWhoHaveAllJoined) {
  Own("mossback", 6);
  PveTeamSelectController& screen = Open("mission_meadow_5");
  Pick(screen, "mossback");
  _world.Step(3, 0.1f);
  SeePopup();
  EXPECT_TRUE(screen.Owner().GetBelow<CreaturePicker>()->FindCard("mossback"));
  EXPECT_EQ(TextOf("_hint"), "");
}

TEST_F(TeamSelectionTest, ATapOnAnOpponentTellsAboutThatOneAndNotAboutThePlayersOwn) {
  PveTeamSelectController& screen = Open("mission_meadow_5");
  const auto opponent = screen.Owner().FindChild("_opponentRow")->GetBelow<TeamSelectIcon>();
  const Ptr<Creature> own = Own(opponent->GetCreature()->CreatureDataId, 21);
  Ptr<Creature> shown;
  EventDelegate::CreatureCardHoldEvent.Add(
      [&shown](const Ptr<Creature>& creature, bool, int32_t) { shown = creature; });
  Engine::Tap(*opponent->Owner().GetBelow<CreatureCard>());
  ASSERT_TRUE(shown);
  EXPECT_NE(shown, own);
  EXPECT_EQ(shown->Level, opponent->GetCreature()->Level);
  EXPECT_GT(shown->Attributes.size(), 0u) << "it has the stat points with which the server lets it fight";
}

TEST_F(TeamSelectionTest, WhoIsLentACreatureIsShownTheNextPlaceWhenHeHesitates) {
  for (const char* species : {"mossback", "briarkin", "zephyrill"}) Own(species, 6);
  PveTeamSelectController& screen = Open("mission_highland_beginner_2", {"zephyrill"});
  const auto places = screen.Owner().FindChild("_playerRow")->GetAllBelow<TeamSelectIcon>();
  ASSERT_EQ(places.size(), 4u);
  EXPECT_TRUE(places[0]->Holds("zephyrill"));
  Pick(screen, "mossback");
  EXPECT_EQ(screen.GetTeam(), (std::vector<std::string>{"", "mossback", "", ""}));
  _world.Step(40, 0.1f);
  EXPECT_FALSE(_world.Find<BobbingArrow>());
  _world.Step(15, 0.1f);
  SeePopup();
  const auto arrow = _world.Find<BobbingArrow>();
  ASSERT_TRUE(arrow);
  EXPECT_EQ(arrow->Owner().Parent(), &places[2]->Owner());
  _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  Engine::Tap(*places[2]);
  EXPECT_EQ(_world.FindAll<ToasterNotification>().size(), 1u) << "he follows it, and reads what to do";
  Tap("_startButton");
  EXPECT_EQ(_kept, (std::vector<std::string>{"zephyrill", "mossback", "", ""})) << "his own one is back";
}

TEST_F(TeamSelectionTest, WhoCouldBeRaisedBeforeABrawlMayFightAsHeIs) {
  Own("mossback", 6)->Dna = 1'000'000;
  PveTeamSelectController& screen = OpenBrawl(New<BrawlEvent>());
  Pick(screen, "mossback");
  ASSERT_TRUE(_popups.IsPopupOpen(PopupTwoActionWithBack::POPUP_ID));
  SeePopup();
  Tap("_secondButton");
  EXPECT_EQ(screen.GetTeam().front(), "mossback");
  for (const char* const species : {"briarkin", "emberfin", "siltskim"}) {
    EXPECT_FALSE(screen.CanStartFight()) << "a brawl takes four";
    Own(species, 6);
    Pick(screen, species);
  }
  EXPECT_TRUE(screen.CanStartFight());
}

TEST_F(TeamSelectionTest, WhomABrawlNamesAndThePlayerHasNotMetIsAQuestion) {
  Own("mossback", 6);
  Own("briarkin", 6);
  const auto named = New<CreatureStaticListDataObject>();
  named->CreatureStaticData = {DataLink<CreatureStaticData>("mossback"),
                               DataLink<CreatureStaticData>("voltquill")};
  const auto brawl = New<BrawlEvent>();
  brawl->CreaturesRule = New<TournamentCreaturesRuleObject>();
  brawl->CreaturesRule->CreatureList = {named};
  PveTeamSelectController& screen = OpenBrawl(brawl);
  const auto picker = screen.Owner().GetBelow<CreaturePicker>();
  EXPECT_TRUE(picker->FindCard("mossback"));
  EXPECT_FALSE(picker->FindCard("briarkin")) << "the brawl doesn't name it";
  const auto unknown = picker->FindCard("voltquill");
  ASSERT_TRUE(unknown);
  SeePopup();
  _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  picker->Picked.Raise(unknown->GetCreature());
  EXPECT_EQ(screen.GetTeam().front(), "");
}

TEST_F(TeamSelectionTest, TheRowsOfABrawlSayWhatTheyGive) {
  const auto perk = New<BrawlPosPassiveDataObject>();
  perk->Passives = {DataLink<PassiveStaticData>("passive_front_row_guard")};
  perk->Positions = {0, 1};
  const auto brawl = New<BrawlEvent>();
  brawl->BrawlData = New<BrawlDataObject>();
  brawl->BrawlData->BrawlPosPassives = {perk};
  const auto rows = OpenBrawl(brawl).Owner().GetAllBelow<BrawlPerkView>();
  ASSERT_EQ(rows.size(), 2u);
  const auto explain = [&](const BrawlPerkView& row) {
    Engine::Tap(row);
    _world.Step();
    return Orvex::FindObject(_world.Find<Tooltip>()->Owner(), "_description")->Get<Text>()->GetText();
  };
  EXPECT_THAT(explain(*rows[0]), testing::HasSubstr(Localize(perk->GetFirstPerkPassive()->Name)));
  SeePopup();
  EXPECT_EQ(explain(*rows[1]), Localize("IDS_EMPTY_PERK_SLOT_2"));
}

TEST_F(TeamSelectionTest, AWholeTeamStandsBeforeItsOpponents) {
  const std::vector<std::string> team = {"mossback", "briarkin", "emberfin", "puddlefang"};
  for (const std::string& species : team) Own(species, 6);
  PveTeamSelectController& screen = Open("mission_meadow_5", team);
  SeePopup();
  const auto figures = screen.Owner().GetBelow<TeamStage>()->Owner().GetAllBelow<FigureView>();
  const auto seen = std::ranges::count_if(figures, [](const auto& one) { return one->Owner().IsActive(); });
  EXPECT_GT(seen, std::ssize(team));
}

TEST_F(TeamSelectionTest, TheCreaturesStayAsThePlayerHasSortedThem) {
  Own("mossback", 6);
  const auto sorting = [this] {
    return Open("mission_meadow_5").Owner().GetBelow<CreaturePicker>()->Sorting();
  };
  EXPECT_EQ(sorting(), RosterSortingType::Default);
  EventDelegate::FireSortingMethodChanged(RosterSortingType::Name);
  _popups.CloseAllPopup();
  EXPECT_EQ(sorting(), RosterSortingType::Name);
}

TEST_F(TeamSelectionTest, TheLastTeamReturnsAsFarAsItStillFits) {
  Own("mossback", 6);
  const PveTeamSelectController& screen = Open("mission_meadow_5", {"briarkin", "mossback", "mossback"});
  EXPECT_EQ(screen.GetTeam(), (std::vector<std::string>{"", "mossback", "", ""}));
}

// Of four places, the second mission has three.
TEST_F(TeamSelectionTest, WhoLooksAtAMissionChangesNoTeam) {
  const std::vector<std::string> team = {"mossback", "briarkin", "emberfin", "puddlefang"};
  for (const std::string& species : team) Own(species, 6);
  Own("auroryx", 6)->UnassignedPoints = 1;
  PlayerSave::Instance().Get<CampaignProgression>().PlayerSavedTeam = team;
  const auto look = [this](const char* mission) {
    StartCampaignMission(mission);
    _world.Step(3, 0.1f);
    const auto screen = _popups.GetLastPopupOpened()->Get<PveTeamSelectController>();
    const std::vector<std::string> seen = screen->GetTeam();
    const auto first = screen->Owner().FindChild("_playerRow")->GetBelow<TeamSelectIcon>();
    Engine::Tap(*first->Owner().FindChild("_removeButton")->Get<Button>());
    Pick(*screen, "auroryx");
    EXPECT_TRUE(_popups.IsPopupOpen(PopupTwoActionWithBack::POPUP_ID)) << "it could be raised";
    Tap("_secondButton");
    Tap("_closeButton");
    return seen;
  };
  EXPECT_EQ(look("mission_meadow_2").size(), 3u);
  EXPECT_EQ(look("mission_meadow_5"), team);
}

TEST_F(TeamSelectionTest, WhoLooksAtHisCollectionMeanwhileFindsHisChoiceButChangesNoTeam) {
  const std::vector<std::string> team = {"mossback", "briarkin", "emberfin", "puddlefang"};
  for (const std::string& species : team) Own(species, 6);
  Own("auroryx", 6)->UnassignedPoints = 1;
  PlayerSave::Instance().Get<CampaignProgression>().PlayerSavedTeam = team;
  const auto open = [this](const char* mission = "mission_meadow_5") {
    StartCampaignMission(mission);
    _world.Step(3, 0.1f);
    return _popups.GetLastPopupOpened()->Get<PveTeamSelectController>();
  };
  const auto screen = open();
  Engine::Tap(*screen->Owner()
                   .FindChild("_playerRow")
                   ->GetBelow<TeamSelectIcon>()
                   ->Owner()
                   .FindChild("_removeButton")
                   ->Get<Button>());
  Pick(*screen, "auroryx");
  const auto leave = [this] {
    _popups.CloseAllPopup();
    _world.Step(5, 0.1f);
  };
  leave();
  for (const char* const other : {"mission_meadow_6", "mission_meadow_beginner_5"}) {
    EXPECT_EQ(open(other)->GetTeam(), team) << "he had chosen them for another mission";
    Tap("_closeButton");
  }
  EXPECT_EQ(open()->GetTeam(), (std::vector<std::string>{"", "briarkin", "emberfin", "puddlefang"}));
  Pick(*_popups.GetLastPopupOpened()->Get<PveTeamSelectController>(), "auroryx");
  Tap("_secondButton");
  leave();
  const std::vector<std::string> chosen = {"auroryx", "briarkin", "emberfin", "puddlefang"};
  EXPECT_EQ(open()->GetTeam(), chosen) << "he had added it as it is";
  Tap("_closeButton");
  EXPECT_EQ(open()->GetTeam(), chosen) << "he had closed it to see the goals";
  leave();
  Open("mission_meadow_6", team);
  Tap("_startButton");
  leave();
  EXPECT_EQ(open()->GetTeam(), team) << "he has fought since";
}

// Epic creatures begin above the level that this mission allows.
TEST_F(TeamSelectionTest, WhoMayNoLongerComeAlongIsNamed) {
  Own("mossback", 6);
  const auto epic = Own("anvilmaw", 12);
  const PveTeamSelectController& screen = Open("mission_meadow_7", {"anvilmaw", "mossback"});
  EXPECT_EQ(screen.GetTeam(), (std::vector<std::string>{"", "mossback", "", ""}));
  SeePopup();
  const std::string rules = screen.Owner().GetBelow<RestrictionsViewer>()->Sibling<Text>().GetText();
  EXPECT_THAT(rules, testing::HasSubstr("level 10"));
  EXPECT_THAT(rules, testing::HasSubstr(Localize(epic->Data->LocalizedKeyName)));
  Tap("_startButton");
  EXPECT_EQ(_started, (std::vector<std::string>{"", "mossback", "", ""}));
  EXPECT_EQ(_kept, (std::vector<std::string>{"anvilmaw", "mossback", "", ""}))
      << "he is back in the next battle";
}

TEST_F(TeamSelectionTest, WhoseMilestonesCountLessInAPlaceIsToldSo) {
  Own("auroryx", 30)->MilestoneLevel = 3;
  const auto place = New<TeamSelectSlotData>();
  const auto isTold = [this, place](const char* mission) {
    DataLink<CampaignMissionData>(mission).Get()->BattleData.Get()->PlayerSlots = {place};
    Pick(Open(mission), "auroryx");
    const bool isOpen = _popups.IsPopupOpen(PopupOmegaRarityFlooring::POPUP_ID);
    _popups.CloseAllPopup();
    _world.Step(5, 0.1f);
    return isOpen;
  };
  EXPECT_FALSE(isTold("mission_meadow_5")) << "anybody may stand there";
  const auto omegas = New<RarityConstraintData>();
  omegas->RarityValues = {DataLink<RarityStaticData>("omega")};
  place->Constraints = {omegas};
  EXPECT_TRUE(isTold("mission_meadow_6"));
}

TEST_F(TeamSelectionTest, ASlotJudgesCreatures) {
  const auto level = New<LevelConstraint>();
  level->Level = 5;
  level->Operator = ConstraintOperator::GreaterOrEqual;
  const SlotValidator slot({level});
  const auto low = slot.GetCreatureValidity(Own("mossback", 4), WrongLevel::IsValid);
  EXPECT_TRUE(low.IsCreatureValid && !low.IsLevelValid) << "it could be raised";
  EXPECT_FALSE(slot.GetCreatureValidity(Own("mossback", 4), WrongLevel::IsInvalid).IsCreatureValid);
  EXPECT_TRUE(slot.GetCreatureValidity(Own("briarkin", 5), WrongLevel::IsInvalid).IsLevelValid);
  const auto stranger = New<Creature>();
  stranger->CreatureDataId = "emberfin";
  stranger->Level = 9;
  stranger->Initialize();
  EXPECT_FALSE(slot.GetCreatureValidity(stranger, WrongLevel::IsInvalid).IsLevelValid) << "not the player's";
  EXPECT_TRUE(slot.HasSameConstraintAs(SlotValidator({New<LevelConstraint>(*level)})));
  EXPECT_FALSE(slot.HasSameConstraintAs(SlotValidator()));
}

TEST_F(TeamSelectionTest, TheBattleIsExplained) {
  Own("mossback", 6);
  PveTeamSelectController& screen = Open("mission_meadow_5");
  Engine::Tap(*screen.Owner().FindChild("_infoButton")->Get<Button>());
  ASSERT_TRUE(_popups.IsPopupOpen(PopupPveInfo::POPUP_ID));
  SeePopup();
}

TEST(RestrictionSlotTest, PlacesThatAskForTheSameAreNamedTogether) {
  const SlotValidator none, some({New<LevelConstraint>()});
  const auto groups = RestrictionSlot::Merge({some, none, some, none});
  ASSERT_EQ(groups.size(), 2u);
  EXPECT_EQ(groups[0].Indexes, (std::vector{0, 2}));
  EXPECT_EQ(groups[1].Indexes, (std::vector{1, 3}));
}

}  // namespace Zal
