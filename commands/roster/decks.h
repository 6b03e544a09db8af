// The player's teams for each kind of battle. What arrives is in PlayerSave before the event tells of it. The events'
// response is none when no answer came.
#pragma once
#include "commands/creatures/creature_deck.h"
#include "commands/framework/network_command.h"

namespace Zal {

// Ends with EventDelegate::DeckListRetrieved.
class GetDeckList_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<CreatureDeck>> Decks;
};

class GetDeckList_Request : public SfcRequestFor<GetDeckList_Response> {};

class GetDeckList_Dispatcher : public NetworkCommand<GetDeckList_Request> {
 public:
  explicit GetDeckList_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_DECK_LIST) {}

 protected:
  void CommandCallBack(const Ptr<GetDeckList_Response>& response) override;
};

// Keeps the decks at the server. Those that it refuses stay as they are here, and the log tells why. Ends with
// EventDelegate::UpdateDeckListDone.
class UpdateDeckList_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  OrvexNet::GameServerMap InvalidDecks;  // by the deck's kind of battle: a code
};

class UpdateDeckList_Request : public CriticalRequest<UpdateDeckList_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<CreatureDeck>> Decks;
};

class UpdateDeckList_Dispatcher : public NetworkCommand<UpdateDeckList_Request> {
 public:
  explicit UpdateDeckList_Dispatcher(const CommandServices& services);

 protected:
  // Without a list nothing is sent.
  Ptr<OrvexNet::SfcRequest> GetCommand() override;
  void Fill(UpdateDeckList_Request& request) override;
  void CommandCallBack(const Ptr<UpdateDeckList_Response>& response) override;
};

}  // namespace Zal
