#include "ui/widgets/bobbing_arrow.h"

#include <cmath>
#include <numbers>
#include <utility>

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float SIZE = 110;

// The limits of a sound hold for all who play the same one.
struct ArrowSounds {
  Engine::Ptr<AudioEvent> Appear = MakeScreenSound("Sfx_Arrow_Appear"),
                          Bounce = MakeScreenSound("Sfx_Arrow_Bounce");
  ArrowSounds() { Appear->MaxSimultaneousSounds = Bounce->MaxSimultaneousSounds = 1; }
};

void Play(Engine::Ptr<AudioEvent> ArrowSounds::* sound) {
  if (AudioManager::IsValid())
    AudioManager::Instance().PlayAudioEventOneOff(Engine::World::Current().Get<ArrowSounds>().*sound);
}

}  // namespace

float Bobbing::Step(float seconds) {
  constexpr float SPEED = 6, WHOLE = 2 * std::numbers::pi_v<float>, LOWEST = WHOLE * 3 / 4;
  const float before = std::exchange(_turn, _turn + SPEED * seconds);
  if (before == 0 && _turn > 0) Play(&ArrowSounds::Appear);
  if (before < LOWEST && _turn >= LOWEST) Play(&ArrowSounds::Bounce);
  if (_turn >= LOWEST) _turn -= WHOLE;
  return std::sin(_turn);
}

void BobbingArrow::ArrangeTemplate() {
  PutPart(_arrow->Owner(), {}, {SIZE, SIZE});
  _arrow->FontSize = 90;
  _arrow->Alignment = Engine::TextAlignment::Centre;
  _arrow->IsRaycastTarget = false;
  _arrow->SetText("▼");
  _arrow->Colour = Engine::Hex(0xFFC83D);
}

BobbingArrow& BobbingArrow::PutOn(const Engine::Component& target) {
  BobbingArrow& arrow = Engine::Instantiate(Engine::Template<BobbingArrow>(), &target.Owner());
  arrow.PointAt(target);
  return arrow;
}

void BobbingArrow::PointAt(const Engine::Component& target) {
  const float height = Engine::RectOf(target).Height();
  // On a card it hides nothing; the label of a button must stay free.
  const bool isCard = height > 2 * SIZE;
  PutPart(Owner(), {}, {SIZE, SIZE});
  Engine::RectOf(*this).SetAnchors({0.5f, 1}, {0.5f, 1});
  Engine::RectOf(*this).SetAnchoredPosition({0, isCard ? -SIZE / 2 : 0.3f * SIZE});
}

void BobbingArrow::OnFrame() {
  Engine::RectOf(*_arrow).SetAnchoredPosition({0, 14 * _bobbing.Step(GetWorld().Clock.UnscaledDelta())});
}

}  // namespace Zal
