// What the player sets on his device holds at once.
#include <gtest/gtest.h>

#include "core/device/vibration_manager.h"
#include "engine/device/device.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/settings_events.h"
#include "features/settings/popup_settings.h"
#include "features/settings/power_saving_manager.h"
#include "fx/effects/blood_manager.h"
#include "session/player/game_answers.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

using SettingsTest = GamePopupFixture;

TEST_F(SettingsTest, PowerSavingHalvesTheFramesOnceThePlayerHasAgreed) {
  _world.AddObject("Power").Add<PowerSavingManager>();
  std::vector<bool> choices;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::PowerSaveToggledEvent, [&choices](bool isOn) { choices.push_back(isOn); });
  const Engine::Screen& screen = _world.Get<Engine::Device>().Screen;
  EXPECT_EQ(screen.TargetFrameRate, 60);
  _popups.Show(PopupSettings::POPUP_ID);
  const Engine::Ref<Engine::SceneObject> settings = _popups.GetLastPopupOpened();
  const auto toggle = Orvex::FindObject(*settings, "_powerSaving")->Get<Engine::Toggle>();
  SeePopup();
  Engine::Tap(*toggle);
  Tap("_denyButton");
  EXPECT_FALSE(toggle->IsOn());
  EXPECT_EQ(screen.TargetFrameRate, 60);
  _world.Step(10, 0.05f);
  Engine::Tap(*toggle);
  Tap("_confirmButton");
  EXPECT_TRUE(toggle->IsOn());
  EXPECT_EQ(screen.TargetFrameRate, 30);
  EXPECT_EQ(screen.VerticalSyncCount, 2);
  EXPECT_EQ(choices, std::vector<bool>{true});
  EventDelegate::OnSceneSelected(MainMenuScene::Store, true, "");
  EXPECT_EQ(screen.TargetFrameRate, 60) << "lists are scrolled there";
  EventDelegate::OnSceneSelected(MainMenuScene::Radar, true, "");
  EXPECT_EQ(screen.TargetFrameRate, 30);
}

TEST_F(SettingsTest, WhoeverMindsItSeesNoBloodAndFeelsNoVibration) {
  _world.AddObject("Power").Add<PowerSavingManager>();
  const BloodManager& blood = _world.AddObject("Blood").Add<BloodManager>();
  VibrationManager& vibration = _world.AddObject("Vibration").Add<VibrationManager>();
  _popups.Show(PopupSettings::POPUP_ID);
  const Engine::Ref<Engine::SceneObject> settings = _popups.GetLastPopupOpened();
  SeePopup();
  for (const char* const part : {"_blood", "_vibration"})
    Engine::Tap(*Orvex::FindObject(*settings, part)->Get<Engine::Toggle>());
  EXPECT_FALSE(blood.IsBloodEnabled());
  Engine::Tap(*Orvex::FindObject(*settings, "_blood")->Get<Engine::Toggle>());
  EXPECT_TRUE(blood.IsBloodEnabled());
  Answer<&RunningGame::IsChild>([] { return true; });
  EXPECT_FALSE(blood.IsBloodEnabled()) << "that is what a grown-up wanted on this device";
  vibration.Vibrate();
  EXPECT_TRUE(_world.Get<Engine::Device>().Requests.Latest().empty());
}

}  // namespace
}  // namespace Zal
