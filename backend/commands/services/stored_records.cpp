// What clients keep here under keys, for themselves or for others to read, and the options that operators have set.
#include "net/services/stored_records.h"

#include <algorithm>
#include <set>

#include "backend/framework/area.h"
#include "backend/framework/bounds.h"
#include "backend/player/experiments.h"
#include "base/json/json_value.h"
#include "commands/session/experiment_keys.h"
#include "engine/core/log.h"
#include "net/protocol/session_json.h"

namespace Backend {

using namespace OrvexNet;

namespace {

constexpr size_t MOST_RECORDS = 200;  // of an account, in each storage
// A record may have 16384 with its key, an answer 1048576. That is 64 contents of 16384 each, and
// any more is refused.
constexpr size_t MOST_ACCOUNTS = 100, LARGEST_RECORD = 16 << 10, LARGEST_ANSWER = 1 << 20;

void RequireSmall(const std::string& key, const GameServerMap& content) {
  if (key.size() + SizeOf(content) > LARGEST_RECORD) throw BadRequest("The record is too large.");
}

// Counts what an answer holds.
class Room {
 public:
  // Goes up to the limit and throws beyond it, so the whole request fails and no shortened answer
  // passes for a full one.
  void Take(const GameServerMap& content) {
    _taken += SizeOf(content);
    if (_taken > LARGEST_ANSWER) throw BadRequest("That is too much at once.");
  }

