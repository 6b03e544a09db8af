#include "ui/main_menu/tab_timer.h"

#include "engine/interface/layout_element.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 160, HEIGHT = 40;

}  // namespace

void TabTimer::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().IgnoresLayout = true;
  const auto time = Owner().GetBelow<Engine::Text>(Engine::Search::All);
  PlacePart(*time, {0, 0, WIDTH, HEIGHT});
  StyleLabel(*time, 26, Engine::TextAlignment::Centre);
}

void TabTimer::OnFirstFrame() { Engine::RectOf(*this).SetSize({WIDTH, HEIGHT}); }

void TabTimer::OnFrame() {
  const std::optional<int64_t> left = SecondsLeft();
  IsActive = left.has_value();
  const bool isReady = left && *left < 1;
  const bool isCovered =
      !isReady && CallToActionHelper::HasUnreadOfLevel(Category(), CallToAction::LevelType::Special);
  Owner().LocalScale = IsActive && !isCovered ? Engine::Vector3{1, 1, 1} : Engine::Vector3{};
  if (!IsActive) return;
  UpdateState(*left);
  OverheadTimer::OnFrame();
}

}  // namespace Zal
