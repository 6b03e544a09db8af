#include "map/tracker/tracker_banner.h"

#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "ui/widgets/badges/call_to_action_dispatcher.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 170, HEIGHT = 46;

// None when nothing is new.
const char* WhatIsNew() {
  const CallToActionDispatcher& news = CallToActionDispatcher::Instance();
  if (news.HasAction(CallToActionHelper::EXPEDITION_DRONE_UNLOCKED_CTA)) return "IDS_ED_NEW";
  if (CallToActionHelper::HasUnread(CallToActionId::CreatureTracker)) return "IDS_ED_NEW";
  return news.HasAction(CallToActionHelper::EXPEDITION_DRONE_EVENT_ALIVE_CTA) ? "IDS_ED_EVENT" : nullptr;
}

}  // namespace

void CreatureTrackerEdBanner::Describe(Engine::Fields& fields) {
  fields("_text", _text);
  fields("_button", _button, Engine::LeftEmpty{});
  fields("_timer", _timer, Engine::LeftEmpty{});
}

void CreatureTrackerEdBanner::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().IgnoresLayout = true;
  Engine::RectOf(*this).SetSize({WIDTH, HEIGHT});
  auto& ground = Owner().Add<Engine::GradientImage>();
  MakeSurface(ground, Engine::Hex(0xD9482B));
  ground.IsRaycastTarget = false;
  PlacePart(*_text, {0, 0, WIDTH, HEIGHT});
  StyleLabel(*_text, 28, Engine::TextAlignment::Centre);
}

void CreatureTrackerEdBanner::OnFirstFrame() {
  Owner().SetParent(_button.Get(), Engine::KeepPlace::Local);
  Engine::RectOf(*this).SetAnchors({0.5f, 1}, {0.5f, 1});
  Engine::RectOf(*this).SetAnchoredPosition({0, 30});
}

void CreatureTrackerEdBanner::OnFrame() {
  const char* const news = _timer && _timer->IsActive ? nullptr : WhatIsNew();
  Owner().LocalScale = news ? Engine::Vector3{1, 1, 1} : Engine::Vector3{};
  if (news) _text->SetText(Localize(news));
}

}  // namespace Zal
