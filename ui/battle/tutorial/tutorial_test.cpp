#include "battle/match/match_fixture.h"
#include "battle/model/match_ended.h"
#include "core/util/localize.h"
#include "data/framework/link.h"
#include "engine/interface/tap.h"
#include "events/battle_choice_events.h"
#include "events/battle_result_events.h"
#include "events/battle_tutorial_events.h"
#include "events/health_bar_events.h"
#include "features/narrative/popup_campaign_dialog.h"
#include "features/tutorials/dialogs/popup_tutorial_dialog.h"
#include "session/player/game_answers.h"
#include "ui/battle/battle_ui_controller.h"
#include "ui/battle/tutorial/tutorial_battle_controller.h"
#include "ui/battle/tutorial/tutorial_battle_end.h"

namespace Zal {
namespace {

class TutorialBattleTest : public MatchFixture {
 protected:
  using Action = TutorialBattleActionId;
  using Element = TutorialBattleInteractibleId;

  TutorialBattleTest() {
    _match.Settings.GameMode = GameMode::Battle_Tuto;
    _match.PVEBattleData = DataLink<PVEBattleData>("meadow_1").Get();
    _world.AddObject("Camera").Add<Engine::Camera>().Owner().Tag = Engine::Camera::MAIN_TAG;
  }

  // Up to the player's first choice.
  void Begin() {
    _ui = Engine::Instantiate(Engine::Template<BattleUiController>());
    const auto started = New<Parameters>();
    started->addParam(MatchUpdateParameters::START_TIME, 1000);
    EventDelegate::OnMatchStarted(started);
    _world.Step(5);
    EventDelegate::OnIntendedPhaseChanged.Raise(MatchPhase::Intro, MatchPhase::PreActionChoice);
    EventDelegate::OnIntendedPhaseChanged.Raise(MatchPhase::PreActionChoice, MatchPhase::ActionChoice);
    _world.Step(20, 0.05f);
  }
  // With this step only.
  void BeginWith(Action action, Element element, bool isAllElseBlocked, bool isAnythingSaid = true) {
    DataLink<TutorialBattleData>("tutorial_duel").Get()->TutorialBattleSteps = {
        DataLink<TutorialBattleStepData>("tutorial_duel_first_attack")};
    TutorialBattleStepData& step = *DataLink<TutorialBattleStepData>("tutorial_duel_first_attack").Get();
    step.ActionId = action;
    step.InteractibleId = element;
    step.DisableUiInputs = isAllElseBlocked;
    if (!isAnythingSaid) step.Dialogs.clear();
    Begin();
    _world.Step(60, 0.05f);
  }
  // The player's creature has just used these abilities.
  void LetRest(const std::vector<int32_t>& abilities) {
    for (const int32_t ability : abilities) {
      auto& cooldown = *UnitOf(1).AbilityCooldowns.emplace_back(New<AbilityCooldownKeyValue>());
      cooldown.AbilityId = ability;
      cooldown.Cooldown = 2;
    }
    EventDelegate::FireAbilitySlotRefreshCheckEvent();
    _world.Step(2);
  }
  // The first ability, the second one, and the swap button.
  std::string WhatIsFree() {
    const auto slots = _ui->Owner().GetAllBelow<AbilitySlotController>();
    const auto& swap = *Orvex::FindObject(_ui->Owner(), "_swapButton")->Get<Engine::Button>();
    std::string free;
    if (Engine::WhatBlocksTap(*slots[0]).empty()) free += "1";
    if (Engine::WhatBlocksTap(*slots[1]).empty()) free += "2";
    if (Engine::WhatBlocksTap(swap).empty()) free += "S";
    return free;
  }
  bool IsShown(std::string_view part) {
    return Orvex::FindObject(_world.Find<TutorialBattleController>()->Owner(), part)->IsActive();
  }
  Action Awaited() { return _world.Find<TutorialBattleController>()->GetCurrentBattleActionId(); }

