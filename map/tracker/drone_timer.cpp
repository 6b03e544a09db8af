#include "map/tracker/drone_timer.h"

#include "engine/interface/layout_element.h"
#include "map/expedition/expedition_drone_manager.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {
constexpr float WIDTH = 170, HEIGHT = 46;
}

void CreatureTrackerEdButtonTimer::Describe(Engine::Fields& fields) {
  OverheadTimer::Describe(fields);
  fields("_button", _button, Engine::LeftEmpty{});
}

void CreatureTrackerEdButtonTimer::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().IgnoresLayout = true;
  Engine::RectOf(*this).SetSize({WIDTH, HEIGHT});
  const auto time = Owner().GetBelow<Engine::Text>(Engine::Search::All);
  PlacePart(*time, {0, 0, WIDTH, HEIGHT});
  StyleLabel(*time, 26, Engine::TextAlignment::Centre);
}

void CreatureTrackerEdButtonTimer::OnFirstFrame() {
  Owner().SetParent(_button.Get(), Engine::KeepPlace::Local);
  Engine::RectOf(*this).SetAnchors({0.5f, 1}, {0.5f, 1});
  Engine::RectOf(*this).SetAnchoredPosition({0, 30});
}

void CreatureTrackerEdButtonTimer::OnFrame() {
  ExpeditionDroneManager::Record soonest;
  const int64_t left = ExpeditionDroneManager::HasExpeditionDroneReadyToCollect()
                           ? 0
                           : ExpeditionDroneManager::GetTimeLeftForSoonestToReturnDrone(soonest);
  IsActive = left != ExpeditionDroneManager::NO_DRONE &&
             ExpeditionDroneManager::IsExpeditionDroneUnlockedAndEnabled();
  Owner().LocalScale = IsActive ? Engine::Vector3{1, 1, 1} : Engine::Vector3{};
  if (!IsActive) return;
  UpdateState(left);
  OverheadTimer::OnFrame();
}

}  // namespace Zal
