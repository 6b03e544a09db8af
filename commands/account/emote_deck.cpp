#include "commands/account/emote_deck.h"

#include <algorithm>

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "data/records/social/emote_data.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {
const SfcCommand<GetEmoteDeck_Request> GET_EMOTE_DECK(CommandIds::GET_EMOTE_DECK);
const SfcCommand<UpdateEmoteDeck_Request> UPDATE_EMOTE_DECK(CommandIds::UPDATE_EMOTE_DECK,
                                                            {.Critical = CriticalLevel::Low});
}  // namespace

void EmoteDeck::AddOwnedPictures() {
  PlayerSave& player = PlayerSave::Instance();
  std::vector<std::string>& ids = player.Get<EmoteDeck>().EmoteIdList;
  for (const auto& collectible : player.CollectibleSave.OwnedCollectibles()) {
    const auto emote = collectible.As<EmoteData>();
    if (!emote || emote->TypeEmote != TypeEmote::Image || ids.size() >= MAX_EMOTE_PER_DECK) continue;
    if (std::ranges::find(ids, emote->Id) == ids.end()) ids.push_back(emote->Id);
  }
}

void GetEmoteDeck_Response::Describe(Fields& fields) {
  fields("edm", EmoteDeck);
  Command_Response_Results::Describe(fields);
}

void UpdateEmoteDeck_Request::Describe(Fields& fields) {
  fields("edm", EmoteDeck);
  CriticalRequest::Describe(fields);
}

// --- What the answers change

namespace {

void TakeOver(const GetEmoteDeck_Response& answer) {
  PlayerSave::Instance().Set(answer.EmoteDeck);
  EmoteDeck::AddOwnedPictures();
}

}  // namespace

const Setup EMOTES([](Engine::World& world) {
  DefineCommand<GetEmoteDeck_Request>(world, &TakeOver);
  DefineCommand<UpdateEmoteDeck_Request>(world);
  FetchAtStartUp<GetEmoteDeck_Request>(world);
});

}  // namespace Zal
