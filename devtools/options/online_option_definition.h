// What of the authored data becomes an online option, and under which key. All definitions but corrections write their
// options in two forms: as text, and compressed under a key of its own (OnlineOptionUtils::GetEncodedKey2).
//
// Definitions can be written down as JSON, by the names of their classes:
//
//   {"$type": "SingleObjectDefinition", "n": "GAME_SETTINGS_CFG", "data": {"guid": "GameSettingsConfiguration"}}
#pragma once
#include <string>
#include <vector>

#include "base/values/dictionary.h"
#include "data/framework/record.h"
#include "data/records/settings/server_corrections.h"

namespace Zal {

class DataFiles;

// Records by GUID.
using DataDictionary = Orvex::Dictionary<std::string, Ptr<Record>>;

struct OnlineOptionsPayload {
  // By key. The checksums are those of the plain texts.
  Orvex::Dictionary<std::string, std::string> Contents, Checksums;

  // Throws InvalidOperation for a key that is there already.
  void Add(const std::string& key, const std::string& plain, const std::string& compressed);
  // Compresses the text itself.
  void Add(const std::string& key, const std::string& plain);
};

struct OnlineOptionDefinition : Record {
  std::string Name;  // the option's key

  virtual void FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const = 0;
  Orvex::Dictionary<std::string, std::string> ToKeyContent(const DataFiles& files) const;
  // The GUIDs of those that it is about. Throws InvalidOperation for one that isn't there.
  virtual std::vector<std::string> RecordsOf(const DataFiles& files) const;

  void Describe(Fields& fields) override;

 protected:
  OnlineOptionDefinition() = default;
};

// One record.
struct SingleObjectDefinition : OnlineOptionDefinition {
  DataLink<Record> Data;

  void FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const override;
  std::vector<std::string> RecordsOf(const DataFiles& files) const override;
  void Describe(Fields& fields) override;
};

// The GUID of a record alone.
struct SingleObjectReference : SingleObjectDefinition {
  void FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const override;
};

// Chosen records, as a table.
struct MultipleObjectDefinition : OnlineOptionDefinition {
  std::vector<DataLink<Record>> DataList;

  void FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const override;
  std::vector<std::string> RecordsOf(const DataFiles& files) const override;
  void Describe(Fields& fields) override;
};

// All records of a class, and of those derived from it, that lie in a folder of the data set.
struct DictionaryDefinition : OnlineOptionDefinition {
  std::string FolderName, TypeName;
  // Larger tables come in chunks; 0 for one that never does.
  int32_t MaxChunkSizeInKb = 256;

  void FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const override;
  std::vector<std::string> RecordsOf(const DataFiles& files) const override;
  void Describe(Fields& fields) override;

  static void AddToPayload(OnlineOptionsPayload& payload, const std::string& key,
                           const DataDictionary& records);
  // Each chunk is as large as the limit lets it be. A record that is larger alone has one of its own.
  static void AddAsChunksToPayload(OnlineOptionsPayload& payload, const std::string& key,
                                   int32_t maxChunkSizeInKb, const DataDictionary& records);

 protected:
  const AuthoredType& Type() const;
  DataDictionary GetDataFromAssets(const DataFiles& files, const AuthoredType& type) const;
  void FillPayloadWithDict(OnlineOptionsPayload& payload, const DataDictionary& records) const;
};

// Something that the server puts right once, as designers write it down. It is a single text.
struct CorrectionDefinition : OnlineOptionDefinition {
  explicit CorrectionDefinition(const IOnlineOptions& correction);

  void FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const override;

 private:
  const IOnlineOptions::Contents _contents;
};

// A record of whatever class its file names. Throws InvalidOperation when there is none, or it can't be read.
Ptr<Record> ReadAnyRecord(const DataFiles& files, const std::string& guid);
// What a file of its own says is to be published: a definition, or a correction. Throws Engine::Error for
// anything else.
Ptr<OnlineOptionDefinition> ReadDefinition(const std::string& path);

// Makes the definitions known to the reader.
void RegisterOptionDefinitions();

}  // namespace Zal
