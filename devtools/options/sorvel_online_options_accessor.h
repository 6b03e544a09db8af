// Reads and changes a backend's online options, and what single accounts have in their place. Throws as RestHelper does.
//
// Setting and deleting look first, and then write: of two who change the same key at once, the later one counts, or is
// refused.
#pragma once
#include <map>
#include <optional>
#include <set>

#include "base/values/dictionary.h"
#include "devtools/options/sorvel_connection_info.h"

namespace Orvex {

struct SorvelOnlineOptionData {
  int32_t CollectionWebResourceId = 0;
  std::string OptionKey, ContentSignature;
  std::optional<std::string> Content;
};

class SorvelOnlineOptionsAccessor {
 public:
  static constexpr int32_t KEY_MAX_SIZE = 255;  // in 16-bit units
  // So many bytes of content go in one request.
  static constexpr size_t OVERRIDE_BATCH_MAX_SIZE = 5'000'000;
  static constexpr const char* OVERRIDE_POST_BATCH_INSERT = "batchInsertOnlineOptionOverride";
  static constexpr const char* OVERRIDE_POST_BATCH_UPDATE = "batchUpdateOnlineOptionOverride";

  // By key. In order, as all here.
  using Contents = Dictionary<std::string, std::string>;

  explicit SorvelOnlineOptionsAccessor(SorvelConnectionInfo info) : Info(std::move(info)) {}
  SorvelConnectionInfo Info;
  // The GUIDs of records that are published together, in several options: they may link to one another.
  std::set<std::string> PublishedTogether;

  // Long contents are cut short here. Throws InvalidOperation for a key that comes twice.
  Dictionary<std::string, SorvelOnlineOptionData> GetAllOnlineOptions() const;
  // Whole ones, or none.
  std::optional<std::string> GetOnlineOption(const std::string& key) const;
  std::optional<std::string> GetOnlineOption(int32_t collectionWebResourceId) const;
  void SetOnlineOption(const std::string& key, const std::string& content) const;
  // Nothing happens when there is none.
  void DeleteOnlineOption(const std::string& key) const;

  // What an account has in place of everybody's options.
  Contents GetAllOverride(int64_t accountId) const;
  std::optional<std::string> GetOverride(const std::string& key, int64_t accountId) const;
  // With its number; and by that, whosever it is. Without such a number, it throws.
  std::optional<SorvelOnlineOptionData> FindOverride(const std::string& key, int64_t accountId) const;
  SorvelOnlineOptionData GetOverride(int64_t collectionWebResourceId) const;
  void SetOverride(const std::string& key, const std::string& content, int64_t accountId) const;
  // In few requests.
  void SetBatchOverride(const Contents& options, int64_t accountId) const;
  void DeleteOverride(const std::string& key, int64_t accountId) const;

 private:
  using Records = std::vector<SorvelOnlineOptionData>;
  using Found = std::optional<SorvelOnlineOptionData>;

  JsonValue::Object BodyOf(const std::string& key, const std::string& content,
                           std::optional<int64_t> accountId = {}) const;
  JsonValue Ask(const std::string& url, const std::string& method = "GET",
                const JsonValue* content = nullptr) const;
  Records List(const std::string& url) const;
  Found FindOption(const std::string& key) const;
  Records GetOverrides(int64_t accountId) const;
  void SendInBatches(const std::string& command, const JsonValue::Array& entries) const;
};

}  // namespace Orvex
