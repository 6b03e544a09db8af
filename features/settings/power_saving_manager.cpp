#include "features/settings/power_saving_manager.h"

#include "core/prefs/local_data_manager.h"
#include "engine/device/device.h"
#include "events/creature_sheet_events.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/settings_events.h"
#include "features/settings/graphics_tier.h"

namespace Zal {

namespace {

constexpr const char* POWER_SAVE = "PowerSaveEnabledV2";

// None when the screen's rate is no multiple: frames come then as they are ready.
int32_t RefreshesFor(int32_t frames, int32_t refreshRate) {
  const int32_t refreshes = refreshRate / frames;
  return refreshes >= 1 && refreshes <= 4 && refreshes * frames == refreshRate ? refreshes : 0;
}

}  // namespace

bool PowerSavingManager::PowerSaveEnabled() const {
  return LocalDataManager::Instance().LoadBoolEntry(POWER_SAVE, false);
}

void PowerSavingManager::SetPowerSaveEnabled(bool isEnabled) {
  if (isEnabled == PowerSaveEnabled()) return;
  LocalDataManager::Instance().SaveSingleEntry(POWER_SAVE, isEnabled);
  Refresh();
  EventDelegate::FirePowerSaveToggledEvent(isEnabled);
}

void PowerSavingManager::OnEnabled() {
  Refresh();
  // Long lists are scrolled there.
  _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene page, bool, const std::string&) {
    Refresh(page == MainMenuScene::Store || page == MainMenuScene::Roster);
  });
  _listeners.Add(EventDelegate::CharacterSheetEntered, [this](const auto&) { Refresh(); });
}

void PowerSavingManager::Refresh(bool isExcepted) {
  auto& device = GetWorld().Get<Engine::Device>();
  const GraphicsTier tier = GraphicsTiers::Apply(GetWorld());
  const int32_t frames = PowerSaveEnabled() && !isExcepted ? GraphicsTiers::PowerSaveFrameRate(tier)
                                                           : GraphicsTiers::MaxFrameRate(tier);
  device.Screen.TargetFrameRate = frames;
  device.Screen.VerticalSyncCount = RefreshesFor(frames, device.Screen.RefreshRate);
}

}  // namespace Zal
