#include "features/sanctuaries/popups/returned_creatures_watch.h"

#include <algorithm>

#include "events/game_state_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/popups/popup_sanctuary_returning_creatures.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void ReturnedCreaturesWatch::OnCreated() {
  _listeners.Add(EventDelegate::MainMenuEntered, &SanctuaryManager::CheckAndNotifyForReleasedCreature);
  _listeners.Add(EventDelegate::SceneSelected,
                 [this](MainMenuScene page, bool, const std::string&) { OnPageOpened(page); });
}

void ReturnedCreaturesWatch::OnPageOpened(MainMenuScene page) {
  SanctuaryManager::CheckAndNotifyForReleasedCreature();
  const auto away = PlayerSave::Instance().Get<SanctuarySave>().SanctuaryDinos();
  const bool isAnyBack = std::ranges::any_of(
      away, [](const auto& dino) { return dino->IsReadyToCollect() && dino->IsOwnedByMe(); });
  PopupManager& popups = PopupManager::Instance();
  constexpr std::string_view POPUP = PopupSanctuaryReturningCreatures::POPUP_ID;
  if (page == MainMenuScene::Roster && isAnyBack && !popups.IsPopupOpen(POPUP)) popups.Show(POPUP);
}

}  // namespace Zal
