/*
 * Each command reaches the backend through one accessor, and the optional account fixed at
 * construction decides where it goes: with an account the overrides of that account are read and
 * changed, without one everybody's options. Data from a package first becomes definitions, then
 * key and content pairs, then options. One published table may be spread over several keys, so
 * publishing and deleting first list what is there and pick out the parts that belong together.
 * When several definitions link to one another, Expect has to run before they are published,
 * because it fills the set of GUIDs that the accessor consults while writing.
 */
#include "devtools/options/options_tool.h"

#include <ranges>

#include "data/framework/online_option_utils.h"
#include "data/manager/authored_data.h"
#include "data/manager/data_files.h"
#include "data/manager/option_data.h"
#include "data/records/tokens.h"
#include "devtools/options/derived_definitions.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {

constexpr const char* INCUBATOR_RARITIES = "INCUBATOR_RARITIES";

// Compares addresses, as the type descriptor of a table is the very AUTHORED_TYPE object of its
// record type. Tables without a definition class of their own get the plain dictionary one.
Ptr<DictionaryDefinition> DefinitionFor(const AuthoredMember& table) {
  if (&table.Type == &AUTHORED_TYPE<AchievementV2Data>) return New<AchievementV2Definition>();
  if (&table.Type == &AUTHORED_TYPE<GGMissionData>) return New<GrowthGuideDefinition>();
  if (&table.Type == &AUTHORED_TYPE<MissionV2Data>) return New<MissionV2Definition>();
  return New<DictionaryDefinition>();
}

}  // namespace

OptionsTool::OptionsTool(Orvex::SorvelConnectionInfo info, std::optional<int64_t> account)
    : _accessor(std::move(info)), _account(account) {
  RegisterAllRecords();
}

Orvex::Dictionary<std::string, std::string> OptionsTool::List() const {
  if (_account) return _accessor.GetAllOverride(*_account);
  Orvex::Dictionary<std::string, std::string> contents;
  for (const auto& [key, option] : _accessor.GetAllOnlineOptions())
    contents[key] = option.Content.value_or("");
  return contents;
}

std::optional<std::string> OptionsTool::Get(const std::string& key) const {
  return _account ? _accessor.GetOverride(key, *_account) : _accessor.GetOnlineOption(key);
}

bool OptionsTool::Set(const std::string& key, const std::string& content) const {
  // Checking comes before writing: when it throws, nothing has been sent yet.
  const bool isData = OptionData::Check(key, content);
  if (_account) {
    _accessor.SetOverride(key, content, *_account);
  } else {
    _accessor.SetOnlineOption(key, content);
  }
  return isData;
}

void OptionsTool::DeleteOne(const std::string& key) const {
  if (_account) {
    _accessor.DeleteOverride(key, *_account);
  } else {
    _accessor.DeleteOnlineOption(key);
  }
}

std::vector<std::string> OptionsTool::PartsOf(const std::string& key) const {
  const auto all = List();
  std::vector<std::string> parts;
  for (const auto& [other, _] : all) {
    // Besides the chunks, the triggers option counts as a part, as it is published along with its
    // table under a suffixed key.
    if (OptionData::WithoutChunk(other) != key && other != key + TriggeredDefinition::TRIGGERS) continue;
    parts.push_back(other);
    const std::string compressed = OnlineOptionUtils::GetEncodedKey2(other);
    if (all.Contains(compressed)) parts.push_back(compressed);
  }
  return parts;
}

size_t OptionsTool::Delete(const std::string& key) const {
  const std::vector<std::string> parts = PartsOf(key);
  // How many chunks there are comes last, and goes first.
  for (const std::string& part : std::views::reverse(parts)) DeleteOne(part);
  return parts.size();
}

void OptionsTool::Expect(const std::vector<Ptr<OnlineOptionDefinition>>& definitions,
                         const Engine::Folder& package) {
  const DataFiles files(package);
  for (const auto& definition : definitions) {
    const auto table = definition.As<DictionaryDefinition>();
    // Without a folder name, the prefix below would be just "/".
    if (!table || table->FolderName.empty()) continue;
    for (const auto& [guid, path] : files.Database())
      if (path.starts_with(table->FolderName + "/")) _accessor.PublishedTogether.insert(guid);
  }
}

void OptionsTool::Publish(const OnlineOptionDefinition& definition, const Engine::Folder& package) const {
  // Converting comes first, so that data which can't be converted leaves the options on the
  // backend as they were.
  const auto contents = definition.ToKeyContent(DataFiles(package));
  const std::vector<std::string> before = PartsOf(definition.Name);
  // Chunks count from when their number is there, which comes last.
  const std::string count = definition.Name + std::string(OptionData::CHUNK_COUNT);
  if (Engine::Contains(before, count)) DeleteOne(count);
  if (_account) {
    // The batch looks up what exists only now, after the count was deleted. A new count is
    // therefore an insert, and those are sent after the updates of existing chunks.
    _accessor.SetBatchOverride(contents, *_account);
  } else {
    for (const auto& [key, content] : contents) _accessor.SetOnlineOption(key, content);
  }
  // Removes what the new data no longer fills: when a table had three chunks and now needs two,
  // the third goes here. It comes last, after the new contents are in place.
  for (const std::string& key : before)
    if (!contents.Contains(key)) DeleteOne(key);
}

std::vector<Ptr<OnlineOptionDefinition>> OptionsTool::AllDefinitions(const Engine::Folder& package) {
  const DataFiles files(package);
  const AuthoredData members;
  std::vector<Ptr<OnlineOptionDefinition>> definitions;
  for (const AuthoredTable* table : members.Tables()) {
    if (table->About.UnitKey.empty() || files.RecordsOf(table->About).empty()) continue;
    const Ptr<DictionaryDefinition> definition = DefinitionFor(table->About);
    definition->Name = OptionData::KeyOf(table->About);
    // Expect compares this name with the start of each record's path, so it has to be the folder
    // that holds the table's records.
    definition->FolderName = table->About.Name;
    definition->TypeName = table->About.Type.Name();
    definitions.push_back(definition);
  }
  for (const AuthoredSingle* single : members.Configurations()) {
    const std::vector<std::string>& guids = files.RecordsOf(single->About);
    // A configuration is one object, so its first record is taken; the check for emptiness has to
    // come before front().
    if (single->About.UnitKey.empty() || guids.empty()) continue;
    const auto definition = New<SingleObjectDefinition>();
    definition->Name = OptionData::KeyOf(single->About);
    definition->Data.Guid = guids.front();
    definitions.push_back(definition);
  }
  // Added whatever the package holds, so the result is never empty.
  definitions.push_back(New<IncubatorRarityDefinition>());
  definitions.back()->Name = INCUBATOR_RARITIES;
  return definitions;
}

}  // namespace Zal
