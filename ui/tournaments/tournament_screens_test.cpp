#include "commands/framework/fake_session.h"
#include "commands/tournaments/tournament_events.h"
#include "commands/tournaments/tournament_messages.h"
#include "commands/tournaments/tournament_save.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/game_mode.h"
#include "data/records/settings/game_mode_static_data.h"
#include "engine/tasks/repeat_until.h"
#include "events/battle_tab_events.h"
#include "events/collection_events.h"
#include "features/live_events/fake_live_events.h"
#include "features/tournaments/season_end_parameters.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/game_answers.h"
#include "ui/popups/announcements/popup_omega_rarity_flooring.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/tournaments/popup_edit_team.h"
#include "ui/tournaments/popup_event_reward_list.h"
#include "ui/tournaments/popup_season_reward_cap.h"
#include "ui/tournaments/popup_tournament_detail.h"
#include "ui/tournaments/popup_tournament_list.h"
#include "ui/tournaments/reward_tier.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;

class TournamentScreensTest : public GamePopupFixture {
 protected:
  TournamentScreensTest() {
    _cup->Settings.Type = TournamentType::SpecialEvent;
    _cup->Settings.TournamentTitle = "IDS_TOURNAMENT_COMMON_GROUND";
    _cup->Settings.TournamentDescription = "IDS_TOURNAMENT_COMMON_GROUND_DESC";
    _cup->EndDeltaTime = 72;
    _cup->TournamentData = DataLink<TournamentData>("tournament_common_ground");
    _events.Fetch();
    PlayerSave::Instance().AddUnlockFeature("Tournament", 1);
  }
  static void Own(std::initializer_list<const char*> all) {
    for (const char* species : all) {
      const auto creature = New<Creature>();
      creature->CreatureDataId = species;
      creature->Level = 10;
      creature->Initialize();
      PlayerSave::Instance().AddCreature(creature);
    }
  }
  void Enter(int64_t score, int64_t rank) {
    TournamentProgression& own = PlayerSave::Instance().Get<TournamentSave>().Progressions["cup"];
    own.Score = score;
    own.FinalRank = rank;
    own.BattleCount = 1;
  }

  FakeLiveEvents _events{_world};
  const Ptr<TournamentEvent> _cup = _events.Add<TournamentEvent>("cup", {-1, 100});
  TournamentEventManager& _manager = _world.AddObject("Tournaments").Add<TournamentEventManager>();
};

TEST_F(TournamentScreensTest, ThePlayerSeesWhatATournamentAsksAndGives) {
  Own({"mossback", "briarkin", "emberfin", "puddlefang", "siltskim", "noonhorn", "fenhorn", "rootram"});
  PopupTournamentListController::Open();
  SeePopup();
  Tap("_openButton");
  SeePopup();
  EXPECT_FALSE(TextOf("_errorMessage").empty()) << "the team is too small";
  const auto isKept = [] {
    const PlayerSave& save = PlayerSave::Instance();
    return save.IsCreatureInAnyBlockSanctuaryDeck(*save.GetOwnedCreature("mossback"));
  };
  EXPECT_FALSE(isKept()) << "he only looks";
  const size_t size = TournamentTeam(*_cup).GetCreatures().size();
  Answer<&RunningGame::IsInSanctuary>([](const std::string& species) { return species == "mossback"; });
  EXPECT_EQ(TournamentTeam(*_cup).GetCreatures().size(), size - 1) << "who is away can't take part";
  Tap("_rulesDescriptionButton");
  SeePopup();
  Tap("_closeButton");
  Tap("_rewardListButton");
  SeePopup();
  Tap("_closeButton");
  Enter(20, 3);
  EXPECT_TRUE(isKept());
  EventDelegate::FireTournamentLoaded();
  SeePopup();
  EXPECT_THAT(TextOf("_standing"), testing::HasSubstr("20"));
}

TEST_F(TournamentScreensTest, WhereAllFightAtOneLevelTheTeamIsPickedByIt) {
  Own({"mossback", "briarkin"});
  PlayerSave::Instance().GetCreatureDeck(CreatureDeckContextId::TOURNAMENT, _cup->TrackingId)->CreatureList =
      {"mossback"};
  ASSERT_TRUE(_cup->GetLevelRestriction());
  const int32_t level =
      DataManager::Instance().GetGameModeStaticData(GameMode::Tournament)->CreatureLevelAdjustment;
  ASSERT_NE(level, 10) << "the player's own";
  PopupEditTeam::OpenFor(_cup);
  SeePopup();
  size_t cards = 0;
  for (const auto& card : _popups.GetLastPopupOpened()->GetAllBelow<CreaturePickerCard>()) {
    if (!card->Owner().IsActive() || !card->GetCreature()) continue;
    cards++;
    EXPECT_EQ(card->GetCreature()->Level, level);
  }
  EXPECT_EQ(cards, 2u) << "the one in the team, and the one who could join";
}

