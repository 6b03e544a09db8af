// What journeys stand on: the whole game with its backend, run frame by frame, and a player who taps what he
// sees. With PICTURES=FOLDER in its environment, a journey leaves pictures of what See shows him.
#pragma once
#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <functional>
#include <gtest/gtest.h>

#include "app/local_backend.h"
#include "app/start.h"
#include "base/toolbox/scene_extensions.h"
#include "engine/files/temporary_folder.h"
#include "engine/interface/button.h"
#include "engine/interface/tap.h"
#include "engine/interface/text.h"
#include "engine/painter/painter.h"
#include "engine/scene/world.h"
#include "engine/tasks/repeat_until.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

class GameFixture : public testing::Test {
 protected:
  // Begins the game, on a new device or on the one of before. The game can answer what it asks by itself. A new
  // player may be further than the start.
  enum class Player { IsAsked, IsAbsent };
  void StartGame(Player player = Player::IsAsked, std::optional<Backend::Beginning> beginning = {}) {
    _world.reset();
    _world = std::make_unique<Engine::World>();
    Options options;
    options.Home = _device;
    options.Player = beginning;
    if (player == Player::IsAbsent) options.Frames = 1;
    Zal::StartGame(*_world, options);
  }

  // The game's time passes like the real one, but more slowly on a busy machine, where the server is late, too.
  bool RunUntil(const std::function<bool()>& isOver) {
    auto last = std::chrono::steady_clock::now();
    return Engine::RepeatUntil(isOver, [&] {
      const auto now = std::chrono::steady_clock::now();
      const std::chrono::duration<float> passed = now - std::exchange(last, now);
      _world->Step(std::clamp(passed.count(), 0.002f, 0.02f));
    });
  }
  bool RunUntilState(GameState state) {
    return RunUntil([state] { return GameStateController::Instance().IsInCurrentState(state); });
  }
  // What the popup says that comes next; empty when none does.
  std::string SeePopup(std::string_view popupId) {
    if (!RunUntil([popupId] { return PopupManager::Instance().IsPopupOpen(popupId); })) return "";
    _world->Step();
    LeavePicture();
    Engine::SceneObject& popup = *PopupManager::Instance().GetPopupById(popupId);
    const auto body = Orvex::FindObject(popup, "_body");
    return (body ? body->Get<Engine::Text>() : popup.GetBelow<Engine::Text>())->GetText();
  }
  void LeavePicture(const std::string& name = testing::UnitTest::GetInstance()->current_test_info()->name()) {
    if (const char* folder = std::getenv("PICTURES"))
      SavePng(Engine::Painter::Paint(*_world), std::string(folder) + "/" + name + ".png");
  }
  // The button of this name on a screen, as soon as nothing covers it. What it does comes with the next frames.
  void TapPart(Engine::SceneObject& screen, std::string_view name) {
    const auto button = Orvex::FindObject(screen, name)->GetBelow<Engine::Button>();
    ASSERT_TRUE(RunUntil([&] { return Engine::WhatBlocksTap(*button).empty(); })) << name;
    Engine::Tap(*button);
    _world->Step(10, 0.05f);
  }
  void TapOnPopup(std::string_view name) { TapPart(*PopupManager::Instance().GetLastPopupOpened(), name); }
  // To a page of the main menu (MainMenuIndexes), as soon as the menu is there.
  bool TurnToPage(int32_t index) {
    if (!RunUntilState(GameState::MainMenu)) return false;
    if (!RunUntil([] { return ScrollRectSnap::IsValid(); })) return false;
    _world->Step(5, 0.1f);
    ScrollRectSnap::Instance().TriggerToggle(index);
    return true;
  }
  void TapPopup() {
    Engine::Tap(*PopupManager::Instance().GetLastPopupOpened()->GetBelow<Engine::Button>());
    _world->Step();
  }
  LocalBackend& Backend() { return _world->Get<LocalBackend>(); }

  const Engine::TemporaryFolder _home;
  // Where the client keeps what it remembers: another folder is another player's device.
  std::string _device = _home.Path();
  std::unique_ptr<Engine::World> _world;
};

}  // namespace Zal
