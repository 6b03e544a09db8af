// What clients keep on the game server under keys, and what its operators tell clients in the same way.
//
// A record counts its versions, from 0 while there is none. Who writes or deletes it says which version he knows, and
// is refused when it has changed since.
#pragma once
#include <vector>

#include "net/protocol/game_server_map.h"
#include "net/protocol/sfc_request.h"

namespace OrvexNet {

// --- Common storage: an account's records that others may read. Two further numbers tell apart those of one key.

struct CommonStorageStore {
  void Describe(Engine::Fields& fields);
  std::string KeyId;
  int64_t OwnerAccountId = 0;
  int64_t RefId = 0, RefId2 = 0;
  GameServerMap Content;
  int64_t Version = 0;
};

class CommonStorageReadResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<CommonStorageStore> Store;
  int64_t NumberOfStores = 0;
};
// Those of these accounts for which all that is given fits.
class CommonStorageReadRequest : public SfcRequestFor<CommonStorageReadResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::optional<std::string> KeyId;
  std::vector<int64_t> AccountIds;
  std::optional<int64_t> RefId, RefId2;
};

class CommonStorageWriteResponse : public SfcResponse {};
class CommonStorageWriteRequest : public SfcRequestFor<CommonStorageWriteResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string KeyId;
  int64_t OwnerAccountId = 0;
  int64_t RefId = 0;
  std::optional<int64_t> RefId2;
  GameServerMap Content;
  int64_t Version = 0;
  std::optional<int64_t> ExpirationDate;  // milliseconds since 1970
};

class CommonStorageDeleteResponse : public SfcResponse {};
class CommonStorageDeleteRequest : public SfcRequestFor<CommonStorageDeleteResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string KeyId;
  int64_t OwnerAccountId = 0;
  int64_t RefId = 0;
  std::optional<int64_t> RefId2;
  int64_t Version = 0;
};

// --- Online storage: records that only their account sees

struct BasicOnlineStorage {
  void Describe(Engine::Fields& fields);
  std::string Key;
  GameServerMap Content;
  int64_t Version = 0;
};

class OnlineStorageReadResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  BasicOnlineStorage Record;
};
class OnlineStorageReadRequest : public SfcRequestFor<OnlineStorageReadResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string Key;
};

class OnlineStorageWriteResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string Key;
};
class OnlineStorageWriteRequest : public SfcRequestFor<OnlineStorageWriteResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  BasicOnlineStorage Record;
};

struct BasicOnlineStorageRead {
  void Describe(Engine::Fields& fields);
  std::string Key;
};
class OnlineStorageReadBatchResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<BasicOnlineStorage> Batch;
};
class OnlineStorageReadBatchRequest : public SfcRequestFor<OnlineStorageReadBatchResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<BasicOnlineStorageRead> Batch;
};

struct BasicOnlineStorageResult {
  void Describe(Engine::Fields& fields);
  std::string Key;
  bool Result = false;
};
class OnlineStorageWriteBatchResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<BasicOnlineStorageResult> Batch;
};
// Each record by itself: one that has changed since holds back no other.
class OnlineStorageWriteBatchRequest : public SfcRequestFor<OnlineStorageWriteBatchResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<BasicOnlineStorage> Batch;
};

// --- Online options: settings that operators have made, for everybody or for this account alone. Without one, its value is
// empty.

struct BasicOnlineOption {
  void Describe(Engine::Fields& fields);
  std::string Key, Value;
};
struct JsonOnlineOption {
  void Describe(Engine::Fields& fields);
  std::string Key;
  GameServerMap Value;
};

template <class Answer>
class OnlineOptionRequest : public SfcRequestFor<Answer> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string Key;
};
class OnlineOptionsReadResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  BasicOnlineOption Option;
};
class OnlineOptionsReadRequest : public OnlineOptionRequest<OnlineOptionsReadResponse> {};
class OnlineOptionsReadJsonResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  JsonOnlineOption Option;
};
class OnlineOptionsReadJsonRequest : public OnlineOptionRequest<OnlineOptionsReadJsonResponse> {};

// Those with these keys, and all whose keys begin in these ways.
template <class Answer>
class OnlineOptionBatchRequest : public SfcRequestFor<Answer> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<std::string> Key, Prefix;
};
class OnlineOptionsReadBatchResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<BasicOnlineOption> Batch;
};
class OnlineOptionsReadBatchRequest : public OnlineOptionBatchRequest<OnlineOptionsReadBatchResponse> {};
class OnlineOptionsReadJsonBatchResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<JsonOnlineOption> Batch;
};
class OnlineOptionsReadJsonBatchRequest
    : public OnlineOptionBatchRequest<OnlineOptionsReadJsonBatchResponse> {};

}  // namespace OrvexNet
