// The species' logo, and the notice that belongs to it, at the sheet's foot.
#pragma once
#include "creatures/sheet/parts/sheet_sections.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class CreatureLogoController : public SheetSection {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  bool Refresh(const CharacterSheetModel& sheet) override { return Init(*sheet.CreatureStaticData); }
  // Answers whether the species has a logo.
  bool Init(const CreatureStaticData& species);

 private:
  Engine::Ref<PreviewImageLoader> _logo;
  Engine::Ref<Engine::Text> _notice;
  std::string _shown;
};

}  // namespace Zal
