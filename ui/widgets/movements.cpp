#include "ui/widgets/movements.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/tween/animate.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/rect_transform.h"

namespace Zal {

namespace {

void SetScale(const Engine::Ref<Engine::SceneObject>& part, float share) {
  if (!part) return;
  const float size = share * Engine::RectOf(*part).Automatic.Scale;
  part->LocalScale = {size, size, 1};
}

}  // namespace

Engine::Routine PopIn(Engine::Ref<Engine::SceneObject> part, float delay, float from) {
  SetScale(part, from);
  if (delay > 0) co_await Engine::Seconds(delay);
  const std::function<void(float)> grow = [part, from](float share) {
    SetScale(part, from + (1 - from) * share);
  };
  co_await Animate(0.35f, Easing::BackEaseOut, grow);
}

Engine::Routine Pulse(Engine::Ref<Engine::SceneObject> part, float seconds, float growth) {
  const std::function<void(float)> swell = [part, growth](float progress) {
    SetScale(part, 1 + growth * std::sin(progress * std::numbers::pi_v<float>));
  };
  co_await Animate(seconds, Easing::Linear, swell);
}

namespace {

// Also when its movement is cut short, a row stands upright in the end.
struct TurningRow {
  explicit TurningRow(Engine::Ref<Engine::SceneObject> row) : Row(std::move(row)) {
    const Engine::Ref<Engine::CanvasGroup> known = Row->Get<Engine::CanvasGroup>();
    Group = known ? *known : Row->Add<Engine::CanvasGroup>();
    Show(0);
  }
  TurningRow(const TurningRow&) = delete;
  TurningRow& operator=(const TurningRow&) = delete;
  ~TurningRow() { Show(1); }

  void Show(float progress) const {
    constexpr float ANGLE = 30, UNTIL_SEEN = 0.25f;
    if (!Row || !Group) return;
    Row->LocalRotation = Engine::Quaternion::FromEuler(ANGLE * (1 - Easing::ElasticEaseOut(progress)), 0, 0);
    Group->Alpha = std::min(progress / UNTIL_SEEN, 1.0f);
  }

  const Engine::Ref<Engine::SceneObject> Row;
  Engine::Ref<Engine::CanvasGroup> Group;
};

Engine::Routine Turn(Engine::Ref<Engine::SceneObject> row, float delay) {
  const TurningRow turning(row);
  if (delay > 0) co_await Engine::Seconds(delay);
  const std::function<void(float)> turn = [&turning](float progress) { turning.Show(progress); };
  co_await Animate(1.2f, Easing::Linear, turn);
}

Engine::Routine Count(int64_t from, int64_t to, std::function<void(int64_t)> show) {
  const std::function<void(float)> count = [from, to, show](float progress) {
    show(from + static_cast<int64_t>(std::llround(double(to - from) * double(progress))));
  };
  co_await Animate(1, Easing::Linear, count);
}

}  // namespace

void TurnIn(Engine::Component& list, std::vector<Engine::SceneObject*> rows) {
  constexpr float CASCADE = 0.06f;
  std::ranges::sort(rows, std::greater(),
                    [](Engine::SceneObject* row) { return Engine::RectOf(*row).AnchoredPosition().Y; });
  for (size_t i = 0; i < rows.size(); i++) list.Start(Turn(*rows[i], float(i) * CASCADE));
}

void RunningNumber::Show(Engine::Component& owner, int64_t thing, int64_t value,
                         std::function<void(int64_t)> show) {
  const bool isSame = std::exchange(_isKnown, true) && thing == _thing;
  const int64_t before = std::exchange(_value, value);
  _thing = thing;
  if (isSame && value == before && _running.IsRunning()) return;
  _running.Stop();
  if (!isSame || value <= before || !owner.IsActiveAndEnabled()) return show(value);
  _running = owner.Start(Count(before, value, std::move(show)));
}

}  // namespace Zal
