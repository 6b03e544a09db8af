#include "features/battle_pass/pass_progress_tip.h"

#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "engine/interface/canvas.h"
#include "engine/scene/template.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/layout/safe_area.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr Engine::Vector2 SIZE{940, 190}, BAR{0, -34}, ORIGIN{0, -620};
constexpr float FADING_TIME = 0.25f, FLIGHT_TIME = 0.6f, TIME_TO_READ = 1.2f;
constexpr int32_t POINTS = 8;

}  // namespace

void PassProgressTip::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_group", _group, Engine::OnSameObject{});
  fields("_title", _title);
  fields("_progress", _progress);
  fields("_icons", _icons);
}

void PassProgressTip::ArrangeTemplate() {
  _group->BlocksRaycasts = false;
  MakeSurface(*_plate, Engine::Hex(0x1B304D));
  PutPart(_title->Owner(), {0, 46}, {SIZE.X - 80, 60});
  StyleLabel(*_title, 44, Engine::TextAlignment::Centre);
  PutPart(_progress->Owner(), BAR, {SIZE.X - 80, 64});
  PutPart(_icons->Owner(), ORIGIN, {10, 10});
  _icons->Target = _progress->Owner();
  _icons->NumberOfItem = POINTS;
}

void PassProgressTip::Show(Engine::SceneObject& owner, const BattlePassSave& former) {
  Engine::SceneObject& canvas = owner.AddChild("Progress");
  canvas.Add<Engine::Canvas>().SetSortingLayer("Error");
  PassProgressTip& tip = Engine::Instantiate(Engine::Template<PassProgressTip>(), &canvas);
  Engine::RectTransform& place = Engine::RectOf(tip);
  // At the upper edge, where it lies over no popup.
  place.SetAnchors({0.5f, 1}, {0.5f, 1});
  place.SetSize(SIZE);
  place.SetAnchoredPosition({0, -SIZE.Y / 2 - 8});
  tip.Owner().Add<SafeAreaApplierForOffset>();
  tip._title->SetText(Localize("IDS_PASS"));
  tip.Start(tip.FillAndGo(former));
}

Engine::Routine PassProgressTip::FillAndGo(BattlePassSave former) {
  _progress->ShowFormer(former);
  const std::function<void(float)> fade = [this](float alpha) { _group->Alpha = alpha; };
  const std::function<void(float)> fadeOut = [this](float progress) { _group->Alpha = 1 - progress; };
  _icons->StartDataItemAnimation();
  co_await Animate(FADING_TIME, Easing::Linear, fade);
  co_await Engine::Seconds(FLIGHT_TIME);
  _progress->Refresh();
  co_await Engine::Seconds(PassProgressBar::FILL_TIME + TIME_TO_READ);
  co_await Animate(FADING_TIME, Easing::Linear, fadeOut);
  GetWorld().Destroy(*Owner().Parent());
}

}  // namespace Zal
