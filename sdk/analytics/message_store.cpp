/*
 * Adds up the size of the events as they arrive and hands them all over as one written box with a
 * fresh id, which leaves the store empty.
 */
#include "sdk/analytics/message_store.h"

#include <utility>

#include "sdk/analytics/records/avro_writer.h"

namespace Kestova::Analytics {

void MessageStore::EnqueueMessage(int32_t schemaId, std::string subject, Bytes bytes) {
  // Must precede the move below, which empties bytes. 100 bytes count as 142.
  _messageBytes += bytes.size() + MESSAGE_OVERHEAD_BYTES;
  _messages.push_back(
      {.AvroSchemaId = schemaId, .AvroBytes = std::move(bytes), .Subject = std::move(subject)});
}

std::optional<AvroMessageBox> MessageStore::CreateMessageBox(bool maskIpAddress) {
  if (_messages.empty()) return std::nullopt;
  _messageBytes = 0;
  const MessageBox box{
      .Messages = std::exchange(_messages, {}), .VersionInfo = _versionInfo, .MaskIpAddress = maskIpAddress};
  return AvroMessageBox{Orvex::Guid::NewGuid().ToText(), AvroWriter::Write(box)};
}

}  // namespace Kestova::Analytics
