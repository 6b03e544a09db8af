#include "ui/widgets/images/arena_icon.h"

#include "engine/scene/world.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/texts/text_plate.h"

namespace Zal {

void ArenaIcon::Describe(Engine::Fields& fields) {
  fields("_shine", _shine);
  fields("_rim", _rim);
  fields("_icon", _icon);
  fields("_name", _name);
  fields("_stars", _stars);
}

void ArenaIcon::ArrangeTemplate() {
  constexpr float SHINE = 330, ICON = 170, RIM = 8, MIDDLE = 40;
  constexpr Engine::Colour NIGHT = Engine::Hex(0x16365C);
  PutPart(Owner(), {}, SIZE);
  PutPart(GatherParts(*this), {}, SIZE);
  PutPart(_shine->Owner(), {0, MIDDLE}, {SHINE, SHINE});
  PutPart(_rim->Owner(), {0, MIDDLE}, {ICON + 2 * RIM, ICON + 2 * RIM});
  PutPart(_icon->Owner(), {0, MIDDLE}, {ICON, ICON});
  PutPart(_stars->Owner(), {0, MIDDLE - ICON / 2}, {ArenaStars::WIDTH, ArenaStars::SIDE});
  PutPart(_name->Owner(), {0, MIDDLE - ICON / 2 - 56}, {SIZE.X, 70});
  MakeSurface(*_rim, NIGHT);
  _rim->IsRaycastTarget = false;
  StyleLabel(*_name, 52, Engine::TextAlignment::Centre);
  _name->IsBold = true;
  TextPlate::PutBehind(*_name);  // the sky may be pale
}

void ArenaIcon::Show(const ShownArena& arena) {
  _name->SetText((arena.Number.empty() ? "" : "<size=70%>" + arena.Number + "</size>  ") + arena.Name);
  _stars->Owner().SetActive(arena.Star && arena.Stars > 0);
  if (arena.Star) _stars->Show(arena.Stars, *arena.Star);
  _rim->Owner().SetActive(arena.Icon.has_value());
  _icon->Owner().SetActive(arena.Icon.has_value());
  _shine->Owner().SetActive(arena.Icon && arena.Shine);
  if (arena.Icon) _icon->LoadImageFromBundle(*arena.Icon);
  if (arena.Icon && arena.Shine) _shine->LoadImageFromBundle(*arena.Shine);
}

void ArenaIcon::OnFrame() {
  constexpr float DEGREES_A_SECOND = 20;
  _rim->SetEnabled(_icon->FindSibling<Engine::Image>()->Colour.A > 0);  // not around nothing
  Engine::SceneObject& shine = _shine->Owner();
  const float turn = -DEGREES_A_SECOND * GetWorld().Clock.UnscaledDelta();
  shine.LocalRotation = shine.LocalRotation * Engine::Quaternion::FromEuler(0, 0, turn);
}

}  // namespace Zal
