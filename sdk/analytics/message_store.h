// Gathers the events of the moment, each written already, until they are packed into one box for the collector.
#pragma once
#include "sdk/analytics/records/containers.h"

namespace Kestova::Analytics {

struct AvroMessageBox {
  std::string Id;   // also the name of its file
  Bytes AvroBytes;  // a MessageBox, written
  bool Inflight = false;
};

class MessageStore {
 public:
  // What a message takes beside its bytes.
  static constexpr uint64_t MESSAGE_OVERHEAD_BYTES = 42;

  explicit MessageStore(VersionInfo versionInfo) : _versionInfo(std::move(versionInfo)) {}

  void EnqueueMessage(int32_t schemaId, std::string subject, Bytes bytes);
  uint64_t MessageBytes() const { return _messageBytes; }
  // None when no event waits. The collector forgets the sender's address when it is told to mask it.
  std::optional<AvroMessageBox> CreateMessageBox(bool maskIpAddress);

 private:
  const VersionInfo _versionInfo;
  std::vector<Message> _messages;
  uint64_t _messageBytes = 0;
};

}  // namespace Kestova::Analytics
