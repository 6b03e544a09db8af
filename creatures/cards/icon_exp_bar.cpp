#include "creatures/cards/icon_exp_bar.h"

#include <cmath>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/world.h"
#include "session/player/player_save.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr Engine::Colour NORMAL_ICON = Engine::Hex(0x2F80DC), HYBRID_ICON = Engine::Hex(0xB04FE0),
                         OMEGA_ICON = Engine::Hex(0xAEC7FF);

constexpr float SWEEP_WIDTH = 56, SECONDS_PER_SWEEP = 1.8f;

}  // namespace

void IconExpBar::Describe(Engine::Fields& fields) {
  fields("_slider", _slider, Engine::OnSameObject{});
  fields("_lightSweep", _lightSweep);
  fields("_iconImage", _iconImage);
  fields("_arrow", _arrow);
  fields("_showCreateText", ShowsCreateText);
}

void IconExpBar::ArrangeTemplate() {
  constexpr float WIDTH = 196, HEIGHT = 36;
  PlacePart(*this, {32, 20, WIDTH, HEIGHT});
  PlacePart(_slider->Ratio(), {32, 2, WIDTH - 42, HEIGHT - 4});
  PlacePart(*_lightSweep, {40, 5, SWEEP_WIDTH, HEIGHT - 10});
  PlacePart(*_iconImage, {-24, -8, 52, 52});
  PlacePart(_slider->Level(), {-24, -8, 52, 52});
  PlacePart(*_arrow, {-24, 44, 52, 52});
  MakeSurface(*_lightSweep, Engine::Hex(0xFFFFFF, 0.3f));
  MakeSurface(*_iconImage, NORMAL_ICON);
  _arrow->IsRaycastTarget = false;
  Engine::SceneObject& level = _slider->Level().Owner();
  level.SetSiblingIndex(Owner().ChildCount() - 1);
  ResetAnimation();
}

void IconExpBar::Refresh(const Creature& creature, bool isFakeIncrease) {
  const PlayerSave& player = PlayerSave::Instance();
  const auto resource = creature.Data->DnaResource();
  _isOwned = player.IsCreatureOwned(*creature.Data);
  _isHybrid = creature.Data->IsHybrid();
  _hasOmegaUpgrade = creature.HasOmegaUpgradeAvailable();
  _canCreateDna = _isHybrid && creature.IsFuseReady();
  _current = isFakeIncrease ? 0 : creature.Dna;
  _maxVisual = resource->GetVisualMax();
  _isMaxLevel = creature.IsMaxLevel();
  _max = creature.GetCurrentNextMaxDnaAmount();
  _level = creature.Level;
  _slider->SetTextColor(IsReady() ? Engine::Colour() : resource->GetColor());  // yellow is lost on green
  SetupIcon();
  SetExpRatio(_current);
  RefreshAnimation();
  SetFillerColor();
}

void IconExpBar::SetupIcon() {
  if (_isOwned) {
    _slider->SetLevel(std::to_string(_level));
  } else {
    _slider->SetLockStateIcon(_current < _max);
  }
  _iconImage->Colour = _hasOmegaUpgrade ? OMEGA_ICON : _isHybrid ? HYBRID_ICON : NORMAL_ICON;
}

void IconExpBar::SetExpRatio(int64_t dna) {
  if (_isMaxLevel) {
    _slider->SetDnaRatio(Localize("IDS_RATIO_MAX", {ShortDnaText(dna, _maxVisual)}));
    _slider->SetDnaSliderValue(1);
  } else if (!_isOwned && dna >= _max && ShowsCreateText) {
    _slider->SetDnaRatio(Localize("IDS_UNLOCK"));
    _slider->SetDnaSliderValue(1);
  } else {
    SetExpRatio(dna, _max);
  }
}

void IconExpBar::SetExpRatio(int64_t dna, int64_t needed) {
  _slider->SetDnaRatio(ShortDnaText(dna, _maxVisual) + "/" + std::to_string(needed));
  _slider->SetDnaSliderValue(needed > 0 ? float(dna) / float(needed) : 1);
}

void IconExpBar::RefreshAnimation() {
  // The bar itself says whether there is enough DNA.
  const char* const sign = _hasOmegaUpgrade ? "experience"
                           : IsReady()      ? "upgrade"
                           : _canCreateDna  ? "fusion"
                                            : nullptr;
  _lightSweep->Owner().SetActive(IsReady());
  _arrow->Owner().SetActive(sign != nullptr);
  if (sign) _arrow->Sprite = Engine::New<Engine::Sprite>(sign);
}

void IconExpBar::SetFillerColor() { _slider->SetFillerColor(IsReady() ? READY_BAR : NORMAL_BAR); }

void IconExpBar::ResetAnimation() {
  _lightSweep->Owner().SetActive(false);
  _arrow->Owner().SetActive(false);
  _slider->SetFillerColor(NORMAL_BAR);
}

// All cards in step.
void IconExpBar::OnFrame() {
  if (!_lightSweep->Owner().IsActiveSelf()) return;
  const float share = float(std::fmod(GetWorld().Clock.Time() / SECONDS_PER_SWEEP, 1.0));
  const float from = 28, to = Engine::RectOf(*this).Width() - SWEEP_WIDTH - 6;
  _lightSweep->Rect().SetAnchoredX(from + (to - from) * share);
}

}  // namespace Zal
