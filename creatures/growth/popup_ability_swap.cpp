#include "creatures/growth/popup_ability_swap.h"

#include "commands/creatures/creature.h"
#include "core/util/localize.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "engine/interface/layout_group.h"
#include "engine/scene/template.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void PopupAbilitySwap::Open(const Creature& creature, const std::string& newAbility, Chosen whenChosen) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(CREATURE, creature.CreatureDataId);
  parameters->addParam(ABILITY, newAbility);
  parameters->addParam(CHOSEN, std::move(whenChosen));
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, "Error");
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupAbilitySwap::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_abilities", _abilities);
  fields("_choices", _choices, Engine::Count{MOST});
  fields("_closeButton", _closeButton);
}

void PopupAbilitySwap::ArrangeTemplate() {
  _abilities->Add<Engine::LayoutElement>().PreferredHeight = 210;
  _abilities->Add<Engine::HorizontalLayoutGroup>().ChildAlignment = Engine::TextAlignment::Centre;
}

void PopupAbilitySwap::SetPopupParameters(const Parameters& parameters) {
  const auto creature = PlayerSave::Instance().GetOwnedCreature(parameters.getParam(CREATURE));
  if (!creature) return ClosePopup();
  const auto chosen = parameters.getParam(CHOSEN);
  const auto ability = parameters.getParam(ABILITY);
  _title->SetText(ability);
  _message->SetText(Localize("IDS_ABILITY_SWAP_DESC", {ability, Localize(creature->Data->LocalizedKeyName)}));
  // As they are without prestige.
  const auto own =
      AbilityModelProvider(*creature, AbilityDisplay{.IsTournamentLevel = true}).GetActiveAbilities();
  for (size_t i = 0; i < _choices.size(); i++) {
    const size_t place = i + CreaturePrestigeHelper::FIRST_REPLACEABLE;  // from 1 on
    _choices[i]->Owner().SetActive(place <= own.size());
    if (place > own.size()) continue;
    const Ptr<AbilityModel>& model = own[place - 1];
    const std::string name = model->GetLocalizedAbilityName();
    GrowthCell& cell = Engine::Instantiate(Engine::Template<GrowthCell>(), _abilities.Get());
    LeaveToGroup(cell.Owner());
    cell.Show({name, {}, model});
    SetLabel(*_choices[i], Localize("IDS_ABILITY_SWAP_CHOICE", {name}));
    CloseOnClick(_choices[i], [chosen, place] { chosen(static_cast<int32_t>(place)); });
  }
  CloseOnClick(_closeButton);
}

}  // namespace Zal