TEST_F(TournamentScreensTest, WhomARuleKeepsOutOfTheTeamShowsItsPicture) {
  Own({"briarkin", "puddlefang"});
  PlayerSave::Instance().GetCreatureDeck(CreatureDeckContextId::TOURNAMENT, _cup->TrackingId)->CreatureList =
      {"briarkin"};
  const auto oneCommon = New<BalanceTeamRestrictionDataObject>();
  oneCommon->Rarity = DataLink<RarityStaticData>("common");
  oneCommon->NbOfCreaturesAllowed = 1;
  _cup->TournamentBalanceTeamRuleObject = New<TournamentBalanceTeamRuleObject>();
  _cup->TournamentBalanceTeamRuleObject->BalanceTeamRestrictions = {oneCommon};
  PopupEditTeam::OpenFor(_cup);
  SeePopup();
  const auto hasPicture = [this] {
    const auto card = _popups.GetLastPopupOpened()->GetBelow<CreaturePicker>()->FindCard("puddlefang");
    return card && card->Card().TeamRuleIcon->Owner().IsActive();
  };
  EXPECT_TRUE(Engine::RepeatUntil(hasPicture, [this] { _world.Step(); })) << "the only place is taken";
  _popups.GetLastPopupOpened()->GetAllBelow<CreatureSlot>().front()->OnTapped();
  EXPECT_FALSE(hasPicture()) << "it would become free";
}

TEST_F(TournamentScreensTest, TheTeamEditorKeepsTheOrderThatWasChosenLast) {
  Own({"briarkin", "puddlefang"});
  const auto open = [this] {
    PopupEditTeam::OpenFor(_cup);
    SeePopup();
    _world.Step(5, 0.1f);
    return _popups.GetLastPopupOpened()->GetBelow<CreaturePicker>();
  };
  EXPECT_EQ(open()->Sorting(), RosterSortingType::Default);
  EventDelegate::FireSortingMethodChanged(RosterSortingType::Attack);
  Tap("_closeButton");
  _world.Step(5, 0.1f);
  EXPECT_EQ(open()->Sorting(), RosterSortingType::Attack);
}

TEST_F(TournamentScreensTest, ALinkLeadsToTheTournamentThatRunsAndFromThereToAll) {
  Own({"mossback", "briarkin", "emberfin", "puddlefang", "siltskim", "noonhorn", "fenhorn", "rootram"});
  PlayerSave::Instance().AddUnlockFeature("Pvp", 1);
  PlayerSave::Instance().GetCreatureDeck(CreatureDeckContextId::PVP)->CreatureList = {
      "mossback", "briarkin", "emberfin", "puddlefang", "siltskim", "noonhorn", "fenhorn", "rootram"};
  // Another one ends first.
  const auto other = _events.Add<TournamentEvent>("other", {-1, 50});
  other->Settings = _cup->Settings;
  other->Settings.TournamentTitle = "IDS_TOURNAMENT_BALANCED";
  other->EndDeltaTime = 20;
  _events.Fetch();
  PopupTournamentDetail::GoToRunning();
  SeePopup();
  EXPECT_EQ(TextOf("_title"), Localize("IDS_TOURNAMENT_BALANCED"));
  _popups.CloseAllPopup();
  PopupTournamentDetail::GoToRunning(_cup->TournamentData);
  SeePopup();
  EXPECT_EQ(TextOf("_title"), Localize("IDS_TOURNAMENT_COMMON_GROUND")) << "which the link means";
  Tap("_closeButton");
  _world.Step(5, 0.1f);
  EXPECT_TRUE(_popups.IsPopupOpen(PopupTournamentListController::POPUP_ID));
}

TEST_F(TournamentScreensTest, WhoseMilestonesCountLessIsToldSo) {
  Own({"auroryx"});
  PlayerSave& save = PlayerSave::Instance();
  save.GetCreatureDeck(CreatureDeckContextId::TOURNAMENT, _cup->TrackingId)->CreatureList = {"auroryx"};
  const auto isTold = [this](int32_t milestones) {
    PlayerSave::Instance().GetOwnedCreature("auroryx")->MilestoneLevel = milestones;
    PopupTournamentListController::Open();
    SeePopup();
    Tap("_openButton");
    _world.Step(3, 0.1f);
    const bool isOpen = _popups.IsPopupOpen(PopupOmegaRarityFlooring::POPUP_ID);
    _popups.CloseAllPopup();
    _world.Step(5, 0.1f);
    return isOpen;
  };
  EXPECT_FALSE(isTold(-1)) << "it has none yet";
  EXPECT_TRUE(isTold(3));
}

