// How the server delivers what must not be lost: in an envelope with an id, again and again until the client
// confirms it. ReliableDirectMessageFetcher receives them.
#pragma once
#include "commands/framework/messages.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

// A message in its envelope.
class ReliableDirectMessageData : public SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  std::string Key;  // the id of the command that is in it
  Ptr<OrvexNet::GameServerMap> Message;
  int64_t Id = 0;
};

class ReliableDirectMessageResponse : public SfcResponse {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<ReliableDirectMessageData>> Messages;
  std::vector<int64_t> Acknowledged;
};
// Asks for messages, and confirms those that were handled.
class ReliableDirectMessageRequest : public SfcRequestFor<ReliableDirectMessageResponse> {
 public:
  void Describe(Fields& fields) override;
  std::vector<int64_t> Acknowledged;
};

}  // namespace Zal
