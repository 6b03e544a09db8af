// For journeys through whole battles against the computer: a player who taps abilities, creatures and buttons.
#pragma once
#include <chrono>

#include "battle/match/match_controller.h"
#include "battle/units/unit_manager.h"
#include "commands/framework/command_ids.h"
#include "events/command_events.h"
#include "tests/journeys/game_fixture.h"
#include "ui/battle/battle_ui_controller.h"
#include "ui/results/result_layout_controller.h"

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
    _lastFrame = std::chrono::steady_clock::now();
  }

  // The server's time is the real one, which also passes while a picture is painted. The game keeps up with it.
  bool PlayUntil(const std::function<bool()>& isOver) {
    return Engine::RepeatUntil(isOver, [this] {
      const auto now = std::chrono::steady_clock::now();
      const double passed = std::chrono::duration<double>(now - std::exchange(_lastFrame, now)).count();
      for (double left = passed; left > 0; left -= 0.1) _world->Step(static_cast<float>(std::min(left, 0.1)));
    });
  }
  void PlayFor(double seconds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    PlayUntil([end] { return std::chrono::steady_clock::now() >= end; });
  }
  bool PlayUntilPhase(MatchPhase phase) {
    return PlayUntil([phase] { return MatchController::Instance().CurrentPhase() == phase; });
  }

  Engine::SceneObject& Interface() { return _world->Find<BattleUiController>()->Owner(); }
  bool IsResultShown() { return bool(_world->Find<ResultLayoutController>()); }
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

 private:
  std::chrono::steady_clock::time_point _lastFrame = std::chrono::steady_clock::now();
};

}  // namespace Zal
