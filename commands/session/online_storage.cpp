/*
 * Ties the read request to its id and names its fields. The request gives a key, and the answer
 * may bring the content with its key and version.
 */
#include "commands/session/online_storage.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<OnlineStorageRead_Request> READ_ONLINE_STORAGE(CommandIds::READ_ONLINE_STORAGE);
}

void OnlineStorageRead_Response::Describe(Fields& fields) {
  fields("c", Content, Optional{});
  fields("k", Key, Optional{});
  fields("v", Version, Optional{});
  SfcResponse::Describe(fields);
}

void OnlineStorageRead_Request::Describe(Fields& fields) {
  fields("k", Key);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