  Engine::Ref<BattleUiController> _ui;
};

TEST_F(TutorialBattleTest, ItLeadsThePlayerToHisAbility) {
  ASSERT_TRUE(_match.PVEBattleData->GetTutoBattleData());
  Begin();
  EnglishPictures::Save(_world, "Tutorial");
  const auto tutorial = _world.Find<TutorialBattleController>();
  ASSERT_TRUE(tutorial);
  ASSERT_TRUE(_popups.IsPopupOpen(PopupCampaignDialog::POPUP_ID));
  Engine::Tap(*Orvex::FindObject(*_popups.GetLastPopupOpened(), "_continueButton")->Get<Engine::Button>());
  _world.Step(20, 0.05f);
  EnglishPictures::Save(_world, "TutorialAttack");
  EXPECT_EQ(tutorial->GetCurrentBattleActionId(), TutorialBattleActionId::AbilitySelected);
  const auto slots = _ui->Owner().GetAllBelow<AbilitySlotController>();
  ASSERT_GE(slots.size(), 2u);
  EXPECT_EQ(Engine::WhatBlocksTap(*slots[0]), "");
  EXPECT_NE(Engine::WhatBlocksTap(*slots[1]), "") << "the tutorial is about the first one";

  Engine::Tap(*slots[0]);
  EventDelegate::FireBattleTriggerTutorial();  // the server has accepted it
  _world.Step(2);
  EXPECT_EQ(tutorial->GetCurrentBattleActionId(), TutorialBattleActionId::Done);
  EXPECT_FALSE(Orvex::FindObject(tutorial->Owner(), "_dialog")->IsActive());
}

TEST_F(TutorialBattleTest, WhoClosesWhatIsToBeReadGoesOnAllTheSame) {
  Begin();
  ASSERT_TRUE(_popups.IsPopupOpen(PopupCampaignDialog::POPUP_ID));
  Engine::PressBackButton();
  _world.Step(20, 0.05f);
  EXPECT_EQ(Awaited(), Action::AbilitySelected);
}

TEST_F(TutorialBattleTest, AStepLeavesOpenWhatEndsIt) {
  BeginWith(Action::AbilitySelected, Element::Ability1, true);
  EXPECT_EQ(WhatIsFree(), "1");
  EXPECT_TRUE(IsShown("_pointer"));
  LetRest({0});
  EXPECT_EQ(WhatIsFree(), "12") << "nobody gets stuck when that can't be done";
}

TEST_F(TutorialBattleTest, AStepWithoutAnElementKeepsThePlayerFromOtherCreaturesOnly) {
  BeginWith(Action::AbilitySelected, Element::None, false);
  EXPECT_EQ(WhatIsFree(), "12");
  LetRest({0, 1, 2, 3});
  EXPECT_EQ(WhatIsFree(), "12S") << "he has nothing else to choose";
}

TEST_F(TutorialBattleTest, WhatIsToBeReadStopsAllElseAndATapAnywhereReadsOn) {
  BeginWith(Action::DialogCompleted, Element::Ability1, true);
  EnglishPictures::Save(_world, "TutorialDialog");
  EXPECT_EQ(WhatIsFree(), "");
  EXPECT_TRUE(IsShown("_frame"));
  EXPECT_FALSE(IsShown("_pointer"));
  Engine::Tap(Engine::Vector2{540, 60});
  _world.Step(2);
  EXPECT_EQ(Awaited(), Action::Done);
  EXPECT_EQ(WhatIsFree(), "12S");
}

TEST_F(TutorialBattleTest, NobodyWaitsForADialogWithoutWords) {
  BeginWith(Action::DialogCompleted, Element::None, true, false);
  EXPECT_EQ(Awaited(), Action::Done);
}

TEST_F(TutorialBattleTest, WhileTheBattleWaitsForAChoiceItCanBeMade) {
  BeginWith(Action::PauseUntilPlayerDinoDeath, Element::None, true);
  EXPECT_EQ(WhatIsFree(), "12");
}

TEST_F(TutorialBattleTest, TheTapThatClosesATooltipIsHeardByItsStepOnly) {
  BeginWith(Action::HpBarSelected, Element::OpponentCloseDinoHpBar, false);
  EventDelegate::FireHealthBarClickedEvent(_match.GetUnit(2));
  _world.Step(2);
  EXPECT_EQ(Awaited(), Action::HpBarSelected);
  Engine::Tap(Engine::Vector2{540, 1700});
  EXPECT_EQ(Awaited(), Action::Done);
}

TEST_F(MatchFixture, WhoWatchesHisFirstBattleAgainHasNothingToTap) {
  _match.Settings.GameMode = GameMode::Battle_Tuto;
  _match.Settings.IsReplay = true;
  _match.PVEBattleData = DataLink<PVEBattleData>("meadow_1").Get();
  Engine::Instantiate(Engine::Template<BattleUiController>());
  EventDelegate::OnMatchStarted(New<Parameters>());
  _world.Step(5);
  EXPECT_FALSE(_world.Find<TutorialBattleController>());
}

TEST_F(MatchFixture, TheMascotHasAWordForWinnersAndLosers) {
  _match.PVEBattleData = DataLink<PVEBattleData>("meadow_1").Get();
  _world.AddObject("End").Add<TutorialBattleEnd>();
  // He may have looked elsewhere meanwhile: only the result tells who is who then.
  const int32_t own = _match.GetMyTeamIndex();
  _match.SetAccountsIdInTheMatch({});
  Answer<&RunningGame::AccountId>([] { return ME; });
  const auto team = New<MatchTeam>();
  team->TeamIndex = own;
  team->Players = {New<MatchPlayer>()};
  team->Players[0]->AccountId = ME;
  const auto saidTo = [this, &team](int32_t winner) {
    const auto result = New<Parameters>();
    result->addParam(MatchUpdateParameters::PLAYER_TEAM, {team});
    result->addParam(MatchUpdateParameters::WINNER_ID, winner);
    EventDelegate::FireInitializeVictoryScreen(result, 1, 0);
    _world.Step(2, 0.1f);
    return _popups.IsPopupOpen(PopupTutorialDialog::POPUP_ID) ? TextOf("_body") : "";
  };
  _match.Settings.GameMode = GameMode::Campaign;
  EXPECT_EQ(saidTo(own), "") << "he knows how to fight";
  _match.Settings.GameMode = GameMode::Battle_Tuto;
  EXPECT_EQ(saidTo(own), Localize("IDS_TUTORIAL_DUEL_WON"));
  EXPECT_EQ(saidTo(MatchUpdate_MatchEnded::DRAW), Localize("IDS_TUTORIAL_DUEL_LOST"));
}

}  // namespace
}  // namespace Zal
