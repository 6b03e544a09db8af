// A raid from its beginning to its result.
#include "battle/match/unit.h"
#include "battle/model/battle_input_parameters.h"
#include "commands/framework/command_ids.h"
#include "commands/map/raid_save.h"
#include "events/command_events.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/battle_fixture.h"
#include "tests/journeys/fixtures/each_device.h"
#include "ui/battle/choices/ability_slot_controller.h"
#include "ui/battle/intro/face_off_creature_card.h"
#include "ui/battle/raid/raid_vote_controller.h"
#include "ui/results/result_layout_controller.h"

namespace Zal {
namespace {

class RaidBattleJourney : public BattleFixture {
 protected:
  void Begin(const std::string& raid) {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = 20});
    // Who may fight any day's raids.
    Backend().Change([](Backend::Settings& settings) { settings.IsForDevelopers = true; });
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(CollectFirstArena());
    MatchController::Instance().Settings.GameMode = GameMode::Raid;
    MatchController::Instance().SetAccountsIdInTheMatch({{LoginManager::Instance().AccountId()}, {-30}});
    const auto options = New<Parameters>();
    options->addParam(BattleInputCommandParameters::RAID_DATA_ID, raid);
    EventDelegate::OnExecuteCommand(CommandIds::CREATE_MATCH, options);
  }
  bool Fight(const std::function<bool()>& isOver) {
    return PlayUntil([&] {
      if (isOver()) return true;
      if (CanChoose()) Engine::Tap(*_world->Find<AbilitySlotController>());
      return false;
    });
  }
  bool CanChoose() const {
    const auto slot = _world->Find<AbilitySlotController>();
    return slot && Engine::WhatBlocksTap(*slot).empty();
  }
  bool HasResult() const { return _world->Find<ResultLayoutController>() != nullptr; }
  Engine::Button* FindButton(std::string_view name) {
    const auto votes = _world->Find<RaidVoteController>();
    const auto found = votes ? Orvex::FindObject(votes->Owner(), name) : nullptr;
    const auto button = found ? found->Get<Engine::Button>() : nullptr;
    return button && Engine::WhatBlocksTap(*button).empty() ? button.Get() : nullptr;
  }
};

class RaidOnEachDevice : public OnEachDevice<RaidBattleJourney> {};
INSTANTIATE_TEST_SUITE_P(Devices, RaidOnEachDevice, EACH_DEVICE, &NameOfDevice);

TEST_P(RaidOnEachDevice, OneWhoFightsAloneMeetsTheBossAndCanGiveUp) {
  ASSERT_NO_FATAL_FAILURE(Begin("raid_anvilmaw"));
  ASSERT_TRUE(PlayUntil([this] { return _world->FindAll<FaceOffCreatureCard>().size() > 3; }))
      << "the boss with his helpers, and the player's creature";
  PlayFor(1);
  LeavePicture("RaidFaceOff");
  ASSERT_TRUE(Fight([&] {
    return CanChoose() && FindButton("_surrenderButton") && MatchController::Instance().CurrentTurn > 0;
  }));
  LeavePicture("Raid");
  EXPECT_TRUE(MatchController::Instance().IsInRaidWithBoss());
  EXPECT_TRUE(MatchController::Instance().RaidHasMinions());
  Engine::Tap(*FindButton("_surrenderButton"));
  ASSERT_TRUE(RunUntil([&] { return FindButton("_startVoteButton") != nullptr; }));
  Engine::Tap(*FindButton("_startVoteButton"));
  ASSERT_TRUE(Fight([this] { return HasResult(); }));
  _world->Step(30, 0.05f);
  LeavePicture("RaidGivenUp");
  EXPECT_EQ(PlayerSave::Instance().Get<RaidSave>().Participations.size(), 1u);
  const auto team = _world->Find<ResultTeamInfo>();
  Engine::Tap(*Orvex::FindObject(team->Owner(), "_declineButton")->Get<Engine::Button>());
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
}

}  // namespace
}  // namespace Zal
