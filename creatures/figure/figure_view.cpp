#include "creatures/figure/figure_view.h"

#include <algorithm>
#include <numbers>

#include "content/bundles/asset_bundle_manager.h"
#include "engine/animation/animator.h"
#include "engine/painter/eye.h"
#include "engine/painter/scenery.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "fx/skins/creature_lod.h"

namespace Zal {

using Engine::Vector2;
using Engine::Vector3;

namespace {

// Degrees.
constexpr float VIEW = 24, FROM_ABOVE = 9, ASIDE = 32, TURN = 20;

}  // namespace

void FigureView::Show(const AssetIdentifier& model) {
  RemoveModel();
  _asked = model.NameWithinBundle();
  AssetBundleManager::Instance().AwaitAsset<Engine::SceneObject>(
      Engine::Ref(*this), model, [this](const Engine::Asset& asset, const std::string& name) {
        const auto original = asset.As<Engine::SceneObject>();
        if (original && name == _asked) Take(Engine::Instantiate(*original));
      });
}

void FigureView::Take(Engine::SceneObject& model) {
  RemoveModel();
  _model = model;
  _skin = _model->GetBelow<Engine::SkinnedRenderer>(Engine::Search::All);
  for (const auto& renderer : _model->GetAllBelow<Engine::Renderer>(Engine::Search::All))
    renderer->SetEnabled(false);
  // It is seen from nearby, whatever the world's camera sees.
  if (const auto fur = _model->GetBelow<CreatureFurLOD>(Engine::Search::All)) fur->SetEnabled(false);
  const auto animator = Animator();
  if (animator && _skin && _skin->Mesh && !_skin->Mesh->Vertices.empty()) _reach.emplace(*animator, *_skin);
  Do(_state);
  _shown = _room;
}

void FigureView::RemoveModel() {
  if (_model) GetWorld().Destroy(*_model);
  _model = nullptr;
  _skin = nullptr;
  _reach.reset();
  Vertices.clear(), Triangles.clear();
}

void FigureView::Do(const std::string& state) {
  _state = state;
  const auto animator = Animator();
  if (animator && !state.empty()) animator->SetTrigger(state);
  // It comes back to the first one.
  if (_reach) _room = _reach->In({animator->Controller()->States().front()->Name, state});
}

Engine::Ref<Engine::Animator> FigureView::Animator() const {
  return _model ? _model->GetBelow<Engine::Animator>(Engine::Search::All) : nullptr;
}

void FigureView::OnLateFrame() {
  const float share = std::min(12 * GetWorld().Clock.Delta(), 1.0f);
  _shown = {Lerp(_shown.Low, _room.Low, share), Lerp(_shown.High, _room.High, share)};
}

void FigureView::TakeShape() {
  if (!_skin || !_skin->Mesh) return;
  const Engine::Rectangle area = Rect().LocalRectangle();
  const Vector3 middle = _skin->Owner().ToWorld(_shown.Middle()),
                half = _shown.Half() * _skin->Owner().Scale().X;
  const float aside = ASIDE + TURN * float(std::sin(0.7 * GetWorld().Clock.Time()));
  const Vector3 way = Engine::Quaternion::FromEuler(-FROM_ABOVE, aside, 0) * Vector3(0, 0, 1);
  // Seen from the side, it is nearly as wide as it is long; and from above, a little higher than it is.
  const float wide = 0.85f * half.Z + 0.5f * half.X;
  const float high = std::max(1.09f * half.Y, wide * area.Height / area.Width);
  const float distance = high / std::tan(VIEW / 360 * std::numbers::pi_v<float>) + half.X;
  const Engine::Eye eye(middle + way * distance, Engine::Quaternion::LookRotation(-way), VIEW,
                        {area.Width, area.Height});
  Vertices.clear(), Triangles.clear();
  for (const Engine::SeenCorner& corner : Engine::SeeModel(*_skin, eye)) {
    Triangles.push_back(static_cast<int32_t>(Vertices.size()));
    // What is nearer lies before the rest.
    Vertices.push_back(
        {{area.X + corner.X, area.Y + area.Height - corner.Y, -1000 * corner.Nearness * distance},
         corner.Shade});
  }
}

}  // namespace Zal