 private:
  size_t _taken = 0;
};

// Answers whether it is written. Nobody may have changed it since, but for the writer himself, who hasn't heard of it.
bool Write(const GameServerMap& wanted, int64_t knownVersion, GameServerMap& content, int64_t& version) {
  // Lets a writer repeat himself when the answer got lost. With the record at version 1, a write
  // that knows 0 and brings the same content succeeds and changes nothing; with other content it
  // falls through to the next line and is refused.
  if (knownVersion + 1 == version && wanted.ToString() == content.ToString()) return true;
  if (knownVersion != version) return false;
  content = wanted;
  // From now on whoever knows only the former version is out of date and has to read again before
  // writing something else.
  version++;
  return true;
}

// --- For others to read

struct SharedRecord : CommonStorageStore {
  void Describe(Engine::Fields& fields) {
    fields("e", Expires);
    CommonStorageStore::Describe(fields);
  }
  int64_t Expires = 0;  // 0: never
};
// The records lie with the account that owns them, which is why readers have to name accounts.
struct SharedRecords {
  static constexpr const char* KIND = "shared records";
  void Describe(Engine::Fields& fields) { fields("all", All); }
  std::vector<SharedRecord> All;
};

template <class Request>
bool Is(const SharedRecord& record, const Request& request) {
  // These three together name a record within its account. A missing second reference counts as 0,
  // just as WriteShared stores it.
  return record.KeyId == request.KeyId && record.RefId == request.RefId &&
         record.RefId2 == request.RefId2.value_or(0);
}

// His own, without those whose time is over.
std::vector<SharedRecord>& OwnRecords(Session& session, int64_t owner) {
  if (owner != session.Player->Id) throw BadRequest("The record belongs to somebody else.");
  std::vector<SharedRecord>& all = session.Player->Get<SharedRecords>().All;
  // Done before any write or deletion, so records whose time is over take up no places and block
  // no versions: the same key starts anew. A record that expires at this very moment is gone
  // already.
  std::erase_if(all, [now = session.World->Clock.Time()](const SharedRecord& record) {
    return record.Expires != 0 && record.Expires <= now;
  });
  // A reference to the stored list itself, so what the callers insert or erase there stays.
  return all;
}

// Anybody may read, so nothing is removed from other accounts here. Expired records are only
// skipped, by the same rule as in OwnRecords.
void ReadShared(Session& session, const CommonStorageReadRequest& request,
                CommonStorageReadResponse& answer) {
  const int64_t now = session.World->Clock.Time();
  Room room;
  for (const int64_t account : EachOnce(request.AccountIds, MOST_ACCOUNTS)) {
    const auto* const records = session.World->States.Find<SharedRecords>(std::to_string(account));
    // An account that keeps nothing adds nothing to the answer and is no error.
    if (!records) continue;
    for (const SharedRecord& record : records->All) {
      // Each part that the request leaves out is compared with the record's own value and so fits
      // always. Only the account given leaves all its records that haven't expired.
      const bool isMeant = record.KeyId == request.KeyId.value_or(record.KeyId) &&
                           record.RefId == request.RefId.value_or(record.RefId) &&
                           record.RefId2 == request.RefId2.value_or(record.RefId2);
      if (!isMeant || (record.Expires != 0 && record.Expires <= now)) continue;
      // Counted before it is added, so the answer never grows past the limit.
      room.Take(record.Content);
      answer.Store.push_back(record);
    }
  }
  answer.NumberOfStores = std::ssize(answer.Store);
}

void WriteShared(Session& session, const CommonStorageWriteRequest& request, CommonStorageWriteResponse&) {
  RequireSmall(request.KeyId, request.Content);
  std::vector<SharedRecord>& all = OwnRecords(session, request.OwnerAccountId);
  auto record = std::ranges::find_if(all, [&](const SharedRecord& each) { return Is(each, request); });
  if (record == all.end()) {
    // Holds for new records only. With 200 there, a known one can still be changed, and OwnRecords
    // has already cleared away the expired ones.
    if (all.size() >= MOST_RECORDS) throw BadRequest("The account has too many records.");
    SharedRecord made;
    made.KeyId = request.KeyId;
    made.OwnerAccountId = request.OwnerAccountId;
    made.RefId = request.RefId;
    made.RefId2 = request.RefId2.value_or(0);
    // The insertion may move the whole list, so the iterator has to be taken from its result.
    record = all.insert(all.end(), made);
  }
  if (!Write(request.Content, request.Version, record->Content, record->Version))
    throw BadRequest("The record has changed since.");
  // Set by every write that succeeds, a repeat included. A request without a date makes the record
  // last for good, even if it had a date before.
  record->Expires = request.ExpirationDate.value_or(0);
}

// One that has gone already is what was asked for.
void DeleteShared(Session& session, const CommonStorageDeleteRequest& request, CommonStorageDeleteResponse&) {
  std::vector<SharedRecord>& all = OwnRecords(session, request.OwnerAccountId);
  const auto record = std::ranges::find_if(all, [&](const SharedRecord& each) { return Is(each, request); });
  if (record == all.end()) return;
  // Has to match exactly, without the allowance that Write makes for repeats, so nobody deletes a
  // change he hasn't seen.
  if (record->Version != request.Version) throw BadRequest("The record has changed since.");
  all.erase(record);
}

// --- For the account alone

struct OwnStorage {
  static constexpr const char* KIND = "own records";
  void Describe(Engine::Fields& fields) { fields("all", ByKey); }
  std::map<std::string, BasicOnlineStorage> ByKey;
};

BasicOnlineStorage ReadOwn(Session& session, const std::string& key) {
  // The experiments aren't stored here but worked out from the player at each reading, under a
  // fixed version of 1.
  if (key == Zal::Experiments::KEY) return {key, ExperimentsOf(*session.Player), 1};
  const auto& all = session.Player->Get<OwnStorage>().ByKey;
  const auto record = all.find(key);
  // An unknown key gives an empty record with that key and no error. WriteOwn starts from it when
  // the record is new.
  return record == all.end() ? BasicOnlineStorage{.Key = key} : record->second;
}

// A record that is too large throws. The other refusals answer false, so that a batch can tell
// them for each record.
bool WriteOwn(Session& session, const BasicOnlineStorage& wanted) {
  RequireSmall(wanted.Key, wanted.Content);
  auto& all = session.Player->Get<OwnStorage>().ByKey;
  // ReadOwn makes up the record under the experiments' key itself, so one stored there would never
  // be read.
  if (wanted.Key.empty() || wanted.Key == Zal::Experiments::KEY) return false;
  if (!all.contains(wanted.Key) && all.size() >= MOST_RECORDS) return false;
  // Works on a copy that is stored only once Write agrees. A refused write under a new key
  // therefore leaves no empty entry behind.
  BasicOnlineStorage record = ReadOwn(session, wanted.Key);
  if (!Write(wanted.Content, wanted.Version, record.Content, record.Version)) return false;
  all[wanted.Key] = record;
  return true;
}

// --- Operators' options

std::string ValueOf(Session& session, const std::string& key) {
  const auto& options = session.World->Data.Options;
  if (!options) return "";
  // The account's own option goes before everybody's, even if its content is empty.
  const OnlineOption* option = options->Find(session.Player->Id, key);
  if (!option) option = options->Find(OnlineOption::EVERYBODY, key);
  return option ? option->Content : "";
}

GameServerMap JsonValueOf(Session& session, const std::string& key) {
  const std::string value = ValueOf(session, key);
  // No option and an empty one both end here, without the warning that parsing would cause.
  if (value.empty()) return {};
  try {
    return *FromJson(Orvex::JsonValue::Parse(value)).ToMap();
  } catch (const Engine::Error& error) {
    // A text like "red" is no JSON object. Operators find the reason in the log, while the client
    // gets an empty map and its request goes on.
    Engine::LogWarning("Backend", "The online option " + key + " is no JSON object: " + error.what());
    return {};
  }
}

// Joins the keys that were named with those that begin with one of the prefixes. Named ones stay
// even if no such option exists, and are then answered with an empty value.
template <class Request>
std::vector<std::string> KeysOf(Session& session, const Request& request) {
  std::vector<std::string> keys = request.Key;
  if (const auto& options = session.World->Data.Options) {
    for (const auto& [_, option] : options->All()) {
      // Options set for another account aren't offered, so a prefix doesn't give away even their
      // keys.
      const bool isHis = option.Account == session.Player->Id || option.Account == OnlineOption::EVERYBODY;
      const auto isBegun = [&](const std::string& prefix) { return option.Key.starts_with(prefix); };
      if (isHis && std::ranges::any_of(request.Prefix, isBegun)) keys.push_back(option.Key);
    }
  }
  // Sorting has to come first, because unique drops only equal neighbours. If "news.size" is
  // named, and his own and everybody's are found by the prefix "news.", three entries become one.
  std::ranges::sort(keys);
  keys.erase(std::ranges::unique(keys).begin(), keys.end());
  return keys;
}

}  // namespace

const Area SHARED_RECORDS([](CommandTable& commands) {
  commands.Add<CommonStorageReadRequest>(&ReadShared);
  commands.Add<CommonStorageWriteRequest>(&WriteShared);
  commands.Add<CommonStorageDeleteRequest>(&DeleteShared);
});

const Area OWN_RECORDS([](CommandTable& commands) {
  commands.Add<OnlineStorageReadRequest>(
      [](Session& session, const OnlineStorageReadRequest& request, OnlineStorageReadResponse& answer) {
        answer.Record = ReadOwn(session, request.Key);
      });
  commands.Add<OnlineStorageWriteRequest>(
      [](Session& session, const OnlineStorageWriteRequest& request, OnlineStorageWriteResponse& answer) {
        // A single write has no field for a result, so a refusal becomes an error here.
        if (!WriteOwn(session, request.Record)) throw BadRequest("The record can't be written.");
        answer.Key = request.Record.Key;
      });
  commands.Add<OnlineStorageReadBatchRequest>([](Session& session,
                                                 const OnlineStorageReadBatchRequest& request,
                                                 OnlineStorageReadBatchResponse& answer) {
    Room room;
    std::set<std::string> told;
    for (const auto& wanted : request.Batch) {
      // A key asked for twice is answered once, at its first place, so the answer may be shorter
      // than the request.
      if (!told.insert(wanted.Key).second) continue;
      answer.Batch.push_back(ReadOwn(session, wanted.Key));
      room.Take(answer.Batch.back().Content);
    }
  });
  commands.Add<OnlineStorageWriteBatchRequest>([](Session& session,
                                                  const OnlineStorageWriteBatchRequest& request,
                                                  OnlineStorageWriteBatchResponse& answer) {
    // Written in the order of the request. Two writes to one new key both succeed if the first
    // knows version 0 and the second knows 1.
    for (const auto& record : request.Batch) answer.Batch.push_back({record.Key, WriteOwn(session, record)});
  });
});

const Area OPTIONS([](CommandTable& commands) {
  commands.Add<OnlineOptionsReadRequest>(
      [](Session& session, const OnlineOptionsReadRequest& request, OnlineOptionsReadResponse& answer) {
        answer.Option = {request.Key, ValueOf(session, request.Key)};
      });
  commands.Add<OnlineOptionsReadJsonRequest>([](Session& session, const OnlineOptionsReadJsonRequest& request,
                                                OnlineOptionsReadJsonResponse& answer) {
    answer.Option = {request.Key, JsonValueOf(session, request.Key)};
  });
  commands.Add<OnlineOptionsReadBatchRequest>([](Session& session,
                                                 const OnlineOptionsReadBatchRequest& request,
                                                 OnlineOptionsReadBatchResponse& answer) {
    // KeysOf gives only keys. The value is looked up anew for each, so that his own option wins
    // over everybody's here too.
    for (const auto& key : KeysOf(session, request)) answer.Batch.push_back({key, ValueOf(session, key)});
  });
  commands.Add<OnlineOptionsReadJsonBatchRequest>([](Session& session,
                                                     const OnlineOptionsReadJsonBatchRequest& request,
                                                     OnlineOptionsReadJsonBatchResponse& answer) {
    // One option that is no JSON object gives an empty map under its key and doesn't spoil the
    // others.
    for (const auto& key : KeysOf(session, request)) answer.Batch.push_back({key, JsonValueOf(session, key)});
  });
});

}  // namespace Backend
