#include "devtools/menus/creatures/species_choice.h"

#include <algorithm>

#include "core/util/localize.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "data/manager/data_manager.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/framework/record_options.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

std::string NameOfSpecies(const CreatureStaticData& species) {
  const std::string name = Localize(species.LocalizedKeyName);
  return name == "[" + species.LocalizedKeyName + "]" ? species.DevName : name;
}

std::string FirstSpecies(const DebugMenu& menu, const std::vector<DebugOption>& options) {
  Ptr<CreatureStaticData> wanted;
  if (CharacterSheetModel::IsValid()) {
    wanted = CharacterSheetModel::Instance().CreatureStaticData;
  } else if (menu.Arguments.hasParam(DebugFactory::INITIAL_CREATURE_DATA)) {
    wanted = menu.Arguments.getParam(DebugFactory::INITIAL_CREATURE_DATA);
  }
  const std::string guid = wanted ? DataManager::Instance().GetGuid(*wanted) : "";
  if (!NameOfOption(options, guid).empty()) return guid;
  return options.empty() ? "" : options.front().Key;
}

}  // namespace

std::vector<DebugOption> SpeciesChoice::Options() const {
  std::vector<DebugOption> options;
  for (const auto& [guid, species] : DataManager::Instance().Data.CreatureStaticData.Dictionary()) {
    if (species->IsPlayable())
      options.push_back({ShowsDevNames ? species->DevName : NameOfSpecies(*species), guid});
  }
  std::ranges::stable_sort(options, {}, &DebugOption::Text);
  return options;
}

void SpeciesChoice::List(DebugMenu& menu, const std::string& label) {
  if (Guid.empty()) Guid = FirstSpecies(menu, Options());
  const auto species = Species();
  const std::string name = !species ? "" : ShowsDevNames ? species->DevName : NameOfSpecies(*species);
  menu.Choice(label, name, [this] { return Options(); }, [this](const std::string& guid) { Guid = guid; });
}

Ptr<CreatureStaticData> SpeciesChoice::Species() const {
  return DataLink<CreatureStaticData>(Guid).GetNoWarning();
}
Ptr<Creature> SpeciesChoice::Known() const { return PlayerSave::Instance().GetCreature(Guid); }
Ptr<Creature> SpeciesChoice::Owned() const { return PlayerSave::Instance().GetOwnedCreature(Guid); }

}  // namespace Zal
