#include "devtools/framework/record_options.h"

#include <algorithm>

#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"

namespace Zal {

namespace {

std::vector<DebugOption> InOrder(std::vector<DebugOption> options) {
  std::ranges::sort(options, {}, &DebugOption::Text);
  return options;
}

template <class Table, class Record>
std::vector<DebugOption> AllOf(Table& table, std::string Record::* name) {
  std::vector<DebugOption> options;
  for (const auto& [guid, record] : table.Dictionary()) options.push_back({(*record).*name, guid});
  return InOrder(std::move(options));
}

bool IsListed(const CreatureStaticData& species, CreatureDisplayCondition condition) {
  switch (condition) {
    case CreatureDisplayCondition::EnabledInLab:
      return species.EnabledInLab;
    case CreatureDisplayCondition::EnabledInBattle:
      return species.EnabledInBattle;
    case CreatureDisplayCondition::EnabledInGeo:
      return species.EnabledInGeo;
    default:
      return true;
  }
}

}  // namespace

std::vector<DebugOption> CreatureOptions(CreatureDisplayCondition condition) {
  std::vector<DebugOption> options;
  for (const auto& [guid, species] : DataManager::Instance().Data.CreatureStaticData.Dictionary()) {
    if (!species->Deprecated && IsListed(*species, condition)) options.push_back({species->DevName, guid});
  }
  return InOrder(std::move(options));
}

std::vector<DebugOption> SkinOptions(const std::string& creatureGuid) {
  std::vector<DebugOption> options;
  const auto species = DataLink<CreatureStaticData>(creatureGuid).GetNoWarning();
  if (!species) return options;
  for (const auto& link : species->SkinList) {
    if (const auto skin = link.Get()) options.push_back({skin->DevName, link.Guid});
  }
  return InOrder(std::move(options));
}

std::string NameOfOption(const std::vector<DebugOption>& options, const std::string& key) {
  const auto found = std::ranges::find(options, key, &DebugOption::Key);
  return found == options.end() ? "" : found->Text;
}

}  // namespace Zal
