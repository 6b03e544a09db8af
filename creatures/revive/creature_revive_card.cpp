#include "creatures/revive/creature_revive_card.h"

#include "core/tween/animate.h"
#include "engine/interface/layout_element.h"
#include "engine/math/vector.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float FILLING = 0.6f, GROWTH = 0.05f;

}  // namespace

void CreatureReviveDinoCard::Describe(Engine::Fields& fields) {
  fields("_slot", _slot);
  fields("_health", _health);
}

void CreatureReviveDinoCard::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  auto& ground = Owner().Add<Engine::Image>();
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  PlacePart(*_slot, {0, 0, WIDTH, HEIGHT});
}

void CreatureReviveDinoCard::Show(const Engine::Ptr<Creature>& creature) {
  _slot->ShowCreature(creature, RosterSortingType::Default, false);
  _health->Show(*creature, *creature->CreatureHpState);
}

Engine::Routine CreatureReviveDinoCard::PlayReviveAnimation(std::function<void()> whenDone) {
  _health->Change(*_slot->GetCreature(), CreatureHpState(), FILLING);
  co_await Animate(FILLING, Easing::Linear, [this](float progress) {
    Owner().LocalScale = Engine::Vector3(1, 1, 1) * (1 + GROWTH * 4 * progress * (1 - progress));
  });
  whenDone();
}

}  // namespace Zal