// He was away when the event ended, and has had it as a missed reward.
TEST_F(TournamentScreensTest, WhoHasHadThePrizeAlreadyReadsSo) {
  const FakeSession session(_world);
  _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  Enter(500, 1);
  PlayerSave::Instance().Get<TournamentSave>().Progressions["cup"].HighScore = 500;
  _events.Pass(80);
  PopupTournamentDetail::OpenFor(_cup);
  Tap("_startButton");
  const auto refusal = New<EndTournament_Response>();
  refusal->Ok = true;
  refusal->Result = CommandResults::REWARD_ALREADY_COLLECTED;
  session.Server->Answer(refusal);
  _world.Step(5, 0.1f);
  const auto told = _world.FindAll<ToasterNotification>();
  ASSERT_EQ(told.size(), 1u);
  EXPECT_EQ(told[0]->Owner().GetBelow<Engine::Text>()->GetText(), Localize("IDS_RESULT_REWARDS_COLLECTED"));
  EXPECT_TRUE(_cup->HasCollectedReward());
}

TEST_F(TournamentScreensTest, WhoEndsASeasonInTheEliteArenaHasItsPrizesToo) {
  _cup->Settings.Type = TournamentType::Seasonal;
  _cup->TournamentData = DataLink<TournamentData>("season");
  const auto shownPrizes = [this](int64_t trophies, int64_t rank) {
    Enter(trophies, rank);
    const auto parameters = New<Parameters>();
    parameters->addParam(SeasonEndParameters::TOURNAMENT_ID, "cup");
    parameters->addParam(SeasonEndParameters::RANK, rank);
    _popups.Show(PopupSeasonRewardCap::POPUP_ID, parameters);
    SeePopup();
    size_t count = 0;
    for (const auto& cell : _popups.GetLastPopupOpened()->GetAllBelow<RewardListCell>())
      count += cell->Owner().IsActive();
    _popups.Close(PopupSeasonRewardCap::POPUP_ID);
    _world.Step(5, 0.1f);
    return count;
  };
  EXPECT_EQ(shownPrizes(400, 900), 1u);
  EXPECT_EQ(shownPrizes(3600, 40), 2u);
  EXPECT_EQ(shownPrizes(400, 0), 0u) << "he hasn't fought";
}

TEST_F(TournamentScreensTest, TheScoreThatPaysPicksThePrizesOfTheEliteArenaToo) {
  _cup->Settings.Type = TournamentType::Seasonal;
  _cup->TournamentData = DataLink<TournamentData>("season");
  const int64_t top = _cup->GetTournamentData()->GetEliteArenaPrizeBrackets()->GetPrizeBrackets()[0]->Score;
  PlayerSave::Instance().Get<TournamentSave>().Progressions["cup"].HighScore = top + 500;
  const auto tier = [this](int64_t trophies) {
    Enter(trophies, 40);
    return GetEliteRewardTier(*_cup, 40);
  };
  _cup->GetTournamentData()->GetEliteArenaPrizeBrackets()->GetPrizeBrackets()[0]->Score = top + 300;
  for (const bool paysBest : {true, false}) {
    _cup->Settings.UseHighScoreForRewards = paysBest;
    EXPECT_EQ(tier(top), paysBest ? 0 : 1);
    EXPECT_EQ(tier(top - 1), -1) << "he has fallen out of that arena";
  }
}

TEST_F(TournamentScreensTest, ThePrizesOfTheEliteArenaHaveATabWhereThereAreAny) {
  const auto seenCells = [this] {
    size_t count = 0;
    for (const auto& cell : _popups.GetLastPopupOpened()->GetAllBelow<RewardListCell>())
      count += cell->Owner().IsActive();
    return count;
  };
  const auto hasTabs = [this] {
    for (const auto& toggle : _popups.GetLastPopupOpened()->GetAllBelow<Engine::Toggle>())
      if (toggle->Owner().IsActive()) return true;
    return false;
  };
  PopupEventRewardList::OpenFor(_cup);
  SeePopup();
  EXPECT_FALSE(hasTabs()) << "it isn't a season";
  Tap("_closeButton");

  _cup->Settings.Type = TournamentType::Seasonal;
  _cup->TournamentData = DataLink<TournamentData>("season");
  Enter(3600, 40);
  PopupEventRewardList::OpenFor(_cup);
  SeePopup();
  EXPECT_TRUE(hasTabs());
  EXPECT_EQ(seenCells(), _cup->GetTournamentData()->GetPrizeBrackets()->GetPrizeBrackets().size());
  Engine::Tap(_popups.GetLastPopupOpened()->GetAllBelow<Engine::Toggle>().back());
  SeePopup();
  EXPECT_EQ(seenCells(), _cup->GetTournamentData()->GetEliteArenaPrizeBrackets()->GetPrizeBrackets().size());
}

}  // namespace Zal
