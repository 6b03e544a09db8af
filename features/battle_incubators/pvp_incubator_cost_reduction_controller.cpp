#include "features/battle_incubators/pvp_incubator_cost_reduction_controller.h"

#include <algorithm>

#include "core/util/localize.h"
#include "events/incubator_events.h"
#include "features/live_events/live_events.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {
constexpr float WIDTH = 992, TIME_WIDTH = 400, MARGIN = 24;
}  // namespace

Ptr<PvPIncubatorCostReductionEvent> PvpIncubatorCostReductionController::GetEvent() {
  const auto events = LiveEvents<PvPIncubatorCostReductionEvent>::Running();
  const auto best = std::ranges::min_element(
      events, [](const auto& one, const auto& other) { return one->CompareTo(*other) < 0; });
  return best == events.end() ? nullptr : *best;
}

void PvpIncubatorCostReductionController::Describe(Engine::Fields& fields) {
  fields("_banner", _banner);
  fields("_bannerText", _bannerText);
  fields("_bannerTimer", _bannerTimer);
}

void PvpIncubatorCostReductionController::ArrangeTemplate() {
  Engine::RectOf(*this).SetSize({WIDTH, HEIGHT});
  auto& plate = _banner->Add<Engine::GradientImage>();
  MakeSurface(plate, Engine::Hex(0xB5541C));
  PutPart(*_banner, {0, 0}, {WIDTH, HEIGHT});
  _bannerText->Owner().SetParent(_banner.Get());
  _bannerTimer->Owner().SetParent(_banner.Get());
  PlacePart(*_bannerText, {MARGIN, 0, WIDTH - TIME_WIDTH - 2 * MARGIN, HEIGHT});
  PlacePart(*_bannerTimer, {WIDTH - TIME_WIDTH - MARGIN, 0, TIME_WIDTH, HEIGHT});
  StyleLabel(*_bannerText, 30, Engine::TextAlignment::Left);
  StyleLabel(*_bannerTimer->Text, 30, Engine::TextAlignment::Right);
  _bannerTimer->SetPreTextLocId("IDS_EXPIRES_IN");
}

void PvpIncubatorCostReductionController::OnEnabled() {
  LiveEvents<PvPIncubatorCostReductionEvent>::Follow(_listeners, [this] { Update(); });
  Update();
}

void PvpIncubatorCostReductionController::Update() {
  const auto event = GetEvent();
  _banner->SetActive(event && event->IsValid());
  if (event && event->IsValid()) {
    _bannerText->SetText(Localize("IDS_INCUBATOR_REDUCTION", {event->GetEventPercent()}));
    _bannerTimer->CountDownTo(event);
  }
  EventDelegate::FirePvpIncubatorCostReductionChanged(event);
}

}  // namespace Zal
