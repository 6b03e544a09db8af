#include "core/setup/setup.h"

#include "creatures/sheet/popup_stat_bar_graph_info.h"
#include "ui/popups/popup_templates.h"

namespace Zal {
namespace {

const Setup CREATURE_SHEET([](Engine::World& world) { DefinePopup<PopupStatBarGraphInfo>(world); });

}  // namespace
}  // namespace Zal
