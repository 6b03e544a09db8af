#include "fx/interface/data_icons.h"

#include "core/tween/animate.h"
#include "engine/rendering/sprite.h"

namespace Zal {

using Engine::Vector3;

namespace {

constexpr float DELAY_BETWEEN_ITEMS = 0.1f, FADING_TIME = 0.2f, PUNCH_TIME = 0.5f;
constexpr float SPREAD = 60, END_SCALE = 0.5f, PUNCH_SCALE = 1;

}  // namespace

void DataIconMovement::Describe(Engine::Fields& fields) {
  fields("_canvasGroup", _canvasGroup, Engine::OnSameObject{});
  fields("_xpIcon", _icon, Engine::OnSameObject{});
}

void DataIconMovement::ArrangeTemplate() { _icon->Sprite = Engine::New<Engine::Sprite>("xp"); }

void DataIconMovement::OnFirstFrame() {
  Engine::Random& random = GetWorld().Random;
  const float duration = random.Range(0.3f, 0.6f), jumpHeight = random.Range(100.0f, 200.0f);
  Start(Animate(duration, Easing::Linear, [this, start = Owner().Position(), jumpHeight](float progress) {
    Move(start, jumpHeight, progress);
  }));
  Start(Animate(FADING_TIME, Easing::Linear, [this](float progress) { _canvasGroup->Alpha = progress; }));
  GetWorld().Destroy(Owner(), duration + PUNCH_TIME);
}

// In a bow; arrived, it swells once more.
void DataIconMovement::Move(Vector3 start, float jumpHeight, float progress) {
  Vector3 place = start + (EndPosition - start) * progress;
  place.Y += jumpHeight * 4 * progress * (1 - progress);
  Owner().SetPosition(place);
  const auto scale = [this](float size) { Owner().LocalScale = {size, size, 1}; };
  scale(Engine::Lerp(1, END_SCALE, progress));
  if (progress < 1) return;
  Start(Animate(PUNCH_TIME, Easing::ElasticEaseOut,
                [scale](float punched) { scale(END_SCALE + PUNCH_SCALE * (1 - punched)); }));
}

void DataIconInstantiation::ExperienceToIconsSpawn::Describe(Engine::Fields& fields) {
  fields("Experience", Experience);
  fields("Icons", Icons);
}

void DataIconInstantiation::Describe(Engine::Fields& fields) {
  fields("_experienceToIconsSpawn", Steps);
  fields("_numberOfItem", NumberOfItem);
  fields("_target", Target, Engine::LeftEmpty{});
}

void DataIconInstantiation::Initialize(int64_t experienceEarned) {
  for (const ExperienceToIconsSpawn& step : Steps) {
    if (step.Experience < experienceEarned) NumberOfItem = step.Icons;
  }
}

Engine::Routine DataIconInstantiation::SpawnAll() {
  for (int32_t i = 0; i < NumberOfItem && Target; i++) {
    DataIconMovement& icon = Engine::Instantiate(_icon, &Owner());
    Engine::Random& random = GetWorld().Random;
    icon.Owner().SetPosition(Owner().Position() +
                             Vector3(random.Range(-SPREAD, SPREAD), random.Range(-SPREAD, SPREAD), 0));
    icon.EndPosition = Target->Position();
    co_await Engine::Seconds(DELAY_BETWEEN_ITEMS);
  }
}

}  // namespace Zal
