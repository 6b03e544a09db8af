#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "map/tracker/creature_tracker_controller.h"
#include "map/tracker/creature_tracker_popups.h"
#include "map/tracker/eligibility_step.h"
#include "map/tracker/popup_creature_track_ed.h"
#include "map/tracker/popup_creature_tracker_view.h"
#include "map/tracker/tracker_button.h"
#include "map/world/map_parts.h"
#include "ui/popups/popup_extension.h"
#include "ui/popups/popup_interface.h"
#include "ui/popups/popup_templates.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

const Setup CREATURE_TRACKER([](Engine::World& world) {
  DefineManager<TrackerNews>(world);
  DefineMainMenuStep<CreatureTrackerEligibilityState>(world);
  DefineMapPart<CreatureTrackerController>(world);
  DefinePopup<PopupCreatureTrackerInfo>(world);
  DefinePopup<PopupCreatureTrackerRemoved>(world);
  DefinePopup<PopupCreatureTrackerUnlock>(world);
  DefinePopup<PopupCreatureTrackerView>(world);
  // A whole screen, not a dialog.
  world.Get<Engine::Templates>().Define(std::string(PopupCreatureTrackEd::POPUP_ID),
                                        [](Engine::SceneObject& root) {
                                          root.Add<Engine::Canvas>().SetSortingLayer("MenuOverlay");
                                          root.Add<Engine::CanvasGroup>();
                                          root.Add<UiCanvas>();
                                          root.Add<PopupInterface>();
                                          root.Add<PopupExtension>();
                                          root.Add<PopupCreatureTrackEd>();
                                        });
});

}  // namespace Zal
