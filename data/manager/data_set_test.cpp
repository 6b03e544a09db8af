#include <filesystem>
#include <gtest/gtest.h>
#include <set>

#include "base/json/json_value.h"
#include "base/localisation/authored_texts.h"
#include "core/logging/log_handler.h"
#include "data/framework/authored_json.h"
#include "data/framework/type_tokens.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_check.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/passive_behavior.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/core/listeners.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"

// Reads every record in assets/data/ and checks what a writer of data easily gets wrong.
namespace Zal {
namespace {

using Orvex::JsonValue;

class DataSetTest : public testing::Test {
 protected:
  DataSetTest() {
    _listeners.Add(LogHandler::OnLogError, this, &DataSetTest::Note);
    _listeners.Add(LogHandler::OnLogWarning, this, &DataSetTest::Note);
    DataManager::Instance().InitializeLocalData(DataLoad::Full);
    _messages.clear();
  }
  ~DataSetTest() override { _listeners.Clear(); }

  void Note(const std::string&, const std::string& message) { _messages.push_back(message); }
  std::string TakeMessages() {
    std::string all;
    for (const std::string& message : std::exchange(_messages, {})) all += "\n  " + message;
    return all;
  }

  Engine::World _world;
  const Engine::Folder _package = _world.Get<Engine::Directories>().Package;
  const DataFiles _files{_package};
  Engine::Listeners _listeners;
  std::vector<std::string> _messages;
};

TEST_F(DataSetTest, EveryRecordReadsAndAllItsLinksLeadSomewhere) {
  static constexpr AuthoredType ANY{"Zal::Record"};
  ASSERT_FALSE(_files.Database().empty());
  for (const std::string& fault : DataCheck::FaultsOf(_files)) ADD_FAILURE() << fault;
  for (const auto& [guid, path] : _files.Database()) {
    SCOPED_TRACE("assets/data/" + path);
    const Ptr<Record> record = AssetsManager::Instance().GetData(guid, ANY);
    if (!record) {
      ADD_FAILURE() << TakeMessages();
      continue;
    }
    EXPECT_TRUE(TypeTokens::Instance().IsValid(*record, guid + ":"));
    EXPECT_TRUE(_messages.empty()) << TakeMessages();
  }
}

// A folder that has the name of a table's class instead of the table's own would be overlooked.
TEST_F(DataSetTest, TablesHoldTheRecordsOfTheirClass) {
  const AuthoredData& data = DataManager::Instance().Data;
  std::set<std::string> tables;
  for (AuthoredTable* const table : data.Tables()) tables.insert(table->About.Name);
  for (AuthoredTable* const table : data.Tables()) {
    const std::string className = table->About.Type.Name();
    EXPECT_TRUE(tables.contains(className) || !_package.Has("data/" + className))
        << "The records in " << className << " belong into " << table->About.Name;
    for (const std::string& guid : _files.RecordsOf(table->About)) {
      const Ptr<Record> record = AssetsManager::Instance().GetData(guid, table->About.Type);
      EXPECT_TRUE(AddressAs(table->About.Type, record)) << guid << " doesn't belong to " << table->About.Name;
    }
  }
  for (AuthoredSingle* const single : data.Configurations()) {
    EXPECT_LE(_files.RecordsOf(single->About).size(), 1u) << single->About.Name;
  }
}

TEST_F(DataSetTest, TheServerDeliversEveryRecord) {
  DataManager& manager = DataManager::Instance();
  manager.Reset();
  manager.InitializeFromServer(DataManagerRequiredData(MakeAuthoredUnits(_files)), nullptr,
                               DataLoad::Partial);
  for (AuthoredTable* const table : manager.Data.Tables()) {
    if (table->About.UnitKey.empty()) continue;
    EXPECT_EQ(table->Guids(), _files.RecordsOf(table->About)) << table->About.Name;
    for (const auto& [guid, record] : table->AllRecords()) EXPECT_TRUE(record) << guid;
  }
  EXPECT_TRUE(_messages.empty()) << TakeMessages();
}

// The player's collectibles are known by this id.
TEST_F(DataSetTest, CollectiblesHaveTheirGuidAsTheirId) {
  for (const auto& [guid, collectible] : DataManager::Instance().Data.CollectibleData.Dictionary()) {
    EXPECT_EQ(collectible->Id, guid);
  }
}

// An ability that answers others needs a passive that lets the creature use it, and such a passive needs the ability.
// Whoever pays for a milestone has something from it.
TEST_F(DataSetTest, CreaturesCanUseAllThatTheyHave) {
  for (const auto& [guid, species] : DataManager::Instance().Data.CreatureStaticData.Dictionary()) {
    std::set<std::string> learnt;
    for (const RoundData& round : species->RoundDataList) {
      std::set<PassiveReaction> reactions;
      for (const auto& passive : round.PassiveListData) {
        reactions.insert(FindReaction(passive.GetNoWarning()));
        learnt.insert(passive.Guid);
      }
      for (const auto& passive : round.ReactivePassiveListData) learnt.insert(passive.Guid);
      using enum PassiveReaction;
      EXPECT_EQ(reactions.contains(CounterAttack), bool(round.AbilityResponseData)) << guid;
      EXPECT_EQ(reactions.contains(OnOpponentEscape), bool(round.AbilityOnOpponentEscapeData)) << guid;
    }
    const auto milestones = species->Milestone.GetNoWarning();
    for (const auto& milestone : milestones ? milestones->Milestones : std::vector<MilestoneNode>()) {
      for (const auto& node : milestone.Nodes) {
        const std::string& what = node->GetGuid();
        EXPECT_TRUE(what.empty() || learnt.contains(what) || species->GetAbilityItem(what))
            << guid << ": " << what;
      }
    }
  }
}

// All texts that look like keys, in whatever member they stand.
void FindTextKeys(const JsonValue& json, std::set<std::string>& keys) {
  const auto* const text = json.As<std::string>();
  if (text && text->starts_with("IDS_")) keys.insert(*text);
  if (const auto* const items = json.As<JsonValue::Array>()) {
    for (const JsonValue& item : *items) FindTextKeys(item, keys);
  }
  if (const auto* const members = json.As<JsonValue::Object>()) {
    for (const auto& [_, value] : *members) FindTextKeys(value, keys);
  }
}

// The places to fill, as in "{0} of {1}".
std::string PlacesIn(const JsonValue& text) {
  std::string places;
  for (char digit = '0'; digit <= '9'; digit++) {
    if (text.ToText().find({'{', digit, '}'}) != std::string::npos) places += digit;
  }
  return places;
}

// English has all texts that the data asks for, and every other language has those of English.
TEST_F(DataSetTest, EveryLanguageHasAllTexts) {
  std::set<std::string> keys;
  for (const auto& [guid, _] : _files.Database()) FindTextKeys(JsonValue::Parse(_files.Read(guid)), keys);
  for (const auto& [_, resource] : DataManager::Instance().Data.ResourceTypeData.Dictionary()) {
    keys.insert(resource->GetResourceLocalizeKeyName());
  }
  const Orvex::AuthoredTexts authored(_package);
  const JsonValue::Object english = authored.Read("English");
  for (const std::string& key : keys) EXPECT_TRUE(english.Find(key)) << "English lacks " << key;

  const std::vector<std::string> languages = authored.Languages();
  for (const std::string& language : languages) {
    EXPECT_EQ(authored.FindDoubledKeys(language), std::vector<std::string>()) << language;
    const JsonValue::Object texts = authored.Read(language);
    for (const auto& [key, text] : english) {
      const JsonValue* const translation = texts.Find(key);
      ASSERT_TRUE(translation) << language << " lacks " << key;
      EXPECT_EQ(PlacesIn(*translation), PlacesIn(text)) << language << " " << key;
    }
  }
  EXPECT_GT(languages.size(), 1u);
}

}  // namespace
}  // namespace Zal
