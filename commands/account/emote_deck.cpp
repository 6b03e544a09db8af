#include "commands/account/emote_deck.h"

#include "commands/framework/command_ids.h"
#include "data/records/social/emote_data.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {
const SfcCommand<GetEmoteDeck_Request> GET_EMOTE_DECK(CommandIds::GET_EMOTE_DECK);
const SfcCommand<UpdateEmoteDeck_Request> UPDATE_EMOTE_DECK(CommandIds::UPDATE_EMOTE_DECK,
                                                            {.Critical = CriticalLevel::Low});
}  // namespace

void EmoteDeck::AddPictures(const std::vector<Ptr<CollectibleTypeData>>& owned) {
  for (const auto& collectible : owned) {
    const auto emote = collectible.As<EmoteData>();
    if (!emote || emote->TypeEmote != TypeEmote::Image || EmoteIdList.size() >= MAX_EMOTE_PER_DECK) continue;
    if (!Engine::Contains(EmoteIdList, emote->Id)) EmoteIdList.push_back(emote->Id);
  }
}

void GetEmoteDeck_Response::Describe(Fields& fields) {
  fields("edm", EmoteDeck);
  Command_Response_Results::Describe(fields);
}

void UpdateEmoteDeck_Request::Describe(Fields& fields) {
  fields("edm", EmoteDeck);
  ChoiceRequest::Describe(fields);
}

}  // namespace Zal
