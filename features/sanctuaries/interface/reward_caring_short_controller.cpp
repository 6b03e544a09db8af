#include "features/sanctuaries/interface/reward_caring_short_controller.h"

#include "creatures/cards/card_parts.h"
#include "engine/scene/world.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/interface/view_parts.h"

namespace Zal {

namespace {

constexpr float PAUSE = 0.7f, FLIGHT = 0.75f;  // seconds

}  // namespace

void RewardCaringShortController::Describe(Engine::Fields& fields) {
  fields("_rewardAmountText", _rewardAmountText, Engine::OnSameObject{});
}

void RewardCaringShortController::ArrangeTemplate() {
  PutPart(Owner(), {}, {360, 90});
  StyleLabel(*_rewardAmountText, 62, Engine::TextAlignment::Centre);
}

void RewardCaringShortController::OnEnabled() {
  _listeners.Add(EventDelegate::InEnclosureViewEvent, [this] { GetWorld().Destroy(Owner()); });
}

void RewardCaringShortController::Fly(const std::string& text, Engine::Vector3 from, Engine::Vector3 to,
                                      std::function<void()> whenThere) {
  _rewardAmountText->SetText(text);
  _startPosition = from, _targetPosition = to;
  _whenThere = std::move(whenThere);
  Owner().SetPosition(from);
}

void RewardCaringShortController::OnFrame() {
  _time += GetWorld().Clock.Delta();
  const float way = Engine::Clamp01((_time - PAUSE) / FLIGHT);
  Owner().SetPosition(_startPosition + (_targetPosition - _startPosition) * way);
  if (way < 1) return;
  if (const auto whenThere = std::exchange(_whenThere, nullptr)) whenThere();
  GetWorld().Destroy(Owner());
}

}  // namespace Zal
