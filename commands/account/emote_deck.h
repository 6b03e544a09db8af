// The emotes that the player takes into battles, in their order:
//
//   PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList
#pragma once
#include "commands/framework/choice_request.h"
#include "data/records/forward.h"

namespace Zal {

struct EmoteDeck {
  static constexpr size_t MAX_EMOTE_PER_DECK = 8;

  void Describe(Fields& fields) { fields("eml", EmoteIdList, Optional{}); }
  // Pictures that the player owns join his deck while it has room. Words have places of their own in battles.
  void AddPictures(const std::vector<Ptr<CollectibleTypeData>>& owned);

  std::vector<std::string> EmoteIdList;  // GUIDs
};

class GetEmoteDeck_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Zal::EmoteDeck EmoteDeck;
};
class GetEmoteDeck_Request : public SfcRequestFor<GetEmoteDeck_Response> {};

class UpdateEmoteDeck_Response : public Command_Response_Results {};
class UpdateEmoteDeck_Request : public ChoiceRequest<UpdateEmoteDeck_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> EmoteDeck;
};

}  // namespace Zal
