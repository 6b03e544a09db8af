#include "core/setup/setup.h"

#include "features/conversion/generic_dna_section.h"
#include "features/rewards/conversion_popups.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup CONVERSION([](Engine::World& world) {
  DefinePopup<PopupGenericDnaInfo>(world);
  DefineSheetSection<CharacterSheetGenericDnaConversion>(world, SheetPlace::GenericDna);
});

}  // namespace Zal
