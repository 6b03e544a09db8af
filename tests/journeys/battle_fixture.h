// For journeys through whole battles against the computer: a player who taps abilities, creatures and buttons.
#pragma once
#include "battle/match/match_controller.h"
#include "battle/units/unit_manager.h"
#include "commands/framework/command_ids.h"
#include "events/command_events.h"
#include "tests/journeys/game_fixture.h"
#include "ui/battle/battle_ui_controller.h"

namespace Zal {

class BattleFixture : public GameFixture {
 protected:
  void BeginBattle(GameMode mode, size_t seatsOfEach) {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
    MatchController& match = MatchController::Instance();
    match.Settings.GameMode = mode;
    match.SetAccountsIdInTheMatch(
        {std::vector<int64_t>(seatsOfEach, match.MyAccountId), std::vector<int64_t>(seatsOfEach, -30)});
    EventDelegate::OnExecuteDefaultCommand(CommandIds::CREATE_MATCH);
  }

  // The server's time passes with the game's, and on by itself. It calls a battle off whose players take too long to
  // load it, which a busy machine does: meanwhile its time isn't moved.
  void PlayFor(double seconds, double frame = 0.05) {
    for (double past = 0; past < seconds - 0.001; past += frame) {
      const MatchController& match = MatchController::Instance();
      const bool isLoading = match.CurrentPhase() == MatchPhase::StartMatch &&
                             match.PlayerIsReady != MatchController::PlayerStatus::Ready;
      if (!isLoading) Backend().Servers()->Advance(Orvex::TimeSpan::FromSeconds(frame));
      _world->Step(static_cast<float>(frame));
    }
  }
  bool PlayUntil(const std::function<bool()>& isOver) {
    return Engine::RepeatUntil(isOver, [this] { PlayFor(0.1, 0.1); });
  }
  bool PlayUntilPhase(MatchPhase phase) {
    return PlayUntil([phase] { return MatchController::Instance().CurrentPhase() == phase; });
  }

  Engine::SceneObject& Interface() { return _world->Find<BattleUiController>()->Owner(); }
  // The first one that can be tapped, or none.
  template <class T>
  Engine::Ref<T> FindFree(const std::function<bool(const T&)>& fits) {
    const auto ui = _world->Find<BattleUiController>();
    if (!ui) return nullptr;
    for (const auto& one : ui->Owner().template GetAllBelow<T>()) {
      if (fits(*one) && Engine::WhatBlocksTap(*one).empty()) return one;
    }
    return nullptr;
  }
  Engine::Ref<AbilitySlotController> FindReadyAbility() {
    return FindFree<AbilitySlotController>(
        [](const auto& slot) { return slot.Mode() == AbilitySlotController::SlotMode::AbilityReady; });
  }
  Engine::Ref<CardSlot> FindFreeCard() {
    return FindFree<CardSlot>([](const auto& card) { return card.Mode() == CardSlot::SlotMode::Normal; });
  }
  // Does whatever the battle waits for: the first ability, or the first creature.
  void PlayOn() {
    const MatchPhase phase = MatchController::Instance().CurrentPhase();
    if (phase == MatchPhase::ReplacementChoice) {
      if (const auto card = FindFreeCard()) Engine::Tap(*card);
    } else if (phase == MatchPhase::ActionChoice) {
      if (const auto slot = FindReadyAbility()) Engine::Tap(*slot);
    }
  }
};

}  // namespace Zal
