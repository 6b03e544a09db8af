#include "core/setup/setup.h"

#include "features/raids/information/popup_raid_calendar.h"
#include "features/raids/information/popup_raid_info.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup RAID_INFORMATION([](Engine::World& world) {
  DefinePopup<PopupRaidInfo>(world);
  DefineScreenPopup<PopupRaidCalendar>(world);
});

}  // namespace Zal
