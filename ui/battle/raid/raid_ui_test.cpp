#include "base/values/units_of_time.h"
#include "battle/match/match_fixture.h"
#include "battle/model/ability_result.h"
#include "commands/framework/fake_session.h"
#include "core/util/localize.h"
#include "engine/interface/tap.h"
#include "engine/tasks/repeat_until.h"
#include "events/battle_hud_events.h"
#include "session/time/network_timer.h"
#include "ui/battle/battle_ui_controller.h"
#include "ui/battle/raid/battle_raid_top_bar_controller.h"
#include "ui/battle/raid/raid_vote_controller.h"

namespace Zal {
namespace {

class RaidUiTest : public MatchFixture {
 protected:
  RaidUiTest() {
    _match.Settings.GameMode = GameMode::Raid;
    UnitOf(2).IsBoss = true;
    _world.AddObject("Camera").Add<Engine::Camera>().Owner().Tag = Engine::Camera::MAIN_TAG;
    Engine::Instantiate(Engine::Template<BattleUiController>());
    const auto started = New<Parameters>();
    started->addParam(MatchUpdateParameters::START_TIME, 1000);
    EventDelegate::OnMatchStarted(started);
    _world.Step(20, 0.02f);
    EventDelegate::FireAddUnitToBoardTogetherStart();
    Answer({});
  }
  // Of who voted so far.
  void Answer(const std::map<int64_t, bool>& votes) {
    const auto answer = New<GetVoteInProgress_Response>();
    answer->Result = votes.empty() ? CommandResults::VOTE_NOT_ALLOWED : CommandResults::OK;
    answer->Vote = New<VoteData>();
    for (const auto& [account, isFor] : votes) answer->Vote->VoteList[std::to_string(account)] = isFor;
    answer->Vote->VoteCountNeeded = 3;
    answer->Vote->EndVoteTimestamp = NetworkTimer::GetServerTime() + Orvex::MS_PER_MINUTE;
    EventDelegate::FireVoteInProgressResultEvent(answer);
    _world.Step(3);
  }
  Engine::Button& ButtonOf(std::string_view name) {
    return *Orvex::FindObject(_world.Find<RaidVoteController>()->Owner(), name)->Get<Engine::Button>();
  }

  // Its template is loaded first.
  Engine::SceneObject& TopBar() {
    const auto find = [this] { return _world.Find<BattleRaidTopBarController>(); };
    EXPECT_TRUE(Engine::RepeatUntil([&] { return bool(find()); }, [this] { _world.Step(1, 0.02f); }));
    return find()->Owner();
  }

