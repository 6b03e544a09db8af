/*
 * Translates reading, setting and deleting of online options into requests to two services:
 * everybody's options are at one, the overrides of accounts at the other. Records are found by key
 * but changed by number, so single writes first look the key up and then create, replace or
 * delete. Answers pass through List, ReadRecord and, for whole listings, ByKey, which refuses
 * duplicates. The bodies of writes come from BodyOf, which also names the records in
 * PublishedTogether that a content mentions, so that set has to be filled before writing. Many
 * overrides at once are compared with a single listing and sent in batches limited by size.
 */
#include "devtools/options/sorvel_online_options_accessor.h"

#include <regex>

#include "base/values/text.h"
#include "engine/core/contains.h"

namespace Orvex {

namespace {

constexpr const char *ADMINTOOLS = "admintools", *GA = "ga";
constexpr const char *OPTIONS = "onlineOptions", *OVERRIDES = "onlineOptionOverrides";

// Counts as UTF-16 does, where a character beyond U+FFFF takes two units. A key of 255 units
// passes, one of 256 throws before any request is made.
void CheckKey(const std::string& key) {
  constexpr int32_t MOST = SorvelOnlineOptionsAccessor::KEY_MAX_SIZE;
  if (Utf16Length(key) > MOST)
    throw Engine::ArgumentError(Format("Invalid key size ({0}), max length is {1} characters", key, MOST));
}

SorvelOnlineOptionData ReadRecord(const JsonValue& json) {
  SorvelOnlineOptionData record;
  // Absent and null are treated alike. Content keeps that difference from an empty text, while the
  // key and signature fall back to "".
  const auto text = [&json](const char* name) -> std::optional<std::string> {
    const JsonValue* const value = json.Find(name);
    return value && !value->IsNull() ? std::optional(value->ToText()) : std::nullopt;
  };
  const JsonValue* const id = json.Find("collectionWebResourceId");
  // A number that is missing or no integer leaves the record's number at 0.
  if (const int64_t* const number = id ? id->As<int64_t>() : nullptr)
    record.CollectionWebResourceId = int32_t(*number);
  record.OptionKey = text("optionKey").value_or("");
  record.ContentSignature = text("contentSignature").value_or("");
  record.Content = text("content");
  return record;
}

// As in "{"common": ... (1200 more)".
bool IsCutShort(std::string_view content) {
  // Only the last 40 bytes are searched, which spares the expression a walk through long contents.
  // Taking the smaller size keeps the subtraction from wrapping around when the content is
  // shorter.
  const std::string_view end = content.substr(content.size() - std::min<size_t>(content.size(), 40));
  static const std::regex MORE(R"(\.\.\. \(\d+ more\)$)");
  return std::regex_search(end.begin(), end.end(), MORE);
}

template <class Value, class ValueOf>
Dictionary<std::string, Value> ByKey(std::vector<SorvelOnlineOptionData> records, ValueOf valueOf) {
  Dictionary<std::string, Value> found;
  for (SorvelOnlineOptionData& record : records) {
    // Copied before valueOf runs, as that may move the whole record away, key included.
    const std::string key = record.OptionKey;
    if (!found.Add(key, valueOf(record)))
      throw Engine::InvalidOperation("The backend has " + key + " twice.");
  }
  return found;
}

}  // namespace

JsonValue::Object SorvelOnlineOptionsAccessor::BodyOf(const std::string& key, const std::string& content,
                                                      std::optional<int64_t> accountId) const {
  CheckKey(key);
  if (key.empty()) throw Engine::ArgumentError("An option needs a key.");
  JsonValue::Object body{{"optionKey", key}, {"content", content}};
  if (accountId) body["accountId"] = *accountId;
  JsonValue::Array others;
  // Finds links by their exact text, "guid":"..." without spaces, so contents have to be written
  // in that compact form to be recognised. Without a match the body has no "publishedWith" at all.
  for (const std::string& guid : PublishedTogether)
    if (Engine::Contains(content, "\"guid\":\"" + guid + "\"")) others.emplace_back(guid);
  if (!others.empty()) body["publishedWith"] = std::move(others);
  return body;
}

JsonValue SorvelOnlineOptionsAccessor::Ask(const std::string& url, const std::string& method,
                                           const JsonValue* content) const {
  return RestHelper::MakeRest(Info.Hosts, url, method, content, Info.Proof());
}

auto SorvelOnlineOptionsAccessor::List(const std::string& url) const -> Records {
  const JsonValue answer = Ask(url);
  const auto* const items = MemberOf(MemberOf(answer, "data"), "collectionData").As<JsonValue::Array>();
  if (!items) throw Engine::FormatError("The options are no list.");
  Records records;
  for (const JsonValue& item : *items) records.push_back(ReadRecord(item));
  return records;
}

auto SorvelOnlineOptionsAccessor::FindOption(const std::string& key) const -> Found {
  CheckKey(key);
  // The service does the filtering by key; of what it returns, the first record counts.
  const Records found = List(UrlHelper::GetUrl(Info.Hosts, ADMINTOOLS, OPTIONS, {{"optionKey", key}}));
  return found.empty() ? std::nullopt : Found(found.front());
}

auto SorvelOnlineOptionsAccessor::FindOverride(const std::string& key, int64_t accountId) const -> Found {
  CheckKey(key);
  const Records found = List(UrlHelper::GetUrl(
      Info.Hosts, GA, OVERRIDES, {{"accountId", std::to_string(accountId)}, {"optionKey", key}}));
  return found.empty() ? std::nullopt : Found(found.front());
}

auto SorvelOnlineOptionsAccessor::GetOverrides(int64_t accountId) const -> Records {
  return List(UrlHelper::GetUrl(Info.Hosts, GA, OVERRIDES, {{"accountId", std::to_string(accountId)}}));
}

// --- Options

Dictionary<std::string, SorvelOnlineOptionData> SorvelOnlineOptionsAccessor::GetAllOnlineOptions() const {
  return ByKey<SorvelOnlineOptionData>(List(UrlHelper::GetUrl(Info.Hosts, ADMINTOOLS, OPTIONS)),
                                       [](auto& record) { return std::move(record); });
}

std::optional<std::string> SorvelOnlineOptionsAccessor::GetOnlineOption(const std::string& key) const {
  const Found record = FindOption(key);
  // A listing may shorten long contents, so one that ends like a shortened one is fetched again by
  // number. A whole content that happens to end that way costs one more request, and comes back
  // the same.
  if (!record || !record->Content || !IsCutShort(*record->Content))
    return record ? record->Content : std::nullopt;
  return GetOnlineOption(record->CollectionWebResourceId);
}

std::optional<std::string> SorvelOnlineOptionsAccessor::GetOnlineOption(
    int32_t collectionWebResourceId) const {
  const JsonValue answer =
      Ask(UrlHelper::GetUrl(Info.Hosts, ADMINTOOLS, OPTIONS, int64_t(collectionWebResourceId)));
  return ReadRecord(MemberOf(answer, "data")).Content;
}

void SorvelOnlineOptionsAccessor::SetOnlineOption(const std::string& key, const std::string& content) const {
  const Found known = FindOption(key);
  // An existing option is sent with the key as the backend spells it, a new one with the key as
  // given.
  const JsonValue body = BodyOf(known ? known->OptionKey : key, content);
  // Without a known record there is no number to address, so the option is created with POST;
  // otherwise PUT replaces the one with that number.
  if (!known) return void(Ask(UrlHelper::GetUrl(Info.Hosts, ADMINTOOLS, OPTIONS), "POST", &body));
  Ask(UrlHelper::GetUrl(Info.Hosts, ADMINTOOLS, OPTIONS, int64_t(known->CollectionWebResourceId)), "PUT",
      &body);
}

void SorvelOnlineOptionsAccessor::DeleteOnlineOption(const std::string& key) const {
  const Found known = FindOption(key);
  if (!known) return;
  Ask(UrlHelper::GetUrl(Info.Hosts, ADMINTOOLS, OPTIONS, int64_t(known->CollectionWebResourceId)), "DELETE");
}

// --- Overrides

auto SorvelOnlineOptionsAccessor::GetAllOverride(int64_t accountId) const -> Contents {
  // An override without content is listed as an empty text here, whereas GetOverride by key
  // answers none for it.
  return ByKey<std::string>(GetOverrides(accountId),
                            [](auto& record) { return record.Content.value_or(""); });
}

std::optional<std::string> SorvelOnlineOptionsAccessor::GetOverride(const std::string& key,
                                                                    int64_t accountId) const {
  const Found known = FindOverride(key, accountId);
  return known ? known->Content : std::nullopt;
}

SorvelOnlineOptionData SorvelOnlineOptionsAccessor::GetOverride(int64_t collectionWebResourceId) const {
  return ReadRecord(
      MemberOf(Ask(UrlHelper::GetUrl(Info.Hosts, GA, OVERRIDES, collectionWebResourceId)), "data"));
}

void SorvelOnlineOptionsAccessor::SetOverride(const std::string& key, const std::string& content,
                                              int64_t accountId) const {
  const Found known = FindOverride(key, accountId);
  // The account's number goes into the body too, since the URL for a new override doesn't hold it.
  const JsonValue body = BodyOf(known ? known->OptionKey : key, content, accountId);
  if (!known) return void(Ask(UrlHelper::GetUrl(Info.Hosts, GA, OVERRIDES), "POST", &body));
  Ask(UrlHelper::GetUrl(Info.Hosts, GA, OVERRIDES, int64_t(known->CollectionWebResourceId)), "PUT", &body);
}

void SorvelOnlineOptionsAccessor::DeleteOverride(const std::string& key, int64_t accountId) const {
  const Found known = FindOverride(key, accountId);
  // Nothing to delete counts as done, so deleting twice does no harm.
  if (!known) return;
  Ask(UrlHelper::GetUrl(Info.Hosts, GA, OVERRIDES, int64_t(known->CollectionWebResourceId)), "DELETE");
}

void SorvelOnlineOptionsAccessor::SetBatchOverride(const Contents& options, int64_t accountId) const {
  // One listing replaces a lookup for each key. The numbers found decide below which entries are
  // updates and which are inserts.
  const auto known = ByKey<int32_t>(GetOverrides(accountId),
                                    [](const auto& record) { return record.CollectionWebResourceId; });
  JsonValue::Array updates, inserts;
  for (const auto& [key, content] : options) {
    JsonValue::Object entry = BodyOf(key, content, accountId);
    const int32_t* const id = known.Find(key);
    if (!id) {
      inserts.emplace_back(std::move(entry));
      continue;
    }
    // An update is the same entry as an insert, with the record's number added, because the URL of
    // a batch names no single record.
    JsonValue::Object update{{"id", *id}};
    for (const auto& [name, value] : entry) update[name] = value;
    updates.emplace_back(std::move(update));
  }
  // Updates are sent before inserts, in separate requests: when a later one fails, the earlier
  // ones have already been made.
  SendInBatches(OVERRIDE_POST_BATCH_UPDATE, updates);
  SendInBatches(OVERRIDE_POST_BATCH_INSERT, inserts);
}

void SorvelOnlineOptionsAccessor::SendInBatches(const std::string& command,
                                                const JsonValue::Array& entries) const {
  JsonValue::Array batch;
  size_t bytes = 0;
  // Sends what has gathered and leaves the batch empty for the next entries. An empty batch makes
  // no request, which also covers an empty list of entries.
  const auto send = [&] {
    if (batch.empty()) return;
    const JsonValue body(JsonValue::Object{{OVERRIDES, std::exchange(batch, {})}});
    Ask(UrlHelper::GetUrl(Info.Hosts, GA, command), "POST", &body);
  };
  for (const JsonValue& entry : entries) {
    // Relies on each entry having a text under "content", as BodyOf gives it.
    const size_t size = entry.Find("content")->As<std::string>()->size();
    // Contents of 3,000,000, 1,500,000 and 1,000,000 bytes make two requests: the first two add up
    // to 4,500,000, and the third would exceed the limit. A content that is larger than the limit
    // by itself isn't split, but goes alone. Only contents are counted, so a request is somewhat
    // larger than the sum.
    if (bytes + size > OVERRIDE_BATCH_MAX_SIZE) {
      send();
      bytes = 0;
    }
    bytes += size;
    batch.push_back(entry);
  }
  // The last batch never reached the limit in the loop, so it is still waiting.
  send();
}

}  // namespace Orvex
