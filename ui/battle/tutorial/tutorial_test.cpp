#include "battle/match/match_fixture.h"
#include "battle/model/match_ended.h"
#include "core/util/localize.h"
#include "data/framework/link.h"
#include "engine/interface/tap.h"
#include "events/battle_result_events.h"
#include "events/battle_tutorial_events.h"
#include "features/narrative/popup_campaign_dialog.h"
#include "features/tutorials/dialogs/popup_tutorial_dialog.h"
#include "ui/battle/battle_ui_controller.h"
#include "ui/battle/tutorial/tutorial_battle_controller.h"
#include "ui/battle/tutorial/tutorial_battle_end.h"

namespace Zal {
namespace {

TEST_F(MatchFixture, TheFirstBattleLeadsThePlayerToHisAbility) {
  _match.Settings.GameMode = GameMode::Battle_Tuto;
  _match.PVEBattleData = DataLink<PVEBattleData>("meadow_1").Get();
  ASSERT_TRUE(_match.PVEBattleData->GetTutoBattleData());
  _world.AddObject("Camera").Add<Engine::Camera>().Owner().Tag = Engine::Camera::MAIN_TAG;
  const auto& ui = Engine::Instantiate(Engine::Template<BattleUiController>());
  const auto started = New<Parameters>();
  started->addParam(MatchUpdateParameters::START_TIME, 1000);
  EventDelegate::OnMatchStarted(started);
  _world.Step(5);
  EventDelegate::OnIntendedPhaseChanged.Raise(MatchPhase::Intro, MatchPhase::PreActionChoice);
  EventDelegate::OnIntendedPhaseChanged.Raise(MatchPhase::PreActionChoice, MatchPhase::ActionChoice);
  _world.Step(20, 0.05f);
  EnglishPictures::Save(_world, "Tutorial");
  const auto tutorial = _world.Find<TutorialBattleController>();
  ASSERT_TRUE(tutorial);
  ASSERT_TRUE(_popups.IsPopupOpen(PopupCampaignDialog::POPUP_ID));
  Engine::Tap(*Orvex::FindObject(*_popups.GetLastPopupOpened(), "_continueButton")->Get<Engine::Button>());
  _world.Step(20, 0.05f);
  EnglishPictures::Save(_world, "TutorialAttack");
  EXPECT_EQ(tutorial->GetCurrentBattleActionId(), TutorialBattleActionId::AbilitySelected);
  const auto slots = ui.Owner().GetAllBelow<AbilitySlotController>();
  ASSERT_GE(slots.size(), 2u);
  EXPECT_EQ(Engine::WhatBlocksTap(*slots[0]), "");
  EXPECT_NE(Engine::WhatBlocksTap(*slots[1]), "") << "the tutorial is about the first one";

  Engine::Tap(*slots[0]);
  EventDelegate::FireBattleTriggerTutorial();  // the server has accepted it
  _world.Step(2);
  EXPECT_EQ(tutorial->GetCurrentBattleActionId(), TutorialBattleActionId::Done);
  EXPECT_FALSE(Orvex::FindObject(tutorial->Owner(), "_dialog")->IsActive());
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
  const auto saidTo = [this](int32_t winner) {
    const auto result = New<Parameters>();
    result->addParam(MatchUpdateParameters::WINNER_ID, winner);
    EventDelegate::FireInitializeVictoryScreen(result, 1, 0);
    _world.Step(2, 0.1f);
    return _popups.IsPopupOpen(PopupTutorialDialog::POPUP_ID) ? TextOf("_body") : "";
  };
  _match.Settings.GameMode = GameMode::Campaign;
  EXPECT_EQ(saidTo(_match.GetMyTeamIndex()), "") << "he knows how to fight";
  _match.Settings.GameMode = GameMode::Battle_Tuto;
  EXPECT_EQ(saidTo(_match.GetMyTeamIndex()), Localize("IDS_TUTORIAL_DUEL_WON"));
  EXPECT_EQ(saidTo(MatchUpdate_MatchEnded::DRAW), Localize("IDS_TUTORIAL_DUEL_LOST"));
}

}  // namespace
}  // namespace Zal