  // What the server hears of a tap.
  bool VoteWith(std::string_view button) {
    const FakeSession session(_world);
    Engine::Tap(ButtonOf(button));
    const bool isFor = session.Server->Latest<SubmitVote_Request>().PlayerVote;
    session.Server->Answer(nullptr);
    return isFor;
  }
};

TEST_F(RaidUiTest, ABossLosesHealthInTheNumbersOfItsMode) {
  auto& texts = _world.Find<BattleUiController>()->Owner().AddChild("Boss").Add<DamageTextController>();
  texts.SetUnit(&UnitOf(2));
  EXPECT_TRUE(Engine::RepeatUntil(
      [&] {
        EventDelegate::FireGenerateDamageText(20, 2, false, false);
        return std::ranges::any_of(texts.Owner().GetAllBelow<DamageTextComponent>(),
                                   [](const auto& text) { return text->Scale != 1; });
      },
      [this] { _world.Step(1, 0.5f); }));
}

TEST_F(RaidUiTest, WhatABossLosesIsSeenWhereHeStands) {
  const Engine::SceneObject& bar = TopBar();
  const auto placeWithBossAt = [&](float x) {
    UnitOf(2).Owner().LocalPosition = {x, 0, 20};
    _world.Step(2);
    return bar.GetBelow<DamageTextController>()->Owner().Position().X;
  };
  EXPECT_LT(placeWithBossAt(-2), placeWithBossAt(2));
}

TEST_F(RaidUiTest, WhoHasCaughtUpSeesInWhichRoundTheBossIs) {
  UnitOf(2).IsBoss = false;
  const auto boss = Descriptor(5, OPPONENT);
  boss->CreatureId = "noonhorn_boss";
  AddUnits({boss});
  UnitOf(5).IsBoss = true;
  UnitOf(5).State = UnitState::ON_BOARD;
  Engine::SceneObject& bar = TopBar();
  const auto colourOf = [&bar](std::string_view mark) {
    return Orvex::FindObject(bar, mark)->Get<Engine::GradientImage>()->Colour;
  };
  _world.Step(2);
  const Engine::Colour present = colourOf("_rounds 1");
  UnitOf(5).CurrentRound = 1;
  EventDelegate::FireFinishedCatchingUpEvent();
  EXPECT_EQ(colourOf("_rounds 2"), present);
  EXPECT_NE(colourOf("_rounds 1"), present);
}

TEST_F(RaidUiTest, ThePlayersNameCoversNobodysLife) {
  _match.SetAccountsIdInTheMatch({{ME, 77}, {OPPONENT}});
  UnitOf(3).State = UnitState::ON_BOARD;
  UnitOf(3).Owner().LocalPosition = {0, 0, 20};
  UnitOf(1).Owner().LocalPosition = {0, -0.2f, 20};
  _world.Step(2);
  EventDelegate::FireShowActiveBanner(UnitOf(1).PlayerSeatId, BannerAction::Ability, 1);
  _world.Step(2);
  const auto areaOf = [this](int32_t unitId, std::string_view part) {
    for (const auto& bar : _world.FindAll<HealthBar>())
      if (bar->Unit()->Id == unitId)
        return Engine::RectOf(*Orvex::FindObject(bar->Owner(), part)).WorldRectangle();
    return Engine::Rectangle();
  };
  const Engine::Rectangle name = areaOf(1, "_playerNameBanner"), life = areaOf(3, "_track");
  EXPECT_LE(name.Y + name.Height, life.Y);
}

TEST_F(RaidUiTest, WhoWantsToGiveUpAsksTheOthers) {
  EnglishPictures::Save(_world, "Boss");
  Engine::Tap(ButtonOf("_surrenderButton"));
  _world.Step(2);
  EnglishPictures::Save(_world, "GiveUp");
  OpenPanel::GoBack();
  EXPECT_EQ(Engine::WhatBlocksTap(ButtonOf("_surrenderButton")), "") << "the back button takes it back";
  Engine::Tap(ButtonOf("_surrenderButton"));
  _world.Step(2);
  EXPECT_TRUE(VoteWith("_startVoteButton"));
  Answer({{ME, true}});
  EnglishPictures::Save(_world, "Waiting");
  EXPECT_NE(Engine::WhatBlocksTap(ButtonOf("ButtonVoteNo")), "");
}

TEST_F(RaidUiTest, AVoteWithoutMajorityEndsAndTheBattleGoesOn) {
  Answer({{77, true}});
  EnglishPictures::Save(_world, "Question");
  EXPECT_FALSE(VoteWith("ButtonVoteNo"));
  Answer({{77, true}, {78, false}, {ME, false}});
  EnglishPictures::Save(_world, "NoMajority");
  EXPECT_NE(Engine::WhatBlocksTap(ButtonOf("_surrenderButton")), "");
  _world.Step(50, 0.1f);
  EXPECT_EQ(Engine::WhatBlocksTap(ButtonOf("_surrenderButton")), "");
}

TEST_F(RaidUiTest, WhoHasFallenSeesThatHisAlliesFightOn) {
  const auto text = [this](std::string_view name) {
    return Orvex::FindObject(_world.Find<BattleUiController>()->Owner(), name)
        ->GetBelow<Engine::Text>()
        ->GetText();
  };
  EXPECT_EQ(text("_deathBanner"), "");
  UnitOf(1).CurrentHp = UnitOf(3).CurrentHp = 0;
  const auto fallen = New<AbilityResult>();
  fallen->AbilityResultStatus = AbilityResult::DEAD;
  fallen->Attacker = Descriptor(1, ME);
  EventDelegate::FireIntendedWaitEndEvent(fallen);
  _world.Step(5, 0.05f);
  EnglishPictures::Save(_world, "FellBeforeItsTurn");
  EXPECT_THAT(text("_ability"), testing::HasSubstr(Localize("IDS_BATTLE_FELL_BEFORE")));
  EventDelegate::OnIntendedPhaseChanged.Raise(MatchPhase::Unknown, MatchPhase::ActionChoice);
  _world.Step(3);
  EnglishPictures::Save(_world, "Fallen");
  EXPECT_THAT(text("_deathBanner"), testing::HasSubstr(Localize("IDS_BATTLE_OUT")));
}

}  // namespace
}  // namespace Zal
