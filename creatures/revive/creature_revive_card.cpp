#include "creatures/revive/creature_revive_card.h"

#include "core/tween/animate.h"
#include "creatures/cards/card_parts.h"
#include "creatures/stats/creature_helper.h"
#include "engine/interface/layout_element.h"
#include "engine/math/vector.h"

namespace Zal {

namespace {

constexpr float BAR = 20, FILLING = 0.6f, GROWTH = 0.05f;

float HealthLeft(const Creature& creature) {
  const CreatureHpState& state = *creature.CreatureHpState;
  const float most = CreatureHelper::CalculateStats(creature).HealthStat.Total;
  return state.IsDead || most <= 0 ? 0 : Engine::Clamp01(1 - float(state.MissingHp) / most);
}

}  // namespace

void CreatureReviveDinoCard::Describe(Engine::Fields& fields) {
  fields("_slot", _slot);
  fields("_healthGround", _healthGround);
  fields("_health", _health);
}

void CreatureReviveDinoCard::ArrangeTemplate() {
  auto& size = Owner().Add<Engine::LayoutElement>();
  size.PreferredWidth = WIDTH, size.PreferredHeight = HEIGHT;
  auto& ground = Owner().Add<Engine::Image>();
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  PlacePart(*_slot, {0, HEIGHT - CreatureCard::HEIGHT, WIDTH, CreatureCard::HEIGHT});
  for (const auto& [bar, colour] :
       {std::pair(_healthGround, Engine::Hex(0x33475F)), std::pair(_health, Engine::Hex(0x4CC36A))}) {
    PlacePart(*bar, {0, 0, WIDTH, BAR});
    bar->Colour = colour;
    bar->IsRaycastTarget = false;
  }
  _health->Type = Engine::ImageType::Filled;
}

void CreatureReviveDinoCard::Show(const Engine::Ptr<Creature>& creature) {
  _slot->ShowCreature(creature, RosterSortingType::Default, false);
  _health->SetFillAmount(HealthLeft(*creature));
}

Engine::Routine CreatureReviveDinoCard::PlayReviveAnimation(std::function<void()> whenDone) {
  const float from = _health->FillAmount();
  co_await Animate(FILLING, TweenUtil::GetEasingFunction(EasingType::Linear), [this, from](float progress) {
    _health->SetFillAmount(from + (1 - from) * progress);
    Owner().LocalScale = Engine::Vector3(1, 1, 1) * (1 + GROWTH * 4 * progress * (1 - progress));
  });
  whenDone();
}

}  // namespace Zal
