// For developers: has the server send this client a message that must not be lost.
#pragma once
#include <string>

#include "commands/framework/messages.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

class EmulateReliableDirectMessageResponse : public SfcResponse {};
class EmulateReliableDirectMessageRequest : public SfcRequestFor<EmulateReliableDirectMessageResponse> {
 public:
  void Describe(Fields& fields) override;
  std::string Key;  // the id of the command that the message is to hold
  Ptr<OrvexNet::GameServerMap> Message;
};

}  // namespace Zal
