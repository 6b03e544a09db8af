#include "core/setup/setup.h"

#include "creatures/abilities/ability_description_utils.h"
#include "creatures/abilities/popup_ability_description_glossary.h"
#include "data/records/abilities/ability_static_data.h"
#include "session/player/game_answers.h"
#include "ui/popups/popup_templates.h"

namespace Zal {
namespace {

const Setup ABILITIES([](Engine::World& world) {
  DefinePopup<PopupAbilityDescriptionGlossary>(world);

  Answer<&RunningGame::DescribeAbility>([](const AbilityStaticData& ability, float attack, float health) {
    return LocProcessorUtils::Fill(ability.Description,
                                   AbilityDescriptionUtils::CreateLookupTable(ability, attack, health));
  });
});

}  // namespace
}  // namespace Zal
