#include "core/setup/setup.h"

#include "creatures/abilities/popup_ability_description_glossary.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup ABILITIES([](Engine::World& world) { DefinePopup<PopupAbilityDescriptionGlossary>(world); });

}  // namespace Zal
