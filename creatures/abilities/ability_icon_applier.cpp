#include "creatures/abilities/ability_icon_applier.h"

#include "engine/interface/layout_element.h"
#include "engine/interface/size_fitter.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::RectOf;
using Engine::Vector2;

namespace {

// Where the pictures stand, by how many there are: the middle and the side of each.
struct Spot {
  Vector2 Place;
  float Side;
};
constexpr Spot SPOTS[AbilityIconVisualComponent::MAX_ICONS][AbilityIconVisualComponent::MAX_ICONS] = {
    {{{0, 0}, 84}, {}, {}},
    {{{-10, 12}, 70}, {{28, -28}, 46}, {}},
    {{{0, 18}, 66}, {{28, -28}, 44}, {{-28, -28}, 44}},
};

void Put(Engine::SceneObject& part, const Spot& spot) { PutPart(part, spot.Place, {spot.Side, spot.Side}); }

}  // namespace

void AbilityIconApplier::TakeRoom(const Engine::Component& part, float side) {
  part.Sibling<Engine::LayoutElement>().Fix({side, side});
  part.Sibling<Engine::SizeFitter>().HorizontalFit = Engine::Fit::PreferredSize;
}

void AbilityIconApplier::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_icons", _icons, Engine::Count{AbilityIconVisualComponent::MAX_ICONS});
  fields("_shieldBreak", _shieldBreak);
  fields("_locked", _locked);
  fields("_unlocked", _unlocked);
}

void AbilityIconApplier::ArrangeTemplate() {
  TakeRoom(*this, SIDE);
  Put(GatherParts(*this), {{0, 0}, SIDE});
  Put(_background->Owner(), {{0, 0}, SIDE});
  for (const Picture& icon : _icons) Put(icon->Owner(), SPOTS[0][0]);
  Put(_shieldBreak->Owner(), {{0, -6}, 50});
  for (const auto& lock : {_locked, _unlocked}) Put(lock->Owner(), {{38, 38}, 40});
  Reset();
  SetAvailable();
}

void AbilityIconApplier::Reset() {
  for (const Picture& icon : _icons) icon->Owner().SetActive(false);
  _background->Owner().SetActive(false);
  _shieldBreak->Owner().SetActive(false);
}

void AbilityIconApplier::Show(const Picture& picture, const ImageLink& sprite) {
  const auto asset = sprite.GetNoWarning();
  picture->Owner().SetActive(asset.has_value());
  if (asset) picture->LoadImageFromBundle(*asset);
}

void AbilityIconApplier::SetupAbilityIconVisualComponents(const AbilityIconVisualComponent& component) {
  Reset();
  Show(_background, component.Background);
  Show(_shieldBreak, component.DestroyShieldIcon);
  const size_t count = std::min(component.BehaviorIcons.size(), _icons.size());
  for (size_t rank = 0; rank < count; rank++) {
    Put(_icons[rank]->Owner(), SPOTS[count - 1][rank]);
    Show(_icons[rank], component.BehaviorIcons[rank]);
  }
}

void AbilityIconApplier::SetupAbilityIcon(const AssetIdentifier& icon) {
  Reset();
  Put(_icons.front()->Owner(), SPOTS[0][0]);
  _icons.front()->Owner().SetActive(true);
  _icons.front()->LoadImageFromBundle(icon);
}

void AbilityIconApplier::ShowLock(bool isLocked, bool isUnlocked) {
  _locked->Owner().SetActive(isLocked);
  _unlocked->Owner().SetActive(isUnlocked);
}

}  // namespace Zal
