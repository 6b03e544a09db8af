// The player's teams for each kind of battle, as they travel. He has them in PlayerSave.
#pragma once
#include "commands/creatures/creature_deck.h"
#include "commands/framework/choice_request.h"

namespace Zal {

class GetDeckList_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<CreatureDeck>> Decks;
};
class GetDeckList_Request : public SfcRequestFor<GetDeckList_Response> {};

// Keeps the decks at the server. Those that it refuses stay as they are here, and the log tells why.
class UpdateDeckList_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  OrvexNet::GameServerMap InvalidDecks;  // by the deck's kind of battle: a code
};
class UpdateDeckList_Request : public ChoiceRequest<UpdateDeckList_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<CreatureDeck>> Decks;
};

}  // namespace Zal
