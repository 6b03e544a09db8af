#include "core/setup/setup.h"

#include <algorithm>

#include "commands/sanctuaries/sanctuary_object.h"
#include "core/setup/definitions.h"
#include "events/shell_events.h"
#include "features/notifications/reminders.h"
#include "features/sanctuaries/popups/popup_sanctuary_returning_creatures.h"
#include "features/sanctuaries/popups/popup_sanctuary_select_dino_to_add.h"
#include "features/sanctuaries/popups/popup_sanctuary_tutorial.h"
#include "features/sanctuaries/popups/returned_creatures_watch.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "ui/popups/popup_extension.h"
#include "ui/popups/popup_interface.h"
#include "ui/popups/popup_templates.h"
#include "ui/shell/collection_way.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

namespace {

// Of the player's own creatures.
std::optional<int64_t> SecondsUntilFirstIsBack() {
  const int64_t now = NetworkTimer::GetServerTime() / 1000;
  std::optional<int64_t> soonest;
  for (const auto& dino : PlayerSave::Instance().Get<SanctuarySave>().SanctuaryDinos()) {
    const int64_t left = dino->GetReleaseTime() - now;
    if (dino->IsOwnedByMe() && left > 0) soonest = std::min(left, soonest.value_or(left));
  }
  return soonest;
}

// It waits for him there.
void OpenCollection() { GoToCollection(CollectibleTeamTab::MyTeam, "reminder"); }

}  // namespace

const Setup SANCTUARY_POPUPS([](Engine::World& world) {
  DefinePopup<PopupSanctuaryReturningCreatures>(world);
  DefinePopup<PopupSanctuaryTutorial>(world);
  // A whole screen, not a dialog
  world.Get<Engine::Templates>().Define(std::string(PopupSanctuarySelectDinoToAdd::POPUP_ID),
                                        [](Engine::SceneObject& root) {
                                          root.Add<Engine::Canvas>().SetSortingLayer("Popup");
                                          root.Add<Engine::CanvasGroup>();
                                          root.Add<UiCanvas>();
                                          root.Add<PopupInterface>();
                                          root.Add<PopupExtension>();
                                          root.Add<PopupSanctuarySelectDinoToAdd>();
                                        });
  DefineManager<ReturnedCreaturesWatch>(world);
  DefineReminder(world, {NotificationId::ReturnSanctuary, &SecondsUntilFirstIsBack, &OpenCollection});
});

}  // namespace Zal
