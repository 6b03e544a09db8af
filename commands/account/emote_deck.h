// The emotes that the player takes into battles, in their order:
//
//   PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList
#pragma once
#include "commands/framework/network_command.h"

namespace Zal {

struct EmoteDeck {
  static constexpr size_t MAX_EMOTE_PER_DECK = 8;

  void Describe(Fields& fields) { fields("eml", EmoteIdList, Optional{}); }
  // Pictures that the player owns join his deck while it has room. Words have places of their own in battles.
  static void AddOwnedPictures();

  std::vector<std::string> EmoteIdList;  // GUIDs
};

// Ends with EventDelegate::EmoteDeckRetrieved. Its response is none when no answer came.
class GetEmoteDeck_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Zal::EmoteDeck EmoteDeck;
};
class GetEmoteDeck_Request : public SfcRequestFor<GetEmoteDeck_Response> {};

class GetEmoteDeck_Dispatcher : public NetworkCommand<GetEmoteDeck_Request> {
 public:
  explicit GetEmoteDeck_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_EMOTE_DECK) {}

 protected:
  void CommandCallBack(const Ptr<GetEmoteDeck_Response>& response) override;
};

// A success raises EventDelegate::UpdateEmoteDeckDone.
class UpdateEmoteDeck_Response : public Command_Response_Results {};
class UpdateEmoteDeck_Request : public CriticalRequest<UpdateEmoteDeck_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> EmoteDeck;
};

class UpdateEmoteDeck_Dispatcher : public NetworkCommand<UpdateEmoteDeck_Request> {
 public:
  explicit UpdateEmoteDeck_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::UPDATE_EMOTE_DECK) {}

 protected:
  // Without a deck nothing is sent.
  Ptr<OrvexNet::SfcRequest> GetCommand() override;
  void Fill(UpdateEmoteDeck_Request& request) override;
  void CommandCallBack(const Ptr<UpdateEmoteDeck_Response>& response) override;
};

}  // namespace Zal
