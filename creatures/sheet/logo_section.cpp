#include "creatures/sheet/logo_section.h"

#include "data/records/creatures/character_sheet_static_data.h"
#include "engine/interface/image.h"
#include "engine/interface/layout_element.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void CreatureLogoController::Describe(Fields& fields) {
  fields("_logo", _logo);
  fields("_notice", _notice);
}

void CreatureLogoController::ArrangeTemplate() {
  constexpr float HEIGHT = 96, WIDTH = 640;
  Owner().Add<Engine::LayoutElement>().PreferredHeight = HEIGHT;
  auto& ground = Owner().Add<Engine::Image>();
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  PutPart(_logo->Owner(), {-190, 0}, {HEIGHT, HEIGHT});
  PutPart(_notice->Owner(), {40, 0}, {WIDTH, HEIGHT});
  _notice->FontSize = 26;
  _notice->Alignment = Engine::TextAlignment::Centre;
  _notice->Colour = Engine::Hex(0xC7D8EA);
  _notice->IsRaycastTarget = false;
}

bool CreatureLogoController::Init(const CreatureStaticData& species) {
  const Ptr<CharacterSheetStaticData> look = species.CharacterSheet();
  const auto logo = look->Logo.GetNoWarning();
  if (!logo) return false;
  if (std::exchange(_shown, look->Logo.Guid) != look->Logo.Guid) _logo->LoadImageFromBundle(*logo);
  _notice->SetText(look->CopyrightText);
  return true;
}

}  // namespace Zal
