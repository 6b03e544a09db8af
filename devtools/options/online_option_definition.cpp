/*
 * Turns definitions into option texts. A definition is read from JSON by its "$type", finds its
 * records in the data files, and puts them into an OnlineOptionsPayload, which collects the plain
 * and compressed forms and the checksums. Tables pass through FillPayloadWithDict, which writes
 * them whole or in chunks. Corrections bring finished texts and go around Add.
 * RegisterOptionDefinitions has to run before any definition is read, since the class names are
 * looked up in TypeTokens.
 */
#include "devtools/options/online_option_definition.h"

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/authored_json.h"
#include "data/framework/online_option_compression.h"
#include "data/framework/online_option_utils.h"
#include "data/framework/type_tokens.h"
#include "data/manager/data_files.h"
#include "data/manager/option_data.h"
#include "devtools/options/derived_definitions.h"
#include "devtools/options/type_helper.h"
#include "engine/files/file.h"

namespace Zal {

namespace {

// Goes through JsonValue so that quotes and backslashes in a GUID come out escaped.
std::string Quote(const std::string& text) { return Orvex::JsonValue(text).ToJson(); }

// As a table's content begins with "{", has its records, and ends with "}".
std::string WriteRecords(const DataDictionary& records) {
  std::vector<std::string> members;
  for (const auto& [guid, record] : records) members.push_back(Quote(guid) + ":" + WriteRecord(*record));
  return "{" + Orvex::Join(members, ",") + "}";
}

void RequireRecord(const DataFiles& files, const std::string& guid) {
  if (!files.Has(guid)) throw Engine::InvalidOperation("There is no record " + guid + ".");
}

// Parses the text twice: once to find the class, then as a record of that class. The name serves
// to tell the reader of an error which file or record it was.
Ptr<Record> ReadNamed(const std::string& json, const std::string& name) {
  const Orvex::JsonValue document = Orvex::JsonValue::Parse(json);
  const Orvex::JsonValue* const type = document.Find("$type");
  if (!type) throw Engine::InvalidOperation(name + " doesn't name its class.");
  Ptr<Record> record = ReadRecord(json, TypeTokens::Instance().BindToType(type->ToText()), name);
  if (!record) throw Engine::InvalidOperation(name + " can't be read.");
  return record;
}

}  // namespace

// A misspelt member would be left out without a word.
Ptr<Record> ReadAnyRecord(const DataFiles& files, const std::string& guid) {
  const AuthoredType& any = AUTHORED_TYPE<Record>;
  // A linked GUID counts as a plain Record if the data set has it, and as null if not. The linked
  // file isn't opened to learn its real class.
  const DataCheck check([&](const std::string& other) { return files.Has(other) ? &any : nullptr; });
  const std::string json = files.Read(guid);
  // Checked before reading, with all faults joined in one message that also gives the path.
  const std::vector<std::string> faults = check.FaultsOf(json, any);
  if (!faults.empty())
    throw Engine::InvalidOperation("data/" + files.Database().At(guid) + ", " + Orvex::Join(faults, "; "));
  return ReadNamed(json, guid);
}

Ptr<OnlineOptionDefinition> ReadDefinition(const std::string& path) {
  const Ptr<Record> record = ReadNamed(Engine::ReadFile(path), path);
  // Corrections aren't definitions themselves, so they are wrapped in one. What is neither is
  // refused.
  if (const auto correction = record.As<IOnlineOptions>()) return New<CorrectionDefinition>(*correction);
  const auto definition = record.As<OnlineOptionDefinition>();
  if (!definition) throw Engine::InvalidOperation(path + " doesn't say what to publish.");
  return definition;
}

// Each call that succeeds adds two contents and one checksum. DB_RARITY, for example, goes with
// E2_RARITY, and both keys must be new.
void OnlineOptionsPayload::Add(const std::string& key, const std::string& plain,
                               const std::string& compressed) {
  if (!Contents.Add(key, plain) || !Contents.Add(OnlineOptionUtils::GetEncodedKey2(key), compressed))
    throw Engine::InvalidOperation("The option " + key + " is there already.");
  Checksums.Add(key, OnlineOptionUtils::GetChecksum(plain));
}

void OnlineOptionsPayload::Add(const std::string& key, const std::string& plain) {
  // Compresses the content as one text. Tables use the other overload, because their compressed
  // form is built from the records.
  Add(key, plain, OnlineOptionCompression::CompressDataAsJsonObject(plain));
}

void OnlineOptionDefinition::Describe(Fields& fields) { fields("n", Name); }

Orvex::Dictionary<std::string, std::string> OnlineOptionDefinition::ToKeyContent(
    const DataFiles& files) const {
  // A fresh payload, so keys can clash only within this one definition. The checksums are dropped.
  OnlineOptionsPayload payload;
  FillOnlineOption(files, payload);
  return payload.Contents;
}

// Stands for definitions without records of their own, such as corrections. MakeLocalDataList
// can't use those.
std::vector<std::string> OnlineOptionDefinition::RecordsOf(const DataFiles&) const {
  throw Engine::InvalidOperation(Name + " is about no records.");
}

// --- Chosen records

std::vector<std::string> SingleObjectDefinition::RecordsOf(const DataFiles& files) const {
  RequireRecord(files, Data.Guid);
  return {Data.Guid};
}

std::vector<std::string> MultipleObjectDefinition::RecordsOf(const DataFiles& files) const {
  std::vector<std::string> guids;
  // emplace_back returns the string just added, so each GUID is stored and checked in one step.
  // Repeated GUIDs stay in the list.
  for (const auto& link : DataList) RequireRecord(files, guids.emplace_back(link.Guid));
  return guids;
}

void SingleObjectDefinition::FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const {
  // The record is read and written anew rather than copied from its file, so a faulty one throws
  // here.
  payload.Add(Name, WriteRecord(*ReadAnyRecord(files, Data.Guid)));
}

void SingleObjectDefinition::Describe(Fields& fields) {
  fields("data", Data);
  OnlineOptionDefinition::Describe(fields);
}

void SingleObjectReference::FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const {
  // The record isn't read for this option, so nothing else would notice that it is missing.
  RequireRecord(files, Data.Guid);
  payload.Add(Name, Data.Guid);
}

void MultipleObjectDefinition::FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const {
  DataDictionary records;
  // A GUID that is listed twice is one entry in the table, unlike in RecordsOf.
  for (const auto& link : DataList) records[link.Guid] = ReadAnyRecord(files, link.Guid);
  // Goes straight to AddToPayload, so a chosen table is never split, however large.
  DictionaryDefinition::AddToPayload(payload, Name, records);
}

void MultipleObjectDefinition::Describe(Fields& fields) {
  fields("list", DataList);
  OnlineOptionDefinition::Describe(fields);
}

// --- Corrections

CorrectionDefinition::CorrectionDefinition(const IOnlineOptions& correction)
    : _contents(correction.ToKeyContent()) {
  // The option's key comes from the correction, which must therefore give at least one content.
  Name = _contents.begin()->first;
}

void CorrectionDefinition::FillOnlineOption(const DataFiles&, OnlineOptionsPayload& payload) const {
  // Written directly and not by Add: there is no compressed form and no checksum, and a key that
  // is there already is overwritten instead of refused.
  for (const auto& [key, content] : _contents) payload.Contents[key] = content;
}

// --- Tables

void DictionaryDefinition::Describe(Fields& fields) {
  fields("f", FolderName);
  fields("t", TypeName);
  OnlineOptionDefinition::Describe(fields);
}

// Looks the class up at each use. Derived definitions that fix their class in FillOnlineOption
// still come here from RecordsOf, and need a TypeName for that.
const AuthoredType& DictionaryDefinition::Type() const {
  const AuthoredType* const type = TypeTokens::Instance().FindClass(TypeName);
  if (!type) throw Engine::InvalidOperation("There is no record class \"" + TypeName + "\".");
  return *type;
}

void DictionaryDefinition::FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const {
  FillPayloadWithDict(payload, GetDataFromAssets(files, Type()));
}

std::vector<std::string> DictionaryDefinition::RecordsOf(const DataFiles& files) const {
  std::vector<std::string> guids;
  for (const auto& [guid, _] : GetDataFromAssets(files, Type())) guids.push_back(guid);
  return guids;
}

DataDictionary DictionaryDefinition::GetDataFromAssets(const DataFiles& files,
                                                       const AuthoredType& type) const {
  DataDictionary records;
  for (const auto& [guid, path] : files.Database()) {
    // The slash keeps a folder "Mission" from taking in "MissionV2Data/". Folders further down
    // match too, and an empty name takes the whole data set.
    if (!FolderName.empty() && !path.starts_with(FolderName + "/")) continue;
    // The class is known only after reading, so a faulty file in the folder throws even if its
    // record would be left out.
    Ptr<Record> record = ReadAnyRecord(files, guid);
    if (AddressAs(type, record)) records[guid] = std::move(record);
  }
  return records;
}

void DictionaryDefinition::FillPayloadWithDict(OnlineOptionsPayload& payload,
                                               const DataDictionary& records) const {
  // The limit is measured on the plain text: 256 allows 262144 bytes, and a table of just that
  // size stays whole.
  const bool isLarge = MaxChunkSizeInKb > 0 && WriteRecords(records).size() > size_t(MaxChunkSizeInKb) * 1024;
  if (isLarge) {
    AddAsChunksToPayload(payload, Name, MaxChunkSizeInKb, records);
  } else {
    AddToPayload(payload, Name, records);
  }
}

void DictionaryDefinition::AddToPayload(OnlineOptionsPayload& payload, const std::string& key,
                                        const DataDictionary& records) {
  const auto compressed = OnlineOptionUtils::CreateCompressedDictionary(records);
  payload.Add(key, WriteRecords(records), Orvex::TypeHelper::Serialize(compressed).ToJson());
}

// Fills chunks in the order of the records and never goes back to an earlier one. With a limit of
// 2 KB, records of some 100, 100, 3000 and 100 bytes give three chunks: the first two together,
// the large one, and the last.
void DictionaryDefinition::AddAsChunksToPayload(OnlineOptionsPayload& payload, const std::string& key,
                                                int32_t maxChunkSizeInKb, const DataDictionary& records) {
  // A negative size would become a huge one as size_t. As 0, it gives each record a chunk of its
  // own.
  const size_t limit = size_t(std::max(maxChunkSizeInKb, 0)) * 1024;
  int32_t count = 0;
  size_t size = 0;
  DataDictionary chunk;
  const auto end = [&] {
    // Nothing is open before the first record, so a large one at the start doesn't leave an empty
    // chunk. Numbers begin at 1 and have no gaps.
    if (chunk.empty()) return;
    AddToPayload(payload, OptionData::ChunkKey(key, ++count), chunk);
    chunk.clear();
    size = 0;
  };
  for (const auto& [guid, record] : records) {
    // Measured as a table of one, with its own braces. The sum is thus never less than the joined
    // text, which has one pair of braces and a comma between records.
    const size_t more = WriteRecords({{guid, record}}).size();
    if (size + more > limit) end();
    if (more > limit)  // it has one all the same: players would miss it
      LogWrapper::LogWarning("The record " + guid + " of " + key + " is larger than a chunk may be.");
    chunk[guid] = record;
    size += more;
  }
  // The last chunk is still open after the loop, and must be counted before the count is written.
  // Without records the count is 0.
  end();
  payload.Add(key + std::string(OptionData::CHUNK_COUNT), OptionData::WriteChunkCount(count));
}

// These are the names that "$type" may have in a definition's file. Corrections are listed by
// their own classes, as ReadDefinition makes the CorrectionDefinition around them.
void RegisterOptionDefinitions() {
  TypeTokens& tokens = TypeTokens::Instance();
  tokens.Add<SingleObjectDefinition>("SingleObjectDefinition");
  tokens.Add<SingleObjectReference>("SingleObjectReference");
  tokens.Add<MultipleObjectDefinition>("MultipleObjectDefinition");
  tokens.Add<DictionaryDefinition>("DictionaryDefinition");
  tokens.Add<AchievementV2Definition>("AchievementV2Definition");
  tokens.Add<GrowthGuideDefinition>("GrowthGuideDefinition");
  tokens.Add<MissionV2Definition>("MissionV2Definition");
  tokens.Add<IncubatorRarityDefinition>("IncubatorRarityDefinition");
  tokens.Add<OnlineOptionDefinition>("OnlineOptionDefinition");
  tokens.Add<AepResetConfiguration>("AepResetConfiguration");
  tokens.Add<AepReset2Configuration>("AepReset2Configuration");
  tokens.Add<AepReset2020JanConfiguration>("AepReset2020JanConfiguration");
  tokens.Add<AnniversaryBadgeGiveawayConfiguration>("AnniversaryBadgeGiveawayConfiguration");
  tokens.Add<ApexMar2021FixConfiguration>("ApexMar2021FixConfiguration");
}

}  // namespace Zal
