#include "net/services/stored_records.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

using Engine::Optional;

namespace {

const SfcCommand<CommonStorageReadRequest> READ_COMMON("c.zr");
const SfcCommand<CommonStorageWriteRequest> WRITE_COMMON("c.zw", {.Critical = CriticalLevel::High});
const SfcCommand<CommonStorageDeleteRequest> DELETE_COMMON("c.zd", {.Critical = CriticalLevel::Low});
const SfcCommand<OnlineStorageReadRequest> READ("c.or");
const SfcCommand<OnlineStorageWriteRequest> WRITE("c.ow", {.Critical = CriticalLevel::High});
const SfcCommand<OnlineStorageReadBatchRequest> READ_BATCH("c.orb");
const SfcCommand<OnlineStorageWriteBatchRequest> WRITE_BATCH("c.owb", {.Critical = CriticalLevel::High});
const SfcCommand<OnlineOptionsReadRequest> READ_OPTION("c.pr");
const SfcCommand<OnlineOptionsReadJsonRequest> READ_JSON_OPTION("c.prj");
const SfcCommand<OnlineOptionsReadBatchRequest> READ_OPTIONS("c.pb");
const SfcCommand<OnlineOptionsReadJsonBatchRequest> READ_JSON_OPTIONS("c.pbj");

}  // namespace

// --- Common storage

void CommonStorageStore::Describe(Engine::Fields& fields) {
  fields("k", KeyId);
  fields("o", OwnerAccountId);
  fields("r", RefId);
  fields("r2", RefId2);
  fields("c", Content);
  fields("v", Version);
}
void CommonStorageReadResponse::Describe(Engine::Fields& fields) {
  fields("st", Store);
  fields("ns", NumberOfStores);
  SfcResponse::Describe(fields);
}
void CommonStorageReadRequest::Describe(Engine::Fields& fields) {
  fields("k", KeyId, Optional{});
  fields("oa", AccountIds);
  fields("r", RefId, Optional{});
  fields("r2", RefId2, Optional{});
  SfcRequestFor::Describe(fields);
}
void CommonStorageWriteRequest::Describe(Engine::Fields& fields) {
  fields("k", KeyId);
  fields("o", OwnerAccountId);
  fields("r", RefId);
  fields("r2", RefId2, Optional{});
  fields("c", Content);
  fields("v", Version);
  fields("e", ExpirationDate, Optional{});
  SfcRequestFor::Describe(fields);
}
void CommonStorageDeleteRequest::Describe(Engine::Fields& fields) {
  fields("k", KeyId);
  fields("o", OwnerAccountId);
  fields("r", RefId);
  fields("r2", RefId2, Optional{});
  fields("v", Version);
  SfcRequestFor::Describe(fields);
}

// --- Online storage

void BasicOnlineStorage::Describe(Engine::Fields& fields) {
  fields("k", Key);
  fields("c", Content);
  fields("v", Version);
}
void BasicOnlineStorageRead::Describe(Engine::Fields& fields) { fields("k", Key); }
void BasicOnlineStorageResult::Describe(Engine::Fields& fields) {
  fields("k", Key);
  fields("r", Result);
}
void OnlineStorageReadResponse::Describe(Engine::Fields& fields) {
  Record.Describe(fields);
  SfcResponse::Describe(fields);
}
void OnlineStorageReadRequest::Describe(Engine::Fields& fields) {
  fields("k", Key);
  SfcRequestFor::Describe(fields);
}
void OnlineStorageWriteResponse::Describe(Engine::Fields& fields) {
  fields("k", Key);
  SfcResponse::Describe(fields);
}
void OnlineStorageWriteRequest::Describe(Engine::Fields& fields) {
  Record.Describe(fields);
  SfcRequestFor::Describe(fields);
}
void OnlineStorageReadBatchResponse::Describe(Engine::Fields& fields) {
  fields("es", Batch);
  SfcResponse::Describe(fields);
}
void OnlineStorageReadBatchRequest::Describe(Engine::Fields& fields) {
  fields("es", Batch);
  SfcRequestFor::Describe(fields);
}
void OnlineStorageWriteBatchResponse::Describe(Engine::Fields& fields) {
  fields("es", Batch);
  SfcResponse::Describe(fields);
}
void OnlineStorageWriteBatchRequest::Describe(Engine::Fields& fields) {
  fields("es", Batch);
  SfcRequestFor::Describe(fields);
}

// --- Online options

void BasicOnlineOption::Describe(Engine::Fields& fields) {
  fields("k", Key);
  fields("v", Value);
}
void JsonOnlineOption::Describe(Engine::Fields& fields) {
  fields("k", Key);
  fields("v", Value);
}
void OnlineOptionsReadResponse::Describe(Engine::Fields& fields) {
  Option.Describe(fields);
  SfcResponse::Describe(fields);
}
void OnlineOptionsReadJsonResponse::Describe(Engine::Fields& fields) {
  Option.Describe(fields);
  SfcResponse::Describe(fields);
}
void OnlineOptionsReadBatchResponse::Describe(Engine::Fields& fields) {
  fields("vs", Batch);
  SfcResponse::Describe(fields);
}
void OnlineOptionsReadJsonBatchResponse::Describe(Engine::Fields& fields) {
  fields("vs", Batch);
  SfcResponse::Describe(fields);
}

template <class Answer>
void OnlineOptionRequest<Answer>::Describe(Engine::Fields& fields) {
  fields("k", Key);
  SfcRequestFor<Answer>::Describe(fields);
}
template class OnlineOptionRequest<OnlineOptionsReadResponse>;
template class OnlineOptionRequest<OnlineOptionsReadJsonResponse>;

template <class Answer>
void OnlineOptionBatchRequest<Answer>::Describe(Engine::Fields& fields) {
  fields("k", Key, Optional{});
  fields("pk", Prefix, Optional{});
  SfcRequestFor<Answer>::Describe(fields);
}
template class OnlineOptionBatchRequest<OnlineOptionsReadBatchResponse>;
template class OnlineOptionBatchRequest<OnlineOptionsReadJsonBatchResponse>;

}  // namespace OrvexNet
