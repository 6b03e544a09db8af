#include "ui/shell/open_panel.h"

#include <ranges>
#include <vector>

#include "engine/scene/world.h"
#include "ui/shell/panels_opened.h"

namespace Zal {

// In the order of opening. One for each world.
struct OpenPanel::OpenPanels {
  static std::vector<std::weak_ptr<const Ways>>& Current() {
    auto& panels = Engine::World::Current().Get<OpenPanels>().Panels;
    std::erase_if(panels, [](const auto& panel) { return panel.expired(); });
    return panels;
  }
  std::vector<std::weak_ptr<const Ways>> Panels;
};

OpenPanel::OpenPanel(Action close, Action goBack)
    : _ways(std::make_shared<const Ways>(std::move(close), std::move(goBack))) {
  OpenPanels::Current().push_back(_ways);
  Engine::World::Current().Get<PanelsOpened>().Count++;
}

bool OpenPanel::IsAnyOpen() { return !OpenPanels::Current().empty(); }

void OpenPanel::GoBack() {
  if (!IsAnyOpen()) return;
  const auto newest = OpenPanels::Current().back().lock();
  newest->GoBack();
}

// One may take others along.
void OpenPanel::CloseAll() {
  const auto panels = OpenPanels::Current();
  for (const auto& panel : std::views::reverse(panels)) {
    const auto ways = panel.lock();
    if (ways && ways->Close) ways->Close();
  }
}

}  // namespace Zal
