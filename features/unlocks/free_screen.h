// Announcements don't cover anything: they wait until the player has closed all popups, and a moment longer.
#pragma once
#include "engine/scene/routine.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

inline Engine::Routine WaitForFreeScreen() {
  if (!PopupManager::Instance().IsPopupOpen()) co_return;
  while (PopupManager::Instance().IsPopupOpen()) co_await Engine::Seconds(0.5);
  co_await Engine::Seconds(1);
}

}  // namespace Zal
