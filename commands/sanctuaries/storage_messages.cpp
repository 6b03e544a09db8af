/*
 * Describes the messages for looking at sanctuaries and leaving a creature in one. Requests are
 * tied to their ids as SfcCommand, and the pushes that carry the outcome as SfcServerMessage, so
 * an outcome arrives under another id than the request that led to it.
 */
#include "commands/sanctuaries/storage_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {
using Codes = SanctuaryFailureCodes;

namespace {

const SfcCommand<SanctuaryRequestStorage_Request> REQUEST_STORAGE(CommandIds::SANCTUARY_REQUEST_STORAGE);
const SfcCommand<SanctuaryRequestBatchStorage_Request> REQUEST_BATCH(
    CommandIds::SANCTUARY_REQUEST_BATCH_STORAGE);
const SfcCommand<SanctuaryAddDino_Request> ADD_DINO(CommandIds::SANCTUARY_ADD_DINO_SEND);
const SfcServerMessage<SanctuaryStorageReceived_Response> RECEIVED(CommandIds::SANCTUARY_STORAGE_RECEIVED);
const SfcServerMessage<SanctuaryBatchStorageReceived_Response> BATCH_RECEIVED(
    CommandIds::SANCTUARY_BATCH_STORAGE_RECEIVED);

}  // namespace

void SanctuaryAction_Response::Describe(Fields& fields) {
  fields("sack", ActionType, Optional{});
  fields("saer", ErrorKey, Optional{});
  fields("err", FailureReason, Optional{});
  Command_Response_Results::Describe(fields);
}

// A plain struct without a base: the two requests that hold a Place call this with their own
// Fields, so its keys stand beside theirs and must not clash with them.
void SanctuaryPlace::Describe(Fields& fields) {
  fields("slt", Lat);
  fields("sln", Lng);
  fields("sph", PointId);
}

// --- How it is

void SanctuaryRequestStorage_Request::Describe(Fields& fields) {
  Place.Describe(fields);
  OperationRequest::Describe(fields);
}

void SanctuaryRequestBatchStorage_Request::Describe(Fields& fields) {
  // StorageIds is one string, not a list: ids 12 and 15 go as "12,15".
  fields("ids", StorageIds);
  OperationRequest::Describe(fields);
}

// --- Leaving a creature

void SanctuaryAddDino_Request::Describe(Fields& fields) {
  Place.Describe(fields);
  fields("cid", CreatureId);
  fields("clv", CreatureLevel);
  fields("eci", EnclosureIndex);
  fields("ilo", IsLocalAcces);
  OperationRequest::Describe(fields);
}

// --- What came of it

void SanctuaryStorageReceived_Response::Describe(Fields& fields) {
  fields("stim", SanctuaryObject, Optional{});
  fields("sack", ActionType, Optional{});
  fields("sdsa", AddedDino, Optional{});
  // Same keys as in SanctuaryAction_Response, listed again since this class doesn't derive from
  // that one.
  fields("saer", ErrorKey, Optional{});
  fields("err", FailureReason, Optional{});
  CommandEventsResults::Describe(fields);
}

void SanctuaryBatchStorageReceived_Response::Describe(Fields& fields) {
  fields("sancl", SanctuaryObjectList, Optional{});
  CommandEventsResults::Describe(fields);
}

}  // namespace Zal
