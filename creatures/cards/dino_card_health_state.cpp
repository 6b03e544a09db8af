#include "creatures/cards/dino_card_health_state.h"

#include "core/tween/animate.h"
#include "creatures/cards/creature_card.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/template.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float EDGE = 10, BAR = 30, FOOT = 62, MARK = 76;
constexpr Engine::Colour GROUND = Engine::Hex(0x14233B), WELL = Engine::Hex(0x4CC36A),
                         HURT = Engine::Hex(0xE8A33C), NEARLY_DEAD = Engine::Hex(0xD83E3A);

Engine::Colour ColourOf(float share) { return share > 0.6f ? WELL : share > 0.25f ? HURT : NEARLY_DEAD; }

}  // namespace

void DinoCardHealthState::Describe(Engine::Fields& fields) {
  fields("_shade", _shade);
  fields("_healthGround", _healthGround);
  fields("_health", _health);
  fields("_healthValue", _healthValue);
  fields("_deadIcon", _deadIcon);
  fields("_restoreIcon", _restoreIcon);
}

void DinoCardHealthState::ArrangeTemplate() {
  const float width = CreatureCard::WIDTH;
  PutPart(Owner(), {}, {width, CreatureCard::HEIGHT});
  PlacePart(*_shade, {0, 0, width, CreatureCard::HEIGHT});
  _shade->Colour = GROUND.WithAlpha(0.25f);
  const Engine::Rectangle bar{EDGE, FOOT, width - 2 * EDGE, BAR};
  PlacePart(*_healthGround, bar);
  PlacePart(*_health, bar);
  PlacePart(*_healthValue, bar);
  _healthGround->Colour = GROUND;
  _health->Type = Engine::ImageType::Filled;
  StyleLabel(*_healthValue, 24, Engine::TextAlignment::Centre);
  for (const auto& [mark, symbol] : {std::pair(_deadIcon, "death"), std::pair(_restoreIcon, "heart")}) {
    PlacePart(*mark, {EDGE, CreatureCard::HEIGHT - EDGE - MARK, MARK, MARK});
    mark->Sprite = Engine::New<Engine::Sprite>(symbol);
  }
  for (const auto& part : {_shade, _healthGround, _health, _deadIcon, _restoreIcon})
    part->IsRaycastTarget = false;
  // No plate is painted behind the parts then.
  PutPart(GatherParts(*this), {}, {width, CreatureCard::HEIGHT});
}

DinoCardHealthState& DinoCardHealthState::PutOn(Engine::SceneObject& card) {
  if (const auto known = card.GetBelow<DinoCardHealthState>(Engine::Search::All)) {
    known->Owner().SetActive(true);
    return *known;
  }
  return Engine::Instantiate(Engine::Template<DinoCardHealthState>(), &card);
}

void DinoCardHealthState::TakeFrom(Engine::SceneObject& card) {
  if (const auto known = card.GetBelow<DinoCardHealthState>(Engine::Search::All))
    known->Owner().SetActive(false);
}

void DinoCardHealthState::Mark(const CreatureHpState& state, bool canReturn) {
  _shade->Owner().SetActive(state.IsDead);
  _deadIcon->Owner().SetActive(state.IsDead && !canReturn);
  _restoreIcon->Owner().SetActive(state.IsDead && canReturn);
}

void DinoCardHealthState::Show(const ICreature& creature, const CreatureHpState& state, bool canReturn) {
  Show(CreatureHealth::Of(creature, &state));
  Mark(state, canReturn);
}

void DinoCardHealthState::Show(const CreatureHealth& health) {
  _change.Stop();
  Mark({}, false);
  for (Engine::SceneObject* const part : {&_healthGround->Owner(), &_health->Owner(), &_healthValue->Owner()})
    part->SetActive(true);
  _healthValue->SetText(std::to_string(health.Left) + "/" + std::to_string(health.Most));
  _health->SetFillAmount(health.Share());
  _health->Colour = ColourOf(health.Share());
}

void DinoCardHealthState::Change(const ICreature& creature, const CreatureHpState& state, float seconds) {
  const float from = _health->FillAmount();
  Show(creature, state);
  const float to = _health->FillAmount();
  _change = Start(Animate(seconds, Easing::Linear, [this, from, to](float progress) {
    const float share = from + (to - from) * progress;
    _health->SetFillAmount(share);
    _health->Colour = ColourOf(share);
  }));
}

void DinoCardHealthState::HideBar() {
  for (Engine::SceneObject* const part : {&_healthGround->Owner(), &_health->Owner(), &_healthValue->Owner()})
    part->SetActive(false);
}

}  // namespace Zal
